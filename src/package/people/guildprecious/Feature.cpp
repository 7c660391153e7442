// The alliance's treasure hall.
#include "config/defines/BuildDefine.h"
#include "core/FeatureRegistry.h"
#include "package/common/items/model/LinkDefine.h"
#include "package/people/guildprecious/GuildPreciousController.h"
#include "package/people/guildprecious/view/GuildPreciousView.h"

namespace corvanth {

// The two ways in differ: a link opens the hall with the default tab, while the city building lets
// the model choose one by what can be dug or helped. Both pass through the same entry checks.
void guildpreciousFeature(FeatureRegistry& game) {
    game.controller<GuildPreciousController>({.id = 38});
    game.screens<GuildPreciousView>(PANEL);
    game.link(LinkDefine::GuildTreasuresdig,
              [](const LinkParam&) { ctrl<GuildPreciousController>().openGuildPreciousView(); });
    game.buildOption(BUILD_OPT_TYPE::GuildTreasure,
                     [](CityBuildBaseVo&) { ctrl<GuildPreciousController>().openFromCity(); });
}

}  // namespace corvanth
