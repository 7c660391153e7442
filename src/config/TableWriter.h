// Writes rows the way TableReader reads them: one row a line, fields at their default left out.
#pragma once

#include <array>
#include <boost/json.hpp>
#include <charconv>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "config/Fields.h"
#include "config/Param.h"
#include "config/Row.h"
#include "config/rows/FigureRows.h"

namespace corvanth {

class TableWriter {
public:
    template <class Row>
    static std::string table(const std::vector<Row>& rows) {
        // Only keys that run 1, 2, 3 in order may be written as a list, because the reader numbers
        // a list that way. Keys 1, 2, 4 give an object, and so does an empty table.
        bool isList = !rows.empty();
        for (std::size_t i = 0; i < rows.size(); ++i) isList &= rows[i].key == static_cast<int>(i) + 1;
        std::string out = isList ? "[\n" : "{\n";
        for (const Row& row : rows) {
            if (!isList) out += '"' + std::to_string(row.key) + "\": ";
            writeRow(out, row, rows);
            // Compared by address, so a row with the same content as the last still gets its
            // comma.
            out += &row == &rows.back() ? "\n" : ",\n";
        }
        return out + (isList ? "]\n" : "}\n");
    }

private:
    static void write(std::string& out, int value) { out += std::to_string(value); }
    static void write(std::string& out, const std::string& value) { out += boost::json::serialize(value); }
    // Writes the shortest digits that read back as the same double, which fit well within 32
    // characters. 2.0 becomes 2, and the reader takes that for a double.
    static void write(std::string& out, double value) {
        char digits[32];
        out.append(digits, std::to_chars(digits, digits + sizeof digits, value).ptr);
    }
    template <class Row>
    static void write(std::string& out, Ref<Row> value) {
        write(out, value.id);
    }
    // The cast picks the overload for int; without it this function would call itself.
    static void write(std::string& out, const Param& value) {
        if (value.isList())
            writeList(out, value);
        else
            write(out, static_cast<int>(value));
    }
    template <class T>
    static void write(std::string& out, const std::vector<T>& list) {
        writeList(out, list);
    }
    template <class T, std::size_t N>
    static void write(std::string& out, const std::array<T, N>& list) {
        writeList(out, list);
    }
    // An empty optional gives an empty text, equal to that of an empty default, so writeRecord
    // leaves the field out.
    template <class T>
    static void write(std::string& out, const std::optional<T>& value) {
        if (value) write(out, *value);
    }
    template <HasFields Record>
    static void write(std::string& out, const Record& record) {
        writeRecord(out, record, Record());
    }

    template <class List>
    static void writeList(std::string& out, const List& list) {
        out += '[';
        const char* between = "";
        for (const auto& entry : list) {
            // The first entry gets the empty string, and each later one the comma that exchange
            // left behind.
            out += std::exchange(between, ", ");
            write(out, entry);
        }
        out += ']';
    }

    // Leaves out what `base` has as well.
    template <HasFields Record>
    static void writeRecord(std::string& out, const Record& record, const Record& base) {
        // The base's fields as text, in the order of the field list. Comparing texts spares the
        // field types an operator==.
        std::vector<std::string> known;
        forEachField(base, [&](std::string_view, const auto& member) { write(known.emplace_back(), member); });
        out += '{';
        std::size_t index = 0;
        const char* between = "";
        forEachField(record, [&](std::string_view name, const auto& member) {
            std::string text;
            write(text, member);
            // The index moves on for skipped fields too; otherwise later fields would be compared
            // with the wrong text.
            if (text == known[index++]) return;
            out += std::exchange(between, ", ");
            out.append("\"").append(name).append("\": ").append(text);
        });
        out += '}';
    }

    // A figure of a higher level starts from level 1 of its type.
    static void writeRow(std::string& out, const BuildFigureRow& row, const std::vector<BuildFigureRow>& rows) {
        BuildFigureRow base;
        for (const BuildFigureRow& first : rows)
            if (first.type == row.type && first.level == 1 && row.level > 1) base = first;
        // Makes type and level differ from the base so that they are written. For type 7, level 2,
        // the type would equal that of level 1 and be left out, and the reader could not find the
        // base.
        base.type = 0;
        base.level = 0;
        writeRecord(out, row, base);
    }
    template <class Row>
    static void writeRow(std::string& out, const Row& row, const std::vector<Row>&) {
        // The short form that the reader accepts for a row with one field: the bare value, without
        // a name.
        if constexpr (FIELD_COUNT<Row> == 1)
            forEachField(row, [&](std::string_view, const auto& member) { write(out, member); });
        else
            write(out, row);
    }
};

}  // namespace corvanth
