/*
 * Turns text into lowercase hex MD5 digests and makes the server's tickets and login signs with
 * them. A ticket digests random draws, while an access token depends on account and sign alone, so
 * equal inputs give an equal token.
 */
#include "server/Secrets.h"

#include <openssl/evp.h>

#include <random>

#include "config/Config.h"
#include "server/GameServer.h"

namespace corvanth {

std::string hexMd5(const std::string& text) {
    constexpr std::string_view DIGITS = "0123456789abcdef";
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned size = 0;
    EVP_Digest(text.data(), text.size(), digest, &size, EVP_md5(), nullptr);
    std::string hex;
    // The high half of the byte comes first: 0x3f becomes "3f", and MD5's 16 bytes become 32
    // characters.
    for (unsigned i = 0; i < size; ++i) hex += {DIGITS[digest[i] >> 4], DIGITS[digest[i] & 15]};
    return hex;
}

std::string makeTicket() {
    std::random_device random;
    std::string drawn;
    for (int i = 0; i < 4; ++i) drawn += std::to_string(random()) + " ";
    return hexMd5(drawn);
}

std::string initialSign(const ServerSettings& settings) {
    return settings.loginSign.empty() ? Config().InitialLoginSign : settings.loginSign;
}

// Worked out, not kept: so it still holds after the server has been restarted.
std::string accessToken(const std::string& initialSign, const std::string& account) {
    return hexMd5("access " + account + " " + initialSign);
}

}  // namespace corvanth
