// What the rows of all data tables share. A row is a plain struct that names its file in TABLE, and whose field list
// stands right under it: the loader, the content check and the editors walk that one list.
#pragma once

#include <boost/describe/class.hpp>
#include <string>
#include <string_view>
#include <vector>

namespace corvanth {

// The id of a row in another table; 0 for none. Reads as a plain number, and the content check knows where it leads.
template <class Row>
struct Ref {
    int id = 0;
    constexpr Ref(int id = 0) : id(id) {}
    constexpr operator int() const { return id; }
};

using TextID = Ref<struct LanguageRow>;
// A text with so many placeholders; a plain TextID has none.
template <int Placeholders>
struct TextWith : TextID {
    using TextID::TextID;
};
using ItemID = Ref<struct ItemRow>;
using GiftID = Ref<struct GiftRow>;
using JumpID = Ref<struct JumpRow>;
using BuffID = Ref<struct BuffRow>;
using SoundID = Ref<struct AudioRow>;
using EffectID = Ref<struct EffectRow>;
using SoldierID = Ref<struct SoldierRow>;
using BuildingTypeID = Ref<struct BuildingTypeRow>;
using BuildingEffectID = Ref<struct EffectLanguageRow>;

// So many of an item: what gifts, awards, costs and exchanges are made of.
struct AwardLine {
    ItemID tid;
    int num = 0;
};
BOOST_DESCRIBE_STRUCT(AwardLine, (), (tid, num))

}  // namespace corvanth
