#include "core/BuildSettings.h"
#include "core/ServerOption.h"
#include "engine/platform/Device.h"
#include "rules/heroes/HeroRows.h"
#include "state/managers/Character.h"
#include "tests/client/TestClient.h"
#include "tests/ui/draw/DrawSteps.h"
#include "tools/scenes/bundles/BundleTestControl.h"
#include "tools/scenes/draws/DrawCardSimulationCanvas.h"
#include "tools/scenes/skills/SkillNameShowCanvas.h"
#include "tools/scenes/stages/StageMapEditorCanvas.h"
#include "tools/scenes/story/DialogMonitor.h"
#include "ui/story/DialogScreen.h"

using namespace game;

// A story

class StoryScene : public TestClient {
protected:
    StoryScene() {
        DialogMonitor::Create();
        Type("_loadId", "65001");
        Press("_loadBtn");
    }
    /// By index: the frames are numbered 1 to 9, and then 20, 30, 40, 50 and 51.
    void PressFrame(int index) { Press(CellOf<DialogMonitor>("_frameRect", index)); }
    Handle<SceneObject> Parameter(size_t step, size_t number) {
        return World::FindAll<DialogMonitorShowList>()[step]->Object().AllBelow<ShowParameter>()[number]->Object().Find("_input");
    }
};

TEST_F(StoryScene, PlaysAndCopiesWhatTheWriterChanges) {
    PressFrame(3);
    EXPECT_TRUE(Sees("It was here a moment ago."));
    Type(Parameter(0, 4), "51");
    Click(World::FindFirst<DialogMonitorShowList>(), "_resetBtn");
    Type(Parameter(0, 4), "21");
    Click(World::FindFirst<DialogMonitorShowList>(), "_setBtn");
    PressFrame(3);
    EXPECT_TRUE(Sees("You have been walking in it since noon."));
    Press("_copyBtn");
    EXPECT_TRUE(Device::Clipboard().Contains("\n\n65001\t4\t插入物件\t插入對話\t\"\"\t\"玩家\"\t\"\"\t\"21\"\t"));
}

TEST_F(StoryScene, AddsAndTakesAwayFramesAndSteps) {
    const auto steps = [] { return World::FindAll<DialogMonitorShowList>().Count(); };
    PressFrame(8);  // 9, the last before a gap
    Press("_appendShowBtn");
    const uint32_t before = steps();
    Click(World::FindFirst<DialogMonitorShowList>(), "_insertBtn");
    EXPECT_EQ(steps(), before + 1);
    Click(World::FindFirst<DialogMonitorShowList>(), "_deleteBtn");
    EXPECT_EQ(steps(), before);
    PressFrame(9);
    Press("_insertFrameBtn");  // 19, before 20
    Press("_appendFrameBtn");  // 52, behind all
    Press("_copyBtn");
    for (const char* line : {"\n65001\t19\t", "\n65001\t20\t", "\n65001\t52\t"}) EXPECT_TRUE(Device::Clipboard().Contains(line)) << line;
    Press("_deleteFrameBtn");
    EXPECT_EQ(steps(), 0u);
    Press("_appendShowBtn");  // of a frame that has gone
    Press("_copyBtn");
    EXPECT_FALSE(Device::Clipboard().Contains("\n65001\t20\t"));

    Press("_showAllBtn");
    EXPECT_FALSE(CanPress("_copyBtn"));
    Press("_showAllBtn");
    EXPECT_TRUE(CanPress("_copyBtn"));
}

TEST_F(StoryScene, GoesOnByItselfUntilTheReaderHasToChoose) {
    PressFrame(6);
    Press("_autoBtn");
    Pass(6);
    EXPECT_TRUE(Sees("what has the rain left you?"));
    Press("A tune. I keep humming it.");
    EXPECT_TRUE(Sees("Hold on to it."));
}

TEST_F(StoryScene, ReplaysTheWayToAFrame) {
    PressFrame(7);
    EXPECT_FALSE(World::FindNamed("Snapshot"));
    Press("_skipBtn");
    PressFrame(9);  // 20, to which a choice leads
    EXPECT_TRUE(Sees("Hold on to it."));
    EXPECT_TRUE(Sees("Tilia"));
    const auto music = Service<AudioManager>().BgmPlayer()->RecordInfo().Clip;
    EXPECT_EQ(music ? music->Name : "", "story");
}

TEST_F(StoryScene, KeepsTheScriptWhenThereIsNoOther) {
    Type("_loadId", "77");
    Press("_loadBtn");
    Press("Cancel");  // another try
    PressFrame(3);
    EXPECT_TRUE(Sees("It was here a moment ago."));
}

TEST_F(StoryScene, PlaysTheGamesOwnFileAndComesBack) {
    Service<Character>().UpdateData(New<AccountData>());  // as in the scene itself, where nobody logs in
    Press("_playBtn");
    EXPECT_FALSE(CanPress("_copyBtn"));
    PassUntil([] { return bool(World::FindFirst<DialogScreen>()); }, 10);
    EXPECT_EQ(World::FindFirst<DialogScreen>()->DialogInfo->PlayerName, "[USER]");
    Press("_skipBtn");
    Pass(2);
    EXPECT_TRUE(CanPress("_copyBtn"));
}

// Skills

