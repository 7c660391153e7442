// The kinds of widget that screens are made of. Lists and pages have a header of their own.
#pragma once

#include "platform/gfx/Font.h"
#include "platform/gfx/Picture.h"
#include "platform/text/EditedText.h"
#include "platform/widget/Widget.h"

namespace nx {

// A picture that a widget always draws itself with, looked up when it first does.
class OwnPicture {
public:
    constexpr explicit OwnPicture(const char* name) : _name(name) {}
    const Picture& get() const;

private:
    const char* _name;
    mutable PictureRef _picture;
};

// The root of a screen or a panel: may cover the whole frame with a colour.
class UI : public Widget {
public:
    using Widget::Widget;
    std::string_view getTypeName() const override { return "UI"; }
    bool load(std::string_view layoutFile);  // an empty name gives an empty root; false when the file is unusable
    void unload();
    void setMasterUIEnabled(bool enabled) { _master = enabled; }  // before load
    void adapScreenSize();                                        // the same result however often it is called
    void setMaskColor(ColourValue color) { _mask = color; }
    void setMaskEnabled(bool enabled) { _maskEnabled = enabled; }
    void setSwallowTouches(bool swallow) { setTouchThrough(!swallow); }

protected:
    void draw(const DrawContext& context) override;
    void copyFrom(const Widget& other) override;
    bool _master = true, _maskEnabled = false;
    ColourValue _mask{0, 0, 0, 0};
};

class Picturebox : public Widget {
public:
    using Widget::Widget;
    std::string_view getTypeName() const override { return "Picturebox"; }
    void setImage(std::string_view name);  // "" shows nothing
    const std::string& getImage() const { return _image; }
    void setCropped(bool cropped) { _isCropped = cropped; }  // cut to its room instead of stretched
    bool isCropped() const { return _isCropped; }
    void sizeToImage();
    Size getImageSize() const;

protected:
    void draw(const DrawContext& context) override;
    void copyFrom(const Widget& other) override;
    Size measureContent(float widthLimit) const override;
    std::string _image;
    PictureRef _picture;
    bool _isCropped = false;
};

// Its caption and pictures are children, so that captions can be richer than a text.
class Button : public Picturebox {
public:
    explicit Button(std::string name = {});
    std::string_view getTypeName() const override { return "Button"; }
    void setCaption(std::string_view text);  // the first label among its children
};

class Label : public Widget {
public:
    using Widget::Widget;
    std::string_view getTypeName() const override { return "Label"; }
    void setText(std::string_view text);
    void setText(const char* text) { setText(std::string_view(text)); }
    void setText(std::int64_t number);
    void setText(int number) { setText(std::int64_t{number}); }
    const std::string& getText() const { return _text; }
    void setTextColor(ColourValue color);
    void setFontSize(float size);
    float getFontSize() const { return _style.size; }
    void setTextAlign(Align align);
    void setTextVAlign(VAlign align) { _vertical = align; }
    void setLetterSpacing(float spacing);
    void setLineSpacing(float spacing);
    void setOutline(ColourValue color, float width);
    void setWrap(bool wrap);                           // at the label's width
    void setShrink(bool shrink) { _shrink = shrink; }  // a line too long for the label is drawn smaller
    void sizeToText(float maxWidth = 0);               // with a limit the text wraps there
    Size getTextSize() const;                          // right in the same call that set the text
    Rect getTextBox() const;                           // where the text is drawn, in the label's own space
    Signal<const std::string&> ElementClicked;         // the value of a touched link
    void removeAllEvents() override;

protected:
    void draw(const DrawContext& context) override;
    void setContentSize(Size size) override;
    void copyFrom(const Widget& other) override;
    Size measureContent(float widthLimit) const override;
    bool heard() const override { return Widget::heard() || ElementClicked.connected(); }
    bool shrinksToFit() const override { return _shrink; }
    bool takesPoint(Vec2 local) const override;
    void clickedAt(Vec2 local) override;
    virtual TextLayout makeLayout(float maxWidth) const;
    const TextLayout& textLayout() const;
    Affine textPlace() const;  // from the text's upper left corner, y upwards, to the label's space
    const std::string* linkAt(Vec2 local) const;
    void textChanged();

