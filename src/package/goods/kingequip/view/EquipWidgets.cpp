/*
 * Fills the cells of the equipment views from a piece, an attribute or a suit, and builds the
 * coloured texts that go with them. The fillers build on each other: showEquipCell and
 * showEquipHeader start from showEquipTile, and showEquipAttrs lets showEquipAttr fill a line
 * before it adds to that line. Nothing is remembered between calls, as the data comes from the
 * arguments, the models and the configuration.
 */
#include "package/goods/kingequip/view/EquipWidgets.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/Texts.h"
#include "config/rows/TextRows.h"
#include "core/GameMode.h"
#include "core/mvc/BaseController.h"
#include "core/mvc/TipsMessage.h"
#include "package/common/global/model/KingData.h"
#include "package/common/items/model/PropsDefine.h"
#include "platform/text/HexColor.h"
#include "protocol/GuildProtocol.h"

namespace corvanth {
namespace {

using namespace KingEquipDefine;

// showSuitLines adds the index of the size to this id, so index 1 reads 59005. The three texts
// must keep consecutive ids in the order of SUIT_SIZES.
constexpr int TEXT_SUIT_MISSING = 59004;  // for two pieces; four and six follow
constexpr int TEXT_IS_LOCKED = 509381, TEXT_PIECES = 509383;
constexpr int TEXT_NO_GUILD = 59019, TEXT_BEST_AFTER = 59034, TEXT_BEST_BEFORE = 59035;

std::string lockPicture(const KingEquipVo& piece) { return piece.isLock ? "com_gold_lock.png" : "com_gold_unlock.png"; }

void askGuildAttr() {
    if (kingData().getHasGuild()) return sendMsg(CS_REQUEST_GUILD_ATTR{});
    openTipsMessage({.msg = lang(TEXT_NO_GUILD), .isShowCancel = false});
}

}  // namespace

bool isGuildAttr(int key) {
    // A key without a configuration row counts as no guild attribute.
    const AttributeRow* row = kingData().getAttrCfgData(key);
    return row && row->isunion == 1;
}

std::string colorOf(int quality) { return nx::hexOf(qualityLook(quality).text.color()); }

std::string materialText(int owned, int needed) {
    // Only the owned number is coloured, and the slash and the need keep the label's own colour.
    // Owning exactly enough, 4 of 4, already counts as sufficient.
    return ColorUtil::getColorTxt(owned, owned < needed ? "#ed2f2d" : "#f8f993") + "/" + std::to_string(needed);
}

void showEquipTile(Cell in, const KingEquipVo& piece) {
    // Qualities count from 1 but picture states from 0, so quality 3 selects state 2.
    in.setState("img_quality", piece.getColor() - 1);
    in.setImage("img_icon", piece.getIconPath());
    in.setStars("star", piece.getStar());
    // Not each layout has a name beside its tile, so the label is looked up before it is filled.
    if (in.find("lab_name")) in.setText("lab_name", piece.getName(), qualityLook(piece.getColor()).text);
}

void showEquipCell(Cell cell, const KingEquipVo& piece, bool isChosen) {
    showEquipTile(cell, piece);
    cell.setVisible("img_select", isChosen);
    cell.setVisible("img_best", equipment().isMaxAttr(piece));
    cell.setVisible("img_wear", piece.isWear);
    cell.setVisible("img_lock", piece.isLock);
    // The picture is set for unlocked pieces too, because the bag view makes the mark visible
    // after this call.
    cell.setImage("img_lock", lockPicture(piece));
}

void showEquipHeader(Cell header, const KingEquipVo& piece) {
    showEquipTile(header, piece);
    header.setText("lab_level", std::to_string(piece.level) + lang(Texts::LEVEL_SUFFIX));
    header.setText("lab_fight", lang(Texts::POWER) + " " + std::to_string(piece.fight));
    header.setImage("img_lockState", lockPicture(piece));
    header.setText("lab_lockState", lang(piece.isLock ? TEXT_IS_LOCKED : Texts::NOT_LOCKED));
}

void showEquipAttr(Cell row, const EquipAttr& attribute, bool isFixed) {
    const nx::ColourValue color = qualityLook(attribute.color).text;
    row.setImage("img_flag", isFixed ? "kingequip_icon1.png" : "kingequip_icon2.png");
    row.setText("lab_attr", kingData().getAttrName(attribute.key), color);
    row.setText("lab_value", "+" + toValueString(attribute.value, attribute.valueType), color);
}

void showEquipAttrs(Cell in, const KingEquipVo& piece, BestMark mark) {
    std::vector<EquipAttr> all = piece.fixAttr;
    all.insert(all.end(), piece.randAttr.begin(), piece.randAttr.end());
    // Fixed attributes come first, so the index alone tells the kinds apart: with 2 fixed and 3
    // random ones, indexes 0 and 1 are fixed. The piece is captured as a copy, so the filler
    // doesn't hang on the caller's reference.
    in.showList("lv_attrs", all, [piece, mark](Cell c, const EquipAttr& attribute, int index) {
        const bool isFixed = index < std::ssize(piece.fixAttr);
        showEquipAttr(c, attribute, isFixed);
        // Read back from the label, so showEquipAttr must have filled it first.
        const std::string value = c.getText("lab_value");
        if (!isFixed && equipment().isMaxAttr(piece, attribute.key))
            c.setText("lab_value",
                      mark == BestMark::AFTER ? value + lang(TEXT_BEST_AFTER) : lang(TEXT_BEST_BEFORE) + value);
        if (!c.find("btn_tips")) return;
        c.setVisible("btn_tips", isGuildAttr(attribute.key));
        c.bindClick("btn_tips", askGuildAttr);
    });
}

void showSuitLines(Cell in, const KingEquipModel::Suit& suit, std::string_view sign) {
    // The sign is copied into a string of its own, since a view could outlast the text it points
    // to.
    in.showList("lv_suit", SUIT_SIZES, [suit, sign = std::string(sign)](Cell c, int size, int index) {
        c.setText("lab_suit", lang(TEXT_PIECES, size));
        // The suit holds an entry for each size reached, smallest first. With one entry, indexes 1
        // and 2 get the grey text.
        if (index >= std::ssize(suit))
            return c.setText("rlab_suit", ColorUtil::getNormalGrayTxt(lang(TEXT_SUIT_MISSING + index)));
        const EquipSuitRow& row = *suit[index];
        const std::string bonus = kingData().getAttrName(row.attribute) + sign + toValueString(row.value);
        c.setText("rlab_suit", ColorUtil::getColorTxt(bonus, colorOf(row.color)));
    });
}

// A size that is not reached shows, in grey, the least that it would give.
std::string getSuitAttrListDesc(const KingEquipModel::Suit& suit) {
    const auto& rows = Game->Config.getConfig<EquipSuitRow>();
    std::string text;
    for (std::size_t i = 0; i < std::size(SUIT_SIZES); ++i) {
        const bool isReached = i < suit.size();
        // This takes the first row with that number of pieces, so it is the least only while the
        // table lists weaker rows first.
        const auto least = std::ranges::find(rows, SUIT_SIZES[i], &EquipSuitRow::num);
        if (!isReached && least == rows.end()) continue;
        const EquipSuitRow& row = isReached ? *suit[i] : *least;
        // The break goes before each entry but the first, so a skipped size leaves no blank line.
        text += text.empty() ? "" : "<br/>";
        text += ColorUtil::getColorTxt(lang(row.name, toValueString(row.value)),
                                       isReached ? colorOf(row.color) : "#aaaaaa");
    }
    return text;
}

}  // namespace corvanth
