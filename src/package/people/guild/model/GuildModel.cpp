/*
 * Holds what the client knows about the player's alliance: members by id, classes with their
 * counts, applications for positions and the rights of each class. Server data replaces or patches
 * these stores, and recount derives the class counts and the master from the members before
 * UpdateGuildMember is fired. Lists for display are filtered copies made by select, while
 * permission checks look up the player's own class in the class rights. resetData empties the
 * alliance's data but keeps the tables built from the configuration.
 */
#include "package/people/guild/model/GuildModel.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/Param.h"
#include "config/Params.h"
#include "core/GameMode.h"
#include "core/events/GuildEvents.h"
#include "core/utils/FindIn.h"
#include "core/utils/Utility.h"
#include "package/common/global/model/KingData.h"

namespace corvanth {
namespace {

using namespace GuildDefine;

// A member whose class has no entry is left out of the counts; no entry is created for him.
void countIn(std::map<int, GuildMemberClassVo>& classes, const GuildMemberVo& member) {
    const auto found = classes.find(member.memberClass);
    if (found == classes.end()) return;
    ++found->second.totalNum;
    found->second.lineNum += member.isOnline;
}

// Leaves out every class outside MEMBER_CLASS_2 to MEMBER_CLASS_6. The map's order makes the
// result ascend by class number.
std::vector<GuildMemberClassVo> ordinaryClasses(const std::map<int, GuildMemberClassVo>& classes) {
    std::vector<GuildMemberClassVo> list;
    for (const auto& [number, memberClass] : classes)
        if (number >= MEMBER_CLASS_2 && number <= MEMBER_CLASS_6) list.push_back(memberClass);
    return list;
}

}  // namespace

GuildModel::GuildModel() : _scienceTables(Game->Config) {
    for (const Param& label : Game->Config.getSystemParam(Params::GUILD_LABELS))
        _guildLabelList.push_back({label[0], label[1]});
    // Pointers to the rows are kept, so the configuration rows have to outlive this model.
    for (const GuildAccessBaseRow& row : Game->Config.getConfig<GuildAccessBaseRow>())
        _guildAccessBaseCfgList.push_back(&row);
    std::ranges::sort(_guildAccessBaseCfgList, {}, &GuildAccessBaseRow::order);
    // An id listed under several ranks gets one entry, since try_emplace keeps the first.
    for (const auto& [rank, ids] : _scienceTables.ranks())
        for (const int id : ids) _guildScienceDic.try_emplace(id, _scienceTables, id);
}

void GuildModel::resetData() {
    _selectLabelList.clear();
    _guildMemberClassList.clear();
    _guildMemberDic.clear();
    _guildMasterID = {};
    _positionApplyList.clear();
    _haveApplyPosition.clear();
    _guildClassAccessList.clear();
    // The sciences come from the configuration and are created only in the constructor, so their
    // progress is set to zero instead of removing them.
    for (auto& [id, science] : _guildScienceDic) science.setProgress(0, 0);
    setResearch(0, 0, {});
    forgetNews();
    // Fired last, so listeners find everything already emptied.
    fireGlobalEvent(Event::GuildRed);
}

// Clears only the passing lists; members, classes and rights stay.
void GuildModel::forgetNews() {
    _helpList.clear();
    _dynamicList.clear();
    _allMsgList.clear();
    _buildList.clear();
    memberPositions.clear();
    updateHelpSampleInfo(0);
}

// Labels

const GuildLabel* GuildModel::getGuildLabelVo(int id) const {
    // Null for an unknown id; otherwise the pointer leads into the model's own list.
    const auto found = std::ranges::find(_guildLabelList, id, &GuildLabel::labelID);
    return found == _guildLabelList.end() ? nullptr : &*found;
}

// Replaces the whole selection rather than adding to it.
void GuildModel::addSelectLabelToList(std::vector<int> labels) {
    _selectLabelList = std::move(labels);
    fireGlobalEvent(Event::UpdateSaveGuildSelectLabel);
}

// Members

void GuildModel::recount() {
    // The entries stay and only their counts are cleared, so a class without members is still
    // listed with 0.
    for (auto& [number, memberClass] : _guildMemberClassList) memberClass.lineNum = memberClass.totalNum = 0;
    _guildMasterID = {};
    for (const auto& [id, member] : _guildMemberDic) {
        // The master is recorded by id and not counted in any class, so the class totals add up to
        // less than the number of members.
        if (member.getIsGuildMaster())
            _guildMasterID = id;
        else
            countIn(_guildMemberClassList, member);
    }
}

void GuildModel::updateGuildMemberClass(std::span<const pt_guild_class> classes) {
    // A new entry does not carry over the old counts, so recount has to follow. Classes that the
    // message does not mention keep their names.
    for (const pt_guild_class& data : classes) _guildMemberClassList[data.class_] = {data.class_, data.name};
    recount();
    fireGlobalEvent(Event::UpdateGuildMemberClass);
    fireGlobalEvent(Event::UpdateGuildMember);
}

void GuildModel::initGuildMemberList(std::span<const pt_guild_member_data> members) {
    // Has to run before the clear below, as it goes through the old members.
    for (const auto& [player, member] : _guildMemberDic) invited.erase(player);  // he may have left meanwhile
    _guildMemberDic.clear();
    for (const pt_guild_member_data& data : members) _guildMemberDic.try_emplace(data.player_id, data);
    recount();
    fireGlobalEvent(Event::GuildRed);
    fireGlobalEvent(Event::UpdateGuildMember);
}

void GuildModel::updateGuildMemberList(const SC_UPDATE_MEMBER_LIST& change) {
    // Taken before the changes, because accepting an applicant may arrive as a mere update: with
    // both other lists empty, a drop from 3 applicants to 2 is the only sign that the counts
    // changed.
    const int applicants = getGuildNewMemberNum();
    for (const Id64 player : change.delete_list) {
        _guildMemberDic.erase(player);
        invited.erase(player);
        // Fired before recount, so the class counts and the master are still the old ones when
        // listeners get this event and the one for additions.
        fireGlobalEvent(Event::UpdateGuildDeteleOneMember, player);
    }
    for (const pt_guild_member_data& data : change.add_list) {
        // A player who is already stored keeps his old data, though the event is fired all the
        // same.
        _guildMemberDic.try_emplace(data.player_id, data);
        fireGlobalEvent(Event::UpdateGuildAddOneMember, data.player_id);
    }
    bool hasOwnClassChanged = false;
    for (const pt_guild_member_data& data : change.update_list) {
        const auto held = _guildMemberDic.find(data.player_id);
        // An update for an unknown player is ignored; only add_list brings in members.
        if (held == _guildMemberDic.end()) continue;
        // Compared before the next line overwrites the old class. The player's own class matters
        // because his rights depend on it.
        hasOwnClassChanged |= held->second.getIsSelf() && held->second.memberClass != data.class_;
        held->second = GuildMemberVo(data);
    }
    recount();
    const bool haveCountsChanged =
        !change.delete_list.empty() || !change.add_list.empty() || applicants != getGuildNewMemberNum();
    // Changes such as a member coming online skip this event and fire only the one below.
    if (haveCountsChanged || hasOwnClassChanged) fireGlobalEvent(Event::GuildRed);
    fireGlobalEvent(Event::UpdateGuildMember);
}

// Works on local data and hands the result over with the event, so the stores of the player's own
// alliance stay untouched.
void GuildModel::updateOtherGuildMemberList(const SC_MEMBER_LIST_INFO& list) const {
    std::map<int, GuildMemberClassVo> classes;
    for (const pt_guild_class& data : list.class_list) classes[data.class_] = {data.class_, data.name};
    OtherGuildMembers other;
    for (const pt_guild_member_data& data : list.member_list) {
        // The reference holds only until the next emplace_back, so it is used up within this round
        // and sorting waits until after the loop.
        const GuildMemberVo& member = other.memberList.emplace_back(data);
        if (member.getIsGuildMaster()) other.guildMasertID = member.playerID;
        countIn(classes, member);
    }
    sortMemberList(other.memberList);
    other.titleList = ordinaryClasses(classes);
    fireGlobalEvent(Event::UpdateOtherGuildMemberList, other);
}

void GuildModel::updatePositionApplyList(const SC_POSITION_APPLY_LIST& list) {
    // The message is the full state: a position it does not mention has no applicants afterwards.
    _positionApplyList.clear();
    for (const auto& entry : list.position_list) _positionApplyList[entry.position_id] = entry.apply_list;
    _haveApplyPosition = {list.self_list.begin(), list.self_list.end()};
    fireGlobalEvent(Event::UpdateGuildMember);
}

bool GuildModel::getIsHaveGuild() const { return kingData().getHasGuild(); }
// An empty id matches nothing, so a player without an alliance is not taken for a member of
// alliance zero.
bool GuildModel::getIsSelfGuild(Id64 guild) const { return guild && guild == kingData().guildId; }

bool GuildModel::getIsSelfMember(Id64 player) const {
    const GuildMemberVo* member = getGuildMemberVoByID(player);
    // Applicants are stored among the members, so being found is not enough.
    return member && !member->isApplicant();
}

const GuildMemberVo* GuildModel::getGuildMemberVoByID(Id64 player) const { return findIn(_guildMemberDic, player); }

const GuildMemberVo* GuildModel::getSelfGuildMemberVo() const { return getGuildMemberVoByID(kingData().kingId); }
bool GuildModel::getSelfIsGuildMasert() const { return isMaster(kingData().kingId); }

bool GuildModel::getSelfIsGuildOfficialPosition() const {
    const GuildMemberVo* self = getSelfGuildMemberVo();
    return self && isOffice(self->position);
}

bool GuildModel::getSelfIsGuildOfficialPosition2() const {
    const GuildMemberVo* self = getSelfGuildMemberVo();
    // Goes by class, whereas getSelfIsGuildOfficialPosition goes by position.
    return self && self->memberClass <= MEMBER_CLASS_2;
}

Markup GuildModel::getSelfMemberClassStr() const {
    const GuildMemberVo* self = getSelfGuildMemberVo();
    return self ? getClassTitle(self->memberClass) : Markup();
}

int GuildModel::getGuildNewMemberNum() const {
    return static_cast<int>(
        std::ranges::count_if(_guildMemberDic, [](const auto& entry) { return entry.second.isApplicant(); }));
}

bool GuildModel::getGuildHaveOtherMember() const {
    // The player himself is discounted only if he is a full member: alone in the alliance, 1 > 1
    // is false, but for an applicant 1 > 0 is true.
    return getGuildMemberNum() > (getIsSelfMember(kingData().kingId) ? 1 : 0);
}

const GuildMemberClassVo* GuildModel::getGuildMemberClassVo(int memberClass) const {
    return findIn(_guildMemberClassList, memberClass);
}

std::vector<GuildMemberClassVo> GuildModel::getGuildMemberClassList() const {
    std::vector<GuildMemberClassVo> titles = ordinaryClasses(_guildMemberClassList);
    const GuildMemberClassVo* applicants = getGuildMemberClassVo(MEMBER_CLASS_NEW);
    // Applicants come first, and only when there are some, so the places of the other classes
    // shift by one.
    if (applicants && applicants->totalNum > 0) titles.insert(titles.begin(), *applicants);
    return titles;
}

// Gives the place, counted from 1, of the first class with members in getGuildMemberClassList, or
// 0 if the player is not the master. With applicants listed, class 2 empty and class 3 filled, it
// returns 3, as skipped entries count too. Without any such class the result is empty.
std::optional<int> GuildModel::getGuildMemberMaxClassIndex() const {
    if (!getSelfIsGuildMasert()) return 0;
    for (int place = 0; const GuildMemberClassVo& title : getGuildMemberClassList()) {
        ++place;
        if (title.memberClass != MEMBER_CLASS_NEW && title.totalNum > 0) return place;
    }
    return std::nullopt;
}

void GuildModel::sortMemberList(Members& members) {
    // Online members come before offline ones, and within each group the higher fight value wins:
    // online with 500 stands before offline with 9000. Equal members keep their order.
    std::ranges::stable_sort(members, std::greater{},
                             [](const GuildMemberVo& member) { return std::pair(member.isOnline, member.fight); });
}

// An empty search matches every name. The result holds copies, so later updates neither change nor
// invalidate it.
GuildModel::Members GuildModel::select(const std::function<bool(const GuildMemberVo&)>& isWanted,
                                       std::string_view search) const {
    Members members;
    for (const auto& [id, member] : _guildMemberDic)
        if (isWanted(member) && (search.empty() || utility::findStrIsIncludeStr(member.name, search)))
            members.push_back(member);
    sortMemberList(members);
    return members;
}

GuildModel::Members GuildModel::getGuildMemberListByClass(int memberClass) const {
    return select([=](const GuildMemberVo& member) { return member.memberClass == memberClass; });
}

GuildModel::Members GuildModel::getPositionApplyList(int position, std::string_view search) const {
    const auto found = _positionApplyList.find(position);
    if (found == _positionApplyList.end()) return {};
    // Applications hold only ids, so an applicant who is no longer among the members drops out
    // here.
    return select([&](const GuildMemberVo& member) { return std::ranges::count(found->second, member.playerID) > 0; },
                  search);
}

// Narrower than its name: the player himself, applicants and everyone down to MEMBER_CLASS_2 are
// left out.
GuildModel::Members GuildModel::getAllGuildMemberList(std::string_view search) const {
    const auto isOrdinary = [](const GuildMemberVo& member) {
        return member.memberClass > MEMBER_CLASS_2 && !member.isApplicant() && !member.getIsSelf();
    };
    return select(isOrdinary, search);
}

// Rights

void GuildModel::updateGuildClassAccessList(std::span<const pt_guild_class_access_data> classes) {
    // The rights are replaced as a whole, so a class absent from the message has none afterwards.
    _guildClassAccessList.clear();
    for (const auto& data : classes) _guildClassAccessList[data.class_] = {data.access.begin(), data.access.end()};
    fireGlobalEvent(Event::UpdateGuildClassAccess);
    fireGlobalEvent(Event::GuildRed);  // applicants count for those who may take them
    fireGlobalEvent(Event::UpdateGuildMember);
}

bool GuildModel::getClassIsAccess(int memberClass, int access) const {
    const auto found = _guildClassAccessList.find(memberClass);
    // A class without an entry has no rights, which also holds before the list first arrives.
    return found != _guildClassAccessList.end() && found->second.contains(access);
}

// Reads the rights set in the configuration, not those received from the server that
// getClassIsAccess uses.
bool GuildModel::getDefineClassIsAccess(int memberClass, int access) const {
    return std::ranges::count(Game->Config.getConfig<GuildAccessRow>(memberClass).access, access) > 0;
}

bool GuildModel::getSelfIsAccess(int access) const {
    const GuildMemberVo* self = getSelfGuildMemberVo();
    // False as long as the player's own entry is not among the members.
    return self && getClassIsAccess(self->memberClass, access);
}

bool GuildModel::getOperationMemberIsAccess(Id64 target, int access) const {
    const GuildMemberVo* member = getGuildMemberVoByID(target);
    // The order matters: getSelfIsAccess is true only if the player's own entry exists, so the
    // next line can use that pointer without a test. Besides holding the right, his class must
    // reach the target's class.
    return member && getSelfIsAccess(access) &&
           reaches(access, getSelfGuildMemberVo()->memberClass, member->memberClass);
}

// Null for another alliance, for the player himself and for an unknown id, so one test covers all
// three in the checks below.
const GuildMemberVo* GuildModel::findOther(Id64 guild, Id64 target) const {
    return getIsSelfGuild(guild) && target != kingData().kingId ? getGuildMemberVoByID(target) : nullptr;
}

bool GuildModel::holdsAny(std::span<const int> rights) const {
    return std::ranges::any_of(rights, [this](int access) { return getSelfIsAccess(access); });
}

bool GuildModel::getIsAccessSendMassage(Id64 guild, Id64 target) const {
    // Only the player himself within his own alliance is refused.
    return !getIsSelfGuild(guild) || target != kingData().kingId;
}

bool GuildModel::getIsAccessApplyInfo(Id64 guild, Id64 target) const {
    const GuildMemberVo* other = findOther(guild, target);
    // One of these rights is enough, and the target's class plays no part.
    return other && other->isApplicant() && holdsAny(GUILD_APPLY_OPERATION_LIST);
}

bool GuildModel::getIsAccessGuildManager(Id64 guild, Id64 target) const {
    const GuildMemberVo* other = findOther(guild, target);
    return other && !other->isApplicant() && holdsAny(GUILD_FUNCTION_OPERATION_LIST);
}

bool GuildModel::getIsAccessGuildClassManager(Id64 guild, Id64 target) const {
    const GuildMemberVo* other = findOther(guild, target);
    // Unlike the two checks above, this also compares classes, so a right that does not reach the
    // target's class does not count.
    const auto isAllowed = [&](int access) { return getOperationMemberIsAccess(target, access); };
    return other && !other->isApplicant() && std::ranges::any_of(GUILD_CLASS_OPERATION_LIST, isAllowed);
}

bool GuildModel::getIsAccessGuildSetting() const { return holdsAny(GUILD_SETTING_LIST); }

}  // namespace corvanth
