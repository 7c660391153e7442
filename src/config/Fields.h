// Walks the fields of a row by name.
#pragma once

#include <boost/describe/members.hpp>
#include <boost/mp11/algorithm.hpp>
#include <string_view>
#include <type_traits>

namespace corvanth {

template <class Row>
using Fields = boost::describe::describe_members<std::remove_const_t<Row>,
                                                 boost::describe::mod_public | boost::describe::mod_inherited>;

template <class T>
concept HasFields = boost::describe::has_describe_members<T>::value;

template <HasFields Row>
inline constexpr std::size_t FIELD_COUNT = boost::mp11::mp_size<Fields<Row>>::value;

// A name that C++ reserves carries a trailing underscore in the struct only.
constexpr std::string_view fieldName(std::string_view member) {
    return member.ends_with('_') ? member.substr(0, member.size() - 1) : member;
}

// Calls f(name, member) for every field.
template <class Row, class F>
void forEachField(Row& row, F&& f) {
    boost::mp11::mp_for_each<Fields<Row>>([&](auto field) { f(fieldName(field.name), row.*field.pointer); });
}

}  // namespace corvanth
