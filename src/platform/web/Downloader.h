// Fetches files in the background, a few at a time; more can be added while it runs.
#pragma once

#include <cstdint>
#include <deque>
#include <functional>
#include <string>
#include <unordered_set>

#include "platform/web/HttpClient.h"

namespace nx {

class Files;

struct DownloadEvent {
    enum Status { PROGRESS = 0, FINISHED = 1 };
    Status status;
    std::string filename;  // the local path as it was pushed
    bool ret;              // whether a finished file has arrived whole
    std::int64_t size;     // bytes received
};

class Downloader {
public:
    using Handler = std::function<void(const DownloadEvent&)>;

    Downloader(HttpClient& web, Files& files);
    ~Downloader() { stop(); }

    void registerHandler(Handler handler) { _handler = std::move(handler); }
    // A file appears under its path only when it is complete, replacing an older one. A larger one fails.
    void pushFile(std::string localPath, std::string address, std::int64_t mostBytes = HttpRequest{}.mostBytes);
    void start();
    // Drops what is waiting or under way, and the handler: no event follows.
    void stop();

private:
    struct Job {
        std::string localPath, address;
        std::int64_t mostBytes;
    };
    void fetchMore();
    void fetch(const Job& job);
    void tell(const DownloadEvent& event) const;

    HttpClient& _web;
    Files& _files;
    Handler _handler;
    std::deque<Job> _queue;
    std::unordered_set<HttpClient::RequestId> _running;
    bool _started = false;
};

}  // namespace nx
