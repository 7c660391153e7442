// Reads MP4 films with FFmpeg. A film comes from outside: its sizes, streams and time stamps are not to be trusted.
#include <algorithm>
#include <cmath>
#include <cstring>
#include <memory>
#include <stdexcept>
#include <string>

#include "platform/device/Film.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libavutil/imgutils.h>
#include <libswresample/swresample.h>
#include <libswscale/swscale.h>
}

namespace {

// A limit on the area, not on each side: 2304 by 4096 passes as well.
constexpr std::int64_t MOST_PIXELS = 4096 * 2304;
constexpr std::size_t LARGEST_BLOCK = 256 << 20;  // of memory that a file may ask for
constexpr unsigned MOST_STREAMS = 16;
// Counted over the whole film and never set back, so scattered faults add up too.
constexpr int MOST_FAULTS = 30;
constexpr int LOWEST_RATE = 8000, HIGHEST_RATE = 192000;
constexpr double USUAL_PICTURE = 1 / 25., LONGEST_PICTURE = 5;  // seconds

template <auto release>
struct Release {
    template <class T>
    void operator()(T* object) const {
        // Most of FFmpeg's release functions take the address of the pointer and clear it,
        // sws_freeContext takes the pointer itself. What gets cleared here is only the local copy.
        if constexpr (std::is_invocable_v<decltype(release), T**>)
            release(&object);
        else
            release(object);
    }
};
using Frame = std::unique_ptr<AVFrame, Release<av_frame_free>>;
using Packet = std::unique_ptr<AVPacket, Release<av_packet_free>>;

struct Track {
    int index = -1;
    std::unique_ptr<AVCodecContext, Release<avcodec_free_context>> decoder;
    double unit = 0, start = 0;  // of its time stamps, in seconds
    // The time of the last frame, and the time at which it ends and the following one is due.
    double latest = 0, next = 0;

    // A stamp that leads back or far ahead is none.
    double timeOf(const AVFrame& frame, double length) {
        const double stamp = static_cast<double>(frame.best_effort_timestamp) * unit - start;
        // With latest at 1.00 and next at 1.04, a stamp of 1.08 is taken, while 0.50 and 7.00 are
        // replaced by 1.04. Times therefore never run backwards.
        const bool isTrue =
            frame.best_effort_timestamp != AV_NOPTS_VALUE && stamp >= latest && stamp <= next + LONGEST_PICTURE;
        latest = isTrue ? stamp : next;
        next = latest + length;
        return latest;
    }
};

class FilmFile : public nx::FilmReader {
public:
    FilmFile(const char* path, const nx::FilmForm& form) : _form(form) {
        AVFormatContext* file = avformat_alloc_context();
        // Set before opening, since the streams are already created while the header is read.
        file->max_streams = MOST_STREAMS;
        AVDictionary* options = nullptr;
        av_dict_set(&options, "protocol_whitelist", "file", 0);
        // Given by name, since a file may pass for a list of others or of addresses.
        const int opened = avformat_open_input(&file, path, av_find_input_format("mp4"), &options);
        av_dict_free(&options);
        // On failure avformat_open_input has freed the context itself, so _file may take it over
        // only after this check.
        if (opened < 0) throw std::runtime_error("is no film");
        _file.reset(file);
        if (avformat_find_stream_info(file, nullptr) < 0) throw std::runtime_error("holds nothing to play");
        // The demuxer drops the packets of every stream until open() turns on the ones that are
        // played.
        for (unsigned i = 0; i < file->nb_streams; ++i) file->streams[i]->discard = AVDISCARD_ALL;
        // Pictures come first, because the search for sound prefers a stream that belongs with
        // theirs. Without pictures there is no film; without sound it plays silently.
        if (!open(_pictures, AVMEDIA_TYPE_VIDEO)) throw std::runtime_error("has no pictures that can be read");
        if (form.soundRate > 0) open(_sound, AVMEDIA_TYPE_AUDIO);
    }

