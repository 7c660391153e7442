/*
 * Loads a table on its first use: getConfig looks in _tables, and on a miss loadTable reads the
 * text through the source, has it parsed and keeps the rows. The constructor settles which
 * language table stands in for the default one. The lookups at the end go through getConfig, so
 * their first call may read a file and throw. The const methods fill the cache without a lock, so
 * calls must come from one thread at a time.
 */
#include "config/ConfigManager.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <fstream>
#include <unordered_set>

#include "config/rows/FigureRows.h"
#include "config/rows/TextRows.h"

namespace corvanth {
namespace {

constexpr std::string_view LANGUAGE_ENDING = "_language_config";

// None so far: each table is read in a moment.
constexpr std::array<void (*)(const ConfigManager&), 0> PerloadConfigs{};

std::string fileOf(std::string_view table) { return "config/" + std::string(table) + ".json"; }

// The name becomes part of a file path, so only lowercase letters and underscores pass, with
// something before the ending: "de_language_config" does, "_language_config" alone does not.
bool namesLanguage(std::string_view table) {
    return table.size() > LANGUAGE_ENDING.size() && table.ends_with(LANGUAGE_ENDING) &&
           std::all_of(table.begin(), table.end(), [](char c) { return c == '_' || (c >= 'a' && c <= 'z'); });
}

// The JSON reader would quietly keep the later of two rows. The text is valid JSON.
void refuseDoubledIds(const std::string& table, std::string_view text) {
    std::unordered_set<int> ids;
    int depth = 0;
    std::size_t lastString = 0;
    for (std::size_t at = 0; at < text.size(); ++at) {
        const char c = text[at];
        // Depth 1 is inside the outermost braces, where the keys are row ids. The fields of a row
        // lie deeper and are passed over.
        depth += (c == '{' || c == '[') - (c == '}' || c == ']');
        if (c == '"') {
            // Runs to the closing quote, so that braces and colons within a string do not count. A
            // backslash takes the next character with it, so an escaped quote does not end the
            // string.
            for (lastString = ++at; text[at] != '"'; ++at) at += text[at] == '\\';
        } else if (c == ':' && depth == 1) {
            int id = 0;
            // Reading stops at the first character that is no digit: the key "12" gives 12 and
            // ends at its closing quote.
            std::from_chars(text.data() + lastString, text.data() + at, id);
            if (!ids.insert(id).second)
                throw std::runtime_error(table + " row " + std::to_string(id) + ": the id stands twice");
        }
    }
}

}  // namespace

ConfigSource configFolder(std::string folder) {
    ConfigSource source;
    source.read = [folder = std::move(folder)](const std::string& file) -> std::optional<std::string> {
        // Opened at the end, so that tellg gives the size to reserve.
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
    // The file is read here just to learn whether it is there; otherwise the default table is
    // used.
    _languageTable = namesLanguage(wanted) && _source.read(fileOf(wanted)) ? wanted : LanguageRow::TABLE;
}

ConfigManager::~ConfigManager() = default;

const void* ConfigManager::findTable(const std::string_view& table) const {
    // The key is the address of the row type's TABLE, not its text, so callers must pass that
    // member itself and not a copy.
    const auto found = _tables.find(&table);
    return found == _tables.end() ? nullptr : found->second.get();
}

const void* ConfigManager::loadTable(const std::string_view& table,
                                     Kept (*parse)(const std::string&, std::string_view)) const {
    const std::string name(table == LanguageRow::TABLE ? _languageTable : table);
    const std::optional<std::string> text = _source.read(fileOf(name));
    if (!text) throw std::runtime_error(name + ": this data table has no file");
    Kept rows = parse(name, *text);
    // Comes after parsing, because the scan relies on each string being closed. When either step
    // throws, nothing is kept and the next use tries again.
    refuseDoubledIds(name, *text);
    return _tables.emplace(&table, std::move(rows)).first->second.get();
}

void ConfigManager::preloadConfigs() const {
    for (auto load : PerloadConfigs) load(*this);
}

const Param& ConfigManager::getSystemParam(int id) const { return getConfig<SystemParamRow>(id).parameter; }

const BuildFigureRow* ConfigManager::getBuildFigureCfg(int type, int level) const {
    const BuildFigureRow* best = nullptr;
    // With rows of levels 1, 5 and 10, level 7 gets the row of 5. Level 0 counts as 1.
    for (const BuildFigureRow& row : getConfig<BuildFigureRow>())
        if (row.type == type && row.level <= std::max(level, 1) && (!best || row.level > best->level)) best = &row;
    return best;
}

const std::string& ConfigManager::text(int id) const {
    // Static, because the caller receives a reference to it.
    static const std::string NONE;
    if (const LanguageRow* row = getConfig<LanguageRow>().find(id)) return row->language;
    // Id 0 stands for no text and is not logged.
    if (id != 0 && _source.logError) _source.logError("error!no languageId=" + std::to_string(id) + ", in config");
    return NONE;
}

}  // namespace corvanth
