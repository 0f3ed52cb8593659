/*
 * Checks what the icons and the hero card show, hide and report for given data. Each test puts one
 * widget on screen, feeds it table rows, hand-made rows or player records, and then reads back its
 * labels, its parts or the clicks it passed on. The same widget is filled several times within a
 * test, so anything left over from the previous data would show up as a failure. Rows made by hand
 * are passed by address and live until the test ends.
 */
#include "rules/battle/BattleUnit.h"
#include "rules/events/ActivityRewardRows.h"
#include "rules/quests/QuestRows.h"
#include "settings/ParameterSetting.h"
#include "settings/SmallRows.h"
#include "state/managers/HeroManager.h"
#include "tests/driver/Glimpses.h"
#include "tests/ui/widgets/Samples.h"
#include "tests/ui/widgets/WidgetClient.h"
#include "ui/widgets/cards/HeroMediumObj.h"
#include "ui/widgets/icons/MonsterObj.h"
#include "ui/widgets/icons/SuperIcon.h"

using namespace game;

namespace {

// Shares the first row of three tables, so tests need not rely on fixed ids, and a reader for
// everything an icon has written on it.
struct Icons : WidgetClient {
    const Row<ItemSetting> Item = *Tables().Item.begin();
    const Row<EquipSetting> Equip = *Tables().Equip.begin();
    const Row<HeroSetting> Hero = *Tables().Hero.begin();

    static Row<ItemSetting> ItemOf(ParameterDefine define) { return Tables().Item.Find(GetParameter<uint32_t>(define)); }
    /// All texts that the icon shows, with blanks between them.
    static Text Numbers(const Handle<Component>& icon) {
        // Empty labels add nothing, not even a blank, so a missing number leaves no gap. A sold
        // piece with an amount of 3, money of 30 and 6 items reads "3 30 6".
        Text all = "";
        for (const Handle<Label>& label : icon->Object().AllBelow<Label>()) all += label->text.IsEmpty() ? Text() : label->text + " ";
        return all.Trim();
    }
};

}  // namespace

TEST_F(Icons, ASuperIconShowsOneKindAtATime) {
    auto icon = Put<SuperIcon>("<SuperIcon/>");
    auto daily = FirstRow(Tables().Quest, [](auto& row) { return row.QuestType == QuestType::Quest; });
    struct Case {
        ShowGetType Type;
        uint32_t Id, Amount;
        AnyRow Xml;
        Text Shown;
        uint32_t InnerIcons;
    };
    using enum ShowGetType;
    // The enumerators brought in above hide the fixture's rows of the same name, hence this->. An
    // item writes an amount of 1 while a hero does not, and a main background leaves out even 9.
    // An unknown id or kind must end with an empty row and no inner icon.
    for (const Case& each : {Case {Item, this->Item->Id, 1, this->Item, "1", 1}, Case {Item, this->Item->Id, 0, this->Item, "", 1},
                             Case {Hero, this->Hero->Id, 2, this->Hero, "2", 1}, Case {Hero, this->Hero->Id, 1, this->Hero, "", 1},
                             Case {Equip, this->Equip->Id, 3, this->Equip, "3", 1}, Case {Quest, daily->Id, 1, daily, "", 0},
                             Case {NewReturnCall_CallPoint, 7, 5, ItemOf(ParameterDefine::ItemShow_NewReturnCall_CallPointItemId), "5", 1},
                             Case {MainBG, 1, 9, Tables().MainBg.Find(1), "", 0}, Case {Item, 987654, 1, {}, "", 0},
                             Case {ShowGetType(9), this->Item->Id, 1, {}, "", 0}}) {
        SCOPED_TRACE(Format("{0} {1}", each.Type, each.Amount));
        icon->SetData(each.Type, each.Id, each.Amount);
        EXPECT_TRUE(icon->Xml == each.Xml);
        EXPECT_EQ(Numbers(icon), each.Shown);
        // One Icon is counted even when nothing is shown, so it is taken off before comparing.
        EXPECT_EQ(icon->Object().AllBelow<Icon>().Count() - 1, each.InnerIcons);
    }
    // Hidden ones included, four icons remain after ten cases: the one just mentioned and three
    // inner ones, for item, hero and equipment. Inner icons are thus kept and used again, not
    // added for each call.
    EXPECT_EQ(icon->Object().AllBelow<Icon>(true).Count(), 4u);

    // The reward names no item; its type alone leads to the item set by a parameter.
    ActivityRewardListSetting points {.RewardType = ActivityRewardType::FreePoint, .RewardAmount = 30};
    icon->SetData(Row(&std::as_const(points)));
    EXPECT_EQ(icon->Xml.As<ItemSetting>(), ItemOf(ParameterDefine::ItemShow_FreePointItemId));
    // The id is a good one, yet an article of type None must still clear the row from the call
    // before.
    icon->SetData(ArticleType::None, this->Item->Id, 1);
    EXPECT_FALSE(icon->Xml);
}

