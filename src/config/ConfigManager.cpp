#include "config/ConfigManager.h"

#include <algorithm>
#include <boost/pfr/tuple_size.hpp>
#include <fstream>

#include "config/ArmyRows.h"
#include "config/BuildingRows.h"
#include "config/EffectRows.h"
#include "config/FigureRows.h"
#include "config/ItemRows.h"
#include "config/TableReader.h"
#include "config/TextRows.h"

namespace corvanth {
namespace {

constexpr std::string_view DEFAULT_LANGUAGE = "cn_language_config";
constexpr std::string_view LANGUAGE_ENDING = "_language_config";

template <class Row>
struct Place;
#define TABLE(getter, Row, file)                             \
    template <>                                              \
    struct Place<Row> {                                      \
        static constexpr TableIndex INDEX = INDEX_##file;    \
        static constexpr std::string_view FILE_NAME = #file; \
    };
CORVANTH_TABLES(TABLE)
#undef TABLE

// A member that its field list forgets would never be read.
template <class Row>
constexpr bool listsAllFields() {
    if constexpr (std::is_same_v<Row, CityFireRow>)
        return true;
    else
        return boost::pfr::tuple_size_v<Row> == FIELD_COUNT<Row> + 1;  // the key stands outside
}
#define TABLE(getter, Row, file) static_assert(listsAllFields<Row>(), #Row " has a member that its field list lacks");
CORVANTH_TABLES(TABLE)
#undef TABLE

// None so far: each table is read in a moment.
constexpr std::array<void (*)(const ConfigManager&), 0> PerloadConfigs{};

std::string fileOf(std::string_view table) { return "config/" + std::string(table) + ".json"; }

bool namesLanguage(std::string_view table) {
    return table.size() > LANGUAGE_ENDING.size() && table.ends_with(LANGUAGE_ENDING) &&
           std::all_of(table.begin(), table.end(), [](char c) { return c == '_' || (c >= 'a' && c <= 'z'); });
}

}  // namespace

ConfigSource configFolder(std::string folder) {
    ConfigSource source;
    source.read = [folder = std::move(folder)](const std::string& file) -> std::optional<std::string> {
        std::ifstream stream(folder + "/" + file, std::ios::binary | std::ios::ate);
        if (!stream) return std::nullopt;
        std::string text(static_cast<std::size_t>(stream.tellg()), '\0');
        stream.seekg(0).read(text.data(), static_cast<std::streamsize>(text.size()));
        return text;
    };
    return source;
}

ConfigManager::ConfigManager(ConfigSource source) : _source(std::move(source)) {
    const std::string& wanted = _source.languageType;
    _languageTable = namesLanguage(wanted) && _source.read(fileOf(wanted)) ? wanted : DEFAULT_LANGUAGE;
}

ConfigManager::~ConfigManager() = default;

template <class Row>
const Table<Row>& ConfigManager::getConfig() const {
    std::shared_ptr<const void>& table = _tables[Place<Row>::INDEX];
    if (!table) {
        const std::string name(std::is_same_v<Row, LanguageRow> ? _languageTable : Place<Row>::FILE_NAME);
        const std::optional<std::string> text = _source.read(fileOf(name));
        if (!text) throw std::runtime_error(name + ": this data table has no file");
        table = std::make_shared<const Table<Row>>(name, readTable<Row>(name, *text));
    }
    return *static_cast<const Table<Row>*>(table.get());
}

template <class Row>
const Row& ConfigManager::getConfig(int id) const {
    return getConfig<Row>().require(id);
}

#define TABLE(getter, Row, file)                                      \
    template const Table<Row>& ConfigManager::getConfig<Row>() const; \
    template const Row& ConfigManager::getConfig<Row>(int id) const;
CORVANTH_TABLES(TABLE)
#undef TABLE

void ConfigManager::preloadConfigs() const {
    for (auto load : PerloadConfigs) load(*this);
}

const Param& ConfigManager::getSystemParam(int id) const { return getSystemParams(id).parameter; }

const BuildFigureRow* ConfigManager::getBuildFigureCfg(int type, int level) const {
    const BuildFigureRow* best = nullptr;
    for (const BuildFigureRow& row : getBuildFigures())
        if (row.type == type && row.level <= std::max(level, 1) && (!best || row.level > best->level)) best = &row;
    return best;
}

const std::string& ConfigManager::text(int id) const {
    static const std::string NONE;
    if (const LanguageRow* row = getLanguage().find(id)) return row->language;
    if (id != 0 && _source.logError) _source.logError("error!no languageId=" + std::to_string(id) + ", in config");
    return NONE;
}

}  // namespace corvanth
