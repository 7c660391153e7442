// The data tables: each is read on first use and kept.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <vector>

#include "config/Table.h"

namespace corvanth {

class Param;
struct BuildFigureRow;

// Where tables come from. `read` gives the text of a file such as "config/item_data.json", or nothing.
struct ConfigSource {
    std::function<std::optional<std::string>(const std::string& file)> read;
    std::string languageType;                               // the stored setting; empty for the default
    std::function<void(const std::string& text)> logError;  // told of missing texts; may be left out
};

// Reads from a folder such as assets/.
ConfigSource configFolder(std::string folder);

// See TableLoader.h.
template <class Row>
std::shared_ptr<const Table<Row>> parseTable(const std::string& name, std::string_view text);

class ConfigManager {
public:
    explicit ConfigManager(ConfigSource source);
    ~ConfigManager();
    ConfigManager(const ConfigManager&) = delete;
    ConfigManager& operator=(const ConfigManager&) = delete;

    // getConfig<ItemRow>() is the table that the row type names, getConfig<ItemRow>(id) the row, which throws when
    // there is none; getConfig<ItemRow>().find(id) may give nothing.
    template <class Row>
    const Table<Row>& getConfig() const {
        const void* table = findTable(Row::TABLE);
        if (!table)
            table = loadTable(Row::TABLE, [](auto& name, auto text) -> Kept { return parseTable<Row>(name, text); });
        return *static_cast<const Table<Row>*>(table);
    }
    template <class Row>
    const Row& getConfig(int id) const {
        return getConfig<Row>().require(id);
    }

    // For the editors. The rows before stay alive, since what is on the screen may point into them.
    template <class Row>
    void replace(std::vector<Row> rows) {
        const std::string& name = getConfig<Row>().name();
        _replaced.push_back(
            std::exchange(_tables[&Row::TABLE], std::make_shared<const Table<Row>>(name, std::move(rows))));
    }

    // Loads the tables that should not wait for their first use.
    void preloadConfigs() const;
    const Param& getSystemParam(int id) const;
    // The look of a building: that of the highest level at or below its own. Nothing when the type has none.
    const BuildFigureRow* getBuildFigureCfg(int type, int level) const;
    // The stored text, placeholders and all; empty when there is none.
    const std::string& text(int id) const;

private:
    using Kept = std::shared_ptr<const void>;
    const void* findTable(const std::string_view& table) const;
    const void* loadTable(const std::string_view& table, Kept (*parse)(const std::string&, std::string_view)) const;

    ConfigSource _source;
    std::string _languageTable;
    mutable std::unordered_map<const std::string_view*, Kept> _tables;  // by the row type's TABLE
    std::vector<Kept> _replaced;
};

}  // namespace corvanth
