// Base of the pages of the hero's detail screen.
#pragma once

#include "core/events/HeroEvents.h"
#include "core/mvc/BaseView.h"
#include "package/goods/hero/model/HeroModel.h"

namespace corvanth {

class HeroPageView : public BaseView {
public:
    void active(int hero) { changeHero(hero); }
    // Serves both the first opening and later browsing. The id is stored before the refresh,
    // because pages draw from hero().
    void changeHero(int hero) {
        _heroID = hero;
        refresh();
    }

protected:
    void addAllGlobalEventHandler() override { addGlobalEventHandler(Event::UpdateHeroInfo, &HeroPageView::refresh); }
    virtual void refresh() = 0;
    int heroID() const { return _heroID; }
    // Looked up afresh at each call, so the page holds no reference between updates.
    const HeroVo& hero() const { return model<HeroModel>().getHero(_heroID); }

private:
    int _heroID = 0;
};

}  // namespace corvanth
