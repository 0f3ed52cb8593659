#pragma once

#include "tools/sources/MadeFiles.h"

#include <mutex>
#include <pugixml.hpp>

namespace game {

/// What the names in braces stand for: `{hair}`, and for a colour also `{hair.light}`, `{hair.pale}`, `{hair.dark}` and `{hair.deep}`.
/// The elements that gave them have to live on.
class Values {
public:
    /// These and the element's attributes, which go before them.
    Values With(pugi::xml_node element) const;
    /// These and, for the names that they lack, the element's attributes.
    Values WithDefaults(pugi::xml_node element) const;
    /// Throws `FormatError` for a name without a value.
    std::string Fill(std::string_view text) const;

private:
    /// Those of one element. Copies share them, since every sprite has values of its own.
    struct Layer {
        std::shared_ptr<const Layer> Below;
        std::vector<std::pair<std::string_view, std::string>> Entries;
    };
    std::shared_ptr<const Layer> _top;

    const std::string* Find(std::string_view name) const;
    std::string ValueOf(std::string_view name) const;
};

/// The files of the content folder, for sources that name each other. For any thread.
class SourceFiles {
public:
    /// With a language, XML comes with the texts of that one alone.
    explicit SourceFiles(const std::shared_ptr<const engine::FileSource>& files, const Text& language = "")
        : _files(RecipesOf(files)), _language(language) {}

    /// A path as a source writes it: from the content folder when it begins with "Assets/" or "Art/", else from the source's own folder.
    static Text Resolve(std::string_view source, std::string_view path);

    const std::map<Text, Recipe>& All() const { return _files; }
    /// These throw `FormatError` when there is no such file, or no XML in it.
    Bytes Read(const Text& path) const;
    /// The root element, which lives as long as this does.
    pugi::xml_node Xml(const Text& path) const;
    /// The same for what a file at that path becomes.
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
/// The same as the content of a file.
Bytes ToBytes(const pugi::xml_node& node);

/// A file below "Assets/" that is not shipped as it is.
struct Source {
    std::shared_ptr<const SourceFiles> Files;
    Text Path;
    /// Where it is written: in a file of its own, which may serve several languages, or as an element of a `.variants` file.
    Text WrittenIn;
    pugi::xml_node Element;
    Values Given;

    pugi::xml_node Xml() const { return Element ? Element : Files->Xml(WrittenIn); }
    Text PathWith(std::string_view extension) const { return Text(Path.View().substr(0, Path.View().rfind('.'))) + extension; }
};

/// What the sources become.
struct Products {
    std::map<Text, Recipe> Files;
    /// Those that live on inside others alone.
    std::vector<Text> UsedUp;

    /// Errors of the recipe will name the source. Throws `FormatError` when the path is taken.
    void Add(const Source& source, const Text& path, Recipe recipe);
};

}  // namespace game
