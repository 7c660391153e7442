// One talent: what its next level gives, or which talents open it.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

struct TalentRow;

class KingDefenceView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/kingDefence.ui";
    void active(int page, int talent);
    void deactive() override;

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    void refresh();
    void showNextLevel(const TalentRow& talent);
    void onLevelUp();

    int _page = 1, _talent = 0;
};

}  // namespace corvanth
