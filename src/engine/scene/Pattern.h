#pragma once

#include "engine/scene/SceneObject.h"

namespace engine {

/// Objects that are in no scene: what a template or a scene file holds, to be copied by `Duplicate`. None of their hooks run, and they
/// measure as if they lay in a canvas of 1280 × 720. They are gone with the pattern.
class Pattern {
public:
    Pattern();
    ~Pattern();
    Pattern(Pattern&&) noexcept;
    Pattern& operator=(Pattern&&) noexcept;

    /// The first object that was made without a parent.
    Handle<SceneObject> Root() const;
    Array<Handle<SceneObject>> Roots() const;
    SceneObject& Make(Text name, SceneObject* parent = nullptr);
    /// Adds a copy of another object.
    SceneObject& Put(const Handle<SceneObject>& source, SceneObject* parent = nullptr);

private:
    std::unique_ptr<SceneObject> _top;
};

}  // namespace engine
