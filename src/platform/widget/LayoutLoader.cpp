/*
 * Builds widget trees from layout files and hands out clones of them. A load that finds no current
 * tree makes a Builder, which lives for one build: it resolves an element to a widget kind and a
 * chain of definitions, applies those and then the element itself, works through the children, and
 * finishes with the attributes that had to wait for them. The master's content goes into the same
 * root before the page's own, so the page has the last word. The loader keeps the parsed files,
 * the kit's definitions and the finished trees between loads, and the definitions point into the
 * parsed files.
 */
#include "platform/widget/LayoutLoader.h"

#include <algorithm>
#include <numeric>
#include <stdexcept>
#include <vector>

#include "platform/DesignSize.h"
#include "platform/Engine.h"
#include "platform/io/Files.h"
#include "platform/widget/Arrangement.h"
#include "platform/widget/LayoutFile.h"
#include "platform/widget/LayoutValues.h"
#include "platform/widget/ListView.h"
#include "platform/widget/WidgetKinds.h"
#include "platform/widget/Widgets.h"

namespace nx {
namespace {

constexpr const char* KIT = "ui/kit.ui";
constexpr char TEXT_SIGN = '@';

// How many letters have to change to make one word of the other.
std::size_t distance(std::string_view a, std::string_view b) {
    // One row of the usual table is enough: after round i, row[j] is the distance between the
    // first i letters of a and the first j letters of b.
    std::vector<std::size_t> row(b.size() + 1);
    std::iota(row.begin(), row.end(), 0);
    for (std::size_t i = 1; i <= a.size(); ++i) {
        std::size_t diagonal = std::exchange(row[0], i);
        for (std::size_t j = 1; j <= b.size(); ++j) {
            const bool same = std::tolower(a[i - 1]) == std::tolower(b[j - 1]);
            // Here diagonal still holds the previous round's value for j - 1, the cost before
            // these two letters are compared; row[j] is saved into it before being overwritten.
            const std::size_t changed = diagonal + !same;
            diagonal = row[j];
            row[j] = std::min({changed, row[j] + 1, row[j - 1] + 1});
        }
    }
    return row.back();
}

std::string suggest(std::string_view wrong, const std::vector<std::string_view>& known) {
    auto nearest = std::min_element(known.begin(), known.end(),
                                    [&](auto a, auto b) { return distance(a, wrong) < distance(b, wrong); });
    // The allowance grows with the length of the word: "widht" has five letters and may differ by
    // 1 + 5 / 3 = 2, which just reaches "width", as two swapped letters count as two changes.
    if (nearest == known.end() || distance(*nearest, wrong) > 1 + wrong.size() / 3) return {};
    return "; did you mean " + std::string(*nearest) + "?";
}

}  // namespace

struct LayoutLoader::Definition {
    // Points to a file held by the loader's _files; the node is a mere handle into that file's
    // document, so a definition is valid only while the file is kept.
    const LayoutFile* file;
    pugi::xml_node node;
};

// A widget on its way: what its elements say, collected before it is arranged.
struct LayoutLoader::Build {
    WidgetRef widget;
    // Gathered here and not on the widget, which gets them in finish.
    Arrangement rules;
    struct Late {
        const LayoutFile* file;
        pugi::xml_node node;
        pugi::xml_attribute attribute;
    };
    std::vector<Late> late;  // need the children
    Widget* slot = nullptr;  // what a master leaves free for the pages that use it
};

class LayoutLoader::Builder {
public:
    explicit Builder(LayoutLoader& loader) : _loader(loader), _kit(loader.kit()) {}

    static void define(Definitions& definitions, const LayoutFile& file, pugi::xml_node list) {
        // A name defined again replaces the earlier node. As masters are read before the page, a
        // page's <Define> wins over its master's.
        for (pugi::xml_node node : list.children())
            if (node.type() == pugi::node_element) definitions[node.name()] = {&file, node};
    }

