/*
 * Turns text with tags into runs, each with one look. The parser goes through the text once and
 * keeps a stack of open tags, whose top tells how new text looks. A tag only changes that stack or
 * marks that a new run is due; the run itself begins when there is text to show, or at once for an
 * image. Faulty markup raises no error: unknown tags vanish, and stray signs are shown as text.
 */
#include "platform/gfx/Markup.h"

#include <algorithm>
#include <cctype>
#include <charconv>

#include "platform/text/HexColor.h"
#include "platform/text/Utf8.h"

namespace nx {
namespace {

struct Entity {
    std::string_view written, shown;
};
constexpr Entity ENTITIES[] = {{"&lt;", "<"}, {"&gt;", ">"}};

// Ignores the case of the first text only, so the second has to be given in lower case.
bool equals(std::string_view a, std::string_view lowerCase) {
    return std::equal(a.begin(), a.end(), lowerCase.begin(), lowerCase.end(),
                      [](unsigned char x, char y) { return std::tolower(x) == y; });
}

// Name and attributes are views into the parsed text and last only as long as it does. When an
// attribute is written twice, the first one counts.
struct Tag {
    std::string_view name;
    bool closes = false;
    std::vector<std::pair<std::string_view, std::string_view>> attributes;

    std::string_view operator[](std::string_view attribute) const {
        for (auto [key, value] : attributes)
            if (equals(key, attribute)) return value;
        return {};
    }
    // 0 stands for missing, unreadable or out of range, so callers need a single test. Reading
    // stops at the first character that doesn't belong to the number: 12px gives 12.
    float number(std::string_view attribute) const {
        const std::string_view text = (*this)[attribute];
        float value = 0;
        std::from_chars(text.data(), text.data() + text.size(), value);
        return value > 0 && value < 10000 ? value : 0;
    }
    bool isOn(std::string_view attribute) const {
        const std::string_view text = (*this)[attribute];
        return text == "1" || equals(text, "true");
    }
};

// Takes the tag that the text begins with off it.
Tag takeTag(std::string_view& text) {
    Tag tag;
    std::size_t at = 1;
    auto skipBlanks = [&] { at = std::min(text.find_first_not_of(BLANKS, at), text.size()); };
    auto word = [&](std::string_view end) {
        const std::size_t start = at;
        at = std::min(text.find_first_of(end, at), text.size());
        return text.substr(start, at - start);
    };
    if (at < text.size() && text[at] == '/') tag.closes = true, ++at;
    tag.name = word("/> \t\r\n");
    while (true) {
        skipBlanks();
        if (at >= text.size() || text[at] == '>') break;
        if (text[at] == '/') {
            // A slash between attributes is skipped, so a tag closed in itself, such as an image,
            // is treated like an opening one.
            ++at;
            continue;
        }
        const std::string_view key = word("=> \t\r\n");
        skipBlanks();
        std::string_view value;
        if (at < text.size() && text[at] == '=') {
            ++at;
            skipBlanks();
            const char quote = at < text.size() ? text[at] : '>';
            // A quote that nothing closes before the tag ends must not swallow the text behind it.
            const std::size_t close = quote == '\'' || quote == '"' ? text.find(quote, at + 1) : std::string_view::npos;
            if (close != std::string_view::npos && close < text.find('>', at)) {
                value = text.substr(at + 1, close - at - 1);
                at = close + 1;
            } else {
                value = word("> \t\r\n");
                // The slash that ends an unquoted value belongs to the tag: src=a/b.png/ gives
                // a/b.png.
                if (at < text.size() && text[at] == '>' && value.ends_with('/')) value.remove_suffix(1);
                while (!value.empty() && (value[0] == '\'' || value[0] == '"')) value.remove_prefix(1);
            }
        }
        if (!key.empty()) tag.attributes.emplace_back(key, trimmed(value));
    }
    // Drops the closing bracket too. A tag that never ends takes all the rest of the text with it.
    text.remove_prefix(std::min(at + 1, text.size()));
    return tag;
}

// Tells a tag from a mere less-than sign: in "a < b" or "<3" the sign is shown as it is.
bool beginsTag(std::string_view text) {
    if (text.size() < 2) return true;  // a text cut off right here
    const auto next = static_cast<unsigned char>(text[1]);
    return std::isalpha(next) || next == '/';
}

std::optional<Align> alignment(std::string_view text) {
    if (equals(text, "left")) return Align::LEFT;
    if (equals(text, "center") || equals(text, "middle")) return Align::CENTER;
    if (equals(text, "right")) return Align::RIGHT;
    return std::nullopt;
}

// An unreadable colour changes nothing, and the alpha of the surrounding style stays in any case.
void readColor(std::string_view text, Color& color) {
    if (const auto read = readHexColor(text)) color = {read->r, read->g, read->b, color.a};
}

class Parser {
public:
    // The bottom entry holds the base style and is never closed, so there is always a look on top.
    // A parser serves for one text, as parse moves its result out.
    explicit Parser(const TextStyle& style) { _open.push_back({{}, TextRun{.style = style}}); }

