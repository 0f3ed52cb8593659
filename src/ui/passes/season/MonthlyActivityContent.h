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

/// The player's state in a pass, monthly or of an event, for the pass's window and for badges elsewhere. It is as old as the last
/// `UpdatePage`.
class MonthlyActivityContent {
public:
    explicit MonthlyActivityContent(Row<MonthlyActivitySetting> xml);
    /// Makes one and calls `UpdatePage`.
    static MonthlyActivityContent Now(Row<MonthlyActivitySetting> xml);
    /// Reads the player's record and purchases.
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
    /// The share that the player's tiers add to the experience of quests.
    float GetExpBonus() const;

    // Levels.

    uint32_t Level() const;
    /// The experience toward the next level; at the last one, what was gathered beyond it.
    uint32_t Activity() const;
    /// From the lowest.
    const Array<Row<MonthlyActivityRewardSetting>>& Levels() const { return _levels; }
    /// 0 without levels.
    uint32_t TopLevel() const;
    /// Null at the top.
    Row<MonthlyActivityRewardSetting> NextLevel() const;
    /// What the player has claimed of a level; null for nothing.
    Ref<MonthlyActivityRewardData> TakenOf(const MonthlyActivityRewardSetting& level) const;
    /// True if the level is reached and a reward of the player's tiers is still unclaimed.
    bool CanGet(const MonthlyActivityRewardSetting& level) const;
    /// True at the last level of a pass with a reward that repeats.
    bool HasLoop() const;
    /// How many of the repeated reward's item can be claimed.
    uint32_t LoopAmount() const;
    bool HaveAwardTip() const;

    // Quests.

    /// Whether the week has begun. Weeks count from 1.
    bool PeriodTargetCheck(DateTime utcNow, uint32_t week) const;
    /// The quests of the group that may be listed now.
    static Array<QuestCal::Listed> CheckWeekQuest(const MonthlyActivityQuestSetting& group, DateTime utcNow, QuestCal::Memo& memo);
    /// Whether a quest of these periods can be claimed, leaving out weeks that have not begun.
    bool HaveQuestTip(DateTime utcNow, std::initializer_list<QuestPeriodType> periods) const;
    bool HaveQuestTip(DateTime utcNow) const;
    bool HaveWeekTip(DateTime utcNow, uint32_t week) const;

    /// Whether all quests of the group were claimed, as its bonus requires. Quests without a row don't count.
    static bool AreQuestsClaimed(const MonthlyActivityQuestSetting& group, DateTime utcNow);
    /// Whether the bonus for all quests of a period was claimed.
    static bool IsBonusTaken(const MonthlyActivityQuestSetting& group);

    /// False while the pass is closed; a message then tells the player why.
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
