// The update before a phone's game starts: leads through its steps, asks the player, and restarts with the new files.
#pragma once

#include <functional>
#include <optional>

#include "core/managers/OwnedTimer.h"
#include "core/mvc/BaseController.h"
#include "core/update/DownloadExtLogic.h"
#include "core/update/FileMd5Data.h"
#include "core/update/HotUpdateLogic.h"
#include "core/update/VersionData.h"
#include "package/hotupdate/model/HotUpdateModel.h"

namespace corvanth {

class HotUpdateController : public ControllerOf<HotUpdateModel> {
public:
    HotUpdateController();
    void init() override;
    void startedUp() override { checkExtUpdate(); }

    const std::optional<VersionInfo>& getVersionInfo() const { return _versions.getVersionInfo(); }
    HotUpdateLogic& getLogic() { return _logic; }
    DownloadExtLogic& getExtLogic() { return _extLogic; }

    void checkHotUpdate(std::function<void()> complete);  // calls back only when there is nothing to update
    void checkExtUpdate();

private:
    using Step = void (HotUpdateController::*)();

    void startUpdate();
    void requestUpdateUrl();
    void checkVersion();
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
    OwnedTimer _nextStep;
};

}  // namespace corvanth
