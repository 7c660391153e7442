/*
 * Three streams meet here: screens are opened for other code, requests go to the server, and
 * answers come back to be stored in HeroModel, fired as events or passed to RecruitController.
 * Requests change nothing locally; what they bring about shows when an answer arrives. New skills
 * and newly compounded heroes may have to wait while another screen is busy. They are then parked
 * in the model and shown when a closing event comes in.
 */
#include "package/goods/hero/HeroController.h"

#include "config/ConfigManager.h"
#include "config/defines/ItemDefine.h"
#include "config/rows/ItemRows.h"
#include "core/GameMode.h"
#include "core/events/BagEvents.h"
#include "core/events/HeroEvents.h"
#include "core/events/SessionEvents.h"
#include "core/managers/UIManager.h"
#include "package/goods/bag/model/BagModel.h"
#include "package/goods/hero/view/DefenseHereDetailView.h"
#include "package/goods/hero/view/HeroChooseView.h"
#include "package/goods/hero/view/HeroInfoSmallView.h"
#include "package/goods/hero/view/HeroInfoView.h"
#include "package/goods/hero/view/HeroNotHaveInfoView.h"
#include "package/goods/hero/view/HeroPropertyMaxView.h"
#include "package/goods/hero/view/HeroPropertyView.h"
#include "package/goods/hero/view/HeroStrategyView.h"
#include "package/goods/hero/view/HeroView.h"
#include "package/goods/hero/view/growth/HeroSoulExchangeView.h"
#include "package/goods/hero/view/growth/HeroSoulSourceView.h"
#include "package/goods/hero/view/growth/HeroUpStarSuccessView.h"
#include "package/goods/hero/view/growth/HeroUpStepSuccessView.h"
#include "package/goods/hero/view/growth/HeroUseSoldierBookView.h"
#include "package/goods/hero/view/skills/HeroAwardSkillView.h"
#include "package/goods/hero/view/skills/HeroSkillForgetView.h"
#include "package/goods/hero/view/skills/HeroSkillSplitView.h"
#include "package/goods/hero/view/skills/HeroSkillStoreView.h"
#include "package/goods/hero/view/skills/HeroSkillUpLevelView.h"
#include "package/goods/hero/view/skills/TipSkillInfoView.h"
#include "package/goods/recruit/RecruitController.h"
#include "protocol/HeroProtocol.h"

namespace corvanth {

// These two screens serve only as type arguments when asking which screen is open or has closed,
// so declarations are enough.
class RecruitAwardView;
class TipsFlyBagPopView;

namespace {

// These subtypes count only together with the item type that onBagUpdate() tests.
constexpr int GROWTH_ITEM_SUB_TYPES[] = {18, 20, 21, 31};  // fragments and souls among them

// Order and repeats are kept: two entries of the same item stay two gains.
std::vector<ItemGain> gainsOf(const std::vector<pt_item>& items) {
    std::vector<ItemGain> gains;
    for (const pt_item& item : items) gains.push_back({item.tid, item.num.value()});
    return gains;
}

// The attributes come from the caller because the player's own heroes and troop heroes get them in
// different ways. The card's step is not set here; showHeroInfoByInfo() adds it.
HeroCard cardOf(const HeroVo& hero, const HeroAttributes& attributes) {
    HeroCard card{.id = hero.getID(),
                  .lvl = hero.getLv(),
                  .star = hero.getStar(),
                  .control = attributes.control,
                  .politics = attributes.politics,
                  .brain = attributes.brain};
    // The skill list is created even for a hero without skills, so callers may use card.skill
    // without testing it first.
    card.skill.emplace();
    for (const auto& [slot, skill] : hero.getSkillList())
        card.skill->push_back({slot, skill.getHeroSkillID(), skill.getHeroSkillLevel()});
    return card;
}

}  // namespace

// Two pairs belong together: UpdateStoreSkillNewList may park skills that
// RECRUIT_SKILL_AWARD_CLOSE later shows, and UI_CLOSE shows a hero that onSCCompoundResult()
// parked.
void HeroController::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::bagUpdate, &HeroController::onBagUpdate);
    addGlobalEventHandler(Event::UpdateStoreSkillNewList, &HeroController::onAwardSkill);
    addGlobalEventHandler(Event::RECRUIT_SKILL_AWARD_CLOSE, &HeroController::onAwardSkill2);
    addGlobalEventHandler(Event::UI_CLOSE, &HeroController::onUIcloseEvent);
    addGlobalEventHandler(Event::OPEN_ITEM_SOURCE, &HeroController::onOpenItemSource);
    addGlobalEventHandler(Event::OPEN_SKILL_TIPS, &HeroController::onOpenSkillTips);
    addGlobalEventHandler(Event::CLOSE_SKILL_TIPS, &HeroController::onCloseSkillTips);
}

