#include "ui/heroes/book/HeroBookWndChangeHeroWnd.h"

#include "core/Widgets.h"
#include "rules/heroes/HeroBookExtention.h"
#include "state/managers/HeroManager.h"
#include "ui/heroes/book/BookContents.h"
#include "ui/heroes/book/HeroDialogAwardBatchGetWnd.h"

namespace game {

COMPONENT_FIELDS(HeroMediumHeroBookObj, _heroAtlas, _heroImage, _blackImage, _bookText, _nameText, _select, _tip)
COMPONENT_FIELDS(HeroBookWndChangeHeroWnd, _scroller, _slotTemplate, _sureBtn, _noHaveBtn, _batchGetBtn, _haveOnlyTag, _batchGetMask)
const WindowSetup HeroBookWndChangeHeroWnd::Setup {.Template = "Assets/Bundles/GUI/HeroBookWnd/HeroBookWndChangeHeroWnd"};

namespace {

bool IsOwned(Row<HeroBookSetting> hero) {
    return hero && Service<HeroManager>().GetHero(hero->Id);
}

}  // namespace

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

}  // namespace game
