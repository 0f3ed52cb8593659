#include "ui/widgets/effects/MaterialControllers.h"

#include "engine/render/Drawable.h"

namespace game {

COMPONENT_FIELDS(MaterialsInstance)
COMPONENT_FIELDS(MaterialsInstanceColor, color)
COMPONENT_FIELDS(DissolveController, transparencyLevel)
COMPONENT_FIELDS(WindController, materials, windSpeed)
COMPONENT_FIELDS(WindControllerMaterialsInstance, windSpeed)

static constexpr std::string_view kTransparency = "_TransparencyLevel", kWindSpeed = "_WindSpeed";

Routine MaterialsInstance::OnStart() {
    if (Handle<Drawable> drawable = Object().Get<Drawable>()) material = drawable->OwnMaterial();
    return {};
}

void MaterialsInstanceColor::OnFrame() {
    if (material) material->SetColor("_Color", color);
}

void DissolveController::OnCreated() {
    Object().Pointer(PointerKind::Enter).Add({this, [this](const PointerEvent&) { transparencyLevel = 1; }});
    Object().Pointer(PointerKind::Exit).Add({this, [this](const PointerEvent&) { transparencyLevel = 0; }});
}

void DissolveController::OnFrame() {
    if (!material) return;
    const float step = std::clamp(static_cast<float>(Clock::FrameSeconds()), 0.0f, 1.0f);
    material->SetFloat(kTransparency, std::lerp(material->GetFloat(kTransparency), transparencyLevel, step));
}

void WindController::OnFrame() {
    for (const Asset<Material>& material : materials) {
        if (material) material->SetFloat(kWindSpeed, windSpeed);
    }
}

void WindControllerMaterialsInstance::OnFrame() {
    if (material) material->SetFloat(kWindSpeed, windSpeed);
}

}  // namespace game
