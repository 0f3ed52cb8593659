/*
 * Checks the information blocks, counters and feeding item, and the helpers that turn values into
 * text or badges. The widget tests fill a block, click where needed and read its labels and parts
 * back. The helper tests call the extension functions directly with values inside and just outside
 * the known range. Expected texts come mostly from the string table by id, so a change of wording
 * does not break them, while formatted numbers are spelled out.
 */
#include "core/prefs/PlayerPrefsManager.h"
#include "rules/battle/BattleEquip.h"
#include "rules/stages/StageRows.h"
#include "server/GameServer.h"
#include "settings/ParameterSetting.h"
#include "state/extensions/BattleExtensions.h"
#include "state/extensions/HeroExtensions.h"
#include "state/extensions/ItemExtensions.h"
#include "state/managers/Character.h"
#include "state/managers/CoinManager.h"
#include "state/managers/HeroManager.h"
#include "tests/ui/widgets/Samples.h"
#include "tests/ui/widgets/WidgetClient.h"
#include "ui/widgets/counters/ExpItemObj.h"
#include "ui/widgets/counters/ResShowObj.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/info/GetWayObj.h"
#include "ui/widgets/info/ItemInfoBlock.h"
#include "ui/widgets/info/SkillInfoBlock.h"
#include "ui/widgets/info/StageBanBlock.h"

using namespace game;
using Info = WidgetClient;
using enum ParameterDefine;

TEST_F(Info, ASkillShowsWhatItsKindHas) {
    auto block = Put<SkillInfoBlock>("<Column><SkillInfoBlock/></Column>");
    struct Case {
        SkillType Type;
        bool OfEquip, Level;
        Text Cooldown;
        bool Proficiency;
        uint32_t Unlock;
    };
    using enum SkillType;
    // A normal attack shows its level only when it comes from equipment, and a passive or trigger
    // skill does not show it. An empty cooldown means the area is off, while "--" means it is on
    // without a number. An unlock of 0 stands for no lock text.
    for (const Case& each : {Case {NormalAtk, false, false, "--", true, 0}, Case {NormalAtk, true, true, "--", true, 0},
                             Case {ActiveSkill, false, true, "4", true, 450}, Case {PassiveSkill, false, false, "", false, 449},
                             Case {AceSkill, false, true, "--", true, 0}, Case {TriggerSkill, false, false, "4", false, 449}}) {
        SCOPED_TRACE(Format("{0}", each.Type));
        auto row = FirstRow(Tables().Skill, [&](auto& skill) { return skill.Type == each.Type; });
        auto skill = New(SkillInfo(Tables(), row, ElementType::Fire, 1, HeroManager::MaxSkillProficiency()));
        // All skills get the same cooldown and the same condition, so what differs on screen can
        // only come from their kind.
        skill->NeedCD = 4;
        skill->SetOpenUseParameter(0, 20);
        block->SetData(skill, each.OfEquip);
        EXPECT_EQ(IsOn(block, "_lvArea"), each.Level);
        EXPECT_EQ(IsOn(block, "_cdArea") ? Written(block, "_cd") : Text(""), each.Cooldown);
        EXPECT_EQ(IsOn(block, "_proficiencyArea"), each.Proficiency);
        // The skill is built at the highest proficiency, where the number is left blank even if
        // its area is shown.
        EXPECT_EQ(Written(block, "_proficiency"), "");
        EXPECT_EQ(Written(block, "_lockTipWord"), each.Unlock ? FormatString(each.Unlock, 20) : Text(""));
    }
}

TEST_F(Info, NoSampleSkillDescribesAnEffectOfZero) {
    for (Row<SkillSetting> row : Tables().Skill) {
        const Text comment = HeroExtensions::ParseSkillComment(Tables(), row);
        // The check looks for parts of text, so "+ 0" would also catch a bonus written as "+ 0.5".
        for (const char* nothing : {"turns: 0", "cooldowns by 0", "+ 0", "#"}) EXPECT_FALSE(comment.Contains(nothing)) << comment.View();
    }
}

