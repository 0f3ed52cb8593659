#include "engine/assets/AssetKind.h"
#include "engine/render/Material.h"
#include "engine/render/Sprite.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

Picture Checkers(int width, int height) {
    Picture picture(width, height);
    for (int i = 0; i < width * height; ++i) picture.Pixels()[size_t(i)] = i % 2 ? 0xFF102030 : 0x80402000;
    return picture;
}

TEST(Picture, SurvivesAPngFile) {
    Picture picture = Checkers(5, 3), read = Picture::Read(picture.ToPng());
    ASSERT_EQ(read.Area(), picture.Area());
    EXPECT_TRUE(std::ranges::equal(read.Pixels(), picture.Pixels()));
}

TEST(Picture, DamagedFilesGiveNone) {
    Bytes file = Checkers(40, 40).ToPng();
    EXPECT_FALSE(Picture::Read({}));
    EXPECT_FALSE(Picture::Read(Bytes {'t', 'e', 'x', 't'}));
    for (uint32_t size : {8u, 20u, 60u, file.Count() - 13}) EXPECT_FALSE(Picture::Read({file.begin(), size})) << size;
    constexpr uint8_t jpeg[] {0xFF, 0xD8, 0xFF, 0xE0, 0, 16, 'J', 'F', 'I', 'F'};
    EXPECT_FALSE(Picture::Read(jpeg));
}

TEST(Picture, KnowsItsContent) {
    Picture picture(2, 2), copy = picture;
    uint64_t content = picture.Content();
    EXPECT_FALSE(picture.IsOpaque());
    std::ranges::fill(copy.Pixels(), 0xFFFFFFFF);
    copy.Changed();
    EXPECT_NE(picture.Content(), content);
    EXPECT_TRUE(picture.IsOpaque());
    EXPECT_EQ(picture.Half().Pixels()[0], 0xFFFFFFFF);
}

}  // namespace
}  // namespace engine
