#include <algorithm>
#include <chrono>
#include <cmath>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <unordered_map>
#include <utility>

#include "platform/GameThread.h"
#include "platform/Log.h"
#include "platform/ProtectedCall.h"
#include "platform/gfx/Atlas.h"
#include "platform/gfx/LoadQueue.h"
#include "platform/gfx/Opaque.h"
#include "platform/gfx/Picture.h"
#include "platform/gfx/Renderer.h"
#include "platform/text/Utf8.h"

namespace nx {
namespace {

constexpr auto UPLOAD_TIME = std::chrono::microseconds(1500);  // a frame, but at least one picture
// Of pictures that nobody holds, so many bytes stay for the next to ask. They are counted as new ones come.
constexpr std::size_t UNUSED_KEPT = 48 << 20, COUNTED_EVERY = 4 << 20;
constexpr float STAND_IN_SIZE = 64;

// Finds names in any case without making a copy of them.
struct NameHash {
    using is_transparent = void;
    std::size_t operator()(std::string_view name) const {
        std::size_t hash = 14695981039346656037u;
        for (char c : name) hash = (hash ^ static_cast<unsigned char>(lowerCase(c))) * 1099511628211u;
        return hash;
    }
};
struct NameEqual {
    using is_transparent = void;
    bool operator()(std::string_view a, std::string_view b) const {
        return std::equal(a.begin(), a.end(), b.begin(), b.end(),
                          [](char x, char y) { return lowerCase(x) == lowerCase(y); });
    }
};
template <class T>
using ByName = std::unordered_map<std::string, T, NameHash, NameEqual>;

struct Entry : Picture {
    std::shared_ptr<PictureSource> source;
    float density = 1;
    bool repeats = false;
    std::vector<std::function<void()>> waiting;
    std::uint64_t lastUse = 0;

    std::size_t bytes() const {
        return texture ? static_cast<std::size_t>(static_cast<float>(texture->bytes()) * uv.width * uv.height) : 0;
    }
};
using EntryRef = std::shared_ptr<Entry>;

// Pixels ready for the card: small ones for the atlas, or a texture of their own.
struct Pixels {
    Atlas::Packed packed;
    Image own;
    bool opaque = false;
    bool empty() const { return packed.image.empty() && own.empty(); }
};

Image standIn() {
    constexpr int SIDE = static_cast<int>(STAND_IN_SIZE);
    Image image(SIDE, SIDE);
    for (int y = 0; y < SIDE; ++y) {
        for (int x = 0; x < SIDE; ++x) {
            const int edge = std::min({x, y, SIDE - 1 - x, SIDE - 1 - y});
            const bool line = edge < 3 || std::abs(x - y) < 2 || std::abs(x + y - SIDE + 1) < 2;
            const Color color = line ? Color{214, 92, 160, 255} : Color{60, 30, 52, 190};
            std::copy_n(&color.r, 4, &image.rgba[(static_cast<std::size_t>(y) * SIDE + x) * 4]);
        }
    }
    return image;
}

// Pictures that the game made itself.
class GivenPictures : public PictureSource {
public:
    void put(std::string_view name, Image image, Size size) {
        std::lock_guard lock(_lock);
        _images.insert_or_assign(std::string(name), std::pair(std::move(image), size));
    }
    void remove(std::string_view name) {
        std::lock_guard lock(_lock);
        if (auto found = _images.find(name); found != _images.end()) _images.erase(found);
    }
    std::optional<Info> describe(std::string_view name) override {
        std::lock_guard lock(_lock);
        auto found = _images.find(name);
        return found == _images.end() ? std::nullopt : std::optional(Info{found->second.second});
    }
    Image load(std::string_view name, float) override {
        std::lock_guard lock(_lock);
        auto found = _images.find(name);
        return found == _images.end() ? Image() : found->second.first;
    }

private:
    std::mutex _lock;
    ByName<std::pair<Image, Size>> _images;
};

class Pictures : public PictureCache {
public:
    Pictures(Renderer& renderer, GameThread& gameThread, float density)
        : _renderer(renderer), _gameThread(gameThread), _atlas(renderer), _density(density), _sources{_given} {}

