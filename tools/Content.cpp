/*
 * Works out the text of the config tables and of both world maps, and returns it by file name
 * without touching the disk. Tables made by formula come first; a ConfigManager then reads them in
 * place of the assets' files, and the rest is derived through it. Gifts and items are replaced
 * there before the tables are written out and the maps made, so both see the final rows.
 */
#include "tools/Content.h"

#include "config/AllTables.h"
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

namespace corvanth {
namespace {

// The rows of a file that people edit, but for those that follow a formula.
template <class Row>
std::vector<Row> withMade(const Table<Row>& edited, const std::vector<Row>& made) {
    // emplace keeps the row that is already there, so made rows must go in first to win: made 5
    // with edited 3 and 5 gives the edited 3 and the made 5, in order of key.
    std::map<int, Row> rows;
    for (const Row& row : made) rows.emplace(row.key, row);
    for (const Row& row : edited) rows.emplace(row.key, row);
    std::vector<Row> all;
    for (auto& [key, row] : rows) all.push_back(std::move(row));
    return all;
}

}  // namespace

std::map<std::string, std::string> makeContent(const ConfigSource& assets) {
    std::map<std::string, std::string> files;
    const auto write = [&]<class Row>(const std::vector<Row>& rows) {
        files["config/" + std::string(Row::TABLE) + ".json"] = TableWriter::table(rows);
    };
    write(soldiers());
    write(buildingLevels());
    write(heroRanks());
    write(heroLevels());
    write(heroMaxima());
    write(heroSkillLevels());
    write(equipment());
    write(kingLevels());
    write(armySquares());
    write(sciences());
    write(mainTasks(buildingLevels()));
    write(guildSciences());
    // Its gifts are not written here: that text would hide the edited gifts from the config below,
    // which has to merge the two.
    const MonsterTables wild = monsterTables(soldiers());
    write(wild.monsters);
    write(wild.troops);

    // All others are worked out from these, whatever the files say so far.
    ConfigManager config({.read = [&](const std::string& name) {
        const auto made = files.find(name);
        return made == files.end() ? assets.read(name) : made->second;
    }});
    config.replace(withMade(config.getConfig<GiftRow>(), wild.gifts));
    config.replace(itemsWithSources(config));
    forEachTable([&]<class Row>() {
        const Table<Row>& table = config.getConfig<Row>();
        files["config/" + table.name() + ".json"] = TableWriter::table(std::vector(table.begin(), table.end()));
    });
    const WorldMaps world = makeWorldMaps(config);
    files[WorldTerrain::FILE] = world.main.write();
    files[WorldTerrain::BORDER_FILE] = world.border.write();
    return files;
}

}  // namespace corvanth
