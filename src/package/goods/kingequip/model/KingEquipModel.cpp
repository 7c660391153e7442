/*
 * Holds the monarch's pieces in one sorted list and answers questions about slots, best attributes
 * and suits from it. replaceAll arranges the list itself, but after addEquip, updateEquip or
 * delEquip the caller must run arrange(), because isHasBetterEquip relies on the order and
 * isMaxAttr on the marks made there. The pointers that getEquipVo and getEquipWear return lead
 * into the list, so they must not be kept across a change.
 */
#include "package/goods/kingequip/model/KingEquipModel.h"

#include <algorithm>

#include "core/GameMode.h"
#include "package/common/global/model/KingData.h"

namespace corvanth {

KingEquipChange KingEquipModel::replaceAll(std::vector<KingEquipVo> pieces) {
    std::map<int, KingEquipVo> before;
    // Puts the new list in place and moves the old pieces into a map by id, ready for the
    // comparison.
    for (KingEquipVo& piece : std::exchange(_equipList, std::move(pieces))) before.emplace(piece.id, std::move(piece));
    arrange();
    KingEquipChange change;
    for (const KingEquipVo& piece : _equipList) {
        // extract() takes each piece found out of the map, so what remains at the end is gone.
        // From 1, 2, 3 to 2, a changed 3 and 4, the result is 4 added, 3 updated and 1 deleted.
        const auto held = before.extract(piece.id);
        if (!held)
            change.add_id_list.push_back(piece.id);
        else if (held.mapped() != piece)
            change.update_id_list.push_back(piece.id);
    }
    for (const auto& [id, gone] : before) change.delete_id_list.push_back(id);
    return change;
}

// An id that is not in the list changes nothing; the piece is not added.
void KingEquipModel::updateEquip(const KingEquipVo& piece) {
    const auto held = std::ranges::find(_equipList, piece.id, &KingEquipVo::id);
    if (held != _equipList.end()) *held = piece;
}

void KingEquipModel::delEquip(int id) {
    std::erase_if(_equipList, [id](const KingEquipVo& piece) { return piece.id == id; });
}

void KingEquipModel::arrange() {
    // Compares from the greatest down: worn pieces first, then higher tier, then more fight. The
    // id comes last so that pieces equal in the rest still have a fixed order.
    std::ranges::sort(_equipList, std::greater{}, [](const KingEquipVo& piece) {
        return std::tuple(piece.isWear, piece.getTier(), piece.fight, piece.id);
    });
    _maxAttrKeyList.clear();
    for (const KingEquipVo& piece : _equipList)
        for (const EquipAttr& attribute : piece.randAttr) {
            const auto [best, isFirst] = _maxAttrKeyList.try_emplace({piece.getType(), attribute.key});
            // Only a greater value replaces the mark, so in a tie it stays with the piece earlier
            // in the list, such as the worn one. isFirst lets a first value of 0 in too, which
            // would otherwise leave the mark with id 0.
            if (isFirst || best->second.value < attribute.value) best->second = {attribute.value, piece.id};
        }
}

std::vector<KingEquipVo> KingEquipModel::getEquipListBySetting(const EquipFilter& setting, int keep) const {
    std::vector<KingEquipVo> pieces;
    // The piece named by keep stays even if the filter would drop it, and the list's order is
    // preserved.
    for (const KingEquipVo& piece : _equipList)
        if (piece.id == keep || setting.passes(piece)) pieces.push_back(piece);
    return pieces;
}

const KingEquipVo* KingEquipModel::getEquipVo(int id) const {
    const auto found = std::ranges::find(_equipList, id, &KingEquipVo::id);
    return found == _equipList.end() ? nullptr : &*found;
}

const KingEquipVo* KingEquipModel::getEquipWear(int type) const {
    for (const KingEquipVo& piece : _equipList)
        if (piece.isWear && piece.getType() == type) return &piece;
    return nullptr;
}

int KingEquipModel::getEquipUnlockLv(int type) const { return slotLevelOf(Game->Config, type); }
bool KingEquipModel::isSlotOpen(int type) const { return kingData().level >= getEquipUnlockLv(type); }

bool KingEquipModel::isHasBetterEquip(int type) const {
    // The first match is enough: arrange() puts the spare of the highest tier first and, within
    // that tier, the one with the most fight.
    const auto spare = std::ranges::find_if(
        _equipList, [type](const KingEquipVo& piece) { return !piece.isWear && piece.getType() == type; });
    if (spare == _equipList.end()) return false;
    const KingEquipVo* worn = getEquipWear(type);
    // Tier decides before level, and a spare equal in both is not better.
    return !worn || std::pair(spare->getTier(), spare->level) > std::pair(worn->getTier(), worn->level);
}

bool KingEquipModel::isMaxAttr(const KingEquipVo& piece, int key) const {
    const auto best = _maxAttrKeyList.find({piece.getType(), key});
    // A mark names a single piece, so of two pieces with the same highest value only one passes.
    return best != _maxAttrKeyList.end() && best->second.id == piece.id;
}

bool KingEquipModel::isMaxAttr(const KingEquipVo& piece) const {
    return std::ranges::any_of(piece.randAttr,
                               [&](const EquipAttr& attribute) { return isMaxAttr(piece, attribute.key); });
}

std::vector<int> KingEquipModel::getMaxAttrEquipIdList() const {
    std::vector<int> ids;
    for (const KingEquipVo& piece : _equipList)
        if (isMaxAttr(piece)) ids.push_back(piece.id);
    return ids;
}

std::vector<EquipAttr> KingEquipModel::getEquipAllAttr() const {
    std::vector<EquipAttr> sums;
    const auto add = [&sums](const EquipAttr& attribute) {
        const auto sum = std::ranges::find(sums, attribute.key, &EquipAttr::key);
        // The first piece with a key gives the whole entry, id, value type and color included;
        // later ones add only their value, so 50 and 30 become 80.
        if (sum == sums.end()) return sums.push_back(attribute);
        sum->value += attribute.value;
    };
    for (const KingEquipVo& piece : _equipList) {
        if (!piece.isWear) continue;
        std::ranges::for_each(piece.fixAttr, add);
        std::ranges::for_each(piece.randAttr, add);
    }
    return sums;
}

// Each slot gives at most one tier: the piece tried on stands in for the worn one of its type
// instead of counting beside it, and an empty slot adds nothing.
KingEquipModel::Suit KingEquipModel::getSuitAttrList(const KingEquipVo* triedOn) const {
    std::vector<EquipTier> tiers;
    for (const int type : KingEquipDefine::TYPES)
        if (const KingEquipVo* piece = triedOn && triedOn->getType() == type ? triedOn : getEquipWear(type))
            tiers.push_back(piece->getTier());
    return suitRowsOf(Game->Config, std::move(tiers));
}

}  // namespace corvanth
