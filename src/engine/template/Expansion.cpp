#include "engine/template/Expansion.h"

#include "engine/assets/AssetFiles.h"
#include "engine/log/Log.h"
#include "engine/scene/Anchor.h"
#include "engine/scene/ComponentInfo.h"
#include "engine/scene/Fields.h"
#include "libs/utilities/Format.h"

namespace engine {

namespace {

constexpr std::string_view kTheme = "Assets/Resources/GUI/Theme.xml";
// Far above what any window needs. Otherwise a few small files could take all memory or time, if each included the next one twice.
constexpr int kMaxDepth = 100, kMaxElements = 100'000;
constexpr size_t kMaxLetters = 10'000'000;

class SourceText final : public AssetObject {
public:
    static const AssetKind Kind;
    explicit SourceText(const AssetFile& file) : File(file), Xml(File) {}

    AssetFile File;
    XmlFile Xml;
};
const AssetKind SourceText::Kind {"SourceText", "", [](const AssetFile& file) -> AnyAsset { return std::make_shared<SourceText>(file); }};

struct Attribute {
    std::string_view Name;
    std::string Value;
    XmlFile::Place At;
};
using Attributes = std::vector<Attribute>;

struct Scope;
/// An element, and the use of the file that it stands in.
struct Written {
    pugi::xml_node Node;
    const Scope* In;
};

/// One use of a file.
struct Scope {
    const XmlFile* Xml;
    Text Path;
    const Scope* User = nullptr;
    Attributes Parameters;
    std::vector<Written> Content;  // for its slots
};

bool Is(pugi::xml_node node, std::string_view name) {
    return node.name() == name;
}

template <class List>
auto* Find(List& attributes, std::string_view name) {
    auto found = std::ranges::find(attributes, name, &Attribute::Name);
    return found == attributes.end() ? nullptr : &*found;
}

std::optional<Attribute> Take(Attributes& attributes, std::string_view name) {
    Attribute* found = Find(attributes, name);
    if (!found) return {};
    Attribute taken = std::move(*found);
    attributes.erase(attributes.begin() + (found - attributes.data()));
    return taken;
}

/// What `by` leaves of a `stretch` when it places the object at a point. A side without a size stays stretched along the edge that the
/// point names: a line with `stretch="width"` keeps its width when it gets `at="top"`. Fails where that cannot be, as in a corner.
std::optional<Attribute> KeptStretch(const Attributes& attributes, const Attributes& by) {
    const Attribute* stretch = Find(attributes, "stretch");
    const Attribute* place = Find(by, "anchor") ? Find(by, "anchor") : Find(by, "at");
    Anchor point;
    if (!stretch || !place || Find(by, "stretch") || !ParseValue(TypeOf<Anchor>(), place->Value, &point)) return {};

    const Attribute* newSize = Find(by, "size");
    float size[2] {};
    if (const Attribute* given = newSize ? newSize : Find(attributes, "size")) ParseNumbers(given->Value, size, 2);
    const bool lacksWidth = stretch->Value != "height" && size[0] == 0, lacksHeight = stretch->Value != "width" && size[1] == 0;
    const bool keepsWidth = lacksWidth && !lacksHeight && ShareOf(point).X == 0.5f;
    const bool keepsHeight = lacksHeight && !lacksWidth && ShareOf(point).Y == 0.5f;
    if (keepsWidth || keepsHeight) return Attribute {"stretch", keepsWidth ? "width" : "height", stretch->At};
    if ((lacksWidth || lacksHeight) && !newSize)
        place->At.Fail(Format("this place ends the stretch \"{0}\"; give a size, or a stretch.", stretch->Value));
    return {};
}

void Override(Attributes& attributes, const Attributes& by) {
    // A new place replaces all of the old one. A new size ends a stretch over both sides.
    const Attribute* stretch = Find(attributes, "stretch");
    bool isSized = Find(by, "size") && stretch && stretch->Value == "all";
    if (isSized || Find(by, "at") || Find(by, "anchor") || Find(by, "stretch")) {
        const std::optional<Attribute> kept = KeptStretch(attributes, by);
        for (std::string_view name : {"at", "anchor", "stretch", "inset", "pos"}) Take(attributes, name);
        if (kept) attributes.push_back(*kept);
    }
    for (const Attribute& attribute : by) {
        Take(attributes, attribute.Name);
        attributes.push_back(attribute);
    }
}

/// Writes out each "./", which means the folder of the file that has it, wherever the value ends up.
std::string WithWholePaths(std::string value, const Text& file) {
    std::string folder(ResolvePath(file, "./"));
    for (size_t at = value.find("./"); at != value.npos; at = value.find("./", at)) {
        bool begins = at == 0 || std::string_view("@, ").find(value[at - 1]) != std::string_view::npos;
        if (begins) value.replace(at, 2, folder);
        at += begins ? folder.size() : 2;
    }
    return value;
}

}  // namespace

class Expansion::Writer {
public:
    Writer(Expansion& out, bool isThemed, bool isOwn) : _out(out), _isOwn(isOwn) {
        if (const SourceText* theme = isThemed ? Open(kTheme) : nullptr) _theme = {&theme->Xml, theme->File.Path};
    }

