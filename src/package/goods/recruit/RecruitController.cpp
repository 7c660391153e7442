/*
 * Sends the requests for draws and decides which screen shows their results. A draw first passes
 * withTickets, which asks the player about missing tickets and only then lets the hero controller
 * send it. The answer comes back through onSCRecruitItem to the model, whose event leads to
 * openRecruitAwardView for hero draws; skill draws are announced by other events.
 */
#include "package/goods/recruit/RecruitController.h"

#include "config/ConfigManager.h"
#include "config/rows/ItemRows.h"
#include "core/GameMode.h"
#include "core/events/HeroEvents.h"
#include "core/managers/UIManager.h"
#include "package/common/global/Guidance.h"
#include "package/goods/hero/HeroController.h"
#include "package/goods/recruit/view/RecruitAwardPreviewView.h"
#include "package/goods/recruit/view/RecruitAwardView.h"
#include "package/goods/recruit/view/RecruitHeroSuccView.h"
#include "package/goods/recruit/view/RecruitSkillPreview.h"
#include "package/goods/recruit/view/RecruitView.h"
#include "package/goods/shop/model/ShopModel.h"

namespace corvanth {

using namespace RecruitDefine;

namespace {

// Names the two questions a purchase may ask, one after the other: first whether to buy the
// tickets, then whether to spend the coins.
struct QuestionKeys {
    std::string tickets, gold;
};

// Goes on with the ticket's goods, once the player has agreed to pay for those that he lacks.
void withTickets(int type, int extractType, const QuestionKeys& keys, std::function<void(int goods)> send) {
    constexpr int TEXT_BUY_MISSING = 50210;
    const int ticket = HeroTables::ticketOf(Game->Config, type);
    const SellGoodsVo* goods = model<ShopModel>().getCoinGoods(ticket);
    // Looked up before the tickets are counted, because the id of the goods goes with the request
    // even when nothing has to be bought.
    if (!goods) throw std::logic_error("can not find goods in shop by " + std::to_string(ticket) + " !!!");
    // Only the shortfall is paid for: a draw that takes 10 tickets with 7 in the bag lacks 3,
    // which at a price of 50 cost 150.
    const int missing = drawsOf(extractType) - model<RecruitModel>().getTicketNum(type);
    if (extractType == RECRUIT_EXTRACT_TYPE::Free || missing <= 0) return send(goods->getID());

    const std::int64_t cost = goods->getPrice() * missing;
    const Markup name = lang(Game->Config.getConfig<ItemRow>(ticket).name1);
    // Runs after this function has returned, so it holds copies of the id, the keys and the
    // callback, and not the goods pointer.
    const auto pay = [=, id = goods->getID()] { payCoins(keys.gold, cost, [=] { send(id); }); };
    openRemindMessage({keys.tickets, {.msg = lang(TEXT_BUY_MISSING, name, cost, missing), .okCallBack = pay}});
}

}  // namespace

void RecruitController::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::RECRUIT_OpenAward, &RecruitController::openRecruitAwardView);
}

void RecruitController::recruitHero(int type, int extractType) const {
    // Only the ticket is looked up by this kind, where whatever is not normal counts as high; the
    // request still carries the type as it was given.
    const int kind = type == RECRUIT_TYPE::Normal ? RECRUIT_TYPE::Normal : RECRUIT_TYPE::Hight;
    withTickets(kind, extractType, {"recruitHero", "recruitHeroCoinExchange"},
                [=](int goods) { ctrl<HeroController>().onRecruit(type, extractType, goods); });
}

void RecruitController::recruitSkill(int extractType) const {
    // Relies on the kinds of draw being numbered without a break from One to Free; others are
    // dropped without a message.
    if (extractType < RECRUIT_EXTRACT_TYPE::One || extractType > RECRUIT_EXTRACT_TYPE::Free) return;
    withTickets(RECRUIT_TYPE::Skill, extractType, {"recruitSKill", "recruitSkillCoinExchange"},
                [=](int goods) { ctrl<HeroController>().onRecruitSkill(extractType, goods); });
}

void RecruitController::onSCRecruitInfo(std::span<const pt_recruit_info> records) const {
    getModel().parseRecruitServerData(records);
}

void RecruitController::onSCRecruitItem(int type, std::span<const pt_recruit_data> results) const {
    getModel().parseRecruitAwardServerData(type, results);
}

void RecruitController::openRecruitHeroView(int tab) const { Game->UI.openUI<RecruitView>(nullptr, tab); }

void RecruitController::openFreeDraw() const {
    // The type is 0 when no draw is free, and then nothing opens.
    if (const int type = getModel().getCanRecruitType())
        openRecruitHeroView(type == RECRUIT_TYPE::Skill ? SKILL_TAB : HERO_TAB);
}

void RecruitController::openRecruitAwardPreviewView() const { Game->UI.openUI<RecruitAwardPreviewView>(); }
void RecruitController::openRecruitSkillPreview() const { Game->UI.openUI<RecruitSkillPreview>(); }

void RecruitController::openRecruitHeroSuccView(int hero, std::function<void()> closed) const {
    if (guidance().mayOpen<RecruitHeroSuccView>())
        Game->UI.openUI<RecruitHeroSuccView>(nullptr, hero, std::move(closed));
}

void RecruitController::openRecruitAwardView(const RecruitAward& award) {
    // Copies the award, because it may run only after the splash is closed, when the reference is
    // no longer valid.
    auto showResults = [award] { Game->UI.openUI<RecruitAwardView>(nullptr, award); };
    // An id above 0 marks a hero; plain items leave it at 0. Only the first hero found gets the
    // splash, and the rest appear in the results.
    const auto hero = std::ranges::find_if(award.dataList, [](const auto& result) { return result.id > 0; });
    if (hero == award.dataList.end() || award.recruit > RECRUIT_TYPE::Hight) return showResults();
    // Results of an earlier draw are closed before the splash, and the new ones open when it ends.
    Game->UI.closeUI<RecruitAwardView>();
    openRecruitHeroSuccView(hero->id, showResults);
}

void RecruitController::closeRecruitAwardView(bool wasSkillDraw) const {
    Game->UI.closeUI<RecruitAwardView>();
    // Sent after the results are closed, and for skill draws only.
    if (wasSkillDraw) fireGlobalEvent(Event::RECRUIT_SKILL_AWARD_CLOSE);
}

// Skills that the draw completed wait for the results to be closed, whichever way that happens.
bool RecruitController::onBackKey() {
    const auto* results = getView<RecruitAwardView>();
    // False leaves the key to others, as when another screen lies on top of the results.
    if (!results || !Game->UI.isTopingUI<RecruitAwardView>()) return false;
    results->onClickedOkBtn();
    return true;
}

}  // namespace corvanth
