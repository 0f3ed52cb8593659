#pragma once

#include "protocol/records/Expeditions.h"
#include "state/LoginManager.h"
#include "state/RecordStore.h"

namespace game {

struct ExpeditionSetting;
struct ExpeditionStageSetting;

/// Where the player stands in each expedition, today's entries, the teams, and the HP and ST that heroes and monsters keep between battles.
/// Normal expeditions share these; each one of an event has its own.
class ExpeditionManager final : public LoginManager<ExpeditionManager> {
public:
    void LoadData(const Ref<ExpeditionSetData>& setData, const Array<Ref<ExpeditionData>>& expeditions,
                  const Array<Ref<ExpeditionHeroStateData>>& heroStates, const Array<Ref<ExpeditionMonsterStateData>>& monsterStates,
                  const Array<Ref<ExpeditionTeamData>>& teams);
    void UpdateData(const Ref<ExpeditionSetData>& setData);
    void UpdateData(const Array<Ref<ExpeditionData>>& expeditions) { _expeditions.Update(expeditions); }
    void UpdateData(const Array<Ref<ExpeditionHeroStateData>>& heroStates) { _heroStates.Update(heroStates); }
    void UpdateData(const Array<Ref<ExpeditionMonsterStateData>>& monsterStates) { _monsterStates.Update(monsterStates); }
    void UpdateData(const Array<Ref<ExpeditionTeamData>>& teams) { _teams.Update(teams); }

    Guid AccountId() const { return _setData ? _setData->AccountId : Guid(); }
    /// Entries used today.
    int32_t UseTimes() const;

    Ref<ExpeditionData> GetData(uint32_t expeditionId) const { return _expeditions.Find(expeditionId); }
    /// The normal expedition that is under way; never that of an event.
    Ref<ExpeditionData> GetRuningData() const;
    /// Whether the choices of the last run led to the end. `logStages` gets the stages on that way.
    static bool IsExpeditionLogFinal(const Ref<ExpeditionData>& data, Array<Row<ExpeditionStageSetting>>& logStages);
    /// The stage whose win opens expeditions.
    static uint32_t ExpeditionSystemOpenStageId();

    /// In all expeditions.
    int32_t DeadHeroCount() const;
    Ref<ExpeditionHeroStateData> GetHeroStates(Row<ExpeditionSetting> expeditionXml, const Guid& heroId) const;
    Ref<ExpeditionMonsterStateData> GetMonsterState(Row<ExpeditionSetting> expeditionXml, int32_t wave, MonsterPositionType position) const;

    Ref<ExpeditionTeamData> GetTeam(uint32_t team) const { return _teams.Find(team); }
    static bool CheckHasMember(const Ref<ExpeditionTeamData>& team);
    bool IsEquipInTeam(const Guid& equipId) const;

private:
    Ref<ExpeditionSetData> _setData;
    RecordStore<&ExpeditionData::ExpeditionId> _expeditions;
    RecordStore<&ExpeditionHeroStateData::Id> _heroStates;
    RecordStore<&ExpeditionMonsterStateData::Id> _monsterStates;
    RecordStore<&ExpeditionTeamData::Team> _teams;
};

}  // namespace game
