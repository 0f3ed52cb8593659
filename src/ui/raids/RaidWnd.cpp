/*
 * Runs the screen of a raid boss, opened either with an event row or for a boss alone. SetData and
 * ChooseBoss store the rows and then call UpdatePage, which redraws the page from them. A fight
 * goes from ClickFight through the team window to SendCreatRaid, and the reply either shows an
 * error or starts the battle. The two help switches are kept in the player's preferences, from
 * which both the marks and the request read them.
 */
#include "ui/raids/RaidWnd.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/ResultTexts.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "protocol/Raids.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/raids/RaidRows.h"
#include "rules/stages/StageRows.h"
#include "settings/RowSearch.h"
#include "state/managers/HeroManager.h"
#include "state/managers/RaidManager.h"
#include "state/managers/StageManager.h"
#include "ui/arrive/ArriveWnd.h"
#include "ui/raids/PermanentRaidWnd.h"
#include "ui/raids/RaidFacts.h"
#include "ui/raids/RaidRewardWnd.h"
#include "ui/shared/battle/StartBattle.h"
#include "ui/shared/stages/StagePlay.h"
#include "ui/stages/hp/HPEnemyInfoWnd.h"
#include "ui/team/HPEditTeamWnd.h"
#include "ui/widgets/time/Countdown.h"

