#pragma once

#include "settings/Solution.h"
#include "settings/TimeWindow.h"

namespace game {

/// The window that lists a pool.
enum class TargetShowWndType : int32_t { None, VeteranReturns };
ENUM(TargetShowWndType)

enum class DrawRunType : int32_t { None, Self_Hero_Filter };
ENUM(DrawRunType)

enum class DrawCardBannerType : int32_t { Pic, Video };
ENUM(DrawCardBannerType)

/// What sets the price of a draw: an offer of the shop, or a product for real money.
enum class DrawCardCostType : int32_t { None, Shop, IAP };
ENUM(DrawCardCostType)

/// One of the up to five ways to draw from a pool.
struct DrawSet {
    int32_t DrawSetId = 0;
    DrawCardCostType DrawType {};
    uint32_t Draw_Cost_Type_Id = 0;
    uint32_t Draw_Cost_Pre_Type_Id = 0;  // the offer that must be used up before this one
    uint32_t Draw_Replace_Item_Id = 0, Draw_Replace_Item_Amount = 0;
    bool Draw_Not_Draw_Hide = false;
    uint32_t Draw_Amount = 0, Draw_Treasure_Id = 0;
    uint32_t Draw_Guarantee_Treasure_Id = 0, Draw_Guarantee_Amount = 0;
    bool Draw_Extra_Open = false;  // counts for the step awards
    uint32_t Draw_Give_Item_Id = 0, Draw_Give_Item_Amount = 0;
    Text Draw_Text, Draw_Common, Draw_Tag;
};

struct DrawCardSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"draw_card.xml"}};

    uint32_t Id = 0;
    bool Open = false;
    TargetShowWndType TargetShowWnd {};
    bool NoDrawCountHide = false, CanDrawToShow = false;
    DrawRunType TargetRunType {};
    Text StartTimeString, EndTimeString, Name = "", RuleDescription = "", Common, Banner_s = "", Banner = "";
    DrawCardBannerType BannerType {};
    int32_t Sort = 0;
    uint32_t GuaranteedPointItemId = 0, GuaranteedPointItemOneAmount = 0, EquipPointItemId = 0, EquipPointItemOneAmount = 0;
    uint32_t Show_Go_Exchange_Item_Id = 0, Show_Cost_Item_Id = 0, Show_Extra_Item_Id = 0, Show_Item_Id_1 = 0;
    uint32_t Draw_Extra_Change_Group_Id = 0, Draw_Extra_Id = 0;  // exchanges and step awards
    bool Draw_Extra_Loop = false;
    DrawCardCostType Draw_1_Cost_Type {};
    uint32_t Draw_1_Cost_Type_Id = 0, Draw_1_Cost_Pre_Type_Id = 0, Draw_1_Replace_Item_Id = 0, Draw_1_Replace_Item_Amount = 0;
    bool Draw_1_Not_Draw_Hide = false;
    uint32_t Draw_1_Amount = 0, Draw_1_Treasure_Id = 0, Draw_1_Guarantee_Treasure_Id = 0, Draw_1_Guarantee_Amount = 0;
    Solution Draw_1_Extra_Open = Solution::No;
    uint32_t Draw_1_Give_Item_Id = 0, Draw_1_Give_Item_Amount = 0;
    Text Draw_1_Text = "", Draw_1_Common = "", Draw_1_Tag = "";
    DrawCardCostType Draw_2_Cost_Type {};
    uint32_t Draw_2_Cost_Type_Id = 0, Draw_2_Cost_Pre_Type_Id = 0, Draw_2_Replace_Item_Id = 0, Draw_2_Replace_Item_Amount = 0;
    bool Draw_2_Not_Draw_Hide = false;
    uint32_t Draw_2_Amount = 0, Draw_2_Treasure_Id = 0, Draw_2_Guarantee_Treasure_Id = 0, Draw_2_Guarantee_Amount = 0;
    Solution Draw_2_Extra_Open = Solution::No;
    uint32_t Draw_2_Give_Item_Id = 0, Draw_2_Give_Item_Amount = 0;
    Text Draw_2_Text = "", Draw_2_Common = "", Draw_2_Tag = "";
    DrawCardCostType Draw_3_Cost_Type {};
    uint32_t Draw_3_Cost_Type_Id = 0, Draw_3_Cost_Pre_Type_Id = 0, Draw_3_Replace_Item_Id = 0, Draw_3_Replace_Item_Amount = 0;
    bool Draw_3_Not_Draw_Hide = false;
    uint32_t Draw_3_Amount = 0, Draw_3_Treasure_Id = 0, Draw_3_Guarantee_Treasure_Id = 0, Draw_3_Guarantee_Amount = 0;
    Solution Draw_3_Extra_Open = Solution::No;
    uint32_t Draw_3_Give_Item_Id = 0, Draw_3_Give_Item_Amount = 0;
    Text Draw_3_Text = "", Draw_3_Common = "", Draw_3_Tag = "";
    DrawCardCostType Draw_4_Cost_Type {};
    uint32_t Draw_4_Cost_Type_Id = 0, Draw_4_Cost_Pre_Type_Id = 0, Draw_4_Replace_Item_Id = 0, Draw_4_Replace_Item_Amount = 0;
    bool Draw_4_Not_Draw_Hide = false;
    uint32_t Draw_4_Amount = 0, Draw_4_Treasure_Id = 0, Draw_4_Guarantee_Treasure_Id = 0, Draw_4_Guarantee_Amount = 0;
    Solution Draw_4_Extra_Open = Solution::No;
    uint32_t Draw_4_Give_Item_Id = 0, Draw_4_Give_Item_Amount = 0;
    Text Draw_4_Text = "", Draw_4_Common = "", Draw_4_Tag = "";
    DrawCardCostType Draw_5_Cost_Type {};
    uint32_t Draw_5_Cost_Type_Id = 0, Draw_5_Cost_Pre_Type_Id = 0, Draw_5_Replace_Item_Id = 0, Draw_5_Replace_Item_Amount = 0;
    bool Draw_5_Not_Draw_Hide = false;
    uint32_t Draw_5_Amount = 0, Draw_5_Treasure_Id = 0, Draw_5_Guarantee_Treasure_Id = 0, Draw_5_Guarantee_Amount = 0;
    Solution Draw_5_Extra_Open = Solution::No;
    uint32_t Draw_5_Give_Item_Id = 0, Draw_5_Give_Item_Amount = 0;
    Text Draw_5_Text = "", Draw_5_Common = "", Draw_5_Tag = "";

    DateTime StartTime, EndTime;
    Array<DrawSet> DrawSets;

    bool IsOpen(DateTime utcNow) const { return Open && InWindow(utcNow, StartTime, EndTime); }
    bool OnLoadFinished();

    uint32_t Index() const { return Id; }
    void TimeInitialize(const Text& timeZone);
    ROW(DrawCardSetting)
};

