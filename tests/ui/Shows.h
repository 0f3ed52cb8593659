#pragma once

#include "engine/skeleton/RigView.h"
#include "libs/utilities/WorkerPool.h"
#include "tests/driver/Driver.h"
#include "tests/driver/Sight.h"
#include "ui/widgets/effects/Performance.h"

#include <gtest/gtest.h>

namespace game {

/// Plays a show that has just been started. Its words are to be read for a while, but never without its heroes.
inline void ExpectWordsOnlyWithHeroes(Driver& client, const Text& words) {
    auto isHero = [](const Seen& it) { return dynamic_cast<const RigView*>(it.What) && it.What->Object().Above<Performance>(); };
    int seen = 0;
    for (int frame = 0; frame < 30; ++frame) {
        WorkerPool::Instance().WaitUntilIdle();
        client.Engine.Step();
        const Sight sight;
        if (!sight.Texts().Contains(words)) continue;
        ++seen;
        EXPECT_TRUE(std::ranges::any_of(sight.All(), isHero)) << "frame " << frame;
    }
    EXPECT_GT(seen, 10);
}

}  // namespace game
