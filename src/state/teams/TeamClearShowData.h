#pragma once

#include "core/Prelude.h"
#include "protocol/records/Teams.h"

namespace game {

/// The team with which another player cleared a stage.
class TeamClearShowData {
public:
    explicit TeamClearShowData(Ref<TeamClearData> data) : _data(std::move(data)) {}

    Guid UniqueId() const { return _data->UniqueId; }
    Guid AccountId() const { return _data->AccountId; }
    int32_t PlayerLevel() const { return _data->PlayerLevel; }
    uint32_t StageId() const { return _data->StageId; }
    DateTime ClearTime() const { return _data->ClearTime; }
    /// Empty when the record cannot be read. No wave and no hero is null.
    const Array<Ref<TeamClearWaveData>>& HeroWaves() const;
    /// False also when the record cannot be read: copying it would only empty the player's own team.
    bool HasHeroes() const;

private:
    Ref<TeamClearData> _data;
    mutable std::optional<Array<Ref<TeamClearWaveData>>> _waves;
};

}  // namespace game
