/*
 * Lists the expeditions as cards and lets the player enter or sweep one. A card's click goes to
 * StageBtnSetCallBack, which checks the entries left and then opens a question. The answer sends
 * the request, and the reply is shown through ExpeditionFacts. Both requests share _busy. While a
 * run is under way, Create and OnOutdated lead to the map instead of the list.
 */
#include "ui/stages/expedition/ExpeditionSelectWnd.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "rules/expeditions/ExpeditionRoute.h"
#include "settings/ParameterSetting.h"
#include "state/WndGroupValueType.h"
#include "state/managers/ExpeditionManager.h"
#include "ui/shop/ShopWnd.h"
#include "ui/stages/StageAreaWnd.h"
#include "ui/stages/expedition/ExpeditionFacts.h"
#include "ui/stages/expedition/ExpeditionMapWnd.h"
#include "ui/stages/expedition/ExpeditionQuestions.h"
#include "ui/widgets/counters/ResShowObj.h"
#include "ui/widgets/time/RunningLine.h"

namespace game {

RECORD_FIELDS("ExpeditionSelectWnd.StageBtnSet", ExpeditionSelectWnd::StageBtnSet, _obj, _clearObj, _lockObj, _btn, _skipBtn, _nameText,
              _floorText)
COMPONENT_FIELDS(ExpeditionSelectWnd, _stageBtnSets, _periodActivityShow, _useTimesText, _resShowObj)
const WindowSetup ExpeditionSelectWnd::Setup {.Template = "Assets/Bundles/GUI/Expedition/ExpeditionSelectWnd", .On = Layer::Main};

static constexpr uint32_t kFloors = 13013, kSweep = 13025, kNoEntries = 13209;

static void GoToExpeditionShopBtnClick() {
    ShopWnd::Create(GetParameter<uint32_t>(ParameterDefine::ShopWnd_Expedition_ShopTabId), ReturnTo(&ExpeditionSelectWnd::Create));
}

void ExpeditionSelectWnd::StageBtnSet::SetData(const Array<Row<ExpeditionSetting>>& allXml, size_t dataIndex,
                                               const Action<Row<ExpeditionSetting>, BtnType>& callBack) const {
    // Cards beyond the last row are hidden and leave before the index is used: with 3 rows, index
    // 3 gets no row.
    _obj->Show(dataIndex < allXml.Count());
    if (!_obj->IsShown()) return;
    // The lock depends on this row and the one before it. The first card has no predecessor and
    // passes null.
    Row<ExpeditionSetting> xml = allXml[dataIndex], lastXml = dataIndex > 0 ? allXml[dataIndex - 1] : nullptr;
    _nameText->text = xml->ExpeditionName;
    _floorText->text = FormatString(kFloors, ExpeditionFacts::FloorReached(*xml), ExpeditionRoute::Of(Tables(), xml->Id).HighestFloor);
    // An empty lock text means open; otherwise the same text tells the player why the card is
    // locked.
    _lockObj->Show(!ExpeditionFacts::LockText(*xml, lastXml).IsEmpty());
    _clearObj->Show(ExpeditionFacts::IsCleared(*xml));
    // Sweeping is offered only for a cleared expedition, so the button follows the clear mark.
    _skipBtn->Show(_clearObj->IsShown());
    // Click handlers are added, not replaced, so filling a card twice would make one click act
    // twice.
    _skipBtn->Click.Add(Action<>::Around(callBack, [=] { callBack(xml, BtnType::Skip); }));
    _btn->Click.Add(Action<>::Around(callBack, [=] {
        // Asks for the lock again at the click, because the state may have changed since the card
        // was filled.
        const Text lock = ExpeditionFacts::LockText(*xml, lastXml);
        if (lock.IsEmpty()) return callBack(xml, BtnType::In);
        AlertWnd::Create(Text(""), lock);
    }));
}

void ExpeditionSelectWnd::Create() {
    if (const Ref<ExpeditionData> run = Service<ExpeditionManager>().GetRuningData()) {
        return ExpeditionMapWnd::Create(run->ExpeditionId);
    }
    Open<ExpeditionSelectWnd>();
}

void ExpeditionSelectWnd::SetData() {
    _useTimesText->text = ExpeditionFacts::EntriesText();
    _resShowObj->SetData(GetParameter<uint32_t>(ParameterDefine::Item_ExpeditionItemId), &GoToExpeditionShopBtnClick,
                         ResShowObj::BtnType::Exchange);
    Array<Row<ExpeditionSetting>> allXml;
    allXml.AddRange(Tables().Expedition.All());
    // The order decides more than the look, as each card takes the row before it as its
    // predecessor for the lock.
    std::ranges::sort(allXml, {}, &ExpeditionSetting::Id);
    // The number of cards is fixed by the window's fields, so rows beyond it are not listed: with
    // 5 cards and 6 rows, the row with the highest id has none.
    for (size_t i = 0; i < _stageBtnSets.Count(); ++i)
        _stageBtnSets[i].SetData(allXml, i, {this, &ExpeditionSelectWnd::StageBtnSetCallBack});
    _periodActivityShow->SetData(ExpeditionFacts::BonusLines(nullptr));
    ShowHelpOnFirstVisit(WndGroupValueType::ExpeditionSelectWnd);
}

// Refreshes only the entries text. The cards are left alone, since filling them again would add
// their click handlers a second time.
void ExpeditionSelectWnd::OnOutdated() {
    if (Service<ExpeditionManager>().GetRuningData()) return Create();  // a run has begun after all
    _useTimesText->text = ExpeditionFacts::EntriesText();
}

void ExpeditionSelectWnd::Back() {
    StageAreaWnd::Create();
}

// Entering and sweeping both need an entry, so this test comes before either question.
void ExpeditionSelectWnd::StageBtnSetCallBack(Row<ExpeditionSetting> tarXml, StageBtnSet::BtnType btnType) {
    if (ExpeditionFacts::EntriesLeft() <= 0) {
        AlertWnd::Create(kNoEntries);
        return;
    }
    if (btnType == StageBtnSet::BtnType::Skip) return AskToSweep(tarXml);
    AskToEnter(tarXml);
}

void ExpeditionSelectWnd::AskToEnter(Row<ExpeditionSetting> xml) {
    Action<> enter {this, [this, xml] {
        Ask(this, New<C2M_ExpeditionSelect>({.ExpeditionId = xml->Id}), &ExpeditionSelectWnd::ExpeditionSelectRecv, _busy);
    }};
    // The skip answer goes back through StageBtnSetCallBack and not straight to AskToSweep, so the
    // entries are tested again after this question has been open.
    ExpeditionAlertYesNoWnd::Create(ExpeditionFacts::IsCleared(*xml), enter,
                                    {this, [this, xml] { StageBtnSetCallBack(xml, StageBtnSet::BtnType::Skip); }});
}

// The limit is the number of entries left when the question opens: with 3 left, 3 is the largest
// amount offered. The caller has already ruled out 0.
void ExpeditionSelectWnd::AskToSweep(Row<ExpeditionSetting> xml) {
    Action<int32_t> sweep {this, [this, xml](int32_t times) {
        Ask(this, New<C2M_ExpeditionSkip>({.ExpeditionId = xml->Id, .Times = times}), &ExpeditionSelectWnd::ExpeditionSkipRecv, _busy);
    }};
    ExpeditionSkipWnd::Create(FormatString(kSweep, xml->ExpeditionName), static_cast<int32_t>(ExpeditionFacts::EntriesLeft()),
                              /*useMax=*/true, sweep);
}

void ExpeditionSelectWnd::ExpeditionSelectRecv(Ref<M2C_ExpeditionSelect> reply) {
    ExpeditionFacts::ShowSelectReply(reply);
}

// The list stays open after a sweep, so the entries text is set again here, whatever the reply's
// result.
void ExpeditionSelectWnd::ExpeditionSkipRecv(Ref<M2C_ExpeditionSkip> reply) {
    ExpeditionFacts::ShowSkipReply(reply);
    _useTimesText->text = ExpeditionFacts::EntriesText();
}

}  // namespace game
