#include "core/GData.h"
#include "core/Widgets.h"
#include "core/assets/AssetLoader.h"
#include "engine/scene/Duplicate.h"
#include "engine/template/Template.h"
#include "tests/client/TestClient.h"
#include "tests/ui/pvp/PVPSamples.h"
#include "ui/pvp/reports/PVPResult.h"
#include "ui/shared/ranking/PVPTier.h"

using namespace game;

namespace {

struct Result : TestClient {
    Handle<PVPResult> Panel = MakePanel();

    Handle<PVPResult> MakePanel() {
        auto load = AssetLoader::LoadAsync<Template>("Assets/Bundles/GUI/Widgets/PVPResult");
        Settle();
        return Duplicate(load.GetAsset()->Root()->Get<PVPResult>(), GData::MainCanvas);
    }
    bool IsShown(const Text& name) { return Panel->Object().Find(name)->IsVisible(); }
    bool HasMark(const Text& wave, const Text& mark) { return Panel->Object().Find(wave)->Find(mark)->IsVisible(); }
};

}  // namespace

TEST_F(Result, TellsTierScoreAndChange) {
    auto info = SampleResult(*this, 1);
    Panel->SetData(info, nullptr);
    EXPECT_EQ(TextOf(Panel, "_rankName"), "Silver");
    EXPECT_EQ(TextOf(Panel, "_pvpAddScore"), "+25");
    EXPECT_TRUE(IsShown("_withBouns"));
    EXPECT_FALSE(IsShown("_pvp_3v3_TeamInfo"));

    info->AddScore = -12;
    info->WithBouns = false;
    Panel->SetData(info, nullptr);
    EXPECT_EQ(TextOf(Panel, "_pvpAddScore"), "-12");
    EXPECT_FALSE(IsShown("_withBouns"));
    Panel->SetData(nullptr, nullptr);
    EXPECT_FALSE(Panel->IsShown());
}

TEST_F(Result, TheBarLeadsFromOneTierToTheNext) {
    for (auto [score, share] : {std::pair {50u, 0.f}, {1000u, 0.f}, {1250u, 0.5f}, {9000u, 1.f}})
        EXPECT_FLOAT_EQ(PVPTier::ShareToNext(1, score), share) << score;
    EXPECT_FLOAT_EQ(PVPTier::ShareToNext(99, 10), 1);
}

TEST_F(Result, ThreeAgainstThreeShowsEachWave) {
    auto info = SampleResult(*this, 2);
    Panel->SetData(info, nullptr);
    for (auto [wave, isWon] : {std::pair {"_wave_1_Info", true}, {"_wave_2_Info", false}, {"_wave_3_Info", true}}) {
        EXPECT_EQ(HasMark(wave, "_winMark"), isWon) << wave;
        EXPECT_EQ(HasMark(wave, "_loseMark"), !isWon) << wave;
    }
    info->Report->Atker_Wave_Win = "[1]";
    info->Report->AtkerHeros = "{";
    Panel->SetData(info, nullptr);
    EXPECT_TRUE(HasMark("_wave_1_Info", "_winMark") && HasMark("_wave_3_Info", "_loseMark"));
    info->Report->Atker_Wave_Win = "[]";
    Panel->SetData(info, nullptr);
    EXPECT_TRUE(HasMark("_wave_1_Info", "_loseMark"));
    info->Report->Atker_Wave_Win = "?";
    Panel->SetData(info, nullptr);
    EXPECT_FALSE(HasMark("_wave_1_Info", "_winMark") || HasMark("_wave_1_Info", "_loseMark"));
}
