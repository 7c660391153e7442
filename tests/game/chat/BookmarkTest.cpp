// Bookmarks: made, renamed, shared, followed and deleted.
#include <gmock/gmock.h>

#include "package/common/preferences/MiniProgramController.h"
#include "package/land/scene/SceneController.h"
#include "package/wars/collection/CollectionController.h"
#include "platform/widget/ListView.h"
#include "protocol/ChatProtocol.h"
#include "protocol/MiniProgramProtocol.h"
#include "tests/game/PlayedGame.h"
#include "tests/game/played/WidgetTree.h"

namespace corvanth {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct BookmarkTest : PlayedGame {
    BookmarkTest() { enterGame(); }

    // Goes through the dialog as a player would, so the name is checked on the way. The second
    // coordinate is fixed at 40, which leaves x alone to tell two places apart.
    void add(int x, const std::string& name, int kind) {
        ctrl<CollectionController>().openAddCollectionView(x, 40, "空地");
        type("AddCollectionView", "hedit_name", name);
        tap("AddCollectionView", "scon_type" + std::to_string(kind));
        tap("AddCollectionView", "btn_ok");
    }
    std::vector<std::string> names() {
        std::vector<std::string> all;
        for (const CollectionVo& bookmark : model<MiniProgramModel>().getCollectionListByType(0))
            all.push_back(bookmark.posName);
        return all;
    }
};

TEST_F(BookmarkTest, AreKeptByTheServerAndDeletedTabByTab) {
    add(1, "  ", 1);
    EXPECT_EQ(lastToast(), "名称不能为空");
    add(1, " 粮仓 ", 1);
    add(2, "云长", 2);
    add(3, "a<b", 3);
    add(3, "再来", 3);
    EXPECT_EQ(lastToast(), "该坐标已在收藏中");
    dropLine();
    // The newest comes first, and 粮仓 has lost the blanks around it. The blank name and the second
    // bookmark on the same tile left nothing behind, and the list is complete again after the line
    // was dropped.
    EXPECT_THAT(names(), ElementsAre("a<b", "云长", "粮仓"));
    ctrl<CollectionController>().openAddCollectionView(4, 40, "空地");
    const auto& place = widget<nx::Label>("AddCollectionView", "rlab_txt");
    EXPECT_NEAR(place.getTextBox().x + place.getTextBox().width / 2, place.getWidth() / 2, 1);
    look("AddCollectionView-place");
    back();

    ctrl<CollectionController>().openCollection();
    run(1);
    tap(row("CollectionView", "pgv1", "云长"), "btn_rename");
    type("AddCollectionView", "hedit_name", "二弟");
    tap("AddCollectionView", "btn_ok");
    look("CollectionView-three");
    tap("CollectionView", "btn_management");
    tap("CollectionView", "btn_all");
    look("CollectionView-managing");
    tapText("CollectionView", "敌人");
    // All were ticked before the tab was changed, yet the deletion reaches only the tab in view,
    // which holds a<b. The second press finds that tab empty and sends nothing.
    tap("CollectionView", "wt_edit/btn_delete");
    EXPECT_THAT(names(), ElementsAre("二弟", "粮仓"));
    look("CollectionView-empty");
    tap("CollectionView", "wt_edit/btn_delete");
    EXPECT_EQ(messages.count<CS_BATCH_DELETE_FAVORITE>(), 1u);
}

TEST_F(BookmarkTest, ASecondTapDoesNotDeleteTheNextOne) {
    for (const float eachWay : {0.f, 1.f}) {
        for (int x = 1; x < 4; ++x) ctrl<MiniProgramController>().reqAddFavorite(1, x, 40, "粮仓");
        ctrl<CollectionController>().openCollection();
        run(1);
        slowLine(eachWay);
        // A fixed point on the screen, not a row: once the first row is gone, the next one moves
        // up under the same point.
        const nx::Vec2 at = middleOf(widget(row("CollectionView", "pgv1", 0), "btn_delete"));
        const std::size_t before = names().size();
        // On the slow line an answer takes two seconds, so the second tap falls 2.3 s after the
        // first, when the next row may just have moved up, and the third 0.3 s later. Of the three
        // only the first may delete. A tap after everything has settled counts again.
        for (const float pause : {2 * eachWay + 0.3f, 0.3f, 1.1f}) {
            engine->tap(at);
            run(pause);
        }
        settle();
        EXPECT_EQ(names().size(), before - 1);
        engine->tap(at);
        settle();
        EXPECT_EQ(names().size(), before - 2);
        slowLine(0);
        back();
    }
}

TEST_F(BookmarkTest, ARowMakesRoomForItsTickAndTakesItBackHoweverQuickTheTaps) {
    add(1, "粮仓", 1);
    ctrl<CollectionController>().openCollection();
    run(1);
    const auto place = [this](std::string_view part) {
        return widget(row("CollectionView", "pgv1", 0), part).getScreenPosition().x;
    };
    const auto bar = [this] { return widget("CollectionView", "wt_edit").getScreenPosition().x; };
    const float home = place("simg_type"), button = place("btn_share");
    tap("CollectionView", "btn_management");
    run(1);
    const float aside = place("simg_type"), barHome = bar();
    EXPECT_GT(aside, home);
    tap("CollectionView", "wt_edit/btn_cancel");
    // No wait is put between these taps, so one movement can be cut off by the next. The row must
    // still end exactly where it was measured at rest, without drifting from a position caught
    // halfway.
    for (int taps = 0; taps < 3; ++taps) {
        tap("CollectionView", "btn_management");
        tap("CollectionView", "wt_edit/btn_cancel");
    }
    run(1);
    EXPECT_EQ(place("simg_type"), home);
    EXPECT_FALSE(shows(row("CollectionView", "pgv1", 0), "scon_select"));
    tap("CollectionView", "btn_management");
    run(1);
    EXPECT_EQ(place("simg_type"), aside);
    EXPECT_EQ(place("btn_share"), button);
    EXPECT_NEAR(bar(), barHome, 0.01);
    EXPECT_EQ(widget(row("CollectionView", "pgv1", 0), "scon_select").getAlpha(), 1);
}

TEST_F(BookmarkTest, RowsThatScrollInWhileManyAreManagedHaveTheirTicksToo) {
    for (int x = 1; x <= 20; ++x) ctrl<MiniProgramController>().reqAddFavorite(1, x, 40, "粮仓");
    ctrl<CollectionController>().openCollection();
    run(1);
    auto& list = dynamic_cast<nx::ListView&>(widget("CollectionView", "pgv1"));
    ASSERT_EQ(list.getItemCount(), 20);
    tap("CollectionView", "btn_management");
    run(1);
    // Cancelling here reaches a row that is out of sight when managing starts again at the top.
    // When it scrolls back in, it must have its tick like the others.
    list.setOffset(50);  // with a row more in sight than at the top
    tap("CollectionView", "wt_edit/btn_cancel");
    run(1);
    list.jumpToTop();
    tap("CollectionView", "btn_management");
    run(1);
    list.setOffset(50);
    run(0.1f);
    // getItem() gives null for a row that is out of sight, so only the rows on the screen are
    // checked.
    for (int index = 0; index < list.getItemCount(); ++index)
        if (nx::Widget* row = list.getItem(index)) EXPECT_EQ(widget(*row, "scon_select").getAlpha(), 1) << index;
}

TEST_F(BookmarkTest, ATileThatAnotherSharesLeadsThereFromTheChat) {
    join("云长").say(CS_SHARE_FAVORITE{120, 45, "a<b"});
    tap("MainUIBottomView", "wt_chat");
    // Item 0 is the date that stands before the first message.
    const nx::Widget& message = *widget<nx::ListView>("ChatView", "page_country/item_lv").getItem(1);
    EXPECT_THAT(text(message), HasSubstr("a<b (120,45)"));
    tap(message, "img_msg");
    run(3);
    EXPECT_FALSE(isOpen("ChatView"));
    EXPECT_EQ(ctrl<SceneController>().getCurrentCenterDisplayerPos(), (TilePos{120, 45}));
}

}  // namespace
}  // namespace corvanth
