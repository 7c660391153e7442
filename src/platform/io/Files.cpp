/*
 * Looks names up in an index held in memory and writes files so that the index keeps up with the
 * disk. Each of the two roots, the updates in "package/" and the shipped folder, maps a normalized
 * lower-case name to its real path; find returns the first match, and hiding updates merely starts
 * the search at the second root. Writes go to a temporary file, are renamed into place and then
 * reported to changed, which corrects the index of the first root. A shared lock guards the index,
 * not the files themselves.
 */
#include "platform/io/Files.h"

#include <SDL_filesystem.h>
#include <SDL_stdinc.h>
#include <fcntl.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <mutex>
#include <set>

#include "platform/Log.h"
#include "platform/text/Utf8.h"

namespace fs = std::filesystem;

namespace nx {
namespace {

void logFailure(std::string_view what, std::string_view path, const std::error_code& error) {
    logEvent(LogLevel::LL_ERROR,
             std::string(what) + " " + std::string(path) + (error ? ": " + error.message() : std::string()));
}

std::string withSlash(std::string folder) {
    if (folder.empty() || folder.back() != '/') folder += '/';
    return folder;
}

// Both the scan and the lookups build their keys here, so they must keep agreeing. "Art//Hero.PNG"
// becomes "art/hero.png", and "art/" becomes "art". The slower path normalization runs only for
// names that contain a double slash or a dot before a slash.
std::string indexName(std::string_view name) {
    const bool plain = name.find("//") == name.npos && name.find("./") == name.npos;
    std::string key = plain ? std::string(name) : fs::path(name).lexically_normal().string();
    while (key.size() > 1 && key.back() == '/') key.pop_back();
    return lowerCase(key);
}

// SDL leaves the string to the caller, who must release it with SDL_free; null becomes an empty
// text.
std::string sdlFolder(char* given) {
    std::string folder = given ? given : "";
    SDL_free(given);
    return folder;
}

// For a path that ends with a slash the parent is the folder itself: "a/b/" makes "a/b".
// makeFolders relies on this.
bool makeParents(const std::string& path) {
    std::error_code error;
    const fs::path parent = fs::path(path).parent_path();
    if (!parent.empty()) fs::create_directories(parent, error);
    if (error) logFailure("cannot make the folder", parent.string(), error);
    return !error;
}

bool sync(const std::string& path) {
    const int file = ::open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0) return false;
    const bool done = ::fsync(file) == 0;
    ::close(file);
    return done;
}

}  // namespace

bool replaceFile(const std::string& temporary, const std::string& path) {
    std::error_code error;
    // The content must be on the disk before the rename. Otherwise a crash could leave the new
    // name with incomplete data, and the old file would be gone.
    if (!sync(temporary)) {
        error = std::error_code(errno, std::generic_category());
    } else {
        fs::rename(temporary, path, error);
    }
    if (!error) return true;
    logFailure("cannot write", path, error);
    // This overwrites the error, so the log line has to come first.
    fs::remove(temporary, error);
    return false;
}

bool clearWay(const std::string& folder, const std::string& name) {
    std::error_code ignored;
    if (const fs::path target = fs::path(folder) / name; fs::is_directory(target, ignored))
        return fs::remove_all(target, ignored) > 0;
    // Tries each folder on the way: for "a/b/c.txt" first "a", then "a/b". The first regular file
    // found is the only one there can be, since nothing lies below a file.
    for (std::size_t slash = name.find('/'); slash != name.npos; slash = name.find('/', slash + 1))
        if (const fs::path above = fs::path(folder) / name.substr(0, slash); fs::is_regular_file(above, ignored))
            return fs::remove(above, ignored);
    return false;
}