    void addSource(std::shared_ptr<PictureSource> source, bool first) override {
        _sources.insert(first ? _sources.begin() + 1 : _sources.end(), std::move(source));
        // What nobody could answer before may have an answer now.
        for (auto* pictures : {&_pictures, &_repeating})
            std::erase_if(*pictures, [](const auto& named) { return named.second->missing; });
    }

    PictureRef get(std::string_view name, int priority) override { return request(_pictures, name, priority); }
    PictureRef getRepeating(std::string_view name, int priority) override {
        return request(_repeating, name, priority);
    }

    PictureRef getNow(std::string_view name) override {
        const EntryRef entry = find(_pictures, name);
        if (entry->state != LoadState::LOADED && entry->source)
            finish(entry, _renderer.draws() ? load(*entry) : Pixels());
        return entry;
    }

    bool exists(std::string_view name) override {
        if (auto found = _pictures.find(name); found != _pictures.end()) return !found->second->missing;
        return std::any_of(_sources.begin(), _sources.end(), [&](auto& source) { return source->describe(name); });
    }

    Color colorAt(std::string_view name, Vec2 point) override {
        auto found = _inspected.find(name);
        if (found == _inspected.end()) {
            const EntryRef entry = find(_pictures, name);
            Image image = entry->source ? entry->source->load(name, entry->density) : Image();
            found = _inspected.emplace(std::string(name), std::move(image)).first;
        }
        const Image& image = found->second;
        const Picture& picture = *find(_pictures, name);
        const float bleed = picture.bleed;
        const float x =
            std::floor((point.x + bleed) * static_cast<float>(image.width) / (picture.size.width + 2 * bleed));
        const float y =
            std::floor((point.y + bleed) * static_cast<float>(image.height) / (picture.size.height + 2 * bleed));
        if (x < 0 || y < 0 || x >= static_cast<float>(image.width) || y >= static_cast<float>(image.height))
            return {0, 0, 0, 0};
        return image.at(static_cast<int>(x), static_cast<int>(y));
    }

    void whenLoaded(const PictureRef& picture, std::function<void()> done) override {
        if (picture->state == LoadState::LOADED || picture->state == LoadState::LOAD_FAILED) {
            protectedCall(done);
            return;
        }
        // Every picture that is still to be loaded is one of ours.
        const auto entry = std::static_pointer_cast<Entry>(std::const_pointer_cast<Picture>(picture));
        entry->waiting.push_back(std::move(done));
        start(entry, DEFAULT_PRIORITY);
    }

    PictureRef add(std::string_view name, Image image, Size size) override {
        remove(name);
        _given->put(name, std::move(image), size);
        return getNow(name);
    }

    void remove(std::string_view name) override {
        for (auto* pictures : {&_pictures, &_repeating})
            if (auto found = pictures->find(name); found != pictures->end()) pictures->erase(found);
        if (auto found = _inspected.find(name); found != _inspected.end()) _inspected.erase(found);
        _given->remove(name);
    }

    void removeUnused(const std::vector<std::string>& keep) override {
        for (auto* pictures : {&_pictures, &_repeating})
            std::erase_if(*pictures, [&](const auto& named) {
                const auto& [name, entry] = named;
                const long ours = entry->state == LoadState::LOADING ? 2 : 1;  // the second holder loads it
                const auto isThis = [&name = name](const std::string& kept) { return NameEqual()(kept, name); };
                if (entry.use_count() > ours || entry->missing || std::ranges::any_of(keep, isThis)) return false;
                _inspected.erase(name);
                return true;
            });
    }

    void finishLoading() override {
        while (_pending > 0) {
            {
                std::unique_lock lock(_lock);
                _arrived.wait(lock, [this] { return !_loaded.empty(); });
            }
            takeLoaded();
        }
    }

    void setFastMode(bool fast) override { _fast = fast; }

