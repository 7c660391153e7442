/*
 * Sends the player's bookmarks, formations and settings to the server and hands on what comes
 * back. A bookmark request changes nothing here by itself: the model follows only when the
 * server's list or result arrives, so the screens show what the server has accepted. Settings go
 * to the model of the game settings, whose controller then applies them.
 */
#include "package/common/preferences/MiniProgramController.h"

#include <map>

#include "config/Lang.h"
#include "config/Texts.h"
#include "core/mvc/TipsMessage.h"
#include "core/net/Sight.h"
#include "package/common/gamesetting/GameSettingController.h"
#include "protocol/MiniProgramProtocol.h"

namespace corvanth {
namespace {

using namespace CollectionDefine;

constexpr int TEXT_ADDED = 10234, TEXT_CHANGED = 10235, TEXT_REMOVED = 10236, TEXT_SHARED = 10237, TEXT_FULL = 10238,
              TEXT_GONE = 10239;
// Keyed by the type of the change. Removing one bookmark or several gives the same text, and a
// type without an entry gets no tip.
const std::map<int, int> DONE_TEXTS{{ADD, TEXT_ADDED},
                                    {CHANGE, TEXT_CHANGED},
                                    {REMOVE, TEXT_REMOVED},
                                    {REMOVE_SEVERAL, TEXT_REMOVED},
                                    {SHARE, TEXT_SHARED}};
// Keyed by the result code. NAME_UNFIT and the two codes after it share one text.
const std::map<int, int> REFUSAL_TEXTS{{NAME_TOO_LONG, Texts::NAME_RULE},
                                       {NAME_UNFIT, Texts::NAME_UNUSABLE},
                                       {NAME_UNFIT + 1, Texts::NAME_UNUSABLE},
                                       {NAME_UNFIT + 2, Texts::NAME_UNUSABLE},
                                       {NAME_CHARACTERS, Texts::NAME_TOO_SHORT},
                                       {HELD_ALREADY, Texts::PLACE_IS_COLLECTED},
                                       {FULL, TEXT_FULL},
                                       {UNKNOWN, TEXT_GONE},
                                       {NO_GUILD, Texts::JOIN_A_GUILD_FIRST}};

}  // namespace

void MiniProgramController::registerSocketHandler() {
    listen(&MiniProgramController::onSCFavorite);
    listen(&MiniProgramController::onSCFavoriteResult);
    listen(&MiniProgramController::onSCGameSetting);
}

// ---- Bookmarks

void MiniProgramController::reqAddFavorite(int type, int x, int y, const std::string& name) const {
    // The braces fill the message by position. Type, x and y are all ints, so a swapped pair would
    // still compile; keep the order of the fields in the protocol.
    sendMsg(CS_FAVORITE{type, x, y, name});
}

void MiniProgramController::reqUpdateFavorite(int id, int type, int x, int y, const std::string& name) const {
    sendMsg(CS_UPDATE_FAVORITE{id, type, x, y, name});
}

void MiniProgramController::reqDeleteFavorite(int id) const {
    checkSight("a removal");
    sendMsg(CS_DELETE_FAVORITE{id});
}

void MiniProgramController::reqBatchDeleteFavorite(const std::vector<int>& ids) const {
    sendMsg(CS_BATCH_DELETE_FAVORITE{{ids.begin(), ids.end()}});
}

void MiniProgramController::reqSharePos(int x, int y, const std::string& name) const {
    checkSight("an announcement");
    sendMsg(CS_SHARE_FAVORITE{x, y, name});
}

// Whether the list replaces the known bookmarks or joins them is decided in the model.
void MiniProgramController::onSCFavorite(const SC_FAVORITE& msg) {
    getModel().parseCollectionServerData(msg.favorite_list);
}

// A refusal with a text ends at the first line and leaves the bookmarks as they are: HELD_ALREADY
// only shows its tip. DONE with REMOVE_SEVERAL shows TEXT_REMOVED, and the model then takes out
// the ids in the delete list.
void MiniProgramController::onSCFavoriteResult(const SC_FAVORITE_RESULT& msg) {
    if (REFUSAL_TEXTS.contains(msg.res)) return showTips(lang(REFUSAL_TEXTS.at(msg.res)));
    if (msg.res == DONE && DONE_TEXTS.contains(msg.type)) showTips(lang(DONE_TEXTS.at(msg.type)));
    getModel().updateCollectionData(msg);
}

// ---- Formations

void MiniProgramController::reqGetFormation(int number) const { sendMsg(CS_GET_FORMATION{number}); }

// The caller fills in the whole message; it goes out unchanged.
void MiniProgramController::reqSaveFormation(const CS_SAVE_FORMATION& formation) const { sendMsg(formation); }

// ---- Settings

void MiniProgramController::reqGameSetting(int id, int value) const { sendMsg(CS_GAME_SETTING{{id, value}}); }

// Stores all the settings first and applies them once afterwards, so that initGameSetting() sees
// the complete set and not a mixture of old and new values.
void MiniProgramController::onSCGameSetting(const SC_GAME_SETTING& msg) {
    for (const pt_attr& setting : msg.set_list) model<GameSettingModel>().setGameSetting(setting.type, setting.value);
    ctrl<GameSettingController>().initGameSetting();
}

}  // namespace corvanth
