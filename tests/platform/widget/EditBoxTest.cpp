/*
 * Drives text boxes as a player would and checks their text, caret, selection and signals.
 * engine.type brings signs, tab and return, manager.press brings the editing keys, and
 * manager.compose brings input that is not finished yet. The fixture opens a page with one box for
 * at most five signs and a button at its foot; some tests open further pages above it.
 */
#include "Screen.h"
#include "platform/device/Clock.h"

using namespace nx;

namespace {

class EditBoxTest : public Screen {
protected:
    EditBoxTest()
        : ui(open("<UI><EditBox name='name' at='center' width='300' maxLength='5'/><Button name='save' "
                  "at='bottom'/></UI>")),
          box(get<EditBox>(ui, "name")),
          save(get(ui, "save")) {}
    // {LEFT, true} widens the selection, {LEFT, false, true} goes by a word.
    struct Press {
        TextKey key;
        bool selects = false, byWord = false;
    };
    // Hides the press of Screen, which puts a finger down; tests that need that one write
    // this->Screen::press.
    void press(std::vector<Press> keys) {
        for (const Press& press : keys) manager.press(press.key, press.selects, press.byWord);
    }
    // Where the finger points between two signs; the caret goes there.
    Vec2 behind(int signs) {
        // Counts from the start of the whole text. This moves the real caret, so a test works out
        // its points before the gesture that uses them.
        press({{HOME, false, true}});
        press(std::vector<Press>(signs, {RIGHT}));
        const Rect caret = box.getCaretBox();
        return box.toWorld({caret.x, caret.y + caret.height / 2});
    }
    using enum TextKey;

