#pragma once

#include "core/Prelude.h"
#include "state/quests/QuestCal.h"

namespace protocol {
struct MonthlyActivityClient;
struct MonthlyActivityRewardData;
enum class QuestPeriodType : uint8_t;
}  // namespace protocol

namespace game {

struct IAPSetting;
struct MonthlyActivityQuestSetting;
struct MonthlyActivityRewardSetting;
struct MonthlyActivitySetting;

/// A pass as the player has it, monthly or of an event. The windows of both go by it, and so do the badges that tell of them elsewhere.
/// What it says of the player is as old as the last `UpdatePage`.
class MonthlyActivityContent {
public:
    explicit MonthlyActivityContent(Row<MonthlyActivitySetting> xml);
    /// With the player's record.
    static MonthlyActivityContent Now(Row<MonthlyActivitySetting> xml);
    void UpdatePage();

    const Row<MonthlyActivitySetting>& Xml() const { return _xml; }
    /// Null before the player has gained anything.
    const Ref<MonthlyActivityClient>& Data() const { return _data; }

    // The paid tiers. Null where the pass has no such product for the player's platform.
    const Row<IAPSetting>& ElderIapXml() const { return _elder.Xml; }
    const Row<IAPSetting>& HigherIapXml() const { return _higher.Xml; }
    const Row<IAPSetting>& TotalIapXml() const { return _total.Xml; }
    // Whether each was bought.
    bool HasElder() const { return _elder.IsOwned; }
    bool HasHigher() const { return _higher.IsOwned; }
    bool HasTotal() const { return _total.IsOwned; }
    // Whether the tier is open, by itself or with the total purchase.
    bool OwnsElder() const { return HasElder() || HasTotal(); }
    bool OwnsHigher() const { return HasHigher() || HasTotal(); }
    /// A share of what quests give.
    float GetExpBonus() const;

    // Levels.

    uint32_t Level() const;
    /// The experience on the way to the next level, or gathered at the last one.
    uint32_t Activity() const;
    /// In their order.
    const Array<Row<MonthlyActivityRewardSetting>>& Levels() const { return _levels; }
    /// 0 without levels.
    uint32_t TopLevel() const;
    /// Null at the top.
    Row<MonthlyActivityRewardSetting> NextLevel() const;
    /// What the player has claimed of a level; null for nothing.
    Ref<MonthlyActivityRewardData> TakenOf(const MonthlyActivityRewardSetting& level) const;
    /// Whether the level is reached and one of the player's tiers was not taken.
    bool CanGet(const MonthlyActivityRewardSetting& level) const;
    /// Whether the player gathers for the reward that repeats after the last level.
    bool HasLoop() const;
    /// How many of the loop item wait at the last level.
    uint32_t LoopAmount() const;
    bool HaveAwardTip() const;

    // Quests.

    /// Weeks count from 1 and begin one after the other.
    bool PeriodTargetCheck(DateTime utcNow, uint32_t week) const;
    /// The listed quests of one period.
    static Array<QuestCal::Listed> CheckWeekQuest(const MonthlyActivityQuestSetting& group, DateTime utcNow, QuestCal::Memo& memo);
    /// Whether the reward of a quest waits in one of the periods. Weeks count once they have begun.
    bool HaveQuestTip(DateTime utcNow, std::initializer_list<QuestPeriodType> periods) const;
    bool HaveQuestTip(DateTime utcNow) const;
    bool HaveWeekTip(DateTime utcNow, uint32_t week) const;

    /// Whether the bonus for all quests of a period was claimed.
    static bool IsBonusTaken(const MonthlyActivityQuestSetting& group);

    /// False, with a message that says why, while the pass does not run.
    bool CheckOpen() const;

private:
    struct Tier {
        Row<IAPSetting> Xml;
        bool IsOwned = false;
    };
    Row<MonthlyActivitySetting> _xml;
    Array<Row<MonthlyActivityRewardSetting>> _levels;
    Ref<MonthlyActivityClient> _data;
    Tier _elder, _higher, _total;

    static Tier ReadTier(uint32_t iapId);
    static bool HaveTip(const MonthlyActivityQuestSetting& group, DateTime utcNow, QuestCal::Memo& memo);
};

}  // namespace game
