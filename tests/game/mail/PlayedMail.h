// A played game with a player's verbs for the mailbox.
#pragma once

#include "package/people/email/EmailController.h"
#include "server/features/guild/Guild.h"
#include "server/features/guild/Guilds.h"
#include "server/features/mail/Post.h"
#include "tests/game/scene/PlayedWorldMap.h"

namespace corvanth {

struct PlayedMail : PlayedWorldMap {
    PlayedMail() { enterGame(); }

    static EmailController& mailbox() { return ctrl<EmailController>(); }

    // Gives the sliding page 0.3 seconds before settling, so that the next tap meets it at rest.
    void slideOver() {
        run(0.3f);
        settle();
    }
    // Can be called with the mailbox already open: the bottom bar is tapped only when EmailView is
    // not there.
    void openKind(std::string_view tile) {
        if (!isOpen("EmailView")) tap("MainUIBottomView", "btnEmail");
        tapText("EmailView", tile);
        slideOver();
    }
    void openRow(std::string_view list, std::string_view words) {
        tap(row(list, "lv1", words), "rlab_title");
        slideOver();
    }
    void leave(std::string_view page) {
        tap(page, "fullScreen_btn_close");
        slideOver();
    }
    // On the end of the label's text, where its link stands.
    void tapLink(const nx::Label& label) {
        const nx::Rect box = label.getTextBox();
        // Twenty units in from the right end and half way down: a text box at x 10, 200 wide and
        // 30 high, is tapped at (190, 15) in the label's own space, then converted to the world's.
        tapAt(label.toWorld({box.x + box.width - 20, box.y + box.height / 2}));
    }
    void scrollTo(std::string_view page, float offset) {
        auto& list = widget<nx::ListView>(page, "lv1");
        list.jumpToBottom();  // only then is its length known
        // After the jump getOffset() is the end of the list, so a larger wish is cut to it: 500 in
        // a list that ends at 320 gives 320.
        list.setOffset(std::min(offset, list.getOffset()));
        run(0.05f);
    }
    static bool holds(const std::string& text, std::string_view words) { return text.find(words) != text.npos; }

    Guild& foundGuild(Player& master) {
        Guild::Settings settings;
        settings.name = "江东子弟";
        settings.title = "吴";
        settings.flag = 1001;
        settings.mostMembers = 30;
        Guild& guild = server.world().state<Guilds>().found(master, settings);
        settle();
        return guild;
    }
};

}  // namespace corvanth
