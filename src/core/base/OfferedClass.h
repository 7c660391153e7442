// How the game finds a controller, a model or a screen by its class, without a list that names them all.
#pragma once

#include <cstddef>
#include <string_view>

namespace corvanth {

struct OfferedClass {
    std::string_view name;
    std::size_t number;  // from 0, the same until the program ends
};

// When the linker misses this one, no feature offers the class. Name it in the Feature.cpp of its folder: a controller
// with game.controller<...>(), which brings its model, a screen with game.screens<...>(...).
template <class T>
const OfferedClass& nameItInFeatureCpp();

template <class View>
std::string_view screenName() {
    return nameItInFeatureCpp<View>().name;
}

}  // namespace corvanth
