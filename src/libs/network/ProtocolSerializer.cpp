/*
 * Converts messages to packages and back by passing bytes through the object serializer, an
 * optional compression and an optional encryption. MakePayload runs the layers in that order and
 * DeserializePayloadOnly undoes them in reverse; the PrefixLength methods add or check the length
 * around that. Intermediate bytes lie in buffers of the calling thread, so a shared serializer
 * needs no lock for them, but a span from MakePayload lasts only until the thread's next use of
 * these buffers.
 */
#include "libs/network/ProtocolSerializer.h"

#include "libs/serialization/Reflections.h"
#include "libs/utilities/Format.h"

namespace NX::Network {

using Serialization::Writer;

namespace {

/// The calling thread's buffer for what comes out of the compression or the encryption.
Writer& BufferOf(bool compression) {
    // Two buffers, because the output of one layer is the input of the other.
    thread_local Writer compressed, encrypted;
    Writer& buffer = compression ? compressed : encrypted;
    buffer.Clear();
    return buffer;
}

std::shared_ptr<const IProtocolDataMiddleware> MakeCompression(CompressionAlgorithm algorithm) {
    switch (algorithm) {
        case CompressionAlgorithm::None: return nullptr;
        case CompressionAlgorithm::LZ4: return std::make_shared<LZ4ProtocolWrap>();
        case CompressionAlgorithm::GZip: return std::make_shared<GZipStreamCompress>();
        case CompressionAlgorithm::Deflate: return std::make_shared<DeflateStreamCompress>();
        case CompressionAlgorithm::Brotli: return std::make_shared<BrotliStreamCompress>();
    }
    throw ArgumentOutOfRange("CompressionAlgorithm");
}

std::shared_ptr<const IProtocolDataMiddleware> MakeEncryption(const ProtocolSerializerOptions& options) {
    if (options.SerializeSecret.IsNull()) return nullptr;
    try {
        auto algorithm = options.CreateSecretAlgorithm ? options.CreateSecretAlgorithm() : SymmetricCipher("AES-256-CBC");
        return std::make_shared<ProtocolEncrypt>(algorithm, options.SerializeSecret);
    } catch (const Error& cause) {
        throw ArgumentError("加密服務初始化失敗 " + cause.Message());
    }
}

}  // namespace

void ProtocolSerializerOptions::SetLenghtByteCount(uint8_t value) {
    if (value < 1) throw ArgumentError("Must >= 1", "value");
    if (value > 8) throw ArgumentError("Must <= 8", "value");
    _lengthByteCount = value;
    // A prefix of 1 byte gives 255, of 2 bytes 65535. Eight bytes are a case apart, since a shift
    // by 64 is undefined and the type is signed. A limit set by hand before this call is lost.
    MaxPayloadByteCount = value == 8 ? std::numeric_limits<int64_t>::max() : (int64_t {1} << 8 * value) - 1;
}

// The layers are made from the parameter before it is moved into `_options`, in the order in which
// the header declares the members.
ProtocolSerializer::ProtocolSerializer(ProtocolSerializerOptions options)
    : CompressService(MakeCompression(options.CompressionAlgorithm)),
      EncryptService(MakeEncryption(options)),
      _options(std::move(options)) {
    try {
        _serializer = std::make_unique<Serialization::ObjectSerializer>(_options.ObjectSerializerOptions);
        for (const TypeInfo* type : GetSerializableTypes()) {
            bool isMessage = type->IsA(TypeOf<ProtocolBase>()) && type != &TypeOf<ProtocolBase>();
            // The sum wraps at 32 bits and does not depend on the order of the types.
            if (isMessage) _protocolHash += Serialization::Reflections::HashTypeCode(*type);
        }
    } catch (const NotSupported& cause) {
        throw InvalidOperation("計算 ProtocolHash 失敗. 沒有定義 Protocol 或是需要先載入包含 Protocol 的 Assembly ? " + cause.Message());
    }
}

std::span<const uint8_t> ProtocolSerializer::MakePayload(const Ref<ProtocolBase>& protocol) const {
    if (!protocol) throw ArgumentNull("protocol");
    Writer& object = Writer::OfThread();
    _serializer->Serialize(object, protocol);
    std::span<const uint8_t> bytes = object.Written();
    for (const auto* layer : {&CompressService, &EncryptService}) {
        if (!*layer) continue;
        Writer& output = BufferOf(layer == &CompressService);
        (*layer)->AfterSerialize(bytes, output);
        bytes = output.Written();
    }
    return bytes;
}

Bytes ProtocolSerializer::SerializePayloadOnly(const Ref<ProtocolBase>& protocol) const {
    std::span<const uint8_t> payload = MakePayload(protocol);
    // Copied, since the span lies in a buffer that the next message on this thread overwrites.
    return Bytes(payload.begin(), payload.end());
}

Bytes ProtocolSerializer::SerializePrefixLength(const Ref<ProtocolBase>& protocol) const {
    std::span<const uint8_t> payload = MakePayload(protocol);
    auto length = static_cast<int64_t>(payload.size());
    if (length > _options.MaxPayloadByteCount) {
        throw ArgumentError(Format("Payload size: {0} over options.MaxPayloadByteCount: {1}", length, _options.MaxPayloadByteCount));
    }
    uint8_t prefix = _options.LenghtByteCount();
    Bytes package(static_cast<uint32_t>(prefix + payload.size()));
    // Copies the low bytes, which come first on a little-endian machine: 300 with a 2-byte prefix
    // becomes 2C 01.
    std::memcpy(package.begin(), &length, prefix);
    std::ranges::copy(payload, package.begin() + prefix);
    return package;
}

Ref<ProtocolBase> ProtocolSerializer::DeserializePrefixLength(std::span<const uint8_t> data, size_t* plainBytes) const {
    if (!data.data()) throw ArgumentNull("data");
    size_t prefix = _options.LenghtByteCount();
    if (data.size() < prefix) throw ArgumentError("A package is shorter than its length prefix.", "data");
    int64_t declared = 0;
    std::memcpy(&declared, data.data(), prefix);
    auto size = static_cast<int64_t>(data.size());
    // With a 2-byte prefix and 11 bytes of data, a declared 10 exceeds the 9 that are there. The
    // message then shows 11 - 10 = 1 below 2.
    if (declared > size - static_cast<int64_t>(prefix)) {
        throw ArgumentError(Format("Data size: {0} below options.LenghtByteCount: {1}", size - declared, prefix));
    }
    return DeserializePayloadOnly(data.subspan(prefix), plainBytes);
}

Ref<ProtocolBase> ProtocolSerializer::DeserializePayloadOnly(std::span<const uint8_t> data, size_t* plainBytes) const {
    if (!data.data()) throw ArgumentNull("data");
    for (const auto* layer : {&EncryptService, &CompressService}) {
        if (*layer) data = (*layer)->BeforeDeserialize(data, BufferOf(layer == &CompressService));
    }
    // ProtocolClient counts this size against its limit of waiting bytes, so a small package that
    // unpacks large is charged in full.
    if (plainBytes) *plainBytes = data.size();
    return Ref<ProtocolBase>::From(_serializer->Deserialize(data));
}

}  // namespace NX::Network
