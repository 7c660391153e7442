/*
 * Runs the bottom menu from one table, BUTTONS, which gives a button its text, sound and action,
 * so binding and set-up walk the same rows. Badges and the chat line are worked out anew from
 * models and controllers, first on activation and then on their events. Both scene buttons and the
 * ChangeSceneClick event meet in changeScene, which limits the pace, asks for the change by event
 * and flips the button at once; on MapChange the button is set again from the scene controller.
 */
#include "package/top/mainUI/view/MainUIBottomView.h"

#include "config/Lang.h"
#include "config/Sounds.h"
#include "config/rows/ChatRows.h"
#include "core/GameMode.h"
#include "core/SceneDefine.h"
#include "core/events/BagEvents.h"
#include "core/events/ChatEvents.h"
#include "core/events/GuildEvents.h"
#include "core/events/HeroEvents.h"
#include "core/events/MainUIEvents.h"
#include "core/events/WarEvents.h"
#include "core/events/WorldEvents.h"
#include "core/managers/Audio.h"
#include "core/utils/ScreenAdapter.h"
#include "core/utils/UIUtil.h"
#include "package/common/gamesetting/GameSettingController.h"
#include "package/common/global/model/GameData.h"
#include "package/goods/bag/BagController.h"
#include "package/goods/bag/model/BagModel.h"
#include "package/goods/hero/HeroController.h"
#include "package/land/scene/SceneController.h"
#include "package/people/chat/ChatController.h"
#include "package/people/email/EmailController.h"
#include "package/people/guild/GuildController.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

using SceneDefine::CITY_SCENE_TYPE, SceneDefine::WORLD_SCENE_TYPE;

constexpr int TEXT_HEROES = 8801, TEXT_BAG = 8802, TEXT_GUILD = 8805, TEXT_MAIL = 8806;
constexpr int PAUSE_BETWEEN_CHANGES = 2;  // seconds
constexpr float STAYS_IN_SIGHT = 35;

// Who can be compounded or learn a skill lights the button only until the player has looked.
void onHeroClickHandler() {
    HeroModel& heroes = model<HeroModel>();
    // The unseen heroes are marked as shown before the event goes out, because its handler asks
    // again whether the mark is due; the other way round it could stay lit.
    heroes.addHasShowRedHeroList(heroes.isShowHeroRed().unseen);
    fireGlobalEvent(Event::UpdateHeroRed);
    ctrl<HeroController>().openHeroView();
}

struct MenuButton {
    std::string_view name;
    int text, audio;  // 0: the layout's own text
    void (*open)();
};
constexpr MenuButton BUTTONS[] = {
    {"btnHero", TEXT_HEROES, Sounds::OPEN_HEROES, onHeroClickHandler},
    {"btnBag", TEXT_BAG, Sounds::OPEN_BAG, [] { ctrl<BagController>().openBagView(); }},
    {"btnUnion", TEXT_GUILD, Sounds::OPEN_GUILD, [] { ctrl<GuildController>().clickedMainGuildBtn(); }},
    {"btnEmail", TEXT_MAIL, Sounds::OPEN_MAIL, [] { ctrl<EmailController>().openEmailView(); }},
    {"btnMore", 0, Sounds::CLICK, [] { ctrl<GameSettingController>().openSetting(); }},
};
constexpr int TEXT_NO_CHAT = 14404;

}  // namespace

void MainUIBottomView::bindAllEvents() {
    // btnCity asks for the world and btnWorld for the city; the names do not tell the target.
    bindClick("btnCity", [this] { changeScene(WORLD_SCENE_TYPE); });
    bindClick("btnWorld", [this] { changeScene(CITY_SCENE_TYPE); });
    for (const MenuButton& button : BUTTONS) bindClick(button.name, button.open);
    bindClick("wt_chat", [] { ctrl<ChatController>().openEnter(); });
}

