#include "engine/audio/MediaReader.h"

#include "engine/render/PictureReader.h"
#include "libs/utilities/Format.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswresample/swresample.h>
#include <libswscale/swscale.h>
}

namespace engine {

namespace {

// Only self-contained files: a playlist could name others.
constexpr const char* kFormats = "mp3,ogg,wav,mov";
// What these hold in practice. The library has hundreds more, and a flaw in any would be one of the game.
constexpr const char* kCodecs = "mp3float,mp3,vorbis,opus,aac,pcm_u8,pcm_s16le,pcm_s24le,pcm_s32le,pcm_f32le,h264,mpeg4";

template <auto Free>
struct Freer {
    void operator()(auto* object) const { Free(&object); }
};
struct IoFreer {
    void operator()(AVIOContext* io) const {
        av_freep(&io->buffer);
        avio_context_free(&io);
    }
};
struct ScaleFreer {
    void operator()(SwsContext* scaler) const { sws_freeContext(scaler); }
};
struct OptionsFreer {
    AVDictionary* Options = nullptr;
    ~OptionsFreer() { av_dict_free(&Options); }
};

// The library keeps an input that it could open, and frees one that it could not.
struct InputFreer {
    void operator()(AVFormatContext* input) const { avformat_close_input(&input); }
};

}  // namespace

struct MediaReader::State {
    std::shared_ptr<const Bytes> File;
    int64_t At = 0;
    std::unique_ptr<AVIOContext, IoFreer> Io;
    std::unique_ptr<AVFormatContext, InputFreer> Input;
    std::unique_ptr<AVCodecContext, Freer<avcodec_free_context>> Decoder;
    std::unique_ptr<AVPacket, Freer<av_packet_free>> Packet {av_packet_alloc()};
    std::unique_ptr<AVFrame, Freer<av_frame_free>> Frame {av_frame_alloc()};
    std::unique_ptr<AVFrame, Freer<av_frame_free>> Scaled {av_frame_alloc()};
    std::unique_ptr<SwrContext, Freer<swr_free>> Resampler;
    std::unique_ptr<SwsContext, ScaleFreer> Scaler;
    AVStream* Stream = nullptr;
    int Channels = 0;  // that the resampler reads
    bool IsDrained = false;

