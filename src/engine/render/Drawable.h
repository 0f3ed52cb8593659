#pragma once

#include "engine/render/Material.h"
#include "engine/render/Pen.h"
#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

namespace engine {

class Camera;

/// Groups of drawing orders, the later ones on top.
enum class SortLayer : uint8_t { Default, MainBarBefore, Alert };
ENUM(SortLayer)

/// Where a drawable shows: anywhere, only inside the `SpriteMask`s that reach it, or only outside of them.
enum class MaskMode : uint8_t { None, Inside, Outside };
ENUM(MaskMode)

/// The base of everything that draws: a widget, a sprite, a model. To write one, override `Draw`; it is called for every frame that
/// shows it, so there is nothing to tell when a field has changed.
class Drawable : public Component {
    COMPONENT(Drawable)

public:
    Color color;
    Asset<engine::Material> material;
    /// Takes the presses that fall on it.
    bool hit = false;
    MaskMode maskMode = MaskMode::None;

    /// Its own one, else that of the canvas or group around it. Within one order, what is nearer to the camera lies on top, and at the same
    /// depth the later object of the tree. On a canvas, depth counts only for what has an order of its own.
    engine::SortLayer SortLayer() const;
    void SetSortLayer(engine::SortLayer layer) { _sortLayer = layer; }
    int SortOrder() const;
    void SetSortOrder(int order) { _sortOrder = order; }

    /// A copy of its material for this drawable alone, made on first use.
    Asset<engine::Material> OwnMaterial();

    /// Draws itself in its object's space. The pen applies the material; `color` is for the drawable to apply.
    virtual void Draw(Pen& pen) = 0;
    /// Whether it covers a point of the object's space. By default it covers the object's rectangle.
    virtual bool Covers(Vector2 point) const;

private:
    friend class DrawWalk;
    std::optional<engine::SortLayer> _sortLayer;
    std::optional<int32_t> _sortOrder;
    Asset<engine::Material> _own;
};

/// How the objects at one place of the tree are drawn. A `DrawScope` changes it for its own object and all below.
struct DrawState {
    PixelMap Map;     // from the space of the object to the screen
    PixelRect Clip;   // nothing outside of it is drawn or pressed
    PixelRect Sides;  // the whole of the innermost area that clips; empty without one
    float Alpha = 1;

    SortLayer Layer = SortLayer::Default;
    int32_t Order = 0;
    bool IsGroup = false;      // in a `SortGroup`: all keep to its layer and order, and sort among themselves
    bool HasOwnOrder = false;  // a scope on this very object sets the order, so its tree is drawn at its depth

    bool IsCanvas = false;
    Camera* SeenBy = nullptr;  // on a canvas: the only camera that sees it; null: it lies over everything

    /// Cuts away what lies outside a rectangle of the object's space.
    void ClipTo(const Rect& area);
};

/// The base of components that change how their whole tree is drawn: canvases, clip areas, alpha groups.
class DrawScope : public Component {
    COMPONENT(DrawScope)

public:
    /// Changes the state for its object and all below, while it is enabled.
    virtual void Change(DrawState& state) const = 0;
};

/// Draws its whole tree as one thing: its drawables sort among themselves only. A group inside another one changes nothing.
class SortGroup final : public DrawScope {
    COMPONENT(SortGroup)

public:
    SortLayer sortLayer = SortLayer::Default;
    int32_t sortOrder = 0;

    void Change(DrawState& state) const override;
};

}  // namespace engine
