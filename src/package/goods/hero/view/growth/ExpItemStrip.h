// The books or scrolls that feed a level, one for a tap and more while held, and the key that spends many at once.
// The screen's layout holds the kit's ExpItems, a button for the one key, and a label "lab13".
#pragma once

#include <functional>
#include <memory>

#include "core/mvc/Cell.h"
#include "package/goods/hero/model/HeroModel.h"

namespace corvanth {

struct BagUpdate;

class ExpItemStrip {
public:
    struct Use {
        const HeroModel::Items* items = nullptr;
        Cell::Name oneKey;
        std::function<UpLevelState()> state;
        std::function<void(int tid)> spend;
    };
    void setUse(Use use) { _use = std::move(use); }
    void show(Cell screen);
    bool isTouchedBy(const BagUpdate& update) const;

    static Markup expText(int tid);  // what one of them gives

private:
    void fill(Cell cell, int tid);
    bool check(int tid) const;  // tells the player what stands in the way

    Use _use;
    // That one finger feeds; others wait until it lifts, which may be after the page has gone.
    std::shared_ptr<int> _heldItem = std::make_shared<int>(0);
};

}  // namespace corvanth
