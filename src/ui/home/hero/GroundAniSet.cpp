/*
 * Picks one of the player's display sets, loads its background and CG, and puts them into the home
 * window together with the heroes. `DisplaySets` keeps the list, the index and the loaded assets,
 * and `GroundAniSet` reads them from there once `Load` is done. A press on an arrow stops the
 * switch under way, moves the index, waits for `Load` and then calls `UpdateObj`. Assets are
 * looked up by path, so one that belongs to an earlier set is not shown for the current one.
 * `LoadAniSet` has to run before `Current`, because until then the list is empty.
 */
#include "ui/home/hero/GroundAniSet.h"

#include "core/GameDefine.h"
#include "core/ScreenLocks.h"
#include "core/Widgets.h"
#include "core/assets/AssetLoader.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "core/screen/ScreenSets.h"
#include "engine/skeleton/RigView.h"
#include "engine/template/Template.h"
#include "settings/ParameterSetting.h"
#include "settings/SmallRows.h"
#include "state/managers/AccountExtensionManager.h"
#include "ui/home/display/DisplayChoices.h"
#include "ui/home/hero/HeroPicShowObj.h"
#include "ui/story/DialogLoadScreen.h"
#include "ui/widgets/loading/PicturePath.h"

namespace game {

namespace {

/// The set's background, or else the default one, is either a picture or a template. `Hcg` is empty unless the set shows a CG.
struct SetPaths {
    Text Picture, Template, Hcg;

