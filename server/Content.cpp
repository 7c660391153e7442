/*
 * Finds the assets folder by walking up from the running program's own folder, short of the root;
 * an empty CORVANTH_ASSETS counts as unset, and the last resort is relative to the working
 * directory.
 */
#include "server/Content.h"

#include <cstdlib>
#include <filesystem>

namespace corvanth {

std::string Content::folder() {
    if (const char* chosen = std::getenv("CORVANTH_ASSETS"); chosen && *chosen) return chosen;
    std::error_code ignored;
    auto folder = std::filesystem::read_symlink("/proc/self/exe", ignored).parent_path();
    for (; folder.has_relative_path(); folder = folder.parent_path())
        if (std::filesystem::is_directory(folder / "assets", ignored)) return folder / "assets";
    return "assets";
}

}  // namespace corvanth