// Each handler's parameter names the message it takes. A new answer needs its handler listed here,
// or it will not be called.
void HeroController::registerSocketHandler() {
    listen(&HeroController::onSCHeroInfo);
    listen(&HeroController::onSCHeroUpStar);
    listen(&HeroController::onSCHeroUpLevel);
    listen(&HeroController::onSCHeroUpSkillInfo);
    listen(&HeroController::onSCUseItemList);
    listen(&HeroController::onSCInitSkillBankInfo);
    listen(&HeroController::onSCUpdateSkillBankInfo);
    listen(&HeroController::onSCForgetSkillItem);
    listen(&HeroController::onSCRecruitInfo);
    listen(&HeroController::onSCRecruitItem);
    listen(&HeroController::onSCCompoundResult);
}

// Screens

void HeroController::openHeroView() const { Game->UI.openUI<HeroView>(); }

// The list is taken by value and moved on, so the screen does not depend on the caller's copy.
void HeroController::openHeroInfoView(int hero, std::vector<int> heroes) const {
    Game->UI.openUI<HeroInfoView>(nullptr, hero, std::move(heroes));
}

void HeroController::openHeroNotHaveInfoView(int hero, std::vector<int> heroes) const {
    Game->UI.openUI<HeroNotHaveInfoView>(nullptr, hero, std::move(heroes));
}

void HeroController::openHeroStrategyView(int hero) const { Game->UI.openUI<HeroStrategyView>(nullptr, hero); }

void HeroController::openHeroPropertyView(int hero) const { Game->UI.openUI<HeroPropertyView>(nullptr, hero); }

void HeroController::openHeroPropertyMaxView(int hero) const { Game->UI.openUI<HeroPropertyMaxView>(nullptr, hero); }

void HeroController::openHeroUpStepSuccessView(int hero) const {
    Game->UI.openUI<HeroUpStepSuccessView>(nullptr, hero);
}

void HeroController::openHeroUpStarSuccessView(int hero) const {
    Game->UI.openUI<HeroUpStarSuccessView>(nullptr, hero);
}

void HeroController::openHeroSoulSourceView(int item) const { Game->UI.openUI<HeroSoulSourceView>(nullptr, item); }
void HeroController::openHeroSoulExchangeView(int hero) const { Game->UI.openUI<HeroSoulExchangeView>(nullptr, hero); }

// The callback is handed to the screen; this controller does not call it.
void HeroController::openUseHeroSoldierBookView(int hero, int skill, std::function<void()> onOk) const {
    Game->UI.openUI<HeroUseSoldierBookView>(nullptr, hero, skill, std::move(onOk));
}

void HeroController::openHeroSkillStoreView(const SkillStoreOpening& opening) const {
    Game->UI.openUI<HeroSkillStoreView>(nullptr, opening);
}

void HeroController::openHeroSkillUpLevelView(int hero, int slot) const {
    Game->UI.openUI<HeroSkillUpLevelView>(nullptr, hero, slot);
}

void HeroController::openHeroSkillSplitView(int skill, std::function<void(int count)> onOk) const {
    Game->UI.openUI<HeroSkillSplitView>(nullptr, skill, std::move(onOk));
}

void HeroController::openHeroSkillForgetView(int hero, int skill, std::function<void()> onOk) const {
    Game->UI.openUI<HeroSkillForgetView>(nullptr, hero, skill, std::move(onOk));
}

void HeroController::openHeroChooseView(HeroChoice choice) const {
    Game->UI.openUI<HeroChooseView>(nullptr, std::move(choice));
}

// The defenders are read from the model at the moment of opening.
void HeroController::openDefenseHeroDetailView() const {
    Game->UI.openUI<DefenseHereDetailView>(nullptr, getModel().getDefenseHeroInfoList());
}

void HeroController::showHeroInfo(const HeroCard& card) const { Game->UI.openUI<HeroInfoSmallView>(nullptr, card); }

// The player's own hero supplies his attributes himself, and the card's step is left as it was.
void HeroController::showMyHeroInfo(int id) const { showHeroInfo(cardOf(getHero(id), getHero(id).getAttributes())); }

