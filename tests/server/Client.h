// A client for tests of the local server. It speaks the real protocol and lets the server work while it listens.
#pragma once

#include <boost/asio.hpp>
#include <stdexcept>
#include <string>

#include "platform/net/Frame.h"
#include "protocol/Catalogue.h"
#include "protocol/Codec.h"
#include "server/GameServer.h"
#include "tests/support/Patience.h"

namespace corvanth {

class Client {
public:
    explicit Client(GameServer& server) : Client(server.port()) { _server = &server; }
    explicit Client(std::uint16_t port) {  // of a server that works by itself
        _socket.connect({boost::asio::ip::address_v4::loopback(), port});
        _socket.non_blocking(true);
        _socket.set_option(boost::asio::ip::tcp::no_delay(true));
    }

    template <class M>
    void say(const M& message) {
        std::string payload, bytes;
        encode(message, payload);
        nx::appendFrame(bytes, static_cast<std::uint16_t>(M::ID), payload);
        sayBytes(bytes);
    }
    void sayBytes(std::string_view bytes) {
        while (!bytes.empty()) {
            boost::system::error_code error;
            bytes.remove_prefix(_socket.write_some(boost::asio::buffer(bytes), error));
            if (error && error != boost::asio::error::would_block) return;  // the server has closed the connection
            if (_server) _server->poll();
        }
    }

    // The next message of this kind; others that come before it are passed over.
    template <class M>
    M hear() {
        M message;
        for (;;) {
            const auto frame = next();
            if (!frame) throw std::runtime_error("the server closed the connection");
            if (PacketID{frame->id} != M::ID) continue;
            decode(frame->payload, message);
            return message;
        }
    }

    // Waits for the server to close the connection; messages before that are passed over.
    void hearClose() {
        while (next()) {
        }
    }

private:
    std::optional<nx::Frame> next() {
        for (Patience patience;; patience.wait("a word from the server")) {
            if (const auto frame = _reader.next()) return frame;
            if (_server) _server->poll();
            const auto space = _reader.space();
            boost::system::error_code error;
            _reader.commit(_socket.read_some(boost::asio::buffer(space.data(), space.size()), error));
            if (error && error != boost::asio::error::would_block) return std::nullopt;
        }
    }

    GameServer* _server = nullptr;
    boost::asio::io_context _io;
    boost::asio::ip::tcp::socket _socket{_io};
    nx::FrameReader _reader{16 << 20};
};

}  // namespace corvanth
