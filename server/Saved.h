// Names what of a class outlives the process. README.md shows it, and Saving.h writes it.
//
//     class Hospital {
//         ...
//         Player& _player;
//         Soldiers _wounded;
//         std::int64_t _inTreatment = 0, _extraBeds = 0;
//         SAVED(_wounded, _inTreatment, _extraBeds)
//     };
//
// References and constants come from the constructor. Any other member that is left out stands in UNSAVED, or the tests
// fail. Plain structs outside an anonymous namespace need nothing of this.
#pragma once

#include <string_view>
#include <tuple>

namespace corvanth {

class SaveReader;
class SaveWriter;
struct Members;

}  // namespace corvanth

#define SAVED(...)                                      \
    friend struct ::corvanth::Members;                  \
    template <class Visitor>                            \
    void eachSaved(Visitor&& visit) {                   \
        visit(#__VA_ARGS__ __VA_OPT__(, ) __VA_ARGS__); \
    }

// With the members of the class that it derives from.
#define SAVED_WITH(BASE, ...)                                                                             \
    friend struct ::corvanth::Members;                                                                    \
    template <class Visitor>                                                                              \
    void eachSaved(Visitor&& visit) {                                                                     \
        visit(#BASE __VA_OPT__(", ") #__VA_ARGS__, static_cast<BASE&>(*this) __VA_OPT__(, ) __VA_ARGS__); \
    }

// For a class of which each kind is saved as itself, through `save` and `load` of their common base. Its .cpp says
// KEPT_KIND.
#define SAVED_KIND(BASE, ...)                              \
    SAVED_WITH(BASE __VA_OPT__(, ) __VA_ARGS__)            \
    void save(::corvanth::SaveWriter& out) const override; \
    void load(::corvanth::SaveReader& in) override;

// What makes a thing of the map again, beside its place: the arguments of its constructor.
#define MADE_OF(...) \
    auto makings() const { return std::forward_as_tuple(__VA_ARGS__); }

#define UNSAVED(...) static constexpr std::string_view UNSAVED_MEMBERS = #__VA_ARGS__;
