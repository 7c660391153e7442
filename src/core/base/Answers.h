// What a lower feature has to ask of a higher one. The lower declares a struct of functions, and the higher fills it in
// its Feature.cpp:
//
//     game.answers(AllianceRelations{.isAlly = [](Id64 player) { return ...; }});
//     ask<AllianceRelations>().isAlly(player)
#pragma once

#include <any>
#include <typeinfo>

namespace corvanth {

namespace detail {
const std::any& requireAnswers(const std::type_info& type);  // of the running game
}

template <class Answers>
const Answers& ask() {
    return std::any_cast<const Answers&>(detail::requireAnswers(typeid(Answers)));
}

}  // namespace corvanth
