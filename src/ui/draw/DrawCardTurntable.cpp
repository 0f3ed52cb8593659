#include "ui/draw/DrawCardTurntable.h"

#include "core/Widgets.h"
#include "engine/tween/Tween.h"
#include "rules/draw/DrawCardRows.h"
#include "ui/events/ShareToXWnd.h"
#include "ui/widgets/icons/SuperIcon.h"

#include <numbers>

namespace game {

COMPONENT_FIELDS(AniSubTurntable, _select, _superIcon)
COMPONENT_FIELDS(DrawCardTurntable, _enableMaskBtn, _baseRunAdd, _waitEndSec, _radius, _slotTemplate, _wheel, _tA)
const WindowSetup DrawCardTurntable::Setup {
    .Template = "Assets/Bundles/GUI/DrawCardWnd/DrawCardTurntable", .On = Layer::Front, .Back = BackKey::Inert};

template <class T>
static T EntryOf(const Array<T>& column, int32_t slot) {
    return slot < std::ssize(column) ? column[slot] : T();
}

void DrawCardTurntable::Create(Row<DrawTurntableSetting> drawTurntableXml, int32_t playIndex, Action<> endback) {
    if (!drawTurntableXml || playIndex < 0 || playIndex >= std::ssize(drawTurntableXml->TurntableShows)) return endback();
    Open<DrawCardTurntable>(endback, drawTurntableXml, playIndex);
}

void DrawCardTurntable::SetData(Row<DrawTurntableSetting> drawTurntableXml, int32_t playIndex) {
    const auto count = static_cast<int32_t>(drawTurntableXml->TurntableShows.Count());
    _slots.Fill(std::views::iota(0, count), _slotTemplate, _wheel, [&](int32_t i, AniSubTurntable& slot) {
        const float angle = 2 * std::numbers::pi_v<float> * float(i) / float(count);
        slot.Object().SetPosition({_radius * std::sin(angle), _radius * std::cos(angle), 0});
        slot._superIcon->SetItem(EntryOf(drawTurntableXml->TurntableItemId, i), EntryOf(drawTurntableXml->TurntableItemAmount, i));
    });
    Start(PlayAni(drawTurntableXml, playIndex));
}

void DrawCardTurntable::Light(int32_t index) {
    for (int32_t i = 0; i < std::ssize(_slots.Cells()); ++i) _slots.Cells()[i]->_select->Show(i == index);
}

Routine DrawCardTurntable::PlayAni(Row<DrawTurntableSetting> drawTurntableXml, int32_t playIndex) {
    const auto count = static_cast<int32_t>(_slots.Cells().Count());
    const int32_t visits = _baseRunAdd * count + playIndex + 1;
    if (visits > 1) _tA->Restart();
    while (_tA->IsRunning()) {
        const auto visit = static_cast<int32_t>(_tA->Value() * float(visits));
        Light(std::min(visit, visits - 1) % count);
        co_await NextFrame();
    }
    Light(playIndex);
    co_await Seconds {_waitEndSec};
    ShareToXWnd::Create(drawTurntableXml->TurntableShows[playIndex], EntryOf(drawTurntableXml->TurntableShowSmalls, playIndex),
                        {this, [this] { Close(); }});
}

}  // namespace game
