#include "package/people/guild/view/science/GuildScoreTipInfoView.h"

namespace corvanth {

void GuildScoreTipInfoView::active() { bindClick("btn_close", &GuildScoreTipInfoView::closeUI); }

}  // namespace corvanth
