#pragma once

#include "engine/animation/Controller.h"
#include "engine/scene/SceneObject.h"

#include <set>

namespace engine {

/// Plays the states of a controller on the objects below it. It begins with the start state each time its object is shown; while it is
/// disabled it stands still. States, parameters and triggers that the file does not have are ignored.
class StatePlayer final : public Component {
    COMPONENT(StatePlayer)
public:
    Asset<Controller> file;
    float speed = 1;

    /// Plays this state from its start.
    void Play(std::string_view state);
    /// Moves the current state of every layer to its end and raises its remaining events at once. The next states begin in the next motion
    /// step. So an opening that is skipped still raises its end event, and only once.
    void Finish();
    /// Moves this state to its end in the same way, in place of the one that plays.
    void Finish(std::string_view state);
    /// An operation that the file calls but no component of this object has; empty when there is none.
    Text MissingOperation() const;
    /// The path of an object that the file moves but that does not exist; empty when there is none.
    Text MissingObject() const;
    /// The name of the first layer's state.
    Text State() const;
    /// How far the first layer's state has played; 1 at its end.
    float Progress() const;

    void SetInt(const Text& name, int32_t value) { _numbers[name] = value; }
    /// The trigger stays set until a condition uses it up or the object is shown anew.
    void Fire(const Text& trigger) { _triggers.insert(trigger); }

    static constexpr Motion MotionStep = Motion::Controller;

protected:
    void OnObjectShown() override;
    void OnMotion() override;

private:
    struct Playing {
        const Controller::Layer* Layer = nullptr;
        const Controller::State* State = nullptr;
        double Time = 0;
        size_t NextEvent = 0;
        uint32_t Pass = 0;  // counts entered states, to notice when an event enters one
        std::vector<Handle<SceneObject>> Targets;
    };
    std::vector<Playing> _layers;
    uint32_t _begun = 0;        // counts how often `_layers` was made anew
    Asset<Controller> _played;  // the file of `_layers`
    std::map<Text, int32_t> _numbers;
    std::set<Text> _triggers;

    void Begin();
    Playing* FindLayer(std::string_view state);
    void Enter(Playing& layer, const Controller::State& state);
    void Step(Playing& layer, double seconds);
    void ToEnd(Playing& layer);
    /// Raises the events that are due. False when one has entered a state or destroyed the player: `layer` may be gone.
    bool RaiseEvents(Playing& layer);
    /// Calls the operation on every component of this object that has it.
    void CallBeside(const Controller::Event& event);
    void Sample(Playing& layer);
    /// True when the condition is met, which uses up its trigger.
    bool Holds(const Controller::Condition& condition);
    /// The next state; null to stay. Before the end of this one, only ways with `Now` are open.
    const Controller::State* WayOn(const Playing& layer, bool atEnd);
};

}  // namespace engine
