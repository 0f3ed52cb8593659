#include "ui/draw/details/StepWindows.h"

#include "core/Widgets.h"
#include "protocol/records/Rewards.h"
#include "rules/draw/DrawCardProcess.h"
#include "rules/draw/DrawCardRows.h"
#include "rules/items/ItemRows.h"
#include "state/managers/DrawCardManager.h"
#include "ui/widgets/icons/ItemObj.h"
#include "ui/widgets/rewards/ShowTipInfo.h"
#include "ui/widgets/rewards/SlotRow.h"

namespace game {

COMPONENT_FIELDS(DrawCardStepDetailObj, _needAmount, _step, _rewards, _clearTag, _arraw)
COMPONENT_FIELDS(DrawCardStepDetailWnd, _scroller, _cellTemplate)
COMPONENT_FIELDS(DrawStepAwardObj, _titleText, _itemObj, _getStamp)
COMPONENT_FIELDS(DrawStepAwardWnd, _stepTemplate, _grid)
const WindowSetup DrawCardStepDetailWnd::Setup {.Template = "Assets/Bundles/GUI/DrawCardWnd/DrawCardStepDetailWnd", .On = Layer::Front};
const WindowSetup DrawStepAwardWnd::Setup {.Template = "Assets/Bundles/GUI/DrawCardWnd/DrawStepAwardWnd", .On = Layer::Front};

namespace {

using Step = Row<DrawExtraItemSetting>;

constexpr uint32_t kStepNumber = 10202, kStampTitle = 10205;
constexpr float kRowHeight = 150, kLastRowHeight = 108;
constexpr int kMostStamps = 10;

DrawSteps StepsOf(Row<DrawCardSetting> banner) {
    return DrawCardProcess::GetDrawSteps(Tables(), *banner, Service<DrawCardManager>().GetDrawTimes(banner));
}

uint32_t CardsPerDraw(const DrawCardSetting& banner) {
    const auto counted = std::ranges::find_if(banner.DrawSets, &DrawSet::Draw_Extra_Open);
    return counted == banner.DrawSets.end() ? 1 : counted->Draw_Amount;
}

}  // namespace

void DrawCardStepDetailObj::SetData(int32_t index, uint32_t drawTimes, const DrawExtraItemSetting& step, bool showArraw) {
    _needAmount->text = Format("{0}/{1}", drawTimes, step.DrawTimes);
    _step->text = FormatString(kStepNumber, index + 1);
    Array<Ref<ShowGetResult>> rewards;
    for (const ExtraItem& item : step.ExtraItems) rewards.Add(New<ShowGetResult>({.ShowId = item.ItemId, .ShowAmount = item.ItemAmount}));
    _rewards->SetData(rewards);
    _clearTag->Show(drawTimes >= step.DrawTimes);
    _arraw->Show(showArraw);
}

void DrawCardStepDetailWnd::Create(Row<DrawCardSetting> drawCardXml) {
    Open<DrawCardStepDetailWnd>(drawCardXml);
}

void DrawCardStepDetailWnd::SetData(Row<DrawCardSetting> drawCardXml) {
    const DrawSteps steps = StepsOf(drawCardXml);
    _showXmls.Init(_scroller, _cellTemplate, {this, [steps](const Step& step, DrawCardStepDetailObj& cell) {
        cell.SetData(steps.Steps.IndexOf(step), steps.DrawTimes, *step, step != steps.Steps.Last());
    }});
    _showXmls.SizeOf = {this, [this](const Step& step) { return step == _showXmls.Items().Last() ? kLastRowHeight : kRowHeight; }};
    _showXmls.Show(steps.Steps);
}

void DrawStepAwardObj::OnCreated() {
    _itemObj->OnClick({this, [this] { ShowTipInfo::ShowWnd(_itemObj->ItemXml); }});
}

void DrawStepAwardObj::SetData(const DrawExtraItemSetting& drawExtraItemXml, uint32_t setDrawAmount, bool getStamp) {
    _titleText->text = FormatString(kStampTitle, drawExtraItemXml.DrawTimes / std::max(setDrawAmount, 1u), drawExtraItemXml.DrawTimes);
    _itemObj->SetData(drawExtraItemXml.ExtraItems.First().ItemId);
    _itemObj->SetAmount(drawExtraItemXml.ExtraItems.First().ItemAmount, true);
    _getStamp->Show(getStamp);
}

void DrawStepAwardWnd::Create(Row<DrawCardSetting> drawCardXml) {
    Open<DrawStepAwardWnd>(drawCardXml);
}

void DrawStepAwardWnd::SetData(Row<DrawCardSetting> drawCardXml) {
    const DrawSteps steps = StepsOf(drawCardXml);
    Array<Step> shown;
    for (Step step : steps.Steps | std::views::take(kMostStamps)) {
        if (step->DrawTimes && !step->ExtraItems.IsEmpty()) shown.Add(step);
    }
    _awardObjs.Fill(shown, _stepTemplate, _grid,
                    [&](Step step, DrawStepAwardObj& stamp) { stamp.SetData(*step, CardsPerDraw(*drawCardXml), steps.IsReached(*step)); });
}

}  // namespace game