TEST_F(Icons, EveryRewardHasItsPicture) {
    auto icon = Put<SuperIcon>("<SuperIcon/>");
    struct Case {
        ShowGetType Type;
        uint32_t Id;
        Text Picture;
    };
    for (const auto& [type, id, picture] : {Case {ShowGetType::Item, Item->Id, "_icon"}, Case {ShowGetType::Equip, Equip->Id, "_icon"},
                                            Case {ShowGetType::Hero, Hero->Id, "_heroIcon"}}) {
        icon->SetData(type, id, 1);
        // The screen has to settle before the look, or the picture might not be drawn yet.
        Settle();
        Glimpses seen;
        seen.Look();
        EXPECT_TRUE(seen.Lacks({picture}).IsEmpty()) << NameOf(type);
    }
}

TEST_F(Icons, SoldEquipmentShowsWhatItBrought) {
    auto icon = Put<SuperIcon>("<SuperIcon/>");
    // A copy of the row is changed, so the shared table keeps its values.
    EquipSetting row = *Equip;
    row.SellGetMoneyAmount = 10;
    row.SellGetItemAmount = 2;
    icon->SetEquip(&row, 3, true);
    // Three pieces at 10 money and 2 items each bring 30 and 6. Without items, four pieces show
    // just 40, and unsold ones only their amount.
    EXPECT_EQ(Numbers(icon), "3 30 6");
    row.SellGetItemAmount = 0;
    icon->SetEquip(&row, 4, true);
    EXPECT_EQ(Numbers(icon), "4 40");
    icon->SetEquip(&row, 4, false);
    EXPECT_EQ(Numbers(icon), "4");
}

TEST_F(Icons, TreasuresWithoutAnArticleAreLeftOut) {
    // The first treasure has an id but no type, and that is enough to drop it.
    const TreasureSetting none {.ArticleId = 1}, hero {.ArticleType = ArticleType::Hero, .ArticleId = 2, .ArticleAmount = 3};
    auto results = SuperIcon::CreateData(Array<Row<TreasureSetting>> {&none, &hero});
    ASSERT_EQ(results.Count(), 1u);
    EXPECT_EQ(std::tuple(results[0]->ShowType, results[0]->ShowId, results[0]->ShowAmount), std::tuple(ShowGetType::Hero, 2u, 3u));
}

// The text heard records who got each press. Without a listener the press falls through to the
// cell. The first listener then takes both click and long press, and the second never appears
// because InitIcon keeps the one it has.
TEST_F(Icons, PressesGoToTheFirstListenerOrElseToTheCell) {
    auto icon = Put<SuperIcon>(R"(<Button size="300 200" color="$raised"><SuperIcon/></Button>)");
    icon->SetItem(Item, 1);
    const Vector2 middle = TestEngine::PlaceOf(icon->Object().Parent());
    std::string heard;
    icon->Object().Above<Button>()->Click.Add({&Caller, [&] { heard += "cell "; }});
    Engine.Press(middle);
    Engine.Release();

    icon->InitIcon(
        {&Caller, [&](SuperIcon&, SuperIconActionType type) { heard += type == SuperIconActionType::Click ? "click " : "long "; }});
    icon->InitIcon({&Caller, [&](SuperIcon&, SuperIconActionType) { heard += "second "; }});
    Press(icon);
    Hold(icon, 2);
    // With a main background the press reaches neither the listener nor the cell, so nothing more
    // is added to the text.
    icon->SetMainBG(1);
    Engine.Step();
    Engine.Press(middle);
    Engine.Release();
    EXPECT_EQ(heard, "cell click long ");
}

TEST_F(Icons, AnItemShowsItsWorthAndOneTagOfExpiry) {
    auto icon = Put<ItemObj>("<ItemObj/>");
    // Days alone give one tag, and a date gives the other even when days are set too, so the two
    // are not on together. With neither, both are off.
    for (auto [days, hasDate, held, event] : {std::tuple {7u, false, true, false}, {7u, true, false, true}, {0u, false, false, false}}) {
        icon->SetData(ExpiringItem(days, hasDate));
        EXPECT_EQ(IsOn(icon, "_limitTimeTag"), held);
        EXPECT_EQ(IsOn(icon, "_limitTimeEventTag"), event);
    }
    const ItemSetting bag {.Id = 1, .Icon = Item->Icon, .ItemFeature = ItemFeature::Money, .Parameter1 = 1000};
    // 5,000,000 bags worth 1000 each make 5,000,000,000, which is more than 32 bits can hold, so
    // the product has to be worked out in 64 bits.
    icon->SetData(&bag, 5'000'000);
    EXPECT_EQ(Numbers(icon), "5000000000");
    icon->SetAmount(&bag, 0);
    EXPECT_EQ(Numbers(icon), "");
    // No row has this id, and the icon hides itself instead of showing an empty frame.
    icon->SetData(New<BaseItem>({.ItemId = 987654, .Amount = 1}));
    EXPECT_FALSE(icon->IsShown());
}

