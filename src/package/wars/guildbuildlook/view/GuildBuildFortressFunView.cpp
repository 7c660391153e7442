/*
 * Shows a fixed list of what a fortress offers, one row for each function with an icon, a name and
 * a description. The rows come from a table in this code and need no data from the server.
 */
#include "package/wars/guildbuildlook/view/GuildBuildFortressFunView.h"

namespace corvanth {
namespace {

constexpr int TEXT_TERRITORY = 25337, TEXT_ABOUT_TERRITORY = 25311, TEXT_GATHERING = 25310,
              TEXT_ABOUT_GATHERING = 25312, TEXT_SUPER_ORE = 25338, TEXT_ABOUT_SUPER_ORE = 25313,
              TEXT_STOREHOUSE = 25339, TEXT_ABOUT_STOREHOUSE = 25314;
struct Function {
    int name, description;
};
// The order counts: the icon is chosen by position, so the first entry gets
// fortress_func_icon_1.png. Moving an entry means renumbering the icons too.
constexpr Function FORTRESS_FUNCTION_LIST[] = {{TEXT_TERRITORY, TEXT_ABOUT_TERRITORY},
                                               {TEXT_GATHERING, TEXT_ABOUT_GATHERING},
                                               {TEXT_SUPER_ORE, TEXT_ABOUT_SUPER_ORE},
                                               {TEXT_STOREHOUSE, TEXT_ABOUT_STOREHOUSE}};

}  // namespace

void GuildBuildFortressFunView::active() {
    showList("lv_functions", FORTRESS_FUNCTION_LIST, [](Cell row, const Function& function, int index) {
        row.setImage("img_icon", "icons/guild_manor/fortress_func_icon_" + std::to_string(index + 1) + ".png");
        row.setText("lab_name", lang(function.name));
        row.setText("rlab_des", lang(function.description));
    });
}

}  // namespace corvanth
