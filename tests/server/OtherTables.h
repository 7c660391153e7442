// The tables of a later version of the game: a server that starts while this lives plays by them.
#pragma once

#include <cstdlib>
#include <regex>

#include "server/Content.h"
#include "tests/platform/TemporaryFolder.h"

namespace corvanth {

// Works on a copy of the config folder and points CORVANTH_ASSETS at it, so the real tables stay
// as they are. The variable holds for the whole process, so a test edits the tables before it
// starts the server that shall read them.
class OtherTables {
public:
    OtherTables() {
        namespace fs = std::filesystem;
        // Absolute, as a relative target of the link below would be looked up from the temporary
        // folder.
        const fs::path own = fs::absolute(Content::folder());
        fs::copy(own / "config", _folder.path() + "config", fs::copy_options::recursive);
        // Linked and not copied, since the edits here touch the config folder alone.
        fs::create_directory_symlink(own / "map", _folder.path() + "map");
        setenv("CORVANTH_ASSETS", _folder.path().c_str(), 1);
    }
    ~OtherTables() { _before ? setenv("CORVANTH_ASSETS", _before->c_str(), 1) : unsetenv("CORVANTH_ASSETS"); }

    // All such numbers of a table grow by so many percent.
    void raise(const std::string& table, const std::string& field, int percent) {
        change(table, [&](std::string& row) {
            std::smatch found;
            if (!std::regex_search(row, found, std::regex("\"" + field + "\": ([0-9]+)"))) return;
            // Whole numbers, rounded down: 7 raised by 50 percent is 7 * 150 / 100 = 10. The first
            // match in a row is the one that changes.
            const std::string raised = std::to_string(std::stoll(found[1]) * (100 + percent) / 100);
            row.replace(found.position(1), found.length(1), raised);
        });
    }
    // Relies on one row per line, beginning with its key in quotes.
    void drop(const std::string& table, int id) {
        change(table, [&](std::string& row) {
            if (row.starts_with("\"" + std::to_string(id) + "\":")) row.clear();
        });
    }
    // All rows with more than so much of it.
    void cut(const std::string& table, const std::string& field, int most) {
        change(table, [&](std::string& row) {
            std::smatch found;
            if (std::regex_search(row, found, std::regex("\"" + field + "\": ([0-9]+)")) && std::stoi(found[1]) > most)
                row.clear();
        });
    }

private:
    template <class Edit>
    void change(const std::string& table, Edit edit) {
        const std::string file = "config/" + table + ".json";
        std::istringstream rows(_folder.get(file));
        std::string all;
        // The edit runs before the row is appended. A cleared row leaves an empty line, which JSON
        // allows.
        for (std::string row; std::getline(rows, row); all += row + "\n") edit(row);
        // If the last row was cleared, the comma of the row before it would stand right before the
        // closing bracket, which JSON forbids. This takes it away.
        _folder.put(file, std::regex_replace(all, std::regex(",\\s*([\\]}])\\s*$"), "\n$1\n"));
    }

    const TemporaryFolder _folder;
    // Filled before the constructor's body sets the variable, so the destructor can restore the
    // old value, or unset it if there was none.
    const std::optional<std::string> _before =
        std::getenv("CORVANTH_ASSETS") ? std::optional<std::string>(std::getenv("CORVANTH_ASSETS")) : std::nullopt;
};

}  // namespace corvanth
