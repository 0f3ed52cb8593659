#pragma once

#include "engine/template/Template.h"
#include "timeline/SkillHero.h"
#include "timeline/TimelineEditor.h"

namespace game {

/// A unit like those of the battle, which notes the numbers and sounds that it is asked for.
class StageHero final : public SkillHero {
    COMPONENT(StageHero)

public:
    struct Number {
        int64_t Amount;
        bool IsHeal, IsLast;
    };
    std::vector<Number> Numbers;
    int HurtVoices = 0;

    void SetModel(const Handle<SceneObject>& model, bool flipX);
    RigView& Model() const { return *_skeletonSD; }
    std::vector<int64_t> Amounts() const;

    Vector3 GetOriginWorldPosition() const override { return Object().Position(); }
    void PlayJumpDamage(int64_t damage, int32_t, bool isLast, const Ref<JumpDamageInfo>&) override {
        Numbers.push_back({damage, false, isLast});
    }
    void PlayRecoverHP(int64_t amount, int32_t, bool isLast, const Ref<JumpDamageInfo>&) override {
        Numbers.push_back({amount, true, isLast});
    }
    void PlayHurtVoice() override { ++HurtVoices; }
};

/// Stands in for the battle that plays a timeline: it has a map and units, and notes the timeline's end and its sounds.
class SkillStage : public Owner {
public:
    Handle<MapInfo> Map;
    Array<Handle<StageHero>> Units;
    /// How often `ClipEndAction` has run.
    int Ends = 0;
    std::vector<AudioInfo> Sounds;              // all that were asked for
    std::map<AudioHandle, AudioInfo> Sounding;  // those that were not stopped

    /// Uses the map of the scene, or makes a plain one if there is none.
    SkillStage();

    /// Units on the right look to the left. Without a model they get a plain one, 2 high.
    Handle<StageHero> AddUnit(Vector3 place, const Handle<SceneObject>& model = {});
    /// The first target is the main one; each gets `amount`.
    TimelineEditorParameter Cast(const Handle<StageHero>& attacker, const Array<Handle<StageHero>>& targets, int64_t amount = 1000);
    /// Plays a copy of `timeline`.
    Handle<TimelineEditor> Play(const Handle<SceneObject>& timeline, const TimelineEditorParameter& parameter);
    /// What the battle does when a skill is over.
    void Reset();
    /// All that a timeline may change, a line for each thing.
    std::string Describe() const;

private:
    Asset<Template> _unit, _plainModel;
};

}  // namespace game
