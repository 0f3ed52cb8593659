#pragma once

#include "core/Ask.h"
#include "core/Window.h"
#include "core/audio/AudioManager.h"
#include "protocol/WinningStreaks.h"
#include "ui/widgets/loading/AssetSlot.h"

namespace game {

class HeroSDObj;
class SkeletonAnimationMutiControl;

/// One of the two who play: a portrait with a face for each outcome, and the small figure.
class MoraSide final : public Component {
    COMPONENT(MoraSide)

public:
    /// The control's events move the figure under that key.
    void SetData(uint32_t heroBookId, const Handle<SkeletonAnimationMutiControl>& control, int32_t key);
    bool IsLoading() const;

private:
    Handle<HeroSDObj> _sdObj;
    Array<Handle<Image>> _picBodys, _picFaces;
    Array<Text> _faces;  // the sprite of each face
    AssetSlot<SpriteAtlas> _atlas;
};

/// Acts out a throw that the server has decided. After a draw the player throws again in here.
class PerformMora final : public Window {
    COMPONENT(PerformMora)

public:
    using Result = Ref<M2C_RunWinningStreak>;

    static const WindowSetup Setup;
    /// `updateCal` gets the last throw once it is closed. `reload` runs instead when the event has changed meanwhile.
    static void Create(Result protocol, Action<> reload, Action<Result> updateCal);
    void SetData(Result protocol, const Action<>& reload, const Action<Result>& updateCal);
    void CloseWnd() override;

    // Called by the controller.
    void AnimationPlayStartVoice();
    void AnimationPlayWinLoseTieVoice();
    void AnimationEnd() { _animationEnd = true; }

    /// The controller's state for a throw, and the one that a tap leads on to.
    static Text StateOf(const M2C_RunWinningStreak& result, bool secondRun);
    static Text EndStateOf(const M2C_RunWinningStreak& result, bool secondRun);

protected:
    void OnCreated() override;
    Routine OnStart() override;
    void OnDestroyed() override;

private:
    /// By the parameter of the opponent's lines.
    enum class Voice : uint8_t { Win = 1, Lose, Start, Tie, SecondTie };

    uint32_t _enemySDId = 2065;
    Array<Asset<Sprite>> _cissors_rock_paper_sp;
    Handle<Image> _seleMora, _tarMora;
    Handle<MoraSide> _player, _enemy;
    Handle<StatePlayer> _ani;
    Handle<SkeletonAnimationMutiControl> _skeletons;
    /// Takes the taps. As an object, since a button of this name would close the window.
    Handle<SceneObject> _maskBtn;
    Handle<Button> _cissorsBtn, _rockBtn, _paperBtn;
    Array<Handle<Button>> _shareBtns;

    Result _protocol;
    Action<> _reload;
    Action<Result> _updateCal;
    bool _secondRun = false, _animationEnd = false, closeOpenShareOnce = false;
    std::map<Voice, std::pair<Asset<AudioClip>, AssetHold>> _voices;
    AudioManager::Player _audioPlayer;
    Busy _busy;

    Routine LoadVoices();
    void Play(Result protocol, bool secondRun);
    Routine ShowHands();
    void PlayVoice(Voice voice);
    void Tap();
    void Share();
    void ThrowAgain(C2M_RunWinningStreak::SelectType select);
    void RunRecv(Result reply);
};

}  // namespace game
