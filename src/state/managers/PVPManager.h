#pragma once

#include "protocol/records/PVP.h"
#include "settings/Recovery.h"
#include "state/LoginManager.h"
#include "state/RecordStore.h"

namespace protocol {
struct M2C_GetPVPReport;
struct M2C_OpenWndLoadPVP;
struct M2C_PVPEditTeam;
struct M2C_PVPRankingLoad;
}  // namespace protocol

namespace game {

enum class PVPBattleType : int32_t;
struct PVPBotSetting;
struct PVPOverweightSetting;
struct PVPScoreSetting;
struct PVPSetSetting;
struct ShopSetting;

/// The arenas, which the tables call sets: the season of each, and the player's teams, attempts and score there.
class PVPManager final : public LoginManager<PVPManager> {
public:
    void LoadData(const Array<Ref<PVPOpenData>>& openDatas, const Array<Ref<PVPTeamData>>& teams,
                  const Array<Ref<PVPPlayerData>>& playerDatas);
    void UpdateData(const Array<Ref<PVPOpenData>>& openDatas) { _seasons.Update(openDatas); }
    void UpdateData(const Array<Ref<PVPTeamData>>& teams) { _teams.Update(teams); }
    void UpdateData(const Array<Ref<PVPPlayerData>>& playerDatas) { _players.Update(playerDatas); }
    void UpdateOpenDataWithClear(const Array<Ref<PVPOpenData>>& openDatas) { _seasons.Load(openDatas); }

    Ref<PVPOpenData> GetPVPOpenData(uint32_t setId) const { return _seasons.Find(setId); }
    /// The seasons that have not ended.
    Array<Ref<PVPOpenData>> GetPVPOpenDatas(PVPBattleType battleType) const;
    /// The seasons that have begun.
    Array<Ref<PVPOpenData>> OpenDatasForShowRanking() const;

    Ref<PVPTeamData> GetDefTeam(uint32_t setId) const { return FindTeam(setId, PVPTeamData::DefTeam); }
    Ref<PVPTeamData> GetAtkTeam(uint32_t setId) const { return FindTeam(setId, PVPTeamData::AtkTeam); }
    static bool CheckHasMember(const Ref<PVPTeamData>& team);
    bool IsEquipInTeam(const Guid& equipId) const;

    /// The attempts left now; `timesMax` without a record.
    static RecoveredTimes GetPVPTimes(DateTime utcNow, const Ref<PVPPlayerData>& player, int32_t recoverOneMinutes, uint32_t timesMax);
    /// 0 unless the arena can be entered and the player has a record there.
    uint32_t GetPVPTimes(uint32_t setId) const;
    bool IsAnyPVPTimeUse(PVPBattleType battleType) const;

    static Row<PVPScoreSetting> GetNowScoreSetting(uint32_t setId, uint32_t score);
    /// Null in the highest tier.
    static Row<PVPScoreSetting> GetNextScoreSetting(uint32_t setId, uint32_t score);
    static uint32_t PVPMaxTagScore(uint32_t setId);
    static int32_t GetAddScore(Row<PVPSetSetting> pvpSetXml, bool isWin, uint32_t score, uint32_t winingTimes, bool& withBonus);
    static Array<Ref<HeroData>> CreateBotRivalHeros(Row<PVPBotSetting> pvpBotXml, int32_t wave);
    static Row<PVPOverweightSetting> GetOverweightXml(const Ref<PVPPlayerData>& player, DateTime utcNow, TimeSpan refreshTimeSpan);

    /// The offer that sells the next refresh of the rivals; null when there is none left.
    static Row<ShopSetting> GetRivalUpdateTimeZeroShop();
    static uint32_t GetRivalUpdateTimeZeroShopBuyTimes();

    // True for a refusal, which an alert explains. `errorCallBack` gets the alert's text when the player has closed it.
    static bool CheckShowError(LoadPVPPlayerResult result, const Ref<PVPOpenData>& openData, const Action<Text>& errorCallBack = {});
    static bool CheckShowError(const Ref<M2C_OpenWndLoadPVP>& recv, const Action<Text>& errorCallBack = {});
    static bool CheckShowError(const Ref<M2C_PVPEditTeam>& recv);
    static bool CheckShowError(const Ref<M2C_GetPVPReport>& recv);
    static bool CheckShowError(const Ref<M2C_PVPRankingLoad>& recv);

private:
    RecordStore<&PVPOpenData::Id> _seasons;
    RecordStore<&PVPTeamData::UniqueId> _teams;
    RecordStore<&PVPPlayerData::SetId> _players;

    Ref<PVPTeamData> FindTeam(uint32_t setId, uint32_t team) const;
};

}  // namespace game
