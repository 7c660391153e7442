// The update before a phone's game starts: leads through its steps, asks the player, and restarts with the new files.
// Whether there is a newer version needs only the web. All that the player sees of the update, and the download, runs
// on the files that the game was shipped with, so that no update can break the way to the next one.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "core/managers/OwnedTimer.h"
#include "core/mvc/BaseController.h"
#include "core/update/DownloadExtLogic.h"
#include "core/update/FileMd5Data.h"
#include "core/update/HotUpdateLogic.h"
#include "core/update/UpdateTrial.h"
#include "core/update/VersionData.h"
#include "package/top/hotupdate/model/HotUpdateModel.h"
#include "platform/ProtectedCall.h"

namespace corvanth {

class HotUpdateController : public ControllerOf<HotUpdateModel> {
public:
    HotUpdateController();
    ~HotUpdateController() override;
    void init() override;
    void startedUp() override;

    const std::optional<VersionInfo>& getVersionInfo() const { return _versions.getVersionInfo(); }
    HotUpdateLogic& getLogic() { return _logic; }
    DownloadExtLogic& getExtLogic() { return _extLogic; }

    void checkHotUpdate(std::function<void()> complete);  // calls back only when there is nothing to update
    void checkExtUpdate();
    void restartToUpdate();

private:
    using Step = void (HotUpdateController::*)();

    void watchTrial();
    void endTrial();
    bool isOnUpdates() const;
    void tell(std::string text, std::function<void()> onOk, std::string button = {});

    void startUpdate();
    void requestUpdateUrl();
    void checkVersion();
    void finishUpdate();
    void diffFile();
    void startDownload();
    void saveDownload();
    void goOn(Step step);
    void openRetryUI(Step step, const std::vector<std::string>& failedFiles = {});

    VersionData _versions;
    FileMd5Data _installed;
    HotUpdateLogic _logic{_versions, _installed};
    DownloadExtLogic _extLogic{_versions, _installed};
    std::function<void()> _completeCallBack;
    bool _isAskDownload = false;
    OwnedTimer _nextStep, _trialEnds;
    UpdateTrial _trial;
    nx::ErrorHandler _formerHandler;  // while the updated files are on trial
    std::shared_ptr<void> _life;
};

}  // namespace corvanth
