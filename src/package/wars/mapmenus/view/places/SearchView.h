// Finds the nearest band, stronghold or field of a level. It remembers its last search while it is closed.
#pragma once

#include <optional>

#include "core/mvc/BaseView.h"

namespace corvanth {

class SearchView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/search.ui";

    void active(int kind = 0);

protected:
    void bindAllEvents() override;
    void initUI() override;

private:
    void showKinds();
    void offerKinds();
    void updateSelect(int kind);
    void updateSearchlv(int level);
    void showLevel(int level);
    int getKindToSend() const;
    void search();

    struct Search {
        int kind = 0, level = 0;
        bool operator==(const Search&) const = default;
    };
    Search _chosen;
    std::optional<Search> _last;
    int _maxLv = 0;
};

}  // namespace corvanth
