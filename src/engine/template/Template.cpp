#include "engine/template/Template.h"

#include "engine/assets/AssetFiles.h"
#include "engine/assets/TextAsset.h"
#include "engine/template/Expansion.h"
#include "engine/template/TemplateBuilder.h"

namespace engine {

/// Stands on the root of every template that refers to others. Each copy in the world keeps those alive, the template itself does not.
class TemplateKeeper final : public Component {
    COMPONENT(TemplateKeeper)

public:
    struct Hold {
        std::weak_ptr<const void> Known;
        std::shared_ptr<const void> Kept;

        Hold() = default;
        Hold(const Hold& other) : Known(other.Known), Kept(Known.lock()) {}
        Hold& operator=(const Hold& other) {
            Known = other.Known;
            Kept = Known.lock();
            return *this;
        }
    };
    Hold hold;
};

}  // namespace engine

template <>
struct NX::Detail::DescriptionOf<engine::TemplateKeeper::Hold> {
    using H = engine::TemplateKeeper::Hold;
    static const TypeInfo& Type() {
        static constexpr engine::CustomType custom;
        static constexpr TypeInfo type {
            .Name = "Hold", .Kind = TypeKind::Custom, .Size = sizeof(H), .Align = alignof(H), .Ops = &Ops<H>, .Extra = &custom};
        return type;
    }
};

namespace engine {

COMPONENT_FIELDS(TemplateKeeper, hold)

struct Template::Source {
    explicit Source(const AssetFile& file) : File(file), Xml(File) {}

    AssetFile File;
    XmlFile Xml;
    // To find templates that refer to each other: its index in `open`, and the lowest index that it leads back to.
    size_t Order = 0, First = 0;
    Group Others;
    bool IsOfCode = false;  // made by `Parse`
};

namespace {

/// True for a file that comes with the program. One of an archive can have the same path, so the content counts.
bool IsOwn(const AssetFile& file) {
    if (!file.Path.StartsWith(kOwnFolder)) return false;
    const Asset<TextAsset> own = BuiltIn::Load<TextAsset>(file.Path.View().substr(kOwnFolder.size()));
    return own && own->Bytes() == file.Content;
}

// Templates that were begun and whose circle of references is not closed yet, oldest first. Never destroyed, as some templates are not.
auto& open = *new std::vector<Template*>;

}  // namespace

template <class T>
AnyAsset Template::Decode(const AssetFile& file) {
    auto source = std::make_unique<Source>(file);
    pugi::xml_node root = source->Xml.Root();
    bool isScene = root.name() == std::string_view("Scene");
    if (isScene != std::same_as<T, Scene> || !IsObjectElement(root)) return {};
    FieldReader::WantAssets(root, file);
    auto made = std::make_shared<T>();
    made->_source = std::move(source);
    return made;
}

const AssetKind Template::Kind {"Template", ".xml", &Template::Decode<Template>, &Template::Finish};
const AssetKind Scene::Kind {"Scene", ".scene", &Template::Decode<Scene>, &Template::Finish};

Template::~Template() {
    std::erase(open, this);
}

void Template::Finish(AssetObject& asset) {
    auto& self = static_cast<Template&>(asset);
    self._source->Order = self._source->First = open.size();
    open.push_back(&self);
    try {
        self.Build();
    } catch (...) {
        self._objects = nullptr;
        std::erase(open, &self);
        self.CloseGroup();
        throw;
    }
    self.CloseGroup();
}

void Template::Build() {
    auto objects = std::make_shared<Pattern>();
    _objects = objects;
    bool refersToOthers = false;
    const bool isOwn = IsOwn(_source->File);
    Expansion expansion(_source->Xml, Path, isOwn);
    const auto find = [&](std::string_view path) {
        auto other = FindAsset<Template>(ResolvePath(Path, path));
        if (!other) return other;
        refersToOthers = true;
        if (other->_group) {
            _source->Others.push_back(other->_group);
        } else {
            _source->First = std::min(_source->First, other->_source->First);
        }
        return other;
    };
    TemplateBuilder(expansion.Xml(), Path, *objects, find, isOwn || _source->IsOfCode).Build();
    if (refersToOthers) {
        for (const auto& root : objects->Roots()) root->GetOrAdd<TemplateKeeper>();
    }
}

void Template::CloseGroup() {
    if (_source->First < _source->Order) return;  // an older one waits for it
    // All that is still open from here on leads back to this one.
    auto members = std::vector(open.begin() + static_cast<ptrdiff_t>(_source->Order), open.end());
    open.resize(_source->Order);
    auto group = std::make_shared<Group>();
    std::weak_ptr<const Group> known = group;
    for (Template* member : members) {
        group->push_back(member->_objects);
        group->insert(group->end(), member->_source->Others.begin(), member->_source->Others.end());
        member->_group = group;
        for (const auto& root : member->_objects->Roots()) {
            if (auto keeper = root->Get<TemplateKeeper>()) keeper->hold.Known = known;
        }
        member->_source = nullptr;
    }
}

Asset<Template> Template::Parse(std::string_view text, Text path) {
    AssetFile file;
    file.Path = std::move(path);
    file.Content = Bytes(text.begin(), text.end());
    auto made = Asset<Template>::From(Kind.Decode(file));
    if (!made) throw FormatError(file.Path + ": this is no template.");
    made->Path = made->Name = file.Path;
    made->_source->IsOfCode = true;
    Finish(*made);
    return made;
}

static const bool findsScenes = [] {
    World::SetSceneFinder([](const Text& name) -> std::shared_ptr<const Pattern> {
        // Scenes that come with the program are named without their folder. No archive can take their places.
        auto scene = BuiltIn::Load<Scene>(name);
        if (!scene && IsSafePath(name) && AssetFiles::FindAnywhere(&Scene::Kind, name)) scene = FindAsset<Scene>(name);
        return scene ? scene->Objects() : nullptr;
    });
    return true;
}();

}  // namespace engine
