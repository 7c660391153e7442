/*
 * Builds guided tours as lists of stops and walks them one by one. A stop does its part and hands
 * control on through the callback it was given; one that waits for a widget and does not find it
 * shown logs the target's name and gives the guide up. The functions that take an offer first test
 * whether their hint applies, answer false if not, and otherwise start and answer true. Widgets
 * are kept as functions that look them up, since screens open and close between stops. Where a
 * tour reports its entry complete decides whether breaking it off midway still counts as having
 * had it.
 */
#include "package/top/guide/GuideTours.h"

#include <string>
#include <utility>

#include "config/Sounds.h"
#include "config/defines/BuildDefine.h"
#include "core/GameMode.h"
#include "core/managers/Audio.h"
#include "core/managers/UIManager.h"
#include "core/utils/LogUtil.h"
#include "package/common/global/model/GameData.h"
#include "package/common/global/model/KingData.h"
#include "package/land/building/model/BuildModel.h"
#include "package/land/science/model/ScienceDefine.h"
#include "package/land/science/model/ScienceModel.h"
#include "package/people/guild/GuildController.h"
#include "package/top/guide/GuideController.h"

namespace corvanth {

class BagView;
class GuildMemberOperationView;
class GuildView;
class HeroInfoView;
class HeroUpLevelVeiw;
class HeroUseSoldierBookView;
class KingDefenceView;
class KingSkillView;
class ScienceInfoView;
class ScienceUplevel;

}  // namespace corvanth

