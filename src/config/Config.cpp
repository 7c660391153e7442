/*
 * Builds the settings in layers: the defaults of ConfigBase, then what the constructor changes,
 * then the JSON file. The window's pixel size comes last, from the preset that curGLViewSizeIndex
 * names, because the file may choose another preset.
 */
#include "config/Config.h"

#include <cstdlib>
#include <fstream>
#include <sstream>
#include <stdexcept>

#include "config/TableReader.h"

namespace corvanth {

Config::Config() {
    PfName = "ZEFO";
    SvrGroupList = {{1, "公共服务器"}, {2, "个人服务器"}, {3, "外网体验服"}, {4, "测试专用服"}};
    // Without a port it is the server that the game starts for itself.
    SvrList = {{.group = 1, .ip = "127.0.0.1", .name = "本地服务器", .recommend = true, .sid = 900100001, .state = 1}};
}

std::span<const GLViewData> Config::FRAM_SIZE_LIST() {
    // Static, so that the returned span stays valid after the call.
    static constexpr GLViewData PRESETS[] = {
        {"NONE", 720, 1280, 0.6f},
        {"xiaomi5Plus", 1080, 1920, 0.5f},
        {"xiaomi6Pro", 1080, 2280, 0.4f},
        {"ipai", 768, 1024, 0.8f},
        {"1", 540, 1080, 0.8f},
        {"iphone4", 640, 960, 1},
        {"iphone5", 640, 1136, 0.8f},
        {"iphone6", 750, 1334, 0.6f},
        {"iphone6s", 750, 1334, 0.6f},
        {"iphone6Plus", 1080, 1920, 0.5f},
        {"iphoneSE", 640, 1136, 0.5f},
        {"iphone7", 750, 1134, 0.7f},
        {"iphone7Plus", 1080, 1920, 0.5f},
        {"rongyaoV10", 1080, 2160, 0.4f},
    };
    return PRESETS;
}

const GLViewData& Config::getCurGLViewData() const {
    // Names must match whole: "iphone6" does not find "iphone6Plus".
    for (const GLViewData& preset : FRAM_SIZE_LIST())
        if (preset.name == curGLViewSizeIndex) return preset;
    throw std::runtime_error("no window preset named " + curGLViewSizeIndex);
}

Config loadConfig(const std::string& file) {
    Config config;
    // A file that cannot be opened leaves the defaults, but one that opens and is empty throws,
    // since empty text is not JSON.
    if (std::ifstream stream(file); stream) {
        std::ostringstream text;
        text << stream.rdbuf();
        try {
            readValue(boost::json::parse(text.str()), config);
        } catch (const std::exception& e) {
            throw std::runtime_error(file + ": " + e.what());
        }
    }
    // With "NONE" this gives 720 x 1280, with "xiaomi6Pro" 1080 x 2280.
    config.width = config.getCurGLViewData().width;
    config.height = config.getCurGLViewData().height;
    return config;
}

std::string configFile(const std::string& folder) {
    const char* set = std::getenv("CORVANTH_CONFIG");
    // "data" and "data/" both give "data/config.json".
    return set ? set : folder + (folder.ends_with('/') ? "" : "/") + "config.json";
}

}  // namespace corvanth
