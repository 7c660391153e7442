/*
 * Turns a path into a sound and hands it to whoever waits for it. With a mixer, a request goes
 * from load() through the order queue to the loading thread, which makes the sound and posts
 * finish() back to the game thread; without one, all of this happens inside load(). The lock
 * guards just the queue and the stop flag: the maps of kept sounds and waiting callbacks belong to
 * the game thread, so load() must be called there.
 */
#include "platform/audio/AudioManager.h"

#include <cstdint>
#include <cstring>
#include <filesystem>

#include "platform/GameThread.h"
#include "platform/Log.h"
#include "platform/audio/Mixer.h"
#include "platform/audio/SoundRecipe.h"
#include "platform/audio/Synthesizer.h"
#include "platform/io/Files.h"

namespace nx {
namespace {

constexpr std::string_view RECIPES = "sound/recipes.txt";

std::vector<SoundRecipe> readRecipes(const Files& files) {
    if (!files.exists(RECIPES)) return {};
    try {
        return readSoundRecipes(files.read(RECIPES).value_or(""));
    } catch (const std::runtime_error& error) {
        // One bad line costs all recipes, not just its own.
        logEvent(LogLevel::LL_ERROR, std::string(RECIPES) + ", " + error.what());
        return {};
    }
}

template <class T>
T number(std::string_view bytes, std::size_t at) {
    // Copied byte by byte because the place may be unaligned; a text that ends too early gives 0.
    T value = 0;
    if (at + sizeof value <= bytes.size()) std::memcpy(&value, bytes.data() + at, sizeof value);
    return value;
}

// An Ogg file begins with its sample rate and ends with the number of its last sample.
double oggSeconds(std::string_view bytes) {
    constexpr std::size_t FIRST_PACKET = 28, LAST_SAMPLE = 6;
    const std::size_t lastPage = bytes.rfind("OggS");
    // Past this check the text holds at least one "OggS", so lastPage is a real position.
    if (!bytes.starts_with("OggS") || bytes.find("\x01vorbis") != FIRST_PACKET) return 0;
    const auto rate = number<std::uint32_t>(bytes, FIRST_PACKET + 12);
    // A last sample of 88200 at a rate of 44100 gives 2 seconds.
    return rate == 0 ? 0 : static_cast<double>(number<std::uint64_t>(bytes, lastPage + LAST_SAMPLE)) / rate;
}

}  // namespace

AudioManager::AudioManager(const Files& files, GameThread& gameThread, const Mixer* mixer)
    : _files(files), _gameThread(gameThread), _mixer(mixer), _recipes(readRecipes(files)) {
    // Started in the body, when all members that work() uses exist.
    if (mixer) _thread = std::thread([this] { work(); });
}

AudioManager::~AudioManager() {
    if (!_thread.joinable()) return;
    {
        std::lock_guard lock(_lock);
        _stop = true;
    }
    _ordered.notify_one();
    _thread.join();
}

void AudioManager::load(const std::string& path, Loaded loaded) {
    if (const auto found = _kept.find(path); found != _kept.end()) {
        // A copy keeps the sound alive whatever the callback does to the map.
        const SoundPtr sound = found->second;
        return loaded(sound);
    }
    auto& waiting = _waiting[path];
    waiting.push_back(std::move(loaded));
    if (!_mixer) return finish(path, make(path));
    // The first request has placed the order; its answer serves the later ones too.
    if (waiting.size() > 1) return;
    {
        std::lock_guard lock(_lock);
        _orders.push_back(path);
    }
    _ordered.notify_one();
}

void AudioManager::work() {
    std::unique_lock lock(_lock);
    while (true) {
        _ordered.wait(lock, [this] { return _stop || !_orders.empty(); });
        // Stopping goes before orders still in the queue, which are dropped; a sound being made is
        // finished first, as the destructor joins.
        if (_stop) return;
        const std::string path = std::move(_orders.front());
        _orders.pop_front();
        lock.unlock();
        // make() runs in the capture, so on this thread and unlocked; just finish() waits for the
        // game thread, and is skipped if the manager is gone by then.
        _gameThread.post([alive = std::weak_ptr(_alive), path, result = make(path)] {
            if (const auto manager = alive.lock()) (*manager)->finish(path, result);
        });
        lock.lock();
    }
}

AudioManager::Result AudioManager::make(const std::string& path) const try {
    auto sound = std::make_shared<Sound>();
    std::string bytes;
    std::size_t fileSize = 0;
    if (_files.exists(path)) {
        bytes = _files.read(path).value_or("");
        fileSize = bytes.size();
        sound->seconds = oggSeconds(bytes);
        if (sound->seconds <= 0) logEvent(LogLevel::LL_ERROR, path + " is no Ogg Vorbis file");
    } else if (const SoundRecipe* recipe = recipeFor(path)) {
        sound->seconds = recipe->seconds();
        if (_mixer) bytes = synthesize(*recipe);
    } else {
        logEvent(LogLevel::LL_WARN, "no sound " + path);
    }
    if (_mixer && sound->seconds > 0) sound->chunk = _mixer->decode(bytes);
    if (_mixer && sound->seconds > 0 && !sound->chunk) logEvent(LogLevel::LL_ERROR, path + " cannot be played");
    return {sound, fileSize};
} catch (const std::exception& error) {  // the loading thread has nobody else to catch it
    logEvent(LogLevel::LL_ERROR, "cannot make the sound " + path + ": " + error.what());
    return {std::make_shared<Sound>(), 0};
}

void AudioManager::finish(const std::string& path, const Result& result) {
    // Size 0 passes any limit, so recipe sounds, missing names and failures are kept too, and a
    // missing name is logged once.
    if (result.fileSize <= _smallSize) _kept[path] = result.sound;
    // Taken out before the calls, so a callback that loads the same path starts a new list instead
    // of changing this one. load() has put a callback in before each order.
    const auto waiting = _waiting.extract(path);
    for (const Loaded& loaded : waiting.mapped()) loaded(result.sound);
}

const SoundRecipe* AudioManager::recipeFor(const std::string& path) const {
    // "sound/click.ogg" is looked up as "click"; the first recipe that fits wins.
    const std::string name = std::filesystem::path(path).stem().string();
    for (const SoundRecipe& recipe : _recipes) {
        if (recipe.fits(name)) return &recipe;
    }
    return nullptr;
}

}  // namespace nx
