/*
 * Shows how a raid battle ended: the heroes' gains in skill mastery, and for a fallen boss also
 * the ranking of damage and then the rewards. SetData stores the battle's data first, since the
 * later steps read it, and stops early while the boss still stands. ShowReward turns to the second
 * page, called either by CloseWnd or by the timed routine that SetData starts while battles
 * repeat. Each reward cell then plays its own opening, delayed by its place in the sorted list.
 */
#include "ui/raids/RaidBossBattleReportWnd.h"

#include "core/Widgets.h"
#include "core/extensions/GUIExtensions.h"
#include "engine/tween/Tween.h"
#include "rules/battle/BattleRows.h"
#include "rules/battle/BattleUnit.h"
#include "rules/heroes/HeroRows.h"
#include "rules/raids/RaidRows.h"
#include "state/managers/Character.h"
#include "state/managers/LoopBattleManager.h"
#include "ui/damage/DamageInfoWnd.h"
#include "ui/widgets/figures/BossView.h"
#include "ui/widgets/icons/HeroObj.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/layout/ShowOnly.h"

namespace game {

COMPONENT_FIELDS(RaidRewardObj, _itemShowDelay, _treasureOpenDur, _opening, _icon, _labelObj, _label, _treasures)
COMPONENT_FIELDS(RaidProficiencyObj, _hero, _nameText, _value)
COMPONENT_FIELDS(RaidBossBattleReportWnd, _notCompleted, _completed, _reportPage, _rewardPage, _difficulties, _boss, _duration,
                 _memberCount, _scroller, _cellTemplate, _selfRanking, _rewards, _proficiencies, _rewardTemplate, _proficiencyTemplate,
                 _damageInfoBtn)

const WindowSetup RaidBossBattleReportWnd::Setup {.Template = "Assets/Bundles/GUI/RaidReport/RaidBossBattleReportWnd", .On = Layer::Front};

namespace {

constexpr uint32_t kDays = 1015, kHours = 1016, kMinutes = 1017, kSeconds = 1019, kGain = 21198;

// Pairs each label kind with the text that RaidRewardObj shows for it; a kind that is missing here
// hides the label.
constexpr std::pair<LabelKind, uint32_t> kLabels[] {
    {LabelKind::Find, TextId("Raids.Finder")},      {LabelKind::Kill, TextId("Raids.Killer")},   {LabelKind::Help, TextId("Raids.Caller")},
    {LabelKind::First, TextId("Raids.First")},      {LabelKind::Second, TextId("Raids.Second")}, {LabelKind::Third, TextId("Raids.Third")},
    {LabelKind::Join, TextId("Raids.Participant")},
};

}  // namespace

// One reward.

void RaidRewardObj::SetData(const Ref<ShowGetResult>& reward) {
    _icon->SetData(reward);
    // The icon stays hidden behind its chest until Play reveals it.
    _icon->Hide();
    auto label = std::ranges::find(kLabels, reward->Label, &std::pair<LabelKind, uint32_t>::first);
    _labelObj->Show(label != std::end(kLabels));
    if (label != std::end(kLabels)) _label->text = GetString(label->second);
    constexpr BoxKind kBoxes[] {BoxKind::Rainbow, BoxKind::Gold, BoxKind::Silver};
    // The position in kBoxes is the index into _treasures, so both must run from the best chest
    // down: Rainbow gives 0, Gold 1, Silver 2. Any other box gives 3, one past the last entry.
    ShowOnly(_treasures, std::ranges::find(kBoxes, reward->Box) - kBoxes);
}

Routine RaidRewardObj::Play(int32_t index) {
    // The tween goes back to its start before the wait, so a cell that is used again does not
    // stand there with an open chest.
    _opening->Reset();
    // The waits grow with the index, so the chests open one after another. With 0.3 seconds for
    // both times, index 0 starts to open at 0.3 and index 2 at 0.9, and the icon of index 2
    // appears at 1.2.
    co_await Seconds {_itemShowDelay * static_cast<float>(index + 1)};
    _opening->Restart();
    co_await Seconds {_treasureOpenDur};
    _icon->Show();
    for (const Handle<SceneObject>& treasure : _treasures) treasure->Hide();
}

void RaidProficiencyObj::SetData(const BattleUnit& hero, const Ref<EndRaidShowAddProficiencyResult>& gain) {
    _hero->SetData(Tables().Hero.Find(hero.Id));
    const Row<SkillSetting> skill = gain ? Tables().Skill.Find(gain->SkillId) : nullptr;
    // A dash stands for a hero without a gain, while a gain whose skill is not in the tables
    // leaves the name empty.
    _nameText->text = skill ? skill->Name : Text(gain ? "" : "-");
    _value->text = FormatString(kGain, gain ? gain->AddValue : 0);
}

// The window.

void RaidBossBattleReportWnd::Create(Ref<RaidClient> raid, Array<Ref<EndRaidShowAddProficiencyResult>> showAddProficiencyResult,
                                     Ref<RaidRewardData> data, Array<Ref<BattleUnit>> heros, Action<> closeAction,
                                     Action<> loopBattleStartWaitAction) {
    Open<RaidBossBattleReportWnd>(closeAction, raid, showAddProficiencyResult, data, heros, loopBattleStartWaitAction);
}

void RaidBossBattleReportWnd::OnCreated() {
    _damageInfoBtn->Click.Add({this, &RaidBossBattleReportWnd::ClickDamageInfoBtn});
}

void RaidBossBattleReportWnd::SetData(const Ref<RaidClient>& raid,
                                      const Array<Ref<EndRaidShowAddProficiencyResult>>& showAddProficiencyResult,
                                      const Ref<RaidRewardData>& data, const Array<Ref<BattleUnit>>& heros,
                                      const Action<>& loopBattleStartWaitAction) {
    // ShowProficiency reads _data and _heroes, so both must be stored before it is called.
    _data = data;
    _heroes = heros;
    // Empty places in the team are dropped here, because the code below reads each hero's id
    // without a check.
    _heroes.RemoveIf([](const Ref<BattleUnit>& hero) { return !hero; });
    _loopBattleStartWaitAction = loopBattleStartWaitAction;
    ShowProficiency(showAddProficiencyResult);
    _damageInfoBtn->Show(!_heroes.IsEmpty());
    // A default DateTime as the kill time means that the boss has not fallen.
    const bool isKilled = raid->KillTime != DateTime();
    _notCompleted->Show(!isKilled);
    _completed->Show(isKilled);
    // Without a kill there is neither a ranking nor a second page, and CloseWnd closes the window
    // at once.
    if (!isKilled) return;
    _rewardPage->Hide();
    ShowRaid(*raid);
    ShowParticipants(*raid);
    // CloseWnd refuses to turn the page while battles repeat, so a timer has to do it.
    if (Service<LoopBattleManager>().Looping()) _turn = Start(TurnByItself());
}

void RaidBossBattleReportWnd::ShowProficiency(const Array<Ref<EndRaidShowAddProficiencyResult>>& gains) {
    // With rewards it waits for their page.
    _proficiencies->Show(!_heroes.IsEmpty() && !_data);
    _proficiencyObjs.Fill(_heroes, _proficiencyTemplate, _proficiencies, [&](const Ref<BattleUnit>& hero, RaidProficiencyObj& entry) {
        // The gains may contain nulls and need not cover all heroes; a hero without a match gets a
        // null gain.
        auto gain = std::ranges::find_if(gains, [&](const auto& each) { return each && each->HeroId == hero->Id; });
        entry.SetData(*hero, gain == gains.end() ? nullptr : *gain);
    });
}

void RaidBossBattleReportWnd::ShowRaid(const RaidClient& raid) {
    const Row<RaidBossSetting> xml = Tables().RaidBoss.Find(raid.SettingId);
    _boss->SetStage(xml ? xml->StageId : 0);
    // This runs only for a fallen boss, so its health is shown as empty.
    _boss->SetHp(0);
    // An unknown raid boss has no difficulty, and -1 is an index that matches no mark.
    ShowOnly(_difficulties, xml ? static_cast<int32_t>(xml->Difficulty) : -1);
    _duration->text = GUIExtensions::ToCountFormat(raid.KillTime - raid.StartTime, GetString(kDays), GetString(kHours), GetString(kMinutes),
                                                   GetString(kSeconds));
    _memberCount->text = Format("{0}", raid.Dmgs.Count());
}

void RaidBossBattleReportWnd::ShowParticipants(const RaidClient& raid) {
    Array<RankedPlayer> players = RaidFacts::Participants(raid);
    for (RankedPlayer& player : players) player.IsHost = false;  // the rewards tell who found it
    auto self = std::ranges::find(players, Service<Character>().AccountId(), &RankedPlayer::AccountId);
    // A player without a damage record in this raid is not among the participants and gets no row
    // of their own.
    _selfRanking->Show(self != players.end());
    if (self != players.end()) _selfRanking->SetData(*self);
    _participants.Init(_scroller, _cellTemplate, [](const RankedPlayer& player, RaidRankingPlayerObj& row) { row.SetData(player); });
    _participants.Show(players);
}

Routine RaidBossBattleReportWnd::TurnByItself() {
    co_await Seconds {2};
    ShowReward();
}

void RaidBossBattleReportWnd::ShowReward() {
    // If the page is turned through CloseWnd while the timer still waits, the timer must not turn
    // it again, or the rewards would start over and the action would run twice.
    _turn.Stop();
    _reportPage->Hide();
    _rewardPage->Show();
    // The gains appear on one page only: here if there is reward data, otherwise on the first
    // page, where ShowProficiency has shown them already.
    _proficiencies->Show(!_heroes.IsEmpty() && _data);
    Array<Ref<ShowGetResult>> rewards = _data ? _data->ShowResult : Empty;
    // Rewards are grouped by label in the order of the enum. The box is negated so that higher
    // values come first within a label: 3 and 1 become -3 and -1, which puts 3 ahead. Equal
    // rewards keep their order.
    std::ranges::stable_sort(rewards, {}, [](const auto& reward) { return std::pair(reward->Label, -static_cast<int>(reward->Box)); });
    _rewardObjs.Fill(rewards, _rewardTemplate, _rewards, [](const auto& reward, RaidRewardObj& cell) { cell.SetData(reward); });
    for (int32_t index = 0; const Handle<RaidRewardObj>& cell : _rewardObjs.Cells()) {
        cell->Start(cell->Play(index));
        ++index;
    }
    // The action runs once the openings have been started; it does not wait for the chests to
    // finish.
    _loopBattleStartWaitAction();
}

void RaidBossBattleReportWnd::ClickDamageInfoBtn() {
    DamageInfoWnd::Create(_heroes);
}

void RaidBossBattleReportWnd::CloseWnd() {
    const LoopBattleManager& repeats = Service<LoopBattleManager>();
    // Repeating battles hold the window open unless they are paused.
    if (repeats.Looping() && !repeats.Pausing()) return;
    // Only a fallen boss has a second page. Once ShowReward has hidden the first one, this is
    // false and the next call closes the window.
    const bool hasNextPage = _completed->IsShown() && _reportPage->IsShown();
    if (hasNextPage) return ShowReward();
    Close();
}

}  // namespace game
