// The guide's entries, its talks and their speakers.
#pragma once

#include "config/Row.h"

namespace corvanth {

struct GuideStep {
    int subType = 0;  // GuideDefine::SubType
    std::vector<double> params;
    int canBreak = 0;  // 1: its finger goes away when nobody taps it
};
BOOST_DESCRIBE_STRUCT(GuideStep, (), (subType, params, canBreak))

struct GuideRow {
    static constexpr std::string_view TABLE = "guide";
    int key = 0;
    int triggerType = 0;  // GuideDefine::TriggerType
    std::vector<int> triggerParam;
    int lv_limit = 0;  // the city level at which it counts as finished
    int nextStep = 0;
    std::vector<GuideStep> step;
};
BOOST_DESCRIBE_STRUCT(GuideRow, (), (triggerType, triggerParam, lv_limit, nextStep, step))

struct NpcRow {
    static constexpr std::string_view TABLE = "npc";
    int key = 0;
    TextID name;
    int avatar = 0, head = 0;
};
BOOST_DESCRIBE_STRUCT(NpcRow, (), (name, avatar, head))

struct TalkLine {
    Ref<NpcRow> npcId;
    TextID content;
    SoundID soundId;
    int time = 0;
};
BOOST_DESCRIBE_STRUCT(TalkLine, (), (npcId, content, soundId, time))

struct TalkRow {
    static constexpr std::string_view TABLE = "talk";
    int key = 0;
    std::vector<TalkLine> step;
};
BOOST_DESCRIBE_STRUCT(TalkRow, (), (step))

}  // namespace corvanth
