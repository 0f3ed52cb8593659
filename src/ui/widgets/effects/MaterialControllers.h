#pragma once

#include "core/Prelude.h"
#include "engine/render/Material.h"
#include "engine/scene/Component.h"

// For layouts and scenes: components that drive values of materials.
namespace game {

/// Gives the drawable on its object a material of its own, so that changes reach no other.
class MaterialsInstance : public Component {
    COMPONENT(MaterialsInstance)

protected:
    /// Empty without a drawable.
    Asset<Material> material;

    Routine OnStart() override;
};

/// Keeps the main colour of its object's own material at `color`.
class MaterialsInstanceColor final : public MaterialsInstance {
    COMPONENT(MaterialsInstanceColor)

public:
    Color color;

protected:
    void OnFrame() override;
};

/// Dissolves its object while the pointer is over it.
class DissolveController final : public MaterialsInstance {
    COMPONENT(DissolveController)

public:
    /// The value that "_TransparencyLevel" moves to.
    float transparencyLevel = 0;

protected:
    void OnCreated() override;
    void OnFrame() override;
};

/// Keeps "_WindSpeed" of shared materials at `windSpeed`.
class WindController final : public Component {
    COMPONENT(WindController)

public:
    Array<Asset<Material>> materials;
    float windSpeed = 0;

protected:
    void OnFrame() override;
};

/// Keeps "_WindSpeed" of its object's own material at `windSpeed`.
class WindControllerMaterialsInstance final : public MaterialsInstance {
    COMPONENT(WindControllerMaterialsInstance)

public:
    float windSpeed = 0;

protected:
    void OnFrame() override;
};

}  // namespace game
