/*
 * Turns a banner's kind and its text parameter into the window that it leads to. Go reads the
 * parameter as an id, looks the kind up in a table, marks the banner as read and calls the table's
 * function with a short-lived Trip. Reward events branch once more through a second table, after a
 * check that they are open. That check and the way to the guild war can also be used without a
 * banner, and the guild war asks the server first, so its window opens later than the call.
 */
#include "ui/shared/ways/BannerRouter.h"

#include "core/Ask.h"
#include "core/Tables.h"
#include "core/alerts/AlertMessage.h"
#include "core/alerts/AlertWnd.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "engine/platform/Device.h"
#include "protocol/Guilds.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/events/ActivityRewardRows.h"
#include "rules/passes/MonthlyActivityRows.h"
#include "rules/stages/StageRows.h"
#include "state/managers/GuildManager.h"
#include "state/managers/StageManager.h"
#include "state/managers/WinningStreakManager.h"
#include "ui/arrive/ArriveBrushMaterialWnd.h"
#include "ui/arrive/ArriveWnd.h"
#include "ui/draw/DrawCardWnd.h"
#include "ui/events/bingo/CostBingoWnd.h"
#include "ui/events/bingo/QuestBingoWnd.h"
#include "ui/events/games/CollectCardAwardWnd.h"
#include "ui/events/games/CumulativeStoreAwardWnd.h"
#include "ui/events/games/DrawAwardWnd.h"
#include "ui/events/games/FlopCardAwardWnd.h"
#include "ui/events/games/GuessingAwardWnd.h"
#include "ui/events/games/IntegralAwardWnd.h"
#include "ui/events/games/PokeAwardWnd.h"
#include "ui/events/monopoly/MonopolyWnd.h"
#include "ui/events/streak/MoraEventWnd.h"
#include "ui/events/vote/VoteShowWnd.h"
#include "ui/guild/war/GuildBossMapWnd.h"
#include "ui/news/AnnouncementWnd.h"
#include "ui/passes/season/EventActivityWnd.h"
#include "ui/passes/season/MonthlyActivityWnd.h"
#include "ui/pvp/PVPWnd.h"
#include "ui/shop/ShopWnd.h"
#include "ui/stages/StageMapWnd.h"
#include "ui/stages/expedition/ExpeditionMapWnd.h"
#include "ui/stages/tower/TowerStageWnd.h"

