// Finds, reads and writes files: the writable folder, and the game's own files with their updates before them.
#pragma once

#include <atomic>
#include <optional>
#include <shared_mutex>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace nx {

// Relative names are looked up in "package/" of the writable folder, which updates fill, then in the shipped files,
// without regard to upper and lower case. What fails is written to the log and told by the result; nothing throws.
// Any thread may ask.
class Files {
public:
    // Hidden updates are passed over: while they change, and when they are known to be bad.
    Files(std::string writableFolder, std::string shippedFolder, bool hidesUpdates = false);

    // CORVANTH_DATA, or the place that the system gives to applications.
    static std::string defaultWritableFolder();
    // CORVANTH_ASSETS, or "assets" beside the program or in a folder above it.
    static std::string defaultShippedFolder();

    // Ends with a slash.
    const std::string& writablePath() const { return _writable; }

    // The file or folder on disk that a name stands for; empty when there is none.
    std::string find(std::string_view name) const;
    bool exists(std::string_view name) const { return !find(name).empty(); }
    std::string findInstalled(std::string_view name) const;  // the same, hidden updates included
    std::optional<std::string> read(std::string_view name) const;
    // The lower-case names of all that lies in a folder ("art/") or below it, in order.
    std::vector<std::string> list(std::string_view folder) const;

    // The paths written to are full paths, or relative to the writable folder. Missing folders are made.
    // A written file replaces the old one whole or not at all.
    bool write(std::string_view path, std::string_view content);
    bool makeFolders(std::string_view path);
    bool canWrite() const;  // whether the writable folder takes a file, and the disk has room for one
    bool move(std::string_view from, std::string_view to);
    bool copyOut(std::string_view name, std::string_view to);
    std::string writableFile(std::string_view path) const;
    // For names from outside, before they become paths: relative, in plain form, and without a step upwards.
    static bool staysInside(std::string_view name);

    void hideUpdates(bool hide) { _hidesUpdates = hide; }
    bool hidesUpdates() const { return _hidesUpdates; }

    // Tells of a file that somebody else has put in place.
    void added(std::string_view path);
    // Looks through the folders anew, as before a restart.
    void resetSearchPaths();

private:
    struct Root {
        std::string folder;
        std::unordered_map<std::string, std::string> paths;  // lower-case relative name to the path on disk
    };
    static void scan(Root& root);
    void changed(const std::string& path);
    std::string findFrom(std::size_t firstRoot, std::string_view name) const;
    std::size_t firstShown() const { return _hidesUpdates ? 1 : 0; }

    std::string _writable;
    std::atomic<bool> _hidesUpdates;
    mutable std::shared_mutex _lock;
    std::vector<Root> _roots;
};

// Writes beside the file first, so that a crash or a full disk leaves the old content.
bool writeWhole(const std::string& path, std::string_view content);
// Removes what keeps a file from its place in a folder: one where it needs a folder, or a folder of its own name. Tells
// whether there was anything.
bool clearWay(const std::string& folder, const std::string& name);
// Puts a finished temporary file in its place, after it has safely reached the disk.
bool replaceFile(const std::string& temporary, const std::string& path);

}  // namespace nx
