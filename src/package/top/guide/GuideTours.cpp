#include "package/top/guide/GuideTours.h"

#include <string>
#include <utility>

#include "config/Sounds.h"
#include "core/GameMode.h"
#include "core/managers/Audio.h"
#include "core/managers/UIManager.h"
#include "core/utils/LogUtil.h"
#include "package/common/global/model/GameData.h"
#include "package/land/science/model/ScienceDefine.h"
#include "package/land/science/model/ScienceModel.h"
#include "package/people/guild/GuildController.h"
#include "package/top/guide/GuideController.h"

namespace corvanth::GuideTours {
namespace {

using namespace GuideDefine;
using Callback = GuideController::Callback;

struct Target {
    std::string name;
    std::function<nx::Widget*()> find;  // anew each time, as lists reuse their cells
};

constexpr float SETTLING = 0.2f;

Target on(std::string_view screen, const std::string& widget) {
    return {std::string(screen) + "/" + widget, [screen, widget] { return findOnScreen(screen, widget); }};
}

Target onCell(const Target& list, int index) {
    return {list.name + " " + std::to_string(index), [list, index] { return cellOf(list.find(), index); }};
}

// A stop of a tour is given what follows it.
using Stop = std::function<void(Callback next)>;

Stop talk(int id) {
    return [id](Callback next) { guide().showTalkGuide(id, std::move(next)); };
}

Stop act(Callback action) {
    return [action = std::move(action)](const Callback& next) {
        action();
        next();
    };
}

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

Stop tap(const Target& target) {
    return whenShown(target, [target](nx::Widget&, const Callback& next) {
        const auto choose = [target, next] {
            press(target.find());
            next();
        };
        guide().showFinger({.aim = [target] { return shownMiddle(target.find()); }, .onTap = choose});
    });
}

Stop explain(const Target& target, int text) {
    return whenShown(target, [text](nx::Widget& widget, Callback next) {
        guide().openGuideBaseRectView(widget, lang(text), std::move(next));
    });
}

Stop report(int entry) {
    return act([entry] { guide().reqGuideComplete(entry); });
}

void walk(std::vector<Stop> stops) {
    if (stops.empty()) return guide().giveUp();  // closes the finger, and ends an entry that has led here
    const Stop first = stops.front();
    stops.erase(stops.begin());
    first([rest = std::move(stops)] { walk(rest); });
}

}  // namespace

void firstResearch() {
    constexpr int TALK = 1026;
    if (!guide().isHintDue(FIRST_RESEARCH)) return;
    model<ScienceModel>().setScienceGuide(FIRST_RESEARCH);
    const auto whileGuided = [](const Target& target) {
        return Target{target.name,
                      [target] { return model<ScienceModel>().getIsScienceGuide() ? target.find() : nullptr; }};
    };
    walk({talk(TALK), tap(on("ScienceView", "btn_tree4")),
          tap(whileGuided(on("ScienceInfoView", "science" + std::to_string(ScienceDefine::GUIDED_SCIENCE)))),
          tap(whileGuided(on("ScienceUplevel", "btn_research"))),
          act([] { model<ScienceModel>().setScienceGuide({}); }), report(FIRST_RESEARCH)});
}

void firstHeroLevel(nx::Widget* card) {
    constexpr int TALK = 1029, LEVEL_TAB = 1;
    if (!card) return;
    const Target hero{"the hero's card",
                      [kept = card->weak_from_this()] { return static_cast<nx::Widget*>(kept.lock().get()); }};
    const Target levelTab{"the hero's level", [] {
                              const nx::Widget* tab = cellOf(findOnScreen("HeroInfoView", "pgv_tab"), LEVEL_TAB);
                              return tab ? tab->find("btn_up") : nullptr;
                          }};
    walk({talk(TALK), tap(hero), tap(levelTab), tap(on("HeroUpLevelVeiw", "btn_allLvl")),
          tap(on("HeroUseSoldierBookView", "btn_ok")), report(HERO_LEVUP)});
}

void talents() {
    constexpr int TEXT_POINTS = 10321, TEXT_TREES = 10322, SECOND_TREE = 1;
    if (!guide().isHintDue(KING_SKILL)) return;
    const Target trees = on("KingSkillView", "lv_trees"), firstRow = onCell(on("KingSkillView", "lv_rows"), 0);
    const Target firstTalent{"the first talent", [firstRow] {
                                 const nx::Widget* row = firstRow.find();
                                 return row ? cellOf(row->find("wt_cells"), 0) : nullptr;
                             }};
    walk({tap(on("KingInfoView", "btn_skill")), report(KING_SKILL), explain(firstRow, TEXT_POINTS),
          explain(trees, TEXT_TREES), tap(onCell(trees, SECOND_TREE)), tap(firstTalent),
          tap(on("KingDefenceView", "btn_study")), act([] { Game->Audio.play(Sounds::STUDY); })});
}

void guildHall() {
    constexpr int WELCOME = 1027, FAREWELL = 1028, TEXT_INFO = 10318, TEXT_FEATURES = 10319, TEXT_BOTTOM = 10320;
    if (!Game->UI.getIsOpenUI("GuildView") || !guide().isHintDue(GUILD_HALL)) return;
    walk({report(GUILD_HALL), talk(WELCOME), explain(on("GuildView", "wt_guildInfo"), TEXT_INFO),
          explain(on("GuildView", "lv1"), TEXT_FEATURES), explain(on("GuildView", "wt_bottom"), TEXT_BOTTOM),
          talk(FAREWELL)});
}

void guildMembers() {
    const GuideVo* entry = guide().getCurGuideVo();
    if (!entry || !entry->getIsLinkGuide() || entry->getHasFinish()) return;
    if (!model<GuideModel>().getGuideIsFinished(GUILD_HALL)) return;
    const Stop openList = [](const Callback& next) {
        guide().showFinger(findOnScreen("GuildView", "btn_guildNumber"), false, [next] {
            ctrl<GuildController>().openGuildMemberListView(true);
            next();
        });
    };
    const Target member{"a member", [] { return ctrl<GuildController>().getGuideGuildMemberItemUI(); }};
    walk({report(entry->getId()), openList, tap(member), tap(on("GuildMemberOperationView", "btn_function"))});
}

}  // namespace corvanth::GuideTours