TEST_F(TestClient, SkillSceneSaysWhatASkillDoes) {
    SkillNameShowCanvas::Create();
    for (const auto& [id, words] : {std::pair {"sword", "輸入錯誤"}, {"0", "無技能資料"}}) {
        Type("_idInput", id);
        Press("_playBtn");
        EXPECT_EQ(TextOf<AlertWnd>("_commentText"), words);
        Click<AlertWnd>("_sureBtn");
    }
    Type("_idInput", "1000101");
    Press("_playBtn");
    EXPECT_EQ(TextOf<SkillNameShowCanvas>("_showText"), "On one enemy: Deals 100% of ATK as damage");
    Press("_reflashXmlBtn");
    Pass(2);
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), "刷新成功");
}

// Draws

class DrawScene : public TestClient {
protected:
    DrawScene() { Open(); }
    void Open() {
        DrawCardSimulationCanvas::Create();
        Pass(6);
    }
    Handle<ShowHeroToDrawObj> Hero(size_t index) { return World::FindAll<ShowHeroToDrawObj>()[index]; }
    Text Numbers() {
        Text numbers = "";
        for (const auto& hero : World::FindAll<ShowHeroToDrawObj>()) {
            const Text number = hero->Object().Find("TextNum")->Get<Label>()->text;
            numbers += number.IsEmpty() ? Text("-") : number;
        }
        return numbers;
    }
};

TEST_F(DrawScene, NumbersTheHeroesAndRemembersThem) {
    for (size_t hero : {2, 0, 4}) Hero(hero)->SetSelect(true);
    EXPECT_TRUE(Numbers().StartsWith("2-1-3-"));
    Hero(0)->SetSelect(false);
    Hero(4)->SetNew(true);
    EXPECT_TRUE(Numbers().StartsWith("--1-2-"));

    Press("_reflashXmlBtn");
    Pass(6);
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), "刷新成功");
    Click<AlertWnd>("_sureBtn");
    EXPECT_TRUE(Numbers().StartsWith("--1-2-"));
    Press("_closeBtn");
    Open();
    EXPECT_TRUE(Numbers().StartsWith("--1-2-"));
    EXPECT_TRUE(Hero(4)->IsNew());

    for (size_t hero = 0; hero < 11; ++hero) Hero(hero)->SetSelect(true);
    EXPECT_FALSE(Hero(10)->IsSelect());
}

TEST_F(DrawScene, ShowsTheDrawAndItsResults) {
    Press("_playBtn");  // nobody is selected
    Hero(1)->SetSelect(true);
    Press("_playBtn");
    EXPECT_FALSE(CanPress("_reflashXmlBtn"));
    PassDraw(*this);
    EXPECT_TRUE(CanPress("_reflashXmlBtn"));
}

// The map

TEST_F(TestClient, MapSceneCopiesWhereThingsWereDragged) {
    StageMapEditorCanvas::Create();
    Type("_groupIdInput", "1");
    Press("_sureBtn");
    Drag(World::FindAll<StageMapPoint>()[1]->Object().Find("_btn"), {12.7f, -3.4f});
    EXPECT_TRUE(Sees("-387,66"));
    Press("_copyBtn");
    const Array<Text> lines = Device::Clipboard().Split("\n");
    EXPECT_EQ(lines.Count(), 9u);
    EXPECT_EQ(lines[0], "大地圖 1680 0");
    EXPECT_EQ(lines[2], "10102 -387 66");

    Drag("_dragEvent", {-20.5f, 10});
    Press("_gameModeToggle");
    Drag("_dragEvent", {30, 30});
    Press("_copyBtn");
    EXPECT_TRUE(Device::Clipboard().StartsWith("大地圖 1659 10\n"));

    Type("_groupIdInput", "4711");
    Press("_sureBtn");
    EXPECT_EQ(TakeErrors(), (Array<Text> {"No areaXml 4711"}));
    EXPECT_TRUE(Sees("-387,66"));
}

// Archives

TEST_F(TestClient, ArchiveSceneTakesAnyAddress) {
    BundleTestControl::Create();
    Settle();
    EXPECT_EQ(ServerOption::Instance->AssetBundleUrl, BuildSettings::Get().TestServerUrl);
    Type("_url", "http://localhost/{0}/{1}{");
    EXPECT_EQ(Format(ServerOption::Instance->AssetBundleUrl, "windows", "7"), "http://localhost/windows/{1}{");
    Press("_closeBtn");
    BundleTestControl::Create();
    Settle();
    EXPECT_EQ(ServerOption::Instance->AssetBundleUrl, "http://localhost/{0}/{{1}}{{");
    for (const char* server : {"Test", "Test", "Release"}) {
        Type("_url", "http://localhost/");
        Choose("_dropdown", server);
        EXPECT_EQ(ServerOption::Instance->AssetBundleUrl, BuildSettings::Get().TestServerUrl) << server;
    }

    Type("_heroPicId", "nobody");
    Press("_playHero");
    EXPECT_TRUE(Sees("No picture"));
    EXPECT_TRUE(Sees("No small figure"));
    Press("_cloasePlayHero");
    Type("_dialogId", "65001");
    Press("_playDialog");
    EXPECT_TRUE(PassUntil([] { return bool(World::FindFirst<DialogScreen>()); }, 10));
}

TEST_F(TestClient, ArchiveSceneTellsOfAnAddressWithoutArchives) {
    BundleTestControl::Create();
    Settle();
    ServerOption::Instance->AssetLoaderSource = AssetSource::AssetBundleUrl;
    Type("_url", "http://127.0.0.1:9/");
    Type("_heroPicId", "nobody");
    Press("_playHero");
    EXPECT_TRUE(PassUntil([this] { return !TextOf<BundleTestControl>("_error").IsEmpty(); }, 10));
    EXPECT_FALSE(Sees("No picture"));
}
