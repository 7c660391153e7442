// An SQLite file. Values always travel as bound parameters, never inside the statement.
#pragma once

#include <cstdint>
#include <functional>
#include <initializer_list>
#include <memory>
#include <string>
#include <string_view>
#include <variant>

struct sqlite3;
struct sqlite3_stmt;

namespace nx {

class Database {
public:
    enum class Mode { READ, WRITE, CREATE };
    using Value = std::variant<std::int64_t, double, std::string_view>;

    // The row that a query stands at; columns count from 0.
    class Row {
    public:
        std::string_view text(int column) const;  // until the next row
        std::int64_t number(int column) const;

    private:
        friend class Database;
        explicit Row(sqlite3_stmt* statement) : _statement(statement) {}
        sqlite3_stmt* _statement;
    };

    explicit Database(const std::string& path, Mode mode = Mode::READ);

    bool isOpen() const { return _handle != nullptr; }
    // For a file from outside, before anything is read: only its plain tables count, no value may be huge, and a
    // statement that takes more than so many steps (some ten for each row) fails.
    void distrust(int mostSteps);
    // Runs one statement, with a value for each "?", and gives its rows to the function. Failures are logged.
    bool run(std::string_view statement, std::initializer_list<Value> values = {},
             const std::function<void(const Row&)>& onRow = {});

private:
    bool fail(std::string_view statement) const;

    std::unique_ptr<sqlite3, int (*)(sqlite3*)> _handle;
    std::string _path;
};

}  // namespace nx
