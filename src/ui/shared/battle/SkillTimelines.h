#pragma once

#include "core/assets/AssetHold.h"
#include "timeline/TimelineEditor.h"

namespace game {

/// The timelines of skills, each loaded when it is first needed.
class SkillTimelines {
public:
    /// Leaves out what does not load.
    Routine Load(Text skillPath);
    /// Empty also for what was not loaded.
    Handle<TimelineEditor> Copy(const Text& skillPath, Component& host) const;
    void ReleaseResource() { _loaded.clear(); }

private:
    struct LoadedTimeline {
        Asset<Template> Pattern;
        AssetHold Hold;
    };
    std::map<Text, LoadedTimeline> _loaded;
};

/// A hidden copy below the host; empty when it could not play.
Handle<TimelineEditor> CopyTimeline(const Asset<Template>& pattern, Component& host);
/// Until it calls `end`.
Routine PlayTimeline(Component& host, Handle<TimelineEditor> timeline, TimelineEditorParameter cast,
                     Action<TimelineEditor&> TimelineEditor::* end = &TimelineEditor::ClipEndAction);

}  // namespace game
