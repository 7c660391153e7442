// The developers' commands and editors. The server's answers come by way of the login controller, which has the
// system's messages.
#pragma once

#include <string>
#include <vector>

#include "core/mvc/BaseController.h"
#include "package/top/gm/model/GMModel.h"

namespace corvanth {

class GMController : public ControllerOf<GMModel> {
public:
    void init() override;
    void gameStartCallback() override;

    void openGMView() const;
    void openFigureEditor(int landId) const;
    void reqGMList() const;
    void reqGMCommand(const std::string& command) const;

    void onSCGmCommand(const std::string& result) const;
    void onSCGmList(const std::vector<pt_gm>& list);

protected:
    void addAllGlobalEventHandler() override;

private:
    void onBuildTapped(int landId);
};

}  // namespace corvanth