    std::size_t textureBytes() const override {
        std::size_t sum = _atlas.bytes();
        for (const auto* pictures : {&_pictures, &_repeating})
            for (const auto& [name, entry] : *pictures)
                if (entry->texture && !inAtlas(*entry)) sum += entry->texture->bytes();
        return sum;
    }

    Atlas& atlas() override { return _atlas; }

private:
    static constexpr int DEFAULT_PRIORITY = 2;

    static bool inAtlas(const Picture& picture) { return picture.uv.width < 1 || picture.uv.height < 1; }

    PictureRef request(ByName<EntryRef>& pictures, std::string_view name, int priority) {
        const EntryRef& entry = find(pictures, name);
        entry->lastUse = ++_uses;
        if (entry->state == LoadState::NOT_LOAD) start(entry, priority);
        return entry;
    }

    const EntryRef& find(ByName<EntryRef>& pictures, std::string_view name) {
        if (auto found = pictures.find(name); found != pictures.end()) return found->second;
        auto entry = std::make_shared<Entry>();
        Picture& picture = *entry;
        picture.name = name;
        for (const auto& source : _sources) {
            const auto info = source->describe(name);
            if (!info) continue;
            picture.size = {std::max(info->size.width, 1.f), std::max(info->size.height, 1.f)};
            picture.cap = info->cap;
            picture.bleed = info->bleed;
            entry->source = source;
            entry->density = info->density > 0 ? info->density : _density;
            entry->repeats = info->tiles || &pictures == &_repeating;
            break;
        }
        if (!entry->source) standInFor(picture);
        return pictures.emplace(std::string(name), std::move(entry)).first->second;
    }

    void standInFor(Picture& picture) {
        logEvent(LogLevel::LL_WARN, "no picture " + picture.name);
        if (!_standIn.texture && _renderer.draws()) _standIn = _atlas.add(Atlas::pack(standIn()));
        picture.size = {STAND_IN_SIZE, STAND_IN_SIZE};
        picture.missing = true;
        picture.opaque = false;
        picture.state = LoadState::LOAD_FAILED;
        picture.texture = _standIn.texture;
        if (_standIn.texture) picture.uv = _standIn.uv();
    }

    // On any thread.
    static Pixels prepared(Image image, bool repeats) {
        const bool small = image.width <= Atlas::LARGEST && image.height <= Atlas::LARGEST;
        const bool opaque = isOpaque(image);
        if (!image.empty() && small && !repeats) return {Atlas::pack(image), {}, opaque};
        prepareForCard(image);
        return {{}, std::move(image), opaque};
    }
    static Pixels load(const Entry& entry) {
        return prepared(entry.source->load(entry.name, entry.density), entry.repeats);
    }

    void start(const EntryRef& entry, int priority) {
        if (entry->state != LoadState::NOT_LOAD || !entry->source) return;
        entry->state = LoadState::LOADING;
        if (!_renderer.draws()) {  // nobody will see it, so its size is all there is to it
            _gameThread.post([this, alive = std::weak_ptr(_alive), entry] {
                if (!alive.expired() && isWanted(entry)) settle(entry, LoadState::LOADED);
            });
            return;
        }
        ++_pending;
        _queue.add(priority, [this, entry = EntryRef(entry)]() mutable {  // not const, or moving it would copy
            Pixels pixels;
            if (isWanted(entry)) protectedCall([&] { pixels = load(*entry); });
            // Handed over whole: the last holder frees textures, which only the game thread may do.
            deliver(std::move(entry), std::move(pixels));
        });
    }

    // One that was removed while it waited for its turn has no other holder, and gets none.
    static bool isWanted(const EntryRef& entry) { return entry.use_count() > 1; }

    // From a loading thread.
    void deliver(EntryRef entry, Pixels pixels) {
        std::lock_guard lock(_lock);
        _loaded.emplace_back(std::move(entry), std::move(pixels));
        _arrived.notify_one();
        if (!std::exchange(_posted, true)) postUpload();
    }

