// Reads layout files (assets/ui/*.ui) into widget trees. assets/ui/README.md tells how to write one.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "platform/widget/Widget.h"

namespace nx {

class LayoutFile;

class LayoutLoader {
public:
    using Reader = std::function<std::optional<std::string>(std::string_view file)>;

    LayoutLoader();
    ~LayoutLoader();
    void setReader(Reader reader);  // in place of the game's files; forgets what was read

    // Every file is read once, whatever is asked for later is a copy. Throws with file and line for what is wrong.
    WidgetRef load(std::string_view file, bool withMaster = true);

private:
    struct Build;
    class Builder;
    struct Definition;
    using Definitions = std::map<std::string, Definition, std::less<>>;
    const Definitions& kit();
    const LayoutFile& read(std::string_view name);

    Reader _reader;
    std::unique_ptr<Definitions> _kit;
    std::map<std::string, std::unique_ptr<LayoutFile>, std::less<>> _files;
    std::map<std::string, WidgetRef, std::less<>> _layouts, _bareLayouts;
};

}  // namespace nx