TEST_F(Info, AnItemTellsItsAmountAndItsExpiryInGameTime) {
    auto block = Put<ItemInfoBlock>("<ItemInfoBlock/>");
    // This stands in for the stock of ordinary items. Money must pass it by and show the player's
    // balance, which is why the first check does not expect 77.
    block->GetShowValue = [] { return int64_t {77}; };
    block->SetData(Tables().Item.Find(GetParameter<uint32_t>(ItemShow_MoneyItemId)), true);
    EXPECT_EQ(Written(block, "_amount"), Format("{0}", Service<CoinManager>().Money()));
    EXPECT_FALSE(IsOn(block, "_limitTimeObj"));
    block->SetData(ExpiringItem(30, true), true);
    EXPECT_EQ(Written(block, "_amount"), "77");
    EXPECT_EQ(Written(block, "_limitTimeText"), "2026/07/01 12:00");
    // The sample has both a date and a number of days, and the nearer end is written: the date
    // with 30 days, the days with 3.
    block->SetData(ExpiringItem(3, true), true);  // the days end first
    EXPECT_EQ(Written(block, "_limitTimeText"), "Kept for 3 days");
    EXPECT_EQ(TimeLimitText(*ExpiringItem(30, true)), "2026/07/01 12:00");  // for lists of rewards
    block->SetData(Row<ItemSetting>(), true);
    EXPECT_EQ(Written(block, "_amount"), "--");
}

TEST_F(Info, AStageShowsOnlyTheRulesThatItHas) {
    auto block = Put<StageBanBlock>("<StageBanBlock/>");
    StageSetting stage {.MaxRound = 0};
    // None in the list is skipped and adds no text, just as a MaxRound of 0 gives no turn limit.
    // What remains is the element rule and the weapon rule, joined by a blank.
    stage.LimitInTypeCheck.LimitElements = {ElementType::None, ElementType::Fire};
    stage.LimitInTypeCheck.LimitArmses = {ArmsType::Bow};
    block->SetData(&stage);
    EXPECT_TRUE(Sees(GetString(11131) + " " + GetString(11141)));
    EXPECT_FALSE(Sees("Turn limit") || Sees("may not"));
    // The version on its own uses other strings for the same two rules.
    EXPECT_EQ(StageBanBlock::GetLimitStrSingle(stage.LimitInTypeCheck), GetString(11531) + " " + GetString(11541));
}

TEST_F(Info, ALockedSourceLeadsNowhere) {
    auto line = Put<GetWayObj>("<GetWayObj/>");
    std::string heard;
    line->InitObj({&Caller, [&](GetWayObj::ActionType, Handle<SuperIcon> icon, Handle<GetWayObj>) { heard += icon ? "icon " : "go "; }});
    ShopTabSetting tab {.OpenCondType = ShopTabOpenCondType::PlayerLevel,
                        .OpenCondValue = static_cast<uint32_t>(Service<Character>().Level())};
    // The first round asks for exactly the player's level, which is enough, and the click is heard
    // as "go". The second asks for one level more, and the click is swallowed.
    for (int i = 0; i < 2; ++i, ++tab.OpenCondValue) {
        line->SetData(Row<ShopTabSetting>(&tab));
        Click(line, "_btn");
    }
    // The stage is copied out of the table, so its cost can be changed for this test alone.
    StageSetting stage = **Tables().Stage.begin();
    stage.CostAP = 9999;
    line->SetData(Row<StageSetting>(&stage));
    Click(line, "_superIcon");
    EXPECT_EQ(heard, "go icon ");
    const auto costs = Widget(line, "_apObj")->AllBelow<Label>();
    // The line has more than one label for the cost; only one may be filled and the other must
    // stay empty.
    EXPECT_EQ(costs[1]->text + "|" + costs[2]->text, "|9999");
}

