/*
 * Turns a still picture into an MP4 film by moving a camera over it. ToMp4 draws the frames one
 * after another with cairo into a single pixel buffer and hands them to Mp4Writer, which converts
 * them to YUV, encodes them as MPEG-4 and writes them into a file held in memory. The writer is
 * set up fully by its constructor, then fed with Add, then closed once with Finish. A library
 * failure that Check sees becomes a FormatError.
 */
#include "tools/sources/FilmFile.h"

#include "engine/render/Picture.h"

#include <cairo.h>
#include <cmath>

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswscale/swscale.h>
}

namespace game {

using engine::Picture;

namespace {

constexpr int kFramesPerSecond = 24, kCoarseness = 3;

// The FFmpeg calls report failure as a negative number. Zero and positive results, like the row
// count of sws_scale, are successes.
void Check(int result) {
    if (result < 0) throw NX::FormatError("the film cannot be encoded.");
}

/// Writes a film, picture by picture.
class Mp4Writer {
public:
    Mp4Writer(int width, int height) {
        AVFormatContext* file = nullptr;
        Check(avformat_alloc_output_context2(&file, nullptr, "mp4", nullptr));
        _file.reset(file);
        Check(avio_open_dyn_buf(&file->pb));

        _codec->width = _frame->width = width;
        _codec->height = _frame->height = height;
        _frame->format = _codec->pix_fmt = AV_PIX_FMT_YUV420P;
        _codec->time_base = {1, kFramesPerSecond};
        // Flags count only if set before the codec opens. The global header puts the codec's setup
        // data into its context, from which avcodec_parameters_from_context copies it for the MP4
        // header; the other flag fixes the quantiser to the frame's quality.
        _codec->flags |= AV_CODEC_FLAG_GLOBAL_HEADER | AV_CODEC_FLAG_QSCALE;
        _frame->quality = kCoarseness * FF_QP2LAMBDA;
        _frame->pts = 0;
        Check(avcodec_open2(_codec.get(), nullptr, nullptr));
        Check(av_frame_get_buffer(_frame.get(), 0));
        Check(avcodec_parameters_from_context(avformat_new_stream(file, nullptr)->codecpar, _codec.get()));
        Check(avformat_write_header(file, nullptr));
        _colors.reset(
            sws_getContext(width, height, AV_PIX_FMT_RGB32, width, height, AV_PIX_FMT_YUV420P, SWS_BILINEAR, nullptr, nullptr, nullptr));
    }

    void Add(const uint8_t* pixels, int stride) {
        // The encoder may still hold a reference to the buffer of the last frame, so the frame
        // gets a buffer of its own before new pixels overwrite it.
        Check(av_frame_make_writable(_frame.get()));
        Check(sws_scale(_colors.get(), &pixels, &stride, 0, _frame->height, _frame->data, _frame->linesize));
        Encode(_frame.get());
        ++_frame->pts;
    }

    Bytes Finish() {
        // A null frame makes the encoder give out what it still holds, and those packets must be
        // in the file before the trailer.
        Encode(nullptr);
        Check(av_write_trailer(_file.get()));
        uint8_t* bytes = nullptr;
        // The buffer still belongs to the context and is freed by the deleter of _file, so the
        // result is a copy.
        const int size = avio_get_dyn_buf(_file->pb, &bytes);
        return Bytes(bytes, bytes + size);
    }

private:
    template <class T>
    using Owned = std::unique_ptr<T, void (*)(T*)>;

    Owned<AVFormatContext> _file {nullptr, [](AVFormatContext* file) {
        uint8_t* bytes = nullptr;
        avio_close_dyn_buf(file->pb, &bytes);
        av_free(bytes);
        avformat_free_context(file);
    }};
    Owned<AVCodecContext> _codec {avcodec_alloc_context3(avcodec_find_encoder(AV_CODEC_ID_MPEG4)),
                                  [](AVCodecContext* codec) { avcodec_free_context(&codec); }};
    Owned<AVFrame> _frame {av_frame_alloc(), [](AVFrame* frame) { av_frame_free(&frame); }};
    Owned<AVPacket> _packet {av_packet_alloc(), [](AVPacket* packet) { av_packet_free(&packet); }};
    Owned<SwsContext> _colors {nullptr, &sws_freeContext};

    void Encode(const AVFrame* frame) {
        Check(avcodec_send_frame(_codec.get(), frame));
        // One frame can yield no packet or several; the loop ends when the encoder wants more
        // input or has been emptied.
        while (avcodec_receive_packet(_codec.get(), _packet.get()) == 0) {
            _packet->duration = 1;
            // Packets are timed in steps of 1/24 second, but avformat_write_header may have chosen
            // another time base for the stream.
            av_packet_rescale_ts(_packet.get(), _codec->time_base, _file->streams[0]->time_base);
            Check(av_interleaved_write_frame(_file.get(), _packet.get()));
        }
    }
};

using Surface = std::unique_ptr<cairo_surface_t, void (*)(cairo_surface_t*)>;

// The surface borrows the picture's pixels, so the picture must outlive it.
Surface SurfaceOf(Picture& picture) {
    return {cairo_image_surface_create_for_data(reinterpret_cast<uint8_t*>(picture.Pixels().data()), CAIRO_FORMAT_RGB24, picture.Width(),
                                                picture.Height(), picture.Width() * 4),
            &cairo_surface_destroy};
}

}  // namespace

Bytes ToMp4(const Bytes& png, const Shot& shot) {
    Picture scene = Picture::Read(png);
    // Dividing first makes both sides even, which suits colours stored at half the width and
    // height: 1000 pixels give 333 * 2 = 666.
    Picture frame(scene.Width() / 3 * 2, scene.Height() / 3 * 2);
    const Surface from = SurfaceOf(scene), to = SurfaceOf(frame);
    Mp4Writer film(frame.Width(), frame.Height());
    // Two frames at least, or count - 1 would be zero below. A shot of 2.5 seconds has 60.
    const int count = std::max(int(shot.Seconds * kFramesPerSecond), 2);
    for (int i = 0; i < count; ++i) {
        // The share runs from exactly 0 to exactly 1, and the easing lets the camera start and
        // stop gently: 0.25 becomes 0.0625 * 2.5 = 0.156.
        const float share = float(i) / float(count - 1), eased = share * share * (3 - 2 * share);
        auto now = [&](float Shot::Place::* value) { return std::lerp(shot.From.*value, shot.To.*value, eased); };
        const double scale = now(&Shot::Place::Z) * double(frame.Width()) / scene.Width();
        cairo_t* pen = cairo_create(to.get());
        cairo_translate(pen, frame.Width() / 2.0, frame.Height() / 2.0);
        cairo_scale(pen, scale, scale);
        // The origin is now the middle of the frame, and the offsets count in unscaled scene
        // pixels. With a scene 900 wide and X at 100 the drawing starts at -550, so its pixel 550
        // lies in the middle.
        cairo_set_source_surface(pen, from.get(), -scene.Width() / 2.0 - now(&Shot::Place::X),
                                 -scene.Height() / 2.0 - now(&Shot::Place::Y));
        // The filter belongs to the pattern that the call above has just created, so it must be
        // set after it and again for each frame.
        cairo_pattern_set_filter(cairo_get_source(pen), CAIRO_FILTER_BILINEAR);
        cairo_paint(pen);
        cairo_destroy(pen);
        film.Add(cairo_image_surface_get_data(to.get()), frame.Width() * 4);
    }
    return film.Finish();
}

}  // namespace game
