/*
 * Builds server messages with arbitrary content, hands them to the client's handlers and then
 * questions the managers that hold the resulting records. MessageMaker walks the type information
 * of a message and gets each value from its virtual methods, so a subclass decides the content and
 * this code only the traversal. LogInAnew puts the managers into a known state, Deliver runs one
 * handler, and AskManagers makes the calls that read the records back. The sample tables have to
 * be loaded before that, because many of the questions loop over table rows and would ask nothing
 * on empty tables.
 */
#include "tests/state/StrangeMessages.h"

#include "core/GData.h"
#include "core/Tables.h"
#include "engine/platform/Platform.h"
#include "network/ProtocolHandler.h"
#include "rules/account/AccountRows.h"
#include "rules/battle/BattleEquip.h"
#include "rules/events/ActivityAdd.h"
#include "rules/events/ActivityRewardRows.h"
#include "rules/explores/ExploreRuns.h"
#include "rules/guilds/GuildProcess.h"
#include "rules/purchases/IAPRows.h"
#include "rules/purchases/VIPProcess.h"
#include "rules/pvp/PVPRows.h"
#include "rules/residents/ResidentProcess.h"
#include "rules/shops/ShopRows.h"
#include "server/Samples.h"
#include "settings/SettingLoader.h"
#include "state/LoginData.h"
#include "state/PurchaserExtensions.h"
#include "state/managers/AccountExtensionManager.h"
#include "state/managers/ActivityAddManager.h"
#include "state/managers/ActivityRewardManager.h"
#include "state/managers/BannerManager.h"
#include "state/managers/Character.h"
#include "state/managers/CoinManager.h"
#include "state/managers/DamageBattleManager.h"
#include "state/managers/DesignationManager.h"
#include "state/managers/EquipManager.h"
#include "state/managers/ExpeditionManager.h"
#include "state/managers/ExploreManager.h"
#include "state/managers/FatigueManager.h"
#include "state/managers/GiftBoxManager.h"
#include "state/managers/GuideManager.h"
#include "state/managers/GuildManager.h"
#include "state/managers/HeroManager.h"
#include "state/managers/IAPShopManager.h"
#include "state/managers/ItemManager.h"
#include "state/managers/LoginGiftManager.h"
#include "state/managers/MarqueeManager.h"
#include "state/managers/PVPManager.h"
#include "state/managers/RaidManager.h"
#include "state/managers/ResidentManager.h"
#include "state/managers/ShopManager.h"
#include "state/managers/StageManager.h"
#include "state/managers/TeamManager.h"
#include "state/managers/TempleManager.h"
#include "state/managers/TowerManager.h"
#include "state/managers/VIPManager.h"
#include "state/managers/WinningStreakManager.h"
#include "state/quests/QuestCal.h"

