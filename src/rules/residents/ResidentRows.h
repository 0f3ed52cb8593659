#pragma once

#include "settings/Prelude.h"

namespace game {

/// The kind of a room: hall, master bedroom, bedroom, storeroom, rooms A to C, workplace, cells A and B, dining room, kitchen, hot spring,
/// forge, dormitories A and B, greenhouse, farm.
enum class ResidentShowType : int32_t {
    大廳,
    主臥,
    臥房,
    倉庫,
    房間A,
    房間B,
    房間C,
    工作,
    牢房A,
    牢房B,
    餐廳,
    廚房,
    溫泉,
    鍛造,
    通鋪A,
    通鋪B,
    溫室,
    農場,
};
ENUM(ResidentShowType)

enum class ResidentOpenCond : int32_t { None, ClearStage, PlayerLevel };
ENUM(ResidentOpenCond)

enum class ResidentHeroInCond : int32_t { None, HeroLv, HeroFavorability, HeroRank };
ENUM(ResidentHeroInCond)

struct HeroAddPar {
    uint32_t HeroId = 0, Probability = 0, Exp = 0, Favorability = 0;
};

struct ItemDrop {
    uint32_t ItemId = 0, ItemAmount = 0, Probability = 0, HeroId = 0;
};

/// A room in which heroes stay and earn.
struct ResidentSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"resident.xml"}};

    uint32_t Id = 0;
    ResidentShowType ShowType {};
    bool Open = false;
    Text Name, Common;
    uint32_t InAmount = 0;  // heroes that the room holds
    ResidentOpenCond OpenCond {};
    uint32_t OpenCondPar = 0, OpenNeedMoney = 0;
    ResidentHeroInCond HeroInCond {};
    uint32_t HeroInCondPar = 0;
    uint32_t HeroMinInTime = 0;                                // minutes until the heroes can be changed
    uint32_t GetAwardTimeUnit = 0, GetAwardTimeUnitLimit = 0;  // minutes that earn once, and how often at most
    uint32_t GetMoney = 0, GetHeroExp = 0, GetHeroFavorability = 0;
    Array<uint32_t> hero_add_var_id_, hero_add_var_prob_, hero_add_var_exp_, hero_add_var_favorability_;
    Array<uint32_t> item_id_drop_, item_amount_drop_;
    Array<uint32_t> item_prob_drop_, item_id_prob_drop_, item_amount_prob_drop_;
    Array<uint32_t> hero_add_item_hero_Id_, hero_add_item_prob_, hero_add_item_item_id_, hero_add_item_amount_;

    Array<HeroAddPar> HeroAddPars;
    Array<ItemDrop> ItemDrops, ItemProbDrops, HeroItemProbDrops;

    bool OnLoadFinished();

    uint32_t Index() const { return Id; }
    ROW(ResidentSetting)
};

struct HeroEvent {
    Text Emoticons;
    uint32_t Probability = 0, DialogId = 0;
};

/// What a hero does in a kind of room.
struct ResidentHeroEventSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"resident_hero_event.xml"}};

    uint32_t Id = 0, HeroId = 0;
    uint32_t WaitTime = 0;  // minutes that the room must have run
    ResidentShowType ShowType {};
    Array<Text> emoticons_;
    Array<uint32_t> even_prob_, even_dialog_;
    Text Linkedemoticons;
    Text LinkedHeros;  // ids, with ";" between them, of all heroes that the joint event needs
    uint32_t LinkedProb = 0, LinkedDialog = 0;
    uint32_t SP_EvenProb = 0;
    Text SP_EventPar;

    Array<HeroEvent> HeroEvents;

    bool OnLoadFinished();

    uint32_t Index() const { return Id; }
    ROW(ResidentHeroEventSetting)
};

}  // namespace game
