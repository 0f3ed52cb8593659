/*
 * Builds a table of score rewards with one row for each score and one column for each area.
 * SetData walks the areas, fills their headings and lets SetArriveScoreReward merge their rewards
 * into one map keyed by score. The map's values then become the rows, and each row looks up its
 * areas by number.
 */
#include "ui/raids/PermanentRaidRewardWnd.h"

#include "core/Widgets.h"
#include "rules/arrive/ArriveRows.h"
#include "settings/ParameterSetting.h"
#include "ui/raids/RaidFacts.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/rewards/SlotRow.h"

namespace game {

COMPONENT_FIELDS(AreaItemObj, _objs, _clearMark)
COMPONENT_FIELDS(PermanentRaidRewardList, _score, _areas)
COMPONENT_FIELDS(PermanentRaidRewardWnd, _areaNames, _areaScores, _scroller, _cellTemplate)
const WindowSetup PermanentRaidRewardWnd::Setup {.Template = "Assets/Bundles/GUI/RaidWnd/PermanentRaidRewardWnd"};

void PermanentRewardData::SetArriveScoreReward(std::map<uint32_t, PermanentRewardData>& rewards, int32_t area, uint32_t arriveId) {
    const int64_t contribution = RaidFacts::OwnContribution(arriveId);
    // The rows of an event are numbered from 1 without gaps; the first missing number ends the
    // loop.
    for (uint32_t number = 1; const auto row = Tables().ArriveScoreReward.Find({arriveId, number}); ++number) {
        // A row with score 0 is left out, but the numbers after it are still read.
        if (row->Score == 0) continue;
        // The first area with a score creates the entry and later areas join it. If areas 1 and 3
        // both reward 500, there is one entry for 500 with Areas 1 and 3, and area 2 stays
        // missing.
        PermanentRewardData& reward = rewards[row->Score];
        reward.Score = row->Score;
        reward.Areas[area].IsClear = contribution >= row->Score;
        // Items are added rather than assigned, so two rows of one area with the same score end up
        // in one cell.
        reward.Areas[area].Items.AddRange(row->Items);
    }
}

void AreaItemObj::SetData(const PermanentRewardData::Area* reward) {
    _objs->SetData(reward ? SuperIcon::CreateData(reward->Items) : Empty);
    // The mark needs items as well as the score, so an empty cell never looks cleared.
    _clearMark->Show(reward && reward->IsClear && !reward->Items.IsEmpty());
}

void PermanentRaidRewardList::SetData(const PermanentRewardData& reward) {
    _score->text = Format("{0}", reward.Score);
    for (int32_t number = 1; const Handle<AreaItemObj>& area : _areas) {
        const auto found = reward.Areas.find(number);
        area->SetData(found == reward.Areas.end() ? nullptr : &found->second);
        ++number;
    }
}

void PermanentRaidRewardWnd::Create() {
    Open<PermanentRaidRewardWnd>();
}

void PermanentRaidRewardWnd::SetData() {
    std::map<uint32_t, PermanentRewardData> rewards;
    for (int32_t number = 1; const Handle<Label>& score : _areaScores) {
        const auto first = static_cast<int32_t>(ParameterDefine::PermanentRaidArriveId_1);
        // The areas' parameters must follow one another in the enum, in the order of the labels:
        // number 1 reads PermanentRaidArriveId_1 itself, number 3 the one two places after it.
        const uint32_t arriveId = GetParameter<uint32_t>(static_cast<ParameterDefine>(first + number - 1));
        const Row<ArriveSetting> event = Tables().Arrive.Find(arriveId);
        // The names are indexed by the count of the score labels, so the template needs at least
        // as many name labels.
        _areaNames[number - 1]->text = event ? event->Name : Text("");
        score->text = Format("{0}", RaidFacts::OwnContribution(arriveId));
        PermanentRewardData::SetArriveScoreReward(rewards, number, arriveId);
        ++number;
    }
    Array<PermanentRewardData> rows;
    // A std::map is walked by ascending key, so the lowest score comes first without a sort.
    for (const PermanentRewardData& reward : rewards | std::views::values) rows.Add(reward);
    _showDatas.Init(_scroller, _cellTemplate, [](const PermanentRewardData& reward, PermanentRaidRewardList& row) { row.SetData(reward); });
    _showDatas.Show(rows);
}

}  // namespace game
