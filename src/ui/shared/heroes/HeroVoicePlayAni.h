#pragma once

#include "core/assets/AssetLoader.h"

namespace game {

class AudioManager;
class AudioPlayer;
class HeroPicObj;
struct VoiceData;
struct VoiceSetting;

/// Lets a hero speak in a window, one voice row at a time: plays the sound, types the lines and changes the hero's face.
///
///     _voice = std::make_shared<HeroVoicePlayAni>(this, Func<bool()>(this, &MyWnd::CanPlayHeroVoice));
///     _voice->SetHeroObj(_heroPicObj);
///     _voice->SetVoiceText(_voiceBox, _nameText, _lineText);
///     _voice->PlayHeroVoice(row, false);
class HeroVoicePlayAni final : public Owner {
public:
    /// `canPlay` is asked before and while the hero speaks. Without it the hero never does.
    HeroVoicePlayAni(const Handle<Component>& host, Func<bool()> canPlay) : _host(host), _canPlay(std::move(canPlay)) {}
    ~HeroVoicePlayAni() { FallSilent(); }

    static game::AudioManager& AudioManager();
    /// While a voice is loading, no other can be played.
    bool LoadingVoiceData() const { return _loading.IsRunning(); }

    void SetHeroObj(const Handle<HeroPicObj>& heroPicObj);
    /// Any handle may be empty.
    void SetVoiceText(const Handle<SceneObject>& voiceTextObj, const Handle<Label>& voiceHeroName, const Handle<Label>& voiceText);

    /// Without lines, or while a voice is loading, it only runs `playEndDo` and then `playerStartDo`. If a later call replaces the voice,
    /// `playEndDo` never runs.
    void PlayHeroVoice(Row<VoiceSetting> xml, bool showLoading, bool showText = true, Action<> playerStartDo = {}, Action<> playEndDo = {});
    /// Plays one of the hero's lines for the way to a battle. `playStartDo` runs when it begins, or at once when there is none.
    void PlayerGoBattleVoice(uint32_t tarHeroId, Action<> playStartDo);
    /// Stops the voice, also one that is still loading. `playEndDo` doesn't run.
    void Stop();
    /// Stops the hero's own sound and releases the archives of loaded voices.
    void UnloadAssetBundle();

private:
    struct Request {
        Row<VoiceSetting> Xml;
        bool ShowText = true;
        Action<> Start, End;
    };
    struct HeroVoicePlayData {
        Asset<AudioClip> Clip;  // null when the file could not be loaded
        AssetHold Hold;
    };

    Handle<Component> _host;
    Func<bool()> _canPlay;
    Handle<SceneObject> _voiceTextObj;
    Handle<Label> _voiceHeroName, _voiceText;
    Handle<HeroPicObj> _heroPicObj;
    std::map<Text, HeroVoicePlayData> _loadVoiceDatas;  // by file name
    RoutineHandle _loading, _playerVoice;
    std::shared_ptr<AudioPlayer> _sound;
    int _soundRequest = 0;  // the number that `_sound` had when this hero began to speak

    Routine Load(Request request, bool showLoading);
    void Begin(const Request& request);
    Routine Play(Request request);
    Routine Speak(Request request);
    void ShowLine(const Request& request, const VoiceData& line);
    Routine Type(Text line, bool& isWanted);
    void PlayerHeroVoiceEndDo();
    void FallSilent();
};

}  // namespace game
