// The windows of this feature that are still to come. Whoever builds one takes it out of here.

#include "core/NotBuiltYet.h"
#include "ui/ranking/RankingWnd.h"

namespace game {

void RankingWnd::Create(RankingType, Ref<ReturnTarget>) {
    NotBuiltYet("RankingWnd");
}

}  // namespace game
