// Main, daily and story tasks, and the title cards of the chapters.
#pragma once

#include "config/Row.h"

namespace corvanth {

struct MainTaskRow {
    static constexpr std::string_view TABLE = "task_config";
    int key = 0;
    TextWith<1> name;  // with the target
    int icon = 0;
    int type = 0, sort = 0;
    int event = 0, subject = 0, value = 0;  // TaskDefine::FEAT, and its target
    Ref<MainTaskRow> after;                 // it is offered when that one is claimed ...
    int limit = 0;                          // ... and the city has this level
    JumpID jump;
    std::vector<int> parameter;
    int exp = 0, wood = 0, food = 0, stone = 0, iron = 0;
    std::vector<AwardLine> item;
};
BOOST_DESCRIBE_STRUCT(MainTaskRow, (),
                      (name, icon, type, sort, event, subject, value, after, limit, jump, parameter, exp, wood, food,
                       stone, iron, item))

struct DailyTaskRow {
    static constexpr std::string_view TABLE = "daily_task_config";
    int key = 0;
    TextID name, describe;
    int icon = 0, sort = 0;
    int event = 0, subject = 0, num = 0;
    int activity = 0;  // points for each one counted
    JumpID jump;
    std::vector<int> parameter;
};
BOOST_DESCRIBE_STRUCT(DailyTaskRow, (), (name, describe, icon, sort, event, subject, num, activity, jump, parameter))

// A box that opens at so many points of a day.
struct DailyActivityRow {
    static constexpr std::string_view TABLE = "daily_activity_config";
    int key = 0;
    int activity = 0;
    GiftID item;
};
BOOST_DESCRIBE_STRUCT(DailyActivityRow, (), (activity, item))

// A chapter, or one of its tasks.
struct StoryTaskRow {
    static constexpr std::string_view TABLE = "story_task_config";
    int key = 0;
    int chapter = 0, type = 0, sort = 0;
    TextID name, des;
    int event = 0, subject = 0, value = 0;
    int limit = 0;  // the city level that opens a chapter
    JumpID jump;
    std::vector<int> parameter;
    int exp = 0, wood = 0, food = 0, stone = 0, iron = 0;
    std::vector<AwardLine> item;
};
BOOST_DESCRIBE_STRUCT(StoryTaskRow, (),
                      (chapter, type, sort, name, des, event, subject, value, limit, jump, parameter, exp, wood, food,
                       stone, iron, item))

// A title card, by the numbers of its pictures.
struct InsetRow {
    static constexpr std::string_view TABLE = "inset_config";
    static constexpr int TITLE_CARD = 1;
    int key = 0;
    int type = 0;
    int background = 0, pedestal = 0, title = 0, title_name = 0;
    std::vector<int> words;
};
BOOST_DESCRIBE_STRUCT(InsetRow, (), (type, background, pedestal, title, title_name, words))

// What a main or story task gives, in the order in which it is shown.
template <class Row>
std::vector<AwardLine> awardsOfTask(const Row& row) {
    constexpr int KING_EXP = 140401, WOOD = 100101, FOOD = 100201, STONE = 100301, IRON = 100401;
    std::vector<AwardLine> lines{
        {KING_EXP, row.exp}, {WOOD, row.wood}, {FOOD, row.food}, {STONE, row.stone}, {IRON, row.iron}};
    std::erase_if(lines, [](const AwardLine& line) { return line.num <= 0; });
    lines.insert(lines.end(), row.item.begin(), row.item.end());
    return lines;
}

}  // namespace corvanth
