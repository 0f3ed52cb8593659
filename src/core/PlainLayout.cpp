#include "core/PlainLayout.h"

#include "core/Window.h"
#include "core/assets/AssetLoader.h"
#include "engine/scroll/ScrollList.h"
#include "libs/utilities/Format.h"

#include <pugixml.hpp>
#include <set>
#include <sstream>

namespace game {

namespace {

/// How a widget looks; {0} is the name of its object, {1} its caption. Other components are shown by the widgets of their own fields.
struct Look {
    std::string_view Class, Xml;
};
constexpr Look kLooks[] {
    {"Label", R"(<Label text="{1}" fontSize="20" bestFit="true"/>)"},
    {"Image", R"(<Image color="#39406B" hit="false"><Label stretch="all" inset="6" text="{1}" fontSize="16" bestFit="true"/></Image>)"},
    {"Button", R"(<Button color="#4A5282"><Label stretch="all" inset="6" text="{1}" fontSize="20" bestFit="true"/></Button>)"},
    {"Switch", R"(<Switch color="#343B63" mark="{0}.mark"><Image name="{0}.mark" anchor="left" pos="20 0" size="20 20" color="#F2B766"
        hit="false"/><Label stretch="all" inset="40 6 6 6" text="{1}" fontSize="20" bestFit="true"/></Switch>)"},
    {"Slider", R"(<Slider color="#343B63" bar="{0}.bar"><Image name="{0}.bar" stretch="all" color="#5C7FB8" hit="false"/>
        <Label stretch="all" inset="6" text="{1}" fontSize="20" bestFit="true"/></Slider>)"},
    {"DropDown", R"(<DropDown/>)"},
    {"TextInput", R"(<TextInput placeholder="{1}"/>)"},
    {"ScrollList", R"(<ScrollList spacing="6"/>)"},
    {"ScrollArea",
     R"(<ScrollArea Content="{0}.content"><Object name="{0}.content" anchor="top" stretch="width" size="0 800"/></ScrollArea>)"},
};

constexpr std::string_view kWindow = R"(<{0} stretch="all">
  <Button name="_maskBtn" stretch="all" color="#0A0D1CB0"/>
  <Image size="920 680" color="#232A4E">
    <Label anchor="top" pos="0 -36" size="760 44" text="{1}" fontSize="28" color="#FFF4DC"/>
    <Button name="_closeBtn" anchor="top-right" pos="-36 -36" size="44 44" color="#4A5282"><Label stretch="all" text="×"/></Button>
  </Image>
</{0}>)";
constexpr Rect kRoom {20, 76, 880, 584};  // below its title, from the top left

/// As many as a list of widgets gets.
constexpr uint32_t kListItems = 6;
constexpr Vector2 kPatternSize {420, 72};

/// "Buy More" for "_buyMoreBtn", "Tabs 2 Open" for "_tabs.2._openBtn".
Text CaptionOf(std::string_view name) {
    if (size_t dot = name.rfind('.'); dot != name.npos) return CaptionOf(name.substr(0, dot)) + " " + CaptionOf(name.substr(dot + 1));
    name.remove_prefix(std::min(name.find_first_not_of('_'), name.size()));
    for (std::string_view ending : {"Btn", "Text", "Wnd"}) {
        if (name.size() > ending.size() && name.ends_with(ending)) name.remove_suffix(ending.size());
    }
    std::string caption;
    for (char c : name) {
        bool isCapital = c >= 'A' && c <= 'Z', followsSmall = !caption.empty() && caption.back() >= 'a' && caption.back() <= 'z';
        if (isCapital && followsSmall) caption += ' ';
        caption += caption.empty() && c >= 'a' && c <= 'z' ? static_cast<char>(c - 'a' + 'A') : c;
    }
    return caption;
}

const Look* FindLook(const ComponentInfo& info) {
    auto look = std::ranges::find(kLooks, info.Name.View(), &Look::Class);
    return look == std::end(kLooks) ? nullptr : look;
}

/// The class itself, or one that stands in for an abstract one: a widget that can be seen, else the first by name.
const ComponentInfo* ConcreteClass(const ComponentInfo& info) {
    if (info.Make) return &info;
    auto rank = [](const ComponentInfo* one) { return std::pair(!FindLook(*one), one->Name.View()); };
    const ComponentInfo* best = nullptr;
    for (const ComponentInfo* other : ComponentInfo::All()) {
        if (other->Make && other->IsA(info) && (!best || rank(other) < rank(best))) best = other;
    }
    return best;
}

class LayoutWriter {
public:
    Text Write(const ComponentInfo& window);

private:
    /// An object that a field refers to.
    struct Part {
        Text Name;
        const ComponentInfo* Class;  // null for a bare object
    };
    using Parts = std::vector<Part>;

    std::vector<const ComponentInfo*> _open;  // those whose parts are being written, so that none contains itself

    Parts BindAll(pugi::xml_node node, const ComponentInfo& info, const Text& path);
    void Bind(pugi::xml_node node, const FieldInfo& field, const Text& path, Parts& parts);
    void BindRecord(pugi::xml_node node, const TypeInfo& record, const Text& path, Parts& parts);
    std::optional<Part> PartFor(const TypeInfo& handle, const Text& name) const;

    void Arrange(pugi::xml_node parent, const Parts& parts, const Rect& room);
    void ArrangeAlike(pugi::xml_node parent, const Parts& parts, const Rect& room, float highest);
    pugi::xml_node Add(pugi::xml_node parent, const Part& part, Vector2 size);
};

bool IsPattern(const Text& name, const ComponentInfo* info) {
    return name.Contains("Template") || (info && (info->IsA(ListCell::StaticInfo()) || info->IsA(Window::StaticInfo())));
}

bool IsLarge(const ComponentInfo* info) {
    return info && (info->IsA(Scroller::StaticInfo()) || (!FindLook(*info) && !info->Fields.empty()));
}

Text LayoutWriter::Write(const ComponentInfo& window) {
    pugi::xml_document document;
    document.load_string(std::string(Format(kWindow, window.Name, CaptionOf(window.Name))).c_str());
    pugi::xml_node root = document.document_element(), box = root.child("Image");

    _open = {&window};
    Parts parts = BindAll(root, window, "");
    std::erase_if(parts, [](const Part& part) { return part.Name == "_maskBtn" || part.Name == "_closeBtn"; });
    if (!root.attribute("_closeBtn")) {
        pugi::xml_node click = box.child("Button").append_child("on");
        click.append_attribute("event") = "Click";
        click.append_attribute("call") = "CloseWnd";
    }
    Arrange(box, parts, kRoom);

    std::ostringstream out;
    document.save(out, "  ", pugi::format_indent | pugi::format_no_declaration);
    return out.str();
}

LayoutWriter::Parts LayoutWriter::BindAll(pugi::xml_node node, const ComponentInfo& info, const Text& path) {
    Parts parts;
    for (const ComponentInfo* level = &info; level; level = level->Base) {
        for (const FieldInfo& field : level->Fields) Bind(node, field, path, parts);
    }
    return parts;
}

void LayoutWriter::Bind(pugi::xml_node node, const FieldInfo& field, const Text& path, Parts& parts) {
    const TypeInfo& type = field.Type();
    bool isList = type.Kind == TypeKind::Array;
    const TypeInfo& element = isList ? type.Element() : type;
    const CustomType* custom = CustomType::Of(element);
    std::string name(field.FileName);

    Array<Text> names;
    for (uint32_t i = 1; i <= (isList ? kListItems : 1); ++i) names.Add(path + name + (isList ? Format(".{0}", i) : Text("")));
    if (custom && custom->Is == CustomType::Handle) {
        Text value;
        for (const Text& one : names) {
            std::optional<Part> part = PartFor(element, one);
            if (!part) return;
            value += (value.IsEmpty() ? "" : ", ") + one;
            parts.push_back(std::move(*part));
        }
        node.append_attribute(name.c_str()) = std::string(value).c_str();
    } else if (element.Kind == TypeKind::Record) {
        size_t before = parts.size();
        pugi::xml_node record = node.append_child(isList ? "list" : "set");
        record.append_attribute("field") = name.c_str();
        for (const Text& one : names) BindRecord(isList ? record.append_child("item") : record, element, one + ".", parts);
        if (parts.size() == before) node.remove_child(record);
    }
}

void LayoutWriter::BindRecord(pugi::xml_node node, const TypeInfo& record, const Text& path, Parts& parts) {
    if (std::ranges::count(path.View(), '.') > 4) return;  // a record may hold a list of its own kind
    for (const TypeInfo* level = &record; level; level = level->Base ? &level->Base() : nullptr) {
        for (const FieldInfo& field : level->Fields) Bind(node, field, path, parts);
    }
}

std::optional<LayoutWriter::Part> LayoutWriter::PartFor(const TypeInfo& handle, const Text& name) const {
    auto* type = static_cast<const HandleType*>(CustomType::Of(handle));
    const ComponentInfo* info = type->Class ? ConcreteClass(type->Class()) : nullptr;
    bool canStand = info ? std::ranges::find(_open, info) == _open.end() : &handle == &TypeOf<Handle<SceneObject>>();
    if (!canStand) return {};
    return Part {name, info};
}

void LayoutWriter::Arrange(pugi::xml_node parent, const Parts& parts, const Rect& room) {
    Parts small, large;
    for (const Part& part : parts) {
        if (IsPattern(part.Name, part.Class)) {
            Add(parent, part, kPatternSize).append_attribute("hidden") = true;
        } else {
            (IsLarge(part.Class) ? large : small).push_back(part);
        }
    }
    Rect left = room, right = room;
    if (!small.empty() && !large.empty()) {
        left.Width = right.Width = room.Width / 2;
        right.X += left.Width;
    }
    ArrangeAlike(parent, small, left, 60);
    ArrangeAlike(parent, large, right, room.Height);
}

/// In lines from the top left, with columns enough that all have room.
void LayoutWriter::ArrangeAlike(pugi::xml_node parent, const Parts& parts, const Rect& room, float highest) {
    if (parts.empty()) return;
    constexpr float kShape = 4, kGap = 6;  // widgets are wider than high
    auto count = static_cast<float>(parts.size());
    float columns = std::clamp(std::round(std::sqrt(count * room.Width / room.Height / kShape)), 1.0f, count);
    Vector2 cell {room.Width / columns, std::min(room.Height / std::ceil(count / columns), highest)};
    for (size_t i = 0; i < parts.size(); ++i) {
        auto index = static_cast<float>(i), line = std::floor(index / columns);
        pugi::xml_node node = Add(parent, parts[i], cell - Vector2 {kGap, kGap});
        node.append_attribute("anchor") = "top-left";
        node.append_attribute("pivot") = "0 1";
        Text place = Format("{0} {1}", room.X + cell.X * (index - line * columns), -room.Y - cell.Y * line);
        node.append_attribute("pos") = std::string(place).c_str();
    }
}

pugi::xml_node LayoutWriter::Add(pugi::xml_node parent, const Part& part, Vector2 size) {
    const Look* look = part.Class ? FindLook(*part.Class) : nullptr;
    pugi::xml_node node;
    if (look) {
        pugi::xml_document drawn;
        drawn.load_string(std::string(Format(look->Xml, part.Name, CaptionOf(part.Name))).c_str());
        node = parent.append_copy(drawn.document_element());
    } else {
        node = parent.append_child(part.Class ? std::string(part.Class->Name).c_str() : "Object");
    }
    node.append_attribute("name") = std::string(part.Name).c_str();
    node.append_attribute("size") = std::string(Format("{0} {1}", size.X, size.Y)).c_str();
    if (!look && part.Class) {
        _open.push_back(part.Class);
        Arrange(node, BindAll(node, *part.Class, part.Name + "."), {0, 0, size.X, size.Y});
        _open.pop_back();
    }
    return node;
}

/// Files of another source, and layouts that are written when they are read.
class WithLayouts final : public FileSource {
public:
    explicit WithLayouts(std::shared_ptr<const FileSource> files) : _files(std::move(files)) {
        _paths = _files->Paths();
        std::set<Text> known;
        for (const Text& path : _paths) known.insert(path.ToLower());
        std::map<Text, const ComponentInfo*> missing;
        for (const Window::Kind& kind : Window::Kinds()) {
            Text path = kind.Setup->Template + ".xml";
            if (kind.Setup->Template.IsEmpty() || AssetLoader::IsResourcesPath(path) || known.contains(path.ToLower())) continue;
            const ComponentInfo*& window = missing[path];
            if (!window || kind.Class->Name < window->Name) window = kind.Class;
        }
        for (const auto& [path, window] : missing) {
            _paths.Add(path);
            _windows.push_back(window);
        }
    }

    Bytes Read(uint32_t index) const override {
        uint32_t count = _files->Paths().Count();
        if (index < count) return _files->Read(index);
        Text layout = PlainLayout(*_windows[index - count]);
        return {layout.View().begin(), layout.View().end()};
    }

private:
    std::shared_ptr<const FileSource> _files;
    std::vector<const ComponentInfo*> _windows;
};

}  // namespace

Text PlainLayout(const ComponentInfo& window) {
    return LayoutWriter().Write(window);
}

std::shared_ptr<FileSource> WithPlainLayouts(std::shared_ptr<const FileSource> files) {
    return std::make_shared<WithLayouts>(std::move(files));
}

}  // namespace game
