// The data tables: each is read on first use and kept.
#pragma once

#include <array>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "config/Table.h"
#include "config/Tables.h"

namespace corvanth {

class Param;
#define TABLE(getter, Row, file) struct Row;
CORVANTH_TABLES(TABLE)
#undef TABLE

// Where tables come from. `read` gives the text of a file such as "config/item_data.json", or nothing.
struct ConfigSource {
    std::function<std::optional<std::string>(const std::string& file)> read;
    std::string languageType;                               // the stored setting; empty for the default
    std::function<void(const std::string& text)> logError;  // told of missing texts; may be left out
};

// Reads from a folder such as assets/.
ConfigSource configFolder(std::string folder);

class ConfigManager {
public:
    explicit ConfigManager(ConfigSource source);
    ~ConfigManager();
    ConfigManager(const ConfigManager&) = delete;
    ConfigManager& operator=(const ConfigManager&) = delete;

    // getItemConfig() is the table, getItemConfig(id) the row, which throws when there is none;
    // getItemConfig().find(id) may give nothing.
#define TABLE(getter, Row, file)                                  \
    const Table<Row>& getter() const { return getConfig<Row>(); } \
    const Row& getter(int id) const { return getConfig<Row>(id); }
    CORVANTH_TABLES(TABLE)
#undef TABLE

    template <class Row>
    const Table<Row>& getConfig() const;
    template <class Row>
    const Row& getConfig(int id) const;

    // Loads the tables that should not wait for their first use.
    void preloadConfigs() const;
    const Param& getSystemParam(int id) const;
    // The look of a building: that of the highest level at or below its own. Nothing when the type has none.
    const BuildFigureRow* getBuildFigureCfg(int type, int level) const;
    // The stored text, placeholders and all; empty when there is none.
    const std::string& text(int id) const;

private:
    ConfigSource _source;
    std::string _languageTable;
    mutable std::array<std::shared_ptr<const void>, TABLE_COUNT> _tables;
};

}  // namespace corvanth
