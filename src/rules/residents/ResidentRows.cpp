#include "rules/residents/ResidentRows.h"

#include "libs/settings/Zip.h"
#include "settings/References.h"

namespace game {

ENUM_NAMES("GameCore.Residents.ResidentShowType", ResidentShowType, 大廳, 主臥, 臥房, 倉庫, 房間A, 房間B, 房間C, 工作, 牢房A, 牢房B, 餐廳,
           廚房, 溫泉, 鍛造, 通鋪A, 通鋪B, 溫室, 農場)
ENUM_NAMES("GameCore.Residents.ResidentOpenCond", ResidentOpenCond, As("初始開放", None), As("主線進度", ClearStage),
           As("玩家等級", PlayerLevel))
ENUM_NAMES("GameCore.Residents.ResidentHeroInCond", ResidentHeroInCond, None, As("角色LV", HeroLv), As("角色好感度", HeroFavorability),
           As("角色RANK", HeroRank))

ROW_FIELDS("GameCore.Residents.ResidentSetting", ResidentSetting, Id, ShowType, Open, Name, Common, InAmount, OpenCond, OpenCondPar,
           OpenNeedMoney, HeroInCond, HeroInCondPar, HeroMinInTime, GetAwardTimeUnit, GetAwardTimeUnitLimit, GetMoney, GetHeroExp,
           GetHeroFavorability, hero_add_var_id_, hero_add_var_prob_, hero_add_var_exp_, hero_add_var_favorability_, item_id_drop_,
           item_amount_drop_, item_prob_drop_, item_id_prob_drop_, item_amount_prob_drop_, hero_add_item_hero_Id_, hero_add_item_prob_,
           hero_add_item_item_id_, hero_add_item_amount_)
ROW_REFERENCES(ResidentSetting, {"OpenCondPar", "Stage", {"OpenCond", "ClearStage"}}, {"hero_add_item_hero_Id_", "Hero"},
               {"hero_add_item_item_id_", "Item"}, {"hero_add_var_id_", "Hero"}, {"item_id_drop_", "Item"}, {"item_id_prob_drop_", "Item"})

bool ResidentSetting::OnLoadFinished() {
    if (Id == 0) return false;
    HeroAddPars = Zip<HeroAddPar>(SameLength {"派駐表 Id:{0} 指定角色_數值 設定有誤，請檢查", Id}, Zeros::SkipFirst, hero_add_var_id_,
                                  hero_add_var_prob_, hero_add_var_exp_, hero_add_var_favorability_);
    ItemDrops = Zip<ItemDrop>(SameLength {"派駐表 Id:{0} 固定道具 設定有誤，請檢查", Id}, Zeros::SkipAny, item_id_drop_, item_amount_drop_);
    ItemProbDrops = Zip<ItemDrop>(SameLength {"派駐表 Id:{0} 機率道具 設定有誤，請檢查", Id}, Zeros::SkipAny, item_id_prob_drop_,
                                  item_amount_prob_drop_, item_prob_drop_);
    HeroItemProbDrops = Zip<ItemDrop>(SameLength {"派駐表 Id:{0} 指定角色_道具 設定有誤，請檢查", Id}, Zeros::Keep, hero_add_item_item_id_,
                                      hero_add_item_amount_, hero_add_item_prob_, hero_add_item_hero_Id_);
    HeroItemProbDrops.RemoveIf([](const ItemDrop& drop) { return drop.HeroId == 0; });
    return true;
}

ROW_FIELDS("GameCore.Residents.ResidentHeroEventSetting", ResidentHeroEventSetting, Id, HeroId, WaitTime, ShowType, emoticons_, even_prob_,
           even_dialog_, Linkedemoticons, LinkedHeros, LinkedProb, LinkedDialog, SP_EvenProb, SP_EventPar)
ROW_REFERENCES(ResidentHeroEventSetting, {"HeroId", "Hero"}, {"LinkedHeros", "Hero"},
               {"LinkedDialog", "Assets/DialogXml/{0}/dialog_show.xml"}, {"Linkedemoticons", "GUI/ResidentWnd/Emoticons.spriteatlas#{0}"},
               {"even_dialog_", "Assets/DialogXml/{0}/dialog_show.xml"}, {"emoticons_", "GUI/ResidentWnd/Emoticons.spriteatlas#{0}"})

bool ResidentHeroEventSetting::OnLoadFinished() {
    if (Id == 0) return false;
    HeroEvents =
        Zip<HeroEvent>(SameLength {"派駐表 Id:{0} 對話事件 設定有誤，請檢查", Id}, Zeros::Keep, emoticons_, even_prob_, even_dialog_);
    return true;
}

}  // namespace game
