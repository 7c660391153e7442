// The skills that no hero has learned yet and the fragments of further ones: to look through, split, or teach.
#pragma once

#include <vector>

#include "core/viewmaster/FullScreenViewMaster.h"
#include "package/goods/hero/HeroController.h"

namespace corvanth {

class HeroSkillStoreView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/heroSkillStore.ui";

    void active(const SkillStoreOpening& opening);
    void deactive() override;

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    struct Entry {
        int skill = 0;
        int fragment = 0;  // the item; 0 for a whole skill
        bool operator==(const Entry&) const = default;
    };

    bool isLearning() const { return _opening.heroId != 0; }
    void buildPage();
    void fillEntry(Cell cell, Entry entry);
    void select(Entry entry);
    void showDetail();
    void showTabTags();
    void onFragments(const BagUpdate& update);
    void split();
    void study();

    SkillStoreOpening _opening;
    int _type = 0;  // of the page
    Entry _selected;
};

}  // namespace corvanth
