#include "timeline/SkeletonOutline.h"
#include "timeline/clips/Bodies.h"

namespace game::clips {
namespace {

/// Keeps the units in an animation while the clip runs.
struct UnitAction final : UnitChangeAsset {
    TimelineEnum::ActionType ActionType = TimelineEnum::ActionType::fp;
    /// Its `ActionName` counts only for `ActionType::Custom`.
    SetAnimationInfo Animation {.EndFrame = -1};
    bool FlipX = false, FlipY = false;
    bool EndToWaitAction = true;
    CLIP(UnitAction, UnitChangeAsset)
    UnitChange Change() const override { return UnitChange::Action; }
};
class UnitActionBehaviour final : public NXPlayableBehaviour<UnitAction> {
    UnitActionInfo _info;
    Array<Handle<SkillHero>> _heroes;

    UnitActionInfo GetInfo() const {
        UnitActionInfo info {Clip().HeroType, Clip().Animation, Clip().FlipX, Clip().FlipY, m_Asset};
        if (Clip().ActionType != TimelineEnum::ActionType::Custom) info.AnimationInfo.ActionName = AnimationName(Clip().ActionType);
        return info;
    }
    bool Begin() override {
        _info = GetInfo();
        _heroes = Units();
        Advance(0);
        return !LacksItsUnit();
    }
    // Asked again in every frame, so that the action comes back when another timeline has let go of the unit.
    void Advance(float) override {
        for (const Handle<SkillHero>& hero : _heroes) {
            if (hero) hero->SetUnitAction(m_TimelineEditor, _info);
        }
    }
    void End() override {
        _info.AnimationInfo = SetAnimationInfo::WaitAnimationInfo();
        for (const Handle<SkillHero>& hero : _heroes) {
            if (!hero) continue;
            if (Clip().EndToWaitAction) hero->SetUnitAction(m_TimelineEditor, _info);
            hero->RemoveUnitAction(m_TimelineEditor);
        }
        Editor().CheckUnit(Clip());
    }
};
CLIP_FIELDS(UnitAction, ActionType, Named("StartFrame", Animation.StartFrame), Named("EndFrame", Animation.EndFrame),
            Named("ActionName", Animation.ActionName), Named("Loop", Animation.Loop), Named("TimeScale", Animation.TimeScale), FlipX, FlipY,
            EndToWaitAction)

struct UnitColor final : UnitChangeAsset, ColorChange {
    /// An attacker who is among the targets is left out.
    bool NoEffectWhenAttacker = false;
    CLIP(UnitColor, UnitChangeAsset)
    UnitChange Change() const override { return UnitChange::Color; }
};
class UnitColorBehaviour final : public TintClip<UnitColor> {
    Array<Handle<SkillHero>> _heroes;

    bool Prepare() override {
        _heroes = Units();
        if (Clip().NoEffectWhenAttacker && Clip().HeroType != TimelineEnum::HeroType::Caster)
            _heroes.RemoveIf([&](const Handle<SkillHero>& hero) { return hero == Editor().Attacker(); });
        return TintClip::Prepare();
    }
    void Write(const Color& color) override {
        for (const Handle<SkillHero>& hero : _heroes) {
            if (hero) hero->SetColor(color);
        }
    }
};
CLIP_FIELDS(UnitColor, NoEffectWhenAttacker, COLOR_FIELDS)

/// Gives each unit a tinted component for as long as the clip runs.
template <class T, class Effect>
class UnitEffectClip : public NXPlayableBehaviour<T> {
    Array<Handle<Effect>> _effects;

    virtual Handle<Effect> Create(SkillHero& hero, const Color& color) const = 0;

    bool Begin() final {
        Array<Handle<SkillHero>> heros = this->Units();
        for (const Handle<SkillHero>& hero : heros) {
            Handle<Effect> effect = Create(*hero, this->Clip().FollowTime ? this->Clip().StartColor : this->Clip().EndColor);
            if (!effect) continue;
            _effects.Add(effect);
            this->Editor().AddUnitEffect(effect);
        }
        return !heros.IsEmpty();
    }
    void Advance(float progress) final {
        if (!this->Clip().FollowTime) return;
        for (const Handle<Effect>& effect : _effects) {
            if (effect) effect->color = this->Clip().ColorAt(progress);
        }
    }
    void End() final {
        for (const Handle<Effect>& effect : _effects) this->Editor().RemoveUnitEffect(effect);
    }
    bool EndsWhenHalted() const final { return true; }
};

/// The units leave after-images.
struct UnitGhost final : NXPlayableAsset, ColorChange {
    TimelineEnum::HeroType HeroType = TimelineEnum::HeroType::Caster;
    float SpawnInterval = 1.0f / 30;
    int32_t MaximumGhosts = 10, FadeSpeed = 10;
    // `GhostTrail` has no use for these.
    Text GhostShader;
    bool Additive = true, SortWithDistanceOnly = false;
    float TextureFade = 1, ZOffset = 0;

    UnitGhost() { StartColor = EndColor = Color::White.WithAlpha(0); }
    CLIP(UnitGhost, NXPlayableAsset)
};
class UnitGhostBehaviour final : public UnitEffectClip<UnitGhost, GhostTrail> {
    Handle<GhostTrail> Create(SkillHero& hero, const Color& color) const override {
        return hero.CreatGhost(Clip().SpawnInterval, Clip().MaximumGhosts, static_cast<float>(Clip().FadeSpeed), color);
    }
};
CLIP_FIELDS(UnitGhost, HeroType, SpawnInterval, MaximumGhosts, FadeSpeed, GhostShader, Additive, TextureFade, SortWithDistanceOnly, ZOffset,
            COLOR_FIELDS)

/// See `SkeletonOutline`.
struct UnitOutline final : NXPlayableAsset, ColorChange {
    TimelineEnum::HeroType HeroType = TimelineEnum::HeroType::Caster;
    Handle<SceneObject> OutlineParent;
    Vector3 OffsetPos;
    float DrawDelta = 1;
    Text GhostShader;
    float TextureFade = 0;

    UnitOutline() { StartColor = EndColor = Color::Clear; }
    CLIP(UnitOutline, NXPlayableAsset)
};
class UnitOutlineBehaviour final : public UnitEffectClip<UnitOutline, SkeletonOutline> {
    Handle<SkeletonOutline> Create(SkillHero& hero, const Color& color) const override {
        return hero.CreateOutline(Clip().OutlineParent, color, Clip().OffsetPos, Clip().DrawDelta, Clip().GhostShader, Clip().TextureFade);
    }
};
CLIP_FIELDS(UnitOutline, HeroType, OutlineParent, OffsetPos, DrawDelta, GhostShader, TextureFade, COLOR_FIELDS)

}  // namespace
}  // namespace game::clips