TEST_F(Info, ACounterFollowsThePlayer) {
    auto counter = Put<ResShowObj>("<ResShowObj/>");
    auto shown = [&] { return counter->Object().Below<Label>()->text; };
    int gone = 0;
    PlayerPrefsManager::ThousandsComma.Set(true);
    counter->SetData(GetParameter<uint32_t>(ItemShow_MoneyItemId));
    // The money changes on the server and SetData is not called again, so the counter has to pick
    // up the new balance by itself.
    Server.Change([](server::Player& player) { player.Coins().Money = 1234567; });
    Settle();
    EXPECT_EQ(shown(), "1,234,567");

    // The setting is changed before SetData, which writes the number anew, now without commas.
    PlayerPrefsManager::ThousandsComma.Set(false);
    counter->SetData(GetParameter<uint32_t>(ItemShow_ChargePointItemId), {&Caller, [&] { ++gone; }}, ResShowObj::BtnType::Shop);
    EXPECT_EQ(shown(), Format("{0}", Service<CoinManager>().Point()));
    Click(counter, "_goShopBtn");
    EXPECT_EQ(gone, 1);

    // A number in place of a button kind leads to the exchange button. The shop button from the
    // call before has to disappear.
    counter->SetData(GetParameter<uint32_t>(ItemShow_GuildWarResItemId), {}, 987654u);
    EXPECT_EQ(shown(), "");
    EXPECT_TRUE(IsOn(counter, "_goExchangeBtn") && !IsOn(counter, "_goShopBtn"));
}

TEST_F(Info, FeedingStopsAtTheEndOfTheStack) {
    auto feed = Put<ExpItemObj>("<ExpItemObj/>");
    int downs = 0, ups = 0;
    feed->Initialize(10, 918);
    // Asking for far more than there is must stop at the size of the stack.
    feed->PointerDownAction = {&Caller, [&](ExpItemObj& item) { ++downs, item.SetUseAmount(99999); }};
    feed->PointerUpAction = {&Caller, [&](ExpItemObj&) { ++ups; }};
    auto row = FirstRow(Tables().Item, [](auto& item) { return item.ItemFeature == ItemFeature::HeroExp; });
    feed->SetData(row);
    feed->Reset();
    // Right after Reset one step is counted, so a step of 10 gives ten times the experience of a
    // single item.
    EXPECT_EQ(feed->AddExp(), row->Parameter1 * 10);
    Click(feed, "_eventTrigger");
    EXPECT_EQ(feed->UseAmount(), feed->OriginAmount());
    EXPECT_EQ(Written(feed->Object().Below<ItemObj>(), "_amount"), "0");
    // The stack is used up, so this press is refused: the down action stays at one call and the
    // message given to Initialize appears. The up action still runs, which makes two.
    Click(feed, "_eventTrigger");
    EXPECT_EQ(std::pair(downs, ups), std::pair(1, 2));
    EXPECT_TRUE(Sees(GetString(918)));
    // Reset gives the whole stack back and takes the lock off again.
    feed->Reset();
    EXPECT_TRUE(feed->HasAmount() && !IsOn(feed, "_blackLock"));
}

TEST_F(Info, EnchantsShowTheirSigns) {
    using enum EnchantEffect;
    // Rates become percentages without trailing zeros, and below one the leading zero goes too:
    // 0.005 gives "+.5%". A rate of zero keeps its decimals. Flat values lose their fraction, so
    // 5.9 becomes "+5", and a negative value carries its own sign.
    for (auto [effect, value, text] : {std::tuple {Crit, "0.05", "+5%"},
                                       {Crit, "0.0525", "+5.25%"},
                                       {Crit, "0.005", "+.5%"},
                                       {Atk, "-0.1", "-10%"},
                                       {Crit, "0", "+0.00%"},
                                       {STAdd, "5.9", "+5"},
                                       {STAdd, "-3", "-3"},
                                       {InitialiST, "0", "+0"}}) {
        BattleEquipEnchant enchant {New<EquipEnchantData>({.Effect = effect, .EffectValue = Decimal::Parse(value)})};
        EXPECT_EQ(EquipExtensions::GetEffectValueString(enchant), text);
    }
    // Without a piece the text is still a zero, written in the form that the stat would use.
    EXPECT_EQ(EquipExtensions::GetEquipValueString(HPRecover, nullptr), "0");
    EXPECT_EQ(EquipExtensions::GetEquipValueString(None, nullptr), "0.00%");
}

