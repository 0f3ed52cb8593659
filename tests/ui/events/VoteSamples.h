#pragma once

#include "protocol/Votes.h"
#include "settings/RowSearch.h"
#include "state/managers/BannerManager.h"

namespace game {

// The votes of the sample world. The poll has two sets and never ends; the midsummer poll ends within the week.
inline constexpr uint32_t kPoll = 1, kMidsummer = 2, kFestivalSet = 3, kWishSlip = 603;

inline Ref<BannerActivityListData> VoteBanner(uint32_t group) {
    return FirstRowWhere(Service<BannerManager>().ActivityListDatas(), [group](const Ref<BannerActivityListData>& banner) {
        return banner->GoTo == BannerActivityListData::GoToType::投票系統 && banner->GoToPar == Format("{0}", group);
    });
}

}  // namespace game
