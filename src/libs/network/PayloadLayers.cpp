/*
 * Packs serialized messages and unpacks them again, with LZ4, zlib, Brotli or a symmetric cipher.
 * AfterSerialize appends the packed form to the output, and BeforeDeserialize returns a view of
 * the plain bytes. That view lies in the output or, for an LZ4 block stored as it was, in the
 * input, so both must outlive it. The zlib, Brotli and cipher layers return all that the output
 * holds, so it has to come in empty.
 */
#include "libs/network/PayloadLayers.h"

#include <brotli/decode.h>
#include <brotli/encode.h>
#include <lz4.h>
#include <zlib.h>

namespace NX::Network {

using Serialization::Writer;

namespace {

// An LZ4 block starts with its plain and its stored length, in the byte order of the machine.
constexpr size_t kHeader = 2 * sizeof(uint32_t);
constexpr size_t kStep = 65535;
constexpr size_t kMaxUnpacked = size_t {256} << 20;  // far more than any message; a few bytes can declare or become gigabytes

void CheckUnpacked(size_t size) {
    if (size > kMaxUnpacked) throw FormatError("Compressed data holds more than any message.");
}

/// Runs a stream of zlib to its end. Each `step` fills the free space of `output` and returns whether the stream goes on.
template <class F>
void RunStream(z_stream& stream, std::span<const uint8_t> input, Writer& output, F step) {
    // The cast is for zlib's older interface; it only reads the input.
    stream.next_in = const_cast<uint8_t*>(input.data());
    stream.avail_in = static_cast<uInt>(input.size());
    for (bool goesOn = true; goesOn;) {
        stream.next_out = output.Room(kStep);
        stream.avail_out = kStep;
        goesOn = step();
        // The stream has moved next_out behind its last byte, which tells how much of the room was
        // used. 100000 bytes take two steps: 65535 and 34465.
        output.Advance(stream.next_out);
    }
}

}  // namespace

void LZ4ProtocolWrap::AfterSerialize(std::span<const uint8_t> input, Writer& output) const {
    auto plain = static_cast<uint32_t>(input.size());
    uint8_t* at = output.Room(kHeader + plain);
    int size = LZ4_compress_default(reinterpret_cast<const char*>(input.data()), reinterpret_cast<char*>(at + kHeader),
                                    static_cast<int>(plain), static_cast<int>(plain));
    auto stored = static_cast<uint32_t>(size);
    // LZ4 gets only as much room as the plain data takes and returns 0 when that is too little.
    // The data is then copied as it is, and two equal lengths mark it: 5 bytes that don't shrink
    // become 13 with the header. Empty input leaves just the header.
    if (size <= 0 || stored >= plain) {
        stored = plain;
        std::ranges::copy(input, at + kHeader);
    }
    const uint32_t lengths[] {plain, stored};
    std::memcpy(at, lengths, kHeader);
    output.Advance(at + kHeader + stored);
}

std::span<const uint8_t> LZ4ProtocolWrap::BeforeDeserialize(std::span<const uint8_t> input, Writer& output) const {
    if (input.size() < kHeader) throw ArgumentError("inputBuffer size is invalid");
    uint32_t lengths[2];
    std::memcpy(lengths, input.data(), kHeader);
    auto [plain, stored] = lengths;
    // The size is at least that of the header here, so the subtraction can't wrap around.
    if (stored > input.size() - kHeader) throw ArgumentError("inputBuffer size is invalid or has been corrupted");
    std::span<const uint8_t> block = input.subspan(kHeader, stored);
    // Stored as it was, so the view into the input will do and nothing is copied.
    if (stored >= plain) return block;
    // No LZ4 block grows more than that, so a larger length is false and would only cost memory.
    constexpr uint64_t kLargestGrowth = 255;
    // Computed in 64 bits, so it can't overflow. 10 stored bytes may declare up to 2550, and an
    // empty block none.
    if (plain > stored * kLargestGrowth) throw FormatError("An LZ4 block declares more bytes than it can hold.");
    CheckUnpacked(plain);
    uint8_t* to = output.Room(plain);
    int size = LZ4_decompress_safe(reinterpret_cast<const char*>(block.data()), reinterpret_cast<char*>(to), static_cast<int>(stored),
                                   static_cast<int>(plain));
    if (size != static_cast<int>(plain)) throw FormatError("An LZ4 block is corrupt.");
    // These bytes are not marked as written in the output; only the returned view gives their
    // length.
    return {to, plain};
}

void ZlibStreamCompress::AfterSerialize(std::span<const uint8_t> input, Writer& output) const {
    z_stream stream {};
    // The format goes in as zlib's window bits, which also choose the framing, so unpacking has to
    // use the same one.
    if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, _format, 8, Z_DEFAULT_STRATEGY) != Z_OK) throw std::bad_alloc();
    // Frees the state of zlib also when a step or the writer throws.
    std::unique_ptr<z_stream, int (*)(z_stream*)> end(&stream, deflateEnd);
    // All the input is there from the start, so each call may ask for the end; zlib returns early
    // only when the room is used up.
    RunStream(stream, input, output, [&] { return deflate(&stream, Z_FINISH) != Z_STREAM_END; });
}

