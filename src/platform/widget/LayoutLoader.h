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

    // An attribute "@12026 确定" gives what this says for 12026, as it is when the layout is asked for. The words
    // behind the number tell whoever reads the file what to expect; without such a function they show themselves.
    using Texts = std::function<std::string(int id)>;
    void setTexts(Texts texts);

    // Every file is read once, whatever is asked for later is a copy. Throws with file and line for what is wrong.
    WidgetRef load(std::string_view file, bool withMaster = true);

private:
    struct Build;
    class Builder;
    struct Definition;
    struct Layout {
        WidgetRef widget;
        std::map<int, std::string> texts;  // as it shows them
    };
    using Definitions = std::map<std::string, Definition, std::less<>>;
    const Definitions& kit();
    const LayoutFile& read(std::string_view name);
    bool isCurrent(const Layout& layout) const;

    Reader _reader;
    Texts _texts;
    std::unique_ptr<Definitions> _kit;
    std::map<std::string, std::unique_ptr<LayoutFile>, std::less<>> _files;
    std::map<std::string, Layout, std::less<>> _layouts, _bareLayouts;
};

}  // namespace nx
