/*
 * Fills two tabs of the guild war ranking: the guilds, page by page, and the members of the
 * player's guild in a single list. UpdatePage asks just while no known war has been loaded, so a
 * reply without one lets the next call ask again. On the guild page, the stored _warId picks the
 * rewards, goes into requests for further pages and sorts out late replies.
 */
#include "ui/ranking/GuildRankingPages.h"

#include "core/Widgets.h"
#include "rules/guilds/GuildWarRows.h"
#include "settings/ParameterSetting.h"
#include "ui/guild/GuildInfoWnd.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/rewards/ItemReward.h"

namespace game {

COMPONENT_FIELDS(RankingGuildPage)
COMPONENT_FIELDS(RankingSelfGuildPage, _eventName, _eventTime, _scroller, _cellTemplate, _noDataTip)

namespace {

Array<PlaceReward> RewardsOf(uint32_t warId) {
    Array<PlaceReward> places;
    for (const RankBand<GuildWarRankingRewardSetting>& band : Tables().GuildWarRankingRewardGroup.Find(warId)) {
        const GuildWarRankingRewardSetting& row = *band.Setting;
        Array<Ref<ShowGetResult>> rewards = HonourRewards(row.GuildStickersId, row.AchievementQuestId);
        // Honours come first in a band's rewards, the items after them.
        rewards.AddRange(SuperIcon::CreateData(row.Items));
        places.Add({band.Ranking, band.Next, rewards, row.GuildIcon});
    }
    // Reverses the bands, not the rewards within a band.
    std::ranges::reverse(places);
    return places;
}

}  // namespace

void RankingGuildPage::UpdatePage() {
    if (_warId == 0) LoadRanking();
}

void RankingGuildPage::LoadRanking() {
    Ask(this, New<C2M_LoadGuildWarRanking>(), &RankingGuildPage::LoadRankingRecv, _busy);
}

void RankingGuildPage::LoadRankingRecv(Ref<M2C_LoadGuildWarRanking> reply) {
    const Row<GuildWarSetting> war = Tables().GuildWars.Find(reply->warId);
    // An id without a row is stored as 0, which UpdatePage takes for not loaded.
    _warId = war ? war->Id : 0;
    // IsOwn compares records with this place, so it is stored before LoadData gets them.
    _selfRanking = reply->selfRanking;
    ShowEvent(war);
    ShowRewards(RewardsOf(_warId));
    LoadData(reply->scores, reply->totalRanking, GetParameter<int32_t>(ParameterDefine::GuildWarRankingMaxPage), reply->selfScores);
}

void RankingGuildPage::GetRankingPage(int32_t page) {
    Log::Info(Format("GetGuildWarRanking Page:{0}", page));
    Ask(this, New<C2M_GetGuildWarRanking>({.warId = _warId, .page = page}), &RankingGuildPage::GetRankingRecv, _pageBusy);
}

void RankingGuildPage::GetRankingRecv(Ref<M2C_GetGuildWarRanking> reply) {
    // A page that belongs to another war is dropped and not mixed into the shown list.
    if (reply->warId == _warId) AddPage(reply->scores, reply->totalRanking);
}

void RankingGuildPage::ClickRow(const Ref<GuildWarScoreClient>& record) {
    // A record without guild data has nothing to open, so the click is ignored.
    if (record->Guild) GuildInfoWnd::Create(record->Guild, /*isInTouch=*/false, {});
}

void RankingSelfGuildPage::Init() {
    _eventName->text = _eventTime->text = "";
    _showDatas.Init(_scroller, _cellTemplate,
                    [](const Ref<GuildWarPlayerScoreClient>& data, RankingSelfGuildObj& cell) { cell.SetData(*data); });
}

void RankingSelfGuildPage::UpdatePage() {
    if (!_isLoaded) Ask(this, New<C2M_LoadSelfGuildWarRanking>(), &RankingSelfGuildPage::LoadRecv, _busy);
}

void RankingSelfGuildPage::LoadRecv(Ref<M2C_LoadSelfGuildWarRanking> reply) {
    const Row<GuildWarSetting> war = Tables().GuildWars.Find(reply->warId);
    _isLoaded = bool(war);
    _eventName->text = war ? war->Name : Text("");
    _eventTime->text = war ? RankedPage::PeriodText(war->StartTime, war->EndTime) : Text("");
    // Set here and not in Init, so the list has no tip to show before the first reply. It has to
    // be in place before Show, which may bring an empty list.
    _showDatas.WhenEmpty = _noDataTip;
    _showDatas.Show(reply->scores);
}

}  // namespace game
