#pragma once

#include "settings/Prelude.h"

namespace protocol {
struct CreateBattleData;
}

namespace game {

/// How the report of an arena's battle keeps it for a replay: a gzip stream with the JSON of a `CreateBattleDataForPVPStore`.
struct StoredBattle {
    static Array<uint8_t> Write(const protocol::CreateBattleData& battle);
    /// Throws when it is anything else.
    static Ref<protocol::CreateBattleData> Read(const Array<uint8_t>& stored);
};

}  // namespace game
