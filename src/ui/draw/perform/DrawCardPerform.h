#pragma once

#include "core/Window.h"
#include "ui/draw/perform/DrawPhases.h"

namespace game {

class DrawCardPerformAniEvent;

/// Shows the heroes of a draw one after the other. Its controller goes from phase to phase by itself and reports each; a tap skips to the
/// next one. Features reach it through ui/shared/rewards/ShowGrant.h.
class DrawCardPerform final : public Window {
    COMPONENT(DrawCardPerform)

public:
    /// Where it begins: at the start, with the first hero's rarity, or right after that. Only the first has a skip button.
    enum class PlayType : uint8_t { DrawCard, OtherGet, HeroBookLook };
    /// The start, the keys, keys that turn to gold, the silhouettes; then for each hero the rarity, the scene of a new SSR, the card, and
    /// the debut of a new hero.
    enum class EventType : uint8_t { P1, P2, P2TransSSR, P3, P4, P5, P6, P7 };
    using EndEvent = Action<Ref<M2C_DrawCard>, Handle<DrawCardPerform>>;
    using LoadDrawCardRes = game::LoadDrawCardRes;

    static const WindowSetup Setup;
    /// `winLoadEndDo` runs when the window is open. `endEventDo` runs after the last hero and gets the window, which it has to close.
    /// Without a hero, or if the window cannot open, both still run, and `endEventDo` gets null.
    static void Create(Ref<M2C_DrawCard> protocol, std::shared_ptr<LoadDrawCardRes> preLoad, EndEvent endEventDo, PlayType playType,
                       Action<> winLoadEndDo = {});
    static bool HasHero(const M2C_DrawCard& protocol);
    void SetData(const Ref<M2C_DrawCard>& protocol, const std::shared_ptr<LoadDrawCardRes>& preLoad, PlayType playType,
                 const EndEvent& endEventDo, const Action<>& winLoadEndDo);
    void Close();

    EventType RuningType() const { return _runningType; }
    uint32_t HeroesToCome() const { return _drawDatas.Count(); }
    void ScreenBtnClick();
    void SkipBtnClick();

protected:
    void OnCreated() override;

private:
    Handle<DrawCardPerformAniEvent> _aniEvent;
    Handle<StatePlayer> _ani;
    Handle<P2_Licensing> _p2_Licensing;
    Handle<P3_Imprint> _p3_Imprint;
    Handle<DrawSilhouette> _p4_ShowRare;
    Handle<P5_HeroSpecial> _p5_HeroSpecial;
    Handle<P6_HeroResult> _p6_HeroResult;
    Handle<P7_HeroDebut> _p7_HeroDebut;
    Handle<Button> _screenBtn, _skipBtn;

    Ref<M2C_DrawCard> _protocol;
    std::shared_ptr<LoadDrawCardRes> _preLoad;
    EndEvent _endEvent;
    Array<DrawCardResultAniData> _drawDatas;  // the heroes that are still to come
    DrawCardResultAniData _hero;
    EventType _runningType = EventType::P1;
    bool _hasTransSSR = false, _isP1Over = false, _isOver = false;
    double _p7WaitToShowScreenBtn = 0;
    RoutineHandle _voiceWait;

    void PlayStart();
    /// Notes the phase that the controller has reached.
    void NotePhase(EventType phase);
    /// Makes the controller play this phase.
    void Play(EventType phase);
    std::string_view StateOf(EventType phase) const;
    EventType AfterRarity() const { return _hero.HaveP5() ? EventType::P5 : EventType::P6; }
    void PhaseStarted(EventType phase);
    void PhaseEnded(EventType phase);
    Routine NotePhaseAfterVoice();
    void SetNextNeroAni();
    void NextHero();
    void NextNewHero();
    void AniToNext();
};

/// Hands on the events of the controller beside it.
class DrawCardPerformAniEvent final : public Component {
    COMPONENT(DrawCardPerformAniEvent)
    using enum DrawCardPerform::EventType;

public:
    Action<DrawCardPerform::EventType> CalStartOut, CalOut;

    void P1_Start() { CalStartOut(P1); }
    void P2_Start() { CalStartOut(P2); }
    void P3_Start() { CalStartOut(P3); }
    void P4_Start() { CalStartOut(P4); }
    void P5_Start() { CalStartOut(P5); }
    void P6_Start() { CalStartOut(P6); }
    void P7_Start() { CalStartOut(P7); }
    void P1_End() { CalOut(P1); }
    void P2_End() { CalOut(P2); }
    void P2_TransSSR_End() { CalOut(P2TransSSR); }
    void P3_End() { CalOut(P3); }
    void P4_End() { CalOut(P4); }
    void P5_End() { CalOut(P5); }
    void P6_End() { CalOut(P6); }
    void P7_End() { CalOut(P7); }
};

}  // namespace game