void MainUIBottomView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::ChangeSceneClick, &MainUIBottomView::onChangeScenClick);
    addGlobalEventHandler(Event::ChatNewMsg, &MainUIBottomView::onChatNewMsg);
    addGlobalEventHandler(Event::ChatFreshMainUI, &MainUIBottomView::onChatNewMsg);
    addGlobalEventHandler(Event::MapChange, &MainUIBottomView::updateSceneBtnState);
    addGlobalEventHandler(Event::MainUI_OutHide, &MainUIBottomView::onMainUIMoveOut);
    addGlobalEventHandler(Event::UpdateMainUIBagBtnRed, &MainUIBottomView::onUpdateMainUIBagBtnRed);
    addGlobalEventHandler(Event::UpdateHeroRed, &MainUIBottomView::onUpdateMainUIHeroBtnRed);
    addGlobalEventHandler(Event::UpdateMail, &MainUIBottomView::onUpdateMainUIMailBtnRed);
    addGlobalEventHandler(Event::UpdateMailCounts, &MainUIBottomView::onUpdateMainUIMailBtnRed);
    // Seven different causes, one answer: the handler takes nothing from the event and asks the
    // controller for the whole count again. A new cause needs just another entry here.
    for (const auto* event : {&Event::GuildRed, &Event::GuildJoinSuccess, &Event::GuildScienceDonateTimeUpdate,
                              &Event::UpdateGuildPreciousRed, &Event::UpdateFightBackRed, &Event::WANTED_NUM_CHANGE,
                              &Event::UPDATE_GUILD_WAR_REDDOC})
        addGlobalEventHandler(*event, &MainUIBottomView::onUpdateMainGuildBtnRed);
    addGlobalEventHandler(Event::GAME_START, &MainUIBottomView::onUpdateMainGuildBtnRed);  // his alliance is known now
}

void MainUIBottomView::initUI() {
    nx::Widget& menu = get("wt1");
    Game->ScreenAdapter.scaleToWith(menu);
    // The distance for sliding is the menu's height less the 35 that stay: 100 gives 65.
    _slide = PanelSlide(menu, Game->ScreenAdapter.mainuiBottomHeight - STAYS_IN_SIGHT);
    for (const MenuButton& button : BUTTONS) {
        Audio::setBtnAudioId(&get(button.name), button.audio);
        if (button.text) cell(button.name).setText("lab_txt", lang(button.text));
    }
    for (std::string_view name : {"btnCity", "btnWorld"}) Audio::setBtnAudioId(&get(name), Sounds::SWITCH_SCENE);
}

// Fills in what the events keep up to date later, so the menu is complete before the first of them
// arrives.
void MainUIBottomView::active() {
    onUpdateMainUIBagBtnRed();
    onUpdateMainUIHeroBtnRed();
    onUpdateMainGuildBtnRed();
    onUpdateMainUIMailBtnRed();
    updateSceneBtnState();
    onChatNewMsg();
}

void MainUIBottomView::onChatNewMsg() {
    ChatModel& chat = model<ChatModel>();
    const Markup line = chat.getLastMsg();
    setText("lbl_channel", Game->Config.getConfig<ChatRow>(chat.curChannel).name);
    // With no last message the line is empty, and a set text takes its place so that the chat
    // strip is not blank.
    setText("rlbl_chatContent", line.empty() ? lang(TEXT_NO_CHAT) : line);
}

void MainUIBottomView::onUpdateMainUIBagBtnRed() { setBadge("btnBag", model<BagModel>().getNewItemNum()); }

void MainUIBottomView::onUpdateMainUIHeroBtnRed() {
    Game->UIUtil.setExclamatoryVisible(&get("btnHero"), ctrl<HeroController>().isShowHeroRed());
}

void MainUIBottomView::onUpdateMainGuildBtnRed() {
    setBadge("btnUnion", ctrl<GuildController>().isShowMainGuildBtnRed());
}

void MainUIBottomView::onUpdateMainUIMailBtnRed() {
    setBadge("btnEmail", ctrl<EmailController>().isMainUIReddot().count);
}

// False and true serve as states 0 and 1, so 0 stands for any scene but the world.
void MainUIBottomView::updateSceneBtnState() { setState("scon_scene", ctrl<SceneController>().isInWorld()); }

void MainUIBottomView::onChangeScenClick() {
    // Anything that is not the city leads back to the city.
    changeScene(ctrl<SceneController>().isInCity() ? WORLD_SCENE_TYPE : CITY_SCENE_TYPE);
}

void MainUIBottomView::changeScene(int sceneType) {
    const std::int64_t now = gameData().getServerTime();
    // With a tap accepted at server time 100, one at 101 is dropped and one at 102 goes through. A
    // dropped tap does not move the stored time, so tapping on and on does not lengthen the wait.
    // The start value 0 lets the first tap pass.
    if (now - _offChangeTime < PAUSE_BETWEEN_CHANGES) return;
    _offChangeTime = now;
    fireGlobalEvent(Event::REQ_CHANGE_SCENE, {sceneType});
    setState("scon_scene", sceneType == WORLD_SCENE_TYPE);
}

}  // namespace corvanth
