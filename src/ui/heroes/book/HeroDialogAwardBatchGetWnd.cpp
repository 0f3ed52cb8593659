/*
 * Lists the stories whose rewards can be claimed and claims them in one request. The request
 * carries the Ids of the rows in the list, not a newly computed set, so the player gets what was
 * shown. An error reply leaves the window open and skips the update; a good one closes it, shows
 * the rewards and then calls back.
 */
#include "ui/heroes/book/HeroDialogAwardBatchGetWnd.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/ResultTexts.h"
#include "ui/heroes/book/BookContents.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/rewards/ShowRresultToShow.h"

namespace game {

COMPONENT_FIELDS(HeroDialogAwardBatchGetObj, _icon, _heroNameText, _dialogNameText, _adultTag)
COMPONENT_FIELDS(HeroDialogAwardBatchGetWnd, _scroller, _cellTemplate, _sureBtn)
const WindowSetup HeroDialogAwardBatchGetWnd::Setup {.Template = "Assets/Bundles/GUI/HeroBookWnd/HeroDialogAwardBatchGetWnd"};

static const ResultTexts<M2C_GetHeroDialogAward> kDialogAward {Run(M2C_GetHeroDialogAward::ResultType::Load_Db_Fail, 9321, 6)};

void HeroDialogAwardBatchGetObj::SetData(Row<HeroDialogSetting> xml) {
    // May find no row, in which case the cell shows an empty hero name.
    Row<HeroBookSetting> hero = Tables().HeroBook.Find(xml->HeroId);
    _icon->SetItem(xml->GetItem, xml->GetAmount);
    _adultTag->Show(xml->SpDialog == Solution::Yes);
    _heroNameText->text = hero ? hero->FullName : Text("");
    _dialogNameText->text = xml->DialogName;
}

void HeroDialogAwardBatchGetWnd::Create(Action<> updateWnd) {
    Open<HeroDialogAwardBatchGetWnd>(updateWnd);
}

void HeroDialogAwardBatchGetWnd::SetData(Action<> updateWnd) {
    _updateWnd = std::move(updateWnd);
    _sureBtn->Click.Add({this, &HeroDialogAwardBatchGetWnd::SureBtnClick});
    _list.Init(_scroller, _cellTemplate, [](const Row<HeroDialogSetting>& xml, HeroDialogAwardBatchGetObj& cell) { cell.SetData(xml); });
    _list.Show(ClaimableDialogs());
}

void HeroDialogAwardBatchGetWnd::SureBtnClick() {
    // With nothing listed, no request is sent and the window stays open.
    if (_list.Items().IsEmpty()) return;
    const auto request = New<C2M_GetHeroDialogAward>();
    for (Row<HeroDialogSetting> dialog : _list.Items()) request->HeroDialogIds.Add(dialog->Id);
    Ask(this, request, &HeroDialogAwardBatchGetWnd::GetHeroDialogAwardRecv, _busy);
}

void HeroDialogAwardBatchGetWnd::GetHeroDialogAwardRecv(Ref<M2C_GetHeroDialogAward> reply) {
    if (kDialogAward.ShowError(reply)) return;
    // Copied to a local first, because the window's members must not be relied on after Close.
    const Action<> updateWnd = _updateWnd;
    Close();
    if (!reply->ShowResult.IsEmpty()) ShowRresultToShow::ShowWndWithCheckOne(reply->ShowResult);
    updateWnd();
}

}  // namespace game
