#include "core/GameDefine.h"
#include "core/Tables.h"
#include "rules/battle/BattleRows.h"
#include "rules/heroes/HeroRows.h"
#include "tests/client/TestClient.h"
#include "tests/timeline/SampleField.h"

namespace game {
namespace {

constexpr const char* kPatterns[] {"Melee", "Combo",   "Shot", "Spell",    "Heal",  "Buff",
                                   "Curse", "Opening", "Ace",  "Blessing", "Debut", "Farewell"};
constexpr int64_t kAmount = 1003;

enum class Shows { Nothing, Damage, Healing };

struct SampleTimeline {
    Text Path;
    Shows Numbers;

    /// Not kept, since other tests want to see it load.
    Asset<Template> File() const { return FindAsset<Template>(Path); }
    Handle<SequencePlayer> Player() const { return File()->Root()->Get<SequencePlayer>(); }
};

Shows NumbersOf(const SkillSetting& skill) {
    for (Row<SkillEffectSetting> effect : Tables().SkillEffect.Find(skill.EffectGroupId)) {
        if (effect->Effect == SkillEffectType::Attack) return Shows::Damage;
        if (effect->Effect == SkillEffectType::HP_Change) return Shows::Healing;
    }
    return Shows::Nothing;
}

/// The timelines with the numbers that their skills need. One that skills with different needs share is listed for each need, and fails for
/// all but one.
const std::vector<SampleTimeline>& AllTimelines() {
    static const auto& all = *new auto([] {
        std::set<std::pair<Text, Shows>> named {{GameDefine::SkillPath("Common/AceOpening"), Shows::Nothing}};
        for (Row<SkillSetting> skill : Tables().Skill) {
            if (!skill->SkillPath.IsEmpty()) named.emplace(GameDefine::SkillPath(skill->SkillPath), NumbersOf(*skill));
        }
        for (Row<MonsterSetting> monster : Tables().Monster) {
            if (!monster->DebutPath.IsEmpty()) named.emplace(GameDefine::LoadDataPath(monster->DebutPath), Shows::Nothing);
        }
        std::vector<SampleTimeline> timelines;
        for (const auto& [path, numbers] : named) timelines.push_back({path, numbers});
        return timelines;
    }());
    return all;
}

TEST_F(TestClient, SampleTimelinesFollowThePatternsAndUseEveryKindOfClip) {
    std::set<std::string_view> kinds;
    for (const SampleTimeline& timeline : AllTimelines()) {
        EXPECT_NE(std::ranges::find(kPatterns, timeline.Player()->file->Name.View()), std::end(kPatterns)) << timeline.Path;
        const std::vector<TimelineTrack>& tracks = timeline.Player()->Timeline().Tracks;
        for (const TimelineTrack& track : tracks) {
            for (const TimelineClip& clip : track.Clips) kinds.insert(clip.Asset.Type().Name);
        }
        EXPECT_EQ(tracks.back().Clips.back().Asset.Type().Name, "OtherTimelineEnd") << timeline.Path;
    }
    EXPECT_EQ(kinds.size(), 35u);
}

/// All timelines of one pattern.
class SampleTimelines : public TestClient, public testing::WithParamInterface<const char*> {
protected:
    /// Heroes and monsters take turns. The first two casts have one target, the others five.
    static constexpr int kCasts = 4;

    SampleField Field;
    SkillStage& Stage = Field.Stage;
    std::vector<SampleTimeline> Timelines;
    Array<Handle<StageHero>> Targets;
    std::string AtRest;

    SampleTimelines() : TestClient({.Player = ""}) {
        for (const SampleTimeline& timeline : AllTimelines()) {
            if (timeline.Player()->file->Name == GetParam()) Timelines.push_back(timeline);
        }
        Clock::SetScale(1.5);
        Engine.Step();
        AtRest = Stage.Describe();
    }