    // Braces evaluate from left to right, so root has filled _texts before it is moved out. With
    // the two swapped the record would be empty and the layout would always pass as current.
    Layout make(const LayoutFile& file, bool withMaster) { return {root(file, withMaster), std::move(_texts)}; }

private:
    WidgetRef root(const LayoutFile& file, bool withMaster) {
        const pugi::xml_node node = file.root();
        Build build = begin(file, node);
        if (!dynamic_cast<UI*>(build.widget.get())) fail(file, node, "the outermost element must be a UI");
        // Both addMaster and change read this, so it is set before the page's own content is
        // worked on.
        _bare = !withMaster;
        // The master comes first: its slot must exist before the page's children are added, and
        // the page's attributes must overwrite the master's. The late attributes of both follow in
        // finish.
        addMaster(file, node, build);
        add(file, node, build);
        finish(build);
        build.widget->setContentSize(DESIGN_SIZE);
        build.widget->arrangeChildren(false);
        return build.widget;
    }

    [[noreturn]] static void fail(const LayoutFile& file, pugi::xml_node node, const std::string& what) {
        throw std::runtime_error(file.at(node) + what);
    }

    // A page's own elements hide those of the kit.
    const Definition* definitionOf(std::string_view name) const {
        for (const Definitions* definitions : {&_own, &_kit})
            if (auto found = definitions->find(name); found != definitions->end()) return &found->second;
        return nullptr;
    }

    // From the kind of widget to the element asked for; each adds to the one before.
    std::string_view resolve(const LayoutFile& file, pugi::xml_node node, std::vector<Definition>& chain) const {
        static const std::vector<std::string_view> kinds = widgetKinds();
        std::string_view name = node.name();
        // Follows "is" from name to name. With A is B and B is Button, the chain becomes {B, A}
        // and "Button" is returned, so A's attributes are applied after B's and override them. The
        // limit of 16 names ends a loop of definitions.
        for (int depth = 0; depth < 16; ++depth) {
            const Definition* found = definitionOf(name);
            if (found) chain.insert(chain.begin(), *found);
            const std::string_view base = found ? found->node.attribute("is").value() : "";
            if (!base.empty()) {
                name = base;
                continue;
            }
            // A definition without "is" must bear the name of a widget kind itself; it then gives
            // that kind its defaults.
            if (std::find(kinds.begin(), kinds.end(), name) != kinds.end()) return name;
            std::vector<std::string_view> known = kinds;
            for (const Definitions* definitions : {&_own, &_kit})
                for (auto& [element, definition] : *definitions) known.push_back(element);
            fail(file, node, "there is no element <" + std::string(name) + ">" + suggest(name, known));
        }
        fail(file, node, std::string(node.name()) + " is defined by itself");
    }

    void addMaster(const LayoutFile& file, pugi::xml_node node, Build& build) {
        const std::string_view name = node.attribute("master").value();
        if (name.empty()) return;
        // Counted over the whole build: eight masters above one another are allowed, the ninth is
        // taken for a circle that would recurse without end.
        if (++_masters > 8) fail(file, node, "the masters go round in a circle");
        const LayoutFile& master = _loader.read(name);
        const pugi::xml_node top = master.root();
        // The master's own master goes first and into the same build, so the outermost one is laid
        // down before those that refine it.
        addMaster(master, top, build);
        if (_bare) {  // the page is still written in the master's elements
            for (pugi::xml_node list : top.children("Define")) define(_own, master, list);
            return;
        }
        add(master, top, build);
        // Taken up only after this master's children are added, because they still belong in the
        // slot of its own master. A master that names no slot leaves that earlier one in force.
        if (const std::string_view slot = top.attribute("slot").value(); !slot.empty()) {
            build.slot = build.widget->find(slot);
            if (!build.slot) fail(master, top, "there is no \"" + std::string(slot) + "\" to serve as slot");
        }
    }

    Build begin(const LayoutFile& file, pugi::xml_node node) {
        std::vector<Definition> chain;
        Build build{makeWidget(resolve(file, node, chain)), {}, {}, nullptr};
        // Defaults, set before the chain so that definitions and the element itself can override
        // them.
        build.rules.width = build.rules.height = Extent::CONTENT;
        build.widget->setAlignment(HAlign::CENTER, VAlign::CENTER);
        build.widget->_unarranged = true;
        for (const Definition& definition : chain) add(*definition.file, definition.node, build);
        return build;
    }

    void add(const LayoutFile& file, pugi::xml_node node, Build& build) {
        for (pugi::xml_attribute attribute : node.attributes()) apply(file, node, attribute, build, false);
        for (pugi::xml_node child : node.children()) addChild(file, child, build);
    }

