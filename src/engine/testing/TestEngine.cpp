#include "engine/testing/TestEngine.h"

#include "engine/scene/Frame.h"

namespace engine {

TestEngine::TestEngine(DateTime utc) {
    Clock::DriveByHand(utc);
}

TestEngine::~TestEngine() {
    World::Clear();
    World::SetNetworkStep({});
    Clock::Restart();
}

void TestEngine::Step(int frames, double seconds) {
    for (int i = 0; i < frames; ++i) Advance(seconds * Clock::Scale(), seconds);
}

void TestEngine::Advance(double scaled, double real) {
    Clock::BeginFrame(scaled, real);
    RunFrame();
}

void TestEngine::SetUtc(DateTime utc) {
    Clock::SetUtc(utc);
}

}  // namespace engine
