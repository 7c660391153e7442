#include "core/update/ContentCheck.h"

#include <filesystem>
#include <fstream>
#include <stdexcept>

#include "config/AllTables.h"
#include "config/ConfigManager.h"
#include "config/rules/WorldTerrain.h"
#include "core/art/Figures.h"
#include "core/art/PictureRecipes.h"
#include "core/art/SvgDrawing.h"
#include "platform/audio/SoundRecipe.h"
#include "platform/gfx/Image.h"
#include "platform/io/Files.h"
#include "platform/io/Json.h"
#include "platform/text/Utf8.h"
#include "platform/widget/LayoutLoader.h"
#include "platform/widget/ShapePictures.h"

namespace corvanth {
namespace {

namespace fs = std::filesystem;

class Reader {
public:
    explicit Reader(fs::path folder) : _folder(std::move(folder)) {
        _layouts.setReader([this](std::string_view name) { return readOrShipped(std::string(name)); });
        _layouts.setTexts([this](int id) {
            const LanguageRow* text = _tables.getConfig<LanguageRow>().find(id);
            if (!text) throw std::invalid_argument("there is no such text");
            return text->language;
        });
    }

    // Throws with what is wrong.
    void load(const std::string& name) {
        const std::string path = _folder / name, ending = nx::lowerCase(fs::path(name).extension().string());
        const bool isTable = name.starts_with("config/");
        if (ending == ".json" && isTable) return loadTable(fs::path(name).stem());
        if (ending == ".ui") return loadLayout(name);
        if (ending == ".svg" && name.starts_with("art/")) return void(SvgDrawing(path, {}));
        if (ending == ".svg" || ending == ".png" || ending == ".jpg") return loadPicture(path);
        const std::string text = read(name).value_or("");
        if (name == "art/effects.json")
            Figures(name, text);
        else if (ending == ".json")
            nx::parseJson(text);
        else if (name.starts_with("art/recipes/"))
            PictureRecipes().read(name, text);
        else if (ending == ".shapes")
            nx::ShapePictures(name, text);
        else if (name == "sound/recipes.txt")
            nx::readSoundRecipes(text);
        else if (name == WorldTerrain::FILE)
            WorldTerrain{text};
        else if (ending == ".tmx")
            TiledMap::parse(text);
    }

private:
    std::optional<std::string> read(const std::string& name) const { return configFolder(_folder).read(name); }
    std::optional<std::string> readOrShipped(const std::string& name) const {
        auto own = read(name);
        return own ? own : configFolder(nx::Files::defaultShippedFolder()).read(name);
    }

    void loadTable(const std::string& table) const {
        const ConfigManager tables(
            {.read = [this](const std::string& file) { return readOrShipped(file); }, .languageType = table});
        forEachTable([&]<class Row>() {
            if (Row::TABLE == table) tables.getConfig<Row>();
        });
        if (table.ends_with("_language_config")) tables.getConfig<LanguageRow>();
    }

    void loadLayout(const std::string& name) {
        constexpr const char *KIT = "ui/kit.ui", *ANY = "ui/Default.ui";
        for (bool withMaster : {true, false}) _layouts.load(name == KIT ? ANY : name, withMaster);
    }

    static void loadPicture(const std::string& path) {
        if (nx::readImageHead(path).width <= 0) throw std::runtime_error("no picture");
    }

    fs::path _folder;
    ConfigManager _tables{{.read = [this](const std::string& file) { return readOrShipped(file); }}};
    nx::LayoutLoader _layouts;
};

}  // namespace

std::string findUnreadable(const std::string& folder) {
    Reader reader(folder);
    for (const auto& file : fs::recursive_directory_iterator(folder)) {
        if (!file.is_regular_file()) continue;
        const std::string name = file.path().lexically_relative(folder).generic_string();
        try {
            reader.load(name);
        } catch (const std::exception& error) {
            const std::string what = error.what();
            return what.find(name) == what.npos ? name + ": " + what : what;
        }
    }
    return {};
}

}  // namespace corvanth