namespace game {

COMPONENT_FIELDS(RaidWnd, _guildHelpBtn, _worldHelpBtn, _rewardBtn, _rescueBtn, _guildMark, _worldMark, _shareHint, _timeArea,
                 _proficiencyArea, _backText, _score, _proficiency, _time, _periodActivityShow)
const WindowSetup RaidWnd::Setup {.Template = "Assets/Bundles/GUI/RaidWnd/RaidWnd", .On = Layer::Main};

namespace {

constexpr uint32_t kFirstFinish = 21085, kNeedsPower = 21157, kBackToEvent = 21173, kBack = 21174, kOver = 21048, kTimeLeft = 21049;

using CreateRaidResult = M2C_CreateRaid::ResultType;
// Pairs the failures of the create request with the ids of their texts. Load_Db_Fail and
// Account_Not_Find share 1008, so the player sees the same text for both.
const ResultTexts<M2C_CreateRaid> kCreateRaid {Others::Nothing,
                                               {Run(CreateRaidResult::No_Data, 21093, 3),
                                                {CreateRaidResult::No_Pre_Stage, 21095},
                                                {CreateRaidResult::No_Stage_Xml, 21096},
                                                {CreateRaidResult::No_Pre_BattlePower, 21158},
                                                {CreateRaidResult::No_Ticket, 21097},
                                                {CreateRaidResult::System_Error, 21098},
                                                {CreateRaidResult::Create_Limit, 21100},
                                                {CreateRaidResult::Load_Db_Fail, 1008},
                                                {CreateRaidResult::Account_Not_Find, 1008},
                                                {CreateRaidResult::Team_Has_No_Hero, 21099}}};

}  // namespace

void RaidWnd::Create(Row<ArriveSetting> arriveXml, Row<RaidBossSetting> bossXml, std::optional<RaidRescueWnd::TabType> rescueTabType) {
    Open<RaidWnd>(arriveXml, bossXml, rescueTabType);
}

bool RaidWnd::CreateForEvent(Row<ArriveSetting> arriveXml) {
    const Array<Row<RaidBossSetting>> bosses = Tables().RaidBossGroup.GetRaidBossSettings(arriveXml->Id);
    // UpdatePage stored this under the same event id. An id that is not in the group any more
    // matches no row, and the first choice below takes over.
    const auto last = static_cast<uint32_t>(PlayerPrefsManager::GetRaidWndBeforeSelectBoss(arriveXml->Id));
    const bool isArea = arriveXml->Type == ArriveType::常駐RAID;
    auto wasLast = [&](Row<RaidBossSetting> boss) { return boss->Id == last; };
    auto isFirstChoice = [&](Row<RaidBossSetting> boss) { return isArea || boss->Difficulty == RaidBossDifficulty::normal; };
    Row<RaidBossSetting> chosen = FirstRowWhere(bosses, wasLast);
    if (!chosen) chosen = FirstRowWhere(bosses, isFirstChoice);
    if (chosen) Create(arriveXml, chosen);
    // Also false for an event that has bosses but none of normal difficulty, when the remembered
    // id matches nothing. No window is opened then.
    return bool(chosen);
}

// An event lists the backgrounds of its whole group, because ChooseBoss switches between bosses
// inside the open window.
Array<Text> RaidWnd::Assets(Row<ArriveSetting> arriveXml, Row<RaidBossSetting> bossXml, const std::optional<RaidRescueWnd::TabType>&) {
    return arriveXml ? BackgroundsOf(Tables().RaidBossGroup.GetRaidBossSettings(arriveXml->Id)) : BackgroundsOf(Array {bossXml});
}

void RaidWnd::OnCreated() {
    EventBossWindow::OnCreated();
    // The click handler outlives this call, so it captures its own `help` by value. ShowHelp then
    // reads both preferences again.
    auto toggle = [this](const Handle<Button>& button, const Pref<bool>& help) {
        button->Click.Add({this, [this, help] {
            help.Set(!help.Get());
            ShowHelp();
        }});
    };
    toggle(_guildHelpBtn, PlayerPrefsManager::IsRaidGuildHelp);
    toggle(_worldHelpBtn, PlayerPrefsManager::IsRaidWorldHelp);
    // Reads _bossXml at the click, so it follows a boss chosen after the window was created.
    _rewardBtn->Click.Add({this, [this] { RaidRewardWnd::Create(_bossXml); }});
    _rescueBtn->Click.Add({this, [this] {
        const RaidRescueWnd::TabType tab = _arriveXml ? RaidRescueWnd::TabOf(*_arriveXml) : RaidRescueWnd::TabType {};
        RaidRescueWnd::Create(tab);
    }});
}

// `bossXml` must not be null, since UpdatePage reads its id at once. `arriveXml` may be null, for
// a boss opened without an event. The page is filled before the rescue window is opened over it.
void RaidWnd::SetData(Row<ArriveSetting> arriveXml, Row<RaidBossSetting> bossXml,
                      const std::optional<RaidRescueWnd::TabType>& rescueTabType) {
    _arriveXml = arriveXml;
    _bossXml = bossXml;
    UpdatePage();
    if (rescueTabType) RaidRescueWnd::Create(rescueTabType);
}

// Builds everything anew from _arriveXml and _bossXml and keeps no state of its own, so it can run
// again whenever one of them or the player's progress has changed.
void RaidWnd::UpdatePage() {
    const uint32_t eventId = _arriveXml ? _arriveXml->Id : 0;
    // Raids opened without an event share the key 0 and so leave the last boss of an event
    // untouched.
    PlayerPrefsManager::SetRaidWndBeforeSelectBoss(eventId, static_cast<int32_t>(_bossXml->Id));
    // A boss with an ArriveId is shown among its whole group, even when the window got no event
    // row. With an ArriveId of 0 it stands alone.
    Array<Row<RaidBossSetting>> rows {_bossXml};
    if (_bossXml->ArriveId != 0) rows = Tables().RaidBossGroup.GetRaidBossSettings(_bossXml->ArriveId);
    Array<EventBoss> bosses;
    for (Row<RaidBossSetting> boss : rows) bosses.Add(EventBoss::Of(*boss, boss->TicketId, boss->TicketNum, LockOf(*boss)));
    ShowBoss(_arriveXml, bosses, _bossXml->Id);

    _backText->text = GetString(_arriveXml ? kBackToEvent : kBack);
    _score->text = Format("{0}", RaidFacts::OwnContribution(eventId));
    _proficiencyArea->Show(_bossXml->SkillProficiencyGet > 0);
    _proficiency->text = Format("{0}", _bossXml->SkillProficiencyGet);
    // A default DateTime() stands for no end. The time area is then hidden and no countdown is
    // started.
    const bool ends = _arriveXml && _arriveXml->EndTime != DateTime();
    _timeArea->Show(ends);
    if (ends) {
        Countdown::Start(_time, _arriveXml->EndTime,
                         {.Seconds = kUnderAMinute, .Around = GetString(kTimeLeft), .Over = GetString(kOver), .Every = 1});
    }
    RaidFacts::ShowBonus(*_periodActivityShow);
    ShowHelp();
}

// The hint appears just while both switches are off: with guild help on and world help off, it is
// hidden.
void RaidWnd::ShowHelp() {
    const bool guild = PlayerPrefsManager::IsRaidGuildHelp.Get(), world = PlayerPrefsManager::IsRaidWorldHelp.Get();
    _guildMark->Show(guild);
    _worldMark->Show(world);
    _shareHint->Show(!guild && !world);
}

// Tests the boss before, then the stage, then the battle power, and returns the text of the first
// that fails. A player who lacks both the stage and the power reads about the stage alone. A 0 in
// a field turns its test off.
Text RaidWnd::LockOf(const RaidBossSetting& boss) {
    auto first = [](const Text& name) { return FormatString(kFirstFinish, name); };
    if (boss.PreId != 0 && !Service<RaidManager>().RaidBossIsPass(boss.PreId)) {
        const Row<RaidBossSetting> before = Tables().RaidBoss.Find(boss.PreId);
        // The pass test decides the lock, not the row: if the row is missing, the boss stays
        // locked and the text gets an empty name.
        return first(before ? StagePlay::NameAt(before->Name, static_cast<size_t>(before->Difficulty)) : Text(""));
    }
    if (boss.PreStageId != 0 && !Service<StageManager>().StageIsPass(boss.PreStageId)) {
        const Row<StageSetting> before = Tables().Stage.Find(boss.PreStageId);
        return first(before ? before->Name : Text(""));
    }
    // The needed power itself is enough: for 5000, a team total of 4999 is locked and 5000 is not.
    if (boss.PreBattlePower > 0 && Service<HeroManager>().CalTotalBattlePower() < boss.PreBattlePower)
        return FormatString(kNeedsPower, boss.PreBattlePower);
    return "";
}

// The ways out.

void RaidWnd::Back() {
    // Without an event there is no event window to go to, so the base class decides.
    if (!_arriveXml) return ScreenWindow::Back();
    const bool isArea = _arriveXml->Type == ArriveType::常駐RAID;
    if (isArea) return PermanentRaidWnd::Create();
    ArriveWnd::Create(_arriveXml);
}

// Hands over the boss's id alone, so Reopen gets neither the event row nor a rescue tab from here.
Ref<ReturnTarget> RaidWnd::WayBack() const {
    return ReturnTo(&RaidWnd::Reopen, _bossXml->Id);
}

// The id must have a row, since UpdatePage uses the result without a test. _arriveXml is kept, so
// the choice stays within the event.
void RaidWnd::ChooseBoss(uint32_t bossId) {
    _bossXml = Tables().RaidBoss.Find(bossId);
    UpdatePage();
}

void RaidWnd::ClickEnemies(const Handle<SceneObject>& background) {
    HPEnemyInfoWnd::Create(_bossXml, 0, background);
}

// A new raid.

void RaidWnd::ClickFight() {
    // Sends nothing yet. The request is handed to the team window as a callback.
    HPEditTeamWnd::CreateForRaid(_bossXml, {this, &RaidWnd::SendCreatRaid}, /*needLoop=*/true);
}

// The help switches are read when the request is made, not when the fight was clicked. A timeout
// never reaches CreateRaidCallBack, so EndRepeatsAndRun is passed along for that case.
void RaidWnd::SendCreatRaid() {
    Ask(this,
        New<C2M_CreateRaid>({.settingId = _bossXml->Id,
                             .guildHelp = PlayerPrefsManager::IsRaidGuildHelp.Get(),
                             .worldHelp = PlayerPrefsManager::IsRaidWorldHelp.Get()}),
        &RaidWnd::CreateRaidCallBack, _busy, {.TimeOut = &EndRepeatsAndRun});
}

void RaidWnd::CreateRaidCallBack(Ref<M2C_CreateRaid> reply) {
    if (!ShowError(reply)) StartBattle(reply->battleData, WayBack(), reply);
    // Tested after both outcomes and not just after an error, so that the repeats also end when a
    // successful reply has opened no battle.
    if (!IsBattleOpen()) EndRepeatsAndRun();
}

bool RaidWnd::ShowError(const Ref<M2C_CreateRaid>& reply) {
    return kCreateRaid.ShowError(reply);
}

}  // namespace game
