#pragma once

#include "engine/testing/TestEngine.h"
#include "tests/engine/ParseAsset.h"
#include "tests/timeline/SkillStage.h"

#include <gtest/gtest.h>

namespace game {

inline testing::AssertionResult IsNear(Vector3 value, Vector3 wanted) {
    if ((value - wanted).Length() < 1e-3f) return testing::AssertionSuccess();
    return testing::AssertionFailure() << "it is " << value.X << " " << value.Y << " " << value.Z;
}

/// A caster on the left, so the show is flipped, and three targets on the right.
class TimelineFixture : public testing::Test {
protected:
    TestEngine Engine;
    SkillStage Stage;
    Handle<StageHero> Caster = Stage.AddUnit({-4, 0}), Main = Stage.AddUnit({2, 0}), Second = Stage.AddUnit({4, 0}),
                      Third = Stage.AddUnit({6, 3});
    TimelineEditorParameter Parameter = Stage.Cast(Caster, {Main, Second, Third});
    Handle<TimelineEditor> Editor;

    ~TimelineFixture() override {
        World::Clear();
        Fog::Current = {};
    }

    /// Plays a timeline of 10 seconds with these clips. They can use the effect "Spark", and the timeline "Inner" with the `innerClips`.
    void Play(const std::string& clips, const std::string& innerClips = "") {
        Asset<Template> skill = Template::Parse(R"(
            <TimelineEditor><with><SequencePlayer/></with>
              <Particles name="Spark" hidden="true" rate="30" life="0.5 0.5"/>
              <TimelineEditor name="Inner" hidden="true"><with><SequencePlayer/></with></TimelineEditor>
            </TimelineEditor>)");
        auto load = [](const Handle<SceneObject>& player, const std::string& text) {
            player->Get<SequencePlayer>()->file = ParseAsset<Timeline>("<timeline seconds='10'><track>" + text + "</track></timeline>");
        };
        load(skill->Root(), clips);
        load(skill->Root()->Child("Inner"), innerClips);
        Editor = Stage.Play(skill->Root(), Parameter);
    }
    void GoTo(double time) { Editor->Object().Get<SequencePlayer>()->Evaluate(time); }
    ObjectInfo& Created(const Text& id, size_t index = 0) { return *Editor->GetObjectInfos(id)[index]; }
};

}  // namespace game
