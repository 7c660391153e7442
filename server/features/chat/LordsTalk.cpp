#include "server/features/chat/LordsTalk.h"

#include <algorithm>

#include "config/defines/ChatDefine.h"
#include "protocol/ChatProtocol.h"
#include "server/Deeds.h"
#include "server/Saving.h"
#include "server/World.h"
#include "server/features/guild/GuildDeeds.h"
#include "server/features/guild/Membership.h"
#include "server/features/king/Allegiance.h"
#include "server/features/lords/Lords.h"
#include "server/features/march/MarchDeeds.h"

namespace corvanth {
namespace {

using namespace ChatDefine;

constexpr int TALK_CHANCE = 800, REMARK_CHANCE = 1500;  // in ten thousand, at each turn of a lord
constexpr int PAUSE = 7;                                // seconds before an answer

struct Line {
    std::string_view speaker, words;
};

const std::vector<Line> TALKS[] = {
    {{"孔融", "黄巾余党又在城外作乱，诸位出兵时小心。"}, {"公孙瓒", "区区流寇，正好给我的白马义从练手。"}},
    {{"刘备", "桃园结义广纳贤才，新来的主公尽管来投。"}, {"曹操", "玄德又在收买人心了。"}, {"刘备", "孟德说笑了。"}},
    {{"严白虎", "谁又放火烧我的城？！"}, {"郭汜", "借点粮草，何必小气。"}},
    {{"陶谦", "老夫年迈，免战牌一挂，诸位请便。"}},
    {{"曹操", "天下英雄，唯使君与操耳。"}, {"刘备", "方才一声雷，吓得我筷子都掉了。"}},
    {{"孙尚香", "今日招贤，竟得一员良将！"}, {"孙权", "小妹好手气。为兄连招十次，尽是信物。"}},
    {{"荀彧", "兵马未动，粮草先行。城外的农田和伐木场，别让它闲着。"}},
    {{"袁绍", "我有上将颜良，何惧之有！"}, {"田丰", "主公，骄兵必败啊。"}, {"袁绍", "你又来了。"}},
    {{"鲁肃", "越近王宫，土地越是肥沃。"}, {"程普", "盯着的人也越多。"}},
    {{"魏延", "给我五千精兵，十日可到王宫！"}, {"法正", "文长，先派斥候探明虚实再说。"}},
    {{"李傕", "西凉铁骑在此，谁敢挡路！"}, {"夏侯惇", "休得猖狂，可敢出城一战？"}},
    {{"糜竺", "旅行商人今日的货色不错，去晚了可就没了。"}},
    {{"廖化", "又折了一阵，医馆都住满了。"}, {"徐晃", "胜败乃兵家常事。多建几座医馆，伤兵便不至于枉死。"}},
    {{"刘表", "荆州只求自保，诸位莫来相扰。"}, {"蔡瑁", "主公放心，城墙我已修过三遍了。"}},
    {{"李典", "募兵所多建几座，一次能练的兵就多了。"}, {"乐进", "战旗也得升，不然兵再多也带不出城。"}},
    {{"甄宓", "夜深了，诸位离城之前，莫忘挂起免战牌。"}},
    {{"张鲁", "入我道者，只须五斗米。"}, {"李傕", "米我有，都是抢来的，收不收？"}},
    {{"曹仁", "守城之道，城头须有良将。"}, {"颜良", "守什么城，杀出去便是！"}},
    {{"孙权", "生子当如我，这话可是孟德说的。"}, {"曹操", "……我何时说过？"}},
    {{"法正", "据点的贡品按时送到，占着不亏。"}, {"郭汜", "多谢提醒，你占的是哪一座？"}},
    {{"孔融", "座上客常满，樽中酒不空，吾无忧矣。"}, {"陶谦", "文举，你的采集队还在城外呢。"}},
    {{"荀彧", "天下大势，分久必合，合久必分。"}},
};
constexpr std::string_view REMARKS[] = {"诸位有空，莫忘为联盟科技捐献。",     "营造研究若需相助，尽管开口。",
                                        "若遇敌袭，速报坐标，我即刻发兵。",   "联盟商店上了新货，积分别攒着。",
                                        "精英野怪一个人啃不动，发起集结吧。", "攻城之前先侦察，莫要白白折损人马。",
                                        "每日的联盟宝藏，记得去挖。",         "同心戮力，何愁大业不成。"};
constexpr std::string_view ANSWERS[] = {"此言甚合我意。", "阁下是何方英雄？久仰久仰。", "哈哈，痛快！",
                                        "且看日后分晓。", "改日煮酒，再与阁下细论。"};
constexpr std::string_view ALLIES_ANSWERS[] = {"说得是。", "有用得着的地方，尽管吩咐。", "好，就这么办！",
                                               "我也正有此意。"};
constexpr std::string_view LAMENTS[] = {"，我与你无冤无仇，为何破我城池！", "，今日之败，来日必报！",
                                        "好生厉害，粮草拿去便是，莫再来了。"};

// Each list is gone through in turn, so that nothing is heard twice in a row.
struct Said {
    std::size_t talks = 0, remarks = 0, answers = 0, laments = 0;
    SAVED(talks, remarks, answers, laments)
};

template <class List>
const auto& nextOf(const List& list, std::size_t& said) {
    return list[said++ % std::size(list)];
}

void sayLater(Player& lord, CHANNEL channel, std::string words, int pauses = 1) {
    askLater(lord, PAUSE * pauses, CS_CHAT_SEND{channel, std::move(words)});
}

Player& speakerOf(World& world, const Line& line) {
    return *world.state<Lords>().all()[std::ranges::find(roster(), line.speaker, &Lord::name) - roster().begin()];
}

void beginTalk(World& world) {
    for (int pauses = 0; const Line& line : nextOf(TALKS, world.state<Said>().talks))
        sayLater(speakerOf(world, line), Country, std::string(line.words), pauses++);
}

// Any lord who hears what the player says in the channel.
Player* listenerTo(Player& player, CHANNEL channel) {
    std::vector<Player*> lords = player.world.state<Lords>().all();
    std::erase_if(lords, [&](Player* lord) {
        return !lord->state<Membership>().isPresent() || (channel == Union && !areAllied(*lord, player));
    });
    return lords.empty() ? nullptr : player.world.random.pick(lords);
}

bool hasPlayerAsAlly(Player& lord) {
    return std::ranges::any_of(lord.world.players(), [&](const auto& other) {
        return !other.second->isLord() && areAllied(lord, *other.second);
    });
}

void takeTurn(Player& lord, const Lord&) {
    World& world = lord.world;
    if (world.random.chance(TALK_CHANCE)) beginTalk(world);
    if (hasPlayerAsAlly(lord) && world.random.chance(REMARK_CHANCE))
        sayLater(lord, Union, std::string(nextOf(REMARKS, world.state<Said>().remarks)));
}

void answer(const Deed::Chatted& deed) {
    const CHANNEL channel = deed.channel == Union ? Union : Country;
    Player* lord = deed.player.isLord() ? nullptr : listenerTo(deed.player, channel);
    if (!lord) return;
    std::size_t& said = lord->world.state<Said>().answers;
    sayLater(*lord, channel, std::string(channel == Union ? nextOf(ALLIES_ANSWERS, said) : nextOf(ANSWERS, said)));
}

void greet(const Deed::JoinedGuild& deed) {
    if (Player* lord = deed.player.isLord() ? nullptr : listenerTo(deed.player, Union))
        sayLater(*lord, Union, deed.player.name + "来了！往后便是自家人。");
}

void lament(const Deed::BattleFought& deed) {
    if (!deed.site.isCity() || !deed.site.owner->isLord() || !deed.result.attackersWon) return;
    const Player& victor = *deed.result.attackers.parties.front().player;
    Player& lord = *deed.site.owner;
    if (!victor.isLord())
        sayLater(lord, Country, victor.name + std::string(nextOf(LAMENTS, lord.world.state<Said>().laments)));
}

}  // namespace

void addLordsTalk(World& world) {
    Lords& lords = world.state<Lords>();
    lords.onSetUp(Settling::Last, [](Player& player, const Lord& lord) {
        if (&lord == &roster().front()) beginTalk(player.world);
    });
    lords.onTurn(takeTurn);
    world.listen(answer);
    world.listen(greet);
    world.listen(lament);
}

KEPT(World, Said)

}  // namespace corvanth
