#include "libs/utilities/Probability.h"
#include "protocol/Gifts.h"
#include "protocol/Guilds.h"
#include "rules/account/AccountRows.h"
#include "rules/account/GiftBoxProcess.h"
#include "rules/equips/EquipRows.h"
#include "rules/guilds/GuildRows.h"
#include "rules/heroes/HeroGrowth.h"
#include "rules/heroes/HeroRows.h"
#include "rules/items/ItemRows.h"
#include "server/Player.h"
#include "server/Wording.h"
#include "server/rules/Banners.h"
#include "settings/Experience.h"

namespace server {

namespace {

using enum ParameterDefine;

constexpr int kMaxTreasureDepth = 8;

/// How many items every duplicate hero brings, and how many more one of the highest rank.
const std::map<RareType, std::pair<ParameterDefine, ParameterDefine>> kDuplicateAmounts {
    {RareType::R, {DrawCard_Hero_R_Repeat_Item_Amount, DrawCard_Hero_R_MaxRank_Item_Amount}},
    {RareType::SR, {DrawCard_Hero_SR_Repeat_Item_Amount, DrawCard_Hero_SR_MaxRank_Item_Amount}},
    {RareType::SSR, {DrawCard_Hero_SSR_Repeat_Item_Amount, DrawCard_Hero_SSR_MaxRank_Item_Amount}},
};

const std::map<HeroStrengthenKind, QuestTargetType> kGrowthQuests {
    {HeroStrengthenKind::Level, QuestTargetType::HeroLevelUpTimes},
    {HeroStrengthenKind::Rank, QuestTargetType::HeroRankUpTimes},
    {HeroStrengthenKind::Favorability, QuestTargetType::HeroFavorabilityLevelUpTimes},
};

template <class Table>
auto RowOf(const Table& table, uint32_t id) {
    auto found = table.Find(id);
    if (!found) throw KeyNotFound(Format("{0} has no row {1}.", Table::RowType::Files[0].FileName, id));
    return found;
}

/// Stops at the highest number, in place of wrapping.
void Raise(uint32_t& held, uint64_t amount) {
    held = static_cast<uint32_t>(std::min<uint64_t>(held + amount, std::numeric_limits<uint32_t>::max()));
}

int32_t RaiseUpTo(int32_t held, int32_t amount, int32_t limit) {
    return static_cast<int32_t>(std::clamp<int64_t>(int64_t {held} + amount, held, std::max(held, limit)));
}

template <class Flags>
bool HasAny(Flags a, Flags b) {
    return (a & b) != Flags::None;
}

}  // namespace

void Player::Show(const ShowGetResult& reward) {
    auto isSame = [&](const Ref<ShowGetResult>& shown) {
        auto key = [](const ShowGetResult& each) { return std::tie(each.ShowType, each.ShowId, each.Box, each.Label, each.GetByAutoSell); };
        return reward.ShowType == ShowGetType::Item && key(*shown) == key(reward);
    };
    if (auto same = std::ranges::find_if(Shown, isSame); same != Shown.end()) return Raise((*same)->ShowAmount, reward.ShowAmount);
    Shown.Add(New(reward));
}

Array<Ref<ShowGetResult>> Player::ShownBy(const std::function<void()>& grant) {
    Array<Ref<ShowGetResult>> before = std::exchange(Shown, Empty);
    grant();
    return std::exchange(Shown, std::move(before));
}

void Player::GrantMoney(uint32_t amount) {
    GrantItem(Parameter(ItemShow_MoneyItemId), amount);
}

void Player::GrantPoints(uint32_t amount) {
    GrantItem(Parameter(ItemShow_FreePointItemId), amount);
}

void Player::GrantChargePoints(uint32_t amount) {
    GrantItem(Parameter(ItemShow_ChargePointItemId), amount);
}

void Player::GrantAP(int32_t amount) {
    SetAP(RaiseUpTo(AP(), amount, Parameter<int32_t>(Get_AP_Limit)));
}

void Player::GrantBP(int32_t amount) {
    SetBP(RaiseUpTo(BP(), amount, Parameter<int32_t>(Get_BP_Limit)));
}

void Player::GrantExp(int64_t amount) {
    AccountData& account = *Account();
    const LevelExp grown =
        AddExp(Tables, &ExpSetting::PlayerExp, amount, Parameter<int32_t>(Player_Max_Level), {account.Level, account.Exp});
    account.Exp = grown.Exp;
    if (account.Level == grown.Level) return;
    account.LevelUpTime = Now;
    while (account.Level < grown.Level) {
        const int32_t oldAP = AP();
        ++account.Level;
        SetAP(RaiseUpTo(oldAP, MaxAP(), Parameter<int32_t>(Get_AP_Limit)));
    }
    Reach(QuestTargetType::PlayerLevel, account.Level);
    OnInvite::Run(*this);
}

void Player::GrantHeroExp(HeroData& hero, HeroStrengthenKind kind, int64_t amount) {
    const HeroGrowth growth(Tables, kind);
    const int32_t before = growth.Level(hero);
    growth.Add(hero, amount);
    Count(kGrowthQuests.at(kind), growth.Level(hero) - before, {hero.HeroId});
}

void Player::GrantItem(uint32_t itemId, uint32_t amount, BoxKind box, LabelKind label) {
    GrantItem({.ShowId = itemId, .ShowAmount = amount, .Box = box, .Label = label});
}

void Player::GrantItem(const ShowGetResult& reward) {
    const uint32_t amount = reward.ShowAmount;
    if (reward.ShowId == 0 || amount == 0) return;  // a column that is left empty
    const ItemSetting& item = *RowOf(Tables.Item, reward.ShowId);
    if (item.CanOpenTreasure()) {
        auto openAll = [&] {
            for (uint32_t i = 0; i < amount; ++i) OpenTreasure(item);
        };
        // The content is shown with the box and label of the treasure.
        for (const Ref<ShowGetResult>& content : ShownBy(openAll)) {
            content->Box = reward.Box;
            content->Label = reward.Label;
            Show(*content);
        }
        return;
    }
    ShowGetResult shown = reward;
    const uint64_t worth = uint64_t {amount} * std::max(item.Parameter1, 1);
    if (item.ItemFeature == ItemFeature::Money) {
        Raise(Coins().Money, worth);
        Count(QuestTargetType::MoneyGet, worth);
    } else if (item.ItemFeature == ItemFeature::FreePoint) {
        Raise(Coins().FreePoint, worth);
    } else if (item.Id == Parameter(ItemShow_ChargePointItemId)) {
        const uint32_t days = Parameter(ChargePointActiveDays);
        Get<M2C_LoadAccountCharge>()->Datas.Add(New<AccountChargeData>(
            {.Id = NewId(), .AccountId = Id(), .BuyPoint = amount, .BuyTime = Now, .EndTime = days ? Now.AddDays(days) : DateTime()}));
    } else {
        // An item that expires gets a stack of its own for each grant.
        Array<Ref<ItemData>>& items = Items();
        Ref<ItemData> stack = item.HoldTime ? nullptr : Find(items, &ItemData::ItemId, item.Id);
        if (!stack) {
            stack = New<ItemData>({.UniqueId = NewId(), .AccountId = Id(), .ItemId = item.Id, .HoldStartTime = Now});
            items.Add(stack);
        }
        Raise(stack->Amount, amount);
        shown.HoldStartTime = stack->HoldStartTime;
        Count(QuestTargetType::ItemGet, amount, {item.Id});
    }
    Show(shown);
}

void Player::OpenTreasure(const ItemSetting& treasure) {
    ++_treasureDepth;
    if (_treasureDepth > kMaxTreasureDepth) throw InvalidOperation(Format("The treasure {0} holds itself.", treasure.Id));
    if (treasure.ItemFeature == ItemFeature::AllGetTeasure) {
        GrantAllOf(treasure.Parameter1);
    } else {
        GrantOneOf(treasure.Parameter1);
    }
    --_treasureDepth;
}

Row<TreasureSetting> Player::DrawFrom(uint32_t treasureGroup) const {
    const Array<Row<TreasureSetting>> entries = Tables.Treasures.Find(treasureGroup);
    int index;
    Row<TreasureSetting> entry;
    Probability::CumulativeDistribution(Probability::R(), entries, [](Row<TreasureSetting> each) { return each->Weights; }, index, entry);
    return entry;
}

Array<Ref<DrawCardResultData>> Player::GrantOneOf(uint32_t treasureGroup) {
    const Row<TreasureSetting> entry = DrawFrom(treasureGroup);
    if (!entry) throw KeyNotFound(Format("There is nothing to draw in the treasure group {0}.", treasureGroup));
    Array<Ref<DrawCardResultData>> results = Grant(entry->ArticleType, entry->ArticleId, entry->ArticleAmount);
    for (const Ref<DrawCardResultData>& result : results) result->PickUpHero = entry->ArticleType == ArticleType::Hero && entry->IsPickUp();
    return results;
}

void Player::GrantAllOf(uint32_t treasureGroup) {
    for (Row<TreasureSetting> entry : RowOf(Tables.Treasures, treasureGroup))
        Grant(entry->ArticleType, entry->ArticleId, entry->ArticleAmount);
}

Array<Ref<DrawCardResultData>> Player::Grant(ArticleType type, uint32_t id, uint32_t amount) {
    if (type == ArticleType::None) return Empty;
    if (type == ArticleType::Item) {
        GrantItem(id, amount);
        return {New<DrawCardResultData>({.DataType = DrawCardResultDataType::Item, .DataId = id, .DataAmount = amount})};
    }
    Array<Ref<DrawCardResultData>> results = Empty;
    for (uint32_t i = 0; i < amount; ++i) results.Add(type == ArticleType::Hero ? GrantHero(id) : GrantEquip(id));
    return results;
}

Ref<HeroData> Player::AddHero(uint32_t heroId) {
    auto hero = New<HeroData>({.UniqueId = NewId(), .AccountId = Id(), .HeroId = heroId});
    TeachSkills(*hero);
    Heroes().Add(hero);
    return hero;
}

void Player::TeachSkills(HeroData& hero) {
    for (uint32_t skillId : RowOf(Tables.Hero, hero.HeroId)->GetAllSkills()) {
        if (skillId == 0 || Find(hero.Skills, &HeroSkill::SkillId, skillId)) continue;
        hero.Skills.Add(New<HeroSkill>({.UniqueId = NewId(), .HeroId = hero.UniqueId, .SkillId = skillId}));
    }
}

Ref<DrawCardResultData> Player::GrantHero(uint32_t heroId) {
    const Ref<HeroData> owned = Hero(heroId);
    auto result = New<DrawCardResultData>({.DataType = DrawCardResultDataType::Hero, .DataId = heroId, .DataAmount = 1, .IsNew = !owned});
    HeroesShown.Add(result);
    Show({.ShowType = ShowGetType::Hero, .ShowId = heroId, .ShowAmount = 1});
    if (!owned) {
        AddHero(heroId);
        return result;
    }
    const HeroSetting& hero = *RowOf(Tables.Hero, heroId);
    const auto [always, atMaxRank] = kDuplicateAmounts.at(hero.Rare);
    result->TransItemAmount = Parameter(always);
    GrantItem(Parameter(Hero_Repeat_Transform_ItemId), result->TransItemAmount);
    if (owned->RankLevel < Parameter<int32_t>(Hero_Max_Rank_Level)) {
        result->FragmentsAmount = hero.Fragments;
        GrantItem(hero.RankUpItemId, result->FragmentsAmount);
    } else {
        result->FragmentsTransItemAmount = Parameter(atMaxRank);
        GrantItem(Parameter(Hero_MaxRank_Transform_ItemId), result->FragmentsTransItemAmount);
    }
    return result;
}

Ref<EquipData> Player::AddEquip(uint32_t equipId) {
    Equips().Add(New<EquipData>({.UniqueId = NewId(), .AccountId = Id(), .EquipId = RowOf(Tables.Equip, equipId)->Id, .Level = 1}));
    FindOrAdd(Get<M2C_LoadEquip>()->BookDatas, &EquipBookData::EquipId, equipId);
    return Equips().Last();
}

Ref<DrawCardResultData> Player::GrantEquip(uint32_t equipId) {
    const EquipSetting& equip = *RowOf(Tables.Equip, equipId);
    Array<Ref<EquipBookData>>& book = Get<M2C_LoadEquip>()->BookDatas;
    const bool isNew = !Find(book, &EquipBookData::EquipId, equipId);
    const bool isSold = HasAny(Extension().AutoEquipSellRare, equip.Rare) && HasAny(Extension().AutoEquipSellKind, equip.Kind);
    const bool isSent = !isSold && Equips().Count() >= Parameter(Equip_MaxGetAmount);
    Show({.ShowType = ShowGetType::Equip, .ShowId = equipId, .ShowAmount = 1, .InGiftBox = isSent, .AutoSell = isSold});
    if (isSold) {
        FindOrAdd(book, &EquipBookData::EquipId, equipId);
        GrantItem({.ShowId = Parameter(ItemShow_MoneyItemId), .ShowAmount = equip.SellGetMoneyAmount, .GetByAutoSell = true});
        GrantItem({.ShowId = Parameter(Item_EquipSellGetItemId), .ShowAmount = equip.SellGetItemAmount, .GetByAutoSell = true});
    } else if (isSent) {
        SendGift(GiftBoxType::Equip, equipId, 1, CaptionToken("Gifts.NoRoom"));
    } else {
        AddEquip(equipId);
    }
    return New<DrawCardResultData>(
        {.DataType = DrawCardResultDataType::Equip, .DataId = equipId, .DataAmount = 1, .IsNew = isNew, .AutoSell = isSold});
}

void Player::GrantAchievement(uint32_t questId) {
    const QuestSetting& quest = *RowOf(Tables.Quest, questId);
    *Quest(quest) = {.AccountId = Id(), .QuestId = questId, .FinCount = quest.FinishNum, .IsGetAward = true, .UpdateTime = Now};
    Show({.ShowType = ShowGetType::Quest, .ShowId = questId, .ShowAmount = 1});
}

void Player::GrantGuildTitle(uint32_t designationId) {
    const uint32_t id = RowOf(Tables.Designations, designationId)->Id;
    FindOrAdd(Get<M2C_LoadDesignation>()->Datas, &DesignationData::SettingId, id)->CreateTime = Now;
}

void Player::GrantSticker(uint32_t stickerId) {
    FindOrAdd(Get<M2C_LoadGuild>()->Stickers, &GuildSticker::StickersId, RowOf(Tables.GuildStickers, stickerId)->Id);
    Show({.ShowType = ShowGetType::Stickers, .ShowId = stickerId, .ShowAmount = 1});
}

void Player::SendGift(GiftBoxType type, uint32_t id, uint32_t amount, const Text& comment) {
    Get<M2C_LoadGiftBoxs>()->Datas.Add(New<GiftBoxData>({.UniqueId = NewId(),
                                                         .AccountId = Id(),
                                                         .BoxType = type,
                                                         .ItemId = id,
                                                         .Amount = amount,
                                                         .Comment = comment,
                                                         .CreateTime = Now,
                                                         .ExpireTime = Now.AddDays(Parameter(GiftBox_Expire_Day))}));
}

void Player::SendHonours(uint32_t achievementId, uint32_t stickerId, const Text& comment) {
    auto sendOnce = [&](GiftBoxType type, uint32_t id) {
        const bool isInMail = std::ranges::any_of(Get<M2C_LoadGiftBoxs>()->Datas, [&](const Ref<GiftBoxData>& gift) {
            return gift->BoxType == type && gift->ItemId == id && !GiftBoxProcess::OutExpireTime(Now, gift->ExpireTime);
        });
        if (!isInMail) SendGift(type, id, 1, comment);
    };
    const Row<QuestSetting> achievement = Tables.Quest.Find(achievementId);
    if (achievement && !Quest(*achievement)->IsGetAward) sendOnce(GiftBoxType::Quest, achievementId);
    const bool hasSticker = bool(Find(Get<M2C_LoadGuild>()->Stickers, &GuildSticker::StickersId, stickerId));
    if (stickerId != 0 && !hasSticker) sendOnce(GiftBoxType::Sticker, stickerId);
}

}  // namespace server