    void WriteFile(const XmlFile& source, const Text& path) {
        Scope scope {&source, path};
        ReadParameters(scope);
        WriteObject({source.Root(), &scope}, {}, {}, _out._xml.Document(), 0);
    }

private:
    Expansion& _out;
    const bool _isOwn;
    Scope _theme {};
    std::map<Text, const SourceText*> _files;
    int _elements = 0;
    size_t _letters = 0;

    AnyAsset Load(const Text& path) const {
        if (_isOwn) return path.StartsWith(kOwnFolder) ? BuiltIn::Load<SourceText>(path.View().substr(kOwnFolder.size())) : nullptr;
        auto place = IsSafePath(path) ? AssetFiles::FindAnywhere(&SourceText::Kind, path) : AssetFiles::Place();
        return place ? AssetFiles::Take(place) : nullptr;
    }

    const SourceText* Open(const Text& path) {
        auto [known, isNew] = _files.try_emplace(path);
        if (isNew) known->second = Asset<SourceText>::From(_out._sources.emplace_back(Load(path))).Get();
        return known->second;
    }

    const SourceText* OpenPiece(std::string_view name) {
        const SourceText* piece = Open(Format("{0}{1}.xml", kKitFolder, name));
        return piece ? piece : Open(Format("{0}{1}.xml", kWidgetFolder, name));
    }

    pugi::xml_node Theme() const { return _theme.Xml ? _theme.Xml->Root() : pugi::xml_node(); }

    std::string ValueOf(std::string_view name, const Scope& scope, const XmlFile::Place& at) const {
        if (const Attribute* parameter = Find(scope.Parameters, name)) return parameter->Value;
        pugi::xml_node named = Theme().find_child_by_attribute("name", std::string(name).c_str());
        if (!named) at.Fail(Format("${0} is neither a parameter nor a name of the theme.", name));
        return WithWholePaths(named.attribute("value").value(), _theme.Path);
    }

    /// Puts values in place of "$name". "$colour/40" is that colour at 40 percent, "$$" the sign itself.
    std::string Substitute(std::string_view text, const Scope& scope, const XmlFile::Place& at) {
        auto takeWhile = [&](auto fits) {
            std::string_view taken(text.begin(), std::ranges::find_if_not(text, [&](unsigned char c) { return fits(c); }));
            text.remove_prefix(taken.size());
            return taken;
        };
        std::string result;
        auto add = [&](std::string_view part) {
            _letters += part.size();
            if (_letters > kMaxLetters) at.Fail("the values are too long.");
            result += part;
        };
        while (true) {
            add(takeWhile([](int c) { return c != '$'; }));
            if (text.empty()) return result;
            text.remove_prefix(1);
            if (text.empty() || !std::isalpha(static_cast<unsigned char>(text[0]))) {
                result += '$';
                if (text.starts_with('$')) text.remove_prefix(1);
                continue;
            }
            std::string value = ValueOf(takeWhile([](int c) { return std::isalnum(c); }), scope, at);
            if (value.starts_with('#') && text.starts_with('/')) {
                text.remove_prefix(1);
                int percent = 0;
                if (!TryParse(takeWhile([](int c) { return std::isdigit(c); }), percent) || percent > 100)
                    at.Fail("a percentage follows the \"/\".");
                int alpha = (percent * 255 + 50) / 100;
                value = value.substr(0, 7) + "0123456789ABCDEF"[alpha / 16] + "0123456789ABCDEF"[alpha % 16];
            }
            add(value);
        }
    }

