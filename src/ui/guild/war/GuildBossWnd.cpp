/*
 * Shows one boss of the guild war with its health, rewards, ranking and latest hit, and starts
 * battles against it. SetData keeps the records and sets what stays fixed for the boss, while
 * UpdateData fills what a reload may change. Reloads pass through Take, which finds the same war
 * and boss again or leaves the window when they are gone. An attack goes from ClickBattleBtn
 * through the team window to the server, and the reply either starts the battle or causes a
 * reload.
 */
#include "ui/guild/war/GuildBossWnd.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/ResultTexts.h"
#include "protocol/GuildWars.h"
#include "rules/heroes/HeroRows.h"
#include "rules/stages/StageRows.h"
#include "settings/ParameterSetting.h"
#include "state/WndGroupValueType.h"
#include "state/managers/ItemManager.h"
#include "ui/guild/war/CheckPtWnd.h"
#include "ui/guild/war/GuildBossMapWnd.h"
#include "ui/guild/war/GuildWarLogs.h"
#include "ui/guild/war/GuildWarSkillBar.h"
#include "ui/guild/war/LoadWars.h"
#include "ui/guild/war/WarFacts.h"
#include "ui/ranking/RankingWnd.h"
#include "ui/shared/battle/StartBattle.h"
#include "ui/shop/ShopWnd.h"
#include "ui/stages/hp/HPEnemyInfoWnd.h"
#include "ui/team/HPEditTeamWnd.h"
#include "ui/widgets/counters/ResShowObj.h"
#include "ui/widgets/figures/BossView.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/loading/PicturePath.h"
#include "ui/widgets/time/Countdown.h"

