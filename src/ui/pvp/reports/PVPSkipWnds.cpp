#include "ui/pvp/reports/PVPSkipWnds.h"

#include "core/Widgets.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "protocol/Battles.h"
#include "ui/battle/ends/BattleReportInfo.h"
#include "ui/pvp/PVPTiers.h"
#include "ui/pvp/reports/PVPResult.h"
#include "ui/widgets/rewards/RewardName.h"
#include "ui/widgets/rewards/SlotRow.h"

namespace game {

COMPONENT_FIELDS(PVPSkipWnd, _nowTimesText, _newTimesText)
COMPONENT_FIELDS(PVPSkipReport, _pvpResult, _rewards, _overweightRewards, _overweightObj)
COMPONENT_FIELDS(PVPSkipLoseShow)
const WindowSetup PVPSkipWnd::Setup {.Template = "Assets/Bundles/GUI/PVP/PvpSkipWnd"};
const WindowSetup PVPSkipReport::Setup {.Template = "Assets/Bundles/GUI/PVP/PVPSkipReport", .On = Layer::Front};
const WindowSetup PVPSkipLoseShow::Setup {.Template = "Assets/Bundles/GUI/PVP/PVPSkipLoseShow", .On = Layer::Front};

void PVPSkipWnd::Create(uint32_t itemId, Func<uint32_t()> nowTimes, bool useMax, Action<int32_t> callBack) {
    const auto freeTimes = static_cast<int32_t>(nowTimes());
    Terms terms {.ItemId = itemId, .Free = freeTimes, .StartAtMax = useMax};
    if (itemId == 0) terms.Most = freeTimes;
    Open<PVPSkipWnd>(callBack, terms, nowTimes);
}

void PVPSkipWnd::SetData(const Terms& terms, const Func<uint32_t()>& nowTimes) {
    _nowTimes = nowTimes;
    _nowTimesText->text = Format("{0}", terms.Free);
    AmountQuestion::SetData(terms);
}

void PVPSkipWnd::OnOutdated() {
    const auto freeTimes = static_cast<int32_t>(_nowTimes());
    SetFree(freeTimes);
    if (GetTerms().ItemId == 0) SetMost(freeTimes);
    _nowTimesText->text = Format("{0}", freeTimes);
    AmountQuestion::OnOutdated();
}

void PVPSkipWnd::OnAmountChanged() {
    _newTimesText->text = Format("{0}", std::max(GetTerms().Free - Amount(), 0));
}

void PVPSkipWnd::SureBtnClick() {
    OnOutdated();
    const int32_t paid = Amount() - GetTerms().Free;
    if (paid <= 0) return Answer(Amount());
    AlertYesNoWnd::Create(FormatString(TextId("Arena.SpendTickets"), paid, ItemName(GetTerms().ItemId)),
                          {this, [this] { Answer(Amount()); }});
}

void PVPSkipReport::Create(Ref<M2C_BattleEnd> battleEnd, Action<> backAction) {
    Open<PVPSkipReport>(backAction, battleEnd);
}

Array<Text> PVPSkipReport::Assets(const Ref<M2C_BattleEnd>& battleEnd) {
    return {PVPTiers::AtlasPath(battleEnd->Parameter2)};
}

void PVPSkipReport::SetData(const Ref<M2C_BattleEnd>& battleEnd) {
    const BattleReportInfo info(battleEnd);
    _pvpResult->SetData(info.PVPInfo, Loaded<SpriteAtlas>(PVPTiers::AtlasPath(info.Parameter2)));
    _rewards->SetData(info.ShowGetResults);
    _overweightObj->Show(!info.PVPOverweightGetResults.IsEmpty());
    _overweightRewards->SetData(info.PVPOverweightGetResults);
}

}  // namespace game