    Attributes Read(const Written& element) {
        Attributes attributes;
        for (pugi::xml_attribute attribute : element.Node.attributes()) {
            std::string_view name = attribute.name(), written = attribute.value();
            XmlFile::Place at = element.In->Xml->PlaceOf(element.Node, attribute);
            std::string value =
                Substitute(name == "text" ? std::string(written) : WithWholePaths(std::string(written), element.In->Path), *element.In, at);
            // An attribute that only hands on a parameter counts as written where that got its value, and an empty one as not written.
            const Attribute* handed = written.starts_with('$') ? Find(element.In->Parameters, written.substr(1)) : nullptr;
            if (handed && value.empty() && name != "if" && name != "unless") continue;
            attributes.push_back({name, std::move(value), handed ? handed->At : at});
        }
        return attributes;
    }

    void ReadParameters(Scope& scope) { scope.Parameters = Read({scope.Xml->Root().child("param"), &scope}); }

    static bool IsLeftOut(Attributes& attributes) {
        auto holds = [](const Attribute& condition) { return !condition.Value.empty() && condition.Value != "false"; };
        std::optional<Attribute> when = Take(attributes, "if"), unless = Take(attributes, "unless");
        return (when && !holds(*when)) || (unless && holds(*unless));
    }

    /// What the theme says of all such elements, then its looks, then its own attributes. Later ones win.
    Attributes WithLooks(const char* element, Attributes own) {
        Attributes all;
        auto add = [&](std::string_view look) {
            for (pugi::xml_node entry : Theme().children(element)) {
                if (entry.attribute("look").value() != look) continue;
                Override(all, Read({entry, &_theme}));
                return true;
            }
            return false;
        };
        add("");
        if (std::optional<Attribute> looks = Take(own, "look")) {
            for (const Text& look : Text(looks->Value).Split(" ", true)) {
                if (add(look)) continue;
                if (!Theme().child(element) && !ComponentInfo::Find(element))
                    looks->At.Fail(Format("there is no piece or component \"{0}\".", element));
                looks->At.Fail(Format("the theme has no look \"{0}\" for {1}.", look, element));
            }
        }
        Take(all, "look");
        Override(all, own);
        return all;
    }

    pugi::xml_node Append(pugi::xml_node parent, const char* name, const XmlFile::Place& at, const Attributes& attributes) {
        pugi::xml_node node = parent.append_child(name);
        _out._xml.SetPlace(node.internal_object(), at);
        for (const Attribute& attribute : attributes) {
            pugi::xml_attribute made = node.append_attribute(std::string(attribute.Name).c_str());
            made.set_value(attribute.Value.c_str());
            _out._xml.SetPlace(made.internal_object(), attribute.At);
        }
        return node;
    }

    /// Counts an element and returns where it stands. Those that are left out count too, since they take time.
    XmlFile::Place Visit(const Written& element, int depth) {
        XmlFile::Place at = element.In->Xml->PlaceOf(element.Node);
        if (depth > kMaxDepth) at.Fail("the objects lie too deep in each other.");
        ++_elements;
        if (_elements > kMaxElements) at.Fail("there are too many objects.");
        return at;
    }

    /// `given` and `content` come from the element that stands for this one: an include or a piece.
    void WriteObject(const Written& element, const Attributes& given, const std::vector<Written>& content, pugi::xml_node parent,
                     int depth) {
        XmlFile::Place at = Visit(element, depth);
        Attributes attributes = Read(element);
        if (IsLeftOut(attributes)) return;
        Take(attributes, "slot");
        Override(attributes, given);

        std::vector<Written> children;
        bool isRoot = element.Node == element.In->Xml->Root();
        for (pugi::xml_node child : element.Node.children()) {
            if (!isRoot || !Is(child, "param")) children.push_back({child, element.In});
        }
        children.insert(children.end(), content.begin(), content.end());

        const char* name = element.Node.name();
        if (Is(element.Node, "Include")) return WriteInclude(element, std::move(attributes), children, parent, depth);
        // Inside a piece, its own name means the component.
        const SourceText* piece = _theme.Xml ? OpenPiece(name) : nullptr;
        if (piece && piece->File.Path != element.In->Path) {
            attributes = WithLooks(name, std::move(attributes));
            if (!Find(attributes, "name")) attributes.push_back({"name", name, at});
            return WriteUse(*piece, element, at, std::move(attributes), children, parent, depth);
        }
        if (!piece) attributes = WithLooks(name, std::move(attributes));
        pugi::xml_node node = Append(parent, name, at, attributes);
        for (const Written& child : children) WriteChild(child, node, depth + 1);
        WriteBrought(node, at);
    }

