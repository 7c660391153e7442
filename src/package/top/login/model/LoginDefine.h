// Names and numbers of the login.
#pragma once

#include <string_view>

namespace corvanth::LoginDefine {

inline constexpr std::string_view DB_KEY_ACCOUNT = "CORVANTHHistoryAccount",
                                  DB_KEY_ACCOUNT_LEFT = "CORVANTHAccountLeft";

}  // namespace corvanth::LoginDefine
