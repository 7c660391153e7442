// Makes the things of a saved map again. Each kind's .cpp says KEPT_OBJECT(Field).
#pragma once

#include "server/Saving.h"
#include "server/features/realm/MapObject.h"

namespace corvanth {

using ObjectMaker = std::shared_ptr<MapObject> (*)(SaveReader& in, TilePos tile);

// Made at the first call, so the kinds can register during static initialisation in whatever order
// their .cpp files run.
inline std::map<std::string_view, ObjectMaker>& objectKinds() {
    static std::map<std::string_view, ObjectMaker> kinds;
    return kinds;
}

// Writes the kind's name and then its makings, for Field the resource and the level. makeObject()
// reads the makings in the same order, so changing MADE_OF changes the saved form.
template <class Kind, class... Makings>
void saveObjectKind(const std::tuple<Makings...>& makings, SaveWriter& out) {
    out.text(wire::typeName<Kind>());
    std::apply([&](auto&... each) { out.put(std::tuple<typename saving::Held<Makings>::Type...>(each...)); }, makings);
}

// The tuple pointer is null and serves only to deduce the types.
template <class Kind, class... Makings>
std::shared_ptr<MapObject> makeObject(SaveReader& in, TilePos tile, const std::tuple<Makings...>*) {
    std::tuple<typename saving::Held<Makings>::Type...> makings;
    in.get(makings);
    const auto make = [&](const auto&... each) {
        return std::make_shared<Kind>(in.world, tile, saving::Held<Makings>::use(each)...);
    };
    return std::apply(make, makings);
}

template <class Kind>
bool addObjectKind() {
    using Makings = decltype(std::declval<const Kind&>().makings());
    const auto make = [](SaveReader& in, TilePos tile) {
        return makeObject<Kind>(in, tile, static_cast<const Makings*>(nullptr));
    };
    // False if the name is taken; the first maker then stays.
    return objectKinds().emplace(wire::typeName<Kind>(), make).second;
}

// Initialising the static bool is what registers the kind, so this belongs in a .cpp and not in a
// header.
#define KEPT_OBJECT(KIND)                                                                \
    KEPT_KIND(KIND)                                                                      \
    void KIND::saveKind(SaveWriter& out) const { saveObjectKind<KIND>(makings(), out); } \
    [[maybe_unused]] static const bool IS_##KIND##_KEPT = addObjectKind<KIND>();

}  // namespace corvanth
