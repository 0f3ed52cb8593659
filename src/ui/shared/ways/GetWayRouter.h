#pragma once

// Written in ui/ways/GetWayRouter.cpp.

#include "core/ReturnTarget.h"
#include "libs/utilities/AnyRow.h"

namespace game {

struct StageSetting;

/// Where an item comes from. `Go` takes a row with it: the shop's tab, the stage, the item itself, the area, the event.
enum class GetWayType : int32_t { ShopWnd, StageInfoWnd, ItemSynthesisWnd, StageMapWnd, PermanentRaid };

/// Opens the place where an item can be had, and starts the battle of a stage. A screen has it as a member.
class GetWayRouter final : public Node {
public:
    /// `back` is the way back from the shop and after a battle. What a fast pass or a synthesis brings, the screen learns by `OnOutdated`.
    void Go(GetWayType type, AnyRow xml, Ref<ReturnTarget> back);

private:
    Ref<ReturnTarget> _back;

    void SendCreateBattle(Row<StageSetting> stageXml, uint32_t teamId);
};

}  // namespace game
