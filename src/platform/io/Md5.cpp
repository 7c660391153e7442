/*
 * Computes MD5 sums of a text or a file as hexadecimal digits. Both functions feed a Digest, in
 * one piece or block by block, and then take its digits once.
 */
#include "platform/io/Md5.h"

#include <openssl/evp.h>

#include <array>
#include <fstream>
#include <memory>

#include "platform/Log.h"

namespace nx {
namespace {

class Digest {
public:
    Digest() : _context(EVP_MD_CTX_new(), EVP_MD_CTX_free) { EVP_DigestInit_ex(_context.get(), EVP_md5(), nullptr); }

    void add(const char* data, std::size_t size) { EVP_DigestUpdate(_context.get(), data, size); }

    // Ends the digest, so nothing may be added afterwards. Each byte gives two digits, the high
    // half first: 167 is 10 * 16 + 7 and becomes "a7".
    std::string hex() {
        std::array<unsigned char, EVP_MAX_MD_SIZE> bytes;
        unsigned int size = 0;
        EVP_DigestFinal_ex(_context.get(), bytes.data(), &size);
        std::string digits;
        for (unsigned int i = 0; i < size; ++i) {
            digits += "0123456789abcdef"[bytes[i] >> 4];
            digits += "0123456789abcdef"[bytes[i] & 15];
        }
        return digits;
    }

private:
    std::unique_ptr<EVP_MD_CTX, void (*)(EVP_MD_CTX*)> _context;
};

}  // namespace

std::string md5(std::string_view text) {
    Digest digest;
    digest.add(text.data(), text.size());
    return digest.hex();
}

std::string fileMd5(const std::string& path) {
    std::ifstream in(path, std::ios::binary);
    Digest digest;
    std::array<char, 65536> block;
    // The last block is usually short: read then fails, but gcount still tells of bytes to add. A
    // file of 70000 bytes comes as 65536 and 4464.
    while (in.read(block.data(), block.size()) || in.gcount() > 0) {
        digest.add(block.data(), static_cast<std::size_t>(in.gcount()));
    }
    // Only a file read to its end has a valid sum. One that did not open, or broke off midway,
    // never reaches the end and gives an empty text.
    if (in.eof()) return digest.hex();
    logEvent(LogLevel::LL_ERROR, "cannot read " + path);
    return {};
}

}  // namespace nx
