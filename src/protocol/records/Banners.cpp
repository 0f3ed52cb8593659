/*
 * Gives the field macros the names used by announcements, event banners and scrolling messages. In
 * ActivityListShowType, None and 活動 are both 1, so that number alone can't tell the two names
 * apart; 商店 is 2 and 招募 is 3.
 */
#include "protocol/records/Banners.h"

#include "protocol/Fields.h"

namespace protocol {

NESTED_ENUM_MEMBERS(BannerAnnouncementData, AnnouncementShowType, 注意, 重要, 不具合, 維護, 事件, 活動)
FIELDS(BannerAnnouncementData, UniqueId, Title, Content, ShowType, StartTime, EndTime, Order, ShowNew)
NESTED_ENUM_MEMBERS(BannerActivityListData, ActivityListShowType, None, 活動, 商店, 招募)
NESTED_ENUM_MEMBERS(BannerActivityListData, GoToType, None, 招募, 商店, 活動, 關卡, 公告, 網址轉跳, 活動獎勵, 活動地下城, 累計儲值, 通行證,
                    活動塔, 活動活耀度, PVP, 儲值商品包裝群組, 猜拳活動, 公會戰, 活動刷材料, 投票系統)
NESTED_ENUM_MEMBERS(BannerActivityListData, ActivityListCloseType, None, 商店購買, 關卡通關)
FIELDS(BannerActivityListData, UniqueId, BannerPic, MainWndShow, ShowType, GoTo, GoToPar, CloseType, ClosePar, OtherPar, StartTime, EndTime,
       Order, ShowNew, FastEntryPic)
FIELDS(MarqueeData, Id, Order, Content, StartTime, EndTime)

}  // namespace protocol
