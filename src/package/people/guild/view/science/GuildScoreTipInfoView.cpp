#include "package/people/guild/view/science/GuildScoreTipInfoView.h"

#include "core/mvc/FixedTexts.h"

namespace corvanth {

void GuildScoreTipInfoView::active() {
    setTexts(cell("wt_exp"), {{"lab_what", 27071}, {"lab_des", 27084}});
    setTexts(cell("wt_score"), {{"lab_what", 27072}, {"lab_des", 27085}});
    setTexts(cell("wt_funds"), {{"lab_what", 27073}, {"lab_des", 27086}});
    bindClick("btn_close", &GuildScoreTipInfoView::closeUI);
}

}  // namespace corvanth
