// What a film file holds, part after part. What reads such files is large, so it is a library of its own (src/film),
// which is opened when there is a film to play.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "platform/gfx/Image.h"

namespace nx {

struct FilmPart {
    double time = 0, length = 0;      // seconds from the start; never earlier than the part before it of its kind
    Image picture;                    // this,
    std::vector<std::int16_t> sound;  // or this: left and right by turns
};

class FilmReader {
public:
    virtual ~FilmReader() = default;
    virtual bool read(FilmPart& part) = 0;  // false once there is nothing more
};

struct FilmForm {
    int width = 0, height = 0;  // larger pictures are made smaller
    int soundRate = 0;          // of both sides, in a second; 0 leaves the sound out
};

// Takes its time, so do it on any thread. Nothing, and a line in the log, when that file can't be played.
std::unique_ptr<FilmReader> openFilm(const std::string& path, const FilmForm& form);

// What the library offers under this name. Throws std::runtime_error with the reason.
using FilmOpener = FilmReader*(const char* path, const FilmForm& form);
constexpr char FILM_OPENER[] = "corvanthOpenFilm", FILM_LIBRARY[] = "corvanth-film.so";

}  // namespace nx
