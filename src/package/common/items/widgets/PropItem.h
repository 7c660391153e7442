// An item as the game draws it everywhere: a tile in the colour of its quality, with picture, count and amount. It
// stands in a widget that the layout provides and is as large as that. Drawing another item there takes its place.
//
//     PropItem::create(get("img_item"), item);
//     PropItem::create(cell, item, {.onClick = [this, id] { choose(id); }}).setSelected(true);
#pragma once

#include <cstdint>
#include <functional>

#include "package/common/items/model/vo/ItemVo.h"

namespace nx {
class Widget;
}

namespace corvanth {

class PropItem {
public:
    struct Options {
        bool isShowTips = true;           // answers touches; a long press tells what it is
        bool isShowPackageNum = true;     // how much one of it stands for
        std::function<void()> onClick{};  // in place of the long press
        float scale = 0;                  // of its usual size; 0: as large as the host
    };
    static PropItem create(nx::Widget& host, const ItemVo& item, Options options);
    static PropItem create(nx::Widget& host, const ItemVo& item) { return create(host, item, {}); }

    void setCount(std::int64_t number);  // none for 0; a price may stand there too
    void setSelected(bool selected);
    void setGray(bool gray);
    void setExpiredTime(std::int64_t seconds);  // what is left of it; none for 0
    void removeColorBg();

private:
    explicit PropItem(nx::Widget& content) : _content(&content) {}
    void listen(const nx::Widget& host, const ItemVo& item, Options options);

    nx::Widget* _content;  // lives with its host
};

}  // namespace corvanth
