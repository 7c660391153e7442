// The name of a class as text, known when compiled: features and screens are registered under their class names.
#pragma once

#include <string_view>

namespace corvanth {

template <class T>
consteval std::string_view typeName() {
    // "... [with T = corvanth::HeroView; ..." or "... [T = corvanth::HeroView]"
    std::string_view text = __PRETTY_FUNCTION__;
    text = text.substr(text.find("T = ") + 4);
    text = text.substr(0, text.find_first_of(";]"));
    return text.substr(text.rfind(':') + 1);
}

}  // namespace corvanth
