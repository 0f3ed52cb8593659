/*
 * Tests how a unit's view in a battle window shows damage, healing, buffs, death and revival, and
 * how effect loads are shared. The fixture opens a sample battle, passes its opening and takes the
 * view of the first unit on the left. The tests then call the view's play methods directly and
 * pass time to watch bars, numbers, marks and sounds. Damage played this way leaves the model's HP
 * alone, and UpdateData brings the view back to the model.
 */
#include "core/GameDefine.h"
#include "core/Tables.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "engine/ui/Image.h"
#include "tests/client/TestClient.h"
#include "tests/driver/Glimpses.h"
#include "tests/ui/battle/BattleClient.h"
#include "ui/battle/units/DamageValue.h"
#include "ui/battle/units/UnitControl.h"

using namespace game;

namespace {

using Effect = DamageInfo::EffectType;

struct UnitView : TestClient {
    Handle<BattleWnd> Wnd = OpenBattle(*this, SampleBattle(*this, BattleKind::Normal));
    Handle<UnitControl> View;

    UnitView() {
        PassOpening(*this, Wnd);
        View = Wnd->GetUnitControl(Wnd->Model().LeftActionUnits[0]->UniqueId);
    }
    float Fill(std::string_view bar) const { return FieldOf<Image>(View, bar)->fill; }

    /// The signs and digits of all numbers over the unit, with a blank after each. A word like "Miss" has no digits.
    Text Numbers() const {
        // A damage of -1,500 yields "-1,500 ", as the last letter of each sprite name is the sign,
        // comma or digit.
        Text digits = "";
        for (const Handle<DamageValue>& number : View->Object().AllBelow<DamageValue>()) {
            for (const Handle<Image>& image : number->Object().AllBelow<Image>()) {
                if (image->SpriteName().StartsWith("SD")) digits += Text(std::string(1, image->SpriteName().View().back()));
            }
            digits += " ";
        }
        return digits;
    }
};

TEST_F(UnitView, TheBarFollowsTheDamageNumbersUntilTheModelUpdatesIt) {
    const int64_t full = View->Unit()->MaxHP();
    View->PlayJumpDamage(full / 2, 1, false, {});
    View->PlayJumpDamage(full, 2, true, {});
    Pass(0.3);
    EXPECT_EQ(Fill("_hpBar"), 0);
    // While _hpBar is already empty, this bar trails behind and has lost less than a fifth after
    // 0.3 seconds.
    EXPECT_GT(Fill("_showHPBar"), 0.8f);
    EXPECT_LT(Fill("_showHPBar"), 1);

    View->PlayRecoverHP(full / 4, 1, true, {});
    EXPECT_NEAR(Fill("_showHPBar"), 0.25f, 0.01f);
    // The played damage never touched the unit, so its model still has full HP.
    View->UpdateData(View->Unit());
    EXPECT_EQ(Fill("_hpBar"), 1);
    Pass(1.2);
    EXPECT_FALSE(FieldOf<SceneObject>(View, "_hp")->IsShown());
    EXPECT_EQ(Numbers(), "");
}

TEST_F(UnitView, NumbersAppearOneAfterTheOther) {
    PlayerPrefsManager::ThousandsComma.Set(true);
    const Row<BuffSetting> buff = Tables().Buff.Find(144);
    View->PlaySTChange({.Effect = Effect::Dec_ST, .Value = -1500});
    View->PlayDecHP({.Effect = Effect::Dec_HP, .IsMiss = true, .Value = 7});
    EXPECT_EQ(View->PlayAddBuff({.Buffs = {{.Result = AddResult::Success, .Xml = buff}}}), 2);
    Pass(0.2);
    // Three blanks stand for three numbers: -1,500, and the miss and the buff, which have no
    // digits and still wait their turn.
    EXPECT_EQ(Numbers(), "-1,500   ");
    EXPECT_FALSE(Sees("Miss"));
    Pass(0.5);
    EXPECT_TRUE(Sees("Miss"));
    EXPECT_FALSE(Sees(buff->Name));
    Pass(0.5);
    EXPECT_TRUE(Sees(buff->Name));

    View->ResetPlaySkillEffectAndBuffTimes();
    // With two numbers queued before it the buff got 2; after the reset the count starts again at
    // 0.
    EXPECT_EQ(View->PlayAddBuff({.Buffs = {{.Result = AddResult::Fail, .Xml = buff}}}), 0);
}

TEST_F(UnitView, ABlowMarksCritsWeaknessAndResistance) {
    View->PlayDecHP({.Effect = Effect::Dec_HP, .IsCrit = true, .ElementRate = 1, .Value = 5});
    View->PlayDecHP({.Effect = Effect::Dec_HP, .ElementRate = -1, .Value = 5});
    // The marks need not be visible together, so ten looks 0.1 seconds apart collect whatever
    // appears.
    Glimpses seen;
    for (int look = 0; look < 10; ++look) Pass(0.1), seen.Look();
    EXPECT_EQ(seen.Lacks({"_criObj", "_weakObj", "_resistObj"}), Array<Text>());
}

TEST_F(UnitView, ALastingEffectStaysAsLongAsItsBuff) {
    const Array<Row<BuffSetting>> buffs = Tables().Buff.All();
    const Row<BuffSetting> burn = *std::ranges::find_if(buffs, [](Row<BuffSetting> buff) { return buff->BuffShow == "burn"; });
    const Handle<SceneObject> effects = FieldOf<SceneObject>(View, "_keepBuffectParent");
    View->Unit()->AddBuff({.Result = AddResult::Success, .Xml = burn, .Round = 2});
    View->UpdateData(View->Unit());
    Settle();
    ASSERT_EQ(effects->ChildCount(), 1);
    const Handle<SceneObject> flames = effects->Child(0);
    // A second update with the buff unchanged must keep the same object; a replacement would turn
    // the handle false.
    View->UpdateData(View->Unit());
    EXPECT_TRUE(flames);
    View->SetData(nullptr);
    EXPECT_FALSE(flames);
}

TEST_F(UnitView, AHeroFallsAndRisesAudibly) {
    // Drops the sounds made so far, so that the next call returns only what the death plays.
    Engine.TakeSounds();
    View->Start(View->DeadAnimation());
    Pass(2);
    EXPECT_EQ(Engine.TakeSounds(), Array<Text> {"death"});
    View->FightAgain();
    Pass(2);
    EXPECT_EQ(Engine.TakeSounds(), Array<Text> {"revival"});
}

TEST_F(TestClient, ViewsThatAskForOneEffectShareItsLoad) {
    BuffLoader loader;
    Array<std::shared_ptr<const BuffLoader::BuffObject>> answers;
    const Handle<Component> host = World::Make("Host")->Add<MapInfo>();
    for (Text name : {Text("burn"), Text("burn"), Text("nothing")}) {
        host->Start(loader.LoadBuff(GameDefine::BuffPath(name),
                                    {&loader, [&](std::shared_ptr<const BuffLoader::BuffObject> object) { answers.Add(object); }}));
    }
    Settle();
    ASSERT_EQ(answers.Count(), 3u);
    // The answers may come in any order; sorting puts the null one for "nothing" first and leaves
    // the two for "burn" side by side.
    std::ranges::sort(answers);
    EXPECT_FALSE(answers[0]);
    EXPECT_TRUE(answers[1] && answers[1] == answers[2]);
}

}  // namespace
