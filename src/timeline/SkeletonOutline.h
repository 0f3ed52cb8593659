#pragma once

#include "core/Prelude.h"
#include "engine/scene/OptionalHandle.h"
#include "engine/skeleton/RigView.h"

namespace game {

/// One tinted copy of a model, in the pose that the model has.
class SkeletonOutlineRenderer final : public Drawable {
    COMPONENT(SkeletonOutlineRenderer)

public:
    /// Shows the copy, sorted like the model.
    void Initialize(const Handle<RigView>& model, const Asset<Material>& look);
    void Cleanup() { Object().Destroy(); }
    void Draw(Pen& pen) override;

private:
    Handle<RigView> _model;
};

/// Outlines the model on its object by a ring of tinted copies.
class SkeletonOutline final : public Component {
    COMPONENT(SkeletonOutline)

public:
    /// Holds the copies; without one they are roots of the scene.
    OptionalHandle<SceneObject> outlineParent;
    bool outlineEnabled = true;
    Color color = Color::Clear;
    /// In the model's units: x and y are the thickness, z is how far behind the model the copies lie.
    Vector3 offsetPos;
    /// The space between the copies along an edge, as a share of it.
    float drawDelta = 1;
    /// With a shader, `textureFade` says how much of the model's own colours gives way to `color`.
    Text ghostShader;
    float textureFade = 0;

protected:
    void OnShown() override { ShowCopies(true); }
    void OnLateFrame() override;
    void OnHidden() override { ShowCopies(false); }
    void OnDestroyed() override { KeepCopies(0); }

private:
    Array<Handle<SkeletonOutlineRenderer>> _pool;
    Asset<Material> _material;

    Array<Vector3> Places() const;
    void UpdateMaterial(const RigView& model);
    /// The copy with this number, made when it is needed for the first time.
    SkeletonOutlineRenderer& GetSor(uint32_t index);
    /// Places the copy in the model's space. Below `outlineParent` it then keeps its place in the world.
    void SetSor(SkeletonOutlineRenderer& copy, const Handle<RigView>& model, Vector3 position);
    void ShowCopies(bool shown);
    void KeepCopies(uint32_t count);
};

}  // namespace game
