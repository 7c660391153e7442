// What the guide makes of what the screens offer: which step wants it, and what follows the player's tap. Hints that
// need no step stand in GuideTours.cpp.
#include <map>

#include "config/Lang.h"
#include "config/defines/BuildDefine.h"
#include "core/GameMode.h"
#include "core/SceneDefine.h"
#include "core/events/CityEvents.h"
#include "core/events/GuildEvents.h"
#include "core/events/WarEvents.h"
#include "core/events/WorldEvents.h"
#include "core/managers/UIManager.h"
#include "package/common/global/GlobalController.h"
#include "package/common/items/model/LinkDefine.h"
#include "package/land/building/model/BuildModel.h"
#include "package/land/building/model/vo/CityBuildBaseVo.h"
#include "package/land/scene/SceneController.h"
#include "package/top/guide/GuideController.h"
#include "package/top/guide/GuideTours.h"
#include "package/wars/mapmenus/model/MarchPlan.h"
#include "platform/Engine.h"

namespace corvanth {

// Answers the widgets that screens offer to the guide. take looks up the screen's name and runs
// its answer, which checks the running step and, if the offer suits it, shows a finger and returns
// true. The tap then presses the widget and ends the step, leaves it to the next screen or starts
// what comes after. GuideOffers also stands as the Guidance other features call, and its event
// handlers set up marches, point at search results and start entries. A march needs its plan
// first: onMarchPlanned decides whether leadMarch will answer the troop screen.
class AppointedHeroView;
class ArmyView;
class BagView;
class BuildLevUpView;
class BuildCreateView;
class GuildView;
class HeroChooseView;
class HeroView;
class KingInfoView;
class MonsterInfoView;
class RecruitAwardView;
class RecruitHeroSuccView;
class RecruitView;
class ResMenuView;
class ScienceView;
class SearchView;
class StrongHoldMenuView;
class TaskDailyView;
class TaskMainView;
class TaskStroyView;
class TroopSelectSoldierView;

namespace {

using Callback = GuideController::Callback;

// Returns false so that an answer can end the entry and turn the offer down in one return.
bool giveUp() {
    guide().giveUp();
    return false;
}

bool closeAndGiveUp(const GuideOffer& offer) {
    Game->UI.closeUI(offer.screen);
    return giveUp();
}

bool point(const GuideOffer& offer, Callback onTap, std::optional<float> showDelay = {}) {
    // An offer without its widget ends the whole entry, not only the step.
    if (!offer.getWidget()) return giveUp();
    // There may be no step: chooseHero and leadMarch can point after the entry has ended. The
    // finger is then no hint.
    const GuideSubVo* step = guide().getCurStep();
    guide().showFinger({.aim = aimAt(offer),
                        .isHint = step && step->getCanBreak(),
                        .onTap = whileItStands(offer, std::move(onTap)),
                        .showDelay = showDelay});
    return true;
}

// --- the usual answers ----------------------------------------------------------------------------------------------

bool endStep(const GuideOffer& offer) {
    // The end is bound when the finger is shown, not at the tap. If the press itself already moves
    // the guide on, the end belongs to the old step and does not cut the new one short.
    return guide().getCurStep() && point(offer, [offer, end = guide().endOfStep()] {
               press(offer);
               end();
           });
}

// While the step is one that may be left, these screens get no finger and the step stays as it is.
bool endForcedStep(const GuideOffer& offer) { return guide().getForcedStep() && endStep(offer); }

// The screen that comes next takes the step over.
bool leadOn(const GuideOffer& offer) {
    return guide().getCurStep() && point(offer, [offer] { press(offer); });
}

// Both conditions are template arguments, so each use is a plain function that fits the table in
// take. The answer runs only when a step exists, and search relies on that.
template <bool (GuideSubVo::*isMeant)() const, bool (*answer)(const GuideOffer&)>
bool onlyFor(const GuideOffer& offer) {
    const GuideSubVo* step = guide().getCurStep();
    return step && (step->*isMeant)() && answer(offer);
}

// --- single screens -------------------------------------------------------------------------------------------------

bool levelUp(const GuideOffer& offer) {
    const GuideSubVo* step = guide().getCurStep();
    if (!step) return false;
    // For this screen the offer's about is the land. Id and hint are copied, so the callback does
    // not depend on the step's pointer.
    const auto finishBuilding = [id = step->getId(), land = offer.about, isHint = step->getCanBreak()] {
        guide().reqGuideComplete(id);
        // The end is made here, while the step still runs, and goes along to the finger for the
        // free finish. The step is over only when that has been dealt with.
        guide().showBuildFreeLevupGuide(land, isHint, guide().endOfStep());
    };
    // The press orders the work, and the finish looks at it afterwards. In the other order there
    // would be no work yet to speed up.
    return point(offer, [offer, finish = guide().duringStep(finishBuilding)] {
        press(offer);
        finish();
    });
}

bool draw(const GuideOffer& offer) {
    const GuideSubVo* step = guide().getForcedStep();
    // Reported before the press, so the entry counts as soon as the draw is made. The step itself
    // goes on, and the screens with the results lead to its end.
    return step && point(offer, [offer, id = step->getId()] {
               guide().reqGuideComplete(id);
               press(offer);
           });
}

// In the chain the draw's results follow, and end the step.
bool greetHero(const GuideOffer& offer) { return guide().getForcedStep() ? leadOn(offer) : endStep(offer); }

bool chooseHero(const GuideOffer& offer) {
    const GuideSubVo* step = guide().getCurStep();
    // Two cases lead here: the second fight, and the appointing of a hero, which the city's model
    // knows of and which needs no running step.
    if (!(step && step->isSecondKillMonster()) && !model<BuildModel>().getIsGuideAppoint()) return false;
    return point(offer, [offer] {
        guide().giveUp();
        press(offer);
    });
}

// First the kind, then the button.
bool search(const GuideOffer& offer) {
    using namespace SceneDefine::Search_Type;
    // May be dereferenced without a check because the table reaches this only through onlyFor.
    const GuideSubVo& step = *guide().getCurStep();
    const int kind = step.isCollect() ? FOOD : step.isAttackMonster() ? MONSTER : STRONGHOLD;
    // A tab carries its kind in about, the button carries 0. When food is wanted, the monster tab
    // is turned down, while the food tab and the button both get the finger.
    if (offer.about && offer.about != kind) return false;
    return point(offer, [offer, level = step.getSearchLevel()] {
        // The level is set before the press, so that the tab opens with the one the step asks for.
        if (offer.about) model<SceneModel>().updateSearchLvByType(offer.about, level);
        press(offer);
    });
}

bool attackMonster(const GuideOffer& offer) {
    constexpr float SHOW_DELAY = 0.5f;
    if (!guide().getCurStep()) return false;
    // With no march free the attack could not be sent, so the screen closes and the entry ends
    // instead of leading the player on.
    if (!ctrl<SceneController>().hasFreeMarch()) return closeAndGiveUp(offer);
    const auto attack = [offer] { press(offer); };
    return point(offer, attack, SHOW_DELAY);
}

bool explainMainTasks(const GuideOffer& offer) {
    constexpr int TEXT_FOLLOW_THIS = 10323;
    if (!guide().getCurStep()) return false;
    // Here the text's own callback ends the step; the offered widget is explained but not pressed.
    guide().openGuideBaseRectView(*offer.getWidget(), lang(TEXT_FOLLOW_THIS), guide().endOfStep());
    return true;
}

bool explainDailyTasks(const GuideOffer& offer) {
    constexpr int TEXT_ABOUT_POINTS = 10324;
    if (!guide().isGuiding()) return false;
    // Runs once the text has been read. It aims at the offered tab, while the text stands at the
    // screen's head, and its tap presses the tab without ending the step.
    const auto pointAtTab = [offer] { guide().showFinger({.aim = aimAt(offer), .onTap = [offer] { press(offer); }}); };
    guide().openGuideBaseRectView(*findOnScreen(offer.screen, "wt_head"), lang(TEXT_ABOUT_POINTS),
                                  whileItStands(offer, pointAtTab));
    return true;
}

// Created through takeOffers as a part of GuideController. It holds hardly any state of its own
// and asks the guide for the current step each time, since a step may end between two offers.
class GuideOffers : public BaseSubController, public Guidance {
public:
    // Other features reach the guide through this pointer. The destructor clears it, so they find
    // null and not an object that is gone.
    GuideOffers() { ctrl<GlobalController>().guidance = this; }
    ~GuideOffers() override { ctrl<GlobalController>().guidance = nullptr; }

