#pragma once

#include "engine/animation/KeyLine.h"
#include "engine/assets/AssetKind.h"

namespace engine {

/// What a `StatePlayer` plays: states with a length, what moves in them, what they call, and the ways from one to the next.
class Controller final : public AssetObject {
public:
    static const AssetKind Kind;

    /// "p7 = 1", "p7 != 1", or the name of a trigger. The first condition that finds the trigger set uses it up.
    struct Condition {
        enum Test : uint8_t { Always, Equal, NotEqual, Trigger } Is = Always;
        Text Name;
        int32_t Value = 0;
    };
    struct Event {
        double At = 0;
        Text Call;  // the operation
        EventRecord Data;
        Condition When;
    };
    struct Way {
        Text To;
        Condition When;
        bool Now = false;  // does not wait for the end of the state
    };
    enum class Property : uint8_t { Active, Pos, Scale, Angles, Alpha, Color, Fill };
    struct Track {
        Text Object;  // its path below the player; empty for the player's own object
        Controller::Property Property = Property::Active;
        KeyLine Keys;
    };
    struct State {
        Text Name;
        double Seconds = 0;
        bool Loop = false;
        std::vector<Event> Events;  // in order of time
        std::vector<Way> Ways;
        std::vector<Track> Tracks;
    };
    /// Of each layer one state plays at a time. All layers play at once.
    struct Layer {
        std::vector<State> States;
        size_t Start = 0;

        const State* Find(std::string_view name) const;
    };
    std::vector<Layer> Layers;
};

}  // namespace engine
