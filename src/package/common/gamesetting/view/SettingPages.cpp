/*
 * Shows the settings as rows of switches and volume sliders and passes their changes to
 * GameSettingController. Rows take their starting state from GameSettingModel, and a switch reads
 * it again after a click. A slider has two paths: while it moves the sound just follows, and the
 * value is stored when the touch ends or a button is pressed.
 */
#include "package/common/gamesetting/view/SettingPages.h"

#include <algorithm>

#include "config/Lang.h"
#include "package/common/gamesetting/GameSettingController.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

constexpr int TEXT_MUSIC = 78002, TEXT_EFFECTS = 78003;
constexpr int TEXT_MUSIC_VOLUME = 78005, TEXT_EFFECT_VOLUME = 78006;
constexpr int TEXT_FIELD_REPORT = 78011, TEXT_SPY_REPORT = 78012, TEXT_CITY_REPORT = 78013;
constexpr int TEXT_FAST_SPEEDUP = 10345;
constexpr int VOLUME_STEP = 10;

void showSwitch(Cell row, int id, int text) {
    // Copies row and id, since the click handler runs after showSwitch has returned.
    const auto showState = [row, id] {
        row.setImage("img_btn",
                     model<GameSettingModel>().isOn(id) ? "setting_icon_open.png" : "setting_icon_close.png");
    };
    row.setText("lab_name", lang(text));
    row.bindClick("img_btn", [id, showState] {
        // The model is asked at the click, so the new value is the opposite of the present one,
        // not of the one first shown.
        ctrl<GameSettingController>().reqGameSetting(id, model<GameSettingModel>().isOn(id) ? SET::OFF : SET::ON);
        showState();
    });
    showState();
}

}  // namespace

void GameSettingAudioView::active() {
    setTitle("com_titlename_setting2_pictxt.png");
    showSwitch(cell("wt_music"), SET::AUDIO_MUSIC_SWITCH, TEXT_MUSIC);
    showSwitch(cell("wt_effects"), SET::AUDIO_EFFECT_SWITCH, TEXT_EFFECTS);
    showVolume(cell("wt_musicVolume"), SET::AUDIO_MUSIC_VOLUME, TEXT_MUSIC_VOLUME);
    showVolume(cell("wt_effectVolume"), SET::AUDIO_EFFECT_VOLUME, TEXT_EFFECT_VOLUME);
}

void GameSettingAudioView::showVolume(Cell row, int id, int text) {
    nx::Slider* slider = &row.get<nx::Slider>("Slider_num");
    // A step of 0 stores the slider as it stands. Other steps stop at the ends: at 5, a step of
    // -10 gives 0.
    const auto keep = [slider, id](int step) {
        slider->setValue(std::clamp(slider->getValue() + step, 0, SET::FULL_VOLUME));
        ctrl<GameSettingController>().reqGameSetting(id, slider->getValue());
    };
    const auto follow = [slider, id] { ctrl<GameSettingController>().applyToAudio(id, slider->getValue()); };
    row.setText("lab_name", lang(text));
    slider->setMaximum(SET::FULL_VOLUME);
    slider->setValue(model<GameSettingModel>().getVolume(id));
    // Called once by hand, as the event is bound afterwards.
    follow();
    bindEvent(slider, &nx::Slider::ValueChanged, follow);
    bindEvent(slider, &nx::Widget::TouchEnded, [keep] { keep(0); });
    // A finger may also leave the slider during a drag, and that value has to be stored too.
    bindEvent(slider, &nx::Widget::TouchLeaved, [keep] { keep(0); });
    row.bindClick("btn_add", [keep] { keep(VOLUME_STEP); });
    row.bindClick("btn_del", [keep] { keep(-VOLUME_STEP); });
}

void GameSettingSystemView::active() {
    setTitle("com_titlename_setting1_pictxt.png");
    showSwitch(cell("wt_fieldReport"), SET::FIGHT_REPORT_TIPS1, TEXT_FIELD_REPORT);
    showSwitch(cell("wt_spyReport"), SET::FIGHT_REPORT_TIPS2, TEXT_SPY_REPORT);
    showSwitch(cell("wt_cityReport"), SET::FIGHT_REPORT_TIPS3, TEXT_CITY_REPORT);
    showSwitch(cell("wt_fastSpeedup"), SET::FAST_SPEEDUP, TEXT_FAST_SPEEDUP);
}

}  // namespace corvanth