    // A screen that is not named here ends the step that has led to it.
    bool take(const GuideOffer& offer) override {
        // Built once, at the first offer. The keys are views, so the names behind them must last
        // as long as the map.
        static const std::map<std::string_view, bool (*)(const GuideOffer&)> ANSWERS{
            {screenName<AppointedHeroView>(), GuideTours::firstPost},
            {screenName<ArmyView>(), endForcedStep},
            {screenName<BagView>(), GuideTours::specialItem},
            {screenName<BuildCreateView>(), leadOn},
            {screenName<BuildLevUpView>(), levelUp},
            {screenName<GuildView>(), GuideTours::guildMembers},
            {screenName<HeroChooseView>(), chooseHero},
            {screenName<HeroView>(), GuideTours::firstHeroLevel},
            {screenName<KingInfoView>(), GuideTours::talents},
            {screenName<MonsterInfoView>(), attackMonster},
            {screenName<RecruitAwardView>(), endForcedStep},
            {screenName<RecruitHeroSuccView>(), greetHero},
            {screenName<RecruitView>(), draw},
            {screenName<ResMenuView>(), onlyFor<&GuideSubVo::isCollect, leadOn>},
            {screenName<ScienceView>(), GuideTours::firstResearch},
            {screenName<SearchView>(), onlyFor<&GuideSubVo::isMarch, search>},
            {screenName<StrongHoldMenuView>(), onlyFor<&GuideSubVo::isAttackStrongHall, endStep>},
            {screenName<TaskDailyView>(), explainDailyTasks},
            {screenName<TaskMainView>(), explainMainTasks},
            {screenName<TaskStroyView>(), endForcedStep}};
        // Stands outside the table because it needs this object's _leadsMarch, while the table
        // holds plain functions.
        if (offer.screen == screenName<TroopSelectSoldierView>()) return leadMarch(offer);
        const auto answer = ANSWERS.find(offer.screen);
        return answer == ANSWERS.end() ? endStep(offer) : answer->second(offer);
    }

