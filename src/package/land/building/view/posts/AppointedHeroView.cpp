/*
 * Shows the buildings that heroes can be appointed to, on two tabs, each row with two posts and
 * the effects its heroes bring. `active` sets the marked type first, because filling the rows
 * reads it and remembers the marked frame and post for later. Tapping a post opens the hero
 * picker, whose choice comes back to `appoint`, which sends the request or asks first. Events
 * about appointments and building states fill all pages again, so the remembered widgets are held
 * weakly.
 */
#include "package/land/building/view/posts/AppointedHeroView.h"

#include "config/ConfigManager.h"
#include "config/Texts.h"
#include "config/defines/BuildDefine.h"
#include "config/rows/HeroRows.h"
#include "core/GameMode.h"
#include "core/events/CityEvents.h"
#include "core/utils/PathUtil.h"
#include "package/common/global/Guidance.h"
#include "package/goods/hero/HeroController.h"
#include "package/goods/hero/widgets/HeroWidgets.h"
#include "package/land/building/BuildController.h"
#include "platform/scene/Ornament.h"
#include "platform/widget/ListView.h"

namespace corvanth {
namespace {

constexpr int TEXT_MOVE_HIM = 59525, TEXT_CHOOSE = 59526;
constexpr int TABS = 2, COLUMNS = 2;
// These are the state numbers of sc_post, so their order has to match the layout.
enum PostLook { EMPTY, LOCKED, HERO };

struct PostEffect {
    std::string icon, name, value;
};

std::vector<const HeroVo*> postedHeroes(const AppointRow& config) {
    std::vector<const HeroVo*> heroes = model<BuildModel>().getHeroListByBuildType(config.type);
    // Null entries are removed from this copy, so callers may dereference every hero they get.
    std::erase(heroes, nullptr);
    return heroes;
}

int attributeSum(const AppointRow& config) {
    int sum = 0;
    for (const HeroVo* hero : postedHeroes(config)) sum += hero->getAttributes().of(config.attr);
    return sum;
}

// The first line is the post's own bonus, worked out from the attribute sum of all its heroes; the
// skills follow. An empty result means that nobody is appointed.
std::vector<PostEffect> effectsOf(const AppointRow& config) {
    const std::vector<const HeroVo*> heroes = postedHeroes(config);
    if (heroes.empty()) return {};
    std::vector<PostEffect> effects{
        {"", lang(config.name), percentText(heroBonus(HeroTables::postRateParam(config.type), attributeSum(config)))}};
    for (const HeroVo* hero : heroes)
        for (const auto& [slot, skill] : hero->getSkillList()) {
            // A hero's other skills do nothing for this post and are not listed.
            if (!std::ranges::count(config.skill, skill.getHeroSkillID(), &HeroSkillID::id)) continue;
            for (const SkillEffect& effect : hero->getSkillEffById(skill.getHeroSkillID()))
                effects.push_back({skill.getHeroSkillIcon(), effect.name, effect.value});
        }
    return effects;
}

void showEffects(Cell row, const AppointRow& config) {
    const std::vector<PostEffect> effects = effectsOf(config);
    row.setText("lab_sum", attributeSum(config));
    row.setImage("img_attr", heroTypeIcon(config.attr));
    row.setTextOrHide("lab_nobody", effects.empty() ? lang(config.name1) : Markup());
    row.setVisible("lv_effects", !effects.empty());
    row.showList("lv_effects", effects, [](Cell line, const PostEffect& effect) {
        line.setImage("img_skill", effect.icon);
        line.setText("lab_effect", effect.name);
        line.setText("lab_value", effect.value);
    });
    // A list that fits leaves the finger to the page.
    auto& list = row.get<nx::ListView>("lv_effects");
    list.setScrollEnabled(list.getInnerSize().height > list.getHeight());
}

void blink(nx::Widget& frame, bool blinks) {
    // A row can be filled many times; without this each fill would add another animation to the
    // same frame.
    frame.stopAllActions();
    frame.setVisible(blinks);
    if (blinks) frame.runAction(nx::Ornament(nx::Sequence(nx::AlphaTo(1, 0), nx::AlphaTo(1, 0.8f))));
}

}  // namespace

void AppointedHeroView::bindAllEvents() {
    FullScreenViewMaster::bindAllEvents();
    bindClick("btn_oneKey", [this] { ctrl<BuildController>().reqOneKeyAppoint(_selectBuildType); });
    // The first touch ends the marking, wherever it leads.
    bindEvent("wt_touch", &nx::Widget::TouchBegan, [this] { unmark(); });
}

void AppointedHeroView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::BUILD_APPOINT_HERO_UPDATE, &AppointedHeroView::showPages);
    addGlobalEventHandler(Event::UPDATE_BUILD_STATE, &AppointedHeroView::showPages);
}

