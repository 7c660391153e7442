// Asks the server to grow heroes, hands its answers to the model, and opens the hero screens for everybody.
//
//     ctrl<HeroController>().showHeroInfoByInfo(troopHero);
#pragma once

#include <vector>

#include "core/mvc/BaseController.h"
#include "package/common/items/model/vo/ItemGain.h"
#include "package/goods/hero/model/HeroCard.h"
#include "package/goods/hero/model/HeroChoice.h"
#include "package/goods/hero/model/HeroModel.h"

namespace corvanth {

struct BagUpdate;
struct ScreenEvent;
struct SkillSlotTip;
struct SC_COMPOUND_RESULT;
struct SC_FORGET_SKILL_ITEM;
struct SC_HERO_INFO;
struct SC_HERO_UP_LEVEL;
struct SC_HERO_UP_SKILL_INFO;
struct SC_HERO_UP_STAR;
struct SC_INIT_SKILL_BANK_INFO;
struct SC_RECRUIT_INFO;
struct SC_RECRUIT_ITEM;
struct SC_UPDATE_SKILL_BANK_INFO;
struct SC_USE_ITEM_LIST;

// What one key would spend, and the level that it would reach.
struct HeroLevelItems {
    std::vector<ItemGain> itemList;
    int level = 0;
};

// What forgetting a skill would give back.
struct ForgottenSkill {
    int skillID = 0;
    std::vector<ItemGain> itemList;
};

// With a hero, the store teaches him the chosen skill in that slot; without, the player only looks through it.
struct SkillStoreOpening {
    int tabIndex = HeroDefine::TYPE::CONTROL;
    int heroId = 0, skillPosition = 0;
};

class HeroController : public ControllerOf<HeroModel> {
public:
    const std::map<int, HeroVo>& getHeroList() const { return getModel().getHeroList(); }
    const HeroVo& getHero(int id) const { return getModel().getHero(id); }
    bool isShowHeroRed() const { return getModel().isShowHeroRed().isLit; }
    static int stepToStar(int step) { return HeroDefine::stepToStar(step); }

    void openHeroView() const;
    void openHeroChooseView(HeroChoice choice) const;
    void openDefenseHeroDetailView() const;  // of those who defend the city now
    void showHeroInfo(const HeroCard& card) const;
    void showMyHeroInfo(int id) const;
    void showHeroInfoByInfo(const HeroVo& troopHero) const;

    void openHeroInfoView(int hero, std::vector<int> heroes) const;  // `heroes` to page through
    void openHeroNotHaveInfoView(int hero, std::vector<int> heroes) const;
    void openHeroStrategyView(int hero) const;
    void openHeroPropertyView(int hero) const;
    void openHeroPropertyMaxView(int hero) const;
    void openHeroUpStepSuccessView(int hero) const;
    void openHeroUpStarSuccessView(int hero) const;
    void openHeroSoulExchangeView(int hero) const;
    void openHeroSoulSourceView(int item) const;
    void openUseHeroSoldierBookView(int hero, int skill, std::function<void()> onOk) const;  // skill 0: his level
    void openHeroSkillStoreView(const SkillStoreOpening& opening) const;
    void openHeroSkillUpLevelView(int hero, int slot) const;
    void openHeroSkillSplitView(int skill, std::function<void(int count)> onOk) const;
    void openHeroSkillForgetView(int hero, int skill, std::function<void()> onOk) const;

    void reqHeroUpStar(int hero) const;
    void reqHeroUpLevel(int hero, int tid, HeroDefine::UpLevelType type) const;
    void reqUseItemList(int hero, HeroDefine::UseType type, int skill = 0) const;
    void reqSplitSkillOne(int type, int skill = 0, int num = 0) const;  // type 0: that skill; else all of the type
    void reqStudySkill(int hero, int slot, int skill) const;
    void reqUpSkillLevel(int hero, int skill, int tid, HeroDefine::UpLevelType type) const;
    void reqForgetSkill(int hero, int skill) const;
    void reqForgetSkillItem(int hero, int skill) const;
    void onRecruit(int type, int extractType, int goods) const;
    void onRecruitSkill(int extractType, int goods) const;
    void onCompoundHero(int hero) const;
    void onSCHeroDisplay(int hero) const;  // shows him in the alliance's chat

protected:
    void addAllGlobalEventHandler() override;
    void registerSocketHandler() override;

private:
    void onSCHeroInfo(const SC_HERO_INFO& msg);
    void onSCHeroUpStar(const SC_HERO_UP_STAR& msg);
    void onSCHeroUpLevel(const SC_HERO_UP_LEVEL& msg);
    void onSCHeroUpSkillInfo(const SC_HERO_UP_SKILL_INFO& msg);
    void onSCUseItemList(const SC_USE_ITEM_LIST& msg);
    void onSCInitSkillBankInfo(const SC_INIT_SKILL_BANK_INFO& msg);
    void onSCUpdateSkillBankInfo(const SC_UPDATE_SKILL_BANK_INFO& msg);
    void onSCForgetSkillItem(const SC_FORGET_SKILL_ITEM& msg);
    void onSCRecruitInfo(const SC_RECRUIT_INFO& msg);
    void onSCRecruitItem(const SC_RECRUIT_ITEM& msg);
    void onSCCompoundResult(const SC_COMPOUND_RESULT& msg);

    void onBagUpdate(const BagUpdate& update);
    void onAwardSkill(const NewSkills& skills);
    void onAwardSkill2();
    void onUIcloseEvent(const ScreenEvent& screen);
    void onOpenItemSource(int item);
    void onOpenSkillTips(const SkillSlotTip& tip);
    void onCloseSkillTips();
};

}  // namespace corvanth
