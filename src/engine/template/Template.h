#pragma once

#include "engine/assets/AssetKind.h"
#include "engine/scene/World.h"

namespace engine {

/// A template file: objects with their components, to be copied into the world.
///
///     if (auto wnd = Duplicate<AlertMessage>(load.GetAsset(), GData::AlertCanvas)) wnd->SetData(message);
///
/// How the files are written: docs/templates.md.
class Template : public AssetObject {
public:
    static const AssetKind Kind;

    ~Template() override;

    Handle<SceneObject> Root() const { return _objects ? _objects->Root() : nullptr; }
    const std::shared_ptr<const Pattern>& Objects() const { return _objects; }

    /// Makes a template from a text that is no file. The theme and the kit apply if `path` begins with "Assets/". Throws `FormatError`.
    static Asset<Template> Parse(std::string_view text, Text path = "Template");

protected:
    struct Source;
    friend class TemplateBuilder;

    std::shared_ptr<const Pattern> _objects;
    std::unique_ptr<Source> _source;  // until `CloseGroup`

    /// Keeps alive what copies refer to, in this template and in others. Templates that name each other share one, so they end together.
    using Group = std::vector<std::shared_ptr<const void>>;
    std::shared_ptr<const Group> _group;

    template <class T>
    static AnyAsset Decode(const AssetFile& file);
    static void Finish(AssetObject& asset);
    void Build();
    void CloseGroup();
};

/// A template file with several roots; `World::LoadScene` finds it by its name.
class Scene final : public Template {
public:
    static const AssetKind Kind;
};

template <class T>
Handle<T> Duplicate(const Asset<Template>& source, const Handle<SceneObject>& parent = {}, bool keepName = false) {
    return source ? Duplicate<T>(source->Root(), parent, keepName) : nullptr;
}

}  // namespace engine