    // "@12026 确定" stands for the text of that number.
    std::string_view valueOf(pugi::xml_attribute attribute) {
        const std::string_view value = attribute.value();
        if (!value.starts_with(TEXT_SIGN)) return value;
        // In the example the blank is at 6, so substr(1, 5) reads 12026 and the words start at 7.
        // Without a blank, end is the size, and the min below keeps substr from starting past the
        // end, which would throw.
        const std::size_t end = std::min(value.find(' '), value.size());
        const int id = layout::whole(value.substr(1, end - 1));
        if (!_loader._texts) return value.substr(std::min(end + 1, value.size()));
        // The view returned refers to the string kept in the map, not to a temporary. The entry
        // also records what the layout shows, for isCurrent to compare later.
        return _texts[id] = _loader._texts(id);
    }

    void apply(const LayoutFile& file, pugi::xml_node node, pugi::xml_attribute attribute, Build& build, bool late) {
        const std::string_view name = attribute.name();
        // These are read where they matter, in resolve, addMaster and change; passed on, they
        // would be reported as unknown.
        if (name == "is" || name == "master" || name == "slot" || name == "rename") return;
        if (name == "template") {
            build.widget->_isTemplate = attribute.as_bool();
            build.widget->setVisible(!build.widget->_isTemplate);
            return;
        }
        // valueOf is called inside the try, since a bad number behind the sign throws
        // std::invalid_argument too. What fail throws is a std::runtime_error and passes the catch
        // untouched.
        try {
            switch (applyAttribute(*build.widget, build.rules, name, valueOf(attribute), late)) {
                case Applied::YES:
                    break;
                case Applied::LATER:
                    build.late.push_back({&file, node, attribute});
                    break;
                case Applied::UNKNOWN:
                    fail(file, node,
                         std::string(build.widget->getTypeName()) + " has no attribute " + std::string(name) +
                             suggest(name, attributesOf(*build.widget)));
            }
        } catch (const std::invalid_argument& error) {
            fail(file, node, std::string(name) + "=\"" + attribute.value() + "\": " + error.what());
        }
    }

    void addChild(const LayoutFile& file, pugi::xml_node node, Build& parent) {
        // By default pugixml drops text made of blanks alone, so the indentation between elements
        // does not arrive here.
        if (node.type() == pugi::node_pcdata || node.type() == pugi::node_cdata) {
            auto* label = dynamic_cast<Label*>(parent.widget.get());
            if (!label) fail(file, node, "only labels hold text");
            return label->setText(node.value());
        }
        if (node.type() != pugi::node_element) return;
        const std::string_view name = node.name();
        // Holds from here on: elements further up in the file were resolved without it.
        if (name == "Define") return define(_own, file, node);
        if (name == "Set") return change(file, node, parent);
        // Counts the elements under construction, not all of them. A definition that contains its
        // own element would otherwise nest without end.
        if (++_depth > 64) fail(file, node, "<" + std::string(name) + "> holds itself");
        Build build = begin(file, node);
        add(file, node, build);
        // Asked once the definitions and the element's own attributes have all been applied, as
        // any of them may set the width, height or crop it depends on.
        if (isBanner(build)) build.widget->setHeight(build.widget->getHeight() * widening());
        finish(build);
        --_depth;
        Widget& above = parent.slot ? *parent.slot : *parent.widget;
        auto* list = dynamic_cast<ListView*>(&above);
        // In a list an ordinary child becomes an item, while a template goes on to addChild below.
        if (list && !build.widget->_isTemplate) return list->addItem(build.widget);
        above.addChild(build.widget);
        // A text that a <Set> has changed may have arranged them already.
        for (Widget* around = &above; around; around = around->getParentWidget()) around->_unarranged = true;
        // In a list only templates get this far. The first one becomes the item template, later
        // ones stay plain children.
        if (list && !list->getItemTemplate()) list->setItemTemplate(build.widget.get());
    }

    // A picture across the page that is cut to its room: on a wide screen it grows as a whole, or its figures lose
    // their chins.
    static bool isBanner(const Build& build) {
        // An element opts out with param-grows="false".
        const auto* picture = dynamic_cast<const Picturebox*>(build.widget.get());
        return picture && picture->isCropped() && build.widget->getParam("grows") != "false" &&
               build.rules.width == Extent::FILL && build.rules.height == Extent::FIXED && build.rules.maxWidth == 0;
    }
    static float widening() {
        const Size frame = Engine::get().frameSize();
        // A frame that is a quarter wider than the design, measured in interface units, gives
        // 1.25, and a picture 200 high becomes 250.
        return frame.width / uiScaleOf(frame) / DESIGN_SIZE.width;
    }

