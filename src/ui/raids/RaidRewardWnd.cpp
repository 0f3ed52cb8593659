/*
 * Shows two lists of rewards: what a boss gives for each kind of part in a raid, and what an event
 * gives as the player's contribution grows. Each `SetData` collects the entries from the tables
 * first and then hands them to the list view with a function that fills a cell.
 */
#include "ui/raids/RaidRewardWnd.h"

#include "core/Widgets.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/raids/RaidRows.h"
#include "ui/raids/RaidFacts.h"
#include "ui/widgets/icons/SuperIcon.h"

namespace game {

COMPONENT_FIELDS(RaidRewardWnd, _scroller, _cellTemplate)
COMPONENT_FIELDS(RaidScoreWnd, _score, _scroller, _cellTemplate)

const WindowSetup RaidRewardWnd::Setup {.Template = "Assets/Bundles/GUI/RaidWnd/RaidRewardWnd"};
const WindowSetup RaidScoreWnd::Setup {.Template = "Assets/Bundles/GUI/RaidWnd/RaidScoreWnd"};

namespace {

using enum RaidRewardBand;
// The order here is the order on screen, and a band missing from this array is not shown even if a
// boss has a reward for it.
constexpr std::pair<RaidRewardBand, uint32_t> kListed[] {
    {Find, TextId("Raids.ForFinding")},     {Help, TextId("Raids.ForCalling")},  {Kill, TextId("Raids.ForKilling")},
    {One, TextId("Raids.ForFirst")},        {Two, TextId("Raids.ForSecond")},    {Three, TextId("Raids.ForThird")},
    {FourEight, TextId("Raids.ForEighth")}, {NineTen, TextId("Raids.ForTenth")}, {Join, TextId("Raids.ForAll")},
};

}  // namespace

void RaidRewardWnd::Create(Row<RaidBossSetting> bossXml) {
    Open<RaidRewardWnd>(bossXml);
}

void RaidRewardWnd::SetData(Row<RaidBossSetting> bossXml) {
    Array<Reward> rewards;
    for (const auto& [band, text] : kListed) {
        if (bossXml->HasReward(band)) rewards.Add({GetString(text), bossXml->RewardOf(band)});
    }
    _showDatas.Init(_scroller, _cellTemplate,
                    [](const Reward& reward, RaidRewardList& cell) { cell.SetData(reward.first, SuperIcon::CreateData(reward.second)); });
    _showDatas.Show(rewards);
}

void RaidScoreWnd::Create(Row<ArriveSetting> arriveXml) {
    Open<RaidScoreWnd>(arriveXml);
}

void RaidScoreWnd::SetData(Row<ArriveSetting> arriveXml) {
    const int64_t contribution = RaidFacts::OwnContribution(arriveXml->Id);
    _score->text = Format("{0}", contribution);

    Array<Row<ArriveScoreRewardSetting>> rewards;
    int reached = 0;
    // Rewards are numbered from 1 without gaps: the first number not found ends the list.
    for (uint32_t number = 1; auto reward = Tables().ArriveScoreReward.Find({arriveXml->Id, number}); ++number) {
        rewards.Add(reward);
        if (contribution >= reward->Score) ++reached;
    }
    // The contribution is captured by value, so cells can be filled after this method has
    // returned.
    _datas.Init(_scroller, _cellTemplate, {this, [contribution](const Row<ArriveScoreRewardSetting>& reward, RaidScoreList& cell) {
        cell.SetData(Format("{0}", reward->Score), SuperIcon::CreateData(reward->Items));
        cell.SetReached(contribution >= reward->Score);
    }});
    _datas.Show(rewards);
    // Begins at the last reward reached, which relies on scores rising with the number. For scores
    // 100, 200, 300 and a contribution of 250, `reached` is 2 and index 1 is the row for 200.
    if (reached > 0) _datas.JumpTo(reached - 1);
}

}  // namespace game
