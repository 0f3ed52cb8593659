// The book's hero picker, and the claim that opens from it.

#include "ui/heroes/book/HeroBookWndChangeHeroWnd.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/ResultTexts.h"
#include "rules/heroes/HeroBookExtention.h"
#include "state/managers/HeroManager.h"
#include "ui/heroes/book/BookContents.h"
#include "ui/heroes/book/HeroDialogAwardBatchGetWnd.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/rewards/ShowRresultToShow.h"

namespace game {

COMPONENT_FIELDS(HeroMediumHeroBookObj, _heroAtlas, _heroImage, _blackImage, _bookText, _nameText, _select, _tip)
COMPONENT_FIELDS(HeroBookWndChangeHeroWnd, _scroller, _slotTemplate, _sureBtn, _noHaveBtn, _batchGetBtn, _haveOnlyTag, _batchGetMask)
COMPONENT_FIELDS(HeroDialogAwardBatchGetObj, _icon, _heroNameText, _dialogNameText, _adultTag)
COMPONENT_FIELDS(HeroDialogAwardBatchGetWnd, _scroller, _cellTemplate, _sureBtn)
const WindowSetup HeroBookWndChangeHeroWnd::Setup {.Template = "Assets/Bundles/GUI/HeroBookWnd/HeroBookWndChangeHeroWnd"};
const WindowSetup HeroDialogAwardBatchGetWnd::Setup {.Template = "Assets/Bundles/GUI/HeroBookWnd/HeroDialogAwardBatchGetWnd"};

namespace {

const ResultTexts<M2C_GetHeroDialogAward> kDialogAward {Run(M2C_GetHeroDialogAward::ResultType::Load_Db_Fail, 9321, 6)};

bool IsOwned(Row<HeroBookSetting> hero) {
    return hero && Service<HeroManager>().GetHero(hero->Id);
}

}  // namespace

// The picker

void HeroMediumHeroBookObj::SetData(Row<HeroBookSetting> hero) {
    const bool isOwned = IsOwned(hero);
    const Asset<Sprite> picture = _heroAtlas ? _heroAtlas->Find(HeroBookExtention::GetHeroPic(hero)) : nullptr;
    _heroImage->sprite = _blackImage->sprite = picture;
    _heroImage->Show(picture && isOwned);
    _blackImage->Show(picture && !isOwned);
    _bookText->text = hero->BookTitle;
    _nameText->text = isOwned ? hero->Name : Text("???");
    _tip->Show(HasBookNews(hero->Id));
}

void HeroBookWndChangeHeroWnd::Create(uint32_t defaultSelect, Action<Row<HeroBookSetting>> selectHeroBack, Action<> claimBack) {
    Open<HeroBookWndChangeHeroWnd>(selectHeroBack, defaultSelect, claimBack);
}

void HeroBookWndChangeHeroWnd::SetData(uint32_t defaultSelect, Action<> claimBack) {
    _claimBack = std::move(claimBack);
    _picker.Rule = Picks::One;
    _picker.Barred = [](const Row<HeroBookSetting>& hero) { return !IsOwned(hero); };
    _picker.Init(_scroller, _slotTemplate, [](const Row<HeroBookSetting>& hero, HeroMediumHeroBookObj& card) { card.SetData(hero); });
    _sureBtn->Click.Add({this, &HeroBookWndChangeHeroWnd::SureBtnClick});
    _noHaveBtn->Click.Add({this, &HeroBookWndChangeHeroWnd::NoHaveBtnClick});
    _batchGetBtn->Click.Add({this, &HeroBookWndChangeHeroWnd::BatchGetBtnClick});
    UpdateData(Tables().HeroBook.Find(defaultSelect));
}

void HeroBookWndChangeHeroWnd::UpdateData(Row<HeroBookSetting> selected) {
    _haveOnlyTag->Show(!_showNoHave);
    _batchGetMask->Show(ClaimableDialogs().IsEmpty());
    _picker.Show(OpenHeroBooks(!_showNoHave), Array<Row<HeroBookSetting>> {selected});
}

void HeroBookWndChangeHeroWnd::SureBtnClick() {
    if (IsOwned(_picker.Chosen())) Answer(_picker.Chosen());
}

void HeroBookWndChangeHeroWnd::NoHaveBtnClick() {
    _showNoHave = !_showNoHave;
    UpdateData(_picker.Chosen());
}

void HeroBookWndChangeHeroWnd::BatchGetBtnClick() {
    HeroDialogAwardBatchGetWnd::Create({this, [this] {
                                            UpdateData(_picker.Chosen());
                                            _claimBack();
                                        }});
}

// The claim

void HeroDialogAwardBatchGetObj::SetData(Row<HeroDialogSetting> xml) {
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
    if (_list.Items().IsEmpty()) return;
    const auto request = New<C2M_GetHeroDialogAward>();
    for (Row<HeroDialogSetting> dialog : _list.Items()) request->HeroDialogIds.Add(dialog->Id);
    Ask(this, request, &HeroDialogAwardBatchGetWnd::GetHeroDialogAwardRecv, _busy);
}

void HeroDialogAwardBatchGetWnd::GetHeroDialogAwardRecv(Ref<M2C_GetHeroDialogAward> reply) {
    if (kDialogAward.ShowError(reply)) return;
    const Action<> updateWnd = _updateWnd;
    Close();
    if (!reply->ShowResult.IsEmpty()) ShowRresultToShow::ShowWndWithCheckOne(reply->ShowResult);
    updateWnd();
}

}  // namespace game
