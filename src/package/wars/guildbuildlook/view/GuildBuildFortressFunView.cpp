#include "package/wars/guildbuildlook/view/GuildBuildFortressFunView.h"

#include "core/mvc/FixedTexts.h"

namespace corvanth {
namespace {

struct Function {
    int name, description;
};
constexpr Function FORTRESS_FUNCTION_LIST[] = {{25337, 25311}, {25310, 25312}, {25338, 25313}, {25339, 25314}};

}  // namespace

void GuildBuildFortressFunView::active() {
    setTexts(*this, {{"lab3", 25268}, {"rlab_4", 25267}});
    showList("lv_functions", FORTRESS_FUNCTION_LIST, [](Cell row, const Function& function, int index) {
        row.setImage("img_icon", "icons/guild_manor/fortress_func_icon_" + std::to_string(index + 1) + ".png");
        setTexts(row, {{"lab_name", function.name}, {"rlab_des", function.description}});
    });
}

}  // namespace corvanth
