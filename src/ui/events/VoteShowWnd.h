#pragma once

#include "core/Prelude.h"

namespace protocol {
struct BannerActivityListData;
}  // namespace protocol

namespace game {

/// The first page of a vote.
class VoteShowWnd {
public:
    static void Create(Ref<BannerActivityListData> data);
};

}  // namespace game
