// A band in the wild: how strong it is, what it leaves, and the ways to go against it.
#pragma once

#include <memory>

#include "core/mvc/BaseView.h"

namespace corvanth {

struct EliteMonsterInfo;
class MonsterVo;

class MonsterInfoView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/monsterInfo.ui";

    void active(MonsterVo* monster);

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    void onEliteInfo(const EliteMonsterInfo& info);
    void attack();
    void onCollect();
    void searchWeaker();

    std::shared_ptr<MonsterVo> _monster;
};

}  // namespace corvanth
