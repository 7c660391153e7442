// Draws every picture that the game names and no file brings: icons, titles, surfaces, buildings, effects.
#pragma once

#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>

#include "core/art/Composer.h"
#include "core/art/Figures.h"
#include "core/art/PictureRecipes.h"
#include "platform/gfx/Picture.h"
#include "platform/widget/ShapePictures.h"

namespace nx {
class Files;
}

namespace corvanth {

class ConfigManager;

class ArtPictures : public nx::PictureSource {
public:
    // The tables give names to what has only a number. They must live until close().
    ArtPictures(const ConfigManager& tables, const nx::Files& files);

    void close();  // answers no new names from now on

    std::optional<Info> describe(std::string_view name) override;
    nx::Image load(std::string_view name, float density) override;

    const PictureRecipes& recipes() const { return _recipes; }
    const Composer& composer() const { return _composer; }

private:
    struct Look {
        PictureRecipe recipe;  // with its value worked out
        std::vector<Piece> pieces;
        int figure = 0;  // at this moment of its animation; alone when the recipe is for none
        Moment moment;
        Info info;
    };
    std::optional<Look> look(std::string_view name);
    std::optional<Look> frame(std::string_view name) const;
    std::string valueOf(const PictureRecipe& recipe, std::string_view name) const;
    std::string nameIn(std::string_view table, int number) const;
    int figureIn(std::string_view table, int number) const;
    float bleedOf(std::string_view surface, nx::Size size);
    nx::Image paint(const Look& look, float density);

    const ConfigManager* _tables;
    PictureRecipes _recipes;
    nx::ShapePictures _surfaces;
    Figures _figures;
    Composer _composer;
    std::mutex _lock;
    std::unordered_map<std::string, Look> _known;  // what loading threads may ask for
};

}  // namespace corvanth
