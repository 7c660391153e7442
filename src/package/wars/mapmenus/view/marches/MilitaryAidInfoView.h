// How many more soldiers an ally's city or an alliance's building takes, and the way to send them.
#pragma once

#include "core/mvc/BaseView.h"
#include "protocol/Protocol.h"

namespace corvanth {

class MilitaryAidInfoView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/soliderCapacity.ui";

    void active(int objectId, int stationed, int most, Id64 helpedPlayer);

protected:
    void bindAllEvents() override;
};

}  // namespace corvanth