namespace corvanth::GuideTours {
namespace {

using namespace GuideDefine;
using Callback = GuideController::Callback;

// A widget that may not exist yet when the tour is put together. The name serves the log, the
// function does the finding.
struct Target {
    std::string name;
    std::function<nx::Widget*()> find;  // anew each time, as lists reuse their cells
};

// Time given to a screen to open and come to rest before its widget is looked for.
constexpr float SETTLING = 0.2f;

// The widget's name is captured by value, because the lookup runs long after the argument has
// gone.
template <class View>
Target on(const std::string& widget) {
    return {std::string(screenName<View>()) + "/" + widget, [widget] { return findOnScreen<View>(widget); }};
}

// Holds a copy of the offer, as the caller's reference need not last until the player taps.
Target offered(const GuideOffer& offer) {
    return {std::string(offer.screen) + "/" + offer.name, [offer] { return offer.getWidget(); }};
}

// Finds the list first and then its cell, both at the time of asking. Index 1 of a list whose name
// ends in "/lv_trees" is logged as "/lv_trees 1"; indexes count from 0.
Target onCell(const Target& list, int index) {
    return {list.name + " " + std::to_string(index), [list, index] { return cellOf(list.find(), index); }};
}

// A stop of a tour is given what follows it.
using Stop = std::function<void(Callback next)>;

// The rest of the tour is handed over as the talk's callback, so nothing follows until the
// controller calls it.
Stop talk(int id) {
    return [id](Callback next) { guide().showTalkGuide(id, std::move(next)); };
}

// For a deed that needs no answer from the player: the next stop begins within the same call.
Stop act(Callback action) {
    return [action = std::move(action)](const Callback& next) {
        action();
        next();
    };
}

// Looks for the target once, after the settling delay, and does not try again. Everything is
// captured by value because the delayed function runs after this stop has returned. On failure
// `next` is dropped, so the remaining stops, a later report among them, do not run.
Stop whenShown(Target target, std::function<void(nx::Widget&, Callback next)> show) {
    return [=](const Callback& next) {
        guide().showDelay(SETTLING, false, [=] {
            if (shownMiddle(target.find())) return show(*target.find(), next);
            const std::string line = "a tour of the guide ends without " + target.name;
            logWarn(line);
            gameData().addRuntimeLog(line);
            guide().giveUp();
        });
    };
}

// The target is found once to see that it is there, again whenever the finger asks where to point,
// and again for the press, so a scrolled or rebuilt list is still hit in the right place. The
// press comes before the next stop, which may need the screen that it opens.
Stop tap(const Target& target) {
    return whenShown(target, [target](nx::Widget&, const Callback& next) {
        const auto choose = [target, next] {
            press(target.find());
            next();
        };
        guide().showFinger({.aim = [target] { return shownMiddle(target.find()); }, .onTap = choose});
    });
}

// Of a screen that is there already.
Stop tapAtOnce(const GuideOffer& offer) {
    // Skips the settling delay and the log. The tap goes through whileItStands, since the offered
    // widget may have gone by the time the player acts.
    return [offer](const Callback& next) {
        const auto choose = [offer, next] {
            press(offer);
            next();
        };
        guide().showFinger({.aim = aimAt(offer), .onTap = whileItStands(offer, choose)});
    };
}

// The next stop begins when the view that explains the widget calls back.
Stop explain(const Target& target, int text) {
    return whenShown(target, [text](nx::Widget& widget, Callback next) {
        guide().openGuideBaseRectView(widget, lang(text), std::move(next));
    });
}

// Sends the completion and goes on at once. Its place in a list matters: put last, it is reached
// only if all stops before it came through.
Stop report(int entry) {
    return act([entry] { guide().reqGuideComplete(entry); });
}

void walk(std::vector<Stop> stops) {
    if (stops.empty()) return guide().giveUp();  // closes the finger, and ends an entry that has led here
    // Copied out before the erase, which would otherwise destroy the stop about to be run.
    const Stop first = stops.front();
    stops.erase(stops.begin());
    // The callback owns the remaining stops, so the tour lives on after this call returns. The six
    // stops of guildHall make seven calls of walk, the last with an empty list.
    first([rest = std::move(stops)] { walk(rest); });
}

}  // namespace

// Begins only from the button named btn_tree4 and leaves the science model untouched when it
// refuses.
bool firstResearch(const GuideOffer& tree) {
    constexpr int TALK = 1026;
    if (tree.name != "btn_tree4" || !guide().isHintDue(FIRST_RESEARCH)) return false;
    // Set before the walk, because the targets inside the science screens are found only while
    // this mark stands.
    model<ScienceModel>().setScienceGuide(FIRST_RESEARCH);
    // Wraps a target so that it counts as missing once the mark has been cleared; the stop waiting
    // for it then ends the tour.
    const auto whileGuided = [](const Target& target) {
        return Target{target.name,
                      [target] { return model<ScienceModel>().getIsScienceGuide() ? target.find() : nullptr; }};
    };
    // The mark is cleared after the research button has been pressed, and the entry is reported
    // last, so a tour broken off earlier is not reported.
    walk({talk(TALK), tap(offered(tree)),
          tap(whileGuided(on<ScienceInfoView>("science" + std::to_string(ScienceDefine::GUIDED_SCIENCE)))),
          tap(whileGuided(on<ScienceUplevel>("btn_research"))), act([] { model<ScienceModel>().setScienceGuide({}); }),
          report(FIRST_RESEARCH)});
    return true;
}

bool firstHeroLevel(const GuideOffer& card) {
    constexpr int TALK = 1029, FROM_LEVEL = 2, LEVEL_TAB = 1;
    // At level 1 nothing happens; from level 2 on the hint may begin.
    if (kingData().level < FROM_LEVEL || !guide().isHintDue(HERO_LEVUP)) return false;
    // The button sits inside the second cell of the tab list, so it takes two lookups, and the
    // cell may be missing while the screen builds up.
    const Target levelTab{"the hero's level", [] {
                              const nx::Widget* tab = cellOf(findOnScreen<HeroInfoView>("pgv_tab"), LEVEL_TAB);
                              return tab ? tab->find("btn_up") : nullptr;
                          }};
    walk({talk(TALK), tap(offered(card)), tap(levelTab), tap(on<HeroUpLevelVeiw>("btn_allLvl")),
          tap(on<HeroUseSoldierBookView>("btn_ok")), report(HERO_LEVUP)});
    return true;
}

// Offers one finger instead of a list of stops. In the hospital it belongs to an entry that is
// already running, elsewhere it is a hint of its own.
bool firstPost(const GuideOffer& post) {
    constexpr float SCROLLING = 0.6f;
    const bool isInHospital = post.about == BUILD_TYPE::Hospital;
    const int entry = isInHospital ? HOSPITAL_POST : OTHER_POST;
    const GuideVo* running = guide().getCurGuideVo();
    // For the hospital the running entry must be HOSPITAL_POST itself; with none running, or
    // another one, the answer is false. Other buildings ask whether their hint is due.
    if (isInHospital ? !running || running->getId() != entry : !guide().isHintDue(entry)) return false;
    // The entry's id stands in the city model only during the press, so the picker has to read it
    // while it opens. Resetting it to 0 keeps a later, unguided opening from being taken for a
    // guided one.
    const auto openPicker = [post, entry] {
        BuildModel& city = model<BuildModel>();
        city.setGuildAppoint(entry);  // for the picker to go on with
        press(post);
        city.setGuildAppoint(0);
        guide().reqGuideComplete(entry);
    };
    // Waits for the list to finish scrolling before pointing. The post is checked when the wait
    // ends and again at the tap, as it can vanish in either interval.
    guide().showDelay(SCROLLING, false, whileItStands(post, [post, openPicker] {
                          guide().showFinger({.aim = aimAt(post), .onTap = whileItStands(post, openPicker)});
                      }));
    return true;
}

bool specialItem(const GuideOffer& item) {
    constexpr int CALL_TROOP_ITEM = 144301, TREASURE_MAP_ITEM = 150101, TEXT_ABOUT_MAPS = 9008;
    const Target details = on<BagView>("wt_detail");
    if (item.about == TREASURE_MAP_ITEM && guide().isHintDue(TREASURE_MAP_GUIDE)) {
        // Reported as soon as the details are shown, so closing the explanation early does not
        // bring the hint back.
        const auto explainIt = [](nx::Widget& shown, Callback next) {
            guide().reqGuideComplete(TREASURE_MAP_GUIDE);
            guide().openGuideBaseRectView(shown, lang(TEXT_ABOUT_MAPS), std::move(next));
        };
        walk({tapAtOnce(item), whenShown(details, explainIt)});
        return true;
    }
    if (item.about != CALL_TROOP_ITEM || !guide().isHintDue(CALL_TROOP)) return false;
    // The item's hint also needs the earlier entry finished, as known from the server; before the
    // server's list has been read this is false.
    if (!model<GuideModel>().getGuideIsFinished(CALL_TROOP_IS_GIVEN)) return false;
    // The entry is reported when the button is pointed out, not when it is pressed.
    const auto useIt = [details](nx::Widget& shown, const Callback& next) {
        guide().reqGuideComplete(CALL_TROOP);
        guide().showFinger(shown.find("btn_use"), false, [details, next] {
            next();  // before the item opens a screen
            Game->Audio.play(Sounds::USE_ITEM);
            // Found anew, because the widget shown earlier may be gone by the time of the tap.
            if (const nx::Widget* still = details.find()) press(still->find("btn_use"));
        });
    };
    walk({tapAtOnce(item), whenShown(details, useIt)});
    return true;
}

bool talents(const GuideOffer& button) {
    constexpr int TEXT_POINTS = 10321, TEXT_TREES = 10322, SECOND_TREE = 1;
    if (!guide().isHintDue(KING_SKILL)) return false;
    const Target trees = on<KingSkillView>("lv_trees"), firstRow = onCell(on<KingSkillView>("lv_rows"), 0);
    // The first cell of the first row, two lists deep; without the row there is no talent to point
    // at.
    const Target firstTalent{"the first talent", [firstRow] {
                                 const nx::Widget* row = firstRow.find();
                                 return row ? cellOf(row->find("wt_cells"), 0) : nullptr;
                             }};
    // Reported right after the first tap, so a player who leaves during the explanations is not
    // led through them again.
    walk({tap(offered(button)), report(KING_SKILL), explain(firstRow, TEXT_POINTS), explain(trees, TEXT_TREES),
          tap(onCell(trees, SECOND_TREE)), tap(firstTalent), tap(on<KingDefenceView>("btn_study")),
          act([] { Game->Audio.play(Sounds::STUDY); })});
    return true;
}

// Goes with a running, unfinished entry of the link type, and only after the guild hall's own tour
// is known to be finished.
bool guildMembers(const GuideOffer& memberList) {
    const GuideVo* entry = guide().getCurGuideVo();
    if (!entry || !entry->getIsLinkGuide() || entry->getHasFinish()) return false;
    if (!model<GuideModel>().getGuideIsFinished(GUILD_HALL)) return false;
    const Target member{"a member", [] { return ctrl<GuildController>().getGuideGuildMemberItemUI(); }};
    // The id is read while the list is built, so no stop holds on to the entry. The entry is
    // complete before the first finger shows.
    walk({report(entry->getId()), tapAtOnce(memberList), tap(member),
          tap(on<GuildMemberOperationView>("btn_function"))});
    return true;
}

void guildHall() {
    constexpr int WELCOME = 1027, FAREWELL = 1028, TEXT_INFO = 10318, TEXT_FEATURES = 10319, TEXT_BOTTOM = 10320;
    // The guild screen must already be open, since the explanations point into it.
    if (!Game->UI.getIsOpenUI<GuildView>() || !guide().isHintDue(GUILD_HALL)) return;
    walk({report(GUILD_HALL), talk(WELCOME), explain(on<GuildView>("wt_guildInfo"), TEXT_INFO),
          explain(on<GuildView>("lv1"), TEXT_FEATURES), explain(on<GuildView>("wt_bottom"), TEXT_BOTTOM),
          talk(FAREWELL)});
}

}  // namespace corvanth::GuideTours
