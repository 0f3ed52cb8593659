/*
 * Shows a raid's ranking and the rewards for its places on two tabs. The caller passes in the
 * first reply; after that, OnFrame lets the list ask for more pages, which go out through AskPage
 * and come back to GetRaidRanking to be added. The rewards come from the tables alone, so their
 * tab needs no request.
 */
#include "ui/arrive/ArriveRankingWnd.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "protocol/Raids.h"
#include "settings/ParameterSetting.h"
#include "ui/arrive/ArriveScenery.h"
#include "ui/raids/RaidFacts.h"
#include "ui/widgets/loading/PicturePath.h"

namespace game {

COMPONENT_FIELDS(ArriveRankingWnd, _scenery, _tabBtns, _rankingPage, _rewardPage, _noDataTip, _rankingScroller, _rewardScroller,
                 _playerTemplate, _rewardTemplate)
const WindowSetup ArriveRankingWnd::Setup {.Template = "Assets/Bundles/GUI/ArriveWnd/ArriveRankingWnd", .On = Layer::Front};

void ArriveRankingWnd::Create(Row<ArriveSetting> arriveXml, Ref<M2C_LoadRaidRanking> protocol) {
    Open<ArriveRankingWnd>(arriveXml, protocol);
}

Array<Text> ArriveRankingWnd::Assets(Row<ArriveSetting> arriveXml, const Ref<M2C_LoadRaidRanking>&) {
    return {PicturePath(arriveXml->Background), PicturePath(arriveXml->Icon)};
}

// Bands with neither a sticker nor an achievement quest are dropped, and the rest are sorted by
// Ranking, so 10, 1, 4 becomes 1, 4, 10. Bands with the same Ranking keep the order of the table
// group.
Array<ArriveRankingWnd::Band> ArriveRankingWnd::RewardsOf(uint32_t arriveId) {
    Array<Band> bands = Tables().ArriveRaidRankingRewardGroup.GetRankingReward(arriveId);
    bands.RemoveIf([](const Band& band) { return band.Setting->GuildStickersId == 0 && band.Setting->AchievementQuestId == 0; });
    std::ranges::stable_sort(bands, {}, &Band::Ranking);
    return bands;
}

void ArriveRankingWnd::SetData(Row<ArriveSetting> arriveXml, Ref<M2C_LoadRaidRanking> protocol) {
    _arriveXml = arriveXml;
    _scenery->SetData(ArriveLook::Of(*arriveXml), [this](const Text& path) { return Loaded<AssetObject>(path); });
    // Set before Load, so the list can already ask for pages when it gets its first records.
    _ranking.OnAsk = {this, &ArriveRankingWnd::AskPage};
    _ranking.Init(_rankingScroller, _playerTemplate,
                  [](const RaidRanking& record, PlayerRow& row) { row.SetData(RaidFacts::RankedOf(record)); });
    _ranking.Load(protocol->rankings, protocol->totalRanking, GetParameter(ParameterDefine::RaidRankingMaxPage));
    _noDataTip->Show(_ranking.IsEmpty());
    _rewardDatas.Init(_rewardScroller, _rewardTemplate,
                      [](const Band& band, RewardBand& row) { RaidFacts::ShowReward(row, band.Ranking, band.Next, *band.Setting); });
    _rewardDatas.Show(RewardsOf(arriveXml->Id));

    _tabs.Bind(_tabBtns, {{PageType::Ranking}, {PageType::Reward}});
    // Has to be in place before Select, so that the first selection reaches ClickTab, which shows
    // the ranking and hides the rewards.
    _tabs.OnShow = {this, &ArriveRankingWnd::ClickTab};
    _tabs.Select(PageType::Ranking);
}

void ArriveRankingWnd::ClickTab(PageType type) {
    _rankingPage->Show(type == PageType::Ranking);
    _rewardPage->Show(type == PageType::Reward);
}

void ArriveRankingWnd::OnFrame() {
    // While a request runs, _busy keeps the next frames from asking for the same page again. The
    // reward tab doesn't ask at all.
    if (!_busy && _tabs.Selected() == PageType::Ranking) _ranking.CheckGetRankingPage();
}

void ArriveRankingWnd::AskPage(int32_t page) {
    Log::Info(Format("GetRaidRanking Page:{0}", page));
    Ask(this, New<C2M_GetRaidRanking>({.arriveId = _arriveXml->Id, .page = page}), &ArriveRankingWnd::GetRaidRanking, _busy);
}

void ArriveRankingWnd::GetRaidRanking(Ref<M2C_GetRaidRanking> reply) {
    _ranking.Add(reply->rankings, reply->totalRanking);
}

}  // namespace game