void AppointedHeroView::initUI() {
    FullScreenViewMaster::initUI();
    setTitle("appointHeroTitle_pictxt.png");
}

void AppointedHeroView::active(int buildType) {
    // A type of 0 or one without posts marks no row, and the view opens on its usual page.
    _selectBuildType = _markedType = buildType;
    showPages();
    showPagedTabs("pgv_posts", {"tab1", "tab2"});
    goToOpeningType();
    offerFirstPost();
}

void AppointedHeroView::showPages() {
    showCells("pgv_posts", TABS, [this](Cell page, int index) {
        // Pages count from 0, the tabs in the model from 1.
        page.showList("lv_posts", model<BuildModel>().getAppointListByType(index + 1),
                      [this](Cell row, const AppointRow* config) { fillRow(row, *config); });
    });
}

void AppointedHeroView::goToOpeningType() {
    const AppointRow* opened = model<BuildModel>().getAppointCfgByType(_selectBuildType);
    if (!opened) return;
    auto& pages = get<nx::PageView>("pgv_posts");
    pages.jumpToPage(opened->tab - 1);
    const std::vector<const AppointRow*> rows = model<BuildModel>().getAppointListByType(opened->tab);
    const auto line = (std::ranges::find(rows, opened) - rows.begin()) / COLUMNS;
    auto& list = pages.getItem(opened->tab - 1)->get<nx::ListView>("lv_posts");
    const float lineHeight = list.getInnerSize().height / static_cast<float>((rows.size() + 1) / COLUMNS);
    list.scrollTo(std::clamp(line * lineHeight, 0.f, std::max(0.f, list.getInnerSize().height - list.getHeight())),
                  0.5f);
}

void AppointedHeroView::unmark() {
    // Clearing the type as well keeps the next refill from marking the row again.
    _markedType = 0;
    if (const auto frame = _mark.lock()) blink(static_cast<nx::Widget&>(*frame), false);
}

void AppointedHeroView::fillRow(Cell row, const AppointRow& config) {
    const bool isBusy = model<BuildModel>().getAppointIsBusy(config.type);
    // The entry found is dereferenced, so each type listed here needs one in APPOINT_DATA.
    const auto& looks = *std::ranges::find(BuildDefine::APPOINT_DATA, config.type.id, &BuildDefine::AppointInfo::type);
    row.setImage("img_name", "appoint_type" + std::to_string(config.type) + "_pictxt.png");
    row.setImage("img_building", PathUtil::getApointIcon(config.type));
    row.setImage("img_busy", isBusy ? looks.pic : "");
    fillPost(row.cell("wt_post1"), config, 1);
    fillPost(row.cell("wt_post2"), config, 2);
    showEffects(row, config);
    // Called for unmarked rows too, which clears a mark left on a cell that showed another
    // building.
    blink(row.get("img_select"), config.type == _markedType);
    if (config.type != _markedType) return;
    _mark = row.get("img_select").weak_from_this();
    _markedPost = std::static_pointer_cast<nx::Widget>(row.get("wt_post1").shared_from_this());
}

