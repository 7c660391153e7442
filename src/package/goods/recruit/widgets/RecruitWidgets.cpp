/*
 * Fills the cells that the draw pages share, namely prizes, ticket rows and draw buttons, and
 * passes a draw on to the controller. The texts and icon for a kind of draw come from one table,
 * reached through lookOf. The state of sc_prize picks the look of a prize cell, so each function
 * that fills one sets it first.
 */
#include "package/goods/recruit/widgets/RecruitWidgets.h"

#include "config/ConfigManager.h"
#include "config/Texts.h"
#include "config/rows/HeroRows.h"
#include "core/GameMode.h"
#include "core/utils/ColorUtil.h"
#include "package/common/items/widgets/PropItem.h"
#include "package/goods/hero/widgets/HeroWidgets.h"
#include "package/goods/recruit/RecruitController.h"

namespace corvanth {

using namespace RecruitDefine;

namespace {

constexpr int TEXT_TICKET = 50203, TEXT_RECRUIT_ONCE = 50201, TEXT_RECRUIT_TEN_TIMES = 50202, TEXT_HIGH_TICKET = 50204,
              TEXT_SKILL_TICKET = 20215, TEXT_STUDY_ONCE = 20216, TEXT_STUDY_TEN_TIMES = 20217;
// The values are the states of sc_prize, so their order has to match the layout.
enum PrizeLook { HERO, SKILL, ITEM };

// By RECRUIT_TYPE.
constexpr struct DrawLook {
    int tickets, one, ten;  // texts
    std::string_view ticketIcon;
} DRAW_LOOKS[] = {{TEXT_TICKET, TEXT_RECRUIT_ONCE, TEXT_RECRUIT_TEN_TIMES, "recruit_item_icon2.png"},
                  {TEXT_HIGH_TICKET, TEXT_RECRUIT_ONCE, TEXT_RECRUIT_TEN_TIMES, "recruit_item_icon1.png"},
                  {TEXT_SKILL_TICKET, TEXT_STUDY_ONCE, TEXT_STUDY_TEN_TIMES, "recruit_item_icon3.png"}};

const DrawLook& lookOf(int type) {
    // The types count from 1, the table from 0. The clamp gives type 0 the look of Normal and
    // anything above Skill that of Skill, so the index stays within the table.
    return DRAW_LOOKS[std::clamp<int>(type, RECRUIT_TYPE::Normal, RECRUIT_TYPE::Skill) - 1];
}

}  // namespace

void showHeroPrize(Cell prize, int hero) {
    prize.setState("sc_prize", HERO);
    showHeroHead(prize.cell("wt_hero"), hero, 0, 1);
}

void showSkillPrize(Cell prize, int skill) {
    prize.setState("sc_prize", SKILL);
    showSkillIcon(prize.cell("wt_skill"), skill);
    prize.setText("lab_skill", skillName(skill));
    // A cell that showed fragments before would otherwise keep their number.
    prize.setVisible("lab_chips", false);
}

// Shows a skill fragment with the look of its skill and returns the skill's key; any other item
// gets the item look and returns 0. withTips reaches only the item look, so callers add tips to
// fragments themselves, using the key returned.
int showItemPrize(Cell prize, int tid, int num, bool withTips) {
    const ItemVo item = createBaseItemVo(tid, num);
    if (const HeroSkillRow* skill = skillOfFragment(*item.itemCfgData)) {
        prize.setState("sc_prize", SKILL);
        showSkillIcon(prize.cell("wt_skill"), skill->key, true);
        prize.setText("lab_skill", item.getName());
        // A num of 0, as the previews pass, hides the number.
        prize.setTextOrHide("lab_chips", num > 0 ? std::to_string(num) : "");
        return skill->key;
    }
    prize.setState("sc_prize", ITEM);
    PropItem::create(prize.get("wt_icon"), item, {.isShowTips = withTips});
    prize.setText("lab_item", item.getName());
    return 0;
}

void showTickets(Cell row, int type) {
    const int tickets = model<RecruitModel>().getTicketNum(type);
    row.setText("lab_tickets", lang(lookOf(type).tickets));
    row.setImage("img_ticket", lookOf(type).ticketIcon);
    row.setText("lab_ticketNum", std::to_string(tickets), tickets > 0 ? ColorUtil::WHITE : ColorUtil::RED);
}

void showDrawButton(Cell button, int type, int extractType) {
    const DrawLook& look = lookOf(type);
    const bool isFree = extractType == RECRUIT_EXTRACT_TYPE::Free;
    button.setText("lab_caption", lang(isFree                                     ? Texts::FREE
                                       : extractType == RECRUIT_EXTRACT_TYPE::Ten ? look.ten
                                                                                  : look.one));
    // A free draw hides the cost, so the icon and count set below go unseen.
    button.setVisible("wt_cost", !isFree);
    button.setImage("img_cost", look.ticketIcon);
    button.setText("lab_cost", "x" + std::to_string(drawsOf(extractType)));
}

void draw(int type, int extractType) {
    // Only hero draws pass the type on, as there is a single kind of skill draw.
    if (type == RECRUIT_TYPE::Skill)
        ctrl<RecruitController>().recruitSkill(extractType);
    else
        ctrl<RecruitController>().recruitHero(type, extractType);
}

}  // namespace corvanth
