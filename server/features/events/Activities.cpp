/*
 * Gives a player one activity for every row of the table and passes on to them what happens in the
 * game. Counted deeds, payments and loot reach the listed ones, a new day reaches all. What the
 * client was last told is remembered in _told: tellAll() fills it, and tellChanges() compares
 * against it and sends the lines that differ or are gone.
 */
#include "server/features/events/Activities.h"

#include "server/Content.h"
#include "server/Saving.h"
#include "server/features/events/Cards.h"
#include "server/features/events/Contest.h"
#include "server/features/events/Exchange.h"
#include "server/features/events/FirstPay.h"
#include "server/features/events/Mission.h"
#include "server/features/events/Pass.h"
#include "server/features/events/Rescue.h"
#include "server/features/events/TargetList.h"

namespace corvanth {

using namespace ActivityDefine;

// Makes those that are not listed too, so that loading finds an object for every row and a later
// listing needs no new one.
Activities::Activities(Player& player) : _player(player) {
    for (const ActivityRow& row : content(player.world).getConfig<ActivityRow>()) _all[row.key] = begin(row);
}

std::unique_ptr<Activity> Activities::begin(const ActivityRow& row) const {
    // The page decides the class; a page without rules of its own gets the plain Activity.
    // onNewDay() comes here as well to start one over.
    switch (row.panel) {
        case Page_Template3:
            return std::make_unique<TargetList>(_player, row);
        case Page_Template4:
            return std::make_unique<Cards>(_player, row);
        case Page_Template5:
            return std::make_unique<Fund>(_player, row);
        case Page_Template6:
            return std::make_unique<ContestPage>(_player, row);
        case Page_Template7:
            return std::make_unique<FirstPay>(_player, row);
        case Page_ManyDayMission:
            return std::make_unique<Mission>(_player, row);
        case ActivityHeroRiseTemp:
            return std::make_unique<Pass>(_player, row);
        case ActivityExchangePresent:
            return std::make_unique<Exchange>(_player, row);
        case Page_Joe:
        case Page_LittleJoe:
            return std::make_unique<Rescue>(_player, row);
        default:
            return std::make_unique<Activity>(_player, row);
    }
}

void Activities::All::write(SaveWriter& out) const {
    // Ids and activities alternate in one flat list, hence twice the size; read() halves it again.
    out.list(2 * size());
    for (const auto& [id, activity] : *this) {
        out.number(id);
        activity->save(out);
    }
}

void Activities::All::read(SaveReader& in) {
    // Loads into the activities the constructor made. One that the save does not mention keeps its
    // fresh state.
    for (std::size_t left = in.list() / 2; left; --left) {
        const auto activity = find(static_cast<int>(in.number()));
        if (activity == end())
            in.skip();
        else
            in.tryTo([&] { activity->second->load(in); });
    }
}

void Activities::onCounted(const Deed::Counted& deed) {
    for (const auto& [id, activity] : _all)
        if (activity->isListed()) activity->onCounted(deed);
    tellChanges();
}

// Sends nothing itself, unlike its neighbours; if a line changes here, the next tellChanges()
// finds it.
void Activities::onLooted(const Deed::MonsterLooted& hunt) const {
    for (const auto& [id, activity] : _all)
        if (activity->isListed()) activity->onLooted(hunt);
}

void Activities::onRecharged(const Deed::Recharged& deed) {
    for (const auto& [id, activity] : _all)
        if (activity->isListed()) activity->onRecharged(deed);
    tellChanges();
}

void Activities::onNewDay() {
    for (auto& [id, activity] : _all) {
        if (!activity->isDueAnew()) {
            activity->onNewDay();
            continue;
        }
        // What he earned but did not claim is mailed first, because the next line replaces the
        // activity and its record with it.
        mailAwards(_player, activity->row(), activity->unclaimed());
        // The new one is complete before the assignment destroys the old, whose row is still being
        // read.
        activity = begin(activity->row());
        activity->tell();
    }
    tellChanges();
}

void Activities::tellAll() {
    SC_ACTIVITY_YUNYING_LIST all;
    // Starts the memory afresh, so that it holds just what this list tells, each line noted in the
    // same message that tellChanges() compares.
    _told.clear();
    for (const auto& [id, activity] : _all)
        if (activity->isListed())
            _told[id].note(SC_ACTIVITY_YUNYING_UPDATE{{all.list.emplace_back(activity->describe())}});
    _player.send(all);
    // The game asks for a mission only once, and may have missed updates while its line was down.
    for (const auto& [id, activity] : _all)
        if (activity->isListed() && activity->row().panel == Page_ManyDayMission) activity->tell();
}

void Activities::tellChanges() {
    // Before tellAll() has filled it there is nothing to compare with, and the full list will
    // carry the changes anyway.
    if (!_player.isOnline() || _told.empty()) return;
    SC_ACTIVITY_YUNYING_UPDATE changed;
    SC_ACTIVITY_YUNYING_DELETE gone;
    for (const auto& [id, activity] : _all) {
        if (!activity->isListed()) {
            // Erasing succeeds just once, so the client is told a single time that an activity is
            // gone, and not at all if it never heard of it.
            if (_told.erase(id)) gone.list.push_back({id, activity->row().type});
            continue;
        }
        const pt_yunying_info line = activity->describe();
        // One listed since the last time gets an empty entry here and is compared against that.
        if (_told[id].isNews(SC_ACTIVITY_YUNYING_UPDATE{{line}})) changed.list.push_back(line);
    }
    if (!changed.list.empty()) _player.send(changed);
    if (!gone.list.empty()) _player.send(gone);
}

KEPT(Player, Activities)

}  // namespace corvanth
