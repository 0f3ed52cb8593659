#include "libs/utilities/Values.h"

#include <gtest/gtest.h>

namespace {

using namespace NX;

enum class Colour : uint8_t { Red = 1, Green = 2, Both = 3, Blue = 4 };
ENUM(Colour)
FLAG_NAMES("Test.Colour", Colour, As("rot", Red), Green, Both, Blue)

struct Animal {
    Text Name;
    int Legs = 4;
    RECORD(Animal)
};
struct Dog : Animal {
    Array<Ref<Animal>> Friends;
    std::optional<Guid> Chip;
    int Flag_ = 0;
    RECORD(Dog, Animal)
};
RECORD_FIELDS("Test.Animal", Animal, Name, Legs)
RECORD_FIELDS("Test.Dog", Dog, Friends, Chip, Named("_Flag", Flag_))

TEST(Types, RecordsKnowTheirFieldsAndTheirBase) {
    const TypeInfo& dog = TypeOf<Dog>();
    EXPECT_EQ(dog.Fields.size(), 3u);
    EXPECT_EQ(dog.FindField("_Flag")->Offset, offsetof(Dog, Flag_));
    EXPECT_EQ(dog.FindField("Legs")->Offset, offsetof(Animal, Legs));
    EXPECT_EQ(dog.FindField("Tail"), nullptr);
    EXPECT_TRUE(dog.IsA(TypeOf<Animal>()));
    EXPECT_FALSE(TypeOf<Animal>().IsA(dog));
}

TEST(Types, ReferencesKeepTheRecordsOwnType) {
    Ref<Animal> animal = New<Dog>();
    EXPECT_EQ(&animal.Type(), &TypeOf<Dog>());
    EXPECT_TRUE(animal.As<Dog>());
    EXPECT_FALSE(New<Animal>().As<Dog>());
    EXPECT_EQ(AnyRef::Make(TypeOf<Dog>()).Type().Name, "Test.Dog");
    EXPECT_THROW(Ref<Dog>()->Chip.reset(), NullReference);
}

TEST(Types, MembersOfEnumerationsHaveNames) {
    EXPECT_EQ(NameOf(Colour::Blue), "Blue");
    EXPECT_EQ(NameOf(Colour(5)), "Red, Blue");
    EXPECT_EQ(NameOf(Colour(7)), "Both, Blue");
    EXPECT_EQ(NameOf(Colour(8)), "8");
    Colour colour {};
    EXPECT_TRUE(TryParse("Green", colour));
    EXPECT_EQ(colour, Colour::Green);
    EXPECT_FALSE(TryParse("green", colour));
}

TEST(Types, NumbersAreReadWholeOrNotAtAll) {
    int number = 7;
    EXPECT_FALSE(TryParse("12x", number));
    EXPECT_EQ(number, 7);
    EXPECT_TRUE(TryParse(" 12 ", number));
    EXPECT_EQ(number, 12);
}

}  // namespace
