#include "ui/widgets/rewards/SlotRow.h"

#include "core/Widgets.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/rewards/MutiShowInfoWnd.h"

namespace game {

COMPONENT_FIELDS(SlotRow, _iconCount, _slotTemplate, _infoBtn)

void SlotRow::OnCreated() {
    _infoBtn->Click.Add({this, [this] { MutiShowInfoWnd::Create(/*showGet=*/false, _rewards); }});
}

void SlotRow::SetData(const Array<Ref<ShowGetResult>>& rewards, const Array<uint32_t>& eventBuffUpItems) {
    _rewards = rewards;
    _slots.Fill(rewards, _iconCount, _slotTemplate, _infoBtn, [&](const Ref<ShowGetResult>& reward, SuperIcon& icon) {
        icon.SetData(reward);
        icon.Object().Child("EventMark")->Show(reward->ShowType == ShowGetType::Item && eventBuffUpItems.Contains(reward->ShowId));
    });
}

}  // namespace game
