// The settings of a build. Values that are secret or differ from place to place come from a file outside the
// repository; the ones here are for playing against the local server.
#pragma once

#include <boost/describe/class.hpp>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace corvanth {

struct DesignSize {
    double width = 720, height = 1280;
    bool operator==(const DesignSize&) const = default;
};
BOOST_DESCRIBE_STRUCT(DesignSize, (), (width, height))

struct GLViewData {
    std::string_view name;
    int width = 720, height = 1280;  // pixels
    float zoomFactorScale = 1;       // the size on the desktop
};

struct SvrInfo {
    int group = 0;  // gid of its group
    std::string ip, name;
    int port = 0;
    bool recommend = false;
    int sid = 0, state = 0;
    bool update = false;
    std::string updateurl;
};
BOOST_DESCRIBE_STRUCT(SvrInfo, (), (group, ip, name, port, recommend, sid, state, update, updateurl))

struct SvrGroup {
    int gid = 0;
    std::string name;
};
BOOST_DESCRIBE_STRUCT(SvrGroup, (), (gid, name))

struct ConfigBase {
    DesignSize designSize;
    int FPS = 60;
    bool Debug = false;        // developer logs, keys, overlays
    bool IsUpdate = false;     // phones: update the game's files before it starts
    bool IsWebServer = false;  // the server list comes from the web services, which also hear of each login step
    bool IsExt = false;        // fetch the extra packs while playing
    std::string PoseAs;        // "android" or "ios": a desktop takes that phone's road, with a stand-in platform
    std::string WEB_KEY = "local-tester";                // signs every web request
    std::string InitialLoginSign = "localservertester";  // what the first login with a game server is signed with
    std::string PfName = "Varkel";
    std::string SDKWebUrl = "http://127.0.0.1:8080/sdk", MgrWebUrl = "http://127.0.0.1:8080/mgr",
                GmsWebUrl = "http://127.0.0.1:8080/gms", VoiceWebUrl = "http://127.0.0.1:8080/voice";
#if defined(__APPLE__)
    std::string UpdateUrl = "http://127.0.0.1:8080/ios/corvanth_9001";
#else
    std::string UpdateUrl = "http://127.0.0.1:8080/android/corvanth_9001";
#endif
    int pf_id = 3, channel = 3, subChannel = 3;
    std::vector<SvrInfo> SvrList;
    std::vector<SvrGroup> SvrGroupList;

    // Off unless a build turns them on.
    std::string LogKeyword;     // the log shows only what carries this tag
    bool BuildSetting = false;  // the layout editors of buildings and city effects
    std::string BuildSetPath;   // where they write
    bool ShowBuildRedPt = false, ShowBuildArea = false, SHOW_AREA = false;
    bool disableAudio = false;
    bool ProfilerEnabled = false;
};
BOOST_DESCRIBE_STRUCT(ConfigBase, (),
                      (designSize, FPS, Debug, IsUpdate, IsWebServer, IsExt, PoseAs, WEB_KEY, InitialLoginSign, PfName,
                       SDKWebUrl, MgrWebUrl, GmsWebUrl, VoiceWebUrl, UpdateUrl, pf_id, channel, subChannel, SvrList,
                       SvrGroupList, LogKeyword, BuildSetting, BuildSetPath, ShowBuildRedPt, ShowBuildArea, SHOW_AREA,
                       disableAudio, ProfilerEnabled))

// What this build changes, and what belongs to its window.
struct Config : ConfigBase {
    Config();

    static std::span<const GLViewData> FRAM_SIZE_LIST();  // desktop windows
    std::string curGLViewSizeIndex = "NONE";
    const GLViewData& getCurGLViewData() const;

    // Known once the window stands.
    int width = 720, height = 1280;  // pixels
    DesignSize adjustDesignSize;     // the same in design pixels
};
BOOST_DESCRIBE_STRUCT(Config, (ConfigBase), (curGLViewSizeIndex))

// The build's settings with those of the file laid over them. A missing file changes nothing; a wrong one throws and
// says where.
Config loadConfig(const std::string& file);
// CORVANTH_CONFIG, or config.json in the given folder.
std::string configFile(const std::string& folder);

}  // namespace corvanth
