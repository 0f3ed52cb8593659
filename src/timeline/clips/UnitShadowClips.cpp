#include "timeline/clips/Bodies.h"

namespace game::clips {
namespace {

using Unit = Handle<SkillHero>;

struct UnitShadowAlpha final : UnitChangeAsset, AlphaChange {
    bool FollowTime = true;
    /// What it sets without `FollowTime`.
    float Alpha = 1;
    CLIP(UnitShadowAlpha, UnitChangeAsset)
    UnitChange Change() const override { return UnitChange::ShadowAlpha; }
};
class UnitShadowAlphaBehaviour final : public BlendClip<UnitShadowAlpha> {
    Array<Unit> _heroes;

    bool Prepare() override {
        _heroes = Units();
        Write(Clip().StartAlpha);
        return true;
    }
    void Blend(float progress) override { Write(Clip().AlphaAt(progress)); }
    void Jump() override { Write(Clip().Alpha); }
    bool IsPreparing() const override { return true; }
    void Write(float alpha) const {
        for (const Unit& hero : _heroes) {
            if (hero) hero->SetShadowAlpha(alpha);
        }
    }
};
CLIP_FIELDS(UnitShadowAlpha, FollowTime, StartAlpha, EndAlpha, Alpha, Curve)

struct UnitShadowMove final : UnitChangeAsset, VectorChange {
    TimelineEnum::ShadowMoveType MoveType = TimelineEnum::ShadowMoveType::OffsetFromCurrent;
    Vector3 Offset;
    bool Mirror = true;
    CLIP(UnitShadowMove, UnitChangeAsset)
    UnitChange Change() const override { return UnitChange::ShadowMove; }
};
class UnitShadowMoveBehaviour final : public VectorClip<UnitShadowMove, Unit> {
    bool Prepare() override { return !LacksItsUnit() && VectorClip::Prepare(); }
    Array<Unit> Subjects() const override { return Units(); }
    Vector3 Read(SkillHero& unit) const override { return unit.ShadowPosition->Position(); }
    void Write(SkillHero& unit, Vector3 position) const override { unit.ShadowPosition->SetPosition(position); }
    Span Plan(Vector3 current) const override {
        if (Clip().MoveType != TimelineEnum::ShadowMoveType::OffsetFromCurrent) return {current, Vector3::Zero};
        return {current, current + MirroredX(Clip().Offset, Clip().Mirror && IsFlipShow())};
    }
    bool IsPreparing() const override { return true; }
};
CLIP_FIELDS(UnitShadowMove, MoveType, Offset, FollowTime, CurveX, CurveY, CurveZ, Mirror)

struct UnitShadowScale final : UnitChangeAsset, ScaleChange {
    CLIP(UnitShadowScale, UnitChangeAsset)
    UnitChange Change() const override { return UnitChange::ShadowScale; }
};
class UnitShadowScaleBehaviour final : public VectorClip<UnitShadowScale, Unit> {
    Array<Unit> Subjects() const override { return Units(); }
    Vector3 Read(SkillHero& unit) const override { return unit.ShadowClipScale(); }
    void Write(SkillHero& unit, Vector3 scale) const override { unit.SetShadowClipScale(scale.XY()); }
    Span Plan(Vector3 current) const override { return Clip().Plan(current); }
};
CLIP_FIELDS(UnitShadowScale, ScaleType, UseX, UseY, Scale, FollowTime, CurveX, CurveY)

}  // namespace
}  // namespace game::clips
