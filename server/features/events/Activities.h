// All events of one player, and the list of them that his client holds.
#pragma once

#include <map>
#include <memory>
#include <optional>

#include "config/Texts.h"
#include "server/Refusal.h"
#include "server/Told.h"
#include "server/features/events/Activity.h"

namespace corvanth {

class Activities {
public:
    explicit Activities(Player& player);

    // For requests: by the event's id, or without one the only event of that kind. Refuses when it does not run.
    template <class Kind = Activity>
    Kind& asked(std::optional<int> id = {}) const {
        for (const auto& [key, activity] : _all)
            if (auto* found = dynamic_cast<Kind*>(activity.get());
                found && key == id.value_or(key) && found->isListed())
                return *found;
        throw Refusal{Texts::EVENT_NOT_RUNNING};
    }

    void onCounted(const Deed::Counted& deed);
    void onLooted(const Deed::MonsterLooted& hunt) const;
    void onRecharged(const Deed::Recharged& deed);
    void onNewDay();

    void tellAll();
    void tellChanges();

private:
    // Those that the tables have, each saved as its kind.
    struct All : std::map<int, std::unique_ptr<Activity>> {
        void write(SaveWriter& out) const;
        void read(SaveReader& in);
    };

    std::unique_ptr<Activity> begin(const ActivityRow& row) const;

    Player& _player;
    All _all;
    std::map<int, Told> _told;  // the lines of the client's list
    SAVED(_all, _told)
};

}  // namespace corvanth
