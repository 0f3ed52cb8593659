#include "libs/serialization/ObjectSerializer.h"
#include "libs/serialization/Reflections.h"
#include "libs/utilities/Format.h"
#include "libs/utilities/Values.h"

#include <gtest/gtest.h>
#include <thread>

namespace {

using namespace NX;
using namespace NX::Serialization;

enum class DialogType { None, Tower };
ENUM(DialogType)
ENUM_NAMES("GameCore.ProtocolHandler.ActivityDialogRecordData+ActivityDialogType", DialogType, None, Tower)

enum class Small : uint8_t { Off, On };
ENUM(Small)
ENUM_NAMES("Test.Small", Small, Off, On)

struct RecordAdd {
    ::DialogType DialogType {};
    uint32_t SettingId = 0;
    RECORD(RecordAdd)
};
RECORD_FIELDS("GameCore.ProtocolHandler.C2M_ActivityDialogRecordAdd", RecordAdd, DialogType, SettingId)

struct Point {
    int X = 0, Y = 0;
    RECORD(Point)
};
RECORD_FIELDS("Test.Point", Point, X, Y)

struct Animal {
    Text Name = "";
    int64_t Age = 0;
    Array<Ref<Animal>> Friends {};
    RECORD(Animal)
};
RECORD_FIELDS("Test.Animal", Animal, Name, Age, Friends)

struct Dog : Animal {
    bool Barks = true;
    Small Size {};
    std::optional<Guid> Chip {};
    Point Home {};
    Array<Small> Moods {};
    Array<Array<int32_t>> Walks {};
    Array<Decimal> Weights {};
    DateTime Born {};
    Ref<Animal> Mother {};
    float Speed = 0;
    char16_t Letter = u'x';
    int Secret = 7;  // not described
    RECORD(Dog, Animal)
};
RECORD_FIELDS("Test.Dog", Dog, Barks, Size, Chip, Home, Moods, Walks, Weights, Born, Mother, Speed, Letter)

const ObjectSerializer& Serializer() {
    static const ObjectSerializer serializer;
    return serializer;
}

std::string Hex(std::span<const uint8_t> bytes) {
    std::string text;
    for (uint8_t byte : bytes) {
        text += "0123456789ABCDEF"[byte >> 4];
        text += "0123456789ABCDEF"[byte & 15];
    }
    return text;
}

/// The bytes of a value without its type code.
template <class T>
std::string Body(const T& value, const ObjectSerializer& serializer = Serializer()) {
    return Hex(serializer.Serialize(value)).substr(8);
}

Ref<Dog> MakeDog() {
    Ref<Dog> dog = New<Dog>();
    dog->Name = "Rex ✓";
    dog->Age = -5;
    dog->Friends = {New<Animal>({.Name = "Tom"}), nullptr, New<Dog>()};
    dog->Barks = false;
    dog->Size = Small::On;
    dog->Chip = Guid {{1, 2, 3}};
    dog->Home = {3, 4};
    dog->Moods = {Small::Off, Small::On};
    dog->Walks = {{1, 2}, {}, nullptr};
    dog->Weights = {Decimal::FromParts(125, 0, 0, true, 1)};
    dog->Born = DateTime(630822816000000000, DateTimeKind::Utc);
    dog->Mother = New<Dog>();
    dog->Speed = 1.5f;
    dog->Letter = u'犬';
    return dog;
}

TEST(TypeCodes, FollowNamesAndFields) {
    EXPECT_EQ(Reflections::HashTypeCode(TypeOf<int32_t>()), 0x4441CDFCu);
    EXPECT_EQ(Reflections::HashTypeCode(TypeOf<Array<int32_t>>()), 0x4441CDFDu);
    EXPECT_EQ(Reflections::HashTypeCode(TypeOf<uint32_t>()), 0x22F20A7Cu);
    EXPECT_EQ(Reflections::HashTypeCode(TypeOf<Text>()), 0x2DD45A30u);
    EXPECT_EQ(Reflections::HashTypeCode(TypeOf<std::optional<Guid>>()), 0xDD637680u);
    EXPECT_EQ(Reflections::HashTypeCode(TypeOf<DateTime>()), 0x27400F40u);
    EXPECT_EQ(Reflections::HashTypeCode(TypeOf<DialogType>()), 0x2D7E5CACu);
    EXPECT_EQ(Reflections::HashTypeCode(TypeOf<Ref<RecordAdd>>()), 0xD4CA1098u);
    EXPECT_THROW(Reflections::HashTypeCode(TypeOf<Array<Array<Array<Array<int>>>>>()), NotSupported);
}

TEST(ObjectSerializer, WritesARecordAsItsPeersDo) {
    auto record = New<RecordAdd>({DialogType::Tower, 1001});
    Bytes bytes = Serializer().Serialize(record);
    EXPECT_EQ(Hex(bytes), "9810CAD400AC5C7E2D010000007C0AF222E9030000");
    auto copy = Ref<RecordAdd>::From(Serializer().Deserialize(bytes));
    EXPECT_EQ(copy->DialogType, DialogType::Tower);
    EXPECT_EQ(copy->SettingId, 1001u);
    EXPECT_EQ(Reflections::DumpObject(record),
              R"({"$Type":"GameCore.ProtocolHandler.C2M_ActivityDialogRecordAdd",)"
              R"("DialogType":{"$Type":"GameCore.ProtocolHandler.ActivityDialogRecordData+ActivityDialogType",)"
              R"("value__":{"$Type":"System.Int32","$Value":1}},"SettingId":{"$Type":"System.UInt32","$Value":1001}})");
}

TEST(ObjectSerializer, WritesEveryKindOfValue) {
    EXPECT_EQ(Body(Text("")), "0000");
    EXPECT_EQ(Body(Text(std::string(200, 'a'))).substr(0, 8), "00C80161");
    EXPECT_EQ(Body(Small::On), "01");
    EXPECT_EQ(Body(u'é'), "C3A9");
    EXPECT_EQ(Body(true), "01");
    EXPECT_EQ(Body(Decimal::FromParts(15, 1, 0, true, 1)), "0F000000010000000000000000000180");
    EXPECT_EQ(Body(Array<int32_t>(0u)), "00000000");
    EXPECT_EQ(Body(Array<int16_t> {1, -1}), "020000000100FFFF");
    EXPECT_EQ(Body(Array<Text> {"a", nullptr}), "02000000305AD42D000161FFFFFFFF");
    EXPECT_EQ(Body(Array<Array<int32_t>> {{5}}), "01000000FDCD41440100000005000000");
    EXPECT_EQ(Body(TimeSpan {2}), "0200000000000000");
    EXPECT_EQ(Body(DateTimeOffset {16, {-1}}), "1000000000000000FFFFFFFFFFFFFFFF");
    EXPECT_THROW(Serializer().Serialize(char16_t {0xD800}), ArgumentError);
    EXPECT_THROW(Serializer().Serialize(Ref<Dog>()), ArgumentNull);
}

TEST(ObjectSerializer, ReadsArraysByTheirCodeAlone) {
    const Ref<Animal> dog = New<Dog>(), cat = New<Animal>({.Name = "cat"});
    const Bytes arrays[] {Serializer().Serialize(Array<Text> {"a", nullptr}),
                          Serializer().Serialize(Array<Guid> {Guid::NewGuid()}),
                          Serializer().Serialize(Array<DateTimeOffset> {{630822816000000000, TimeSpan::Hours(8)}}),
                          Serializer().Serialize(Array<Array<int32_t>> {{5, 6}, {7}}),
                          Serializer().Serialize(Array<Small> {Small::On, Small::Off}),
                          Serializer().Serialize(Array<Ref<Animal>> {dog, {}, cat}),
                          Serializer().Serialize(Array<Array<Array<Point>>> {Array<Array<Point>> {Array<Point> {Point {1, 2}}}})};
    for (const Bytes& bytes : arrays) EXPECT_EQ(Serializer().Serialize(Serializer().Deserialize(bytes)), bytes);
}

TEST(ObjectSerializer, KeepsEverythingOfARecord) {
    Ref<Dog> dog = MakeDog();
    dog->Secret = 1;
    Bytes bytes = Serializer().Serialize<Ref<Animal>>(dog);
    auto copy = Serializer().Deserialize<Ref<Animal>>(bytes).As<Dog>();
    ASSERT_TRUE(copy);
    EXPECT_EQ(Serializer().Serialize(copy), bytes);
    EXPECT_EQ(copy->Name, "Rex ✓");
    EXPECT_TRUE(copy->Friends[2].As<Dog>());
    EXPECT_TRUE(copy->Friends[2]->Friends.IsNull());
    EXPECT_EQ(copy->Home.Y, 4);
    EXPECT_TRUE(copy->Walks[2].IsNull());
    EXPECT_EQ(copy->Secret, 7);
}

TEST(ObjectSerializer, StoresDatesByItsOptions) {
    auto with = [](LocalDateTimeTransform transform) { return ObjectSerializer({.LocalDateTimeTransform = transform}); };
    const DateTime utc(16, DateTimeKind::Utc);
    const DateTime local(630822816000000000, DateTimeKind::Local);
    EXPECT_EQ(Body(utc), "011000000000000040");
    EXPECT_THROW(Serializer().Serialize(local), InvalidOperation);
    EXPECT_EQ(Body(utc, with(LocalDateTimeTransform::KindAndTicks)), "011000000000000000");
    EXPECT_THROW(with(LocalDateTimeTransform(4)).Serialize(utc), InvalidOperation);
    for (auto transform :
         {LocalDateTimeTransform::Transform, LocalDateTimeTransform::DontTransform, LocalDateTimeTransform::KindAndTicks}) {
        ObjectSerializer serializer = with(transform);
        Bytes bytes = serializer.Serialize(local);
        EXPECT_EQ(bytes[4], 2);
        auto copy = serializer.Deserialize<DateTime>(bytes);
        EXPECT_EQ(copy, local);
        EXPECT_EQ(copy.Kind, DateTimeKind::Local);
        EXPECT_THROW(Serializer().Deserialize<DateTime>(bytes), InvalidOperation);
    }
}

TEST(ObjectSerializer, ReadsRowsInPlaceAndBorrowsTheirTexts) {
    Bytes bytes = Serializer().Serialize(Array<Animal> {{.Name = "a"}, {.Name = "b", .Age = 2}});
    Reader reader(bytes, 4, true);
    Array<Animal> rows;
    Serializer().Resolver().ResolveFormatter(TypeOf<Array<Animal>>()).Deserialize(reader, &rows);
    ASSERT_EQ(rows.Count(), 2u);
    EXPECT_EQ(rows[1].Age, 2);
    EXPECT_GT(rows[1].Name.View().data(), reinterpret_cast<const char*>(bytes.begin()));
    EXPECT_LT(rows[1].Name.View().data(), reinterpret_cast<const char*>(bytes.end()));
    EXPECT_EQ(reader.Left(), 0u);
}

TEST(ObjectSerializer, RefusesBytesThatHoldNoValue) {
    Bytes good = Serializer().Serialize(MakeDog());
    for (uint32_t size = 0; size < good.Count(); ++size) {
        Bytes cut(good.begin(), good.begin() + size);
        EXPECT_THROW(Serializer().Deserialize(cut), EndOfData) << size;
    }
    EXPECT_THROW(Serializer().Deserialize(Bytes()), ArgumentNull);
    EXPECT_THROW(Serializer().Deserialize<int64_t>(Serializer().Serialize(1)), TypeMismatch);
    EXPECT_THROW(Serializer().Deserialize<Ref<Dog>>(Serializer().Serialize(New<Animal>())), TypeMismatch);
    EXPECT_THROW(Serializer().Deserialize(Bytes {1, 2, 3, 4, 0}), NotSupportedSerializeTypeCodeException);
    EXPECT_THROW(Serializer().Deserialize<Ref<Dog>>(Bytes {255, 255, 255, 255}), NotSupportedSerializeTypeCodeException);

    Bytes huge = Serializer().Serialize(Array<int64_t> {1});
    huge[7] = 0x7F;
    EXPECT_THROW(Serializer().Deserialize(huge), EndOfData);
}

TEST(ObjectSerializer, RefusesValuesThatNestTooDeeply) {
    Ref<Animal> animal = New<Animal>();
    for (int i = 0; i < 49; ++i) animal = New<Animal>({.Friends = {animal}});
    Bytes deepest = Serializer().Serialize(animal);
    EXPECT_TRUE(Serializer().Deserialize(deepest));

    // One more level around the deepest value that is allowed.
    Bytes outside = Serializer().Serialize(New<Animal>({.Friends = {New<Animal>()}}));
    Bytes inside = Serializer().Serialize(New<Animal>());
    Bytes deeper(outside.begin(), outside.end() - inside.Count());
    deeper.AddRange(deepest);
    EXPECT_THROW(Serializer().Deserialize(deeper), FormatError);

    animal->Friends = {animal};
    EXPECT_THROW(Serializer().Serialize(animal), FormatError);
    EXPECT_FALSE(Reflections::DumpObject(animal).IsEmpty());
    animal->Friends = nullptr;
}

TEST(DefaultTypeResolver, KnowsBuiltInTypesFromTheStart) {
    DefaultTypeResolver resolver({.IgnoreNamespace = {"GameCore.Protocol"}});
    Text lines = resolver.DumpCachedFormatter();
    EXPECT_EQ(std::ranges::count(lines.View(), '\n'), 32);
    EXPECT_TRUE(lines.Contains("0x4441CDFD: System.Int32[]"));
    EXPECT_TRUE(resolver.ResolveFormatter(0x53FA6214));
    EXPECT_TRUE(resolver.ResolveFormatter(Reflections::HashTypeCode(TypeOf<Dog>())));
    EXPECT_FALSE(resolver.ResolveFormatter(Reflections::HashTypeCode(TypeOf<RecordAdd>())));
}

TEST(DefaultTypeResolver, ServesManyThreads) {
    const ObjectSerializer serializer;
    const Bytes expected = Serializer().Serialize(MakeDog());
    std::vector<std::thread> threads;
    std::atomic<int> right = 0;
    for (int i = 0; i < 4; ++i) {
        threads.emplace_back([&] { right += serializer.Serialize(serializer.Deserialize(expected)) == expected; });
    }
    for (std::thread& thread : threads) thread.join();
    EXPECT_EQ(right, 4);
}

}  // namespace
