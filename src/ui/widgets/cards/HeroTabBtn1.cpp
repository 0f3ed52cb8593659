/*
 * Passes itself to the tab callback, so that the listener can read `Unit`, and redraws picture and
 * number whenever a unit is set. A tab without a unit shows neither.
 */
#include "ui/widgets/cards/HeroTabBtn1.h"

#include "core/Widgets.h"
#include "core/extensions/WordSprites.h"
#include "rules/battle/BattleUnit.h"
#include "ui/widgets/icons/HeroPictures.h"

namespace game {

COMPONENT_FIELDS(HeroTabBtn1, _heroIconAtlas, _heroIcon, _posText)

void HeroTabBtn1::Initialize(Action<HeroTabBtn1&> onTab) {
    _onTab = std::move(onTab);
    Initialization({this, [this] { _onTab(*this); }});
    _heroIcon->Hide();
}

void HeroTabBtn1::SetData(const Ref<BattleUnit>& unit) {
    Unit = unit;
    _heroIcon->Show(bool(Unit));
    // Positions count from 0 but are shown from 1, so position 0 reads "1".
    _posText->text = Unit ? Format("{0}", Unit->InitialPosition + 1) : Text("");
    if (Unit) SetSprite(_heroIcon, _heroIconAtlas, UnitPicName(*Unit), {.NativeSize = true});
}

}  // namespace game