// A troop hero's attributes are worked out from the config tables, not asked of the hero as
// showMyHeroInfo() does.
void HeroController::showHeroInfoByInfo(const HeroVo& troopHero) const {
    const HeroTables& tables = getModel().tables();
    const int level = troopHero.getLv(), rank = troopHero.getStarLevel() + 1;
    // Growth is looked up under the level before the current one. At level 12 with star level 2,
    // row 11 of his quality is sought and rank 3 is used; at level 1 the search is for row 0.
    // Without a row, the base attributes are shown.
    const bool hasGrown = tables.getLevel(troopHero.getQuality(), level - 1);
    HeroCard card = cardOf(troopHero, hasGrown ? tables.attributesAt(troopHero.getCfg(), level, rank)
                                               : HeroTables::baseAttributes(troopHero.getCfg()));
    card.step = rank;
    // A hero who came without skills still shows his main skill, at level 0. The list exists by
    // now because cardOf() created it.
    if (card.skill->empty()) card.skill->push_back({HeroDefine::MAIN_SKILL_SLOT, troopHero.getMainSkillID(), 0});
    showHeroInfo(card);
}

// Requests

void HeroController::reqHeroUpStar(int hero) const { sendMsg(CS_HERO_UP_STAR{hero}); }
// Level requests name the hero, the item and the way of levelling; the new level reaches the model
// through onSCHeroUpLevel().
void HeroController::reqHeroUpLevel(int hero, int tid, HeroDefine::UpLevelType type) const {
    sendMsg(CS_HERO_UP_LEVEL{hero, tid, type});
}
void HeroController::reqUseItemList(int hero, HeroDefine::UseType type, int skill) const {
    sendMsg(CS_USE_ITEM_LIST{hero, type, skill});
}
// With the defaults, a call such as reqSplitSkillOne(3) sends type 3 with skill 0 and number 0.
void HeroController::reqSplitSkillOne(int type, int skill, int num) const {
    sendMsg(CS_SPLIT_SKILL_ONE{type, skill, num});
}
void HeroController::reqStudySkill(int hero, int slot, int skill) const { sendMsg(CS_STUDY_SKILL{hero, slot, skill}); }
void HeroController::reqUpSkillLevel(int hero, int skill, int tid, HeroDefine::UpLevelType type) const {
    sendMsg(CS_UP_SKILL_LEVEL{hero, skill, tid, type});
}
void HeroController::reqForgetSkill(int hero, int skill) const { sendMsg(CS_FORGET_SKILL{hero, skill}); }
void HeroController::reqForgetSkillItem(int hero, int skill) const { sendMsg(CS_FORGET_SKILL_ITEM{hero, skill}); }
// Although named like handlers, this method and the two after it send requests.
void HeroController::onRecruit(int type, int extractType, int goods) const {
    sendMsg(CS_RECRUIT_HERO{type, extractType, goods});
}
void HeroController::onRecruitSkill(int extractType, int goods) const { sendMsg(CS_RECRUIT_SKILL{extractType, goods}); }
void HeroController::onCompoundHero(int hero) const { sendMsg(CS_COMPOUND_HERO{hero}); }
// The prefix is that of the answers, but this sends a request and is not registered as a socket
// handler.
void HeroController::onSCHeroDisplay(int hero) const { sendMsg(CS_HERO_DISPLAY{hero}); }

// Answers

void HeroController::onSCHeroInfo(const SC_HERO_INFO& msg) { getModel().parseServerDate(msg.hero_list); }
// Star and level answers have their own update methods in the model, while skill answers share
// parseServerDate() with the general hero list.
void HeroController::onSCHeroUpStar(const SC_HERO_UP_STAR& msg) { getModel().updateHeroUpStarData(msg.hero_list); }
void HeroController::onSCHeroUpLevel(const SC_HERO_UP_LEVEL& msg) { getModel().updateHeroUpLevelData(msg.hero_list); }
void HeroController::onSCHeroUpSkillInfo(const SC_HERO_UP_SKILL_INFO& msg) {
    getModel().parseServerDate(msg.hero_list);
}

// The answer is not stored, only fired as an event, so a screen must be listening when it arrives.
void HeroController::onSCUseItemList(const SC_USE_ITEM_LIST& msg) {
    fireGlobalEvent(Event::UpdateHeroUpLevelUseItem, {gainsOf(msg.item_list), msg.level});
}

void HeroController::onSCInitSkillBankInfo(const SC_INIT_SKILL_BANK_INFO& msg) {
    getModel().initServerHeroSkillBankList(msg.skill_bank_list);
}

