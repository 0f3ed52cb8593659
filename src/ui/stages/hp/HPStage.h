#pragma once

#include "ui/shared/team/Members.h"
#include "ui/stages/hp/Encounter.h"

namespace protocol {
enum class CreateBattleResultType : uint8_t;
}

namespace game {

class TeamClearShowData;

/// What `HPStageInfoWnd` shows and opens. Towers and expeditions each have a subclass.
struct HPStage {
    struct Refusals {
        CreateBattleResultType Dead, CanNotIn, NeedNotIn;
    };

    Encounter Enemies;
    Text TitleText = "", TeamName = "";
    /// True on an EX floor: three waves of heroes fight, and none keeps its HP.
    bool HeroExSetActive = false;
    bool CanGoBattle = true, CanSkipBattle = false, DropItemsForFirstPassClear = false;

    static std::shared_ptr<const HPStage> Of(Row<TowerStageSetting> floor);
    static std::shared_ptr<const HPStage> Of(Row<ExpeditionSetting> expedition);
    virtual ~HPStage() = default;

    bool EditTeamBtnActive() const { return !HeroExSetActive; }
    /// The first reason why the team cannot fight, else `Success`.
    CreateBattleResultType CheckTeam() const;

    /// As it is saved now.
    virtual Members Team() const = 0;
    virtual KeptState GetHeroState(const Guid& heroId) const = 0;
    virtual void OpenTeamWnd(int32_t wave, Action<> closed, const std::optional<TeamClearShowData>& clearTeam) const = 0;
    virtual void OpenClearTeams(Action<> copied, Action<int32_t, TeamClearShowData> use) const = 0;
    virtual void OpenEnemyInfo(const Handle<SceneObject>& background) const = 0;

private:
    virtual Refusals RefusalsOfMode() const = 0;
};

}  // namespace game
