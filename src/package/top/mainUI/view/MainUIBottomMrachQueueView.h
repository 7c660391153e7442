// The player's marches, above the bottom menu of the world: what each does, for how long, and one button for it.
#pragma once

#include "core/mvc/BaseView.h"
#include "package/top/mainUI/view/PanelSlide.h"
#include "protocol/Protocol.h"

namespace corvanth {

class MarchVo;

class MainUIBottomMrachQueueView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/marchQueue.ui";

    void active();
    void deactive() override;

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    void refreshView();
    void showRows();
    void showRow(Cell row, const MarchVo& march);
    void showButton(Cell row, const MarchVo& march);
    void fold(bool folded);
    void updateAidInfo();
    void onClickQueue(Id64 id);
    void onMainUIMoveOut(bool out) { _slide.slide(out); }

    Id64 _selectId;
    PanelSlide _slide;
};

}  // namespace corvanth
