// Signs and tickets. None of them belongs in the world's journal or in a log.
#pragma once

#include <string>

namespace corvanth {

struct ServerSettings;

std::string hexMd5(const std::string& text);
std::string makeTicket();  // that nobody can guess

// What a chain of login signs may begin with: the build's own sign, or what the web services gave that account.
std::string initialSign(const ServerSettings& settings);
std::string accessToken(const std::string& initialSign, const std::string& account);

}  // namespace corvanth
