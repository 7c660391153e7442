// What players write, and the parameters of texts.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "protocol/ProtocolType.h"

namespace corvanth {

int lengthOf(std::string_view text);  // in characters
std::string startOf(std::string_view text, int characters);
void checkNotBlank(std::string_view message);  // refuses

std::vector<pt_language_params> toParams(const std::vector<std::string>& texts);

}  // namespace corvanth
