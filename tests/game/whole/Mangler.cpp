/*
 * Changes a few values in an encoded message while keeping it readable by its schema. Reader turns
 * the payload into a tree of Values, collect groups pointers into that tree by field, spoil alters
 * one or all values of a group, and Writer encodes the tree again. The bytes carry no field names
 * or kinds, so reading, collecting and writing must all walk the schema in the same order.
 */
#include "tests/game/whole/Mangler.h"

#include <algorithm>
#include <vector>

namespace corvanth {
namespace {

using wire::Field;
using wire::Kind;

// A number, a text, a record or a list.
struct Value {
    // Which member counts is known only from the schema. The parts are a record's fields in schema
    // order or a list's items.
    std::int64_t number = 0;
    std::string text;
    std::vector<Value> parts;
};

// Indexed by the two-bit size code that goes with a value. Code 0 takes no bytes, so the number is
// 0 or the text empty.
constexpr int NUMBER_BYTES[] = {0, 1, 2, 4}, ID_BYTES[] = {0, 4, 6, 8};

int bytesOf(Kind kind) { return kind == Kind::INT8 ? 1 : kind == Kind::INT16 ? 2 : kind == Kind::ID ? 8 : 4; }
// The size code for the widest form: 3 means 4 bytes for an ordinary number but 8 for an ID. A
// text gets 2, for a two-byte length, and a record ignores its code.
unsigned fullSize(Kind kind) { return kind == Kind::RECORD ? 0 : kind == Kind::TEXT ? 2 : std::min(bytesOf(kind), 3); }

class Reader {
public:
    explicit Reader(std::string_view bytes) : _rest(bytes) {}

    Value record(const wire::Schema& schema) {
        Value record;
        // Two bits for each field, rounded up to whole bytes: five fields take (5 + 3) / 4 = 2
        // bytes. The first field has the lowest bits, hence the shift after each one.
        auto sizes = static_cast<std::uint64_t>(number(static_cast<int>(schema.fields.size() + 3) / 4));
        for (const Field& field : schema.fields) {
            record.parts.push_back(field.list ? list(field, sizes & 3) : value(field, sizes & 3));
            sizes >>= 2;
        }
        return record;
    }

private:
    std::string_view take(std::size_t count) {
        // The count is cut to what is left, so a payload that ends early yields fewer bytes
        // instead of reading past its end.
        const std::string_view taken = _rest.substr(0, count);
        _rest.remove_prefix(taken.size());
        return taken;
    }
    std::int64_t number(int bytes) {
        // Bytes not filled stay zero, so a narrow number is not sign-extended: a single byte FF
        // reads as 255. This relies on the low byte coming first in memory.
        std::int64_t number = 0;
        std::ranges::copy(take(bytes), reinterpret_cast<char*>(&number));
        return number;
    }
    Value value(const Field& field, unsigned size) {
        if (field.kind == Kind::RECORD) return record(*field.record);
        if (field.kind == Kind::TEXT) return {.text = std::string(take(number(NUMBER_BYTES[size])))};
        return {number(field.kind == Kind::ID ? ID_BYTES[size] : NUMBER_BYTES[size])};
    }
    Value list(const Field& field, unsigned size) {
        Value list;
        std::int64_t sizes = 0;
        for (std::int64_t i = 0, count = number(NUMBER_BYTES[size]); i < count; ++i, sizes >>= 2) {
            // Items other than records have one byte of size codes ahead of every four. Records
            // carry codes of their own inside.
            if (field.kind != Kind::RECORD && i % 4 == 0) sizes = number(1);
            list.parts.push_back(value(field, sizes & 3));
        }
        return list;
    }

    std::string_view _rest;
};

// Gives every number its full width.
struct Writer {
    std::string bytes;

