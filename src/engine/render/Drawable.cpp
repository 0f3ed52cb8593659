#include "engine/render/Drawable.h"

namespace engine {

ENUM_NAMES("SortLayer", SortLayer, Default, MainBarBefore, Alert)
ENUM_NAMES("MaskMode", MaskMode, None, Inside, Outside)

COMPONENT_FIELDS(Drawable, color, material, hit, maskMode, As("sortLayer", _sortLayer), As("sortOrder", _sortOrder))
COMPONENT_FIELDS(DrawScope)
COMPONENT_FIELDS(SortGroup, sortLayer, sortOrder)

namespace {

/// What the canvases and groups around an object say.
DrawState Around(const SceneObject& object) {
    DrawState state;
    if (Handle<SceneObject> parent = object.Parent()) state = Around(*parent);
    for (auto& component : object.RawComponents()) {
        auto* scope = dynamic_cast<DrawScope*>(component.get());
        if (scope && scope->IsEnabled()) scope->Change(state);
    }
    return state;
}

}  // namespace

SortLayer Drawable::SortLayer() const {
    return _sortLayer ? *_sortLayer : Around(Object()).Layer;
}

int Drawable::SortOrder() const {
    return _sortOrder ? *_sortOrder : Around(Object()).Order;
}

Asset<Material> Drawable::OwnMaterial() {
    if (!_own || material != _own) material = _own = material ? material->Copy() : Material::Make({});
    return _own;
}

bool Drawable::Covers(Vector2 point) const {
    return Object().Bounds().Contains(point);
}

void DrawState::ClipTo(const Rect& area) {
    Sides = Map.Around(area);
    Clip = Clip.Within(Sides);
}

void SortGroup::Change(DrawState& state) const {
    if (state.IsGroup) return;
    state.Layer = sortLayer;
    state.Order = sortOrder;
    state.IsGroup = state.HasOwnOrder = true;
}

}  // namespace engine
