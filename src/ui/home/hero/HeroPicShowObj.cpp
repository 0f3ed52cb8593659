/*
 * Places the heroes of a display set, slides them in and out, and answers touches with a line, a
 * heart and a motion. `Init` must come first: it makes the main picture and reads from the layout
 * the values that later calls overwrite. `SetData` then swaps the heroes and rebuilds the touch
 * areas, which depend on the main picture's place and on the chosen picture type. A click goes
 * through `TouchClickAdd`, which may wait for the server, to `PlayClickAni`. Lines, names and
 * touch areas go by `_heroBookXml`, the main hero's row, which is null if none was found.
 */
#include "ui/home/hero/HeroPicShowObj.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/ResultTexts.h"
#include "core/audio/AudioManager.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "engine/animation/StatePlayer.h"
#include "engine/platform/Screen.h"
#include "engine/render/Camera.h"
#include "engine/scene/Frame.h"
#include "engine/skeleton/RigView.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Canvas.h"
#include "protocol/Heroes.h"
#include "rules/heroes/HeroRows.h"
#include "state/managers/AccountExtensionManager.h"
#include "state/managers/HeroManager.h"
#include "ui/shared/heroes/HeroVoicePlayAni.h"
#include "ui/widgets/figures/HeroPicObj.h"

namespace game {

COMPONENT_FIELDS(MainWnd::HeroPicShowObj, _obj, _heroPosZ, _heroPicTrans, _heroPicTP, _breathe, _heroPicObjTemplate, _herpPicBtn,
                 _touchBaseArea, _touchTemp, _hartPar01, _hartPar02, _hartParTrans, _dialogVoiceObj, _dialogVoiceText, _dialogHeroNameText)

namespace {

const ResultTexts<M2C_HeroMainFavorability> kFavorability {Run(M2C_HeroMainFavorability::ResultType::Load_Db_Fail, 2101, 5)};

// The mask follows the player's own hero, and is off for one not owned. A skeleton is asked for
// only if the set wants it and the hero has the highest rank.
void ShowHero(HeroPicObj& picture, uint32_t heroId, MainAniSetType type) {
    const HeroManager& heroes = Service<HeroManager>();
    Ref<HeroData> owned = heroes.GetHero(heroId);
    picture.UseFaceMask = owned && owned->FaceMaskUse;
    picture.SetData(heroId, type == MainAniSetType::Skeleton && heroes.IsHeroMaxRank(heroId));
}

void Place(SceneObject& object, Vector3 position, float size) {
    object.SetPosition(position);
    object.SetScale({size, size, 1});
}

// Also the key in `_loadVoiceDatas`, so the load and the look-up at a touch both have to go
// through here.
Text SoundPath(const HeroTouchAniSetting& area) {
    return GameDefine::LoadDataPath(area.TouchSound + ".mp3");
}

// Moves the origin to the middle of the screen and scales by height alone. On a screen of 1920 by
// 1080, pixel (960, 1080) becomes (0, 540), and times `kCanvasHeight` / 1080 its Y is half of
// `kCanvasHeight`.
Vector3 InWorld(const SceneObject& onCanvas, Vector2 pixel) {
    const Vector2 place = (pixel - Screen::Size() / 2) * (kCanvasHeight / Screen::Size().Y);
    return Canvas::Around(onCanvas)->Object().ToWorld({place.X, place.Y, 0});
}

}  // namespace

void MainWnd::HeroPicShowObj::Init(Func<bool()> canPlayVoice) {
    _mainHeroPicObj = MakePicture();
    // Only the distance is kept, as `side` gives the sign: -1280.6 becomes 1280. It is read here
    // because `SlideIn` overwrites `from.X`.
    _picMoveAniX = std::abs(std::trunc(_heroPicTP->from.X));
    _basePosZ = _heroPosZ->Position().Z;
    _heroVoicePlayAni = std::make_shared<HeroVoicePlayAni>(this, std::move(canPlayVoice));
    _heroVoicePlayAni->SetHeroObj(_mainHeroPicObj);
    _heroVoicePlayAni->SetVoiceText(_dialogVoiceObj, {}, _dialogVoiceText);
    _herpPicBtn->Pointer(PointerKind::Click).Add({this, [this](const PointerEvent& touch) { TouchClickAdd({}, touch); }});
}

void MainWnd::HeroPicShowObj::OnDestroyed() {
    if (_heroVoicePlayAni) _heroVoicePlayAni->UnloadAssetBundle();
}

Handle<HeroPicObj> MainWnd::HeroPicShowObj::MakePicture() {
    constexpr int32_t kBehindButtons = -15;
    Handle<HeroPicObj> picture = Duplicate(_heroPicObjTemplate, _heroPicTrans);
    picture->Show();
    picture->SetSortingOrder(kBehindButtons);
    picture->SetSkeletonOffset(false);
    return picture;
}

void MainWnd::HeroPicShowObj::SetData(int32_t side, const MainWndAniSetData& set) {
    const bool hasHeroes = set.AniSetType != MainAniSetType::Hcg;
    // Otherwise the new hero would finish the line, under the name of the one before.
    const bool isOther = _heroBookXml && (_heroBookXml->Id != set.HeroId || !hasHeroes);
    if (isOther) _heroVoicePlayAni->Stop();
    _heroBookXml = Tables().HeroBook.Find(set.HeroId);
    _obj->Show(hasHeroes);
    _isExR18PicType = false;
    // Has to come before `PlaceHeroes`, since it copies the heroes as they stand. If the main
    // picture had no hero before, there is nothing to slide out.
    if (hasHeroes && side != 0 && _mainHeroPicObj->HeroBookXml()) SlideOut(side);
    if (isOther) _mainHeroPicObj->SetFacePic(GameDefine::HeroPicDefaultFace);  // whoever slides out keeps hers
    PlaceHeroes(set);
    SlideIn(hasHeroes && _heroBookXml ? side : 0);
    _isExHeroAni = hasHeroes && HomeVoices::HasOwnLines(set.HeroId, PicType());
    CreateTouchBtn(PicType());
}

void MainWnd::HeroPicShowObj::PlaceHeroes(const MainWndAniSetData& set) {
    constexpr float kRowDepth = 20;
    const bool hasHeroes = set.AniSetType != MainAniSetType::Hcg;
    // The main picture first gets the middle and size 1, which hold if no entry has number 1. It
    // shows the set's own hero, whatever that entry names.
    ShowHero(*_mainHeroPicObj, hasHeroes ? set.HeroId : 0, set.AniSetType);
    Place(_mainHeroPicObj->Object(), {}, 1);
    _mainHeroPicObj->SetCloseSkeletonAniPar(false);  // a set without a layout has no entry for it
    uint32_t used = 0;
    for (const Ref<MainWndAniSetHeroData>& entry : hasHeroes ? set.HeroSets : nullptr) {
        if (!entry) continue;
        const bool isMain = entry->SetNum == 1;
        if (!isMain && entry->HeroId == 0) continue;
        if (!isMain && used == _heroPicObjs.Count()) _heroPicObjs.Add(MakePicture());
        HeroPicObj& picture = isMain ? *_mainHeroPicObj : *_heroPicObjs[used];
        picture.SetCloseSkeletonAniPar(entry->CloseSkeletonPar);
        if (!isMain) {
            ++used;
            ShowHero(picture, entry->HeroId, entry->AniSetType);
        }
        // The depth follows the entry's number: number 3 gets (3 - 1) * 20 = 40.
        Place(picture.Object(), Vector3(float(entry->PosX), float(entry->PosY), float(entry->SetNum - 1) * kRowDepth), entry->Size);
    }
    // Pictures left over from a larger set are emptied and kept for later ones: with 3 made and 1
    // used, the last two get hero 0.
    for (; used < _heroPicObjs.Count(); ++used) _heroPicObjs[used]->SetData(0, false);
}

void MainWnd::HeroPicShowObj::SlideOut(int32_t side) {
    Handle<PositionTween> leaving = Duplicate(_heroPicTP, _heroPicTP->Object().Parent());
    // The copy has its models in the same order, so the index pairs each with the original whose
    // animation it goes on with.
    const auto models = _heroPicTP->Object().AllBelow<RigView>(), copies = leaving->Object().AllBelow<RigView>();
    for (uint32_t i = 0; i < copies.Count(); ++i) copies[i]->Play(models[i]->Current(), true);
    StartNow(leaving->Object());  // it takes the place of what it copies in this very frame
    leaving->StartHere();
    // Away from where the new heroes enter: with side 1 and a distance of 1280 the copy ends at
    // -1280, while `SlideIn` begins at 1280.
    leaving->to = {float(-side) * _picMoveAniX, leaving->from.Y, leaving->from.Z};
    leaving->Finished.Add([](Tween& tween) { tween.Object().Destroy(); });
    leaving->Restart();
}

void MainWnd::HeroPicShowObj::SlideIn(int32_t side) {
    _heroPicTP->to = {};
    if (side == 0) {
        // A slide still under way would go on moving the heroes, so it is stopped before they are
        // put in the middle.
        _heroPicTP->Stop();
        return _heroPicTP->SetValue({});
    }
    _heroPicTP->from.X = float(side) * _picMoveAniX;
    _heroPicTP->Restart();
}

void MainWnd::HeroPicShowObj::BgSetToHeroPosZ(float z) {
    const Vector3 place = _heroPosZ->Position();
    _heroPosZ->SetPosition({place.X, place.Y, z < 0 ? _basePosZ : z});
}

void MainWnd::HeroPicShowObj::SetExR18PicType(bool isChosen) {
    _isExR18PicType = isChosen;
    CreateTouchBtn(PicType());
    _mainHeroPicObj->PlaySPAniToWaitDo({}, isChosen ? HeroPicObj::fpNameR18 : HeroPicObj::fpName, true, {});
}

HeroTouchPicType MainWnd::HeroPicShowObj::PicType() const {
    return _mainHeroPicObj->UseSkeleton() ? HeroTouchPicType::Skeleton : HeroTouchPicType::None;
}

void MainWnd::HeroPicShowObj::CreateTouchBtn(HeroTouchPicType picType) {
    for (const Handle<SceneObject>& area : std::exchange(_heroTouchBtns, {})) area->Destroy();
    if (!_heroBookXml || !_obj->IsShown()) return;
    for (Row<HeroTouchAniSetting> row : Tables().HeroTouchAni.Find(_heroBookXml->Id)) {
        const std::optional<HomeVoices::Area> place = HomeVoices::AreaOf(row->TouchArea);
        if (row->PicType != picType || !place) continue;
        const HeroTouchBtn btn {row, HomeVoices::OfArea(*row, GameDefine::IsR18 && _isExR18PicType)};
        // A row with lines of its own but none for the chosen type gets no area, so `ByWeight` has
        // something to choose from at a touch.
        if (HomeVoices::HasOwnLines(*row) && btn.ExVoices.IsEmpty()) continue;
        SceneObject& area = *_heroTouchBtns.Emplace(Duplicate(_touchTemp, _touchTemp->Parent(), true));
        area.Show();
        area.SetPosition({place->Middle.X, place->Middle.Y, 0});
        area.SetSize(place->Size);
        area.Pointer(PointerKind::Click).Add({this, [this, btn](const PointerEvent& touch) { TouchClickAdd(btn, touch); }});
        if (!row->TouchSound.IsEmpty() && !_loadVoiceDatas.contains(SoundPath(*row))) Start(LoadSound(SoundPath(*row)));
    }
    const SceneObject& picture = _mainHeroPicObj->Object();
    // Takes over the main picture's place and size, so `PlaceHeroes` must have run.
    Place(*_touchBaseArea, picture.Position(), picture.Scale().X);
}

Routine MainWnd::HeroPicShowObj::LoadSound(Text path) {
    auto load = co_await AssetLoader::LoadAsync<AudioClip>(path);
    // The hold is stored beside the clip, and entries stay, so a sound is not loaded again when
    // its hero returns.
    _loadVoiceDatas[path] = {load.GetAsset(), load.Hold()};
}

void MainWnd::HeroPicShowObj::TouchClickAdd(const HeroTouchBtn& btn, const PointerEvent& touch) {
    const Vector3 touchPos = InWorld(Object(), touch.Position);
    Ref<HeroData> hero = _heroBookXml ? Service<HeroManager>().GetHero(_heroBookXml->Id) : nullptr;
    const bool canGrow = hero && hero->FavorabilityLevel < HeroManager::HeroMaxFavorabilityLevel();
    // There is nothing to gain, so no request is sent: the hero reacts at once, with the plain
    // heart.
    if (!canGrow || Service<AccountExtensionManager>().Main_Touch_Daily_Amount() <= 0) return PlayClickAni(/*spPar=*/false, btn, touchPos);
    auto react = [this, btn, touchPos, touched = _heroBookXml](Ref<M2C_HeroMainFavorability> reply) {
        kFavorability.ShowError(reply);
        // The set may have changed before the reply came; then the new hero must not react to a
        // touch meant for another.
        if (touched == _heroBookXml) PlayClickAni(reply->SpTouch, btn, touchPos);
    };
    Ask(New<C2M_HeroMainFavorability>({.HeroId = hero->UniqueId, .SpTouch = static_cast<bool>(btn.AniXml)}), {this, react});
}

void MainWnd::HeroPicShowObj::PlayClickAni(bool spPar, const HeroTouchBtn& btn, Vector3 touchPos) {
    constexpr double kHeartSeconds = 2;
    // A touch while a line is still loading is dropped whole, heart and motion included.
    if (!_heroBookXml || _heroVoicePlayAni->LoadingVoiceData()) return;
    SetHeroName(_heroBookXml->FullName);
    if (btn.AniXml && HomeVoices::HasOwnLines(*btn.AniXml)) {
        PlayVoice(HomeVoices::ByWeight(btn.ExVoices));
    } else {
        PlayVoice(HomeVoices::Chat(_heroBookXml->Id));
        _mainHeroPicObj->HeroPicClick();
    }

    Handle<SceneObject> heart = Duplicate(spPar ? _hartPar02 : _hartPar01, _hartParTrans);
    heart->SetWorldPosition(touchPos);
    heart->Show();
    heart->Destroy(kHeartSeconds);

    // Without a skeleton the picture answers with this motion, and no touch sound is played.
    if (!_mainHeroPicObj->UseSkeleton()) return _breathe->Fire("touch 0");
    if (!btn.AniXml) return;
    // A sound that has not arrived yet is left out, not waited for.
    if (auto sound = _loadVoiceDatas.find(SoundPath(*btn.AniXml)); sound != _loadVoiceDatas.end()) {
        HeroVoicePlayAni::AudioManager().PlaySound(sound->second.Clip);
    }
}

void MainWnd::HeroPicShowObj::PlayVoice(Row<VoiceSetting> voice) {
    _heroVoicePlayAni->PlayHeroVoice(voice, false, !HideMode || PlayerPrefsManager::MainWndDialogTextShow.Get());
}

void MainWnd::HeroPicShowObj::PlayBackToMainWndVoice(bool loginIn) {
    // Returns before the name changes, so the name keeps matching the line that is loading.
    if (_heroVoicePlayAni->LoadingVoiceData()) return;
    SetHeroName(_heroBookXml ? _heroBookXml->FullName : Text(""));
    if (_heroBookXml) PlayVoice(HomeVoices::Greeting(_heroBookXml->Id, loginIn));
}

void MainWnd::HeroPicShowObj::SetHeroName(const Text& heroName) {
    _dialogHeroNameText->text = heroName;
}

}  // namespace game