std::span<const uint8_t> ZlibStreamCompress::BeforeDeserialize(std::span<const uint8_t> input, Writer& output) const {
    z_stream stream {};
    if (inflateInit2(&stream, _format) != Z_OK) throw std::bad_alloc();
    std::unique_ptr<z_stream, int (*)(z_stream*)> end(&stream, inflateEnd);
    RunStream(stream, input, output, [&] {
        // Checked before each step, so the output passes the limit by one step at most.
        CheckUnpacked(output.Written().size());
        int state = inflate(&stream, Z_NO_FLUSH);
        // Input that breaks off ends here, too: once inflate can't go on, it returns Z_BUF_ERROR.
        if (state != Z_OK && state != Z_STREAM_END) throw FormatError("Compressed data is corrupt.");
        return state == Z_OK;
    });
    return output.Written();
}

void BrotliStreamCompress::AfterSerialize(std::span<const uint8_t> input, Writer& output) const {
    constexpr int kQuality = 9;
    size_t size = BrotliEncoderMaxCompressedSize(input.size());
    uint8_t* to = output.Room(size);
    // The size goes in as the room there is and comes back as the length used.
    if (!BrotliEncoderCompress(kQuality, BROTLI_DEFAULT_WINDOW, BROTLI_MODE_GENERIC, input.size(), input.data(), &size, to))
        throw std::bad_alloc();
    output.Advance(to + size);
}

std::span<const uint8_t> BrotliStreamCompress::BeforeDeserialize(std::span<const uint8_t> input, Writer& output) const {
    std::unique_ptr<BrotliDecoderState, void (*)(BrotliDecoderState*)> decoder(BrotliDecoderCreateInstance(nullptr, nullptr, nullptr),
                                                                               BrotliDecoderDestroyInstance);
    const uint8_t* from = input.data();
    size_t left = input.size();
    for (;;) {
        uint8_t* to = output.Room(kStep);
        size_t room = kStep;
        BrotliDecoderResult state = BrotliDecoderDecompressStream(decoder.get(), &left, &from, &room, &to, nullptr);
        output.Advance(to);
        CheckUnpacked(output.Written().size());
        if (state == BROTLI_DECODER_RESULT_SUCCESS) return output.Written();
        // The decoder has had all the input, so a call for more means that the data breaks off.
        if (state != BROTLI_DECODER_RESULT_NEEDS_MORE_OUTPUT) throw FormatError("Compressed data is corrupt.");
    }
}

ProtocolEncrypt::ProtocolEncrypt(SymmetricCipher algorithm, const Text& pass) : _algorithm(std::move(algorithm)) {
    // Both directions use this key and vector, so the two ends need the same cipher and pass.
    Utility::Secret2KV(_algorithm, pass, _key, _iv);
}

void ProtocolEncrypt::AfterSerialize(std::span<const uint8_t> input, Writer& output) const {
    Bytes secret = _algorithm.Encrypt(input, _key, _iv);
    output.WriteBytes(secret.begin(), secret.Count());
}

std::span<const uint8_t> ProtocolEncrypt::BeforeDeserialize(std::span<const uint8_t> input, Writer& output) const {
    Bytes plain = _algorithm.Decrypt(input, _key, _iv);
    output.WriteBytes(plain.begin(), plain.Count());
    return output.Written();
}

}  // namespace NX::Network
