#include "tools/sources/SoundFile.h"

#include "tools/sources/Synthesizer.h"

#include <cmath>
#include <lame/lame.h>
#include <mutex>

namespace game {

Bytes ToWav(std::span<const float> samples) {
    std::string file;
    auto add = [&](size_t number, int bytes) {
        for (int i = 0; i < bytes; ++i) file += static_cast<char>(number >> 8 * i);
    };
    file += "RIFF";
    add(36 + samples.size() * 2, 4);
    file += "WAVEfmt ";
    // The size of this chunk, whole numbers, one channel, samples and bytes a second, bytes and bits a sample.
    for (auto [number, bytes] : {std::pair {16, 4}, {1, 2}, {1, 2}, {kSoundRate, 4}, {kSoundRate * 2, 4}, {2, 2}, {16, 2}}) {
        add(size_t(number), bytes);
    }
    file += "data";
    add(samples.size() * 2, 4);
    for (float sample : samples) add(static_cast<size_t>(std::lround(sample * INT16_MAX)), 2);
    return {file.begin(), file.end()};
}

Bytes ToMp3(std::span<const float> samples) {
    static std::mutex tables;  // all encoders share tables, which each fills as it starts
    std::unique_lock starting(tables);
    std::unique_ptr<lame_global_flags, int (*)(lame_t)> encoder(lame_init(), &lame_close);
    lame_t lame = encoder.get();
    lame_set_num_channels(lame, 1);
    lame_set_in_samplerate(lame, kSoundRate);
    lame_set_out_samplerate(lame, kSoundRate);
    lame_set_brate(lame, 64);
    lame_set_quality(lame, 7);
    auto checked = [](int result) {
        if (result < 0) throw NX::FormatError("the sound cannot be encoded.");
        return result;
    };
    checked(lame_init_params(lame));
    starting.unlock();

    int count = static_cast<int>(samples.size()), room = count * 5 / 4 + 2 * 7200;  // the most that the library can need
    std::vector<unsigned char> file(static_cast<size_t>(room));
    int size = checked(lame_encode_buffer_ieee_float(lame, samples.data(), nullptr, count, file.data(), room));
    size += checked(lame_encode_flush(lame, file.data() + size, room - size));
    lame_get_lametag_frame(lame, file.data(), file.size());
    return {file.begin(), file.begin() + size};
}

}  // namespace game
