// The real mail list and chat under a quick finger: a thousand rows beside twenty, each with words of its own.
#include "bench/game/Frames.h"
#include "config/ConfigManager.h"
#include "config/rows/ItemRows.h"
#include "package/people/chat/ChatController.h"
#include "package/people/email/EmailController.h"
#include "platform/gfx/Picture.h"
#include "platform/widget/ListView.h"
#include "protocol/ChatProtocol.h"
#include "tests/game/PlayedGame.h"

using namespace corvanth;

namespace {

struct Lists : PlayedGame {
    Lists() : PlayedGame({.frame = {1080, 2280}, .display = nx::Engine::Display::OFFSCREEN}) {
        enterGame();
        // Item names serve as vocabulary, so the game has to be entered and its tables at hand
        // before any list is filled.
        for (const ItemRow& item : game->Config.getConfig<ItemRow>()) _words.push_back(game->Config.text(item.name1));
    }
    // Googletest leaves this pure virtual; without a body the fixture could not be created by
    // hand, as the benchmarks do.
    void TestBody() override {}

    // Fills the model directly, without the server, and only then opens the list. The highest id
    // is the newest: of twenty mails, number 20 is sent now and number 1 is 19 * 20 = 380 seconds
    // old.
    nx::ListView& mails(int count) {
        std::vector<pt_msg_data> records;
        for (int id = 1; id <= count; ++id)
            records.push_back({.id = id, .send_time = timeOf(count - id), .title = words(1), .sub_title = words(3)});
        model<EmailModel>().updateMailList(EmailDefine::MSG_SYS, count, count, records);
        ctrl<EmailController>().openMailList(EmailDefine::MSG_SYS);
        return shown("EmailSystemListView", "lv1");
    }

    // The lines go through the player's connection, and settle() lets them arrive before the chat
    // is opened. Every fourth line is the player's own; heads run from 1 to 8, and texts from one
    // to six words, so rows differ in length.
    nx::ListView& chat(int count) {
        SC_CHAT_LIST lines{.channel = ChatDefine::Country, .type = 1};
        for (int id = 1; id <= count; ++id)
            lines.chat_list.push_back({.id = id,
                                       .type = ChatDefine::NORMAL,
                                       .sender_id = id % 4 ? Id64{id} : player().id,
                                       .sender_name = words(1),
                                       .sender_head = 1 + id % 8,
                                       .send_time = timeOf(count - id),
                                       .content = words(1 + id % 6)});
        player().send(lines);
        settle();
        ctrl<ChatController>().openEnter();
        return shown("ChatView", "page_country/item_lv");
    }

    // From end to end and back.
    void scroll(benchmark::State& state, nx::ListView& list) {
        float step = 60;  // design units a frame
        timeFrames(state, [&](int) {
            // The turn is decided before the move: at the bottom while going down, or at the top
            // while going up, the step changes its sign, so the finger never keeps pushing against
            // an end.
            if (step > 0 ? list.isAtBottom() : list.getOffset() <= 0) step = -step;
            list.setOffset(list.getOffset() + step);
            engine->step(FRAME);
        });
        state.counters["rows"] = list.getItemCount();
    }

private:
    static int timeOf(int rowsAgo) { return static_cast<int>(SERVER_TIME) - rowsAgo * 20; }

    // Words are joined without spaces between them.
    std::string words(int count) {
        std::string text;
        while (count-- > 0) text += _random.pick(_words);
        return text;
    }

    // One frame lets the opened screen come up and ask for its pictures; these are then waited
    // for, and a second frame takes them in before the list is handed out.
    nx::ListView& shown(std::string_view screen, std::string_view list) {
        run(1);
        engine->pictures().finishLoading();
        engine->step(FRAME);
        return widget<nx::ListView>(screen, list);
    }

    std::vector<std::string> _words;
    // A fixed seed, so each run scrolls through the same texts.
    Random _random{1};
};

void scrollMails(benchmark::State& state) {
    Lists lists;
    lists.scroll(state, lists.mails(static_cast<int>(state.range(0))));
}
BENCHMARK(scrollMails)->Arg(20)->Arg(1000)->Apply(asFrames)->Iterations(2000);

void scrollChat(benchmark::State& state) {
    Lists lists;
    lists.scroll(state, lists.chat(static_cast<int>(state.range(0))));
}
BENCHMARK(scrollChat)->Arg(20)->Arg(1000)->Apply(asFrames)->Iterations(2000);

}  // namespace
