/*
 * Accepts connections on the loopback address, reads one request from each, has the Answer
 * function reply and writes that back. All of it runs as handlers of one io_context, driven by
 * poll or by the thread that start creates, so requests are answered one after another.
 */
#include "server/web/HttpServer.h"

#include <boost/asio/ip/tcp.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/http/read.hpp>
#include <boost/beast/http/string_body.hpp>
#include <boost/beast/http/write.hpp>
#include <thread>

namespace corvanth {
namespace {

namespace asio = boost::asio;
namespace http = boost::beast::http;
using asio::ip::tcp;
using boost::system::error_code;

// One request and its reply. Beast refuses bodies of more than a megabyte by itself.
struct Exchange {
    tcp::socket socket;
    boost::beast::flat_buffer buffer = {};
    http::request<http::string_body> request = {};
    http::response<http::string_body> response = {};
};

// Splits the target at the first question mark: "/a?b=1" becomes "/a" and "b=1". An exception from
// the answer becomes a reply with status 500 and its text, so it does not end the thread.
HttpServer::Reply replyTo(http::request<http::string_body>& request, const HttpServer::Answer& answer) try {
    const std::string target(request.target());
    const std::size_t mark = target.find('?');
    return answer({target.substr(0, mark), mark == target.npos ? "" : target.substr(mark + 1),
                   std::string(request[http::field::content_type]), std::move(request.body())});
} catch (const std::exception& error) {
    return {500, error.what()};
}

// If the wished port cannot be had, the system picks one, so callers must ask port() for the real
// one.
tcp::acceptor listenAt(asio::io_context& io, std::uint16_t port) try {
    return {io, {asio::ip::address_v4::loopback(), port}};
} catch (const boost::system::system_error&) {
    return {io, {asio::ip::address_v4::loopback(), 0}};
}

}  // namespace

struct HttpServer::Sockets {
    Sockets(std::uint16_t port, Answer answer) : acceptor(listenAt(io, port)), answer(std::move(answer)) { accept(); }

    // Sets itself up again after each connection, failed ones too. One accept is thus always
    // pending, and run() does not return until it is stopped.
    void accept() {
        acceptor.async_accept([this](error_code error, tcp::socket socket) {
            if (!error) serve(std::make_shared<Exchange>(Exchange{std::move(socket)}));
            accept();
        });
    }

    // The handlers share the exchange, which keeps socket and buffers alive until the reply is
    // written. When the last handler is gone, the socket closes.
    void serve(std::shared_ptr<Exchange> e) {
        http::async_read(e->socket, e->buffer, e->request, [this, e](error_code error, std::size_t) {
            if (error) return;
            Reply reply = replyTo(e->request, answer);
            e->response.result(static_cast<unsigned>(reply.status));
            e->response.keep_alive(false);
            e->response.body() = std::move(reply.body);
            e->response.prepare_payload();
            http::async_write(e->socket, e->response, [e](error_code, std::size_t) {});
        });
    }

    // Declared before the acceptor, which is built from it and must be destroyed first.
    asio::io_context io{1};
    tcp::acceptor acceptor;
    Answer answer;
    std::thread thread;
};

HttpServer::HttpServer(std::uint16_t port, Answer answer)
    : _sockets(std::make_unique<Sockets>(port, std::move(answer))) {}

HttpServer::~HttpServer() {
    // Has to come before the join, which would otherwise wait forever. Without start there is no
    // thread to join.
    _sockets->io.stop();
    if (_sockets->thread.joinable()) _sockets->thread.join();
}

std::uint16_t HttpServer::port() const { return _sockets->acceptor.local_endpoint().port(); }

void HttpServer::poll() { _sockets->io.poll(); }

void HttpServer::start() {
    _sockets->thread = std::thread([this] { _sockets->io.run(); });
}

}  // namespace corvanth
