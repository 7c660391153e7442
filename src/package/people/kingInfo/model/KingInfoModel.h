// The player whose profile was asked for last, and the lists of figures on the details screens.
#pragma once

#include <string>
#include <vector>

#include "config/Lang.h"
#include "core/mvc/BaseModel.h"
#include "protocol/KingProtocol.h"

namespace corvanth {

struct KingAttrLine {
    int key = 0;  // the attribute; none for a heading
    Markup name;
    std::string value;
};

class KingInfoModel : public BaseModel {
public:
    void parseOtherKingData(const SC_GET_PLAYER_KING_INFO& profile);
    const SC_GET_PLAYER_KING_INFO& getOtherKingData() const { return _otherKingData; }
    std::string getOtherKingName() const;  // behind the tag of his alliance, as typed

    std::vector<KingAttrLine> getOtherKingAttList() const;
    std::vector<KingAttrLine> getKingDetailAttrList() const;

private:
    SC_GET_PLAYER_KING_INFO _otherKingData{};
};

}  // namespace corvanth
