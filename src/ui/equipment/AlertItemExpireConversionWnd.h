#pragma once

#include "core/Prelude.h"
#include "engine/routine/Routine.h"

namespace protocol {
struct ItemExpireConversionData;
}  // namespace protocol

namespace game {

/// Tells what expired items have turned into.
class AlertItemExpireConversionWnd {
public:
    /// Without records only the end runs.
    static void Create(Array<Ref<ItemExpireConversionData>> showDatas, uint32_t strId, Action<> endBack);
    /// The same as a step of a routine, which goes on when the window stands.
    static Routine LoadWnd(Array<Ref<ItemExpireConversionData>> showDatas, uint32_t strId, Action<> endBack);
};

}  // namespace game
