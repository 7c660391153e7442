/*
 * Turns recipe files into a lookup from a picture's name to its recipe. read walks the groups of
 * one file, readGroup stores each as signs, people, a numbered list or recipes, and add sorts the
 * recipes into exact names and patterns. find then picks a recipe, and filledIn puts a line of a
 * list into it, chosen by the number in the name. Lists are looked up at that point and not while
 * reading, so a list may come after the recipes that refer to it. Ids and exact names met twice
 * are noted in _doubled and do not stop the reading.
 */
#include "core/art/PictureRecipes.h"

#include <algorithm>
#include <charconv>
#include <stdexcept>

#include "platform/text/Utf8.h"
#include "platform/widget/LayoutFile.h"

namespace corvanth {
namespace {

// The size of pieces in a group that has a ground but sets neither scale nor cut.
constexpr float SCALE_ON_GROUND = .76f;
constexpr std::string_view BLANKS = " \t\r";

// `*` stands for any run of characters.
bool matches(std::string_view pattern, std::string_view name) {
    while (!pattern.empty() && pattern[0] != '*') {
        if (name.empty() || name[0] != pattern[0]) return false;
        pattern.remove_prefix(1);
        name.remove_prefix(1);
    }
    if (pattern.empty()) return name.empty();
    // A star at the end takes whatever is left, even nothing: "icon_*" also matches "icon_".
    pattern.remove_prefix(1);
    if (pattern.empty()) return true;
    // Tries the rest of the pattern at each place in the name: for "a*c" and "abc" it fails at
    // "bc" and succeeds at "c".
    for (; !name.empty(); name.remove_prefix(1))
        if (matches(pattern, name)) return true;
    return false;
}

// Pairs of a name and its value, free of the notes between them.
std::vector<std::string_view> pairsIn(pugi::xml_node node) {
    std::vector<std::string_view> words;
    // Words of all text parts are joined before they are counted, so a note may even stand between
    // a name and its value.
    for (pugi::xml_node part : node.children())
        if (part.type() == pugi::node_pcdata)
            for (std::string_view word : nx::layout::words(part.value())) words.push_back(word);
    if (words.size() % 2) throw std::invalid_argument("a name without its value: " + std::string(words.back()));
    return words;
}

struct Line {
    std::string_view name, rest;
};

// Lines of a name and all that follows it.
std::vector<Line> linesIn(pugi::xml_node node) {
    std::vector<Line> lines;
    for (pugi::xml_node part : node.children()) {
        for (std::string_view text = part.value(); !text.empty();) {
            const std::string_view line = text.substr(0, text.find('\n'));
            // The last line has no line break after it; without the limit one character too many
            // would be removed.
            text.remove_prefix(std::min(line.size() + 1, text.size()));
            const std::size_t start = line.find_first_not_of(BLANKS);
            if (start == std::string_view::npos) continue;
            // When the name ends the line, end is npos and the second search finds nothing either,
            // which leads to the error below.
            const std::size_t end = line.find_first_of(BLANKS, start), rest = line.find_first_not_of(BLANKS, end);
            if (rest == std::string_view::npos)
                throw std::invalid_argument("a name without its value: " + std::string(line.substr(start)));
            // "hero robe red " gives "hero" and "robe red": blanks inside the rest stay, those at
            // its end go, and so does the \r of a Windows line end.
            lines.push_back(
                {line.substr(start, end - start), line.substr(rest, line.find_last_not_of(BLANKS) + 1 - rest)});
        }
    }
    return lines;
}

PictureRecipe groupRecipe(pugi::xml_node node) {
    PictureRecipe recipe;
    const std::string_view kind = node.name();
    if (kind == "Texts")
        recipe.kind = PictureRecipe::Kind::TEXT;
    else if (kind == "Surfaces")
        recipe.kind = PictureRecipe::Kind::SURFACE;
    else if (kind == "Drawings")
        recipe.kind = PictureRecipe::Kind::DRAWING;
    else if (kind == "Figures")
        recipe.kind = PictureRecipe::Kind::FIGURE;
    else if (kind != "Signs")
        throw std::invalid_argument("no such group of pictures");
    for (pugi::xml_attribute attribute : node.attributes()) {
        const std::string_view name = attribute.name(), value = attribute.value();
        if (name == "size") {
            const auto size = nx::layout::numbers(value);
            if (size.empty()) throw std::invalid_argument("expected one number or two");
            // "64" gives 64 by 64, "120 40" gives 120 by 40.
            recipe.size = {size.front(), size.back()};
        } else if (name == "ground") {
            recipe.ground = value;
            // Asks the node and not the recipe, so the result does not depend on the order of the
            // attributes.
            if (!node.attribute("scale") && !node.attribute("cut")) recipe.each.size = SCALE_ON_GROUND;
        } else if (name == "scale") {
            recipe.each.size = nx::layout::number(value);
        } else if (name == "cut") {
            recipe.each.cut = cutNamed(value);
        } else if (name == "corner") {
            recipe.corner = nx::layout::number(value);
        } else if (name == "ink") {
            const auto colors = nx::layout::words(value);
            if (colors.empty()) throw std::invalid_argument("expected a colour or two");
            recipe.ink = nx::layout::color(colors.front()).color();
            recipe.second = nx::layout::color(colors.back()).color();
            // A single colour serves as both. The pieces of a drawing start with these tints, and
            // a tint of their own replaces them.
            recipe.each.colors = {{"tint", recipe.ink}, {"tint2", recipe.second}};
        } else if (name == "font") {
            recipe.font = nx::layout::number(value);
        } else {
            throw std::invalid_argument("no such attribute: " + std::string(name));
        }
    }
    return recipe;
}

}  // namespace

std::optional<int> numberIn(std::string_view name) {
    // Finds the last digit, then walks back to the first of its run: "hero12_big" gives 12. A
    // number too large for an int gives nothing, like a name without digits.
    const std::size_t end = name.find_last_of("0123456789");
    if (end == std::string_view::npos) return {};
    std::size_t start = end;
    while (start > 0 && name[start - 1] >= '0' && name[start - 1] <= '9') --start;
    int number = 0;
    const auto read = std::from_chars(name.data() + start, name.data() + end + 1, number);
    return read.ec == std::errc() ? std::optional(number) : std::nullopt;
}

void PictureRecipes::read(std::string_view file, std::string_view text) {
    const nx::LayoutFile source{std::string(file), std::string(text)};
    for (pugi::xml_node group : source.root().children()) {
        if (group.type() != pugi::node_element) continue;
        try {
            readGroup(group);
        } catch (const std::invalid_argument& error) {
            // Puts the group's place in the file before the message. What was stored before the
            // error stays stored.
            throw std::runtime_error(source.at(group) + error.what());
        }
    }
}

void PictureRecipes::readGroup(pugi::xml_node group) {
    const std::string_view kind = group.name();
    if (kind == "Words") {
        const auto words = pairsIn(group);
        // The first sign given for a word stays; later ones are dropped without a note in
        // _doubled.
        for (std::size_t i = 0; i < words.size(); i += 2) _signs.emplace(words[i], words[i + 1]);
    } else if (kind == "People") {
        for (const auto& [id, looks] : linesIn(group))
            if (!_people.emplace(id, readPerson(looks)).second) _doubled.emplace_back(id);
    } else if (kind == "List") {
        // The key keeps the "@", so that listOf can search with the reference just as it stands in
        // a recipe.
        const std::string list = std::string("@") + group.attribute("name").value();
        for (const auto& [number, pieces] : linesIn(group)) {
            // Read for its errors alone; the line is stored as text, because it may later be put
            // into the middle of another one.
            readPieces(pieces, {});
            if (!_lists[list].emplace(static_cast<int>(nx::layout::number(number)), pieces).second)
                _doubled.push_back(list + " " + std::string(number));
        }
    } else if (PictureRecipe recipe = groupRecipe(group); recipe.kind == PictureRecipe::Kind::DRAWING) {
        for (const auto& [names, pieces] : linesIn(group)) {
            readPieces(pieces, {});  // a slip shows at the start, with its line
            recipe.value = pieces;
            add(names, recipe);
        }
    } else {
        const auto words = pairsIn(group);
        for (std::size_t i = 0; i < words.size(); i += 2) {
            recipe.value = words[i + 1];
            add(words[i], recipe);
        }
    }
}

// "one|another"
void PictureRecipes::add(std::string_view names, const PictureRecipe& recipe) {
    // Takes the first name and calls itself for what follows the bar. Names are stored in lower
    // case because find searches in lower case.
    const std::size_t bar = names.find('|');
    const std::string name = nx::lowerCase(names.substr(0, bar));
    if (name.find('*') != std::string::npos) {
        // Keeps the patterns sorted from long to short, which find relies on. Among equally long
        // ones the one read first stays ahead.
        const auto shorter = std::ranges::find_if(_patterns, [&](auto& p) { return p.first.size() < name.size(); });
        _patterns.emplace(shorter, name, recipe);
    } else if (!_exact.insert_or_assign(name, recipe).second) {
        // Here the later recipe has replaced the earlier one, while for people and lists the first
        // stays.
        _doubled.push_back(name);
    }
    if (bar != std::string_view::npos) add(names.substr(bar + 1), recipe);
}

// "@heroes" may stand anywhere in a line of pieces.
const std::map<int, std::string>* PictureRecipes::listOf(const PictureRecipe& recipe) const {
    const std::size_t at = recipe.value.find('@');
    // A sign may itself be or contain "@", so it is not taken for a reference.
    if (at == std::string::npos || recipe.kind == PictureRecipe::Kind::SIGN) return nullptr;
    // The reference ends at a blank, a comma or the end of the value: "throne 50 50 90, @heroes 30
    // 60 80" gives "@heroes".
    const auto list = _lists.find(recipe.value.substr(at, recipe.value.find_first_of(" ,", at) - at));
    return list == _lists.end() ? nullptr : &list->second;
}

std::optional<PictureRecipe> PictureRecipes::filledIn(const PictureRecipe& recipe, std::string_view name) const {
    const auto* list = listOf(recipe);
    if (!list) return recipe;
    const auto line = list->find(numberIn(name).value_or(0));
    if (line == list->end()) return {};
    PictureRecipe filled = recipe;
    const std::size_t at = filled.value.find('@');
    // With the line "guan-yu badge=hammer", "@heroes 50 50 90" becomes "guan-yu badge=hammer 50 50
    // 90", so the place written in the recipe holds for the whole list.
    filled.value.replace(at, filled.value.find_first_of(" ,", at) - at, line->second);
    // A text that is now just a person's id shows that person's name instead.
    if (const Person* named = person(filled.value); named && filled.kind == PictureRecipe::Kind::TEXT)
        filled.value = named->name;
    return filled;
}

std::optional<PictureRecipe> PictureRecipes::find(std::string_view name) const {
    const std::string plain = nx::lowerCase(name);
    // An exact name decides alone: if its list lacks the number, the patterns are not tried.
    if (auto found = _exact.find(plain); found != _exact.end()) return filledIn(found->second, plain);
    for (const auto& [pattern, recipe] : _patterns)
        if (matches(pattern, plain))
            if (auto filled = filledIn(recipe, plain)) return filled;
    return {};
}

const Person* PictureRecipes::person(std::string_view id) const {
    const auto found = _people.find(id);
    return found == _people.end() ? nullptr : &found->second;
}

std::vector<std::string> PictureRecipes::names() const {
    std::vector<std::string> all;
    for (const auto& [name, recipe] : _exact) all.push_back(name);
    for (const auto& [pattern, recipe] : _patterns) {
        static const std::map<int, std::string> EXAMPLE{{1, ""}};
        for (const auto& [number, line] : listOf(recipe) ? *listOf(recipe) : EXAMPLE) {
            std::string& name = all.emplace_back();
            for (char c : pattern) name += c == '*' ? std::to_string(number) : std::string(1, c);
        }
    }
    std::ranges::sort(all);
    // unique drops only neighbours that are equal, hence the sorting before it. Doubles arise when
    // a pattern yields a name that another entry has too.
    all.erase(std::unique(all.begin(), all.end()), all.end());
    return all;
}

std::vector<std::string> PictureRecipes::people() const {
    std::vector<std::string> ids;
    for (const auto& [id, person] : _people) ids.push_back(id);
    return ids;
}

std::string PictureRecipes::signOf(std::string_view word) const {
    if (auto found = _signs.find(std::string(word)); found != _signs.end()) return found->second;
    // Goes by whole characters and not by bytes, so a sign of several bytes stays intact. An empty
    // word gives an empty sign.
    std::string_view last;
    while (!word.empty()) last = nx::takeCharacter(word);
    return std::string(last);
}

}  // namespace corvanth
