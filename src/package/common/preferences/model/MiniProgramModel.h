// The player's bookmarks. They change only when the server says so.
#pragma once

#include <map>
#include <vector>

#include "core/mvc/BaseModel.h"
#include "package/common/preferences/model/vo/CollectionVo.h"

namespace corvanth {

struct SC_FAVORITE_RESULT;
struct pt_favorite_info;

class MiniProgramModel : public BaseModel {
public:
    const CollectionVo* getIsContainPos(int x, int y) const;            // nothing for a tile without one
    std::vector<CollectionVo> getCollectionListByType(int type) const;  // newest first; NONE gives all

    int getLastGotoCollection() const { return _lastGogoCollection; }  // its id
    void setLastGotoCollection(int id) { _lastGogoCollection = id; }

    // The next list replaces the held ones, of which one may have been deleted as the line dropped.
    void doubtCollections() { _isInDoubt = true; }
    void parseCollectionServerData(const std::vector<pt_favorite_info>& list);
    void updateCollectionData(const SC_FAVORITE_RESULT& result);

private:
    void keep(const pt_favorite_info& entry);

    std::map<int, CollectionVo> _collectionDic;
    int _lastGogoCollection = 0;
    bool _isInDoubt = false;
};

}  // namespace corvanth