    Markup parse(std::string_view text) {
        while (!text.empty()) {
            const std::size_t special = std::min(text.find_first_of("<&\r"), text.size());
            show(text.substr(0, special));
            text.remove_prefix(special);
            if (text.empty()) break;
            if (text[0] == '&') {
                takeEntity(text);
            } else if (text[0] == '\r') {
                text.remove_prefix(1);
            } else if (beginsTag(text)) {
                apply(takeTag(text));
            } else {
                show(text.substr(0, 1));
                text.remove_prefix(1);
            }
        }
        return std::move(_result);
    }

private:
    struct Open {
        std::string_view name;
        TextRun look;  // what is written inside; its own text stays empty
    };

    void show(std::string_view text) {
        if (text.empty()) return;
        // Waiting for text before adding a run means that tags with nothing between them leave no
        // empty one. The flag starts out true, so back() below has a run to return.
        if (_newRun) _result.runs.push_back(_open.back().look);
        _newRun = false;
        _result.runs.back().text += text;
    }

    void takeEntity(std::string_view& text) {
        for (const Entity& entity : ENTITIES) {
            if (text.starts_with(entity.written)) {
                show(entity.shown);
                text.remove_prefix(entity.written.size());
                return;
            }
            // A lone ampersand at the end is shown, but "&l" or "&gt" there is taken for an
            // unfinished entity and hidden. Anything else, such as "&amp;", is shown as written.
            if (text.size() < entity.written.size() && entity.written.starts_with(text) && text.size() > 1) {
                text = {};  // cut off in its middle
                return;
            }
        }
        show(text.substr(0, 1));
        text.remove_prefix(1);
    }

    void apply(const Tag& tag) {
        if (equals(tag.name, "br")) {
            if (!tag.closes) show("\n");
        } else if (equals(tag.name, "image")) {
            if (!tag.closes) addImage(tag);
        } else if (equals(tag.name, "font") || equals(tag.name, "text")) {
            _newRun = true;
            tag.closes ? close(tag.name) : open(tag);
        }
    }

    void open(const Tag& tag) {
        // Starts from the look around it, so a nested tag changes only what it names itself.
        TextRun look = _open.back().look;
        readColor(tag["color"], look.style.color);
        if (const float size = tag.number("font-size")) look.style.size = size;
        if (tag.isOn("underline")) look.style.underline = true;
        if (tag.isOn("touch")) look.link = tag["value"];
        if (!tag["valign"].empty()) look.middle = alignment(tag["valign"]) == Align::CENTER;
        if (const auto align = alignment(tag["align"])) {
            // Alignment applies to the whole markup only from a text tag that comes before
            // anything shown, and only the first time. In "Hi<text align=right>" it applies just
            // to the runs inside.
            const bool whole = equals(tag.name, "text") && _result.runs.empty() && !_result.align;
            (whole ? _result.align : look.align) = align;
        }
        _open.push_back({tag.name, std::move(look)});
    }

    void close(std::string_view name) {
        // Searches from the innermost tag outwards and also closes whatever was opened within the
        // match. It stops above the base entry, so a closing tag without a partner does nothing.
        for (std::size_t i = _open.size(); i-- > 1;) {
            // Length and first letter are enough, since only font and text tags get onto the
            // stack.
            if (_open[i].name.size() != name.size() || std::tolower(_open[i].name[0]) != std::tolower(name[0]))
                continue;
            // This only ever shrinks the stack, so the filler value is never put in.
            _open.resize(i, _open[0]);
            return;
        }
    }

    void addImage(const Tag& tag) {
        if (tag["src"].empty()) return;
        TextRun run = _open.back().look;
        run.image = tag["src"];
        run.imageSize = {tag.number("width"), tag.number("height")};
        _result.runs.push_back(std::move(run));
        // Text after the image needs a run of its own, or show would append it to the image's run.
        _newRun = true;
    }

    std::vector<Open> _open;
    Markup _result;
    bool _newRun = true;
};

}  // namespace

// Replaces the entities but leaves tags alone: "&lt;b&gt;" becomes "<b>". The search goes on from
// the replaced place, which holds no ampersand any more, so it always moves forward.
std::string withoutEscapes(std::string_view text) {
    std::string plain(text);
    for (const Entity& entity : ENTITIES)
        for (std::size_t at = 0; (at = plain.find(entity.written, at)) != plain.npos;)
            plain.replace(at, entity.written.size(), entity.shown);
    return plain;
}

Markup parseMarkup(std::string_view text, const TextStyle& style) { return Parser(style).parse(text); }

}  // namespace nx
