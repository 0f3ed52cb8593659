#pragma once

#include "core/Ask.h"
#include "core/Window.h"
#include "protocol/Votes.h"
#include "rules/events/VoteRows.h"
#include "ui/widgets/lists/RecycleList.h"
#include "ui/widgets/tabs/TabSet.h"

#include <map>

namespace game {

/// The sets of one vote that a window shows, and their rankings as far as they have been loaded.
struct VoteSets {
    uint32_t GroupId = 0;
    VoteRankingTimeType TimeType = VoteRankingTimeType::FinalTime;
    Array<Row<VoteSetSetting>> Sets = Empty;  // by id
    /// If true, only sets of heroes alone have a ranking.
    bool OnlyHeroesAreRanked = false;
    std::map<uint32_t, Array<Ref<VoteRankingData>>> Rankings {};

    static Array<Row<VoteSetSetting>> Running(uint32_t groupId, DateTime now);
    /// The sets that have ended.
    static Array<Row<VoteSetSetting>> Closed(uint32_t groupId, DateTime now);

    /// Loads the ranking of the first set, if it has one, and then calls `open`. If that fails, an alert tells why.
    void Load(void (*open)(const VoteSets& sets)) const;

    bool IsRanked(Row<VoteSetSetting> set) const;
    bool LacksRanking(Row<VoteSetSetting> set) const { return IsRanked(set) && !Rankings.contains(set->Id); }
    Ref<C2M_VoteLoadRanking> Request(Row<VoteSetSetting> set) const;
    /// The first `most` entries, the best first. Empty for a set without a loaded ranking.
    Array<Ref<VoteRankingData>> RankingOf(Row<VoteSetSetting> set, int32_t most = std::numeric_limits<int32_t>::max()) const;
};

/// A tab for each set. The ranking of a set is loaded before it is first shown.
class VoteSetTabs final : public Component {
    COMPONENT(VoteSetTabs)

public:
    Action<Row<VoteSetSetting>> OnShow;

    /// Shows the first set. Without one nothing is shown.
    void SetData(const VoteSets& sets);
    /// Selects a set, after loading its ranking if necessary.
    void TabBack(Row<VoteSetSetting> xml);
    /// Null when there is none.
    Row<VoteSetSetting> Selected() const { return _tabs.Selected(); }
    const VoteSets& Sets() const { return _sets; }

private:
    Handle<TabButtonObj> _tabTemplate;
    Handle<SceneObject> _tabArea;
    RecycleList<TabButtonObj> _tabBtns;
    TabSet<Row<VoteSetSetting>> _tabs;
    VoteSets _sets;
    Row<VoteSetSetting> _asked;
    Busy _busy;

    void VoteLoadRankingRecv(Ref<M2C_VoteLoadRanking> reply);
};

}  // namespace game
