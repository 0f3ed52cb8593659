#include "core/GData.h"
#include "core/Widgets.h"
#include "engine/template/Template.h"
#include "rules/battle/BattleRows.h"
#include "rules/equips/EquipRows.h"
#include "rules/guilds/GuildRows.h"
#include "rules/heroes/HeroRows.h"
#include "state/managers/ItemManager.h"
#include "tests/client/Gallery.h"
#include "tests/ui/widgets/Questions.h"
#include "tests/ui/widgets/Samples.h"
#include "ui/widgets/costs/AlertCostPointWnd.h"
#include "ui/widgets/costs/AlertCostWnd.h"
#include "ui/widgets/popups/AlertEquipLimitWnd.h"
#include "ui/widgets/popups/AlertEquipNumberWnd.h"
#include "ui/widgets/popups/HeroTipWnd.h"
#include "ui/widgets/popups/MonsterInfoWnd.h"
#include "ui/widgets/popups/SelectItemWnd.h"
#include "ui/widgets/progress/PlayerLevelUp.h"
#include "ui/widgets/progress/UnlockSystemWnd.h"
#include "ui/widgets/rewards/AwardOneGet.h"
#include "ui/widgets/rewards/MutiShowInfoWnd.h"
#include "ui/widgets/tabs/FoldGroup.h"
#include "ui/widgets/tabs/PageGrid.h"
#include "ui/widgets/tabs/TabSet.h"
#include "ui/widgets/time/Countdown.h"
#include "ui/widgets/time/RunningLine.h"

using namespace game;

namespace {

constexpr uint32_t kMoney = 101, kGem = 102, kHero = 10001;

Array<Ref<ShowGetResult>> Rewards() {
    using enum ShowGetType;
    return {Reward(Item, kMoney, 12000), Reward(Equip, (*Tables().Equip.begin())->Id, 2), Reward(Hero, kHero, 1), Reward(Item, kGem, 50)};
}

/// What the opener of a window holds.
template <class T>
struct Held {
    Asset<Template> Layout;

    explicit Held(std::string_view layout) : Layout(Template::Parse(layout, "Assets/Page.xml")) {}
    operator Handle<T>() const { return Layout->Root()->template Get<T>(); }
};

}  // namespace

GALLERY(AlertCostWnd) {
    AlertCostWnd::Create(kMoney, 1500, "New Offers", [](int64_t cost) { return Format("Spend {0} Leaf Coins on new offers?", cost); }, {},
                         {});
}
GALLERY(AlertCostPointWnd) {
    static const ShopSetting offer {.Sale = Solution::Yes, .LimitAmount = 5, .CoinType = CoinType::Point, .Price = 100};
    const auto ask = [](uint32_t, uint32_t) { return Text("Refill your Stamina?"); };
    AlertCostPointWnd::Create({.ShopXml = &offer, .Title = "Refill", .BuyTmes = 2, .EffectShops = {&offer}, .GetContent = ask});
}
GALLERY(AlertCostPointWithValueWnd) {
    AlertCostPointWithValueWnd::Create({.Title = "Recruit", .Content = "Call ten heroes?", .CostFreePoint = 300, .CostChargePoint = 27000});
}
GALLERY(AwardOneGet) {
    AwardOneGet::Create(Reward(ShowGetType::Item, kGem, 50), true);
    client.Pass(2.5);
}
GALLERY(MutiShowInfoWnd) {
    Array<Ref<ShowGetResult>> rewards = Rewards();
    rewards.Emplace(Reward(ShowGetType::Item, HeldItem()->Id, 1))->HoldStartTime = GData::ServerTime();
    rewards.AddRange(Rewards());
    MutiShowInfoWnd::Create(true, rewards);
}
GALLERY(MutiShowInfoWnd_Title) {
    MutiShowInfoWnd::Create(true, Rewards(), true, {(*Tables().GuildStickers.begin())->Id}, {});
}
GALLERY(MutiShowInfoWnd_Explore) {
    auto gain = [](uint32_t hero) {
        return New<ExploreShowAddProficiencyResult>({.HeroId = hero, .SkillId = (*Tables().Skill.begin())->Id, .AddValue = 12});
    };
    MutiShowInfoWnd::Proficiencies gains;
    for (uint32_t i = 0; i < 24; ++i) gains.Add(gain(kHero + i % 3));
    MutiShowInfoWnd::CreateForExplore(true, Rewards(), gains);
}
GALLERY(AlertEquipLimitWnd) {
    AlertEquipLimitWnd::Create(AlertEquipLimitWnd::ShowWndType::PreMsg);
}
GALLERY(AlertEquipLimitWnd_Sent) {
    AlertEquipLimitWnd::Create(AlertEquipLimitWnd::ShowWndType::GetMsg);
}
GALLERY(AlertEquipNumberWnd) {
    AlertEquipNumberWnd::Create();
}
GALLERY(MonsterInfoWnd) {
    MonsterInfoWnd::Create(FirstRow(Tables().MonsterGroup, [](auto& group) { return group.IsBoss(); }));
}
GALLERY(HeroTipWnd) {
    HeroTipWnd::Create(Tables().Hero.Find(kHero), 30);
}
GALLERY(SelectItemWnd) {
    SelectItemWnd::Create("A Present", "Which one would you like to give?", Service<ItemManager>().Datas(), {});
}

