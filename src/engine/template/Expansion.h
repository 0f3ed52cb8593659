#pragma once

#include "engine/assets/XmlFile.h"

namespace engine {

/// An element with the name of a file in one of these stands for that file. The kit is built in; widgets come with the archives.
inline constexpr std::string_view kKitFolder = "Assets/Resources/GUI/Kit/", kWidgetFolder = "Assets/Bundles/GUI/Widgets/";
/// The folder of the files that come with the program.
inline constexpr std::string_view kOwnFolder = "Assets/Resources/";

/// True for an element that stands for an object of a template. All others begin with a small letter, like the roots of tables.
inline bool IsObjectElement(pugi::xml_node node) {
    const char first = node.name()[0];
    return node.type() == pugi::node_element && !(first >= 'a' && first <= 'z');
}

/// A template file with the theme, the pieces of the kit and its includes written out, so that only objects and plain values are left.
/// Errors still name the place where something was written. See docs/templates.md. Never include it in a header.
class Expansion {
public:
    /// Throws `FormatError`. For the main thread. `isOwn`: the file comes with the program. It then takes nothing from the archives, which
    /// could else steer the program through it.
    Expansion(const XmlFile& source, const Text& path, bool isOwn);

    const XmlFile& Xml() const { return _xml; }

    /// Whether the theme and the kit apply: to the game's own files, not to a text that a test makes up.
    static bool IsThemed(const Text& path) { return path.StartsWith("Assets/"); }

private:
    class Writer;

    std::vector<AnyAsset> _sources;  // the places of errors point into them
    XmlFile _xml;
};

}  // namespace engine
