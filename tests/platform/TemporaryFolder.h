// A folder of its own for one test, gone with it.
#pragma once

#include <stdlib.h>

#include <filesystem>
#include <fstream>
#include <iterator>
#include <stdexcept>
#include <string>

// Makes a directory with a unique name under the system's temporary path and removes it with all
// its contents when destroyed. Copying is deleted, as two owners would remove the same folder.
class TemporaryFolder {
public:
    TemporaryFolder() {
        std::string name = (std::filesystem::temp_directory_path() / "corvanth-XXXXXX").string();
        // Replaces the six X in the buffer itself, so the name is final only after this call.
        if (!mkdtemp(name.data())) throw std::runtime_error("no temporary folder");
        _path = name + "/";
    }
    ~TemporaryFolder() {
        // Taking an error code keeps remove_all from throwing out of the destructor.
        std::error_code ignored;
        std::filesystem::remove_all(_path, ignored);
    }
    TemporaryFolder(const TemporaryFolder&) = delete;
    TemporaryFolder& operator=(const TemporaryFolder&) = delete;

    // Ends with a slash.
    const std::string& path() const { return _path; }

    std::string put(const std::string& name, const std::string& content) const {
        std::filesystem::create_directories(std::filesystem::path(_path + name).parent_path());
        std::ofstream(_path + name, std::ios::binary) << content;
        return _path + name;
    }
    // A file that cannot be opened gives an empty string.
    std::string get(const std::string& name) const {
        std::ifstream in(_path + name, std::ios::binary);
        return {std::istreambuf_iterator<char>(in), {}};
    }

private:
    std::string _path;
};
