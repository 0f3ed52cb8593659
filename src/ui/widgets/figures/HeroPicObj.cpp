/*
 * Shows one hero either as two still images, body and face, or as an animated model. SetData,
 * ChangeUseSkeleton and TryChangeFaceMask end in LoadPic, which clears the old picture and
 * requests an atlas or a model; PlaceStill or PlaceLoadedModel then finishes the work when the
 * asset arrives. SetDataForDrawCard takes similar steps with assets it is given. Sorting, mask,
 * alpha and offset are stored in fields as well as applied, so that a model loaded later gets them
 * too.
 */
#include "ui/widgets/figures/HeroPicObj.h"

#include "core/GData.h"
#include "core/Widgets.h"
#include "core/extensions/WordSprites.h"
#include "engine/render/Particles.h"
#include "engine/skeleton/RigView.h"
#include "engine/template/Template.h"
#include "engine/ui/Canvas.h"
#include "rules/heroes/HeroBookExtention.h"
#include "ui/widgets/figures/SkeletonAnimationControl.h"

namespace game {

COMPONENT_FIELDS(HeroPicObj, _pic_Y_Offset, _heroPicTrans, HeroSkeletonTrans, _heroBody, _heroFace, _heroBodyNoCanvas, _heroFaceNoCanvas,
                 _heroPicCanvas, UsePicCanvas)

void HeroPicObj::InitObj() {
    // Runs once, from OnCreated or from a load that comes before it.
    if (std::exchange(_isInitObj, true)) return;
    if (Handle<SceneObject> parent = Object().Parent()) Object().SetLayerBelow(parent->Layer());
    SetPic_Y_Offset(_pic_Y_Offset);
}

void HeroPicObj::SetData(uint32_t heroBookId, bool useSkeleton) {
    SetData(Tables().HeroBook.Find(heroBookId), useSkeleton);
}

void HeroPicObj::SetData(Row<HeroBookSetting> xml, bool useSkeleton) {
    if (xml && _heroBookXml && xml->Id == _heroBookXml->Id && _useSkeleton == useSkeleton) return;
    _heroBookXml = xml;
    ChangeUseSkeleton(useSkeleton);
}

void HeroPicObj::SetDataForDrawCard(Row<HeroBookSetting> xml, const Asset<Template>& skeleton, const Asset<SpriteAtlas>& atlas) {
    InitObj();
    Clear();
    _heroBookXml = xml;
    if (!xml) return;
    _useSkeleton = xml->HaveSkeleton;
    if (!_useSkeleton) return PlaceStill(atlas);
    if (PlaceModel(skeleton)) ApplyModelOptions();
}

void HeroPicObj::ChangeUseSkeleton(bool useSkeleton) {
    // Stores what is granted, not what was asked: true for a hero without a model becomes false,
    // and LoadPic takes the still path.
    _useSkeleton = useSkeleton && _heroBookXml && _heroBookXml->HaveSkeleton;
    LoadPic();
}

void HeroPicObj::TryChangeFaceMask() {
    UseFaceMask = !UseFaceMask;
    LoadPic();
}

// Also drops the requests and stops the routine that would play on the removed model. The row and
// the settings stay, so LoadPic can call this first and then build from them.
void HeroPicObj::Clear() {
    _loadSpriteAtlases.Drop();
    _loadSkeletons.Drop();
    _playSPAniToWaitDo.Stop();
    if (Handle<RigView> model = std::exchange(_heroSkeleton, {})) model->Object().Destroy();
    for (const auto& image : {_heroBody, _heroFace, _heroBodyNoCanvas, _heroFaceNoCanvas}) image->Enable(false);
    _hiddenEffects.Clear();
}

void HeroPicObj::UnloadAssetBundle() {
    _loadSpriteAtlases.Release();
    _loadSkeletons.Release();
}

Text HeroPicObj::AtlasPath() const {
    // Needs a row; both callers test it first. The path depends on UseFaceMask as it is now.
    return GameDefine::HeroPicPath(HeroBookExtention::GetHeroPic(_heroBookXml, UseFaceMask));
}

void HeroPicObj::LoadPic() {
    InitObj();
    Clear();
    if (!_heroBookXml) return;
    if (!_useSkeleton) return _loadSpriteAtlases.Request(AtlasPath(), {this, &HeroPicObj::PlaceStill});
    const Text name = HeroBookExtention::GetHeroSkeletonPic(_heroBookXml, UseFaceMask);
    _loadSkeletons.Request(GameDefine::HeroSkeletonPath(name), {this, &HeroPicObj::PlaceLoadedModel});
}

void HeroPicObj::PlaceStill(const Asset<SpriteAtlas>& atlas) {
    if (!atlas) return;
    const Handle<Image>& body = UsePicCanvas ? _heroBody : _heroBodyNoCanvas;
    const Handle<Image>& face = UsePicCanvas ? _heroFace : _heroFaceNoCanvas;
    body->Object().SetPosition({_heroBookXml->BodyX, _heroBookXml->BodyY, 0});
    face->Object().SetPosition({_heroBookXml->FaceX, _heroBookXml->FaceY, 0});
    SetSprite(body, atlas, GameDefine::HeroPicBody, {.NativeSize = true});
    SetSprite(face, atlas, _facePic, {.NativeSize = true});
}

bool HeroPicObj::PlaceModel(const Asset<Template>& skeleton) {
    _heroSkeleton = Duplicate<RigView>(skeleton, HeroSkeletonTrans);
    if (!_heroSkeleton) return false;
    _heroSkeleton->Object().SetLayerBelow(Object().Layer());
    _heroSkeleton->maskMode = _maskInteraction;
    for (const auto& particles : _heroSkeleton->Object().AllBelow<Particles>(true)) particles->maskMode = _maskInteraction;
    ApplySorting();
    _heroSkeleton->Play(fpName, true);
    return true;
}

void HeroPicObj::PlaceLoadedModel(const Asset<Template>& skeleton) {
    if (!PlaceModel(skeleton)) return;
    _heroSkeleton->Alpha = _skeletonAlpha;
    if (_skeletonAlpha <= 0) _hiddenEffects = Effects();
    ApplyModelOptions();
}

void HeroPicObj::ApplyModelOptions() {
    if (_skeletonOffset) SetSkeletonOffset(true);
    SetSkeletonAniPar();
}

void HeroPicObj::ChangeFace(const Text& aniName, const Text& facePic) {
    // Tested first because this name also ends in _R18. It loops with no way back, while another
    // name plays once and then returns to fp_R18 if it ends in _R18, else to fp.
    if (aniName == ExNameR18) {
        PlaySPAniToWaitDo({}, aniName, true, "");
    } else if (!aniName.IsEmpty()) {
        PlaySPAniToWaitDo({}, aniName, false, aniName.EndsWith(ExAniR18Add) ? fpNameR18 : fpName);
    }
    if (facePic.IsEmpty()) return;
    // Kept even when no atlas is loaded, so that PlaceStill uses this face with the next picture.
    _facePic = facePic;
    Asset<SpriteAtlas> atlas = _heroBookXml ? _loadSpriteAtlases.Kept(AtlasPath()) : nullptr;
    if (!atlas) return;
    // An enabled body shows which pair is in use, whatever UsePicCanvas says by now.
    if (_heroBody->IsEnabled()) SetSprite(_heroFace, atlas, facePic, {.NativeSize = true});
    if (_heroBodyNoCanvas->IsEnabled()) SetSprite(_heroFaceNoCanvas, atlas, facePic, {.NativeSize = true});
}

void HeroPicObj::SetFacePic(const Text& facePic) {
    if (facePic != _facePic) ChangeFace("", facePic);
}

void HeroPicObj::HeroPicClick() {
    if (_heroSkeleton) PlaySPAniToWaitDo(_heroSkeleton->Object().Child(spAniObgName.View()), spName, false, fpName);
}

void HeroPicObj::PlaySPAniToWaitDo(const Handle<SceneObject>& effect, const Text& targetAni, bool loop, const Text& backAni) {
    // No model, or a length of 0, leaves the current animation and its pending return alone.
    const float seconds = _heroSkeleton ? _heroSkeleton->Length(targetAni) : 0;
    if (seconds <= 0) return;
    // An older return left running would break into the new animation with its own backAni.
    _playSPAniToWaitDo.Stop();
    RestartEffect(effect);
    _heroSkeleton->Play(targetAni, loop);
    if (!backAni.Trim().IsEmpty()) _playSPAniToWaitDo = GData::StartRoutine(ReturnAfter(seconds, backAni));
}

// Takes backAni by value because the routine outlives the caller's text. The model is tested again
// after the wait, as it may be gone by then.
Routine HeroPicObj::ReturnAfter(float seconds, Text backAni) {
    co_await Seconds {seconds};
    if (_heroSkeleton) _heroSkeleton->Play(backAni, true);
}

void HeroPicObj::SetPic_Y_Offset(float offset) {
    _pic_Y_Offset = offset;
    for (const auto& place : _heroPicTrans) place->SetPosition({0, offset, 0});
}

void HeroPicObj::SetSortingOrder(int32_t order) {
    _sorting.Order = _heroPicCanvas->sortOrder = order;
    ApplySorting();
}

void HeroPicObj::SetSortingOrderName(SortLayer layer) {
    _sorting.Layer = _heroPicCanvas->sortLayer = layer;
    ApplySorting();
}

void HeroPicObj::ApplySorting() {
    if (!_heroSkeleton) return;
    _sorting.ApplyTo(*_heroSkeleton);
    // Particles have a sorting of their own, so they are set along with the model.
    for (const auto& particles : _heroSkeleton->Object().AllBelow<Particles>(true)) _sorting.ApplyTo(*particles);
}

void HeroPicObj::SetMaskInteraction(MaskMode mode) {
    _maskInteraction = mode;
    if (_heroSkeleton) _heroSkeleton->maskMode = mode;
}

void HeroPicObj::SetSkeletonOffset(bool offset) {
    _skeletonOffset = offset;
    const bool isPlaced = offset && _heroBookXml;
    // With a SkeletonY of -40 and a _pic_Y_Offset of 15 the model stands at y = -25. The still
    // images get the offset through _heroPicTrans instead.
    HeroSkeletonTrans->SetPosition(isPlaced ? Vector3(_heroBookXml->SkeletonX, _heroBookXml->SkeletonY + _pic_Y_Offset, 0) : Vector3());
}

void HeroPicObj::SetSkeletonAlpha(float alpha) {
    _skeletonAlpha = alpha;
    if (!_heroSkeleton) return;
    _heroSkeleton->Alpha = alpha;
    if (alpha <= 0) return;
    for (const auto& effect : std::exchange(_hiddenEffects, {})) {
        if (effect) effect->Show();
    }
}

void HeroPicObj::SetCloseSkeletonAniPar(bool close) {
    if (close == _closeSkeletonAniPar) return;
    _closeSkeletonAniPar = close;
    SetSkeletonAniPar();
}

Array<Handle<SceneObject>> HeroPicObj::Effects() const {
    if (!_heroSkeleton) return Empty;
    Array<Handle<SceneObject>> effects = _heroSkeleton->Object().Children();
    // The tap effect is left out, since HeroPicClick starts it and the other settings must not
    // show or hide it.
    effects.RemoveIf([](const Handle<SceneObject>& child) { return child->Name() == spAniObgName; });
    return effects;
}

void HeroPicObj::SetSkeletonAniPar() {
    for (const auto& effect : Effects()) effect->Show(!_closeSkeletonAniPar);
}

}  // namespace game
