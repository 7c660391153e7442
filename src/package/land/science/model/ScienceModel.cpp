/*
 * Keeps a ScienceVo for each science of the config table and answers questions about levels, trees
 * and the academy. Levels come from the server through parseScienceServerData, and
 * SCIENCE_DATA_UPDATE then tells open screens to read again. The id under research is not stored
 * here but read from the academy's attributes at each call.
 */
#include "package/land/science/model/ScienceModel.h"

#include "config/ConfigManager.h"
#include "config/Param.h"
#include "config/defines/AttributeDefine.h"
#include "config/defines/BuildDefine.h"
#include "core/GameMode.h"
#include "core/events/ArmyEvents.h"
#include "package/land/building/model/BuildModel.h"
#include "package/land/building/model/vo/CityBuildBaseVo.h"
#include "protocol/ProtocolType.h"

namespace corvanth {

// Each science keeps a pointer to _tables, so a copied or moved model would hold sciences that
// point into the old one. All start at level 0.
ScienceModel::ScienceModel() : _tables(Game->Config), _random(std::random_device{}()) {
    for (const auto& [id, levels] : _tables.getAll()) _sciences.try_emplace(id, _tables, id);
}

// Sciences missing from the list keep their level. An id that the table lacks gets an entry as
// well: getScienceLvById reports it, while getScienceVoById still returns null.
void ScienceModel::parseScienceServerData(const std::vector<pt_science_data>& sciences) {
    for (const pt_science_data& science : sciences)
        _sciences.try_emplace(science.id, _tables, science.id).first->second.setLv(science.current_lv);
    fireGlobalEvent(Event::SCIENCE_DATA_UPDATE);
}

// The answer brings no levels; the event alone makes the screens read again.
void ScienceModel::parseScienceResult() { fireGlobalEvent(Event::SCIENCE_DATA_UPDATE); }

const ScienceVo* ScienceModel::getScienceVoById(int id) const {
    // at() relies on the constructor having made an entry for each science of the table.
    return _tables.findLevel(id, 0) ? &_sciences.at(id) : nullptr;
}

const ScienceVo& ScienceModel::requireScience(int id) const {
    if (const ScienceVo* science = getScienceVoById(id)) return *science;
    throw std::out_of_range("can't find the science: " + std::to_string(id));
}

int ScienceModel::getScienceLvById(int id) const {
    const auto found = _sciences.find(id);
    return found == _sciences.end() ? 0 : found->second.getLv();
}

// Counts levels, not sciences: one at 3/10 and one at 0/5 give 3 of 15.
ScienceModel::Progress ScienceModel::getScienceNumByType(int tree) const {
    Progress progress;
    for (const int id : _tables.getTree(tree)) {
        const ScienceVo& science = requireScience(id);
        progress.done += science.getLv();
        progress.total += science.getMaxLv();
    }
    return progress;
}

int ScienceModel::getLockLevel(int tree) const {
    const int param = ScienceDefine::getTreeData(tree).lockParam;
    return param ? static_cast<int>(Game->Config.getSystemParam(param)) : 1;
}

CityBuildBaseVo* ScienceModel::getAcademy() const {
    return model<BuildModel>().getBuildVoByBuildType(BUILD_TYPE::Academy);
}

CityBuildBaseVo& ScienceModel::requireAcademy() const {
    if (CityBuildBaseVo* academy = getAcademy()) return *academy;
    throw std::logic_error("the city has no academy");
}

int ScienceModel::getAcademyLevel() const {
    const CityBuildBaseVo* academy = getAcademy();
    return academy ? academy->getBuildLev() : 0;
}

int ScienceModel::getUpgradingId() const {
    const CityBuildBaseVo* academy = getAcademy();
    return academy ? static_cast<int>(academy->getBuildAttrValue(BUILD_RESEARCH_SCIENCE_ID)) : 0;
}

// The highest in the tree of those that the academy's level allows, whatever else they wait for.
const ScienceRow* ScienceModel::firstCandidate(int tree) const {
    // Grid row first, then level, then column: row 2 at level 0 in column 3 comes before row 2 at
    // level 1 in column 1.
    const auto order = [](const ScienceRow& row) { return std::tuple(row.position[1], row.lv, row.position[0]); };
    const ScienceRow* first = nullptr;
    for (const int id : _tables.getTree(tree)) {
        const ScienceVo& science = requireScience(id);
        if (science.getIsMaxLv() || science.getBuildingCondition() > getAcademyLevel()) continue;
        if (!first || order(science.getCfg()) < order(*first)) first = &science.getCfg();
    }
    return first;
}

std::vector<const ScienceRow*> ScienceModel::getRecommend() {
    constexpr std::size_t MOST = 2;
    std::vector<const ScienceRow*> rows;
    for (const ScienceDefine::TreeData& tree : ScienceDefine::RESEARCH_TYPE_DATA)
        if (const ScienceRow* row = firstCandidate(tree.type)) rows.push_back(row);
    if (rows.size() > MOST) {
        // Shuffling before the cut picks two trees at random, so repeated calls may differ. Two
        // rows or fewer stay in tree order.
        std::ranges::shuffle(rows, _random);
        rows.resize(MOST);
    }
    return rows;
}

}  // namespace corvanth
