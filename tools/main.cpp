// Makes the data tables that follow a formula and the map of the world, and puts the files of all others in order.
// Usage: build/test/make-content   (from the top folder; see the result with git diff)
#include <fstream>
#include <iostream>

#include "config/AllTables.h"
#include "config/ConfigManager.h"
#include "config/TableWriter.h"
#include "config/rules/WorldTerrain.h"
#include "tools/Formulas.h"
#include "tools/GuildSciences.h"
#include "tools/HeroFormulas.h"
#include "tools/ItemSources.h"
#include "tools/MainTasks.h"
#include "tools/Monarch.h"
#include "tools/Monsters.h"
#include "tools/Sciences.h"
#include "tools/Soldiers.h"
#include "tools/WorldMap.h"

using namespace corvanth;

template <class Row>
void write(const std::string& table, const std::vector<Row>& rows) {
    std::ofstream("assets/config/" + table + ".json") << TableWriter::table(rows);
}

int main() {
    write("army_config", soldiers());
    write("building_config", buildingLevels());
    write("hero_chip_cdata", heroRanks());
    write("hero_level_data", heroLevels());
    write("hero_max_data", heroMaxima());
    write("hero_skill_level_config", heroSkillLevels());
    write("equip_config", equipment());
    write("level_config", kingLevels());
    write("maincity_army_square", armySquares());
    write("science_config", sciences());
    write("task_config", mainTasks(buildingLevels()));
    write("union_science_config", guildSciences());
    const MonsterTables wild = monsterTables(soldiers());
    write("monster_config", wild.monsters);
    write("troops_config", wild.troops);

    ConfigManager config(configFolder("assets"));
    auto putInOrder = [](const auto& table) { write(table.name(), std::vector(table.begin(), table.end())); };
    try {
        config.replace(itemsWithSources(config));
        forEachTable([&]<class Row>() { putInOrder(config.getConfig<Row>()); });
        const WorldMaps world = makeWorldMaps(config);
        std::ofstream(std::string("assets/") + WorldTerrain::FILE) << world.main.write();
        std::ofstream(std::string("assets/") + WorldTerrain::BORDER_FILE) << world.border.write();
    } catch (const std::exception& e) {
        std::cerr << e.what() << '\n';
        return 1;
    }
}
