/*
 * Puts tower floors and expeditions behind one interface for the stage window. Each subclass fills
 * the public fields once, in its constructor, and asks its manager for the team and the hero
 * states at every call. `HPStage::Of` picks the subclass by the type of the row. `CheckTeam` is
 * shared: it works through the virtual methods, and the subclass adds only its own refusal codes.
 */
#include "ui/stages/hp/HPStage.h"

#include "core/Widgets.h"
#include "rules/expeditions/ExpeditionRows.h"
#include "rules/stages/StageRows.h"
#include "rules/towers/TowerRows.h"
#include "state/managers/ExpeditionManager.h"
#include "state/managers/HeroManager.h"
#include "state/managers/StageManager.h"
#include "state/managers/TowerManager.h"
#include "ui/shared/team/Lineup.h"
#include "ui/stages/expedition/ExpeditionFacts.h"
#include "ui/stages/hp/HPEnemyInfoWnd.h"
#include "ui/team/HPEditTeamWnd.h"
#include "ui/team/copies/PassClearTeamExWnd.h"
#include "ui/team/copies/PassClearTeamWnd.h"

namespace game {

namespace {

using enum CreateBattleResultType;

// `kExpeditionTeam` is used as it stands; the others are formats that take a name.
constexpr uint32_t kTowerTeam = 11110, kExpeditionTitle = 11121, kExpeditionTeam = 11122, kEventExpeditionTeam = 11126;

// A normal or an EX floor. Its fields are a snapshot of the player's standing, so progress made
// later needs a new object.
class TowerFloor final : public HPStage {
public:
    explicit TowerFloor(Row<TowerStageSetting> floor) : _floor(floor) {
        const FloorStanding standing = FloorStanding::Of(floor);
        Enemies = Encounter::Of(floor);
        HeroExSetActive = standing.IsEx();
        CanGoBattle = standing.CanGoBattle();
        // On a cleared floor the first-pass items are shown as already received.
        DropItemsForFirstPassClear = standing.IsCleared();
        // Without a stage the title stays empty, and `HPStageInfoWnd::Create` then opens no
        // window.
        if (Enemies.StageXml) TitleText = Enemies.StageXml->Name;
        const Row<TowerSetting> tower = Tables().Tower.Find(floor->TowerId);
        Text title = "";
        if (tower) title = standing.IsEx() ? tower->TitleEx : tower->Title;
        TeamName = FormatString(kTowerTeam, title);
    }

    Members Team() const override {
        const TowerManager& towers = Service<TowerManager>();
        // A tower keeps two teams, one for its normal floors and one for its EX floors.
        return MembersOf(HeroExSetActive ? towers.GetExTeam(_floor->TowerId) : towers.GetNormalTeam(_floor->TowerId));
    }
    KeptState GetHeroState(const Guid& heroId) const override {
        // Heroes on an EX floor have no kept state. The default HP of -1 counts as full, so
        // `CheckTeam` cannot refuse them as dead.
        return HeroExSetActive ? KeptState() : KeptState::Of(Service<TowerManager>().GetHeroStates(_floor->TowerId, heroId));
    }
    void OpenTeamWnd(int32_t wave, Action<> closed, const std::optional<TeamClearShowData>& clearTeam) const override {
        HPEditTeamWnd::CreateForTower(_floor, wave, closed, clearTeam);
    }
    void OpenClearTeams(Action<> copied, Action<int32_t, TeamClearShowData> use) const override {
        // The EX window gets only `copied`; `use` serves the normal team alone.
        if (HeroExSetActive) return PassClearTeamExWnd::Create(_floor->TowerId, TowerTeamData::ExTeam, _floor->StageId, copied);
        PassClearTeamWnd::Create(PassClearTeamProcessType::Tower, _floor->TowerId, TowerTeamData::NormalTeam, _floor->StageId, copied, use);
    }
    // The 0 names no default monster, so the first in the list is selected.
    void OpenEnemyInfo(const Handle<SceneObject>& background) const override { HPEnemyInfoWnd::Create(_floor, 0, background); }

private:
    Row<TowerStageSetting> _floor;

