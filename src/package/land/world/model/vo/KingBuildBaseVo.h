// The imperial palace, or one of the famous cities around it. Nobody can attack them.
#pragma once

#include "package/land/world/model/vo/SceneBaseVo.h"

namespace corvanth {

struct MapBuildRow;
struct pt_map_imperial_build_info;

class KingBuildBaseVo : public SceneBaseVo {
public:
    explicit KingBuildBaseVo(const MapBuildRow& row);
    void updateVo(const pt_map_imperial_build_info& info);

    const MapBuildRow& getCfg() const { return _cfg; }
    bool isImperial() const { return _subType == SceneDefine::PALACE_BUILD_SUB_TYPE::IMPERIAL; }
    bool isFamous() const { return _subType == SceneDefine::PALACE_BUILD_SUB_TYPE::FAMOUS; }
    int getEffectId() const;

private:
    const MapBuildRow& _cfg;
};

}  // namespace corvanth
