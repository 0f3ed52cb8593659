/*
 * Turns a target's one total into the numbers shown for its hits. Clips first register weights and
 * hits with Add; later each Release takes its share, and ShowHit sends the amount through
 * PlayAciton to the unit and then to the caller's action. Damage and healing count separately from
 * the same total.
 */
#include "timeline/TargetInfo.h"

#include "libs/utilities/Utility.h"
#include "timeline/SkillHero.h"

namespace game {

RECORD_FIELDS("JumpDamageInfo", JumpDamageInfo, IsMiss, IsCrit)

TargetInfo::TargetInfo(Handle<SkillHero> hero, int64_t damage, Ref<JumpDamageInfo> jumpDamage, PlayAction playAction)
    : TargetHero(std::move(hero)),
      JumpDamage(std::move(jumpDamage)),
      _playAction(std::move(playAction)),
      _damageValueInfo(damage),
      _recoverHPInfo(damage) {
    // The lambda keeps `this`, so the TargetInfo must stay at its address while numbers are shown.
    auto showBy = [this](auto play) {
        return [this, play](int64_t amount, int32_t hit, bool isLastHit) {
            if (TargetHero) (*TargetHero.*play)(amount, hit, isLastHit, JumpDamage);
            _playAction(amount, hit, isLastHit, JumpDamage);
        };
    };
    _damageValueInfo.PlayAciton = showBy(&SkillHero::PlayJumpDamage);
    _recoverHPInfo.PlayAciton = showBy(&SkillHero::PlayRecoverHP);
}

void TargetInfo::PlayHurtVoice() const {
    if (TargetHero) TargetHero->PlayHurtVoice();
}

Array<Handle<SkillHero>> HerosOf(const TargetList& targets) {
    Array<Handle<SkillHero>> heros;
    for (const auto& target : targets) heros.Add(target ? target->TargetHero : nullptr);
    return heros;
}

void TargetInfo::JumpValueInfo::Add(float weight, int32_t hit) {
    _totalWeight += weight;
    _totalHit += hit;
}

void TargetInfo::JumpValueInfo::Release(float weight, int32_t hit) {
    if (hit == 0 || _cumulativeHit >= _totalHit) return;
    if (_totalWeight == 0) return PlayAciton(_totalDamage, 1, true);
    float each = weight / static_cast<float>(hit), given = 0;
    for (int32_t i = 1; i <= hit; ++i) {
        // The clip's last hit takes the remainder, so its float shares add up to `weight`.
        ShowHit(i == hit ? weight - given : each);
        given += each;
    }
}

void TargetInfo::JumpValueInfo::ShowHit(float weight) {
    ++_cumulativeHit;
    const bool isLast = _cumulativeHit == _totalHit;
    int64_t reached = _totalDamage;
    if (!isLast) {
        _cumulativeWeight += weight;
        // Truncating the running total keeps rounding from piling up: 100 over three hits of
        // weight 1 reaches 33, 66 and 100, and shows 33, 33 and 34.
        reached = Utility::Truncate<int64_t>(_cumulativeWeight * static_cast<float>(_totalDamage) / _totalWeight);
    }
    const int64_t amount = reached - _cumulativeDamage;
    _cumulativeDamage = reached;
    PlayAciton(amount, _cumulativeHit, isLast);
}

}  // namespace game
