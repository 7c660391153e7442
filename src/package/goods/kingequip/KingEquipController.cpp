/*
 * Brings the server's equipment messages into the model and sends the player's actions as
 * requests. Sending leaves the model untouched; pieces change only in the two SC handlers. Those
 * first store the pieces, then have the model arranged, and only then fire UPDATE_KING_EQUIP with
 * the ids concerned, so listeners read a sorted list and current best marks.
 */
#include "package/goods/kingequip/KingEquipController.h"

#include <algorithm>

#include "config/Sounds.h"
#include "core/GameMode.h"
#include "core/events/KingEvents.h"
#include "core/managers/Audio.h"
#include "core/managers/UIManager.h"
#include "core/net/Network.h"
#include "core/utils/LogUtil.h"
#include "package/common/tips/TipsController.h"
#include "package/goods/bag/model/BagModel.h"
#include "package/goods/kingequip/view/KingEquipAttrTipsView.h"
#include "package/goods/kingequip/view/KingEquipBagView.h"
#include "package/goods/kingequip/view/KingEquipBreakView.h"
#include "package/goods/kingequip/view/KingEquipComposeView.h"
#include "package/goods/kingequip/view/KingEquipView.h"
#include "protocol/EquipProtocol.h"

namespace corvanth {
namespace {

using namespace KingEquipDefine;

constexpr int TEXT_NO_EXCHANGE = 509011;

// The first number follows a space and the later ones a bar, because exchange() hands out the old
// separator and leaves "|" behind: operation 2 on piece 15 ends in "CSEquipOperation 2|15".
void trace(const std::string& what, auto... numbers) {
    std::string line = "-------------  " + what;
    const char* separator = " ";
    ((line += std::exchange(separator, "|") + std::to_string(numbers)), ...);
    logInfo(line);
}

// Gives the id of the text that explains a refusal, or 0 if nothing stands against it. Only
// DECOMPOSE and WEAR are examined. A piece both worn and locked is reported as worn, since it must
// come off first.
int objectionTo(Operation operation, const KingEquipVo& piece) {
    if (operation == DECOMPOSE) return piece.isWear ? TEXT_TAKE_OFF_FIRST : piece.isLock ? TEXT_LOCKED : 0;
    if (operation != WEAR) return 0;
    if (!model<KingEquipModel>().isSlotOpen(piece.getType())) return TEXT_SLOT_CLOSED;
    return piece.isWear ? TEXT_WORN_ALREADY : 0;
}

}  // namespace

void KingEquipController::registerSocketHandler() {
    listen(&KingEquipController::onSCPlayerEquipList);
    listen(&KingEquipController::onSCUpdatePlayerEquipList);
}

void KingEquipController::openKingEquipView() const { Game->UI.openUI<KingEquipView>(nullptr); }
void KingEquipController::openKingEquipBagView() const { Game->UI.openUI<KingEquipBagView>(nullptr); }

void KingEquipController::openComposeView(int needTid) const {
    const ExchangeRow* exchange = model<BagModel>().getExchangeItemInfoByNeedTID(needTid);
    if (!exchange) return showTips(lang(TEXT_NO_EXCHANGE));
    Game->UI.openUI<KingEquipComposeView>(nullptr, exchange->key, needTid);
}

void KingEquipController::openAttrTipsView(const std::vector<pt_attr>& guildBonuses) const {
    Game->UI.openUI<KingEquipAttrTipsView>(nullptr, guildBonuses);
}

// An id the model does not hold is dropped without a word, while an objection is shown as a
// message; in both cases nothing is sent.
void KingEquipController::CSEquipOperation(Operation operation, int id) const {
    trace("CSEquipOperation", static_cast<int>(operation), id);
    const KingEquipVo* piece = getModel().getEquipVo(id);
    if (!piece) return;
    if (const int text = objectionTo(operation, *piece))
        return openTipsMessage({.msg = lang(text), .isShowCancel = false});
    // Built before the check below because that check reads the request's kind and ID. HeldBack
    // leaves this method before the sound and the sending, so callers must expect it.
    const CS_EQUIP_OPERATION request{operation, id};
    // Until the last operation is answered it may be about to go.
    if (request.kind() == RequestKind::FREE && gameNetwork().awaits(request.ID)) throw HeldBack(false);
    // Stands after all checks, so a refused or held back operation makes no sound.
    if (operation == UPGRADE || operation == BREAK) Game->Audio.play(Sounds::LEVEL_UP);
    sendMsg(request);
}

// All four arguments are plain ints, so a swapped pair still compiles: the piece that receives
// comes first, the one that gives second, each followed by its position.
void KingEquipController::CSEquipAttrInherit(int targetId, int targetPos, int inheritId, int inheritPos) const {
    trace("CSEquipAttrInherit", targetId, targetPos, inheritId, inheritPos);
    Game->Audio.play(Sounds::LEVEL_UP);
    sendMsg(CS_EQUIP_ATTR_INHERIT{targetId, targetPos, inheritId, inheritPos});
}

void KingEquipController::CSEquipBatchSplit(const std::vector<EquipTier>& tiers, const std::set<int>& types) const {
    trace("CSEquipBatchSplit", tiers.size(), types.size());
    // Coming from a set, the types go out in ascending order and without duplicates; the tiers
    // keep the caller's order.
    CS_EQUIP_BATCH_SPLIT request{{}, {types.begin(), types.end()}};
    for (const EquipTier& tier : tiers) request.list.push_back({tier.color, tier.star});
    sendMsg(request);
}

void KingEquipController::CSEquipOneKeyLock(const std::vector<int>& ids) const {
    trace("CSEquipOneKeyLock", ids.size());
    sendMsg(CS_EQUIP_ONE_KEY_LOCK{{ids.begin(), ids.end()}});
}

bool KingEquipController::checkKingEquipIsShowRed() const {
    const KingEquipModel& gear = getModel();
    return std::ranges::any_of(TYPES, [&gear](int type) {
        // isHasBetterEquip is also true for an empty slot with a spare piece, so an empty slot
        // must be open to count. A slot that already holds a piece counts without that test.
        return gear.isHasBetterEquip(type) && (gear.getEquipWear(type) || gear.isSlotOpen(type));
    });
}

// Takes the whole list at once. Records of unknown items are left out before a KingEquipVo is
// built, as its constructor looks up their config rows. A list equal to the one held fires no
// event.
void KingEquipController::onSCPlayerEquipList(const SC_PLAYER_EQUIP_LIST& msg) {
    trace("onSCPlayerEquipList", msg.equip_list.size());
    std::vector<KingEquipVo> pieces;
    for (const pt_equip_data& record : msg.equip_list)
        if (isKnownItem(record.tid)) pieces.emplace_back(record);
    const KingEquipChange change = getModel().replaceAll(std::move(pieces));
    if (!change.isEmpty()) fireGlobalEvent(Event::UPDATE_KING_EQUIP, change);
}

// Applies additions, then updates, then deletions, and arranges once at the end, since the single
// steps leave the order and the best marks as they were.
void KingEquipController::onSCUpdatePlayerEquipList(const SC_UPDATE_PLAYER_EQUIP_LIST& msg) {
    trace("onSCUpdatePlayerEquipList", msg.add_equip_list.size(), msg.update_equip_list.size(),
          msg.delete_equip_list.size());
    KingEquipChange change{.delete_id_list = {msg.delete_equip_list.begin(), msg.delete_equip_list.end()}};
    std::vector<AwardLine> gained;
    for (const pt_equip_data& record : msg.add_equip_list) {
        if (!isKnownItem(record.tid)) continue;
        const KingEquipVo piece(record);
        change.add_id_list.push_back(piece.id);
        gained.push_back({piece.tid, 1});
        getModel().addEquip(piece);
    }
    for (const pt_equip_data& record : msg.update_equip_list) {
        if (!isKnownItem(record.tid)) continue;
        const KingEquipVo piece(record);
        change.update_id_list.push_back(piece.id);
        // Must come before updateEquip: it compares the new piece with the old one, which the
        // model holds only until then.
        announceRise(piece);
        getModel().updateEquip(piece);
    }
    for (const int id : change.delete_id_list) getModel().delEquip(id);
    getModel().arrange();
    if (!gained.empty()) ctrl<TipsController>().openGetItemFlyBagPopTips(toItemGains(gained));
    fireGlobalEvent(Event::UPDATE_KING_EQUIP, change);
}

// A higher tier opens the break view and takes precedence, so a piece that rises in both tier and
// level fires no UPGRADE_KING_EQUIP. A piece the model does not know, or one that did not rise, is
// passed over.
void KingEquipController::announceRise(const KingEquipVo& piece) const {
    const KingEquipVo* before = getModel().getEquipVo(piece.id);
    if (!before) return;
    if (before->getTier() < piece.getTier()) {
        Game->UI.openUI<KingEquipBreakView>(nullptr, *before, piece);
    } else if (before->level < piece.level) {
        fireGlobalEvent(Event::UPGRADE_KING_EQUIP);
    }
}

}  // namespace corvanth
