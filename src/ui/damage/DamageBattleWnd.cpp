/*
 * Runs the screen of one damage battle: the boss, the player's records and ranks, the next reward
 * level, and the attacks that can be fought, skipped or bought. UpdatePage draws from _xml,
 * _selfRanking and the server time, and leaves behind _attacks, on which the click handlers
 * decide. New records arrive through the renewal or in the reply to a skip, and both pass through
 * TakeRecord. Buying, fighting and skipping each send a request under the shared _busy. When a
 * fight or a skip is refused, the renewal starts again, so that the page catches up with the
 * server.
 */
#include "ui/damage/DamageBattleWnd.h"

#include "core/Ask.h"
#include "core/GData.h"
#include "core/Widgets.h"
#include "core/alerts/AlertTexts.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "core/alerts/ResultTexts.h"
#include "core/extensions/GUIExtensions.h"
#include "protocol/Shops.h"
#include "rules/damage/DamageBattleRows.h"
#include "settings/RowSearch.h"
#include "state/WndGroupValueType.h"
#include "state/managers/Character.h"
#include "state/managers/DamageBattleManager.h"
#include "state/managers/ShopManager.h"
#include "ui/battle/ends/BossResults.h"
#include "ui/damage/DamageBattleCheckTicketWnd.h"
#include "ui/damage/DamageBattleSkills.h"
#include "ui/damage/DamageBattleStageWnd.h"
#include "ui/damage/DamageBattleTDLVRewardWnd.h"
#include "ui/ranking/RankingWnd.h"
#include "ui/shared/battle/StartBattle.h"
#include "ui/shared/shop/AskForOffer.h"
#include "ui/shop/ShopWnd.h"
#include "ui/stages/hp/HPEnemyInfoWnd.h"
#include "ui/team/HPEditTeamWnd.h"
#include "ui/widgets/figures/BossView.h"
#include "ui/widgets/loading/PicturePath.h"
#include "ui/widgets/rewards/SlotRow.h"
#include "ui/widgets/time/PeriodText.h"

