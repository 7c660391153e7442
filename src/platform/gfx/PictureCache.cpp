/*
 * Turns a picture's name into one shared entry whose pixels are loaded on background threads and
 * put on the card on the game thread. A request finds or makes the entry and queues a load; the
 * finished pixels go through a locked list to the game thread, which uploads a few at a time and
 * then calls whoever waited. The count of an entry's holders decides whether a load is still
 * wanted, and a density stamped on the pixels whether they still fit. When textures take more than
 * is allowed, the pictures shown least lately lose their place and load again when drawn.
 */
#include <algorithm>
#include <atomic>
#include <chrono>
#include <cmath>
#include <condition_variable>
#include <deque>
#include <limits>
#include <mutex>
#include <unordered_map>
#include <utility>

#include "platform/DesignSize.h"
#include "platform/GameThread.h"
#include "platform/Log.h"
#include "platform/ProtectedCall.h"
#include "platform/gfx/Atlas.h"
#include "platform/gfx/LoadQueue.h"
#include "platform/gfx/Opaque.h"
#include "platform/gfx/Picture.h"
#include "platform/gfx/PictureDensity.h"
#include "platform/gfx/PictureQueues.h"
#include "platform/gfx/Renderer.h"
#include "platform/gfx/TexturePart.h"
#include "platform/text/Utf8.h"

