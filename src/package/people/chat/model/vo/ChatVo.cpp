/*
 * Turns a raw chat entry into the text and the optional link that the screens show. The
 * constructor copies the entry and runs describe once, which picks a text by message type and,
 * within some types, by text id or by a number among the parameters. A parameter that is missing
 * reads as empty or 0, so a short entry still gives a text. The name lines are built at each call
 * instead, since they depend on the channel.
 */
#include "package/people/chat/model/vo/ChatVo.h"

#include <charconv>

#include "config/Texts.h"
#include "config/defines/EmailDefine.h"
#include "config/defines/WorldDefine.h"
#include "config/rows/GuildManorRows.h"
#include "config/rows/HeroRows.h"
#include "config/rows/MailRows.h"
#include "core/GameMode.h"
#include "core/utils/ColorUtil.h"
#include "package/common/global/model/KingData.h"
#include "package/people/email/model/MailTexts.h"
#include "package/people/guild/model/GuildDefine.h"

namespace corvanth {
namespace {

using namespace ChatDefine;
namespace OBJECT = SceneDefine::World_SCENE_OBJ_TYPE;

constexpr int TEXT_GUILD_LINK = 14416, TEXT_INVITATION = 14419, TEXT_RALLY_ON_CITY = 28035, TEXT_RALLY = 28033,
              TEXT_ALLY_ATTACKED = 28065, TEXT_CALL_FOR_AID = 28066;
constexpr int TEXT_UNKNOWN_TEMPLATE = 516011, TEXT_NO_TEMPLATE = 516012;
constexpr std::string_view QUALITY_COLOURS[] = {"#ffffff", "#5dd55a", "#84b0df", "#b67aec", "#f2c05f", "#ed2f2d"};

// Qualities count from 1: 1 takes the first colour and 6 the last. Values outside are pulled in,
// so 0 is shown as 1 and 9 as 6.
Markup inQuality(const TextArg& name, std::int64_t quality) {
    return ColorUtil::getColorTxt(
        name, QUALITY_COLOURS[std::clamp<std::int64_t>(quality, 1, std::size(QUALITY_COLOURS)) - 1]);
}

// An empty tag gives no brackets at all, so that a player without a guild shows as the bare name.
std::string bracketed(const std::string& tag) { return tag.empty() ? "" : "[" + escapeMarkup(tag) + "]"; }

// The given values fill the first places of the text and the parameters from firstPlace follow.
// With one value and firstPlace 3, "{0}" is that value and "{1}" is parameter 3.
Markup filled(const ChatVo& message, std::vector<TextArg> values = {}, std::size_t firstPlace = 1) {
    for (std::size_t place = firstPlace; place <= message.data.params.size(); ++place)
        values.emplace_back(message.param(place));
    return strArgSub(storedText(message.data.tid), values);
}

ChatLink tileAt(const ChatVo& message, std::size_t place) {
    return {.x = static_cast<int>(message.number(place)), .y = static_cast<int>(message.number(place + 1))};
}

Markup describeReport(const ChatVo& message) {
    using namespace SharedReport;
    constexpr int TEXT_SPIED = 16059, TEXT_WON = 16057, TEXT_LOST = 16058, TEXT_HELD = 16060, TEXT_FELL = 16061;
    // A tag is followed at once by its player's name, so tag + 1 reads the name. A report of an
    // attack names the defender, and one of a defence the attacker.
    const auto against = [&](int text, BattleParam tag) {
        return lang(text, Markup(bracketed(message.param(tag))), message.param(tag + 1));
    };
    // The choice hangs on the mail template among the parameters, not on the entry's own text id.
    const auto tid = static_cast<int>(message.number(TEMPLATE)), place = static_cast<int>(message.number(SPIED_PLACE));
    switch (tid) {
        case MAIL::SPIED_CITY:
        case MAIL::SPIED_PLACE:
        case MAIL::SPIED_FORT:
            return lang(TEXT_SPIED, message.param(SPIED), place ? MailTexts::toMapName(place) : Markup());
        case MAIL::CITY_ATTACK_WON:
            return against(TEXT_WON, DEFENDER_TAG);
        case MAIL::CITY_DEFENCE_LOST:
            return against(TEXT_FELL, ATTACKER_TAG);
        case MAIL::CITY_ATTACK_LOST:
        case MAIL::ATTACK_REPELLED:
            return against(TEXT_LOST, DEFENDER_TAG);
        case MAIL::CITY_DEFENCE_WON:
            return against(TEXT_HELD, ATTACKER_TAG);
        case MAIL::ATTACK_WON:
        case MAIL::DEFENCE_LOST:
        case MAIL::ATTACK_LOST:
        case MAIL::DEFENCE_WON:  // without its place, which would stand as "{0}"
            return strArgSub(Game->Config.getConfig<MailRow>(tid).title, std::vector<TextArg>{""});
        default:
            return lang(TEXT_UNKNOWN_TEMPLATE, tid);
    }
}

Markup describeRally(const ChatVo& message) {
    const std::int64_t target = message.number(Rally::TARGET_TYPE);
    if (target == OBJECT::PLAYER_CITY) return lang(TEXT_RALLY_ON_CITY, message.rallyTarget());
    if (target == OBJECT::MONSTER_TYPE || target == OBJECT::ALLIANCE_BUILD_TYPE)
        return lang(TEXT_RALLY, message.rallyTarget());
    return lang(TEXT_NO_TEMPLATE);
}

Markup describeHero(const ChatVo& message) {
    const HeroRow* hero = Game->Config.getConfig<HeroRow>().find(static_cast<int>(message.number(1)));
    // A hero that the config does not know leaves an empty name in the sentence.
    return langLoose(message.data.tid, hero ? inQuality(lang(hero->name1), hero->quality) : Markup());
}

Markup describeTreasure(const ChatVo& message) {
    const TreasureRow* treasure = Game->Config.getConfig<TreasureRow>().find(static_cast<int>(message.number(1)));
    const std::string_view color = GuildDefine::getPreciousColor(static_cast<int>(message.number(2)));
    return langLoose(message.data.tid, treasure ? ColorUtil::getColorTxt(lang(treasure->name), color) : Markup());
}

ChatUtil::Message describeText(const ChatVo& message) {
    const int tid = message.data.tid;
    if (tid == 0) return Game->ChatUtil.decodeMsg(message.data.content);
    // Parameters 1 and 2 are tag and name and become one value, so the rest starts at 3. With
    // "ABC", "Tom", "7" and "9" the text gets "[ABC]Tom", "7" and "9", and the call for aid below
    // links to tile 7, 9.
    if (tid == TEXT_ALLY_ATTACKED) return {filled(message, {message.taggedName(1)}, 3)};
    if (tid == TEXT_CALL_FOR_AID) return {filled(message, {message.taggedName(1)}, 3), tileAt(message, 3)};
    return {filled(message)};
}

ChatUtil::Message describe(const ChatVo& message) {
    switch (message.data.type) {
        case NORMAL:
            return describeText(message);
        case UNION_LINK:
            return {lang(TEXT_GUILD_LINK)};
        case POS_SHARE:
            // Without a text id the entry is shown by its own content, and no tile is linked.
            if (message.data.tid == 0) break;
            return {filled(message), tileAt(message, 2)};
        case EMAIL_SHARE:
            return {describeReport(message), ChatLink{.type = MSGDATA::Email,
                                                      .email_type = EmailDefine::REPORT_BATTLE,
                                                      .id = {message.number(SharedReport::MAIL_ID)}}};
        case UNION_TEAM:
            return {describeRally(message)};
        case UNION_INVITE:
            return {lang(TEXT_INVITATION)};
        case UNION_TREASURE:
            return {describeTreasure(message)};
        case UNION_SHARE_HERO:
            return {describeHero(message)};
    }
    return {Markup(message.data.content)};
}

}  // namespace

ChatVo::ChatVo(const pt_chat_data& entry) : data(entry) {
    // Runs while content and code are still empty, so describe and its helpers must read nothing
    // of the message but data, which the initialiser has filled.
    ChatUtil::Message shown = describe(*this);
    content = std::move(shown.content);
    code = shown.code;
}

bool ChatVo::isOwn() const { return data.sender_id == kingData().kingId; }

const std::string& ChatVo::param(std::size_t place) const {
    // Static, because the caller gets a reference that must outlive this call. For a place that
    // exists it points into data, and so lasts no longer than the message.
    static const std::string NONE;
    return place >= 1 && place <= data.params.size() ? data.params[place - 1].param : NONE;
}

std::int64_t ChatVo::number(std::size_t place) const {
    const std::string& text = param(place);
    std::int64_t value = 0;
    // On text that is no number, or too large for 64 bits, value stays 0; "12ab" gives 12.
    std::from_chars(text.data(), text.data() + text.size(), value);
    return value;
}

Markup ChatVo::taggedName(std::size_t tagPlace) const {
    return Markup(bracketed(param(tagPlace)) + escapeMarkup(param(tagPlace + 1)));
}

Markup ChatVo::rallyTarget() const {
    // A guild building takes only its tag from the parameters; the name is the fixed text for a
    // fortress.
    return number(Rally::TARGET_TYPE) == OBJECT::ALLIANCE_BUILD_TYPE
               ? Markup(bracketed(param(Rally::TARGET_TAG)) + lang(Texts::GUILD_FORTRESS))
               : taggedName(Rally::TARGET_TAG);
}

Markup ChatVo::toStringNameByChoose(bool withGuild, bool withPosition) const {
    const int position = data.sender_union_pos;
    Markup line;
    if (withGuild && !data.sender_union_name.empty())
        line += ColorUtil::getNormalGrayTxt("[" + data.sender_union_name + "] ");
    // The range ends before FARMER, so that position gets no title.
    if (withPosition && position >= GuildDefine::MASERT && position < GuildDefine::FARMER)
        line += ColorUtil::getColorTxt("[" + lang(GuildDefine::getPositionText(position)) + "] ",
                                       GuildDefine::getPositionColor(position));
    line += ColorUtil::getNormalGrayTxt(data.sender_name);
    return line;
}

Markup ChatVo::toStringName(int channel) const {
    // The guild is left out in the two guild channels, and the position in Country. Union thus
    // gives "[position] name" and Country "[guild] name".
    Markup line = toStringNameByChoose(channel != Union && channel != Union_Sys, channel != Country);
    if (!data.sender_posname.empty()) line += ColorUtil::getOrangeTxt("[" + data.sender_posname + "]");
    return line;
}

}  // namespace corvanth
