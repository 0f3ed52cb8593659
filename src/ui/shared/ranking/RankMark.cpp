#include "ui/shared/ranking/RankMark.h"

#include "core/Widgets.h"

namespace game {

COMPONENT_FIELDS(RankMark, _medals, _rankText)

static constexpr uint32_t kPlace = 17112;

void RankMark::SetData(int32_t ranking) {
    const auto medals = static_cast<int32_t>(_medals.Count());
    for (int32_t i = 0; i < medals; ++i) _medals[i]->Show(ranking == i + 1);
    _rankText->Show(ranking > medals);
    _rankText->text = FormatString(kPlace, ranking);
}

void RankMark::SetOwn(int32_t ranking) {
    SetData(ranking);
    if (ranking >= 1) return;
    _rankText->Show();
    _rankText->text = FormatString(kPlace, "-");
}

}  // namespace game
