/*
 * Runs the tower screen: it opens the window, lets the player pick a floor, starts the battle and
 * cures heroes. Opening goes either straight to the window or first through a server request that
 * can bring the daily reward. Inside, two values steer the display: _exMode chooses the track and
 * _selectXml the floor. ShowTrack changes the mode and reloads the list, whereas a click on a
 * floor keeps the list and sends the track on a ride. Battles and shops are given a return call
 * that opens the window anew, so state that must survive has to travel in it.
 */
#include "ui/stages/tower/TowerStageWnd.h"

#include "core/GameDefine.h"
#include "core/Widgets.h"
#include "core/alerts/AlertTexts.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "core/alerts/ResultTexts.h"
#include "core/extensions/WordSprites.h"
#include "protocol/Battles.h"
#include "protocol/Towers.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/heroes/HeroRows.h"
#include "rules/items/ItemRows.h"
#include "rules/stages/StageRows.h"
#include "rules/towers/TowerFloors.h"
#include "settings/ParameterSetting.h"
#include "state/WndGroupValueType.h"
#include "state/managers/HeroManager.h"
#include "state/managers/ItemManager.h"
#include "state/managers/TowerManager.h"
#include "ui/shared/screens/MainScreen.h"
#include "ui/shared/stages/StagePlay.h"
#include "ui/shop/ShopWnd.h"
#include "ui/stages/AdventureModes.h"
#include "ui/stages/StageAreaWnd.h"
#include "ui/stages/hp/HPEnemyInfoWnd.h"
#include "ui/stages/hp/HPStageInfoWnd.h"
#include "ui/stages/tower/TowerParts.h"
#include "ui/stages/tower/TowerPopups.h"
#include "ui/story/DialogLoadScreen.h"
#include "ui/widgets/buttons/HelpBtn.h"
#include "ui/widgets/costs/AlertCostWnd.h"
#include "ui/widgets/counters/ResShowObj.h"
#include "ui/widgets/loading/PicturePath.h"
#include "ui/widgets/rewards/RewardName.h"
#include "ui/widgets/time/Countdown.h"
#include "ui/widgets/time/PeriodText.h"

