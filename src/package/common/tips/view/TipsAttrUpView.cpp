/*
 * Lists the attributes that rose in a strip that slides in and closes itself. Gains without a
 * config row are dropped and logged first, which the code filling the cells relies on.
 */
#include "package/common/tips/view/TipsAttrUpView.h"

#include "config/Texts.h"
#include "config/rows/TextRows.h"
#include "core/utils/LogUtil.h"
#include "package/common/global/model/KingData.h"
#include "package/common/tips/view/SlideIn.h"

namespace corvanth {
namespace {

constexpr float STRIP_TIME = 2;

std::vector<pt_attr> knownAttributes(std::vector<pt_attr> gains) {
    std::erase_if(gains, [](const pt_attr& gain) {
        if (kingData().getAttrCfgData(gain.type)) return false;
        logError("Attribute has no config:" + std::to_string(gain.type));
        return true;
    });
    return gains;
}

}  // namespace

void TipsAttrUpView::active(const std::vector<pt_attr>& gains) {
    showList("lv1", knownAttributes(gains), [](Cell c, const pt_attr& gain) {
        // The pointer can be followed without a check because knownAttributes has removed each
        // type that has no row.
        const AttributeRow& row = *kingData().getAttrCfgData(gain.type);
        c.setVisible("img_attrIcon", row.attrIcon != 0);
        if (row.attrIcon) c.setImage("img_attrIcon", "com_attr_icon_" + std::to_string(row.attrIcon) + "_pictxt.png");
        c.setText("lab_name", lang(row.name));
        c.setText("lab_value", lang(Texts::PLUS) + std::to_string(gain.value));
    });
    slideInBanner(get("wt_fram"));
    // Counted from the opening, so the 0.3 s wait and the 0.4 s slide are part of it and the strip
    // rests for about 1.3 s.
    after(STRIP_TIME, [this] { closeUI(); });
}

}  // namespace corvanth