namespace game {

COMPONENT_FIELDS(GuildBossWnd, _bgObj, _timesItemArea, _rewardTrans, _killRewardTrans, _bgPic, _boss, _timeText, _ranking, _attempts,
                 _guildItem, _timesItem, _skillBar, _itemTemplate, _latestDamage, _rankingInfoBtn, _attemptsInfoBtn, _deadLogBtn,
                 _damageLogBtn, _enemyInfoBtn, _testBtn, _battleBtn, _checkPtWndTemplate, _damageLogTemplate, _deadLogTemplate)
const WindowSetup GuildBossWnd::Setup {.Template = "Assets/Bundles/GUI/GuildWar/GuildBossWnd", .On = Layer::Main};

namespace {

constexpr uint32_t kNoAttempts = 20040;

using WarBattleResult = M2C_CreateGuildWarBattle::ResultType;
// These two refusals have texts of their own; other failures fall back to the general rule.
const ResultTexts<M2C_CreateGuildWarBattle> kCreateBattle {Others::FormattedName,
                                                           {{WarBattleResult::Today_Hero_Used, 1036}, {WarBattleResult::Boss_Dead, 1035}}};

uint32_t TimesItemId() {
    return GetParameter<uint32_t>(ParameterDefine::GuildWarTimesItemId);
}

bool HasTimesItem() {
    // An item id of 0 means that no such item is set up, so the player's stock is not even asked.
    return TimesItemId() != 0 && Service<ItemManager>().GetItemAmount(TimesItemId()) != 0;
}

}  // namespace

void GuildBossWnd::Create(Ref<GuildWarClient> warData, Row<GuildWarSetting> warXml, Ref<GuildWarBossClient> bossData,
                          Row<GuildWarBossSetting> bossXml, Ref<ReturnTarget> back) {
    Open<GuildBossWnd>(warData, warXml, bossData, bossXml, back);
}

Array<Text> GuildBossWnd::Assets(const Ref<GuildWarClient>&, Row<GuildWarSetting>, const Ref<GuildWarBossClient>&,
                                 Row<GuildWarBossSetting> bossXml, const Ref<ReturnTarget>&) {
    // A boss without a background loads nothing; SetData then finds no sprite and hides the
    // picture.
    return bossXml->Background.IsEmpty() ? Array<Text>() : Array {PicturePath(bossXml->Background)};
}

void GuildBossWnd::OnCreated() {
    _skillBar->onRefresh = {this, &GuildBossWnd::Refresh};
    _skillBar->onOutdated = {this, &GuildBossWnd::OnOutdated};
    auto take = [this](const Array<Ref<GuildWarClient>>& wars) { Take(wars); };
    // Takes the new records without playing the entrance, unlike Refresh, so the figure does not
    // start again by itself.
    auto renew = [this, take](Busy& busy) { Start(LoadWars(busy.Take(), {this, take}, kInBackground)); };
    _renewal.Init({this, renew});
    // WayBack() is called on the press, so it holds the records of that moment and not those from
    // when the window was created.
    _rankingInfoBtn->Click.Add({this, [this] { RankingWnd::Create(RankingWnd::RankingType::SelfGuild, WayBack()); }});
    _attemptsInfoBtn->Click.Add({this, [this] { _infoWnd = CheckPtWnd::Create(_checkPtWndTemplate, WarFacts::IsOpen(_warData)); }});
    _deadLogBtn->Click.Add({this, [this] { _infoWnd = GuildBossDeadLogWnd::Create(_deadLogTemplate, _warData, _warXml); }});
    _damageLogBtn->Click.Add({this, &GuildBossWnd::OpenDamageLog});
    _enemyInfoBtn->Click.Add({this, [this] { HPEnemyInfoWnd::Create(_bossData, 0, _bgObj); }});
    _testBtn->Click.Add({this, [this] { ClickBattleBtn(/*test=*/true); }});
    _battleBtn->Click.Add({this, [this] { ClickBattleBtn(/*test=*/false); }});
}

void GuildBossWnd::OnDestroyed() {
    // The info window was created from one of this window's templates and must not outlive it.
    // Only the latest one is kept.
    if (_infoWnd) _infoWnd->Object().Destroy();
    ScreenWindow::OnDestroyed();
}

void GuildBossWnd::SetData(const Ref<GuildWarClient>& warData, Row<GuildWarSetting> warXml, const Ref<GuildWarBossClient>& bossData,
                           Row<GuildWarBossSetting> bossXml, const Ref<ReturnTarget>& back) {
    _warData = warData;
    _warXml = warXml;
    _bossData = bossData;
    _bossXml = bossXml;
    _mapBack = back;
    _bgPic->sprite = Loaded<Sprite>(PicturePath(_bossXml->Background));
    _bgPic->Show(static_cast<bool>(_bgPic->sprite));
    auto openShop = [this] { ShopWnd::Create(GetParameter<uint32_t>(ParameterDefine::ShopWnd_Guild_ShopTabId), WayBack()); };
    _guildItem->SetData(GetParameter<uint32_t>(ParameterDefine::Item_GuildItemId), {this, openShop}, ResShowObj::BtnType::Exchange);
    _timesItemArea->Show(TimesItemId() != 0);
    if (TimesItemId() != 0) _timesItem->SetData(TimesItemId());
    // The stage belongs to the boss and is set once here, before UpdateData puts the health on the
    // same view.
    _boss->SetStage(_bossXml->StageId);
    UpdateData();
    ShowEntrance();
    _renewal.Start();  // after the shop or a ranking, the records may be old
    ShowHelpOnFirstVisit(WndGroupValueType::GuildBossWnd);
}

void GuildBossWnd::Back() {
    // Returns to the map, not to where the map was opened from; that target is passed on for the
    // map's own back button.
    GuildBossMapWnd::Create(_mapBack);
}

Ref<ReturnTarget> GuildBossWnd::WayBack() const {
    // Carries all arguments of Create, so the window can be opened again for the same boss. Its
    // records are as old as this call.
    return ReturnTo(&GuildBossWnd::Create, _warData, _warXml, _bossData, _bossXml, _mapBack);
}

void GuildBossWnd::UpdateData() {
    Countdown::Start(_timeText, WarFacts::EndOf(*_warData, *_warXml), {.Seconds = kUnderAMinute, .Over = "--", .Every = 1});
    // UpdateData runs after every successful reload, so the old wait is stopped before one for the
    // new data starts.
    _untilEnd.Stop();
    _untilEnd = Start(RenewAtEnd(_warData, _warXml));
    const Ref<GuildWarPlayerScoreClient> score = WarFacts::OwnScore(_warData);
    _ranking->text = score ? Format("{0}", score->Ranking) : Text("--");
    SetPT();
    const Array<Ref<GuildWarBossDmgClient>> hits = GuildBossDamageMessageObj::HitsOn(*_bossData);
    _latestDamage->Show(!hits.IsEmpty());
    // Only the first hit of the list is shown, and it may be read only when the list is not empty.
    if (!hits.IsEmpty()) _latestDamage->SetData(*hits.First());
    _boss->SetHp(_bossData->Hp);
    _skillBar->SetSkill(_warData);
    auto fill = [](const AwardItem& item, SuperIcon& icon) {
        icon.SetItem(item.ItemId, item.Amount);
        // An icon for which no item row was found is hidden, so no blank one stays among the
        // rewards.
        icon.Show(static_cast<bool>(icon.Xml));
    };
    _rewards.Fill(_bossXml->NormalItems, _itemTemplate, _rewardTrans, fill);
    _killRewards.Fill(_bossXml->KillItems, _itemTemplate, _killRewardTrans, fill);
}

void GuildBossWnd::ShowEntrance() {
    if (WarFacts::IsOpen(_warData)) Start(_boss->PlayEntrance());
}

void GuildBossWnd::OnOutdated() {
    // The count is brought up to date right away; the rest follows when the renewal has caught up.
    SetPT();
    _renewal.CatchUp();
}

void GuildBossWnd::SetPT() {
    if (WarFacts::IsOpen(_warData)) {
        // Until SelfLastLaunch is set, one more attack is open beyond the count: 2 attempts left
        // read "2(+1)", and afterwards just "2".
        _attempts->text = Format(_bossData->SelfLastLaunch ? "{0}" : "{0}(+1)", WarFacts::AttemptsLeft());
    } else {
        _attempts->text = "--";
    }
}

void GuildBossWnd::OpenDamageLog() {
    const Row<MonsterSetting> monster = BossView::MonsterOf(_bossXml->StageId);
    // Without a monster row for the stage there is no log to open, and the press does nothing.
    if (monster) _infoWnd = GuildBossDamageLogWnd::Create(_damageLogTemplate, _warXml, _bossData, _bossXml, monster);
}

void GuildBossWnd::Refresh() {
    auto take = [this](const Array<Ref<GuildWarClient>>& wars) {
        // The entrance plays only if the window stays. When Take returns false, it has already led
        // the player elsewhere.
        if (Take(wars)) ShowEntrance();
    };
    // Skipped while another request holds _busy.
    if (!_busy) Start(LoadWars(_busy.Take(), {this, take}));
}

bool GuildBossWnd::Take(const Array<Ref<GuildWarClient>>& wars) {
    // Looks for the war of the boss shown and does not choose anew as the map does, so the window
    // never changes to another war.
    const Ref<GuildWarClient> war = FindRecord(wars, &GuildWarClient::Id, _bossData->WarId);
    const Row<GuildWarSetting> warXml = Tables().GuildWars.Find(_bossData->WarId);
    // Only the change from open to closed counts as over. A war that was closed already when the
    // window opened can still be looked at.
    const bool isOver = WarFacts::IsOpen(_warData) && !WarFacts::IsOpen(war);
    if (!war || !warXml || isOver) {
        GuildBossMapWnd::DoBack(_mapBack);
        return false;
    }
    // The serial number identifies the boss within the war. If its record is gone but the war goes
    // on, the map is the nearest place to return to.
    const Ref<GuildWarBossClient> boss = FindRecord(war->Bosses, &GuildWarBossClient::SerialNo, _bossData->SerialNo);
    if (!boss) {
        Back();
        return false;
    }
    // The three are replaced together and only after all checks, so the window never mixes records
    // of different loads.
    _warData = war;
    _warXml = warXml;
    _bossData = boss;
    UpdateData();
    return true;
}

void GuildBossWnd::ClickBattleBtn(bool test) {
    if (!WarFacts::IsOpen(_warData)) return AlertMessage::Create(GetString(kWarNotOpen));
    // A test needs no item, nor does an attack while attempts remain or SelfLastLaunch is unset.
    // With 0 attempts left and SelfLastLaunch unset, the battle goes on without one.
    const bool needsItem = !test && WarFacts::AttemptsLeft() <= 0 && _bossData->SelfLastLaunch;
    if (needsItem && !HasTimesItem()) {
        AlertWnd::Create(kNoAttempts);
        return;
    }
    // The boss that the team window passes is ignored; the request uses _bossData as it is when
    // the team is confirmed, which a reload may have replaced by then.
    auto attack = [this, test](Ref<GuildWarBossClient>, uint32_t team) { SendCreateBattleProtocol(team, test); };
    HPEditTeamWnd::CreateForGuildWar(_bossData, {this, attack}, test);
}

void GuildBossWnd::SendCreateBattleProtocol(uint32_t team, bool test) {
    // Hands over the same _busy that Refresh checks, so the two kinds of request share one lock.
    Ask(this, New<C2M_CreateGuildWarBattle>({.test = test, .Team = team, .warId = _bossData->WarId, .serialNo = _bossData->SerialNo}),
        &GuildBossWnd::CreateBattleCallBack, _busy);
}

void GuildBossWnd::CreateBattleCallBack(Ref<M2C_CreateGuildWarBattle> reply) {
    if (kCreateBattle.ShowError(reply)) return Refresh();  // others may have beaten the boss
    // The way back is OpenAfterBattle and not WayBack(), whose records would date from before the
    // battle.
    StartBattle(reply->battleData, ReturnTo(&GuildBossWnd::OpenAfterBattle), reply);
}

}  // namespace game
