#pragma once

#include "core/Prelude.h"
#include "engine/scene/SceneObject.h"

namespace game {

/// A routine whose owner can ask whether it is over. An empty one is over. One whose host was hidden or destroyed is not, unlike what its
/// handle says.
class RoutineEx {
public:
    RoutineEx() = default;
    RoutineEx(const Handle<Component>& mb, Routine payload)
        : _isStopped(std::make_shared<bool>(false)), _nested(mb->Start(std::move(payload))) {}

    bool terminated() const {
        return !_isStopped || *_isStopped || _nested.Outcome() == RoutineOutcome::Ended || _nested.Outcome() == RoutineOutcome::Failed;
    }
    void Stop() {
        if (_isStopped) *_isStopped = true;
        _nested.Stop();
    }
    // `co_await routine` waits until it is over.
    bool IsDone() const { return terminated(); }

private:
    std::shared_ptr<bool> _isStopped;  // whoever waits has a copy
    RoutineHandle _nested;
};

/// A component that takes some time to start.
class IWaitableStarter {
public:
    virtual bool Started() const = 0;

protected:
    ~IWaitableStarter() = default;
};

/// Returns a function that is true once all starters below the object have started, `self` aside. Whoever waits calls it each frame. It is
/// empty when there are no starters.
inline std::function<bool()> GetChildrenComponentsWaiter(const Handle<SceneObject>& object, const IWaitableStarter* self = nullptr) {
    Array<Handle<IWaitableStarter>> starters = object->AllBelow<IWaitableStarter>();
    if (starters.IsEmpty()) return {};
    starters.RemoveIf([&](const Handle<IWaitableStarter>& starter) { return starter.Get() == self; });
    return [starters] { return std::ranges::all_of(starters, [](const auto& starter) { return !starter || starter->Started(); }); };
}

}  // namespace game