    // Asks the decoders for a finished frame before reading on, since one packet may yield several
    // frames or none. Each successful call fills the part with either a picture or sound.
    bool read(nx::FilmPart& part) override {
        while (_faults < MOST_FAULTS) {
            for (Track* track : {&_pictures, &_sound}) {
                if (!track->decoder) continue;
                const int got = avcodec_receive_frame(track->decoder.get(), _frame.get());
                // The decoder wants more input or has given its last frame; neither is a fault.
                if (got == AVERROR(EAGAIN) || got == AVERROR_EOF) continue;
                part = {};
                if (got >= 0 && (track == &_pictures ? takePicture(part) : takeSound(part))) return true;
                ++_faults;
            }
            // The decoders have been asked once more since the file ended, so what they still held
            // has had its turn.
            if (_ended) return false;
            feed();
        }
        return false;
    }

private:
    bool open(Track& track, AVMediaType kind) {
        const AVCodec* codec = nullptr;
        const int index = av_find_best_stream(_file.get(), kind, -1, _pictures.index, &codec, 0);
        if (index < 0 || !codec) return false;
        AVStream& stream = *_file->streams[index];
        track.decoder.reset(avcodec_alloc_context3(codec));
        // Limits like this one have to be set before the decoder is opened.
        track.decoder->max_pixels = MOST_PIXELS;
        track.decoder->thread_count = 2;
        if (avcodec_parameters_to_context(track.decoder.get(), stream.codecpar) < 0 ||
            avcodec_open2(track.decoder.get(), codec, nullptr) < 0) {
            // A track without a decoder counts as absent in read() and feed().
            track.decoder.reset();
            return false;
        }
        stream.discard = AVDISCARD_DEFAULT;
        track.index = index;
        track.unit = av_q2d(stream.time_base);
        // The start belongs to the whole file, so both tracks shift by the same amount and stay in
        // step.
        if (_file->start_time != AV_NOPTS_VALUE) track.start = static_cast<double>(_file->start_time) / AV_TIME_BASE;
        return true;
    }

    // Hands the next piece of the file to its decoder; after the last one they give what they still hold.
    void feed() {
        // A read error ends the film just as its last packet does.
        if (av_read_frame(_file.get(), _packet.get()) < 0) {
            _ended = true;
            for (Track* track : {&_pictures, &_sound})
                if (track->decoder) avcodec_send_packet(track->decoder.get(), nullptr);
            return;
        }
        for (Track* track : {&_pictures, &_sound})
            if (track->decoder && track->index == _packet->stream_index &&
                avcodec_send_packet(track->decoder.get(), _packet.get()) < 0)
                ++_faults;
        // The packet is reused for the next read, so its data has to be let go first.
        av_packet_unref(_packet.get());
    }

    // As large as it is to be shown: its own pixels need not be square.
    void settleSize() {
        const AVRational pixel =
            av_guess_sample_aspect_ratio(_file.get(), _file->streams[_pictures.index], _frame.get());
        double shape = pixel.num > 0 && pixel.den > 0 ? av_q2d(pixel) : 1;
        // Pixels stretched more than fourfold either way are taken as square.
        if (shape < 0.25 || shape > 4) shape = 1;
        const double width = _frame->width * shape, height = _frame->height;
        // Shrinks to fit but never enlarges: 720 by 576 with pixels of 16:15 is shown as 768 by
        // 576, and a form of 640 by 640 brings that to 640 by 480.
        const double scale = std::min({1., _form.width / width, _form.height / height});
        _width = std::max(1, static_cast<int>(std::lround(width * scale)));
        _height = std::max(1, static_cast<int>(std::lround(height * scale)));
    }

