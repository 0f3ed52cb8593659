#pragma once

#include "core/Prelude.h"

namespace game {

/// Leafs through story pictures.
class HeroBookCgViewWnd {
public:
    struct ShowCGData {
        enum class ShowCGPICType : uint8_t { CG, SkeletonCG };
        ShowCGPICType CgType = ShowCGPICType::CG;
        Text CgPath;
    };

    static void Create(Array<ShowCGData> showDatas);
};

}  // namespace game