    UI& ui;
    EditBox& box;
    Widget& save;
};

// Many screens check the text at the end of editing and only then allow to save it.
TEST_F(EditBoxTest, EditingEndsBeforeTheTapThatEndsIt) {
    save.setEnabled(false);
    std::string saved;
    // Runs when editing begins. If the second tap on the box began it anew, "关羽" would be lost.
    box.AttachWithIme.connect([&](EditBox& b) { b.setText(""); });
    // Has to run before the tap on save is judged, or the button would still be disabled and saved
    // would stay empty.
    box.DetachWithIme.connect([&](EditBox& b) {
        b.setText(b.getText() + "!");
        save.setEnabled(true);
    });
    save.Clicked.connect([&](Widget&) { saved = box.getText(); });
    engine.type("lost");  // nobody edits
    tap(box);
    EXPECT_TRUE(box.isEditing());
    engine.type("关羽");
    tap(box);  // goes on
    engine.type("a");
    tap(save);
    EXPECT_FALSE(box.isEditing());
    EXPECT_EQ(saved, "关羽a!");
}

TEST_F(EditBoxTest, TakesWhatItsRulesAllow) {
    box.startEditing();
    engine.type("一二三");
    // Only two of these four fit after the first three: the text is cut, not refused.
    engine.type("四五六七");
    EXPECT_EQ(box.getText(), "一二三四五");
    manager.press(BACKSPACE);
    EXPECT_EQ(box.getText(), "一二三四");
    box.setText("");
    box.setDigitsOnly(true);
    // The letter and the Chinese number are dropped, and the return key ends the editing in a box
    // of one line, so it is started again below.
    for (const char* sign : {"1", "a", "二", "2", "\n"}) engine.type(sign);
    EXPECT_EQ(box.getText(), "12");
    box.startEditing();
    engine.type("\n");
    EXPECT_FALSE(box.isEditing());
    box.setDigitsOnly(false);
    box.setMultiline(true);
    box.startEditing();
    engine.type("\n");
    EXPECT_EQ(box.getText(), "12\n");
    // Keeps the page and its box alive once they have left the tree, as ui and box are mere
    // references.
    const NodeRef kept = ui.shared_from_this();
    ui.removeFromParent(false);
    EXPECT_FALSE(box.isEditing());
}

TEST_F(EditBoxTest, ANumberHasOneMinusInFrontAndOnePoint) {
    box.setNumberOnly(true);
    box.startEditing();
    // Taken one by one: the second and third minus, the "a" and the second point are refused,
    // which leaves "-1.23".
    for (const char sign : std::string_view("--1-.a2.3")) engine.type({&sign, 1});
    EXPECT_EQ(box.getText(), "-1.23");
}

TEST_F(EditBoxTest, OfPastedWordsANumberTakesTheFirstNumber) {
    // Long enough that the limit of five does not shorten what is pasted.
    box.setMaxLength(9);
    const auto pasted = [&](const char* words) {
        box.setText("");
        engine.type(words);
        return box.getText();
    };
    box.startEditing();
    box.setDigitsOnly(true);
    // Stops at the "x" and does not gather all digits to 1237, while the comma in 1,200 below is
    // passed over.
    EXPECT_EQ(pasted("12x-3.7"), "12");
    EXPECT_EQ(pasted("木材 1,200 份"), "1200");
    box.setNumberOnly(true);
    EXPECT_EQ(pasted("12x-3.7"), "12");
    EXPECT_EQ(pasted(" -3.7 "), "-3.7");
}

TEST_F(EditBoxTest, TheReturnKeyPressesTheButtonThatTheBoxNames) {
    int saved = 0;
    save.Clicked.connect([&](Widget&) { ++saved; });
    const auto enter = [&] {
        // The return key ends the editing, so each round has to begin it again.
        box.startEditing();
        engine.type("\n");
        return saved;
    };
    EXPECT_EQ(enter(), 0);
    box.setParam("enter", "save");
    EXPECT_EQ(enter(), 1);
    EXPECT_FALSE(box.isEditing());
    // A button that is disabled, or hidden as below, is not pressed, so the count stays at 1. It
    // is enabled again first so that only hiding it can matter.
    save.setEnabled(false);
    EXPECT_EQ(enter(), 1);
    save.setEnabled(true);
    save.setVisible(false);
    EXPECT_EQ(enter(), 1);
}

TEST_F(EditBoxTest, WhileNobodyTypesTheReturnKeyPressesTheButtonOfThePage) {
    UI& page = open("<UI param-enter='go'><Button name='go' at='center'/></UI>");
    int gone = 0;
    get(page, "go").Clicked.connect([&](Widget&) { ++gone; });
    engine.type("\n");
    EXPECT_EQ(gone, 1);
    // While this dialog lies above the page, the return key must not reach the page's button,
    // whether a box is edited or not.
    UI& dialog = open("<UI touch='true'><EditBox name='word' width='300'/></UI>");
    engine.type("\n");
    get<EditBox>(dialog, "word").startEditing();
    engine.type("\n");
    EXPECT_EQ(gone, 1);
    dialog.removeFromParent();
    engine.type("\n");
    EXPECT_EQ(gone, 2);
}

TEST_F(EditBoxTest, TabGoesRoundTheBoxesThatThePageShows) {
    UI& page = open(
        "<UI><Column><EditBox name='a'/><EditBox name='b' visible='false'/><Row><EditBox "
        "name='c'/></Row></Column></UI>");
    get<EditBox>(page, "a").startEditing();
    // From "a" past the hidden "b" to "c", though it lies deeper in a row, and from the last round
    // to the first.
    for (const char* next : {"c", "a"}) {
        engine.type("\t");
        EXPECT_EQ(manager.edited()->getName(), next);
    }
}

TEST_F(EditBoxTest, TabPassesOverWhatNoFingerReaches) {
    UI& page = open(
        "<UI><EditBox name='word' at='top' width='300'/><ListView name='list' size='400 120' at='center'>"
        "<Stack name='cell' template='true' height='100'><EditBox name='count' width='300' height='40'/></Stack>"
        "</ListView></UI>");
    auto& list = get<ListView>(page, "list");
    list.setItemCount(5);
    // Cells of 100 in a list of 120 leave at most 20 of the second one in sight. It has to exist,
    // or there would be nothing to pass over.
    ASSERT_TRUE(list.getItem(1)) << "its upper edge shows";
    get<EditBox>(page, "word").startEditing();
    engine.type("\t");
    EXPECT_EQ(manager.edited(), list.getItem(0)->find("count"));
    engine.type("\t");
    EXPECT_EQ(manager.edited()->getName(), "word");
}

TEST_F(EditBoxTest, UnfinishedInputIsNoTextAndKeepsItsKeys) {
    box.startEditing();
    engine.type("关");
    manager.compose("yu");
    // While input is being composed, this key and the return key belong to it: "关" stays and the
    // editing goes on.
    manager.press(BACKSPACE);
    engine.type("\n");
    EXPECT_TRUE(box.isComposing());
    EXPECT_EQ(box.getText(), "关");
    // The finished sign takes the place of "yu".
    engine.type("羽");
    EXPECT_FALSE(box.isComposing());
    manager.compose("zhang");
    // Leaving the box drops "zhang" and does not turn it into text.
    tap(save);
    EXPECT_FALSE(box.isComposing());
    EXPECT_EQ(box.getText(), "关羽");
}

TEST_F(EditBoxTest, TellsEveryRealChangeAndLetsItBeCorrected) {
    std::vector<std::string> texts;
    box.TextChanged.connect([&](EditBox& b) {
        texts.push_back(b.getText());
        // The first text is told as "a" and becomes "ax" silently. Setting "ax" then changes
        // nothing and is not told; the empty text is told and becomes "x".
        b.setText(b.getText() + "x");  // would never end if it were told again
    });
    box.setText("a");
    box.setText("ax");
    box.setText("");
    EXPECT_EQ(texts, (std::vector<std::string>{"a", ""}));
    EXPECT_EQ(box.getText(), "x");
}

TEST_F(EditBoxTest, KeysMoveTheCaretSelectAndDeleteByWholeSigns) {
    // Each case sets the text, puts the caret at its end, presses the keys and types; the result
    // shows where the caret stood.
    struct Case {
        const char* text;
        std::vector<Press> keys;
        const char *typed, *result;
    };
    // A family joined from several emoji and an "e" with its accent each count as one sign. By
    // word, "，" is a step of its own. With something selected, LEFT and RIGHT go to the edge of
    // the selection: in "abcd" with "abc" selected, RIGHT stands behind "c".
    const Case cases[] = {
        {"abc", {{LEFT}, {LEFT}}, "X", "aXbc"},
        {"abc", {{HOME}, {RIGHT}, {DELETE}}, "X", "aXc"},
        {"关👨‍👩‍👧羽", {{LEFT}, {BACKSPACE}}, "", "关羽"},
        {"e\u0301a", {{HOME}, {DELETE}}, "", "a"},
        {"关羽，ab cd", {{LEFT, false, true}, {LEFT, false, true}}, "X", "关羽，Xab cd"},
        {"关羽，ab cd", {{HOME}, {RIGHT, false, true}, {DELETE, false, true}}, "", "关羽ab cd"},
        {"ab cd", {{BACKSPACE, false, true}}, "X", "ab X"},
        {"abcd", {{LEFT, true}, {LEFT, true}}, "X", "abX"},
        {"abcd", {{LEFT}, {HOME, true}, {RIGHT}}, "X", "abcXd"},
        {"abcd", {{ALL}, {LEFT}}, "X", "Xabcd"},
        {"abcd", {{ALL}}, "X", "X"},
        {"", {{LEFT}, {RIGHT}, {BACKSPACE}, {DELETE}, {UP}, {END}}, "X", "X"},
    };
    // 0 lifts the limit; several cases are longer than five signs.
    box.setMaxLength(0);
    for (const Case& c : cases) {
        box.setText(c.text);
        box.startEditing();
        // The box is still edited from the case before, and setText leaves the caret where it was.
        press({{END}});
        press(c.keys);
        engine.type(c.typed);
        EXPECT_EQ(box.getText(), c.result) << c.text;
    }
}

TEST_F(EditBoxTest, AFingerPlacesTheCaretAndSelects) {
    box.setText("ab 云长");
    tap(box);
    const Vec2 one = behind(1), two = behind(2), four = behind(4);
    engine.tap(one);
    engine.type("X");
    EXPECT_EQ(box.getText(), "ab 云长") << "it is full";
    this->Screen::press(one);
    // From behind the first sign to behind the fourth, which selects "b 云". Typing replaces these
    // three by one, so the full box has room again.
    drag(one, four);
    lift(four);
    EXPECT_EQ(box.getSelectedText(), "b 云");
    engine.type("X");
    EXPECT_EQ(box.getText(), "aX长");
    engine.clock().hold(1000);
    // The point was worked out for "ab 云长" but lies next to "长" in "aX长" too. The first tap only
    // places the caret, the second selects the word.
    engine.tap(two);
    EXPECT_EQ(box.getSelectedText(), "");
    engine.tap(two);
    EXPECT_EQ(box.getSelectedText(), "长");
    box.endEditing();
    this->Screen::press(one);
    // Goes past the start of the text, where the selection simply ends.
    drag(one, one - Vec2{60, 0});
    lift(one - Vec2{60, 0});
    EXPECT_EQ(box.getSelectedText(), "a") << "a drag begins the editing too";
}

TEST_F(EditBoxTest, ATapSelectsANumberSoThatTypingReplacesIt) {
    box.setNumberOnly(true);
    box.setText("20");
    tap(box);
    // The tap has selected "20". A sign that the box refuses must not delete the selection,
    // whereas "99999" replaces it.
    engine.type("x");
    EXPECT_EQ(box.getText(), "20");
    engine.type("99999");
    EXPECT_EQ(box.getText(), "99999");
    engine.tap(behind(1));
    engine.type("-");
    // Takes one 9 on each side of the caret, which leaves "999" with the caret in front. There the
    // minus is allowed, and the 7 lands behind it.
    press({{DELETE}, {BACKSPACE}});
    engine.type("-");
    engine.type("7");
    press({{HOME}});
    engine.type("5");
    EXPECT_EQ(box.getText(), "-7999") << "nothing goes before the sign";
}

TEST_F(EditBoxTest, WhatTheProgramSetsLeavesTheCaretWhereItStands) {
    box.setText("abc");
    box.startEditing();
    press({{LEFT}});
    box.setText("abd");  // a corrected end
    engine.type("X");
    EXPECT_EQ(box.getText(), "abXd");
    // The caret stood behind the third sign; the new text has only two, so it goes to the end.
    box.setText("云长");
    engine.type("X");
    press({{END}});
    // A caret at the end stays at the end when the text grows: "Z" comes after "Y", not before it.
    box.setText(box.getText() + "Y");
    engine.type("Z");
    EXPECT_EQ(box.getText(), "云长XYZ");
}

TEST_F(EditBoxTest, TheCaretStaysInSightAndFindsItsLine) {
    box.setMaxLength(0);
    // Far wider than the box, so the text has to scroll for the caret to be seen.
    box.setText(std::string(100, 'm'));
    box.startEditing();
    const auto isInSight = [&] {
        const Rect caret = box.getCaretBox();
        return caret.x >= 0 && caret.y >= 0 && caret.x < box.getWidth() && caret.y + caret.height <= box.getHeight();
    };
    for (TextKey key : {END, HOME, RIGHT, END, LEFT}) {
        press({{key}});
        EXPECT_TRUE(isInSight()) << static_cast<int>(key);
    }
    box.setMultiline(true);
    box.setSize({148, 80});  // five signs a line, two lines
    box.setText("一二三四五六七八九十\n甲乙");
    // By word, END goes to the end of the whole text, behind "乙". Two lines up in the same column
    // is behind "二".
    press({{END, false, true}, {UP}, {UP}});
    EXPECT_TRUE(isInSight());
    engine.type("X");
    // Goes to the end of the line as it is shown: with "X" the first line holds "一二X三四", and "五"
    // has moved to the next.
    press({{END}});
    engine.type("Y");
    EXPECT_EQ(box.getText(), "一二X三四Y五六七八九十\n甲乙");
}

}  // namespace
