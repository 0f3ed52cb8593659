#pragma once

#include "timeline/SkillHero.h"
#include "timeline/TimelineEditor.h"

namespace game::clips {

/// What a clip with the settings `T` does. Kinds fill in `Begin`, `Advance` and `End`, which run only when the clip may play.
template <class T>
class NXPlayableBehaviour : public ClipBehaviour {
public:
    void Initialize(Ref<T> asset, SceneObject& owner) {
        m_Asset = std::move(asset);
        m_TimelineEditor = owner.Get<TimelineEditor>();
    }

    void OnClipStart() final {
        if (!CanPlay()) return;
        _hasBegun = true;
        Started = Begin();
    }
    void OnPrepare(double time, double duration) final {
        if (IsPreparing()) Process(time, duration);
    }
    void OnProcess(double time, double duration) final {
        if (!IsPreparing()) Process(time, duration);
    }
    void OnClipEnd() override {
        if (EndsWhenHalted() ? Check() && Started : CanPause()) End();
    }

protected:
    Handle<TimelineEditor> m_TimelineEditor;
    Ref<T> m_Asset;
    bool Started = false;

    /// If it returns false, neither `Advance` nor `End` will run.
    virtual bool Begin() { return true; }
    /// Runs each frame; `progress` goes from 0 to 1.
    virtual void Advance(float progress) {}
    virtual void End() {}
    /// True for clips that advance before all others in a frame.
    virtual bool IsPreparing() const { return false; }
    /// True when `End` also runs as the timeline is paused or stopped.
    virtual bool EndsWhenHalted() const { return false; }

    bool Check() const { return m_TimelineEditor && m_Asset && m_Asset->IsPlay; }
    bool CanPlay() const { return Check() && !_hasBegun; }
    /// False while the timeline is paused or stopped.
    bool CanPause() const { return Check() && Started && !Editor().IsHalted(); }
    bool CanProcessFrame() const { return Check() && Started && Clock::Scale() != 0; }

    TimelineEditor& Editor() const { return *m_TimelineEditor; }
    const T& Clip() const { return *m_Asset; }
    bool IsFlipShow() const { return Editor().IsFlipShow(); }
    /// The units that the clip's `HeroType` names, without those that are gone.
    Array<Handle<SkillHero>> Units() const {
        Array<Handle<SkillHero>> units = Editor().UnitsOf(Clip().HeroType);
        units.RemoveIf([](const Handle<SkillHero>& unit) { return !unit; });
        return units;
    }
    /// True when the clip's `HeroType` names a single unit, which is not there.
    bool LacksItsUnit() const { return Clip().HeroType <= TimelineEnum::HeroType::MainTarget && Units().IsEmpty(); }

private:
    /// Never cleared, so that no clip begins again after a pause. `Started` stays false for clips that are done in `Begin`.
    bool _hasBegun = false;

    void Process(double time, double duration) {
        if (CanProcessFrame()) Advance(duration > 0 ? static_cast<float>(time / duration) : 1);
    }
};

}  // namespace game::clips
