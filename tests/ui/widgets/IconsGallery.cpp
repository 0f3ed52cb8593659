/*
 * Fills gallery pages with the icon, card, counter and info widgets in many states, to be looked
 * at rather than checked. Apart from the last page, each one builds a Sheet whose markup holds a
 * hidden widget per type, asks Next for visible copies and fills them from the sample tables, the
 * player's managers or values set by hand. Copies appear in the order of the calls, so the order
 * of the code is the order on screen. The last page hands its hidden pattern to a GridView
 * instead, which fills the cells through a callback.
 */
#include "core/Widgets.h"
#include "rules/battle/BattleUnit.h"
#include "rules/guilds/GuildRows.h"
#include "rules/items/ItemRows.h"
#include "rules/quests/QuestRows.h"
#include "rules/shops/ShopRows.h"
#include "rules/stages/StageRows.h"
#include "settings/ParameterSetting.h"
#include "state/managers/EquipManager.h"
#include "state/managers/HeroManager.h"
#include "state/managers/StageManager.h"
#include "tests/client/Gallery.h"
#include "tests/ui/widgets/Samples.h"
#include "ui/widgets/cards/HeroLargeObj.h"
#include "ui/widgets/cards/HeroMediumObj.h"
#include "ui/widgets/cards/HeroTabBtn1.h"
#include "ui/widgets/counters/ExpItemObj.h"
#include "ui/widgets/counters/ResShowObj.h"
#include "ui/widgets/icons/MonsterObj.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/icons/TeamEquipObj.h"
#include "ui/widgets/info/EventBuff.h"
#include "ui/widgets/info/GetWayObj.h"
#include "ui/widgets/info/ItemInfoBlock.h"
#include "ui/widgets/info/SkillInfoBlock.h"
#include "ui/widgets/info/SkillObj.h"
#include "ui/widgets/info/StageBanBlock.h"
#include "ui/widgets/lists/GridView.h"

using namespace game;

namespace {

/// A page with hidden widgets to copy from.
struct Sheet {
    Handle<SceneObject> Root;

    Sheet(GalleryClient& client, std::string_view body)
        : Root(client.Show(
              Format(R"(<Plate look="panel"><DesignArea><Column inset="24" spacing="14">{0}</Column></DesignArea></Plate>)", body))) {}

    /// A further copy of the page's first `T`, behind the others.
    template <class T>
    T& Next() {
        // The pattern is hidden, so the search is told with true to take in hidden widgets as
        // well. Copies are placed behind the others, which keeps the pattern the first match for
        // the next call.
        Handle<T> pattern = Root->Below<T>(true);
        Handle<T> copy = Duplicate(pattern, pattern->Object().Parent());
        // The copy is taken from a hidden widget and has to be shown before it can be seen.
        copy->Show();
        return *copy;
    }
};

// Takes the first skill row of the given type, so reordering the table changes what the pages
// show. Each call makes a new SkillInfo, which lets a caller alter one without touching another.
Ref<SkillInfo> SkillOf(SkillType type, int32_t proficiency = 12) {
    return New(
        SkillInfo(Tables(), FirstRow(Tables().Skill, [&](auto& row) { return row.Type == type; }), ElementType::Fire, 3, proficiency));
}

// Changes the skill it is given and returns the same reference, so pass it a fresh one from
// SkillOf. The 20 is the number that the lock text will print.
Ref<SkillInfo> Locked(Ref<SkillInfo> skill) {
    skill->SetOpenUseParameter(1, 20);
    return skill;
}

}  // namespace

