/*
 * Fills the tips for one resource type: active takes the field's name from Gathering and puts it
 * into both the gathering and the capturing line. Gold has a title and a picture of its own; other
 * types share theirs, so only the name differs.
 */
#include "package/wars/mapmenus/view/places/ResCollectTips.h"

#include "config/defines/WorldDefine.h"
#include "package/wars/mapmenus/model/Gathering.h"

namespace corvanth {
namespace {

constexpr int TEXT_TITLE = 10090, TEXT_GOLD_TITLE = 10091, TEXT_GATHER = 10092, TEXT_CAPTURE = 10093;

}  // namespace

void ResCollectTips::bindAllEvents() { bindClick("btn_close", &ResCollectTips::closeUI); }

void ResCollectTips::active(int resourceType) {
    const bool isGold = resourceType == SceneDefine::RESOURCE_TYPE::GOLD;
    const Markup name = Gathering::getFieldName(resourceType);
    setText("lab_title", lang(isGold ? TEXT_GOLD_TITLE : TEXT_TITLE));
    setText("wt_gather/lab_name", lang(TEXT_GATHER, name));
    setText("wt_capture/lab_name", lang(TEXT_CAPTURE, name));
    for (const Name icon : {"wt_gather/img_icon", "wt_capture/img_icon"})
        setImage(icon, isGold ? "res_5.png" : "res_1.png");
}

}  // namespace corvanth
