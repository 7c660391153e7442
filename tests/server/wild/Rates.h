// The best rate seen for each pair of goods. Trades that are fair one by one may still make a ring that pays.
#pragma once

#include <cmath>
#include <map>
#include <string>
#include <utility>

#include "tests/server/wild/Holdings.h"

namespace corvanth {

class Rates {
public:
    // Only what is bought with one thing has a rate.
    void note(const Deal& deal, const std::string& request) {
        if (deal.paid.size() != 1) return;
        const auto [paid, price] = *deal.paid.begin();
        for (const auto& [thing, amount] : deal.gained) {
            if (!thing.isGoods()) continue;
            const Trade trade{std::log(1. * amount / price), request + " " + deal.text()};
            Trade& best = _trades.try_emplace({paid, thing}, trade).first->second;
            if (trade.gain > best.gain) best = trade;
        }
    }

    // Its trades, one a line; nothing when there is none. This is Bellman and Ford's search.
    std::string ringThatPays() const {
        constexpr double ROUNDING = 1e-9;
        std::map<Thing, double> most;
        std::map<Thing, Thing> boughtWith;
        for (std::size_t round = 0;; ++round) {
            const Thing* grown = nullptr;
            for (const auto& [pair, trade] : _trades) {
                if (most[pair.first] + trade.gain <= most[pair.second] + ROUNDING) continue;
                most[pair.second] = most[pair.first] + trade.gain;
                boughtWith[pair.second] = pair.first;
                grown = &pair.second;
            }
            if (!grown) return {};
            if (round > most.size()) return ringBehind(*grown, boughtWith);
        }
    }

private:
    struct Trade {
        double gain;  // the logarithm of the rate
        std::string text;
    };

    std::string ringBehind(Thing thing, const std::map<Thing, Thing>& boughtWith) const {
        for (std::size_t step = 0; step < boughtWith.size(); ++step) thing = boughtWith.at(thing);
        std::string ring;
        for (Thing at = thing; ring.empty() || at != thing; at = boughtWith.at(at))
            ring.insert(0, _trades.at({boughtWith.at(at), at}).text + "\n");
        return ring;
    }

    std::map<std::pair<Thing, Thing>, Trade> _trades;  // by what is paid and what is gained
};

}  // namespace corvanth
