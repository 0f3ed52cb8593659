#pragma once

#include "engine/assets/AssetKind.h"

#include <pugixml.hpp>

namespace engine {

/// A content file as XML. Its errors name the file, the line and the column. Never include it in a widely used header.
class XmlFile {
public:
    struct Place {
        const AssetFile* File = nullptr;
        ptrdiff_t Offset = 0;

        /// The message, after the file, line and column.
        Text Describe(const Text& message) const;
        [[noreturn]] void Fail(const Text& message) const { throw FormatError(Describe(message)); }
    };

    /// An empty document, to be put together from other files. `SetPlace` notes where its parts come from.
    XmlFile() = default;
    pugi::xml_node Document() { return _document; }
    void SetPlace(const void* part, const Place& place) { _places[part] = place; }
    Place PlaceOf(pugi::xml_node node, pugi::xml_attribute attribute = {}) const;

    /// Throws `FormatError` when the file is no XML.
    explicit XmlFile(const AssetFile& file);
    /// Also throws when the root element has another name.
    XmlFile(const AssetFile& file, const char* root);

    pugi::xml_node Root() const { return _document.document_element(); }
    [[noreturn]] void Fail(pugi::xml_node at, const Text& message) const;
    [[noreturn]] void Fail(pugi::xml_node node, pugi::xml_attribute at, const Text& message) const;

    /// Throws when the element has an attribute of another name.
    void AllowOnly(std::initializer_list<std::string_view> names, pugi::xml_node node) const;
    /// The attribute as a value of the type; `otherwise` when it is missing.
    template <class T>
    T Get(pugi::xml_node node, const char* name, T otherwise = {}) const {
        Read(node, name, TypeOf<T>(), &otherwise);
        return otherwise;
    }
    /// False when the attribute is missing.
    bool Read(pugi::xml_node node, const char* name, const TypeInfo& type, void* value) const;

private:
    const AssetFile* _file = nullptr;
    std::unordered_map<const void*, Place> _places;
    pugi::xml_document _document;
};

}  // namespace engine
