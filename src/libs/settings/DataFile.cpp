#include "libs/settings/DataFile.h"

#include "libs/utilities/Cipher.h"
#include "libs/utilities/Parallel.h"

#include <lz4.h>

namespace NX::Settings {

using Serialization::Reader;
using Serialization::Writer;

namespace {

constexpr size_t kChunkSize = 1024 * 1024;
constexpr size_t kLargestRatio = 255;  // an LZ4 block holds at most so many times its own size
constexpr uint64_t kIsPacked = 1, kHighCompression = 2;

void WriteVariable(Writer& writer, uint64_t value) {
    for (; value > 0x7F; value >>= 7) writer.Write(static_cast<uint8_t>(value | 0x80));
    writer.Write(static_cast<uint8_t>(value));
}

uint64_t ReadVariable(Reader& reader) {
    uint64_t value = 0;
    for (int i = 0; i < 10; ++i) {
        auto byte = reader.Read<uint8_t>();
        value |= uint64_t {byte & 0x7Fu} << (7 * i);
        if (!(byte & 0x80)) break;
    }
    return value;
}

/// Where a chunk lies in the file and in the payload.
struct Chunk {
    std::span<const uint8_t> Stored;
    size_t Place, Size;
    bool IsPacked;
};

Chunk ReadChunk(Reader& reader, size_t place) {
    uint64_t flags = ReadVariable(reader);
    uint64_t size = ReadVariable(reader);
    bool isPacked = flags & kIsPacked;
    uint64_t stored = isPacked ? ReadVariable(reader) : size;
    if (stored > size || stored > reader.Left()) throw EndOfData();
    if (isPacked && flags > (kIsPacked | kHighCompression)) throw NotSupported("Chunks with multiple passes are not supported.");
    if (isPacked && (size > stored * kLargestRatio || size > LZ4_MAX_INPUT_SIZE))
        throw FormatError("A packed chunk cannot hold as much as it says.");
    return {{reader.Take(stored), stored}, place, size, isPacked};
}

bool Unpack(const Chunk& chunk, std::byte* payload) {
    auto from = reinterpret_cast<const char*>(chunk.Stored.data());
    auto to = reinterpret_cast<char*>(payload + chunk.Place);
    int size = static_cast<int>(chunk.Size);
    if (chunk.IsPacked && size) return LZ4_decompress_safe(from, to, static_cast<int>(chunk.Stored.size()), size) == size;
    std::copy_n(from, chunk.Size, to);
    return true;
}

SettingPayload Unpack(std::span<const uint8_t> file) {
    SettingPayload payload;
    std::vector<Chunk> chunks;
    try {
        Reader reader(file);
        while (reader.Left()) {
            chunks.push_back(ReadChunk(reader, payload.Size));
            payload.Size += chunks.back().Size;
        }
    } catch (const Error&) {
        payload.Fault = std::current_exception();
    }
    auto data = std::make_shared_for_overwrite<std::byte[]>(payload.Size);
    std::vector<uint8_t> isSound(chunks.size());
    ParallelFor(chunks.size(), [&](size_t i) { isSound[i] = Unpack(chunks[i], data.get()); });
    payload.Data = std::move(data);
    if (auto broken = std::ranges::find(isSound, 0); broken != isSound.end()) {
        payload.Size = chunks[static_cast<size_t>(broken - isSound.begin())].Place;
        payload.Fault = std::make_exception_ptr(FormatError("A packed chunk is broken."));
    }
    return payload;
}

Bytes Pack(std::span<const uint8_t> payload) {
    Writer file;
    std::vector<char> packed(kChunkSize);
    while (!payload.empty()) {
        const size_t size = std::min(kChunkSize, payload.size());
        int length = static_cast<int>(size);
        int stored = LZ4_compress_default(reinterpret_cast<const char*>(payload.data()), packed.data(), length, length);
        bool isPacked = stored > 0 && stored < length;
        WriteVariable(file, isPacked ? kIsPacked : 0);
        WriteVariable(file, size);
        if (isPacked) {
            WriteVariable(file, static_cast<uint64_t>(stored));
            file.WriteBytes(packed.data(), static_cast<size_t>(stored));
        } else {
            file.WriteBytes(payload.data(), size);
        }
        payload = payload.subspan(size);
    }
    return file.ToBytes();
}

/// The cipher of the options with its key and vector.
struct Secret {
    SymmetricCipher Cipher;
    Bytes Key, Vector;

    explicit Secret(const SettingContextSeriailizationOptions& options)
        : Cipher(options.SecretAlgorithm.IsEmpty() ? SymmetricCipher() : SymmetricCipher(options.SecretAlgorithm)) {
        Utility::Secret2KV(Cipher, options.SerializeSecret, Key, Vector);
    }
};

}  // namespace

SettingPayload OpenDataFile(std::span<const uint8_t> file, const SettingContextSeriailizationOptions& options) {
    Bytes plain;
    if (!options.SerializeSecret.IsEmpty()) {
        Secret secret(options);
        plain = secret.Cipher.Decrypt(file, secret.Key, secret.Vector);
        file = plain;
    }
    if (options.SerializeCompressed) return Unpack(file);
    auto data = std::make_shared_for_overwrite<std::byte[]>(file.size());
    std::ranges::copy(std::as_bytes(file), data.get());
    return {std::move(data), file.size()};
}

Bytes MakeDataFile(std::span<const uint8_t> payload, const SettingContextSeriailizationOptions& options) {
    const Bytes packed = options.SerializeCompressed ? Pack(payload) : Bytes();
    if (options.SerializeCompressed) payload = packed;
    if (options.SerializeSecret.IsEmpty()) return packed.IsNull() ? Bytes(payload.begin(), payload.end()) : packed;
    Secret secret(options);
    return secret.Cipher.Encrypt(payload, secret.Key, secret.Vector);
}

}  // namespace NX::Settings
