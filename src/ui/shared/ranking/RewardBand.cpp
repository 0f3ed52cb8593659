#include "ui/shared/ranking/RewardBand.h"

#include "core/Widgets.h"
#include "protocol/records/Rewards.h"
#include "ui/widgets/rewards/SlotRow.h"

namespace game {

COMPONENT_FIELDS(RewardBand, _what, _rewards, _reachedMark)

Text RewardBand::PlacesText(int32_t from, int32_t next, const PlaceTexts& texts) {
    if (next == 0) return FormatString(texts.Rest, from);
    return next == from + 1 ? FormatString(texts.One, from) : FormatString(texts.Several, from, next - 1);
}

void RewardBand::SetData(const Text& what, const Array<Ref<ShowGetResult>>& rewards) {
    _what->text = what;
    _rewards->SetData(rewards);
}

}  // namespace game