namespace game {

COMPONENT_FIELDS(DamageBattleWnd, _titleText, _bgObj, _buyBtnMask, _skipBtnMask, _goBtnMask, _reachedMark, _bgPic, _boss, _period, _maxDmg,
                 _totalDmg, _maxDmgRank, _totalDmgRank, _levelDmg, _atkCnt, _tp, _levelRewards, _enemyInfoBtn, _maxDmgRankBtn,
                 _totalDmgRankBtn, _levelBtn, _atkCntBtn, _buyBtn, _skipBtn, _goBtn, _resetTalentBtn, _talentArea, _talentTemplate,
                 _skillStrengthenWndTemplate, _reportWndTemplate)
const WindowSetup DamageBattleWnd::Setup {.Template = "Assets/Bundles/GUI/DamageBattle/DamageBattleWnd", .On = Layer::Main};

namespace {

constexpr uint32_t kBuyTitle = 25019, kBuyFor = 25020, kSkipTitle = 1034, kSkipQuestion = 25052;

using Created = M2C_CreateDamageBattle::ResultType;
// Gives the text for each reason why a battle was not created. ClickGo also uses it directly, so a
// refusal made here reads the same as one from the server.
const ResultTexts<M2C_CreateDamageBattle> kCreateBattle {Others::Log,
                                                         {{Created::NoData, 25503, As::Toast},
                                                          {Created::SystemError, 25501, As::Toast},
                                                          {Created::NoOpen, 25504, As::Toast},
                                                          {Created::NoStageXml, 25506, As::Toast},
                                                          {Created::NoAtkCnt, 25507, As::Toast},
                                                          {Created::Load_Db_Fail, 25501, As::Toast},
                                                          {Created::Account_Not_Find, 25502, As::Toast},
                                                          {Created::HeroCanNotIn, 25512, As::Toast},
                                                          {Created::HeroNeedNotIn, 25513, As::Toast}}};

using Skipped = M2C_SkipDamageBattle::ResultType;
// SystemError has its own text here, while kCreateBattle uses one text for it and Load_Db_Fail.
// NoAtk exists only for skipping, which needs a hit from today.
const ResultTexts<M2C_SkipDamageBattle> kSkipBattle {Others::Log,
                                                     {{Skipped::NoData, 25503, As::Toast},
                                                      {Skipped::SystemError, 25510, As::Toast},
                                                      {Skipped::NoOpen, 25504, As::Toast},
                                                      {Skipped::NoStageXml, 25506, As::Toast},
                                                      {Skipped::NoAtkCnt, 25507, As::Toast},
                                                      {Skipped::NoAtk, 25511, As::Toast},
                                                      {Skipped::Load_Db_Fail, 25501, As::Toast},
                                                      {Skipped::Account_Not_Find, 25502, As::Toast}}};

// Ranks start at 1. ShowRecords passes 0 for a player without a record, which reads "--".
Text RankText(int32_t rank) {
    return rank < 1 ? Text("--") : Format("{0}", rank);
}

}  // namespace

void DamageBattleWnd::Create(Row<DamageBattleSetting> xml, Ref<DamageBattlePlayerAllRanking> selfRanking, Ref<ReturnTarget> back) {
    Open<DamageBattleWnd>(xml, selfRanking, back);
}

Array<Text> DamageBattleWnd::Assets(Row<DamageBattleSetting> xml, const Ref<DamageBattlePlayerAllRanking>&, const Ref<ReturnTarget>&) {
    // SetData looks the picture up by the same path, so the two have to be changed together.
    return xml->Background.IsEmpty() ? Array<Text>() : Array {PicturePath(xml->Background)};
}

void DamageBattleWnd::OnCreated() {
    // These lambdas read _xml and _selfRanking at the press, so the windows get the record held at
    // that moment, not the one this screen was opened with.
    _enemyInfoBtn->Click.Add({this, [this] { HPEnemyInfoWnd::Create(_xml, 0, _bgObj); }});
    _maxDmgRankBtn->Click.Add({this, [this] { OpenRanking(/*isTotal=*/false); }});
    _totalDmgRankBtn->Click.Add({this, [this] { OpenRanking(/*isTotal=*/true); }});
    _levelBtn->Click.Add({this, [this] { DamageBattleTDLVRewardWnd::Create(_xml, _selfRanking); }});
    _atkCntBtn->Click.Add({this, [this] { DamageBattleCheckTicketWnd::Create(_xml, _selfRanking); }});
    _buyBtn->Click.Add({this, &DamageBattleWnd::ClickBuy});
    _skipBtn->Click.Add({this, &DamageBattleWnd::ClickSkip});
    _goBtn->Click.Add({this, &DamageBattleWnd::ClickGo});
    _resetTalentBtn->Click.Add({this, &DamageBattleWnd::ResetTalents});
    // The id is read when the request is made, because SetData sets _xml later than this.
    auto load = [this] { return New<C2M_LoadDamageBattleSelfRanking>({.SettingId = _xml->Id}); };
    _renewal.Init(this, load, &DamageBattleWnd::RenewRecv);
}

void DamageBattleWnd::SetData(Row<DamageBattleSetting> xml, const Ref<DamageBattlePlayerAllRanking>& selfRanking,
                              const Ref<ReturnTarget>& back) {
    // The fields come first, since UpdatePage and the renewal's request both read them.
    _xml = xml;
    _selfRanking = selfRanking;
    SetWayBack(back);
    // Without a loaded sprite the picture that is already there stays.
    if (const Asset<Sprite> background = Loaded<Sprite>(PicturePath(xml->Background))) _bgPic->sprite = background;
    _titleText->text = xml->Name;
    _boss->SetStage(xml->StageId);
    _period->text = EventPeriodText(xml->StartTime, xml->EndTime);
    // The record handed in is drawn at once, so the page is filled while the renewal is still
    // waiting for its reply.
    UpdatePage();
    _renewal.Start();  // after a visit to the shop or a ranking, the record is an old one
    ShowHelpOnFirstVisit(WndGroupValueType::DamageBattleWnd);
}

void DamageBattleWnd::Back() {
    // Goes to the list of battles with this one selected, and hands on no return target.
    DamageBattleStageWnd::Create({}, _xml->Id);
}

Ref<ReturnTarget> DamageBattleWnd::WayBack() const {
    // Reopens this screen with the record held now. CameFrom goes along, so the way further back
    // is not lost by a visit to the shop or a ranking.
    return ReturnTo(&DamageBattleWnd::Create, _xml, _selfRanking, CameFrom());
}

void DamageBattleWnd::UpdatePage() {
    // One time serves the whole update, so its parts cannot fall on two sides of a daily reset.
    const DateTime now = GData::ServerTime();
    SetSkill(now);
    ShowRecords();
    ShowAttacks(now);
}

void DamageBattleWnd::OnOutdated() {
    // The attacks and the skip button depend on the time as well as on the record, so even the old
    // record is worth drawing again before the renewal.
    UpdatePage();
    if (_skillStrengthenWnd) UpdateStrengthenWnd();
    _renewal.CatchUp();
}

void DamageBattleWnd::RenewRecv(Ref<M2C_LoadDamageBattleSelfRanking> reply) {
    // The page takes the new record first, and then an open strengthen window follows.
    TakeRecord(reply->selfRanking);
    if (_skillStrengthenWnd) UpdateStrengthenWnd();
}

void DamageBattleWnd::ShowRecords() {
    const int64_t total = _selfRanking ? _selfRanking->TotalDmg : 0;
    _maxDmg->text = GUIExtensions::Thousands(_selfRanking ? _selfRanking->MaxDmg : 0);
    _totalDmg->text = GUIExtensions::Thousands(total);
    _maxDmgRank->text = RankText(_selfRanking ? _selfRanking->MaxDmgRanking : 0);
    _totalDmgRank->text = RankText(_selfRanking ? _selfRanking->TotalDmgRanking : 0);
    // Without such a level, the damage reads "--" and the rewards are empty.
    const Row<DamageBattleTDLVRewardSetting> level = DamageLevels::NextOf(_xml->Id, total);
    _levelDmg->text = level ? GUIExtensions::Thousands(level->Dmg) : Text("--");
    _levelRewards->SetData(level ? DamageLevels::RewardsOf(*level) : Empty);
    // The mark is for a level that the total already covers: for a level of 5000 it shows at 5000
    // but not at 4999.
    _reachedMark->Show(level && level->Dmg <= total);
}

void DamageBattleWnd::ShowAttacks(DateTime utcNow) {
    // Kept in a field because ClickBuy, ClickGo and ClickSkip decide by it. They therefore agree
    // with the masks set below.
    _attacks = DamageAttacks::Of(*_xml, _selfRanking, utcNow);
    _atkCnt->text = _attacks.CountText();
    _buyBtn->Show(_attacks.ShowsBuy);
    // The button can be visible without an offer; the mask then covers it, and ClickBuy does
    // nothing.
    _buyBtnMask->Show(!_attacks.Offer);
    _goBtnMask->Show(!_attacks.CanGo);
    // Without a hit today the button is hidden; with one but no attack to spend, it is visible
    // under its mask.
    _skipBtn->Show(HasHitToday());
    _skipBtnMask->Show(!_attacks.CanGo);
}

void DamageBattleWnd::TakeRecord(const Ref<DamageBattlePlayerAllRanking>& selfRanking) {
    // A null record, or one of another battle, is dropped and the old one stays. The page is drawn
    // again in either case.
    if (selfRanking && selfRanking->SettingId == _xml->Id) _selfRanking = selfRanking;
    UpdatePage();
}

void DamageBattleWnd::OpenRanking(bool isTotal) {
    using enum RankingWnd::RankingType;
    // Battles with a play type have rankings of their own, apart from those of the ordinary
    // battles.
    const bool isArrive = _xml->PlayType != DamageBattlePlayType::None;
    const RankingWnd::RankingType best = isArrive ? DamageBattleMaxDmg_Arrive : DamageBattleMaxDmg;
    const RankingWnd::RankingType total = isArrive ? DamageBattleTotalDmg_Arrive : DamageBattleTotalDmg;
    RankingWnd::Create(isTotal ? total : best, WayBack());
}

void DamageBattleWnd::ClickBuy() {
    // A copy of the row, because the purchase is confirmed later and an update in between can
    // replace _attacks.
    const Row<ShopSetting> offer = _attacks.Offer;
    if (!offer) return;
    const Action<> buy {this, [this, offer] {
        Ask(this, New<C2M_BuyShopProduct>({.ShopId = offer->Id, .BuyAmount = 1}), &DamageBattleWnd::BuyRecv, _busy);
    }};
    auto sellsAttacks = [](Row<ShopSetting> good) { return good->Effect == ShopEffect::DamageBattleAtkCnt; };
    // The shop rows gathered below sell attacks for any battle. Parameter1 holds the battle's id,
    // and this check narrows them to the present one.
    auto isForThisBoss = [this](Row<ShopSetting> good) { return good->Parameter1 == _xml->Id; };
    auto openShop = [this](uint32_t tabId) { ShopWnd::Create(tabId, WayBack()); };
    AskForOffer({.ShopXml = offer,
                 .Title = GetString(kBuyTitle),
                 .BuyTmes = _attacks.Bought,
                 .EffectShops = RowsWhere(Tables().Shop, sellsAttacks),
                 .CallBack = buy,
                 .OnCheckLimit = {this, isForThisBoss}},
                kBuyFor, {this, openShop});
}

void DamageBattleWnd::BuyRecv(Ref<M2C_BuyShopProduct> reply) {
    // After an error the page stays as it is. After a purchase UpdatePage works out _attacks anew,
    // so the next press does not use the old offer and count.
    if (!ShopManager::CheckShowError(reply)) UpdatePage();
}

void DamageBattleWnd::ClickGo() {
    // Answered without asking the server, with the text that the server's own refusal would bring.
    if (!_attacks.CanGo) return kCreateBattle.Show(Created::NoAtkCnt);
    // The team window comes first, and the battle is requested only from the action handed to it.
    HPEditTeamWnd::CreateForDamageBattle(_xml, {this, [this] {
        Ask(this, New<C2M_CreateDamageBattle>({.settingId = _xml->Id}), &DamageBattleWnd::CreateBattleRecv, _busy);
    }});
}

void DamageBattleWnd::CreateBattleRecv(Ref<M2C_CreateDamageBattle> reply) {
    // A refusal can mean that the page is behind the server, for example in the attacks left, so
    // the record is fetched again.
    if (kCreateBattle.ShowError(reply)) return _renewal.Start();
    // Unlike WayBack, this way back does not carry the record, which the battle is about to make
    // old.
    StartBattle(reply->battleData, ReturnTo(&DamageBattleWnd::OpenAfterBattle, CameFrom()), reply);
}

bool DamageBattleWnd::HasHitToday() const {
    // The day's best hit counts only if no daily reset has come since. Without a record the answer
    // is false and the time is not read.
    return _selfRanking && !DamageBattleManager::CheckReset(_selfRanking->DailyMaxDmgTime, GData::ServerTime(), ResetTime());
}

void DamageBattleWnd::ClickSkip() {
    // This check also makes sure that there is a record, which the question below reads for
    // DailyMaxDmg. It comes before the attack check, so a player who lacks both is told about the
    // missing hit.
    if (!HasHitToday()) return kSkipBattle.Show(Skipped::NoAtk);
    if (!_attacks.CanGo) return kSkipBattle.Show(Skipped::NoAtkCnt);
    // Only the sure button sends the request; cancelling has an empty action. The question names
    // today's best damage.
    auto skip = [this] { Ask(this, New<C2M_SkipDamageBattle>({.SettingId = _xml->Id}), &DamageBattleWnd::SkipRecv, _busy); };
    AlertYesNoWnd::Create(GetString(kSkipTitle), FormatString(kSkipQuestion, _selfRanking->DailyMaxDmg), GetString(kAlertSure),
                          GetString(kAlertCancel), {this, skip}, {});
}

void DamageBattleWnd::SkipRecv(Ref<M2C_SkipDamageBattle> reply) {
    if (kSkipBattle.ShowError(reply)) return _renewal.Start();
    // The page takes the new record before the report opens, so the attacks and totals behind the
    // report are already the new ones.
    TakeRecord(reply->SelfRanking);
    DamageBattleReportWnd::Create(_reportWndTemplate, {}, reply->ToEndProtocol(), Service<Character>().MainHeroBookId(), Empty);
}

}  // namespace game
