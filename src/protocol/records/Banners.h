#pragma once

#include "protocol/Message.h"

namespace protocol {

struct BannerAnnouncementData : ProtocolBase {
    /// Notice, important, malfunction, maintenance, event, activity.
    enum class AnnouncementShowType : int32_t { 注意, 重要, 不具合, 維護, 事件, 活動 };

    int64_t UniqueId = 0;
    Text Title;
    Text Content;
    AnnouncementShowType ShowType {};
    DateTime StartTime;
    DateTime EndTime;
    int32_t Order = 0;
    bool ShowNew = false;
    MESSAGE(BannerAnnouncementData)
};
ENUM(BannerAnnouncementData::AnnouncementShowType)

/// An entry of the list of events.
struct BannerActivityListData : ProtocolBase {
    /// Event, shop, recruiting. `None` is 1 as well.
    enum class ActivityListShowType : int32_t { None = 1, 活動 = 1, 商店, 招募 };
    enum class GoToType : int32_t {
        None,
        招募,        // recruiting
        商店,        // shop
        活動,        // event
        關卡,        // stages
        公告,        // announcement
        網址轉跳,    // web page
        活動獎勵,    // reward event
        活動地下城,  // event expedition
        累計儲值,    // rewards for top-ups
        通行證,      // monthly pass
        活動塔,      // event tower
        活動活耀度,  // event points
        PVP,
        儲值商品包裝群組,  // group of products
        猜拳活動,          // rock, paper, scissors
        公會戰,            // guild war
        活動刷材料,        // material stages
        投票系統,          // vote
    };
    /// What closes the entry: nothing, a purchase in the shop, a cleared stage.
    enum class ActivityListCloseType : int32_t { None, 商店購買, 關卡通關 };

    int64_t UniqueId = 0;
    Text BannerPic;
    bool MainWndShow = false;
    ActivityListShowType ShowType {};
    GoToType GoTo {};
    Text GoToPar;
    ActivityListCloseType CloseType {};
    Text ClosePar;
    Text OtherPar;
    DateTime StartTime;
    DateTime EndTime;
    int32_t Order = 0;
    bool ShowNew = false;
    Text FastEntryPic;
    MESSAGE(BannerActivityListData)
};
ENUM(BannerActivityListData::ActivityListShowType)
ENUM(BannerActivityListData::GoToType)
ENUM(BannerActivityListData::ActivityListCloseType)

/// A message that scrolls over the screen.
struct MarqueeData : ProtocolBase {
    Guid Id;
    int32_t Order = 0;
    Text Content;
    DateTime StartTime;
    DateTime EndTime;
    MESSAGE(MarqueeData)
};

}  // namespace protocol
