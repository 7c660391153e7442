/*
 * Runs HTTP requests on one worker thread and brings their answers back to the game thread. send()
 * records the callbacks in Waiting and hands a Transfer to the worker, which drives it with
 * libcurl and posts progress and the reply to the game thread. There the id is looked up again,
 * and a forgotten one is ignored. Callbacks thus stay out of the worker's hands, and posts hold
 * Waiting only weakly, so they may outlive the client.
 */
#include "platform/web/HttpClient.h"

#include <curl/curl.h>

#include <atomic>
#include <cstdio>
#include <filesystem>
#include <map>
#include <mutex>
#include <thread>
#include <unordered_map>
#include <vector>

#include "platform/GameThread.h"
#include "platform/Log.h"
#include "platform/io/Files.h"

namespace nx {

// Who still waits for an answer. Only the game thread touches it, so forgetting needs no lock.
struct HttpClient::Waiting {
    struct Callbacks {
        Callback answered;
        std::function<void(std::int64_t)> onProgress;
    };
    std::unordered_map<RequestId, Callbacks> requests;

    void progress(RequestId id, std::int64_t received) {
        const auto found = requests.find(id);
        if (found == requests.end() || !found->second.onProgress) return;
        const auto call = found->second.onProgress;  // it may forget the request
        call(received);
    }

    void answer(RequestId id, const HttpReply& reply) {
        // Taken out before the call, so the callback may send or forget requests without
        // disturbing the entry it runs from.
        auto done = requests.extract(id);
        if (!done.empty() && done.mapped().answered) done.mapped().answered(reply);
    }
};

namespace {

// All that a request needs while the worker has it. libcurl keeps pointers to it and into it, so
// it must stay at one address until its handle is removed.
struct Transfer {
    HttpClient::RequestId id;
    HttpRequest request;
    HttpReply reply;
    std::unique_ptr<CURL, void (*)(CURL*)> easy{curl_easy_init(), curl_easy_cleanup};
    std::unique_ptr<curl_mime, void (*)(curl_mime*)> mime{nullptr, curl_mime_free};
    std::unique_ptr<std::FILE, int (*)(std::FILE*)> file{nullptr, std::fclose};
    std::function<void(std::int64_t)> report;

