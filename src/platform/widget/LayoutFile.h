// An XML file of the interface that can say where something stands, and the values that its attributes hold.
#pragma once

#include <pugixml.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "platform/Types.h"

namespace nx {

class LayoutFile {
public:
    LayoutFile(std::string name, std::string text);  // throws when it is no XML
    pugi::xml_node root() const { return _document.document_element(); }
    std::string at(pugi::xml_node node) const { return at(node.offset_debug()); }  // "ui/bag.ui:12: "

private:
    std::string at(std::ptrdiff_t offset) const;

    std::string _name, _text;
    pugi::xml_document _document;
};

// Each throws std::invalid_argument for a text that it cannot read.
namespace layout {

[[noreturn]] void wrong(const char* expected);
std::vector<std::string_view> words(std::string_view text);  // apart by blanks or commas
float number(std::string_view text);
int whole(std::string_view text);
std::vector<float> numbers(std::string_view text);
bool yes(std::string_view text);
ColourValue color(std::string_view text);  // #rrggbb, #rrggbbaa or a name

}  // namespace layout

}  // namespace nx
