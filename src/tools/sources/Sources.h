#pragma once

#include "tools/sources/MadeFiles.h"

#include <mutex>
#include <pugixml.hpp>

namespace game {

/// The values of names in braces, like `{hair}`. A colour also has `{hair.light}`, `{hair.pale}`, `{hair.dark}` and `{hair.deep}`. The
/// elements that hold the values must outlive them.
class Values {
public:
    /// These values and the attributes of the element, which replace those of the same name.
    Values With(pugi::xml_node element) const;
    /// These values and, for names that have none yet, the attributes of the element.
    Values WithDefaults(pugi::xml_node element) const;
    /// Replaces the names in braces by their values. Throws `FormatError` for a name without one.
    std::string Fill(std::string_view text) const;

private:
    /// The values of one element. Copies share them, since every sprite has `Values` of its own.
    struct Layer {
        std::shared_ptr<const Layer> Below;
        std::vector<std::pair<std::string_view, std::string>> Entries;
    };
    std::shared_ptr<const Layer> _top;

    const std::string* Find(std::string_view name) const;
    std::string ValueOf(std::string_view name) const;
};

/// The files of the content folder, for sources that refer to each other. Any thread may use it.
class SourceFiles {
public:
    /// With a language, XML files have only the texts of that language.
    explicit SourceFiles(const std::shared_ptr<const engine::FileSource>& files, const Text& language = "")
        : _files(RecipesOf(files)), _language(language) {}

    /// The full path of what a source names. It begins at the source's folder, unless it starts with "Assets/" or "Art/".
    static Text Resolve(std::string_view source, std::string_view path);

    const std::map<Text, Recipe>& All() const { return _files; }
    /// Throws `FormatError` when there is no such file.
    Bytes Read(const Text& path) const;
    /// The root element, which lives as long as this object. Throws `FormatError` for a missing or broken file.
    pugi::xml_node Xml(const Text& path) const;
    /// Reads XML that was made from the file at `path`, which an error names.
    pugi::xml_document Parse(const Text& path, std::string_view xml) const;

    /// Calls `visit` for the children of an element of the file `source`; for those inside an `<each table="...">` once for every row.
    void ForEachChild(const Text& source, pugi::xml_node parent, const Values& values,
                      const std::function<void(pugi::xml_node child, const Values& values)>& visit) const;

private:
    std::map<Text, Recipe> _files;
    Text _language;
    mutable std::mutex _mutex;
    mutable std::map<Text, pugi::xml_document> _documents;
};

/// Adds a node like `from`, without its children and with the values filled in.
pugi::xml_node AppendFilled(pugi::xml_node parent, pugi::xml_node from, const Values& values);
Text ToText(const pugi::xml_node& node);
/// The text of the node as the content of a file.
Bytes ToBytes(const pugi::xml_node& node);

/// A file below "Assets/", with what is needed to make the shipped files from it.
struct Source {
    std::shared_ptr<const SourceFiles> Files;
    Text Path;
    /// The file that holds it: its own, which may serve several languages, or a `.variants` file.
    Text WrittenIn;
    pugi::xml_node Element;  // in the `.variants` file; null for a file of its own
    Values Given;

    pugi::xml_node Xml() const { return Element ? Element : Files->Xml(WrittenIn); }
    Text PathWith(std::string_view extension) const { return Text(Path.View().substr(0, Path.View().rfind('.'))) + extension; }
};

/// The files that are made from the sources.
struct Products {
    std::map<Text, Recipe> Files;
    std::map<Text, Text> MadeFrom;  // the `WrittenIn` of each file's source
    /// Pictures that are left out in the end, since atlases hold them.
    std::vector<Text> UsedUp;

    /// Errors of the recipe will name the source. Throws `FormatError` when the path is taken.
    void Add(const Source& source, const Text& path, Recipe recipe);
};

}  // namespace game
