/*
 * Leads through the lines of one configured talk. active picks the row and shows its first line;
 * each tap comes to showNextLine, which shows one more line with its speaker or, after the last,
 * closes the view and calls back.
 */
#include "package/top/guide/view/GuideTalkView.h"

#include <utility>

#include "config/ConfigManager.h"
#include "config/rows/GuideRows.h"
#include "core/GameMode.h"
#include "core/managers/Audio.h"
#include "core/utils/PathUtil.h"
#include "platform/scene/Actions.h"

namespace corvanth {
namespace {

constexpr float FADE_TIME = 0.5f;

}

void GuideTalkView::bindAllEvents() { bindClick("wt_comtainer", &GuideTalkView::showNextLine); }

void GuideTalkView::initUI() { setImage("img_talkbg", PathUtil::getPngPath("guide_talk_bg")); }

void GuideTalkView::active(int talk, std::function<void()> finished) {
    _talk = &Game->Config.getConfig<TalkRow>(talk);
    _finished = std::move(finished);
    _linesShown = 0;
    showNextLine();
}

void GuideTalkView::showNextLine() {
    // Lines shown so far, and so also the index of the next. With three lines the third tap finds
    // 3 == 3 and ends the talk; a talk without lines ends within active.
    if (_linesShown == _talk->step.size()) {
        const auto finished = std::exchange(_finished, {});
        closeUI();
        if (finished) finished();
        return;
    }
    const TalkLine& line = _talk->step[_linesShown++];
    showSpeaker(line.npcId);
    setText("rlab_content", lang(line.content));
    if (line.soundId) Game->Audio.play(line.soundId);
}

void GuideTalkView::showSpeaker(int npc) {
    const NpcRow& speaker = Game->Config.getConfig<NpcRow>(npc);
    setText("lab_name", speaker.name ? lang(speaker.name) : Markup());
    setVisible("img_name", speaker.name);
    setImage("img_npc", PathUtil::getAvatarPath(speaker.avatar));
    nx::Widget& portrait = get("img_npc");
    // A quick tap may come during the last fade, and two fades would pull at the same alpha.
    portrait.stopAllActions();
    portrait.setAlpha(0);
    portrait.runAction(nx::AlphaTo(FADE_TIME, 1));
}

}  // namespace corvanth
