/*
 * Builds the services in the order of their declaration, not of this list; the mixer comes before
 * the two audio managers that keep its pointer, and so is destroyed after them.
 */
#include "platform/Services.h"

#include "platform/audio/Mixer.h"

namespace nx {

Services::Services(GameThread& gameThread, const Options& options)
    : files(options.writableFolder, options.shippedFolder),
      storedValues(files.writablePath() + "values.json"),
      web(gameThread),
      downloader(web, files),
      _mixer(options.sound ? Mixer::open() : nullptr),
      audio(files, gameThread, _mixer.get()),
      audioPlayer(audio, clock, _mixer.get()) {
    if (files.exists("filterWord.txt")) wordFilter.loadKeywordsFromFile(files, "filterWord.txt");
}

Services::~Services() = default;

}  // namespace nx
