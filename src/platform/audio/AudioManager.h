// Brings sounds into memory in the background: the Ogg file of that name, or else what its recipe makes.
#pragma once

#include <condition_variable>
#include <cstddef>
#include <deque>
#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <thread>
#include <unordered_map>
#include <vector>

struct Mix_Chunk;

namespace nx {

class Files;
class GameThread;
class Mixer;
struct SoundRecipe;

struct Sound {
    double seconds = 0;                // 0 when there is nothing to hear
    std::shared_ptr<Mix_Chunk> chunk;  // nothing without a mixer
};

class AudioManager {
public:
    using SoundPtr = std::shared_ptr<const Sound>;
    using Loaded = std::function<void(const SoundPtr&)>;

    // Without a mixer only the lengths are found out, at once: all that the game can notice is the same.
    AudioManager(const Files& files, GameThread& gameThread, const Mixer* mixer);
    ~AudioManager();

    // Files up to this size stay in memory once they have been played.
    void setSmallAudioMaxSize(std::size_t bytes) { _smallSize = bytes; }

    // Answers on the game thread; within the call when the sound is at hand.
    void load(const std::string& path, Loaded loaded);

private:
    struct Result {
        SoundPtr sound;
        std::size_t fileSize;  // 0 for what a recipe made
    };

    void work();
    Result make(const std::string& path) const;
    void finish(const std::string& path, const Result& result);
    const SoundRecipe* recipeFor(const std::string& path) const;

    const Files& _files;
    GameThread& _gameThread;
    const Mixer* _mixer;
    std::vector<SoundRecipe> _recipes;
    std::size_t _smallSize = 614400;
    std::unordered_map<std::string, SoundPtr> _kept;
    std::unordered_map<std::string, std::vector<Loaded>> _waiting;
    std::shared_ptr<AudioManager*> _alive = std::make_shared<AudioManager*>(this);  // late answers ask it

    std::mutex _lock;
    std::condition_variable _ordered;
    std::deque<std::string> _orders;
    bool _stop = false;
    std::thread _thread;
};

}  // namespace nx