    void postUpload() {
        _gameThread.post([this, alive = std::weak_ptr(_alive)] {
            if (!alive.expired()) uploadSome();
        });
    }

    void uploadSome() {
        const auto end = std::chrono::steady_clock::now() + UPLOAD_TIME;
        while (takeLoaded()) {
            if (_fast || std::chrono::steady_clock::now() < end) continue;
            postUpload();
            return;
        }
    }

    bool takeLoaded() {
        std::pair<EntryRef, Pixels> next;
        {
            std::lock_guard lock(_lock);
            if (_loaded.empty()) {
                _posted = false;
                return false;
            }
            next = std::move(_loaded.front());
            _loaded.pop_front();
        }
        --_pending;
        if (isWanted(next.first)) finish(next.first, next.second);
        if ((_uncounted += next.first->bytes()) >= COUNTED_EVERY) dropLongestUnused();
        return true;
    }

    void dropLongestUnused() {
        _uncounted = 0;
        ++_uses;
        std::vector<decltype(_pictures)::iterator> unused;
        for (auto named = _pictures.begin(); named != _pictures.end(); ++named) {
            if (named->second.use_count() > 1)
                named->second->lastUse = _uses;
            else if (named->second->state == LoadState::LOADED)
                unused.push_back(named);
        }
        std::ranges::sort(unused, std::greater{}, [](const auto& named) { return named->second->lastUse; });
        std::size_t bytes = 0;
        for (const auto& named : unused)
            if ((bytes += named->second->bytes()) > UNUSED_KEPT) _pictures.erase(named);
    }

    void finish(const EntryRef& entry, const Pixels& pixels) {
        if (entry->state == LoadState::LOADED) return;  // somebody could not wait and loaded it meanwhile
        const bool done = !_renderer.draws() || protectedCall([&] { upload(*entry, pixels); });
        if (!done || (_renderer.draws() && pixels.empty())) {
            standInForFailed(*entry);
            settle(entry, LoadState::LOAD_FAILED);
        } else {
            settle(entry, LoadState::LOADED);
        }
    }

    void upload(Entry& entry, const Pixels& pixels) {
        entry.opaque = pixels.opaque;
        if (!pixels.packed.image.empty()) {
            const Atlas::Spot spot = _atlas.add(pixels.packed);
            entry.texture = spot.texture;
            entry.uv = spot.uv();
        } else if (!pixels.own.empty()) {
            entry.texture = _renderer.createTexture(pixels.own, entry.repeats);
            entry.uv = {0, 0, 1, 1};
        }
    }

    void standInForFailed(Picture& picture) {
        const Size size = picture.size;
        standInFor(picture);
        picture.size = size;  // screens have measured it already
        picture.cap = {};
        picture.bleed = 0;
    }

    void settle(const EntryRef& entry, LoadState state) {
        entry->state = state;
        for (auto& done : std::exchange(entry->waiting, {})) protectedCall(done);
    }

    Renderer& _renderer;
    GameThread& _gameThread;
    Atlas _atlas;
    const float _density;
    const std::shared_ptr<GivenPictures> _given = std::make_shared<GivenPictures>();
    std::vector<std::shared_ptr<PictureSource>> _sources;
    ByName<EntryRef> _pictures, _repeating;
    ByName<Image> _inspected;
    Atlas::Spot _standIn;
    bool _fast = false;
    std::uint64_t _uses = 0;
    std::size_t _uncounted = 0;  // bytes
    int _pending = 0;            // asked for, not yet on the card
    std::shared_ptr<bool> _alive = std::make_shared<bool>(true);

    std::mutex _lock;
    std::condition_variable _arrived;
    std::deque<std::pair<EntryRef, Pixels>> _loaded;
    bool _posted = false;
    LoadQueue _queue{3};  // ends first: its threads use the rest
};

}  // namespace

std::unique_ptr<PictureCache> createPictureCache(Renderer& renderer, GameThread& gameThread, float density) {
    return std::make_unique<Pictures>(renderer, gameThread, density);
}

}  // namespace nx
