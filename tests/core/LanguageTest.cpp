#include "core/language/LanguageController.h"
#include "core/language/SpriteTextSet.h"
#include "engine/ui/Image.h"
#include "settings/EnvironmentVariableSetting.h"
#include "tests/driver/BareClient.h"
#include "tests/rules/Tables.h"

using namespace game;

namespace {

class LanguageTest : public BareClient {
protected:
    LanguageController& Language = Service<LanguageController>();
    Array<float> Progress;

    LanguageTest() {
        WriteFile(Folder.Path + "/GUIPic/PictureText/PictureTextAtlas.spriteatlas",
                  AsBytes(R"(<atlas><blank name="start" size="8 8"/></atlas>)"));
        AssetLoader::Mount(Archive::OpenFolder(Folder.Path, "Assets/Bundles/"));
        SetRows(R"({"Options": [{"Key": "tw", "Font1": "a.font", "Font2": "b.font"}, {"Key": "en", "Font1": "b.font"}]})",
                R"({"Pathes": ["Assets/Bundles/Words/", "Assets/Bundles/"]})");
        LanguageController::InitLanguage();
    }
    void SetRows(const Text& options, const Text& paths) {
        game::Fill(Service<GameSettingContext>().EnvironmentVariable,
                   {{EnvironmentVariableDefine::LanguageOption, options}, {EnvironmentVariableDefine::LanguageSetForBundlePathes, paths}});
    }
    void Load() {
        Progress.Clear();
        Await(Language.LoadLanguageUse({&Language, [this](float progress) { Progress.Add(progress); }}));
    }
};

}  // namespace

TEST_F(LanguageTest, OnlyALanguageOfTheTablesCanBeChosen) {
    EXPECT_EQ(LanguageController::LanguageKey(), "tw");
    EXPECT_FALSE(Language.SetLanguageKey("fr"));
    EXPECT_TRUE(Language.SetLanguageKey("en"));
    LanguageController::InitLanguage();
    EXPECT_EQ(LanguageController::LanguageKey(), "en");

    Language.Initialize();
    EXPECT_EQ(Language.BundlePathCheck("Assets/Bundles/Words/a"), "Assets/Bundles/Words/en/a");
    EXPECT_EQ(Language.BundlePathCheck("Other/a"), "Other/a");

    SetRows("{", "");
    Language.Initialize();
    EXPECT_TRUE(Language.LanguageOptions().Options.IsEmpty());
    EXPECT_EQ(Language.BundlePathCheck("Assets/Bundles/Words/a"), "Assets/Bundles/Words/a");
}

TEST_F(LanguageTest, PicturesWithTextsAreReplaced) {
    Load();
    const Array<float> all {0, 0.25f, 0.5f, 1};
    EXPECT_EQ(Progress, all);
    for (const char* font : {"/Font/a.font", "/Font/b.font"}) WriteFile(Folder.Path + font, AsBytes("<font family=\"Sans\"/>"));
    AssetLoader::Mount(Archive::OpenFolder(Folder.Path, "Assets/Bundles/"));
    Load();  // the fonts were missing
    EXPECT_EQ(Progress, all);
    Load();
    EXPECT_EQ(Progress, (Array<float> {0, 1}));

    auto sprite = std::make_shared<Sprite>();
    sprite->Name = "start";
    Handle<SceneObject> object = World::Make("Picture", GData::MainCanvas);
    Handle<Image> image = object->Add<Image>();
    image->sprite = sprite;
    Handle<SpriteTextSet> set = object->Add<SpriteTextSet>();
    EXPECT_EQ(image->sprite, Language.GetLanguagePicTextSprite("start"));
    sprite->Name = "unknown";
    image->sprite = sprite;
    set->CheckDo();
    EXPECT_FALSE(image->sprite);
}
