// How the editors change a data table: in the running game, and in its file.
#pragma once

#include <vector>

#include "config/ConfigManager.h"
#include "config/TableWriter.h"
#include "core/GameMode.h"
#include "core/mvc/TipsMessage.h"
#include "core/utils/LogUtil.h"
#include "platform/io/Files.h"

namespace corvanth {

template <class Row>
std::vector<Row> rowsOf() {
    const Table<Row>& table = Game->Config.getConfig<Row>();
    return {table.begin(), table.end()};
}

// For tables that are plain lists.
template <class Row>
std::vector<Row> numbered(std::vector<Row> rows) {
    for (int key = 0; Row & row : rows) row.key = ++key;
    return rows;
}

// Into the folder BuildSetPath; without one, over the file that the game has read.
template <class Row>
void writeTable() {
    const std::string name = std::string(Row::TABLE) + ".json", &folder = Game->Settings.BuildSetPath;
    const std::string path = folder.empty() ? Game->Files.find("config/" + name) : folder + name;
    if (!nx::writeWhole(path, TableWriter::table(rowsOf<Row>()))) return logError("can't open file:" + path);
    showTips("已写入 " + name);
}

}  // namespace corvanth
