#include "engine/animation/StatePlayer.h"

#include "engine/tween/Appearance.h"
#include "libs/utilities/Format.h"

namespace engine {

COMPONENT_FIELDS(StatePlayer, file, speed)

namespace {

void Write(SceneObject& object, Controller::Property property, const KeyLine::Value& v) {
    switch (property) {
        case Controller::Property::Active: return object.Show(v[0] != 0);
        case Controller::Property::Pos: return object.SetAnchorPosition({v[0], v[1], v[2]});
        case Controller::Property::Scale: return object.SetScale({v[0], v[1], v[2]});
        case Controller::Property::Angles: return object.SetAngles({v[0], v[1], v[2]});
        case Controller::Property::Alpha: return Appearance::SetAlpha(object, v[0]);
        case Controller::Property::Color: return Appearance::SetColor(object, {v[0], v[1], v[2], v[3]});
        case Controller::Property::Fill: return Appearance::SetFill(object, v[0]);
    }
}

}  // namespace

void StatePlayer::Begin() {
    ++_begun;
    _played = file;
    _layers.clear();
    if (!file) return;
    for (const Controller::Layer& layer : file->Layers) {
        _layers.push_back({.Layer = &layer});
        Enter(_layers.back(), layer.States[layer.Start]);
    }
}

StatePlayer::Playing* StatePlayer::FindLayer(std::string_view state) {
    if (_played != file) Begin();
    for (Playing& layer : _layers) {
        if (layer.Layer->Find(state)) return &layer;
    }
    return nullptr;
}

void StatePlayer::Enter(Playing& layer, const Controller::State& state) {
    layer.State = &state;
    layer.Time = 0;
    layer.NextEvent = 0;
    ++layer.Pass;
    layer.Targets.assign(state.Tracks.size(), {});
    Sample(layer);
}

void StatePlayer::Play(std::string_view state) {
    if (Playing* layer = FindLayer(state)) Enter(*layer, *layer->Layer->Find(state));
}

void StatePlayer::Finish() {
    if (_played != file) Begin();
    uint32_t begun = _begun;
    for (size_t i = 0; i < _layers.size() && _begun == begun; ++i) ToEnd(_layers[i]);
}

void StatePlayer::Finish(std::string_view state) {
    Playing* layer = FindLayer(state);
    if (!layer) return;
    if (layer->State->Name != state) Enter(*layer, *layer->Layer->Find(state));
    ToEnd(*layer);
}

Text StatePlayer::MissingOperation() const {
    if (!file) return {};
    for (const Controller::Layer& layer : file->Layers) {
        for (const Controller::State& state : layer.States) {
            for (const Controller::Event& event : state.Events) {
                auto has = [&](const auto& component) { return component->Info().FindOperation(event.Call); };
                if (std::ranges::none_of(Object().RawComponents(), has)) return event.Call;
            }
        }
    }
    return {};
}

Text StatePlayer::MissingObject() const {
    if (!file) return {};
    for (const Controller::Layer& layer : file->Layers) {
        for (const Controller::State& state : layer.States) {
            for (const Controller::Track& track : state.Tracks) {
                if (!track.Object.IsEmpty() && !Object().Child(track.Object)) return track.Object;
            }
        }
    }
    return {};
}

Text StatePlayer::State() const {
    return _layers.empty() ? Text() : _layers[0].State->Name;
}

float StatePlayer::Progress() const {
    if (_layers.empty()) return 0;
    const Playing& first = _layers[0];
    return first.Time >= first.State->Seconds ? 1 : static_cast<float>(first.Time / first.State->Seconds);
}

void StatePlayer::OnObjectShown() {
    _triggers.clear();  // they were meant for the show before
    Begin();
}

void StatePlayer::OnMotion() {
    if (_played != file) Begin();
    double seconds = Clock::FrameSeconds() * speed;
    uint32_t begun = _begun;
    for (size_t i = 0; i < _layers.size() && _begun == begun && IsActive(); ++i) Step(_layers[i], seconds);
}

void StatePlayer::Step(Playing& layer, double seconds) {
    // The limit keeps states without a length that lead in a circle from freezing the frame.
    for (int passes = 0; passes < 100; ++passes) {
        if (auto* next = WayOn(layer, /*atEnd=*/false)) Enter(layer, *next);
        double end = layer.State->Seconds;
        layer.Time += seconds;
        bool isOver = Clock::HasPassed(end, layer.Time);
        seconds = std::max(layer.Time - end, 0.0);
        if (isOver) layer.Time = end;
        Sample(layer);
        if (!RaiseEvents(layer) || !isOver) return;
        if (auto* next = WayOn(layer, /*atEnd=*/true)) {
            Enter(layer, *next);
        } else if (layer.State->Loop) {
            Enter(layer, *layer.State);
        } else {
            return;
        }
    }
}

void StatePlayer::ToEnd(Playing& layer) {
    layer.Time = layer.State->Seconds;
    Sample(layer);
    RaiseEvents(layer);
}

bool StatePlayer::RaiseEvents(Playing& layer) {
    uint32_t begun = _begun, pass = layer.Pass;
    Asset<Controller> keep = _played;  // a call may replace it while `event` refers to it
    while (layer.NextEvent < layer.State->Events.size()) {
        const Controller::Event& event = layer.State->Events[layer.NextEvent];
        if (!Clock::HasPassed(event.At, layer.Time)) return true;
        ++layer.NextEvent;
        if (!Holds(event.When)) continue;
        CallBeside(event);
        // If the call has shown the object anew, `layer` is gone.
        if (!GetLife().IsAlive() || _begun != begun || layer.Pass != pass) return false;
    }
    return true;
}

void StatePlayer::CallBeside(const Controller::Event& event) {
    std::vector<Handle<Component>> beside;
    for (auto& component : Object().RawComponents()) {
        if (component->Info().FindOperation(event.Call)) beside.push_back(component.get());
    }
    if (beside.empty()) Log::Warning(Format("{0}: nothing on {1} has the operation {2}.", file->Path, Object().Name(), event.Call));
    for (const Handle<Component>& component : beside) {
        if (component) Guard(component->ClassName(), event.Call, [&] { component->Call(event.Call, event.Data); });
    }
}

void StatePlayer::Sample(Playing& layer) {
    for (size_t i = 0; i < layer.Targets.size(); ++i) {
        const Controller::Track& track = layer.State->Tracks[i];
        Handle<SceneObject>& target = layer.Targets[i];
        if (!target) target = track.Object.IsEmpty() ? Handle<SceneObject>(Object()) : Object().Child(track.Object);
        if (!target) continue;
        float time = static_cast<float>(layer.Time);
        Write(*target, track.Property, track.Property == Controller::Property::Active ? track.Keys.StepAt(time) : track.Keys.At(time));
    }
}

bool StatePlayer::Holds(const Controller::Condition& condition) {
    if (condition.Is == Controller::Condition::Always) return true;
    if (condition.Is == Controller::Condition::Trigger) return _triggers.erase(condition.Name) > 0;
    auto found = _numbers.find(condition.Name);
    int32_t value = found == _numbers.end() ? 0 : found->second;
    const bool isEqual = value == condition.Value;
    return condition.Is == Controller::Condition::Equal ? isEqual : !isEqual;
}

const Controller::State* StatePlayer::WayOn(const Playing& layer, bool atEnd) {
    for (const Controller::Way& way : layer.State->Ways) {
        if ((atEnd || way.Now) && Holds(way.When)) return layer.Layer->Find(way.To);
    }
    return nullptr;
}

}  // namespace engine