// `place` counts from 1, as the model expects, while the levels in the config start at index 0. A
// locked post counts as locked whether or not it is empty, and is not shown as busy.
void AppointedHeroView::fillPost(Cell post, const AppointRow& config, int place) {
    const BuildModel& city = model<BuildModel>();
    const int type = config.type;
    const bool isLocked = city.getAppointPosIsLock(type, place), isEmpty = city.getAppointPosIsEmpty(type, place);
    const bool isBusy = !isLocked && city.getAppointIsBusy(type);
    const Markup building = city.getBuildNameByType(HeroTables::postLevelType(type));
    const Markup opensAt = lang(Texts::UNLOCKED_AT, config.level.at(place - 1));
    post.setState("sc_post", isLocked ? LOCKED : isEmpty ? EMPTY : HERO);
    post.setText("lab_locked", building + "\n" + opensAt);
    post.setVisible("img_mask", isBusy);
    post.setVisible("img_held", !isEmpty);
    post.setVisible("btn_remove", !isLocked && !isEmpty && !isBusy);
    // The posts are looked up for a held place alone, as neither they nor the hero need exist for
    // an empty one.
    if (!isEmpty) showHeroHead(post.cell("btn_hero"), *city.getAppointVoByBuildType(type)->getHeroVoByPosIndex(place));

    // The handlers copy what they need, since they run long after this call's locals are gone.
    post.bindClick("btn_lock", [text = building + opensAt] { showTips(text); });
    post.bindClick("img_mask", [] { showTips(lang(Texts::POST_IS_BUSY)); });
    post.bindClick("btn_remove", [=] { ctrl<BuildController>().reqCancelAppointHero(type, place); });
    for (const Name button : {"btn_empty", "btn_hero"}) post.bindClick(button, [=, this] { choose(type, place); });
}

void AppointedHeroView::choose(int buildType, int post) {
    const BuildModel& city = model<BuildModel>();
    const AppointRow& config = *city.getAppointCfgByType(buildType);
    const AppointVo* posts = city.getAppointVoByBuildType(buildType);
    ctrl<HeroController>().openHeroChooseView(
        {.type = HeroDefine::CHOOSE_ACT::Appoint,
         .id = posts ? posts->getHeroIdByPosIndex(post) : 0,
         .excludeList = city.getAllAppointHeroList(),
         .callback = opening().guard([=, this](int hero) { appoint(buildType, post, hero); }),
         .title = lang(TEXT_CHOOSE),
         .att = config.attr,
         .effName = lang(config.name),
         .effId = HeroTables::postRateParam(buildType)});
}

void AppointedHeroView::offerFirstPost() {
    const BuildModel& city = model<BuildModel>();
    const int type = _selectBuildType;
    // The guide is led to the first post just when a hero can be put there at once.
    if (!city.getAppointCfgByType(type) || city.getAppointPosIsLock(type, 1) || !city.getAppointPosIsEmpty(type, 1))
        return;
    const auto openPicker = [this, type] {
        unmark();
        choose(type, 1);
    };
    // The post is looked up when the guide asks for it, because a refill may have put another
    // widget in its place.
    offerToGuide(*this, {.find = [this] { return _markedPost.lock().get(); }, .onTap = openPicker, .about = type});
}

void AppointedHeroView::appoint(int buildType, int post, int hero) {
    // The picker returns 0 when no hero was chosen.
    if (hero == 0) return;
    const BuildModel& city = model<BuildModel>();
    const auto send = [=] { ctrl<BuildController>().reqAppointHero(buildType, post, hero); };
    const int heldAt = city.getBuildTypeByAppointHeroId(hero);
    // The question below concerns a hero who holds a post elsewhere and is to fill an empty one.
    // In other cases the request goes out directly.
    if (heldAt == BuildModel::NO_POST || !city.getAppointPosIsEmpty(buildType, post)) return send();
    // A hero cannot be taken from a busy building: the message has no cancel button, and nothing
    // is sent.
    if (city.getAppointIsBusy(heldAt)) return confirm({.msg = lang(Texts::HERO_IS_BUSY), .isShowCancel = false});
    confirm(lang(TEXT_MOVE_HIM), send);
}

}  // namespace corvanth