namespace game {

COMPONENT_FIELDS(TowerStageWnd, _itemSmallAtlas, _title, _openTime, _name, _lastCanBattleHero, _cureCoolDownTime, _cureItemAmount,
                 _cureItemName, _normalBtn, _exBtn, _emenyInfoBtn, _openStageBtn, _openStageText, _cureBtn, _cureItemAddBtn, _dailyAwardBtn,
                 _helpBtn, _towerItemResShowObj, _cureCoolDownTimeObj, _cureBtnMask, _cureItemAmountObj, _cureItemIcon, _logoPic, _bar_bg,
                 _bar_handle, _normalTrack, _exTrack, _scroller, _cellTemplate)
const WindowSetup TowerStageWnd::Setup {.Template = "Assets/Bundles/GUI/TowerWnd/TowerStageWnd", .On = Layer::Main};

namespace {

constexpr uint32_t kOpenFromTo = 11012, kCured = 11013, kCureForItem = 11014, kCureForFree = 11015, kAlwaysOpen = 11017;
constexpr uint32_t kCureCost = 1;
constexpr int32_t kFloorsSeenAbove = 2;

using OpenResult = M2C_TowerCreateAndDailyAward::ResultType;
const ResultTexts<M2C_TowerCreateAndDailyAward> kOpenTower {Run(OpenResult::Load_Db_Fail, 11441, 3), {OpenResult::TowerNotOpen, 11443}};

using CureResult = M2C_TowerCureHero::ResultType;
// CureBtnClick shows its own refusals through this table too, so a refusal reads the same whether
// the client or the server finds it.
const ResultTexts<M2C_TowerCureHero> kCure {Run(CureResult::Load_Db_Fail, 11401, 2),
                                            Run(CureResult::TowerNotOpen, 11403, 2),
                                            {CureResult::NoHeroCure, 11405, As::Toast},
                                            {CureResult::NoEnoughItems, 11406, As::Toast}};

// Assets names this path for loading and SetTheme fetches the atlas by it, so both must build it
// here in the same way.
Text ThemePathOf(const TowerSetting& tower) {
    return GameDefine::LoadDataPath(tower.ThemePath + ".spriteatlas");
}

// A start date takes precedence over the weekly or other cycle; a tower with neither counts as
// always open.
Text OpenTimeOf(const TowerSetting& tower) {
    if (!tower.StartTimeInfo.IsEmpty()) return FormatString(kOpenFromTo, GameTimeText(tower.StartTime), GameTimeText(tower.EndTime));
    return tower.OpenCycle.IsEmpty() ? GetString(kAlwaysOpen) : OpenDaysText(tower.OpenCycle);
}

}  // namespace

void TowerStageWnd::Create(uint32_t towerId) {
    const Row<TowerSetting> tower = Tables().Tower.Find(towerId);
    if (!tower) return Log::Error(Format("TowerXml Null:{0}", towerId));
    if (!tower->IsTimeOpen(GData::ServerTime(), ResetTime())) {
        AlertWnd::Create({}, AdventureMode::TowerHours(towerId));
        return;
    }
    const TowerManager& towers = Service<TowerManager>();
    // The window opens at once only if the tower's data exists and no daily award is due.
    // Otherwise the server is asked first, and the window follows its reply.
    if (towers.HaveTowerData(towerId) && !towers.CanGetDailyAward(towerId)) return Open<TowerStageWnd>(Call {tower});
    GData::StartRoutine(CreateAndTakeDailyAward(tower));
}

void TowerStageWnd::CreateWithTowerStage(uint32_t towerStageId) {
    const Row<TowerStageSetting> floor = Tables().TowerStage.Find(towerStageId);
    // An unknown floor leads to a lookup of tower 0, so the one check below covers both rows,
    // provided no tower has that id.
    const Row<TowerSetting> tower = Tables().Tower.Find(floor ? floor->TowerId : 0);
    if (!tower) return;
    if (!Service<TowerManager>().CanGetDailyAward(tower->Id)) return Open<TowerStageWnd>(Call {tower, floor});
    GData::StartRoutine(CreateAndTakeDailyAward(tower));
}

// Static, because no window exists yet. The row is taken by value, since the coroutine goes on
// after its caller has returned and a reference to the caller's variable would dangle.
Routine TowerStageWnd::CreateAndTakeDailyAward(Row<TowerSetting> tower) {
    const Ref<M2C_TowerCreateAndDailyAward> reply = co_await Ask(New<C2M_TowerCreateAndDailyAward>({.TowerId = tower->Id}));
    // A missing reply and a refused one both keep the window closed.
    if (reply && !kOpenTower.ShowError(reply)) {
        Open<TowerStageWnd>(Call {.Tower = tower, .Reply = reply});
    } else if (!NowOpenWnd()) {
        MainScreen::OpenMainWnd({});  // after a battle there is no window to stay in
    }
}

Text TowerStageWnd::ArrivePicPath(const Text& picName) {
    return PicturePath(picName);
}

Array<Text> TowerStageWnd::Assets(const Call& call) {
    Array<Text> paths {ThemePathOf(*call.Tower)};
    if (!call.Tower->Logo.IsEmpty()) paths.Add(ArrivePicPath(call.Tower->Logo));
    return paths;
}

// Decides more than the label: the help group, the coin and its shop, the logo, the reward button
// and the way of curing all depend on it. It reads _tarTower, so SetData must have set that first.
bool TowerStageWnd::IsPermanent() const {
    return _tarTower->Id == TowerData::NormalTowerId;
}

WndGroupValueType TowerStageWnd::HelpGroup() const {
    return IsPermanent() ? WndGroupValueType::TowerStageWnd : WndGroupValueType::TowerStageWnd_Activity;
}

// Looks at the mode on each call, so _exMode has to be changed before anything is sent to the
// track.
TowerTrack& TowerStageWnd::Track() const {
    return _exMode ? *_exTrack : *_normalTrack;
}

void TowerStageWnd::OnCreated() {
    auto openStage = [this] {
        // Copies the selected floor into the callback now, so the fight is for the floor whose
        // info was opened, even if the selection has changed since.
        const Action<> fight {this, [this, floor = _selectXml] { SendCreateBattle(floor); }};
        HPStageInfoWnd::Create(_selectXml, fight, Track().Backdrop());
    };
    _normalBtn->Click.Add({this, [this] { ShowTrack(/*ex=*/false); }});
    _exBtn->Click.Add({this, [this] { ShowTrack(/*ex=*/true); }});
    // Null stands for no particular monster.
    _emenyInfoBtn->Click.Add({this, [this] { TowerStageMonsterCallBack(nullptr); }});
    _openStageBtn->Click.Add({this, openStage});
    _cureBtn->Click.Add({this, &TowerStageWnd::CureBtnClick});
    _cureItemAddBtn->Click.Add({this, [this] { GoToShop(_tarTower->HPItemShopTabId); }});
    _dailyAwardBtn->Click.Add({this, [this] { TowerRewardWnd::Create(_tarTower->Id); }});
}

// The order matters. The tower and the mode come first because the later steps read them; the
// theme supplies the atlas that the cells draw with, and the list must be initialised before
// ReloadData shows floors in it.
void TowerStageWnd::SetData(const Call& call) {
    _tarTower = call.Tower;
    _exMode = call.Fought && call.Fought->DiffType == DifficultType::EX;
    _helpBtn->SetGroup(HelpGroup());
    _openTime->text = OpenTimeOf(*_tarTower);
    SetTheme();
    SetItems();
    UpdateHeroDeadCount();
    UpdateCureTime();
    InitList();
    SetNormalExBtnActive();
    ReloadData();
    // Only a return from a battle can bring an EX floor to announce; on other visits null is
    // passed, and just the entrance plays.
    Start(AfterOpening(call.Fought ? FloorStanding::Of(call.Fought).OpenedExFloor() : nullptr));

    const Ref<M2C_TowerCreateAndDailyAward> reply = call.Reply;
    // Only the first dialog record is looked at. If the story plays, help and reward are handed to
    // it as a callback instead of being shown now.
    const bool playStartDialog = reply && !reply->UpdateActivityDialogRecord.IsEmpty() && reply->UpdateActivityDialogRecord[0]->StartTag;
    if (!playStartDialog || _tarTower->StartDialog == 0) return ShowHelpAndAward(reply);
    DialogLoadScreen::Create(_tarTower->StartDialog, {this, [this, reply] { ShowHelpAndAward(reply); }});
}

// Refreshes the cells in place, without ReloadData, so the player's selection and scroll target
// are not reset.
void TowerStageWnd::OnOutdated() {
    _list.Refresh();
    UpdateHeroDeadCount();
    UpdateCureTime();
}

void TowerStageWnd::SetTheme() {
    _atlasAsset = Loaded<SpriteAtlas>(ThemePathOf(*_tarTower));
    _normalTrack->SetUI(_atlasAsset, "鳥籠介面_{0}");
    _exTrack->SetUI(_atlasAsset, "鳥籠EX介面_{0}");
    SetSprite(_bar_bg, _atlasAsset, "TowerPicScroBarBg");
    SetSprite(_bar_handle, _atlasAsset, "TowerPicScroBar");
    for (const Handle<TowerTrack>& track : {_normalTrack, _exTrack}) {
        // Both tracks report to the same handlers, which then act on the track of the current
        // mode.
        track->Init({this, &TowerStageWnd::TowerStageMonsterCallBack}, {this, &TowerStageWnd::RunFloorEnd});
    }
    _logoPic->Show(!IsPermanent() && !_tarTower->Logo.IsEmpty());
    _logoPic->sprite = Loaded<Sprite>(ArrivePicPath(_tarTower->Logo));
}

void TowerStageWnd::SetItems() {
    const uint32_t coinId = IsPermanent() ? GetParameter<uint32_t>(ParameterDefine::Item_TowerItemId) : _tarTower->ActivityCoinItemId;
    const uint32_t tabId =
        IsPermanent() ? GetParameter<uint32_t>(ParameterDefine::ShopWnd_Tower_ShopTabId) : _tarTower->ActivityCoinShopTabId;
    // A tower without a coin has no counter, so neither the coin nor its shop tab is set up.
    _towerItemResShowObj->Show(coinId != 0);
    if (coinId != 0) _towerItemResShowObj->SetData(coinId, {this, [this, tabId] { GoToShop(tabId); }}, ResShowObj::BtnType::Exchange);
    _dailyAwardBtn->Show(!IsPermanent());

    const Row<ItemSetting> cureItem = Tables().Item.Find(_tarTower->HPItemId);
    _cureItemIcon->Show(bool(cureItem));
    if (cureItem) SetSprite(_cureItemIcon, _itemSmallAtlas, cureItem->Icon);
    _cureItemName->text = ItemName(_tarTower->HPItemId);
}

void TowerStageWnd::InitList() {
    // The function reads the tower, atlas and selection through the window each time a cell is
    // filled. That is why a plain Refresh is enough to move the selection mark after _selectXml
    // has changed.
    _list.Init(_scroller, _cellTemplate, {this, [this](const Row<TowerStageSetting>& floor, TowerStageObj& cell) {
        cell.SetData(*_tarTower, FloorStanding::Of(floor), _atlasAsset);
        cell.SetSelect(floor == _selectXml);
    }});
    _list.OnNew = {this, [this](TowerStageObj& cell) { cell.BossClick = {this, [this] { ShowTrack(/*ex=*/true); }}; }};
    _list.OnClick = {this, [this](const Row<TowerStageSetting>& floor, TowerStageObj&) { TowerStageObjCallBack(floor); }};
    _scroller->Scrolled.Add({this, [this](ScrollList& list) {
        // Anchor heights count from the bottom while progress counts from the top, so the value is
        // turned round: progress 0.25 puts the handle at height 0.75.
        const Vector2 place {0.5f, 1 - list.Progress()};
        _bar_handle->Object().SetAnchors(place, place);
    }});
}

void TowerStageWnd::ShowHelpAndAward(const Ref<M2C_TowerCreateAndDailyAward>& reply) {
    // The help takes a moment to come. It would cover a reward that is open by then.
    ShowHelpOnFirstVisit(HelpGroup(), /*pageId=*/0, {this, [this, reply] { ShowDailyAward(reply); }});
}

void TowerStageWnd::ShowDailyAward(const Ref<M2C_TowerCreateAndDailyAward>& reply) {
    if (!reply || !reply->Data || reply->ShowResult.IsEmpty()) return;
    // Whoever has cleared all floors is paid for the last one.
    const auto lastFloor = static_cast<int32_t>(TowerFloors::Of(Tables(), _tarTower->Id, DifficultType::Normal).Count());
    // The reward belongs to the floor after the last cleared one. In a tower of 10 floors, 4
    // cleared gives floor 5, while 10 cleared would give 11 and is held at 10.
    TowerDailyAwardWnd::Create(std::min(reply->Data->TowerFloor + 1, lastFloor), reply->ShowResult);
}

Routine TowerStageWnd::AfterOpening(Row<TowerStageSetting> openedExFloor) {
    co_await Seconds {1};
    RunFloorEnd();
    if (!openedExFloor) co_return;
    // The story, the help or the daily reward may be covering the window, so the announcement
    // waits until the window is on top again.
    co_await Until {[this] { return IsOnTop(); }};
    UnlockExBossShow::Create(_exTrack->FloorSprite(), openedExFloor, {this, [this] { ShowTrack(/*ex=*/true); }});
}

// Sets the mode first because both following steps read it. The floor chosen before is dropped,
// and ReloadData selects the one reached on the new track.
void TowerStageWnd::ShowTrack(bool ex) {
    _exMode = ex;
    SetNormalExBtnActive();
    ReloadData();
}

void TowerStageWnd::SetNormalExBtnActive() {
    // Only the button that leads to the other track is visible.
    _normalBtn->Show(_exMode);
    _exBtn->Show(!_exMode);
    _normalTrack->Show(!_exMode);
    _exTrack->Show(_exMode);
    _title->text = _exMode ? _tarTower->TitleEx : _tarTower->Title;
}

void TowerStageWnd::ReloadData() {
    const TowerManager& towers = Service<TowerManager>();
    const int32_t cleared = _exMode ? towers.GetTowerEXFloor(_tarTower->Id) : towers.GetTowerFloor(_tarTower->Id);
    Array<Row<TowerStageSetting>> floors = TowerFloors::Of(Tables(), _tarTower->Id, _exMode ? DifficultType::EX : DifficultType::Normal);
    // Must run before the reversal below, as Reached is given the floors in table order.
    _selectXml = TowerFloors::Reached(floors, cleared);
    std::ranges::reverse(floors);
    _list.Show(floors);
    const int32_t count = static_cast<int32_t>(floors.Count());
    // With 10 floors and 3 cleared, the next floor, 4, is at index 6 of the reversed list, and the
    // jump goes to index 4, two floors higher. With all 10 cleared the result of -3 is raised to
    // 0. An empty list has to be skipped, because std::clamp requires that its upper bound is not
    // below the lower one.
    if (count > 0) _list.JumpTo(std::clamp(count - cleared - 1 - kFloorsSeenAbove, 0, count - 1));
    // Zero floors to move: a reload places the monsters without a ride.
    SetInfo(0);
}

// Copes with no selection: the encounter and the name are then empty, and the button offers the
// floor's info. The standing changes only the button's text; a click opens the stage info in both
// cases.
void TowerStageWnd::SetInfo(int32_t moveFloorAmount) {
    const Encounter enemies = _selectXml ? Encounter::Of(_selectXml) : Encounter();
    _name->text = enemies.StageXml ? enemies.StageXml->Name : Text("");
    const bool canFight = _selectXml && FloorStanding::Of(_selectXml).CanGoBattle();
    _openStageText->text = GetString(TextId(canFight ? "Towers.Challenge" : "Towers.FloorInfo"));
    Track().GoTo(enemies, moveFloorAmount);
}

void TowerStageWnd::TowerStageObjCallBack(Row<TowerStageSetting> floor) {
    // A new choice during a ride would change the monsters and the distance under the running
    // animation, so clicks are ignored until it ends.
    if (Track().IsAniPlaying()) return;
    // Has to be worked out before _selectXml is overwritten. From floor 3 to floor 5 it is 2, a
    // ride upward; from 3 to 1 it is -2.
    const int32_t moveFloorAmount = TowerFloors::NumberOf(Tables(), *floor) - TowerFloors::NumberOf(Tables(), *_selectXml);
    _selectXml = floor;
    _list.Refresh();
    SetInfo(moveFloorAmount);
}

void TowerStageWnd::TowerStageMonsterCallBack(Row<MonsterGroupSetting> monster) {
    HPEnemyInfoWnd::Create(_selectXml, monster ? monster->Id : 0, Track().Backdrop());
}

// Called at the end of a ride and once after opening. A floor that is still ahead or locked gets
// no closing animation.
void TowerStageWnd::RunFloorEnd() {
    if (!_selectXml) return;
    const FloorStanding standing = FloorStanding::Of(_selectXml);
    if (!standing.IsAhead() && standing.IsUnlocked()) Track().FloorChangeEndAni();
}

// The request names the tower and the team but not the floor. The floor's id goes into the return
// call instead, from which CreateWithTowerStage restores the track and finds an EX floor that the
// battle has opened.
void TowerStageWnd::SendCreateBattle(Row<TowerStageSetting> floor) {
    auto request = New<C2M_CreateBattle>({.Kind = BattleKind::Tower, .Parameter1 = floor->TowerId});
    request->Team = floor->DiffType == DifficultType::EX ? TowerTeamData::ExTeam : TowerTeamData::NormalTeam;
    StagePlay::SendCreateBattle(request, ReturnTo(&TowerStageWnd::CreateWithTowerStage, floor->Id));
}

void TowerStageWnd::GoToShop(uint32_t tabId) {
    // The return call carries only the tower's id, so the player comes back through the checks in
    // Create and lands on the normal track.
    ShopWnd::Create(tabId, ReturnTo(&TowerStageWnd::Create, _tarTower->Id));
}

void TowerStageWnd::Back() {
    StageAreaWnd::BackToEventOrHub(ArriveType::活動塔, _tarTower->Id);
}

void TowerStageWnd::UpdateHeroDeadCount() {
    const auto heroes = static_cast<int32_t>(Service<HeroManager>().Datas().Count());
    // With 40 heroes, 3 of them dead in this tower, the label reads 37/40.
    _lastCanBattleHero->text = Format("{0}/{1}", heroes - Service<TowerManager>().GetDeadHeroCount(_tarTower->Id), heroes);
}

// The two kinds of tower limit curing differently: the permanent one by time, until the daily
// reset after the last cure, and an event's by the number of cure items held.
void TowerStageWnd::UpdateCureTime() {
    _cureCoolDownTimeObj->Show(IsPermanent());
    _cureItemAmountObj->Show(!IsPermanent());
    if (IsPermanent()) {
        const DateTime next = NextReset(Period::Daily, Service<TowerManager>().GetCureUpdateTime(_tarTower->Id), ResetTime());
        _cureBtnMask->Show(GData::ServerTime() <= next);
        // The countdown lifts the mask itself, so the button comes free while the window stays
        // open.
        Countdown::Start(_cureCoolDownTime, next, {.Form = TimeText::DaysAndClock}, {this, [this] { _cureBtnMask->Hide(); }});
    } else {
        const uint32_t held = Service<ItemManager>().GetItemAmount(_tarTower->HPItemId);
        _cureItemAmount->text = Format("{0}", held);
        _cureBtnMask->Show(held == 0);
    }
}

void TowerStageWnd::CureBtnClick() {
    const TowerManager& towers = Service<TowerManager>();
    // Both refusals come before the question, so the player is not asked to confirm a cure that
    // cannot happen.
    if (!towers.CanCure(_tarTower->Id)) return kCure.Show(CureResult::CureUpdateTimeNotEnd);
    if (towers.CanCureHeroCount(_tarTower->Id) <= 0) return kCure.Show(CureResult::NoHeroCure);
    const Action<> send {this, &TowerStageWnd::SendCure};
    // An event tower that has no cure item asks the same question as the permanent one, since
    // there is no cost to show.
    if (IsPermanent() || _tarTower->HPItemId == 0) {
        AlertYesNoWnd::Create(kCureForFree, send);
        return;
    }
    auto content = [this](int64_t cost) { return FormatString(kCureForItem, ItemName(_tarTower->HPItemId), cost); };
    AlertCostWnd::Create(_tarTower->HPItemId, kCureCost, GetString(kAlertTitle), {this, content}, {}, send);
}

void TowerStageWnd::SendCure() {
    Ask(this, New<C2M_TowerCureHero>({.TowerId = _tarTower->Id}), &TowerStageWnd::TowerCureHeroRecv, _busy);
}

void TowerStageWnd::TowerCureHeroRecv(Ref<M2C_TowerCureHero> reply) {
    if (kCure.ShowError(reply)) return;
    // Both displays are read again from the managers, not from the reply, and only after a
    // success.
    UpdateHeroDeadCount();
    UpdateCureTime();
    AlertWnd::Create(kCured);
}

}  // namespace game
