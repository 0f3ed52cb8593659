#include "ui/events/vote/VoteSetTabs.h"

#include "core/Widgets.h"
#include "core/alerts/ResultTexts.h"
#include "settings/RowSearch.h"
#include "ui/events/vote/VoteTargetPic.h"

namespace game {

COMPONENT_FIELDS(VoteSetTabs, _tabTemplate, _tabArea)

namespace {

const ResultTexts<M2C_VoteLoadRanking> kLoadRanking {Run(M2C_VoteLoadRanking::ResultType::Load_Db_Fail, 35401, 4)};
Busy openingSet;

Array<Row<VoteSetSetting>> SetsWhere(uint32_t groupId, auto fits) {
    return SortedById(RowsWhere(Tables().VoteSetSettings, [&](Row<VoteSetSetting> set) { return set->GroupId == groupId && fits(*set); }));
}

Routine LoadFirst(VoteSets sets, void (*open)(const VoteSets&), Busy::Hold) {
    if (!sets.Sets.IsEmpty() && sets.LacksRanking(sets.Sets.First())) {
        const Row<VoteSetSetting> first = sets.Sets.First();
        const auto reply = co_await Ask(sets.Request(first));
        if (!reply || kLoadRanking.ShowError(reply)) co_return;
        sets.Rankings[first->Id] = reply->RankingDatas;
    }
    open(sets);
}

}  // namespace

Array<Row<VoteSetSetting>> VoteSets::Running(uint32_t groupId, DateTime now) {
    return SetsWhere(groupId, [now](const VoteSetSetting& set) { return set.IsTimeOpen(now); });
}

Array<Row<VoteSetSetting>> VoteSets::Closed(uint32_t groupId, DateTime now) {
    return SetsWhere(groupId, [now](const VoteSetSetting& set) { return !InWindow(now, DateTime(), set.EndTime); });
}

void VoteSets::Load(void (*open)(const VoteSets&)) const {
    if (!openingSet) GData::PermanentControl->Start(LoadFirst(*this, open, openingSet.Take()));
}

bool VoteSets::IsRanked(Row<VoteSetSetting> set) const {
    return !OnlyHeroesAreRanked || std::ranges::all_of(VoteTargetsOf(set->Id), [](Row<VoteTargetSetting> target) {
        return target->TargetType == VoteTargetType::Hero;
    });
}

Ref<C2M_VoteLoadRanking> VoteSets::Request(Row<VoteSetSetting> set) const {
    return New<C2M_VoteLoadRanking>({.TimeType = TimeType, .VoteSetId = set->Id});
}

Array<Ref<VoteRankingData>> VoteSets::RankingOf(Row<VoteSetSetting> set, int32_t most) const {
    auto found = Rankings.find(set->Id);
    if (found == Rankings.end()) return Empty;
    Array<Ref<VoteRankingData>> ranking = found->second;
    std::ranges::stable_sort(ranking, {}, [](const Ref<VoteRankingData>& row) { return row->Ranking; });
    if (std::cmp_greater(ranking.Count(), most)) ranking.Resize(static_cast<uint32_t>(most));
    return ranking;
}

void VoteSetTabs::SetData(const VoteSets& sets) {
    _sets = sets;
    _tabBtns.Fill(sets.Sets, _tabTemplate, _tabArea, [](Row<VoteSetSetting> set, TabButtonObj& tab) { tab.SetText(set->Name); });
    Array<TabSet<Row<VoteSetSetting>>::Entry> entries;
    for (Row<VoteSetSetting> set : sets.Sets) entries.Add({set});
    _tabs.OnAsk = {this, &VoteSetTabs::TabBack};
    _tabs.OnShow = {this, [this](Row<VoteSetSetting> set) { OnShow(set); }};
    _tabs.Bind(_tabBtns.Cells(), entries);
    if (!sets.Sets.IsEmpty()) TabBack(sets.Sets.First());
}

void VoteSetTabs::TabBack(Row<VoteSetSetting> xml) {
    if (!_sets.LacksRanking(xml)) return _tabs.Select(xml);
    if (_busy) return;
    _asked = xml;
    Ask(this, _sets.Request(xml), &VoteSetTabs::VoteLoadRankingRecv, _busy);
}

void VoteSetTabs::VoteLoadRankingRecv(Ref<M2C_VoteLoadRanking> reply) {
    if (kLoadRanking.ShowError(reply)) return;
    _sets.Rankings[_asked->Id] = reply->RankingDatas;
    _tabs.Select(_asked);
}

}  // namespace game
