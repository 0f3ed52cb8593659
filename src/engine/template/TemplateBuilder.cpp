#include "engine/template/TemplateBuilder.h"

#include "engine/animation/StatePlayer.h"
#include "engine/log/Log.h"
#include "engine/scene/Anchor.h"
#include "engine/template/Expansion.h"
#include "engine/template/Steering.h"
#include "engine/ui/Image.h"
#include "engine/ui/Layout.h"
#include "libs/utilities/Format.h"

namespace engine {

namespace {

// Attributes of the object itself, not fields of its component.
constexpr std::string_view kObjectAttributes[] {"name", "hidden", "tag",   "layer", "anchor", "stretch", "inset",
                                                "pos",  "size",   "pivot", "scale", "angles", "at",      "grow"};

/// The field `size` that sprites in the world, particles and the like have themselves. The attribute then sets it, not the object's size.
Field OwnSize(std::span<Component* const> components) {
    return !components.empty() && dynamic_cast<Drawable*>(components.front()) ? components.front()->FindFileField("size") : Field();
}

}  // namespace

void TemplateBuilder::Build() {
    pugi::xml_node root = _xml.Root();
    if (root.name() == std::string_view("Scene")) {
        for (pugi::xml_node node : root.children()) MakeObject(node, nullptr);
    } else {
        MakeObject(root, nullptr);
    }
    for (const Made& made : _made) Fill(made);
    for (const Made& made : _made) BindByName(made);
    for (const Made& made : _made) {
        for (pugi::xml_node node : made.Node.children("on")) Bind(node, *made.Object);
        auto player = made.Object->Get<StatePlayer>();
        Text missing = player ? player->MissingOperation() : Text();
        if (!missing.IsEmpty()) _xml.Fail(made.Node, Format("the controller calls {0}, which no component beside it has.", missing));
        missing = player && !made.Single ? player->MissingObject() : Text();
        if (!missing.IsEmpty())
            Log::Warning(_xml.PlaceOf(made.Node).Describe(Format("the controller moves {0}, but no object has that path.", missing)));
    }
}

void TemplateBuilder::MakeObject(pugi::xml_node node, SceneObject* parent) {
    if (!IsObjectElement(node)) _xml.Fail(node, Format("<{0}> has no meaning here.", node.name()));
    std::string_view kind = node.name(), name = node.attribute("name").value();
    Made made {.Node = node};
    made.Object = &_objects.Make(kind, parent);
    if (kind != "Object") AddComponent(node, made);
    if (!name.empty()) {
        if (name.find_first_of(" ,/#@") != std::string_view::npos) _xml.Fail(node, Format("\"{0}\" is no name.", name));
        made.Object->SetName(name);
    }
    SceneObject* object = made.Object;
    _names[name.empty() ? kind : name].push_back({object, nullptr, _xml.PlaceOf(node, node.attribute("name")).File});
    _made.push_back(made);

    // Components first: another template may take the root while its children still load.
    for (pugi::xml_node with : node.children("with")) {
        for (pugi::xml_node component : with.children()) {
            Made single {.Node = component, .Object = object};
            AddComponent(component, single);
            single.Single = single.Components.front();
            if (pugi::xml_attribute own = component.attribute("name")) {
                _names[own.value()].push_back({object, single.Single, _xml.PlaceOf(component, own).File});
                _componentNames[single.Single] = own.value();
            }
            _made.push_back(std::move(single));
        }
    }
    for (pugi::xml_node child : node.children()) {
        std::string_view element = child.name();
        if (IsObjectElement(child)) {
            MakeObject(child, object);
        } else if (element != "with" && element != "on" && !FieldReader::IsFieldElement(element)) {
            _xml.Fail(child, Format("<{0}> has no meaning here.", element));
        }
    }
}

void TemplateBuilder::AddComponent(pugi::xml_node node, Made& made) {
    const ComponentInfo* info = ComponentInfo::Find(node.name());
    if (!info || !info->Make) _xml.Fail(node, Format("there is no component \"{0}\".", node.name()));
    if (Steering::Has(*info) && !_maySteer) _xml.Fail(node, Format("\"{0}\" is for the program's own files alone.", node.name()));
    size_t before = made.Object->RawComponents().size();
    made.Object->Add(*info);
    // It may have added others, whose fields may stand on its element too.
    for (auto& component : made.Object->RawComponents().subspan(before)) made.Components.push_back(component.get());
}

Field TemplateBuilder::FindField(pugi::xml_node at, pugi::xml_attribute attribute, const Made& made, std::string_view name) const {
    for (Component* component : made.Components) {
        if (Field field = component->FindFileField(name)) return field;
    }
    for (auto& component : made.Object->RawComponents()) {
        if (Field field = made.Single ? Field() : component->FindFileField(name)) return field;
    }
    _xml.Fail(at, attribute, Format("{0} has no field \"{1}\".", made.Node.name(), name));
}

void TemplateBuilder::Fill(const Made& made) {
    pugi::xml_node node = made.Node;
    XmlFile::Place at;  // of the value that is being read
    const auto point = [&](const HandleType& type, void* handle, std::string_view name) {
        return Point(at, *made.Object, type, handle, name);
    };
    const auto refuseCircle = [&](const AnyAsset& asset) {
        auto other = Asset<Template>::From(asset);
        if (!other || other->_group) return;
        _xml.Fail(node, "two templates cannot hold each other; name one as a pattern, with \"@\".");
    };
    FieldReader reader(_xml, {.File = _path, .Point = point, .OnAsset = refuseCircle}, &_filled);
    if (!made.Single) SetUp(made);
    for (pugi::xml_attribute attribute : node.attributes()) {
        std::string_view name = attribute.name();
        bool isOwnSize = name == "size" && OwnSize(made.Components);
        bool isOfObject = !isOwnSize && std::ranges::find(kObjectAttributes, name) != std::end(kObjectAttributes);
        bool isReadAlready = made.Single ? name == "name" : isOfObject;
        if (isReadAlready) continue;
        at = _xml.PlaceOf(node, attribute);
        if (name == "enabled" && !made.Components.empty()) {
            made.Components.front()->Enable(_xml.Get<bool>(node, "enabled"));
        } else {
            reader.Read(node, attribute, FindField(node, attribute, made, name));
        }
    }
    for (pugi::xml_node child : node.children()) {
        if (FieldReader::IsFieldElement(child.name())) {
            at = _xml.PlaceOf(child);
            reader.ReadElement(child, FindField(child, child.attribute("field"), made, child.attribute("field").value()));
        } else if (made.Single) {
            _xml.Fail(child, Format("<{0}> has no meaning here.", child.name()));
        }
    }
}

void TemplateBuilder::SetUp(const Made& made) {
    pugi::xml_node node = made.Node;
    SceneObject& object = *made.Object;
    object.Show(!_xml.Get<bool>(node, "hidden", !object.IsShown()));
    object.SetTag(_xml.Get<Text>(node, "tag", object.Tag()));
    int layer = _xml.Get<int>(node, "layer", object.Parent() ? object.Parent()->Layer() : object.Layer());
    if (layer < 0 || layer > 31) _xml.Fail(node, node.attribute("layer"), "layers go from 0 to 31.");
    if (layer != object.Layer()) object.SetLayerBelow(layer);
    object.SetScale(_xml.Get<Vector3>(node, "scale", object.Scale()));
    if (node.attribute("angles")) object.SetAngles(_xml.Get<Vector3>(node, "angles"));
    object.SetPivot(_xml.Get<Vector2>(node, "pivot", node.attribute("at") ? ShareOf(_xml.Get<Anchor>(node, "at")) : object.Pivot()));
    Place(node, object, !OwnSize(made.Components));
    PlaceInLine(node, object);
    // An image is a plain colour only where the layout asks for just that; else it waits for a sprite.
    Handle<Image> image = Expansion::IsThemed(_path) || node.attribute("sprite") ? object.Get<Image>() : nullptr;
    if (image && std::ranges::count(made.Components, image.Get())) image->plain = node.attribute("color") && !node.attribute("sprite");
}

void TemplateBuilder::PlaceInLine(pugi::xml_node node, SceneObject& object) {
    Handle<LineLayout> line = object.Parent() ? object.Parent()->Get<LineLayout>() : nullptr;
    pugi::xml_attribute grow = node.attribute("grow");
    if (grow && !line) _xml.Fail(node, grow, "only what lies in a Row or Column can grow.");
    Handle<LayoutSize> asked = object.Get<LayoutSize>();
    if (!line || node.select_node("with/LayoutSize[@ignore='true']")) return;

    // A side that is not given, or 0, takes all the room across the line. Along the line it takes what its content needs or, where that is
    // not known and it would have filled its parent, what is left.
    Vector2 size = _xml.Get<Vector2>(node, "size");
    bool isRow = line->Direction() == Axis::Horizontal;
    float Vector2::* along = isRow ? &Vector2::X : &Vector2::Y;
    float Vector2::* across = isRow ? &Vector2::Y : &Vector2::X;
    Vector2 from = object.AnchorFrom(), to = object.AnchorTo(), low = object.CornerFrom(), high = object.CornerTo();
    bool fills = from.*along != to.*along, fits = size.*along == 0 && !grow && !asked;
    if (grow || (fits && fills && !object.Get<Sized>())) object.GetOrAdd<LayoutSize>()->grow = _xml.Get<float>(node, "grow", 1);
    if (fills) {
        to.*along = from.*along;
        high.*along = low.*along + size.*along;
    }
    bool fillsAcross = (size.*across == 0 && !asked) || from.*across != to.*across;
    if (fillsAcross && !node.attribute("inset")) {
        from.*across = 0;
        to.*across = 1;
        low.*across = isRow ? line->padding.Bottom : line->padding.Left;
        high.*across = -(isRow ? line->padding.Top : line->padding.Right);
    }
    object.SetAnchors(from, to);
    object.SetCorners(low, high);
    if (fits && object.Get<Sized>()) {
        Handle<FitContent> fit = object.GetOrAdd<FitContent>();
        (isRow ? fit->fitWidth : fit->fitHeight) = true;
    }
}

void TemplateBuilder::Place(pugi::xml_node node, SceneObject& object, bool takesSize) {
    Vector2 from = object.AnchorFrom(), to = object.AnchorTo();
    ReadAnchors(node, from, to);
    Vector2 size = object.SizeOverAnchors(), pivot = object.Pivot(), newSize = takesSize ? _xml.Get<Vector2>(node, "size", size) : size;
    Vector3 place = object.AnchorPosition(), newPlace = _xml.Get<Vector3>(node, "pos", place);
    Sides inset = _xml.Get<Sides>(node, "inset");
    bool isInset = node.attribute("inset") || node.attribute("stretch") || node.attribute("anchor") || node.attribute("at");
    bool isMoved = node.attribute("pos");

    auto placeAlong = [&](float Vector2::* axis, float Vector3::* axis3, float low, float high) {
        if (from.*axis == to.*axis) {
            size.*axis = newSize.*axis;
            place.*axis3 = newPlace.*axis3;
            return;
        }
        if (isInset) {
            size.*axis = -low - high;
            place.*axis3 = low + size.*axis * pivot.*axis;
        }
        if (isMoved) place.*axis3 += newPlace.*axis3;
    };
    placeAlong(&Vector2::X, &Vector3::X, inset.Left, inset.Right);
    placeAlong(&Vector2::Y, &Vector3::Y, inset.Bottom, inset.Top);
    place.Z = newPlace.Z;
    object.SetAnchors(from, to);
    object.SetSizeOverAnchors(size);
    object.SetAnchorPosition(place);
}

void TemplateBuilder::ReadAnchors(pugi::xml_node node, Vector2& from, Vector2& to) const {
    if (node.attribute("at")) from = to = ShareOf(_xml.Get<Anchor>(node, "at"));
    if (pugi::xml_attribute anchor = node.attribute("anchor")) {
        float shares[4];
        Anchor place;
        if (ParseNumbers(anchor.value(), shares, 4)) {
            from = {shares[0], shares[1]};
            to = {shares[2], shares[3]};
        } else if (ParseValue(TypeOf<Anchor>(), anchor.value(), &place)) {
            from = to = ShareOf(place);
        } else {
            _xml.Fail(node, anchor, Format("\"{0}\" is no place.", anchor.value()));
        }
    }
    pugi::xml_attribute stretch = node.attribute("stretch");
    if (!stretch) return;
    std::string_view sides = stretch.value();
    if (sides != "all" && sides != "width" && sides != "height") {
        _xml.Fail(node, stretch, Format("\"{0}\" is none of all, width, height.", sides));
    }
    if (sides != "height") {
        from.X = 0;
        to.X = 1;
    }
    if (sides != "width") {
        from.Y = 0;
        to.Y = 1;
    }
}

TemplateBuilder::Named TemplateBuilder::Find(const XmlFile::Place& at, std::string_view path, const SceneObject& from) const {
    std::string_view name = path.substr(0, path.find('/'));
    auto named = _names.find(name);
    // What the same file has named goes first, and of that the nearest: below the object, then below its parent and so on.
    std::vector<Named> best;
    std::pair<bool, int> bestRank;
    for (Named one : named == _names.end() ? std::vector<Named>() : named->second) {
        std::pair rank {one.File != at.File, one.Object == &from ? 1 : 0};
        for (const SceneObject* around = &from; around && !one.Object->IsWithin(*around); around = around->Parent().Get()) ++rank.second;
        if (name.size() < path.size()) one = {one.Object->Child(path.substr(name.size() + 1)).Get(), nullptr};
        if (!one.Object || (!best.empty() && rank > bestRank)) continue;
        if (rank != bestRank) best.clear();
        bestRank = rank;
        best.push_back(one);
    }
    if (best.empty()) at.Fail(Format("there is no object \"{0}\".", path));
    if (best.size() > 1) at.Fail(Format("\"{0}\" fits several objects; write a path.", path));
    return best.front();
}

void TemplateBuilder::BindByName(const Made& made) {
    XmlFile::Place at = _xml.PlaceOf(made.Node);
    for (Component* component : made.Components) {
        Array<Text> unbound;
        try {
            unbound = FieldBinder(_filled, _componentNames).Bind(*component);
        } catch (const FormatError& error) {
            at.Fail(error.Message());
        }
        if (!Expansion::IsThemed(_path)) continue;
        for (const Text& field : unbound) Log::Warning(at.Describe(field + " is not bound: no object has its name."));
    }
}

bool TemplateBuilder::Point(const XmlFile::Place& at, const SceneObject& from, const HandleType& type, void* handle,
                            std::string_view name) const {
    if (name.starts_with("@")) {
        Asset<Template> other = _find(name.substr(1));
        return !other || (other->Root() && type.PointInto(handle, *other->Root()));
    }
    Named found = Find(at, name, from);
    return found.Single ? type.Point(handle, found.Single) : type.PointInto(handle, *found.Object);
}

void TemplateBuilder::Bind(pugi::xml_node node, SceneObject& object) {
    constexpr std::string_view known[] {"event", "target", "call", "text", "int", "float"};
    for (pugi::xml_attribute attribute : node.attributes()) {
        if (std::ranges::find(known, attribute.name()) == std::end(known)) _xml.Fail(node, attribute, "this has no meaning here.");
    }
    std::optional<EventRecord> constants;
    if (node.attribute("text") || node.attribute("int") || node.attribute("float")) {
        constants = {.Text = _xml.Get<Text>(node, "text"), .Int = _xml.Get<int>(node, "int"), .Float = _xml.Get<float>(node, "float")};
    }
    Handle<Node> target;
    if (pugi::xml_attribute name = node.attribute("target")) {
        Named found = Find(_xml.PlaceOf(node, name), name.value(), object);
        target = found.Single ? Handle<Node>(found.Single) : found.Object;
    } else {
        SceneObject* root = &object;
        while (root->Parent()) root = root->Parent().Get();
        target = root;
    }
    try {
        object.Bind(node.attribute("event").value(), target, node.attribute("call").value(), std::move(constants));
    } catch (const ArgumentError& error) {
        _xml.Fail(node, error.Message());
    }
}

}  // namespace engine
