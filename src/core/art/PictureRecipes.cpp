#include "core/art/PictureRecipes.h"

#include <stdexcept>

#include "platform/text/Utf8.h"
#include "platform/widget/LayoutFile.h"

namespace corvanth {
namespace {

// `*` stands for any run of characters.
bool matches(std::string_view pattern, std::string_view name) {
    while (!pattern.empty() && pattern[0] != '*') {
        if (name.empty() || name[0] != pattern[0]) return false;
        pattern.remove_prefix(1);
        name.remove_prefix(1);
    }
    if (pattern.empty()) return name.empty();
    pattern.remove_prefix(1);
    if (pattern.empty()) return true;
    for (; !name.empty(); name.remove_prefix(1))
        if (matches(pattern, name)) return true;
    return false;
}

// Pairs of a name and its value, free of the notes between them.
std::vector<std::string_view> pairsIn(pugi::xml_node node) {
    std::vector<std::string_view> words;
    for (pugi::xml_node part : node.children())
        if (part.type() == pugi::node_pcdata)
            for (std::string_view word : nx::layout::words(part.value())) words.push_back(word);
    if (words.size() % 2) throw std::invalid_argument("a name without its value: " + std::string(words.back()));
    return words;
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
            recipe.size = {size.front(), size.back()};
        } else if (name == "ground") {
            recipe.ground = value;
        } else if (name == "ink") {
            const auto colors = nx::layout::words(value);
            if (colors.empty()) throw std::invalid_argument("expected a colour or two");
            recipe.ink = nx::layout::color(colors.front()).color();
            recipe.second = nx::layout::color(colors.back()).color();
        } else if (name == "font") {
            recipe.font = nx::layout::number(value);
        } else {
            throw std::invalid_argument("no such attribute: " + std::string(name));
        }
    }
    return recipe;
}

}  // namespace

PictureRecipes::PictureRecipes(std::string_view file, std::string_view text) {
    const nx::LayoutFile source{std::string(file), std::string(text)};
    for (pugi::xml_node node : source.root().children()) {
        if (node.type() != pugi::node_element) continue;
        try {
            const auto words = pairsIn(node);
            if (std::string_view(node.name()) == "Words") {
                for (std::size_t i = 0; i < words.size(); i += 2) _signs.emplace(words[i], words[i + 1]);
                continue;
            }
            PictureRecipe recipe = groupRecipe(node);
            for (std::size_t i = 0; i < words.size(); i += 2) {
                recipe.value = words[i + 1];
                std::string name = nx::lowerCase(words[i]);
                if (name.find('*') == std::string::npos)
                    _exact.insert_or_assign(std::move(name), recipe);
                else
                    _patterns.emplace_back(std::move(name), recipe);
            }
        } catch (const std::invalid_argument& error) {
            throw std::runtime_error(source.at(node) + error.what());
        }
    }
}

const PictureRecipe* PictureRecipes::find(std::string_view name) const {
    const std::string plain = nx::lowerCase(name);
    if (auto found = _exact.find(plain); found != _exact.end()) return &found->second;
    for (const auto& [pattern, recipe] : _patterns)
        if (matches(pattern, plain)) return &recipe;
    return nullptr;
}

std::string PictureRecipes::signOf(std::string_view word) const {
    if (auto found = _signs.find(std::string(word)); found != _signs.end()) return found->second;
    std::string_view last;
    while (!word.empty()) last = nx::takeCharacter(word);
    return std::string(last);
}

}  // namespace corvanth
