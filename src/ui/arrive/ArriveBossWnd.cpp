/*
 * Runs the boss screen of a story event: it shows the chosen boss with its HP, lock and rewards,
 * and starts a fight or skips one. Choosing another boss and refreshing both go through SetData,
 * which sets the _bossXml and _record that the click handlers read later. A fight goes from
 * ClickFight through the team window to GoBattle, whose reply starts the battle. A skip goes from
 * ClickSkip through the amount window to the Skip routine, which needs only the boss id and the
 * count.
 */
#include "ui/arrive/ArriveBossWnd.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/ResultTexts.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "protocol/Arrives.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/battle/BattleUnit.h"
#include "state/managers/ArriveBossManager.h"
#include "state/managers/Character.h"
#include "ui/arrive/ArriveBossSkipWnd.h"
#include "ui/arrive/ArriveWnd.h"
#include "ui/shared/battle/StartBattle.h"
#include "ui/shared/stages/StageInfoParts.h"
#include "ui/stages/hp/HPEnemyInfoWnd.h"
#include "ui/team/HPEditTeamWnd.h"
#include "ui/widgets/figures/BossView.h"
#include "ui/widgets/rewards/MutiShowInfoWnd.h"

namespace game {

COMPONENT_FIELDS(ArriveBossWnd, _skipBtn, _skipLock, _dropItems, _firstPassItems)
const WindowSetup ArriveBossWnd::Setup {.Template = "Assets/Bundles/GUI/ArriveWnd/ArriveBossWnd", .On = Layer::Main};

namespace {

constexpr uint32_t kDefeatFirst = 21021, kNotBeatenYet = 21028, kLevel = 21029, kHp = 21030, kServerTrouble = 1008;

const ResultTexts<M2C_CreateArriveBossBattle> kCreateBattle {Others::Log,
                                                             {{M2C_CreateArriveBossBattle::ResultType::No_Data, 21093},
                                                              Run(M2C_CreateArriveBossBattle::ResultType::No_Open, 21094, 2),
                                                              {M2C_CreateArriveBossBattle::ResultType::No_CostItem, 21097},
                                                              {M2C_CreateArriveBossBattle::ResultType::No_Stage_Xml, 21096},
                                                              {M2C_CreateArriveBossBattle::ResultType::Load_Db_Fail, kServerTrouble},
                                                              {M2C_CreateArriveBossBattle::ResultType::Account_Not_Find, kServerTrouble},
                                                              {M2C_CreateArriveBossBattle::ResultType::Team_Has_No_Hero, 21099}}};

// Skip logs the result itself before it consults this table, so the log has it whether or not a
// text is shown.
const ResultTexts<M2C_SkipArriveBoss> kSkip {Others::Nothing,
                                             {{M2C_SkipArriveBoss::ResultType::No_Data, 21093},
                                              Run(M2C_SkipArriveBoss::ResultType::No_Open, 21094, 2),
                                              {M2C_SkipArriveBoss::ResultType::No_CostItem, 21097},
                                              {M2C_SkipArriveBoss::ResultType::CannotSkip, 21109},
                                              {M2C_SkipArriveBoss::ResultType::No_SkipNow, 21111},
                                              {M2C_SkipArriveBoss::ResultType::No_SkipItem, 21110},
                                              {M2C_SkipArriveBoss::ResultType::No_Stage_Xml, 21096},
                                              {M2C_SkipArriveBoss::ResultType::Load_Db_Fail, kServerTrouble},
                                              {M2C_SkipArriveBoss::ResultType::Account_Not_Find, kServerTrouble}}};

// A boss is open if its PreId is 0 or the boss with that id has been beaten. Otherwise the message
// names that boss, with a blank name if the table lacks its row.
Text LockOf(const ArriveBossSetting& boss) {
    if (boss.PreId == 0 || Service<ArriveBossManager>().ArriveBossIsPass(boss.PreId)) return "";
    const Row<ArriveBossSetting> before = Tables().ArriveBoss.Find(boss.PreId);
    return FormatString(kDefeatFirst, before ? before->Name : Text(""));
}

/// Shows the rewards even if the window has closed, since the skips are paid.
Routine Skip(uint32_t bossId, int32_t times) {
    const auto reply = co_await Ask(New<C2M_SkipArriveBoss>({.settingId = bossId, .times = static_cast<uint32_t>(times)}));
    if (!reply) co_return;
    Log::Info(Format("recv.result={0}", reply->result));
    if (!kSkip.ShowError(reply)) MutiShowInfoWnd::Create(/*showGet=*/true, reply->ShowResult);
}

}  // namespace

void ArriveBossWnd::Create(Row<ArriveSetting> arriveXml, Row<ArriveBossSetting> bossXml) {
    Open<ArriveBossWnd>(arriveXml, bossXml);
}

// Lists the backgrounds of all the event's bosses, not just of the chosen one, because ChooseBoss
// switches bosses inside the open window through SetData alone.
Array<Text> ArriveBossWnd::Assets(Row<ArriveSetting> arriveXml, Row<ArriveBossSetting>) {
    return BackgroundsOf(Tables().ArriveBossGroup.GetArriveBossSettings(arriveXml->Id));
}

void ArriveBossWnd::OnCreated() {
    EventBossWindow::OnCreated();
    Boss()->LevelTextId = kLevel;
    Boss()->HpTextId = kHp;
    _skipBtn->Click.Add({this, &ArriveBossWnd::ClickSkip});
}

void ArriveBossWnd::SetData(Row<ArriveSetting> arriveXml, Row<ArriveBossSetting> bossXml) {
    _arriveXml = arriveXml;
    _bossXml = bossXml;
    PlayerPrefsManager::SetArriveBossWndBeforeSelectBoss(arriveXml->Id, static_cast<int32_t>(bossXml->Id));

    // Rebuilt on each call, so a boss whose predecessor was beaten since the last call loses its
    // lock.
    Array<EventBoss> bosses = Empty;
    for (Row<ArriveBossSetting> boss : Tables().ArriveBossGroup.GetArriveBossSettings(arriveXml->Id))
        bosses.Add(EventBoss::Of(*boss, arriveXml->BossCostItemId, boss->CostItemNum, LockOf(*boss)));
    ShowBoss(arriveXml, bosses, bossXml->Id);
    // ShowBoss has to come first: RecordNow takes the full HP from Boss()->Unit(). Without a unit
    // it may return null, hence the checks on _record below.
    _record = RecordNow();
    if (_record) Boss()->SetHp(_record->BossHP);

    _skipBtn->Show(bossXml->CanSkip);
    // ClickSkip makes the same test before it refuses, so the two conditions must change together.
    _skipLock->Show(!_record || !_record->Pass);
    Array<DropItem> drops = Empty, firstRewards = Empty;
    for (const DropItemInfo& drop : bossXml->Items) drops.Add({drop.ItemId, drop.Amount});
    for (const Ref<BaseItem>& item : bossXml->FirstPassItems) firstRewards.Add({item->ItemId, item->Amount});
    _dropItems->SetData(drops, /*showClearTag=*/false);
    _firstPassItems->SetData(firstRewards, _record && _record->Pass);
}

Ref<ArriveBossData> ArriveBossWnd::RecordNow() const {
    const Ref<ArriveBossData> record = Service<ArriveBossManager>().GetData(_bossXml->Id);
    if (!Boss()->Unit()) return record;
    const int64_t full = Boss()->Unit()->MaxHP();
    // A boss that was never fought starts at cycle 1 with full HP. The new record goes only to the
    // caller and isn't handed to the manager here.
    if (!record)
        return New<ArriveBossData>({.AccountId = Service<Character>().AccountId(), .SettingId = _bossXml->Id, .Cycle = 1, .BossHP = full});
    // With a full HP of 5000, a record at Cycle 3 and BossHP 0 becomes Cycle 4 with 5000. The next
    // call finds 5000 and changes nothing, so repeated refreshes don't count a cycle twice.
    if (record->BossHP < 1) {
        ++record->Cycle;
        record->BossHP = full;
    }
    return record;
}

void ArriveBossWnd::Back() {
    ArriveWnd::Create(_arriveXml);
}

Ref<ReturnTarget> ArriveBossWnd::WayBack() const {
    return ReturnTo(&Reopen, _bossXml->Id);
}

// bossId must have a row in the table, as SetData dereferences it at once.
void ArriveBossWnd::ChooseBoss(uint32_t bossId) {
    SetData(_arriveXml, Tables().ArriveBoss.Find(bossId));
}

void ArriveBossWnd::ClickEnemies(const Handle<SceneObject>& background) {
    if (_record) HPEnemyInfoWnd::Create(_record, 0, background);
}

void ArriveBossWnd::ClickFight() {
    HPEditTeamWnd::CreateForRaid(_bossXml, {this, &ArriveBossWnd::GoBattle});
}

void ArriveBossWnd::GoBattle() {
    Ask(this, New<C2M_CreateArriveBossBattle>({.settingId = _bossXml->Id}), &ArriveBossWnd::GoBattleResponse, _busy);
}

void ArriveBossWnd::GoBattleResponse(Ref<M2C_CreateArriveBossBattle> reply) {
    // ShowError returns true once it has reported a failure, so a battle starts only from a reply
    // without one.
    if (!kCreateBattle.ShowError(reply)) StartBattle(reply->battleData, WayBack(), reply);
}

void ArriveBossWnd::ClickSkip() {
    if (!_record || !_record->Pass) {
        AlertWnd::Create(kNotBeatenYet);
        return;
    }
    // Copies the boss id instead of reading it through the window, and runs the routine on GData,
    // so a skip under way doesn't use this window's fields.
    auto skip = [bossId = _bossXml->Id](int32_t times) { GData::StartRoutine(Skip(bossId, times)); };
    ArriveBossSkipWnd::Create({this, skip}, _bossXml);
}

}  // namespace game
