#include "ui/widgets/tabs/TabSet.h"

namespace game {

COMPONENT_FIELDS(TabPage)

void TabPage::SetShow(bool show) {
    if (std::exchange(_isCurrent, show) && !show) OnLeft();
    Show(show);
    if (!show) return;
    if (!std::exchange(_isInit, true)) {
        RebuildLayout(this);  // so that its lists know their room
        Init();
    }
    UpdatePage();
}

}  // namespace game