TEST_F(Icons, ASortedStatTakesThePlaceOfTheLevel) {
    auto icon = Put<EquipObj>("<EquipObj/>");
    // Dividing a Decimal keeps the rate exact: 125 / 1000 is 0.125, written as 12.50%. The other
    // stat is a flat number and is written as it is.
    EquipSetting row {.Id = 1, .Icon = Equip->Icon, .Crit = Decimal(125) / 1000, .STRecover = 7};
    icon->SetData(EquipExtensions::ToBattleEquip(&row, false));
    EXPECT_FALSE(IsOn(icon, "_rankObj"));
    // An empty id stands for no selection and must not match a piece.
    EXPECT_FALSE(icon->CheckToSelect(Guid()));
    icon->SetSortValue(EquipSortType::Crit);
    EXPECT_EQ(Numbers(icon), "Crit Rate\n12.50%");
    icon->SetSortValue(EquipSortType::STRecover);
    EXPECT_EQ(Numbers(icon), "Spirit Regen\n7");
    icon->SetSortValue(EquipSortType::Level);
    EXPECT_EQ(Numbers(icon), "Lv. 1");
    // A bare table row has no level, so the text left from the sorted piece must go as well.
    icon->SetData(Equip);
    EXPECT_EQ(Numbers(icon), "");
}

TEST_F(Icons, OnlyARecordGivesAHeroItsLevel) {
    auto icon = Put<HeroObj>("<HeroObj/>");
    icon->SetLvActive(true);
    icon->SetData(New<HeroData>({.HeroId = Hero->Id, .Level = 50}));
    EXPECT_EQ(Numbers(icon), "Lv.50");
    // The 50 passed beside a table row is not taken for a level, even though the level is switched
    // on.
    icon->SetData(Hero, 50);
    EXPECT_EQ(Numbers(icon), "");
}

TEST_F(Icons, OnlyAMonsterGroupShowsTheBossMark) {
    auto icon = Put<MonsterObj>("<MonsterObj/>");
    icon->SetData(FirstRow(Tables().MonsterGroup, [](auto& row) { return row.IsBoss(); }));
    EXPECT_TRUE(IsOn(icon, "_bossMark"));
    // After a group is set, the icon holds the monster's row and not the group's. Setting that
    // same monster directly shows that the mark comes from the group.
    Row<MonsterSetting> monster = icon->Xml;
    icon->SetData(monster);
    EXPECT_FALSE(IsOn(icon, "_bossMark"));

    const MonsterGroupSetting broken {.MonsterId = 987654};
    icon->SetData(Row(&broken));
    EXPECT_FALSE(icon->IsShown());
    // Once hidden by a broken group, the icon stays hidden even when a good row follows.
    icon->SetData(monster);
    EXPECT_FALSE(icon->IsShown());
}

TEST_F(Icons, ACardFollowsItsUnit) {
    auto card = Put<HeroMediumObj>("<HeroMediumObj/>");
    Ref<BattleUnit> unit = New(BattleUnit(Tables(), Service<HeroManager>().Datas().First())), clicked;
    card->Initialize({&Caller, [&](Ref<BattleUnit> hero) { clicked = hero; }});
    card->SetData(unit, HeroSortType::Rare);
    // Sorting by rarity still writes the level in the info line.
    EXPECT_EQ(Written(card, "_info"), FormatString(1201, unit->Level));
    Click(card, "_btn");
    EXPECT_EQ(clicked, unit);

    // With a maximum of 0 the fill cannot be found by dividing 30 by it; the bar must come out
    // empty. The card holds the same unit, so the change reaches it without a new SetData.
    unit->MaxST = 0;
    card->SetStateValue({true, 0, 30});
    EXPECT_TRUE(IsOn(card, "_deadObj"));
    EXPECT_EQ(card->Object().Find("StFill")->Get<Image>()->fill, 0.0f);

    card->SetData(New<BattleUnit>(), HeroSortType::BattlePower);
    EXPECT_TRUE(IsOn(card, "_cannnotSee"));
    EXPECT_EQ(Numbers(card), "");
    // No unit at all hides the card, whereas the unit without a hero above keeps it up as unknown.
    card->SetData(nullptr);
    EXPECT_FALSE(card->IsShown());
}
