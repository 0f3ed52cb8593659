#pragma once

#include "core/Window.h"
#include "protocol/records/Raids.h"
#include "ui/raids/RaidFacts.h"
#include "ui/widgets/lists/ListView.h"

namespace game {

class BattleUnit;
class BossView;
class HeroObj;
class SuperIcon;

/// A reward of a raid, in a chest that opens when its turn comes.
class RaidRewardObj final : public Component {
    COMPONENT(RaidRewardObj)

public:
    void SetData(const Ref<ShowGetResult>& reward);
    Routine Play(int32_t index);

private:
    float _itemShowDelay = 0.3f, _treasureOpenDur = 0.3f;
    Handle<Tween> _opening;
    Handle<SuperIcon> _icon;
    Handle<SceneObject> _labelObj;
    Handle<Label> _label;
    Array<Handle<SceneObject>> _treasures;  // from the best one on
};

/// The mastery that a hero has gained of a skill.
class RaidProficiencyObj final : public Component {
    COMPONENT(RaidProficiencyObj)

public:
    /// `gain` is null for a hero who has gained none.
    void SetData(const BattleUnit& hero, const Ref<EndRaidShowAddProficiencyResult>& gain);

private:
    Handle<HeroObj> _hero;
    Handle<Label> _nameText, _value;
};

/// The result of a raid. Once the boss has fallen it has two pages: everybody's damage, and the rewards. Closing the first page turns to
/// the second. While battles repeat themselves it turns by itself, and cannot be closed.
class RaidBossBattleReportWnd final : public Window {
    COMPONENT(RaidBossBattleReportWnd)

public:
    static const WindowSetup Setup;
    /// Without `heros` it shows nothing of the battle itself. `closeAction` also runs when the report cannot open,
    /// `loopBattleStartWaitAction` when the rewards are shown.
    static void Create(Ref<RaidClient> raid, Array<Ref<EndRaidShowAddProficiencyResult>> showAddProficiencyResult, Ref<RaidRewardData> data,
                       Array<Ref<BattleUnit>> heros, Action<> closeAction, Action<> loopBattleStartWaitAction);
    void SetData(const Ref<RaidClient>& raid, const Array<Ref<EndRaidShowAddProficiencyResult>>& showAddProficiencyResult,
                 const Ref<RaidRewardData>& data, const Array<Ref<BattleUnit>>& heros, const Action<>& loopBattleStartWaitAction);
    void ShowReward();
    void CloseWnd() override;

protected:
    void OnCreated() override;

private:
    Handle<SceneObject> _notCompleted, _completed, _reportPage, _rewardPage;
    Array<Handle<SceneObject>> _difficulties;
    Handle<BossView> _boss;
    Handle<Label> _duration, _memberCount;
    Handle<ScrollList> _scroller;
    Handle<RaidRankingPlayerObj> _cellTemplate, _selfRanking;
    Handle<SceneObject> _rewards, _proficiencies;
    Handle<RaidRewardObj> _rewardTemplate;
    Handle<RaidProficiencyObj> _proficiencyTemplate;
    Handle<Button> _damageInfoBtn;

    Ref<RaidRewardData> _data;
    Array<Ref<BattleUnit>> _heroes;
    Action<> _loopBattleStartWaitAction;
    ListView<RankedPlayer, RaidRankingPlayerObj> _participants;
    RecycleList<RaidRewardObj> _rewardObjs;
    RecycleList<RaidProficiencyObj> _proficiencyObjs;
    RoutineHandle _turn;

    void ShowProficiency(const Array<Ref<EndRaidShowAddProficiencyResult>>& gains);
    void ShowRaid(const RaidClient& raid);
    void ShowParticipants(const RaidClient& raid);
    Routine TurnByItself();
    void ClickDamageInfoBtn();
};

}  // namespace game
