#pragma once

#include "core/Prelude.h"
#include "engine/scene/Handle.h"

namespace game {

class SkillHero;

/// The style of a target's numbers. The battle scene extends it.
struct JumpDamageInfo {
    bool IsMiss = false, IsCrit = false;
    RECORD(JumpDamageInfo)
};

/// One target of a skill: its unit, and the amount that the battle has decided, to be shown as a number for each hit.
class TargetInfo {
public:
    /// The amount, the count of the hit from 1, whether it is the last one, the style.
    using PlayAction = Action<int64_t, int32_t, bool, Ref<JumpDamageInfo>>;

    /// `damage` is also the amount that heal clips show. `playAction` runs for each number, after the unit has shown it.
    TargetInfo(Handle<SkillHero> hero, int64_t damage, Ref<JumpDamageInfo> jumpDamage = New<JumpDamageInfo>(), PlayAction playAction = {});
    TargetInfo(const TargetInfo&) = delete;

    const Handle<SkillHero> TargetHero;
    const Ref<JumpDamageInfo> JumpDamage;

    // Every hit clip adds its weight and its hits before any clip starts. While it runs, it shows them part by part.
    void AddJumpDamageWeight(float weight, int32_t hit) { _damageValueInfo.Add(weight, hit); }
    void AddRecoverHPWeight(float weight, int32_t hit) { _recoverHPInfo.Add(weight, hit); }
    void PlayJumpDamage(float weight, int32_t hit) { _damageValueInfo.Release(weight, hit); }
    void PlayRecoverHP(float weight, int32_t hit) { _recoverHPInfo.Release(weight, hit); }
    void PlayHurtVoice() const;

private:
    /// Splits a total over hits by their weights. The last hit shows what is left, so the numbers add up. Without any weight, each
    /// `Release` shows the whole total.
    class JumpValueInfo {
    public:
        std::function<void(int64_t amount, int32_t hit, bool isLastHit)> PlayAciton;

        explicit JumpValueInfo(int64_t total) : _totalDamage(total) {}
        void Add(float weight, int32_t hit);
        void Release(float weight, int32_t hit);

    private:
        int64_t _totalDamage, _cumulativeDamage = 0;
        int32_t _totalHit = 0, _cumulativeHit = 0;
        float _totalWeight = 0, _cumulativeWeight = 0;

        void ShowHit(float weight);
    };

    PlayAction _playAction;
    JumpValueInfo _damageValueInfo, _recoverHPInfo;
};

/// A timeline shares its targets with the timelines that it inserts. Entries may be null.
using TargetList = Array<std::shared_ptr<TargetInfo>>;

/// The unit of each entry; empty where there is none.
Array<Handle<SkillHero>> HerosOf(const TargetList& targets);

}  // namespace game