// The model takes the three lists in the order added, updated, deleted.
void HeroController::onSCUpdateSkillBankInfo(const SC_UPDATE_SKILL_BANK_INFO& msg) {
    getModel().updateSkillBankInfo(msg.add_skill_bank_list, msg.update_skill_bank_list, msg.detele_skill_bank_list);
}

// Like onSCUseItemList(), this goes out as an event only; the skill's id travels along so that
// listeners can tell which skill the items belong to.
void HeroController::onSCForgetSkillItem(const SC_FORGET_SKILL_ITEM& msg) {
    fireGlobalEvent(Event::UpdateHeroForgeReturnItem, {msg.id, gainsOf(msg.item_list)});
}

// Recruit answers are received here but belong to RecruitController, which gets the list without
// the message around it.
void HeroController::onSCRecruitInfo(const SC_RECRUIT_INFO& msg) {
    ctrl<RecruitController>().onSCRecruitInfo(msg.recruit_info_list);
}

void HeroController::onSCRecruitItem(const SC_RECRUIT_ITEM& msg) {
    ctrl<RecruitController>().onSCRecruitItem(msg.type, msg.recruit_data_list);
}

void HeroController::onSCCompoundResult(const SC_COMPOUND_RESULT& msg) {
    // Any other result ends here, with nothing shown or stored.
    if (msg.res != SUCCESS) return;
    // While the bag popup is open, the hero's id waits in the model and onUIcloseEvent() opens his
    // screen later. There is room for one id, and 0 means that nobody waits.
    if (Game->UI.getIsOpenUI<TipsFlyBagPopView>())
        getModel().showRecruitHeroID = msg.hero_id;
    else
        ctrl<RecruitController>().openRecruitHeroSuccView(msg.hero_id);
}

// Events

void HeroController::onOpenItemSource(int item) { openHeroSoulSourceView(item); }

// The tip is told the hero, the slot, the type and the position, all taken from the event.
void HeroController::onOpenSkillTips(const SkillSlotTip& tip) {
    Game->UI.openUI<TipSkillInfoView>(nullptr, tip.hero, tip.slot, tip.type, tip.pos);
}

void HeroController::onCloseSkillTips() { Game->UI.closeUI<TipSkillInfoView>(); }

void HeroController::onUIcloseEvent(const ScreenEvent& screen) {
    if (!screen.is<TipsFlyBagPopView>()) return;
    // Reading and resetting in one step shows a waiting hero once. If 12 was parked, closing the
    // popup opens hero 12 and leaves 0, so the next close opens nothing.
    if (const int hero = std::exchange(getModel().showRecruitHeroID, 0))
        ctrl<RecruitController>().openRecruitHeroSuccView(hero);
}

void HeroController::onBagUpdate(const BagUpdate& update) {
    // The search stops at the first item that matters, so one bag update fires UpdateHeroRed at
    // most once, however many items changed.
    const bool matters = std::ranges::any_of(update.updateList, [](const auto& entry) {
        const ItemRow* item = Game->Config.getConfig<ItemRow>().find(entry.second.tid);
        // An item that the table lacks is passed over. Type and subtype must both match.
        return item && item->type == ITEM_TYPE::OTHN && std::ranges::count(GROWTH_ITEM_SUB_TYPES, item->subtype);
    });
    if (matters) fireGlobalEvent(Event::UpdateHeroRed);
}

void HeroController::onAwardSkill(const NewSkills& skills) {
    if (skills.list.empty()) return;
    // While the award screen is open or the recruit model reports its skill animation, the skills
    // are parked in the model; onAwardSkill2() shows them once RECRUIT_SKILL_AWARD_CLOSE is fired.
    if (Game->UI.getIsOpenUI<RecruitAwardView>() || model<RecruitModel>().getSkillIsAni())
        getModel().setAwardSkillList(skills);
    else
        Game->UI.openUI<HeroAwardSkillView>(nullptr, skills);
}

void HeroController::onAwardSkill2() {
    // The closing event also comes when nothing was parked, and then no screen opens.
    if (getModel().getAwardSkillList().list.empty()) return;
    Game->UI.openUI<HeroAwardSkillView>(nullptr, getModel().getAwardSkillList());
    // Clearing comes after opening because the screen is given the list from the model; without
    // it, the next closing event would show the same skills again.
    getModel().clearAwardSkillList();
}

}  // namespace corvanth