    static int Read(void* self, uint8_t* buffer, int size) {
        auto& state = *static_cast<State*>(self);
        int64_t count = std::min<int64_t>(size, state.File->Count() - state.At);
        if (count <= 0) return AVERROR_EOF;
        std::copy_n(state.File->begin() + state.At, count, buffer);
        state.At += count;
        return static_cast<int>(count);
    }
    static int64_t Seek(void* self, int64_t offset, int whence) {
        auto& state = *static_cast<State*>(self);
        int64_t size = state.File->Count();
        if (whence & AVSEEK_SIZE) return size;
        whence &= ~AVSEEK_FORCE;
        int64_t place = offset + (whence == SEEK_CUR ? state.At : whence == SEEK_END ? size : 0);
        if (place < 0 || place > size) return AVERROR(EINVAL);
        state.At = place;
        return place;
    }
};

MediaReader::MediaReader(std::shared_ptr<const Bytes> file, Track track) : _state(std::make_unique<State>()) {
    State& state = *_state;
    state.File = std::move(file);
    av_log_set_level(AV_LOG_QUIET);
    constexpr int kBuffer = 32 * 1024;
    state.Io.reset(avio_alloc_context(static_cast<uint8_t*>(av_malloc(kBuffer)), kBuffer, 0, &state, &State::Read, nullptr, &State::Seek));
    AVFormatContext* input = avformat_alloc_context();
    input->pb = state.Io.get();
    OptionsFreer options;
    av_dict_set(&options.Options, "format_whitelist", kFormats, 0);
    av_dict_set(&options.Options, "codec_whitelist", kCodecs, 0);
    if (avformat_open_input(&input, nullptr, nullptr, &options.Options) < 0) throw FormatError("This is no sound or video file.");
    state.Input.reset(input);

    AVMediaType type = track == Track::Sound ? AVMEDIA_TYPE_AUDIO : AVMEDIA_TYPE_VIDEO;
    const AVCodec* codec = nullptr;
    int index = avformat_find_stream_info(input, nullptr) < 0 ? -1 : av_find_best_stream(input, type, -1, -1, &codec, 0);
    if (index < 0) throw FormatError(track == Track::Sound ? "The file has no sound." : "The file has no pictures.");
    state.Stream = input->streams[index];
    for (unsigned i = 0; i < input->nb_streams; ++i)
        input->streams[i]->discard = static_cast<int>(i) == index ? AVDISCARD_DEFAULT : AVDISCARD_ALL;
    state.Decoder.reset(avcodec_alloc_context3(codec));
    OptionsFreer limits;
    av_dict_set_int(&limits.Options, "max_pixels", PictureReader::kMaxPixels, 0);
    av_dict_set(&limits.Options, "codec_whitelist", kCodecs, 0);
    if (avcodec_parameters_to_context(state.Decoder.get(), state.Stream->codecpar) < 0 ||
        avcodec_open2(state.Decoder.get(), codec, &limits.Options) < 0)
        throw FormatError("The file cannot be decoded.");
}

MediaReader::~MediaReader() = default;

double MediaReader::Seconds() const {
    int64_t duration = _state->Input->duration;
    return duration > 0 ? static_cast<double>(duration) / AV_TIME_BASE : 0;
}

// Damaged packets are skipped: what is left still plays.
bool MediaReader::Next() {
    State& state = *_state;
    while (true) {
        int result = avcodec_receive_frame(state.Decoder.get(), state.Frame.get());
        if (result == 0) return true;
        if (result != AVERROR(EAGAIN) || state.IsDrained) return false;
        av_packet_unref(state.Packet.get());
        state.IsDrained = av_read_frame(state.Input.get(), state.Packet.get()) < 0;
        if (state.IsDrained || state.Packet->stream_index == state.Stream->index)
            avcodec_send_packet(state.Decoder.get(), state.IsDrained ? nullptr : state.Packet.get());
    }
}

double MediaReader::Time() const {
    int64_t start = _state->Stream->start_time == AV_NOPTS_VALUE ? 0 : _state->Stream->start_time;
    int64_t time = _state->Frame->best_effort_timestamp;
    return time == AV_NOPTS_VALUE ? 0 : static_cast<double>(time - start) * av_q2d(_state->Stream->time_base);
}

void MediaReader::AppendSound(DecodedSound& sound) {
    State& state = *_state;
    AVFrame& frame = *state.Frame;
    if (!state.Resampler && !frame.nb_samples) return;
    // A file may go on with fewer channels than it began with. The resampler would read what isn't there.
    if (frame.nb_samples && frame.ch_layout.nb_channels < state.Channels) return;
    if (!state.Resampler) {
        AVChannelLayout stereo = AV_CHANNEL_LAYOUT_STEREO;
        state.Channels = frame.ch_layout.nb_channels;
        const bool hasOne = state.Channels == 1;
        sound.Channels = hasOne ? 1 : 2;
        SwrContext* resampler = nullptr;
        swr_alloc_set_opts2(&resampler, hasOne ? &frame.ch_layout : &stereo, AV_SAMPLE_FMT_S16, SampleRate, &frame.ch_layout,
                            static_cast<AVSampleFormat>(frame.format), frame.sample_rate, 0, nullptr);
        state.Resampler.reset(resampler);
        if (!resampler || swr_init(resampler) < 0) throw FormatError("The sound has a form that cannot be played.");
    }
    int count = swr_get_out_samples(state.Resampler.get(), frame.nb_samples);
    size_t before = sound.Samples.size();
    sound.Samples.resize(before + static_cast<size_t>(std::max(count, 0) * sound.Channels));
    auto* out = reinterpret_cast<uint8_t*>(sound.Samples.data() + before);
    // Without a frame the resampler gives what it still holds.
    int written = swr_convert(state.Resampler.get(), &out, count,
                              frame.nb_samples ? const_cast<const uint8_t**>(frame.extended_data) : nullptr, frame.nb_samples);
    sound.Samples.resize(before + static_cast<size_t>(std::max(written, 0) * sound.Channels));
}

Picture MediaReader::ToPicture() {
    State& state = *_state;
    const AVFrame& frame = *state.Frame;
    if (frame.width < 1 || frame.height < 1 || frame.width > Picture::kMaxSide || frame.height > Picture::kMaxSide) return {};
    state.Scaler.reset(sws_getCachedContext(state.Scaler.release(), frame.width, frame.height, static_cast<AVPixelFormat>(frame.format),
                                            frame.width, frame.height, AV_PIX_FMT_BGRA, SWS_BILINEAR, nullptr, nullptr, nullptr));
    if (!state.Scaler) return {};
    // The scaler writes whole vectors, past the ends of rows. So it fills a frame of its own making, which has room for that, unlike a
    // picture.
    AVFrame& scaled = *state.Scaled;
    if (scaled.width != frame.width || scaled.height != frame.height) av_frame_unref(&scaled);
    if (sws_scale_frame(state.Scaler.get(), &scaled, &frame) < 0) return {};
    Picture picture(frame.width, frame.height);
    for (int y = 0; y < frame.height; ++y) {
        std::memcpy(picture.RowAt(y), scaled.data[0] + ptrdiff_t {y} * scaled.linesize[0], size_t(frame.width) * 4);
    }
    return picture;
}

void MediaReader::Rewind() {
    State& state = *_state;
    av_seek_frame(state.Input.get(), state.Stream->index, 0, AVSEEK_FLAG_BACKWARD);
    avcodec_flush_buffers(state.Decoder.get());
    state.IsDrained = false;
}

}  // namespace engine
