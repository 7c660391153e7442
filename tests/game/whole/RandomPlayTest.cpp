// The game under a player who does anything, and under a server that says anything.
#include "package/global/model/KingData.h"
#include "server/features/guild/Guild.h"
#include "server/features/king/King.h"
#include "server/features/lords/Lords.h"
#include "tests/game/PlayedGame.h"
#include "tests/support/WildMessages.h"

namespace corvanth {
namespace {

struct RandomPlay : PlayedGame {
    RandomPlay() {
        addGlobalEventHandler(Event::UI_OPEN, &RandomPlay::onOpen);
        enterGame();
        server.world().state<Lords>().settle();
        for (const char* command :
             {"city 18", "army 1001 5000", "wound 100", "hero 5001 20", "hero 3001 5", "mail 3", "item 120301 10"})
            gm(command);
        for (const MoneyTypeInfo& money : MONEY_TYPES) player().state<King>().gain(money.type, 3'000'000);
        settle();
    }

    void onOpen(const ScreenEvent& screen) { ++opened[std::string(screen.name)]; }

    static nx::Vec2 middleOf(const nx::Widget& widget) {
        return widget.toWorld({widget.getWidth() / 2, widget.getHeight() / 2});
    }

    struct Target {
        std::shared_ptr<nx::Widget> widget;
        std::string path;
    };
    // What a finger can reach now.
    void findTargets(nx::Node& node, const std::string& above, std::vector<Target>& found) {
        auto* widget = dynamic_cast<nx::Widget*>(&node);
        if (!node.isVisible()) return;
        const std::string path = widget ? above + "/" + widget->getName() : above;
        if (widget && widget->isTouchEnabled() && widget->getTypeName() != "UI" &&
            std::ranges::count(engine->widgets().widgetsAt(middleOf(*widget)), widget))
            found.push_back({std::static_pointer_cast<nx::Widget>(widget->shared_from_this()), path});
        for (const auto& child : node.getChildren()) findTargets(*child, path, found);
    }

    // What was seldom touched is likelier, and ways out are not: so the play goes deep.
    void touchSomething() {
        std::vector<Target> targets;
        findTargets(engine->widgets().getRootWidget(), "", targets);
        if (targets.empty()) return back();
        const Target target = random.pick(targets, [&](const Target& each) {
            return 1 + (each.path.ends_with("close") ? 10 : 1000) / (1 + touched[each.path] * touched[each.path]);
        });
        ++touched[target.path];
        note(target.path);
        const nx::Vec2 at = middleOf(*target.widget);
        if (random.chance(800)) return dragAt(at, anywhere());
        if (random.chance(500)) {
            engine->touch(nx::TouchPhase::BEGAN, {{0, at}});
            run(0.8f);
            return engine->touch(nx::TouchPhase::ENDED, {{0, at}});
        }
        tapAt(at);
        static const std::string WORDS[] = {"5", "999999999", "-1", "桃园", "a<b", "330,200"};
        if (engine->widgets().edited()) engine->type(random.pick(WORDS) + "\n");
    }

    nx::Vec2 anywhere() {
        const nx::Size window = engine->frameSize();
        const auto x = static_cast<float>(random.below(static_cast<int>(window.width)));
        return {x, static_cast<float>(random.below(static_cast<int>(window.height)))};
    }

    void step() {
        const std::int64_t lot = random.below(100);
        if (lot < 76) return touchSomething();
        if (lot < 88) return note("tap beside"), tapAt(anywhere());
        if (lot < 91) return note("drag"), dragAt(anywhere(), anywhere());
        if (lot < 97) return note("back"), back();
        if (lot < 99) return note("time"), pass(random.chance(1000) ? 86400 : random.between(5, 900));
        note("drop");
        dropLine();
    }

    void note(const std::string& action) {
        latest.push_back(action);
        if (latest.size() > 6) latest.pop_front();
    }

    Random random{static_cast<std::uint64_t>(chanceSeed())};
    std::map<std::string, int> opened, touched;
    std::deque<std::string> latest;
};

TEST_F(RandomPlay, FindsNoErrorAndNoScreenThatCannotBeLeft) {
    const int steps = chanceSteps(400);
    for (int i = 0; i < steps && errors.empty(); ++i) {
        if (!question().empty()) until([&] { return !isOpen("GuideLinkView"); });  // it lies above, and goes by itself
        if (question().find("离开游戏") != std::string::npos) decline();
        if (isOpen("LoginView")) enterGame(random.chance(5000) ? "tester" : "another");
        if (i == steps / 3 && !guildOf(player()))
            guildOf(*server.world().state<Lords>().all().front())->admit(player(), GuildDefine::MEMBER_CLASS_3);
        step();
        run(0.2f);
    }
    EXPECT_EQ(errors, "") << "after " << testing::PrintToString(latest);
    std::cout << opened.size() << " screens were opened\n";
    EXPECT_GT(opened.size(), 20u);
    for (int tries = 0; tries < 30 && game->UI.isFullScreenOpen(); ++tries) {
        question().empty() ? back() : confirm();
        run(1);
    }
    EXPECT_FALSE(game->UI.isFullScreenOpen()) << testing::PrintToString(game->UI.getAllOpenUINameAndOrderStr());
}

struct AnyMessage {
    static inline PacketID ID;
    std::string bytes;
};
void encode(const AnyMessage& message, std::string& out) { out = message.bytes; }

// Errors are in order here, each reported at its boundary. The game only has to live through them.
TEST_F(RandomPlay, WildMessagesNeitherCrashNorHangTheGame) {
    Player& me = player();
    WildMessages wild(true,
                      {1001, 5001, 3001, 40001, 110101, 120301, 205, 335, 900001, player().id.value, 1'800'000'100});
    for (int i = 0; i < chanceSteps(1500); ++i) {
        const WildMessages::Message message = wild.next();
        AnyMessage::ID = message.kind.id;
        me.send(AnyMessage{message.payload});
        if (i % 20 == 0) run(0.05f);
        errors.clear();
    }
    leaveGame();
    errors.clear();
    enterGame();
    EXPECT_EQ(kingData().coin, player().state<King>().amount(MoneyType::Coin));
}

}  // namespace
}  // namespace corvanth
