/*
 * Picks one of the hero's battle lines at random, loads its clip in a coroutine on the host
 * component and plays it before running the callback. Holds on loaded clips pile up until
 * UnloadAssetBundle destroys the voice and drops them.
 */
#include "ui/heroes/HeroVoicePlayAni.h"

#include "core/GData.h"
#include "core/GameDefine.h"
#include "core/Tables.h"
#include "core/audio/AudioManager.h"
#include "libs/utilities/Probability.h"
#include "rules/heroes/HeroRows.h"

namespace game {

void HeroVoicePlayAni::PlayerGoBattleVoice(uint32_t heroId, Action<> playStartDo) {
    Array<Text> files;
    for (Row<VoiceSetting> voice : Tables().Voice.Find(heroId)) {
        if (voice->Use == VoiceUse::Battle && voice->IsShow() && voice->IsOpen(GData::ServerTime())) files.Add(voice->VoiceFile);
    }
    if (files.IsEmpty()) return playStartDo();
    int chosen = Probability::GetRandomInt(static_cast<int>(files.Count()));
    _host->Start(Play(files[static_cast<size_t>(chosen)], std::move(playStartDo)));
}

Routine HeroVoicePlayAni::Play(Text voiceFile, Action<> playStartDo) {
    if (!voiceFile.IsEmpty()) {
        auto load = co_await AssetLoader::LoadAsync<AudioClip>(GameDefine::VoicePath(voiceFile));
        _holds.push_back(load.Hold());
        if (load.GetAsset()) Game::GetRequiredService<AudioManager>().PlayVoice(load.GetAsset());
    }
    // Runs even if the file name was empty or the clip failed to load, so the caller's next step
    // never depends on sound.
    playStartDo();
}

void HeroVoicePlayAni::UnloadAssetBundle() {
    Game::GetRequiredService<AudioManager>().DestroyVoice();
    _holds.clear();
}

}  // namespace game
