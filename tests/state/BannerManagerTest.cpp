#include "core/prefs/PlayerPrefsManager.h"
#include "protocol/Banners.h"
#include "rules/events/CumulativeStoredRows.h"
#include "rules/raids/RaidRows.h"
#include "state/managers/BannerManager.h"
#include "state/managers/CumulativeStoredManager.h"
#include "state/managers/StageManager.h"
#include "tests/state/StateClient.h"

namespace game {

using Banner = BannerActivityListData;

TEST_F(StateClient, OnlyTheFirstAnnouncementsByOrderAndAgeAreKept) {
    auto& banners = Service<BannerManager>();
    auto announce = [&](int64_t id, int32_t order, DateTime start) {
        return New<BannerAnnouncementData>({.UniqueId = id, .StartTime = start, .EndTime = Tomorrow, .Order = order, .ShowNew = true});
    };
    M2C_UpdateBannerAnnouncement notice {.AnnouncementDatas = {announce(1, 2, Now), announce(2, 1, Today), nullptr, announce(3, 1, Now)}};
    Receive(notice);
    EXPECT_TRUE(banners.AnnouncementDatas().IsEmpty());

    Fill(Rows.Parameter, {{ParameterDefine::BannerLoadCount, 2}});
    Receive(notice);
    EXPECT_EQ(Each(banners.AnnouncementDatas(), &BannerAnnouncementData::UniqueId), (Array<int64_t> {3, 2}));

    PlayerPrefsManager::SaveReadAnnouncement(3);
    EXPECT_TRUE(banners.AnnouncementTip());
    EXPECT_FALSE(banners.AnnouncementTip(
        [](BannerManager::AnnouncementShowType type) { return type == BannerManager::AnnouncementShowType::維護; }));
    PlayerPrefsManager::SaveReadAnnouncement(2);
    EXPECT_FALSE(banners.AnnouncementTip());

    Receive<M2C_UpdateBannerAnnouncement>({.AnnouncementDatas = nullptr});
    EXPECT_FALSE(banners.AnnouncementContainsKey(3));
}

TEST_F(StateClient, ABannerShowsWhileItHasSomethingForThePlayer) {
    Fill(Rows.CumulativeStoredGroups, {{.Id = 1, .ListGroupId = 10}, {.Id = 2, .ListGroupId = 10}});
    Fill(Rows.CumulativeStoredRewardLists, {{.Id = 5, .GroupId = 10}, {.Id = 6, .GroupId = 11}});
    Service<CumulativeStoredManager>().LoadData(
        {New<CumulativeStoredData>({.CumulativeStoredId = 1, .RewardLists = {New<CumulativeStoredListData>({.SettingId = 5})}})});
    Service<StageManager>().LoadData({New<StageData>({.StageId = 7, .WinTimes = 1})}, {});
    auto& banners = Service<BannerManager>();
    auto shows = [&](Banner banner, DateTime end) {
        banner.StartTime = Now;
        banner.EndTime = end;
        banners.UpdateData(true, Array {New(banner)});
        return !banners.GetActivityListDatas().IsEmpty();
    };
    EXPECT_TRUE(shows({}, Tomorrow));
    EXPECT_FALSE(shows({}, Now));
    EXPECT_FALSE(shows({}, {}));
    for (auto [event, isShown] : {std::pair {"1", false}, {"2", true}, {"3", true}, {"x", true}}) {
        EXPECT_EQ(shows({.GoTo = Banner::GoToType::累計儲值, .GoToPar = event}, Tomorrow), isShown) << event;
    }
    for (auto [stage, isShown] : {std::pair {"7", false}, {"8", true}, {"abc", true}}) {
        EXPECT_EQ(shows({.CloseType = Banner::ActivityListCloseType::關卡通關, .ClosePar = stage}, Tomorrow), isShown) << stage;
    }
    EXPECT_FALSE(shows({.CloseType = Banner::ActivityListCloseType::商店購買, .ClosePar = "1"}, Tomorrow));  // not sold here
}

TEST_F(StateClient, BannersLeadToTheRunningEvents) {
    Fill(Rows.RaidBoss, {{.Id = 71, .ArriveId = 7}, {.Id = 1}, {.Id = 72, .ArriveId = 7}});
    Rows.OnLoadFinished();
    auto event = [&](int64_t id, int32_t order, Text area, DateTime start) {
        return New<Banner>({.UniqueId = id,
                            .GoTo = Banner::GoToType::活動,
                            .GoToPar = area,
                            .StartTime = start,
                            .EndTime = Tomorrow,
                            .Order = order,
                            .ShowNew = true});
    };
    Receive<M2C_UpdateBannerActivityList>({.ActivityListDatas = {event(1, 2, "7", Now), event(2, 1, "", Today), event(3, 1, "8", Now)}});
    auto& banners = Service<BannerManager>();
    EXPECT_EQ(Each(banners.GetActivityListDatas(), &Banner::UniqueId), (Array<int64_t> {1, 3, 2}));
    EXPECT_EQ(banners.GetActivityRaidBossIds(), (Ids {71, 72}));
    EXPECT_EQ(banners.GetActivityArriveId(), 7u);
    EXPECT_TRUE(banners.ActivityListTip());
    EXPECT_FALSE(banners.ActivityListTip({Banner::ActivityListShowType::商店}));
}

}  // namespace game
