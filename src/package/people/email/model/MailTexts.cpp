#include "package/people/email/model/MailTexts.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/Texts.h"
#include "config/defines/ArmyDefine.h"
#include "config/defines/GuildDefine.h"
#include "config/rows/ArmyRows.h"
#include "config/rows/MailRows.h"
#include "config/rows/WorldRows.h"
#include "core/GameMode.h"

namespace corvanth {
namespace {

using namespace EmailDefine;

constexpr int TEXT_HIGHER = 16023, TEXT_EQUAL = 16024, TEXT_LOWER = 16025;
constexpr int TEXT_UNKNOWN_PLACE = 514019;

struct SoldierGroup {
    const SoldierRow* first;
    std::int64_t count;
};

// By type of soldier, the largest first.
std::vector<SoldierGroup> groupSoldiers(const std::vector<pt_spy_army_data>& troops) {
    std::vector<SoldierGroup> groups;
    for (const pt_spy_army_data& troop : troops) {
        const SoldierRow* row = Game->Config.getConfig<SoldierRow>().find(troop.id);
        if (!row || !ArmyDefine::isSoldierType(row->type)) continue;
        const auto group = std::ranges::find(groups, row->type, [](const SoldierGroup& g) { return g.first->type; });
        if (group == groups.end())
            groups.push_back({row, troop.num});
        else
            group->count += troop.num;
    }
    std::ranges::sort(groups, {}, [](const SoldierGroup& group) { return std::pair{-group.count, group.first->key}; });
    return groups;
}

int namesTold(int groups) {
    for (const SpySoldierNumRow& row : Game->Config.getConfig<SpySoldierNumRow>())
        if (row.min <= groups && groups <= row.max) return std::min(row.num, groups);
    return 0;
}

Markup nameMainSoldiers(const std::string& text, const std::vector<pt_spy_army_data>& troops) {
    const std::vector<SoldierGroup> groups = groupSoldiers(troops);
    if (groups.empty()) return Markup(text);
    Markup names;
    for (int i = 0, count = namesTold(static_cast<int>(groups.size())); i < count; ++i)
        names += (i ? "，" : "") + lang(groups[i].first->name);
    return MailTexts::getLang(text, {names});
}

}  // namespace

Markup MailTexts::getLang(std::string_view text, std::initializer_list<TextArg> values) {
    return strArgSub(text, values);
}

Markup MailTexts::toMapName(std::optional<int> mapType) {
    if (!mapType) return {};
    if (*mapType < RES_WOOD || *mapType > ANY_RESOURCE) return lang(TEXT_UNKNOWN_PLACE, *mapType);
    return lang(MAP_NAME[isResourceTile(*mapType) ? ANY_RESOURCE : *mapType]);
}

Markup MailTexts::toUnionName(std::string_view tag) {
    return tag.empty() ? Markup() : Markup("[" + escapeMarkup(tag) + "]");
}

Markup MailTexts::getNameFormt(std::string_view name, std::string_view tag, std::optional<int> position) {
    Markup text = toUnionName(tag);
    if (position >= GuildDefine::MASERT && position < GuildDefine::FARMER)
        text += "[" + lang(GuildDefine::getPositionText(*position)) + "]";
    text += escapeMarkup(name);
    return text;
}

Markup MailTexts::getDescByLangParams(std::string_view text, std::span<const pt_language_params> params,
                                      std::optional<int> tagPlace, std::optional<int> namePlace) {
    std::vector<TextArg> values;
    for (const pt_language_params& record : params) values.emplace_back(record.param);
    const auto isThere = [&](int place) { return place >= 1 && place <= std::ssize(params); };
    if (tagPlace && isThere(*tagPlace) && isThere(namePlace.value_or(*tagPlace + 1))) {
        const int tag = *tagPlace - 1, name = namePlace.value_or(*tagPlace + 1) - 1;
        values[name] = getNameFormt(params[name].param, params[tag].param);
        values.erase(values.begin() + tag);
    }
    return strArgSub(text, values);
}

Markup MailTexts::getDes_SpySubtitle(int tid, std::string_view actor, std::string_view target,
                                     std::optional<int> mapType) {
    const MailRow& row = Game->Config.getConfig<MailRow>(tid);
    const Markup place = toMapName(mapType);
    if (isOneOf(row.extra_param, {SPY_SUCCEEDED, SPY_FAILED}))
        return getLang(row.sub_title, {lang(Texts::SCOUT), target, place});
    if (isOneOf(row.extra_param, {CITY_SPIED_ON, TROOPS_SPIED_ON})) return getLang(row.sub_title, {actor, place});
    if (isOwnAttackTemplate(tid)) return getLang(row.sub_title, {target, place});
    if (isDefenceTemplate(tid)) return getLang(row.sub_title, {actor, place});
    return Markup(row.sub_title);
}

Markup MailTexts::getDes_SpyContentTitle(const SpyReportShareVo& report) {
    const std::string& content = Game->Config.getConfig<MailRow>(report.tid).content;
    if (report.tid == MAIL::SPIED_CITY) return nameMainSoldiers(content, report.army_list);
    if (report.tid != MAIL::CITY_WAS_SPIED) return Markup(content);
    const int lead = report.actor_lvl - report.target_lvl;
    return getLang(content, {report.actor_name, lang(lead > 0 ? TEXT_HIGHER : lead == 0 ? TEXT_EQUAL : TEXT_LOWER)});
}

}  // namespace corvanth
