#pragma once

#include "core/ReturnTarget.h"
#include "libs/utilities/AnyRow.h"

namespace game {

struct StageSetting;

/// The kind of a place. With it goes the row of the shop's tab, the stage, the item itself, the area, the event.
enum class GetWayType : int32_t { ShopWnd, StageInfoWnd, ItemSynthesisWnd, StageMapWnd, PermanentRaid };

/// Opens a place for the screen that has it as a member, and begins the battle of a stage.
class GetWayRouter final : public Node {
public:
    struct Options {
        /// From the shop, and after a battle.
        Ref<ReturnTarget> Back {};
        /// After a fast pass of the stage, and after a synthesis.
        Action<> Swept {}, Synthesised {};
    };

    void Go(GetWayType type, AnyRow xml, Options options);

private:
    Options _options;

    void SendCreateBattle(Row<StageSetting> stageXml, uint32_t teamId);
};

}  // namespace game
