#include "ui/home/display/ChoiceAreas.h"

#include "core/GameDefine.h"
#include "core/ScreenLocks.h"
#include "core/Widgets.h"
#include "engine/ui/Switch.h"
#include "rules/heroes/HeroRows.h"
#include "settings/SmallRows.h"
#include "ui/story/DialogLoadScreen.h"
#include "ui/widgets/icons/HeroObj.h"
#include "ui/widgets/loading/PicturePath.h"

namespace game {

COMPONENT_FIELDS(OrderButton, _sortBtn, _sortText, _sortIcon)
COMPONENT_FIELDS(MainWndAniSetBgObj, _bgAtlas, _pic, _titleText, _lockText, _lockObj, _animatedTag, _selectObj)
COMPONENT_FIELDS(MainWndAniSetWnd::BgSetArea, _scroller, _slotTemplate, _order, _dynamicBgBtn, _useFullBtn, _noneObj)
COMPONENT_FIELDS(MainWndAniSetHeroCell, _icon, _selectObj)
COMPONENT_FIELDS(MainWndAniSetWnd::HeroSetArea, _scroller, _slotTemplate, _variantTemplate, _order, _noneObj)

constexpr uint32_t kDescending = 1101, kAscending = 1102;

void OrderButton::Init(const Pref<bool>& ascending, Action<> changed) {
    SetSortValue(ascending.Get());
    _sortBtn->Click.Add({this, [this, ascending, changed] {
        SetSortValue(!_isAscending);
        ascending.Set(_isAscending);
        changed();
    }});
}

void OrderButton::SetSortValue(bool ascending) {
    _isAscending = ascending;
    _sortText->text = GetString(ascending ? kAscending : kDescending);
    _sortIcon->SetScale({1, ascending ? -1.0f : 1.0f, 1});
}

void MainWndAniSetBgObj::SetData(const MainBgSetting& background, bool isSelected) {
    _titleText->text = background.Title;
    _pic->sprite = _bgAtlas->Find(background.BgPic);
    _lockText->text = BackgroundLockText(background);
    _lockObj->Show(!CanUseBackground(background));
    _animatedTag->Show(IsTemplateName(background.BgPath));
    _selectObj->Show(isSelected);
}

void MainWndAniSetWnd::BgSetArea::Init(Action<uint32_t, bool> selectIdBack, Action<uint32_t> openShopBack) {
    _selectIdBack = std::move(selectIdBack);
    _openShopBack = std::move(openShopBack);
    _dynamicBgBtn->SetSilently(PlayerPrefsManager::MainWndAniSetWnd_DynamicBgCheck.Get());
    _dynamicBgBtn->Changed.Add({this, &BgSetArea::DynamicBgBtnClick});
    _useFullBtn->Changed.Add({this, [this](bool) { Announce(); }});
    _order->Init(PlayerPrefsManager::MainWndAniSetBGPositive, {this, &BgSetArea::Relist});
    _grid.Init(_scroller, _slotTemplate,
               {this, [this](const Row<MainBgSetting>& row, MainWndAniSetBgObj& slot) { slot.SetData(*row, row->Id == _selectedId); }});
    _grid.OnClick = {this, [this](const Row<MainBgSetting>& row, MainWndAniSetBgObj&) { ObjClickBack(*row); }};
    _grid.WhenEmpty = _noneObj;
}

void MainWndAniSetWnd::BgSetArea::SetData(uint32_t selectedId, bool useFull) {
    Array<Row<MainBgSetting>> listed = ListedBackgrounds(_dynamicBgBtn->IsOn(), _order->IsAscending());
    const bool isListed = std::ranges::any_of(listed, [&](Row<MainBgSetting> row) { return row->Id == selectedId; });
    _selectedId = selectedId;
    _useFullBtn->SetSilently(isListed && useFull);
    if (!isListed) {
        auto usable = std::ranges::find_if(listed, [](Row<MainBgSetting> row) { return CanUseBackground(*row); });
        _selectedId = usable == listed.end() ? 0 : (*usable)->Id;
        Announce();
    }
    ShowFullSwitch();
    _grid.Show(std::move(listed));
}

void MainWndAniSetWnd::BgSetArea::ShowFullSwitch() {
    const Row<MainBgSetting> selected = Tables().MainBg.Find(_selectedId);
    _useFullBtn->Show(selected && !selected->BgPathFull.IsEmpty());
}

void MainWndAniSetWnd::BgSetArea::Relist() {
    SetData(_selectedId, _useFullBtn->IsOn());
}

void MainWndAniSetWnd::BgSetArea::Announce() {
    _selectIdBack(_selectedId, _useFullBtn->IsOn());
}

void MainWndAniSetWnd::BgSetArea::ObjClickBack(const MainBgSetting& background) {
    if (!CanUseBackground(background)) {
        if (background.OpenCond == MainBgSetting::OpenContType::BuyShop) _openShopBack(background.OpenCondPar);
        return;
    }
    if (background.Id == _selectedId) return;
    _selectedId = background.Id;
    _grid.Refresh();
    ShowFullSwitch();
    Announce();
}

void MainWndAniSetWnd::BgSetArea::DynamicBgBtnClick(bool on) {
    PlayerPrefsManager::MainWndAniSetWnd_DynamicBgCheck.Set(on);
    Relist();
}

void MainWndAniSetHeroCell::SetData(uint32_t heroId) {
    _icon->SetData(Tables().Hero.Find(heroId));
    _icon->SetElemantActive(false);
}

void MainWndAniSetWnd::HeroSetArea::Init(std::shared_ptr<CgThumbnails> thumbnails, Action<const HeroVariant&, bool> selectIdBack,
                                         Action<const HeroVariant&> openHcgSet) {
    _thumbnails = std::move(thumbnails);
    _selectIdBack = std::move(selectIdBack);
    _openHcgSet = std::move(openHcgSet);
    _order->Init(PlayerPrefsManager::MainWndAniSetHeroPositive, {this, &HeroSetArea::SortBtnClick});
    _picker.Init(_scroller, _slotTemplate, [](const uint32_t& heroId, MainWndAniSetHeroCell& cell) { cell.SetData(heroId); });
    _picker.OnChange = {this, [this] { SetMainWndAniSet({_picker.Chosen()}, /*announce=*/true); }};
}

void MainWndAniSetWnd::HeroSetArea::SetData(const HeroVariant& current) {
    Array<uint32_t> heroes;
    for (Row<HeroBookSetting> book : OwnedHeroBooks()) heroes.Add(book->Id);
    if (!_order->IsAscending()) std::ranges::reverse(heroes);
    const HeroVariant shown = heroes.Contains(current.HeroId) ? current : HeroVariant();
    _picker.Show(std::move(heroes), shown.HeroId);
    SetMainWndAniSet(shown, /*announce=*/false);
}

void MainWndAniSetWnd::HeroSetArea::SortBtnClick() {
    SetData({_picker.Chosen(), Selected().IsAnimated() ? MainAniSetType::Skeleton : MainAniSetType::Pic});
}

void MainWndAniSetWnd::HeroSetArea::SetMainWndAniSet(const HeroVariant& current, bool announce) {
    _collecting.Stop();
    _noneObj->Show(current.HeroId == 0);
    if (current.HeroId == 0) return SetCreate({}, current, /*announce=*/true);
    if (!GameDefine::IsR18) return SetCreate(PictureVariants(current.HeroId), current, announce);
    SetCreate({}, current, /*announce=*/false);
    _collecting = Start(LoadToSetMainWndAniSet(current, announce));
}

Routine MainWndAniSetWnd::HeroSetArea::LoadToSetMainWndAniSet(HeroVariant current, bool announce) {
    const LoadingOverlay overlay;
    Array<Text> names;
    for (uint32_t story : EarnedCgStories(current.HeroId)) co_await DialogLoadScreen::AddDynamicCGs(story, names);
    Array<HeroVariant> variants = PictureVariants(current.HeroId);
    for (const Text& name : names) {
        const bool isCurrent = current.IsCg() && name == current.CgName();
        variants.Add(HeroVariant::Cg(current.HeroId, name, isCurrent ? current.CgAction() : HeroVariant::NoAction));
        co_await _thumbnails->Load(name);
    }
    SetCreate(std::move(variants), current, announce);
}

void MainWndAniSetWnd::HeroSetArea::SetCreate(Array<HeroVariant> variants, const HeroVariant& current, bool announce) {
    _variants = std::move(variants);
    const HeroVariant wanted {current.HeroId, current.AniSetType, current.IsCg() ? current.AniSetPar : Text()};
    _selectIndex = _variants.IsEmpty() ? kNone : std::max(_variants.IndexOf(wanted), 0);
    ShowVariants();
    if (announce) _selectIdBack(Selected(), false);
}

void MainWndAniSetWnd::HeroSetArea::ShowVariants() {
    int32_t index = 0;
    auto setVariant = [&](const HeroVariant& variant, MainWndAniSetSubObj& card) {
        card.Init(index, _thumbnails, {this, &HeroSetArea::SetCallBack});
        card.SetData(variant);
        card.SetSelect(index == _selectIndex);
        ++index;
    };
    _cards.Fill(_variants, _variantTemplate, _variantTemplate->Object().Parent(), setVariant);
}

void MainWndAniSetWnd::HeroSetArea::SetCallBack(SetObjActionType action, int32_t index) {
    if (_variants[index].IsCg()) return _openHcgSet(_variants[index]);
    const bool openEdit = action == SetObjActionType::Set;
    _selectIndex = index == _selectIndex && !openEdit ? kNone : index;
    for (HeroVariant& variant : _variants) variant.SetCGAction(HeroVariant::NoAction);
    ShowVariants();
    _selectIdBack(Selected(), openEdit);
}

void MainWndAniSetWnd::HeroSetArea::SetHcgAniIndex(const Text& name, int32_t index) {
    for (HeroVariant& variant : _variants) variant.SetCGAction(variant.CgName() == name ? index : HeroVariant::NoAction);
    if (int32_t chosen = _variants.IndexOf(HeroVariant::Cg(_picker.Chosen(), name, index)); chosen != kNone) {
        _selectIndex = chosen;
        _selectIdBack(Selected(), false);
    }
    ShowVariants();
}

}  // namespace game
