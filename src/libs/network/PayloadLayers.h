#pragma once

#include "libs/serialization/Buffers.h"

namespace NX::Network {

/// One transform of payloads, like compressing them.
class IProtocolDataMiddleware {
public:
    virtual ~IProtocolDataMiddleware() = default;

    virtual void AfterSerialize(std::span<const uint8_t> input, Serialization::Writer& output) const = 0;
    /// Gives the bytes as they were: in `output`, or within `input` where they lie there unchanged.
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
    int _format;  // as zlib names it: the size of the window, with a mark for what stands around the data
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

}  // namespace NX::Network
