/*
 * Runs a queue of downloads over the HTTP client, at most four at once. Adding, starting and
 * finishing each lead to fetchMore(), which fills the free places. Requests hold a bare pointer to
 * this object, so stop(), which the destructor calls too, has to forget them all.
 */
#include "platform/web/Downloader.h"

#include <memory>

#include "platform/io/Files.h"

namespace nx {
namespace {

constexpr std::size_t MAX_AT_ONCE = 4;

}  // namespace

Downloader::Downloader(HttpClient& web, Files& files) : _web(web), _files(files) {}

void Downloader::pushFile(std::string localPath, std::string address, std::int64_t mostBytes) {
    _queue.push_back({std::move(localPath), std::move(address), mostBytes});
    fetchMore();
}

void Downloader::start() {
    _started = true;
    fetchMore();
}

void Downloader::stop() {
    for (const auto request : _running) _web.forget(request);
    _running.clear();
    _queue.clear();
    // Starting again after this needs a new handler as well, or the events go nowhere.
    _handler = nullptr;
    _started = false;
}

void Downloader::fetchMore() {
    while (_started && !_queue.empty() && _running.size() < MAX_AT_ONCE) {
        const Job job = std::move(_queue.front());
        _queue.pop_front();
        fetch(job);
    }
}

void Downloader::fetch(const Job& job) {
    HttpRequest request;
    request.url = job.address;
    request.saveTo = _files.writableFile(job.localPath);
    // 0 means no limit on the whole time, as a large file may take long; the stall limit is left
    // as it is.
    request.totalLimit = 0;
    request.mostBytes = job.mostBytes;
    request.onProgress = [this, path = job.localPath](std::int64_t received) {
        tell({DownloadEvent::PROGRESS, path, true, received});
    };
    // The callback needs the id that send() returns only after the callback has been made, so both
    // share this place.
    const auto id = std::make_shared<HttpClient::RequestId>();
    *id = _web.send(std::move(request), [this, id, path = job.localPath](const HttpReply& reply) {
        // Frees the place before fetchMore() counts. The handler comes last, so if it stops the
        // downloader, the requests just begun are dropped too.
        _running.erase(*id);
        if (reply.ok()) _files.added(path);
        fetchMore();
        tell({DownloadEvent::FINISHED, path, reply.ok(), reply.size});
    });
    _running.insert(*id);
}

void Downloader::tell(const DownloadEvent& event) const {
    const Handler handler = _handler;  // it may stop the downloader
    if (handler) handler(event);
}

}  // namespace nx
