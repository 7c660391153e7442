// The item that calls a march back, or dissolves a rally.
#pragma once

#include "core/mvc/BaseView.h"
#include "protocol/Protocol.h"

namespace corvanth {

struct ItemOffer;

class UseMarchItemView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/useMarchItem.ui";

    void active(Id64 march, int itemSubtype);

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    void use(const ItemOffer& item);
    void onStateChange(const Id64& march);

    Id64 _march;
};

}  // namespace corvanth
