// Texts, sounds, attribute names, extension packs and the tuning parameters.
#pragma once

#include "config/Param.h"
#include "config/Row.h"

namespace corvanth {

struct LanguageRow {
    static constexpr std::string_view TABLE = "cn_language_config";
    int key = 0;
    std::string language;
};
BOOST_DESCRIBE_STRUCT(LanguageRow, (), (language))

struct AttributeRow {
    static constexpr std::string_view TABLE = "Attribute";
    int key = 0;
    TextID name;
    int isPercent = 0;  // 1: in hundredths of a percent
    int isPlus = 0;     // 1 and 2 put a sign in front
    int isunion = 0;
    int attrIcon = 0;
    int class_ = 0;  // the group; "class" in the file
    int order = 0, show_panel = 0;
};
BOOST_DESCRIBE_STRUCT(AttributeRow, (), (name, isPercent, isPlus, isunion, attrIcon, class_, order, show_panel))

struct AudioRow {
    static constexpr std::string_view TABLE = "audio";
    int key = 0;
    std::vector<std::string> res;  // one of them is picked at each play
    int type = 1;                  // 0 music, 1 effect, 2 voice
    int loop = 0;
    double loopdelay = 0;
    int priority = 0, addable = 0;
};
BOOST_DESCRIBE_STRUCT(AudioRow, (), (res, type, loop, loopdelay, priority, addable))

struct ExtRow {
    static constexpr std::string_view TABLE = "ext_cfg";
    int key = 0;
    std::string name;
    int level = 0, size = 0;
    int auto_ = 0;  // "auto" in the file
};
BOOST_DESCRIBE_STRUCT(ExtRow, (), (name, level, size, auto_))

struct SystemParamRow {
    static constexpr std::string_view TABLE = "system_param";
    int key = 0;
    Param parameter;
    std::string explain;
};
BOOST_DESCRIBE_STRUCT(SystemParamRow, (), (parameter, explain))

}  // namespace corvanth
