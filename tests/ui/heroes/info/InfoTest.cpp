#include "core/Tables.h"
#include "core/Widgets.h"
#include "engine/input/InputQueue.h"
#include "engine/scroll/ScrollArea.h"
#include "rules/battle/SkillInfo.h"
#include "tests/client/TestClient.h"
#include "tests/ui/heroes/strengthen/Pupil.h"
#include "ui/heroes/info/HeroViewWnd.h"
#include "ui/heroes/info/SkillInfoWnd.h"
#include "ui/widgets/figures/HeroPicObj.h"

using namespace game;

TEST_F(HomeClient, TheViewerTurnsAndTurnsBack) {
    HeroViewWnd::Create(Tables().HeroBook.Find(kLiese), false);
    EXPECT_FALSE(Widget<HeroViewWnd>("_skeletonBtn")->IsShown());
    for (float angle : {90.f, 0.f}) {
        Click<HeroViewWnd>("_rotateBtn");
        Pass(0.3);
        EXPECT_NEAR(std::abs(std::remainder(Widget<HeroViewWnd>("_scaleTrans")->Angles().Z, 360.f)), angle, 0.01);
    }
}

TEST_F(HomeClient, APinchZoomsTheViewerWithinItsBounds) {
    HeroViewWnd::Create(Tables().HeroBook.Find(kLiese), false);
    const Handle<SceneObject> frame = Widget<HeroViewWnd>("_scaleTrans");
    auto scaleAfter = [&](InputEvent::Kind kind, int finger, float x) {
        PostInput({.Is = kind, .Touch = finger, .Position = {x, 400}});
        Engine.Step();
        return frame->Scale().X;
    };
    scaleAfter(InputEvent::TouchDown, 0, 10);
    scaleAfter(InputEvent::TouchDown, 1, 200);
    for (auto [x, scale] : {std::pair {210.f, 0.5f}, {110.f, 0.5f}, {310.f, 0.6f}, {1210.f, 1.f}, {810.f, 0.8f}})
        EXPECT_NEAR(scaleAfter(InputEvent::TouchMove, 1, x), scale, 0.001) << x;
}

TEST_F(HomeClient, TheViewerPutsAMaskOnAndTakesItOff) {
    constexpr uint32_t kHibana = 10003;
    HeroViewWnd::Create(Tables().HeroBook.Find(kHibana), false);
    auto body = [&] { return Widget(Shown<HeroPicObj>(), "_heroBodyNoCanvas")->Get<Image>()->sprite; };
    const Asset<Sprite> bare = body();
    Click<HeroViewWnd>("_faceMaskBtn");
    EXPECT_TRUE(body() && body() != bare);
    Click<HeroViewWnd>("_faceMaskBtn");
    EXPECT_TRUE(body() == bare);
}

TEST_F(HomeClient, TheNextSkillIsReadFromItsTop) {
    Array<Ref<SkillInfo>> skills;
    for (uint32_t id : {1000131u, 1001031u}) skills.Add(New<SkillInfo>(SkillInfo(Tables(), id, ElementType::Fire, 1, 0)));
    SkillInfoWnd::Create(skills, 0);
    Drag(Widget<SkillInfoWnd>("_skillInfo"), {0, 200});
    const Handle<ScrollArea> text = Shown<SkillInfoWnd>()->Object().Below<ScrollArea>();
    ASSERT_GT(text->Progress(), 0);
    Click<SkillInfoWnd>("_rightArrow");
    EXPECT_EQ(text->Progress(), 0);
}
