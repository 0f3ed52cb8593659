#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"
#include "ui/widgets/lists/MoreSlots.h"

namespace protocol {
struct ShowGetResult;
}

namespace game {

class SuperIcon;

/// A row of `places` for rewards. If there are more, the last place is a button that lists all.
///
///     <SlotRow name="_drops" places="5"/>          _drops->SetData(SuperIcon::CreateData(stage->DropItems));
class SlotRow final : public Component {
    COMPONENT(SlotRow)

public:
    /// `eventBuffUpItems` get the mark of an event.
    void SetData(const Array<Ref<ShowGetResult>>& rewards, const Array<uint32_t>& eventBuffUpItems = Empty);

protected:
    void OnCreated() override;

private:
    uint32_t _iconCount = 4;
    Handle<SuperIcon> _slotTemplate;
    Handle<Button> _infoBtn;
    MoreSlots<SuperIcon> _slots;
    Array<Ref<ShowGetResult>> _rewards;
};

}  // namespace game