GALLERY_PAGE(SuperIcon) {
    Sheet sheet(client, R"(<Grid cell="110 110"><SuperIcon hidden="true" showsTip="true"/></Grid>)");
    auto next = [&]() -> SuperIcon& { return sheet.Next<SuperIcon>(); };
    const auto& tables = Tables();
    uint32_t amount = 1;
    for (auto rank : {ItemRank::N, ItemRank::R, ItemRank::SR, ItemRank::SSR}) {
        // std::exchange hands over the old amount and stores 120 times as much, so the four ranks
        // get 1, 120, 14400 and 1728000. That shows how numbers of very different length fit; even
        // the product left over at the end stays within 32 bits.
        next().SetItem(FirstRow(tables.Item, [&](auto& row) { return row.Rank == rank; }), std::exchange(amount, amount * 120));
    }
    // An amount of 0 leaves the number off the icon.
    next().SetItem(HeldItem(), 0);
    next().SetItem(ExpiringItem(0, true), 3);
    next().SetItem(FirstRow(tables.Item, [](auto& row) { return row.ItemFeature == ItemFeature::SelectTeasure; }), 1);
    // The call point, for one, finds its item through a parameter and not through the id, so the
    // id can stay 0 here.
    for (auto type : {ShowGetType::NewReturnCall_NewPoint, ShowGetType::NewReturnCall_ReturnPoint, ShowGetType::NewReturnCall_CallPoint})
        next().SetData(type, 0, 50);
    // Only the N piece gets an amount, so the icon can be compared with and without a number.
    for (auto rare : {EquipRare::N, EquipRare::R, EquipRare::SR, EquipRare::SSR}) {
        next().SetEquip(FirstRow(tables.Equip, [&](auto& row) { return row.Rare == rare; }), rare == EquipRare::N ? 2 : 0);
    }
    // The row must bring an item when sold, or the sold view would have only money to show. Both
    // proceeds are multiplied by the amount of 3.
    next().SetEquip(FirstRow(tables.Equip, [](auto& row) { return row.SellGetItemAmount != 0; }), 3, true);
    for (auto rare : {RareType::R, RareType::SR, RareType::SSR}) {
        // The rarity doubles as the amount: R is 1, SR is 2 and SSR is 3. A hero's amount of 1 is
        // not written, so the first of these icons has no number.
        next().SetHero(FirstRow(tables.Hero, [&](auto& row) { return row.Rare == rare; }), static_cast<uint32_t>(rare));
    }
    next().SetQuest(FirstRow(tables.Quest, [](auto& row) { return row.QuestType == QuestType::Achievement; }));
    next().SetMainBG(2);
    next().SetSticker(*tables.GuildStickers.begin());
    next().SetShopBanner(FindAsset<SpriteAtlas>("Assets/Bundles/DirectLinkData/Item/Item.spriteatlas"), BannerOffer());
}

GALLERY_PAGE(Icons) {
    Sheet sheet(client, R"(<Row size="0 96"><EquipObj hidden="true"/></Row> <Row size="0 96"><HeroObj hidden="true"/></Row>
                           <Row size="0 96"><MonsterObj hidden="true"/></Row> <Row size="0 96"><ItemObj hidden="true"/></Row>
                           <Row size="0 64"><TeamEquipObj hidden="true"/></Row> <Row size="0 64"><SkillObj hidden="true"/><EventBuff hidden="true"/></Row>)");
    const auto& tables = Tables();
    // Makes one more icon for the first SSR piece. The flag chooses both the highest rank and
    // level and the lock, which is set before SetData so that the icon is filled from the finished
    // piece.
    auto equip = [&](bool isMax) -> EquipObj& {
        auto piece = EquipExtensions::ToBattleEquip(FirstRow(tables.Equip, [](auto& row) { return row.Rare == EquipRare::SSR; }), isMax);
        piece->Data->IsLock = isMax;
        EquipObj& icon = sheet.Next<EquipObj>();
        icon.SetData(piece);
        return icon;
    };
    // Three icons come from this one statement: a plain piece, a locked one at its best, and a
    // plain one with a tip.
    equip(false), equip(true), equip(false).SetTip(1002);
    for (auto sort : {EquipSortType::InitialAtk, EquipSortType::Crit, EquipSortType::InitialST, EquipSortType::STRecover})
        equip(true).SetSortValue(sort);
    // The player must own at least one piece of equipment. Its id is used again further down for
    // the worn equipment.
    Ref<EquipData> owned = Service<EquipManager>().Datas().First();
    EquipObj& chosen = sheet.Next<EquipObj>();
    chosen.SetData(owned);
    // An icon is marked when the selected id is its own, so the piece's own id is passed back to
    // it.
    chosen.SetSelect(owned->UniqueId);

    for (int i = 0; i < 6; ++i) {
        HeroObj& hero = sheet.Next<HeroObj>();
        hero.SetData(Service<HeroManager>().Datas()[i]);
        // The parts are switched on step by step: the first hero has none, the second its rarity,
        // the next three also the level, and the sixth the mask on top. The player needs six
        // heroes for this.
        hero.SetRareActive(i > 0), hero.SetLvActive(i > 1), hero.SetMaskActive(i == 5);
    }
    for (bool isBoss : {false, true})
        sheet.Next<MonsterObj>().SetData(FirstRow(tables.MonsterGroup, [&](auto& row) { return row.IsBoss() == isBoss; }));
    for (int i = 0; i < 3; ++i) {
        ItemObj& item = sheet.Next<ItemObj>();
        item.SetData(*tables.Item.begin(), 25);
        // The middle icon is the selected one and the last goes without its rank, so each change
        // stands beside a plain icon.
        item.SetSelect(i == 1), item.ShowRank(i != 2);
    }
    for (bool isInSet : {false, true}) {
        TeamEquipObj& worn = sheet.Next<TeamEquipObj>();
        worn.SetData(owned->UniqueId);
        worn.SetEquipSetTag(isInSet);
    }
    using enum SkillType;
    // One skill of each kind is followed by a locked one. The ace skill has a proficiency of 9999
    // instead of the default 12, to show a long number.
    for (auto skill : {SkillOf(NormalAtk), SkillOf(ActiveSkill), SkillOf(AceSkill, 9999), SkillOf(PassiveSkill), SkillOf(TriggerSkill),
                       Locked(SkillOf(ActiveSkill))}) {
        sheet.Next<SkillObj>().SetData(skill);
    }
    for (bool isLock : {false, true}) {
        sheet.Next<EventBuff>().SetHeroEvent((*tables.Hero.begin())->Id, 0, isLock);
        sheet.Next<EventBuff>().SetItemEvent(0, (*tables.Item.begin())->Id, 1, isLock);
    }
}

