#include "protocol/Banners.h"

#include "protocol/Fields.h"

namespace protocol {

FIELDS(C2M_GetOldBanner, IndexCount)
NESTED_ENUM_MEMBERS(M2C_GetOldBanner, ResultType, Success, Load_Db_Fail)
FIELDS(M2C_GetOldBanner, Result, AnnouncementDatas)
FIELDS(M2C_LoadBanner, AnnouncementDatas, ActivityListDatas)
FIELDS(M2C_UpdateBannerAnnouncement, AnnouncementDatas)
FIELDS(M2C_UpdateBannerActivityList, ActivityListDatas)
FIELDS(M2C_LoadMarquee, Datas)
FIELDS(M2C_UpdateMarquee, UpdateDatas, RemoveDataIds)

}  // namespace protocol
