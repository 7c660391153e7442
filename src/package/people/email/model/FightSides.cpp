#include "package/people/email/model/FightSides.h"

#include "config/ConfigManager.h"
#include "config/defines/EmailDefine.h"
#include "config/rows/ItemRows.h"
#include "config/rows/WorldRows.h"
#include "core/GameMode.h"
#include "package/common/global/model/KingData.h"

namespace corvanth {
namespace {

using namespace EmailDefine;

// The ids of players are longer than those of monsters.
bool isPlayer(Id64 id) { return id.text().size() == kingData().kingId.text().size(); }

std::optional<int> bonusOf(const pt_fight_side_data& side, int attribute) {
    for (const pt_attr& bonus : side.attr_list)
        if (bonus.type == attribute) return bonus.value;
    return std::nullopt;
}

}  // namespace

FightSides::FightSides(const FightReportShareVo& report)
    : report(report),
      isAttacker(isOwnAttackTemplate(report.tid)),
      hasWon(isOneOf(report.tid, {MAIL::CITY_ATTACK_WON, MAIL::CITY_DEFENCE_WON, MAIL::ATTACK_WON, MAIL::DEFENCE_WON})),
      own(isAttacker ? report.attack_data : report.defend_data),
      enemy(isAttacker ? report.defend_data : report.attack_data) {}

bool FightSides::isAboutResources() const {
    return isOneOf(report.sub_type, {AT_CITY, AT_RESOURCE}) ||
           (report.sub_type == ELSEWHERE && isPlayer(report.defend_data.id));
}

std::vector<AwardLine> FightSides::getMonsterReward() const {
    if (!hasWon || report.sub_type != ELSEWHERE || isAboutResources()) return {};
    const auto* monster = Game->Config.getConfig<MonsterRow>().find(static_cast<int>(report.defend_data.id.value));
    const GiftRow* gift = monster ? Game->Config.getConfig<GiftRow>().find(monster->reward) : nullptr;
    return gift ? gift->fix_award : std::vector<AwardLine>();
}

std::vector<FightSides::Bonus> FightSides::compareBonuses() const {
    std::vector<Bonus> bonuses;
    for (const pt_attr& bonus : own.attr_list) bonuses.push_back({bonus.type, bonus.value, bonusOf(enemy, bonus.type)});
    for (const pt_attr& bonus : enemy.attr_list)
        if (!bonusOf(own, bonus.type)) bonuses.push_back({bonus.type, std::nullopt, bonus.value});
    return bonuses;
}

}  // namespace corvanth
