/*
 * Compares a piece before and after its breakthrough and then plays the reveal. active fills in
 * the texts and tiles first, and playSequence then makes the listed widgets clear and fades them
 * in by a timetable, with effects started on a second one. The two tables share one time origin,
 * the call of playSequence, so a delay changed in one usually needs its partner in the other
 * changed too.
 */
#include "package/goods/kingequip/view/KingEquipBreakView.h"

#include <algorithm>

#include "config/Effects.h"
#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/utils/Common.h"
#include "core/utils/UIUtil.h"
#include "package/common/global/model/KingData.h"
#include "package/common/items/model/PropsDefine.h"
#include "package/goods/kingequip/view/EquipWidgets.h"
#include "platform/scene/Actions.h"

namespace corvanth {
namespace {

constexpr int TEXT_TIER = 509397, TEXT_BROKEN_THROUGH = 509398;
// Indexed by quality minus 1, so quality 3 reads the third entry, blue. The quality must lie
// between 1 and 6.
constexpr int COLOR_NAMES[] = {Texts::WHITE, Texts::GREEN, Texts::BLUE, Texts::PURPLE, Texts::ORANGE, Texts::RED};
constexpr float FADE_TIME = 0.3f;

// The effects lie on the spots around what fades in, or they would be as clear as that.
struct Burst {
    float delay;
    std::string_view spot;
    int effect;
    float scale;
};
// Effects start with or ahead of what they announce: the arrow's bursts come at 0.6 and its
// picture at 0.7, the right burst at 0.8 and the right tile at 1.2.
constexpr Burst BURSTS[] = {{0, "wt_titleSpot", Effects::FLASH, 1},
                            {0, "wt_titleSpot", Effects::EQUIP_TITLE_SPARKS, 1},
                            {0.4f, "wt_leftSpot", Effects::EQUIP_BEFORE, 1.4f},
                            {0.6f, "wt_arrowSpot", Effects::EQUIP_ARROW, 1.5f},
                            {0.6f, "wt_arrowSpot", Effects::EQUIP_ARROW_SPARKS, 1},
                            {0.8f, "wt_rightSpot", Effects::EQUIP_NOW, 1.4f},
                            {0.9f, "wt_rightSpot", Effects::EQUIP_RING, 1}};
// A container has to begin before its children, which can't be clearer to see than it is. wt_fight
// fades in from 1.2 to 1.5, and its labels and arrow start at 1.3, 1.4 and 1.5. The last entries
// start at 2 and are complete at 2.3.
constexpr std::pair<float, std::string_view> FADES[] = {{0.4f, "wt_left"},
                                                        {0.6f, "img_title"},
                                                        {0.6f, "rlab_title"},
                                                        {0.7f, "img_arrow"},
                                                        {1.2f, "wt_right"},
                                                        {1.2f, "wt_fight"},
                                                        {1.3f, "wt_fight/lab_now"},
                                                        {1.4f, "wt_fight/img_rise"},
                                                        {1.5f, "wt_fight/lab_next"},
                                                        {1.7f, "wt_limit"},
                                                        {1.8f, "wt_limit/lab_now"},
                                                        {1.8f, "wt_limit/img_rise"},
                                                        {1.9f, "wt_limit/lab_next"},
                                                        {2, "wt_tip"},
                                                        {2, "btn_ok"}};

}  // namespace

void KingEquipBreakView::active(const KingEquipVo& before, const KingEquipVo& now) {
    bindClick("btn_ok", &KingEquipBreakView::closeUI);
    const Markup tier = lang(TEXT_TIER, lang(COLOR_NAMES[now.getColor() - 1]), Common::getChineseNum(now.getStar()));
    setText("rlab_title", lang(TEXT_BROKEN_THROUGH, ColorUtil::getColorTxt(tier, colorOf(now.getColor()))));
    showEquipTile(cell("wt_left"), before);
    showEquipTile(cell("wt_right"), now);
    setText("wt_fight/lab_now", before.fight);
    setText("wt_fight/lab_next", now.fight);
    setText("wt_limit/lab_now", before.getMaxLevel());
    setText("wt_limit/lab_next", now.getMaxLevel());

    // Finds the first random attribute whose key the piece lacked before. One that merely grew in
    // value doesn't count, and if several are new, only the first is shown.
    const auto fresh =
        std::ranges::find_if(now.randAttr, [&](const EquipAttr& one) { return !before.findRandAttr(one.key); });
    // The sequence changes alpha and not visibility, so a tip hidden here stays hidden although it
    // has an entry in FADES.
    setVisible("wt_tip", fresh != now.randAttr.end());
    if (fresh != now.randAttr.end())
        setText("lab_tip", kingData().getAttrName(fresh->key) + "+" + toValueString(fresh->value, fresh->valueType),
                qualityLook(fresh->color).text);
    playSequence();
}

void KingEquipBreakView::playSequence() {
    for (const auto& [delay, name] : FADES) {
        nx::Widget& widget = get(name);
        // Ends a fade still running from an earlier call, which would otherwise work on the same
        // alpha as the new one.
        widget.stopAllActions();
        // Clears the widget at once, because the delay comes first and it would otherwise stand in
        // full view until its turn.
        widget.setAlpha(0);
        widget.runAction(nx::Sequence(nx::DelayTime(delay), nx::AlphaTo(FADE_TIME, 1)));
    }
    for (const Burst& burst : BURSTS)
        after(burst.delay, [this, burst] { playEffect(burst.spot, burst.effect, burst.scale); });
    // The second streak is chained to the end of the first and has no time of its own, so a longer
    // or shorter effect moves it against the fade of wt_limit at 1.7.
    after(1, [this] {
        playEffect("wt_fightSpot", Effects::STREAK, 1,
                   opening().guard([this] { playEffect("wt_limitSpot", Effects::STREAK, 1); }));
    });
}

void KingEquipBreakView::playEffect(Name on, int effect, float scale, std::function<void()> ended) {
    // Each effect plays once and is then removed, so repeated showings don't pile up on the spot.
    Game->UIUtil.addEffect(&get(on), effect,
                           {.playOnce = true, .removeAtEnd = true, .scale = scale, .ended = std::move(ended)});
}

}  // namespace corvanth
