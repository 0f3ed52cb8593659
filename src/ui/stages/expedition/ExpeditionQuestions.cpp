#include "ui/stages/expedition/ExpeditionQuestions.h"

#include "core/Widgets.h"
#include "rules/expeditions/ExpeditionRows.h"
#include "state/managers/ExpeditionManager.h"
#include "state/managers/ItemManager.h"
#include "ui/widgets/costs/CostLine.h"

namespace game {

COMPONENT_FIELDS(ExpeditionAlertYesNoWnd, _sureBtn, _skipBtn)
COMPONENT_FIELDS(ExpeditionSkipWnd, _content)
COMPONENT_FIELDS(ExpeditionSelectSkipWnd, _resetLine, _keyLine, _autoOpenBtn, _autoOpenOn, _sureBtnMask, _useMax)
COMPONENT_FIELDS(ExpeditionGiveUpTreasureWnd, _leftBtn, _rightBtn)
const WindowSetup ExpeditionAlertYesNoWnd::Setup {.Template = "Assets/Bundles/GUI/Expedition/ExpeditionAlertYesNoWnd"};
const WindowSetup ExpeditionSkipWnd::Setup {.Template = "Assets/Bundles/GUI/Expedition/ExpeditionSkipWnd"};
const WindowSetup ExpeditionSelectSkipWnd::Setup {.Template = "Assets/Bundles/GUI/Expedition/ExpeditionSelectSkipWnd"};
const WindowSetup ExpeditionGiveUpTreasureWnd::Setup {.Template = "Assets/Bundles/GUI/Expedition/ExpeditionGiveUpTreasureWnd"};

void ExpeditionAlertYesNoWnd::Create(bool haveSkip, Action<> callBackSure, Action<> callBackSkip) {
    Open<ExpeditionAlertYesNoWnd>(haveSkip, callBackSure, callBackSkip);
}

void ExpeditionAlertYesNoWnd::SetData(bool haveSkip, const Action<>& callBackSure, const Action<>& callBackSkip) {
    _skipBtn->Show(haveSkip);
    _skipBtn->Click.Add({this, [this, callBackSkip] { CloseThen(callBackSkip); }});
    _sureBtn->Click.Add({this, [this, callBackSure] { CloseThen(callBackSure); }});
}

void ExpeditionAlertYesNoWnd::CloseThen(Action<> action) {
    Close();
    action();
}

void ExpeditionSkipWnd::Create(const Text& content, int32_t maxAmount, bool useMax, Action<int32_t> callBack) {
    Open<ExpeditionSkipWnd>(callBack, content, maxAmount, useMax);
}

void ExpeditionSkipWnd::SetData(const Text& content, int32_t maxAmount, bool useMax) {
    _content->text = content;
    AmountQuestion::SetData({.Most = maxAmount, .StartAtMax = useMax});
}

int64_t ExpeditionSelectSkipWnd::Cost::Owned() const {
    return Service<ItemManager>().GetItemAmount(ItemId);
}

bool ExpeditionSelectSkipWnd::Cost::Show(CostLine& line, int32_t runs) const {
    line.Show(ItemId != 0);
    if (ItemId != 0) line.SetData(ItemId, Owned(), Each * runs);
    return Owned() >= Each * runs;
}

void ExpeditionSelectSkipWnd::Create(const Ref<ExpeditionData>& runData, Action<int32_t, bool> callBack) {
    Open<ExpeditionSelectSkipWnd>(Action<int32_t>(), runData, callBack);
}

void ExpeditionSelectSkipWnd::SetData(const Ref<ExpeditionData>& runData, const Action<int32_t, bool>& callBack) {
    _callBack = callBack;
    if (Row<ExpeditionSetting> xml = Tables().Expedition.Find(runData->ExpeditionId))
        _reset = {xml->ActivityResetItemId, xml->ActivityResetItemAmount};
    Array<Row<ExpeditionStageSetting>> logStages;
    ExpeditionManager::IsExpeditionLogFinal(runData, logStages);
    for (Row<ExpeditionStageSetting> stage : logStages) {
        if (stage->ActionType != ExpeditionStageActionType::GetAward || stage->CostItemId() == 0) continue;
        if (_keys.Each == 0) _keys.ItemId = stage->CostItemId();
        ++_keys.Each;
    }

    _autoOpenBtn->Click.Add({this, [this] {
        _autoOpen = !_autoOpen;
        SetAfterNum();
    }});
    const int64_t most = _reset.Each == 0 ? 1 : std::clamp<int64_t>(_reset.Owned() / _reset.Each, 1, std::numeric_limits<int32_t>::max());
    AmountQuestion::SetData({.Most = static_cast<int32_t>(most), .StartAtMax = _useMax});
}

void ExpeditionSelectSkipWnd::SetAfterNum() {
    const bool hasResets = _reset.Show(*_resetLine, Amount());
    const bool hasKeys = _keys.Show(*_keyLine, _autoOpen ? Amount() : 0);
    _sureBtnMask->Show(!hasResets || !hasKeys);
    _autoOpenOn->Show(_autoOpen);
}

void ExpeditionSelectSkipWnd::SureBtnClick() {
    const auto [callBack, times, opens] = std::tuple(_callBack, Amount(), _autoOpen);
    Close();
    callBack(times, opens);
}

void ExpeditionGiveUpTreasureWnd::Create(bool haveleft, bool haveRight, Action<SelectType> callBack) {
    Open<ExpeditionGiveUpTreasureWnd>(
        Action<bool>::Around(callBack, [=](bool left) { callBack(left ? SelectType::Left : SelectType::Right); }), haveleft, haveRight);
}

void ExpeditionGiveUpTreasureWnd::SetData(bool haveleft, bool haveRight) {
    _leftBtn->Show(haveleft);
    _rightBtn->Show(haveRight);
    _leftBtn->Click.Add({this, [this] { Answer(true); }});
    _rightBtn->Click.Add({this, [this] { Answer(false); }});
}

}  // namespace game
