/*
 * Both lookups ask the running game's feature registry, so Game must be set before either is
 * called.
 */
#include "core/managers/UIDefine.h"

#include "core/FeatureRegistry.h"
#include "core/GameMode.h"

namespace corvanth {

std::span<const ScreenRow> UI_LIST() { return Game->features().getScreens(); }
const ScreenRow* findScreen(std::string_view name) { return Game->features().findScreen(name); }

}  // namespace corvanth
