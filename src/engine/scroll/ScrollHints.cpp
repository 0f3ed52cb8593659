#include "engine/scroll/ScrollHints.h"

#include "engine/scroll/ScrollArea.h"
#include "engine/scroll/ScrollList.h"

namespace engine {

COMPONENT_FIELDS(ScrollHints, _before, _after, _thumb, As("horizontal", _horizontal))

void ScrollHints::OnLateFrame() {
    Handle<SceneObject> scroller = Object().Parent();
    if (!scroller) return;
    if (Object().Index() != scroller->ChildCount() - 1) Object().MoveToLast();  // a list adds its cells later

    auto along = [&](const SceneObject& object) { return _horizontal ? object.Width() : object.Height(); };
    float view = along(*scroller), whole = 0, progress = 0;
    if (auto list = scroller->Get<ScrollList>()) {
        whole = list->ContentSize();
        progress = list->Progress();
    } else if (auto area = scroller->Get<ScrollArea>(); area && area->content) {
        whole = along(*area->content);
        progress = area->Progress();
    }
    float unseen = whole - view;
    _before->Show(unseen * progress > 1);
    _after->Show(unseen * (1 - progress) > 1);
    _thumb->Show(unseen > 1);
    if (unseen <= 1) return;

    constexpr float kLeastShare = 0.1f;
    float share = std::max(view / whole, kLeastShare), start = progress * (1 - share);
    Vector2 from = _thumb->AnchorFrom(), to = _thumb->AnchorTo();
    if (_horizontal) {
        _thumb->SetAnchors({start, from.Y}, {start + share, to.Y});
    } else {
        _thumb->SetAnchors({from.X, 1 - start - share}, {to.X, 1 - start});
    }
}

}  // namespace engine
