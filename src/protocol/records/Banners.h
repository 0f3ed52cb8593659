#pragma once

#include "protocol/Message.h"

namespace protocol {

/// An announcement.
struct BannerAnnouncementData : ProtocolBase {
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
    enum class ActivityListShowType : int32_t { None = 1, 活動 = 1, 商店, 招募 };
    enum class GoToType : int32_t {
        None,
        招募,
        商店,
        活動,
        關卡,
        公告,
        網址轉跳,
        活動獎勵,
        活動地下城,
        累計儲值,
        通行證,
        活動塔,
        活動活耀度,
        PVP,
        儲值商品包裝群組,
        猜拳活動,
        公會戰,
        活動刷材料,
        投票系統,
    };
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