    void number(std::int64_t number, int count) { bytes.append(reinterpret_cast<const char*>(&number), count); }
    void record(const wire::Schema& schema, const Value& record) {
        // Lists get code 2, as their count is written in two bytes. Fields of INT8, TEXT and ID
        // give 1 + (2 << 2) + (3 << 4) = 57.
        std::uint64_t sizes = 0;
        for (std::size_t i = 0; i < schema.fields.size(); ++i)
            sizes |= std::uint64_t{schema.fields[i].list ? 2 : fullSize(schema.fields[i].kind)} << 2 * i;
        number(static_cast<std::int64_t>(sizes), static_cast<int>(schema.fields.size() + 3) / 4);
        for (std::size_t i = 0; i < schema.fields.size(); ++i)
            schema.fields[i].list ? list(schema.fields[i], record.parts[i]) : value(schema.fields[i], record.parts[i]);
    }
    void value(const Field& field, const Value& value) {
        if (field.kind == Kind::RECORD) return record(*field.record, value);
        if (field.kind != Kind::TEXT) return number(value.number, bytesOf(field.kind));
        number(std::ssize(value.text), 2);
        bytes += value.text;
    }
    void list(const Field& field, const Value& list) {
        number(std::ssize(list.parts), 2);
        for (std::size_t i = 0; i < list.parts.size(); ++i) {
            const std::size_t inGroup = std::min<std::size_t>(4, list.parts.size() - i);
            // The multiplication repeats the code four times and the shift drops the places a
            // short last group lacks. Three INT16 items give 2 * 85 = 170, shifted by 2 to 42.
            if (field.kind != Kind::RECORD && i % 4 == 0)
                number(fullSize(field.kind) * 0b01010101 >> 2 * (4 - inGroup), 1);
            value(field, list.parts[i]);
        }
    }
};

// All values of one field, in whatever record of the message.
struct Column {
    // The address of the field in the schema identifies the column, so the same field in every
    // record of a list lands together. A list and its plain items share that address, and ofLists
    // tells them apart.
    const Field* field;
    bool ofLists;
    std::vector<Value*> values;
};

void collect(const wire::Schema& schema, Value& record, std::vector<Column>& columns) {
    // A single record gets no column but is searched for its own fields. A list of three records
    // with two numbers each gives one column for the list and two columns of three values.
    const auto add = [&](const Field& field, bool isList, Value& value) {
        if (!isList && field.kind == Kind::RECORD) return collect(*field.record, value, columns);
        const auto found = std::ranges::find_if(
            columns, [&](const Column& one) { return one.field == &field && one.ofLists == isList; });
        (found == columns.end() ? columns.emplace_back(Column{&field, isList}) : *found).values.push_back(&value);
    };
    for (std::size_t i = 0; i < schema.fields.size(); ++i) {
        const Field& field = schema.fields[i];
        add(field, field.list, record.parts[i]);
        if (field.list)
            for (Value& item : record.parts[i].parts) add(field, false, item);
    }
}

void spoilList(std::vector<Value>& items, Random& random) {
    constexpr std::size_t LONG = 300;
    if (items.empty()) return;
    // Lists grow only by copies of an item they already have, so new records hold every part that
    // Writer expects. That is also why an empty list stays empty.
    const Value any = random.pick(items);
    switch (random.below(4)) {
        case 0:
            return items.resize(random.below(std::ssize(items)));
        case 1:
            return std::reverse(items.begin(), items.end());
        case 2:
            return items.push_back(any);
        default:
            // Two items become 10 and 100 become 300, while a longer list is cut to 300.
            return items.resize(std::min(LONG, items.size() * 5), any);
    }
}

void spoil(const Column& column, Value& value, Random& random) {
    static const std::string TEXTS[] = {
        "", "-1", "2147483647", "99999999999999999999", "<font size=", "{0}%s", "\xff\xfe", std::string(2000, 'x')};
    if (column.ofLists) return spoilList(value.parts, random);
    if (column.field->kind == Kind::TEXT) return void(value.text = random.pick(TEXTS));
    // The largest signed number of the field's width, such as 127 for INT8. Writer keeps only the
    // low bytes of whatever is chosen.
    const auto most = static_cast<std::int64_t>((std::uint64_t{1} << (8 * bytesOf(column.field->kind) - 1)) - 1);
    const std::int64_t numbers[] = {0,
                                    -1,
                                    most,
                                    -most - 1,
                                    most / 2 + 1,
                                    random.below(12),
                                    random.below(200),
                                    value.number ^ (1 + random.below(3)),
                                    random.pick(column.values)->number};
    // Besides the limits, the choice includes near misses, as 4 turned into 5, 6 or 7, and a
    // number from elsewhere in the same column.
    value.number = random.pick(numbers);
}

}  // namespace

std::string mangle(const wire::Schema& schema, std::string_view payload, Random& random) {
    Value message = Reader(payload).record(schema);
    for (int changes = random.between(0, 3); changes > 0; --changes) {
        // Collected anew for each change, because resizing a list moves or destroys the values
        // that the old pointers led to.
        std::vector<Column> columns;
        collect(schema, message, columns);
        if (columns.empty()) break;
        const Column& column = random.pick(columns);
        // Of lists only one is changed at a time. Numbers and texts may also change throughout the
        // column, each with its own draw.
        if (column.ofLists || random.chance(5000))
            spoil(column, *random.pick(column.values), random);
        else
            for (Value* value : column.values) spoil(column, *value, random);
    }
    Writer writer;
    writer.record(schema, message);
    return writer.bytes;
}

}  // namespace corvanth