    Handle<TimelineEditor> Play(const SampleTimeline& timeline, int cast) {
        const auto &own = cast % 2 ? Field.Monsters : Field.Heroes, &other = cast % 2 ? Field.Heroes : Field.Monsters;
        bool helps = timeline.Numbers == Shows::Healing || GetParam() == std::string_view("Buff");
        Targets = helps ? own : other;
        if (cast < 2) Targets.Resize(1);
        Stage.Ends = 0;
        for (const Handle<StageHero>& unit : Stage.Units) unit->Numbers.clear();
        return Stage.Play(timeline.File()->Root(), Stage.Cast(own[0], Targets, kAmount));
    }

    void CheckNumbers(const SampleTimeline& timeline, bool hasRunOut) {
        for (const Handle<StageHero>& unit : Stage.Units) {
            int64_t sum = 0, lasts = 0;
            for (const StageHero::Number& number : unit->Numbers) {
                EXPECT_EQ(number.IsHeal ? Shows::Healing : Shows::Damage, timeline.Numbers);
                EXPECT_GT(number.Amount, 0);
                sum += number.Amount;
                lasts += number.IsLast;
            }
            int64_t due = Targets.Contains(unit) && timeline.Numbers != Shows::Nothing ? kAmount : 0;
            EXPECT_TRUE(hasRunOut ? sum == due : sum <= due) << sum;
            EXPECT_EQ(lasts, sum == kAmount);
        }
    }
};

TEST_P(SampleTimelines, EndOnceAndLeaveAllAsTheyFoundIt) {
    ASSERT_FALSE(Timelines.empty());
    for (const SampleTimeline& timeline : Timelines) {
        for (int cast = 0; cast < kCasts; ++cast) {
            SCOPED_TRACE(std::string(timeline.Path) + ", cast " + std::to_string(cast));
            Handle<TimelineEditor> editor = Play(timeline, cast);
            for (int frame = 0; editor && frame < 100; ++frame) Engine.Step(1, 0.1);
            Engine.Step();
            EXPECT_EQ(Stage.Ends, 1);
            CheckNumbers(timeline, true);
            EXPECT_TRUE(std::ranges::none_of(Stage.Sounding, [](const auto& sound) { return sound.second.Loop; })) << "the others ring out";
            ASSERT_EQ(Stage.Describe(), AtRest) << "without any reset by the owner";
        }
    }
    EXPECT_EQ(Engine.TakeLog(), Array<LogLine>());
}

// The pattern is broken off once at each of its frames; its timelines, the casts and the two ways take turns.
TEST_P(SampleTimelines, CanBeBrokenOffAtAnyFrame) {
    ASSERT_FALSE(Timelines.empty());
    SequencePlayer& pattern = *Timelines[0].Player();
    for (int frame = 0; frame < pattern.Duration() * pattern.FrameRate() - 1; ++frame) {
        const SampleTimeline& timeline = Timelines[frame % Timelines.size()];
        SCOPED_TRACE(std::string(timeline.Path) + ", frame " + std::to_string(frame));
        Handle<TimelineEditor> editor = Play(timeline, frame / 2 % kCasts);
        // A few long frames lead there; an inserted timeline needs more than one.
        for (double share : {0.0, 0.5, 0.25, 0.25}) Engine.Advance(share * frame / pattern.FrameRate(), 0);
        frame % 2 ? editor->Object().Destroy() : editor->Stop();
        Engine.Step();
        EXPECT_EQ(Stage.Ends, 1);
        CheckNumbers(timeline, false);
        Stage.Reset();
        ASSERT_EQ(Stage.Describe(), AtRest);
    }
    EXPECT_EQ(Engine.TakeLog(), Array<LogLine>());
}

INSTANTIATE_TEST_SUITE_P(, SampleTimelines, testing::ValuesIn(kPatterns), [](const auto& pattern) { return pattern.param; });

}  // namespace
}  // namespace game
