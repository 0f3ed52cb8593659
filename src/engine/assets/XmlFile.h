#pragma once

#include "engine/assets/AssetKind.h"

#include <pugixml.hpp>

namespace engine {

/// A content file as XML. Its errors name the file, the line and the column. Include it in source files alone.
class XmlFile {
public:
    /// Throws `FormatError` when the file is no XML.
    explicit XmlFile(const AssetFile& file);
    /// The same when its root element is another one.
    XmlFile(const AssetFile& file, const char* root);

    pugi::xml_node Root() const { return _document.document_element(); }
    [[noreturn]] void Fail(pugi::xml_node at, const Text& message) const;
    [[noreturn]] void Fail(pugi::xml_node node, pugi::xml_attribute at, const Text& message) const;

    /// The attribute as a value of the type; `otherwise` when it is missing.
    template <class T>
    T Get(pugi::xml_node node, const char* name, T otherwise = {}) const {
        Read(node, name, TypeOf<T>(), &otherwise);
        return otherwise;
    }
    /// False when the attribute is missing.
    bool Read(pugi::xml_node node, const char* name, const TypeInfo& type, void* value) const;

private:
    const AssetFile& _file;
    pugi::xml_document _document;
};

}  // namespace engine
