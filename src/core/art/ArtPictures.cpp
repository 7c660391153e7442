/*
 * Turns the names of pictures into images in two steps. describe() works a name out into a Look,
 * through look() or, for a name with '#', through frame(), and keeps it in a map under a lock.
 * load() copies the Look out and paints it with the surfaces, figures and composer, without
 * touching the tables. So a name must be described before it can be loaded, and one that is known
 * can still be loaded after close().
 */
#include "core/art/ArtPictures.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/rows/ArmyRows.h"
#include "config/rows/BuildingRows.h"
#include "config/rows/EffectRows.h"
#include "config/rows/ItemRows.h"
#include "core/art/Finish.h"
#include "platform/Log.h"
#include "platform/gfx/Drawing.h"
#include "platform/io/Files.h"
#include "platform/text/Utf8.h"

namespace corvanth {
namespace {

constexpr const char *RECIPES = "art/recipes/", *SURFACES = "ui/kit.shapes", *FIGURES = "art/effects.json";
constexpr nx::Color INK_SHADOW{0, 0, 0, 190}, TEXT_EDGE{42, 18, 10, 255};
constexpr const char* QUALITIES[] = {"white", "green", "blue", "purple", "orange", "red"};
constexpr float FRAME = 3;             // the border of a tile, which a portrait leaves free
constexpr float LARGE = 300000;        // pictures of this area get fewer pixels than the screen has
constexpr float LARGE_WALKER = 12000;  // the same for one of the many frames of five directions
constexpr float CAPTION_MARGIN = 6;    // at both ends of a title, for its edge and its light

// Recipes, surfaces and figures are read through here, so a file that is missing ends the
// construction of ArtPictures with its name in the error.
std::string required(const nx::Files& files, std::string_view file) {
    if (auto text = files.read(file)) return *text;
    throw std::runtime_error("missing: " + std::string(file));
}

PictureRecipes readRecipes(const nx::Files& files) {
    PictureRecipes recipes;
    for (const std::string& file : files.list(RECIPES))
        if (file.ends_with(".xml")) recipes.read(file, required(files, file));
    return recipes;
}

std::string_view withoutEnding(std::string_view name) {
    for (std::string_view ending : {".png", ".jpg", ".PNG", ".JPG"})
        if (name.ends_with(ending)) return name.substr(0, name.size() - ending.size());
    return name;
}

// A row that shows this icon.
template <class Row>
const Row* withIcon(const Table<Row>& table, int icon) {
    // A row whose own number is the icon's wins, if it also shows that icon. Otherwise the table
    // is scanned and the first row with the icon is taken.
    if (const Row* row = table.find(icon); row && row->icon == icon) return row;
    auto found = std::find_if(table.begin(), table.end(), [icon](const Row& row) { return row.icon == icon; });
    return found == table.end() ? nullptr : &*found;
}

// The directions that have frames of their own: up, to the upper right, right, to the lower right, down.
constexpr nx::Vec2 FACING[] = {{0, -1}, {.7f, -.7f}, {1, 0}, {.7f, .7f}, {0, 1}};

// When in its animation a frame is shown, and which way the figure goes. Nothing for a frame that it doesn't have.
std::optional<Moment> momentOf(const EffectRow& effect, int frame) {
    // Gives the share of the animation that has passed: of 8 frames from 1 on, frame 1 is at 0 and
    // frame 5 at 4 / 8 = 0.5. The last is at 7 / 8, so 1 is not reached.
    auto within = [frame](int first, int last) {
        return static_cast<float>(frame - first) / static_cast<float>(std::max(1, last - first + 1));
    };
    // Without directions the frames count from 1 to totalFrame, and the figure goes nowhere.
    if (effect.dirtype != 1) {
        if (frame < 1 || frame > effect.totalFrame) return {};
        return Moment{within(1, effect.totalFrame), {0, 0}};
    }
    const std::vector<int>* ranges[] = {&effect.dir_1, &effect.dir_2, &effect.dir_3, &effect.dir_4, &effect.dir_5};
    for (std::size_t i = 0; i < std::size(ranges); ++i) {
        const std::vector<int>& range = *ranges[i];
        // A range counts only if it holds exactly a first and a last frame. With {9, 16} in dir_2,
        // frame 11 is at 2 / 8 = 0.25 and faces the upper right.
        if (range.size() == 2 && frame >= range[0] && frame <= range[1])
            return Moment{within(range[0], range[1]), FACING[i]};
    }
    return {};
}

// For an effect that no figure is described for yet: a soldier who walks, sparks that play, a house that stands.
int figureByKind(const EffectRow& effect) { return effect.dirtype == 1 ? 31001 : effect.totalFrame > 1 ? 2301 : 1072; }

float fitted(std::size_t signs, nx::Size size) {
    // On a tile of 100 by 100 one sign gets a font of 56, two get 80 / 2 = 40. Signs about as wide
    // as they are high thus keep to 0.8 of the width, however many there are.
    const float side = std::min(size.width, size.height);
    return signs <= 1 ? side * 0.56f : std::min(side * 0.5f, size.width * 0.8f / static_cast<float>(signs));
}

void sign(nx::Drawing& drawing, const PictureRecipe& recipe, nx::Size size) {
    const float font = recipe.font > 0 ? recipe.font : fitted(nx::countCharacters(recipe.value), size);
    const nx::Vec2 middle{size.width / 2, size.height / 2};
    drawing.textShadow(recipe.value, middle + nx::Vec2{0, font * 0.035f}, font, font * 0.06f, INK_SHADOW);
    const nx::Vec2 up{0, font * 0.5f};
    drawing.text(recipe.value, middle, font, nx::Paint::line(middle - up, recipe.ink, middle + up, recipe.second));
}

void title(nx::Drawing& drawing, const PictureRecipe& recipe, nx::Size size) {
    // look() measures the title's width with the same 0.8. Change both together, or the text no
    // longer fits the picture made for it.
    const float font = recipe.size.height * 0.8f;
    const nx::Vec2 middle{size.width / 2, size.height / 2}, up{0, font * 0.45f};
    drawing.textShadow(recipe.value, middle + nx::Vec2{0, font * 0.06f}, font, font * 0.08f, INK_SHADOW);
    drawing.text(recipe.value, middle, font, nx::Paint::line(middle - up, recipe.ink, middle + up, recipe.second),
                 font * 0.05f, TEXT_EDGE);
}

void keepInFrame(nx::Image& image, nx::Size size, float corner, float density) {
    nx::Drawing mask(size, density);
    // On a tile of 100 by 100 the mask's box is 94 by 94 and begins at 3.
    mask.fill(nx::Path::box({FRAME, FRAME, size.width - 2 * FRAME, size.height - 2 * FRAME}, corner), nx::Color{});
    finish::keepInside(image, mask.take());
}

}  // namespace

// Members are built in the order of their declaration, so _recipes and _figures must stay declared
// before _composer, which is given both.
ArtPictures::ArtPictures(const ConfigManager& tables, const nx::Files& files)
    : _tables(&tables),
      _recipes(readRecipes(files)),
      _surfaces(SURFACES, required(files, SURFACES)),
      _figures(FIGURES, required(files, FIGURES)),
      _composer(files, _recipes, _figures) {}

void ArtPictures::close() { _tables = nullptr; }

std::optional<nx::PictureSource::Info> ArtPictures::describe(std::string_view name) {
    if (!_tables) return {};
    auto found = look(name);
    if (!found) return {};
    // Taken out before the Look is moved into the map. look() has already run by then, so the lock
    // covers only the insertion.
    const Info info = found->info;
    std::lock_guard lock(_lock);
    _known.insert_or_assign(std::string(name), std::move(*found));
    return info;
}

nx::Image ArtPictures::load(std::string_view name, float density) {
    Look look;
    {
        // The lock is held only while the Look is copied. Painting works on the copy, so a slow
        // picture keeps no other thread waiting, and describe() may replace the entry meanwhile.
        std::lock_guard lock(_lock);
        auto found = _known.find(std::string(name));
        if (found == _known.end()) return {};
        look = found->second;
    }
    try {
        return paint(look, density);
    } catch (const std::exception& error) {
        // A drawing that fails gives an empty image, just as a name that was never described does,
        // but only the failure is logged.
        nx::logEvent(nx::LogLevel::LL_ERROR, "cannot draw " + std::string(name) + ": " + error.what());
        return {};
    }
}

std::optional<ArtPictures::Look> ArtPictures::look(std::string_view name) {
    if (name.find('#') != std::string_view::npos) return frame(name);
    const std::string_view plain = withoutEnding(name);
    const auto recipe = _recipes.find(plain);
    if (!recipe) return {};
    Look look;
    look.recipe = *recipe;
    PictureRecipe& r = look.recipe;
    r.value = valueOf(*recipe, plain);
    look.info.size = r.size;
    switch (r.kind) {
        case PictureRecipe::Kind::SURFACE:
            if (r.size == nx::Size{}) {  // the surface itself, to be stretched to any size
                const auto surface = _surfaces.describe(r.value);
                if (!surface) return {};
                look.info = *surface;
            } else {
                look.info.bleed = bleedOf(r.value, r.size);
            }
            break;
        case PictureRecipe::Kind::TEXT:
            // The text decides the width, not the recipe: one that measures 100 makes a picture
            // 112 wide.
            look.info.size.width = nx::Drawing::textWidth(r.value, r.size.height * 0.8f) + 2 * CAPTION_MARGIN;
            break;
        case PictureRecipe::Kind::SIGN:
            look.info.bleed = bleedOf(r.ground, r.size);
            break;
        case PictureRecipe::Kind::DRAWING:
            look.pieces = readPieces(r.value, r.each);
            // Unknown pieces are turned away here, because the composer looks its names up with
            // at() while it paints and would throw.
            if (!_composer.unknownIn(look.pieces).empty()) return {};
            look.info.bleed = bleedOf(r.ground, r.size);
            // An area of exactly 300000, such as 600 by 500, already counts as large.
            if (r.size.width * r.size.height >= LARGE) look.info.density = 1;
            break;
        case PictureRecipe::Kind::FIGURE:
            look.info.bleed = bleedOf(r.ground, r.size);
            look.figure = figureIn(r.value, numberIn(plain).value_or(0));
            // paint() dereferences the figure's size without asking again, so a figure that has
            // none must not get past this line.
            if (!_figures.sizeOf(look.figure)) return {};
            break;
    }
    return look;
}

// "effect/1216/1216.csprite#3"
std::optional<ArtPictures::Look> ArtPictures::frame(std::string_view name) const {
    // look() passes on only names with '#', so mark is always found. In the example above folder
    // is 6, end is 11 and mark is 24, which leaves "1216" for the id and "#3" for the frame.
    const std::size_t mark = name.find('#'), folder = name.find('/'), end = name.find('/', folder + 1);
    if (!name.starts_with("effect/") || end == std::string_view::npos) return {};
    const auto id = numberIn(name.substr(folder + 1, end - folder - 1)), number = numberIn(name.substr(mark));
    const EffectRow* effect = id && number ? _tables->getConfig<EffectRow>().find(*id) : nullptr;
    if (!effect) return {};
    const auto moment = momentOf(*effect, *number);
    if (!moment) return {};
    Look look;
    // The effect's row is needed even for a figure drawn under its own id, since the moment comes
    // from the row's frame ranges.
    look.figure = _figures.sizeOf(*id) ? *id : figureByKind(*effect);
    look.moment = *moment;
    look.info.size = _figures.sizeOf(look.figure).value_or(nx::Size{});
    if (effect->dirtype == 1 && look.info.size.width * look.info.size.height >= LARGE_WALKER) look.info.density = 1;
    return look;
}

// Fills the recipe's value in with the number in the picture's name, or 0 if it has none. The
// forms are tried in order, so a value that begins with '@' or '~' never gets as far as the
// replacement of '#'.
std::string ArtPictures::valueOf(const PictureRecipe& recipe, std::string_view name) const {
    const std::string& value = recipe.value;
    const int number = numberIn(name).value_or(0);
    if (recipe.kind == PictureRecipe::Kind::SURFACE) {
        const std::size_t at = value.find("#quality");
        // Numbers beyond the list take its nearest end: 0 and 1 give white, 4 gives purple, 9
        // gives red. What follows "#quality" in the value is dropped, so it belongs at the end.
        const int quality = std::clamp(number, 1, static_cast<int>(std::size(QUALITIES))) - 1;
        return at == std::string::npos ? value : value.substr(0, at) + QUALITIES[quality];
    }
    if (recipe.kind == PictureRecipe::Kind::DRAWING || recipe.kind == PictureRecipe::Kind::FIGURE) return value;
    if (value.starts_with('@')) return _recipes.signOf(nameIn(std::string_view(value).substr(1), number));
    if (value.starts_with('~')) {  // one of these signs, by number
        std::string_view signs = std::string_view(value).substr(1);
        // At least 1, so that the remainder below doesn't divide by zero when nothing follows the
        // '~'.
        const std::size_t count = std::max<std::size_t>(nx::countCharacters(signs), 1);
        // The signs repeat when the number runs past them: "~ABC" with 5 skips 4 % 3 = 1 sign and
        // gives B. Numbers below 1 give the first.
        for (std::size_t skip = static_cast<std::size_t>(std::max(0, number - 1)) % count; skip > 0; --skip)
            nx::takeCharacter(signs);
        return std::string(nx::takeCharacter(signs));
    }
    std::string text = value;
    // Only the first '#' is replaced, and a name without a number puts a 0 there.
    if (const std::size_t at = text.find('#'); at != std::string::npos) text.replace(at, 1, std::to_string(number));
    return text;
}

// Items, soldiers and buffs are found by the icon they show, the others by the number of their
// row. An unknown table, a row that isn't found and a text number of 0 all end in the same fixed
// sign.
std::string ArtPictures::nameIn(std::string_view table, int number) const {
    int text = 0;
    if (table == "items") {
        if (const ItemRow* row = withIcon(_tables->getConfig<ItemRow>(), number)) text = row->name1;
    } else if (table == "soldiers") {
        if (const SoldierRow* row = withIcon(_tables->getConfig<SoldierRow>(), number)) text = row->name;
    } else if (table == "buffs") {
        if (const BuffRow* row = withIcon(_tables->getConfig<BuffRow>(), number)) text = row->name1;
    } else if (table == "buildings") {
        if (const BuildingTypeRow* row = _tables->getConfig<BuildingTypeRow>().find(number)) text = row->name;
    } else if (table == "skins") {
        if (const CityDressRow* row = _tables->getConfig<CityDressRow>().find(number)) text = row->name;
    } else if (table == "effects") {
        if (const EffectLanguageRow* row = _tables->getConfig<EffectLanguageRow>().find(number)) text = row->des_simple;
    }
    return text ? _tables->text(text) : "宝";
}

int ArtPictures::figureIn(std::string_view table, int number) const {
    // Any table but "world" gets the figure for the inside. A 0 means that there is no such skin.
    if (const CityDressRow* skin = _tables->getConfig<CityDressRow>().find(number))
        return table == "world" ? skin->outside_show : skin->inside_show;
    return 0;
}

float ArtPictures::bleedOf(std::string_view surface, nx::Size size) {
    const auto info = _surfaces.describe(surface);
    if (!info) return 0;
    // A surface without a cap is scaled as a whole, and its bleed with it: 4 on a surface 50 wide
    // becomes 8 at a width of 100. With a cap the bleed keeps its size.
    return info->cap == nx::Rect{} ? info->bleed * size.width / info->size.width
                                   : info->bleed;  // round ones grow whole
}

nx::Image ArtPictures::paint(const Look& look, float density) {
    // Only frame() sets a figure without a recipe for one; it is painted alone, with no ground
    // beneath it.
    if (look.figure && look.recipe.kind != PictureRecipe::Kind::FIGURE)
        return _figures.paint(look.figure, look.moment, density);
    const PictureRecipe& r = look.recipe;
    const nx::Size size = look.info.size;
    if (r.kind == PictureRecipe::Kind::SURFACE)
        return r.size == nx::Size{} ? _surfaces.load(r.value, density) : _surfaces.paint(r.value, size, density);
    const float bleed = look.info.bleed;
    // The page is larger than the picture by the bleed on every side: 100 by 80 with a bleed of 5
    // makes 110 by 90. The size passed on below stays the picture's own.
    nx::Drawing drawing({size.width + 2 * bleed, size.height + 2 * bleed}, density, {bleed, bleed});
    if (!r.ground.empty()) drawing.image(_surfaces.paint(r.ground, size, density));
    if (r.kind == PictureRecipe::Kind::SIGN) sign(drawing, r, size);
    if (r.kind == PictureRecipe::Kind::TEXT) title(drawing, r, size);
    if (r.kind == PictureRecipe::Kind::DRAWING) {
        nx::Image pieces = _composer.paint(look.pieces, size, density);
        if (r.corner > 0) keepInFrame(pieces, size, r.corner, density);
        if (r.ground.empty()) return pieces;
        const nx::Size room = drawing.pixels();
        // The pieces were painted without the bleed, so they are centred in whole pixels: 100 on a
        // page of 110 begin at 5.
        drawing.image(pieces, (static_cast<int>(room.width) - pieces.width) / 2,
                      (static_cast<int>(room.height) - pieces.height) / 2);
    }
    if (r.kind == PictureRecipe::Kind::FIGURE) {
        const nx::Size whole = *_figures.sizeOf(look.figure);
        // Slightly larger than would just fit: a figure of 200 by 100 in a picture of 100 by 100
        // gets 1.08 * 0.5 = 0.54.
        const float scale = 1.08f * std::min(size.width / whole.width, size.height / whole.height);
        const nx::Drawing::Placed placed(drawing, {size.width / 2, size.height * .56f}, {scale, scale});
        _figures.draw(drawing, look.figure, look.moment);
    }
    return drawing.take();
}

}  // namespace corvanth
