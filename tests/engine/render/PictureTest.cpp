#include "engine/assets/Archive.h"
#include "engine/assets/FileSource.h"
#include "engine/render/Material.h"
#include "engine/render/Pen.h"
#include "engine/render/Sprite.h"
#include "engine/testing/TestEngine.h"
#include "tests/engine/ParseAsset.h"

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

TEST(Picture, KnowsWhenItsPixelsHaveChanged) {
    Picture picture(2, 2), copy = picture;
    uint64_t content = picture.Content();
    EXPECT_FALSE(picture.IsOpaque());
    std::ranges::fill(copy.Pixels(), 0xFFFFFFFF);
    copy.Changed();
    EXPECT_NE(picture.Content(), content);
    EXPECT_TRUE(picture.IsOpaque());
    EXPECT_EQ(picture.Half().Pixels()[0], 0xFFFFFFFF);
}

Asset<SpriteAtlas> LoadAtlas(TestEngine& engine, std::string_view text) {
    Array<ArchiveEntry> files {{"Assets/Icons/a.spriteatlas", Bytes(text.begin(), text.end())},
                               {"Assets/Icons/page.png", Checkers(40, 30).ToPng()}};
    Archive archive = Archive::Open(WriteArchive(files));
    auto load = archive.LoadAsync<SpriteAtlas>("Assets/Icons/a");
    while (!load.IsDone()) engine.Step();
    return load.GetAsset();
}

TEST(SpriteAtlas, ReadsPicturesPagesAndBlanks) {
    TestEngine engine;
    Asset<SpriteAtlas> atlas = LoadAtlas(engine, R"(<atlas>
        <sprite name="whole" file="page.png" border="1 2 3 4"/> <sprite name="part" page="page.png" rect="10 20 5 6"/>
        <blank name="屬性_火" size="40 20"/>
    </atlas>)");
    ASSERT_EQ(atlas->All().Count(), 3u);
    EXPECT_EQ(atlas->Find("whole")->Size(), (Vector2 {40, 30}));
    EXPECT_EQ(atlas->Find("whole")->Border.Top, 4);
    EXPECT_EQ(atlas->Find("part")->Size(), (Vector2 {5, 6}));
    EXPECT_EQ(atlas->Find("part")->Page.RowAt(0)[0], atlas->Find("whole")->Page.RowAt(20)[10]);
    EXPECT_TRUE(atlas->Find("屬性_火")->Page.IsOpaque());
    EXPECT_FALSE(atlas->Find("Part") || atlas->Find(""));
}

TEST(Sprite, KeepsOnlyTheVisiblePartAndLooksTheSame) {
    TestEngine engine;
    Picture picture(96, 64);
    for (int y = 21; y < 35; ++y) std::fill_n(picture.RowAt(y) + 50, 17, 0xFF204060 + uint32_t(y));
    const Archive archive = Archive::Open(WriteArchive({{"Assets/dot.png", picture.ToPng()}}));
    const Asset<Sprite> loaded = FindAsset<Sprite>("Assets/dot.png");
    const Sprite whole(picture);
    EXPECT_EQ(loaded->Size(), whole.Size());
    EXPECT_LT(loaded->Page.Pixels().size(), picture.Pixels().size() / 6);

    const std::function<void(Pen&, const Sprite&)> ways[] {
        [](Pen& pen, const Sprite& sprite) { pen.Put(sprite, {3, 5, 96, 64}); },
        [](Pen& pen, const Sprite& sprite) { pen.Put(sprite, {0, 0, 192, 128}); },
        [](Pen& pen, const Sprite& sprite) { pen.Put(sprite, {0, 0, 24, 16}); },
        [](Pen& pen, const Sprite& sprite) { pen.Put(sprite, {0, 0, 96, 64}, Color::White, {.Kind = FillKind::Left, .Amount = 0.625f}); },
        [](Pen& pen, const Sprite& sprite) { pen.Stretch(&sprite, {{0, 0}, {0, 128}, {192, 128}, {192, 0}}); },
    };
    for (const auto& draw : ways) {
        auto paint = [&](const Sprite& sprite) {
            Drawing drawing(192, 128);
            Pen pen(drawing, {{1, 0}, {0, -1}, {0, 128}}, drawing.Area(), {});
            draw(pen, sprite);
            Picture screen(192, 128);
            drawing.Paint(screen, screen.Area());
            return screen;
        };
        const Picture seen = paint(*loaded), expected = paint(whole);
        EXPECT_TRUE(std::ranges::equal(seen.Pixels(), expected.Pixels())) << &draw - ways;
    }
}

TEST(SpriteAtlas, BrokenFilesGiveNone) {
    for (const char* text : {"<atlas>", "<atlas><sprite name='a' file='none.png'/></atlas>", "<atlas><picture name='a'/></atlas>",
                             "<atlas><sprite name='a' page='page.png' rect='10 20 5 60'/></atlas>",
                             "<atlas><sprite name='a' page='page.png' rect='10 20 2147483647 6'/></atlas>"}) {
        TestEngine engine;
        EXPECT_FALSE(LoadAtlas(engine, text)) << text;
    }
}

TEST(Material, ReadsItsFile) {
    auto material = ParseAsset<Material>("<material shader='NX/NpcFlash' _Color='#FF000080' _Outline='0.6'/>");
    EXPECT_EQ(material->ShaderName(), "NX/NpcFlash");
    EXPECT_FLOAT_EQ(material->GetFloat("_Outline"), 0.6f);
    EXPECT_EQ(material->Apply({}).Flash.R, 1);
    EXPECT_THROW(ParseAsset<Material>("<material shader='a' _Color='red'/>"), FormatError);
}

}  // namespace
}  // namespace engine
