// What may lean on what in src/package. Its floors lie on each other, and nothing includes what is above it.
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <regex>

namespace corvanth {
namespace {

// The index in this list is a floor's height, so a new folder of src/package must be listed at its
// proper place.
constexpr std::string_view FLOORS[] = {"common", "goods", "land", "people", "wars", "top"};  // the lowest first
// Counts the features in one ring. A ring of eight still passes, nine fail; for models no ring is
// allowed at all.
constexpr std::size_t LARGEST_RING = 8;

struct Place {
    std::string path, floor, feature;  // of package/land/building/model/BuildModel.h: land, land/building
    bool isModel = false, isView = false;

    // Takes a path that begins with "package" and has at least four parts, since the fourth tells
    // model from view. For package/people/guild/model/GuildDefine.h the floor is people, the
    // feature people/guild, and isModel is set.
    explicit Place(const std::string& path) : path(path) {
        const auto parts = std::filesystem::path(path);
        auto part = std::next(parts.begin());
        floor = (part++)->string();
        feature = floor + "/" + (part++)->string();
        isModel = part->string() == "model";
        isView = part->string() == "view";
    }
    // A floor that is not listed gets the length of the list, here 6, and so lies above the listed
    // ones.
    std::ptrdiff_t height() const { return std::ranges::find(FLOORS, floor) - std::begin(FLOORS); }
};

struct Include {
    Place from, to;
    std::string text() const { return from.path + " includes " + to.path; }
};

// Searches the files line by line for quoted includes that start with package/; other includes are
// passed over.
std::vector<Include> readIncludes() {
    static const std::regex INCLUDE("#include \"(package/[^\"]+)\"");
    const std::string source = std::string(CORVANTH_SOURCE_DIR) + "/src";
    std::vector<Include> includes;
    for (const auto& file : std::filesystem::recursive_directory_iterator(source + "/package")) {
        if (!file.is_regular_file()) continue;
        // Relative to src, so that this path begins with "package" just as the included one does,
        // and Place can take both apart in the same way.
        const Place from(std::filesystem::relative(file.path(), source).string());
        std::ifstream stream(file.path());
        std::smatch found;
        for (std::string line; std::getline(stream, line);)
            if (std::regex_search(line, found, INCLUDE)) includes.push_back({from, Place(found[1])});
    }
    return includes;
}

// Whom each feature reaches, over any number of steps.
class Reach {
public:
    void add(const Include& include) {
        if (include.from.feature != include.to.feature) _next[include.from.feature].insert(include.to.feature);
    }
    // The features that reach each other with this one; only itself when it is in no ring.
    std::set<std::string> ringOf(const std::string& feature) const {
        // Another feature belongs to the ring when it is reached from here and reaches back. With
        // a to b, b to c, c to a and c to d, the ring of a is {a, b, c}; d leads nowhere back and
        // stays out.
        std::set<std::string> ring{feature};
        for (const std::string& other : from(feature))
            if (from(other).contains(feature)) ring.insert(other);
        return ring;
    }
    // The members of a ring each yield the same set, so the outer set holds that ring once.
    std::set<std::set<std::string>> rings() const {
        std::set<std::set<std::string>> all;
        for (const auto& [feature, next] : _next)
            if (auto ring = ringOf(feature); ring.size() > 1) all.insert(std::move(ring));
        return all;
    }

private:
    // The feature itself is in the result only if some way leads back to it. What was reached
    // before is not opened again, which ends the search in spite of rings.
    std::set<std::string> from(const std::string& feature) const {
        std::set<std::string> reached;
        std::vector<std::string> open{feature};
        while (!open.empty()) {
            const auto next = _next.find(open.back());
            open.pop_back();
            // A feature that includes no other has no entry.
            if (next == _next.end()) continue;
            for (const std::string& other : next->second)
                if (reached.insert(other).second) open.push_back(other);
        }
        return reached;
    }
    std::map<std::string, std::set<std::string>> _next;
};

TEST(Floors, NothingIncludesWhatIsAboveIt) {
    const auto includes = readIncludes();
    // Without this, a search that finds nothing would pass.
    ASSERT_FALSE(includes.empty());
    for (const Include& include : includes) {
        // An unlisted floor of the including file would pass the next check by its height of 6, so
        // it stops the test here. An unlisted floor of the included file fails below.
        ASSERT_LT(include.from.height(), std::ssize(FLOORS)) << include.from.path << " lies on no floor";
        EXPECT_GE(include.from.height(), include.to.height()) << include.text() << ", which is on a higher floor";
    }
}

TEST(Floors, NothingIncludesTheViewsOfAnotherFeature) {
    for (const Include& include : readIncludes()) {
        // The one exception: land/scene may show the views of the whole land floor.
        const bool showsThem = include.from.feature == "land/scene" && include.to.floor == "land";
        if (include.to.isView && !showsThem) EXPECT_EQ(include.from.feature, include.to.feature) << include.text();
    }
}

TEST(Floors, ModelsKnowNoControllerAndNoScreen) {
    for (const Include& include : readIncludes())
        if (include.from.isModel) EXPECT_TRUE(include.to.isModel) << include.text();
}

// The second graph gets just the steps from model to model, so features may lean on each other
// through views while their models do not.
TEST(Floors, ModelsFormNoRingAndFeaturesNoLargeOne) {
    Reach features, models;
    for (const Include& include : readIncludes()) {
        features.add(include);
        if (include.from.isModel && include.to.isModel) models.add(include);
    }
    for (const auto& ring : features.rings())
        EXPECT_LE(ring.size(), LARGEST_RING) << testing::PrintToString(ring) << " all lean on each other";
    for (const auto& ring : models.rings())
        ADD_FAILURE() << "the models of " << testing::PrintToString(ring) << " lean on each other";
}

}  // namespace
}  // namespace corvanth
