// A new name for the monarch, for an item or for coins.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

struct NameCheck;

class KingRenameView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/kingRename.ui";
    void active();

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    void onTextChanged();
    void checkName(const std::string& name);
    void onNameChecked(const NameCheck& check);
    void allow(bool canChange);
    void showMark(bool isAccepted);
    void showFlag();
    void reqRename();
    void onResult(int result);

    bool _canChange = false;
    unsigned _checkNameTimer = 0;
};

}  // namespace corvanth
