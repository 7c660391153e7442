// The events that the whole game can hear, with what each carries. A feature that wants to tell others something fires
// one; nobody calls another feature's screens.
#pragma once

#include <vector>

#include "core/base/EventData.h"
#include "core/base/EventDispatcher.h"

namespace corvanth {

// Gives each game-wide event one typed constant, which ties its text to the type of data that goes
// with it. Types that are only forward declared keep feature headers out of here, so code that
// fires or reads such an event must include the header that defines its type. Empty angle brackets
// mean that nothing is carried: a listener learns that something happened and looks up the rest
// itself. Where the data is a bare number, flag or id, the comment at the end of the line is all
// that gives its meaning. The text repeats the identifier throughout, so a rename has to change
// both.
struct Id64;
// Defined by the features that fire them
struct ActivityDataList; struct BagUpdate; struct ChatNews; struct CityBuildBaseVo; struct CollectionVo;
struct ForgottenSkill; struct GridInfo; struct GuildBuildings; struct GuildBuyRecords; struct GuildFortressNames;
struct GuildInvitations; struct GuildMemberRanks; struct GuildMessages; struct GuildStoreRequest; struct GuildSummary;
struct GuildWarUpdate; struct HeroLevelItems; struct HeroRiseVo; struct JoeData; struct KingEquipChange;
struct MailChange; struct MarchVo; struct MoneyAward; struct NewSkills; struct OtherGuildMembers;
struct PlayerDataChange; struct RankList; struct RankPanel; struct RecruitAward; struct RunningMsg;
struct TeamTroopInfo; struct WantedDetail; struct WarTimeChange;
// Messages that go on as they came
struct SC_GROWTH_FUND_BUY_STATE; struct SC_GUILD_LIST; struct SC_MONARCH_INFO; struct SC_MONARCH_RANK;
// Incomplete types are enough for the constants below only as long as EventName has no member of
// the payload's type; with such a member this header would stop compiling.
struct SC_MONARCH_RANK_HISTORY; struct SC_MONARCH_STAGE_RANK; struct SC_MY_MONARCH_RANK;
struct SC_OPEN_SERVER_RECHARGE; struct SC_PAY_DATA; struct SC_RESCUE_GUILD_RANK; struct SC_RESCUE_PLAYER_RANK;
// These two appear below inside std::vector. Naming that vector type creates none, so the element
// may stay incomplete until some code builds or walks the list.
struct pt_item; struct pt_king_skill_info;

namespace Event {

// Screens, scenes and the session
inline constexpr EventName<ScreenEvent> UI_OPEN{"UI_OPEN"};
// Has the same payload type as UI_OPEN, so one function can serve both, but the type does not tell
// it which of the two was fired.
inline constexpr EventName<ScreenEvent> UI_CLOSE{"UI_CLOSE"};
inline constexpr EventName<GameEntry> EnterGameScene{"EnterGameScene"};
inline constexpr EventName<SceneRequest> REQ_CHANGE_SCENE{"REQ_CHANGE_SCENE"};
// Brings no SceneRequest, unlike REQ_CHANGE_SCENE, so the listener has to work out for itself
// which scene is wanted.
inline constexpr EventName<> ChangeSceneClick{"ChangeSceneClick"};
inline constexpr EventName<TilePos> UPDATE_MAP_VIEW_POS{"UPDATE_MAP_VIEW_POS"};
// GameStart and the GameEntry of EnterGameScene are separate types, so a handler written for one
// event does not fit the other.
inline constexpr EventName<GameStart> GAME_START{"GAME_START"};
inline constexpr EventName<> SDK_LOGIN_SUCCESS{"SDK_LOGIN_SUCCESS"};
// Says nothing of what changed in the meantime; a listener that keeps data from the session must
// decide for itself what to fetch again.
inline constexpr EventName<> RECONNECTED{"RECONNECTED"};

// The player
inline constexpr EventName<FightChange> UPDATE_FIGHT{"UPDATE_FIGHT"};
inline constexpr EventName<CoinChange> UPDATE_COIN{"UPDATE_COIN"};
// Coins and gold share CoinChange. Naming the wrong one of the two still compiles, so check the
// event's name when copying a handler.
inline constexpr EventName<CoinChange> UPDATE_GOLD{"UPDATE_GOLD"};
inline constexpr EventName<> UPDATE_MAXEXP{"UPDATE_MAXEXP"};
// Shares LevelChange with UPDATE_LEVEL below; the event's name is what separates the VIP level
// from the ordinary one.
inline constexpr EventName<LevelChange> UPDATE_VIPLEV{"UPDATE_VIPLEV"};
inline constexpr EventName<> UPDATE_EXP{"UPDATE_EXP"};
inline constexpr EventName<LevelChange> UPDATE_LEVEL{"UPDATE_LEVEL"};
inline constexpr EventName<> UPDATE_KINGHEAD{"UPDATE_KINGHEAD"};
inline constexpr EventName<> UPDATE_KINGAVATAR{"UPDATE_KINGAVATAR"};
inline constexpr EventName<> UPDATE_KINGNAME{"UPDATE_KINGNAME"};
inline constexpr EventName<> UPDATE_MAINCITY_LEVEL{"UPDATE_MAINCITY_LEVEL"};
inline constexpr EventName<EnergyChange> UPDATE_ENERGY{"UPDATE_ENERGY"};
// Wood, food, stone and iron use one payload type but four events. A display of all four has to
// listen four times, and a new kind of resource needs a constant of its own.
inline constexpr EventName<ResourceChange> UPDATE_WOOD{"UPDATE_WOOD"};
inline constexpr EventName<ResourceChange> UPDATE_FOOD{"UPDATE_FOOD"};
inline constexpr EventName<ResourceChange> UPDATE_STONE{"UPDATE_STONE"};
inline constexpr EventName<ResourceChange> UPDATE_IRON{"UPDATE_IRON"};
inline constexpr EventName<> UPDATE_KING_COUNTRY{"UPDATE_KING_COUNTRY"};
inline constexpr EventName<> UPDATE_KING_ACHIEVE{"UPDATE_KING_ACHIEVE"};
inline constexpr EventName<> UPDATE_KING_KILL{"UPDATE_KING_KILL"};
// Unlike UPDATE_WOOD and its neighbours, the four SAFE events bring no amounts; the listener reads
// the current value where it is kept.
inline constexpr EventName<> UPDATE_KING_SAFE_WOOD{"UPDATE_KING_SAFE_WOOD"};
inline constexpr EventName<> UPDATE_KING_SAFE_FOOD{"UPDATE_KING_SAFE_FOOD"};
inline constexpr EventName<> UPDATE_KING_SAFE_STONE{"UPDATE_KING_SAFE_STONE"};
inline constexpr EventName<> UPDATE_KING_SAFE_IRON{"UPDATE_KING_SAFE_IRON"};
inline constexpr EventName<> UPDATE_FIGHT_ARMY_NUM{"UPDATE_FIGHT_ARMY_NUM"};
inline constexpr EventName<> UpdateAttrList{"UpdateAttrList"};
inline constexpr EventName<> MONSTER_MARCH_SPEED{"MONSTER_MARCH_SPEED"};
inline constexpr EventName<> MARCH_SPEED{"MARCH_SPEED"};
inline constexpr EventName<> MARCH_QUEUE{"MARCH_QUEUE"};
// The payload is defined by a feature and not by EventData.h, so including this header alone is
// not enough to read it.
inline constexpr EventName<PlayerDataChange> PlayerDataUpdateCached{"PlayerDataUpdateCached"};
inline constexpr EventName<> BUY_ENERGY_PRICE_CHANGE{"BUY_ENERGY_PRICE_CHANGE"};
// The int is a result code. Its values are not listed here, so take their meaning from the code
// that fires the event before comparing with a number.
inline constexpr EventName<int> KING_RENAME_ERR{"KING_RENAME_ERR"};  // result
inline constexpr EventName<NameCheck> KING_CHECKNAME{"KING_CHECKNAME"};
inline constexpr EventName<> KING_UPDATE_FLAG_NAME{"KING_UPDATE_FLAG_NAME"};
inline constexpr EventName<> OTHER_KING_DATA{"OTHER_KING_DATA"};
inline constexpr EventName<> BLACKLIST_CHANGE{"BLACKLIST_CHANGE"};
// Id64 stands for players, alliances and marches alike in this list. The compiler cannot notice a
// march's id passed here, so the comment at the end of the line is the contract.
inline constexpr EventName<Id64> OPEN_OTHER_INFO{"OPEN_OTHER_INFO"};  // player
inline constexpr EventName<KingEquipChange> UPDATE_KING_EQUIP{"UPDATE_KING_EQUIP"};
// Carries nothing, while UPDATE_KING_EQUIP just above brings a KingEquipChange; a handler that
// needs the details of a change belongs to that one.
inline constexpr EventName<> UPGRADE_KING_EQUIP{"UPGRADE_KING_EQUIP"};
inline constexpr EventName<> UPDATE_KING_EQUIP_FIGHT{"UPDATE_KING_EQUIP_FIGHT"};
inline constexpr EventName<> UPDATE_KING_FIRST_PAY{"UPDATE_KING_FIRST_PAY"};
inline constexpr EventName<> UPDATE_CITY_DRESS_INFO{"UPDATE_CITY_DRESS_INFO"};
// The number is the type of money, not an amount: a listener given 2 knows which money is meant
// but not how much of it.
inline constexpr EventName<int> StartMoneyIconAction{"StartMoneyIconAction"};  // money type

// The city
inline constexpr EventName<> INIT_BUILDER_DATA{"INIT_BUILDER_DATA"};
inline constexpr EventName<> UPDATE_BUILD_BUILDTYPE{"UPDATE_BUILD_BUILDTYPE"};
inline constexpr EventName<> UPDATE_BUILD_BUILDLVL{"UPDATE_BUILD_BUILDLVL"};
// Names the land and not the new state. A listener given 7 must look up what land 7 is like now.
inline constexpr EventName<int> UPDATE_BUILD_STATE{"UPDATE_BUILD_STATE"};  // land
inline constexpr EventName<BuildAttrChange> UPDATE_BUILD_ATTR{"UPDATE_BUILD_ATTR"};
inline constexpr EventName<> SCENE_POSITION_CHANGE{"SCENE_POSITION_CHANGE"};
inline constexpr EventName<> SCENE_OPERATE{"SCENE_OPERATE"};
inline constexpr EventName<> SCENE_SCALE_CHANGE{"SCENE_SCALE_CHANGE"};
inline constexpr EventName<> BUILD_LEVUP_COIN_COST{"BUILD_LEVUP_COIN_COST"};
inline constexpr EventName<> BUILD_LEVUP_TIME{"BUILD_LEVUP_TIME"};
inline constexpr EventName<> BUILDER_QUEUE_CHANGE{"BUILDER_QUEUE_CHANGE"};
// Only the land is passed. A listener that needs to know what stood there must have kept it, or
// find out whether the firer sends this before or after dropping the data.
inline constexpr EventName<int> BUILD_REMOVE{"BUILD_REMOVE"};  // land
inline constexpr EventName<> BUILD_MOVE_STATE{"BUILD_MOVE_STATE"};
// Tells on which land the training ended; the kind and number of soldiers are not included.
inline constexpr EventName<int> TRAIN_SOLDIER_COMP{"TRAIN_SOLDIER_COMP"};  // land
inline constexpr EventName<> BUILD_SPEEDUPVIEW_CLOSE{"BUILD_SPEEDUPVIEW_CLOSE"};
inline constexpr EventName<> BUILD_ALLOW_LEVUP{"BUILD_ALLOW_LEVUP"};
inline constexpr EventName<int> BUILD_RES_GET_STATE_CHANGE{"BUILD_RES_GET_STATE_CHANGE"};  // land
inline constexpr EventName<> BUILD_UNLOCK_FLAG{"BUILD_UNLOCK_FLAG"};
inline constexpr EventName<> BUILD_WALL_FIRE_STATE_CHANGE{"BUILD_WALL_FIRE_STATE_CHANGE"};
// This int names an object, while the one in BUILD_REMOVE names a land. Both are plain ints, so
// swapping them goes unnoticed by the compiler.
inline constexpr EventName<int> SCENE_REMOVE_OBJ{"SCENE_REMOVE_OBJ"};  // object
// The direction is in the event's name and there is no payload. The four key events therefore need
// four handlers, and each handler chooses its own distance.
inline constexpr EventName<> KEY_UP{"KEY_UP"};
inline constexpr EventName<> KEY_DOWN{"KEY_DOWN"};
inline constexpr EventName<> KEY_LEFT{"KEY_LEFT"};
inline constexpr EventName<> KEY_RIGHT{"KEY_RIGHT"};
inline constexpr EventName<> MAINCITYEFFECT_RESET{"MAINCITYEFFECT_RESET"};
inline constexpr EventName<> EFFECT_CHANGE{"EFFECT_CHANGE"};
inline constexpr EventName<CityClick> CITYSCENE_CLICKED{"CITYSCENE_CLICKED"};
inline constexpr EventName<> CITYSCENE_MOVEEFF_RESET{"CITYSCENE_MOVEEFF_RESET"};
inline constexpr EventName<BuildSelection> BUILD_SELECTED_CHANGE{"BUILD_SELECTED_CHANGE"};
inline constexpr EventName<> BUILD_MASK_VIEW_CHANGE{"BUILD_MASK_VIEW_CHANGE"};
inline constexpr EventName<> HURT_LIST_CHANGE{"HURT_LIST_CHANGE"};
inline constexpr EventName<> ARMY_SQUARE_CHANGE{"ARMY_SQUARE_CHANGE"};
// Brings a whole CityBuildBaseVo where most building events with data give just the land, so the
// listener needs that type's full definition.
inline constexpr EventName<CityBuildBaseVo> REBUILD_BUILD_SO{"REBUILD_BUILD_SO"};
inline constexpr EventName<> BUILD_HELP_ALL_FLAG{"BUILD_HELP_ALL_FLAG"};
inline constexpr EventName<> ASK_HELP_STATE_CHANGE{"ASK_HELP_STATE_CHANGE"};
inline constexpr EventName<> BUILD_APPOINT_HERO_UPDATE{"BUILD_APPOINT_HERO_UPDATE"};
inline constexpr EventName<> ALL_BUILDSO_CREATED{"ALL_BUILDSO_CREATED"};
inline constexpr EventName<> CITY_SCENEVIEW_INITED{"CITY_SCENEVIEW_INITED"};
inline constexpr EventName<> FIRST_ENTER_CITY_COMP{"FIRST_ENTER_CITY_COMP"};
inline constexpr EventName<> UPDATE_KINGCITYBODY{"UPDATE_KINGCITYBODY"};

// Heroes
inline constexpr EventName<> OpenHeroView{"OpenHeroView"};
// Does not say which hero changed, so a listener that shows one hero must refresh whether or not
// it was that one.
inline constexpr EventName<> UpdateHeroInfo{"UpdateHeroInfo"};
// Carries the hero, not the stars reached. The step event below has the same shape, and nothing
// but its name tells the two apart.
inline constexpr EventName<int> UpdateUpStarSuccess{"UpdateUpStarSuccess"};  // hero
inline constexpr EventName<int> UpdateUpStepSuccess{"UpdateUpStepSuccess"};  // hero
inline constexpr EventName<> UpdateHeroRed{"UpdateHeroRed"};
inline constexpr EventName<HeroLevelItems> UpdateHeroUpLevelUseItem{"UpdateHeroUpLevelUseItem"};
inline constexpr EventName<> UpdateSkillBankInfo{"UpdateSkillBankInfo"};
inline constexpr EventName<ForgottenSkill> UpdateHeroForgeReturnItem{"UpdateHeroForgeReturnItem"};
inline constexpr EventName<> UpdateStoreSkillNewTag{"UpdateStoreSkillNewTag"};
// No hero is named here, unlike in UpdateUpStarSuccess and UpdateUpStepSuccess; a handler cannot
// be moved over from those without another way to find the hero.
inline constexpr EventName<> UpdateHeroUpLevelSuccess{"UpdateHeroUpLevelSuccess"};
inline constexpr EventName<NewSkills> UpdateStoreSkillNewList{"UpdateStoreSkillNewList"};

// The bag
inline constexpr EventName<> initPackage{"initPackage"};
inline constexpr EventName<BagUpdate> bagUpdate{"bagUpdate"};
// Uses the same BagUpdate as bagUpdate but is a separate event: listening to one does not bring
// the other.
inline constexpr EventName<BagUpdate> UpdateSkillChipPackage{"UpdateSkillChipPackage"};
// One firing can cover several items, so a handler loops over the list and copes with an empty
// one.
inline constexpr EventName<std::vector<pt_item>> addItem{"addItem"};
// Only ids come with a deletion, whereas addItem and updateItem bring pt_item entries. To show
// what was lost, a listener must have kept the item's data itself.
inline constexpr EventName<std::vector<int>> deleteItem{"deleteItem"};  // item ids
inline constexpr EventName<std::vector<pt_item>> updateItem{"updateItem"};
inline constexpr EventName<> UpdateMainUIBagBtnRed{"UpdateMainUIBagBtnRed"};

// Soldiers
inline constexpr EventName<> OpenArmyView{"OpenArmyView"};
inline constexpr EventName<std::vector<int>> UpdateArmyView{"UpdateArmyView"};  // soldier ids

// Events and welfare
inline constexpr EventName<> InitActivity{"InitActivity"};
// The ids say which entries are concerned and not what is new about them. The other id lists in
// this group work the same way, and DeleteActivity has the same type, so mind which name a handler
// is tied to.
inline constexpr EventName<std::vector<int>> ActivityUpdate{"ActivityUpdate"};  // ids
inline constexpr EventName<std::vector<int>> DeleteActivity{"DeleteActivity"};  // ids
inline constexpr EventName<ActivityDataList> InitActivityDataList{"InitActivityDataList"};
inline constexpr EventName<ActivityDataList> UpdateActivityDataList{"UpdateActivityDataList"};
inline constexpr EventName<std::vector<int>> Activity_State_Change{"Activity_State_Change"};  // ids
inline constexpr EventName<std::vector<int>> Activity_New_Open{"Activity_New_Open"};  // ids
inline constexpr EventName<std::vector<int>> Activity_RedNum_Change{"Activity_RedNum_Change"};  // ids
// The one list in this group that holds a struct for each entry, because ActivityPanelChange is
// passed here in place of bare ids.
inline constexpr EventName<std::vector<ActivityPanelChange>> Activity_PanelID_Change{"Activity_PanelID_Change"};
// The payload is the message itself, with no type of the game's own in between. A change to the
// message's fields therefore reaches every listener of this event.
inline constexpr EventName<SC_GROWTH_FUND_BUY_STATE> UpdateGrowthFundBuyState{"UpdateGrowthFundBuyState"};
inline constexpr EventName<> ActivityBoxStateChange{"ActivityBoxStateChange"};
inline constexpr EventName<SC_OPEN_SERVER_RECHARGE> UpdateOpenServerRecharge{"UpdateOpenServerRecharge"};
inline constexpr EventName<SC_MONARCH_INFO> InitStrongestKingInfo{"InitStrongestKingInfo"};
inline constexpr EventName<SC_MONARCH_RANK_HISTORY> StrongestKingHistory{"StrongestKingHistory"};
inline constexpr EventName<SC_MONARCH_STAGE_RANK> StrongestKingStageRank{"StrongestKingStageRank"};
inline constexpr EventName<SC_MONARCH_RANK> StrongestKingRank{"StrongestKingRank"};
// Here a plain number of points is passed, although the neighbouring events hand on whole
// messages.
inline constexpr EventName<int> UpdateStrongestKingPoint{"UpdateStrongestKingPoint"};  // points
inline constexpr EventName<SC_MY_MONARCH_RANK> StrongestKing_MyRank{"StrongestKing_MyRank"};
inline constexpr EventName<HeroRiseVo> HeroRiseAwardChange{"HeroRiseAwardChange"};
// Awards and tasks both travel as HeroRiseVo, so the two constants can be mistaken for one another
// without a compile error.
inline constexpr EventName<HeroRiseVo> HeroRiseTaskChange{"HeroRiseTaskChange"};
inline constexpr EventName<JoeData> JoeDataUpdate{"JoeDataUpdate"};
// The int is the event whose rewards are ready, not a reward or a count. JoeRankRewardDataInit
// below follows the same rule.
inline constexpr EventName<int> JoeRewardDataInit{"JoeRewardDataInit"};  // event
inline constexpr EventName<SC_RESCUE_PLAYER_RANK> JoeRankListUpdate{"JoeRankListUpdate"};
// Players and alliances have separate message types, so a list that shows both needs two handlers.
inline constexpr EventName<SC_RESCUE_GUILD_RANK> JoeGuildRankListUpdate{"JoeGuildRankListUpdate"};
inline constexpr EventName<int> JoeRankRewardDataInit{"JoeRankRewardDataInit"};  // event

// Shops
inline constexpr EventName<> UpdateShopGoods{"UpdateShopGoods"};
inline constexpr EventName<> UpdateMerchantGoods{"UpdateMerchantGoods"};
inline constexpr EventName<> UpdateMerchantPanelInfo{"UpdateMerchantPanelInfo"};
inline constexpr EventName<> UpdateMerchantRefreshSuccess{"UpdateMerchantRefreshSuccess"};
// True means that he should be announced; it is not the same question as the one
// MerchantStateChange answers.
inline constexpr EventName<bool> MerchantOutNotify{"MerchantOutNotify"};  // announce him
// True means that he is away, so a listener that shows him while he is present has to negate the
// flag.
inline constexpr EventName<bool> MerchantStateChange{"MerchantStateChange"};  // he is away
inline constexpr EventName<> UpdateSuperGiftInfo{"UpdateSuperGiftInfo"};
inline constexpr EventName<> UpdateHideGiftList{"UpdateHideGiftList"};
inline constexpr EventName<SC_PAY_DATA> UpdatePayWelfareData{"UpdatePayWelfareData"};
inline constexpr EventName<> UpdateDailyDealData{"UpdateDailyDealData"};
inline constexpr EventName<TabRed> UpdateFullScreenTabViewRed{"UpdateFullScreenTabViewRed"};

// The monarch's skills
inline constexpr EventName<> UpdateKingSkillData{"UpdateKingSkillData"};
// The list may hold several skills at once. Match each entry to its skill instead of taking the
// first as the one on screen.
inline constexpr EventName<std::vector<pt_king_skill_info>> UpdateKingSkillCD{"UpdateKingSkillCD"};
inline constexpr EventName<> UpdateResetSkillPageSuccess{"UpdateResetSkillPageSuccess"};
inline constexpr EventName<> UpdateActivateSkillPageSuccess{"UpdateActivateSkillPageSuccess"};
inline constexpr EventName<> UpdateUpLvlSkillSuccess{"UpdateUpLvlSkillSuccess"};
inline constexpr EventName<> UpdateKingSkillRed{"UpdateKingSkillRed"};

// Mail and scouting
inline constexpr EventName<MailChange> UpdateMail{"UpdateMail"};
// Neither this event nor UpdateMailDel says which mail is meant; MailChange comes only with
// UpdateMail and UpdateNewMailFight.
inline constexpr EventName<> UpdateMailAdd{"UpdateMailAdd"};
inline constexpr EventName<> UpdateMailDel{"UpdateMailDel"};
inline constexpr EventName<MailChange> UpdateNewMailFight{"UpdateNewMailFight"};
inline constexpr EventName<SpyCost> UpdateSpy{"UpdateSpy"};

// VIP, recruiting, buffs and research
inline constexpr EventName<> VIP_DATA_UPDATE{"VIP_DATA_UPDATE"};
inline constexpr EventName<> InitVipShopDataList{"InitVipShopDataList"};
inline constexpr EventName<> UpdateVipShopData{"UpdateVipShopData"};
inline constexpr EventName<> UpdateWarmBuyState{"UpdateWarmBuyState"};
// A difference and not the new total: going from 120 to 150 is fired as 30. A listener that sets
// its display to this number would show the wrong sum.
inline constexpr EventName<int> VIP_EXP_CHANGE{"VIP_EXP_CHANGE"};  // gained
inline constexpr EventName<> RECRUIT_DATA_UPDATE{"RECRUIT_DATA_UPDATE"};
inline constexpr EventName<RecruitAward> RECRUIT_SKILL_AWARD{"RECRUIT_SKILL_AWARD"};
// Closing brings no award, so anything needed at that point must be kept from the RecruitAward
// that came earlier.
inline constexpr EventName<> RECRUIT_SKILL_AWARD_CLOSE{"RECRUIT_SKILL_AWARD_CLOSE"};
inline constexpr EventName<RecruitAward> RECRUIT_AWARD_UPDATE{"RECRUIT_AWARD_UPDATE"};
// Three recruiting events carry a RecruitAward; the type alone does not show whether it is a skill
// award, an update or an opening.
inline constexpr EventName<RecruitAward> RECRUIT_OpenAward{"RECRUIT_OpenAward"};
inline constexpr EventName<BuffChange> BUFF_DATA_UPDATE{"BUFF_DATA_UPDATE"};
inline constexpr EventName<> SCIENCE_DATA_UPDATE{"SCIENCE_DATA_UPDATE"};
// Names the science to go to; its level and progress are not passed along.
inline constexpr EventName<int> SCIENCE_GOTO{"SCIENCE_GOTO"};  // science
inline constexpr EventName<ScienceNeedTime> Science_Need_Time{"Science_Need_Time"};

// Bookmarks and chat
inline constexpr EventName<> COLLECTION_UPDATE{"COLLECTION_UPDATE"};
inline constexpr EventName<> COLLECTION_ADD{"COLLECTION_ADD"};
// Deletion hands over the CollectionVo concerned, while adding and updating carry nothing and
// leave the listener to read the list again.
inline constexpr EventName<CollectionVo> COLLECTION_DELETE{"COLLECTION_DELETE"};
inline constexpr EventName<ChatNews> ChatNewMsg{"ChatNewMsg"};
inline constexpr EventName<> ChatFreshMainUI{"ChatFreshMainUI"};
inline constexpr EventName<RunningMsg> AddRunningMsg{"AddRunningMsg"};

// The alliance
inline constexpr EventName<> GuildJoinSuccess{"GuildJoinSuccess"};
inline constexpr EventName<> GuildQuitSuccess{"GuildQuitSuccess"};
inline constexpr EventName<> UpdateSaveGuildSelectLabel{"UpdateSaveGuildSelectLabel"};
inline constexpr EventName<SC_GUILD_LIST> UpdateGuildList{"UpdateGuildList"};
inline constexpr EventName<> UpdateGuildMember{"UpdateGuildMember"};
inline constexpr EventName<> UpdateGuildMemberClass{"UpdateGuildMemberClass"};
inline constexpr EventName<GuildSummary> UpdateGuildInfo{"UpdateGuildInfo"};
inline constexpr EventName<OtherGuildMembers> UpdateOtherGuildMemberList{"UpdateOtherGuildMemberList"};
// This id is an alliance's, but a few lines further down the same type holds a player's. Comparing
// one with the other compiles and means nothing.
inline constexpr EventName<Id64> GuildApplySuccess{"GuildApplySuccess"};  // alliance
inline constexpr EventName<> GuildInfoError{"GuildInfoError"};
inline constexpr EventName<> GuildRed{"GuildRed"};
inline constexpr EventName<Id64> UpdateGuildAddOneMember{"UpdateGuildAddOneMember"};  // player
// The spelling is the same in the constant and in its text, and code that uses the constant
// depends on it, so search for it exactly as it stands.
inline constexpr EventName<Id64> UpdateGuildDeteleOneMember{"UpdateGuildDeteleOneMember"};  // player
inline constexpr EventName<GuildInvitations> UpdateGuildInvitationList{"UpdateGuildInvitationList"};
inline constexpr EventName<> GuildInvitationSuccess{"GuildInvitationSuccess"};
inline constexpr EventName<> UpdateSelfGuildData{"UpdateSelfGuildData"};
inline constexpr EventName<> UpdateGuildLabel{"UpdateGuildLabel"};
inline constexpr EventName<> UpdateGuildName{"UpdateGuildName"};
inline constexpr EventName<> UpdateGuildFight{"UpdateGuildFight"};
inline constexpr EventName<> UpdateGuildFlag{"UpdateGuildFlag"};
inline constexpr EventName<> UpdateGuildTitle{"UpdateGuildTitle"};
inline constexpr EventName<> UpdateGuildDeclaration{"UpdateGuildDeclaration"};
inline constexpr EventName<> UpdateGuildAutoJoin{"UpdateGuildAutoJoin"};
inline constexpr EventName<> UpdateGuildJoinLimit{"UpdateGuildJoinLimit"};
inline constexpr EventName<GuildFortressNames> UpdateGuildFortressName{"UpdateGuildFortressName"};
inline constexpr EventName<> UpdateGuildClassAccess{"UpdateGuildClassAccess"};
inline constexpr EventName<> UpdateGuildMemberPos{"UpdateGuildMemberPos"};
inline constexpr EventName<GuildBuildings> UpdateGuildManorBuildList{"UpdateGuildManorBuildList"};
// Gives the one building whose troops changed, not the troops. UpdateGuildManorBuildList above is
// the event that brings a GuildBuildings.
inline constexpr EventName<int> UpdateGuildBuildTroops{"UpdateGuildBuildTroops"};  // building
inline constexpr EventName<GuildMessages> UpdateGuildAllMsg{"UpdateGuildAllMsg"};
inline constexpr EventName<> UpdateGuildScience{"UpdateGuildScience"};
// A factor, not an amount: with 3 the listener still needs the base value before it can show what
// was gained.
inline constexpr EventName<int> GuildScienceCrit{"GuildScienceCrit"};  // multiplier
inline constexpr EventName<> UpdateGuildScienceDonateTime{"UpdateGuildScienceDonateTime"};
inline constexpr EventName<> UpdateGuildHelp{"UpdateGuildHelp"};
inline constexpr EventName<> OpenGuildHelp{"OpenGuildHelp"};
inline constexpr EventName<> GuildHelpServerChange{"GuildHelpServerChange"};
inline constexpr EventName<> GuildScienceSucc{"GuildScienceSucc"};
inline constexpr EventName<> GuildScienceDonateTimeUpdate{"GuildScienceDonateTimeUpdate"};
inline constexpr EventName<> GuildScienceCoinDonateTimeUpdate{"GuildScienceCoinDonateTimeUpdate"};
inline constexpr EventName<> GuildScienceDonateRecoverTimeUpdate{"GuildScienceDonateRecoverTimeUpdate"};
inline constexpr EventName<> GuildScienceIntegralUpdate{"GuildScienceIntegralUpdate"};
inline constexpr EventName<GuildStoreRequest> UpdateRequestStorePanel{"UpdateRequestStorePanel"};
// An empty list is a full refresh and not a lack of work: {2, 5} concerns groups 2 and 5, while {}
// concerns them all. A handler that merely loops over the list would miss that case.
inline constexpr EventName<std::vector<int>> UpdateGuildPreciousList{"UpdateGuildPreciousList"};  // groups; none means all
inline constexpr EventName<> UpdateGuildPreciousCount{"UpdateGuildPreciousCount"};
inline constexpr EventName<> UpdateAutoRefreshPreciousCount{"UpdateAutoRefreshPreciousCount"};
inline constexpr EventName<> UpdateGuildPreciousRed{"UpdateGuildPreciousRed"};
inline constexpr EventName<> UpdateGuildMoney{"UpdateGuildMoney"};
inline constexpr EventName<> UpdateGuildShopData{"UpdateGuildShopData"};
inline constexpr EventName<GuildBuyRecords> UpdateBuyRecordList{"UpdateBuyRecordList"};
inline constexpr EventName<> UpdateGuildDynamicMsg{"UpdateGuildDynamicMsg"};
inline constexpr EventName<> UpdateFightBackRed{"UpdateFightBackRed"};
inline constexpr EventName<> GuildQuitAndCleanup{"GuildQuitAndCleanup"};

// The main screen and the world map
inline constexpr EventName<int> WarFlagTeamSetting{"WarFlagTeamSetting"};  // formation
// True means slid out, whereas true in Top_UI_Visible below means visible. Passing one flag on to
// the other without thought turns the sense round.
inline constexpr EventName<bool> MainUI_OutHide{"MainUI_OutHide"};  // slid out
inline constexpr EventName<bool> Top_UI_Visible{"Top_UI_Visible"};  // visible
inline constexpr EventName<MoneyAward> GET_MONEY_AWARD_SHOW{"GET_MONEY_AWARD_SHOW"};
inline constexpr EventName<> CloseSceneMenu{"CloseSceneMenu"};
// This event brings the whole MarchVo, while later ones such as OneMarchStateChange give only the
// march's id. A listener to those needs a store of marches to look the id up in.
inline constexpr EventName<MarchVo> AddMarchInfo{"AddMarchInfo"};
inline constexpr EventName<Id64> OneMarchStateChange{"OneMarchStateChange"};  // march
inline constexpr EventName<Id64> DeleteMarchPath{"DeleteMarchPath"};  // march
// Has the same payload as DeleteMarchPath, but there it is the path that goes and here the march
// itself; keep their handlers apart.
inline constexpr EventName<Id64> RemoveMarch{"RemoveMarch"};  // march
inline constexpr EventName<int> CHANE_SELECT_TROOP_TYPE{"CHANE_SELECT_TROOP_TYPE"};  // rule
inline constexpr EventName<int> MapChange{"MapChange"};  // scene type
// Carries the scene type just as MapChange does, so a listener can match the end with the change
// that it belongs to.
inline constexpr EventName<int> MapChangeEnd{"MapChangeEnd"};  // scene type
inline constexpr EventName<> UpdateMarchInfoInView{"UpdateMarchInfoInView"};
inline constexpr EventName<GridInfo> UpdateGridInfo{"UpdateGridInfo"};
inline constexpr EventName<TileJump> JumpToTilePos{"JumpToTilePos"};
inline constexpr EventName<Id64> Player_Attack{"Player_Attack"};  // march
// Identifies a monster by an int, while Player_Attack above identifies a march by an Id64, so the
// two cannot share a handler's signature.
inline constexpr EventName<int> Monster_Attack_End{"Monster_Attack_End"};  // monster
inline constexpr EventName<MoveBuildState> MoveBuild{"MoveBuild"};
// The flag answers whether the place is free, not whether moving is switched on as the name might
// suggest.
inline constexpr EventName<bool> EnableMoveState{"EnableMoveState"};  // the place is free
// The int is the target, not the march. Several marches may have the same target, so this number
// does not single one out.
inline constexpr EventName<int> MarchInfoChange{"MarchInfoChange"};  // the march's target
inline constexpr EventName<int> Update_MainUI_Activity{"Update_MainUI_Activity"};  // button type
inline constexpr EventName<int> Delete_MainUI_Activity{"Delete_MainUI_Activity"};  // button type
inline constexpr EventName<> MainUI_Activity_Update_Red{"MainUI_Activity_Update_Red"};
inline constexpr EventName<bool> Update_Resources_Visible{"Update_Resources_Visible"};  // visible
inline constexpr EventName<bool> Update_Force_Visible{"Update_Force_Visible"};  // visible
// Takes a filter, although the two similar names above take a bool. Since true converts to 1 in
// C++, a flag passed by habit would be read as filter 1.
inline constexpr EventName<int> Update_Alliance_Sign_Visible{"Update_Alliance_Sign_Visible"};  // filter
inline constexpr EventName<> Beacon_Troop_Num_Change{"Beacon_Troop_Num_Change"};
inline constexpr EventName<> OPEN_BEACON_LOG{"OPEN_BEACON_LOG"};
// The id is the march's and says nothing of how many troops are left; Beacon_Troop_Num_Change
// carries no number either.
inline constexpr EventName<Id64> Beacon_Troop_Delete{"Beacon_Troop_Delete"};  // march
inline constexpr EventName<Id64> Soldier_Aid_Remove{"Soldier_Aid_Remove"};  // march
inline constexpr EventName<Id64> Soldier_Aid_Add{"Soldier_Aid_Add"};  // march

// Tasks, rankings and production
inline constexpr EventName<TaskTab> OpenTaskView{"OpenTaskView"};
inline constexpr EventName<> OpenStoryTaskView{"OpenStoryTaskView"};
inline constexpr EventName<MainTaskUpdate> MainTaskChange{"MainTaskChange"};
inline constexpr EventName<> DailyTaskChange{"DailyTaskChange"};
inline constexpr EventName<> MainRecommendTaskChange{"MainRecommendTaskChange"};
inline constexpr EventName<> RecommandTaskLink{"RecommandTaskLink"};
inline constexpr EventName<> StoryTaskChange{"StoryTaskChange"};
inline constexpr EventName<> StoryTaskAllOver{"StoryTaskAllOver"};
inline constexpr EventName<> OpenOverviewView{"OpenOverviewView"};
inline constexpr EventName<WallInfo> Update_Wall_Info{"Update_Wall_Info"};
// Holds the types of ranking that changed, not places or scores. The contents travel separately as
// a RankList or a RankPanel.
inline constexpr EventName<std::vector<int>> Update_Rank{"Update_Rank"};  // types
inline constexpr EventName<RankList> Update_RankList{"Update_RankList"};
inline constexpr EventName<RankPanel> Update_RankPanel{"Update_RankPanel"};
inline constexpr EventName<GuildMemberRanks> Update_GuildMemberRank{"Update_GuildMemberRank"};
inline constexpr EventName<> Refresh_GuildMemberRank{"Refresh_GuildMemberRank"};
inline constexpr EventName<ProductionBonuses> Update_Production{"Update_Production"};
// Separate from Update_Production and with another payload type, so a screen that shows both has
// to listen to both.
inline constexpr EventName<OneKeyProduction> Update_OneKey_Production{"Update_OneKey_Production"};

// Alliance war
inline constexpr EventName<TeamTroopInfo> UPDATE_TEAM_MARCH_INFO{"UPDATE_TEAM_MARCH_INFO"};
inline constexpr EventName<GuildWarUpdate> UPDATE_GUILD_WAR_INFO{"UPDATE_GUILD_WAR_INFO"};
// Carries nothing, in contrast to UPDATE_GUILD_WAR_INFO, so a handler has no GuildWarUpdate to
// apply and must read everything again.
inline constexpr EventName<> UPDATE_GUILD_ALL_WAR_INFO{"UPDATE_GUILD_ALL_WAR_INFO"};
inline constexpr EventName<WarTimeChange> UPDATE_DETAIL_WAR_TIME_INFO{"UPDATE_DETAIL_WAR_TIME_INFO"};
inline constexpr EventName<> TEAM_INFO_RESULT_ERROR{"TEAM_INFO_RESULT_ERROR"};
inline constexpr EventName<> UPDATE_GUILD_WAR_RECORD{"UPDATE_GUILD_WAR_RECORD"};
inline constexpr EventName<> WANTED_NUM_CHANGE{"WANTED_NUM_CHANGE"};
inline constexpr EventName<Id64> WANTED_REWARD_CHANGE{"WANTED_REWARD_CHANGE"};  // player
inline constexpr EventName<WantedDetail> WANTED_DETAIL_CHANGE{"WANTED_DETAIL_CHANGE"};
// Can concern several players in one firing, while WANTED_REWARD_CHANGE names a single one. Id64
// is only declared above, which is enough to name this list.
inline constexpr EventName<std::vector<Id64>> REFRESH_WANTED_STATE_CHANGD{"REFRESH_WANTED_STATE_CHANGD"};  // players
inline constexpr EventName<EliteMonsterInfo> UPDATA_ELITE_MONSTER_INFO{"UPDATA_ELITE_MONSTER_INFO"};
inline constexpr EventName<> UPDATE_GUILD_WAR_REDDOC{"UPDATE_GUILD_WAR_REDDOC"};

// The treasure map
inline constexpr EventName<> UpdateTreasureMapInfo{"UpdateTreasureMapInfo"};
inline constexpr EventName<> UpdateLubanBoxInfo{"UpdateLubanBoxInfo"};
// None of the three treasure map events carries data, so a listener that opens late loses no
// details, but it has to read the present state when it starts.
inline constexpr EventName<> TreasureTaskOpen{"TreasureTaskOpen"};

}  // namespace Event
}  // namespace corvanth
