#pragma once

#include "engine/template/Template.h"
#include "timeline/SkillHero.h"
#include "timeline/TimelineEditor.h"

namespace game {

/// A unit as the battle has them, which writes down what it is to show.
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

/// What the battle is to a timeline: a map, units, and an ear for its end and its sounds.
class SkillStage : public Owner {
public:
    Handle<MapInfo> Map;
    Array<Handle<StageHero>> Units;
    /// How often `ClipEndAction` has run.
    int Ends = 0;
    /// What was asked for, and what has not been stopped.
    std::vector<AudioInfo> Sounds;
    std::map<AudioHandle, AudioInfo> Sounding;

    /// On the scene's map; without one it makes the least that a map has.
    SkillStage();

    /// Those on the right look to the left. Without a model it gets a plain one, 2 high.
    Handle<StageHero> AddUnit(Vector3 place, const Handle<SceneObject>& model = {});
    /// The first target is the main one; each gets `amount`.
    TimelineEditorParameter Cast(const Handle<StageHero>& attacker, const Array<Handle<StageHero>>& targets, int64_t amount = 1000);
    /// Plays a copy.
    Handle<TimelineEditor> Play(const Handle<SceneObject>& timeline, const TimelineEditorParameter& parameter);
    /// What the battle does when a skill is over.
    void Reset();
    /// All that a timeline may change, a line for each thing.
    std::string Describe() const;

private:
    Asset<Template> _unit, _plainModel;
};

}  // namespace game