    // The order must match `Refusals`: dead, not allowed, required hero absent. All three have the
    // same type, so a swap would still compile.
    Refusals RefusalsOfMode() const override { return {Tower_HeroDead, Tower_HeroCanNotIn, Tower_HeroNeedNotIn}; }
};

// The stage that an expedition run has reached. Without a run there is no stage, and the title
// then gets floor 0.
class ExpeditionStop final : public HPStage {
public:
    explicit ExpeditionStop(Row<ExpeditionSetting> expedition) : _expedition(expedition) {
        const Row<ExpeditionStageSetting> stage = ExpeditionFacts::StageReached(*expedition);
        const bool isEvent = ExpeditionFacts::IsEvent(*expedition);
        Enemies = Encounter::Of(expedition);
        TitleText = FormatString(kExpeditionTitle, expedition->ExpeditionName, stage ? stage->Floor : 0);
        TeamName = isEvent ? FormatString(kEventExpeditionTeam, expedition->ExpeditionName) : GetString(kExpeditionTeam);
        // Only an event expedition that has been cleared can be skipped.
        CanSkipBattle = isEvent && ExpeditionFacts::IsCleared(*expedition);
    }

    Members Team() const override { return MembersOf(Service<ExpeditionManager>().GetTeam(ExpeditionTeamOf(_expedition))); }
    KeptState GetHeroState(const Guid& heroId) const override {
        return KeptState::Of(Service<ExpeditionManager>().GetHeroStates(_expedition, heroId));
    }
    void OpenTeamWnd(int32_t wave, Action<> closed, const std::optional<TeamClearShowData>& clearTeam) const override {
        HPEditTeamWnd::CreateForExpedition(_expedition, wave, closed, clearTeam);
    }
    void OpenClearTeams(Action<> copied, Action<int32_t, TeamClearShowData> use) const override {
        // Needs a stage. This holds in the window, which is not opened for an expedition without
        // one.
        PassClearTeamWnd::Create(PassClearTeamProcessType::Expedition, 0, ExpeditionTeamOf(_expedition), Enemies.StageXml->Id, copied, use);
    }
    void OpenEnemyInfo(const Handle<SceneObject>& background) const override { HPEnemyInfoWnd::Create(_expedition, 0, background); }

private:
    Row<ExpeditionSetting> _expedition;

    Refusals RefusalsOfMode() const override { return {Expedition_HeroDead, Expedition_HeroCanNotIn, Expedition_HeroNeedNotIn}; }
};

}  // namespace

std::shared_ptr<const HPStage> HPStage::Of(Row<TowerStageSetting> floor) {
    return std::make_shared<TowerFloor>(floor);
}

std::shared_ptr<const HPStage> HPStage::Of(Row<ExpeditionSetting> expedition) {
    return std::make_shared<ExpeditionStop>(expedition);
}

// Goes through the team in its saved order, and the first hero with a problem decides the answer.
// A dead hero is reported before a ban on the same hero.
CreateBattleResultType HPStage::CheckTeam() const {
    Array<uint32_t> heroIds = Empty;
    for (const HpTeamMemberData& member : Team()) {
        const Ref<HeroData> hero = Service<HeroManager>().GetHero(member.HeroId);
        // A member whose hero is no longer found is passed over. A team of nothing but such
        // members ends up as empty.
        if (!hero) continue;
        // Exactly 0 means dead. A hero without a saved state has -1 and may fight.
        if (GetHeroState(member.HeroId).HP == 0) return RefusalsOfMode().Dead;
        if (!StageManager::HeroCanInStage(Enemies.StageXml, hero->HeroId)) return RefusalsOfMode().CanNotIn;
        heroIds.Add(hero->HeroId);
    }
    if (heroIds.IsEmpty()) return Team_Has_No_Hero;
    // The required heroes concern the team as a whole, so they are checked last, against the ids
    // collected above.
    return StageManager::CheckNeedHerosHave(Enemies.StageXml, heroIds) ? Success : RefusalsOfMode().NeedNotIn;
}

}  // namespace game
