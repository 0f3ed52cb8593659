#pragma once

#include "protocol/Account.h"
#include "protocol/Coins.h"
#include "protocol/Equips.h"
#include "protocol/Heroes.h"
#include "protocol/Items.h"
#include "protocol/Quests.h"
#include "protocol/Stages.h"
#include "protocol/Stamina.h"
#include "protocol/records/DrawCards.h"
#include "protocol/records/Gifts.h"
#include "protocol/records/Rewards.h"
#include "rules/quests/QuestRows.h"
#include "server/Records.h"
#include "server/Refusal.h"
#include "settings/ParameterSetting.h"
#include "settings/Settings.h"
#include "settings/Texts.h"

namespace game {
class ActivityAddStageAdd;
struct IAPSetting;
struct TreasureSetting;
struct VIPPeriodAdd;
}  // namespace game

namespace server {

using namespace game;

inline bool HasKeys(const auto&) {
    return true;
}
bool HasKeys(const auto& record, auto key, const auto& value, const auto&... more) {
    return record.*key == value && HasKeys(record, more...);
}

/// The record of a list that has this key; null when there is none: `Find(stages, &StageData::StageId, id)`. Further pairs of a key and
/// its value may follow.
template <class T, class C, class K>
Ref<T> Find(const Array<Ref<T>>& records, K C::* key, const std::type_identity_t<K>& value, const auto&... more) {
    auto found = std::ranges::find_if(records, [&](const Ref<T>& record) { return HasKeys(*record, key, value, more...); });
    return found == records.end() ? nullptr : *found;
}

/// What a rule works with: the player's records, the tables, the time, and the functions that charge and grant. These also count the quests
/// that they concern. To grant an id that the tables lack is an error, not a refusal.
class Player : public Records {
public:
    Player(const Records& records, const GameSettingContext& tables, DateTime now) : Records(records), Tables(tables), Now(now) {}

    const GameSettingContext& Tables;
    DateTime Now;  // the same throughout a request
    bool HasPublisher = false;

    // Player.cpp: tables and records.

    template <class T = uint32_t>
    T Parameter(ParameterDefine define) const {
        return GetParameter<T>(Tables, define);
    }
    /// The time of day at which a game day begins.
    TimeSpan ResetTime() const;
    bool HasReset(DateTime since, Period period = Period::Daily) const { return game::HasReset(period, since, Now, ResetTime()); }
    /// A count that was stored at `storedAt`; 0 when a new day has begun since.
    template <class T>
    T Today(T stored, DateTime storedAt) const {
        return HasReset(storedAt) ? T {} : stored;
    }
    ActivityAddStageAdd EventBonuses();
    VIPPeriodAdd VIPBonuses();
    VIPPeriodAdd VIPBonuses(DateTime time);
    /// Null for an unknown id. All clients of the publisher have the same products.
    Row<IAPSetting> Product(uint32_t id) const;

    Guid Id() { return Account()->UniqueId; }
    /// An id for a new record. The same player gets the same ones in every run.
    Guid NewId();
    Ref<AccountData> Account() { return Get<M2C_ClientLogin>()->Data; }
    AccountExtensionData& Extension() { return *Get<M2C_LoadAccountExtension>()->Data; }
    CoinData& Coins() { return *Get<M2C_LoadCoin>()->Data; }
    Array<Ref<ItemData>>& Items() { return Get<M2C_LoadItem>()->Datas; }
    Array<Ref<HeroData>>& Heroes() { return Get<M2C_LoadHero>()->Heros; }
    Array<Ref<EquipData>>& Equips() { return Get<M2C_LoadEquip>()->Datas; }

    // Null when the player has none.
    Ref<ItemData> Stack(const Guid& id) { return Find(Items(), &ItemData::UniqueId, id); }
    /// Null also for a hero whom the tables have lost.
    Ref<HeroData> Hero(const Guid& id);
    Ref<HeroData> Hero(uint32_t heroId) { return Find(Heroes(), &HeroData::HeroId, heroId); }
    Ref<EquipData> Equip(const Guid& id) { return Find(Equips(), &EquipData::UniqueId, id); }
    Ref<StageData> Stage(uint32_t stageId) { return Find(Get<M2C_LoadStage>()->Datas, &StageData::StageId, stageId); }
    bool HasPassed(uint32_t stageId);
    bool HasLevel(int64_t level) { return Account()->Level >= level; }

    /// The record with these keys. If the list lacks it, one is added, with the account's id.
    template <class T, class K>
    Ref<T> FindOrAdd(Array<Ref<T>>& records, K T::* key, const std::type_identity_t<K>& value, const auto&... more) {
        if (Ref<T> found = Find(records, key, value, more...)) return found;
        Ref<T> added = New<T>();
        SetKeys(*added, key, value, more...);
        if constexpr (requires { added->AccountId; }) added->AccountId = Id();
        records.Add(added);
        return added;
    }

    // Player.cpp: quests.

    /// Adds to the progress of the open quests of this type that have no target, or one of these.
    void Count(QuestTargetType type, int64_t amount = 1, const Array<uint32_t>& targets = {});
    /// Raises the progress of such quests to `value`: a level or the like.
    void Reach(QuestTargetType type, int64_t value, const Array<uint32_t>& targets = {});
    /// The quest's record. It starts anew when its day, week or month is over.
    Ref<QuestData> Quest(const QuestSetting& quest);

