#include "engine/scene/Duplicate.h"

#include "engine/scene/Lifecycle.h"

namespace engine {

/// Makes the copies first and fills them afterwards, when every reference inside the tree has its counterpart.
class Copier {
public:
    SceneObject& CopyInto(SceneObject& parent, SceneObject& from) { return parent.Attach(CopyTree(from)); }

    std::unique_ptr<SceneObject> CopyTree(SceneObject& from) {
        std::unique_ptr<SceneObject> copy(new SceneObject);
        SceneObject& to = *copy;
        to._name = from._name;
        _copies.emplace(&from, &to);
        to._tag = from._tag;
        to._layer = from._layer;
        to._shown = from._shown;
        to._rotation = from._rotation;
        to._scale = from._scale;
        to._anchorPosition = from._anchorPosition;
        to._anchorFrom = from._anchorFrom;
        to._anchorTo = from._anchorTo;
        to._pivot = from._pivot;
        to._sizeOverAnchors = from._sizeOverAnchors;
        for (auto& component : from._components) {
            Component& copy = to.Put(component->Info().Make());
            _copies.emplace(component.get(), &copy);
            _components.emplace_back(component.get(), &copy);
        }
        for (auto& child : from._children) to.Attach(CopyTree(*child));
        return copy;
    }

    void Fill() {
        for (auto [from, to] : _components) {
            to->Enable(from->IsEnabled());
            for (const ComponentInfo* info = &from->Info(); info; info = info->Base) {
                char* source = static_cast<char*>(info->Cast(*from));
                char* target = static_cast<char*>(info->Cast(*to));
                for (const FieldInfo& field : info->Fields) {
                    const TypeInfo& type = field.Type();
                    if (!type.Ops || !type.Ops->Assign) continue;
                    type.Ops->Assign(target + field.Offset, source + field.Offset);
                    Redirect(type, target + field.Offset);
                }
            }
        }
        for (auto [from, to] : _copies) {
            auto* object = dynamic_cast<SceneObject*>(to);
            if (!object) continue;
            for (SceneObject::Binding binding : static_cast<const SceneObject*>(from)->Bindings()) {
                if (!binding.Target) continue;
                binding.Target = CopyOf(binding.Target.Get());
                object->Bind(std::move(binding));
            }
        }
    }

    /// The copy of the node; the node itself if it was not copied.
    Node* CopyOf(Node* node) const {
        auto found = _copies.find(node);
        return found == _copies.end() ? node : found->second;
    }

private:
    std::unordered_map<const Node*, Node*> _copies;
    std::vector<std::pair<Component*, Component*>> _components;

    /// Points handles into the source, at any depth of the value, to their copies.
    void Redirect(const TypeInfo& type, void* value) {
        if (type.Kind == TypeKind::Array || type.Kind == TypeKind::Optional) {
            const TypeInfo& element = type.Element();
            if (element.Kind < TypeKind::Array) return;
            Items items = type.Ops->View(value);
            for (uint32_t i = 0; i < items.Count; ++i) Redirect(element, static_cast<char*>(items.First) + i * size_t {element.Size});
        } else if (type.Kind == TypeKind::Record) {
            for (const TypeInfo* record = &type; record; record = record->Base ? &record->Base() : nullptr) {
                for (const FieldInfo& field : record->Fields) Redirect(field.Type(), static_cast<char*>(value) + field.Offset);
            }
        } else if (const CustomType* custom = CustomType::Of(type); custom && custom->Is == CustomType::Handle) {
            auto* handle = static_cast<const HandleType*>(custom);
            if (Node* target = handle->Target(value)) handle->Point(value, CopyOf(target));
        }
    }
};

namespace Detail {

Node* Copy(SceneObject& source, Node& node, const Handle<SceneObject>& parent, const CopyOptions& options) {
    if (parent.IsGone()) return nullptr;
    Copier copier;
    SceneObject& copy = copier.CopyInto(parent ? *parent : Lifecycle::Get().Top, source);
    if (!options.KeepName) copy.SetName(source.Name() + " (copy)");
    if (options.Position) copy.SetPosition(*options.Position);
    if (options.Rotation) copy.SetRotation(*options.Rotation);
    copier.Fill();
    Handle<Node> result = copier.CopyOf(&node);
    Lifecycle::Get().Refresh(copy);
    return result.Get();
}

void CopyRoots(const Pattern& scene) {
    Lifecycle& world = Lifecycle::Get();
    Copier copier;
    std::vector<SceneObject*> copies;
    for (const Handle<SceneObject>& root : scene.Roots()) copies.push_back(&copier.CopyInto(world.Top, *root));
    copier.Fill();
    world.Refresh(copies);
}

}  // namespace Detail
}  // namespace engine
