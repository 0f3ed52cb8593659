#pragma once

#include "libs/serialization/Buffers.h"
#include "libs/utilities/Cipher.h"

namespace NX::Network {

/// One transform of payloads, like compressing them.
class IProtocolDataMiddleware {
public:
    virtual ~IProtocolDataMiddleware() = default;

    virtual void AfterSerialize(std::span<const uint8_t> input, Serialization::Writer& output) const = 0;
    /// Returns the original bytes. They lie in `output`, or in `input` if they were stored unchanged.
    virtual std::span<const uint8_t> BeforeDeserialize(std::span<const uint8_t> input, Serialization::Writer& output) const = 0;
};

/// LZ4 blocks behind a header of two lengths: 4 bytes plain, 4 bytes stored. What does not get shorter is stored as it is.
class LZ4ProtocolWrap final : public IProtocolDataMiddleware {
public:
    void AfterSerialize(std::span<const uint8_t> input, Serialization::Writer& output) const override;
    std::span<const uint8_t> BeforeDeserialize(std::span<const uint8_t> input, Serialization::Writer& output) const override;
};

class ZlibStreamCompress : public IProtocolDataMiddleware {
public:
    void AfterSerialize(std::span<const uint8_t> input, Serialization::Writer& output) const override;
    std::span<const uint8_t> BeforeDeserialize(std::span<const uint8_t> input, Serialization::Writer& output) const override;

protected:
    explicit ZlibStreamCompress(int format) : _format(format) {}

private:
    int _format;  // zlib's `windowBits`, which also tells gzip from raw data
};

class GZipStreamCompress final : public ZlibStreamCompress {
public:
    GZipStreamCompress() : ZlibStreamCompress(15 + 16) {}
};

class DeflateStreamCompress final : public ZlibStreamCompress {
public:
    DeflateStreamCompress() : ZlibStreamCompress(-15) {}
};

class BrotliStreamCompress final : public IProtocolDataMiddleware {
public:
    void AfterSerialize(std::span<const uint8_t> input, Serialization::Writer& output) const override;
    std::span<const uint8_t> BeforeDeserialize(std::span<const uint8_t> input, Serialization::Writer& output) const override;
};

/// Enciphers every package with one key and vector, both from the pass phrase, as its peers do.
class ProtocolEncrypt final : public IProtocolDataMiddleware {
public:
    ProtocolEncrypt(SymmetricCipher algorithm, const Text& pass);

    void AfterSerialize(std::span<const uint8_t> input, Serialization::Writer& output) const override;
    std::span<const uint8_t> BeforeDeserialize(std::span<const uint8_t> input, Serialization::Writer& output) const override;

private:
    SymmetricCipher _algorithm;
    Bytes _key, _iv;
};

}  // namespace NX::Network