// Cards are drawn from one running list of heroes: seven medium, six large and three tabs. The
// player must therefore own at least 16 heroes, and each further call of unit() raises that
// number.
GALLERY_PAGE(HeroCards, .Player = "late") {
    Sheet sheet(client, R"(<Row size="0 168"><HeroMediumObj hidden="true"/></Row> <Row size="0 352"><HeroLargeObj hidden="true"/></Row>
                           <Row size="0 96"><HeroTabBtn1 hidden="true"/></Row>)");
    // The counter lives inside the lambda, so each call moves on to the next hero. The medium
    // helper captures it by reference and shares the count; a copy would go on counting by itself
    // and repeat heroes.
    auto unit = [next = 0u]() mutable { return New(BattleUnit(Tables(), Service<HeroManager>().Datas()[next++])); };
    auto medium = [&](HeroSortType sort) -> HeroMediumObj& {
        HeroMediumObj& card = sheet.Next<HeroMediumObj>();
        card.SetData(unit(), sort);
        return card;
    };
    using enum HeroSortType;
    medium(Level).SetTipExclamation(true);
    HeroMediumObj& chosen = medium(BattlePower);
    // The card compares the selected unit with its own, so it is given back the unit it holds.
    chosen.SetSelect(chosen.Hero());
    medium(Favorability).SetTip(GetString(1002));
    medium(Atk).SetLvExpRadio(1.5f);
    HeroMediumObj& hurt = medium(Hp);
    // Health is set to half of the unit's own maximum, which leaves the bar half full whichever
    // hero comes up here.
    hurt.SetStateValue({true, hurt.Hero()->MaxHP() / 2, 800});
    // Health of 0 brings up the sign for a fallen hero.
    medium(Level).SetStateValue({true, 0, 300});
    medium(Level).SetBanActive(true);
    // A unit without a hero gives the card that keeps its hero unknown and shows no numbers.
    sheet.Next<HeroMediumObj>().SetData(New<BattleUnit>());
    for (int i = 0; i < 6; ++i) {
        HeroLargeObj& card = sheet.Next<HeroLargeObj>();
        // Odd cards are sorted by battle power and even ones by level. Cards 1, 2 and 3 then get
        // one special state each, while 0, 4 and 5 stay plain.
        card.SetData(unit(), i % 2 ? BattlePower : Level);
        if (i == 1) card.SetSelect(card.Hero());
        if (i == 2) card.SetSkillExpRadio(2);
        if (i == 3) card.SetTip(GetString(1002)), card.SetTipExclamation(true);
    }
    for (int position = 0; position < 3; ++position) {
        Ref<BattleUnit> member = unit();
        // The position belongs to the unit and not to the tab, so it has to be set before SetData.
        member->InitialPosition = position;
        HeroTabBtn1& tab = sheet.Next<HeroTabBtn1>();
        tab.Initialize({});
        tab.SetData(member);
        tab.SetSelect(position == 1);
    }
}

