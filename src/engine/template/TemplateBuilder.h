#pragma once

#include "engine/template/FieldBinder.h"
#include "engine/template/FieldReader.h"
#include "engine/template/Template.h"

namespace engine {

/// Makes the objects of one template, as `Expansion` has written it out: first all objects with their components, then their fields, which
/// may refer to any of them.
class TemplateBuilder {
public:
    /// Finds another template. Its root may still lack its content. Empty when there is none.
    using FindTemplate = std::function<Asset<Template>(std::string_view path)>;

    /// `maySteer`: it may have components that steer the program.
    TemplateBuilder(const XmlFile& xml, Text path, Pattern& objects, FindTemplate find, bool maySteer)
        : _xml(xml), _path(std::move(path)), _objects(objects), _find(std::move(find)), _maySteer(maySteer) {}

    void Build();

private:
    struct Made {
        pugi::xml_node Node;
        SceneObject* Object;
        Component* Single;  // a component of `<with>`; else null
        std::vector<Component*> Components;
    };
    struct Named {
        SceneObject* Object;
        Component* Single;
        const AssetFile* File;  // where the name was written
    };

    const XmlFile& _xml;
    Text _path;
    Pattern& _objects;
    FindTemplate _find;
    bool _maySteer;
    std::vector<Made> _made;
    std::unordered_map<std::string_view, std::vector<Named>> _names;
    FieldBinder::Names _componentNames;
    std::set<const void*> _filled;

    void MakeObject(pugi::xml_node node, SceneObject* parent);
    void AddComponent(pugi::xml_node node, Made& made);

    void Fill(const Made& made);
    void SetUp(const Made& made);
    void Place(pugi::xml_node node, SceneObject& object, bool takesSize);
    void PlaceInLine(pugi::xml_node node, SceneObject& object);
    void BindByName(const Made& made);
    void ReadAnchors(pugi::xml_node node, Vector2& from, Vector2& to) const;
    void Bind(pugi::xml_node node, SceneObject& object);
    Field FindField(pugi::xml_node at, pugi::xml_attribute attribute, const Made& made, std::string_view name) const;
    Named Find(const XmlFile::Place& at, std::string_view path, const SceneObject& from) const;
    bool Point(const XmlFile::Place& at, const SceneObject& from, const HandleType& type, void* handle, std::string_view name) const;
};

}  // namespace engine
