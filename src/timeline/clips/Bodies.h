#pragma once

#include "timeline/clips/NXPlayableBehaviour.h"
#include "timeline/clips/Settings.h"

// The behaviours that clip kinds share. A kind says what it acts on, and how that is read and written.

namespace game::clips {

/// Acts once, at its start or at its end.
template <class T>
class SwitchClip : public NXPlayableBehaviour<T> {
protected:
    virtual void Act() = 0;

    bool Begin() override {
        if (this->Clip().PlayMode == TimelineEnum::PlayMode::AtStart) Act();
        return true;
    }
    void End() final {
        if (this->Clip().PlayMode == TimelineEnum::PlayMode::AtEnd) Act();
    }
};

/// Changes something over its length, or at once without `FollowTime`. A clip that changes units tells the editor after its last change.
template <class T>
class BlendClip : public NXPlayableBehaviour<T> {
protected:
    /// Finds what the clip acts on. If it returns false, the clip does nothing.
    virtual bool Prepare() = 0;
    virtual void Blend(float progress) = 0;
    /// Sets the end value, whatever the curves say.
    virtual void Jump() = 0;
    /// Runs after the last change.
    virtual void Finish() {}

private:
    bool Begin() final {
        if (!Prepare()) return false;
        if (this->Clip().FollowTime) return true;
        Jump();
        Report();
        return false;  // nothing is left to do
    }
    void Advance(float progress) final {
        if (this->Clip().FollowTime) Blend(progress);
    }
    void End() final {
        if (!this->Clip().FollowTime) return;
        Blend(1);
        Report();
    }
    void Report() {
        Finish();
        if constexpr (std::derived_from<T, UnitChangeAsset>) this->Editor().CheckUnit(this->Clip());
    }
};

/// Changes a colour. `T` is a `ColorChange`.
template <class T>
class TintClip : public BlendClip<T> {
protected:
    virtual void Write(const Color& color) = 0;

    bool Prepare() override {
        Write(this->Clip().StartColor);
        return true;
    }
    void Blend(float progress) final { Write(this->Clip().ColorAt(progress)); }
    void Jump() final { Write(this->Clip().EndColor); }
};

/// Changes three numbers of each of its subjects. `Pointer` refers to a subject, and is false when that is gone.
template <class T, class Pointer>
class VectorClip : public BlendClip<T> {
protected:
    using Subject = std::remove_reference_t<decltype(*std::declval<Pointer>())>;
    struct Leg {
        Pointer Who;
        Span Way;
    };
    Array<Leg> _legs;

    virtual Array<Pointer> Subjects() const = 0;
    virtual Vector3 Read(Subject& subject) const = 0;
    virtual void Write(Subject& subject, Vector3 value) const = 0;
    /// The values at the start and at the end of the clip.
    virtual Span Plan(Vector3 current) const = 0;
    virtual Vector3 Between(const Span& way, float progress) const { return this->Clip().Between(way, progress); }

    bool Prepare() override {
        _legs.Clear();
        for (const Pointer& who : Subjects()) {
            if (who) _legs.Add({who, Plan(Read(*who))});
        }
        return true;
    }
    void Blend(float progress) override {
        for (const Leg& leg : _legs) {
            if (leg.Who) Write(*leg.Who, Between(leg.Way, progress));
        }
    }
    void Jump() final {
        for (const Leg& leg : _legs) Write(*leg.Who, leg.Way.To);
    }
};

/// Where a move ends: at `Offset` from a point that may move. Without a point, `Offset` is the place itself.
struct Destination {
    Vector3 Offset;
    /// When it returns nothing, the destination stays as it is.
    std::function<std::optional<Vector3>()> Point;
};

/// Moves its subjects. `T` is a `PathChange`.
template <class T, class Pointer>
class PathClip : public VectorClip<T, Pointer> {
    using Base = VectorClip<T, Pointer>;

protected:
    /// How far the subject jumps before it moves.
    virtual Vector3 GetStartOffset(const Pointer& who) const = 0;
    virtual Destination DestinationOf(const Pointer& who, uint32_t index, Vector3 start) const = 0;

    /// The clip's offset, mirrored and scaled for the attacker.
    Vector3 AttackersOffset() const { return this->Clip().GetOffset(this->Editor().Attacker(), this->IsFlipShow()); }
    Destination ToUnit(const Handle<SkillHero>& unit) const {
        return {this->Clip().GetOffset(unit, this->IsFlipShow()), [this, unit] { return this->Clip().GetReferPoint(unit); }};
    }
    Destination ToTargetsCenter() const {
        return {AttackersOffset(), [this] { return this->Editor().GetTargetWorldCenter(); }};
    }
    Destination ToCasterAndMainTargetCenter() const {
        return {AttackersOffset(), [this] { return this->Editor().GetAttackerAndMainTargetWorldCenter(); }};
    }
    Destination ToObject() const {
        return {AttackersOffset(), [this] { return this->Editor().GetObjectPosition(this->Clip().ObjectId); }};
    }

    bool Prepare() override {
        Base::Prepare();
        for (auto& [who, way] : this->_legs) {
            way.From += GetStartOffset(who);
            this->Write(*who, way.From);
        }
        _destinations.Clear();
        for (auto& [who, way] : this->_legs) {
            _destinations.Add(DestinationOf(who, _destinations.Count(), way.From));
            way.To = this->Clip().OnUsedAxes(_destinations.Last().Offset, way.From);
        }
        Follow();
        return true;
    }

private:
    Array<Destination> _destinations;  // one for each leg

    Span Plan(Vector3 current) const final { return {current, current}; }
    Vector3 Between(const Span& way, float progress) const final { return this->Clip().PositionAt(way, progress, this->IsFlipShow()); }
    void Blend(float progress) final {
        if (this->Clip().DynamicFollow) Follow();
        Base::Blend(progress);
    }
    /// Finds all destinations anew.
    void Follow() {
        for (uint32_t i = 0; i < _destinations.Count(); ++i) {
            const auto& [offset, findPoint] = _destinations[i];
            std::optional<Vector3> point = findPoint ? findPoint() : std::nullopt;
            if (!point) continue;
            Span& way = this->_legs[i].Way;
            way.To = this->Clip().OnUsedAxes(*point + offset + Direction(*point, way.From) * this->Clip().CastDirection, way.From);
        }
    }
};

}  // namespace game::clips
