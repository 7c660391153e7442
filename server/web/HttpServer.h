// Plain HTTP on the loopback address, one request a connection.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

namespace corvanth {

class HttpServer {
public:
    struct Request {
        std::string path, query, contentType, body;  // path and query as they travel
    };
    struct Reply {
        int status = 200;
        std::string body;
    };
    using Answer = std::function<Reply(const Request&)>;

    HttpServer(std::uint16_t port, Answer answer);  // any free port when that one is 0 or taken
    ~HttpServer();

    std::uint16_t port() const;
    // It answers either in `poll`, or from `start` on by itself on its own thread.
    void poll();
    void start();

private:
    struct Sockets;
    std::unique_ptr<Sockets> _sockets;
};

}  // namespace corvanth
