/*
 * Works out whom the hero picker offers and which figures it shows for each of them. candidates()
 * takes a sorted list from HeroModel, drops the excluded heroes and decides whether the first one
 * left deserves a recommendation. linesOf() switches on the same type to pair attributes with the
 * bonuses they yield. Both read the request's own fields, so the caller has to fill those its type
 * needs, such as att, effName and effId for Appoint.
 */
#include "package/goods/hero/model/HeroChoice.h"

#include "config/Params.h"
#include "config/Texts.h"
#include "config/defines/AttributeDefine.h"
#include "package/goods/hero/model/HeroModel.h"

namespace corvanth {

using HeroDefine::CHOOSE_ACT;
using namespace HeroDefine::TYPE;

namespace {

constexpr int TEXT_CONTROL = 8812;  // politics and intelligence follow
constexpr int TEXT_MONSTER_SPEED = 13598, TEXT_RESEARCH = 13592, TEXT_PRODUCTION = 59503, TEXT_PROTECTION = 10186;

MarchTarget targetOf(const HeroChoice& choice) { return {choice.target_type, choice.target_subtype, choice.soldier}; }

}  // namespace

HeroChoice::Candidates HeroChoice::candidates() const {
    const HeroModel& heroes = model<HeroModel>();
    const auto ordered = type == CHOOSE_ACT::Appoint ? heroes.getAppointRecommonHeroList(att, excludeList)
                                                     : heroes.getSortHeroList(type, targetOf(*this));
    Candidates found;
    bool isBestInSlot = false;
    for (const HeroVo& hero : ordered) {
        // Tested before the push, so the hero in the slot counts as best even if he is excluded
        // himself, as long as nobody eligible came before him.
        isBestInSlot |= found.ids.empty() && hero.getID() == id;
        if (!std::ranges::count(excludeList, hero.getID())) found.ids.push_back(hero.getID());
    }
    if (found.ids.empty() || isBestInSlot) return found;
    const HeroVo& first = heroes.getHero(found.ids.front());
    // For a post the excluded heroes are sorted to the end, so the holder may come late in spite
    // of a high attribute; hence the direct comparison. A tie is no gain: 80 against 80 is not
    // recommended. With id 0 there is nobody to compare with.
    const bool isNoGain = type == CHOOSE_ACT::Appoint && id &&
                          first.getAttributes().of(att) <= heroes.getHero(id).getAttributes().of(att);
    found.isFirstRecommended = !first.isDefense() && !isNoGain;
    return found;
}

HeroChoice::Lines HeroChoice::linesOf(const HeroVo& hero) const {
    const auto attribute = [&](int kind) {
        // The label ids run on from TEXT_CONTROL, so a kind one above CONTROL gets 8813. A kind
        // outside the range gets an empty label.
        const bool isKnown = kind >= CONTROL && kind <= INTELLIGENT;
        return Line{isKnown ? lang(TEXT_CONTROL + kind - CONTROL) : Markup(), 1.0 * hero.getAttributes().of(kind)};
    };
    const auto bonus = [&](int text, int parameter, int kind) {
        return Line{lang(text), heroBonus(parameter, hero.getAttributes().of(kind))};
    };
    const Line strength = bonus(Texts::HERO_STRENGTH, Params::HERO_COMMAND, CONTROL);
    switch (type) {
        case CHOOSE_ACT::March:
            if (!targetOf(*this).isNormalMonster()) return {{attribute(CONTROL)}, {strength}};
            return {{attribute(CONTROL)},
                    {strength, {lang(TEXT_MONSTER_SPEED), hero.getSkillAttByType(KING_MONSTER_MARCH_SPEED)}}};
        case CHOOSE_ACT::Defend:
            return {{attribute(CONTROL), attribute(INTELLIGENT)},
                    {strength, bonus(Texts::HERO_DEFENCE, Params::HERO_DEFENCE, INTELLIGENT)}};
        case CHOOSE_ACT::Collect:
            return {{attribute(CONTROL), attribute(POLITIC)},
                    {strength, {lang(Texts::HERO_GATHERING), hero.getCollectSpeed(target_subtype)}}};
        case CHOOSE_ACT::Research:
            return {{attribute(POLITIC)}, {bonus(TEXT_RESEARCH, Params::HERO_RESEARCH, POLITIC)}};
        case CHOOSE_ACT::ResUp:
            return {{attribute(POLITIC)}, {bonus(TEXT_PRODUCTION, Params::HERO_PRODUCTION, POLITIC)}};
        case CHOOSE_ACT::ResProtect:
            return {{attribute(POLITIC)}, {bonus(TEXT_PROTECTION, Params::HERO_PROTECTION, POLITIC)}};
        case CHOOSE_ACT::SetTeam:
            return {{attribute(CONTROL)}, {}};
        case CHOOSE_ACT::Appoint:
            return {{attribute(att)}, {{effName, heroBonus(effId, hero.getAttributes().of(att))}}};
    }
    return {};
}

}  // namespace corvanth
