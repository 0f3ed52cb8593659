/*
 * Shows the picture and the name of one kind of weapon.
 */
#include "ui/equipment/EquipKindInfoWnd.h"

#include "core/Widgets.h"
#include "ui/widgets/icons/HeroPictures.h"

namespace game {

COMPONENT_FIELDS(EquipKindInfoWnd, _equipKindAtlas, _arms, _armsText)
const WindowSetup EquipKindInfoWnd::Setup {.Template = "Assets/Bundles/GUI/EquipKindInfoWnd/EquipKindInfoWnd"};

void EquipKindInfoWnd::Create(ArmsType arms) {
    Open<EquipKindInfoWnd>(arms);
}

void EquipKindInfoWnd::SetData(ArmsType arms) {
    constexpr uint32_t kSwordText = 831;
    SetArmsSprite(_arms, _equipKindAtlas, arms);
    // The names are numbered in the order of the enum: Sword takes text 831, a kind two values
    // above it 833. A kind outside the range gets no name.
    const bool isKnown = arms >= ArmsType::Sword && arms <= ArmsType::Special_Remotely;
    _armsText->text = isKnown ? GetString(kSwordText + static_cast<uint32_t>(arms) - static_cast<uint32_t>(ArmsType::Sword)) : Text("");
}

}  // namespace game
