// Pictures that lie on the disk: single files by their path, frames of a sheet (.plist beside its .png) by their name.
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
    explicit FilePictures(const Files& files) : _files(files) {}

    // The names of its frames; none, and a line in the log, when it cannot be read.
    std::vector<std::string> addSheet(std::string_view plist);
    std::vector<std::string> removeSheet(std::string_view plist);

    std::optional<Info> describe(std::string_view name) override;
    Image load(std::string_view name, float density) override;

private:
    struct Frame {
        std::string sheet, picture;
        int x = 0, y = 0, width = 0, height = 0;  // as it should stand
        int left = 0, top = 0;                    // of the trimmed part within the whole
        int fullWidth = 0, fullHeight = 0;
        bool turned = false;                      // lies in the sheet a quarter turn clockwise
    };
    Image cut(const Frame& frame);

    const Files& _files;
    std::mutex _lock;
    std::unordered_map<std::string, Frame> _frames;
    std::string _openName;                        // the sheet cut last; its neighbours are mostly wanted next
    std::shared_ptr<const Image> _open;
};

}  // namespace nx
