/*
 * Shows a stage and the player's team before a battle. `Create` builds the `HPStage` and opens the
 * window only if a stage row was found; `SetData` stores it and draws both halves. `SetStage` runs
 * once for each data set, while `SetTeamInfo` runs again after the team may have changed and reads
 * the saved team afresh. The buttons hand on to the `HPStage`, except that fighting and skipping
 * close the window and call back to the opener.
 */
#include "ui/stages/hp/HPStageInfoWnd.h"

#include "core/Widgets.h"
#include "protocol/records/Battles.h"
#include "rules/battle/BattleUnit.h"
#include "rules/events/ActivityAdd.h"
#include "rules/heroes/HeroRows.h"
#include "rules/stages/StageRows.h"
#include "state/managers/ActivityAddManager.h"
#include "state/managers/StageManager.h"
#include "state/teams/TeamClearShowData.h"
#include "ui/shared/stages/StageInfoParts.h"
#include "ui/shared/stages/StagePlay.h"
#include "ui/stages/hp/HPStage.h"
#include "ui/widgets/icons/MonsterObj.h"
#include "ui/widgets/teams/TeamStrip.h"

namespace game {

/// A monster's icon with bars for its HP and ST.
class HPStageInfoMonsterState final : public Component {
    COMPONENT(HPStageInfoMonsterState)

public:
    void SetData(Row<MonsterGroupSetting> monster, const MonsterCondition& condition) {
        _monsterObj->InitIcon(&MonsterObj::ShowTip);
        _monsterObj->SetData(monster);
        _hps->fill = condition.HPShare;
        _st->fill = condition.STShare;
    }

private:
    Handle<MonsterObj> _monsterObj;
    Handle<Image> _hps, _st;
};

COMPONENT_FIELDS(HPStageInfoMonsterState, _monsterObj, _hps, _st)
COMPONENT_FIELDS(HPStageInfoWnd, _bgTrans, _monsterSet, _heroSetEx, _title, _teamName, _teamBattlePower, _facts, _heroSet, _waves,
                 _monsterTemplate, _dropItems, _dropItemsForFirstPass, _enemyInfoBtn, _getClearTeamBtn, _editTeamBtn, _goBattleBtn,
                 _skipBattleBtn, _monsterPlaces, _showStageAdd)
const WindowSetup HPStageInfoWnd::Setup {.Template = "Assets/Bundles/GUI/HPStageInfoWnd/HPStageInfoWnd", .On = Layer::Front};

void HPStageInfoWnd::Create(Row<TowerStageSetting> floor, Action<> goBattleBack, const Handle<SceneObject>& background) {
    if (!floor) return;
    // A tower has no skip action. The empty one is not called, since `CanSkipBattle` stays false
    // for a floor and the button is hidden.
    if (auto stage = HPStage::Of(floor); stage->Enemies.StageXml) Open<HPStageInfoWnd>(stage, goBattleBack, Action<>(), background);
}

void HPStageInfoWnd::Create(Row<ExpeditionSetting> expedition, Action<> goBattleBack, Action<> skipBattleBack,
                            const Handle<SceneObject>& background) {
    if (!expedition) return;
    if (auto stage = HPStage::Of(expedition); stage->Enemies.StageXml)
        Open<HPStageInfoWnd>(stage, goBattleBack, skipBattleBack, background);
}

void HPStageInfoWnd::OnCreated() {
    // The handlers are added once, at creation, and read the data set only when clicked, after
    // `SetData` has stored it.
    _goBattleBtn->Click.Add({this, &HPStageInfoWnd::GoBattleBtnClick});
    _skipBattleBtn->Click.Add({this, &HPStageInfoWnd::SkipBattleBtnClick});
    // This button opens wave 1 and is hidden on an EX floor, where a click on a strip opens the
    // wave of that strip.
    _editTeamBtn->Click.Add({this, [this] { OpenTeamWnd(1); }});
    _getClearTeamBtn->Click.Add({this, &HPStageInfoWnd::GetClearTeamBtnClick});
    _enemyInfoBtn->Click.Add({this, &HPStageInfoWnd::MonsterInfoBack});
}

void HPStageInfoWnd::SetData(std::shared_ptr<const WndDataSet> dataSet, Action<> goBattleBack, Action<> skipBattleBack,
                             const Handle<SceneObject>& background) {
    _wndDataSet = std::move(dataSet);
    _goBattleBack = std::move(goBattleBack);
    _skipBattleBack = std::move(skipBattleBack);
    _background = background;
    // Both calls read the members, so these must be set first.
    SetStage();
    SetTeamInfo();
}

void HPStageInfoWnd::SetStage() {
    const WndDataSet& stage = *_wndDataSet;
    const Row<StageSetting> stageXml = stage.Enemies.StageXml;
    CopyBackground(_background, _bgTrans);
    _title->text = stage.TitleText;
    _teamName->text = stage.TeamName;
    _facts->SetData(stageXml);
    _editTeamBtn->Show(stage.EditTeamBtnActive());
    _goBattleBtn->Show(stage.CanGoBattle);
    // A stage that cannot be fought cannot be skipped either.
    _skipBattleBtn->Show(stage.CanGoBattle && stage.CanSkipBattle);
    auto fill = [&](Row<MonsterGroupSetting> monster, HPStageInfoMonsterState& slot) {
        slot.SetData(monster, stage.Enemies.ConditionOf(monster));
    };
    // Shows no more icons than there are places. As bosses come first, the cut falls on the
    // others: of one boss and six more monsters, five places show the boss and the four with the
    // lowest ids.
    _monsterState.Fill(stage.Enemies.ById() | std::views::take(_monsterPlaces), _monsterTemplate, _monsterSet, fill);
    _dropItems->SetData(StageManager::GetStageDrops(stageXml), /*showClearTag=*/false);
    _dropItemsForFirstPass->SetData(stageXml->FirstPassItems, stage.DropItemsForFirstPassClear);
    // The whole block disappears if the stage has no first-pass items.
    _dropItemsForFirstPass->Show(!stageXml->FirstPassItems.IsEmpty());
}

// Also serves as the callback of the team windows, so it must be able to run many times on the
// same data set.
void HPStageInfoWnd::SetTeamInfo() {
    const bool isEx = _wndDataSet->HeroExSetActive;
    _heroSet->Show(!isEx);
    _heroSetEx->Show(isEx);
    int64_t power = 0;
    int32_t wave = 1;
    // A normal stage is treated as a single wave, with the one strip in place of the EX strips.
    for (const Handle<TeamStrip>& strip : isEx ? _waves : Array {_heroSet}) {
        ShowWave(*strip, wave);
        // The power is read after `ShowWave` has filled the strip, else it would be that of the
        // old team. Strips of 1000, 1200 and 900 add up to 3100.
        power += strip->BattlePower();
        ++wave;
    }
    _teamBattlePower->text = Format("{0}", power);
}

void HPStageInfoWnd::ShowWave(TeamStrip& strip, int32_t wave) {
    const WndDataSet& stage = *_wndDataSet;
    // `members` below holds pointers into this list, so it must stay alive until the strip has
    // been filled.
    const Members team = stage.Team();
    Array<const HpTeamMemberData*> members = Empty;
    for (const HpTeamMemberData& member : team) {
        // Waves separate the members only on an EX floor. Elsewhere the strip takes the whole
        // team, whatever wave is saved.
        if (!stage.HeroExSetActive || member.Wave == wave) members.Add(&member);
    }
    auto placeOf = [&](const HpTeamMemberData& member) {
        TeamPlace place = TeamPlace::Own(member.HeroId, {member.EquipId1, member.EquipId2, member.EquipId3});
        // Without a unit there is nothing to look up, so the place is returned before the unit is
        // read.
        if (!place.Unit) return place;
        place.IsBanned = !StageManager::HeroCanInStage(stage.Enemies.StageXml, place.Unit->Id);
        place.ExpRatio = GetHeroStrengthenExpAdd(place.Unit->Id);
        const KeptState kept = stage.GetHeroState(member.HeroId);
        // A kept HP of -1 shows as full, and one of 1500 is cut to a maximum of 1200; a negative
        // ST becomes 0. On an EX floor `Kept` is left as it was.
        if (!stage.HeroExSetActive) place.Kept = {kept.HPOutOf(place.Unit->MaxHP()), kept.KeptST()};
        return place;
    };
    // Any place in the strip opens the same wave. The handler is assigned, not added, so repeated
    // redraws do not pile up.
    strip.OnClick = {this, [this, wave](int32_t) { OpenTeamWnd(wave); }};
    strip.SetData(strip.Places(members, placeOf));
}

float HPStageInfoWnd::GetHeroStrengthenExpAdd(uint32_t heroId) const {
    // Without the stage bonus the ratio is 1, which leaves the experience as it is.
    return _showStageAdd ? Service<ActivityAddManager>().GetActivityAddStageAdd().Hero_Stage_SkillExp_Ratio(heroId) : 1;
}

void HPStageInfoWnd::OpenTeamWnd(int32_t wave) {
    // The empty last argument means that no cleared team is offered. The team is drawn again when
    // the window closes.
    _wndDataSet->OpenTeamWnd(wave, {this, &HPStageInfoWnd::SetTeamInfo}, {});
}

void HPStageInfoWnd::MonsterInfoBack() {
    _wndDataSet->OpenEnemyInfo(_background);
}

void HPStageInfoWnd::GetClearTeamBtnClick() {
    const Action<> refresh {this, &HPStageInfoWnd::SetTeamInfo};
    // Opens the team window for the chosen wave with the cleared team filled in. The same refresh
    // serves a direct copy and the closing of that window.
    auto use = [this, refresh](int32_t wave, TeamClearShowData team) { _wndDataSet->OpenTeamWnd(wave, refresh, team); };
    _wndDataSet->OpenClearTeams(refresh, {this, use});
}

void HPStageInfoWnd::GoBattleBtnClick() {
    const CreateBattleResultType result = _wndDataSet->CheckTeam();
    // A refusal is shown and the window stays open, so the player can still change the team.
    if (result != CreateBattleResultType::Success) return StagePlay::ShowRefusal(result);
    Close();
    _goBattleBack();
}

// Unlike a fight, skipping does not check the team.
void HPStageInfoWnd::SkipBattleBtnClick() {
    Close();
    _skipBattleBack();
}

}  // namespace game
