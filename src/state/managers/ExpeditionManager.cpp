#include "state/managers/ExpeditionManager.h"

#include "core/GData.h"
#include "core/Tables.h"
#include "rules/expeditions/ExpeditionProcess.h"
#include "state/StoredJson.h"
#include "state/TeamMembers.h"

namespace game {

static const ManagerService<ExpeditionManager> service;

/// The `ExpeditionId` in the states of an expedition's heroes and monsters.
static uint32_t StateIdOf(Row<ExpeditionSetting> expedition) {
    return expedition && expedition->EffectType == ExpeditionEffectType::Activity ? expedition->Id : 0;
}

void ExpeditionManager::LoadData(const Ref<ExpeditionSetData>& setData, const Array<Ref<ExpeditionData>>& expeditions,
                                 const Array<Ref<ExpeditionHeroStateData>>& heroStates,
                                 const Array<Ref<ExpeditionMonsterStateData>>& monsterStates, const Array<Ref<ExpeditionTeamData>>& teams) {
    UpdateData(setData);
    _expeditions.Load(expeditions);
    _heroStates.Load(heroStates);
    _monsterStates.Load(monsterStates);
    _teams.Load(teams);
    SetReady();
}

void ExpeditionManager::UpdateData(const Ref<ExpeditionSetData>& setData) {
    if (setData) _setData = setData;
}

int32_t ExpeditionManager::UseTimes() const {
    if (!_setData) return 0;
    return ExpeditionProcess::GetUseTimes(_setData->UseTimes, _setData->UseTimesUpdateTime, GData::ServerTime(), ResetTime());
}

Ref<ExpeditionData> ExpeditionManager::GetRuningData() const {
    auto running = _expeditions.Where([](const ExpeditionData& data) {
        Row<ExpeditionSetting> expedition = Tables().Expedition.Find(data.ExpeditionId);
        return data.ExpeditionStageId != 0 && expedition && expedition->EffectType == ExpeditionEffectType::None;
    });
    return running.IsEmpty() ? nullptr : *std::ranges::min_element(running, {}, &ExpeditionData::ExpeditionId);
}

bool ExpeditionManager::IsExpeditionLogFinal(const Ref<ExpeditionData>& data, Array<Row<ExpeditionStageSetting>>& logStages) {
    logStages.Clear();
    if (!data) return false;
    auto choices = FromStoredJson<Array<int32_t>>(data->LastSelectLog);
    if (choices.IsNull()) choices = Empty;
    return ExpeditionProcess::IsExpeditionLogFinal(Tables(), data->ExpeditionId, choices, logStages);
}

uint32_t ExpeditionManager::ExpeditionSystemOpenStageId() {
    Rows<ExpeditionSetting> expeditions = Tables().Expedition.All();
    return expeditions.IsEmpty() ? 0 : std::ranges::min(expeditions, {}, &ExpeditionSetting::Id)->OpenStageId;
}

int32_t ExpeditionManager::DeadHeroCount() const {
    return std::ranges::count(_heroStates, 0, &ExpeditionHeroStateData::HP);
}

Ref<ExpeditionHeroStateData> ExpeditionManager::GetHeroStates(Row<ExpeditionSetting> expeditionXml, const Guid& heroId) const {
    return _heroStates.FirstWhere([&](const auto& hero) { return hero.ExpeditionId == StateIdOf(expeditionXml) && hero.HeroId == heroId; });
}

Ref<ExpeditionMonsterStateData> ExpeditionManager::GetMonsterState(Row<ExpeditionSetting> expeditionXml, int32_t wave,
                                                                   MonsterPositionType position) const {
    return _monsterStates.FirstWhere([&](const auto& monster) {
        return monster.ExpeditionId == StateIdOf(expeditionXml) && monster.Wave == wave && monster.Position == position;
    });
}

bool ExpeditionManager::CheckHasMember(const Ref<ExpeditionTeamData>& team) {
    return TeamHasMember(team);
}

bool ExpeditionManager::IsEquipInTeam(const Guid& equipId) const {
    return AnyTeamWears(_teams, equipId);
}

}  // namespace game