bool writeWhole(const std::string& path, std::string_view content) {
    // In the same folder, and so on the same file system, where a rename can replace the target in
    // one step.
    const std::string temporary = path + ".part";
    if (!makeParents(path)) return false;
    std::ofstream out(temporary, std::ios::binary | std::ios::trunc);
    out.write(content.data(), static_cast<std::streamsize>(content.size()));
    // Buffered bytes may fail to reach the disk only now, so the stream is checked after closing.
    out.close();
    if (out) return replaceFile(temporary, path);
    logFailure("cannot write", path, {});
    std::error_code ignored;
    fs::remove(temporary, ignored);
    return false;
}

Files::Files(std::string writableFolder, std::string shippedFolder, bool hidesUpdates)
    : _writable(withSlash(std::move(writableFolder))), _hidesUpdates(hidesUpdates) {
    // The order matters: find prefers the earlier root, firstShown skips the first one to hide
    // updates, and changed takes the first one for the package folder.
    _roots = {{_writable + "package/", {}}, {withSlash(std::move(shippedFolder)), {}}};
    resetSearchPaths();
}

std::string Files::defaultWritableFolder() {
    if (const char* chosen = std::getenv("CORVANTH_DATA"); chosen && *chosen) return chosen;
    const std::string given = sdlFolder(SDL_GetPrefPath("", "corvanth"));
    return given.empty() ? "./" : given;
}

std::string Files::defaultShippedFolder() {
    if (const char* chosen = std::getenv("CORVANTH_ASSETS"); chosen && *chosen) return chosen;
    std::error_code ignored;
    // Walks up from the program and stops at the root folder: from "/opt/game/bin/" it tries
    // "assets" in "/opt/game/bin", "/opt/game" and "/opt". Without a base path the loop does not
    // run.
    for (fs::path folder = sdlFolder(SDL_GetBasePath()); folder.has_relative_path(); folder = folder.parent_path()) {
        if (fs::is_directory(folder / "assets", ignored)) return (folder / "assets").string();
    }
    return "assets";
}

// The root's folder ends with a slash, so cutting off its length leaves the relative name. A
// folder that does not exist gives an empty index. The caller holds the lock.
void Files::scan(Root& root) {
    root.paths.clear();
    std::error_code error;
    for (fs::recursive_directory_iterator it(root.folder, error), end; !error && it != end; it.increment(error)) {
        std::string path = it->path().string();
        root.paths.emplace(indexName(std::string_view(path).substr(root.folder.size())), std::move(path));
    }
}

void Files::resetSearchPaths() {
    std::unique_lock lock(_lock);
    for (Root& root : _roots) scan(root);
}

std::string Files::find(std::string_view name) const { return findFrom(firstShown(), name); }

std::string Files::findInstalled(std::string_view name) const { return findFrom(0, name); }

// A full path is checked on the disk as it is spelled. A relative name is answered from the index
// alone, so a file put there by others stays unknown until added or resetSearchPaths is called.
std::string Files::findFrom(std::size_t firstRoot, std::string_view name) const {
    if (name.empty()) return {};
    if (name.front() == '/') {
        std::error_code ignored;
        return fs::exists(name, ignored) ? std::string(name) : std::string();
    }
    const std::string key = indexName(name);
    std::shared_lock lock(_lock);
    for (std::size_t i = firstRoot; i < _roots.size(); ++i)
        if (auto found = _roots[i].paths.find(key); found != _roots[i].paths.end()) return found->second;
    return {};
}

std::vector<std::string> Files::list(std::string_view folder) const {
    // The slash keeps "art" from matching "artwork/a.png". The set below merges names that both
    // roots have, and sorts them.
    const std::string start = indexName(folder) + '/';
    std::set<std::string> names;
    std::shared_lock lock(_lock);
    for (std::size_t i = firstShown(); i < _roots.size(); ++i)
        for (const auto& [name, path] : _roots[i].paths)
            if (name.starts_with(start)) names.insert(name);
    return {names.begin(), names.end()};
}