GALLERY_PAGE(Counters) {
    Sheet sheet(
        client,
        R"(<Row size="0 44"><HelpBtn group="ShopWnd"/><ResShowObj hidden="true"/></Row> <Row size="0 212"><ExpItemObj hidden="true"/></Row>
        <Row size="0 58"><ImageIntegers integers="1234567890" size="400 58"/><ImageIntegers look="gold" integers="98" postText="K"/></Row>
        <Row size="0 58"><ImageIntegers look="green" text="+1,250.5" size="400 58"/><ImageIntegers look="red" integers="-4096"/></Row>
        )");
    using enum ResShowObj::BtnType;
    using enum ParameterDefine;
    sheet.Next<ResShowObj>().SetData(GetParameter<uint32_t>(ItemShow_MoneyItemId));
    sheet.Next<ResShowObj>().SetData(GetParameter<uint32_t>(ItemShow_FreePointItemId), {}, Shop);
    sheet.Next<ResShowObj>().SetData(GetParameter<uint32_t>(Item_EquipSellGetItemId), {}, Exchange);
    uint32_t step = 1;
    // The first item that gives hero experience gets a step of 1 and is shown used up; the later
    // ones get a step of 10 and stay full. SetData and Reset come before OriginAmount is read,
    // since the amount to use is the whole stack.
    for (Row<ItemSetting> item : Tables().Item) {
        if (item->ItemFeature != ItemFeature::HeroExp) continue;
        ExpItemObj& feed = sheet.Next<ExpItemObj>();
        feed.Initialize(step, 918);
        feed.SetData(item);
        feed.Reset();
        if (std::exchange(step, 10) == 1) feed.SetUseAmount(feed.OriginAmount());
    }
    constexpr uint32_t kMemoryOfFestiveLiese = 11101;  // has the longest name
    ExpItemObj& memory = sheet.Next<ExpItemObj>();
    memory.Initialize(1, 1);
    memory.SetData(Tables().Item.Find(kMemoryOfFestiveLiese));
    memory.Reset();
}

GALLERY_PAGE(SkillBlocks) {
    Sheet sheet(client, R"(<Object grow="1"><Column name="Left" anchor="0 0 0.49 1"><SkillInfoObj hidden="true"/></Column>
                           <Column name="Right" anchor="0.51 0 1 1"/></Object>)");
    using enum SkillType;
    int count = 0;
    for (auto skill : {SkillOf(NormalAtk), SkillOf(AceSkill, HeroManager::MaxSkillProficiency()), SkillOf(PassiveSkill),
                       SkillOf(ActiveSkill), Locked(SkillOf(ActiveSkill)), Locked(SkillOf(TriggerSkill))}) {
        SkillInfoObj& block = sheet.Next<SkillInfoObj>();
        // Next places each copy beside its pattern in the left column. The first three stay there,
        // and from the fourth on they are moved over, which gives two columns of three.
        if (++count > 3) block.Object().SetParent(sheet.Root->Find("Right"));
        block.SetData(skill);
    }
}

GALLERY_PAGE(InfoBlocks) {
    Sheet sheet(client, R"(<Object grow="1"><Column anchor="0 0 0.49 1"><StageBanBlock/><ItemInfoBlock hidden="true"/></Column>
                           <Column anchor="0.51 0 1 1"><GetWayObj hidden="true"/></Column></Object>)");
    const auto& tables = Tables();
    StageSetting limited {.LimitInTypeCheck = StageLimitTypeCheck({1, 2, 15}), .LimitOutTypeCheck = StageLimitTypeCheck({33})};
    // This block is shown once and is not hidden in the markup, so it is filled directly and needs
    // no copy.
    sheet.Root->Below<StageBanBlock>()->SetData(&limited);
    sheet.Next<ItemInfoBlock>().SetData(*tables.Item.begin(), true);
    sheet.Next<ItemInfoBlock>().SetData(HeldItem(), true);
    sheet.Next<ItemInfoBlock>().SetData(ExpiringItem(0, true), false);

    auto late = FirstRow(tables.Stage, [](auto& row) { return Service<StageManager>().CheckStageBeforeLock(&row); });
    // AnyRow lets rows of different tables stand in one array, so a single loop shows a line for
    // each kind of source: two stages, a shop tab, a synthesis set and a stage area.
    for (AnyRow way : Array<AnyRow> {*tables.Stage.begin(), late, *tables.ShopTab.begin(), *tables.ItemSynthesisSets.begin(),
                                     *tables.StageArea.begin()}) {
        sheet.Next<GetWayObj>().SetData(way);
    }
}

GALLERY_PAGE(IconGrid) {
    // The grid is static because the page stays up after this function has returned and still
    // needs it. Opening the page again makes emplace destroy the old grid before a new one is
    // built.
    static std::optional<GridView<Row<ItemSetting>, SuperIcon>> grid;
    Handle<SceneObject> page = client.Show(R"(<Plate look="panel"><SuperIcon hidden="true"/><ScrollList inset="24"/></Plate>)");
    // The item's id is passed as its amount, so the number on a cell tells which row it shows.
    grid.emplace().Init(page->Below<ScrollList>(), page->Below<SuperIcon>(true),
                        [](const Row<ItemSetting>& item, SuperIcon& icon) { icon.SetItem(item, item->Id); });
    grid->Show({Tables().Item.begin(), Tables().Item.end()});
}
