#include "libs/network/ProtocolRouter.h"
#include "libs/serialization/Reflections.h"
#include "tests/libs/network/Messages.h"

#include <gtest/gtest.h>

namespace NX::Network::Tests {

MESSAGE_FIELDS("Test.C2M_Say", C2M_Say, Words, Token, Numbers)
MESSAGE_FIELDS("Test.C2M_SayLoud", C2M_SayLoud)

namespace {

struct Stranger {
    RECORD(Stranger)
};
RECORD_FIELDS("Test.Stranger", Stranger)

Ref<ProtocolBase> LongMessage() {
    return New<C2M_Say>({.Words = Text(std::string(5000, 'a'))});
}

/// A package that claims these lengths before and after compression, whatever the block holds.
Bytes Wrap(uint32_t plain, uint32_t stored, Bytes block) {
    Serialization::Writer writer;
    writer.Write(static_cast<uint32_t>(8 + block.Count()));
    writer.Write(plain);
    writer.Write(stored);
    writer.WriteBytes(block.begin(), block.Count());
    return writer.ToBytes();
}

TEST(ProtocolSerializer, FramesAndCompresses) {
    auto serializer = MakeSerializer();
    Bytes package = serializer->SerializePrefixLength(LongMessage());
    EXPECT_LT(package.Count(), 100u);
    EXPECT_EQ(package[0] + 4u, package.Count());
    package.Add(7);  // what follows the payload is not looked at
    EXPECT_EQ(serializer->DeserializePrefixLength(package).As<C2M_Say>()->Words.Length(), 5000u);

    // Too short to compress: both lengths are the same and the object follows as it is.
    Bytes raw = serializer->SerializePayloadOnly(New<C2M_SayLoud>());
    Bytes object = serializer->Serializer().Serialize(New<C2M_SayLoud>());
    EXPECT_TRUE(std::equal(raw.begin() + 8, raw.end(), object.begin(), object.end()));
    EXPECT_EQ(raw[0], raw[4]);
}

TEST(ProtocolSerializer, ReadsWhatItWritesWithEveryCompression) {
    for (auto algorithm : {CompressionAlgorithm::None, CompressionAlgorithm::LZ4, CompressionAlgorithm::GZip, CompressionAlgorithm::Deflate,
                           CompressionAlgorithm::Brotli}) {
        ProtocolSerializerOptions options;
        options.CompressionAlgorithm = algorithm;
        options.SerializeSecret = "pass";
        ProtocolSerializer serializer(options);
        Bytes package = serializer.SerializePrefixLength(LongMessage());
        EXPECT_EQ(package.Count() < 1000, algorithm != CompressionAlgorithm::None);
        EXPECT_EQ(serializer.DeserializePrefixLength(package).As<C2M_Say>()->Words.Length(), 5000u);
        if (algorithm == CompressionAlgorithm::None) continue;
        package[package.Count() / 2] ^= 1;
        EXPECT_THROW(serializer.DeserializePrefixLength(package), Error) << static_cast<int>(algorithm);
    }
    ProtocolSerializerOptions options;
    options.CompressionAlgorithm = CompressionAlgorithm(5);
    EXPECT_THROW(ProtocolSerializer {options}, ArgumentOutOfRange);
}

TEST(ProtocolSerializer, RefusesBrokenPackages) {
    auto serializer = MakeSerializer();
    Bytes good = serializer->SerializePrefixLength(LongMessage());
    for (uint32_t size = 0; size < good.Count(); ++size) {
        EXPECT_THROW(serializer->DeserializePrefixLength(Bytes(good.begin(), good.begin() + size)), ArgumentError) << size;
    }
    EXPECT_THROW(serializer->DeserializePrefixLength(Wrap(0, 0, {})), EndOfData);
    EXPECT_THROW(serializer->DeserializePrefixLength(Wrap(0xFFFFFFFF, 4, {1, 2, 3, 4})), FormatError);
    EXPECT_THROW(serializer->DeserializePrefixLength(Wrap(1000, 4, {1, 2, 3, 4})), FormatError);
    EXPECT_THROW(serializer->DeserializePrefixLength(Wrap(5, 5, {1, 2, 3, 4})), ArgumentError);

    Bytes stranger = serializer->Serializer().Serialize(New<Stranger>());
    EXPECT_FALSE(serializer->DeserializePrefixLength(Wrap(stranger.Count(), stranger.Count(), stranger)));

    // A length of 8 bytes can be negative; only too few bytes are refused.
    Bytes package = MakeSerializer(8)->SerializePrefixLength(LongMessage());
    package[7] = 0x80;
    EXPECT_TRUE(MakeSerializer(8)->DeserializePrefixLength(package));
}

TEST(ProtocolSerializer, KeepsToItsLimits) {
    ProtocolSerializerOptions options;
    EXPECT_EQ(options.MaxPayloadByteCount, 65535);
    options.SetLenghtByteCount(3);
    EXPECT_EQ(options.MaxPayloadByteCount, 16777215);
    options.SetLenghtByteCount(8);
    EXPECT_EQ(options.MaxPayloadByteCount, std::numeric_limits<int64_t>::max());
    EXPECT_THROW(options.SetLenghtByteCount(0), ArgumentError);
    EXPECT_THROW(options.SetLenghtByteCount(9), ArgumentError);
    options.MaxPayloadByteCount = 30;
    EXPECT_THROW(ProtocolSerializer(options).SerializePrefixLength(LongMessage()), ArgumentError);
}

TEST(ProtocolSerializer, HashesTheMessagesAlone) {
    using Serialization::Reflections::HashTypeCode;
    EXPECT_EQ(MakeSerializer()->ProtocolHash(), HashTypeCode(TypeOf<C2M_Say>()) + HashTypeCode(TypeOf<C2M_SayLoud>()));
}

TEST(ProtocolBase, ShowsNoSecrets) {
    Text text = ToString(New<C2M_Say>({.Words = "hello", .Token = "key"}));
    EXPECT_TRUE(text.StartsWith(R"("Test.C2M_Say":"{"$Type":"Test.C2M_Say","Words":)"));
    EXPECT_TRUE(text.Contains("hello"));
    EXPECT_TRUE(text.Contains("***"));
    EXPECT_FALSE(text.Contains("key"));
}

TEST(ProtocolRouter, GivesMessagesToTheHandlerOfTheirOwnType) {
    struct Ears : Owner {
        Text Heard;
        void Hear(const Ref<C2M_Say>& say) { Heard = say->Words; }
    } ears, others;
    ProtocolRouter router;
    router.Register<C2M_Say>({&ears, &Ears::Hear});
    EXPECT_THROW(router.Register<C2M_Say>({&others, &Ears::Hear}), ArgumentError);
    EXPECT_TRUE(router.Dispatch(New<C2M_Say>({.Words = "hello"})));
    EXPECT_EQ(ears.Heard, "hello");
    EXPECT_FALSE(router.Dispatch(New<C2M_SayLoud>()));

    router.UnregisterTarget(others);
    EXPECT_TRUE(router.Dispatch(New<C2M_Say>()));
    router.UnregisterTarget(ears);
    EXPECT_FALSE(router.Dispatch(New<C2M_Say>()));
}

}  // namespace
}  // namespace NX::Network::Tests
