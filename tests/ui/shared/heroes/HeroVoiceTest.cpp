#include "core/GData.h"
#include "core/PermanentControl.h"
#include "core/Widgets.h"
#include "core/audio/AudioManager.h"
#include "engine/assets/AssetKind.h"
#include "rules/heroes/HeroRows.h"
#include "tests/client/TestClient.h"
#include "tests/rules/Tables.h"
#include "ui/shared/heroes/HeroVoicePlayAni.h"

using namespace game;

namespace {

struct HeroVoice : TestClient, Owner {
    Handle<Label> Line = World::Make("Line", GData::MainCanvas)->Add<Label>();
    bool IsWanted = true;
    HeroVoicePlayAni Player {GData::PermanentControl, {this, [this] { return IsWanted; }}};
    Text Calls = "";

    HeroVoice() {
        game::Fill(Service<GameSettingContext>().Voice,
                   {{.GroupId = 1, .VoicePlay1 = 1, .VoiceText_1 = "a灯𠮷", .VoiceDelay2 = 1, .VoiceText_2 = "bcdefg", .PicFace_3 = "041"},
                    {.GroupId = 2, .VoiceFile = "Clear/Login", .VoiceText_1 = "z"}});
        Player.SetVoiceText(Line, {}, Line);
    }
    void Play(uint32_t group) {
        Player.PlayHeroVoice(Tables().Voice.Find(group).First(), false, true,
                             {this, [this, group] { Calls += Format("start{0} ", group); }},
                             {this, [this, group] { Calls += Format("end{0} ", group); }});
    }
};

}  // namespace

TEST_F(HeroVoice, TypesWholeCharactersLineByLine) {
    Play(1);
    Array<Text> seen {Line->text};
    PassUntil([&] {
        if (Line->text != seen.Last()) seen.Add(Line->text);
        return false;
    }, 1.9);
    EXPECT_EQ(seen, (Array<Text> {"a", "a灯", "a灯𠮷"}));
    Pass(1);
    EXPECT_EQ(Line->text, "bcdefg");
    EXPECT_FALSE(Line->IsShown());
    EXPECT_EQ(Calls, "start1 end1 ");
}

TEST_F(HeroVoice, StopsAtTheNextCharacterWhenItIsNoLongerWanted) {
    Play(1);
    Pass(0.5);
    IsWanted = false;
    Pass(1);
    EXPECT_EQ(Calls, "start1 ");
    Pass(2);
    EXPECT_EQ(Line->text, "b");
    EXPECT_EQ(Calls, "start1 end1 ");
}

TEST_F(HeroVoice, RefusesWhileItLoadsAndDropsWhatItReplaces) {
    ReleaseUnused();  // a voice that an earlier test has played would be there at once
    Play(1);
    Play(2);
    EXPECT_TRUE(Player.LoadingVoiceData());
    Play(1);
    Pass(5);
    EXPECT_EQ(Calls, "start1 end1 start1 start2 end2 ");
    Play(2);
    EXPECT_FALSE(Player.LoadingVoiceData());
}

TEST_F(HeroVoice, FallsSilentWithItsWindow) {
    auto voice = std::make_unique<HeroVoicePlayAni>(GData::PermanentControl, [] { return true; });
    voice->PlayHeroVoice(Tables().Voice.Find(2).First(), false);
    Pass(0.1);
    const auto& channel = HeroVoicePlayAni::AudioManager().VoicePlayer();
    ASSERT_TRUE(channel->IsPlaying());
    voice = {};
    EXPECT_FALSE(channel->IsPlaying());
}
