#include "tools/sources/Drawings.h"

#include "libs/utilities/Cipher.h"
#include "libs/utilities/Format.h"
#include "tools/sources/FilmFile.h"
#include "tools/sources/Svg.h"

#include <set>

namespace game {

using NX::Format;
using NX::FormatError;

namespace {

/// An SVG file, or the element of it that has an id.
struct Part {
    Text File;
    pugi::xml_node Root, Element;
};

/// `reference` is "file", "file#id" or, within `from`, "#id". If nothing follows the "#", the part is empty.
Part FindPart(const SourceFiles& files, const Part& from, std::string_view reference) {
    size_t hash = reference.find('#');
    Part part = from;
    if (hash != 0) {
        part.File = SourceFiles::Resolve(from.File, reference.substr(0, hash));
        part.Root = files.Xml(part.File);
    }
    if (hash == reference.npos) return {part.File, part.Root, part.Root};
    std::string_view id = reference.substr(hash + 1);
    if (id.empty()) return {};
    auto isIt = [&](pugi::xml_node node) { return node.attribute("id").value() == id; };
    part.Element = part.Root.find_child(isIt);
    if (!part.Element) part.Element = part.Root.find_node(isIt);
    if (!part.Element) throw FormatError(Format("there is no part '{0}' in {1}.", id, part.File));
    return part;
}

/// Puts a drawing together as one SVG text that refers to no other file, so the text alone tells whether it has been drawn before.
class Composer {
public:
    explicit Composer(const SourceFiles& files) : _files(files) {}

    /// `view` is the area of the drawing that is shown and `size` that of the picture. If empty, the drawing's own apply.
    Bytes Draw(const Part& part, const Values& values, std::string view = {}, const std::string& size = {}) {
        for (pugi::xml_node node : {part.Element, part.Root}) {
            if (view.empty()) view = values.Fill(node.attribute("viewBox").value());
        }
        float width = 0, height = 0;
        if (!size.empty()) {
            std::sscanf(size.c_str(), "%f %f", &width, &height);
        } else if (part.Element == part.Root && part.Root.attribute("width")) {
            width = std::strtof(values.Fill(part.Root.attribute("width").value()).c_str(), nullptr);
            height = std::strtof(values.Fill(part.Root.attribute("height").value()).c_str(), nullptr);
        } else {
            std::sscanf(view.c_str(), "%*f %*f %f %f", &width, &height);
        }
        _svg = _document.append_child("svg");
        _svg.append_attribute("xmlns") = "http://www.w3.org/2000/svg";
        _svg.append_attribute("xmlns:xlink") = "http://www.w3.org/1999/xlink";
        _svg.append_attribute("width") = width;
        _svg.append_attribute("height") = height;
        if (!view.empty()) _svg.append_attribute("viewBox") = view.c_str();
        AddPart(_svg, part, values);
        return DrawSvg(ToText(_document), width, height);
    }

private:
    static constexpr int kMaxDepth = 32;

    const SourceFiles& _files;
    pugi::xml_document _document;
    pugi::xml_node _svg;
    std::set<Text> _defined;  // the files whose <defs> were added
    int _depth = 0;

    void AddPart(pugi::xml_node parent, const Part& part, const Values& given) {
        if (!part.Element) return;
        if (++_depth > kMaxDepth) throw FormatError(Format("a part of {0} uses itself.", part.File));
        Values values = given.WithDefaults(part.Element).WithDefaults(part.Root);
        // Drawing programs mark the elements with attributes of their own, whose names need these.
        for (pugi::xml_attribute attribute : part.Root.attributes()) {
            if (std::string_view(attribute.name()).starts_with("xmlns:") && !_svg.attribute(attribute.name()))
                _svg.append_attribute(attribute.name()) = attribute.value();
        }
        if (_defined.insert(part.File).second && part.Element != part.Root) {
            for (pugi::xml_node defs : part.Root.children("defs")) Add(_svg, part, defs, values);
        }
        pugi::xml_node node = Add(parent, part, part.Element, values);
        if (std::string_view name = node.name(); name == "svg" || name == "symbol") node.set_name("g");
        --_depth;
    }

