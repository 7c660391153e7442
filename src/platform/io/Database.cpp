/*
 * Runs SQL statements on one SQLite file and hands each row to a callback. The constructor opens
 * the file or leaves the handle empty, after which run only returns false. Each run prepares,
 * binds, steps and finalizes its own statement, so nothing but the connection and its limits lasts
 * from one call to the next.
 */
#include "platform/io/Database.h"

#include <sqlite3.h>

#include "platform/Log.h"

namespace nx {
namespace {

int flags(Database::Mode mode) {
    switch (mode) {
        case Database::Mode::READ:
            return SQLITE_OPEN_READONLY;
        case Database::Mode::WRITE:
            return SQLITE_OPEN_READWRITE;
        case Database::Mode::CREATE:
            return SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE;
    }
    return 0;
}

struct Bind {
    sqlite3_stmt* statement;
    int place;
    int operator()(std::int64_t value) const { return sqlite3_bind_int64(statement, place, value); }
    int operator()(double value) const { return sqlite3_bind_double(statement, place, value); }
    int operator()(std::string_view value) const {
        // A null pointer would store NULL, not an empty text.
        const char* text = value.data() ? value.data() : "";
        // SQLite keeps only the pointer here, so the caller's text must live until run has
        // finalized the statement. A temporary in the argument list of run lives long enough.
        return sqlite3_bind_text64(statement, place, text, value.size(), SQLITE_STATIC, SQLITE_UTF8);
    }
};

}  // namespace

std::string_view Database::Row::text(int column) const {
    // The text has to be fetched before its length: this call may convert the value to UTF-8, and
    // the byte count then belongs to the converted form. NULL comes out as an empty view.
    const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(_statement, column));
    return text ? std::string_view(text, static_cast<std::size_t>(sqlite3_column_bytes(_statement, column)))
                : std::string_view();
}

std::int64_t Database::Row::number(int column) const { return sqlite3_column_int64(_statement, column); }

Database::Database(const std::string& path, Mode mode) : _handle(nullptr, sqlite3_close), _path(path) {
    sqlite3* handle = nullptr;
    const int result = sqlite3_open_v2(path.c_str(), &handle, flags(mode), nullptr);
    // SQLite usually gives a handle even when opening fails. It is owned first, so that fail can
    // read its message and the reset below closes it.
    _handle.reset(handle);
    if (result == SQLITE_OK) return;
    fail("open");
    _handle.reset();
}

void Database::distrust(int mostSteps) {
    if (!_handle) return;
    constexpr int LONGEST_VALUE = 1 << 16;
    sqlite3* handle = _handle.get();
    sqlite3_db_config(handle, SQLITE_DBCONFIG_DEFENSIVE, 1, nullptr);
    sqlite3_db_config(handle, SQLITE_DBCONFIG_TRUSTED_SCHEMA, 0, nullptr);
    sqlite3_db_config(handle, SQLITE_DBCONFIG_ENABLE_VIEW, 0, nullptr);
    sqlite3_db_config(handle, SQLITE_DBCONFIG_ENABLE_TRIGGER, 0, nullptr);
    sqlite3_limit(handle, SQLITE_LIMIT_LENGTH, LONGEST_VALUE);
    // SQLite calls this after each mostSteps instructions of its virtual machine, and the 1 makes
    // it break off the statement, which run then reports as failed.
    sqlite3_progress_handler(
        handle, mostSteps, [](void*) { return 1; }, nullptr);
}

bool Database::run(std::string_view text, std::initializer_list<Value> values,
                   const std::function<void(const Row&)>& onRow) {
    if (!_handle) return false;
    sqlite3_stmt* prepared = nullptr;
    if (sqlite3_prepare_v2(_handle.get(), text.data(), static_cast<int>(text.size()), &prepared, nullptr) !=
        SQLITE_OK) {
        return fail(text);
    }
    // Finalizes on every way out, also when the callback throws. On an error, fail has read the
    // message before this happens.
    const std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)> statement(prepared, sqlite3_finalize);
    int place = 0;
    for (const Value& value : values) {
        // SQLite counts parameters from 1, hence the increment before use.
        if (std::visit(Bind{prepared, ++place}, value) != SQLITE_OK) return fail(text);
    }
    int result;
    // Rows go out as they come, so the callback may have had some of them before run returns
    // false.
    while ((result = sqlite3_step(prepared)) == SQLITE_ROW) {
        if (onRow) onRow(Row(prepared));
    }
    return result == SQLITE_DONE || fail(text);
}

bool Database::fail(std::string_view statement) const {
    logEvent(LogLevel::LL_ERROR, _path + ": " + std::string(statement) + ": " + sqlite3_errmsg(_handle.get()));
    return false;
}

}  // namespace nx
