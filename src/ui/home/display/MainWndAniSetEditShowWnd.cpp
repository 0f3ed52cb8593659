/*
 * Edits a layout directly in the set it was given. SetData replaces the set's slots with a full
 * row of copies and gives each a selector button and a picture; both work on the same slot record,
 * so the confirm button has only to hand the set back. Select decides which slot the slider, the
 * drag area, the switch and the change button act on. Each of them writes to the record first and
 * then refreshes the picture from it.
 */
#include "ui/home/display/MainWndAniSetEditShowWnd.h"

#include "core/Widgets.h"
#include "core/screen/ScreenExtension.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Switch.h"
#include "ui/home/display/HeroPicObjForMainAni.h"
#include "ui/home/display/MainWndAniSetEditSelectHeroWnd.h"
#include "ui/widgets/buttons/RepeatWhileHeld.h"
#include "ui/widgets/icons/HeroPictures.h"

namespace game {

COMPONENT_FIELDS(MainWndAniSetEditShowWnd::HeroSeletObj, _heroAtlas, _btn, _icon, _selectObj)
COMPONENT_FIELDS(MainWndAniSetEditShowWnd, _maxSize, _minSize, _picTemplate, _selectorTemplate, _picTrans, _dragArea, _changeBtnMask,
                 _addBtn, _subBtn, _sureBtn, _recoveryBtn, _changeBtn, _slider, _noSetAniBtn)
const WindowSetup MainWndAniSetEditShowWnd::Setup {.Template = "Assets/Bundles/GUI/Main/MainWndAniSetEditShowWnd"};

namespace {

constexpr int32_t kMainSlot = 1;
constexpr double kPreviewScale = 0.75;
constexpr float kDimmed = 0.5f, kSizeStep = 0.01f;

// Turns a pointer movement into layout units, undoing the preview's scale as well: 30 pixels at 2
// pixels per unit give 30 / 0.75 / 2 = 20. The cast drops any fraction.
int32_t LayoutUnits(float pixels, float pixelsPerUnit) {
    return static_cast<int32_t>(pixels / kPreviewScale / pixelsPerUnit);
}

}  // namespace

void MainWndAniSetEditShowWnd::HeroSeletObj::Init(Ref<MainWndAniSetHeroData> slot, const Handle<HeroPicObjForMainAni>& picture,
                                                  Action<> click) {
    // Shared with the set's HeroSets, so later edits reach the answer. It must be in place before
    // UpdateIcon, which reads it.
    Data = std::move(slot);
    _picture = picture;
    _picture->Show();
    _picture->Picture().SetSkeletonOffset(false);
    _btn->Click.Add(std::move(click));
    UpdateIcon();
}

// Must follow each change of hero or form in the record. Without a sprite for the hero, the icon
// is hidden.
void MainWndAniSetEditShowWnd::HeroSeletObj::UpdateIcon() {
    _icon->sprite = _heroAtlas->Find(HeroPicName(Data->HeroId));
    _icon->Show(bool(_icon->sprite));
    _picture->SetData(Data->HeroId, Data->AniSetType == MainAniSetType::Skeleton);
}

void MainWndAniSetEditShowWnd::HeroSeletObj::SetSelect(bool noSelect, bool select) {
    _selectObj->Show(select);
    // With nothing selected, all the pictures are at full strength.
    _picture->SetPicAlpha(noSelect || select ? 1 : kDimmed);
}

void MainWndAniSetEditShowWnd::HeroSeletObj::UpdatePicData() {
    _picture->SetMovePosAndSize({float(Data->PosX), float(Data->PosY)}, Data->Size);
    _picture->Picture().SetCloseSkeletonAniPar(Data->CloseSkeletonPar);
}

void MainWndAniSetEditShowWnd::Create(Ref<MainWndAniSetData> copy, Action<Ref<MainWndAniSetData>> updateBack) {
    Open<MainWndAniSetEditShowWnd>(updateBack, copy);
}

void MainWndAniSetEditShowWnd::OnCreated() {
    using Self = MainWndAniSetEditShowWnd;
    _sureBtn->Click.Add({this, [this] { Answer(_set); }});
    _recoveryBtn->Click.Add({this, &Self::RecoveryBtnClick});
    _changeBtn->Click.Add({this, &Self::ChangeBtnClick});
    _noSetAniBtn->Changed.Add({this, &Self::No_Set_Ani_BtnClick});
    _slider->Changed.Add({this, &Self::SliderChange});
    // The target is fixed when the drag begins, so selecting another slot midway does not move the
    // drag over to it. With no selection it is null, and BtnDrag does nothing.
    _dragArea->Pointer(PointerKind::BeginDrag).Add({this, [this](const PointerEvent&) { _dragTarget = SelectorOf(_selectNum); }});
    _dragArea->Pointer(PointerKind::Drag).Add({this, &Self::BtnDrag});
    _dragArea->Pointer(PointerKind::EndDrag).Add({this, [this](const PointerEvent&) { _dragTarget = nullptr; }});
    BindSizeButton(*_addBtn, kSizeStep);
    BindSizeButton(*_subBtn, -kSizeStep);
}

void MainWndAniSetEditShowWnd::SetData(const Ref<MainWndAniSetData>& copy) {
    _set = copy;
    // Comes before the selectors are filled, so that each number has a record and cell n - 1
    // belongs to slot n.
    _set->HeroSets = LayoutSlots(*_set);
    auto addPicture = [this](const Ref<MainWndAniSetHeroData>& slot, HeroSeletObj& selector) {
        Handle<HeroPicObjForMainAni> picture = Duplicate(_picTemplate, _picTrans);
        // Added in slot order, because StackPictures indexes this array by the selected number.
        _pictures.Add(picture);
        selector.Init(slot, picture, {this, [this, setNum = slot->SetNum] { HeroSeletObjClick(setNum); }});
    };
    _selectors.Fill(_set->HeroSets, _selectorTemplate, _selectorTemplate->Object().Parent(), addPicture);
    // The range is set before Select loads a size into the slider. No slot is selected yet, so
    // SliderChange would ignore an event raised here.
    _slider->SetMax(_maxSize);
    _slider->SetMin(_minSize);
    Select(kMainSlot);
}

Handle<MainWndAniSetEditShowWnd::HeroSeletObj> MainWndAniSetEditShowWnd::SelectorOf(int32_t setNum) const {
    // Numbers count from 1 and cells from 0: slot 3 is cell 2. The number 0, used for no
    // selection, fails the range test and gives null.
    return setNum >= 1 && setNum <= std::ssize(_selectors.Cells()) ? _selectors.Cells()[setNum - 1] : nullptr;
}

// Also clears the selection: with 0, no selector is marked, no picture is dimmed and the slider
// rests at 1.
void MainWndAniSetEditShowWnd::Select(int32_t setNum) {
    _selectNum = setNum;
    Handle<HeroSeletObj> selected = SelectorOf(setNum);
    for (const Handle<HeroSeletObj>& selector : _selectors.Cells()) selector->SetSelect(!selected, selector == selected);
    // Silent, since this only shows the stored size; an event would send it through SliderChange
    // as if the player had changed it.
    _slider->SetSilently(selected ? selected->Data->Size : 1);
    StackPictures();
    UpdateShow();
}

void MainWndAniSetEditShowWnd::UpdateShow() {
    // Covers the change button for slot 1, whose hero belongs to the set, and when nothing is
    // selected.
    _changeBtnMask->Show(_selectNum <= kMainSlot);
    for (const Handle<HeroSeletObj>& selector : _selectors.Cells()) selector->UpdatePicData();
    Handle<HeroSeletObj> selected = SelectorOf(_selectNum);
    _noSetAniBtn->Show(selected && selected->Data->AniSetType == MainAniSetType::Skeleton);
    // An event from here would call No_Set_Ani_BtnClick, which calls this method again.
    _noSetAniBtn->SetSilently(selected && selected->Data->CloseSkeletonPar);
}

// By their place in the tree, since sorting orders would let them shine through the windows that open above this one.
void MainWndAniSetEditShowWnd::StackPictures() {
    // Moving each to the front in turn reverses them: three slots end as 3, 2, 1. With slot 2
    // selected, the next step makes that 3, 1, 2.
    for (const Handle<SceneObject>& picture : _pictures) picture->MoveToFirst();
    if (SelectorOf(_selectNum)) _pictures[_selectNum - 1]->MoveToLast();
}

void MainWndAniSetEditShowWnd::HeroSeletObjClick(int32_t setNum) {
    // A second click on the selected slot deselects it.
    Select(setNum == _selectNum ? 0 : setNum);
}

void MainWndAniSetEditShowWnd::No_Set_Ani_BtnClick(bool close) {
    if (Handle<HeroSeletObj> selected = SelectorOf(_selectNum)) selected->Data->CloseSkeletonPar = close;
    // Passes the new setting on to the picture through UpdatePicData.
    UpdateShow();
}

void MainWndAniSetEditShowWnd::ChangeBtnClick() {
    if (_selectNum > kMainSlot) MainWndAniSetEditSelectHeroWnd::Create(_set, _selectNum, {this, &MainWndAniSetEditShowWnd::SelectHeroBack});
}

// Goes by the number in the answer, not by the present selection. Hero 0 empties the slot, while
// its place and size stay as they were.
void MainWndAniSetEditShowWnd::SelectHeroBack(int32_t setNum, uint32_t heroId, bool animated) {
    Handle<HeroSeletObj> selector = SelectorOf(setNum);
    if (!selector) return;
    selector->Data->HeroId = heroId;
    selector->Data->AniSetType = animated ? MainAniSetType::Skeleton : MainAniSetType::Pic;
    selector->UpdateIcon();
    UpdateShow();
}

void MainWndAniSetEditShowWnd::RecoveryBtnClick() {
    for (const Handle<HeroSeletObj>& selector : _selectors.Cells()) {
        MainWndAniSetHeroData& slot = *selector->Data;
        slot.PosX = slot.PosY = slot.Rotation = 0;
        slot.Size = 1;
        // Slot 1 returns to the set's own hero and form, and the others are emptied.
        slot.HeroId = slot.SetNum == kMainSlot ? _set->HeroId : 0;
        slot.AniSetType = slot.SetNum == kMainSlot ? _set->AniSetType : MainAniSetType::Pic;
        selector->UpdateIcon();
    }
    UpdateShow();
}

void MainWndAniSetEditShowWnd::BtnDrag(const PointerEvent& event) {
    if (!_dragTarget) return;
    // Screen size over design size gives the pixels per unit on each axis: 1600 over 800 is 2.
    const Vector2 screen = ScreenExtension::ScreenSize(), design = ScreenExtension::NowScreenCalWH();
    _dragTarget->Data->PosX += LayoutUnits(event.Delta.X, screen.X / design.X);
    _dragTarget->Data->PosY += LayoutUnits(event.Delta.Y, screen.Y / design.Y);
    _dragTarget->UpdatePicData();
}

// The one place that writes a new size from the slider. The size buttons come through here too, as
// they only move the slider.
void MainWndAniSetEditShowWnd::SliderChange(float value) {
    Handle<HeroSeletObj> selected = SelectorOf(_selectNum);
    if (!selected) return;
    selected->Data->Size = value;
    selected->UpdatePicData();
}

// A press starts a repeating change and a click makes a single step. Both buttons share _holdLock,
// so pressing one while the other is held starts no second routine, and a click during a hold adds
// nothing.
void MainWndAniSetEditShowWnd::BindSizeButton(SceneObject& button, float step) {
    button.Pointer(PointerKind::Click).Add({this, [this, step](const PointerEvent&) {
        if (!_holdLock) SetSizeChange(step);
    }});
    button.Pointer(PointerKind::Down).Add({this, [this, step](const PointerEvent&) {
        // At the limit for this direction no routine is started, so the lock stays free.
        if (_holdLock || IsAtLimit(step)) return;
        _holdLock = true;
        _hold = Start(PlayChangeNum(step));
    }});
    button.Pointer(PointerKind::Up).Add({this, [this](const PointerEvent&) {
        _holdLock = false;
        _hold.Stop();
    }});
}

bool MainWndAniSetEditShowWnd::IsAtLimit(float step) const {
    // Only the end that the step moves towards matters, so at the maximum the size can still be
    // reduced.
    return step > 0 ? _slider->Value() >= _slider->Max() : _slider->Value() <= _slider->Min();
}

void MainWndAniSetEditShowWnd::SetSizeChange(float step) {
    _slider->SetValue(_slider->Value() + step);
}

Routine MainWndAniSetEditShowWnd::PlayChangeNum(float step) {
    return RepeatWhileHeld([this, step] {
        SetSizeChange(step);
        // Tells the repeater whether there is room for a further step.
        return !IsAtLimit(step);
    });
}

}  // namespace game
