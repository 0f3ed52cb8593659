#include "ui/draw/perform/DrawCardPerform.h"

#include "core/PermanentControl.h"
#include "core/Widgets.h"
#include "core/audio/AudioManager.h"
#include "engine/animation/StatePlayer.h"
#include "libs/utilities/Probability.h"
#include "protocol/DrawCards.h"
#include "ui/widgets/icons/HeroPictures.h"

namespace game {

using enum DrawCardPerform::EventType;

COMPONENT_FIELDS(DrawCardPerformAniEvent)
COMPONENT_OPERATIONS(DrawCardPerformAniEvent, P1_Start, P2_Start, P3_Start, P4_Start, P5_Start, P6_Start, P7_Start, P1_End, P2_End,
                     P2_TransSSR_End, P3_End, P4_End, P5_End, P6_End, P7_End)
COMPONENT_FIELDS(DrawCardPerform, _aniEvent, _ani, _p2_Licensing, _p3_Imprint, _p4_ShowRare, _p5_HeroSpecial, _p6_HeroResult, _p7_HeroDebut,
                 _screenBtn, _skipBtn)
const WindowSetup DrawCardPerform::Setup {
    .Template = "Assets/Bundles/GUI/DrawCardPerform/DrawCardPerform", .On = Layer::Front, .Back = BackKey::Inert};

namespace {

constexpr std::string_view P4AniNames[] {"P4_ShowRare_1_R", "P4_ShowRare_2_SR", "P4_ShowRare_3_SSR"};

void DestroyVoice() {
    Service<AudioManager>().DestroyVoice();
}

}  // namespace

bool DrawCardPerform::HasHero(const M2C_DrawCard& protocol) {
    return std::ranges::any_of(protocol.DrawResults, &IsHero);
}

void DrawCardPerform::Create(Ref<M2C_DrawCard> protocol, std::shared_ptr<LoadDrawCardRes> preLoad, EndEvent endEventDo, PlayType playType,
                             Action<> winLoadEndDo) {
    auto hasOpened = std::make_shared<bool>();
    const Action<> whenOpen {&*GData::PermanentControl, [=] {
        *hasOpened = true;
        winLoadEndDo();
    }};
    // The window also runs it when it closes.
    const Action<> goOnWithout {&*GData::PermanentControl, [=] {
        if (*hasOpened) return;
        winLoadEndDo();
        endEventDo(protocol, nullptr);
    }};
    if (!HasHero(*protocol)) return goOnWithout();
    Open<DrawCardPerform>(goOnWithout, protocol, preLoad, playType, endEventDo, whenOpen);
}

void DrawCardPerform::OnCreated() {
    _screenBtn->Click.Add({this, &DrawCardPerform::ScreenBtnClick});
    _skipBtn->Click.Add({this, &DrawCardPerform::SkipBtnClick});
    _aniEvent->CalStartOut = {this, &DrawCardPerform::PhaseStarted};
    _aniEvent->CalOut = {this, &DrawCardPerform::PhaseEnded};
}

void DrawCardPerform::SetData(const Ref<M2C_DrawCard>& protocol, const std::shared_ptr<LoadDrawCardRes>& preLoad, PlayType playType,
                              const EndEvent& endEventDo, const Action<>& winLoadEndDo) {
    _protocol = protocol;
    _preLoad = preLoad;
    _endEvent = endEventDo;
    for (const Ref<DrawCardResultData>& result : protocol->DrawResults) {
        _drawDatas.Add(DrawCardResultAniData::Of(result, protocol->DrawResults.Count()));
    }
    _p2_Licensing->SetData(_drawDatas);
    _p3_Imprint->SetData(_drawDatas);
    _drawDatas.RemoveIf([](const DrawCardResultAniData& place) { return !place.DrawResult; });

    _skipBtn->Show(playType == PlayType::DrawCard);
    if (playType == PlayType::DrawCard) {
        PlayStart();
    } else {
        SetNextNeroAni();
        Play(playType == PlayType::OtherGet ? P4 : AfterRarity());
    }
    winLoadEndDo();
}

void DrawCardPerform::Close() {
    _preLoad->UnloadAssetBundle();
    Window::Close();
}

void DrawCardPerform::PlayStart() {
    auto any = [&](auto holds) { return std::ranges::any_of(_drawDatas, holds); };
    const bool hasOmen = any(&DrawCardResultAniData::IsNew) && any(&DrawCardResultAniData::IsSSR) && Probability::GetRandomInt(0, 1) == 1;
    _hasTransSSR = any(&DrawCardResultAniData::TransSSR);
    _ani->SetInt("p1", hasOmen);
    _ani->SetInt("p2", _hasTransSSR);
    Play(P1);
}

std::string_view DrawCardPerform::StateOf(EventType phase) const {
    const bool isOne = _protocol->DrawResults.Count() == 1;
    switch (phase) {
        case P1: return "StartDrawCard";
        case P2: return isOne ? "P2_Licensing_2_One" : "P2_Licensing_1_Ten";
        case P2TransSSR: return "P2_TransSSR";
        case P3: return isOne ? "P3_Imprint_2_One" : "P3_Imprint_1_Ten";
        case P4: return P4AniNames[RareIndex(_hero.Rare)];
        case P5: return "P5_HeroSpecial";
        case P6: return "P6_HeroResult";
        case P7: return "P7_HeroDebut";
    }
    return {};
}

void DrawCardPerform::NotePhase(EventType phase) {
    _voiceWait.Stop();
    _runningType = phase;
    if (phase == P7) _p7WaitToShowScreenBtn = Clock::RealNow() + _p7_HeroDebut->NoteSeconds();
}

void DrawCardPerform::Play(EventType phase) {
    NotePhase(phase);
    _ani->Play(StateOf(phase));
}

void DrawCardPerform::PhaseStarted(EventType phase) {
    if (_isOver) return;
    if (phase == P5) _p5_HeroSpecial->StartSet();
    if (phase == P7) _p7_HeroDebut->StartSet();
}

void DrawCardPerform::PhaseEnded(EventType phase) {
    switch (phase) {
        case P1: _isP1Over = true; return;
        case P2:
            if (_hasTransSSR) _p2_Licensing->TurnToSSR();
            return NotePhase(_hasTransSSR ? P2TransSSR : P3);
        case P2TransSSR: return NotePhase(P3);
        case P3: return NotePhase(P4);
        case P4: return NotePhase(AfterRarity());
        case P5: _voiceWait = Start(NotePhaseAfterVoice()); return;
        case P6: return NotePhase(P7);
        case P7: return;
    }
}

Routine DrawCardPerform::NotePhaseAfterVoice() {
    co_await Until {[this] { return !_p5_HeroSpecial->IsSpeaking(); }};
    _runningType = P6;
    DestroyVoice();
}

void DrawCardPerform::ScreenBtnClick() {
    if (_isOver) return;
    switch (_runningType) {
        case P1:
            if (!_isP1Over) return;
            SetNextNeroAni();
            return Play(P2);
        case P2:
        case P2TransSSR: return Play(P3);
        case P3: return Play(P4);
        case P4: return Play(AfterRarity());
        case P5: _p5_HeroSpecial->StopVoice(); return Play(P6);
        case P6: return _hero.IsNew() ? Play(P7) : NextHero();
        case P7:
            if (Clock::RealNow() < _p7WaitToShowScreenBtn) return;
            DestroyVoice();
            return NextHero();
    }
}

void DrawCardPerform::SkipBtnClick() {
    if (_isOver) return;
    if (_runningType >= P2 && _runningType <= P4 && _hero.HaveP5()) return Play(P5);
    if ((_runningType == P5 || _runningType == P6) && _hero.IsNew()) return Play(P7);
    NextNewHero();
}

void DrawCardPerform::SetNextNeroAni() {
    _hero = _drawDatas.First();
    _drawDatas.RemoveAt(0);
    _ani->SetInt("p4", RareIndex(_hero.Rare));
    _ani->SetInt("p5_6", _hero.HaveP5());
    _ani->SetInt("p7", _hero.IsNew());
    _p4_ShowRare->SetData(_hero);
    if (_hero.HaveP5()) _p5_HeroSpecial->SetData(_hero, *_preLoad);
    _p6_HeroResult->SetData(_hero, *_preLoad);
    if (_hero.IsNew()) _p7_HeroDebut->SetData(_hero, *_preLoad);
}

void DrawCardPerform::NextHero() {
    if (_drawDatas.IsEmpty()) return AniToNext();
    SetNextNeroAni();
    Play(P4);
}

void DrawCardPerform::NextNewHero() {
    DestroyVoice();
    while (!_drawDatas.IsEmpty() && !_drawDatas.First().IsNew()) _drawDatas.RemoveAt(0);
    if (_drawDatas.IsEmpty()) return AniToNext();
    SetNextNeroAni();
    Play(AfterRarity());
}

void DrawCardPerform::AniToNext() {
    _isOver = true;
    _voiceWait.Stop();
    DestroyVoice();
    std::exchange(_endEvent, {})(_protocol, this);
}

}  // namespace game
