#pragma once

#include "core/Prelude.h"

namespace protocol {
struct BattleEndPVPInfo;
}  // namespace protocol

namespace game {

struct BattleOutcome;
enum class PVPBattleType : int32_t;

/// The arena. Where it cannot open, `errorBack` runs after the alert that says so.
class PVPWnd {
public:
    /// One against one.
    static void Create(Action<Text> errorBack);
    static void Create(PVPBattleType battleType, Action<Text> errorBack);
    /// With the outcome of the battle that has just ended, if one has.
    static void Create(Ref<BattleEndPVPInfo> info, uint32_t setId, Action<Text> errorBack);
    /// For `ReturnTo`.
    static void OpenAfterBattle(const BattleOutcome& outcome, uint32_t setId);
};

}  // namespace game
