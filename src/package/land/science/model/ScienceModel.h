// The player's sciences. The one being researched is the academy's work, and stands in its record.
//
//     model<ScienceModel>().getScienceLvById(40001)
#pragma once

#include <map>
#include <optional>
#include <random>
#include <vector>

#include "config/rules/ScienceTables.h"
#include "core/mvc/BaseModel.h"
#include "package/land/science/model/ScienceDefine.h"
#include "package/land/science/model/vo/ScienceVo.h"

namespace corvanth {

struct CityBuildBaseVo;
struct pt_science_data;

class ScienceModel : public BaseModel {
public:
    ScienceModel();

    void parseScienceServerData(const std::vector<pt_science_data>& sciences);
    void parseScienceResult();

    const ScienceVo* getScienceVoById(int id) const;  // nothing for one that the table lacks
    const ScienceVo& requireScience(int id) const;
    int getScienceLvById(int id) const;
    const ScienceRow& getScienceConfigById(int id, int level = 0) const { return _tables.getLevel(id, level); }
    const std::vector<int>& getScienceConfigListByType(int tree) const { return _tables.getTree(tree); }
    struct Progress {
        int done = 0, total = 0;  // levels
    };
    Progress getScienceNumByType(int tree) const;
    int getLockLevel(int tree) const;  // of the academy

    CityBuildBaseVo* getAcademy() const;  // nothing while the city has none
    CityBuildBaseVo& requireAcademy() const;
    int getAcademyLevel() const;
    int getUpgradingId() const;  // 0 for none
    std::int64_t getScienceCost(int id, int level, int seconds) const {
        return requireScience(id).getCost(level, seconds);
    }
    std::vector<const ScienceRow*> getRecommend();  // at most two, of different trees, at their present level

    void setScienceGuide(std::optional<int> guide) { _guide = guide; }
    std::optional<int> getScienceGuideId() const { return _guide; }
    bool getIsScienceGuide() const { return _guide.has_value(); }

private:
    const ScienceRow* firstCandidate(int tree) const;

    ScienceTables _tables;
    std::map<int, ScienceVo> _sciences;
    std::optional<int> _guide;
    std::minstd_rand _random;
};

}  // namespace corvanth