namespace game {

namespace {

using Kind = BannerActivityListData::GoToType;
using RewardEvent = Row<ActivityRewardGroupSetting>;
using WayBack = const Ref<ReturnTarget>&;
constexpr uint32_t kNotOpenYet = 19444, kEventOver = 19445, kPassOver = 23046;

// Holds references to the arguments of Go, so it must not outlive that call. A function that needs
// the banner or the options later has to copy them.
struct Trip {
    const Ref<BannerActivityListData>& Banner;
    const BannerRouter::Options& Options;
    bool HasId;
    uint32_t Id;  // 0 without one
};

// Rows differ in what they hand over: some windows take the event's id, others the row itself, and
// an exchange opens the shop named by the event's Parameter.
constexpr std::pair<ActivityTargetType, void (*)(RewardEvent, WayBack)> kRewardEvents[] {
    {ActivityTargetType::Draw, [](RewardEvent event, WayBack back) { DrawAwardWnd::Create(event->Id, back); }},
    {ActivityTargetType::Poke, [](RewardEvent event, WayBack back) { PokeAwardWnd::Create(event->Id, back); }},
    {ActivityTargetType::Integral, [](RewardEvent event, WayBack back) { IntegralAwardWnd::Create(event->Id, back); }},
    {ActivityTargetType::Exchange, [](RewardEvent event, WayBack back) { ShopWnd::Create(event->Parameter, back); }},
    {ActivityTargetType::Monopoly, [](RewardEvent event, WayBack back) { MonopolyWnd::Create(event, back); }},
    {ActivityTargetType::QuestBingo, [](RewardEvent event, WayBack back) { QuestBingoWnd::Create(event, back); }},
    {ActivityTargetType::CostBingo, [](RewardEvent event, WayBack back) { CostBingoWnd::Create(event, back); }},
    {ActivityTargetType::FlopCard, [](RewardEvent event, WayBack back) { FlopCardAwardWnd::Create(event->Id, back); }},
    {ActivityTargetType::CollectCard, [](RewardEvent event, WayBack back) { CollectCardAwardWnd::Create(event->Id, back); }},
    {ActivityTargetType::Guessing, [](RewardEvent event, WayBack back) { GuessingAwardWnd::Create(event->Id, back); }},
};

void OpenRewardEvent(const Trip& trip) {
    // An unknown id gives a null row, which GoToRewardEvent ignores.
    BannerRouter::GoToRewardEvent(Tables().ActivityRewardGroups.Find(trip.Id), trip.Options.EventWayBack);
}

void OpenArrive(const Trip& trip) {
    if (Row<ArriveSetting> event = Tables().Arrive.Find(trip.Id)) return ArriveWnd::Create(event);
    Log::Error(Format("Open ArriveWnd HaveError : {0}#{1}", trip.Banner->UniqueId, trip.Banner->GoToPar));
}

void OpenStageMap(const Trip& trip) {
    // A banner without an id still opens the map, unless the caller's options demand one.
    if (!trip.HasId && trip.Options.StageNeedsId) return;
    const auto stages = Tables().Stage.All();
    // Finds the first stage of the area in table order, to stand for the whole area.
    auto first = std::ranges::find(stages, trip.Id, [](Row<StageSetting> stage) { return stage->AreaStage; });
    // The selection must be set before the map is created. If the area or its stages are unknown,
    // the earlier selection stays and the map opens all the same.
    if (Tables().StageArea.Find(trip.Id) && first != stages.end()) Service<StageManager>().StageMapOpen.SetSelect(*first);
    StageMapWnd::Create();
}

void OpenAnnouncement(const Trip& trip) {
    int64_t id = 0;
    // Read again as a 64-bit number, since Trip's id is 32 bits wide and a larger one would count
    // as absent. Text that is no number gives 0.
    AnnouncementWnd::Create(TryParse(trip.Banner->GoToPar, id) ? id : 0);
}

void OpenLink(const Trip& trip) {
    // A handler given by the caller takes the place of opening the address on the device.
    if (trip.Options.OpenLink) return trip.Options.OpenLink(trip.Banner);
    Device::OpenAddress(trip.Banner->GoToPar);
}

void OpenPass(const Trip& trip) {
    Row<MonthlyActivitySetting> pass = Tables().MonthlyActivities.Find(trip.Id);
    if (!pass) return;
    const DateTime now = GData::ServerTime();
    // Not being open can also mean not yet begun, so the start time is checked too. A pass that
    // starts tomorrow is not over and its window opens; one that ran out yesterday gives the
    // message.
    const bool isOver = !pass->IsOpen(now) && now >= pass->StartTime;
    if (isOver) return AlertMessage::Create(GetString(kPassOver));
    MonthlyActivityWnd::Create(pass);
}

void OpenMora(const Trip&) {
    // Between events there is no running data, and the banner then opens nothing.
    if (auto event = Service<WinningStreakManager>().GetRuningData(GData::ServerTime())) MoraEventWnd::Create(event->Id);
}

// The arguments are taken by value because the routine goes on after the wait, when the caller's
// own variables may be gone.
Routine OpenGuildWar(Ref<ReturnTarget> back, Action<> otherwise) {
    Ref<M2C_OpenWndLoadGuild> reply = co_await Ask(New<C2M_OpenWndLoadGuild>());
    // No reply and a reply with an error are treated alike: both lead to the fallback, as does a
    // player without a guild.
    const bool isLoaded = reply && !GuildManager::CheckShowError(reply);
    if (isLoaded && Service<GuildManager>().HaveGuild()) {
        GuildBossMapWnd::Create(back);
    } else {
        otherwise();
    }
}

void OpenMaterialStage(const Trip& trip) {
    if (auto stage = Tables().ArriveBrushMaterial.Find(trip.Id)) ArriveBrushMaterialWnd::Create(stage);
}

enum class Needs : uint8_t { Nothing, Id };
// Joins each kind to its function and says whether it can do without an id. Those marked Nothing
// get 0 if the parameter is no number, so their functions must cope with 0.
constexpr struct {
    Kind GoTo;
    Needs Needed;
    void (*Open)(const Trip&);
} kTargets[] {
    {Kind::招募, Needs::Nothing, [](const Trip& trip) { DrawCardWnd::Create(trip.Id); }},
    {Kind::商店, Needs::Nothing, [](const Trip& trip) { ShopWnd::Create(trip.Id); }},
    {Kind::活動, Needs::Nothing, OpenArrive},
    {Kind::關卡, Needs::Nothing, OpenStageMap},
    {Kind::公告, Needs::Nothing, OpenAnnouncement},
    {Kind::網址轉跳, Needs::Nothing, OpenLink},
    {Kind::活動獎勵, Needs::Id, OpenRewardEvent},
    {Kind::活動地下城, Needs::Id, [](const Trip& trip) { ExpeditionMapWnd::CreateForActivityCheck(trip.Id); }},
    {Kind::累計儲值, Needs::Id, [](const Trip& trip) { CumulativeStoreAwardWnd::Create(trip.Id); }},
    {Kind::通行證, Needs::Id, OpenPass},
    {Kind::活動塔, Needs::Id, [](const Trip& trip) { TowerStageWnd::Create(trip.Id); }},
    {Kind::活動活耀度, Needs::Id, [](const Trip& trip) { EventActivityWnd::Create(trip.Id); }},
    {Kind::PVP, Needs::Id, [](const Trip& trip) { PVPWnd::Create(nullptr, trip.Id, {}); }},
    {Kind::猜拳活動, Needs::Nothing, OpenMora},
    {Kind::公會戰, Needs::Nothing, [](const Trip&) { BannerRouter::GoToGuildWar(); }},
    {Kind::活動刷材料, Needs::Id, OpenMaterialStage},
    {Kind::投票系統, Needs::Nothing, [](const Trip& trip) { VoteShowWnd::Create(trip.Banner); }},
};

}  // namespace

std::optional<uint32_t> BannerRouter::IdOf(const BannerActivityListData& data) {
    uint32_t id = 0;
    // Keeps a written 0 apart from text that is no number: "0" gives an id of 0, "abc" gives none.
    return TryParse(data.GoToPar, id) ? std::optional(id) : std::nullopt;
}

void BannerRouter::GoToRewardEvent(Row<ActivityRewardGroupSetting> event, const Ref<ReturnTarget>& back) {
    if (!event) return;
    // This check goes by Clock::UtcNow, whereas the pass and the streak event go by the server's
    // time.
    const DateTime deviceTime = Clock::UtcNow();
    if (!event->Open || !event->IsTimeOpen(deviceTime)) {
        // A default EndTime stands for no end. Without that test, such an event would count as
        // over at any later moment.
        const bool hasEnded = event->EndTime != DateTime() && deviceTime > event->EndTime;
        // An event that is switched off is reported as not open yet, even if its end has passed.
        AlertWnd::Create(event->Open && hasEnded ? kEventOver : kNotOpenYet);
        return;
    }
    for (auto [type, open] : kRewardEvents) {
        // A type that is not in the table opens nothing.
        if (type == event->ActivityType) open(event, back);
    }
}

void BannerRouter::GoToGuildWar(Ref<ReturnTarget> back, Action<> otherwise) {
    GData::StartRoutine(OpenGuildWar(std::move(back), std::move(otherwise)));
}

void BannerRouter::Go(const Ref<BannerActivityListData>& data, const Options& options) {
    const std::optional<uint32_t> id = IdOf(*data);
    for (const auto& target : kTargets) {
        // A banner that lacks a needed id is skipped before it is marked as read. The loop does
        // not stop at a match, so a kind listed twice would open two windows.
        if (target.GoTo != data->GoTo || (!id && target.Needed == Needs::Id)) continue;
        PlayerPrefsManager::SaveReadActivityList(data->UniqueId);
        target.Open({data, options, id.has_value(), id.value_or(0)});
    }
}

}  // namespace game
