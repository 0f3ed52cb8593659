/*
 * Finds the gallery window that is slowest to open and prints up to ten of the slowest.
 * TimeOpening opens one entry in a client of its own and gives the seconds, or nothing if the
 * window did not appear. Windows_Open picks a player for each entry, keeps the better of two runs
 * and sorts the results from the slowest down. All of this happens before the benchmark loop,
 * which only reports the top time.
 */
#include "engine/render/Stage.h"
#include "engine/render/Surface.h"
#include "engine/scene/World.h"
#include "engine/testing/FrameWatch.h"
#include "engine/text/Font.h"
#include "libs/utilities/Format.h"
#include "tests/client/Gallery.h"
#include "ui/shared/screens/ScreenWindow.h"

#include <benchmark/benchmark.h>
#include <iostream>

using namespace game;

namespace {

/// The seconds of the longest frame and of painting the whole screen; none when the line needs another player.
std::optional<double> TimeOpening(const GalleryEntry& entry, const Text& player) {
    const ComponentInfo* kind = ComponentInfo::Find(entry.WindowClass());
    GalleryClient client({.Player = player, .HasMainBar = entry.Options.HasMainBar || (kind && kind->IsA(ScreenWindow::StaticInfo()))},
                         false);
    Font::SetDefault({});  // real letters
    // Reset after the client is built, so that the frames of its setup do not count.
    FrameWatch::Longest = {};
    const bool hasOpened = Guard(entry.Name, "Open", [&] {
        entry.Open(client);
        client.Settle();
        client.Pass(0.5);
    });
    // Dereferences kind, so it may only run behind the null check below. An entry whose class is
    // not found counts as open once Guard succeeds.
    auto isIt = [&](const Handle<Component>& component) { return component->Info().IsA(*kind); };
    if (!hasOpened || (kind && std::ranges::none_of(World::FindAll<Component>(), isIt))) return std::nullopt;
    Drawing drawing;
    Surface surface;
    const auto begin = std::chrono::steady_clock::now();
    DrawAll(drawing);
    surface.Show(drawing);
    return std::chrono::duration<double>(FrameWatch::Longest + (std::chrono::steady_clock::now() - begin)).count();
}

/// The longest frame in which each window of the gallery opens for the large player, once its files are loaded. Limit: 33 ms.
void Windows_Open(benchmark::State& state) {
    constexpr int kShown = 10, kRuns = 2;
    std::multimap<double, std::pair<Text, Text>, std::greater<>> slowest;  // the class, and which of its lines
    for (const GalleryEntry& entry : GalleryEntries()) {
        if (entry.IsPage) continue;
        // An entry that names no player keeps it that way. Any other is tried as the large player
        // first, and falls back to its own if that opens nothing. The time of the trial is
        // dropped.
        const Text player = !entry.Options.Player.IsEmpty() && TimeOpening(entry, "large") ? "large" : entry.Options.Player;
        double best = std::numeric_limits<double>::infinity();
        // A run that opens nothing leaves best as it was. Runs of 21 and 18 ms give 18, and two
        // failures leave infinity, which the next line reports.
        for (int run = 0; run < kRuns; ++run) best = std::min(best, TimeOpening(entry, player).value_or(best));
        if (std::isinf(best)) return state.SkipWithError(std::string(entry.Name + " does not open.").c_str());
        slowest.emplace(best, std::pair(entry.WindowClass(), Format("{0} ({1})", entry.Name, player)));
        state.counters[player == "large" ? "as large" : "as another"] += 1;
    }
    for (auto _ : state) state.SetIterationTime(slowest.begin()->first);
    // Holds the classes already printed, so that a class with several entries appears once, with
    // its slowest.
    std::set<Text> shown;
    for (const auto& [seconds, names] : slowest) {
        if (std::ssize(shown) < kShown && shown.insert(names.first).second)
            std::cout << Format("  {0,6:F1} ms  {1}\n", seconds * 1000, names.second);
    }
}
BENCHMARK(Windows_Open)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);

}  // namespace
