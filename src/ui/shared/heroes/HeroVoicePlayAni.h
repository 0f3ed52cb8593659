#pragma once

#include "core/assets/AssetLoader.h"

namespace game {

class AudioManager;
class AudioPlayer;
class HeroPicObj;
struct VoiceData;
struct VoiceSetting;

/// Lets a hero speak for the window that owns it, one voice row at a time: the sound, the lines as they are typed, and the hero's face.
///
///     _voice = std::make_shared<HeroVoicePlayAni>(this, Func<bool()>(this, &MyWnd::CanPlayHeroVoice));
///     _voice->SetHeroObj(_heroPicObj);
///     _voice->SetVoiceText(_voiceBox, _nameText, _lineText);
///     _voice->PlayHeroVoice(row, false);
class HeroVoicePlayAni final : public Owner {
public:
    /// `canPlay` is asked before and while it speaks; without one it never does.
    HeroVoicePlayAni(const Handle<Component>& host, Func<bool()> canPlay) : _host(host), _canPlay(std::move(canPlay)) {}
    /// It falls silent.
    ~HeroVoicePlayAni();

    static game::AudioManager& AudioManager();
    /// Requests are refused meanwhile.
    bool LoadingVoiceData() const { return _loading.IsRunning(); }

    void SetHeroObj(const Handle<HeroPicObj>& heroPicObj);
    /// Any of them may be empty.
    void SetVoiceText(const Handle<SceneObject>& voiceTextObj, const Handle<Label>& voiceHeroName, const Handle<Label>& voiceText);

    /// A request that is refused runs the end, and then the start. One that a later one replaces runs no end.
    void PlayHeroVoice(Row<VoiceSetting> xml, bool showLoading, bool showText = true, Action<> playerStartDo = {}, Action<> playEndDo = {});
    /// One of the lines that the hero says on the way to a battle. The callback runs when it begins, or at once when there is none.
    void PlayerGoBattleVoice(uint32_t tarHeroId, Action<> playStartDo);
    /// Breaks off what it says or is about to say. No end runs.
    void Stop();
    /// Falls silent, and gives back what was loaded.
    void UnloadAssetBundle();

private:
    struct Request {
        Row<VoiceSetting> Xml;
        bool ShowText = true;
        Action<> Start, End;
    };
    struct HeroVoicePlayData {
        Asset<AudioClip> Clip;  // none for a row without sound
        AssetHold Hold;
    };

    Handle<Component> _host;
    Func<bool()> _canPlay;
    Handle<SceneObject> _voiceTextObj;
    Handle<Label> _voiceHeroName, _voiceText;
    Handle<HeroPicObj> _heroPicObj;
    std::map<Text, HeroVoicePlayData> _loadVoiceDatas;  // by the rows' files
    RoutineHandle _loading, _playerVoice;
    std::shared_ptr<AudioPlayer> _sound;
    Asset<AudioClip> _said;

    Routine Load(Request request, bool showLoading);
    void Begin(const Request& request);
    Routine Play(Request request);
    Routine Speak(Request request);
    void ShowLine(const Request& request, const VoiceData& line);
    Routine Type(Text line, bool& isWanted);
    void PlayerHeroVoiceEndDo();
};

}  // namespace game
