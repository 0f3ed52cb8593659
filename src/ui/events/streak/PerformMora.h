#pragma once

#include "core/Ask.h"
#include "core/Window.h"
#include "core/audio/AudioManager.h"
#include "protocol/WinningStreaks.h"
#include "ui/widgets/loading/AssetSlot.h"

namespace game {

class HeroSDObj;
class SkeletonAnimationMutiControl;

/// One of the two players: a portrait with a face for each outcome, and a small figure.
class MoraSide final : public Component {
    COMPONENT(MoraSide)

public:
    /// `control` moves the small figure, which it knows by `key`.
    void SetData(uint32_t heroBookId, const Handle<SkeletonAnimationMutiControl>& control, int32_t key);
    bool IsLoading() const;

private:
    Handle<HeroSDObj> _sdObj;
    Array<Handle<Image>> _picBodys, _picFaces;
    Array<Text> _faces;  // the sprite of each face
    AssetSlot<SpriteAtlas> _atlas;
};

/// Plays a throw that the server has already decided. After a draw the player throws again in this window.
class PerformMora final : public Window {
    COMPONENT(PerformMora)

public:
    using Result = Ref<M2C_RunWinningStreak>;

    static const WindowSetup Setup;
    /// `updateCal` gets the last throw when the window has closed. If the event has changed meanwhile, `reload` runs instead.
    static void Create(Result protocol, Action<> reload, Action<Result> updateCal);
    void SetData(Result protocol, const Action<>& reload, const Action<Result>& updateCal);
    void CloseWnd() override;

    // Called by the controller.
    void AnimationPlayStartVoice();
    void AnimationPlayWinLoseTieVoice();
    void AnimationEnd() { _animationEnd = true; }

    /// The controller's state that plays a throw, and the end state to which a tap skips.
    static Text StateOf(const M2C_RunWinningStreak& result, bool secondRun);
    static Text EndStateOf(const M2C_RunWinningStreak& result, bool secondRun);

protected:
    void OnCreated() override;
    Routine OnStart() override;
    void OnDestroyed() override;

private:
    /// The numbers are the `UseParameter` of the opponent's voice lines.
    enum class Voice : uint8_t { Win = 1, Lose, Start, Tie, SecondTie };

    uint32_t _enemySDId = 2065;
    Array<Asset<Sprite>> _cissors_rock_paper_sp;
    Handle<Image> _seleMora, _tarMora;
    Handle<MoraSide> _player, _enemy;
    Handle<StatePlayer> _ani;
    Handle<SkeletonAnimationMutiControl> _skeletons;
    /// Takes the taps. As a `Handle<Button>` of this name it would close the window.
    Handle<SceneObject> _maskBtn;
    Handle<Button> _cissorsBtn, _rockBtn, _paperBtn;
    Array<Handle<Button>> _shareBtns;

    Result _protocol;
    Action<> _reload;
    Action<Result> _updateCal;
    bool _secondRun = false, _animationEnd = false, _hasShared = false;
    std::map<Voice, std::pair<Asset<AudioClip>, AssetHold>> _voices;
    AudioManager::Player _audioPlayer;
    Busy _busy;

    Routine LoadVoices();
    void Play(Result protocol, bool secondRun);
    Routine ShowHands();
    void PlayVoice(Voice voice);
    /// A tap first skips the animation, then offers to share the result, and then closes the window.
    void Tap();
    void Share();
    void ThrowAgain(C2M_RunWinningStreak::SelectType select);
    void RunRecv(Result reply);
};

}  // namespace game
