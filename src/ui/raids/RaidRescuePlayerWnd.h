#pragma once

#include "core/Prelude.h"

namespace protocol {
struct RaidClient;
}  // namespace protocol

namespace game {

/// Who has taken part in a raid, by their damage.
class RaidRescuePlayerWnd {
public:
    static void Create(Ref<RaidClient> raid);
};

}  // namespace game
