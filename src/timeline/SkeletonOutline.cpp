#include "timeline/SkeletonOutline.h"

#include "core/extensions/EngineExtension.h"
#include "engine/scene/World.h"

namespace game {

COMPONENT_FIELDS(SkeletonOutlineRenderer)
COMPONENT_FIELDS(SkeletonOutline, outlineParent, outlineEnabled, color, offsetPos, drawDelta, ghostShader, textureFade)

void SkeletonOutlineRenderer::Initialize(const Handle<RigView>& model, const Asset<Material>& look) {
    _model = model;
    material = look;
    SetSortLayer(model->SortLayer());
    SetSortOrder(model->SortOrder());
    Show();
}

void SkeletonOutlineRenderer::Draw(Pen& pen) {
    if (_model) _model->DrawTinted(pen, color);
}

void SkeletonOutline::OnLateFrame() {
    Handle<RigView> model = Object().Get<RigView>();
    if (!outlineEnabled || !model) return KeepCopies(0);
    drawDelta = std::clamp(drawDelta, 0.0f, 1.0f);
    UpdateMaterial(*model);
    Array<Vector3> places = Places();
    KeepCopies(places.Count());
    for (uint32_t i = 0; i < places.Count(); ++i) SetSor(GetSor(i), model, places[i]);
}

Array<Vector3> SkeletonOutline::Places() const {
    float x = std::abs(offsetPos.X), y = std::abs(offsetPos.Y), z = offsetPos.Z;
    if (x == 0 && y == 0) return {{0, 0, z}};
    Array<Vector3> places {{-x, y, z}, {x, y, z}, {x, -y, z}, {-x, -y, z}};
    const float stepX = std::max(2 * x * drawDelta, 1.0f), stepY = std::max(2 * y * drawDelta, 1.0f);
    for (float at = stepX - x; at < x; at += stepX) {
        places.Add({at, y, z});
        if (y != 0) places.Add({at, -y, z});
    }
    for (float at = stepY - y; at < y; at += stepY) {
        places.Add({x, at, z});
        if (x != 0) places.Add({-x, at, z});
    }
    return places;
}

void SkeletonOutline::UpdateMaterial(const RigView& model) {
    if (ghostShader.IsEmpty()) {
        _material = model.material;
        return;
    }
    if (!_material || _material->ShaderName() != ghostShader) _material = Material::Make(ghostShader);
    _material->SetColor("_Color", color.WithAlpha(textureFade));
    _material->SetFloat("_TextureFade", textureFade);
}

SkeletonOutlineRenderer& SkeletonOutline::GetSor(uint32_t index) {
    if (index >= _pool.Count()) _pool.Resize(index + 1);
    if (!_pool[index]) _pool[index] = World::Make(Object().Name() + " Outline")->Add<SkeletonOutlineRenderer>();
    return *_pool[index];
}

void SkeletonOutline::SetSor(SkeletonOutlineRenderer& copy, const Handle<RigView>& model, Vector3 position) {
    SceneObject& object = copy.Object();
    object.SetParent(Object());
    object.SetLayerBelow(Object().Layer());
    copy.Initialize(model, _material);
    copy.color = color;
    object.SetPosition(position);
    object.SetRotation({});
    object.SetScale(Vector3::One);
    object.SetParent(outlineParent, Keep::World);
}

void SkeletonOutline::ShowCopies(bool shown) {
    for (const auto& copy : _pool) SetActive(copy, shown);
}

void SkeletonOutline::KeepCopies(uint32_t count) {
    for (; _pool.Count() > count; _pool.RemoveAt(_pool.Count() - 1)) {
        if (_pool.Last()) _pool.Last()->Cleanup();
    }
}

}  // namespace game
