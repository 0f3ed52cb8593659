#pragma once

#include "libs/network/PayloadLayers.h"
#include "libs/network/ProtocolBase.h"
#include "libs/serialization/ObjectSerializer.h"

namespace NX::Network {

enum class CompressionAlgorithm : uint8_t { None, LZ4, GZip, Deflate, Brotli };

class ProtocolSerializerOptions {
public:
    explicit ProtocolSerializerOptions(Serialization::ObjectSerializerOptions serialization = {})
        : ObjectSerializerOptions(std::move(serialization)) {}

    Network::CompressionAlgorithm CompressionAlgorithm = Network::CompressionAlgorithm::LZ4;
    bool LZ4Compression() const noexcept { return CompressionAlgorithm == Network::CompressionAlgorithm::LZ4; }
    void SetLZ4Compression(bool on) noexcept {
        CompressionAlgorithm = on ? Network::CompressionAlgorithm::LZ4 : Network::CompressionAlgorithm::None;
    }
    /// The pass phrase. Null turns the encryption off.
    Text SerializeSecret {};
    /// Makes the cipher, which is AES-256-CBC unless given.
    std::function<SymmetricCipher()> CreateSecretAlgorithm {};
    /// The largest payload that may be sent.
    int64_t MaxPayloadByteCount = 65535;
    Serialization::ObjectSerializerOptions ObjectSerializerOptions;

    /// How many bytes the length before every payload takes, 1 to 8. Setting it also sets `MaxPayloadByteCount` to the largest such length.
    uint8_t LenghtByteCount() const noexcept { return _lengthByteCount; }
    void SetLenghtByteCount(uint8_t value);

private:
    uint8_t _lengthByteCount = 2;
};

/// Turns messages into packages and back: a little-endian length, then the object serializer's bytes, compressed and, with a pass
/// phrase, encrypted. Any number of threads may use it.
class ProtocolSerializer {
public:
    explicit ProtocolSerializer(ProtocolSerializerOptions options);

    const ProtocolSerializerOptions& Options() const noexcept { return _options; }
    const Serialization::ObjectSerializer& Serializer() const noexcept { return *_serializer; }
    /// The sum of the type codes of all messages: a server refuses clients with another one.
    uint32_t ProtocolHash() const noexcept { return _protocolHash; }
    const std::vector<const TypeInfo*>& GetSerializableTypes() const noexcept { return _serializer->Resolver().Types(); }

    Bytes SerializePayloadOnly(const Ref<ProtocolBase>& protocol) const;
    Bytes SerializePrefixLength(const Ref<ProtocolBase>& protocol) const;

    /// Returns the message, or null when the bytes hold an object that is no message. `plainBytes` is set to the size without compression
    /// and encryption.
    Ref<ProtocolBase> DeserializePayloadOnly(std::span<const uint8_t> data, size_t* plainBytes = nullptr) const;
    /// Reads a whole package. Bytes after the declared payload are accepted.
    Ref<ProtocolBase> DeserializePrefixLength(std::span<const uint8_t> data, size_t* plainBytes = nullptr) const;

    /// The layers that payloads pass; an owner may replace or remove them before it uses the serializer.
    std::shared_ptr<const IProtocolDataMiddleware> CompressService;
    std::shared_ptr<const IProtocolDataMiddleware> EncryptService;

private:
    ProtocolSerializerOptions _options;
    std::unique_ptr<Serialization::ObjectSerializer> _serializer;
    uint32_t _protocolHash = 0;

    std::span<const uint8_t> MakePayload(const Ref<ProtocolBase>& protocol) const;
};

}  // namespace NX::Network
