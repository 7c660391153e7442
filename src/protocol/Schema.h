// What the fields of a record are, for the log and for naming a faulty one.
#pragma once

#include <cstdint>
#include <span>
#include <string_view>

namespace corvanth::wire {

enum class Kind : std::uint8_t { INT8, INT16, INT32, ID, TEXT, RECORD };

struct Schema;

struct Field {
    std::string_view owner;  // the record that it is in
    std::string_view name;
    Kind kind;
    bool list;
    const Schema* record;  // of a RECORD
};

struct Schema {
    std::string_view name;
    std::span<const Field> fields;
};

}  // namespace corvanth::wire
