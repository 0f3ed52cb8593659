#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/timeline/Timeline.h"

namespace engine {

/// Plays a timeline on scaled time. Hiding or destroying its object stops it.
class SequencePlayer final : public Component {
    COMPONENT(SequencePlayer)
public:
    Asset<engine::Timeline> file;

    /// When it has stopped, by itself or by a call.
    Event<> Stopped;

    /// Plays from the start, or goes on after `Pause`. The first clips start in the next motion step.
    void Play();
    void Pause();
    void Resume();
    void Stop();
    /// Goes to a moment at once, for tests and tools.
    void Evaluate(double time);

    bool IsPlaying() const { return _graph && !_isPaused; }
    double Time() const { return _time; }
    double Duration() { return Timeline().Duration; }
    double FrameRate() { return Timeline().FrameRate; }
    /// This player's own copy: a track that is muted in it is left out from the next play on.
    TimelineData& Timeline();

    static constexpr Motion MotionStep = Motion::Timeline;

protected:
    void OnMotion() override;
    void OnHidden() override;

private:
    struct Clip {
        TimelineClip Place;
        std::unique_ptr<ClipBehaviour> Behaviour;
        bool IsRunning = false;
    };
    /// The moment at which a clip starts or ends.
    struct Turn {
        double Time;
        enum Kind : uint8_t { End, Start, EndOfEmpty } Is;  // in this order at the same time
        size_t Clip;
    };
    struct Graph {
        std::vector<Clip> Clips;
        std::vector<Turn> Turns;
        size_t NextTurn = 0;
    };
    std::shared_ptr<Graph> _graph;
    TimelineData _data;
    Asset<engine::Timeline> _dataFile;
    double _time = 0;
    bool _isPaused = false;
    bool _isFresh = false;  // until the first step, which is at time 0

    using Call = void (ClipBehaviour::*)();
    using TimedCall = void (ClipBehaviour::*)(double, double);
    void Build();
    void GoTo(double time);
    /// False once a call has ended, paused or destroyed what is being played.
    bool Plays(const std::shared_ptr<Graph>& graph) const;
    void SetRunning(Clip& clip, bool running);
    /// Calls a hook of all running clips, until one of them ends the play.
    void CallRunning(std::string_view name, Call call);
    void CallRunning(std::string_view name, TimedCall call);
};

}  // namespace engine
