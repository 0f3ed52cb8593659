#include "engine/assets/TextAsset.h"
#include "protocol/records/Battles.h"
#include "settings/StringSetting.h"
#include "tests/driver/BareClient.h"
#include "tests/rules/Tables.h"
#include "ui/battle/BattleLoadScreen.h"

using namespace game;

namespace {

class TwoResources final : public BattleLoadInfo {
public:
    bool IsLinked = false;
    void ResourceLink() override { IsLinked = static_cast<bool>(Loaded().GetSceneObject(kPath)); }

private:
    static constexpr Text kPath = "Assets/Bundles/GUI/LoadMask/LoadMask";
    Array<LoadResourceInfo> GetLoadResourceInfos() const override {
        return {{ResourceKind::SceneObject, kPath}, {ResourceKind::Sprite, "Assets/Bundles/missing"}};
    }
};

}  // namespace

TEST_F(BareClient, BattlesLoadBehindAScreen) {
    LoadingCommentSetting comment;
    comment.id = 1;
    comment.text = "Otters hold hands";
    game::Fill(Game::GetRequiredService<GameSettingContext>().LoadingComment, {comment});
    auto hero = New<CreateBattleHero>({.Hero = New<HeroData>({.HeroId = 10003})});  // without a row it walks unseen
    auto info = std::make_shared<TwoResources>();
    auto screen =
        BattleLoadScreen::Create(GData::MainCanvas, info, New<CreateBattleData>({.HeroWaves = {New<HeroWave>({.Heros = {hero}})}}));
    for (int i = 0; i < 100 && !screen->Finished; ++i) {
        WorkerPool::Instance().WaitUntilIdle();
        Engine.Step();
    }
    EXPECT_TRUE(screen->Finished);
    EXPECT_TRUE(info->IsLinked);
    EXPECT_EQ(TextOf<BattleLoadScreen>("_comment"), "Otters hold hands");
    screen->Close();
    EXPECT_FALSE(screen);
}
