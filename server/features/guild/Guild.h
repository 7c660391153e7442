// One alliance: its name, its members and what they may do. Features keep what is theirs in `guild.state<T>()`.
//
//     if (Guild* guild = guildOf(player)) guild->sendAll(SC_UPDATE_SHOP_INFO{...});
//     Guild& guild = guildAsked(player, GuildDefine::ACCESS_GUILD_SHOP_SUPPLY);  // refuses without alliance or right
//
// A disbanded alliance stays in memory without members, so a reference to one never dangles.
#pragma once

#include <cstdint>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "config/defines/GuildDefine.h"
#include "server/World.h"

namespace corvanth {

struct GuildBuildRow;
struct pt_guild_class;
struct pt_guild_info;
struct pt_guild_member_data;

class Guild : public States<Guild> {
public:
    struct Member {
        Player& player;
        int memberClass = GuildDefine::MEMBER_CLASS_6;
        int position = GuildDefine::FARMER;
        int enterTime = 0;
    };
    struct Settings {
        std::string name, title, declaration;
        std::vector<int> labels;
        int flag = 0, mostMembers = 0;
        bool isOpen = true;  // anybody joins at once; else those who reach the limits may apply
        int levelLimit = 0, powerLimit = 0;
    };

    Guild(World& world, Id64 id, Settings settings);

    World& world;
    const Id64 id;

    const Settings& settings() const { return _settings; }
    const std::string& name() const { return _settings.name; }
    std::string tag() const;  // the title, else the start of the name
    void change(Settings settings);

    const std::map<Id64, Member>& members() const { return _members; }  // without applicants
    const Member* find(Id64 player) const;
    const Member& memberAsked(Id64 player) const;  // for ids in requests
    const Member* holderOf(int position) const;
    Player& master() const { return holderOf(GuildDefine::MASERT)->player; }
    bool isFull() const { return std::ssize(_members) >= _settings.mostMembers; }
    bool hasPlayers() const;  // and not only lords
    std::int64_t power() const;
    bool allows(const Player& player, int access) const;
    bool meets(const GuildBuildRow& building) const;  // it has the members and the power that open it

    template <class M>
    void sendAll(const M& message) const {
        for (const auto& [id, member] : _members) member.player.send(message);
    }

    std::int64_t funds() const { return _funds; }
    void addFunds(std::int64_t amount);
    void checkFunds(std::int64_t amount) const;  // both refuse when they do not suffice
    void payFunds(std::int64_t amount);

    // Coming, rising and going. Whoever calls these has made the checks.
    void admit(Player& player, int memberClass = GuildDefine::MEMBER_CLASS_6);
    void release(Player& player);
    void setClass(Player& player, int memberClass);  // an official loses his office
    void appoint(Player& player, int position);
    void makeMaster(Player& player);  // the old one goes to the third class

    const std::set<Id64>& applicants() const { return _applicants; }
    void addApplicant(Player& player);
    void removeApplicant(Id64 player);
    std::set<Id64> invited;

    const std::set<Id64>& seekers(int position) { return _seekers[position]; }  // of an office
    void addSeeker(Player& player, int position);

    bool classHolds(int memberClass, int access) const { return _rights.at(memberClass).contains(access); }
    void switchRight(int memberClass, int access);
    void nameClass(int memberClass, std::string name) { _classNames.at(memberClass) = std::move(name); }

    std::string fortressName(int building) const;
    void nameFortress(int building, std::string name) { _fortressNames[building] = std::move(name); }

    // What clients hear
    void tellAll(Player& member);
    void tellSummary(Player& member) const;
    void tellSummaries() const;
    void tellMember(Player& changed) const;  // or an applicant; to everybody
    void tellMembers(Player& member) const;
    void tellClasses() const;
    void tellRights() const;
    void tellSoon(Player& changed);  // for what changes often and is not urgent, such as power
    pt_guild_info describe(const Player& viewer) const;
    pt_guild_member_data describeMember(Player& player) const;
    std::vector<pt_guild_class> describeClasses() const;

private:
    friend class Guilds;

    void tellUntold();
    void rank(Player& player, int memberClass, int position);
    void markAllegiance(Player& player) const;
    void tellRights(Player& member) const;
    void tellSeekers(Player& member) const;
    void forgetSeeker(Id64 player, int filledPosition = 0);

    Settings _settings;
    std::map<Id64, Member> _members;
    std::set<Id64> _applicants, _untold;
    std::map<int, std::set<Id64>> _seekers;
    std::map<int, std::set<int>> _rights;
    std::map<int, std::string> _classNames, _fortressNames;
    std::int64_t _funds = 0;
    SAVED(invited, _settings, _applicants, _untold, _seekers, _rights, _classNames, _fortressNames, _funds)
    UNSAVED(_members)
};

std::int64_t savedName(const Guild& guild);
Guild* findSaved(SaveReader& in, std::int64_t name, const Guild*);

Guild* guildOf(Player& player);                     // nothing outside an alliance
Guild& guildAsked(Player& player, int access = 0);  // for requests: refuses outside one, and without the right

}  // namespace corvanth
