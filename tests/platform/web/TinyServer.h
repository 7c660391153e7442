// A web server inside the test: answers each path from a table, with or without what follows its "?", and remembers
// what was asked.
#pragma once

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <functional>
#include <map>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

// One thread accepts connections and serves them one after the other. The table and the list of
// requests are shared with the test and guarded by _lock.
class TinyServer {
public:
    struct Answer {
        int status = 200;
        std::string body;
        std::string header;      // further lines, each with its line break
        // As an unsigned number -1 is the greatest there is, so by default substr takes the whole
        // body.
        std::size_t cutAt = -1;  // sends no more of the body than this, then hangs up
        bool silent = false;     // never answers
    };

    TinyServer() : _socket(::socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0)) {
        // The port stays 0, which lets the system choose a free one; getsockname then tells which,
        // for the address.
        sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof address;
        if (::bind(_socket, reinterpret_cast<sockaddr*>(&address), size) != 0 || ::listen(_socket, 16) != 0) {
            throw std::runtime_error("no port for the test server");
        }
        ::getsockname(_socket, reinterpret_cast<sockaddr*>(&address), &size);
        _address = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port));
        _thread = std::thread([this] { run(); });
    }

    ~TinyServer() {
        // Set before the shutdown, which wakes the waiting accept4, so that the loop sees it and
        // ends. The sockets are closed only after the join, when the thread no longer uses them.
        _stop = true;
        ::shutdown(_socket, SHUT_RDWR);
        _thread.join();
        for (int client : _silent) ::close(client);
        ::close(_socket);
    }

    const std::string& address() const { return _address; }

    void answer(const std::string& path, Answer answer) {
        std::lock_guard lock(_lock);
        _answers[path] = std::move(answer);
    }
    // Head and body of each request, in order.
    std::vector<std::string> requests() const {
        // Hands out a copy, so the test can read it while the thread adds more.
        std::lock_guard lock(_lock);
        return _requests;
    }

private:
    void run() {
        while (!_stop) {
            const int client = ::accept4(_socket, nullptr, nullptr, SOCK_CLOEXEC);
            if (client < 0) continue;
            const std::string request = receive(client);
            if (serve(client, request)) {
                ::close(client);
            } else {
                // Stays open until the destructor, so the client sees neither an answer nor an
                // end.
                _silent.push_back(client);
            }
        }
    }

    static std::string receive(int client) {
        std::string text;
        char block[65536];
        while (!complete(text)) {
            const auto size = ::recv(client, block, sizeof block, 0);
            if (size <= 0) break;
            text.append(block, static_cast<std::size_t>(size));
        }
        return text;
    }

    static bool complete(const std::string& text) {
        const auto head = text.find("\r\n\r\n");
        if (head == text.npos) return false;
        // Without this line in the head, find gives npos or a place in the body, both beyond head,
        // and the request is complete. With "Content-Length: 18" it takes 18 bytes after the empty
        // line; 16 is the length of the words before the number.
        const auto length = text.find("Content-Length: ");
        return length > head || text.size() >= head + 4 + std::stoul(text.substr(length + 16));
    }

    bool serve(int client, const std::string& request) {
        Answer answer{.status = 404, .body = "not here"};
        {
            std::lock_guard lock(_lock);
            _requests.push_back(request);
            const auto begin = request.find(' ') + 1;
            // The first round looks for the path up to the space, with its query, the second only
            // up to the "?". So "/version.json?v=1" is found as it stands, and "/post?x=1" would
            // be found as "/post".
            for (const char* end : {" ", " ?"}) {
                const auto found = _answers.find(request.substr(begin, request.find_first_of(end, begin) - begin));
                if (found == _answers.end()) continue;
                answer = found->second;
                break;
            }
        }
        // The request is noted by now, so silent paths appear in requests() too.
        if (answer.silent) return false;
        // The length is that of the whole body even if cutAt shortens it; this is how the client
        // can tell that something is missing.
        const std::string text = "HTTP/1.1 " + std::to_string(answer.status) + " x\r\nConnection: close\r\n" +
                                 answer.header + "Content-Length: " + std::to_string(answer.body.size()) + "\r\n\r\n" +
                                 answer.body.substr(0, answer.cutAt);
        for (std::size_t sent = 0; sent < text.size();) {
            // May take only a part, hence the loop. MSG_NOSIGNAL turns a client that hung up into
            // an error, where a signal would end the test program.
            const auto size = ::send(client, text.data() + sent, text.size() - sent, MSG_NOSIGNAL);
            if (size <= 0) break;
            sent += static_cast<std::size_t>(size);
        }
        return true;
    }

    int _socket;
    std::string _address;
    mutable std::mutex _lock;
    std::map<std::string, Answer> _answers;
    std::vector<std::string> _requests;
    std::vector<int> _silent;
    std::atomic<bool> _stop = false;
    std::thread _thread;
};
