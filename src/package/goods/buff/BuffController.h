// Follows the player's buffs, and starts them with items that he has or buys.
#pragma once

#include <functional>

#include "core/mvc/BaseController.h"
#include "package/goods/buff/model/BuffModel.h"

namespace corvanth {

struct ItemVo;
struct SC_BUFF_LIST;
struct SC_BUFF_REMOVE;
struct SC_BUFF_UPDATE;

class BuffController : public ControllerOf<BuffModel> {
public:
    void openBuffView() const;

    // Both ask before a running buff is replaced.
    void buffItemUse(const ItemVo& item, const std::function<void()>& use) const;
    void buyAndUse(int tid) const;

    void disconnect() override { getModel().clear(); }  // they come anew with the next entry

protected:
    void registerSocketHandler() override;

private:
    void onSCBuffList(const SC_BUFF_LIST& msg);
    void onSCBuffUpdate(const SC_BUFF_UPDATE& msg);
    void onSCBuffRemove(const SC_BUFF_REMOVE& msg);
};

}  // namespace corvanth
