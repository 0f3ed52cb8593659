#pragma once

#include "core/Prelude.h"

namespace protocol {
struct BannerActivityListData;
}  // namespace protocol

namespace game {

/// The banners of the running events, to choose one from.
class LogoMenuWnd {
public:
    static void Create(Action<Ref<BannerActivityListData>> goToBack);
};

}  // namespace game
