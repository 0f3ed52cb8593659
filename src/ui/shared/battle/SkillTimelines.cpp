#include "ui/shared/battle/SkillTimelines.h"

#include "core/GameDefine.h"
#include "core/assets/AssetLoader.h"
#include "engine/template/Template.h"

namespace game {

Routine SkillTimelines::Load(Text skillPath) {
    if (skillPath.IsEmpty() || _loaded.contains(skillPath)) co_return;
    auto load = co_await AssetLoader::LoadAsync<Template>(GameDefine::SkillPath(skillPath));
    if (load.GetAsset()) _loaded[skillPath] = {load.GetAsset(), load.Hold()};
}

Handle<TimelineEditor> SkillTimelines::Copy(const Text& skillPath, Component& host) const {
    const auto found = _loaded.find(skillPath);
    return found == _loaded.end() ? nullptr : CopyTimeline(found->second.Pattern, host);
}

Handle<TimelineEditor> CopyTimeline(const Asset<Template>& pattern, Component& host) {
    // Without a player and its file it would never end.
    const Handle<SequencePlayer> player = pattern->Root()->Get<SequencePlayer>();
    if (!player || !player->file) return {};
    const Handle<TimelineEditor> timeline = Duplicate<TimelineEditor>(pattern, &host);
    if (!timeline) return {};
    timeline->Hide();
    timeline->Object().SetLayerBelow(host.Object().Layer());
    return timeline;
}

Routine PlayTimeline(Component& host, Handle<TimelineEditor> timeline, TimelineEditorParameter cast,
                     Action<TimelineEditor&> TimelineEditor::* end) {
    auto hasEnded = std::make_shared<bool>();
    (*timeline).*end = {&host, [hasEnded](TimelineEditor&) { *hasEnded = true; }};
    timeline->Show();
    timeline->SetData(cast);
    timeline->Play();
    co_await Until {[&] { return *hasEnded; }};
}

}  // namespace game
