#include "ui/widgets/tabs/FoldGroup.h"

#include "engine/ui/Button.h"

namespace game {

COMPONENT_FIELDS(FoldGroup, _headBtn, _body, _openMark, _closedMark)

void FoldGroup::OnCreated() {
    _headBtn->Click.Add({this, [this] { SetOpen(!IsOpen()); }});
}

void FoldGroup::SetOpen(bool open) {
    if (open == IsOpen()) return;
    _body->Show(open);
    _openMark->Show(open);
    _closedMark->Show(!open);
    Changed.Raise(open);
}

}  // namespace game
