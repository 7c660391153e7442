// Turns the text of a table file into rows, by the rows' field lists.
//
// A file is JSON with one row a line: an object of rows by id, or a list of rows numbered from 1. Fields at their
// default are left out, and a row with a single field may be written as that field's value.
#pragma once

#include <array>
#include <boost/json.hpp>
#include <charconv>
#include <concepts>
#include <limits>
#include <optional>
#include <stdexcept>
#include <string>

#include "config/Fields.h"
#include "config/Param.h"
#include "config/Row.h"
#include "config/rows/FigureRows.h"

namespace corvanth {

// Each kind of value has its own readValue. They throw without saying where, and the callers put
// the field, row and table in front. A number written as 5.0 is parsed as a double and refused
// here.
inline void readValue(const boost::json::value& json, int& value) {
    const auto* number = json.if_int64();
    if (!number) throw std::runtime_error("needs a whole number");
    // JSON numbers arrive with 64 bits. Without this check the cast below would turn 2147483648
    // into some other number.
    if (*number < std::numeric_limits<int>::min() || *number > std::numeric_limits<int>::max())
        throw std::runtime_error("number out of range");
    value = static_cast<int>(*number);
}

inline void readValue(const boost::json::value& json, bool& value) {
    const bool* flag = json.if_bool();
    if (!flag) throw std::runtime_error("needs true or false");
    value = *flag;
}

inline void readValue(const boost::json::value& json, double& value) {
    // Whole numbers count as well: 2 is read as 2.0.
    if (!json.is_number()) throw std::runtime_error("needs a number");
    value = json.to_number<double>();
}

inline void readValue(const boost::json::value& json, std::string& value) {
    const auto* text = json.if_string();
    if (!text) throw std::runtime_error("needs a text");
    value.assign(text->data(), text->size());
}

// A reference is a bare number in the file. TextWith derives from Ref and is taken here too.
template <class Row>
void readValue(const boost::json::value& json, Ref<Row>& value) {
    readValue(json, value.id);
}

// Lists may nest, as each entry is read by this same function: [1, [2, 3]] becomes a list of two,
// the number 1 and a list of 2 and 3.
inline void readValue(const boost::json::value& json, Param& value) {
    if (const auto* list = json.if_array()) {
        std::vector<Param> entries(list->size());
        for (std::size_t i = 0; i < entries.size(); ++i) readValue((*list)[i], entries[i]);
        value = Param(std::move(entries));
    } else {
        int number = 0;
        readValue(json, number);
        value = number;
    }
}

// Declared ahead because records, lists and optionals can hold one another. For a
// std::vector<int>, lookup by argument does not search corvanth, so the overload has to be visible
// before the templates that call it.
template <HasFields Record>
void readValue(const boost::json::value& json, Record& record);
template <class T>
void readValue(const boost::json::value& json, std::optional<T>& value);
template <class T>
void readValue(const boost::json::value& json, std::vector<T>& list);

template <class T, std::size_t N>
void readValue(const boost::json::value& json, std::array<T, N>& list) {
    const auto* entries = json.if_array();
    if (!entries || entries->size() != N) throw std::runtime_error("needs a list of " + std::to_string(N));
    for (std::size_t i = 0; i < N; ++i) readValue((*entries)[i], list[i]);
}

template <class T>
void readValue(const boost::json::value& json, std::vector<T>& list) {
    const auto* entries = json.if_array();
    if (!entries) throw std::runtime_error("needs a list");
    list.resize(entries->size());
    for (std::size_t i = 0; i < list.size(); ++i) readValue((*entries)[i], list[i]);
}

template <class T>
void readValue(const boost::json::value& json, std::optional<T>& value) {
    // The value is made anew before reading, so nothing of an earlier one stays. A field that the
    // file leaves out never gets here.
    readValue(json, value.emplace());
}

// Sets the fields that the record in the file names; the others keep what they have.
template <HasFields Record>
void readValue(const boost::json::value& json, Record& record) {
    const auto* object = json.if_object();
    std::size_t known = 0;
    forEachField(record, [&](std::string_view name, auto& member) {
        // An object is looked up by field name. Anything else is the value of the only field, if
        // the record has just one. An object always counts as the record itself, even when that
        // single field is a record too.
        const boost::json::value* value = object                     ? object->if_contains(name)
                                          : FIELD_COUNT<Record> == 1 ? &json
                                                                     : nullptr;
        if (!value) return;
        ++known;
        try {
            readValue(*value, member);
        } catch (const std::exception& e) {
            // Each level of nesting adds its name in front, so a message reads like "cost: num:
            // needs a whole number".
            throw std::runtime_error(std::string(name) + ": " + e.what());
        }
    });
    if (!object && known == 0) throw std::runtime_error("needs a record of named fields");
    // When as many fields were found as the object has entries, none is unknown. Only a mismatch,
    // say 2 found of 3, starts the search for the misspelt name.
    if (!object || known == object->size()) return;
    for (const auto& entry : *object) {
        bool found = false;
        forEachField(record, [&](std::string_view name, auto&) { found |= name == entry.key(); });
        if (!found) throw std::runtime_error("has no field " + std::string(entry.key()));
    }
}

// Most rows start from their defaults. The plain function below is preferred over this template
// for BuildFigureRow.
template <class Row>
void startFrom(const std::vector<Row>&, const boost::json::value&, Row&) {}

// A figure of a higher level changes only what differs from level 1.
inline void startFrom(const std::vector<BuildFigureRow>& rows, const boost::json::value& json, BuildFigureRow& row) {
    // Read once only to learn type and level; the caller then reads the file's fields over the
    // copied base. Only rows already read are searched, so level 1 has to stand before the higher
    // levels.
    BuildFigureRow own;
    readValue(json, own);
    for (const BuildFigureRow& base : rows)
        if (base.type == own.type && base.level == 1 && own.level > 1) row = base;
}

template <class Row>
std::vector<Row> readTable(const std::string& table, std::string_view text) {
    // Holds the memory of the parsed file and is declared first so that it outlives it. The rows
    // copy their texts and do not point into it.
    boost::json::monotonic_resource memory;
    boost::json::error_code error;
    const boost::json::value file = boost::json::parse(text, error, &memory);
    if (error) throw std::runtime_error(table + ": not valid JSON, " + error.message());

    std::vector<Row> rows;
    auto add = [&](int key, const boost::json::value& json) {
        Row row;
        try {
            startFrom(rows, json, row);
            readValue(json, row);
        } catch (const std::exception& e) {
            throw std::runtime_error(table + " row " + std::to_string(key) + ": " + e.what());
        }
        // Set last, since startFrom may have copied the key of the level 1 row.
        row.key = key;
        rows.push_back(std::move(row));
    };
    if (const auto* list = file.if_array()) {
        rows.reserve(list->size());
        for (const boost::json::value& json : *list) add(static_cast<int>(rows.size()) + 1, json);
    } else if (const auto* byID = file.if_object()) {
        rows.reserve(byID->size());
        for (const auto& entry : *byID) {
            const auto name = entry.key();
            int key = 0;
            // The whole name has to be the number: "12a" stops at the a and is refused, as are an
            // empty name and one too large for int.
            auto [end, failed] = std::from_chars(name.data(), name.data() + name.size(), key);
            if (failed != std::errc() || end != name.data() + name.size())
                throw std::runtime_error(table + " row " + std::string(name) + ": the id needs to be a number");
            add(key, entry.value());
        }
    } else {
        throw std::runtime_error(table + ": needs a list of rows or rows by id");
    }
    return rows;
}

}  // namespace corvanth