// An unknown name gives an empty path, whose size cannot be read, so it ends in the same log line
// as a failed read. An empty file is a success with empty content.
std::optional<std::string> Files::read(std::string_view name) const {
    const std::string path = find(name);
    std::error_code error;
    const auto size = fs::file_size(path, error);
    if (!error) {
        std::ifstream in(path, std::ios::binary);
        std::string content(size, '\0');
        if (in.read(content.data(), static_cast<std::streamsize>(size))) return content;
    }
    logFailure("cannot read", name, error);
    return std::nullopt;
}

std::string Files::writableFile(std::string_view path) const {
    return fs::path(path.starts_with('/') ? std::string(path) : _writable + std::string(path)).lexically_normal();
}

// Accepts "a/b.txt". Refuses "a/../b", whose normal form "b" differs from the name, "../a", which
// is in normal form but begins with a step upwards, and "a/", which has no file name. The length 3
// is given because the set of forbidden characters includes the zero character.
bool Files::staysInside(std::string_view name) {
    if (name.empty() || name.find_first_of(std::string_view("\\:\0", 3)) != name.npos) return false;
    const fs::path path(name);
    return path.is_relative() && path.has_filename() && path.lexically_normal().string() == name &&
           *path.begin() != ".." && name != ".";
}

bool Files::write(std::string_view path, std::string_view content) {
    const std::string target = writableFile(path);
    if (!writeWhole(target, content)) return false;
    changed(target);
    return true;
}

bool Files::makeFolders(std::string_view path) {
    const std::string folder = withSlash(writableFile(path));
    if (!makeParents(folder)) return false;
    changed(folder);
    return true;
}

bool Files::canWrite() const {
    constexpr std::size_t ONE_BLOCK = 4096;  // some files within it would still find room on a full disk
    const std::string probe = _writable + "probe";
    std::error_code ignored;
    fs::create_directories(_writable, ignored);
    std::ofstream out(probe, std::ios::binary);
    // The flush hands the bytes to the system, so that a full disk shows in the state of the
    // stream, which outlasts the removal of the file.
    out << std::string(ONE_BLOCK, '0') << std::flush;
    fs::remove(probe, ignored);
    return out.good();
}

bool Files::move(std::string_view from, std::string_view to) {
    const std::string source = writableFile(from), target = writableFile(to);
    if (!makeParents(target)) return false;
    std::error_code error;
    fs::rename(source, target, error);
    if (error) {
        logFailure("cannot move", source, error);
        return false;
    }
    // Moving a folder changes the path of everything below it, which calls for a full scan; a file
    // concerns only its old and new names.
    if (fs::is_directory(target, error)) {
        resetSearchPaths();
    } else {
        changed(source);
        changed(target);
    }
    return true;
}

bool Files::copyOut(std::string_view name, std::string_view to) {
    const auto content = read(name);
    return content && write(to, *content);
}

void Files::added(std::string_view path) { changed(writableFile(path)); }

// Brings the index in line with the disk for one full path; paths outside the package folder are
// not indexed. With the root "/w/package/", the new file "/w/package/art/x/a.png" enters
// "art/x/a.png", then "art/x", then "art", and the loop ends when only the root is left.
void Files::changed(const std::string& path) {
    Root& package = _roots.front();
    if (!path.starts_with(package.folder)) return;
    std::error_code ignored;
    // Taken before looking at the disk, so that of two threads reporting the same path the later
    // one also sees the later state.
    std::unique_lock lock(_lock);
    if (!fs::exists(path, ignored)) {
        package.paths.erase(indexName(std::string_view(path).substr(package.folder.size())));
        return;
    }
    // The folders on the way may be new as well.
    for (std::string_view known = path; known.size() > package.folder.size();) {
        while (known.ends_with('/')) known.remove_suffix(1);
        package.paths.insert_or_assign(indexName(known.substr(package.folder.size())), std::string(known));
        known = known.substr(0, known.rfind('/') + 1);
    }
}

}  // namespace nx
