#pragma once

#include "core/Prelude.h"

namespace protocol {
struct TempleLoad;
}  // namespace protocol

namespace game {

/// The temple's stages.
class TempleWnd {
public:
    /// 0 is no stage in particular.
    static void Create(Ref<TempleLoad> load, uint32_t currentTempleStageId);
    /// For `ReturnTo`. It asks the server first.
    static void OpenAfterBattle(uint32_t templeStageId);
};

}  // namespace game
