// Knows which version is installed, and asks the update server whether there is a newer one.
#pragma once

#include <functional>
#include <optional>

#include "core/mvc/BaseController.h"
#include "package/hotupdate/model/HotUpdateModel.h"
#include "package/hotupdate/model/VersionData.h"

namespace corvanth {

class HotUpdateController : public ControllerOf<HotUpdateModel> {
public:
    void init() override;

    const std::optional<VersionInfo>& getVersionInfo() const { return _version; }

    // Tells nothing when the server does not answer, and when a question is on its way already.
    void checkVersion(std::function<void(bool isNewest)> answered);

private:
    void fetchVersion(std::function<void(bool)> answered);

    std::optional<VersionInfo> _version;
    bool _running = false;
    int _retries = 3;  // in the whole run
};

}  // namespace corvanth
