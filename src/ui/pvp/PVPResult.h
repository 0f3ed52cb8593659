#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/scene/Component.h"

namespace protocol {
struct BattleEndPVPInfo;
}  // namespace protocol

namespace game {

/// The arena's part of a battle report: place, tier and score, and the waves of three against three.
class PVPResult final : public Component {
    COMPONENT(PVPResult)

public:
    void SetData(Ref<BattleEndPVPInfo> info, uint32_t setId, const Asset<SpriteAtlas>& rankAtlas);
};

}  // namespace game
