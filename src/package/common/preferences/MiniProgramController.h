// What the server keeps for the player beside the game itself.
#pragma once

#include <string>
#include <vector>

#include "core/mvc/BaseController.h"
#include "package/common/preferences/model/MiniProgramModel.h"

namespace corvanth {

// Declared only, since the header merely refers to them; whoever fills in or reads one includes
// the protocol header.
struct CS_SAVE_FORMATION;
struct SC_FAVORITE;
struct SC_FAVORITE_RESULT;
struct SC_GAME_SETTING;

// The requests are const because they only send. Answers come in through the private handlers,
// which registerSocketHandler() has to connect first.
class MiniProgramController : public ControllerOf<MiniProgramModel> {
public:
    void reqAddFavorite(int type, int x, int y, const std::string& name) const;
    void reqUpdateFavorite(int id, int type, int x, int y, const std::string& name) const;
    void reqDeleteFavorite(int id) const;
    void reqBatchDeleteFavorite(const std::vector<int>& ids) const;
    void reqSharePos(int x, int y, const std::string& name) const;

    void reqGetFormation(int number) const;
    void reqSaveFormation(const CS_SAVE_FORMATION& formation) const;

    void reqGameSetting(int id, int value) const;

    // The model is told of the lost connection here, so that the next list from the server can
    // replace the old bookmarks instead of joining them.
    void disconnect() override { getModel().doubtCollections(); }

protected:
    void registerSocketHandler() override;

private:
    void onSCFavorite(const SC_FAVORITE& msg);
    void onSCFavoriteResult(const SC_FAVORITE_RESULT& msg);
    void onSCGameSetting(const SC_GAME_SETTING& msg);
};

}  // namespace corvanth
