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

    /// From its start.
    void Play(std::string_view state);
    /// Takes the current state of every layer to its end. What it still had to call is called at once, in order of time; the way on is
    /// taken in the next motion step. So an opening that is skipped still brings its end event, and once.
    void Finish();
    /// The same for this state, which is entered first if need be.
    void Finish(std::string_view state);
    /// One that the file calls though no component of this object has it; empty when all is well.
    Text MissingOperation() const;
    /// Of the first layer.
    Text State() const;
    /// At least 1 when the state has played to its end.
    float Progress() const;

    void SetInt(const Text& name, int32_t value) { _numbers[name] = value; }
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
        uint32_t Pass = 0;  // counts entries, so that one that an event caused is noticed
        std::vector<Handle<SceneObject>> Targets;
    };
    std::vector<Playing> _layers;
    uint32_t _begun = 0;  // counts how often they were made anew
    Asset<Controller> _played;
    std::map<Text, int32_t> _numbers;
    std::set<Text> _triggers;

    void Begin();
    Playing* FindLayer(std::string_view state);
    void Enter(Playing& layer, const Controller::State& state);
    void Step(Playing& layer, double seconds);
    void ToEnd(Playing& layer);
    /// Calls what is due; false when a call has led elsewhere.
    bool RaiseEvents(Playing& layer);
    void CallBeside(const Controller::Event& event);
    void Sample(Playing& layer);
    bool Holds(const Controller::Condition& condition);
    const Controller::State* WayOn(const Playing& layer, bool atEnd);
};

}  // namespace engine
