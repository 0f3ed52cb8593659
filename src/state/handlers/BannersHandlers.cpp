/*
 * Fills BannerManager with announcements and activity lists, both at load and when the server
 * pushes new ones.
 */
#include "protocol/Banners.h"
#include "state/handlers/Handler.h"
#include "state/managers/BannerManager.h"

namespace game {

// The updates are lambdas because they pass a constant: with clear set, each call names its own
// kind of list.
HANDLER(M2C_LoadBanner, Always, Apply(&BannerManager::LoadData, &M2C_LoadBanner::AnnouncementDatas, &M2C_LoadBanner::ActivityListDatas))
HANDLER(M2C_UpdateBannerAnnouncement, Always,
        [](const M2C_UpdateBannerAnnouncement& recv) { Service<BannerManager>().UpdateData(/*clear=*/true, recv.AnnouncementDatas); })
HANDLER(M2C_UpdateBannerActivityList, Always,
        [](const M2C_UpdateBannerActivityList& recv) { Service<BannerManager>().UpdateData(/*clear=*/true, recv.ActivityListDatas); })
HANDLER(M2C_GetOldBanner)

}  // namespace game
