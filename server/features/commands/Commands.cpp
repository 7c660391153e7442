/*
 * Keeps the commands in two lists that share an index, one for the panel to show and one to run,
 * and finds a command by the first word of its example.
 */
#include "server/features/commands/Commands.h"

#include <algorithm>
#include <sstream>

namespace corvanth {
namespace {

std::string nameOf(const std::string& example) { return example.substr(0, example.find(' ')); }

}  // namespace

void Commands::add(std::string example, std::string description, Run run) {
    // Compares first words alone: once "gold 1000" is in, "gold 5 now" throws, since run() could
    // not tell them apart.
    if (std::ranges::count(_list, nameOf(example), [](const pt_gm& command) { return nameOf(command.eg); }))
        throw std::logic_error("there is a command like " + example + " already");
    _list.push_back({std::move(description), std::move(example)});
    _runs.push_back(std::move(run));
}

std::string Commands::run(Player& player, const std::string& line) const {
    std::istringstream words(line);
    std::string name;
    words >> name;
    // The stream stands just behind the name by now, so the command reads its arguments from
    // there.
    for (std::size_t i = 0; i < _list.size(); ++i)
        if (nameOf(_list[i].eg) == name) return _runs[i](player, words);
    return "没有这个命令：" + name;
}

}  // namespace corvanth
