#include "engine/platform/Files.h"
#include "libs/settings/XmlSettingSerializer.h"
#include "libs/utilities/Format.h"
#include "protocol/records/Battles.h"
#include "protocol/records/Rewards.h"
#include "rules/account/LoginGiftRows.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/battle/BattleModel.h"
#include "rules/battle/BattleUnit.h"
#include "rules/damage/DamageBattleRows.h"
#include "rules/equips/EquipRows.h"
#include "rules/events/ActivityRewardRows.h"
#include "rules/events/VoteRows.h"
#include "rules/explores/ExploreRows.h"
#include "rules/explores/ExploreRuns.h"
#include "rules/guilds/GuildRows.h"
#include "rules/guilds/GuildWarRows.h"
#include "rules/heroes/HeroRows.h"
#include "rules/items/ItemRows.h"
#include "rules/passes/MonthlyActivityRows.h"
#include "rules/purchases/VIPRows.h"
#include "rules/pvp/PVPRows.h"
#include "rules/quests/QuestRows.h"
#include "rules/raids/RaidRows.h"
#include "rules/shops/ShopRows.h"
#include "rules/stages/StageRows.h"
#include "rules/towers/TowerRows.h"
#include "settings/Captions.h"
#include "settings/EnvironmentVariableSetting.h"
#include "settings/Experience.h"
#include "settings/ParameterSetting.h"
#include "settings/References.h"
#include "settings/SettingLoader.h"
#include "settings/Slips.h"
#include "settings/StringSetting.h"
#include "settings/Texts.h"
#include "tools/sources/AssetSearch.h"
#include "tools/sources/Content.h"
#include "tools/sources/Sources.h"

#include <gtest/gtest.h>
#include <pugixml.hpp>
#include <set>
#include <unordered_set>

// Checks of the sample world that no table can do alone.

