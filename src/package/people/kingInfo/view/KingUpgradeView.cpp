/*
 * Celebrates a rise in level, one level at a time. It is opened with the old level and starts at
 * the next; the button moves on until the monarch's present level has been shown, then presents
 * the gift and closes. Every step fills in the figures and plays the whole entrance again, so the
 * remains of the step before are cleared first.
 */
#include "package/people/kingInfo/view/KingUpgradeView.h"

#include "config/ConfigManager.h"
#include "config/Effects.h"
#include "config/Sounds.h"
#include "config/rows/KingRows.h"
#include "core/GameMode.h"
#include "core/managers/Audio.h"
#include "core/utils/PathUtil.h"
#include "core/utils/UIUtil.h"
#include "package/common/global/model/KingData.h"
#include "package/common/items/model/vo/ItemVo.h"
#include "package/common/items/widgets/Rewards.h"
#include "package/common/tips/TipsController.h"
#include "platform/scene/Actions.h"

namespace corvanth {
namespace {

constexpr int TEXT_POWER = 8223, TEXT_POINTS = 8224;

const KingLevelRow& rowOf(int level) { return Game->Config.getConfig<KingLevelRow>(level); }
const std::vector<AwardLine>& giftOf(int level) {
    return Game->Config.getConfig<GiftRow>(rowOf(level).gift_id).fix_award;
}

void showRise(Cell row, int text, int before, int after) {
    row.setText("lab2", lang(text));
    row.setText("lab_pre", before);
    row.setText("lab_after", after);
}

}  // namespace

void KingUpgradeView::bindAllEvents() { bindClick("btn_ok", &KingUpgradeView::onOk); }

void KingUpgradeView::active(int previousLevel) {
    // A rise from 4 to 7 shows 5 first, then 6 and 7 through onOk().
    _level = previousLevel + 1;
    showLevel();
}

void KingUpgradeView::deactive() { Game->UIUtil.removeEffect(&get("wt_level"), Effects::MONARCH_HALO); }

void KingUpgradeView::showLevel() {
    Game->Audio.play(Sounds::MONARCH_RISES);
    // The row of the level before is needed for comparison, so both levels must exist in the
    // configuration.
    const KingLevelRow &before = rowOf(_level - 1), &now = rowOf(_level);
    setText("blab_level", _level);
    showRise(cell("wt_skill"), TEXT_POINTS, before.talent_point, now.talent_point);
    showRise(cell("wt_fight"), TEXT_POWER, before.fight, now.fight);
    showRewards(*this, "lv_reward", giftOf(_level));
    setImage("img_avatar", PathUtil::getAvatarPath(kingData().avatar));
    playEntrance();
}

void KingUpgradeView::playEntrance() {
    clearAllTimer();
    // Called here only to remove the halo of the level shown before. Together with clearing the
    // timers above, it keeps a quick click from mixing the effects of two levels.
    deactive();
    nx::Widget& panel = get("wt_content");
    panel.stopAllActions();
    panel.setScale(0.1f);
    panel.runAction(nx::Sequence(nx::ScaleTo(0.2f, 1.2f), nx::ScaleTo(0.08f, 1)));

    popIn("wt_avatar", 0.1f, 0.33f, 0.08f);
    // The level badge appears at 0.8 seconds at double size and shrinks until 0.9. The stamp and
    // its sound below start at the same 0.8 seconds, and the halo follows at 1, once the badge has
    // its final size. Changing one of these times means changing the others.
    popIn("wt_level", 2, 0.8f, 0.1f);
    popIn("blab_level", 2, 1, 0.1f);
    popIn("wt_skill", 1, 1, 0);
    popIn("wt_fight", 1, 1, 0);
    after(0.8f, [this] {
        Game->Audio.play(Sounds::LEVEL_UP);
        Game->UIUtil.addEffectRo(&get("wt_level"), Effects::STAMP, {.playOnce = true, .removeAtEnd = true});
    });
    after(1, [this] {
        Game->UIUtil.addEffectRo(&get("wt_level"), Effects::MONARCH_HALO, {.offsetX = 70, .offsetY = 0, .scale = 0.6f});
    });
    // The shake moves by 10, -20 and 10, which adds up to 0, so the background ends where it
    // began.
    after(1.1f, [this] {
        get("img_bg").runAction(
            nx::Sequence(nx::MoveBy(0.03f, {0, 10}), nx::MoveBy(0.06f, {0, -20}), nx::MoveBy(0.03f, {0, 10})));
    });
}

// Clear rather than hidden until then, so that it keeps its place.
void KingUpgradeView::popIn(Name name, float from, float delay, float seconds) {
    nx::Widget& widget = get(name);
    // Actions from the previous level are stopped before alpha and scale are reset, as they would
    // otherwise go on changing both.
    widget.stopAllActions();
    widget.setAlpha(0);
    widget.setScale(from);
    // The widget waits unseen, becomes opaque at once and only then scales to 1. With 0 seconds,
    // as for the two rows of figures, it simply appears.
    widget.runAction(nx::Sequence(nx::DelayTime(delay), nx::AlphaTo(0, 1), nx::ScaleTo(seconds, 1)));
}

void KingUpgradeView::onOk() {
    // The present level is read at each click, so levels gained while the view is open are shown
    // too.
    if (_level < kingData().level) {
        ++_level;
        return showLevel();
    }
    ctrl<TipsController>().openGetItemFlyBagPopTips(toItemGains(giftOf(_level)));
    closeUI();
}

}  // namespace corvanth
