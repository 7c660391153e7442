/*
 * Opens the film library beside the program and wraps the reader it makes, turning errors thrown
 * on the way into a line in the log and a null result.
 */
#include "platform/device/Film.h"

#include <SDL.h>

#include <exception>

#include "platform/Log.h"

namespace nx {
namespace {

// It stays open: whatever has started in there may not end.
FilmOpener* findOpener() {
    char* folder = SDL_GetBasePath();
    const std::string library = (folder ? folder : "") + std::string(FILM_LIBRARY);
    SDL_free(folder);
    void* opened = SDL_LoadObject(library.c_str());
    return opened ? reinterpret_cast<FilmOpener*>(SDL_LoadFunction(opened, FILM_OPENER)) : nullptr;
}

}  // namespace

std::unique_ptr<FilmReader> openFilm(const std::string& path, const FilmForm& form) {
    // The search runs once, at the first film, and a failure is kept too. Threads that come
    // meanwhile wait for it.
    static FilmOpener* const open = findOpener();
    try {
        if (open) return std::unique_ptr<FilmReader>(open(path.c_str(), form));
        logEvent(LogLevel::LL_WARN, "films can't be played here: " + std::string(SDL_GetError()));
    } catch (const std::exception& error) {
        logEvent(LogLevel::LL_WARN, path + " " + error.what());
    }
    return nullptr;
}

}  // namespace nx