    // Charges.cpp. `Pay...` refuses with the given code when the player has too little.

    /// How much the player can use now.
    uint32_t AmountOf(uint32_t itemId);
    uint32_t UsableAmount(const ItemData& stack) const;
    uint32_t ChargePoints();
    int32_t AP();
    int32_t BP();
    int32_t MaxAP();
    int32_t MaxBP();

    void PayMoney(uint64_t amount, Refusal tooLittle);
    /// The free points go first.
    void PayPoints(uint64_t amount, Refusal tooLittle);
    void PayChargePoints(uint64_t amount, Refusal tooLittle);
    void PayAP(int64_t amount, Refusal tooLittle);
    void PayBP(int64_t amount, Refusal tooLittle);
    /// The oldest stacks go first. An item that stands for money or points is paid with those.
    void PayItem(uint32_t itemId, uint64_t amount, Refusal tooLittle);
    void PayStack(Ref<ItemData> stack, uint64_t amount, Refusal tooLittle);
    void TakeEquip(const Guid& id, Refusal notOwned);
    /// `points` may be more than a full pool.
    void SetAP(int32_t points);
    void SetBP(int32_t points);

    // Grants.cpp. What the reward window can show is added to `Shown`.

    void GrantMoney(uint32_t amount);
    void GrantPoints(uint32_t amount);
    void GrantChargePoints(uint32_t amount);
    /// Up to the limits of the tables.
    void GrantAP(int32_t amount);
    void GrantBP(int32_t amount);
    /// Each new level adds a full pool of AP.
    void GrantExp(int64_t amount);
    /// Raises the hero's level, rank or affinity, up to the cap.
    void GrantHeroExp(HeroData& hero, HeroStrengthenKind kind, int64_t amount);
    /// A treasure is opened at once, unless the player selects from it. An id or amount of 0 grants nothing.
    void GrantItem(uint32_t itemId, uint32_t amount, BoxKind box = {}, LabelKind label = {});
    /// A list of `BaseItem`s, `AwardItem`s or the like.
    template <std::ranges::range R>
    void GrantItems(const R& items) {
        for (const auto& item : items) {
            if constexpr (requires { item->Box; }) {
                GrantItem(item->ItemId, item->Amount, item->Box, item->Label);
            } else {
                GrantItem(item.ItemId, item.Amount);
            }
        }
    }
    /// A hero whom the player has already turns into items, which the result names.
    Ref<DrawCardResultData> GrantHero(uint32_t heroId);
    /// It is sold at once when the player has chosen so, and goes into the gift box when there is no room.
    Ref<DrawCardResultData> GrantEquip(uint32_t equipId);
    /// One result for each hero and each piece, but a single one for an item of any amount.
    Array<Ref<DrawCardResultData>> Grant(ArticleType type, uint32_t id, uint32_t amount);
    /// One entry of a treasure group, by weight; null when it has none.
    Row<TreasureSetting> DrawFrom(uint32_t treasureGroup) const;
    Array<Ref<DrawCardResultData>> GrantOneOf(uint32_t treasureGroup);
    void GrantAllOf(uint32_t treasureGroup);
    /// Grants the title of an achievement, by completing its quest.
    void GrantAchievement(uint32_t questId);
    void GrantGuildTitle(uint32_t designationId);
    void GrantSticker(uint32_t stickerId);
    /// Puts it into the gift box.
    void SendGift(GiftBoxType type, uint32_t id, uint32_t amount, const Text& comment);
    /// Sends the title of an achievement and a guild sticker, 0 for none, unless the player has them or they wait in the gift box.
    void SendHonours(uint32_t achievementId, uint32_t stickerId, const Text& comment);
    /// The bare record, without limits, conversions or anything to show.
    Ref<HeroData> AddHero(uint32_t heroId);
    /// Adds the skills of the hero's row that the record lacks.
    void TeachSkills(HeroData& hero);
    Ref<EquipData> AddEquip(uint32_t equipId);

    // For the client, beside the records.

    Array<Ref<ShowGetResult>> Shown;
    /// Runs `grant`, and returns what it would have added to `Shown`.
    Array<Ref<ShowGetResult>> ShownBy(const std::function<void()>& grant);
    Array<Ref<DrawCardResultData>> HeroesShown;
    /// Messages that are sent after the reply.
    Array<Ref<ProtocolBase>> Notices;
    /// True when all messages of a login follow the reply.
    bool SendsAll = false;

private:
    int _treasureDepth = 0;

    static void SetKeys(auto& record, auto key, const auto& value, const auto&... more) {
        record.*key = value;
        if constexpr (sizeof...(more) > 0) SetKeys(record, more...);
    }
    void MoveQuests(QuestTargetType type, const Array<uint32_t>& targets, const std::function<int64_t(int32_t count)>& move);
    void Show(const ShowGetResult& reward);
    void GrantItem(const ShowGetResult& reward);
    void OpenTreasure(const ItemSetting& treasure);
};

}  // namespace server
