/*
 * Answers what a player owns and takes payments from it: money, free and charged points, item
 * stacks, equipment, and the AP and BP pools. Each Pay method checks the amount with Require
 * before it changes anything, and hands over the Refusal to use when there is too little. PayItem
 * sends the ids that stand for money and points to their own methods and takes the rest from
 * stacks. The pools hold no current count; it is computed from a stored time, and SetPool converts
 * a new count back.
 */
#include "rules/account/FatigueProcess.h"
#include "rules/items/ItemRows.h"
#include "rules/purchases/VIPProcess.h"
#include "server/Player.h"

namespace server {

namespace {

using enum ParameterDefine;

/// Stamina is stored as the time at which the pool is full, and the points beyond that. The next point still comes when it would have come.
/// A full pool is stored as full since an hour ago, or a client whose clock is a little behind would show a point less.
void SetPool(DateTime& fullTime, int32_t& extra, int32_t points, int32_t max, float minutesForOne, DateTime now) {
    // Rounded up, because a point that is partly recovered is still missing. With max 100, 5
    // minutes for one and 12 minutes to go, 3 are missing and the pool holds 97. Setting 87 adds 5
    // * (100 - 87 - 3) = 50 minutes, which makes 62: 13 points are missing, and the next still
    // comes in 2 minutes. This must be computed before fullTime changes.
    const int32_t missing = now < fullTime ? static_cast<int32_t>(std::ceil((fullTime - now).TotalMinutes() / minutesForOne)) : 0;
    extra = std::max(points - max, 0);
    fullTime = points >= max ? now.AddHours(-1) : std::max(fullTime, now).AddMinutes(double {minutesForOne} * (max - points - missing));
}

}  // namespace

uint32_t Player::UsableAmount(const ItemData& stack) const {
    Row<ItemSetting> item = Tables.Item.Find(stack.ItemId);
    // A HoldTime of 0 sets no limit; otherwise the stack lasts that many days from its own start.
    // An item without a row counts as unusable.
    const bool isUsable = item && !item->IsExpire(Now) && (item->HoldTime == 0 || stack.HoldStartTime.AddDays(item->HoldTime) >= Now);
    return isUsable ? stack.Amount : 0;
}

uint32_t Player::AmountOf(uint32_t itemId) {
    if (itemId == Parameter(ItemShow_MoneyItemId)) return Coins().Money;
    // Charged points count as well, since PayPoints falls back on them.
    if (itemId == Parameter(ItemShow_FreePointItemId)) return Coins().FreePoint + ChargePoints();
    if (itemId == Parameter(ItemShow_ChargePointItemId)) return ChargePoints();
    uint32_t amount = 0;
    for (const Ref<ItemData>& stack : Items()) {
        if (stack->ItemId == itemId) amount += UsableAmount(*stack);
    }
    return amount;
}

uint32_t Player::ChargePoints() {
    uint32_t used = 0;
    // Asks for the sum only: nothing is to be spent, and no updates are wanted.
    return AccountChargeExtensions::CalcChargePoint(Get<M2C_LoadAccountCharge>()->Datas, Now, 0, nullptr, used);
}

void Player::PayMoney(uint64_t amount, Refusal tooLittle) {
    Require(amount <= Coins().Money, tooLittle);
    Coins().Money -= amount;
    Count(QuestTargetType::MoneyCost, amount);
}

void Player::PayPoints(uint64_t amount, Refusal tooLittle) {
    // Free points go first: a price of 120 with 100 free points takes 20 charged ones. The charged
    // part is paid before the free points are reduced, because that step can refuse.
    const uint64_t free = std::min<uint64_t>(amount, Coins().FreePoint);
    PayChargePoints(amount - free, tooLittle);
    Coins().FreePoint -= free;
    Coins().FreePointSpend += free;
}

void Player::PayChargePoints(uint64_t amount, Refusal tooLittle) {
    Require(amount <= ChargePoints(), tooLittle);
    AccountChargeExtensions::Updates updates;
    uint32_t used = 0;
    // The cast loses nothing, as the amount is no more than ChargePoints(), itself a uint32_t.
    AccountChargeExtensions::CalcChargePoint(Get<M2C_LoadAccountCharge>()->Datas, Now, static_cast<uint32_t>(amount), &updates, used);
}

void Player::PayItem(uint32_t itemId, uint64_t amount, Refusal tooLittle) {
    if (itemId == Parameter(ItemShow_MoneyItemId)) return PayMoney(amount, tooLittle);
    if (itemId == Parameter(ItemShow_FreePointItemId)) return PayPoints(amount, tooLittle);
    if (itemId == Parameter(ItemShow_ChargePointItemId)) return PayChargePoints(amount, tooLittle);
    Require(amount <= AmountOf(itemId), tooLittle);
    // Goes over a copy, because PayStack removes emptied stacks from Items().
    for (const Ref<ItemData>& stack : Array(Items())) {
        if (stack->ItemId != itemId) continue;
        // A price of 7 takes 5 from a stack of 5 and 2 from the next. An expired stack has a
        // usable amount of 0 and gives nothing.
        const uint64_t part = std::min<uint64_t>(amount, UsableAmount(*stack));
        PayStack(stack, part, tooLittle);
        amount -= part;
    }
}

// Holds its own reference, so the stack outlives its removal from the list.
void Player::PayStack(Ref<ItemData> stack, uint64_t amount, Refusal tooLittle) {
    Require(stack && amount <= UsableAmount(*stack), tooLittle);
    stack->Amount -= amount;
    Items().RemoveIf([](const Ref<ItemData>& each) { return each->Amount == 0; });
}

void Player::TakeEquip(const Guid& id, Refusal notOwned) {
    Require(Equips().RemoveIf([id](const Ref<EquipData>& piece) { return piece->UniqueId == id; }), notOwned);
}

int32_t Player::MaxAP() {
    return FatigueProcess::GetMaxAP(Tables, Account()->Level, VIPBonuses());
}

int32_t Player::MaxBP() {
    return FatigueProcess::GetMaxBP(Tables, Account()->Level);
}

int32_t Player::AP() {
    const FatigueData& pools = *Get<M2C_LoadFatigue>()->Data;
    return FatigueProcess::GetNowAP(Tables, Now, pools.APFullTime, pools.ExtraAP, MaxAP());
}

int32_t Player::BP() {
    const FatigueData& pools = *Get<M2C_LoadFatigue>()->Data;
    return FatigueProcess::GetNowBP(Tables, Now, pools.BPFullTime, pools.ExtraBP, MaxBP());
}

void Player::SetAP(int32_t points) {
    FatigueData& pools = *Get<M2C_LoadFatigue>()->Data;
    SetPool(pools.APFullTime, pools.ExtraAP, points, MaxAP(), FatigueProcess::NeedTimePerRecoverOneAP(Tables), Now);
}

void Player::SetBP(int32_t points) {
    FatigueData& pools = *Get<M2C_LoadFatigue>()->Data;
    SetPool(pools.BPFullTime, pools.ExtraBP, points, MaxBP(), FatigueProcess::NeedTimePerRecoverOneBP(Tables), Now);
}

void Player::PayAP(int64_t amount, Refusal tooLittle) {
    // The amount is signed, and a negative one would add points.
    Require(amount >= 0 && amount <= AP(), tooLittle);
    // Paying nothing leaves the stored time untouched.
    if (amount > 0) SetAP(AP() - static_cast<int32_t>(amount));
    Count(QuestTargetType::CostAp, amount);
}

void Player::PayBP(int64_t amount, Refusal tooLittle) {
    Require(amount >= 0 && amount <= BP(), tooLittle);
    if (amount > 0) SetBP(BP() - static_cast<int32_t>(amount));
    Count(QuestTargetType::CostBp, amount);
}

}  // namespace server