    void giveUp() override { guide().giveUp(); }
    // Runs the call before returning when nothing is being guided; otherwise it is kept until the
    // guide is over.
    void whenFree(Callback call) override { guide().isGuiding() ? guide().addCacheCallback(std::move(call)) : call(); }
    // 0 means that no entry runs.
    int getRunningId() const override {
        const GuideVo* entry = guide().getCurGuideVo();
        return entry ? entry->getId() : 0;
    }

private:
    bool mayOpenScreen(std::string_view screen) const override {
        const GuideSubVo* step = guide().getCurStep();
        // Without a step every screen may open. During one, every screen but the hero's greeting
        // is refused, and that one passes if the step is forced or its own link leads there.
        if (!step || screen != screenName<RecruitHeroSuccView>()) return !step;
        return guide().getForcedStep() || step->getOpenUILinkType() == LinkDefine::RecruitHeroSucc;
    }

    void addAllGlobalEventHandler() override {
        addGlobalEventHandler(Event::MarchPlanned, &GuideOffers::onMarchPlanned);
        addGlobalEventHandler(Event::SearchAnswered, &GuideOffers::onSearchAnswered);
        addGlobalEventHandler(Event::LEVELUP_ORDERED, &GuideOffers::onLevelUpOrdered);
        addGlobalEventHandler(Event::SPEEDUPS_USED_UP, &GuideOffers::onSpeedupsUsedUp);
        addGlobalEventHandler(Event::GuildWelcomed, &GuideOffers::onGuildWelcomed);
    }

    // The second fight begins with a choice of hero. His picker ends the entry, and the march is led on without one.
    bool leadMarch(const GuideOffer& offer) {
        const GuideSubVo* step = guide().getCurStep();
        const bool choosesHero = step && step->isSecondKillMonster();
        // The march was planned without the guide, so the screen is left to the player.
        if (!_leadsMarch) return false;
        // Other widgets than the start button matter only while a hero must still be chosen; for
        // an ordinary march they are turned down.
        if (offer.name != "btn_start") return choosesHero && leadOn(offer);
        if (!offer.getWidget() || !ctrl<SceneController>().hasFreeMarch()) return closeAndGiveUp(offer);
        // The start button stays without a finger until the hero picker has ended the entry, after
        // which choosesHero is false. The hint is copied now because the step may be gone at the
        // tap.
        return !choosesHero && point(offer, [offer, isHint = step && step->getCanBreak()] {
            press(offer);
            leadHome(isHint);
        });
    }

