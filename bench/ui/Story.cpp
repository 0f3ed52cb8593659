/*
 * Times a long story script: reading it from its two XML files, and skipping it to the end.
 * LongScript makes up the steps and lines and writes them to text assets once, and Read parses
 * these into a new context at each call. The first benchmark times Read itself. The second calls
 * it while the clock stands and times only the press and the frame after it.
 */
#include "engine/ui/Button.h"
#include "tests/ui/story/Theater.h"

#include <benchmark/benchmark.h>

using namespace game;

namespace {

/// 1,000 ids of five steps each: a line and what usually goes with it.
struct LongScript {
    Asset<TextAsset> Shows, Texts;

    LongScript() {
        Array<DialogShowSetting> steps;
        Array<DialogTextSetting> texts;
        for (uint32_t id = 1; id <= 1000; ++id) {
            using enum ShowType;
            // Varies the steps by remainders, so that neighbouring ids differ. Id 4, for example,
            // gets hero "1", group "10014" and, as a multiple of 4, a sound in place of a
            // background.
            const Text hero = Format("{0}", id % 3), group = id % 2 ? Text("10013") : Text("10014");
            steps.Add(StepOf(id, InsertDialog, {group, "Hero", hero, Format("{0}", id), "", "Soft/Tell"}));
            steps.Add(StepOf(id, InsertHero, {hero, "Left2", group, "011", "", "FadeIn", "", "", "0.5"}));
            steps.Add(StepOf(id, HeroExpressionChange, {hero, "041"}));
            steps.Add(StepOf(id, CameraMoveHero, {"Left2", "", "", "Near"}));
            steps.Add(id % 4 ? StepOf(id, InsertBackground, {"DialogBackground/hall"}) : StepOf(id, InsertSound, {"Dialog/Sound/rumble"}));
            texts.Add({id, Format("This is line {0}, [USER], about as long as lines are, with a [word]<and its ruby> in it.", id)});
        }
        Shows = Theater::File(SettingIO::WriteXml<DialogShowSetting>(steps, "dialog_show"));
        Texts = Theater::File(SettingIO::WriteXml<DialogTextSetting>(texts, "dialog_text"));
    }

    DialogSettingContext Read() const {
        DialogSettingContext script;
        script.LoadShowSetting(Shows);
        script.LoadTextSetting(Texts);
        return script;
    }
};

/// Should stay under 20 ms.
void Story_Read5000Steps(benchmark::State& state) {
    const LongScript script;
    // Gathering the needed resources is part of the time, too. DoNotOptimize keeps the compiler
    // from dropping the unused result.
    for (auto _ : state) benchmark::DoNotOptimize(script.Read().GetNeedResourceInfo());
}
BENCHMARK(Story_Read5000Steps)->Unit(benchmark::kMillisecond);

/// From the press to the end of its frame. Should stay under 100 ms.
void Story_Skip5000Steps(benchmark::State& state) {
    const LongScript script;
    EmptyStage stage;
    Theater theater(stage);
    for (auto _ : state) {
        state.PauseTiming();
        Handle<DialogScreen> screen = theater.Play(script.Read());
        state.ResumeTiming();
        FieldOf<Button>(screen, "_skipBtn")->Click.Raise();
        stage.Engine.Step();
        // The handle turns false when the screen is destroyed, so one that still holds means the
        // script has not ended within this frame.
        if (screen) state.SkipWithError("The skip did not reach the end.");
    }
}
BENCHMARK(Story_Skip5000Steps)->Unit(benchmark::kMillisecond);

}  // namespace
