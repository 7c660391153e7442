#include "core/utils/ChatUtil.h"

#include <charconv>

#include "core/GameMode.h"
#include "core/managers/UIManager.h"
#include "platform/text/Utf8.h"
#include "platform/text/WordFilterUtil.h"

namespace corvanth {
namespace {

constexpr int LARGEST_COORDINATE = 760;

std::optional<int> takeCoordinate(std::string_view& text) {
    std::size_t length = 0;
    while (length < text.size() && text[length] >= '0' && text[length] <= '9') ++length;
    int number = 0;
    const auto read = std::from_chars(text.data(), text.data() + length, number);
    text.remove_prefix(length);
    if (length == 0 || read.ec != std::errc() || number > LARGEST_COORDINATE) return std::nullopt;
    return number;
}

// "123,45" and nothing else
std::optional<ChatLink> positionIn(std::string_view text) {
    const auto x = takeCoordinate(text);
    if (!x || text.empty()) return std::nullopt;
    const std::string_view separator = nx::takeCharacter(text);
    if (separator != "," && separator != ":" && separator != "." && separator != "，") return std::nullopt;
    const auto y = takeCoordinate(text);
    if (!y || !text.empty()) return std::nullopt;
    return ChatLink{.type = MSGDATA::Pos, .x = *x, .y = *y};
}

// A tag with its brackets, a whole picture, a written "<", or one character.
std::string_view takePiece(std::string_view& text, bool& shows) {
    const auto takeUntil = [&text](std::string_view end) {
        const std::size_t at = text.find(end);
        const std::string_view piece = text.substr(0, at == text.npos ? at : at + end.size());
        text.remove_prefix(piece.size());
        return piece;
    };
    shows = false;
    if (text.starts_with("<image")) return takeUntil("</image>");
    if (text.starts_with("<")) return takeUntil(">");
    shows = true;
    if (text.starts_with("&lt;") || text.starts_with("&gt;")) return takeUntil(";");
    return nx::takeCharacter(text);
}

}  // namespace

ChatUtil::Message ChatUtil::decodeMsg(std::string_view text) const {
    std::string safe = Game->wordFilterUtil.filter(escapeMarkup(text)).text;
    const auto link = positionIn(safe);
    if (!link) return {Markup(std::move(safe)), std::nullopt};
    const std::string tile = "(" + std::to_string(link->x) + "," + std::to_string(link->y) + ")";
    return {Markup("<font underline=1>" + tile + "</font>"), link};
}

void ChatUtil::handleMsg(const std::optional<ChatLink>& code) const {
    if (!code) return;
    if (code->type == MSGDATA::Pos) {
        Game->UI.closeAllDialogOpenUI();
        if (gotoTilePoint) gotoTilePoint(code->x, code->y);
    } else if (requestSharedMail) {
        requestSharedMail(code->email_type, code->id);
    }
}

Markup ChatUtil::GetShortName(const Markup& text, int width) {
    std::string_view left = text;
    std::string shortened;
    for (int used = 0; !left.empty();) {
        bool shows = false;
        const std::string_view piece = takePiece(left, shows);
        if (shows && used >= width) return Markup(shortened + "...");
        if (shows) used += piece.size() == 1 || piece[0] == '&' ? 1 : 2;
        shortened += piece;
    }
    return text;
}

}  // namespace corvanth
