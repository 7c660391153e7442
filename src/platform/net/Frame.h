// How messages are cut out of the byte stream: size and number, little-endian, then the payload.
#pragma once

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <optional>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace nx {

struct Frame {
    static constexpr std::size_t HEADER = 6;

    std::uint16_t id = 0;
    std::string_view payload;
};

inline void appendFrame(std::string& out, std::uint16_t id, std::string_view payload) {
    const auto size = static_cast<std::uint32_t>(payload.size());
    const char header[Frame::HEADER] = {static_cast<char>(size),       static_cast<char>(size >> 8),
                                        static_cast<char>(size >> 16), static_cast<char>(size >> 24),
                                        static_cast<char>(id),         static_cast<char>(id >> 8)};
    out.append(header, sizeof header).append(payload);
}

// Gathers what the socket reads and gives it out frame by frame.
class FrameReader {
public:
    explicit FrameReader(std::size_t payloadLimit) : _payloadLimit(payloadLimit) {}

    // Room for the next read; `commit` then says how much of it was filled.
    std::span<char> space() {
        if (_begin > 0) {
            std::copy(_buffer.begin() + _begin, _buffer.begin() + _end, _buffer.begin());
            _end -= _begin;
            _begin = 0;
        }
        if (_buffer.size() < _end + SMALLEST_READ) _buffer.resize(_buffer.size() * 2 + SMALLEST_READ);
        return std::span(_buffer).subspan(_end);
    }
    void commit(std::size_t size) { _end += size; }

    // The next complete frame, whose payload stays valid until `space`. Throws when the peer announces too much.
    std::optional<Frame> next() {
        if (_end - _begin < Frame::HEADER) return std::nullopt;
        const char* header = _buffer.data() + _begin;
        const std::size_t size = byte(header[0]) | byte(header[1]) << 8 | byte(header[2]) << 16 | byte(header[3]) << 24;
        if (size > _payloadLimit) throw std::length_error("a message of " + std::to_string(size) + " bytes");
        if (_end - _begin - Frame::HEADER < size) return std::nullopt;
        _begin += Frame::HEADER + size;
        return Frame{static_cast<std::uint16_t>(byte(header[4]) | byte(header[5]) << 8),
                     {header + Frame::HEADER, size}};
    }

private:
    static constexpr std::size_t SMALLEST_READ = 4096;
    static std::uint32_t byte(char c) { return static_cast<unsigned char>(c); }

    std::size_t _payloadLimit;
    std::vector<char> _buffer;
    std::size_t _begin = 0, _end = 0;
};

}  // namespace nx
