/*
 * Hands hero and form to the inner picture and lays place, size and opacity over it. The opacity
 * is kept as the picture's skeleton alpha, from which PicAlpha reads it back.
 */
#include "ui/home/display/HeroPicObjForMainAni.h"

#include "engine/skeleton/RigView.h"
#include "engine/ui/AlphaGroup.h"

namespace game {

COMPONENT_FIELDS(HeroPicObjForMainAni, _moveBase, _alphaGroup, _heroPicObj)

void HeroPicObjForMainAni::SetData(uint32_t heroBookId, bool animated) {
    _heroPicObj->SetData(heroBookId, animated);
    // The new form may need the group's alpha set differently, so the current opacity is applied
    // again.
    SetPicAlpha(PicAlpha());
}

void HeroPicObjForMainAni::SetMovePosAndSize(Vector2 position, float size) {
    _moveBase->SetPosition({position.X, position.Y, 0});
    _moveBase->SetScale({size, size, 1});
}

void HeroPicObjForMainAni::SetPicAlpha(float alpha) {
    _heroPicObj->SetSkeletonAlpha(alpha);
    _alphaGroup->alpha = _heroPicObj->UseSkeleton() ? 1 : alpha;  // a model would be dimmed twice
}

void HeroPicObjForMainAni::ChangeFace(const Text& aniName, const Text& facePic) {
    // The animation is played here with the model's present loop setting, and the inner call gets
    // only the face.
    if (const Handle<RigView>& model = _heroPicObj->HeroSkeleton(); model && !aniName.IsEmpty()) model->Play(aniName, model->loop);
    _heroPicObj->ChangeFace("", facePic);
}

}  // namespace game