    static void leadHome(bool isHint) {
        const GuideSubVo* step = guide().getCurStep();  // the hero picker, or a lack of energy, has ended it
        if (!step) return guide().closeFinger();
        // Gatherers need no way home: the step ends at once, and the player stays in the world.
        if (step->isCollect()) return guide().endOfStep()();
        // Reported before the finger for the way back, so the march counts even if the player does
        // not return. A step that is not forced may already have been reported by
        // onSearchAnswered.
        guide().reqGuideComplete(step->getId(), GuideController::Report::SERVER_ONLY);
        guide().showBackCity(isHint, guide().endOfStep());
    }

    void onMarchPlanned(MarchPlan* plan) {
        const GuideSubVo* step = guide().getCurStep();
        // Set anew with each plan and kept when the entry ends, so leadMarch can still point at
        // the start button after the hero picker has closed the entry.
        _leadsMarch = step;
        if (!step) return;
        if (step->isCollect()) plan->chooseAtMost(GuideDefine::MOST_GUIDED_GATHERERS);
        // Empties every hero slot, so that there is a choice left for the player to make.
        if (step->isSecondKillMonster())
            for (int slot = 0; slot < MarchPlan::HERO_SLOTS; ++slot) plan->setHero(slot, 0);
        // Comes last, after the cap on gatherers and the emptied slots have been set on the plan.
        plan->autoSelectByRule(plan->getRule());
    }

    // The forced chain counts as done only when its march has left.
    void onSearchAnswered(bool isFound) {
        constexpr float SHOW_DELAY = 0.5f;
        const GuideSubVo* step = guide().getCurStep();
        if (!step) return;
        // With nothing found there is no target to lead to, and the entry ends as finished.
        if (!isFound) return guide().giveUp();
        if (!guide().getForcedStep()) guide().reqGuideComplete(step->getId(), GuideController::Report::SERVER_ONLY);
        const nx::Size window = nx::Engine::get().frameSize();
        // The finger points at a fixed spot, not at a widget: a window of 1080 by 1920 gives 540,
        // 960. The tap is then passed to the map at the same spot.
        const nx::Vec2 middle{window.width / 2, window.height / 2};
        guide().showFinger({.aim = [middle] { return middle; },
                            .isHint = step->getCanBreak(),
                            .onTap = [middle] { ctrl<SceneController>().simulateTouchMap(middle); },
                            .showDelay = SHOW_DELAY});
    }

    void onLevelUpOrdered(int land) {
        const BuildModel& city = model<BuildModel>();
        const CityBuildBaseVo* building = city.getBuildVo(land);
        // Only the king's home counts, and only when its next level costs coins.
        if (!building || !building->isKingHome() || building->getLevupCoinCost() <= 0) return;
        // The entry is about using speedups, so it does not start for a player who has none that
        // fit.
        if (city.getSpeedupTypeItemEnougth(SPEEDUP_TYPE::Levup, false, false).empty()) return;
        // Compares the home's level with each pair in the list; a level that is not listed starts
        // nothing.
        for (const auto& [level, entry] : GuideDefine::KINGHOME_LEVUP_GUIDELIST)
            if (level == building->getBuildLev()) guide().startUnlessFinished(entry);
    }

    void onSpeedupsUsedUp(int kind) {
        constexpr int EARLY_LEVELS = 5;
        // The limit itself is still early: at level 5 nothing starts, at level 6 the entry may.
        if (kind == SPEEDUP_TYPE::Levup && kingData().mainCityLevel > EARLY_LEVELS)
            guide().startUnlessFinished(GuideDefine::SPEEDITEM_NONE);
    }

    void onGuildWelcomed() { GuideTours::guildHall(); }

    bool _leadsMarch = false;  // through the screen that sets up the latest one
};

}  // namespace

// Creating the part also registers it as the Guidance, so from this call on screens and other
// features reach the guide.
void GuideController::takeOffers() { addSubController<GuideOffers>(); }

}  // namespace corvanth