struct ExtraItem {
    uint32_t ItemId = 0, ItemAmount = 0;
};

/// A step award, given once `DrawTimes` counted cards are drawn.
struct DrawExtraItemSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"draw_extra_item.xml"}};

    uint32_t GroupId = 0, DrawTimes = 0;
    Array<uint32_t> ItemIds, ItemAmounts;

    Array<ExtraItem> ExtraItems;

    bool OnLoadFinished();

    uint32_t GroupKey() const { return GroupId; }
    ROW(DrawExtraItemSetting)
};

/// A hero that the player can get in exchange for items.
struct DrawExtraItemChangeSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"draw_extra_item_change.xml"}};

    uint32_t Id = 0, GroupId = 0;
    int32_t Sort = 0;
    uint32_t NeedItemId = 0, NeedItemAmount = 0, ChangeHeroId = 0;

    uint32_t Index() const { return Id; }
    bool OnLoadFinished() { return Id != 0; }
    ROW(DrawExtraItemChangeSetting)
};

struct DrawTurntableSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"draw_turntable.xml"}};

    uint32_t DrawId = 0, TotalCount = 0;
    Array<Text> TurntableShows, TurntableShowSmalls;  // these and the next three: one for each slot
    Array<int32_t> TurntableWeights;
    Array<uint32_t> TurntableItemId, TurntableItemAmount;

    uint32_t Index() const { return DrawId; }
    bool OnLoadFinished() { return DrawId != 0; }
    ROW(DrawTurntableSetting)
};

}  // namespace game
