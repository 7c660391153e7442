// The texts that the code names, also on ways that no played test goes: they exist, get their values, and are named
// once; what players read stands in the text table or in a layout.
#include <gtest/gtest.h>

#include <cctype>
#include <filesystem>
#include <fstream>
#include <map>
#include <set>

#include "config/ConfigManager.h"
#include "config/Lang.h"
#include "config/defines/AttributeDefine.h"
#include "config/defines/BuildDefine.h"
#include "config/defines/EmailDefine.h"
#include "config/defines/GuildDefine.h"
#include "config/defines/WorldDefine.h"
#include "config/rows/ItemRows.h"
#include "config/rows/TextRows.h"

namespace corvanth {
namespace {

namespace fs = std::filesystem;

const std::string TOP = CORVANTH_SOURCE_DIR;

// The tables of kinds: their rows say what each text is for.
constexpr std::string_view TABLES = "src/config/defines/";

// Takes an unsigned char because std::isalnum is undefined for negative values, which the bytes of
// Chinese text can have as plain char.
bool inName(unsigned char c) { return std::isalnum(c) || c == '_'; }

// Blanks replace what is taken out, so the code keeps the length of the file, and the place of a
// literal's opening quote holds in both.
struct Source {
    std::string name, code;                       // with blanks for comments and for what stands between quotes
    std::map<std::size_t, std::string> literals;  // by their place
};

// Goes through the file once and deals with whichever starts first, so that // inside a string is
// no comment and a quote inside a comment opens no string.
Source readSource(const fs::path& path) {
    std::ifstream stream(path, std::ios::binary);
    Source source{path.lexically_relative(TOP), {std::istreambuf_iterator<char>(stream), {}}, {}};
    std::string& code = source.code;
    const auto blank = [&code](std::size_t from, std::size_t to) { std::fill(&code[from], &code[to], ' '); };
    for (std::size_t at = 0; at < code.size(); ++at) {
        if (code.compare(at, 2, "//") == 0) {
            // The line break stays, since isTextName looks for it; a comment on the last line may
            // end without one.
            const std::size_t end = std::min(code.find('\n', at), code.size());
            blank(at, end);
        } else if (code[at] == '\'' && at && !inName(code[at - 1])) {
            // The search starts behind the character itself: with '\'' the mark at place 2 is the
            // escaped one, and the search from place 3 finds the closing one.
            at = code.find('\'', code[at + 1] == '\\' ? at + 3 : at + 2);
        } else if (code[at] == '"') {
            std::size_t end = at + 1;
            while (code[end] != '"') end += code[end] == '\\' ? 2 : 1;
            // Kept as it is written in the source, with its backslashes.
            source.literals[at] = code.substr(at + 1, end - at - 1);
            blank(at + 1, end);
            at = end;
        }
    }
    return source;
}

std::vector<Source> sources(std::initializer_list<const char*> folders) {
    std::vector<Source> all;
    for (const char* folder : folders)
        for (const auto& file : fs::recursive_directory_iterator(TOP + "/" + folder))
            if (file.path().extension() == ".cpp" || file.path().extension() == ".h")
                all.push_back(readSource(file.path()));
    return all;
}

// The place itself does not count; the result is empty if no letter, digit or underscore stands
// just before it.
std::string wordBefore(const std::string& code, std::size_t at) {
    std::size_t begin = at;
    while (begin > 0 && inName(code[begin - 1])) --begin;
    return code.substr(begin, at - begin);
}

// The name that a number gets by "NAME = 12", or nothing.
std::string nameOf(const std::string& code, std::size_t number) {
    constexpr std::string_view GETS = " = ";
    if (number < GETS.size() || code.compare(number - GETS.size(), GETS.size(), GETS) != 0) return {};
    const std::string name = wordBefore(code, number - GETS.size());
    return !name.empty() && std::isupper(static_cast<unsigned char>(name[0])) ? name : "";
}

// TEXT_OK, and whatever a header or a namespace of texts holds.
bool isTextName(const Source& source, std::size_t at, const std::string& name) {
    if (name.starts_with("TEXT") || source.name.ends_with("/Texts.h")) return true;
    // Relies on the layout of the files: a namespace opens at the start of a line, and the first
    // closing brace at the start of a line ends it. The place must lie between the two.
    const std::size_t opened = source.code.rfind("\nnamespace ", at);
    if (opened == source.code.npos) return false;
    const std::size_t brace = source.code.find(" {", opened);
    return brace < at && wordBefore(source.code, brace).ends_with("Texts") && source.code.find("\n}", brace) > at;
}

template <class Visit>
void forEachNumber(const std::string& code, Visit visit) {
    for (std::size_t at = 0; at < code.size(); ++at) {
        if (!inName(code[at])) continue;
        std::size_t end = at;
        while (end < code.size() && (inName(code[end]) || code[end] == '\'' || code[end] == '.')) ++end;
        const bool isWhole = std::all_of(&code[at], &code[end], [](unsigned char c) { return std::isdigit(c); });
        if (isWhole && end - at < 7 && (at == 0 || code[at - 1] != '.'))
            visit(at, std::stoi(code.substr(at, end - at)));
        at = end;
    }
}

// The arguments of a call, from just behind its opening bracket.
std::vector<std::string> argumentsAt(const std::string& code, std::size_t at) {
    std::vector<std::string> arguments(1);
    for (int depth = 0; at < code.size(); ++at) {
        const char c = code[at];
        if (c == '(' || c == '[' || c == '{') ++depth;
        if ((c == ')' || c == ']' || c == '}') && --depth < 0) break;
        if (c == ',' && depth == 0)
            arguments.emplace_back();
        else if (!std::isspace(static_cast<unsigned char>(c)))
            arguments.back() += c;
    }
    return arguments;
}

// The nearest constant of that name before the place; nothing for what is only known in play.
std::optional<int> constantOf(const std::string& word, const std::string& code, std::size_t before) {
    const auto isConstant = [](unsigned char c) { return inName(c) && !std::islower(c); };
    if (word.empty() || std::isdigit(word[0]) || !std::ranges::all_of(word, isConstant)) return std::nullopt;
    const std::string definition = " " + word + " = ";
    const std::size_t at = code.rfind(definition, before);
    if (at == code.npos) return std::nullopt;
    const std::size_t begin = at + definition.size(), end = code.find_first_not_of("0123456789", begin);
    if (end == begin || (code[end] != ',' && code[end] != ';')) return std::nullopt;
    return std::stoi(code.substr(begin, end - begin));
}

TEST(ContentInCode, TextsExistAndTakeTheirValues) {
    constexpr std::string_view CALL = "lang(", SHARED = "Texts::";
    const ConfigManager config{configFolder(TOP + "/assets")};
    const std::string shared = readSource(TOP + "/src/config/Texts.h").code;
    int checked = 0;
    for (const auto& [file, code, literals] : sources({"src"})) {
        // Goes on one place behind the last find, so that a lang call among the arguments of
        // another is checked too.
        for (std::size_t at = code.find(CALL); at != code.npos; at = code.find(CALL, at + 1)) {
            // Passes over longer names that merely end in "lang".
            if (at > 0 && inName(code[at - 1])) continue;
            const std::vector<std::string> arguments = argumentsAt(code, at + CALL.size());
            const std::string& name = arguments.front();
            // Shared names are looked up in the whole of Texts.h, other names in the file itself
            // before the call.
            const auto id = name.starts_with(SHARED) ? constantOf(name.substr(SHARED.size()), shared, shared.npos)
                                                     : constantOf(name, code, at);
            if (!id) continue;
            ++checked;
            SCOPED_TRACE(file + ": " + name + ", text " + std::to_string(*id));
            const LanguageRow* text = config.getConfig<LanguageRow>().find(*id);
            EXPECT_TRUE(text) << "there is no such text";
            // The first argument is the text itself, so a call with three arguments brings two
            // values.
            if (text) EXPECT_EQ(valuesNeeded(text->language), arguments.size() - 1) << text->language;
        }
    }
    // If the search found nothing to check, the test would pass without this.
    EXPECT_GT(checked, 50) << "the search has lost its way";
}

// Where several files show a text, config/Texts.h names it.
TEST(ContentInCode, ATextHasOneName) {
    constexpr int SMALLEST = 1000;  // below are counts and sizes
    // Other things with the number of a text: icons and buildings of alliances.
    const std::set<std::pair<std::string, int>> OTHERS{{"src/package/people/guild/model/GuildDefine.h", 4001},
                                                       {"server/features/territory/LordsTerritory.cpp", 4001}};
    const ConfigManager config{configFolder(TOP + "/assets")};
    std::map<int, std::string> names;
    for (const Source& source : sources({"src/config", "src/core", "src/package", "server"})) {
        // The tables of kinds are checked by the next test instead.
        if (source.name.starts_with(TABLES)) continue;
        forEachNumber(source.code, [&](std::size_t at, int number) {
            const std::string name = nameOf(source.code, at), where = source.name + " " + name;
            if (!name.empty()) {
                // A constant with another kind of name says itself that it means no text.
                if (!isTextName(source, at, name)) return;
                EXPECT_TRUE(config.getConfig<LanguageRow>().find(number)) << where << ": no text " << number;
                // Keeps the first place where the number was named, so the message can show both.
                // A second definition fails even under the same name.
                const auto [other, isNew] = names.emplace(number, where);
                EXPECT_TRUE(isNew) << "text " << number << " has two names: " << other->second << " and " << where;
                return;
            }
            if (number < SMALLEST || !config.getConfig<LanguageRow>().find(number)) return;
            const bool isOther = config.getConfig<ItemRow>().find(number) || OTHERS.contains({source.name, number});
            EXPECT_TRUE(isOther) << source.name << ": give text " << number << " a name, or list it here";
        });
    }
}

TEST(ContentInCode, TheTablesOfKindsNameTexts) {
    // Gathers the numbers from the tables first, then looks them all up at once.
    std::vector<int> texts(std::begin(EmailDefine::MAP_NAME), std::end(EmailDefine::MAP_NAME));
    for (const auto& heading : ATTRIBUTE_CLASS_NAME) texts.push_back(heading.textID);
    for (const auto& row : BuildDefine::PRODUCTION_DETAILS)
        texts.insert(texts.end(), {row.name, row.title, row.costTitle});
    for (const auto& kind : SceneDefine::World_Obj_Info) texts.push_back(kind.name);
    for (int position = GuildDefine::MASERT; position <= GuildDefine::FARMER; ++position)
        texts.push_back(GuildDefine::getPositionText(position));
    // The reasons run on from the first number of each kind, so a further reason needs a text at
    // the end of both runs.
    for (int reason = 0; reason < GuildDefine::REASONS; ++reason)
        texts.insert(texts.end(), {GuildDefine::FIRST_QUIT_REASON + reason, GuildDefine::FIRST_EXPEL_REASON + reason});
    // A 0 in the tables stands for no text and is not looked up.
    std::erase(texts, 0);
    const ConfigManager config{configFolder(TOP + "/assets")};
    for (const int text : texts) EXPECT_TRUE(config.getConfig<LanguageRow>().find(text)) << "no text " << text;
}

TEST(ContentInCode, PlayersReadTheTextTable) {
    // How times and numbers are written; signs on pictures; names before there is a server; the developers' panels.
    const std::vector<std::string> HOMES{std::string(TABLES),
                                         "src/core/utils/",
                                         "src/core/art/",
                                         "src/config/Config.cpp",
                                         "src/package/common/global/model/KingData.h",
                                         "src/package/top/login/model/RandomNameDefine.h",
                                         "src/package/top/guide/view/GuideView.cpp",  // its line in the run log
                                         "src/package/top/gm/",
                                         "src/package/top/test/"};
    const std::vector<std::string> LOGS{"addLogMsg(", "trace(", "logInfo(", "logWarn(", "logError(", "logic_error("};
    // In UTF-8 the characters from U+4000 to U+9FFF begin with these bytes, which takes in the
    // common Chinese ones. Bytes inside a character lie below 0xc0 and cannot match.
    const auto beginsIdeograph = [](unsigned char c) { return c >= 0xe4 && c <= 0xe9; };
    for (const Source& source : sources({"src/config", "src/core", "src/package"})) {
        if (std::ranges::any_of(HOMES, [&](const std::string& home) { return source.name.starts_with(home); }))
            continue;
        for (const auto& [at, words] : source.literals) {
            if (!std::ranges::any_of(words, beginsIdeograph)) continue;
            // The statement begins behind the last semicolon or brace before the literal. If there
            // is none, npos + 1 wraps to 0, the start of the file. Strings and comments are
            // blanked, so a semicolon in them does not cut it short.
            const std::size_t begin = source.code.find_last_of(";{}", at) + 1;
            const std::string statement = source.code.substr(begin, at - begin);
            // A log call anywhere earlier in the statement is enough, so a later piece of a joined
            // message passes too.
            EXPECT_TRUE(std::ranges::any_of(LOGS, [&](auto& log) { return statement.find(log) != statement.npos; }))
                << source.name << ": \"" << words << "\" belongs into the text table or a layout";
        }
    }
}

}  // namespace
}  // namespace corvanth