    pugi::xml_node Add(pugi::xml_node parent, const Part& part, pugi::xml_node from, const Values& values) {
        pugi::xml_node node = AppendFilled(parent, from, values);
        if (std::string_view(from.name()) == "image") Embed(node, part);
        if (std::string_view(from.name()) == "use" && from.attribute("href")) {
            Use(node, part, values.With(from));
        } else {
            _files.ForEachChild(part.File, from, values, [&](pugi::xml_node child, const Values& row) { Add(node, part, child, row); });
        }
        return node;
    }

    /// Puts the file that an `<image>` names into the drawing, since the renderer reads no other files.
    void Embed(pugi::xml_node image, const Part& from) {
        for (const char* name : {"href", "xlink:href"}) {  // drawing programs write the second
            pugi::xml_attribute file = image.attribute(name);
            if (!file || std::string_view(file.value()).starts_with("data:")) continue;
            const Text content = NX::Utility::ToBase64(_files.Read(SourceFiles::Resolve(from.File, file.value())));
            file = std::string("data:;base64," + content).c_str();
        }
    }

    void Use(pugi::xml_node use, const Part& from, const Values& values) {
        // A clipping path may only hold shapes, no groups.
        bool isBare = std::string_view(use.parent().name()) == "clipPath";
        Part part = FindPart(_files, from, use.attribute("href").value());
        use.set_name("g");
        if (use.attribute("x") || use.attribute("y")) {
            use = use.append_child("g");
            Text move =
                Format("translate({0} {1})", use.parent().attribute("x").as_string("0"), use.parent().attribute("y").as_string("0"));
            use.append_attribute("transform") = std::string(move).c_str();
        }
        AddPart(isBare ? use.parent() : use, part, values);
    }
};

Recipe SpriteRecipe(const Source& atlas, pugi::xml_node sprite, const Values& row) {
    return [files = atlas.Files, from = atlas.WrittenIn, sprite, row] {
        auto read = [&](const char* name) { return row.Fill(sprite.attribute(name).value()); };
        return Composer(*files).Draw(FindPart(*files, {from}, read("file")), row.With(sprite), read("view"), read("size"));
    };
}

}  // namespace

void MakePicture(const Source& source, Products& products) {
    products.Add(source, source.PathWith(".png"),
                 [source] { return Composer(*source.Files).Draw({source.WrittenIn, source.Xml(), source.Xml()}, source.Given); });
}

void MakeAtlas(const Source& source, Products& products) {
    pugi::xml_document document;
    pugi::xml_node atlas = AppendFilled(document, source.Xml(), source.Given);
    std::set<Text> names;
    source.Files->ForEachChild(source.WrittenIn, source.Xml(), source.Given, [&](pugi::xml_node from, const Values& row) {
        if (!names.insert(row.Fill(from.attribute("name").value())).second) return;
        pugi::xml_node sprite = AppendFilled(atlas, from, row);
        Text file = sprite.attribute("file").value();
        if (file.EndsWith(".svg")) {
            products.UsedUp.push_back(SourceFiles::Resolve(source.WrittenIn, file).Replace(".svg", ".png"));
        } else if (!file.Contains(".svg#")) {
            return;
        }
        Text picture = Format("{0}.sprite{1}.png", source.Path, names.size());
        sprite.attribute("file") = std::string(picture).c_str();
        products.Add(source, picture, SpriteRecipe(source, from, row));
    });
    products.Add(source, source.Path, FixedText(ToText(document)));
}

void MakeFilm(const Source& source, Products& products) {
    products.Add(source, source.PathWith(".mp4"), [source] {
        auto read = [&](const char* name) { return source.Given.Fill(source.Xml().attribute(name).value()); };
        const std::string move = read("seconds") + " " + read("from") + " " + read("to");
        Shot shot;
        if (std::sscanf(move.c_str(), "%f %f %f %f %f %f %f", &shot.Seconds, &shot.From.X, &shot.From.Y, &shot.From.Z, &shot.To.X,
                        &shot.To.Y, &shot.To.Z) != 7) {
            throw FormatError("a film needs `seconds`, and `from` and `to` as \"x y zoom\".");
        }
        const Bytes picture = SpriteRecipe(source, source.Xml(), source.Given)();
        return Cached("film 1 " + move + std::string(picture.begin(), picture.end()), [&] { return ToMp4(picture, shot); });
    });
}

}  // namespace game
