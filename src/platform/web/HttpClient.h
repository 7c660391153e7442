// Web requests: any number at once on a thread of their own, answered on the game thread.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>

namespace nx {

class GameThread;

struct HttpRequest {
    struct Upload {
        std::string field, file;
    };

    std::string url;
    std::optional<std::string> form;  // encoded body; makes it a POST
    std::optional<Upload> upload;     // a file as a multipart form field; makes it a POST
    std::string saveTo;               // the answer goes here instead, whole and only with status 200; folders are made

    // In seconds. Nobody waits for ever: large files have no total limit, but must keep coming.
    int connectLimit = 10;
    int totalLimit = 30;
    int stallLimit = 30;
    std::int64_t mostBytes = 32 << 20;  // a longer answer is cut off and has failed

    std::function<void(std::int64_t)> onProgress;  // bytes received so far
};

struct HttpReply {
    int status = 0;  // 0 when no complete answer came back or it could not be saved
    std::string text;
    std::int64_t size = 0;

    bool ok() const { return status == 200; }
};

class HttpClient {
public:
    using RequestId = std::uint64_t;
    using Callback = std::function<void(const HttpReply&)>;

    explicit HttpClient(GameThread& gameThread);
    ~HttpClient();  // forgets all requests

    // Every request is answered exactly once, never inside this call, unless it is forgotten. None is repeated.
    RequestId send(HttpRequest request, Callback answered);
    void forget(RequestId request);

private:
    class Worker;
    struct Waiting;
    std::shared_ptr<Waiting> _waiting;
    std::unique_ptr<Worker> _worker;
    RequestId _lastId = 0;
};

}  // namespace nx
