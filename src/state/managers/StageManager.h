#pragma once

#include "protocol/records/Stages.h"
#include "state/LoginManager.h"
#include "state/RecordStore.h"

namespace protocol {
enum class CreateBattleResultType : uint8_t;
}  // namespace protocol

namespace game {

enum class ParameterDefine : uint32_t;
enum class StageDegreeType : uint8_t;
struct DropItem;
struct ShopSetting;
struct StageAreaSetting;
struct StageSetting;
struct VIPPeriodAdd;

/// The player's selection on the stage map, which opens there again.
struct StageMapOpenSelect {
    uint32_t SelectStageAreaId = 0, SelectStageId = 0;
    StageDegreeType SelectDegreeType {};

    void SetDefault() { *this = {}; }
    void SetSelect(Row<StageSetting> stageXml);
    void SetDegree(StageDegreeType degree) { SelectDegreeType = degree; }
    void SetAreaId(uint32_t areaId) { SelectStageAreaId = areaId; }
};

/// The stages and areas that the player has played: what is won, what is open, and how many plays are left today.
class StageManager final : public LoginManager<StageManager> {
public:
    StageMapOpenSelect StageMapOpen;

    void LoadData(const Array<Ref<StageData>>& datas, const Array<Ref<StageAreaData>>& areaDatas);
    /// With `checkTip`, the titles for stickers of first wins are marked as new.
    void UpdateData(bool checkTip, const Array<Ref<StageData>>& datas);
    void UpdateAreaData(const Array<Ref<StageAreaData>>& areaDatas) { _areas.Update(areaDatas); }
    void RemoveData(const Array<uint32_t>& stageIds, const Array<uint32_t>& areaIds);
    void DeleteStages(const Array<Ref<StageData>>& datas);
    void DeleteStage(const Ref<StageData>& data);

    Ref<StageData> GetData(uint32_t stageId) const { return _stages.Find(stageId); }
    Ref<StageAreaData> GetAreaData(uint32_t areaId) const { return _areas.Find(areaId); }
    const Array<Ref<StageData>>& Datas() const { return _stages.All(); }

    /// Whether it was won at least once.
    bool StageIsPass(uint32_t stageId) const;
    // Whether its time has come and the stage before it is won.
    bool StageIsOpen(uint32_t stageId) const;
    bool StageIsOpen(Row<StageSetting> stageXml) const;
    /// True while the stage before it or the player's level locks it, whatever its dates.
    bool CheckStageBeforeLock(Row<StageSetting> stageXml) const;
    /// Whether the stage is won that opens a feature. The parameter holds its id, or 0 for an open feature.
    bool SystemIsOpen(ParameterDefine define) const;
    /// What the server will say to `useTimes` more plays, apart from AP and the player's level. Without an area only the stage is checked.
    CreateBattleResultType CreateBattleStageCheck(Row<StageAreaSetting> stageAreaXml, Row<StageSetting> stageXml, uint32_t useTimes,
                                                  const VIPPeriodAdd& vipAdd, uint32_t weekItemAmount) const;

    // A stored count, or 0 once its day is over.
    static uint32_t GetDailyUseTimes(uint32_t times, DateTime updateTime, DateTime utcNow, TimeSpan refreshTimeSpan);
    static uint32_t GetDailyBuyTimes(uint32_t times, DateTime updateTime, DateTime utcNow, TimeSpan refreshTimeSpan);
    // The plays left today. 0 also stands for no limit.
    static uint32_t GetStageRemainsTimes(Row<StageSetting> stageXml, const Ref<StageData>& data, TimeSpan refreshTimeSpan);
    uint32_t GetStageAreaRemainsTimes(Row<StageAreaSetting> stageAreaXml, TimeSpan refreshTimeSpan, const VIPPeriodAdd& vipAdd) const;
    /// How often more plays were bought today.
    uint32_t GetStageAreaBuyTimes(Row<StageAreaSetting> stageAreaXml, TimeSpan refreshTimeSpan) const;
    /// The offer that sells the next plays; null when none is left today.
    static Row<ShopSetting> GetDailyBuyUseShopXml(Row<StageAreaSetting> stageAreaXml, DateTime utcNow, TimeSpan refreshTimeSpan,
                                                  uint32_t buyTimes, DateTime updateTime);

    /// The items that the stage and its monsters can drop, each once and with its id alone.
    static Array<DropItem> GetStageDrops(Row<StageSetting> stageXml);
    static bool CheckNeedHerosHave(Row<StageSetting> stageXml, const Array<uint32_t>& heroIds);
    static bool HeroCanInStage(Row<StageSetting> stageXml, uint32_t heroId);

private:
    RecordStore<&StageData::StageId> _stages;
    RecordStore<&StageAreaData::StageAreaId> _areas;
};

}  // namespace game
