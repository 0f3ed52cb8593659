/*
 * Ties the item rows to their data: the names of enum values, the fields of each row, and the
 * tables and pictures to which fields refer. A reference with a third part holds only when another
 * field has a fitting value, so one number can point to different tables. Two functions add logic
 * to this: one tells whether a treasure can be opened directly, the other checks a material row
 * after loading.
 */
#include "rules/items/ItemRows.h"

#include "libs/settings/Zip.h"
#include "settings/References.h"

namespace game {

// As() joins a text of the data to the enumerator that stands for it; a bare name is its own text.
// A renamed enumerator can keep its text, but changing a text breaks the match with existing data.
ENUM_NAMES("GameCore.Items.ItemType", ItemType, As("一般道具", Normal), As("交換道具", Change), As("活動道具", Activity),
           As("經驗道具", HeroExp), As("角色碎片", HeroFragments), As("裝備強化", EquipStrengthen), As("技能強化", SkillStrengthen),
           As("禮物", HeroFavorability), As("大富翁", Monopoly))
ENUM_NAMES("GameCore.Items.ItemRank", ItemRank, None, N, R, SR, SSR)
ENUM_NAMES("GameCore.Items.ItemFeature", ItemFeature, As("一般道具", Normal), As("隨機箱子", RepeatTeasure), As("權重箱子", WeightsTeasure),
           As("全部獲得箱子", AllGetTeasure), As("選擇箱子", SelectTeasure), As("遊戲幣", Money), As("無償商城幣", FreePoint),
           As("AP道具", AP), As("角色經驗道具", HeroExp), As("角色碎片道具", HeroFragment), As("好感經驗道具", HeroFavorability),
           As("裝備經驗道具", EquipExp), As("探索Skip", ExploreSkip), As("BP道具", BP), As("大富翁指定骰", Monopoly_指定骰),
           As("大富翁奇數骰", Monopoly_奇數骰), As("大富翁偶數骰", Monopoly_偶數骰))
ENUM_NAMES("GameCore.Items.ShopShowFunType", ShopShowFunType, None, As("招募內容", DrawCard), As("自選英雄", SelectHero))

ROW_FIELDS("GameCore.Items.ItemSetting", ItemSetting, Id, Icon, Name, ItemType, Rank, HoldTime, ExpireTimeStr, ExpireConversionRatio,
           ExpireConversionItemId, ItemFeature, Parameter1, Comment, ShowSolution, ShopShowFun, ShopShowFunPar1, GetArea)
ROW_REFERENCES(ItemSetting, {"ExpireConversionItemId", "Item"}, {"Parameter1", "Treasures", {"ItemFeature", "Teasure"}},
               {"Icon", "DirectLinkData/Item/Item.spriteatlas#{0}"}, {"Icon", "DirectLinkData/ItemSmall/ItemSmall.spriteatlas#{0}"},
               {"ShopShowFunPar1", "DrawCard", {"ShopShowFun", "DrawCard"}},
               {"ShopShowFunPar1", "Treasures", {"ShopShowFun", "SelectHero"}})
TIME_FIELDS(ItemSetting, {ExpireTimeStr, ExpireTime})

bool ItemSetting::CanOpenTreasure() const {
    using enum game::ItemFeature;
    // Parameter1 is the treasure group, so below 1 there is nothing to open. RepeatTeasure with 5
    // gives true and with 0 false; SelectTeasure gives false either way. The plain name
    // ItemFeature means the field here, which hides the enum of the same name.
    return Parameter1 >= 1 && (ItemFeature == RepeatTeasure || ItemFeature == WeightsTeasure || ItemFeature == AllGetTeasure);
}

// ArticleType decides whether ArticleId is looked up among equipment, heroes or items, so the two
// have to be changed together.
ROW_FIELDS("GameCore.Items.TreasureSetting", TreasureSetting, GroupId, ArticleType, ArticleId, ArticleAmount, Weights, Sort, PickUp)
ROW_REFERENCES(TreasureSetting, {"ArticleId", "Equip", {"ArticleType", "Equip"}}, {"ArticleId", "Hero", {"ArticleType", "Hero"}},
               {"ArticleId", "Item", {"ArticleType", "Item"}})

ROW_FIELDS("GameCore.Items.MaterialSetting", MaterialSetting, GroupId, Level, BreakthrougLevel, Money, EquipRankupSelfNum, Items, Amounts)
ROW_REFERENCES(MaterialSetting, {"Items", "Item"})

bool MaterialSetting::OnLoadFinished() {
    // Two items with one amount are a mismatch, and the message names the group to look for. The
    // return value depends on GroupId alone.
    SameLength {"素材表 GroupId:{0} 道具與數量不匹配，請檢查", GroupId}.Count({Items.Count(), Amounts.Count()});
    return GroupId != 0;
}

// No As() is needed, since the enumerators are spelled like the texts in the data. Renaming one
// therefore needs an As() with the old text.
ENUM_NAMES("GameCore.Items.ItemSynthesisPage", ItemSynthesisPage, 氣息, 配方, 精錬石, 安定劑)

ROW_FIELDS("GameCore.Items.ItemSynthesisSetting", ItemSynthesisSetting, Id, Page, Title, Items, TransformCostNum, SafeTransformCostNum,
           TransformSafeCostItemNum)
ROW_REFERENCES(ItemSynthesisSetting, {"Items", "Item"})

ROW_FIELDS("GameCore.Items.ItemSynthesisSetSetting", ItemSynthesisSetSetting, Id, SynthesisSourceId, SynthesisCostNum, SafeSynthesisCostNum,
           SynthesisSafeCostItemNum)
ROW_REFERENCES(ItemSynthesisSetSetting, {"Id", "Item"}, {"SynthesisSourceId", "Item"})

}  // namespace game