    // Bytes gather under this name, so an unfinished download does not show at the real path.
    std::string temporary() const { return request.saveTo + ".part"; }
};

std::size_t receive(char* data, std::size_t, std::size_t size, void* given) {
    auto& transfer = *static_cast<Transfer*>(given);
    // Returning less than was given makes libcurl fail the transfer. With a limit of 1000 and 900
    // received, a piece of 200 is refused before any of it is stored.
    if (transfer.reply.size + static_cast<std::int64_t>(size) > transfer.request.mostBytes) return 0;
    if (transfer.file) {
        if (std::fwrite(data, 1, size, transfer.file.get()) != size) return 0;
    } else {
        transfer.reply.text.append(data, size);
    }
    transfer.reply.size += static_cast<std::int64_t>(size);
    if (transfer.report) transfer.report(transfer.reply.size);
    return size;
}

bool openFile(Transfer& transfer) {
    const std::string& path = transfer.request.saveTo;
    if (path.empty()) return true;
    std::error_code error;
    // The error is not looked at, because opening the file fails too if the directory is missing.
    std::filesystem::create_directories(std::filesystem::path(path).parent_path(), error);
    transfer.file.reset(std::fopen(transfer.temporary().c_str(), "wbe"));
    if (!transfer.file) logEvent(LogLevel::LL_ERROR, "cannot write " + path);
    return transfer.file != nullptr;
}

bool attachUpload(Transfer& transfer) {
    const HttpRequest::Upload& upload = *transfer.request.upload;
    transfer.mime.reset(curl_mime_init(transfer.easy.get()));
    curl_mimepart* part = curl_mime_addpart(transfer.mime.get());
    curl_mime_name(part, upload.field.c_str());
    if (curl_mime_filedata(part, upload.file.c_str()) != CURLE_OK) {
        logEvent(LogLevel::LL_ERROR, "cannot read " + upload.file);
        return false;
    }
    curl_easy_setopt(transfer.easy.get(), CURLOPT_MIMEPOST, transfer.mime.get());
    return true;
}

bool prepare(Transfer& transfer) {
    CURL* easy = transfer.easy.get();
    const HttpRequest& request = transfer.request;
    curl_easy_setopt(easy, CURLOPT_URL, request.url.c_str());
    curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, "http,https");
    // Redirects are limited as well, or one could lead to another protocol.
    curl_easy_setopt(easy, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(easy, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(easy, CURLOPT_MAXREDIRS, 5L);
    // Keeps libcurl from using signals for its time limits, which does not go with threads.
    curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(easy, CURLOPT_CONNECTTIMEOUT, static_cast<long>(request.connectLimit));
    curl_easy_setopt(easy, CURLOPT_TIMEOUT, static_cast<long>(request.totalLimit));
    // Together with the next option: below 1 byte a second for stallLimit seconds ends the
    // transfer, even when there is no total limit.
    curl_easy_setopt(easy, CURLOPT_LOW_SPEED_LIMIT, 1L);
    curl_easy_setopt(easy, CURLOPT_LOW_SPEED_TIME, static_cast<long>(request.stallLimit));
    curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, receive);
    curl_easy_setopt(easy, CURLOPT_WRITEDATA, &transfer);
    // Lets run() get from a finished handle back to its transfer.
    curl_easy_setopt(easy, CURLOPT_PRIVATE, &transfer);
    if (request.form) {
        curl_easy_setopt(easy, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.form->size()));
        // libcurl does not copy this text; it must stay in the request until the transfer ends.
        curl_easy_setopt(easy, CURLOPT_POSTFIELDS, request.form->c_str());
    }
    return openFile(transfer) && (!request.upload || attachUpload(transfer));
}

// Fills in the status, and puts a saved file in its place or removes what came of it.
void finish(Transfer& transfer, CURLcode result) {
    long status = 0;
    curl_easy_getinfo(transfer.easy.get(), CURLINFO_RESPONSE_CODE, &status);
    // A transfer that broke off gets no status here, even if the server had already answered 200.
    if (result == CURLE_OK) transfer.reply.status = static_cast<int>(status);
    if (!transfer.file) return;
    // Closed by hand, as only the result of closing tells whether the last buffered bytes were
    // written.
    const bool written = std::fclose(transfer.file.release()) == 0;
    // The body of a 404, say, is thrown away, and an older file at the path stays.
    if (transfer.reply.status != 200) {
        std::error_code ignored;
        std::filesystem::remove(transfer.temporary(), ignored);
    } else if (!written || !replaceFile(transfer.temporary(), transfer.request.saveTo)) {
        transfer.reply.status = 0;
    }
}

}  // namespace

// Owns the thread and the libcurl handles. Running transfers belong to that thread alone; others
// leave orders in the two locked lists and wake it. Waking is the one call on the multi handle
// that libcurl allows from other threads.
class HttpClient::Worker {
public:
    Worker(GameThread& gameThread, std::weak_ptr<Waiting> waiting)
        : _gameThread(gameThread),
          _waiting(std::move(waiting)),
          _multi(curl_multi_init()),
          _thread([this] { run(); }) {}

    ~Worker() {
        _stop = true;
        // Without this, joining could wait until the poll runs out. The handle is cleaned up only
        // once the thread has ended.
        curl_multi_wakeup(_multi);
        _thread.join();
        curl_multi_cleanup(_multi);
    }

    void start(std::unique_ptr<Transfer> transfer) {
        {
            std::lock_guard lock(_lock);
            _arrived.push_back(std::move(transfer));
        }
        // A wake-up that comes before the poll is not lost: the next poll then returns at once.
        curl_multi_wakeup(_multi);
    }

    void cancel(RequestId id) {
        {
            std::lock_guard lock(_lock);
            _cancelled.push_back(id);
        }
        curl_multi_wakeup(_multi);
    }

private:
    void run() {
        while (!_stop) {
            takeOrders();
            int running = 0;
            curl_multi_perform(_multi, &running);
            int left = 0;
            while (const CURLMsg* message = curl_multi_info_read(_multi, &left)) {
                if (message->msg != CURLMSG_DONE) continue;
                Transfer* transfer = nullptr;
                curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
                // The result is passed by value, since the message is no longer valid once end()
                // removes the handle.
                end(transfer->id, message->data.result);
            }
            // Sleeps until there is network activity, a libcurl timer, a wake-up or a minute has
            // passed.
            curl_multi_poll(_multi, nullptr, 0, 60000, nullptr);
        }
        while (!_running.empty()) end(_running.begin()->first, CURLE_ABORTED_BY_CALLBACK);
    }

