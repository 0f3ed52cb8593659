#include "engine/animation/Controller.h"

#include "engine/assets/XmlFile.h"
#include "libs/utilities/Format.h"

namespace engine {
namespace {

struct PropertyForm {
    const char* Name;
    Controller::Property Property;
    size_t Least;             // numbers that a key must have
    KeyLine::Value Defaults;  // for numbers that a key leaves out
};
constexpr PropertyForm kForms[] {
    {"pos", Controller::Property::Pos, 2, {}},       {"scale", Controller::Property::Scale, 2, {1, 1, 1}},
    {"angles", Controller::Property::Angles, 3, {}}, {"alpha", Controller::Property::Alpha, 1, {}},
    {"fill", Controller::Property::Fill, 1, {}},     {"color", Controller::Property::Color, 0, {}},
    {"active", Controller::Property::Active, 0, {}},
};

bool ParseKeyValue(const PropertyForm& form, std::string_view text, KeyLine::Value& value) {
    if (form.Property == Controller::Property::Color) {
        Color color;
        if (!Color::TryParse(text, color)) return false;
        value = {color.R, color.G, color.B, color.A};
        return true;
    }
    if (form.Property == Controller::Property::Active) {
        value[0] = text == "true";
        return text == "true" || text == "false";
    }
    value = form.Defaults;
    const size_t most = form.Least == 1 ? 1 : 3;
    return ParseNumbers(text, {value.data(), most}, form.Least);
}

class Reader {
public:
    explicit Reader(const AssetFile& file) : _xml(file, "controller") {}

    std::shared_ptr<Controller> Read() {
        auto controller = std::make_shared<Controller>();
        pugi::xml_node root = _xml.Root();
        _xml.AllowOnly({"start"}, root);
        // States outside of a <layer> form one of their own.
        if (root.child("state") || !root.child("layer")) controller->Layers.push_back(ReadLayer(root));
        for (pugi::xml_node layer : root.children("layer")) {
            _xml.AllowOnly({"start"}, layer);
            controller->Layers.push_back(ReadLayer(layer));
        }
        return controller;
    }

private:
    XmlFile _xml;

    Controller::Layer ReadLayer(pugi::xml_node node) const {
        Controller::Layer layer;
        for (pugi::xml_node state : node.children("state")) layer.States.push_back(ReadState(state));
        if (layer.States.empty()) _xml.Fail(node, "there is no state.");
        if (Text start = _xml.Get<Text>(node, "start"); !start.IsEmpty()) layer.Start = IndexOf(layer, node, start);
        for (pugi::xml_node state : node.children("state")) {
            for (pugi::xml_node way : state.children("go")) IndexOf(layer, way, way.attribute("to").value());  // fails for an unknown state
        }
        return layer;
    }

    size_t IndexOf(const Controller::Layer& layer, pugi::xml_node node, const Text& name) const {
        const Controller::State* state = layer.Find(name);
        if (!state) _xml.Fail(node, Format("there is no state \"{0}\".", name));
        return static_cast<size_t>(state - layer.States.data());
    }

    Controller::State ReadState(pugi::xml_node node) const {
        _xml.AllowOnly({"name", "seconds", "loop"}, node);
        Controller::State state {.Name = _xml.Get<Text>(node, "name"),
                                 .Seconds = std::max(_xml.Get<double>(node, "seconds"), 0.0),
                                 .Loop = _xml.Get<bool>(node, "loop")};
        for (pugi::xml_node part : node.children()) {
            std::string_view kind = part.name();
            if (kind == "event") {
                Controller::Event event = ReadEvent(part, state.Seconds);
                auto isEarlier = [](double at, const Controller::Event& other) { return at < other.At; };
                state.Events.insert(std::upper_bound(state.Events.begin(), state.Events.end(), event.At, isEarlier), event);
            } else if (kind == "go") {
                _xml.AllowOnly({"to", "when", "now"}, part);
                state.Ways.push_back({part.attribute("to").value(), ReadCondition(part), _xml.Get<bool>(part, "now")});
            } else if (kind == "track") {
                ReadTracks(part, state.Tracks);
            } else if (part.type() == pugi::node_element) {
                _xml.Fail(part, Format("unknown element <{0}>.", kind));
            }
        }
        return state;
    }

    Controller::Event ReadEvent(pugi::xml_node node, double end) const {
        _xml.AllowOnly({"at", "call", "text", "int", "float", "when"}, node);
        bool atEnd = node.attribute("at").value() == std::string_view("end");
        return {.At = atEnd ? end : std::clamp(_xml.Get<double>(node, "at"), 0.0, end),
                .Call = _xml.Get<Text>(node, "call"),
                .Data = {.Text = _xml.Get<Text>(node, "text"), .Int = _xml.Get<int>(node, "int"), .Float = _xml.Get<float>(node, "float")},
                .When = ReadCondition(node)};
    }

    Controller::Condition ReadCondition(pugi::xml_node node) const {
        Text when = _xml.Get<Text>(node, "when").Trim();
        if (when.IsEmpty()) return {};
        size_t sign = when.View().find('=');
        if (sign == std::string_view::npos) return {Controller::Condition::Trigger, when};
        bool differs = sign > 0 && when.View()[sign - 1] == '!';
        Controller::Condition condition {differs ? Controller::Condition::NotEqual : Controller::Condition::Equal,
                                         Text(when.View().substr(0, sign - differs)).Trim()};
        if (!ParseValue(TypeOf<int32_t>(), Text(when.View().substr(sign + 1)).Trim(), &condition.Value)) {
            _xml.Fail(node, Format("\"{0}\" is no condition.", when));
        }
        return condition;
    }

    void ReadTracks(pugi::xml_node node, std::vector<Controller::Track>& tracks) const {
        for (pugi::xml_attribute attribute : node.attributes()) {
            std::string_view name = attribute.name();
            if (name == "object") continue;
            auto form = std::ranges::find_if(kForms, [&](auto& f) { return f.Name == name; });
            if (form == std::end(kForms)) _xml.Fail(node, Format("a track cannot set \"{0}\".", name));
            Controller::Track track {_xml.Get<Text>(node, "object"), form->Property, {}};
            auto parse = [&](std::string_view text, KeyLine::Value& value) { return ParseKeyValue(*form, text, value); };
            if (!KeyLine::TryParse(attribute.value(), track.Keys, parse)) {
                _xml.Fail(node, Format("\"{0}\" is no list of times and values for {1}.", attribute.value(), name));
            }
            tracks.push_back(std::move(track));
        }
    }
};

}  // namespace

const AssetKind Controller::Kind {"Controller", ".controller", [](const AssetFile& file) -> AnyAsset { return Reader(file).Read(); }};

const Controller::State* Controller::Layer::Find(std::string_view name) const {
    auto found = std::ranges::find_if(States, [&](const State& state) { return state.Name == name; });
    return found == States.end() ? nullptr : &*found;
}

}  // namespace engine