    std::string _text;
    TextStyle _style;
    Align _align = Align::CENTER;
    VAlign _vertical = VAlign::CENTER;
    bool _wrap = false, _shrink = false;
    mutable bool _stale = true;
    mutable TextLayout _layout;
};

// Its text is markup: <font color='#5dd55a'>, <image src=...>, <br/>, links.
class RichLabel : public Label {
public:
    using Label::Label;
    std::string_view getTypeName() const override { return "RichLabel"; }

protected:
    TextLayout makeLayout(float maxWidth) const override;
};

// Shows its n-th child, counted from 0, and hides the others; numbers without a child show nothing.
class StateContainer : public Widget {
public:
    using Widget::Widget;
    std::string_view getTypeName() const override { return "StateContainer"; }
    void setState(int state);
    int getState() const { return _state; }

protected:
    void copyFrom(const Widget& other) override;
    int _state = 0;
};

// Shows picture n of a list, counted from 0; numbers without a picture show nothing.
class StatePicture : public Picturebox {
public:
    using Picturebox::Picturebox;
    std::string_view getTypeName() const override { return "StatePicture"; }
    void setImages(std::vector<std::string> images);
    void setState(int state);
    int getState() const { return _state; }

protected:
    void copyFrom(const Widget& other) override;
    std::vector<std::string> _images;
    int _state = 0;
};

class ProgressBar : public Widget {
public:
    explicit ProgressBar(std::string name = {});
    std::string_view getTypeName() const override { return "ProgressBar"; }
    void setMaximum(double maximum);
    void setValue(double value);  // clamped
    double getValue() const { return _value; }
    float getPercent() const;
    void setImages(std::string_view back, std::string_view fill);
    Signal<ProgressBar&, float> ValueChanged;  // with the fill in percent
    void removeAllEvents() override;

protected:
    void draw(const DrawContext& context) override;
    void copyFrom(const Widget& other) override;
    double _maximum = 100, _value = 0;
    std::string _backName, _fillName;
    PictureRef _back, _fill;
};

class Slider : public Widget {
public:
    explicit Slider(std::string name = {});
    std::string_view getTypeName() const override { return "Slider"; }
    void setMaximum(int maximum);
    void setValue(int value);  // whole steps from 0
    int getValue() const { return _value; }
    Signal<Slider&> ValueChanged;  // only when it really changed
    void removeAllEvents() override;

protected:
    void draw(const DrawContext& context) override;
    void copyFrom(const Widget& other) override;
    void touched(TouchPhase phase, Vec2 local) override;
    bool keepsGesture() const override { return true; }
    bool answersTaps() const override { return true; }
    int _maximum = 100, _value = 0, _touchedStep = 0;
    OwnPicture _track{"kit/bar-back"}, _fill{"kit/bar-gold"}, _knob{"kit/knob"};
};

class Checkbox : public Widget {
public:
    explicit Checkbox(std::string name = {});
    std::string_view getTypeName() const override { return "Checkbox"; }
    void setSelected(bool selected) { _selected = selected; }
    bool isSelected() const { return _selected; }  // "Clicked" comes after the change

protected:
    void draw(const DrawContext& context) override;
    void copyFrom(const Widget& other) override;
    void clickedAt(Vec2 local) override;
    bool answersTaps() const override { return true; }
    void drawMark(const DrawContext& context, const OwnPicture& mark) const;
    bool _selected = false;

private:
    OwnPicture _off{"kit/check-off"}, _on{"kit/check-on"};
};

// Choosing one takes the mark from the others beside it.
class RadioButton : public Checkbox {
public:
    using Checkbox::Checkbox;
    std::string_view getTypeName() const override { return "RadioButton"; }

protected:
    void draw(const DrawContext& context) override;
    void clickedAt(Vec2 local) override;

private:
    OwnPicture _off{"kit/radio-off"}, _on{"kit/radio-on"};
};

class StarBar : public Widget {
public:
    using Widget::Widget;
    std::string_view getTypeName() const override { return "StarBar"; }
    void setStars(float stars);  // 2.5 fills half of the third
    float getStars() const { return _stars; }
    void setMaximum(int stars);  // the missing ones show dark; 0: only those there are

protected:
    void draw(const DrawContext& context) override;
    void copyFrom(const Widget& other) override;
    Size measureContent(float widthLimit) const override;
    int places() const;
    float _stars = 0;
    int _maximum = 0;
    OwnPicture _on{"kit/star"}, _off{"kit/star-off"};
};

class EditBox : public Picturebox {
public:
    explicit EditBox(std::string name = {});
    std::string_view getTypeName() const override { return "EditBox"; }
    void setText(std::string_view text);  // also raises TextChanged, unless it is the same text
    const std::string& getText() const { return _content.text(); }
    void setPlaceHolder(std::string_view text, ColourValue color);
    void setPlaceHolder(std::string_view text) { setPlaceHolder(text, _placeHolderColor); }
    void setMaxLength(int characters) { _maxLength = characters; }
    void setDigitsOnly(bool digits) { _signs = digits ? Signs::DIGITS : Signs::ALL; }
    void setNumberOnly(bool number) { _signs = number ? Signs::NUMBER : Signs::ALL; }  // with a minus and a point
    void setTextAlign(Align align) { _align = align; }                                 // of one line
    void setMultiline(bool lines);  // wraps, and the return key starts a new line
    bool isMultiline() const { return _multiline; }
    void setTextColor(ColourValue color);
    void setFontSize(float size);
    void startEditing();
    void endEditing();  // a tap elsewhere does this first, then is delivered
    bool isEditing() const { return _editing; }
    bool isComposing() const { return !_unfinished.empty(); }  // shown underlined, and no part of the text yet
    std::string_view getSelectedText() const;
    Rect getCaretBox();  // in its own space
    Signal<EditBox&> TextChanged, AttachWithIme, DetachWithIme;
    void removeAllEvents() override;

protected:
    friend class WidgetManager;
    enum class Signs : std::uint8_t { ALL, DIGITS, NUMBER };
    bool takes(char sign, std::string_view before, std::string_view after) const;
    void compose(std::string_view unfinished);
    void insert(std::string_view typed);  // as much of it as the rules let in
    void press(TextKey key, bool selects, bool byWord);
    void erase(std::size_t reach);  // from the caret to there, or what is selected
    void changed();
    void moveCaret(std::size_t place, bool selects, bool atLineEnd = false);
    void setEditing(bool editing);
    void layOut();
    const TextStop& caretStop();
    const TextStop& stopAt(Vec2 local);
    const TextStop* stopBeside(TextKey key);  // on the line above or below, or at an end of the caret's own
    void take(const TextStop& stop, bool selects);
    Rect textRoom() const;
    Vec2 textCorner();  // the upper left one, so that the caret shows
    void drawUnder(const DrawContext& context, EditedText::Range range, float height, std::uint8_t alpha);
    void restyle(const TextStyle& style);
    void draw(const DrawContext& context) override;
    void setContentSize(Size size) override;
    void copyFrom(const Widget& other) override;
    void touched(TouchPhase phase, Vec2 local) override;
    void clickedAt(Vec2 local) override;
    bool answersTaps() const override { return true; }
    bool keepsGesture() const override { return _editing; }  // a drag selects
    void tick(float seconds) override;
    void onExit() override;
    EditedText _content;
    std::string _unfinished, _placeHolder;
    ColourValue _placeHolderColor{0.6f, 0.57f, 0.5f, 1};
    TextStyle _style;
    int _maxLength = 0;
    float _blink = 0;
    Vec2 _scrolled{0, 0}, _pressedAt{0, 0}, _tappedAt{0, 0};
    double _tapTime = -1;
    Signs _signs = Signs::ALL;
    Align _align = Align::LEFT;
    bool _multiline = false, _editing = false, _telling = false, _stale = true, _selecting = false;
    bool _atLineEnd = false;  // where a line wraps, the caret stands behind it and not before the next
    TextLayout _layout;
    std::vector<TextStop> _stops;
};

class ClipArea : public Widget {  // children are not drawn or touched outside it
public:
    using Widget::Widget;
    std::string_view getTypeName() const override { return "ClipArea"; }

protected:
    bool clipsChildren() const override { return true; }
    void visitChildren(const DrawContext& context) override;
};

}  // namespace nx
