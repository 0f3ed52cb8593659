/*
 * Fills the position tabs with hero pictures, and builds the apply-or-discard question and the
 * text that places something in another wave.
 */
#include "ui/team/pickers/PickerParts.h"

#include "core/Widgets.h"
#include "core/alerts/AlertTexts.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "core/extensions/WordSprites.h"
#include "ui/widgets/icons/HeroPictures.h"

namespace game {

COMPONENT_FIELDS(PositionTab, _heroIconAtlas, _heroIcon)
COMPONENT_FIELDS(PositionTabs, _positionTabs)

static constexpr uint32_t kApplyText = 1002, kDiscardText = 6045, kFirstWaveText = 6081;

void PositionTab::SetData(uint32_t heroId) {
    const Text picture = HeroPicName(heroId);
    _heroIcon->Show(!picture.IsEmpty());
    if (!picture.IsEmpty()) SetSprite(_heroIcon, _heroIconAtlas, picture, {.NativeSize = true});
}

void PositionTabs::Initialize(Action<int32_t> clickAction) {
    // The place of a tab in the array becomes the number that its click reports, and Show counts
    // the same way, so the array order defines the positions.
    for (int32_t position = 0; const Handle<PositionTab>& tab : _positionTabs) tab->Initialization(position++, clickAction);
}

void PositionTabs::Show(int32_t selected, const std::function<uint32_t(int32_t position)>& heroIdAt) {
    for (int32_t position = 0; const Handle<PositionTab>& tab : _positionTabs) {
        tab->SetData(heroIdAt(position));
        tab->SetSelect(position == selected);
        ++position;
    }
}

void AskToApply(uint32_t commentText, Action<> apply, Action<> drop) {
    AlertYesNoWnd::Create(GetString(kAlertTitle), GetString(commentText), GetString(kApplyText), GetString(kDiscardText), apply, drop, {});
}

Text InWaveText(int32_t wave, const Text& where) {
    // The texts for the waves have consecutive ids: wave 1 uses 6081 and wave 2 uses 6082. A wave
    // outside 1 to MaxWave gives an empty text.
    return wave >= 1 && wave <= MaxWave ? FormatString(kFirstWaveText + wave - 1, where) : Text("");
}

}  // namespace game
