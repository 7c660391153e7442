// Leads a new player: starts the guide's entries, carries out their steps with a finger, and reports what is finished.
// What other features know of it stands in package/common/global/Guidance.h.
//
// Nothing blocks for good: a step that points at nothing for some seconds is logged and taken as done.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "core/mvc/BaseController.h"
#include "package/top/guide/Finger.h"
#include "package/top/guide/model/GuideModel.h"

namespace corvanth {

struct CityBuildBaseVo;

class GuideController : public ControllerOf<GuideModel> {
public:
    using Callback = std::function<void()>;
    enum class Report { EVERYWHERE, SERVER_ONLY };

    // What runs. All answer no until the server's list and the city are there, and while the guide is switched off.
    // A step is for looking at: what comes later belongs into a callback of duringStep or endOfStep.
    const GuideVo* getCurGuideVo() const { return isReady() ? _curGuideVo : nullptr; }
    bool isGuiding() const { return getCurGuideVo() != nullptr; }
    const GuideSubVo* getCurStep() const;
    const GuideSubVo* getForcedStep() const;
    bool isHintDue(int id) const;  // it is unfinished, and nothing else leads the player

    // These do nothing once the step that runs now is over.
    Callback duringStep(Callback call) const;
    Callback endOfStep() const;

    void onSCGuideInfo(std::span<const std::int32_t> finished);
    void startOneGuide(GuideVo* entry);  // nothing while another runs
    void startUnlessFinished(int id);
    bool startLinkGuide(int storyTask);  // which leads to what the task asks for; false when there is none to start
    void showStroyTaskGuide(int storyTask);
    void giveUp();                         // the running entry ends as finished
    void skipStep(std::string_view why);   // that cannot be shown
    void addCacheCallback(Callback call);  // for when the guide is over
    void setCloseNewerGuide();
    void reOpenNewerGuide();

    void reqGuideInfo() const;
    void reqGuideComplete(int id, Report report = Report::EVERYWHERE) const;
    void reqGuideSubStepComplete(int id, int stepIndex) const;

    // Its screens. No callback outlives the connection or the guide's being switched off.
    void showFinger(Finger finger);
    void showFinger(const nx::Widget* widget, bool isHint, Callback onTap);
    void showDelay(float seconds, bool isHint, Callback then);
    void closeFinger() const;
    void openGuideBaseRectView(const nx::Widget& widget, std::string text, Callback then);
    void showTalkGuide(int talk, Callback then);
    void showOpenAnimation(Callback then = {}) const;

    // The steps (GuideControllerSteps.cpp)
    void performStep(const GuideSubVo& step);
    void showCreateBuilderGuide(int land, int type, bool isHint);
    void showLevupBuilderGuide(int land, bool isHint);
    void showTrainGuide(int type, bool isHint);
    void showBuildGetGuide(int land, bool isHint, Callback then);
    void showBuildFreeLevupGuide(int land, bool isHint, Callback then);
    void showBuildOpt(int land, int type, int option, bool isHint, Callback then);
    void showBuildOpt2(int land, int type, int option, bool isHint, Callback then);  // opens the ring by itself
    void showOutCity(bool isHint, Callback then);
    void showBackCity(bool isHint, Callback then);
    void showKillMonsterGuide(bool isHint);  // up to the search; fields and strongholds are found the same way
    void showMainUITaskGuide(bool isHint, Callback then = {});
    void showMainUIDailyTaskGuide(bool isHint, Callback then = {});
    void showMainUIGuildGuide(bool isHint, Callback then = {});
    void showUIGuide(const GuideSubVo& step) const;
    void showStoryGuide(int card, Callback then);

    void init() override;
    void gameStartCallback() override { askOnce(); }
    void reconnect() override { askOnce(); }  // the game need not start again
    void disconnect() override;
    void backLogin() override;
    bool onBackKey() override;

protected:
    void addAllGlobalEventHandler() override;

private:
    bool isReady() const { return _guideDataInited && _citySceneInited && !_closeFlag; }
    void askOnce();
    void onEnterGameSceneHandler();
    void onMapChange(int sceneType);
    void resume();
    void checkNextGuide();
    void onGuideComplete(const GuideVo& entry);
    void doCacheCallbacks();
    void breakOff();
    Callback guard(Callback call) const;
    void takeOffers();  // from now on (GuideOffers.cpp)

    void flyTo(int land, float margin, Callback then);
    void pointAtBuilding(int land, bool isHint, Callback onTap);
    void pointAtOption(int option, bool isHint, Callback onTap);
    void leadToOption(const CityBuildBaseVo* building, int option, bool isHint, Callback onTap);
    void pointAtSceneSwitch(bool isHint, float callbackDelay, Callback arrived);
    void pointAtMainButton(const nx::Widget* button, Finger finger);

    bool _hasAsked = false, _guideDataInited = false, _citySceneInited = false, _closeFlag = false;
    GuideVo* _curGuideVo = nullptr;
    std::vector<Callback> _cacheList;
    std::shared_ptr<int> _spell = std::make_shared<int>();  // of unbroken guiding; callbacks end with it
};

inline GuideController& guide() { return ctrl<GuideController>(); }

}  // namespace corvanth
