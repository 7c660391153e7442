#include "core/managers/UIDefine.h"

#include <algorithm>
#include <unordered_map>

namespace corvanth {
namespace {

// Fills the screen below the money bar. The back key and links to the map close it like a dialog.
constexpr ScreenKind PANEL{.style = UIStyle::FULLSCREEN, .order = UI_ORDER_DIALOG};
// The same, with the city showing through in place of the main screen.
constexpr ScreenKind CITY_PANEL{.style = UIStyle::FULLSCREEN, .order = UI_ORDER_DIALOG, .hideMainUI = true};
// One tab's content, inside a panel.
constexpr ScreenKind PAGE{.style = UIStyle::NONE, .order = UI_ORDER_MAIN, .audio = 0};
// Goes with a tap beside it.
constexpr ScreenKind DIALOG{.style = UIStyle::MODAL_2, .order = UI_ORDER_DIALOG};
// The same, and it is as the player left it when it opens again.
constexpr ScreenKind KEPT_DIALOG{.style = UIStyle::MODAL_2, .order = UI_ORDER_DIALOG, .disableCache = true};
// Goes with its own buttons.
constexpr ScreenKind FORM{.style = UIStyle::MODAL, .order = UI_ORDER_DIALOG};
// A message over every dialog.
constexpr ScreenKind QUESTION{.style = UIStyle::MODAL_2, .order = UI_ORDER_TIP};
// Needs no tap to go away.
constexpr ScreenKind HINT{.style = UIStyle::NONE, .order = UI_ORDER_MAX, .audio = 0};
// The scene below stays in use.
constexpr ScreenKind OVERLAY{.style = UIStyle::NONE, .order = UI_ORDER_DIALOG};
// The same, and the main screen makes room.
constexpr ScreenKind SCENE_MODE{.style = UIStyle::NONE, .order = UI_ORDER_DIALOG, .hideMainUI = true};
// Buttons around an object of the scene.
constexpr ScreenKind MENU{.style = UIStyle::NONE, .order = UI_ORDER_SCENE_UI, .disableCache = true, .audio = 0};
// The same on the world map, where the marker that points home must not cover a button.
constexpr ScreenKind MAP_MENU{.style = UIStyle::NONE, .order = UI_ORDER_MAIN_1 + 100, .disableCache = true, .audio = 0};

constexpr ScreenKind MAIN{
    .style = UIStyle::NONE, .order = UI_ORDER_MAIN, .allwayAlive = true, .disableCache = true, .audio = 0};
constexpr ScreenKind MAIN_PANEL{.style = UIStyle::NONE, .order = UI_ORDER_MAIN_1, .disableCache = true, .audio = 0};
constexpr ScreenKind MONEY_BAR{.style = UIStyle::NONE, .order = UI_ORDER_MONEY_BAR, .disableCache = true, .audio = 0};
constexpr ScreenKind NOTICE{.style = UIStyle::NONE, .order = UI_ORDER_RUNNING, .disableCache = true, .audio = 0};
constexpr ScreenKind GUIDE{.style = UIStyle::GUIDE, .order = UI_ORDER_MAX, .audio = 0};
constexpr ScreenKind LOGIN{.style = UIStyle::FULLSCREEN, .order = UI_ORDER_DIALOG, .audio = 0};
constexpr ScreenKind LOADING{.style = UIStyle::MODAL, .order = UI_ORDER_MAX, .disableCache = true, .audio = 0};
constexpr ScreenKind WAITING{.style = UIStyle::MODAL, .order = UI_ORDER_DISCONNECT, .disableCache = true, .audio = 0};
constexpr ScreenKind CURTAIN{.style = UIStyle::MODAL, .order = UI_ORDER_MAX, .audio = 0};
constexpr ScreenKind EXAMPLE{.style = UIStyle::FULLSCREEN, .order = UI_ORDER_MAIN};

constexpr ScreenRow SCREENS[] = {
    {"ActivityArmyRebellionView", ModuleID::Activity, PAGE},
    {"ActivityGrowthFundView", ModuleID::Activity, PAGE},
    {"ActivityHeroRiseLuckResult", ModuleID::Activity, DIALOG},
    {"ActivityHeroRisePointView", ModuleID::Activity, DIALOG},
    {"ActivityHeroRisePreView", ModuleID::Activity, DIALOG},
    {"ActivityHeroRiseUnlockView", ModuleID::Activity, DIALOG},
    {"ActivityHeroRiseView", ModuleID::Activity, PAGE},
    {"ActivityJoeAwardPreView", ModuleID::Activity, DIALOG},
    {"ActivityJoeRankAwardView", ModuleID::Activity, DIALOG},
    {"ActivityJoeView", ModuleID::Activity, PAGE},
    {"ActivitylimitGiftView", ModuleID::Activity, PAGE},
    {"ActivityLittleJoeView", ModuleID::Activity, PAGE},
    {"ActivityManyDayMissionView", ModuleID::Activity, PAGE},
    {"ActivityOpenServerRechargeView", ModuleID::Activity, PAGE},
    {"ActivityViewMaster", ModuleID::Activity, PANEL},
    {"ActivityWeekView", ModuleID::Activity, PAGE},
    {"BatchExChangeView", ModuleID::Activity, DIALOG},
    {"checkWeekMonthPackgeView", ModuleID::Activity, DIALOG},
    {"GiftCodeView", ModuleID::Activity, PAGE},
    {"KingPresentView", ModuleID::Activity, PAGE},
    {"PreviousStrongestView", ModuleID::Activity, DIALOG},
    {"StrongesRankListView", ModuleID::Activity, DIALOG},
    {"StrongestKingScoreAccessWayView", ModuleID::Activity, DIALOG},
    {"StrongestKingView", ModuleID::Activity, PAGE},
    {"StrongestRankAwardView", ModuleID::Activity, DIALOG},
    {"WelfareView", ModuleID::Activity, PANEL},

    {"ArmyDelDialogView", ModuleID::Army, DIALOG},
    {"ArmyDetailView", ModuleID::Army, DIALOG},
    {"ArmyUpgradeView", ModuleID::Army, DIALOG},
    {"ArmyView", ModuleID::Army, PANEL},

    {"AwardBoxChooseView", ModuleID::Bag, DIALOG},
    {"AwardDisplayView", ModuleID::Bag, FORM},
    {"BagBatchUseItemTips", ModuleID::Bag, DIALOG},
    {"BagItemDesView", ModuleID::Bag, {.style = UIStyle::PROP, .order = UI_ORDER_TIP, .audio = 0}},
    {"BagView", ModuleID::Bag, PANEL},
    {"ExchangeCoinView", ModuleID::Bag, DIALOG},

    {"BuffView", ModuleID::Buff, PANEL},

    {"AppointedHeroResultView", ModuleID::Build, DIALOG},
    {"AppointedHeroView", ModuleID::Build, PANEL},
    {"BuildCreateView", ModuleID::Build, CITY_PANEL},
    {"BuildDesTipView", ModuleID::Build, DIALOG},
    {"BuildDetailView", ModuleID::Build, CITY_PANEL},
    {"BuildLevUpView", ModuleID::Build, CITY_PANEL},
    {"BuildMoveView", ModuleID::Build, SCENE_MODE},
    {"BuildSpeedupView", ModuleID::Build, DIALOG},
    {"BuildView", ModuleID::Build, FORM},
    {"MainCityDressView", ModuleID::Build, PANEL},
    {"ProductionDetailInfoView", ModuleID::Build, DIALOG},
    {"ProductionDetailsView", ModuleID::Build, PANEL},
    {"TreatView", ModuleID::Build, PANEL},

    {"ChatView", ModuleID::Chat, PANEL},

    {"AddCollectionView", ModuleID::Collection, FORM},
    {"CollectionView", ModuleID::Collection, PANEL},

    {"EmailActivityBossView", ModuleID::Email, PANEL},
    {"EmailActivityListView", ModuleID::Email, PANEL},
    {"EmailActivityView", ModuleID::Email, PANEL},
    {"EmailFightCityShareView", ModuleID::Email, PANEL},
    {"EmailFightCityView", ModuleID::Email, PANEL},
    {"EmailFightListView", ModuleID::Email, PANEL},
    {"EmailFightMonsterView", ModuleID::Email, PANEL},
    {"EmailGuildExitNoticeView", ModuleID::Email, PANEL},
    {"EmailGuildInviteView", ModuleID::Email, PANEL},
    {"EmailGuildPosChangeNoticeView", ModuleID::Email, PANEL},
    {"EmailGuildRankView", ModuleID::Email, PANEL},
    {"EmailHospitalReportView", ModuleID::Email, PANEL},
    {"EmailPersonMsgListView", ModuleID::Email, PANEL},
    {"EmailPersonMsgView", ModuleID::Email, PANEL},
    {"EmailResReportView", ModuleID::Email, PANEL},
    {"EmailSpyShareView", ModuleID::Email, PANEL},
    {"EmailSpyView", ModuleID::Email, PANEL},
    {"EmailSystemListView", ModuleID::Email, PANEL},
    {"EmailSystemView", ModuleID::Email, PANEL},
    {"EmailUnionListView", ModuleID::Email, PANEL},
    {"EmailView", ModuleID::Email, PANEL},

    {"ExampleView", ModuleID::Example, EXAMPLE},

    {"FightSpyView", ModuleID::Fight, DIALOG},

    {"GameSettingAudioView", ModuleID::GameSetting, PANEL},
    {"GameSettingSystemView", ModuleID::GameSetting, PANEL},
    {"GameSettingView", ModuleID::GameSetting, DIALOG},

    {"GMView", ModuleID::GM, FORM},

    {"GuideBaseRectView", ModuleID::Guide, GUIDE},
    {"GuideLinkView", ModuleID::Guide, GUIDE},
    {"GuideOpenAnimationView", ModuleID::Guide, GUIDE},
    {"GuideTalkView", ModuleID::Guide, GUIDE},
    {"GuideView", ModuleID::Guide, GUIDE},

    {"GuildAccessView", ModuleID::Guild, PANEL},
    {"GuildAddTipsView", ModuleID::Guild, DIALOG},
    {"GuildAppointView", ModuleID::Guild, PANEL},
    {"GuildChangeClassView", ModuleID::Guild, DIALOG},
    {"GuildCreateSuccessView", ModuleID::Guild, FORM},
    {"GuildCreateTipsVliew", ModuleID::Guild, DIALOG},
    {"GuildCreateView", ModuleID::Guild, FORM},
    {"GuildDeteleMemberView", ModuleID::Guild, DIALOG},
    {"GuildDonateView", ModuleID::Guild, DIALOG},
    {"GuildHelpView", ModuleID::Guild, PANEL},
    {"GuildInfoView", ModuleID::Guild, PANEL},
    {"GuildInvitationView", ModuleID::Guild, PANEL},
    {"GuildListView", ModuleID::Guild, PANEL},
    {"GuildManagerView", ModuleID::Guild, DIALOG},
    {"GuildManorView", ModuleID::Guild, PANEL},
    {"GuildMemberAdditionView", ModuleID::Guild, PANEL},
    {"GuildMemberListView", ModuleID::Guild, PANEL},
    {"GuildMemberOperationView", ModuleID::Guild, DIALOG},
    {"GuildMsgView", ModuleID::Guild, PANEL},
    {"GuildOtherMemberListView", ModuleID::Guild, PANEL},
    {"GuildQuitView", ModuleID::Guild, DIALOG},
    {"GuildScienceInfo", ModuleID::Guild, DIALOG},
    {"GuildScienceView", ModuleID::Guild, PANEL},
    {"GuildScoreTipInfoView", ModuleID::Guild, DIALOG},
    {"GuildSelectLabelView", ModuleID::Guild, DIALOG},
    {"GuildStetingManagerView", ModuleID::Guild, PANEL},
    {"GuildView", ModuleID::Guild, PANEL},

    {"GuildBuildCannonLookView", ModuleID::GuildBuildLook, PANEL},
    {"GuildBuildFortressFunView", ModuleID::GuildBuildLook, DIALOG},
    {"GuildBuildFortressLookView", ModuleID::GuildBuildLook, PANEL},
    {"GuildBuildResLookView", ModuleID::GuildBuildLook, PANEL},
    {"GuildBuildStorehouseLookView", ModuleID::GuildBuildLook, PANEL},
    {"GuildBuildTowerLookView", ModuleID::GuildBuildLook, PANEL},
    {"GuildWarehouseStorageView", ModuleID::GuildBuildLook, PANEL},
    {"LookOtherGuildBuildFuncView", ModuleID::GuildBuildLook, DIALOG},

    {"GuildPreciousView", ModuleID::GuildPrecious, PANEL},

    {"GuildShopBuyView", ModuleID::GuildShop, DIALOG},
    {"GuildShopHelpView", ModuleID::GuildShop, DIALOG},
    {"GuildShopRecordView", ModuleID::GuildShop, DIALOG},
    {"GuildShopStockView", ModuleID::GuildShop, DIALOG},
    {"GuildShopView", ModuleID::GuildShop, PANEL},

    {"DefenseHereDetailView", ModuleID::Hero, DIALOG},
    {"HeroAwardSkillView", ModuleID::Hero, FORM},
    {"HeroChooseView", ModuleID::Hero, PANEL},
    {"HeroInfoSmallView", ModuleID::Hero, DIALOG},
    {"HeroInfoView", ModuleID::Hero, PANEL},
    {"HeroNotHaveInfoView", ModuleID::Hero, PANEL},
    {"HeroPropertyContentView", ModuleID::Hero, PAGE},
    {"HeroPropertyMaxView", ModuleID::Hero, DIALOG},
    {"HeroPropertyView", ModuleID::Hero, DIALOG},
    {"HeroSkillContentView", ModuleID::Hero, PAGE},
    {"HeroSkillForgetView", ModuleID::Hero, DIALOG},
    {"HeroSkillSplitView", ModuleID::Hero, DIALOG},
    {"HeroSkillStoreView", ModuleID::Hero, PANEL},
    {"HeroSkillUpLevelView", ModuleID::Hero, DIALOG},
    {"HeroSoulExchangeView", ModuleID::Hero, DIALOG},
    {"HeroSoulSourceView", ModuleID::Hero, DIALOG},
    {"HeroStrategyView", ModuleID::Hero, DIALOG},
    {"HeroUpLevelVeiw", ModuleID::Hero, PAGE},
    {"HeroUpStarSuccessView", ModuleID::Hero, FORM},
    {"HeroUpStarView", ModuleID::Hero, PAGE},
    {"HeroUpStepSuccessView", ModuleID::Hero, FORM},
    {"HeroUseSoldierBookView", ModuleID::Hero, DIALOG},
    {"HeroView", ModuleID::Hero, PANEL},

    {"KingEquipAttrTipsView", ModuleID::KingEquip, DIALOG},
    {"KingEquipBagView", ModuleID::KingEquip, PANEL},
    {"KingEquipBreakView", ModuleID::KingEquip, DIALOG},
    {"KingEquipChangeView", ModuleID::KingEquip, PANEL},
    {"KingEquipComposeView", ModuleID::KingEquip, DIALOG},
    {"KingEquipDecomposeTipsView", ModuleID::KingEquip, DIALOG},
    {"KingEquipFilterView", ModuleID::KingEquip, DIALOG},
    {"KingEquipInheritView", ModuleID::KingEquip, DIALOG},
    {"KingEquipPutInView", ModuleID::KingEquip, DIALOG},
    {"KingEquipSuitTipsView", ModuleID::KingEquip, DIALOG},
    {"KingEquipView", ModuleID::KingEquip, PANEL},

    {"KingDetailView", ModuleID::KingInfo, PANEL},
    {"KingInfoView", ModuleID::KingInfo, PANEL},
    {"KingRenameView", ModuleID::KingInfo, FORM},
    {"KingUpgradeView", ModuleID::KingInfo, DIALOG},
    {"OtherKingDetailView", ModuleID::KingInfo, PANEL},
    {"OtherKingInfoView", ModuleID::KingInfo, PANEL},

    {"KingDefenceView", ModuleID::KingSkill, DIALOG},
    {"KingSkillUseTipsView", ModuleID::KingSkill, DIALOG},
    {"KingSkillView", ModuleID::KingSkill, PANEL},

    {"LoadingView", ModuleID::Loading, LOADING},

    {"BulletinView", ModuleID::Login, DIALOG},
    {"DisconnectView", ModuleID::Login, WAITING},
    {"LoginView", ModuleID::Login, LOGIN},
    {"PhoneCheckView", ModuleID::Login, FORM},
    {"RuntimeLogView", ModuleID::Login, FORM},

    {"MainUIBottomleftView", ModuleID::MainUI, MAIN_PANEL},
    {"MainUIBottomMrachQueueView", ModuleID::MainUI, MAIN_PANEL},
    {"MainUIBottomRightCityView", ModuleID::MainUI, MAIN_PANEL},
    {"MainUIBottomRightWorldView", ModuleID::MainUI, MAIN_PANEL},
    {"MainUIBottomView", ModuleID::MainUI, MAIN_PANEL},
    {"MainUIBuildPosView", ModuleID::MainUI, OVERLAY},
    {"MainUIBuildtoolView", ModuleID::MainUI, MAIN_PANEL},
    {"MainUICoordsView", ModuleID::MainUI, MAIN_PANEL},
    {"MainUIMidRightView", ModuleID::MainUI, MAIN_PANEL},
    {"MainUIMoneyBarView", ModuleID::MainUI, MONEY_BAR},
    {"MainUIMoveEffView", ModuleID::MainUI, OVERLAY},
    {"MainUIRunningView", ModuleID::MainUI, NOTICE},
    {"MainUISceneEffectSetView", ModuleID::MainUI, OVERLAY},
    {"MainUITopcenterView", ModuleID::MainUI, MAIN_PANEL},
    {"MainUITopleftView", ModuleID::MainUI, MAIN_PANEL},
    {"MainUIToprightView", ModuleID::MainUI, MAIN_PANEL},
    {"MainUITopTipView", ModuleID::MainUI, NOTICE},
    {"MainUIView", ModuleID::MainUI, MAIN},

    {"MapView", ModuleID::Map, CITY_PANEL},

    {"OverviewView", ModuleID::Overview, DIALOG},

    {"AreaMenuView", ModuleID::Popup, MAP_MENU},
    {"BeaconDetailView", ModuleID::Popup, DIALOG},
    {"BeaconLogView", ModuleID::Popup, DIALOG},
    {"BeaconSpyDetailView", ModuleID::Popup, DIALOG},
    {"BeaconTroopView", ModuleID::Popup, PANEL},
    {"CityMenuView", ModuleID::Popup, MAP_MENU},
    {"CollectInfoView", ModuleID::Popup, DIALOG},
    {"EditView", ModuleID::Popup, OVERLAY},
    {"FamousCityTipView", ModuleID::Popup, DIALOG},
    {"FastSpeedUpView", ModuleID::Popup, OVERLAY},
    {"GuildBuildMenuView", ModuleID::Popup, MAP_MENU},
    {"HeroDefenseView", ModuleID::Popup, PANEL},
    {"ImperialPalaceTipsView", ModuleID::Popup, PANEL},
    {"InputCoordsView", ModuleID::Popup, FORM},
    {"MarchPathMenuView", ModuleID::Popup, MAP_MENU},
    {"MilitaryAidInfoView", ModuleID::Popup, DIALOG},
    {"ModifySignView", ModuleID::Popup, FORM},
    {"MonsterInfoView", ModuleID::Popup, DIALOG},
    {"MoveBuildView", ModuleID::Popup, OVERLAY},
    {"ResCollectTips", ModuleID::Popup, DIALOG},
    {"ResMenuView", ModuleID::Popup, MAP_MENU},
    {"SearchView", ModuleID::Popup, KEPT_DIALOG},
    {"SoldierAidView", ModuleID::Popup, PANEL},
    {"StrongAwardInfoView", ModuleID::Popup, DIALOG},
    {"StrongHoldMenuView", ModuleID::Popup, MAP_MENU},
    {"StrongTroopInfoView", ModuleID::Popup, DIALOG},
    {"TroopAttrDetailView", ModuleID::Popup, DIALOG},
    {"TroopInfoView", ModuleID::Popup, DIALOG},
    {"TroopSelectSoldierView", ModuleID::Popup, PANEL},
    {"TroopSelectTypeView", ModuleID::Popup, DIALOG},
    {"TroopSpeedUpView", ModuleID::Popup, DIALOG},
    {"UseBuffItemView", ModuleID::Popup, DIALOG},
    {"UseMarchItemView", ModuleID::Popup, DIALOG},
    {"WallDefenseView", ModuleID::Popup, CITY_PANEL},
    {"WarningView", ModuleID::Popup, HINT},

    {"GuildRankListView", ModuleID::Rank, PANEL},
    {"KingRankListView", ModuleID::Rank, PANEL},
    {"KingRankView", ModuleID::Rank, PANEL},

    {"RecruitAwardPreviewView", ModuleID::Recruit, DIALOG},
    {"RecruitAwardView", ModuleID::Recruit, FORM},
    {"RecruitHeroSuccView", ModuleID::Recruit, FORM},
    {"RecruitSkillPreview", ModuleID::Recruit, DIALOG},
    {"RecruitView", ModuleID::Recruit, PANEL},

    {"MainCityUIView", ModuleID::Scene, MENU},

    {"ScienceInfoView", ModuleID::Science, PANEL},
    {"ScienceLevInfo", ModuleID::Science, DIALOG},
    {"ScienceSpeedup", ModuleID::Science, DIALOG},
    {"ScienceUplevel", ModuleID::Science, DIALOG},
    {"ScienceView", ModuleID::Science, PANEL},

    {"HideGiftView", ModuleID::Shop, DIALOG},
    {"PayWelfareView", ModuleID::Shop, PAGE},
    {"ShopBuyTipsView", ModuleID::Shop, DIALOG},
    {"ShopDailyDealDetailView", ModuleID::Shop, DIALOG},
    {"ShopDailyDealView", ModuleID::Shop, PAGE},
    {"ShopMerchantView", ModuleID::Shop, PANEL},
    {"ShopSuperGiftView", ModuleID::Shop, PAGE},
    {"ShopView", ModuleID::Shop, PANEL},
    {"ShowSellGoodsVeiw", ModuleID::Shop, PAGE},

    {"StoreHouseContentView", ModuleID::StoreHouse, PAGE},
    {"StoreHouseView", ModuleID::StoreHouse, PANEL},

    {"TaskDailyBoxView", ModuleID::Task, DIALOG},
    {"TaskDailyDetailView", ModuleID::Task, DIALOG},
    {"TaskDailyView", ModuleID::Task, PAGE},
    {"TaskMainDetailView", ModuleID::Task, DIALOG},
    {"TaskMainView", ModuleID::Task, PAGE},
    {"TaskStroyView", ModuleID::Task, DIALOG},
    {"TaskToggleView", ModuleID::Task, CURTAIN},
    {"TaskView", ModuleID::Task, PANEL},

    {"TestView", ModuleID::Test, PANEL},

    {"TipsAttrUpView", ModuleID::Tips, HINT},
    {"TipsBuildQueueView", ModuleID::Tips, DIALOG},
    {"TipsDockAwardView", ModuleID::Tips, DIALOG},
    {"TipsFlyBagPopView", ModuleID::Tips, HINT},
    {"TipsGetPowrByCoinView", ModuleID::Tips, DIALOG},
    {"TipsGetPowrByItemView", ModuleID::Tips, DIALOG},
    {"TipsGiftpackView", ModuleID::Tips, DIALOG},
    {"TipsHelpView", ModuleID::Tips, DIALOG},
    {"TipsInventedItemView", ModuleID::Tips, DIALOG},
    {"TipsItemDesView", ModuleID::Tips, HINT},
    {"TipSkillInfoView", ModuleID::Tips, HINT},
    {"TipsMessageView", ModuleID::Tips, QUESTION},
    {"TipsMessageView2", ModuleID::Tips, QUESTION},
    {"TipsNotifyMerchantView", ModuleID::Tips, HINT},
    {"TipsOneMessageView", ModuleID::Tips, HINT},
    {"TipsRemindMessageView", ModuleID::Tips, QUESTION},
    {"TipsUseAllItemView", ModuleID::Tips, DIALOG},
    {"TipsWebUtilView", ModuleID::Tips, QUESTION},

    {"LubanBoxAwardView", ModuleID::TreasureMap, DIALOG},
    {"TreasureMapGetTipsView", ModuleID::TreasureMap, DIALOG},
    {"TreasureMapTaskView", ModuleID::TreasureMap, DIALOG},
    {"TreasureTaskOpenTipsView", ModuleID::TreasureMap, DIALOG},

    {"VipExpChangeView", ModuleID::Vip, HINT},
    {"VipShopView", ModuleID::Vip, PANEL},
    {"VipUpgradeView", ModuleID::Vip, DIALOG},
    {"VipView", ModuleID::Vip, PANEL},

    {"BattleResultView", ModuleID::War, HINT},
    {"TeamLaunchView", ModuleID::War, FORM},
    {"TeamTroopInfoView", ModuleID::War, PANEL},
    {"WantedDetailView", ModuleID::War, DIALOG},
    {"WantedView", ModuleID::War, PANEL},
    {"WarRecordView", ModuleID::War, DIALOG},
    {"WarView", ModuleID::War, PANEL},

    {"WarFlagSetTeamerView", ModuleID::WarFlag, PANEL},
    {"WarFlagView", ModuleID::WarFlag, PANEL},
};

constexpr struct {
    std::string_view screen;
    nx::ColourValue color;
} SPECIAL_UI_MASK_COOR[] = {
    {"OverviewView", {0, 0, 0, 0}},      {"SearchView", {0, 0, 0, 0.2f}}, {"TroopSelectTypeView", {0, 0, 0, 0.3f}},
    {"GuideView", {0, 0, 0, 0}},         {"GuideLinkView", {0, 0, 0, 0}}, {"GuideOpenAnimationView", {0, 0, 0, 1}},
    {"DisconnectView", {0, 0, 0, 0.4f}}, {"LoadingView", {0, 0, 0, 0}},   {"GuideBaseRectView", {0, 0, 0, 0}},
    {"GuideTalkView", {0, 0, 0, 0.4f}},
};

}  // namespace

std::span<const ScreenRow> UI_LIST() { return SCREENS; }

const ScreenRow* findScreen(std::string_view name) {
    static const auto BY_NAME = [] {
        std::unordered_map<std::string_view, const ScreenRow*> rows;
        for (const ScreenRow& row : SCREENS) rows.emplace(row.name, &row);
        return rows;
    }();
    auto found = BY_NAME.find(name);
    return found == BY_NAME.end() ? nullptr : found->second;
}

nx::ColourValue UIDefine::getMaskColor(std::string_view screen) {
    const auto* special = std::ranges::find(SPECIAL_UI_MASK_COOR, screen, [](const auto& row) { return row.screen; });
    return special == std::end(SPECIAL_UI_MASK_COOR) ? UI_MASK_COLOR : special->color;
}

}  // namespace corvanth
