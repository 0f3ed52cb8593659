#include "protocol/records/Battles.h"
#include "settings/StringSetting.h"
#include "tests/driver/BareClient.h"
#include "tests/rules/Tables.h"
#include "ui/battle/loading/BattleLoadScreen.h"

using namespace game;

TEST_F(BareClient, BattlesLoadBehindAScreen) {
    LoadingCommentSetting comment;
    comment.id = 1;
    comment.text = "Otters hold hands";
    game::Fill(Service<GameSettingContext>().LoadingComment, {comment});
    auto hero = New<CreateBattleHero>({.Hero = New<HeroData>({.HeroId = 10003})});  // the tables lack this hero, so no figure is shown
    auto info = std::make_shared<BattleLoadInfo>();
    info->AddBGM({"missing"});
    auto screen =
        BattleLoadScreen::Create(GData::MainCanvas, info, New<CreateBattleData>({.HeroWaves = {New<HeroWave>({.Heros = {hero}})}}));
    for (int i = 0; i < 100 && !screen->Finished; ++i) {
        WorkerPool::Instance().WaitUntilIdle();
        Engine.Step();
    }
    EXPECT_TRUE(screen->Finished);
    EXPECT_TRUE(info->DeadUnitObject);
    EXPECT_EQ(TextOf<BattleLoadScreen>("_comment"), "Otters hold hands");
    screen->Close();
    EXPECT_FALSE(screen);
}
