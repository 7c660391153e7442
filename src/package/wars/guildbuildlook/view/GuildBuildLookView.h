// What the details of all alliance buildings share: the figure with up to three values, the troops inside, the buttons.
#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "core/viewmaster/FullScreenViewMaster.h"
#include "package/land/world/model/vo/AllianceBaseVo.h"
#include "package/wars/guildbuildlook/model/vo/GuildBuildInfoVo.h"

namespace corvanth {

class GuildBuildLookView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/guildBuildTroopLook.ui";
    void active(std::shared_ptr<AllianceBaseVo> building);
    void deactive() override;
    void catchUp() override { askForDetail(); }

protected:
    using Info = BUILD_INFO_TYPE::Type;
    struct Value {
        int label;
        std::string text = {};
    };
    static constexpr int TEXT_VALUE = 25237, TEXT_TIME_LEFT = 25238, TEXT_GARRISON = 25239, TEXT_WORKERS = 25262,
                         TEXT_BEING_BUILT = 25351, TEXT_DEFEND_IT = 25226;

    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;

    // What each kind decides
    virtual void refreshTopView() = 0;
    virtual int getAddRowText() const = 0;
    virtual int getDemolishText() const;
    virtual int getRowCount() const { return static_cast<int>(detail().getBuildTroopList().size()); }
    virtual bool isFilledUp() const { return true; }  // with places for troops; else one "add" row while it is empty
    virtual void refreshTroopsItem(Cell row, int index);
    virtual void refershInserItem(Cell panel, int index);
    virtual void onSoldierClickedHander();

    AllianceBaseVo& building() const { return *_building; }
    const GuildBuildInfoVo& detail() const;
    std::string number(Info type) const;
    std::string ratio(std::int64_t count, Info most) const;
    std::string ratio(Info value, Info most) const { return number(value) + "/" + number(most); }

    void showValues(std::initializer_list<Value> values, int description, std::string_view colon = "：");
    void showValue(int place, std::string_view text);  // from 1
    void showHelpButton();
    // The first two values follow the work, second by second.
    void countWork(Info value, Info most, Info end, int direction = 1);
    void everySecond(std::function<bool(int seconds)> step);  // at once, and on while it gives true

private:
    void refreshView();
    void refreshHeader();
    void refreshTroopsDataList();
    void showRow(Cell row, int index);
    void clickedTroopItem(int index);
    void deteleClickedHander();
    void tick(const std::function<bool(int)>& step, int seconds);
    void removeFigure();

    void onDetail(int buildId);
    void askForDetail();
    void onMarchChange(int objectId);
    void onRemove(int objectId);

    std::shared_ptr<AllianceBaseVo> _building;
    nx::WidgetRef _panel;
    std::optional<int> _selected;
    std::vector<int> _rows;  // their kinds
    int _figure = 0;
    unsigned _timer = 0;
};

}  // namespace corvanth