    void change(const LayoutFile& file, pugi::xml_node node, Build& parent) {
        const std::string_view name = node.attribute("name").value();
        Widget* part = parent.widget->find(name);
        if (!part && _bare) return;  // it would have come with the master
        if (!part) fail(file, node, "there is no \"" + std::string(name) + "\" to set");
        // Starts from a copy of the part's present rules, so whatever the <Set> does not mention
        // stays as it was. The part is searched in the tree built so far, so a <Set> must come
        // after what it changes.
        Build build{std::static_pointer_cast<Widget>(part->shared_from_this()), *part->_arrangement, {}, nullptr};
        add(file, node, build);
        // "name" already serves to find the part, and add has just set it again to the old name; a
        // new name given before add would be undone.
        if (const pugi::xml_attribute renamed = node.attribute("rename")) part->setName(renamed.value());
        finish(build);
    }

    void finish(Build& build) {
        // In the order they were met, so an element's own late attribute overrides that of its
        // definition. With late set to true nothing is put off again.
        for (const Build::Late& late : std::vector(build.late))
            apply(*late.file, late.node, late.attribute, build, true);
        build.widget->_arrangement = std::make_shared<Arrangement>(build.rules);
        build.widget->_ownWidth = build.widget->_ownHeight = false;
    }

    LayoutLoader& _loader;
    const Definitions& _kit;
    Definitions _own;
    std::map<int, std::string> _texts;
    int _masters = 0, _depth = 0;
    bool _bare = false;
};

// Defined here because the header only declares Definition and LayoutFile, and destroying the maps
// needs the complete types.
LayoutLoader::LayoutLoader() = default;
LayoutLoader::~LayoutLoader() = default;

void LayoutLoader::setReader(Reader reader) {
    _reader = std::move(reader);
    _layouts.clear();
    _bareLayouts.clear();
    // The kit has to go along with the files, since its definitions point into them.
    _kit.reset();
    _files.clear();
}

void LayoutLoader::setTexts(Texts texts) {
    _texts = std::move(texts);
    // The parsed files stay, as they hold only the numbers; the texts are in the finished trees.
    _layouts.clear();
    _bareLayouts.clear();
}

const LayoutLoader::Definitions& LayoutLoader::kit() {
    if (!_kit) {
        // Read before _kit is created, so after a failure _kit is still empty and the next call
        // tries again.
        const LayoutFile& file = read(KIT);
        _kit = std::make_unique<Definitions>();
        Builder::define(*_kit, file, file.root());
    }
    return *_kit;
}

const LayoutFile& LayoutLoader::read(std::string_view name) {
    auto found = _files.find(name);
    if (found != _files.end()) return *found->second;
    std::optional<std::string> text = _reader ? _reader(name) : Engine::get().files().read(name);
    if (!text) throw std::runtime_error("there is no layout file " + std::string(name));
    // The constructor throws on bad XML before anything is stored, so a broken file is read anew
    // next time. The pointer keeps the file at one address while the map grows, which definitions
    // and references rely on.
    auto file = std::make_unique<LayoutFile>(std::string(name), std::move(*text));
    return *_files.emplace(name, std::move(file)).first->second;
}

bool LayoutLoader::isCurrent(const Layout& layout) const {
    // Without recorded texts this is true and _texts is not called, which also covers a loader
    // that has no such function.
    return std::ranges::all_of(layout.texts, [this](const auto& text) { return _texts(text.first) == text.second; });
}

WidgetRef LayoutLoader::load(std::string_view file, bool withMaster) {
    // Kept apart because the same file gives a different tree with and without its master.
    auto& layouts = withMaster ? _layouts : _bareLayouts;
    auto found = layouts.find(file);
    if (found == layouts.end() || !isCurrent(found->second))
        found = layouts.insert_or_assign(std::string(file), Builder(*this).make(read(file), withMaster)).first;
    const WidgetRef& widget = found->second.widget;
    return widget->clone(widget->getName());
}

}  // namespace nx
