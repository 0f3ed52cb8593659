/*
 * Hands over what is in the player's gift box and keeps that box in order. A claim names gifts by
 * id; one that isn't in the box is looked up among the gifts for everybody, put into the box as
 * the player's own and then taken like the others. `GetTime` carries the state: while it has the
 * default value the gift is untaken, and claiming, listing and clearing out all read it. Taken
 * gifts stay in the box until a later login clears them out.
 */
#include "protocol/Gifts.h"

#include "rules/account/GiftBoxProcess.h"
#include "rules/equips/EquipRows.h"
#include "rules/items/ItemRows.h"
#include "server/Samples.h"
#include "server/Wording.h"
#include "server/rules/Calls.h"
#include "server/rules/Login.h"

namespace server {
namespace {

using enum M2C_GetAllGift::ResultType;

// Days from taking a gift to its `DeleteTime`, which `ClearOutBox` goes by.
constexpr int kDaysOnRecord = 30;

Array<Ref<GiftBoxData>>& Box(Player& player) {
    return player.Get<M2C_LoadGiftBoxs>()->Datas;
}

/// Makes a gift for everybody one of the player's own.
Ref<GiftBoxData> TakeOver(Player& player, const Guid& id) {
    const SystemGift& gift = *Require(Find(player.Get<M2C_LoadSystemGift>()->Datas, &SystemGift::UniqueId, id), NoGift);
    auto& records = player.Get<M2C_LoadGiftBoxs>()->SystemGiftRecords;
    // The records tell whether the player had this gift before. The box can't, because
    // `ClearOutBox` may have removed the copy, while it leaves the records alone.
    Require(!Find(records, &SystemGiftRecord::UniqueId, id), HaveGet);
    Require(!GiftBoxProcess::OutExpireTime(player.Now, gift.StartTime, gift.EndTime), OutOfExpire);
    player.FindOrAdd(records, &SystemGiftRecord::UniqueId, id)->GetTime = player.Now;
    player.SendGift(gift.BoxType, gift.ItemId, gift.Amount, gift.Comment);
    // Relies on `SendGift` putting the new gift at the end of the box, as `SendSampleGifts` does
    // too.
    return Box(player).Last();
}

// Grants the content by type. Each case returns, so the refusal at the end is reached only by a
// type that has no case here.
void Unwrap(Player& player, const GiftBoxData& gift) {
    switch (gift.BoxType) {
        case GiftBoxType::Item: return player.GrantItem(gift.ItemId, gift.Amount);
        case GiftBoxType::Equip:
            // The limit itself may be reached: if it were 500, a player with 498 equips could take
            // a gift of 2, but not one of 3.
            Require(player.Equips().Count() + gift.Amount <= player.Parameter(ParameterDefine::Equip_MaxGetAmount), EquipError);
            player.Grant(ArticleType::Equip, gift.ItemId, gift.Amount);
            return;
        case GiftBoxType::Hero: player.Grant(ArticleType::Hero, gift.ItemId, gift.Amount); return;
        case GiftBoxType::Quest: return player.GrantAchievement(gift.ItemId);
        case GiftBoxType::Sticker: return player.GrantSticker(gift.ItemId);
        case GiftBoxType::NewReturnCall_NewPoint: return GrantCallPoints(player, CallPoint::New, gift.Amount);
        case GiftBoxType::NewReturnCall_ReturnPoint: return GrantCallPoints(player, CallPoint::Return, gift.Amount);
    }
    Refuse(DataError);
}

// Takes the gifts in the order of the request. An id that is listed twice is refused with
// `HaveGet` the second time, because the first pass has set `GetTime`.
void GetAllGift(Player& player, const C2M_GetAllGift& request, M2C_GetAllGift&) {
    Require(!request.Gifts.IsEmpty(), NoGift);
    for (const Guid& id : request.Gifts) {
        Ref<GiftBoxData> gift = Find(Box(player), &GiftBoxData::UniqueId, id);
        // An id that isn't in the box must be a gift for everybody. `TakeOver` refuses it with
        // `NoGift` if it isn't that either.
        if (!gift) gift = TakeOver(player, id);
        Require(gift->GetTime == DateTime(), HaveGet);
        Require(!GiftBoxProcess::OutExpireTime(player.Now, gift->ExpireTime), OutOfExpire);
        gift->GetTime = player.Now;
        gift->DeleteTime = player.Now.AddDays(kDaysOnRecord);
        Unwrap(player, *gift);
    }
}

/// Sends the player's taken gifts, too, so that the box is right again after a lost reply.
void ReLoadGift(Player& player, const C2M_ReLoadGift&, M2C_ReLoadGift& reply) {
    reply.UpdateGifts = Box(player);
    for (const Ref<SystemGift>& gift : player.Get<M2C_LoadSystemGift>()->Datas) {
        // Once there is a record, the player's own copy stands for the gift, so it isn't offered a
        // second time.
        if (!Find(player.Get<M2C_LoadGiftBoxs>()->SystemGiftRecords, &SystemGiftRecord::UniqueId, gift->UniqueId))
            reply.UpdateSystemGifts.Add(gift);
    }
}

/// Lists the gifts that were taken.
void GetDeleteGift(Player& player, const C2M_GetDeleteGift&, M2C_GetDeleteGift& reply) {
    for (const Ref<GiftBoxData>& gift : Box(player)) {
        if (gift->GetTime != DateTime()) reply.UpdateGifts.Add(gift);
    }
}

// Removes gifts whose time on record is over, and expired ones whether they were taken or not. A
// taken gift can therefore go before its `DeleteTime` if its `ExpireTime` comes first.
void ClearOutBox(Player& player, LoginResultData&) {
    Box(player).RemoveIf([&](const Ref<GiftBoxData>& gift) {
        return GiftBoxProcess::CanDelete(player.Now, gift->GetTime, gift->DeleteTime) ||
               GiftBoxProcess::OutExpireTime(player.Now, gift->ExpireTime);
    });
}

void SendSampleGifts(Player& player, Sample sample) {
    if (sample == Sample::New) return;
    struct Parcel {
        GiftBoxType Type;
        uint32_t Id, Amount;
        const char* Comment;
    };
    constexpr Parcel kParcels[] {
        {GiftBoxType::Item, 211, 5, "Gifts.FromKitchen"},
        {GiftBoxType::Hero, 10020, 1, "Gifts.Visitor"},
        {GiftBoxType::Quest, 3104, 1, "Gifts.ForTrial"},
        {GiftBoxType::Sticker, 8, 1, "Gifts.FromGuilds"},
        {GiftBoxType::NewReturnCall_NewPoint, 0, 10, "Gifts.ForGuiding"},
        {GiftBoxType::NewReturnCall_ReturnPoint, 0, 10, "Gifts.FriendReturned"},
    };
    // Each parcel is a day older than the one before it: the item came yesterday, the last of the
    // six came six days ago.
    for (int daysAgo = 1; const Parcel& parcel : kParcels) {
        player.SendGift(parcel.Type, parcel.Id, parcel.Amount, CaptionToken(parcel.Comment));
        GiftBoxData& gift = *Box(player).Last();
        gift.CreateTime = player.Now.AddDays(-daysAgo);
        // The item alone keeps the `ExpireTime` that `SendGift` gave it.
        if (parcel.Type != GiftBoxType::Item) gift.ExpireTime = {};
        ++daysAgo;
    }
    // Has no entry in `SystemGiftRecords`, so `ReLoadGift` lists it and a claim goes through
    // `TakeOver`.
    player.Get<M2C_LoadSystemGift>()->Datas.Add(New<SystemGift>({.UniqueId = player.NewId(),
                                                                 .ItemId = player.Parameter(ParameterDefine::ItemShow_MoneyItemId),
                                                                 .Amount = 5000,
                                                                 .Comment = CaptionToken("Gifts.RoofMended"),
                                                                 .CreateTime = player.Now.AddDays(-1),
                                                                 .EndTime = player.Now.AddDays(14)}));
}

const Rules rules {GetAllGift, ReLoadGift, GetDeleteGift};
const OnLogin onLogin {ClearOutBox};
const OnSample onSample {SendSampleGifts};

}  // namespace
}  // namespace server
