#pragma once

#include "state/OrderedMap.h"

namespace game {

struct QuestSetting;

/// How far the player has come in each quest, and which quests the windows list. Progress is the larger of what the server has counted
/// and what the player holds now; lists are in the order of the table.
///
///     QuestCal::Memo memo;  // a new one each time a list is built
///     for (auto [quest, canGet, isGet] : Service<QuestCal>().GetShowXml(tab, now, memo)) ...
class QuestCal {
public:
    enum class QuestShowTabType : int32_t { Normal, Daily, Activity, Achievement, GrowthFund };

    /// Remembers the progress while one list is built.
    class Memo {
    public:
        Memo();

    private:
        friend QuestCal;
        TimeSpan _refreshTimeSpan;
        OrderedMap<uint32_t, int32_t> _finCounts;                         // by quest
        OrderedMap<std::pair<uint8_t, uint64_t>, int32_t> _targetCounts;  // by target type and both targets
    };

    struct Listed {
        Row<QuestSetting> Xml;
        bool CanGet = false;  // complete, and the reward not yet taken
        bool IsGet = false;
    };

    int32_t GetQuestFinCount(Row<QuestSetting> xml, DateTime utcNow, Memo& memo) const;
    bool QuestIsGetAward(Row<QuestSetting> xml, DateTime utcNow) const;
    bool QuestIsComplete(Row<QuestSetting> xml, DateTime utcNow, Memo& memo) const;
    bool QuestIsCanShow(Row<QuestSetting> xml, DateTime utcNow, Memo& memo) const;
    /// Whether the quests that follow this one may be listed.
    bool CheckQuestCanBeShowNext(Row<QuestSetting> xml, DateTime utcNow, Memo& memo) const;

    /// All quests of the tab, also those that may not be listed now.
    Array<Row<QuestSetting>> GetShowBaseXml(QuestShowTabType tab) const;
    /// Those of the given quests that may be listed now.
    Array<Listed> ListShown(Array<Row<QuestSetting>> quests, DateTime utcNow, Memo& memo) const;
    Array<Listed> GetShowXml(QuestShowTabType tab, DateTime utcNow, Memo& memo) const;
    Array<Listed> GetTotalShowXml(DateTime utcNow, Memo& memo) const;
    Array<Listed> GetHeroShowXml(uint32_t heroId, DateTime utcNow, Memo& memo) const;
    // A day lists all its quests, whatever `QuestIsCanShow` says.
    Array<Listed> GetShowXmlForNoviceSprint(int32_t day, DateTime utcNow, Memo& memo) const;
    Array<Listed> GetShowXmlForVeteranReturns(int32_t day, DateTime utcNow, Memo& memo) const;

    // Whether a reward waits: in a tab, on one day, or on any day up to today.
    bool GetShowTip(QuestShowTabType tab, DateTime utcNow) const { return GetShowTipNum(tab, utcNow) > 0; }
    int32_t GetShowTipNum(QuestShowTabType tab, DateTime utcNow) const;
    bool GetShowTipForNoviceSprint(int32_t day, DateTime utcNow) const;
    bool GetShowTipForNoviceSprintAll(DateTime utcNow) const;
    bool GetShowTipForVeteranReturns(int32_t day, DateTime utcNow) const;
    bool GetShowTipForVeteranReturnsAll(DateTime utcNow) const;

private:
    int32_t CountProgress(Row<QuestSetting> xml, DateTime utcNow, Memo& memo) const;
    /// The best progress of the earlier quests of its group.
    int32_t Accumulated(const QuestSetting& quest, DateTime utcNow, Memo& memo) const;
    static bool IsTaken(Row<QuestSetting> xml, DateTime utcNow, const Memo& memo);
    Array<Listed> List(const Array<Row<QuestSetting>>& quests, DateTime utcNow, Memo& memo) const;
    bool CanGetAny(const Array<Row<QuestSetting>>& quests, DateTime utcNow) const;
};

}  // namespace game