TEST_F(Info, EquipmentThatIsNoSingleKindHasNoBadgeAndLooksCommon) {
    auto image = Put<Image>("<Icon/>");
    auto atlas = FindAsset<SpriteAtlas>("Assets/Bundles/DirectLinkData/Common/Common.spriteatlas");
    // A kind that covers several weapons has no picture, and the image is switched off. The next
    // call shows that a single kind switches it on again.
    EquipExtensions::SetKindPic(EquipKind::AllAmrs, image, atlas);
    EXPECT_FALSE(image->IsEnabled());
    EquipExtensions::SetKindPic(EquipKind::Amulet, image, atlas);
    EXPECT_TRUE(image->IsEnabled() && image->SpriteName() == "通用_裝備_類型_護符");
    EquipExtensions::SetRarePic(EquipRare::NoUseRare, image, atlas);
    EXPECT_EQ(image->SpriteName(), "通用_裝備_稀有度_N");
    EXPECT_EQ(EquipExtensions::GetFilterTypeText(EquipKind::Special_Remotely), GetString(9400));
    EXPECT_EQ(EquipExtensions::GetFilterTypeText(EquipKind::Accessory), "");

    const EquipSetting row {.Id = 1, .LvLimit = 20, .RankLimit = 4, .RankAddLvLimit = 10};
    // At its best the piece has rank 4, and each rank adds 10 levels to the limit of 20: 20 + 4 *
    // 10 = 60.
    auto best = EquipExtensions::ToBattleEquip(&row, true);
    EXPECT_EQ(std::pair(best->Rank(), best->Level()), std::pair(4, 60));
}

TEST_F(Info, HeroesAndItemsHaveABadgeForEachKnownValue) {
    auto image = Put<Image>("<Icon/>");
    auto atlas = FindAsset<SpriteAtlas>("Assets/Bundles/DirectLinkData/Common/Common.spriteatlas");
    // Runs a setter over a range that goes past the known values and lists the last part of each
    // picture's name, or "-" where the image is off. One image serves all values, so a setter must
    // switch it on again after a miss.
    auto shown = [&](int first, int last, auto set) {
        Text names = "";
        for (int value = first; value <= last; ++value) {
            set(value);
            names += (image->IsEnabled() ? Text(image->SpriteName()).Split("_").Last() : Text("-")) + " ";
        }
        return names;
    };
    EXPECT_EQ(shown(1, 7, [&](int v) { HeroExtensions::SetElementPic(ElementType(v), image, atlas, "通用_屬性_{0}"); }),
              "火 水 木 渾沌 光 暗 - ");
    // The second placeholder takes the rarity, so a name ends in 01_R and the part after the last
    // underscore is R. Values 0 and 4 have no badge.
    EXPECT_EQ(shown(0, 4, [&](int v) { HeroExtensions::SetRarePic(RareType(v), image, atlas, "01", "通用_角色_稀有度_{0}_{1}"); }),
              "- R SR SSR - ");
    EXPECT_EQ(shown(0, 10, [&](int v) { HeroExtensions::SetArmsPic(ArmsType(v), image, atlas, "通用_裝備_類型_{0}"); }),
              "- 劍 長柄 拳套 法杖 弓箭 槍械 特殊短程 特殊中程 特殊遠程 - ");
    // The number is padded to two digits, and 7 is the last one with a picture.
    EXPECT_EQ(shown(7, 8, [&](int v) { HeroExtensions::SetBreakthrougPic(v, image, atlas); }), "07 - ");
    EXPECT_EQ(shown(4, 5, [&](int v) { ItemExtensions::SetRankPic(ItemRank(v), image, atlas); }), "稀有度底4 - ");
    EXPECT_EQ(shown(0, 8, [&](int v) { ItemExtensions::SetTypeTagPic(ItemType(v), image, atlas); }),
              "サイン 消費アイテム 特殊 強化素材アイテム 突破アイテム 刻紋 素材アイテム ログインボーナス - ");
}

TEST_F(Info, ARefusedBattleHasItsOwnTextOrItsName) {
    using enum CreateBattleResultType;
    EXPECT_EQ(BattleExtensions::ToMessage(Success), "");
    EXPECT_EQ(BattleExtensions::ToMessage(PVP_RepeatHero), GetString(260));
    // A result without a text of its own falls back to a general message that contains the
    // enumerator's name.
    EXPECT_EQ(BattleExtensions::ToMessage(Tower_StageXmlNull), FormatString(1009, "Tower_StageXmlNull"));
    EXPECT_EQ(BattleExtensions::ToMessage(M2C_FastPass::ResultType::Success), "");
    EXPECT_EQ(BattleExtensions::ToMessage(M2C_FastPass::ResultType::Item_Not_Enough), GetString(7332));
}
