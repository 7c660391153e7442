/*
 * Keeps the guide's entries by id and answers which one comes next. The constructor builds them
 * from the config, the server's list then marks the finished ones, and later completions are
 * marked singly. Progress along the forced chain is one number, the last finished id, and the next
 * entry is that number plus one.
 */
#include "package/top/guide/model/GuideModel.h"

#include <algorithm>
#include <string>

#include "config/ConfigManager.h"
#include "config/rows/GuideRows.h"
#include "core/GameMode.h"
#include "package/common/global/model/GameData.h"
#include "package/common/global/model/KingData.h"

namespace corvanth {

GuideModel::GuideModel() {
    for (const GuideRow& row : Game->Config.getConfig<GuideRow>()) {
        // Built in place, as entries cannot be copied. A repeated key keeps the first entry.
        const GuideVo& entry = _guideDic.try_emplace(row.key, row).first->second;
        if (entry.getIsForceLine()) _maxForceLineId = std::max(_maxForceLineId, row.key);
        if (row.triggerParam.empty()) continue;
        // Only the first parameter is the lookup key; if two rows share it, the later one wins.
        if (entry.getIsStoryTaskGuide()) _storyTaskGuideDic[row.triggerParam.front()] = row.key;
        if (entry.getIsLinkGuide()) _linkTypeGuideDic[row.triggerParam.front()] = row.key;
    }
}

// The chain goes on from what the server knows: a report that was lost with the line took its deed with it.
void GuideModel::parseGuideServerData(std::span<const std::int32_t> finished) {
    std::string log = "parseGuideServerData:";
    // Counted afresh from the list, whose order does not matter: forced ids 3, 1, 2 give 3. Ids
    // without an entry are logged but skipped.
    _curForceLineId = 0;
    for (const int id : finished) {
        log += std::to_string(id) + ",";
        GuideVo* entry = getGuideVoById(id);
        if (!entry) continue;
        entry->setFinish();
        if (entry->getIsForceLine()) _curForceLineId = std::max(_curForceLineId, id);
    }
    gameData().addRuntimeLog(log);
    _hasParsedServerData = true;
}

void GuideModel::setOneGuideFinish(int id) {
    GuideVo* entry = getGuideVoById(id);
    if (!entry) return;
    entry->setFinish();
    if (entry->getIsForceLine()) _curForceLineId = id;
}

bool GuideModel::isForceLineEnd() const {
    // Ends by reaching the last id or by the city outgrowing the chain, whichever comes first.
    return _curForceLineId == _maxForceLineId || kingData().mainCityLevel > GuideDefine::LAST_FORCED_CITY_LEVEL;
}

bool GuideModel::getGuideIsFinish(int id) const {
    const auto found = _guideDic.find(id);
    return found == _guideDic.end() || found->second.getHasFinish();
}

bool GuideModel::getGuideIsFinished(int id) const {
    return _hasParsedServerData && _guideDic.contains(id) && getGuideIsFinish(id);
}

GuideVo* GuideModel::getGuideVoById(int id) {
    const auto found = _guideDic.find(id);
    return found == _guideDic.end() ? nullptr : &found->second;
}

GuideVo* GuideModel::getCurForceLineGuideVo() {
    // Relies on forced ids having no gaps: after 4 it looks for 5, and a missing 5 gives null.
    return isForceLineEnd() ? nullptr : getGuideVoById(_curForceLineId + 1);
}

GuideVo* GuideModel::getCurEnterCityGuideVo() {
    // The map runs by rising id, so the lowest entry that can start wins.
    for (auto& [id, entry] : _guideDic)
        if (entry.getCanStartEnterCityGuide()) return &entry;
    return nullptr;
}

GuideVo* GuideModel::findIn(const IdsByTask& ids, int storyTask) {
    const auto found = ids.find(storyTask);
    return found == ids.end() ? nullptr : getGuideVoById(found->second);
}

}  // namespace corvanth
