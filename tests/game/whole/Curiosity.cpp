/*
 * Draws one move by lot, weighted by how little its kind and subject have been tried and by what
 * waits where its kind last led. choose() links the previous move to the place now seen, draws,
 * counts the try and has assess() renew the place's promise, which worth() reads for moves leading
 * there. Ways and places point at one another's map entries, which stay put as the maps grow.
 */
#include "tests/game/whole/Curiosity.h"

#include <algorithm>
#include <cmath>

namespace corvanth {
namespace {

constexpr double NEW_SUBJECT = 0.4;  // of the worth of a new kind
constexpr double A_STEP_AWAY = 0.8;
constexpr double WEARY_AFTER = 25;  // tries, after which a way is worth half of what it promises
constexpr int WHIM = 700;           // in ten thousand
constexpr int ASSESS_ALL_EVERY = 20;

// Falls from 1 when untried to 1/4 after one try and 1/9 after two.
double novelty(int tries) { return 1 / std::pow(1 + tries, 2); }

}  // namespace

double Curiosity::worth(const Way& way, int subjectTries) {
    // After 25 tries this is 2, so an untried subject is worth 0.4 / 2 = 0.2.
    const double weariness = 1 + way.tries / WEARY_AFTER;
    const double beyond = way.ledTo ? A_STEP_AWAY * way.ledTo->promise : 0;
    return std::max({novelty(way.tries), NEW_SUBJECT * novelty(subjectTries) / weariness, beyond / weariness});
}

void Curiosity::assess(Place& place) {
    // Cleared first, so a move that leads back here cannot feed on the old promise.
    place.promise = 0;
    double best = 0;
    for (const auto& [way, subjectTries] : place.moves) best = std::max(best, worth(*way, *subjectTries));
    place.promise = best;
}

std::size_t Curiosity::choose(const std::vector<Move>& offered, Random& random) {
    std::map<std::string, int> kinds;
    for (const Move& move : offered) ++kinds[move.kind];
    std::string all;
    for (const auto& [kind, count] : kinds) all += kind;
    Place& place = _places[std::hash<std::string>()(all)];
    if (_last) _last->ledTo = &place;

    place.moves.clear();
    for (const Move& move : offered) place.moves.emplace_back(&_ways[move.kind], &_subjects[move.kind + move.subject]);
    place.promise = 0;  // staying here promises nothing

    std::vector<std::pair<std::size_t, std::int64_t>> lots;
    const bool isWhim = random.chance(WHIM);
    for (std::size_t i = 0; i < offered.size(); ++i) {
        const double weight = isWhim ? 1 : std::pow(worth(*place.moves[i].first, *place.moves[i].second), 4);
        // Ten rows of one kind share the weight of a single move, and the added 1 keeps every lot
        // above zero.
        lots.emplace_back(i, 1 + std::llround(weight * 1e12 / kinds[offered[i].kind]));
    }
    const std::size_t chosen = random.pick(lots, [](const auto& lot) { return lot.second; }).first;

    _last = &_ways[offered[chosen].kind];
    ++_last->tries;
    ++_subjects[offered[chosen].kind + offered[chosen].subject];
    assess(place);
    // Carries promises back to places he has not visited lately.
    if (++_choices % ASSESS_ALL_EVERY == 0)
        for (auto& [key, other] : _places) assess(other);
    return chosen;
}

}  // namespace corvanth
