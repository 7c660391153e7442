/*
 * Follows the player's troop on a resource field and counts what it has gathered and what is left.
 * The field is shared with the rest of the map, so its speed decides the start: if it is known the
 * counting begins at once, else the figures stay blank until the grid's answer arrives. Every
 * answer restarts the count from the server's time. The view closes when the march is gone or no
 * longer stands at its target, except while it catches up after a lost connection.
 */
#include "package/wars/mapmenus/view/places/CollectInfoView.h"

#include <algorithm>
#include <cmath>
#include "core/utils/FitList.h"

#include "config/Texts.h"
#include "core/events/BagEvents.h"
#include "core/events/WorldEvents.h"
#include "core/utils/PathUtil.h"
#include "core/utils/TimeUtil.h"
#include "package/common/global/model/GameData.h"
#include "package/goods/buff/model/BuffModel.h"
#include "package/land/scene/SceneController.h"
#include "package/land/world/model/GridInfo.h"
#include "package/land/world/model/vo/MarchVo.h"
#include "package/land/world/model/vo/ResourceVo.h"
#include "package/wars/mapmenus/PopupController.h"
#include "package/wars/mapmenus/model/Gathering.h"
#include "package/wars/mapmenus/widgets/MapTexts.h"
#include "package/wars/mapmenus/widgets/TroopWidgets.h"

namespace corvanth {
namespace {

constexpr int TEXT_NO_BUFF_FOR_GOLD = 10102;
constexpr int HOUR = 3600;
constexpr float ANSWER_SECONDS = 10;  // at most

}  // namespace

void CollectInfoView::bindAllEvents() {
    bindClick("btn_close", &CollectInfoView::closeUI);
    bindClick("btn_buff", [] { ctrl<PopupController>().showUseBuff(BuffDefine::CollectSpeedup); });
}

void CollectInfoView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdateMarchInfoInView, &CollectInfoView::onMarchChange);
    addGlobalEventHandler(Event::BUFF_DATA_UPDATE, &CollectInfoView::showBuff);
    addGlobalEventHandler(Event::UpdateGridInfo, &CollectInfoView::onGridInfo);
}

void CollectInfoView::active(ResourceVo* field) {
    const MarchVo* march = model<SceneModel>().getSelfMarchInfoByTargetId2(field->getId());
    if (!march || march->getTroopList().empty()) return closeUI();  // it has just left
    // A share is kept, so the field lives as long as the view needs it, even if the map drops it.
    _field = shareOf(*field);
    _isCatchingUp = false;
    setImage("img_resource", PathUtil::getPngPath("resIcon/100" + std::to_string(field->getSubType())));
    setText("lab_name", Gathering::getFieldName(field->getSubType()) + lang(Texts::AT_LEVEL, field->getLv()));
    setText("lab_where", lang(MapTexts::COORDINATES) + MapTexts::tile(field->getPosition()));
    const TroopVo& troop = march->getTroopList().front();
    showTroopSection(cell("wt_troop"), troop, march->getName(), troop.getWoundedNum() > 0);
    fitListHeight(*this, "lv_troop", 200, 470);
    showBuff();
    setText("lab_baseRate", lang(Texts::PER_HOUR, Gathering::getBaseRate(field->getSubType())));
    for (const Name figure : {"lab_bonusRate", "lab_gathered", "lab_left"}) setText(figure, "");
    // The field's menu sets the speed to 0 before it asks the server, so 0 here means that the
    // answer is still to come.
    if (field->getSpeed() > 0) startCounting();
}

void CollectInfoView::catchUp() {
    // Has to be set before the request: while it is true, a missing march doesn't close the view.
    // The answer or the time limit ends it, whichever is first.
    _isCatchingUp = true;
    ctrl<SceneController>().reqGetGridInfoById(_field->getId());
    after(ANSWER_SECONDS, [this] { endCatchingUp(); });  // a field that was emptied meanwhile has none
}

void CollectInfoView::endCatchingUp() {
    // The exchange clears the flag and tells whether it was set, so the later of answer and time
    // limit does nothing. The march is then checked again, this time without patience.
    if (std::exchange(_isCatchingUp, false)) onMarchChange();
}

// The menu has asked, and may have closed before the answer came.
void CollectInfoView::onGridInfo(const GridInfo& info) {
    if (info.id != _field->getId()) return;
    _field->updateGridInfo(info);
    startCounting();
    endCatchingUp();
}

void CollectInfoView::startCounting() {
    const int base = Gathering::getBaseRate(_field->getSubType());
    // Speed is turned into an hourly rate, as a double to keep fractions. A speed of twice the
    // ratio gives 7200 an hour; over a base of 6000 the label shows 1200 as the bonus.
    const double rate = static_cast<double>(_field->getSpeed()) * HOUR / SceneDefine::COLLECT_BASE_RATIO;
    setText("lab_bonusRate", "+" + lang(Texts::PER_HOUR, MapTexts::twoDecimals(std::abs(rate - base))));

    _useTime = static_cast<double>(gameData().getServerTime() - _field->getStartTime());
    killTimer(_counter);
    _counter = setTimer(0, [this](float seconds) { countUp(seconds); });
    countUp(0);
}

void CollectInfoView::showBuff() {
    const bool isGold = _field->getSubType() == SceneDefine::RESOURCE_TYPE::GOLD;
    const BuffVo* buff = model<BuffModel>().getBuffByFid(BuffDefine::CollectSpeedup);
    setVisible("btn_buff", !isGold);
    // Zero time stands for no buff; the countdown overwrites it when one is running.
    setText("lab_buff", isGold ? lang(TEXT_NO_BUFF_FOR_GOLD) : TimeUtil::getHMSByTime(0));
    if (buff && !isGold) countdown("lab_buff", buff->getEndTime());
}

void CollectInfoView::countUp(float seconds) {
    _useTime += seconds;
    const std::int64_t amount = _field->getCurResWeight();
    // The estimate may run past the end of the field, so it is capped: with 1000 there and 1200
    // reckoned, it shows 1000 gathered and 0 left.
    const std::int64_t gathered = std::min(amount, Gathering::getGathered(_useTime, _field->getSpeed()));
    setText("lab_gathered", gathered);
    setText("lab_left", amount - gathered);
}

// After a lost connection the marches come anew, and for a moment there are none.
void CollectInfoView::onMarchChange() {
    const MarchVo* march = model<SceneModel>().getSelfMarchInfoByTargetId2(_field->getId());
    // A march that is found must have arrived; one that is missing is forgiven only during the
    // catching up.
    if (march ? !march->isArrive() : !_isCatchingUp) closeUI();
}

}  // namespace corvanth