namespace nx {
namespace {

// In a frame, but at least one picture; behind a loading screen, whose clouds move on.
constexpr std::chrono::microseconds UPLOAD_TIME{1500}, UPLOAD_TIME_BEHIND{15'000};
// Bytes: of new pixels before all are counted; to go before pages close up; not worth taking from somebody.
constexpr std::size_t COUNTED_EVERY = 4 << 20, SPARE = 8 << 20, SMALL = 32 << 10;
constexpr float STAND_IN_SIZE = 64, DROPPED = -1;  // the latter in place of a density

// Finds names in any case without making a copy of them.
struct NameHash {
    using is_transparent = void;
    std::size_t operator()(std::string_view name) const {
        // Lower-cases while it hashes, so that names which NameEqual finds equal also land in the
        // same bucket.
        std::size_t hash = 14695981039346656037u;
        for (char c : name) hash = (hash ^ static_cast<unsigned char>(lowerCase(c))) * 1099511628211u;
        return hash;
    }
};
struct NameEqual {
    using is_transparent = void;
    bool operator()(std::string_view a, std::string_view b) const {
        // Both ends are given, so the lengths must match too: "fire" is not "fire2".
        return std::equal(a.begin(), a.end(), b.begin(), b.end(),
                          [](char x, char y) { return lowerCase(x) == lowerCase(y); });
    }
};
template <class T>
using ByName = std::unordered_map<std::string, T, NameHash, NameEqual>;

// Of a request: the first to take it has it, the thread that loads or whoever drops what waits.
using Turn = std::shared_ptr<std::atomic_flag>;

// What the cache knows of a picture beyond what its holders see. After find() has set them, name,
// source and repeats stay as they are, which lets loading threads read them without a lock.
struct Entry : Picture {
    std::shared_ptr<PictureSource> source;
    // The density wanted now, and that of the pixels that were last accepted. finish() compares
    // both with what arrives.
    float density = 1, paintedFor = 0;
    bool repeats = false, followsScreen = false;
    std::vector<std::function<void()>> waiting;
    int queue = 0;
    Turn turn;                          // of the latest request
    std::shared_ptr<TexturePart> part;  // its texture, unless it repeats

    // A repeating picture has no part and counts as 0, so it never brings makeRoom() about.
    std::size_t bytes() const { return part ? part->bytesOnPage() : 0; }
};
using EntryRef = std::shared_ptr<Entry>;

// Pixels ready for the card: small ones for the atlas, or a texture of their own.
struct Pixels {
    Atlas::Packed packed;
    Image own;
    bool opaque = false;
    // Taken before trimming, in pixels; a part is as large as this even when fewer pixels are
    // kept.
    int width = 0, height = 0;  // of the whole
    Rect filled{0, 0, 1, 1};    // what of it is here
    float density = 1;
    bool empty() const { return packed.image.empty() && own.empty(); }
};

// Leaves out the empty edges, but for a margin, so that pixels on the rim keep their neighbours. All is even, so that
// halving mixes the same pixels. Gives what is left, in parts of the whole.
Rect trim(Image& image) {
    // With columns 11 to 50 filled in an image 100 wide, left is 11 and right 51, one past the
    // last; they become 8 and 54.
    constexpr int MARGIN = 2;
    int left = image.width, right = 0, top = image.height, bottom = 0;
    for (int y = 0; y < image.height; ++y) {
        // Points to the alpha of the row's first pixel, so alpha[4 * x] is that of column x. The
        // image must not be empty.
        const std::uint8_t* alpha = &image.rgba[static_cast<std::size_t>(y) * image.width * 4 + 3];
        int first = 0, last = image.width;
        while (first < last && !alpha[4 * first]) ++first;
        // A clear row must not touch the bounds, and the search from the right below would find
        // nothing to stop at.
        if (first == last) continue;
        while (!alpha[4 * (last - 1)]) --last;
        left = std::min(left, first);
        right = std::max(right, last);
        top = std::min(top, y);
        bottom = y + 1;
    }
    // Nothing is visible at all. The margin then still leaves a clear corner of up to 2 by 2
    // pixels, and that matters: finish() takes an empty image for a failed load.
    if (right == 0) left = right = top = bottom = 0;
    left = std::max(left - MARGIN, 0) / 2 * 2;
    top = std::max(top - MARGIN, 0) / 2 * 2;
    right = std::min((right + MARGIN + 1) / 2 * 2, image.width);
    bottom = std::min((bottom + MARGIN + 1) / 2 * 2, image.height);
    Image kept(right - left, bottom - top);
    // Equal sizes mean that nothing was cut, so the image stays and the copy is thrown away.
    if (kept.rgba.size() == image.rgba.size()) return {0, 0, 1, 1};
    kept.premultiplied = image.premultiplied;
    const std::size_t row = static_cast<std::size_t>(kept.width) * 4;
    for (int y = 0; y < kept.height; ++y)
        std::copy_n(&image.rgba[(static_cast<std::size_t>(top + y) * image.width + left) * 4], row,
                    &kept.rgba[y * row]);
    // The old size has to be read before the move below replaces it.
    const auto width = static_cast<float>(image.width), height = static_cast<float>(image.height);
    image = std::move(kept);
    // Left, top, width and height as shares: 8 to 54 of 100 gives 0.08 and 0.46.
    return {static_cast<float>(left) / width, static_cast<float>(top) / height, static_cast<float>(image.width) / width,
            static_cast<float>(image.height) / height};
}

Image standIn() {
    constexpr int SIDE = static_cast<int>(STAND_IN_SIZE);
    Image image(SIDE, SIDE);
    for (int y = 0; y < SIDE; ++y) {
        for (int x = 0; x < SIDE; ++x) {
            // Distance to the nearest side: 0 to 2 make a frame three pixels wide, and the two
            // diagonals cross it out.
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
        // The game thread puts and removes while loading threads read, so every method takes the
        // lock.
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
        // Only the size is filled in. The density stays 0, so the entry follows the screen,
        // although load() gives the same pixels for any density.
        return found == _images.end() ? std::nullopt : std::optional(Info{found->second.second});
    }
    Image load(std::string_view name, float) override {
        std::lock_guard lock(_lock);
        auto found = _images.find(name);
        // A copy, made under the lock, so the caller may trim it while the original stays as it
        // was given.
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
        // The first place belongs to the pictures that the game made, so even a source that is to
        // be first comes after them.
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
        // A failed picture is tried again here, unlike in request(). If a background load is under
        // way, finish() ignores its pixels later, as they have the same density.
        if (entry->state != LoadState::LOADED && entry->source)
            finish(entry, _renderer.draws() ? load(*entry, entry->density) : Pixels{.density = entry->density});
        return entry;
    }

    bool exists(std::string_view name) override {
        // An entry whose load failed counts as missing too. An unknown name is only asked about:
        // no entry is made and nothing is logged.
        if (auto found = _pictures.find(name); found != _pictures.end()) return !found->second->missing;
        return std::any_of(_sources.begin(), _sources.end(), [&](auto& source) { return source->describe(name); });
    }

    bool holds(std::string_view name) override {
        const auto found = _pictures.find(name);
        // False again after putAway() or forget(), even though the entry is still in the map.
        return found != _pictures.end() && found->second->state != LoadState::NOT_LOAD;
    }

    Color colorAt(std::string_view name, Vec2 point) override {
        auto found = _inspected.find(name);
        // The first question loads the image on the calling thread, whatever the entry's state.
        // The copy stays in memory until the name is removed or removeUnused() lets go of it.
        if (found == _inspected.end()) {
            const EntryRef entry = find(_pictures, name);
            Image image = entry->source ? entry->source->load(name, entry->density) : Image();
            found = _inspected.emplace(std::string(name), std::move(image)).first;
        }
        const Image& image = found->second;
        const Picture& picture = *find(_pictures, name);
        const float bleed = picture.bleed;
        // The image includes the bleed, so the point is shifted by it. With a width of 100, a
        // bleed of 10 and an image 240 wide, 0 falls on column 20. Rounding down sends what is
        // just left of the image to -1 and not to 0.
        const float x =
            std::floor((point.x + bleed) * static_cast<float>(image.width) / (picture.size.width + 2 * bleed));
        const float y =
            std::floor((point.y + bleed) * static_cast<float>(image.height) / (picture.size.height + 2 * bleed));
        // An empty image has width 0, so every point is outside and nothing is read from it.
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
        // Has to be in the list before start(), which does nothing when the picture is loading
        // already.
        entry->waiting.push_back(std::move(done));
        start(entry, DEFAULT_PRIORITY);
    }

    PictureRef add(std::string_view name, Image image, Size size) override {
        // Must come before put(), because it also erases the name from the given pictures. Whoever
        // holds the old picture keeps it, while getNow() makes a new entry with the new size.
        remove(name);
        _given->put(name, std::move(image), size);
        return getNow(name);
    }

    void remove(std::string_view name) override {
        // If nobody else holds the entry, its loader is now the only one left, and isWanted()
        // tells it so.
        for (auto* pictures : {&_pictures, &_repeating})
            if (auto found = pictures->find(name); found != pictures->end()) pictures->erase(found);
        if (auto found = _inspected.find(name); found != _inspected.end()) _inspected.erase(found);
        _given->remove(name);
    }

    void removeUnused(const std::vector<std::string>& keep) override {
        for (auto* pictures : {&_pictures, &_repeating})
            std::erase_if(*pictures, [&](const auto& named) {
                const auto& [name, entry] = named;
                // One holder is the map. A picture that is being painted anew stays LOADED, so its
                // loader counts as somebody else and it is kept this time.
                const long ours = entry->state == LoadState::LOADING ? 2 : 1;  // the second holder loads it
                const auto isThis = [&name = name](const std::string& kept) { return NameEqual()(kept, name); };
                if (entry.use_count() > ours || entry->missing || std::ranges::any_of(keep, isThis)) return false;
                _inspected.erase(name);
                return true;
            });
    }

    void finishLoading() override {
        // Ends because each queued request delivers exactly once, even when it was dropped or
        // failed. Callbacks may queue more, and those are waited for as well.
        while (_pending > 0) {
            {
                std::unique_lock lock(_lock);
                _arrived.wait(lock, [this] { return !_loaded.empty(); });
            }
            takeLoaded();
        }
    }

    void setFastMode(bool fast) override {
        _fast = fast;
        _renderer.setDrawsCovered(fast);
    }

    void setDensity(float density) {
        _density = density;
        for (auto* pictures : {&_pictures, &_repeating}) {
            for (const auto& [name, entry] : *pictures) {
                // Pixels of a fixed density are right for any screen.
                if (!entry->followsScreen) continue;
                // From here on finish() refuses pixels that are still under way for the old
                // density, which is why a LOADING entry is queued once more below.
                entry->density = density;
                const bool isShown = entry->part && entry->part->page && hasShown(entry->part->lastShown);
                // Not on the screen: it gives up its place now and is loaded when it is next
                // drawn. A repeating picture has no part to bring it back, so it is painted anew
                // at once.
                if (entry->state == LoadState::LOADED && entry->part && !isShown)
                    putAway(entry);
                else if (entry->state == LoadState::LOADED || entry->state == LoadState::LOADING)
                    enqueue(entry, DEFAULT_PRIORITY);
            }
        }
    }

    void drop(int priority) {
        for (const auto* pictures : {&_pictures, &_repeating})
            for (const auto& [name, entry] : *pictures)
                if (entry->state == LoadState::LOADING && entry->queue == queueOf(priority) &&
                    !entry->turn->test_and_set())
                    forget(entry);
    }

    void setPerFrameCount(int least, int most) override {
        _leastInFrame = least;
        _mostInFrame = most;
    }

    std::size_t textureBytes() const override { return _renderer.textureBytes(); }

    Atlas& atlas() override { return _atlas; }

private:
    static constexpr int DEFAULT_PRIORITY = 2, MOST_URGENT = -5, QUEUES = 5;
    // The urgent priorities share the queues of the others: -5 belongs to queue 0 as 0 does, and
    // -1 to queue 4.
    static int queueOf(int priority) { return priority < 0 ? priority + QUEUES : priority; }

    PictureRef request(ByName<EntryRef>& pictures, std::string_view name, int priority) {
        const EntryRef& entry = find(pictures, name);
        // Spares it in makeRoom() and setDensity() before it has been drawn.
        if (entry->part) entry->part->lastShown = _renderer.frame();  // it is about to be
        // A failed picture stays failed here.
        if (entry->state == LoadState::NOT_LOAD) start(entry, priority);
        return entry;
    }

    const EntryRef& find(ByName<EntryRef>& pictures, std::string_view name) {
        // The reference stays good while the map grows, until this very entry is erased.
        if (auto found = pictures.find(name); found != pictures.end()) return found->second;
        auto entry = std::make_shared<Entry>();
        Picture& picture = *entry;
        picture.name = name;
        // The first source that knows the name wins.
        for (const auto& source : _sources) {
            const auto info = source->describe(name);
            if (!info) continue;
            // At least 1, because colorAt() divides by the size.
            picture.size = {std::max(info->size.width, 1.f), std::max(info->size.height, 1.f)};
            picture.cap = info->cap;
            picture.bleed = info->bleed;
            entry->source = source;
            entry->followsScreen = info->density <= 0;
            entry->density = entry->followsScreen ? _density : info->density;
            entry->repeats = info->tiles || &pictures == &_repeating;
            break;
        }
        if (!entry->source) standInFor(picture);
        return pictures.emplace(std::string(name), std::move(entry)).first->second;
    }

    void standInFor(Picture& picture) {
        logEvent(LogLevel::LL_WARN, "no picture " + picture.name);
        if (!_standIn && _renderer.draws()) _standIn = _renderer.createTexture(standIn());
        picture.size = {STAND_IN_SIZE, STAND_IN_SIZE};
        picture.missing = true;
        picture.opaque = false;
        picture.state = LoadState::LOAD_FAILED;
        picture.texture = _standIn;
        picture.uv = {0, 0, 1, 1};
    }

    // On any thread.
    static Pixels prepared(Image image, bool repeats) {
        Pixels pixels{.opaque = isOpaque(image), .width = image.width, .height = image.height};
        // An opaque picture has no clear edges to cut, and a repeating one must keep them, as they
        // are part of its pattern.
        if (!image.empty() && !repeats && !pixels.opaque) pixels.filled = trim(image);
        // Measured after trimming, so a large picture with wide clear edges may still fit the
        // atlas.
        const bool small = image.width <= Atlas::LARGEST && image.height <= Atlas::LARGEST;
        if (!image.empty() && small && !repeats) {
            pixels.packed = Atlas::pack(image);
        } else {
            prepareForCard(image);
            pixels.own = std::move(image);
        }
        return pixels;
    }
    static Pixels load(const Entry& entry, float density) {
        Pixels pixels = prepared(entry.source->load(entry.name, density), entry.repeats);
        // The stamp by which finish() tells whether the pixels still fit.
        pixels.density = density;
        return pixels;
    }

    void start(const EntryRef& entry, int priority) {
        // Makes repeated calls harmless, such as several recalls of one picture.
        if (entry->state != LoadState::NOT_LOAD || !entry->source) return;
        entry->state = LoadState::LOADING;
        if (!_renderer.draws()) {  // nobody will see it, so its size is all there is to it
            // Posted and not settled here, so that nobody's callback runs inside the request
            // itself. It can be dropped like a real load.
            _gameThread.post([this, alive = std::weak_ptr(_alive), entry, turn = nextTurn(*entry, priority)] {
                if (!alive.expired() && isWanted(entry) && !turn->test_and_set()) settle(entry, LoadState::LOADED);
            });
            return;
        }
        enqueue(entry, priority);
    }

    static Turn nextTurn(Entry& entry, int priority) {
        entry.queue = queueOf(priority);
        // Each request gets a flag of its own; one that is still queued keeps the old flag and is
        // not affected.
        return entry.turn = std::make_shared<std::atomic_flag>();
    }

    void forget(const EntryRef& entry) {
        // These callbacks are let go of without being called.
        entry->waiting.clear();
        entry->state = LoadState::NOT_LOAD;
        if (entry->repeats) return;
        // A picture that never reached the card needs a part without a page, so that drawing it
        // can lead to its recall. Its size does not matter, for upload() replaces a part of
        // another size.
        if (!entry->part) entry->part = std::make_shared<TexturePart>(1, 1);
        entry->texture = entry->part;
        entry->uv = {0, 0, 1, 1};
        putAway(entry);
    }

    void enqueue(const EntryRef& entry, int priority) {
        // Counted down in takeLoaded(), so whatever happens below has to end in deliver().
        ++_pending;
        // The entry is not const, or moving it would copy.
        _queue.add(priority, [this, entry = EntryRef(entry), density = entry->density,
                              turn = nextTurn(*entry, priority)]() mutable {
            Pixels pixels{.density = density};
            if (turn->test_and_set())
                pixels.density = DROPPED;
            else if (isWanted(entry))
                protectedCall([&] { pixels = load(*entry, density); });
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
        // One post at a time is enough: while the flag is set, uploadSome() is still to come and
        // will find this picture too.
        if (!std::exchange(_posted, true)) postUpload();
    }

    void postUpload() {
        _gameThread.post([this, alive = std::weak_ptr(_alive)] {
            if (!alive.expired()) uploadSome();
        });
    }

    void uploadSome() {
        const auto end = std::chrono::steady_clock::now() + (_fast ? UPLOAD_TIME_BEHIND : UPLOAD_TIME);
        // With a least of 2 and a most of 5, two are taken however long they last, then up to five
        // while there is time. In fast mode only the time limits them.
        for (int count = 1; takeLoaded(); ++count) {
            const bool isInTime = std::chrono::steady_clock::now() < end;
            if (count < _leastInFrame || (isInTime && (_fast || count < _mostInFrame))) continue;
            postUpload();
            return;
        }
    }

    bool takeLoaded() {
        std::pair<EntryRef, Pixels> next;
        {
            std::lock_guard lock(_lock);
            if (_loaded.empty()) {
                // Cleared under the same lock that found the list empty; otherwise a picture
                // delivered in between would find the flag set and never be fetched.
                _posted = false;
                return false;
            }
            next = std::move(_loaded.front());
            _loaded.pop_front();
        }
        --_pending;
        // Runs outside the lock, as it calls back into code that may ask for more pictures.
        if (isWanted(next.first)) finish(next.first, next.second);
        if ((_uncounted += next.first->bytes()) >= COUNTED_EVERY) makeRoom();
        return true;
    }

    // The maps take the same on every screen, all else grows with it.
    std::size_t allowedBytes() const {
        constexpr float MAPS = 84 << 20, SCREENS = 14;
        // Four bytes a pixel, so twice the density allows four times as much. A screen of 1920 by
        // 1080 pixels is 8,294,400 bytes; 14 of them and the fixed 84 MiB make about 195 MiB.
        const float screen = 4 * DESIGN_SIZE.width * DESIGN_SIZE.height * _density * _density;
        return static_cast<std::size_t>(MAPS + SCREENS * screen);
    }

    void makeRoom() {
        _uncounted = 0;
        // Closing pages may already be enough. If not, the textures are above the limit, so the
        // unsigned subtraction below cannot wrap.
        if (!_renderer.draws() || !closeUp()) return;
        // Pages give back less than their pictures took, but what shows soon again should not go for that.
        const std::size_t most = 2 * (_renderer.textureBytes() - allowedBytes()) + SPARE;
        // With 10 MiB too many, at most about 28 MiB of pictures go, and pages are closed up after
        // every 8 MiB of them.
        std::size_t gone = 0, closedAt = SPARE;
        for (const auto& named : shownLeastLately()) {
            const EntryRef& entry = named->second;
            // Counted before the entry loses its page or is erased; after the erase this reference
            // is no longer valid. The other iterators in the list stay good.
            gone += entry->bytes();
            if (isWanted(entry))
                putAway(entry);
            else
                _pictures.erase(named);
            if (gone < closedAt) continue;
            if (!closeUp() || gone > most) return;
            closedAt = gone + SPARE;
        }
    }

    // True when that is not enough.
    bool closeUp() {
        const auto isTooMuch = [this] { return _renderer.textureBytes() > allowedBytes(); };
        // Goes on until the textures fit or the atlas has nothing more to close.
        while (isTooMuch() && _atlas.closeUp()) {
        }
        return isTooMuch();
    }

    // Now, or as soon as the page before it has gone.
    bool hasShown(unsigned frame) const { return frame + Renderer::COVERED_PACE >= _renderer.frame(); }

    // But for what shows now. The frames of an animation stay and go together.
    std::vector<ByName<EntryRef>::iterator> shownLeastLately() {
        // The keys point into the names of _pictures, so that map must not change while this one
        // is used.
        std::unordered_map<std::string_view, unsigned> lastShown;
        const auto file = [](const auto& named) {
            // "fire#3" and "fire#12" both give "fire"; a name without the sign stands for itself.
            return std::string_view(named->first).substr(0, named->first.find('#'));
        };
        std::vector<ByName<EntryRef>::iterator> found;
        for (auto named = _pictures.begin(); named != _pictures.end(); ++named) {
            const Entry& entry = *named->second;
            if (entry.state != LoadState::LOADED || !entry.part) continue;
            unsigned& last = lastShown[file(named)];
            // Small frames count here too, although they may not be candidates, so that one
            // visible frame protects its whole animation.
            last = std::max(last, entry.part->lastShown);
            if (!isWanted(named->second) || entry.bytes() > SMALL) found.push_back(named);
        }
        // Only after the loop is the latest frame of each animation known. What nobody holds goes
        // even if it showed just now.
        std::erase_if(found,
                      [&](const auto& named) { return isWanted(named->second) && hasShown(lastShown[file(named)]); });
        std::ranges::sort(found, {}, [&](const auto& named) { return lastShown[file(named)]; });
        return found;
    }

    // Until somebody draws it or asks for it.
    void putAway(const EntryRef& entry) {
        // The entry must have a part. Its texture still points to that part, so holders need not
        // be told.
        entry->part->page = nullptr;
        entry->state = LoadState::NOT_LOAD;
        // Weak, because the entry owns the part: a strong reference would form a ring and make
        // isWanted() true for good.
        entry->part->recall = [this, alive = std::weak_ptr(_alive), kept = std::weak_ptr(entry)] {
            if (alive.expired()) return;
            if (const EntryRef wanted = kept.lock()) start(wanted, MOST_URGENT);
        };
    }

    void finish(const EntryRef& entry, const Pixels& pixels) {
        if (pixels.density != entry->density) return;  // the screen has changed meanwhile, or nobody wants it
        // Somebody could not wait and loaded it meanwhile.
        if (entry->state == LoadState::LOADED && entry->paintedFor == pixels.density) return;
        entry->paintedFor = pixels.density;
        // Where nothing is drawn, empty pixels count as success.
        const bool done = !_renderer.draws() || protectedCall([&] { upload(*entry, pixels); });
        if (!done || (_renderer.draws() && pixels.empty())) {
            standInForFailed(*entry);
            settle(entry, LoadState::LOAD_FAILED);
        } else {
            settle(entry, LoadState::LOADED);
        }
    }

    void upload(Entry& entry, const Pixels& pixels) {
        if (pixels.empty()) return;
        entry.opaque = pixels.opaque;
        entry.uv = {0, 0, 1, 1};
        if (entry.repeats) {
            entry.texture = _renderer.createTexture(pixels.own, true);
            return;
        }
        // A part of the same whole size is used again, so a repainted picture keeps its texture
        // object.
        if (!entry.part || entry.part->width() != pixels.width || entry.part->height() != pixels.height)
            entry.part = std::make_shared<TexturePart>(pixels.width, pixels.height);
        TexturePart& part = *entry.part;
        part.filled = pixels.filled;
        part.lastShown = _renderer.frame();
        if (!pixels.packed.image.empty()) {
            _atlas.add(pixels.packed, part);
        } else {
            part.put(_renderer.createTexture(pixels.own), {0, 0, 1, 1});
        }
        entry.texture = entry.part;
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
        // The list is emptied first, so callbacks may change it while this loop runs. As the state
        // is already set, whenLoaded() from inside one of them answers at once.
        for (auto& done : std::exchange(entry->waiting, {})) protectedCall(done);
    }

    Renderer& _renderer;
    GameThread& _gameThread;
    Atlas _atlas;
    float _density;
    // Must be declared before _sources, which takes it as its first element.
    const std::shared_ptr<GivenPictures> _given = std::make_shared<GivenPictures>();
    std::vector<std::shared_ptr<PictureSource>> _sources;
    ByName<EntryRef> _pictures, _repeating;
    ByName<Image> _inspected;
    std::shared_ptr<Texture> _standIn;
    bool _fast = false;
    int _leastInFrame = 1, _mostInFrame = std::numeric_limits<int>::max();
    std::size_t _uncounted = 0;  // bytes
    int _pending = 0;            // asked for, not yet on the card
    // Posted functions and recalls hold it weakly and do nothing once the cache is gone.
    std::shared_ptr<bool> _alive = std::make_shared<bool>(true);

    // Guards _loaded and _posted, which loading threads share with the game thread.
    std::mutex _lock;
    std::condition_variable _arrived;
    std::deque<std::pair<EntryRef, Pixels>> _loaded;
    bool _posted = false;
    LoadQueue _queue{3};  // ends first: its threads use the rest
};

}  // namespace

// Throws std::bad_cast for any cache that createPictureCache() did not make.
void paintFor(PictureCache& pictures, float density) { dynamic_cast<Pictures&>(pictures).setDensity(density); }
void dropWaiting(PictureCache& pictures, int priority) { dynamic_cast<Pictures&>(pictures).drop(priority); }

std::unique_ptr<PictureCache> createPictureCache(Renderer& renderer, GameThread& gameThread, float density) {
    return std::make_unique<Pictures>(renderer, gameThread, density);
}

}  // namespace nx
