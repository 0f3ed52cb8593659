/*
 * Shows a list of pictures one at a time, each either a still sprite or an animated skeleton. The
 * Create functions turn gallery rows or the pictures of a story into ShowCGData and open the
 * window only if there are any. Turn changes the index, UpdateData requests the asset from the
 * slot for its kind, and ShowStill or ShowModel puts it on screen after SetEmpty has cleared the
 * previous one.
 */
#include "ui/heroes/book/HeroBookCgViewWnd.h"

#include "core/GameDefine.h"
#include "core/Widgets.h"
#include "engine/render/Camera.h"
#include "engine/scene/World.h"
#include "engine/skeleton/RigView.h"
#include "engine/template/Template.h"
#include "settings/SmallRows.h"
#include "ui/heroes/book/BookContents.h"
#include "ui/heroes/book/HeroBookWorldInfoContentWnd.h"
#include "ui/story/DialogLoadScreen.h"
#include "ui/widgets/loading/PicturePath.h"
#include "ui/widgets/tabs/WrapStep.h"

namespace game {

COMPONENT_FIELDS(HeroBookCgViewWnd, _beforeMosaicCamera, _mosaicCamera, _commonBg, _skeletonTrans, _actionObj, _cgImage, _leftBtn,
                 _rightBtn, _actionNextBtn, _actionLastBtn, _hideBtn, _hideMaskBtn, _actionText, _hideObjs)
const WindowSetup HeroBookCgViewWnd::Setup {.Template = "Assets/Bundles/GUI/HeroBookWnd/HeroBookCgViewWnd"};

// Any other picture type leaves the fields at their defaults.
HeroBookCgViewWnd::ShowCGData::ShowCGData(const CGSetting& xml) {
    if (xml.CGType == CGPICType::SkeletonCG) *this = {ShowCGPICType::SkeletonCG, GameDefine::LoadDataPath(xml.CGPath)};
    if (xml.CGType == CGPICType::CG) CGPath = PicturePath(xml.CGPath);
}

void HeroBookCgViewWnd::Create(Array<ShowCGData> showDatas) {
    // The window relies on this check: Assets takes the first entry and UpdateData indexes the
    // list without testing its size.
    if (!showDatas.IsEmpty()) Open<HeroBookCgViewWnd>(std::move(showDatas));
}

void HeroBookCgViewWnd::Create(const CGXmlGroupData& cgXmlGroup) {
    Array<ShowCGData> showDatas;
    for (Row<CGSetting> xml : cgXmlGroup.Unlocked()) showDatas.Emplace(*xml);
    Create(std::move(showDatas));
}

void HeroBookCgViewWnd::CreateOfStory(uint32_t dialogGroup) {
    // Runs on GData because there is no window yet that could own the routine.
    GData::StartRoutine(LoadStory(dialogGroup));
}

Routine HeroBookCgViewWnd::LoadStory(uint32_t dialogGroup) {
    auto overlay = std::make_unique<LoadingOverlay>();
    Array<Text> names;
    co_await DialogLoadScreen::AddDynamicCGs(dialogGroup, names);
    // The overlay covers only the search for names and goes away before the window opens, which
    // brings up its own while it loads.
    overlay = {};
    Array<ShowCGData> pictures;
    for (const Text& name : names) pictures.Emplace(ShowCGData::ShowCGPICType::SkeletonCG, DialogLoadScreen::DynamicCGPath(name));
    Create(pictures);
}

// Names just the first picture, and only if it is a still. A skeleton gives an empty name and is
// loaded later through _models.
Array<Text> HeroBookCgViewWnd::Assets(const Array<ShowCGData>& showDatas) {
    const ShowCGData& first = showDatas.First();
    return {first.CGType == ShowCGData::ShowCGPICType::CG ? first.CGPath : Text("")};
}

void HeroBookCgViewWnd::OnCreated() {
    _leftBtn->Click.Add({this, [this] { Turn(-1); }});
    _rightBtn->Click.Add({this, [this] { Turn(1); }});
    _actionLastBtn->Click.Add({this, [this] { StepAction(-1); }});
    _actionNextBtn->Click.Add({this, [this] { StepAction(1); }});
    _hideBtn->Click.Add({this, &HeroBookCgViewWnd::HideBtnClick});
    _hideMaskBtn->Click.Add({this, &HeroBookCgViewWnd::HideBtnClick});
    if (Handle<Camera> main = World::MainCamera()) {
        for (const Handle<Camera>& camera : {_beforeMosaicCamera, _mosaicCamera}) main->Overlays().Insert(1, camera);
    }
}

// The two cameras were added to the overlay list of the main camera, which does not belong to this
// window, so they must be taken out again here. The main camera may already be gone.
void HeroBookCgViewWnd::OnDestroyed() {
    if (Handle<Camera> main = World::MainCamera()) {
        for (const Handle<Camera>& camera : {_beforeMosaicCamera, _mosaicCamera}) main->Overlays().Remove(camera);
    }
    Window::OnDestroyed();
}

void HeroBookCgViewWnd::SetData(const Array<ShowCGData>& showDatas) {
    _showDatas = showDatas;
    _leftBtn->Show(showDatas.Count() > 1);
    _rightBtn->Show(showDatas.Count() > 1);
    // Hands the sprite loaded with the window to the slot, so that the request in UpdateData can
    // find it there.
    for (const Text& first : Assets(showDatas)) _stills.Keep(first, Loaded<Sprite>(first));
    UpdateData();
}

void HeroBookCgViewWnd::Turn(int step) {
    _index = WrapStep(_index, static_cast<int>(_showDatas.Count()), step);
    UpdateData();
}

void HeroBookCgViewWnd::UpdateData() {
    const ShowCGData& data = _showDatas[_index];
    if (data.CGPath.IsEmpty()) return SetEmpty();
    const Action<> loaded {this, [this] { _overlay = {}; }};
    if (data.CGType == ShowCGData::ShowCGPICType::CG) {
        _stills.Request(data.CGPath, {this, &HeroBookCgViewWnd::ShowStill}, loaded);
    } else {
        _models.Request(data.CGPath, {this, &HeroBookCgViewWnd::ShowModel}, loaded);
    }
    // Checked after the request, since one that is already finished needs no overlay. An overlay
    // that is still up from the previous turn is reused.
    if (!_overlay && (_stills.IsLoading() || _models.IsLoading())) _overlay = std::make_unique<LoadingOverlay>();
}

void HeroBookCgViewWnd::ShowStill(const Asset<Sprite>& picture) {
    // Clears first, because the previous picture may have been of the other kind. If loading
    // failed, the common background stays.
    SetEmpty();
    if (!picture) return;
    _cgImage->sprite = picture;
    _cgImage->UseNativeSize();
    _cgImage->Show();
}

void HeroBookCgViewWnd::ShowModel(const Asset<Template>& model) {
    SetEmpty();
    if (!model) return;
    _skeleton = Duplicate<RigView>(model, _skeletonTrans);
    // A template without a RigView may already have left objects under _skeletonTrans, so they are
    // cleared again.
    if (!_skeleton) return SetEmpty();
    _commonBg->Hide();
    _actionObj->Show();
    _actionIndex = 0;
    PlayAction();
}

void HeroBookCgViewWnd::SetEmpty() {
    // The handle is dropped before the objects it refers to are destroyed.
    _skeleton = nullptr;
    _skeletonTrans->DestroyChildrenObjects();
    _cgImage->sprite = nullptr;
    _cgImage->Hide();
    _actionObj->Hide();
    _commonBg->Show();
}

void HeroBookCgViewWnd::StepAction(int step) {
    // A still has no skeleton and counts as 0 actions, so the step buttons do nothing for it.
    const int count = _skeleton ? static_cast<int>(_skeleton->Animations().Count()) : 0;
    if (count < 2) return;
    _actionIndex = WrapStep(_actionIndex, count, step);
    PlayAction();
}

// Needs a skeleton; both callers make sure of one. The action loops, and the label counts from 1,
// so index 0 of 3 reads 1/3.
void HeroBookCgViewWnd::PlayAction() {
    const Array<Text> names = _skeleton->Animations();
    if (!names.IsEmpty()) _skeleton->Play(names[_actionIndex], true);
    _actionText->text = Format("{0}/{1}", _actionIndex + 1, names.Count());
}

void HeroBookCgViewWnd::HideBtnClick() {
    _isHide = !_isHide;
    for (const Handle<SceneObject>& controls : _hideObjs) controls->Show(!_isHide);
    // The mask button appears only while the controls are hidden. It shares this handler, so
    // clicking it brings them back.
    _hideMaskBtn->Show(_isHide);
}

}  // namespace game
