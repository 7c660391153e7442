// Pictures that lie on the disk: single files by their path, and by their name the frames of the sheets in ui/plist
// (a .plist beside its .png).
#pragma once

#include <memory>
#include <mutex>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "platform/gfx/Picture.h"

namespace nx {

class Files;

class FilePictures : public PictureSource {
public:
    explicit FilePictures(const Files& files);
    FilePictures(const Files& files, std::string_view sheet);  // one that lies elsewhere

    bool isFrame(std::string_view name) const;
    std::vector<std::string> frames() const;

    std::optional<Info> describe(std::string_view name) override;
    Image load(std::string_view name, float density) override;

private:
    struct Frame {
        std::string picture;
        int x = 0, y = 0, width = 0, height = 0;  // as it should stand
        int left = 0, top = 0;                    // of the trimmed part within the whole
        int fullWidth = 0, fullHeight = 0;
        bool turned = false;  // lies in the sheet a quarter turn clockwise
    };
    void addSheet(std::string_view plist);
    Image cut(const Frame& frame);

    const Files& _files;
    std::unordered_map<std::string, Frame> _frames;
    std::mutex _lock;       // for the two below
    std::string _openName;  // the sheet cut last; its neighbours are mostly wanted next
    std::shared_ptr<const Image> _open;
};

}  // namespace nx
