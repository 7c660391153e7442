// The title card of a chapter. It takes no tap: it plays its sequence, closes, and then calls back.
#pragma once

#include <functional>

#include "core/mvc/BaseView.h"

namespace corvanth {

struct InsetRow;

class TaskToggleView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/taskToggleView.ui";

    void active(const InsetRow& card, std::function<void()> closeCallBack);

private:
    void showPictures(const InsetRow& card);
    void playEntrance();
    nx::Widget& fadeIn(Name name, float wait, float seconds);
    void shrink(nx::Widget& picture, float from, float wait, float seconds);
    void driftIn(Name cloud, nx::Vec2 from, nx::Vec2 to, float seconds);
    void finish();

    std::function<void()> _closeCallBack;
};

}  // namespace corvanth
