/*
 * The boxes fill their widgets and bind their buttons anew in active() and declare no fields, so
 * nothing is carried over from one opening to the next. Lists go through showList(), which hands
 * each entry to a small filler. The attribute strip closes itself after a time, while the other
 * boxes bind buttons for it. The dock's request is the one thing sent from here, and it goes
 * through BuildController.
 */
#include "package/tips/view/ItemViews.h"

#include "config/Texts.h"
#include "config/rows/TextRows.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/Common.h"
#include "core/utils/LogUtil.h"
#include "core/utils/PathUtil.h"
#include "package/building/BuildController.h"
#include "package/global/model/KingData.h"
#include "package/props/widgets/PropItem.h"
#include "platform/scene/Actions.h"
#include "protocol/ProtocolType.h"

namespace corvanth {
namespace {

constexpr int TEXT_RESOURCES = 8020;  // plus the sub-type
constexpr int TEXT_DOCK_TITLE = 4535;
constexpr float STRIP_FADE = 0.3f, STRIP_MOVE = 0.4f, STRIP_TIME = 2;

// The text id is TEXT_RESOURCES plus the sub-type, so sub-type 3 reads text 8023. The same number,
// cast to MoneyType, picks the icon.
std::string resourceLine(const ResourceSum& sum) {
    return lang(TEXT_RESOURCES + sum.subType) + ":  <image valign=center width=36 height=36 src=" +
           PathUtil::getMoneyIcon(static_cast<MoneyType>(sum.subType)) + "></image> " +
           ColorUtil::getColorTxt(Common::getMoneyUnit(static_cast<double>(sum.num)), "#e8d68c");
}

// Takes a copy that it may erase from. The filler in TipsAttrUpView dereferences the config row
// unchecked, so gains without a row have to drop out here first.
std::vector<pt_attr> knownAttributes(std::vector<pt_attr> gains) {
    std::erase_if(gains, [](const pt_attr& gain) {
        if (kingData().getAttrCfgData(gain.type)) return false;
        logError("Attribute has no config:" + std::to_string(gain.type));
        return true;
    });
    return gains;
}

}  // namespace

void TipsGiftpackView::active(const std::string& title, int item) {
    for (const Name button : {"btn_ok", "btn_close"}) bindClick(button, &TipsGiftpackView::closeUI);
    setText("lab_title", title);
    showList("pgv1", getGiftOfItem(item).fix_award, [](Cell c, const AwardLine& line) {
        const ItemVo content = createBaseItemVo(line.tid);
        PropItem::create(c.get("img_icon"), content);
        c.setText("rlab_name", content.getUseEffectAndName());
        c.setText("rlab_count", "x" + std::to_string(line.num));
    });
}

void TipsUseAllItemView::active(const std::string& title, const std::vector<ResourceSum>& sums,
                                std::function<void()> callBack) {
    setText("rlab_title", title);
    showList("pgv_1", sums, [](Cell c, const ResourceSum& sum) { c.setText("rlab_item", resourceLine(sum)); });
    bindClick("btn_cancel", &TipsUseAllItemView::closeUI);
    bindClick("btn_ok", [this, callBack = std::move(callBack)] {
        // Closes before calling back, so that a box opened by the callback comes after this
        // closing.
        closeUI();
        if (callBack) callBack();
    });
}

void TipsAttrUpView::active(const std::vector<pt_attr>& gains) {
    showList("lv1", knownAttributes(gains), [](Cell c, const pt_attr& gain) {
        const AttributeRow& row = *kingData().getAttrCfgData(gain.type);
        c.setVisible("img_attrIcon", row.attrIcon != 0);
        if (row.attrIcon) c.setImage("img_attrIcon", "com_attr_icon_" + std::to_string(row.attrIcon) + "_pictxt.png");
        c.setText("lab_name", lang(row.name));
        c.setText("lab_value", lang(Texts::PLUS) + std::to_string(gain.value));
    });
    nx::Widget& strip = get("wt_fram");
    // Actions left from an earlier showing would go on moving the strip away from the start
    // position set below.
    strip.stopAllActions();
    strip.setX(-strip.getWidth());
    strip.setAlpha(0);
    strip.runAction(nx::Sequence(nx::AlphaTo(STRIP_FADE, 1), nx::MoveTo(STRIP_MOVE, {0, strip.getY()})));
    // Counted from the start: fade and move take 0.3 + 0.4 = 0.7 seconds, so the strip stands
    // still for the last 1.3 of the 2.
    after(STRIP_TIME, [this] { closeUI(); });
}

void TipsDockAwardView::active(int tid, int num) {
    setText("lab_title", lang(TEXT_DOCK_TITLE));
    bindClick("btn_close", &TipsDockAwardView::closeUI);
    bindClick("btn_get", &TipsDockAwardView::collect);
    const bool isKnown = tid > 0 && isKnownItem(tid);
    // An unknown item, or a tid of 0 or less, hides the item part only; the title and both buttons
    // are set by then.
    setVisible("wt_item", isKnown);
    if (!isKnown) return;
    const ItemVo item = createBaseItemVo(tid, num);
    PropItem::create(get("img_icon"), item);
    setText("lab_name", item.getUseEffectAndName());
    setText("lab_des", item.getDes());
}

void TipsDockAwardView::collect() {
    // Without a dock no request goes out, yet the box closes all the same.
    if (const CityBuildBaseVo* dock = model<BuildModel>().getBuildVoByBuildType(BUILD_TYPE::Dock))
        ctrl<BuildController>().reqBuildGet(dock->getLandId());
    closeUI();
}

}  // namespace corvanth
