#include "core/audio/AudioManager.h"
#include "engine/audio/AudioClip.h"
#include "engine/prefs/Prefs.h"
#include "tests/driver/BareClient.h"

using namespace game;
using namespace std::string_literals;

namespace {

class AudioTest : public BareClient {
protected:
    AudioManager& Audio = Service<AudioManager>();

    AudioTest() {
        // A second of silence as a WAV file.
        std::string wave =
            "RIFF\x24\x3f\x00\x00WAVEfmt \x10\x00\x00\x00\x01\x00\x01\x00\x40\x1f\x00\x00\x80\x3e\x00\x00\x02\x00\x10\x00"
            "data\x80\x3e\x00\x00"s +
            std::string(16000, '\0');
        for (const char* name : {"a", "b"}) WriteFile(Folder.Path + "/BGM/" + name + ".wav", AsBytes(wave));
        AssetLoader::Mount(Archive::OpenFolder(Folder.Path, "Assets/Bundles/"));
    }
    static AudioLoadInfo Info(const Text& name) {
        return {.Name = name, .Extension = "wav", .Path = "Assets/Bundles/BGM/", .IsLoop = true};
    }
    static Asset<AudioClip> Clip(double seconds) {
        auto clip = std::make_shared<AudioClip>(DecodedSound(), seconds);
        clip->Name = "clip";
        return clip;
    }
    void Load() {
        for (int i = 0; i < 5; ++i) {
            WorkerPool::Instance().WaitUntilIdle();
            Engine.Step();
        }
    }
    Text Playing() {
        Text names;
        for (const auto& source : World::FindAll<AudioSource>()) {
            if (source->IsPlaying()) names += source->clip->Name;
        }
        return names;
    }
};

}  // namespace

TEST_F(AudioTest, VolumesAreKept) {
    AudioParameter& music = Audio[AudioPlayerType::Bgm];
    EXPECT_FLOAT_EQ(music.Volume(), 0.3f);
    EXPECT_FLOAT_EQ(Audio.VoiceVolume(), 0.5f);
    auto player = Audio.PlayBgm(Clip(10));
    music.SetVolume(1.5f);
    music.SetMute(true);
    EXPECT_EQ(Prefs::GetFloat("BGM_Value"), 1);
    EXPECT_EQ(Prefs::GetInt("BGM_Mute"), 1);
    Handle<AudioSource> source = World::FindFirst<AudioSource>();
    EXPECT_EQ(source->volume, 1);
    EXPECT_TRUE(source->mute);
    player->SetVolumnScale(0.5f);
    EXPECT_EQ(source->volume, 0.5f);
    Audio.ResetVolumeAndMute();
    EXPECT_FLOAT_EQ(source->volume, 0.15f);

    Audio.DestroyBgm();
    Audio.PlaySound(Clip(10), false, 0.5f);
    Audio[AudioPlayerType::Sound].SetMute(true);
    Audio[AudioPlayerType::Sound].SetMute(false);
    EXPECT_FLOAT_EQ(World::FindFirst<AudioSource>()->volume, 0.25f);  // the sound's own factor stays
}

TEST_F(AudioTest, TheLatestMusicWinsAndAMissingOneCanBeAskedForAgain) {
    Audio.PlayBgm(Info("a"));
    Audio.PlayBgm(Info("b"));
    Load();
    EXPECT_EQ(Playing(), "b");

    Audio.PlayBgm(Info("none"));
    Load();
    EXPECT_EQ(Playing(), "b");
    EXPECT_TRUE(Audio.BgmPlayer()->IsSameAudio(Info("b")));
    Handle<AudioSource> before = World::FindFirst<AudioSource>();
    Audio.PlayBgm(Info("b"));
    Load();
    EXPECT_TRUE(before);  // it goes on
    Audio.PlayBgm(Info("b"), false);
    Load();
    EXPECT_FALSE(before);
    Audio.DestroyBgm();
    Engine.Step();
    EXPECT_EQ(Playing(), "");
}

TEST_F(AudioTest, SectionsRepeatOrEnd) {
    auto music = Audio.PlayBgm(Clip(100), true, 10, 5);
    auto voice = Audio.PlayVoice(Clip(100), false, 10, 5);
    Handle<AudioSource> source = World::FindFirst<AudioSource>();
    Engine.Step(5, 0.9);
    EXPECT_NEAR(source->Position(), 14.5, 0.2);
    Engine.Step(2, 0.9);
    EXPECT_LT(source->Position(), 12);
    EXPECT_TRUE(music->IsPlaying());
    EXPECT_FALSE(voice->IsPlaying());
    voice->Play();
    Engine.Step(2, 0.9);
    EXPECT_TRUE(voice->IsPlaying());

    Audio.DestroyVoice();
    Audio.PlayBgm(Clip(12), true, 10, 5);  // to the end of the clip
    Engine.Step(4, 0.9);
    EXPECT_GE(World::FindFirst<AudioSource>()->Position(), 10);
}

TEST_F(AudioTest, EffectsGoWhenTheyHaveEndedUnlessTheyArePaused) {
    Audio.PlaySound(Clip(1));
    Audio.PlaySound(Clip(1), false, 0.5f);
    Audio.Pause(AudioPlayerType::Sound);
    Engine.Step(4, 1);
    EXPECT_EQ(World::FindAll<AudioSource>().Count(), 2u);
    Audio.UnPause(AudioPlayerType::Sound);
    Engine.Step(4, 1);
    EXPECT_EQ(World::FindAll<AudioSource>().Count(), 0u);
}
