#pragma once

#include "settings/Prelude.h"

namespace protocol {
struct CreateBattleData;
}

namespace game {

/// The form in which an arena report stores its battle for a replay: a gzip stream with the JSON of a `CreateBattleDataForPVPStore`.
struct StoredBattle {
    static Array<uint8_t> Write(const protocol::CreateBattleData& battle);
    /// Throws for any other data.
    static Ref<protocol::CreateBattleData> Read(const Array<uint8_t>& stored);
};

}  // namespace game
