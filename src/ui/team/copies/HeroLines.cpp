/*
 * Fills rows of hero cards from two sources: another player's clear record and the player's own
 * stage team. Both rows walk over their slots and not over the heroes, so spare slots are drawn
 * empty and heroes beyond the last slot are left out. The overload for EditEquipData serves the
 * player's own heroes, and also draws the empty place for a record entry that gives no hero.
 * ClearFacts and WaveMarks work out the power and the marks from the whole record.
 */
#include "ui/team/copies/HeroLines.h"

#include "core/Widgets.h"
#include "rules/battle/BattleUnit.h"
#include "state/managers/HeroManager.h"
#include "state/teams/TeamClearShowData.h"
#include "ui/widgets/cards/HeroMediumObj.h"
#include "ui/widgets/teams/TeamStrip.h"

namespace game {

RECORD_FIELDS("TeamClearHeroSet", TeamClearHeroSet, _heroObj, _equips)
RECORD_FIELDS("ClearFacts", ClearFacts, _levelText, _powerText)
COMPONENT_FIELDS(PassClearTeamWaveHero, _teamHeroSets)
COMPONENT_FIELDS(PassNormalTeamWaveHero, _teamHeroSets)

void TeamClearHeroSet::SetData(const Ref<TeamClearHeroData>& clearHeroData, bool checkHp) const {
    const Ref<HeroData> hero =
        clearHeroData ? HeroManager::CreateHero(Tables().Hero.Find(clearHeroData->HeroId), clearHeroData->Level) : nullptr;
    // Default data names no hero, so this draws an empty place over whatever the slot showed
    // before.
    if (!hero) return SetData(EditEquipData());
    // The rank and the breakthrough have to be in the hero before TeamPlace::Of derives the unit
    // from it.
    hero->RankLevel = clearHeroData->RankLevel;
    hero->BreakthroughLevel = clearHeroData->BreakthroughLevel;
    const Ref<BattleUnit> unit = TeamPlace::Of(hero).Unit;
    if (!unit) return SetData(EditEquipData());
    _heroObj->Initialize();
    _heroObj->SetDataForClearTeam(unit, clearHeroData->Power);
    _heroObj->SetPotentialStimulationVal(clearHeroData->StimulatePotentialLeve);
    _heroObj->SetDead(checkHp && clearHeroData->HP < 1);
    _equips.Show(PickEquipRows(clearHeroData->EquipIds));
}

void TeamClearHeroSet::SetData(const EditEquipData& memberData) const {
    const Ref<BattleUnit> hero = OwnUnit(memberData.HeroId);
    _heroObj->Initialize();
    _heroObj->SetData(hero, HeroSortType::Level);
    // Without an owned hero the gear is blank too, even if memberData names pieces.
    _equips.Show(hero ? EquipRowsOf(memberData) : EquipRows());
}

void PassClearTeamWaveHero::SetData(const Ref<TeamClearWaveData>& wave, bool checkHp) {
    // With 5 slots and a wave of 3 heroes, slots 3 and 4 get null. A null wave empties them all.
    for (uint32_t i = 0; i < _teamHeroSets.Count(); ++i)
        _teamHeroSets[i].SetData(wave && i < wave->Heros.Count() ? wave->Heros[i] : nullptr, checkHp);
}

void PassNormalTeamWaveHero::SetData(const Ref<TeamData>& team) {
    const TeamEquips places = CopyStageTeam(team).Equips;
    // Goes by position, so an unfilled position stays a gap in the row.
    for (uint32_t i = 0; i < _teamHeroSets.Count(); ++i) _teamHeroSets[i].SetData(places.at(i).value_or(EditEquipData()));
}

void ClearFacts::Show(const TeamClearShowData& record, int32_t lastWave) const {
    uint64_t power = 0;  // unsigned, since the numbers are another player's and may be anything
    // A record with fewer waves than lastWave just ends the sum sooner.
    for (const Ref<TeamClearWaveData>& wave : record.HeroWaves() | std::views::take(lastWave)) {
        for (const Ref<TeamClearHeroData>& hero : wave->Heros) power += static_cast<uint64_t>(hero->Power);
    }
    _levelText->text = Format("{0}", record.PlayerLevel());
    _powerText->text = record.HeroWaves().IsEmpty() ? Text("") : Format("{0}", static_cast<int64_t>(power));
}

WaveMarks WaveMarks::Of(const TeamClearShowData& record, int32_t wave) {
    auto hasSurvivor = [&](int32_t number) {
        const Ref<TeamClearWaveData> fought = ClearWaveOf(record, number);
        return fought && std::ranges::any_of(fought->Heros, [](const Ref<TeamClearHeroData>& hero) { return hero->HP > 0; });
    };
    const Ref<TeamClearWaveData> data = ClearWaveOf(record, wave);
    // A later wave without heroes gets no mark at all. Wave 1 goes on even without data, and then
    // comes out as Manual.
    if (wave > 1 && (!data || data->Heros.IsEmpty())) return {};
    // If waves 1 and 2 both have survivors, wave 2 is NotUsed; if all of wave 1 fell, wave 2 gets
    // Auto or Manual. For wave 1 this asks for number 0, which must yield no survivor.
    if (hasSurvivor(wave) && hasSurvivor(wave - 1)) return {.NotUsed = true};
    const bool isAuto = data && data->IsAuto;
    return {.Win = wave == 1 && hasSurvivor(1), .Auto = isAuto, .Manual = !isAuto};
}

}  // namespace game
