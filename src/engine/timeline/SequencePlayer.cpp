/*
 * Plays a timeline by making behaviours for the clips of unmuted tracks and walking a sorted list
 * of the moments at which they start and end. `Build` makes that graph, `OnMotion` and `Evaluate`
 * choose a time, and `GoTo` takes the turns that are due, calls `OnPrepare` and `OnProcess`, and
 * stops at the end. A hook may stop, pause or replay the player in the middle of this, so methods
 * hold their own pointer to the graph and compare it with `_graph` before they go on.
 */
#include "engine/timeline/SequencePlayer.h"

#include <tuple>

namespace engine {

COMPONENT_FIELDS(SequencePlayer, file, Stopped)

namespace {

void Run(const Ref<ClipAsset>& asset, std::string_view name, auto&& call) {
    Guard(asset.Type().Name, name, call);
}

}  // namespace

TimelineData& SequencePlayer::Timeline() {
    // The copy lasts until another file is set, so changes made to it, such as muting, carry over
    // to later plays.
    if (_dataFile != file) {
        _dataFile = file;
        _data = file ? file->MakeFor(Object()) : TimelineData();
    }
    return _data;
}

void SequencePlayer::Build() {
    auto graph = std::make_shared<Graph>();
    for (TimelineTrack& track : Timeline().Tracks) {
        if (track.Muted) continue;
        if (track.Kind) track.Kind->Prepare(track);
        for (const TimelineClip& place : track.Clips) {
            size_t clip = graph->Clips.size();
            Run(place.Asset, "Make", [&] {
                // The turns are added only after `Make` has returned; if it throws, no turn is
                // left with an index that belongs to another clip.
                graph->Clips.push_back({place, place.Asset->Make(place.Asset, Object())});
                graph->Turns.push_back({place.Start, Turn::Start, clip});
                // With a plain `End`, a clip from 2 to 2 would be sorted to end before it starts,
                // and would then keep running.
                graph->Turns.push_back({place.End, place.End > place.Start ? Turn::End : Turn::EndOfEmpty, clip});
            });
        }
    }
    std::sort(graph->Turns.begin(), graph->Turns.end(),
              [](const Turn& a, const Turn& b) { return std::tie(a.Time, a.Is, a.Clip) < std::tie(b.Time, b.Is, b.Clip); });
    _graph = graph;
    _time = 0;
    _isPaused = false;
    _isFresh = true;
    for (Clip& clip : graph->Clips) {
        if (_graph == graph) Run(clip.Place.Asset, "OnGraphStart", [&] { clip.Behaviour->OnGraphStart(); });
    }
}

void SequencePlayer::Play() {
    if (_graph) return Resume();
    Build();
}

void SequencePlayer::Pause() {
    if (!IsPlaying()) return;
    _isPaused = true;
    CallRunning("OnClipEnd", &ClipBehaviour::OnClipEnd);
}

void SequencePlayer::Resume() {
    if (!_graph || !_isPaused) return;
    _isPaused = false;
    CallRunning("OnClipStart", &ClipBehaviour::OnClipStart);
}

void SequencePlayer::Stop() {
    if (!_graph) return;
    // Cleared before the hooks run, so that a `Stop` from inside one returns at once. The local
    // pointer keeps the clips alive meanwhile.
    auto graph = std::exchange(_graph, nullptr);
    bool wasPaused = std::exchange(_isPaused, false);
    for (Clip& clip : graph->Clips) {
        // After a pause, `OnClipEnd` has already been called.
        if (clip.IsRunning && !wasPaused) SetRunning(clip, false);
    }
    Stopped.Raise();
}

void SequencePlayer::SetRunning(Clip& clip, bool running) {
    if (clip.IsRunning == running) return;
    clip.IsRunning = running;
    if (running) {
        Run(clip.Place.Asset, "OnClipStart", [&] { clip.Behaviour->OnClipStart(); });
    } else {
        Run(clip.Place.Asset, "OnClipEnd", [&] { clip.Behaviour->OnClipEnd(); });
    }
}

void SequencePlayer::CallRunning(std::string_view name, Call call) {
    auto graph = _graph;
    for (Clip& clip : graph->Clips) {
        // A pause is not checked here, since `Pause` sets its flag before it makes these calls.
        if (clip.IsRunning && _graph == graph) Run(clip.Place.Asset, name, [&] { (clip.Behaviour.get()->*call)(); });
    }
}

void SequencePlayer::CallRunning(std::string_view name, TimedCall call) {
    auto graph = _graph;
    for (Clip& clip : graph->Clips) {
        if (!clip.IsRunning || !Plays(graph)) continue;
        double length = clip.Place.End - clip.Place.Start;
        // A clip from 2 to 5 with `ClipIn` 1 and `Speed` 2 is at 1 + 2 * 2 = 5 when the timeline
        // is at 4. The hook gets the length unscaled, here 3.
        double time = clip.Place.ClipIn + std::min(_time - clip.Place.Start, length) * clip.Place.Speed;
        Run(clip.Place.Asset, name, [&] { (clip.Behaviour.get()->*call)(time, length); });
    }
}

bool SequencePlayer::Plays(const std::shared_ptr<Graph>& graph) const {
    return _graph == graph && !_isPaused && GetLife().IsAlive();
}

void SequencePlayer::GoTo(double time) {
    auto graph = _graph;
    bool isEnd = Clock::HasPassed(_data.Duration, time);
    if (isEnd) time = _data.Duration;
    _time = time;
    for (; graph->NextTurn < graph->Turns.size() && Plays(graph); ++graph->NextTurn) {
        const Turn& turn = graph->Turns[graph->NextTurn];
        // Turns are taken in order up to the present time, so a step from 0.9 to 1.1 both starts
        // and ends a clip from 1 to 1.02, which then gets no `OnProcess`.
        if (!Clock::HasPassed(turn.Time, time)) break;
        // What ends with the whole timeline is shown at its full length first; `Stop` ends it.
        if (isEnd && turn.Is != Turn::Start && turn.Time >= time) continue;
        SetRunning(graph->Clips[turn.Clip], turn.Is == Turn::Start);
    }
    if (Plays(graph)) CallRunning("OnPrepare", &ClipBehaviour::OnPrepare);
    if (Plays(graph)) CallRunning("OnProcess", &ClipBehaviour::OnProcess);
    if (isEnd && Plays(graph)) Stop();
}

void SequencePlayer::Evaluate(double time) {
    if (!_graph) Build();
    auto graph = _graph;
    if (!graph) return;
    if (time < _time) {
        graph->NextTurn = 0;
        // Going back, the running clips are worked out from their places. The end is exclusive: at
        // 5, a clip from 2 to 5 is off. Turns at exactly `time` are left for `GoTo`, where
        // `SetRunning` ignores those that change nothing.
        for (Clip& clip : graph->Clips) SetRunning(clip, clip.Place.Start <= time && time < clip.Place.End);
        while (graph->NextTurn < graph->Turns.size() && graph->Turns[graph->NextTurn].Time < time) ++graph->NextTurn;
    }
    _isFresh = false;
    if (_graph == graph) GoTo(time);
}

void SequencePlayer::OnMotion() {
    if (!IsPlaying()) return;
    // The frame in which the play begins adds nothing, so clips that start at 0 are shown at time
    // 0 first.
    const double time = _isFresh ? 0 : _time + Clock::FrameSeconds();
    _isFresh = false;
    GoTo(time);
}

void SequencePlayer::OnHidden() {
    if (!Object().IsVisible()) Stop();
}

}  // namespace engine
