#include "rules/draw/DrawCardRows.h"

#include "libs/settings/Zip.h"
#include "settings/References.h"

#include <set>

namespace game {

ENUM_NAMES("GameCore.DrawCards.TargetShowWndType", TargetShowWndType, As("招募頁面", None), As("老手回歸頁面", VeteranReturns))
ENUM_NAMES("GameCore.DrawCards.DrawRunType", DrawRunType, As("一般", None), As("自身英雄過濾", Self_Hero_Filter))
ENUM_NAMES("GameCore.DrawCards.DrawCardBannerType", DrawCardBannerType, As("圖片", Pic), As("影片", Video))
ENUM_NAMES("GameCore.DrawCards.DrawCardCostType", DrawCardCostType, None, As("商品", Shop), As("儲值商品", IAP))

ROW_FIELDS("GameCore.DrawCards.DrawCardSetting", DrawCardSetting, Id, Open, TargetShowWnd, NoDrawCountHide, CanDrawToShow, TargetRunType,
           StartTimeString, EndTimeString, Name, RuleDescription, Common, Banner_s, Banner, BannerType, Sort, GuaranteedPointItemId,
           GuaranteedPointItemOneAmount, EquipPointItemId, EquipPointItemOneAmount, Show_Go_Exchange_Item_Id, Show_Cost_Item_Id,
           Show_Extra_Item_Id, Show_Item_Id_1, Draw_Extra_Change_Group_Id, Draw_Extra_Id, Draw_Extra_Loop, Draw_1_Cost_Type,
           Draw_1_Cost_Type_Id, Draw_1_Cost_Pre_Type_Id, Draw_1_Replace_Item_Id, Draw_1_Replace_Item_Amount, Draw_1_Not_Draw_Hide,
           Draw_1_Amount, Draw_1_Treasure_Id, Draw_1_Guarantee_Treasure_Id, Draw_1_Guarantee_Amount, Draw_1_Extra_Open, Draw_1_Give_Item_Id,
           Draw_1_Give_Item_Amount, Draw_1_Text, Draw_1_Common, Draw_1_Tag, Draw_2_Cost_Type, Draw_2_Cost_Type_Id, Draw_2_Cost_Pre_Type_Id,
           Draw_2_Replace_Item_Id, Draw_2_Replace_Item_Amount, Draw_2_Not_Draw_Hide, Draw_2_Amount, Draw_2_Treasure_Id,
           Draw_2_Guarantee_Treasure_Id, Draw_2_Guarantee_Amount, Draw_2_Extra_Open, Draw_2_Give_Item_Id, Draw_2_Give_Item_Amount,
           Draw_2_Text, Draw_2_Common, Draw_2_Tag, Draw_3_Cost_Type, Draw_3_Cost_Type_Id, Draw_3_Cost_Pre_Type_Id, Draw_3_Replace_Item_Id,
           Draw_3_Replace_Item_Amount, Draw_3_Not_Draw_Hide, Draw_3_Amount, Draw_3_Treasure_Id, Draw_3_Guarantee_Treasure_Id,
           Draw_3_Guarantee_Amount, Draw_3_Extra_Open, Draw_3_Give_Item_Id, Draw_3_Give_Item_Amount, Draw_3_Text, Draw_3_Common, Draw_3_Tag,
           Draw_4_Cost_Type, Draw_4_Cost_Type_Id, Draw_4_Cost_Pre_Type_Id, Draw_4_Replace_Item_Id, Draw_4_Replace_Item_Amount,
           Draw_4_Not_Draw_Hide, Draw_4_Amount, Draw_4_Treasure_Id, Draw_4_Guarantee_Treasure_Id, Draw_4_Guarantee_Amount,
           Draw_4_Extra_Open, Draw_4_Give_Item_Id, Draw_4_Give_Item_Amount, Draw_4_Text, Draw_4_Common, Draw_4_Tag, Draw_5_Cost_Type,
           Draw_5_Cost_Type_Id, Draw_5_Cost_Pre_Type_Id, Draw_5_Replace_Item_Id, Draw_5_Replace_Item_Amount, Draw_5_Not_Draw_Hide,
           Draw_5_Amount, Draw_5_Treasure_Id, Draw_5_Guarantee_Treasure_Id, Draw_5_Guarantee_Amount, Draw_5_Extra_Open, Draw_5_Give_Item_Id,
           Draw_5_Give_Item_Amount, Draw_5_Text, Draw_5_Common, Draw_5_Tag)
ROW_REFERENCES(DrawCardSetting, {"Draw_*_Cost_Pre_Type_Id", "IAP", {"Draw_*_Cost_Type", "IAP"}},
               {"Draw_*_Cost_Pre_Type_Id", "Shop", {"Draw_*_Cost_Type", "Shop"}},
               {"Draw_*_Cost_Type_Id", "IAP", {"Draw_*_Cost_Type", "IAP"}}, {"Draw_*_Cost_Type_Id", "Shop", {"Draw_*_Cost_Type", "Shop"}},
               {"Draw_*_Item_Id", "Item"}, {"Draw_*_Treasure_Id", "Treasures"},
               {"Draw_Extra_Change_Group_Id", "DrawExtraItemChange.GroupId"}, {"Draw_Extra_Id", "DrawExtraItem"},
               {"EquipPointItemId", "Item"}, {"GuaranteedPointItemId", "Item"}, {"Show_*_Item_Id", "Item"}, {"Show_Item_Id_1", "Item"},
               {"Banner", "Assets/Video/{0}.mp4", {"BannerType", "Video"}}, {"Banner", "LoadData/{0}.png", {"BannerType", "Pic"}},
               {"Banner_s", "LoadData/BannerPic/BannerPic.spriteatlas#{0}"})
TIME_FIELDS(DrawCardSetting, {StartTimeString, StartTime}, {EndTimeString, EndTime})

bool DrawCardSetting::OnLoadFinished() {
    if (Id == 0) return false;
#define DRAW_SET(k)                                                                                                  \
    DrawSet {                                                                                                        \
        k, Draw_##k##_Cost_Type, Draw_##k##_Cost_Type_Id, Draw_##k##_Cost_Pre_Type_Id, Draw_##k##_Replace_Item_Id,   \
            Draw_##k##_Replace_Item_Amount, Draw_##k##_Not_Draw_Hide, Draw_##k##_Amount, Draw_##k##_Treasure_Id,     \
            Draw_##k##_Guarantee_Treasure_Id, Draw_##k##_Guarantee_Amount, Draw_##k##_Extra_Open == Solution::Yes,   \
            Draw_##k##_Give_Item_Id, Draw_##k##_Give_Item_Amount, Draw_##k##_Text, Draw_##k##_Common, Draw_##k##_Tag \
    }
    DrawSets = {DRAW_SET(1), DRAW_SET(2), DRAW_SET(3), DRAW_SET(4), DRAW_SET(5)};
#undef DRAW_SET
    DrawSets.RemoveIf([](const DrawSet& set) { return !set.Draw_Cost_Type_Id && !set.Draw_Replace_Item_Id; });

    std::set<uint32_t> products;
    for (const DrawSet& set : DrawSets) {
        if (set.DrawType == DrawCardCostType::IAP && !products.insert(set.Draw_Cost_Type_Id).second) {
            throw TableError(Format("轉蛋表 Id:{0} 類型:IAP 類型ID 重複", Id));
        }
    }
    return true;
}

ROW_FIELDS("GameCore.DrawCards.DrawExtraItemSetting", DrawExtraItemSetting, GroupId, DrawTimes, ItemIds, ItemAmounts)
ROW_REFERENCES(DrawExtraItemSetting, {"ItemIds", "Item"})

bool DrawExtraItemSetting::OnLoadFinished() {
    if (GroupId == 0) return false;
    ExtraItems = Zip<ExtraItem>(SameLength {"轉蛋額外道具表 GroupId:{0} 道具設定有誤，請檢查", GroupId}, Zeros::Keep, ItemIds, ItemAmounts);
    return true;
}

ROW_FIELDS("GameCore.DrawCards.DrawExtraItemChangeSetting", DrawExtraItemChangeSetting, Id, GroupId, Sort, NeedItemId, NeedItemAmount,
           ChangeHeroId)
ROW_REFERENCES(DrawExtraItemChangeSetting, {"ChangeHeroId", "Hero"}, {"NeedItemId", "Item"})

ROW_FIELDS("GameCore.DrawCards.DrawTurntableSetting", DrawTurntableSetting, DrawId, TotalCount, TurntableShows, TurntableShowSmalls,
           TurntableWeights, TurntableItemId, TurntableItemAmount)
ROW_REFERENCES(DrawTurntableSetting, {"DrawId", "DrawCard"}, {"TurntableItemId", "Item"},
               {"TurntableShowSmalls", "GUI/MoraEventWnd/Share.spriteatlas#{0}"})

}  // namespace game
