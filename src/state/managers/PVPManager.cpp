#include "state/managers/PVPManager.h"

#include "core/GData.h"
#include "core/Tables.h"
#include "protocol/records/Heroes.h"
#include "rules/pvp/PVPProcess.h"
#include "rules/shops/ShopRows.h"
#include "state/TeamMembers.h"
#include "state/managers/ShopManager.h"

namespace game {

static const ManagerService<PVPManager> service;

namespace {

bool IsOfType(const PVPOpenData& season, PVPBattleType battleType) {
    Row<PVPSetSetting> set = Tables().PVPSets.Find(season.Id);
    return set && set->BattleType == battleType;
}

/// The offers that refresh the rivals, sorted by their ids.
Array<Row<ShopSetting>> RivalRefreshOffers() {
    Array<Row<ShopSetting>> offers = Tables().Shop.All();
    offers.RemoveIf(
        [now = GData::ServerTime()](auto offer) { return offer->Effect != ShopEffect::PVPRivalUpdateTimeZero || !offer->OnSale(now); });
    std::ranges::stable_sort(offers, {}, &ShopSetting::Id);
    return offers;
}

}  // namespace

void PVPManager::LoadData(const Array<Ref<PVPOpenData>>& openDatas, const Array<Ref<PVPTeamData>>& teams,
                          const Array<Ref<PVPPlayerData>>& playerDatas) {
    _seasons.Load(openDatas);
    _teams.Load(teams);
    _players.Load(playerDatas);
    SetReady();
}

Array<Ref<PVPOpenData>> PVPManager::GetPVPOpenDatas(PVPBattleType battleType) const {
    DateTime now = GData::ServerTime();
    return _seasons.Where([&](const PVPOpenData& season) {
        return season.OpenType != PVPOpenStateType::End && now < season.EndTime && IsOfType(season, battleType);
    });
}

Array<Ref<PVPOpenData>> PVPManager::OpenDatasForShowRanking() const {
    return _seasons.Where([now = GData::ServerTime()](const PVPOpenData& season) { return season.OpenTime <= now; });
}

Ref<PVPTeamData> PVPManager::FindTeam(uint32_t setId, uint32_t team) const {
    return _teams.FirstWhere([&](const PVPTeamData& data) { return data.SetId == setId && data.Team == team; });
}

bool PVPManager::CheckHasMember(const Ref<PVPTeamData>& team) {
    return TeamHasMember(team);
}

bool PVPManager::IsEquipInTeam(const Guid& equipId) const {
    return AnyTeamWears(_teams, equipId);
}

RecoveredTimes PVPManager::GetPVPTimes(DateTime utcNow, const Ref<PVPPlayerData>& player, int32_t recoverOneMinutes, uint32_t timesMax) {
    if (!player) return {.Times = timesMax, .Changed = true};
    return PVPProcess::GetPVPTimes(utcNow, player->PVPTimes, player->PVPTimesUpdateTime, recoverOneMinutes, timesMax);
}

uint32_t PVPManager::GetPVPTimes(uint32_t setId) const {
    DateTime now = GData::ServerTime();
    Ref<PVPOpenData> season = _seasons.Find(setId);
    Ref<PVPPlayerData> player = _players.Find(setId);
    Row<PVPSetSetting> set = Tables().PVPSets.Find(setId);
    if (!season || !player || !set || !PVPProcess::PVPEnterOpen(now, season->EnterStartTime, season->EnterEndTime)) return 0;
    return GetPVPTimes(now, player, set->RecoveryTimesRecoverOneMinutes, set->RecoveryTimesMax).Times;
}

bool PVPManager::IsAnyPVPTimeUse(PVPBattleType battleType) const {
    return std::ranges::any_of(_seasons, [&](const auto& season) { return IsOfType(*season, battleType) && GetPVPTimes(season->Id) > 0; });
}

Row<PVPScoreSetting> PVPManager::GetNowScoreSetting(uint32_t setId, uint32_t score) {
    return PVPProcess::GetNowScoreSetting(Tables(), setId, score);
}

Row<PVPScoreSetting> PVPManager::GetNextScoreSetting(uint32_t setId, uint32_t score) {
    Row<PVPScoreSetting> next;
    for (Row<PVPScoreSetting> rank : Tables().PVPScores.Find(setId)) {
        if (rank->Score > score && (!next || rank->Score < next->Score)) next = rank;
    }
    return next;
}

uint32_t PVPManager::PVPMaxTagScore(uint32_t setId) {
    return PVPProcess::PVPMaxTagScore(setId, Tables());
}

int32_t PVPManager::GetAddScore(Row<PVPSetSetting> pvpSetXml, bool isWin, uint32_t score, uint32_t winingTimes, bool& withBonus) {
    PVPProcess::ScoreAdd add = PVPProcess::GetAddScore(pvpSetXml, isWin, score, winingTimes);
    withBonus = add.WithBonus;
    return add.Score;
}

Array<Ref<HeroData>> PVPManager::CreateBotRivalHeros(Row<PVPBotSetting> pvpBotXml, int32_t wave) {
    return PVPProcess::CreateBotRivalHeros(Tables(), pvpBotXml, wave);
}

Row<PVPOverweightSetting> PVPManager::GetOverweightXml(const Ref<PVPPlayerData>& player, DateTime utcNow, TimeSpan refreshTimeSpan) {
    return player ? PVPProcess::GetOverweightXml(Tables(), utcNow, refreshTimeSpan, *player) : nullptr;
}

Row<ShopSetting> PVPManager::GetRivalUpdateTimeZeroShop() {
    for (Row<ShopSetting> offer : RivalRefreshOffers()) {
        if (Service<ShopManager>().GetCanBuyAmount(offer, 1) != 0) return offer;
    }
    return nullptr;
}

uint32_t PVPManager::GetRivalUpdateTimeZeroShopBuyTimes() {
    uint32_t times = 0;
    for (Row<ShopSetting> offer : RivalRefreshOffers()) times += Service<ShopManager>().GetBuyAmount(offer);
    return times;
}

}  // namespace game
