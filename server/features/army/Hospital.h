// A player's wounded, and their treatment. All his hospitals share their beds.
#pragma once

#include "server/Saved.h"
#include "server/features/army/Army.h"
#include "server/features/army/Training.h"

namespace corvanth {

class Hospital {
public:
    explicit Hospital(Player& player) : _player(player) {}

    const Soldiers& wounded() const { return _wounded; }  // who wait for treatment
    std::int64_t freeBeds() const;

    // Of soldiers whom the Army has lost. The highest get the beds; it gives those who die for lack of one.
    Soldiers admit(const Soldiers& soldiers);
    void treat(const Soldiers& soldiers, Paying paying);
    void dismiss(const Soldiers& soldiers);

    void showExtraBeds();  // those that are not a building's own
    void tellAll() const;
    void tidyAfterLoading();

private:
    void checkWounded(const Soldiers& soldiers) const;
    void change(const Soldiers& soldiers, int sign);
    int unprotectedCarts() const;  // how many more need no bed
    int idleHospital() const;
    void discharge(const Soldiers& healed, int count, int beds, int land);
    void takeBack(const Soldiers& soldiers, int beds, int land);

    Player& _player;
    Soldiers _wounded;
    std::int64_t _inTreatment = 0, _extraBeds = 0;
    SAVED(_wounded, _inTreatment, _extraBeds)
};

}  // namespace corvanth
