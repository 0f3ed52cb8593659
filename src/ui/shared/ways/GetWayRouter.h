#pragma once

// Written in ui/ways/GetWayRouter.cpp.

#include "core/ReturnTarget.h"
#include "libs/utilities/AnyRow.h"

namespace game {

struct StageSetting;

/// The kind of a place. With it goes the row of the shop's tab, the stage, the item itself, the area, the event.
enum class GetWayType : int32_t { ShopWnd, StageInfoWnd, ItemSynthesisWnd, StageMapWnd, PermanentRaid };

/// Opens a place for the screen that has it as a member, and begins the battle of a stage.
class GetWayRouter final : public Node {
public:
    /// `back` leads on from the shop, and after a battle. What a fast pass or a synthesis brings, the screen learns when it is on top
    /// again.
    void Go(GetWayType type, AnyRow xml, Ref<ReturnTarget> back);

private:
    Ref<ReturnTarget> _back;

    void SendCreateBattle(Row<StageSetting> stageXml, uint32_t teamId);
};

}  // namespace game
