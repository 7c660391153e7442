#include "Screen.h"

using namespace nx;

namespace {

class EditBoxTest : public Screen {
protected:
    EditBoxTest()
        : ui(open("<UI><EditBox name='name' at='center' width='300' maxLength='5'/><Button name='save' "
                  "at='bottom'/></UI>")),
          box(get<EditBox>(ui, "name")),
          save(get(ui, "save")) {}
    UI& ui;
    EditBox& box;
    Widget& save;
};

// Many screens check the text at the end of editing and only then allow to save it.
TEST_F(EditBoxTest, EditingEndsBeforeTheTapThatEndsIt) {
    save.setEnabled(false);
    std::string saved;
    box.AttachWithIme.connect([&](EditBox& b) { b.setText(""); });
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
    engine.type("四五六七");
    EXPECT_EQ(box.getText(), "一二三四五");
    manager.eraseTyped();
    EXPECT_EQ(box.getText(), "一二三四");
    box.setText("");
    box.setDigitsOnly(true);
    engine.type("1a二2\n");
    EXPECT_EQ(box.getText(), "12");
    engine.type("\n");
    EXPECT_FALSE(box.isEditing());
    box.setDigitsOnly(false);
    box.setMultiline(true);
    box.startEditing();
    engine.type("\n");
    EXPECT_EQ(box.getText(), "12\n");
    const NodeRef kept = ui.shared_from_this();
    ui.removeFromParent(false);
    EXPECT_FALSE(box.isEditing());
}

TEST_F(EditBoxTest, ANumberHasOneMinusInFrontAndOnePoint) {
    box.setNumberOnly(true);
    box.startEditing();
    engine.type("--1-.a2.3");
    EXPECT_EQ(box.getText(), "-1.23");
}

TEST_F(EditBoxTest, UnfinishedInputIsNoTextAndKeepsItsKeys) {
    box.startEditing();
    engine.type("关");
    manager.compose("yu");
    manager.eraseTyped();
    engine.type("\n");
    EXPECT_TRUE(box.isComposing());
    EXPECT_EQ(box.getText(), "关");
    engine.type("羽");
    EXPECT_FALSE(box.isComposing());
    manager.compose("zhang");
    tap(save);
    EXPECT_FALSE(box.isComposing());
    EXPECT_EQ(box.getText(), "关羽");
}

TEST_F(EditBoxTest, TellsEveryRealChangeAndLetsItBeCorrected) {
    std::vector<std::string> texts;
    box.TextChanged.connect([&](EditBox& b) {
        texts.push_back(b.getText());
        b.setText(b.getText() + "x");  // would never end if it were told again
    });
    box.setText("a");
    box.setText("ax");
    box.setText("");
    EXPECT_EQ(texts, (std::vector<std::string>{"a", ""}));
    EXPECT_EQ(box.getText(), "x");
}

}  // namespace
