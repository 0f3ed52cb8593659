#include "ui/widgets/rewards/ShowTipInfo.h"

#include "core/NotBuiltYet.h"

namespace game {

void ShowTipInfo::ShowWnd(AnyRow, bool) {
    NotBuiltYet("ShowTipInfo");
}

}  // namespace game