    void WriteInclude(const Written& element, Attributes attributes, const std::vector<Written>& children, pugi::xml_node parent,
                      int depth) {
        std::optional<Attribute> path = Take(attributes, "template");
        if (!path) element.In->Xml->Fail(element.Node, "there is no template.");
        if (const SourceText* file = Open(path->Value.ends_with(".xml") ? path->Value : path->Value + ".xml")) {
            return WriteUse(*file, element, path->At, std::move(attributes), children, parent, depth);
        }
        Log::Warning(Format("There is no Template '{0}'.", path->Value));
        std::erase_if(attributes, [](const Attribute& attribute) { return attribute.Name != "name"; });
        Append(parent, "Object", path->At, attributes);
    }

    void WriteUse(const SourceText& file, const Written& element, const XmlFile::Place& at, Attributes attributes,
                  const std::vector<Written>& children, pugi::xml_node parent, int depth) {
        for (const Scope* user = element.In; user; user = user->User) {
            if (user->Path == file.File.Path) at.Fail("a template cannot include itself.");
        }
        pugi::xml_node root = file.Xml.Root();
        if (!IsObjectElement(root)) at.Fail(Format("'{0}' is no template.", file.File.Path));
        Scope scope {&file.Xml, file.File.Path, element.In};
        ReadParameters(scope);
        for (Attribute& parameter : scope.Parameters) {
            if (std::optional<Attribute> argument = Take(attributes, parameter.Name)) parameter = std::move(*argument);
        }
        std::vector<Written> forRoot;
        for (const Written& child : children) {
            std::string_view slot = child.Node.attribute("slot").value();
            auto isSlot = [&](pugi::xml_node node) { return Is(node, "slot") && node.attribute("name").value() == slot; };
            bool hasSlot = (IsObjectElement(child.Node) || Is(child.Node, "slot")) && root.find_node(isSlot);
            if (!hasSlot && !slot.empty()) child.In->Xml->Fail(child.Node, Format("{0} has no slot \"{1}\".", element.Node.name(), slot));
            if (Attribute* isFilled = Find(scope.Parameters, slot)) isFilled->Value = "true";
            (hasSlot ? scope.Content : forRoot).push_back(child);
        }
        WriteObject({root, &scope}, attributes, forRoot, parent, depth + 1);
    }

    void WriteChild(const Written& child, pugi::xml_node parent, int depth) {
        if (IsObjectElement(child.Node)) return WriteObject(child, {}, {}, parent, depth);
        if (!Is(child.Node, "slot")) return WriteSmall(child, parent, depth);
        Visit(child, depth);
        std::string_view slot = child.Node.attribute("name").value();
        for (const Written& content : child.In->Content) {
            if (content.Node.attribute("slot").value() == slot) WriteChild(content, parent, depth);
        }
    }

    /// Writes what is no object, with all that is in it.
    void WriteSmall(const Written& element, pugi::xml_node parent, int depth) {
        XmlFile::Place at = Visit(element, depth);
        if (element.Node.type() != pugi::node_element) {
            pugi::xml_node words = parent.append_child(pugi::node_pcdata);
            words.set_value(Substitute(WithWholePaths(element.Node.value(), element.In->Path), *element.In, at).c_str());
            return _out._xml.SetPlace(words.internal_object(), at);
        }
        Attributes attributes = Read(element);
        if (IsLeftOut(attributes)) return;
        pugi::xml_node node = Append(parent, element.Node.name(), at, attributes);
        for (pugi::xml_node child : element.Node.children()) WriteSmall({child, element.In}, node, depth + 1);
    }

    /// Adds the components that the theme's `<bring>` names for an attribute of the element.
    void WriteBrought(pugi::xml_node node, const XmlFile::Place& at) {
        for (pugi::xml_node rule : Theme().children("bring")) {
            if (!Is(node, rule.attribute("to").value()) || !node.attribute(rule.attribute("for").value())) continue;
            const char* component = rule.attribute("component").value();
            bool has = std::ranges::any_of(node.children("with"), [&](pugi::xml_node with) { return with.child(component); });
            if (!has) Append(Append(node, "with", at, {}), component, at, {});
        }
    }
};

Expansion::Expansion(const XmlFile& source, const Text& path, bool isOwn) {
    Writer(*this, IsThemed(path), isOwn).WriteFile(source, path);
    if (!_xml.Root()) source.Fail(source.Root(), "the root cannot be left out.");
}

}  // namespace engine