    // A set whose background has no row falls back to the default one. The full picture is taken
    // only if the set asks for it and the row has one; otherwise it is `BgPath`.
    explicit SetPaths(const MainWndAniSetData& set) {
        Row<MainBgSetting> row = Tables().MainBg.Find(set.MainBgId);
        if (!row) row = Tables().MainBg.Find(DefaultBackgroundId());
        Text path;
        if (row) path = set.MainBgFull && !row->BgPathFull.IsEmpty() ? row->BgPathFull : row->BgPath;
        if (IsTemplateName(path)) {
            Template = GameDefine::LoadDataPath(path);
        } else {
            Picture = PicturePath(path);
        }
        if (set.AniSetType != MainAniSetType::Hcg) return;
        const Text name = HeroVariant::Of(set).CgName();
        if (!name.IsEmpty()) Hcg = DialogLoadScreen::DynamicCGPath(name);
    }
};

void CoverScreen(SceneObject& backdrop) {
    backdrop.Remove<ScreenImageScaleSet>();  // it measures when it is added
    backdrop.Add<ScreenImageScaleSet>();
}

}  // namespace

// The stored index may lie outside the list that the account has now; `LoadAniSet` puts that
// right.
DisplaySets::DisplaySets() : _setIndex(PlayerPrefsManager::MainWndAniSetIndex.Get()) {}

void DisplaySets::LoadAniSet() {
    _aniSets = Service<AccountExtensionManager>().GetMainWndAniSet();
    _aniSets.RemoveIf([](const Ref<MainWndAniSetData>& set) { return set->HeroId == 0; });
    for (const Ref<MainWndAniSetData>& set : _aniSets) FitToEdition(*set);
    // Checked after the removal, which can shorten the list: index 4 with 3 sets left becomes 0.
    // An empty list gives 0 too, which fits the default set added next, so `Current` has something
    // to return.
    if (_setIndex < 0 || _setIndex >= std::ssize(_aniSets)) _setIndex = 0;
    if (_aniSets.IsEmpty())
        _aniSets.Add(
            New<MainWndAniSetData>({.MainBgId = DefaultBackgroundId(), .HeroId = GetParameter<uint32_t>(ParameterDefine::GuideHero)}));
}

Routine DisplaySets::WndPreloadLoad() {
    LoadAniSet();
    return Load();
}

Routine DisplaySets::Load() {
    // Worked out once, before the first wait, so the three paths belong to the same set.
    const SetPaths paths(Current());
    co_await Keep(_bgSprite, paths.Picture);
    co_await Keep(_bgTemplate, paths.Template);
    co_await Keep(_skeletonCg, paths.Hcg);
}

template <class T>
Routine DisplaySets::Keep(Kept<T>& kept, Text path) {
    // An empty path leaves the old asset held, but `At` does not hand it out, as the paths differ.
    // With the same path as before, nothing is loaded again.
    if (path.IsEmpty() || path == kept.Path) co_return;
    auto load = co_await AssetLoader::LoadAsync<T>(path);
    // Replaced only after the wait, so the old asset stays held during the load.
    kept = {path, load.GetAsset(), load.Hold()};
}

void DisplaySets::Step(int32_t add) {
    const auto count = static_cast<int32_t>(Count());
    // Adding `count` keeps the sum from going below 0, where % would give a negative index: from 0
    // with -1 and 3 sets it is (0 - 1 + 3) % 3 = 2. `add` must not be below -count.
    _setIndex = (_setIndex + add + count) % count;
    PlayerPrefsManager::MainWndAniSetIndex.Set(_setIndex);
}

void DisplaySets::Reset() {
    _setIndex = 0;
    PlayerPrefsManager::MainWndAniSetIndex.Set(_setIndex);
    LoadAniSet();
}

Asset<Sprite> DisplaySets::BgSprite() const {
    return _bgSprite.At(SetPaths(Current()).Picture);
}

Asset<Template> DisplaySets::BgTemplate() const {
    return _bgTemplate.At(SetPaths(Current()).Template);
}

Asset<Template> DisplaySets::SkeletonCg() const {
    return _skeletonCg.At(SetPaths(Current()).Hcg);
}

COMPONENT_FIELDS(MainWnd::GroundAniSet, _bg, _hcgTrans, _aniSetLastBtn, _aniSetNextBtn, _changePicTypeBtns)

void MainWnd::GroundAniSet::Init(std::shared_ptr<DisplaySets> sets, const Handle<HeroPicShowObj>& heroPicShowObj) {
    _sets = std::move(sets);
    _heroPicShowObj = heroPicShowObj;
    _aniSetLastBtn->Click.Add({this, [this] { AniSetNext(-1); }});
    _aniSetNextBtn->Click.Add({this, [this] { AniSetNext(1); }});
    for (const Handle<Button>& button : _changePicTypeBtns) button->Click.Add({this, &GroundAniSet::ChangePicTypeBtnClick});
}

void MainWnd::GroundAniSet::AniSetNext(int32_t add) {
    // Once stopped, the older switch can no longer call `UpdateObj` with its own side. The step
    // comes before the new start because `Load` reads the current set.
    _switching.Stop();
    _sets->Step(add);
    _switching = Start(LoadNextAndUnload(add));
}

void MainWnd::GroundAniSet::ResetObj() {
    _switching.Stop();
    _sets->Reset();
    _switching = Start(LoadNextAndUnload(0));
}

Routine MainWnd::GroundAniSet::LoadNextAndUnload(int32_t side) {
    const LoadingOverlay overlay;
    co_await _sets->Load();
    UpdateObj(side);
}

void MainWnd::GroundAniSet::UpdateObj(int32_t side) {
    const MainWndAniSetData& set = _sets->Current();
    // Comes first, because it sets what `IsExHeroAni` and `IsExR18PicType` return for the buttons
    // below.
    _heroPicShowObj->SetData(side, set);
    SetBg(set);
    SetHcg(set);
    _aniSetLastBtn->Show(_sets->Count() > 1);
    _aniSetNextBtn->Show(_sets->Count() > 1);
    for (const Handle<Button>& button : _changePicTypeBtns) button->Show(GameDefine::IsR18 && _heroPicShowObj->IsExHeroAni());
    SetShangePicTypeBtn();
}

void MainWnd::GroundAniSet::SetBg(const MainWndAniSetData& set) {
    Handle<SceneObject> ground = _bg->Object().Parent();
    ground->Show(set.AniSetType != MainAniSetType::Hcg);
    if (!ground->IsShown()) return;
    if (_bgObj) _bgObj->Destroy();
    _bg->sprite = _sets->BgSprite();
    _bg->Show(static_cast<bool>(_bg->sprite));
    if (_bg->sprite) {
        _bg->UseNativeSize();
        CoverScreen(_bg->Object());
    }
    Asset<Template> scenery = _sets->BgTemplate();
    _bgObj = scenery ? Duplicate(scenery->Root(), ground) : nullptr;
    if (_bgObj) CoverScreen(*_bgObj);
    Handle<SceneObject> heroPlace = _bgObj ? _bgObj->Child("PIC") : nullptr;
    _heroPicShowObj->BgSetToHeroPosZ(heroPlace ? heroPlace->Position().Z : -1);
}

void MainWnd::GroundAniSet::SetHcg(const MainWndAniSetData& set) {
    if (_cgSkeleton) _cgSkeleton->Object().Destroy();
    _hcgTrans->Show(set.AniSetType == MainAniSetType::Hcg);
    _cgSkeleton = Duplicate<RigView>(_sets->SkeletonCg(), _hcgTrans);
    if (!_cgSkeleton) return;
    const Array<Text> names = _cgSkeleton->Animations();
    const auto index = static_cast<size_t>(HeroVariant::Of(set).CgAction());
    // An action beyond the list plays the first animation: with 3 names, action 5 gives index 0.
    if (!names.IsEmpty()) _cgSkeleton->Play(names[index < names.Count() ? index : 0], true);
}

void MainWnd::GroundAniSet::SetHCGObjActive(bool active) {
    _hcgTrans->Show(active && _cgSkeleton);
}

void MainWnd::GroundAniSet::ChangePicTypeBtnClick() {
    _heroPicShowObj->SetExR18PicType(!_heroPicShowObj->IsExR18PicType());
    SetShangePicTypeBtn();
}

void MainWnd::GroundAniSet::SetShangePicTypeBtn() {
    for (const Handle<Button>& button : _changePicTypeBtns) {
        // The button shows the type that a press would bring, not the one in use.
        button->Object().Child("None")->Show(_heroPicShowObj->IsExR18PicType());
        button->Object().Child("R18")->Show(!_heroPicShowObj->IsExR18PicType());
    }
}

}  // namespace game
