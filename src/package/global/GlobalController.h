// The player's record and the login's, fed from the messages about the monarch; starts the game when the first data is
// complete.
#pragma once

#include "core/mvc/BaseController.h"
#include "package/global/GameData.h"
#include "package/global/GlobalModel.h"

namespace corvanth {

struct SC_KING_ENDDATA;

class GlobalController : public ControllerOf<GlobalModel> {
public:
    GameData gameData;

protected:
    void registerSocketHandler() override;

private:
    void onSCKingEnddata(const SC_KING_ENDDATA& msg);
};

}  // namespace corvanth
