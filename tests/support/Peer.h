// The far end of a socket, told by the test what to say, byte for byte.
#pragma once

#include <boost/asio.hpp>
#include <cstdint>
#include <string>
#include <string_view>

#include "platform/net/Frame.h"

class Peer {
public:
    using Socket = boost::asio::ip::tcp::socket;

    int port() const { return _acceptor.local_endpoint().port(); }
    Socket accept() { return _acceptor.accept(); }

    static std::string frame(std::uint16_t id, std::string_view payload) {
        std::string out;
        nx::appendFrame(out, id, payload);
        return out;
    }
    static void write(Socket& socket, const std::string& bytes) {
        boost::asio::write(socket, boost::asio::buffer(bytes));
    }
    // One whole frame with a payload of at most 255 bytes, its header included.
    static std::string read(Socket& socket) {
        std::string head(nx::Frame::HEADER, '\0');
        boost::asio::read(socket, boost::asio::buffer(head));
        std::string payload(static_cast<unsigned char>(head[0]), '\0');
        boost::asio::read(socket, boost::asio::buffer(payload));
        return head + payload;
    }

private:
    boost::asio::io_context _io;
    boost::asio::ip::tcp::acceptor _acceptor{_io, {boost::asio::ip::address_v4::loopback(), 0}};
};
