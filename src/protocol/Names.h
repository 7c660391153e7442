// The names of types and of their members, as the compiler spells them when asked for a function's name.
#pragma once

#include <array>
#include <boost/pfr.hpp>
#include <string_view>
#include <utility>

namespace corvanth::wire {

template <class T>
extern const T SAMPLE;

template <class P>
struct Address {
    const P* pointer;
};
template <class P>
Address(const P*) -> Address<P>;

// "... T = corvanth::pt_attr; ..." holds a type, "... SAMPLE<corvanth::pt_attr>.corvanth::pt_attr::value}]" a member.
constexpr std::string_view typeIn(std::string_view function) {
    function.remove_prefix(function.find("T = ") + 4);
    const std::string_view type = function.substr(0, function.find_first_of(";]"));
    return type.substr(type.rfind(':') + 1);
}

constexpr std::string_view memberIn(std::string_view function) {
    function.remove_prefix(function.find("SAMPLE"));
    const std::string_view path = function.substr(0, function.find_first_of("})"));
    const std::string_view member = path.substr(path.find_last_of(".:") + 1);
    return member.ends_with('_') ? member.substr(0, member.size() - 1) : member;  // class_
}

template <class T>
constexpr std::string_view typeName() {
    return typeIn(__PRETTY_FUNCTION__);
}

template <auto A>
constexpr std::string_view memberName() {
    return memberIn(__PRETTY_FUNCTION__);
}

// The samples only lend their names, and are never defined.
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wpragmas"
#pragma GCC diagnostic ignored "-Wunknown-warning-option"
#pragma GCC diagnostic ignored "-Wundefined-var-template"
// The samples only lend their names, and are never defined.
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wpragmas"
#pragma GCC diagnostic ignored "-Wunknown-warning-option"
#pragma GCC diagnostic ignored "-Wundefined-var-template"
// Of a plain struct with linkage.
template <class T>
constexpr auto memberNames() {
    return []<std::size_t... I>(std::index_sequence<I...>) {
        return std::array<std::string_view, sizeof...(I)>{memberName<Address{&boost::pfr::get<I>(SAMPLE<T>)}>()...};
    }
    (std::make_index_sequence<boost::pfr::tuple_size_v<T>>());
}
#pragma GCC diagnostic pop
#pragma GCC diagnostic pop

}  // namespace corvanth::wire
