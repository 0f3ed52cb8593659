#pragma once

#include "protocol/SharedKeys.h"
#include "rules/items/RewardItems.h"
#include "settings/Solution.h"
#include "settings/TimeWindow.h"

namespace game {

enum class ItemType : uint8_t {
    Normal,
    Change,
    Activity,
    HeroExp,
    HeroFragments,
    EquipStrengthen,
    SkillStrengthen,
    HeroFavorability,
    Monopoly
};
ENUM(ItemType)

enum class ItemRank : uint8_t { None, N, R, SR, SSR };
ENUM(ItemRank)

/// What using an item does. The last three are dice for the board game: one with a chosen number, an odd and an even one.
enum class ItemFeature : int32_t {
    Normal,
    RepeatTeasure,
    WeightsTeasure,
    AllGetTeasure,
    SelectTeasure,
    Money,
    FreePoint,
    AP,
    HeroExp,
    HeroFragment,
    HeroFavorability,
    EquipExp,
    ExploreSkip,
    BP,
    Monopoly_指定骰,
    Monopoly_奇數骰,
    Monopoly_偶數骰,
};
ENUM(ItemFeature)

/// What the shop offers to show about an item.
enum class ShopShowFunType : int32_t { None, DrawCard, SelectHero };
ENUM(ShopShowFunType)

struct ItemSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"item.xml"}};

    uint32_t Id = 0;
    Text Icon, Name;
    game::ItemType ItemType {};
    ItemRank Rank {};
    uint32_t HoldTime = 0;
    Text ExpireTimeStr;
    float ExpireConversionRatio = 0;
    uint32_t ExpireConversionItemId = 0;  // what an expired item becomes
    game::ItemFeature ItemFeature {};
    int32_t Parameter1 = 0;  // for treasures their group
    Text Comment;
    Solution ShowSolution = Solution::Yes;
    ShopShowFunType ShopShowFun {};
    uint32_t ShopShowFunPar1 = 0;
    Text GetArea;

    DateTime ExpireTime;

    bool IsShow() const { return ShowSolution == Solution::Yes; }
    /// False for treasures from which the player selects.
    bool CanOpenTreasure() const;
    bool IsExpire(DateTime utcNow) const { return ExpireTime.Ticks && ExpireTime < utcNow; }

    uint32_t Index() const { return Id; }
    bool OnLoadFinished() { return Id != 0; }
    void TimeInitialize(const Text& timeZone);
    ROW(ItemSetting)
};

/// One thing that a treasure may hold.
struct TreasureSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"treasure.xml"}};

    uint32_t GroupId = 0;
    protocol::ArticleType ArticleType {};
    uint32_t ArticleId = 0, ArticleAmount = 0;
    int32_t Weights = 0, Sort = 0;
    Solution PickUp = Solution::No;

    bool IsPickUp() const { return PickUp == Solution::Yes; }

    uint32_t GroupKey() const { return GroupId; }
    bool OnLoadFinished() { return GroupId != 0; }
    ROW(TreasureSetting)
};

/// What a strengthening step consumes.
struct MaterialSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"material.xml"}};

    uint32_t GroupId = 0;
    int32_t Level = 0, BreakthrougLevel = 0;
    uint32_t Money = 0;
    uint32_t EquipRankupSelfNum = 0;  // copies of the same equipment
    Array<uint32_t> Items, Amounts;

    bool OnLoadFinished();

    uint32_t GroupKey() const { return GroupId; }
    ROW(MaterialSetting)
};

/// Essences, recipes, refining stones, stabilizers.
enum class ItemSynthesisPage : uint8_t { 氣息, 配方, 精錬石, 安定劑 };
ENUM(ItemSynthesisPage)

/// An entry of a synthesis page, whose items can be transformed into each other.
struct ItemSynthesisSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"item_synthesis.xml"}};

    uint32_t Id = 0;
    ItemSynthesisPage Page {};
    Text Title;
    Array<uint32_t> Items;
    uint32_t TransformCostNum = 0, SafeTransformCostNum = 0, TransformSafeCostItemNum = 0;

    uint32_t Index() const { return Id; }
    bool OnLoadFinished() { return Id != 0; }
    ROW(ItemSynthesisSetting)
};

/// How the item of this id is made from another one.
struct ItemSynthesisSetSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"item_synthesis_set.xml"}};

    uint32_t Id = 0;
    uint32_t SynthesisSourceId = 0;                                                         // 0 when it cannot be made
    uint32_t SynthesisCostNum = 0, SafeSynthesisCostNum = 0, SynthesisSafeCostItemNum = 0;  // for each item made

    uint32_t Index() const { return Id; }
    bool OnLoadFinished() { return Id != 0; }
    ROW(ItemSynthesisSetSetting)
};

}  // namespace game
