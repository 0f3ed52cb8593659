#pragma once

#include "timeline/SkillHero.h"
#include "timeline/TimelineEditor.h"

namespace game::clips {

/// What a clip with the settings `T` does. It passes the player's calls through the gates, to the three steps that a kind fills in.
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

    /// False leaves the clip unstarted: it gets neither frames nor an end.
    virtual bool Begin() { return true; }
    /// Each frame, from 0 to 1.
    virtual void Advance(float progress) {}
    virtual void End() {}
    /// A clip that prepares advances before all others.
    virtual bool IsPreparing() const { return false; }
    /// It ends also when the timeline is paused or stopped.
    virtual bool EndsWhenHalted() const { return false; }

    bool Check() const { return m_TimelineEditor && m_Asset && m_Asset->IsPlay; }
    bool CanPlay() const { return Check() && !_hasBegun; }
    bool CanPause() const { return Check() && Started && !m_TimelineEditor->IsHalted(); }
    bool CanProcessFrame() const { return Check() && Started && Clock::Scale() != 0; }

    TimelineEditor& Editor() const { return *m_TimelineEditor; }
    const T& Clip() const { return *m_Asset; }
    bool IsFlipShow() const { return Editor().IsFlipShow(); }
    /// Those that the clip's `HeroType` names and that are there.
    Array<Handle<SkillHero>> Units() const {
        Array<Handle<SkillHero>> units = Editor().UnitsOf(Clip().HeroType);
        units.RemoveIf([](const Handle<SkillHero>& unit) { return !unit; });
        return units;
    }
    /// The clip's `HeroType` names a single unit, which is not there.
    bool LacksItsUnit() const { return Clip().HeroType <= TimelineEnum::HeroType::MainTarget && Units().IsEmpty(); }

private:
    /// Never cleared, so no clip begins anew after a pause: one that has left itself unstarted may have done all it has to.
    bool _hasBegun = false;

    void Process(double time, double duration) {
        if (CanProcessFrame()) Advance(duration > 0 ? static_cast<float>(time / duration) : 1);
    }
};

}  // namespace game::clips
