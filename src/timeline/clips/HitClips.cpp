/*
 * Spreads damage and healing over the length of a clip as a number of hits, and plays hurt voices.
 * Each hit clip first announces its whole weight to its targets when the graph starts, then
 * releases that weight in parts as it advances. `HitClip` does this for both kinds, which differ
 * only in the two `TargetInfo` methods that they pass in.
 */
#include "libs/utilities/Utility.h"
#include "timeline/clips/NXPlayableBehaviour.h"

namespace game::clips {
namespace {

struct HitAsset : NXPlayableAsset {
    TimelineEnum::DamageTargetType TargetType = TimelineEnum::DamageTargetType::AllTargets;
    int32_t Hit = 1;
    /// The clip's share of a target's amount, relative to the weights of all hit clips.
    float Weight = 1;
    RECORD(HitAsset, NXPlayableAsset)
};
RECORD_FIELDS("HitAsset", HitAsset, TargetType, Hit, Weight)

using TargetCall = void (TargetInfo::*)(float weight, int32_t hit);

/// Releases its hits evenly over its length, the first one at its start.
template <TargetCall Announce, TargetCall Release>
class HitClip final : public NXPlayableBehaviour<HitAsset> {
    float _cumulativeWeight = 0;
    int32_t _cumulativeHit = 0;

    void OnGraphStart() override {
        // Announcing comes before any release, since a clip's share depends on the weights of all
        // hit clips.
        if (Check()) CallTargets(Announce, Clip().Weight, Clip().Hit);
    }
    void Advance(float progress) override {
        // With 3 hits, progress 0 gives 1, 0.34 gives 2 and 0.67 gives 3. Progress 1 would give 4,
        // which the next line rejects.
        int32_t due = Utility::Truncate<int32_t>(progress * static_cast<float>(Clip().Hit)) + 1;
        if (due <= Clip().Hit) ReleaseUpTo(due);
    }
    void End() override { ReleaseUpTo(Clip().Hit); }
    bool EndsWhenHalted() const override { return true; }

    void ReleaseUpTo(int32_t due) {
        // Makes repeated calls harmless, and with `Hit` at 0 returns before the division below.
        if (due <= _cumulativeHit) return;
        // A long frame can owe several hits; they go out in one call with their joint share.
        const int32_t hits = due - _cumulativeHit;
        _cumulativeHit = due;
        float share = Clip().Weight * static_cast<float>(hits) / static_cast<float>(Clip().Hit);
        // The last hit takes what is left, so that rounding loses no weight.
        if (due == Clip().Hit) share = Clip().Weight - _cumulativeWeight;
        _cumulativeWeight += share;
        CallTargets(Release, share, hits);
    }
    void CallTargets(TargetCall call, float weight, int32_t hits) const {
        // The targets are looked up at each call, and `TargetsOf` has dropped empty ones, so they
        // can be dereferenced.
        for (const auto& target : Editor().TargetsOf(Clip().TargetType)) (*target.*call)(weight, hits);
    }
};

struct OtherDamageValue final : HitAsset {
    CLIP(OtherDamageValue, HitAsset)
};
using OtherDamageValueBehaviour = HitClip<&TargetInfo::AddJumpDamageWeight, &TargetInfo::PlayJumpDamage>;
CLIP_FIELDS(OtherDamageValue)

struct OtherRecoverHP final : HitAsset {
    CLIP(OtherRecoverHP, HitAsset)
};
using OtherRecoverHPBehaviour = HitClip<&TargetInfo::AddRecoverHPWeight, &TargetInfo::PlayRecoverHP>;
CLIP_FIELDS(OtherRecoverHP)

struct OtherPlayHurtVoice final : NXPlayableAsset {
    CLIP(OtherPlayHurtVoice, NXPlayableAsset)
};
class OtherPlayHurtVoiceBehaviour final : public NXPlayableBehaviour<OtherPlayHurtVoice> {
    bool Begin() override {
        for (const auto& target : Editor().TargetsOf(TimelineEnum::DamageTargetType::AllTargets)) target->PlayHurtVoice();
        return true;
    }
};
CLIP_FIELDS(OtherPlayHurtVoice)

}  // namespace
}  // namespace game::clips