namespace game::tests {

// The list is built once, on the first call. Sorting by name makes an index into it independent of
// the order in which AllTypes lists the types.
const Array<const TypeInfo*>& ServerMessages() {
    static const auto messages = [] {
        Array<const TypeInfo*> found(AllTypes().begin(), AllTypes().end());
        found.RemoveIf([](const TypeInfo* type) { return !Text(type->Name).Contains(".M2C_") || !type->IsA(TypeOf<ProtocolBase>()); });
        std::ranges::sort(found, {}, &TypeInfo::Name);
        return found;
    }();
    return messages;
}

Ref<ProtocolBase> MessageMaker::Make(const TypeInfo& message) {
    AnyRef record = AnyRef::Make(message);
    // Starting at -1 gives the message's own fields depth 0, because the Record case adds one for
    // the fields of each record.
    Fill(message, record.Address(), -1);
    return Ref<ProtocolBase>::From(record);
}

// Writes a value of the given type into the storage at value, and calls itself for elements,
// records, bases and fields. The storage must already hold a constructed object, since put assigns
// to it and Renew replaces its content.
void MessageMaker::Fill(const TypeInfo& type, void* value, int depth) {
    // T is deduced from the argument and has to be exactly the type stored there, because the
    // pointer is cast to it unchecked. Hence the cast to float for a Single: a double would write
    // eight bytes into four.
    auto put = [&]<class T>(T content) { *static_cast<T*>(value) = std::move(content); };
    switch (type.Kind) {
        // Comparing with 0 rather than 1 also makes odd negative numbers true, as -3 % 2 is -1.
        case TypeKind::Boolean: return put(Number() % 2 != 0);
        case TypeKind::Single: return put(static_cast<float>(Fraction()));
        case TypeKind::Double: return put(Fraction());
        case TypeKind::Text: return put(Words());
        case TypeKind::DateTime: return put(Time());
        case TypeKind::Guid: return put(Id());
        // The stored width differs between enumerations, so WriteMember writes by the type instead
        // of put.
        case TypeKind::Enum: return WriteMember(type, value, Member(type, depth));
        case TypeKind::Array:
        case TypeKind::Optional: {
            // An optional is handled as a list, so ListLength is asked for it too. The loop runs
            // to the count that Renew returns and not to the length asked for, which may be -1.
            Items items = type.Ops->Renew(value, ListLength(depth));
            for (uint32_t i = 0; i < items.Count; ++i)
                Fill(type.Element(), static_cast<char*>(items.First) + i * type.Element().Size, depth);
            return;
        }
        case TypeKind::Ref: {
            // A record type can refer to itself, so the recursion ends only if HasRecord says no
            // at some depth. The depth is passed on unchanged, since the Record case will add one
            // for the new record's fields.
            AnyRef record = HasRecord(depth) ? AnyRef::Make(type.Element()) : nullptr;
            if (record) Fill(type.Element(), record.Address(), depth);
            return put(record);
        }
        case TypeKind::Record:
            // The base shares the record's address, and its fields belong to the same record, so
            // it gets the same depth.
            if (type.Base) Fill(type.Base(), value, depth);
            for (const FieldInfo& field : type.Fields) {
                // Set before the value is asked for, so that an override can call Field() to
                // choose a value by name. Plain elements of a list still see the name of the list.
                _field = field.Name;
                Fill(field.Type(), static_cast<char*>(value) + field.Offset, depth + 1);
            }
            return;
        // The remaining kinds are numbers. WithNumber supplies the C++ type N, and the cast cuts
        // the 64-bit number down to it: 300 becomes 44 if N is uint8_t.
        default: WithNumber(type.Kind, [&]<class N>(N) { put(static_cast<N>(Number())); });
    }
}

void LoadSampleTables() {
    SettingLoader::LoadGameSetting(Service<GameSettingContext>(), engine::Platform::ProgramData() + "/Resources/setting/tw", {});
}

void LogInAnew() {
    // Made on the first call and delivered again on each later one, so that a repeated login costs
    // only the work of the handlers.
    static const std::vector<Ref<ProtocolBase>> login = server::MakeSample(server::Sample::Mid).Messages();
    // Old state has to go before the first message is delivered, or the login would be added to
    // it. The purchases waiting for confirmation are cleared separately, and the clock is set back
    // to the moment for which the sample was made.
    ForgetPlayer();
    PurchaserExtensions::WaitConfirmPurchases.Clear();
    GData::SetServerTime(server::kSampleTime);
    Service<Character>().SetPlatform(ClientLoginPlatform::Test_Normal);
    for (const Ref<ProtocolBase>& message : login) Deliver(message);
}

// A type without a handler is no error here: the message is dropped and the null pointer becomes
// false.
bool Deliver(const Ref<ProtocolBase>& message) {
    IProtocolHandler* handler = IProtocolHandler::Find(message.Type());
    if (handler) handler->HandleBase(message);
    return handler;
}

namespace {

// The answers are thrown away, here and in the functions below. What counts is that each call gets
// through the records, whatever the last message put into them.
void AskOfAccount(DateTime now) {
    const auto& character = Service<Character>();
    character.MainHeroBookId(), character.ExpRate(), character.GetLevelUpRemainsExp(), character.CreateRoleDays();
    const auto& extension = Service<AccountExtensionManager>();
    extension.GetGuildStickersUse(), extension.Main_Touch_Daily_Amount(), extension.VeteranReturnsCreateDays();
    for (const auto& set : extension.GetMainWndAniSet()) extension.CopyMainWndAniSet(0, set);
    Service<CoinManager>().CheckCostTotalPoint(1);
    Service<FatigueManager>().APIsEnough(1, character.Level()), Service<FatigueManager>().GetExpAPBPTip();
    Service<GiftBoxManager>().GetDataNotGet(now), Service<GiftBoxManager>().GetSystemDataNotGet();
    Service<GuideManager>().GetNextMainFlag();
    Service<MarqueeManager>().GetShowData();
    for (auto title : Tables().Designations) Service<DesignationManager>().DesignationCanUse(title, now);
    // One memo serves all quests and the total after them; they share the same time, and no
    // message is handled in between.
    QuestCal::Memo memo;
    for (auto quest : Tables().Quest) Service<QuestCal>().GetQuestFinCount(quest, now, memo);
    Service<QuestCal>().GetTotalShowXml(now, memo);
}

void AskOfPossessions() {
    const auto& items = Service<ItemManager>();
    for (const auto& item : items.Datas()) items.GetItemAmount(item->ItemId);
    const auto& heroes = Service<HeroManager>();
    heroes.CalTotalBattlePower();
    for (const auto& hero : heroes.Datas()) heroes.HaveHeroDialogTip(hero), heroes.IsHeroMaxRank(hero->HeroId);
    const auto& equips = Service<EquipManager>();
    for (const auto& equip : equips.Datas()) {
        equips.HaveEnchant(equip->UniqueId), equips.GetEquipSetInfo(equip->UniqueId, Guid(), Guid());
        // A new object for each piece of equipment, so that no values carry over from the one
        // before.
        EquipAttributte().Initialize(Tables(), {equip}, 0);
    }
    // A fresh id belongs to no equipment, so a search through the teams cannot stop early at a
    // match.
    Guid equipId = Guid::NewGuid();
    // The managers are given as template arguments, which cannot be deduced from a call without
    // parameters; hence the explicit operator() below.
    auto askEach = [&]<class... M>() { (Service<M>().IsEquipInTeam(equipId), ...); };
    askEach.
    operator()<TeamManager, GuildManager, PVPManager, RaidManager, DamageBattleManager, TowerManager, TempleManager, ExpeditionManager>();
}

void AskOfShops(DateTime now) {
    const auto& products = Service<IAPShopManager>();
    const auto& vip = Service<VIPManager>();
    products.GetShowOpenTimeDatas(now);
    for (auto product : Tables().IAP) {
        products.BuyConditionCheck(product, now, ResetTime(), now), products.GetCanBuyAmount(product, 1), vip.GetBuyLimit(product, now);
    }
    vip.CheckCrossDayRefresh(), vip.GetVIPPeriodAdd(now);
    for (const auto& purchase : Service<ShopManager>().Datas()) ShopManager::GetCanBuyAmount(purchase, 1);
    for (auto tab : Tables().ShopTab) Service<ShopManager>().GetShopTabDailyRefreshXml(tab->Id, ResetTime());
}

void AskOfEvents(DateTime now) {
    const auto& bonuses = Service<ActivityAddManager>();
    bonuses.GetActivityAddQuestDailyAddText(bonuses.GetActivityAddStageAdd());
    for (auto event : Tables().ActivityRewardGroups) Service<ActivityRewardManager>().IsActivityAwardFin(event->Id);
    Service<LoginGiftManager>().CheckCrossDayRefresh();
    const auto& banners = Service<BannerManager>();
    banners.GetActivityListDatas(), banners.AnnouncementTip(), banners.GetActivityRaidBossIds(), banners.GetActivityArriveId();
    WinningStreakManager::GetRuningDays(now, Service<WinningStreakManager>().GetRuningData(now), 0);
}

void AskOfModes(DateTime now) {
    for (auto area : Tables().StageArea) Service<StageManager>().GetStageAreaRemainsTimes(area, ResetTime(), {});
    const auto& guild = Service<GuildManager>();
    guild.CheckInCount(now, ResetTime()), guild.GetGuildDonateToday(now, ResetTime());
    for (const auto& member : guild.Members()) {
        guild.GetMemberDonateToday(member->AccountId, now, ResetTime()), guild.GetNowTodayWar(now, member, ResetTime());
        guild.CheckCanPickMembers(now, member, Guid()), guild.GetShowLoginTime(member->LoginTime);
    }
    Service<PVPManager>().GetPVPOpenDatas(PVPBattleType::_1v1), Service<PVPManager>().IsAnyPVPTimeUse(PVPBattleType::_1v1);
    Service<TowerManager>().CanCure(TowerData::NormalTowerId);
    // A record may name an id that has no row. Both calls dereference or use the row, so such a
    // trip is skipped; the residents' rooms below are treated alike.
    for (const auto& trip : Service<ExploreManager>().Datas()) {
        if (auto explore = Tables().Explore.Find(trip->ExploreId))
            ExploreRuns::At(now, *explore, *trip), ExploreProcess::IsRunEndExplore(now, explore, trip);
    }
    for (const auto& stay : Service<ResidentManager>().Datas()) {
        const auto room = Tables().Resident.Find(stay->ResidentId);
        if (room) ResidentProcess::GetAwardTime(*room, stay->StartTime, 1), ResidentProcess::GetChangeTime(*room, stay->HeroInTime);
    }
    const auto& expeditions = Service<ExpeditionManager>();
    Array<Row<ExpeditionStageSetting>> way;
    expeditions.UseTimes(), expeditions.IsExpeditionLogFinal(expeditions.GetRuningData(), way);
}

}  // namespace

// The time is read once, so that all groups are asked about the same moment. Call it after a
// delivery, when the managers hold what the message left.
void AskManagers() {
    DateTime now = GData::ServerTime();
    AskOfAccount(now);
    AskOfPossessions();
    AskOfShops(now);
    AskOfEvents(now);
    AskOfModes(now);
}

}  // namespace game::tests
