/*
 * Answers where heroes and gear are already used in a team, and keeps the edited copy for modes
 * that save all waves together. ReflashTeam fills the copy from the stored team,
 * UpdateTempWaveTeam puts the slots of one wave into it, and the lookups, the change test and
 * FindEmptyWave then read it. Slots not yet handed over are unknown to all of these.
 */
#include "ui/team/waves/WndDataSetBase.h"

#include "rules/battle/BattleUnit.h"

namespace game {

HeroState WndDataSetBase::GetStateAction(const BattleUnit& hero) const {
    return {.Hp = hero.MaxHP()};
}

// Judges by the kind of hero and the stage alone; the hero's own id is ignored.
HeroEligibility WndDataSetBase::CheckHeroBanAction(uint32_t heroId, const Guid&) const {
    return HeroEligibility::InStage(_stageXml, heroId);
}

int32_t WndDataSetBase::CheckHeroOtherWaveAction(const Guid& heroId, int32_t filterWave) const {
    const Members others = OtherWaves(filterWave);
    auto found = std::ranges::find(others, heroId, &HpTeamMemberData::HeroId);
    // Waves start at 1, which leaves 0 free to mean that no other wave has the hero.
    return found == others.end() ? 0 : found->Wave;
}

WavePlace WndDataSetBase::CheckEquipOtherWaveAction(const Guid& equipId, int32_t filterWave) const {
    for (const HpTeamMemberData& member : OtherWaves(filterWave)) {
        if (member.Wears(equipId)) return {member.Wave, member.Position};
    }
    return {};
}

Members TeamCopy::AllWaves() const {
    Members members;
    // Restores the wave order, which edits disturb: after an update of wave 1 the copy may run 2,
    // 3, 1.
    for (int32_t wave = 1; wave <= WaveAmount(); ++wave) members.AddRange(InWave(_tempHpTeamMemberDatas, wave));
    return members;
}

bool TeamCopy::HaveTeamChange() const {
    // The copy has the empty places of each wave that was shown, which need not be stored.
    auto filled = [&](Members members) {
        // Works on copies, so neither team loses its empty places.
        members.RemoveIf([](const HpTeamMemberData& member) { return member.IsEmptyData(); });
        if (!Parts().Command) {
            for (HpTeamMemberData& member : members) member.Command = {};
        }
        return members;
    };
    // Order must not count, because UpdateTempWaveTeam moves the edited wave to the end.
    return !std::ranges::is_permutation(filled(_tempHpTeamMemberDatas), filled(StoredTeam()));
}

// Replaces the wave as a whole. The new entries must carry this wave number, as the copy is
// divided by it alone.
void TeamCopy::UpdateTempWaveTeam(const Members& datas, int32_t wave) {
    _tempHpTeamMemberDatas = OutsideWave(_tempHpTeamMemberDatas, wave);
    _tempHpTeamMemberDatas.AddRange(datas);
}

void TeamCopy::SetOtherWaveHeroEmpty(const Array<Guid>& heroIds, int32_t nowWave) {
    // The whole entry goes, gear included, while the current wave keeps its heroes.
    _tempHpTeamMemberDatas.RemoveIf(
        [&](const HpTeamMemberData& member) { return member.Wave != nowWave && heroIds.Contains(member.HeroId); });
}

void TeamCopy::SetOtherWaveEquipEmpty(const Array<Guid>& equipIds, int32_t) {
    for (HpTeamMemberData& member : _tempHpTeamMemberDatas) member.TakeOff(equipIds);
}

std::optional<WndDataSetBase::EmptyWave> TeamCopy::FindEmptyWave() const {
    for (int32_t wave = 1; wave <= WaveAmount(); ++wave) {
        // Also true for a wave with no entries at all, so a wave never filled counts as empty. The
        // lowest such wave is reported.
        if (std::ranges::all_of(GetWaveTeam(wave), &HpTeamMemberData::IsEmptyData)) return EmptyWave {wave, _emptyWaveText};
    }
    return {};
}

}  // namespace game
