#pragma once

#include "rules/items/RewardItems.h"
#include "settings/TimeWindow.h"

namespace game {

/// Every day, no day, or one day from Monday to Sunday.
enum class TowerOpenCycle : uint8_t { 無限制, 不開放, 星期一, 星期二, 星期三, 星期四, 星期五, 星期六, 星期日 };
ENUM(TowerOpenCycle)

enum class DifficultType : uint8_t { Normal, EX };
ENUM(DifficultType)

struct TowerSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"tower.xml"}};

    uint32_t Id = 0;
    Text Title, TitleEx, Logo, ThemePath;
    uint32_t StartDialog = 0, ActivityCoinItemId = 0, ActivityCoinShopTabId = 0, HPItemId = 0, HPItemShopTabId = 0;
    Text StartTimeInfo, EndTimeInfo;
    Array<TowerOpenCycle> OpenCycle;  // null for every day, empty for none

    DateTime StartTime, EndTime;

    bool IsTimeOpen(DateTime utcNow, TimeSpan refreshTimeSpan) const {
        return InWindow(utcNow, StartTime, EndTime) && IsOpenToday(OpenCycle, utcNow, refreshTimeSpan);
    }

    uint32_t Index() const { return Id; }
    bool OnLoadFinished() { return Id != 0; }
    void TimeInitialize(const Text& timeZone);
    ROW(TowerSetting)
};

/// A floor of a tower.
struct TowerStageSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"tower_stage.xml"}};

    uint32_t Id = 0, TowerId = 0;
    DifficultType DiffType {};
    int32_t sort = 0;
    uint32_t StageId = 0;
    uint32_t ExOpenFloor = 0;  // the normal floor to be reached before this EX floor opens
    Text ExBossUIIcon, StartTimeInfo, EndTimeInfo;
    uint32_t StartDialog = 0, EndDialog = 0;
    Array<uint32_t> FloorDailyAwardItemIds, FloorDailyAwardItemAmounts;

    DateTime StartTime, EndTime;
    Array<AwardItem> FloorDailyAwards;

    bool IsTimeOpen(DateTime utcNow) const { return InWindow(utcNow, StartTime, EndTime); }
    bool OnLoadFinished();

    uint32_t Index() const { return Id; }
    void TimeInitialize(const Text& timeZone);
    ROW(TowerStageSetting)
};

}  // namespace game
