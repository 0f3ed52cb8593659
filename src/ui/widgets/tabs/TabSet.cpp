#include "ui/widgets/tabs/TabSet.h"

namespace game {

COMPONENT_FIELDS(TabPage)

void TabPage::SetShow(bool show) {
    const bool wasCurrent = std::exchange(_isCurrent, show);
    if (wasCurrent && !show) OnLeft();
    Show(show);
    if (!show) return;
    if (!_isInit) {
        _isInit = true;
        RebuildLayout(this);  // so that its lists know their room
        Init();
    }
    UpdatePage();
}

}  // namespace game
