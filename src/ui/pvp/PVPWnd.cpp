#include "ui/pvp/PVPWnd.h"

#include "core/Ask.h"
#include "core/GameDefine.h"
#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "core/alerts/AlertWnd.h"
#include "protocol/PVP.h"
#include "rules/items/ItemRows.h"
#include "rules/pvp/PVPRows.h"
#include "rules/stages/StageRows.h"
#include "settings/Settings.h"
#include "state/WndGroupValueType.h"
#include "state/managers/ItemManager.h"
#include "state/managers/PVPManager.h"
#include "ui/pvp/PVPInfoWnds.h"
#include "ui/pvp/PVPRewardWnds.h"
#include "ui/pvp/PVPSelectWnd.h"
#include "ui/pvp/PVPTiers.h"
#include "ui/pvp/reports/PVPVsListWnd.h"
#include "ui/shared/ranking/PVPTier.h"
#include "ui/stages/StageAreaWnd.h"
#include "ui/team/HPEditTeamWnd.h"
#include "ui/widgets/counters/ResShowObj.h"
#include "ui/widgets/icons/ItemPicture.h"
#include "ui/widgets/info/StageBanBlock.h"
#include "ui/widgets/stats/ShareOf.h"
#include "ui/widgets/time/Countdown.h"

namespace game {

RECORD_FIELDS("PVPWnd.SetNextExpObj", PVPWnd::SetNextExpObj, _newTag, _award, _nextRankPic, _bar, _awardIcon, _nextScore, _awardAmount)
COMPONENT_FIELDS(PVPWnd, _itemSmallAtlas, _titleText, _period, _rankName, _score, _ranking, _atkWinRate, _winTimes, _defWinRate, _times,
                 _timesNote, _rivalTime, _overweightTitle, _overweightTime, _rankPic, _exclusiveItem, _stageBanBlock, _setNextExpObj,
                 _rivalObjs, _defTeamTip, _skipTip, _overweightObj, _rivalWaitObj, _rivalFreeObj, _rewardBtn, _rankingBtn, _defTeamBtn,
                 _logBtn, _skipBtn, _refreshBtn, _timesInfoBtn, _overweightBtn, _awardBtn, _closeBtn)
const WindowSetup PVPWnd::Setup {.Template = "Assets/Bundles/GUI/PVP/PVPWnd", .On = Layer::Main};

namespace {

constexpr uint32_t kPeriod = 16217, kRate = 16210, kTimes = 16211, kDataError = 231, kNextTime = 16212, kOverweightTime = 16219;

Row<PVPSetSetting> SetOf(const M2C_OpenWndLoadPVP& reply) {
    return reply.OpenData ? Tables().PVPSets.Find(reply.OpenData->Id) : nullptr;
}

Text RateText(uint32_t won, uint32_t total) {
    if (total == 0) return "-";
    return FormatString(kRate, Format("{0:0}", ShareOf(won, total) * 100));
}

}  // namespace

// Opening and leaving.

void PVPWnd::Create(Action<Text> errorBack) {
    Create(PVPBattleType::_1v1, std::move(errorBack));
}

void PVPWnd::Create(PVPBattleType battleType, Action<Text> errorBack) {
    const Array<Ref<PVPOpenData>> sets = Service<PVPManager>().GetPVPOpenDatas(battleType);
    if (sets.Count() != 1) return PVPSelectWnd::Create(battleType);
    Create(nullptr, sets.First()->Id, std::move(errorBack));
}

void PVPWnd::Create(Ref<BattleEndPVPInfo> info, uint32_t setId, Action<Text> errorBack) {
    GData::StartRoutine(OpenWndLoad(std::move(info), setId, std::move(errorBack)));
}

Routine PVPWnd::OpenWndLoad(Ref<BattleEndPVPInfo> info, uint32_t setId, Action<Text> errorBack) {
    const Ref<M2C_OpenWndLoadPVP> reply = co_await Ask(New<C2M_OpenWndLoadPVP>({.SetId = setId, .IsOpenWndLoad = true}));
    if (!reply) co_return errorBack("");
    if (PVPManager::CheckShowError(reply, errorBack)) co_return;
    if (SetOf(*reply)) co_return Open<PVPWnd>(info, reply);
    Log::Error(Format("PVPSetXml Null:{0}", setId));
    AlertWnd::Create(kDataError, 0, Action<>::Around(errorBack, [errorBack] { errorBack(""); }));
}

Ref<ReturnTarget> PVPWnd::WayBack() const {
    return ReturnTo(&PVPWnd::OpenAfterBattle, _own.Set->Id);
}

void PVPWnd::Back() {
    const PVPBattleType type = _own.Set->BattleType;
    if (Service<PVPManager>().GetPVPOpenDatas(type).Count() < 2) return StageAreaWnd::Create();
    PVPSelectWnd::Create(type);
}

// What it shows.

Array<Text> PVPWnd::Assets(const Ref<BattleEndPVPInfo>&, const Ref<M2C_OpenWndLoadPVP>& reply) {
    return {GameDefine::PVPRankAtlasPath(SetOf(*reply)->RankAtlasName)};
}

Asset<SpriteAtlas> PVPWnd::RankAtlas() const {
    return Loaded<SpriteAtlas>(GameDefine::PVPRankAtlasPath(_own.Set->RankAtlasName));
}

void PVPWnd::SetData(const Ref<BattleEndPVPInfo>& info, const Ref<M2C_OpenWndLoadPVP>& reply) {
    _own.Set = SetOf(*reply);
    _titleText->text = _own.Set->Title;
    _stageBanBlock->SetData(Tables().Stage.Find(_own.Set->StageId));
    _exclusiveItem->SetData(_own.Set->ExclusiveItemId, {this, [this] { OpenShop(_own.Set->ShopTabId); }}, ResShowObj::BtnType::Exchange);
    for (const Handle<PVPRivalObj>& card : _rivalObjs) card->Init(RankAtlas(), {this, &PVPWnd::RivalObjBack});
    Take(*reply);
    ShowNews(info, *reply);
    ShowHelpOnFirstVisit(WndGroupValueType::PVPWnd, /*pageId=*/0, {this, [this] { Start(AskForDefense()); }});
}

/// Tells what has happened since the last visit, or in the battle just fought.
void PVPWnd::ShowNews(const Ref<BattleEndPVPInfo>& info, const M2C_OpenWndLoadPVP& reply) {
    if (IsDefTeamEmpty()) EditDefTeamBtnClick();
    if (reply.EndAward) {
        PVPEndAwardWnd::Create(_own.Set, reply.PlayerData, reply.EndAward);
    } else if (!reply.Reports.IsEmpty()) {
        PVPVsListWnd::Create(_own.Set, reply.Reports, reply.ReportClients, {this, &PVPWnd::PVPReplay});
    }
    if (!info) return;
    const Action<> tellOfAnyBonus {this, &PVPWnd::OpenOverweightInfo};
    if (!info->ScoreUpInfo) return tellOfAnyBonus();
    PVPScoreUpAwardWnd::Create(info->SetId, info->ScoreUpInfo, tellOfAnyBonus);
}

/// Says what the editor that has opened is for, once it can be seen. On a first visit the help must be over, or it would hide the words.
Routine PVPWnd::AskForDefense() {
    if (!IsDefTeamEmpty()) co_return;
    co_await Until {[] {
        const Handle<HPEditTeamWnd> editor = World::FindFirst<HPEditTeamWnd>();
        return editor && editor->IsOnTop();
    }};
    AlertMessage::Create(GetString(TextId("Arena.DefenseFirst")));
}

void PVPWnd::Take(const M2C_OpenWndLoadPVP& reply) {
    if (const Ref<PVPOpenData>& season = reply.OpenData)
        _period->text = FormatString(kPeriod, GameTimeText(season->OpenTime), GameTimeText(season->EndTime));
    _nowRank = reply.NowRank;
    _own.Player = reply.PlayerData;
    _rivals = reply.Rivals;
    UpdatePage();
}

void PVPWnd::OnOutdated() {
    UpdatePage();
    _renewal.CatchUp();
}

void PVPWnd::RenewRecv(Ref<M2C_OpenWndLoadPVP> reply) {
    if (reply->LoadPlayerResult != LoadPVPPlayerResult::Success || reply->Result != M2C_OpenWndLoadPVP::ResultType::Success) return;
    Take(*reply);
    ShowNews(nullptr, *reply);
    Start(AskForDefense());
}

void PVPWnd::UpdatePage() {
    UpdatePlayerInfo();
    UpdateRivalsInfo();  // needs the bonus that is read above
    _defTeamTip->Show(IsDefTeamEmpty());
}

void PVPWnd::UpdatePlayerInfo() {
    UpdateStanding();
    UpdateNowTimes();
    UpdateRivalUpdateTime();
    UpdateOverweight();
    _setNextExpObj.SetData(_own.Set->Id, _own.Player, RankAtlas(), _itemSmallAtlas);
}

void PVPWnd::UpdateStanding() {
    const Ref<PVPPlayerData>& player = _own.Player;
    PVPTier::Show(_rankPic, _rankName, RankAtlas(), PVPManager::GetNowScoreSetting(_own.Set->Id, player ? player->Score : 0));
    if (!player) _rankName->text = "-";
    _score->text = player ? Format("{0}", player->Score) : Text("-");
    _ranking->text = _nowRank < 1 ? Text("-") : Format("{0}", _nowRank);
    const bool hasAttacked = player && player->AtkTotalTimes != 0;
    _atkWinRate->text = hasAttacked ? RateText(player->AtkWinTimes, player->AtkTotalTimes) : Text("-");
    _winTimes->text = hasAttacked ? Format("{0}", player->WiningTimes) : Text("-");
    _defWinRate->text = player ? RateText(player->BeAtkWinTimes, player->BeAtkTotalTimes) : Text("-");
}

void PVPWnd::UpdateNowTimes() {
    const PVPTimes times = PVPTimes::Of(_own.Set, _own.Player);
    _times->text = FormatString(kTimes, times.Now + Service<ItemManager>().GetItemAmount(_own.Set->BattleItemId), times.Max);
    _skipTip->Show(times.Now != 0);
    times.CountDown(_timesNote, kNextTime, {this, &PVPWnd::UpdateNowTimes});
}

void PVPWnd::UpdateRivalUpdateTime() {
    const bool waits = _own.Player && _own.Player->RivalUpdateTime > GData::ServerTime();
    _rivalWaitObj->Show(waits);
    _rivalFreeObj->Show(!waits);
    if (waits) Countdown::Start(_rivalTime, _own.Player->RivalUpdateTime, {.Words = &MinutesText}, {this, &PVPWnd::UpdateRivalUpdateTime});
}

void PVPWnd::UpdateOverweight() {
    const DateTime now = GData::ServerTime();
    _own.Overweight = PVPManager::GetOverweightXml(_own.Player, now, ResetTime());
    _overweightObj->Show(bool(_own.Overweight));
    if (!_own.Overweight) return;
    _overweightTitle->text = _own.Overweight->Title;
    Countdown::Start(_overweightTime, NextReset(Period::Daily, now, ResetTime()),
                     {.Form = TimeText::DaysAndClock, .Around = GetString(kOverweightTime), .Over = FormatString(kOverweightTime, "-")});
}

void PVPWnd::UpdateRivalsInfo() {
    for (uint32_t i = 0; i < _rivalObjs.Count(); ++i) _rivalObjs[i]->SetData(_own, i < _rivals.Count() ? _rivals[i] : nullptr);
}

void PVPWnd::SetNextExpObj::SetData(uint32_t setId, const Ref<PVPPlayerData>& player, const Asset<SpriteAtlas>& rankAtlas,
                                    const Asset<SpriteAtlas>& itemAtlas) const {
    const PVPNextTier next = PVPNextTier::Of(setId, player);
    SetSprite(_nextRankPic, rankAtlas, next.Tier ? next.Tier->Pic : Text());
    _bar->fill = next.Share;
    _nextScore->text = next.Score;
    _newTag->Show(next.IsNew);
    _award->Show(bool(next.Award));
    if (!next.Award) return;
    SetItemIcon(_awardIcon, itemAtlas, next.Award->ScoreUpGetItemId);
    _awardAmount->text = Format("{0}", next.Award->ScoreUpIemAmount);
}

}  // namespace game