    void takeOrders() {
        std::vector<std::unique_ptr<Transfer>> arrived;
        std::vector<RequestId> cancelled;
        {
            // The lock covers only the swaps, so senders never wait for file or network work.
            std::lock_guard lock(_lock);
            arrived.swap(_arrived);
            cancelled.swap(_cancelled);
        }
        // Arrivals come first: a request sent and forgotten in the same round must be running
        // before its cancellation can find it.
        for (auto& transfer : arrived) begin(std::move(transfer));
        for (RequestId id : cancelled) end(id, CURLE_ABORTED_BY_CALLBACK);
    }

    void begin(std::unique_ptr<Transfer> given) {
        Transfer& transfer = *given;
        // Entered before preparing, so that a failure can go through end() and still be answered.
        // The reference stays good, as only the pointer moves.
        _running[transfer.id] = std::move(given);
        if (transfer.request.onProgress) transfer.report = progressOf(transfer.id);
        if (!prepare(transfer)) return end(transfer.id, CURLE_ABORTED_BY_CALLBACK);
        curl_multi_add_handle(_multi, transfer.easy.get());
    }

    // A fast download reports no faster than the game listens.
    std::function<void(std::int64_t)> progressOf(RequestId id) {
        return [this, id, reporting = std::make_shared<std::atomic<bool>>(false)](std::int64_t received) {
            // While one report waits for the game thread, further ones are skipped. Nothing is
            // lost by it, since each carries the total so far: of 100, 200 and 300, the game may
            // hear only 100 and 300.
            if (reporting->exchange(true)) return;
            _gameThread.post([waiting = _waiting, id, reporting, received] {
                *reporting = false;
                if (const auto alive = waiting.lock()) alive->progress(id, received);
            });
        };
    }

    void end(RequestId id, CURLcode result) {
        const auto found = _running.find(id);
        // A cancellation may come after the transfer has ended; then there is nothing to do.
        if (found == _running.end()) return;
        const std::unique_ptr<Transfer> transfer = std::move(found->second);
        _running.erase(found);
        // The handle must leave the multi handle before the transfer, and the easy handle with it,
        // is destroyed.
        curl_multi_remove_handle(_multi, transfer->easy.get());
        // Comes before the post, so a saved file is in its place when the answer is heard.
        finish(*transfer, result);
        _gameThread.post([waiting = _waiting, id, reply = std::move(transfer->reply)] {
            if (const auto alive = waiting.lock()) alive->answer(id, reply);
        });
    }

    GameThread& _gameThread;
    std::weak_ptr<Waiting> _waiting;
    CURLM* _multi;
    std::mutex _lock;
    std::vector<std::unique_ptr<Transfer>> _arrived;
    std::vector<RequestId> _cancelled;
    std::map<RequestId, std::unique_ptr<Transfer>> _running;
    std::atomic<bool> _stop = false;
    // Declared last, so the thread starts when the other members are ready.
    std::thread _thread;
};

HttpClient::HttpClient(GameThread& gameThread) : _waiting(std::make_shared<Waiting>()) {
    // Must come before the worker, whose constructor already makes a libcurl handle; the
    // destructor goes the other way round.
    curl_global_init(CURL_GLOBAL_DEFAULT);
    _worker = std::make_unique<Worker>(gameThread, _waiting);
}

HttpClient::~HttpClient() {
    _worker.reset();
    curl_global_cleanup();
}

HttpClient::RequestId HttpClient::send(HttpRequest request, Callback answered) {
    const RequestId id = ++_lastId;
    // Recorded before the worker starts, so the answer finds it. The progress callback is copied
    // here; the worker only checks whether the request has one.
    _waiting->requests[id] = {std::move(answered), request.onProgress};
    auto transfer = std::make_unique<Transfer>();
    transfer->id = id;
    transfer->request = std::move(request);
    _worker->start(std::move(transfer));
    return id;
}

void HttpClient::forget(RequestId request) {
    // Erasing silences the callbacks at once; the worker stops the transfer later. An id already
    // answered or forgotten does nothing.
    if (_waiting->requests.erase(request) > 0) _worker->cancel(request);
}

}  // namespace nx
