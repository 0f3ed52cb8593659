#include "engine/render/Particles.h"
#include "engine/render/SpriteView.h"
#include "engine/render/Stage.h"
#include "engine/render/Strokes.h"
#include "engine/platform/Screen.h"
#include "engine/testing/TestEngine.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

class StageTest : public testing::Test {
protected:
    TestEngine engine;
    Asset<Sprite> ball = std::make_shared<Sprite>(MakeBall());

    static Picture MakeBall() {
        Picture p(64, 64);
        for (int y = 0; y < 64; ++y) for (int x = 0; x < 64; ++x) {
            float d = std::hypot(x - 31.5f, y - 31.5f);
            auto a = uint32_t(std::clamp(31 - d, 0.0f, 1.0f) * 255);
            p.RowAt(y)[x] = a << 24 | a << 16 | (a * uint32_t(y) / 64) << 8;
        }
        return p;
    }
};

TEST_F(StageTest, Look) {
    auto camera = World::Make("Camera");
    camera->SetTag("MainCamera");
    camera->Add<Camera>();
    for (int i = 0; i < 12; ++i) {
        auto o = World::Make("Ball");
        o->SetPosition({float(i * 90 - 500), i % 2 ? 100.0f : 200.0f});
        o->SetAngles({0, 0, float(i * 30)});
        o->SetScale({1 + i * 0.1f, 1 + i * 0.1f});
        auto v = o->Add<SpriteView>();
        v->sprite = ball;
    }
    auto l = World::Make("Line")->Add<Line>();
    l->points = {{-500, -100}, {-300, 0}, {-100, -100}, {100, -20}};
    l->width = 12;
    l->color = {0, 1, 0.5f, 1};
    l->endColor = {1, 0, 1, 0.2f};
    auto po = World::Make("P");
    po->SetPosition({300, -250});
    auto p = po->Add<Particles>();
    p->sprite = ball; p->rate = 60; p->gravity = {0, -200}; p->speed = {200, 300}; p->life = {1, 2}; p->glow = true;
    engine.Step(40);
    Capture().Save("/tmp/render/stage.png");
}

}  // namespace
}  // namespace engine
