#pragma once

#include "core/assets/AssetHold.h"
#include "timeline/TimelineEditor.h"

namespace game {

/// Loads the timelines of skills, each only once, and copies them.
class SkillTimelines {
public:
    /// Does nothing when the file can't be loaded.
    Routine Load(Text skillPath);
    /// Empty also when the timeline was not loaded.
    Handle<TimelineEditor> Copy(const Text& skillPath, Component& host) const;
    void ReleaseResource() { _loaded.clear(); }

private:
    struct LoadedTimeline {
        Asset<Template> Pattern;
        AssetHold Hold;
    };
    std::map<Text, LoadedTimeline> _loaded;
};

/// Makes a hidden copy below the host. Empty when the template has nothing to play.
Handle<TimelineEditor> CopyTimeline(const Asset<Template>& pattern, Component& host);
/// Plays the timeline until it calls `end`.
Routine PlayTimeline(Component& host, Handle<TimelineEditor> timeline, TimelineEditorParameter cast,
                     Action<TimelineEditor&> TimelineEditor::* end = &TimelineEditor::ClipEndAction);

}  // namespace game
