#pragma once

#include "protocol/Message.h"
#include "protocol/records/Banners.h"

namespace protocol {

/// Loads earlier announcements page by page.
struct C2M_GetOldBanner : M2CBack<struct M2C_GetOldBanner> {
    int32_t IndexCount = 0;
    MESSAGE(C2M_GetOldBanner, M2CBack)
};

struct M2C_GetOldBanner : ProtocolBase {
    enum class ResultType : uint8_t { Success = 1, Load_Db_Fail };

    ResultType Result {};
    Array<Ref<BannerAnnouncementData>> AnnouncementDatas = Empty;
    MESSAGE(M2C_GetOldBanner)
};
ENUM(M2C_GetOldBanner::ResultType)

struct M2C_LoadBanner : ProtocolBase {
    Array<Ref<BannerAnnouncementData>> AnnouncementDatas = Empty;
    Array<Ref<BannerActivityListData>> ActivityListDatas = Empty;
    MESSAGE(M2C_LoadBanner)
};

struct M2C_UpdateBannerAnnouncement : ProtocolBase {
    Array<Ref<BannerAnnouncementData>> AnnouncementDatas = Empty;
    MESSAGE(M2C_UpdateBannerAnnouncement)
};

struct M2C_UpdateBannerActivityList : ProtocolBase {
    Array<Ref<BannerActivityListData>> ActivityListDatas = Empty;
    MESSAGE(M2C_UpdateBannerActivityList)
};

struct M2C_LoadMarquee : ProtocolBase {
    Array<Ref<MarqueeData>> Datas = Empty;
    MESSAGE(M2C_LoadMarquee)
};

struct M2C_UpdateMarquee : ProtocolBase {
    Array<Ref<MarqueeData>> UpdateDatas = Empty;
    Array<Guid> RemoveDataIds = Empty;
    MESSAGE(M2C_UpdateMarquee)
};

}  // namespace protocol
