#include "engine/scroll/Scroller.h"

#include "engine/scene/Frame.h"
#include "engine/time/Clock.h"
#include "engine/ui/ClickArea.h"
#include "engine/ui/ClipArea.h"

namespace engine {

COMPONENT_FIELDS(Scroller)

struct ScrollStep {
    static inline std::vector<Handle<Scroller>> Active;

    static void Run() {
        std::erase_if(Active, [](const Handle<Scroller>& scroller) { return !scroller; });
        for (const Handle<Scroller>& scroller : std::vector(Active)) {
            if (scroller) Guard(scroller->ClassName(), "layout", [&] { scroller->Settle(); });
        }
    }
};

namespace {

constexpr float kUnitsPerWheelStep = 80;

// Between the layout groups and the events for changed sizes.
const StepRegistrar scrollStep {Step::Layout, &ScrollStep::Run, 50};

}  // namespace

void Scroller::OnCreated() {
    Object().GetOrAdd<ClickArea>();
    View().GetOrAdd<ClipArea>();
    using enum PointerKind;
    for (PointerKind kind : {BeginDrag, Drag, EndDrag, Wheel}) Object().Pointer(kind).Bind({this, &Scroller::OnPointer});
}

void Scroller::OnShown() {
    ScrollStep::Active.push_back(this);
}

void Scroller::OnHidden() {
    std::erase(ScrollStep::Active, Handle<Scroller>(this));
    Rest();
    _isDragged = false;
}

void Scroller::OnPointer(const PointerEvent& event) {
    if (!IsActive()) return;
    switch (event.Kind) {
        case PointerKind::BeginDrag:
            _isDragged = true;
            Rest();
            break;
        case PointerKind::EndDrag: _isDragged = false; break;
        case PointerKind::Wheel:
            Rest();
            MoveBy(Vector2 {event.Delta.Y, -event.Delta.Y} * kUnitsPerWheelStep);
            break;
        default: {
            double now = Clock::RealNow();
            auto seconds = static_cast<float>(std::max(now - _lastMove, 0.001));
            _speed = Mix(_speed, event.DeltaUnits / seconds, 0.5f);
            _lastMove = now;
            MoveBy(event.DeltaUnits);
        }
    }
}

void Scroller::OnFrame() {
    double now = Clock::RealNow();
    auto seconds = static_cast<float>(now - _lastMove);
    if (_isDragged) {
        if (seconds > 0.1f) Rest();  // it was held still
        return;
    }
    _lastMove = now;
    if (_speed == Vector2::Zero) return;
    MoveBy(_speed * seconds);
    _speed = _speed * std::pow(0.05f, seconds);
    if (_speed.Length() < 10) Rest();
}

}  // namespace engine
