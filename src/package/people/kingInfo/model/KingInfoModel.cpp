/*
 * Keeps the last profile received and turns attributes into printable lines for the detail
 * screens. Another player's lines come from the counters in that stored profile, the own monarch's
 * from the configuration and KingData. Both lists use the same line type, in which key 0 marks a
 * heading.
 */
#include "package/people/kingInfo/model/KingInfoModel.h"

#include <algorithm>

#include "config/Texts.h"
#include "config/defines/GameDefine.h"
#include "config/rows/TextRows.h"
#include "core/events/PlayerEvents.h"
#include "core/utils/Utility.h"
#include "package/common/global/model/KingData.h"

namespace corvanth {

void KingInfoModel::parseOtherKingData(const SC_GET_PLAYER_KING_INFO& profile) {
    _otherKingData = profile;
    // Head and image are set to 1 whatever the reply held, and this happens before the event, so
    // listeners see the final values.
    _otherKingData.head_id = 1;
    _otherKingData.image_id = 1;
    dispatchEvent(Event::OTHER_KING_DATA);
}

std::string KingInfoModel::getOtherKingName() const {
    const auto& other = _otherKingData;
    if (other.guild_name.empty()) return other.name;
    // The short alliance name is preferred, and the full name is cut to GUILD_TAG_LENGTH only when
    // there is none. Without an alliance the name stands alone.
    const std::string tag = other.guild_name_other.empty()
                                ? utility::GetMaxLenString(other.guild_name, GUILD_TAG_LENGTH)
                                : other.guild_name_other;
    return lang(Texts::GUILD_TAG, tag) + other.name;
}

std::vector<KingAttrLine> KingInfoModel::getOtherKingAttList() const {
    const auto& other = _otherKingData;
    const std::pair<int, int> figures[] = {{KING_WIN, other.win_count},
                                           {KING_FAIL, other.lose_count},
                                           {KING_ATTACK_WIN, other.atk_win_count},
                                           {KING_ATTACK_FAIL, other.atk_lose_count},
                                           {KING_DEFEND_WIN, other.def_win_count},
                                           {KING_WIN_RATE, other.win_rate},
                                           {KING_SPY, other.spy_count},
                                           {KING_ARMY_DAMAGE, other.loss_num},
                                           {KING_ARMY_CURE, other.cure_num}};
    std::vector<KingAttrLine> lines;
    for (const auto& [key, value] : figures)
        lines.push_back({key, kingData().getAttrName(key), kingData().fixAttrValueStr(key, value)});
    return lines;
}

std::vector<KingAttrLine> KingInfoModel::getKingDetailAttrList() const {
    std::vector<KingAttrLine> lines;
    for (const AttributeClassName& group : ATTRIBUTE_CLASS_NAME) {
        // The key stays 0, which marks the line as a heading. It is added even if no row of the
        // group follows.
        lines.push_back({.name = lang(group.textID)});
        auto rows = kingData().getAttrCfgListByClass(group.attributeClass);
        // The sort is stable, so rows with equal order keep their sequence from the configuration.
        // Only rows with show_panel 0 are then listed.
        std::ranges::stable_sort(rows, {}, &AttributeRow::order);
        for (const AttributeRow* row : rows)
            if (row->show_panel == 0)
                lines.push_back({row->key, lang(row->name), kingData().getAttrValueStr(row->key)});
    }
    return lines;
}

}  // namespace corvanth
