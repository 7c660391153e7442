// The texts that the code names, also on ways that no played test goes: they exist and get their values.
#include <gtest/gtest.h>

#include <cctype>
#include <filesystem>
#include <fstream>

#include "config/ConfigManager.h"
#include "config/Lang.h"
#include "config/rows/TextRows.h"

namespace corvanth {
namespace {

const std::string TOP = CORVANTH_SOURCE_DIR;

std::string readFile(const std::filesystem::path& path) {
    std::ifstream stream(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(stream), {}};
}

bool inName(unsigned char c) { return std::isalnum(c) || c == '_'; }

// The arguments of a call, from just behind its opening bracket.
std::vector<std::string> argumentsAt(const std::string& code, std::size_t at) {
    std::vector<std::string> arguments(1);
    for (int depth = 0; at < code.size(); ++at) {
        const char c = code[at];
        if (c == '"') at = code.find('"', at + 1);
        if (c == '(' || c == '[' || c == '{') ++depth;
        if ((c == ')' || c == ']' || c == '}') && --depth < 0) break;
        if (c == ',' && depth == 0)
            arguments.emplace_back();
        else if (!std::isspace(static_cast<unsigned char>(c)))
            arguments.back() += c;
    }
    return arguments;
}

// A number, or the nearest constant of that name before the place; nothing for what is only known in play.
std::optional<int> numberOf(const std::string& word, const std::string& code, std::size_t before) {
    const auto isConstant = [](unsigned char c) { return inName(c) && !std::islower(c); };
    if (word.empty() || !std::ranges::all_of(word, isConstant)) return std::nullopt;
    if (std::isdigit(word[0])) return std::stoi(word);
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
    const std::string shared = readFile(TOP + "/src/config/Texts.h");
    int checked = 0;
    for (const auto& file : std::filesystem::recursive_directory_iterator(TOP + "/src")) {
        if (file.path().extension() != ".cpp") continue;
        const std::string code = readFile(file.path());
        for (std::size_t at = code.find(CALL); at != code.npos; at = code.find(CALL, at + 1)) {
            if (at > 0 && inName(code[at - 1])) continue;
            const std::vector<std::string> arguments = argumentsAt(code, at + CALL.size());
            const std::string& name = arguments.front();
            const auto id = name.starts_with(SHARED) ? numberOf(name.substr(SHARED.size()), shared, shared.npos)
                                                     : numberOf(name, code, at);
            if (!id) continue;
            ++checked;
            SCOPED_TRACE(file.path().filename().string() + ": " + name + ", text " + std::to_string(*id));
            const LanguageRow* text = config.getConfig<LanguageRow>().find(*id);
            EXPECT_TRUE(text) << "there is no such text";
            if (text) EXPECT_EQ(valuesNeeded(text->language), arguments.size() - 1) << text->language;
        }
    }
    EXPECT_GT(checked, 50) << "the search has lost its way";
}

}  // namespace
}  // namespace corvanth