    bool takePicture(nx::FilmPart& part) {
        if (_frame->width <= 0 || _frame->height <= 0) return false;
        // The first picture settles the size for the whole film; later ones of other sizes are
        // scaled to it.
        if (_width == 0) settleSize();
        // The call either reuses the old scaler or frees it, so ownership is handed over and the
        // result taken back.
        _scaler.reset(sws_getCachedContext(_scaler.release(), _frame->width, _frame->height,
                                           static_cast<AVPixelFormat>(_frame->format), _width, _height, AV_PIX_FMT_RGBA,
                                           SWS_BILINEAR, nullptr, nullptr, nullptr));
        if (!_scaler) return false;
        // Set for each picture, since the cached scaler compares sizes and formats but not
        // colours. The output uses the full range, and 1 << 16 stands for an unchanged contrast
        // and saturation of 1.
        const int* colours = sws_getCoefficients(_frame->colorspace);
        sws_setColorspaceDetails(_scaler.get(), colours, _frame->color_range == AVCOL_RANGE_JPEG, colours, 1, 0,
                                 1 << 16, 1 << 16);
        const Frame scaled(av_frame_alloc());
        scaled->width = _width;
        scaled->height = _height;
        scaled->format = AV_PIX_FMT_RGBA;
        if (av_frame_get_buffer(scaled.get(), 0) < 0 || sws_scale(_scaler.get(), _frame->data, _frame->linesize, 0,
                                                                  _frame->height, scaled->data, scaled->linesize) <= 0)
            return false;
        part.picture = nx::Image(_width, _height);
        const auto row = static_cast<std::size_t>(_width) * 4;
        // Copied row by row because the frame may pad its rows: 150 pixels fill 600 bytes but may
        // occupy 640.
        for (int y = 0; y < _height; ++y)
            std::memcpy(&part.picture.rgba[y * row],
                        scaled->data[0] + static_cast<std::ptrdiff_t>(y) * scaled->linesize[0], row);
        const double length = static_cast<double>(_frame->pkt_duration) * _pictures.unit;
        part.length = length > 0 && length <= LONGEST_PICTURE ? length : USUAL_PICTURE;
        // Moves the track's clock on, so it comes after everything that can fail.
        part.time = _pictures.timeOf(*_frame, part.length);
        return true;
    }

    bool takeSound(nx::FilmPart& part) {
        if (_frame->sample_rate < LOWEST_RATE || _frame->sample_rate > HIGHEST_RATE) return false;
        // Such a frame knows only how many channels it has; the mixer needs to know which they
        // are.
        if (_frame->ch_layout.order == AV_CHANNEL_ORDER_UNSPEC)
            av_channel_layout_default(&_frame->ch_layout, _frame->ch_layout.nb_channels);
        const Frame mixed(av_frame_alloc());
        mixed->format = AV_SAMPLE_FMT_S16;
        mixed->sample_rate = _form.soundRate;
        av_channel_layout_default(&mixed->ch_layout, 2);
        if (!_mixer) _mixer.reset(swr_alloc());
        // Allocates the samples of the mixed frame, and sets up a mixer that is still unconfigured
        // from the two frames.
        int done = swr_convert_frame(_mixer.get(), mixed.get(), _frame.get());
        if (done == AVERROR_INPUT_CHANGED) {
            // Closing makes the next call configure the mixer anew, for when the sound changes its
            // rate or layout midway.
            swr_close(_mixer.get());
            done = swr_convert_frame(_mixer.get(), mixed.get(), _frame.get());
        }
        if (done < 0) return false;
        const auto* samples = reinterpret_cast<const std::int16_t*>(mixed->data[0]);
        // Left and right alternate, so 1024 samples are 2048 numbers.
        part.sound.assign(samples, samples + static_cast<std::ptrdiff_t>(mixed->nb_samples) * 2);
        part.length = static_cast<double>(mixed->nb_samples) / _form.soundRate;
        part.time = _sound.timeOf(*_frame, part.length);
        return true;
    }

    const nx::FilmForm _form;
    std::unique_ptr<AVFormatContext, Release<avformat_close_input>> _file;
    Track _pictures, _sound;
    std::unique_ptr<SwsContext, Release<sws_freeContext>> _scaler;
    std::unique_ptr<SwrContext, Release<swr_free>> _mixer;
    const Frame _frame{av_frame_alloc()};
    const Packet _packet{av_packet_alloc()};
    // A width of 0 means that no picture has settled the size yet.
    int _width = 0, _height = 0, _faults = 0;
    bool _ended = false;
};

}  // namespace

// The caller owns the reader. A film that cannot be opened gives a std::runtime_error, not a null
// pointer.
extern "C" nx::FilmReader* corvanthOpenFilm(const char* path, const nx::FilmForm& form) {
    // This and the memory limit hold for FFmpeg in the whole process, not just for this film.
    av_log_set_level(AV_LOG_QUIET);
    av_max_alloc(LARGEST_BLOCK);
    return new FilmFile(path, form);
}
