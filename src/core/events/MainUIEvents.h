// Global events about the main screen, with what each carries.
#pragma once

#include <string>
#include <vector>

#include "core/base/EventDispatcher.h"

namespace corvanth {

struct MoneyAward;

struct RunningMsg {
    int langID = 0, msgType = 0;  // ChatDefine::NoticeKind
    std::vector<std::string> params = {};
    std::string strMsg = {};  // in place of the text of that id
};

namespace Event {

inline constexpr EventName<RunningMsg> AddRunningMsg{"AddRunningMsg"};
inline constexpr EventName<bool> MainUI_OutHide{"MainUI_OutHide"};        // slid out
inline constexpr EventName<bool> Top_UI_Visible{"Top_UI_Visible"};        // visible
inline constexpr EventName<bool> Money_Bar_Visible{"Money_Bar_Visible"};  // visible
inline constexpr EventName<MoneyAward> GET_MONEY_AWARD_SHOW{"GET_MONEY_AWARD_SHOW"};
inline constexpr EventName<int> Update_MainUI_Activity{"Update_MainUI_Activity"};  // button type
inline constexpr EventName<int> Delete_MainUI_Activity{"Delete_MainUI_Activity"};  // button type
inline constexpr EventName<> MainUI_Activity_Update_Red{"MainUI_Activity_Update_Red"};

}  // namespace Event
}  // namespace corvanth
