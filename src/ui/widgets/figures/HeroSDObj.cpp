/*
 * Shows a small figure, with an optional shadow, effects and click area. The SetData overloads
 * read a row and pass its model name to SetSkeleton, which removes the old figure and requests the
 * new one; PlaceModel then scales it, starts its animation and fits the button. _sdName names the
 * wanted figure from the request on, so late callbacks can be told apart. Timed animations run
 * through one routine, _playAniToWait, and fall back to the waiting loop. Effects come after the
 * model because its bones place them.
 */
#include "ui/widgets/figures/HeroSDObj.h"

#include "core/GData.h"
#include "core/GameDefine.h"
#include "core/LogManager.h"
#include "core/Widgets.h"
#include "engine/log/Log.h"
#include "engine/skeleton/RigView.h"
#include "engine/template/Template.h"
#include "libs/utilities/Probability.h"
#include "rules/heroes/HeroRows.h"
#include "timeline/TimelineEnum.h"
#include "ui/widgets/figures/SkeletonAnimationControl.h"

namespace game {

COMPONENT_FIELDS(HeroSDObj, _shadow, _btn)

using enum TimelineEnum::ActionType;

void HeroSDObj::OnCreated() {
    if (Handle<SceneObject> parent = Object().Parent()) Object().SetLayerBelow(parent->Layer());
    _btn->Click.Add({this, &HeroSDObj::BtnClick});
}

void HeroSDObj::SetData(uint32_t heroBookId, const Look& look) {
    SetData(Tables().HeroBook.Find(heroBookId), look);
}

void HeroSDObj::SetData(Row<HeroBookSetting> xml, const Look& look) {
    if (!xml) return Clear();
    SetSkeleton(xml->SDPicId, xml->SDScale, look.Animation);
    SetShadow(look.Shadow, xml->ShadowScaleX, xml->ShadowScaleY);
}

void HeroSDObj::SetData(Row<MonsterSetting> xml, const Look& look) {
    if (!xml) return Clear();
    auto dress = [this, xml, look] {
        // SetSkeleton also runs this when a newer request has replaced the one for this monster;
        // its effects must not land on another figure.
        if (_sdName != Format("{0}", xml->PicId)) return;
        SetUIEffect(look.UIEffect, xml->UIEffectPath);
        SetShadow(look.Shadow, xml->ShadowScaleX, xml->ShadowScaleY);
    };
    SetSkeleton(xml->PicId, xml->SDScale, look.Animation, {this, dress});
}

void HeroSDObj::SetSkeleton(const Text& sdName, float baseScale, const Text& aniName, Action<> end) {
    // The name is set before the load ends, so a repeated call does not request again. The model
    // keeps its scale and just gets the animation.
    if (sdName == _sdName) {
        PlayOrWait(aniName);
        return end();
    }
    RemoveModel();
    _sdName = sdName;
    _baseSDScale = baseScale;
    auto place = [this, aniName](const Asset<Template>& skeleton) { PlaceModel(skeleton, aniName); };
    _loadSkeletons.Request(GameDefine::HeroSDPath(sdName), {this, place}, std::move(end));
}

void HeroSDObj::SetShadow(bool shown, float scaleX, float scaleY) {
    _shadow->Show(shown);
    if (shown) _shadow->Object().SetScale({scaleX, scaleY, 1});
}

void HeroSDObj::Clear() {
    _loadSkeletons.Drop();
    RemoveModel();
    // Forgets the name, or the next SetSkeleton for this figure would take it as still shown.
    _sdName = "";
}

void HeroSDObj::UnloadAssetBundle() {
    _loadSkeletons.Release();
    _loadUIEffects.Release();
}

void HeroSDObj::RemoveModel() {
    _playAniToWait.Stop();
    if (Handle<RigView> model = std::exchange(_skeletonModel, {})) model->Object().Destroy();
    ClearUIEffect();  // its effects were placed by its bones
    _btn->Hide();
}

void HeroSDObj::PlaceModel(const Asset<Template>& skeleton, const Text& aniName) {
    _skeletonModel = Duplicate<RigView>(skeleton, Object());
    if (!_skeletonModel) return;
    _skeletonModel->Object().SetLayer(Object().Layer());
    _skeletonModel->Object().SetScale({_baseSDScale, _baseSDScale, 1});
    _sorting.ApplyTo(*_skeletonModel);
    // Gives the model a pose at once, since PlayOnce starts the wanted animation only after its
    // first wait.
    PlayWait();
    PlayOrWait(aniName);
    SkeletonMaterialReplacement::EnableOn(*_skeletonModel);
    // The button is fitted just here, so a ClickAction set later has no click area until the next
    // model.
    if (ClickAction) FitClickArea();
    SkeletonLoadEndAction(_skeletonModel);
}

void HeroSDObj::FitClickArea() {
    // The bounds are unscaled, so size and middle are multiplied by the scale. Bounds at X -50, Y
    // 0, 100 wide and 200 high with scale 0.5 give a button of 50 by 100 at (0, 50).
    const Rect bounds = _skeletonModel->Bounds();
    _btn->Object().SetSize(Vector2(bounds.Width, bounds.Height) * _baseSDScale);
    _btn->Object().SetPosition(Vector3(bounds.X + bounds.Width / 2, bounds.Y + bounds.Height / 2, 0) * _baseSDScale);
    _btn->Show();
}

void HeroSDObj::SetSortingOrder(int32_t order) {
    _sorting.Order = order;
    if (_skeletonModel) _sorting.ApplyTo(*_skeletonModel);
}

void HeroSDObj::SetSortingOrderName(SortLayer layer) {
    _sorting.Layer = layer;
    if (_skeletonModel) _sorting.ApplyTo(*_skeletonModel);
}

Text HeroSDObj::GetPlayerAtk(bool attack) {
    if (!attack) return "";
    return AnimationName(Probability::GetRandomInt(1, 2) == 2 ? at2 : at1);
}

void HeroSDObj::PlayWait() {
    Loop(AnimationName(fp));
}

void HeroSDObj::PlayMove() {
    Loop(AnimationName(wk));
}

void HeroSDObj::Loop(const Text& aniName) {
    _playAniToWait.Stop();
    // An animation that already runs is left alone, so repeated PlayMove calls do not throw it
    // back to its start.
    if (_skeletonModel && _skeletonModel->Current() != aniName) _skeletonModel->Play(aniName, true);
}

void HeroSDObj::PlayOrWait(const Text& aniName) {
    if (aniName.IsEmpty()) return PlayWait();
    PlayAniToWait(0, aniName);
}

float HeroSDObj::PlayAniToWait(float delay, const Text& aniName) {
    _playAniToWait.Stop();
    // Measured before the delay and returned without it: with a delay of 0.5 and a length of 1.2
    // the caller gets 1.2, while the waiting animation is back after about 1.7 seconds.
    const float length = _skeletonModel ? _skeletonModel->Length(aniName) : 0;
    _playAniToWait = GData::StartRoutine(PlayOnce(delay, aniName, length));
    return length;
}

Routine HeroSDObj::PlayOnce(float delay, Text aniName, float length) {
    co_await Seconds {delay};
    if (!_skeletonModel) co_return;
    _skeletonModel->Play(aniName, true);
    co_await Seconds {length};
    PlayWait();
}

void HeroSDObj::SetUIEffect(bool shown, const Text& path) {
    if (!shown || path.IsEmpty()) return ClearUIEffect();
    if (path == _uiEffectPath && !_uiEffectObjs.IsEmpty()) return;
    ClearUIEffect();
    // Set after ClearUIEffect, which empties it.
    _uiEffectPath = path;
    _loadUIEffects.RequestAll(GameDefine::LoadDataPath(path), {this, &HeroSDObj::PlaceEffects});
}

void HeroSDObj::ClearUIEffect() {
    _loadUIEffects.Drop();
    _uiEffectPath = "";
    for (const auto& effect : std::exchange(_uiEffectObjs, {})) {
        if (effect) effect->Destroy();
    }
}

// Effects are made in the battle's units. Their names say where they belong: bottom, middle or top.
void HeroSDObj::PlaceEffects(const Array<Asset<Template>>& effects) {
    if (effects.IsEmpty()) return;
    // A figure scale of 0.5 gives its effects a scale of 50.
    constexpr float kPixelsPerUnit = 100;
    const Vector3 inFront {0, 0, -20};
    const Vector3 top = GetSkeletonBonePosition("Top"), center = GetSkeletonBonePosition("Center");
    for (const Asset<Template>& effect : effects) {
        Handle<SceneObject> copy = _uiEffectObjs.Emplace(Duplicate(effect->Root(), Object(), true));
        copy->SetLayerBelow(Object().Layer());
        copy->SetScale({_baseSDScale * kPixelsPerUnit, _baseSDScale * kPixelsPerUnit, 1});
        if (copy->Name() == "b") {
            copy->SetPosition(inFront);
        } else if (copy->Name() == "m") {
            // Bone positions are in the world, unlike the position of b, which is relative to the
            // figure's origin.
            copy->SetWorldPosition(center + inFront);
        } else if (copy->Name() == "t") {
            copy->SetWorldPosition(top + inFront);
        } else {
            copy->SetPosition({});
            LogManager::Log("Unknow Obj Name = " + copy->Name());
        }
    }
}

Handle<SceneObject> HeroSDObj::GetBone(const Text& boneName) const {
    return _skeletonModel ? _skeletonModel->Bone(boneName) : nullptr;
}

Vector3 HeroSDObj::GetSkeletonBonePosition(const Text& boneName) const {
    if (Handle<SceneObject> bone = GetBone(boneName)) return bone->WorldPosition();
    Log::Warning("GetBoneWorldPosition fail. boneName = " + boneName);
    return {};
}

}  // namespace game