GALLERY(UnlockSystemWnd) {
    UnlockSystemWnd::Create(Held<UnlockSystemWnd>(R"(<Include template="Assets/Bundles/GUI/Common/UnlockSystemWnd"/>)"),
                            {WndOpenType::公會});
    client.Pass(1);
}
GALLERY(PlayerLevelUp) {
    PlayerLevelUp::Create(Held<PlayerLevelUp>(R"(<Include template="Assets/Bundles/GUI/Common/PlayerLevelUp"/>)"),
                          PlayerLevelUp::LevelInfo {11, 12, 8}, {});
    client.Pass(1);
}
GALLERY(SweepWnd) {
    SweepWnd::Create(Held<SweepWnd>(SweepWnd::kLayout), {.ItemId = kMoney, .Each = 200, .Most = 20, .Start = 7}, {});
}
GALLERY(FilterWnd) {
    FilterWnd::Create(Held<FilterWnd>(FilterWnd::kLayout), {.Ranks = 5}, {});
}

GALLERY_PAGE(TabsAndSelectors) {
    Handle<SceneObject> page = client.Show(R"(
        <Screen label="Title">
          <ShowBpObj slot="head"/><ShowApObj slot="head" name="Stamina"/>
          <Tabs name="Top"><Tab text="Heroes"/><Tab text="Gear"/><Tab text="Items"/></Tabs>
          <Column name="Side" at="top-left" pos="0 -72" size="200 200"><SideTab text="Daily"/><SideTab text="Weekly"/><SideTab text="Story"/></Column>
          <Column at="top-left" pos="0 -290" size="200 250">
            <FoldGroup text="Chapter 1"><Label size="0 32" align="left" text="The Gate"/><Label size="0 32" align="left" text="The Lamp"/></FoldGroup>
            <FoldGroup text="Chapter 2"/>
          </Column>
          <Column at="top-left" pos="250 -72" size="520 470" spacing="16">
            <SelectAmountObj name="Many"/><SelectAmountObj name="One"/>
            <PageGridHorizontal/><PeriodActivityShow/>
            <Row name="Times" size="0 40"><Label/><Label/><Label/></Row>
          </Column>
        </Screen>)");
    auto select = [&](std::string_view row, int selected) {
        Array<Handle<TabButton>> tabs = page->Find(row)->AllBelow<TabButton>();
        for (int i = 0; i < 3; ++i) tabs[i]->SetSelect(i == selected), tabs[i]->SetTip(i == 2);
    };
    select("Top", 0);
    select("Side", 1);
    page->Below<FoldGroup>()->SetOpen(true);
    page->Find("Many")->Get<SelectAmountObj>()->InitObj(99, [] { return 40; }, {});
    page->Find("One")->Get<SelectAmountObj>()->InitObj(1, [] { return 1; }, {});
    page->Below<PageGridHorizontal>()->SetData(5, {});
    page->Below<PeriodActivityShow>()->SetData({"Leaf Coins from stages +50%"});

    const DateTime end = GData::ServerTime() + TimeSpan::Minutes(3183);
    Array<Handle<Label>> times = page->Find("Times")->AllBelow<Label>();
    Countdown::Start(times[0], end, {.Around = GetString(2037)});
    Countdown::Start(times[1], end, {.Form = TimeText::DaysAndClock});
    Countdown::Start(times[2], GData::ServerTime(), {.Over = "--"});
    client.Press("Stamina/_tipBtn");
}