namespace game {
namespace {

constexpr std::string_view kFolder = "content/Assets/Resources/setting/tw";

const GameSettingContext& World() {
    static const auto settings = [] {
        auto loaded = std::make_unique<GameSettingContext>();
        SettingLoader::LoadGameSetting(*loaded, kFolder, {});
        return loaded;
    }();
    return *settings;
}

class Content : public testing::Test {
public:
    static void SetUpTestSuite() { World(); }  // so a table that can't be read is reported once
};

TEST_F(Content, FillsEveryTable) {
    for (const PropertyMeta& meta : const_cast<GameSettingContext&>(World()).Metas())
        EXPECT_FALSE(World().FindTable(meta.Row->Type()).IsEmpty()) << meta.Name;
}

TEST_F(Content, HasWhatThePlayersStateCountsOn) {
    using enum EnvironmentVariableDefine;
    TimeSpan time;
    EXPECT_TRUE(TimeSpan::TryParse(World().GetEnvironment(NightNotificationStart), time));
    int32_t hours = 0;
    EXPECT_TRUE(TryParse(World().GetEnvironment(NightNotificationRange), hours) && hours > 0);
    for (auto define : {ParameterDefine::BannerLoadCount, ParameterDefine::Equip_MaxGetAmount})
        EXPECT_GT(GetParameter<int32_t>(World(), define), 0) << Format("{0}", define);
    const auto highest = GetParameter<int32_t>(World(), ParameterDefine::Player_Max_Level);
    EXPECT_EQ(GetNextExp(World(), &ExpSetting::PlayerExp, highest), 0);  // or the player would be told how far the next level is
    for (Row<HeroSetting> hero : World().Hero) {
        const auto steps = World().HeroBreakthroughMaterial.Find(hero->Id);
        EXPECT_TRUE(std::ranges::any_of(steps, [](auto step) { return step->BreakthrougLevel == 0; })) << hero->Id;
    }
    const auto leadsIntoRing = [](const auto& table, auto row, auto column) {
        for (uint32_t i = 0; row && i < table.Count(); ++i) row = table.Find((*row).*column);
        return bool(row);
    };
    for (Row<QuestSetting> quest : World().Quest) EXPECT_FALSE(leadsIntoRing(World().Quest, quest, &QuestSetting::PreQuest)) << quest->Id;
    for (Row<StageSetting> stage : World().Stage) {
        EXPECT_FALSE(leadsIntoRing(World().Stage, stage, &StageSetting::NextStage)) << stage->Id;
        const Row<StageSetting> next = World().Stage.Find(stage->NextStage);
        EXPECT_TRUE(!next || next->BeforeStage == stage->Id) << next->Id << " doesn't open after " << stage->Id;
    }
    std::set<std::tuple<uint32_t, int32_t, MonsterPositionType>> places;  // of two monsters at one place only the first fights
    for (Row<MonsterGroupSetting> monster : World().MonsterGroup)
        EXPECT_TRUE(places.emplace(monster->GroupId, monster->Wave, monster->Position).second) << monster->Id << " of monster_group.xml";
    std::set<std::pair<uint32_t, int32_t>> days;  // a calendar runs for as many days as it has gifts
    for (Row<LoginGiftSetting> gift : World().LoginGift) {
        const bool isInTime = gift->GetOrder > 0 && std::cmp_less_equal(gift->GetOrder, World().LoginGift.Find(gift->GroupId).Count());
        EXPECT_TRUE(isInTime && days.emplace(gift->GroupId, gift->GetOrder).second) << gift->Id << " of login_gift.xml";
    }
}

TEST_F(Content, NamesOnlyRowsAndAssetsThatExist) {
    const AssetSearch assets(OpenContent("content"));
    const auto hasAsset = [&](const Text& path) { return assets.Has(path); };
    const Text faults = FindBrokenReferences(const_cast<GameSettingContext&>(World()), hasAsset);
    if (!faults.IsEmpty()) ADD_FAILURE() << faults;

    GameSettingContext slips;
    slips.LoadFromXmlFilesTogether([](std::string_view file) {
        if (file == "pvp_bot.xml") return Text(R"(<root><pvp_bot Id="7" SetId="1" MainHeroId="10001" Hero_9_Id="5"/></root>)");
        if (file == "shop.xml") return Text(R"(<root><shop Id="8" ShopTabId="77" Banner="shop_0"/></root>)");
        if (file == "parameter.xml") return Text(R"(<root><parameter id="609" value="5"/></root>)");
        if (file == "cumulative_stored_reward_list.xml")  // an item and a hero
            return Text(R"(<root><cumulative_stored_reward_list Id="9"><RewardTypes>道具</RewardTypes><RewardTypes>角色</RewardTypes>
                <RewardIds>112</RewardIds><RewardIds>5</RewardIds><RewardAmounts>1</RewardAmounts><RewardAmounts>1</RewardAmounts>
                </cumulative_stored_reward_list></root>)");
        return ReadTableFile(kFolder, file);
    });
    const Text report = FindBrokenReferences(slips, hasAsset);
    for (std::string_view line :
         {"pvp_bot.xml: Hero_9_Id of 7 names 5, which hero.xml lacks.\n", "shop.xml: ShopTabId of 8 names 77, which shop_tab.xml lacks.\n",
          "shop.xml: Banner of 8 names shop_0, which Assets/Bundles/LoadData/BannerShop/BannerShop.spriteatlas lacks.\n",
          "parameter.xml: value of 609 names 5, which item.xml lacks.\n",
          "cumulative_stored_reward_list.xml: RewardIds of 9 names 5, which hero.xml lacks.\n"})
        EXPECT_TRUE(report.Contains(line)) << line;
}

/// Whoever starts anew can get all that the world has or asks for.
TEST_F(Content, HasASourceForEverything) {
    std::unordered_set<uint32_t> items {GetParameter<uint32_t>(World(), ParameterDefine::Item_EquipSellGetItemId)}, heroesAndGear;
    const auto give = [&](const Array<uint32_t>& ids) { items.insert(ids.begin(), ids.end()); };
    for (Row<QuestSetting> quest : World().Quest) give(quest->GetItemIds);
    for (Row<StageSetting> stage : World().Stage) {
        give(stage->ItemDropIds);
        give(stage->FirstPassItemIds);
    }
    for (Row<PVPAwardSetting> award : World().PVPAwards) items.insert(award->DailyGetItemId);
    for (Row<LoginGiftSetting> gift : World().LoginGift) items.insert(gift->ItemXid);
    for (Row<HeroSetting> hero : World().Hero) items.insert(hero->RankUpItemId);  // comes when the hero is recruited again
    for (Row<ShopSetting> good : World().Shop) {
        if (good->Effect == ShopEffect::GiveItem) items.insert(good->Parameter1);
    }
    for (Row<TreasureSetting> part : World().Treasures)
        (part->ArticleType == protocol::ArticleType::Item ? items : heroesAndGear).insert(part->ArticleId);

    // The items up to this one only lend their pictures to money, points and the like.
    const auto lastPicture = GetParameter<uint32_t>(World(), ParameterDefine::ItemShow_NewReturnCall_CallPointItemId);
    for (Row<ItemSetting> item : World().Item)
        EXPECT_TRUE(item->Id <= lastPicture || item->CanOpenTreasure() || items.contains(item->Id)) << item->Name;
    for (Row<HeroSetting> hero : World().Hero) EXPECT_TRUE(heroesAndGear.contains(hero->Id)) << hero->Id;
    for (Row<EquipSetting> equip : World().Equip) EXPECT_TRUE(heroesAndGear.contains(equip->Id)) << equip->Name;
}

/// What comes only once, or only from sold gear, would leave an exchange without customers.
TEST_F(Content, PaysEachWeekWhatTheExchangesTake) {
    std::unordered_set<uint32_t> earned;
    const auto earn = [&](const Array<uint32_t>& ids) { earned.insert(ids.begin(), ids.end()); };
    for (Row<StageSetting> stage : World().Stage) earn(stage->ItemDropIds);
    for (Row<PVPSetSetting> arena : World().PVPSets) earned.insert(arena->ExclusiveItemId);
    for (Row<QuestSetting> quest : World().Quest) {
        if (quest->FinishType != QuestFinishType::Once) earn(quest->GetItemIds);
    }
    for (Row<ShopSetting> good : World().Shop) {
        if (good->CoinType != CoinType::Item || World().ShopTab.Find(good->ShopTabId)->TabType != ShopTabType::Exchange) continue;
        EXPECT_TRUE(earned.contains(good->CoinParameter)) << good->Name << " costs item " << good->CoinParameter;
    }
}

/// The stalls and the polls have no entry below level 10.
TEST_F(Content, BringsNoTicketsBeforeTheirStallsOpen) {
    constexpr int32_t kOpenFrom = 10;
    std::unordered_set<uint32_t> tickets;
    for (Row<VoteSetSetting> poll : World().VoteSetSettings) tickets.insert(poll->VoteItemId);
    for (Row<ActivityRewardGroupSetting> stall : World().ActivityRewardGroups) {
        // A story event leads to its own stall, and the exchange takes tokens from the start.
        if (stall->ArriveId == 0 && stall->ActivityType != ActivityTargetType::Exchange) tickets.insert(stall->CostItemId);
    }
    for (Row<QuestSetting> quest : World().Quest) {
        const bool isForTickets = std::ranges::any_of(quest->GetItemIds, [&](uint32_t item) { return tickets.contains(item); });
        if (!isForTickets) continue;
        const Row<QuestSetting> before = World().Quest.Find(quest->PreQuest);
        EXPECT_TRUE(before && before->TargetType == QuestTargetType::PlayerLevel && before->FinishNum == kOpenFrom) << quest->Content;
    }
    for (Row<ShopSetting> good : World().Shop) {
        if (good->Effect != ShopEffect::GiveItem || !tickets.contains(good->Parameter1)) continue;
        EXPECT_TRUE(good->OpenCondType == ShopOpenCondType::PlayerLevel && good->OpenCondPar == kOpenFrom) << good->Name;
    }
}

/// Players are led to every exchange that has an item, and to the area that its row names.
TEST_F(Content, LeadsToPlacesThatHaveTheItem) {
    for (Row<ShopTabSetting> tab : World().ShopTab)
        EXPECT_TRUE(tab->TabType != ShopTabType::Exchange || tab->TabSubType != ShopSubTabType::None) << tab->TabName << " isn't listed";
    std::map<Text, std::unordered_set<uint32_t>> items;
    for (Row<StageSetting> stage : World().Stage) {
        const Row<StageAreaSetting> area = World().StageArea.Find(stage->AreaStage);
        if (!area || area->AreaType != StageAreaType::Main) continue;
        for (const auto& found : {stage->ItemDropIds, stage->FirstPassItemIds}) items["MainArea"].insert(found.begin(), found.end());
    }
    for (Row<RaidBossSetting> boss : World().RaidBoss) {
        if (World().Arrive.Find(boss->ArriveId)->Type != ArriveType::常駐RAID) continue;
        for (uint32_t chest : {boss->RainbowId, boss->GoldId, boss->SilverId, boss->CopperId}) {
            items["RaidArea"].insert(chest);
            for (Row<TreasureSetting> part : World().Treasures.Find(World().Item.Find(chest)->Parameter1))
                items["RaidArea"].insert(part->ArticleId);
        }
    }
    for (Row<ItemSetting> item : World().Item) {
        const auto area = items.find(item->GetArea);
        EXPECT_TRUE(area == items.end() || area->second.contains(item->Id)) << item->Name;
    }
}

/// A text that tells where to buy what is missing names a place that sells it.
TEST_F(Content, SendsNobodyToAShopInVain) {
    std::map<Text, std::vector<Text>> goods;  // by the words for the place
    for (Row<ShopSetting> good : World().Shop) {
        if (good->Effect != ShopEffect::GiveItem) continue;
        const Row<ShopTabSetting> tab = World().ShopTab.Find(good->ShopTabId);
        const Text place = tab->TabType == ShopTabType::Exchange ? Format("「{0}」的", tab->TabName) : Text("商店有販售");
        goods[place].push_back(World().Item.Find(good->Parameter1)->Name);
    }
    for (Row<StringSetting> words : World().String) {
        for (const auto& [place, names] : goods) {
            const bool isNamed = std::ranges::any_of(names, [&](const Text& name) { return words->text.Contains(name); });
            EXPECT_TRUE(isNamed || !words->text.Contains(place)) << words->text;
        }
    }
}

/// The list of what a box holds tells how many there are of an item, but not of gear.
TEST_F(Content, ListsEachPieceOfGearInABox) {
    for (Row<TreasureSetting> part : World().Treasures)
        EXPECT_TRUE(part->ArticleType == protocol::ArticleType::Item || part->ArticleAmount == 1) << part->GroupId;
}

TEST_F(Content, OpensEveryExplorationToWhoHasDoneAll) {
    const auto yes = [](uint32_t) { return true; };
    const ExploreStanding standing {.HasPassed = yes, .HasHero = yes, .Level = 100};
    for (Row<ExploreSetting> place : World().Explore) EXPECT_TRUE(standing.Opens(*place)) << place->Name;
    for (Row<GuildWarExploreSetting> place : World().GuildWarExplores) EXPECT_TRUE(standing.Opens(*place)) << place->Name;
}

/// Titles without a target, and stickers that are neither bought nor unlocked, are prizes.
/// Those of a poll don't count, since it may run for years.
TEST_F(Content, AwardsEveryTitleAndSticker) {
    std::unordered_set<uint32_t> titles, stickers;
    for (Row<QuestSetting> quest : World().Quest) stickers.insert(quest->GuildStickersGet);
    for (Row<DamageBattleMDRKRewardSetting> reward : World().DamageBattleMDRKReward) titles.insert(reward->QuestId);
    const auto addAll = [&](const auto& rewards) {
        for (auto reward : rewards) {
            titles.insert(reward->AchievementQuestId);
            stickers.insert(reward->GuildStickersId);
        }
    };
    addAll(World().GuildWarRankingRewards);
    addAll(World().ArriveRaidRankingRewards);
    for (Row<QuestSetting> quest : World().Quest)
        EXPECT_TRUE(quest->TargetType != QuestTargetType::None || titles.contains(quest->Id)) << quest->Content;
    for (Row<GuildStickersSetting> sticker : World().GuildStickers)
        EXPECT_TRUE(sticker->UseCond != GuildStickersCondType::GetComplete || stickers.contains(sticker->Id)) << sticker->ShowName;
}

/// What each row of a table of pictures draws, by the name of the picture.
std::map<Text, std::map<Text, Text>> DrawingsOf(const char* table) {
    pugi::xml_document file;
    EXPECT_TRUE(file.load_file(table));
    std::map<Text, std::map<Text, Text>> drawings;
    for (pugi::xml_node row : file.document_element()) {
        std::map<Text, Text>& drawing = drawings[row.first_attribute().value()];
        for (pugi::xml_attribute part : row.attributes()) drawing[part.name()] = part.value();
        drawing.erase(row.first_attribute().name());
    }
    return drawings;
}

/// A drawing has defaults, so nothing else notices the misspelt name of a value.
TEST_F(Content, HasNoValueThatNoDrawingTakes) {
    const SourceFiles files(engine::OpenFolder("content", ""));
    std::string all;
    for (const auto& [path, read] : files.All()) {
        if (!path.StartsWith("Assets/Resources/setting/")) all += engine::AsText(read());
    }
    const Text sources = all;
    std::set<Text> names;
    for (const auto& [path, read] : files.All()) {
        if (!path.StartsWith("Art/") || !sources.Contains(Format("<each table=\"{0}\"", path))) continue;
        for (const pugi::xpath_node& value : files.Xml(path).select_nodes("@* | */@*")) {
            const Text name = Text(value.attribute().name()).Split(".").First();
            if (!names.insert(name).second) continue;
            const bool isDrawn = sources.Contains("{" + name + "}") || sources.Contains("{" + name + ".");
            EXPECT_TRUE(isDrawn || sources.Contains(Format(".xml\" {0}=", name)))  // which chooses rows
                << path << ": " << name << " of " << value.parent().first_attribute().value();
        }
    }
}

/// In a battle the colour tells at a glance whether a state helps or harms who has it.
TEST_F(Content, ColoursBuffsByTheirSide) {
    const auto drawings = DrawingsOf("content/Art/Icons/Buffs.xml");
    for (Row<BuffSetting> buff : World().Buff) {
        const auto drawing = drawings.find(buff->Icon);
        if (drawing == drawings.end() || buff->Type == BuffType::Resident) continue;
        EXPECT_EQ(drawing->second.at("side") == "{red}", buff->Type == BuffType::Negative) << buff->Name;
    }
}

/// Cards and icons of heroes and monsters have a background in the colour of their element.
TEST_F(Content, PaintsEachElementInOneColour) {
    auto drawings = DrawingsOf("content/Art/Heroes/Heroes.xml");
    drawings.merge(DrawingsOf("content/Art/Monsters/Monsters.xml"));
    std::map<ElementType, Text> colours;
    const auto check = [&](ElementType element, uint32_t picture, const Text& name) {
        const Text& colour = drawings.at(Format("{0}", picture)).at("sky");
        EXPECT_EQ(colours.try_emplace(element, colour).first->second, colour) << name;
    };
    for (Row<HeroBookSetting> hero : World().HeroBook) check(hero->Element, hero->HeroPicId, hero->Name);
    for (Row<MonsterSetting> monster : World().Monster) check(monster->Element, monster->PicId, monster->Name);
}

/// Players see by its colour which element strikes.
TEST_F(Content, StrikesInTheColoursOfTheElement) {
    using enum ElementType;
    const std::map<ElementType, Text> endings {{None, ""},       {Fire, "Fire"},   {Water, "Water"}, {Wood, "Wood"},
                                               {Chaos, "Chaos"}, {Light, "Light"}, {Dark, "Dark"}};
    const auto attacks = DrawingsOf("content/Art/Skills/Attacks.xml");
    const auto check = [&](const auto& unit, ElementType element) {
        for (const Array<uint32_t>& skills : {unit.ActiveSkills, unit.TriggerSkills, {unit.NormalAtk, unit.AceSkill}}) {
            for (uint32_t id : skills) {
                const Row<SkillSetting> skill = World().Skill.Find(id);
                for (const auto& [attack, drawing] : attacks) {
                    if (!skill || !skill->SkillPath.StartsWith("Common/" + attack)) continue;
                    EXPECT_EQ(skill->SkillPath, "Common/" + attack + endings.at(element)) << skill->Name << " of " << unit.Id;
                }
            }
        }
    };
    for (Row<HeroSetting> hero : World().Hero) check(*hero, World().HeroBook.Find(hero->Id)->Element);
    for (Row<MonsterSetting> monster : World().Monster) check(*monster, monster->Element);
}

TEST_F(Content, SuggestsHeroesWhoseElementBeatsTheBoss) {
    const auto check = [](const auto& bosses) {
        for (auto boss : bosses) {
            for (Row<MonsterGroupSetting> place : World().MonsterGroups.Find(World().Stage.Find(boss->StageId)->MonsterGroup)) {
                const ElementType element = World().Monster.Find(place->MonsterId)->Element;
                if (!place->IsBoss() || element == ElementType::None) continue;
                for (uint32_t hero : boss->RecommendHeros)
                    EXPECT_GT(World().ElementCounter.Find(element)->GetElementCounter(World().HeroBook.Find(hero)->Element), 0)
                        << boss->Name << ", row " << boss->Id << ", and hero " << hero;
            }
        }
    };
    check(World().ArriveBoss);
    check(World().RaidBoss);
    check(World().DamageBattle);
}

TEST_F(Content, ShowsTheFoesOfAStageBeforeTheBattle) {
    constexpr size_t kPlaces = 5;  // of the list in the stage's window
    for (Row<StageSetting> stage : World().Stage) {
        std::set<uint32_t> all, shown;
        for (Row<MonsterGroupSetting> place : World().MonsterGroups.Find(stage->MonsterGroup)) {
            all.insert(place->MonsterId);
            if (place->IsBoss() || place->IsShow()) shown.insert(place->MonsterId);
        }
        EXPECT_GE(shown.size(), std::min(all.size(), kPlaces)) << stage->Name << ", stage " << stage->Id;
    }
}

TEST_F(Content, LeadsFromEachStageToTheNextOfItsList) {
    for (Row<StageSetting> stage : World().Stage) {
        const Row<StageSetting> before = World().Stage.Find(stage->BeforeStage);
        if (before && stage->AreaStage != 0 && before->AreaStage == stage->AreaStage && before->Degree == stage->Degree)
            EXPECT_EQ(before->NextStage, stage->Id) << before->Id;
    }
}

TEST_F(Content, PlaysTheMusicOfBossesToEachBoss) {
    for (Row<StageSetting> stage : World().Stage) {
        for (Row<MonsterGroupSetting> monster : World().MonsterGroups.GetMonsterGroups(stage->MonsterGroup))
            EXPECT_FALSE(monster->IsBoss() && stage->BossBGM.IsEmpty()) << stage->Id;
    }
}

/// With a bar too many, the instruments of a tune no longer play together.
TEST_F(Content, HasAChordForEachBarOfATune) {
    const SourceFiles files(engine::OpenFolder("content", ""));
    for (pugi::xml_node tune : files.Xml("Art/Sound/Tunes.xml").children()) {
        const auto count = [&](const char* name, std::string_view between) {
            return Text(tune.attribute(name).value()).Split(between, true).Count();
        };
        const Text name = tune.attribute("name").value();
        EXPECT_EQ(count("melody", "|"), 8u) << name;
        EXPECT_EQ(count("then", "|"), 8u) << name;
        EXPECT_EQ(count("chords", " "), 16 + count("last", "|")) << name;
    }
}

/// Players see the place before they go there.
TEST_F(Content, FightsWhereThePicturesBeforeTheBattleShow) {
    for (Row<StageSetting> stage : World().Stage) EXPECT_EQ(stage->InfoBg, "Stage/" + stage->BattleMap) << stage->Id;
    const auto check = [](const auto& bosses) {
        for (auto boss : bosses) EXPECT_EQ(boss->Background, World().Stage.Find(boss->StageId)->InfoBg) << boss->Name;
    };
    check(World().ArriveBoss);
    check(World().RaidBoss);
    check(World().DamageBattle);
    check(World().GuildWarBosses);
}

TEST_F(Content, NamesEachTrialOnItsBanner) {
    const auto banners = DrawingsOf("content/Art/Home/Banners.xml");
    for (Row<DamageBattleSetting> trial : World().DamageBattle) {
        if (trial->EndTimeInfo.IsEmpty()) EXPECT_EQ(banners.at(trial->Banner).at("headline"), trial->Name);
    }
}

/// Items may share a picture if the colour of their rarity tells them apart.
TEST_F(Content, DrawsNoTwoItemsOrGuildTitlesAlike) {
    const auto items = DrawingsOf("content/Art/Icons/Items.xml");
    std::set<std::pair<std::map<Text, Text>, ItemRank>> shown;
    for (Row<ItemSetting> item : World().Item) {
        const auto drawing = items.find(item->Icon);
        if (drawing != items.end()) EXPECT_TRUE(shown.emplace(drawing->second, item->Rank).second) << item->Name;
    }
    std::set<std::map<Text, Text>> titles;
    for (const auto& [picture, drawing] : DrawingsOf("content/Art/Icons/GuildHonours.xml"))
        EXPECT_TRUE(titles.insert(drawing).second) << picture;
}

/// Players see these items before they pay for a tier.
TEST_F(Content, ShowsWhatThePaidTiersOfAPassBring) {
    using Level = MonthlyActivityRewardSetting;
    for (Row<MonthlyActivitySetting> pass : World().MonthlyActivities) {
        const auto levels = World().MonthlyActivityRewardGroup.GetMonthlyActivityReward(pass->Id);
        for (const auto& [shown, tier] :
             {std::pair(&pass->ElderShowItems, &Level::ElderItems), {&pass->HigherShowItems, &Level::HigherItems}}) {
            for (const Ref<BaseItem>& item : *shown) {
                uint32_t total = 0;
                for (Row<Level> level : levels) {
                    for (const Ref<BaseItem>& reward : (*level).*tier) total += reward->ItemId == item->ItemId ? reward->Amount : 0;
                }
                EXPECT_EQ(item->Amount, total) << pass->Title << ", item " << item->ItemId;
            }
        }
    }
}

TEST_F(Content, PaysMoreForMore) {
    for (Row<TowerStageSetting> night : World().TowerStage) {
        if (night->DiffType != DifficultType::EX) continue;
        const StageSetting& hard = *World().Stage.Find(night->StageId);
        for (Row<TowerStageSetting> floor : World().TowerStage) {
            const StageSetting& stage = *World().Stage.Find(floor->StageId);
            if (floor->TowerId != night->TowerId || stage.RecommendPower > hard.RecommendPower) continue;
            EXPECT_GE(hard.ItemDropAmounts.First(), stage.ItemDropAmounts.First()) << hard.Id << " is harder than " << stage.Id;
        }
    }
    Row<DamageBattleTDLVRewardSetting> last;
    for (Row<DamageBattleTDLVRewardSetting> tier : World().DamageBattleTDLVReward) {
        if (last && last->Id == tier->Id) EXPECT_GT(tier->ItemNum.First(), last->ItemNum.First()) << tier->Dmg;
        last = tier;
    }
}

TEST_F(Content, BeginsEachShelfWithWhatIsFree) {
    for (Row<ShopSetting> free : World().Shop) {
        if (free->Price != 0 || World().ShopTab.Find(free->ShopTabId)->TabType == ShopTabType::None) continue;
        for (Row<ShopSetting> good : World().Shop) {
            if (good->ShopTabId == free->ShopTabId && good->Price != 0) EXPECT_LT(free->ShowOrder, good->ShowOrder) << good->Name;
        }
    }
}

/// The quests of a list count from the same day on, so one that asks for no more than an earlier one would be done together with it.
TEST_F(Content, AsksForMoreFromDayToDay) {
    std::map<std::tuple<QuestPlaceType, uint32_t, QuestTargetType, uint32_t>, int32_t> asked;
    const auto add = [&](uint32_t id, uint32_t passId = 0) {
        const QuestSetting& quest = *World().Quest.Find(id);
        int32_t& most = asked[{quest.PlaceType, passId, quest.TargetType, quest.FinishTarget}];
        EXPECT_GT(quest.FinishNum, most) << quest.Id << ' ' << quest.Content;
        most = quest.FinishNum;
    };
    for (Row<QuestNoviceSprintSetting> step : World().QuestNoviceSprint) add(step->QuestId);
    for (Row<QuestVeteranReturnsSetting> step : World().QuestVeteranReturns) add(step->QuestId);
    for (Row<MonthlyActivityQuestSetting> week : World().MonthlyActivityQuests) {
        if (week->PeriodType != QuestPeriodType::周期間) continue;
        for (uint32_t id : week->Quests) add(id, week->Id);
    }
}

/// A bonus is rounded down, so a small one would add nothing to a single item.
TEST_F(Content, AddsThePassesBonusToEveryDropOfTheStory) {
    for (Row<VIPSetting> benefit : World().VIP) {
        if (benefit->ArticleType != VIPArticleType::主線關卡掉落物增加倍數) continue;
        for (Row<StageSetting> stage : World().Stage) {
            const Row<StageAreaSetting> area = World().StageArea.Find(stage->AreaStage);
            if (!area || area->AreaType != StageAreaType::Main) continue;
            for (const StageDropItem& drop : stage->DropItems) {
                BattleEndReslutData end;
                end.StageDropItems = {New<BaseItem>({.ItemId = drop.ItemId, .Amount = drop.Amount})};
                const MergedItems items = end.GetOrganizeItems(/*isFirstPass=*/false, benefit->Article_主線關卡掉落物增加倍數());
                EXPECT_GT(items.Items()[0]->Amount, drop.Amount) << stage->Name << ", item " << drop.ItemId;
            }
        }
    }
}

/// Bonuses of gear, talents, events and the guild are passive skills like a hero's own.
TEST_F(Content, AddsEveryBonusToAHerosOwn) {
    for (Row<HeroSetting> hero : World().Hero) {
        const auto data = New<CreateBattleHero>({.Hero = New<HeroData>({.HeroId = hero->Id, .RankLevel = 10})});
        const BattleUnit alone(World(), data, 0, Empty);
        for (Row<SkillSetting> skill : World().Skill) {
            if (skill->Type != SkillType::PassiveSkill || alone.GetSkill(skill->Id)) continue;
            const BattleUnit helped(World(), data, 0, {New<ExtraSkill>({.SkillId = skill->Id, .Level = 1})});
            EXPECT_GT(helped.Buffs().Count(), alone.Buffs().Count()) << skill->Name << " is lost on " << hero->Id;
        }
    }
}

/// A hero has each skill only once, so pieces that are worn together need skills of their own.
TEST_F(Content, CountsEverySkillOfAGearSet) {
    for (Row<EquipSetSetting> set : World().EquipSet) {
        Array<Ref<EquipData>> pieces = Empty;
        for (uint32_t id : set->EquipIds) pieces.Add(New<EquipData>({.EquipId = id}));
        const auto weapons = std::ranges::partition(
            pieces, [&](const Ref<EquipData>& piece) { return World().Equip.Find(piece->EquipId)->Kind >= EquipKind::Accessory; });
        for (const Ref<EquipData>& weapon : weapons) {
            Array<Ref<EquipData>> worn {weapon};
            worn.AddRange(std::ranges::subrange(pieces.begin(), weapons.begin()));
            EquipAttributte gear;
            gear.Initialize(World(), worn, World().Equip.Find(weapon->EquipId)->ExclusiveHero);
            std::set<uint32_t> counted;
            for (const Array<Ref<SkillInfo>>* skills : {&gear.PassiveSkills, &gear.TriggerSkills}) {
                for (const Ref<SkillInfo>& skill : *skills)
                    EXPECT_TRUE(counted.insert(skill->SkillId()).second) << skill->Xml().Name << " with " << weapon->EquipId;
            }
        }
    }
}

/// Other heroes can wear the weapon too, but get nothing from that skill.
TEST_F(Content, SaysForWhomAnExclusiveSkillWorks) {
    for (Row<EquipSetting> weapon : World().Equip) {
        for (uint32_t skill : weapon->ExclusiveSkills)
            EXPECT_TRUE(World().Skill.Find(skill)->CommentFormat.Contains(World().HeroBook.Find(weapon->ExclusiveHero)->Name)) << skill;
    }
}

TEST_F(Content, AimsEverySkillAtSomeone) {
    const uint32_t stage = 10101;
    for (Row<HeroSetting> hero : World().Hero) {
        const auto data = New<HeroData>({.UniqueId = Guid::NewGuid(), .HeroId = hero->Id});
        for (const Ref<SkillInfo>& skill : BattleUnit(World(), data).GetAllSkills()) {
            if (skill->Type() == SkillType::PassiveSkill) continue;
            const auto heroes = New<HeroWave>({.Heros = {New<CreateBattleHero>({.Hero = data, .Position = 1})}});
            const auto monsters = MonsterWave::GenerateMonsterWave(World(), World().Stage.Find(stage)->MonsterGroup);
            BattleModel battle(World(), New<CreateBattleData>({.Parameter1 = stage, .HeroWaves = {heroes}, .MonsterWaves = monsters}));
            battle.WaveInitialize();
            EXPECT_FALSE(battle.CalculateUseSkill(skill, data->UniqueId, Guid(), false).DamageInfos.IsEmpty()) << skill->Xml().Name;
        }
    }
    // A trigger skill that counts the enemies takes the first living unit as its target, which is often a friend.
    for (Row<SkillSetting> skill : World().Skill) {
        const bool countsEnemies = skill->Condition == SkillConditionType::Unit_Amount && skill->Refer == CoditionReferType::Enemy;
        EXPECT_FALSE(skill->Type == SkillType::TriggerSkill && countsEnemies && skill->Target == SkillTargetType::Enemy_One) << skill->Name;
    }
}

/// Monsters act after the heroes, and the end of the turn already counts for what they add.
TEST_F(Content, LetsWhatMonstersAddLastUntilTheHeroesAct) {
    for (Row<MonsterSetting> monster : World().Monster) {
        Array<uint32_t> skills = monster->ActiveSkills;
        skills.Add(monster->AceSkill);
        for (uint32_t id : skills) {
            const SkillInfo skill(World(), id, ElementType::None, 1, 0);
            for (const SkillEffectInfo& effect : skill.EffectInfos)
                EXPECT_FALSE(effect.IsBuffEffect() && effect.Parameter4 == 1) << skill.Xml().Name << " of " << monster->Name;
        }
    }
}

/// What a monster's buff says about heroes counts only if some hero fits it.
TEST_F(Content, ArmsMonstersAgainstWhatHeroesHave) {
    using enum BuffEffect;
    auto buffsOf = [](const Array<uint32_t>& skills) {
        Array<Row<BuffSetting>> buffs;
        for (uint32_t id : skills) {
            for (const SkillEffectInfo& effect : SkillInfo(World(), id, ElementType::None, 1, 0).EffectInfos)
                if (effect.IsBuffEffect()) buffs.Add(World().Buff.Find(static_cast<uint32_t>(effect.Parameter2)));
        }
        return buffs;
    };
    auto skillsOf = [](const auto& unit) {
        Array<uint32_t> skills {unit->AceSkill};
        for (const auto* more : {&unit->ActiveSkills, &unit->TriggerSkills, &unit->PassiveSkills}) skills.AddRange(*more);
        return skills;
    };
    Array<uint32_t> features;
    Array<Row<BuffSetting>> ofHeroes, ofMonsters;
    for (Row<MonsterSetting> monster : World().Monster) ofMonsters.AddRange(buffsOf(skillsOf(monster)));
    for (Row<HeroSetting> hero : World().Hero) {
        features.AddRange(hero->Features);
        ofHeroes.AddRange(buffsOf(skillsOf(hero)));
    }
    auto use = [](const Array<Row<BuffSetting>>& buffs, int32_t effect) {
        return std::ranges::any_of(buffs, [&](Row<BuffSetting> buff) { return buff->IsSameEffect(static_cast<BuffEffect>(effect)); });
    };
    auto counts = [&](const BuffSetting& buff) {
        switch (buff.Effect) {
            case Feature_Damage_Add:
            case Feature_Def_Add: return features.Contains(static_cast<uint32_t>(buff.Parameter2));
            case Buff_Immunology:
            case Anti_Buff_Add: return use(ofHeroes, buff.Parameter2);
            case Anit_Buff_Dec: return use(ofMonsters, buff.Parameter2);  // lowers what a hero resists
            case Hit: return use(ofHeroes, static_cast<int32_t>(Flee));
            case Break: return use(ofHeroes, static_cast<int32_t>(Invincible));
            default: return true;
        }
    };
    for (Row<MonsterSetting> monster : World().Monster) {
        for (Row<BuffSetting> buff : buffsOf(skillsOf(monster))) EXPECT_TRUE(counts(*buff)) << buff->Name << " of " << monster->Name;
    }
}

TEST_F(Content, LetsEveryTriggerSkillFire) {
    std::map<uint32_t, Text> waiting;
    auto wait = [&](const Array<uint32_t>& ids) {
        for (uint32_t id : ids) waiting.emplace(id, World().Skill.Find(id)->Name);
    };
    Array<uint32_t> heroes;
    for (Row<HeroSetting> hero : World().Hero) {
        heroes.Add(hero->Id);
        wait(hero->TriggerSkills);
    }
    for (Row<MonsterSetting> monster : World().Monster) wait(monster->TriggerSkills);

    uint32_t next = 0;
    for (int32_t seed = 1; seed <= 20 && !waiting.empty(); ++seed) {
        for (Row<StageSetting> stage : World().Stage) {
            const auto monsters = MonsterWave::GenerateMonsterWave(World(), stage->MonsterGroup);
            if (monsters.IsEmpty()) continue;
            const int32_t level = World().MonsterGroup.Find(monsters.Last()->Monsters.First()->MonsterGroupId)->Level;
            const auto team = New<HeroWave>();
            for (uint8_t position = 1; position <= 5; ++position) {
                const auto hero = New<HeroData>(
                    {.UniqueId = Guid::NewGuid(), .HeroId = heroes[next++ % heroes.Count()], .Level = level, .RankLevel = 10});
                team->Heros.Add(New<CreateBattleHero>({.Hero = hero, .Position = position}));
            }
            const auto data = New<CreateBattleData>({.Seed = seed, .Parameter1 = stage->Id, .HeroWaves = {team}, .MonsterWaves = monsters});
            BattleModel battle(World(), data), replay(World(), data);
            battle.SimulateBattle();
            for (const Ref<BattleOrder>& order : battle.BattleOrders) {
                replay.CalculateBattleOrder(order);
                if (replay.LastAction().Result) waiting.erase(replay.LastAction().Skill->SkillId());
            }
        }
    }
    for (const auto& [id, name] : waiting) ADD_FAILURE() << name << " (" << id << ") never fires";
}

TEST_F(Content, HasNothingThatTheLoadIgnores) {
    EXPECT_EQ(FindSlips([](std::string_view file) { return ReadTableFile(kFolder, file); }), "");

    const Text report = FindSlips([](std::string_view file) {
        if (file == "shop.xml") return Text("<root><shop Id='8' Prise='5' StartTimeInfo='2026/7/1'/><shpo Id='9'/></root>");
        if (file == "stage.xml") {
            return Text(R"(<root><stage Id="7" StartPeriodString="20:00" EndPeriodString="24:00:00"
                StartTimeString="2026/7/1 5:0:0" EndTimeString="2026/5/1 5:0:0"/></root>)");
        }
        if (file == "temple.xml") return Text("<root><temple Id='1'><ResetTimeInfo>2026/7/32 5:0:0</ResetTimeInfo></temple></root>");
        return Text("<root/>");
    });
    EXPECT_EQ(report,
              "shop.xml: Prise of 8 is no column.\nshop.xml: StartTimeInfo of 8 is no time: 2026/7/1.\nshop.xml: shpo of 9 is no row.\n"
              "stage.xml: EndPeriodString of 7 is no time: 24:00:00.\n"
              "stage.xml: EndTimeString of 7 is not after its start: 2026/5/1 5:0:0.\n"
              "temple.xml: ResetTimeInfo of 1 is no time: 2026/7/32 5:0:0.\n");
}

/// Every row of every table, as the table files would hold it.
std::vector<Text> AllRows(const GameSettingContext& settings) {
    std::vector<Text> tables;
    for (const PropertyMeta& meta : const_cast<GameSettingContext&>(settings).Metas()) {
        const TypeInfo& row = meta.Row->Type();
        tables.push_back(XmlSettingSerializer(row).WriteXml(settings.FindTable(row).Entries(), meta.Name));
    }
    return tables;
}

TEST_F(Content, LoadsTheSameFromADataFile) {
    using Extensions = SettingContextSeriailizationExtensions;
    SettingContextSeriailizationOptions options {.SerializeSecret = "abc", .SingletonSerializer = false};
    options.SerializerOptions.LocalDateTimeTransform = Serialization::LocalDateTimeTransform::KindAndTicks;
    GameSettingContext loaded;
    Extensions::LoadFromSerializeStream(loaded, Extensions::SaveToSerializeStream(const_cast<GameSettingContext&>(World()), options),
                                        options);
    std::vector<Text> written = AllRows(World()), read = AllRows(loaded);
    for (size_t i = 0; i < written.size(); ++i) EXPECT_EQ(written[i], read[i]);
}

}  // namespace
}  // namespace game
