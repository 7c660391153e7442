// The kinds of widget that screens are made of. Lists and pages have a header of their own.
#pragma once

#include "platform/gfx/Font.h"
#include "platform/gfx/Picture.h"
#include "platform/widget/Widget.h"

namespace nx {

// The root of a screen or a panel: may cover the whole frame with a colour.
class UI : public Widget {
public:
    using Widget::Widget;
    std::string_view getTypeName() const override { return "UI"; }
    bool load(std::string_view layoutFile);  // an empty name gives an empty root
    void unload();
    void setMasterUIEnabled(bool enabled) { _master = enabled; }  // before load
    void adapScreenSize();                   // the same result however often it is called
    void setMaskColor(ColourValue color) { _mask = color; }
    void setMaskEnabled(bool enabled) { _maskEnabled = enabled; }
    void setSwallowTouches(bool swallow) { setTouchThrough(!swallow); }

protected:
    void draw(const DrawContext& context) override;
    WidgetRef cloneSelf() const override;
    bool _master = true, _maskEnabled = false;
    ColourValue _mask{0, 0, 0, 0};
};

class Picturebox : public Widget {
public:
    using Widget::Widget;
    std::string_view getTypeName() const override { return "Picturebox"; }
    void setImage(std::string_view name);    // "" shows nothing
    const std::string& getImage() const { return _image; }
    void sizeToImage();
    Size getImageSize() const;

protected:
    void draw(const DrawContext& context) override;
    WidgetRef cloneSelf() const override;
    std::string _image;
    PictureRef _picture;
};

// Its caption and pictures are children, so that captions can be richer than a text.
class Button : public Picturebox {
public:
    explicit Button(std::string name = {});
    std::string_view getTypeName() const override { return "Button"; }
    void setCaption(std::string_view text);  // the first label among its children

protected:
    WidgetRef cloneSelf() const override;
};

class Label : public Widget {
public:
    using Widget::Widget;
    std::string_view getTypeName() const override { return "Label"; }
    void setText(std::string_view text);
    void setText(std::int64_t number);
    const std::string& getText() const { return _text; }
    void setTextColor(ColourValue color);
    ColourValue getTextColor() const;
    void setFontSize(float size);
    void setTextAlign(Align align);
    void setLetterSpacing(float spacing);
    void setLineSpacing(float spacing);
    void setOutline(ColourValue color, float width);
    void setWrap(bool wrap);                 // at the label's width
    void sizeToText();                       // also within a width limit, when wrapping
    Size getTextSize() const;                // right in the same call that set the text
    Signal<const std::string&> ElementClicked;  // the value of a touched link
    void removeAllEvents() override;

protected:
    void draw(const DrawContext& context) override;
    void setContentSize(Size size) override;
    WidgetRef cloneSelf() const override;
    virtual TextLayout makeLayout(float maxWidth) const;
    const TextLayout& textLayout() const;
    std::string _text;
    TextStyle _style;
    Align _align = Align::CENTER;
    bool _wrap = false;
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
    WidgetRef cloneSelf() const override;
};

// Shows its n-th child, counted from 0, and hides the others; numbers without a child show nothing.
class StateContainer : public Widget {
public:
    using Widget::Widget;
    std::string_view getTypeName() const override { return "StateContainer"; }
    void setState(int state);
    int getState() const { return _state; }

protected:
    WidgetRef cloneSelf() const override;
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
    WidgetRef cloneSelf() const override;
    std::vector<std::string> _images;
    int _state = 0;
};

class ProgressBar : public Widget {
public:
    using Widget::Widget;
    std::string_view getTypeName() const override { return "ProgressBar"; }
    void setMaximum(double maximum);
    double getMaximum() const { return _maximum; }
    void setValue(double value);             // clamped
    double getValue() const { return _value; }
    void setImages(std::string_view back, std::string_view fill);
    Signal<ProgressBar&, float> ValueChanged;  // with the fill in percent
    void removeAllEvents() override;

protected:
    void draw(const DrawContext& context) override;
    WidgetRef cloneSelf() const override;
    double _maximum = 100, _value = 0;
    PictureRef _back, _fill;
};

class Slider : public Widget {
public:
    explicit Slider(std::string name = {});
    std::string_view getTypeName() const override { return "Slider"; }
    void setMaximum(int maximum);
    int getMaximum() const { return _maximum; }
    void setValue(int value);                // whole steps from 0
    int getValue() const { return _value; }
    Signal<Slider&> ValueChanged;            // only when it really changed
    void removeAllEvents() override;

protected:
    void draw(const DrawContext& context) override;
    WidgetRef cloneSelf() const override;
    int _maximum = 100, _value = 0;
};

class Checkbox : public Widget {
public:
    explicit Checkbox(std::string name = {});
    std::string_view getTypeName() const override { return "Checkbox"; }
    void setSelected(bool selected) { _selected = selected; }
    bool isSelected() const { return _selected; }  // "Clicked" comes after the change

protected:
    void draw(const DrawContext& context) override;
    WidgetRef cloneSelf() const override;
    bool _selected = false;
};

class RadioButton : public Checkbox {
public:
    using Checkbox::Checkbox;
    std::string_view getTypeName() const override { return "RadioButton"; }

protected:
    void draw(const DrawContext& context) override;
    WidgetRef cloneSelf() const override;
};

class StarBar : public Widget {
public:
    using Widget::Widget;
    std::string_view getTypeName() const override { return "StarBar"; }
    void setStars(int stars) { _stars = stars; }
    int getStars() const { return _stars; }

protected:
    void draw(const DrawContext& context) override;
    WidgetRef cloneSelf() const override;
    int _stars = 0;
};

class EditBox : public Widget {
public:
    explicit EditBox(std::string name = {});
    std::string_view getTypeName() const override { return "EditBox"; }
    void setText(std::string_view text);     // also raises TextChanged, unless it is the same text
    const std::string& getText() const { return _text; }
    void setPlaceHolder(std::string_view text, ColourValue color);
    void setMaxLength(int characters) { _maxLength = characters; }
    void setDigitsOnly(bool digits) { _digitsOnly = digits; }
    void setTextColor(ColourValue color);
    void startEditing();
    void endEditing();                       // a tap elsewhere does this first, then is delivered
    bool isEditing() const { return _editing; }
    Signal<EditBox&> TextChanged, AttachWithIme, DetachWithIme;
    void removeAllEvents() override;

protected:
    friend class WidgetManager;
    void insert(std::string_view typed);
    void erase();
    void draw(const DrawContext& context) override;
    WidgetRef cloneSelf() const override;
    std::string _text, _placeHolder;
    ColourValue _placeHolderColor{0.6f, 0.6f, 0.6f, 1};
    TextStyle _style;
    int _maxLength = 0;
    bool _digitsOnly = false, _editing = false;
};

// Plays an animation file inside a screen.
class SpriteWidget : public Widget {
public:
    explicit SpriteWidget(std::string name = {});
    ~SpriteWidget() override;
    std::string_view getTypeName() const override { return "SpriteWidget"; }
    void setSprite(std::string_view file);   // effect/1080/1080.csprite
    void setFrameDelay(float seconds);
    void play(int animation = 1, bool once = false);
    void pause();
    void stop();
    Signal<SpriteWidget&> AnimPlayOnce;      // comes also when the file is missing or the widget hidden
    void removeAllEvents() override;

protected:
    WidgetRef cloneSelf() const override;
    struct Playing;
    std::unique_ptr<Playing> _playing;
};

class ClipArea : public Widget {             // children are not drawn or touched outside it
public:
    using Widget::Widget;
    std::string_view getTypeName() const override { return "ClipArea"; }

protected:
    WidgetRef cloneSelf() const override;
};

}  // namespace nx
