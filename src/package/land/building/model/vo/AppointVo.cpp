/*
 * Keeps one hero id per post and answers who holds which. Callers count posts from 1, the array
 * from 0, and an id of 0 marks an empty post.
 */
#include "package/land/building/model/vo/AppointVo.h"

#include "package/goods/hero/model/HeroModel.h"
#include "protocol/ProtocolType.h"

namespace corvanth {
namespace {

bool isPost(int post) { return post >= 1 && post <= HeroDefine::POSTS; }

}  // namespace

void AppointVo::parseServerData(const pt_appoint_data& entry) {
    // A place outside the range is skipped, since it would write beyond the array.
    for (const pt_appoint_hero_data& post : entry.hero_list)
        if (isPost(post.place)) _heroes[post.place - 1] = post.hero_id;
}

int AppointVo::getHeroIdByPosIndex(int post) const { return isPost(post) ? _heroes[post - 1] : 0; }

const HeroVo* AppointVo::getHeroVoByPosIndex(int post) const {
    const int hero = getHeroIdByPosIndex(post);
    return hero ? &model<HeroModel>().getHero(hero) : nullptr;
}

// Without the test for 0, an empty post would count as a match.
bool AppointVo::getIsHaveThisHeroId(int hero) const { return hero != 0 && std::ranges::count(_heroes, hero) > 0; }

std::vector<int> AppointVo::getAppointHeroList() const {
    std::vector<int> heroes(_heroes.begin(), _heroes.end());
    std::erase(heroes, 0);
    return heroes;
}

}  // namespace corvanth
