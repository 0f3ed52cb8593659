#include "server/Samples.h"

#include "engine/platform/Platform.h"
#include "libs/utilities/Logger.h"
#include "libs/utilities/Probability.h"
#include "protocol/Explores.h"
#include "protocol/Guides.h"
#include "protocol/LoginGifts.h"
#include "rules/equips/EquipRows.h"
#include "rules/items/ItemRows.h"
#include "server/Strength.h"
#include "server/Wording.h"
#include "server/rules/Banners.h"
#include "server/rules/Login.h"
#include "server/rules/Stages.h"
#include "settings/Experience.h"
#include "settings/SettingLoader.h"

#include <mutex>

namespace server {

namespace {

/// How far a sample player has come.
struct Progress {
    const char* Name;
    int32_t Days, Level;
    std::array<uint32_t, 3> Stages;  // the main stages passed, of each degree
    Strength Own;
    uint32_t Money, Points, ChargePoints, OfEachItem;
};
constexpr Progress kProgress[] {
    // In the order of `Sample`.
    {"Robin", 1, 1, {0, 0, 0}, {5, 3, 1, 1}, 10'000, 300, 0, 0},
    {"Juniper", 6, 16, {12, 0, 0}, {12, 30, 25, 3}, 150'000, 3'000, 500, 10},
    {"Rowan", 120, 60, {24, 24, 20}, {24, 120, 70, 8}, 5'000'000, 30'000, 5'000, 200},
    {"Hawthorn", 900, 90, {24, 24, 24}, {500, 2'000, 90, 10}, 50'000'000, 300'000, 50'000, 900},
    {"Robin", 1, 1, {0, 0, 0}, {3, 3, 1, 1}, 10'000, 300, 0, 0},
    {"Rosehip", 70, 30, {24, 8, 0}, {16, 50, 35, 4}, 400'000, 6'000, 500, 10},
};
constexpr int kDaysAway = 35;  // since the last visit of `Back`

constexpr std::pair<std::string_view, Sample> kNames[] {{"fresh", Sample::Fresh}, {"new", Sample::New},     {"mid", Sample::Mid},
                                                        {"late", Sample::Late},   {"large", Sample::Large}, {"back", Sample::Back}};

/// The sample that the features' functions get.
Sample KindOf(Sample sample) {
    if (sample == Sample::Fresh) return Sample::New;
    if (sample == Sample::Back) return Sample::Mid;
    return sample;
}

template <class Flags>
Flags AllFlags() {
    int64_t all = 0;
    for (const MemberInfo& flag : TypeOf<Flags>().Members) all |= flag.Value;
    return Flags(all);
}

void CreateAccount(Player& player, const Progress& progress) {
    AccountData& account = *player.Account();
    account.Name = progress.Name;
    account.InviteId = Format("{0}", Probability::GetRandomInt(1'000'000'000, 1'999'999'999));
    account.BirthdayMonth = 4;
    account.BirthdayDay = 12;
    account.CreateRoleTime = player.Now.AddDays(1 - progress.Days);
    account.MainHeroBookId = player.Parameter(ParameterDefine::GuideHero);
    GuideData& guide = *player.Get<M2C_LoadGuide>()->GuideData;
    guide.MainGuideFlag = AllFlags<MainGuideFlagType>();
    // Few windows explain themselves on the first visit, or the first hour would be made of help. The rest stands under "?".
    using enum DispersionGuideFlagType;
    guide.DispersionGuideFlag = AllFlags<DispersionGuideFlagType>() & ~(TeamWnd | StageInfoWnd | HeroStrengthenWnd_Status | EquipSelectWnd);
    player.Get<M2C_LoadExplore>()->MaxExploreHeroAmount = 3;
}

void PassStages(Player& player, const Progress& progress) {
    auto left = progress.Stages;
    for (Row<StageSetting> stage : player.Tables.Stage) {
        Row<StageAreaSetting> area = player.Tables.StageArea.Find(stage->AreaStage);
        uint32_t& count = left[static_cast<size_t>(stage->Degree)];
        if (!area || area->AreaType != StageAreaType::Main || count == 0) continue;
        --count;
        RecordWin(player, *stage, count < 2 ? 2 : 3);  // on the last two there is still a star to win
    }
}

/// The heroes whom a player had first. A newcomer has those of the opening.
Array<uint32_t> FirstHeroes(const Player& player, Sample sample) {
    using enum ParameterDefine;
    if (sample != Sample::New) return {player.Parameter(GuideHero), player.Parameter(InitHeroID_1)};
    return {player.Parameter(GuideHero), player.Parameter(Guide_Battle_1_heroId_1), player.Parameter(Guide_Battle_1_heroId_5)};
}

void AddItems(Player& player, const Progress& progress) {
    player.GrantMoney(progress.Money);
    player.GrantPoints(progress.Points);
    player.GrantChargePoints(progress.ChargePoints);
    for (Row<ItemSetting> item : player.Tables.Item) {
        // The items up to this one only lend their pictures to money, points and the like.
        const bool isPicture = item->Id <= player.Parameter(ParameterDefine::ItemShow_NewReturnCall_CallPointItemId) &&
                               item->Id != player.Parameter(ParameterDefine::ItemShow_ItemSynthesisSafeItemId);
        const bool isBasic = item->ItemFeature == ItemFeature::AP || item->ItemFeature == ItemFeature::HeroExp;
        if (!isPicture && !item->CanOpenTreasure()) player.GrantItem(item->Id, progress.OfEachItem + (isBasic ? 3 : 0));
    }
    player.SendGift(GiftBoxType::Item, player.Parameter(ParameterDefine::ItemShow_FreePointItemId), 100, CaptionToken("Gifts.Welcome"));
    player.SendGift(GiftBoxType::Equip, player.Tables.Equip.All().First()->Id, 1, CaptionToken("Gifts.FromAttic"));
}

void AddNews(Player& player) {
    const DateTime start = player.Now.AddDays(-1), end = player.Now.AddDays(28);
    using Kind = BannerAnnouncementData::AnnouncementShowType;
    // The board shows the last one first.
    const std::tuple<Kind, const char*, const char*> announcements[] {
        {Kind::注意, "A new day begins at five", "Daily quests, gifts and tries of Weekly Stages start afresh every day at 5:00 (UTC+8)."},
        {Kind::活動, "The summer night festival",
         "The Gray Rain took the summer, so Hibana gives it back, whatever the calendar says.\n"
         "The lanterns by the lake are lit. The stalls and games open at Keeper level 10.//sp:LoadData/BannerActivityList/banner_festival//"
         "Festival tokens can be traded in the shop."},
        {Kind::重要, "Welcome to Lindenhall",
         "The lamps are lit and the kettle is on.\nGather your friends and follow the Gray Rain.\n"
         "Ten more invitations are on the house: you'll find them under Recruit."},
    };
    for (int32_t id = 0; const auto& [kind, title, content] : announcements) {
        ++id;
        player.Get<M2C_LoadBanner>()->AnnouncementDatas.Add(
            New<BannerAnnouncementData>({{}, id, title, content, kind, start, end, id, true}));
    }
    using Show = BannerActivityListData::ActivityListShowType;
    using GoTo = BannerActivityListData::GoToType;
    BannerActivityListData banners[] {
        {.UniqueId = 1, .BannerPic = "banner_draw", .ShowType = Show::招募, .GoTo = GoTo::招募, .GoToPar = "1001", .Order = 1},
        {.UniqueId = 2, .BannerPic = "banner_shop", .ShowType = Show::商店, .GoTo = GoTo::商店, .GoToPar = "11", .Order = 2},
        {.UniqueId = 3,
         .BannerPic = "banner_festival",
         .ShowType = Show::活動,
         .GoTo = GoTo::活動,
         .GoToPar = "1",
         .Order = 250,  // before its stalls
         .FastEntryPic = "logo_festival"},
        {.UniqueId = 5,
         .BannerPic = "banner_story",
         .GoTo = GoTo::關卡,
         .GoToPar = "0",  // wherever the player is
         .Order = 1000,
         .FastEntryPic = "logo_story"},
    };
    for (BannerActivityListData& banner : banners) {
        banner.MainWndShow = true;
        AddBanner(player, banner);
    }
    player.Get<M2C_LoadMarquee>()->Datas.Add(
        New<MarqueeData>({.Id = player.NewId(), .Content = "The summer night festival is on!", .StartTime = start, .EndTime = end}));
}

/// Adds what the days up to the last visit have brought.
void AddPast(Player& player, const Progress& progress, int daysAgo) {
    const DateTime today = player.Now;
    player.Now = today.AddDays(-daysAgo);
    while (player.Account()->Level < progress.Level)
        player.GrantExp(GetNextExp(player.Tables, &ExpSetting::PlayerExp, player.Account()->Level));
    player.SetAP(player.MaxAP());
    PassStages(player, progress);
    player.Account()->LoginDays = player.Account()->ContinuousLoginDays = progress.Days - daysAgo;
    player.Extension().CheckFirstLoginTime = player.Now;
    player.Get<M2C_LoadGuide>()->GuideData->DispersionGuideFlag = AllFlags<DispersionGuideFlagType>();
    player.Account()->DesignationId = player.Parameter(ParameterDefine::InitAchievement);
    player.GrantAchievement(player.Account()->DesignationId);
    player.Now = today;
}

/// If a feature refuses, say because a season is about to end, the player goes without it.
void AddFeatures(Player& player, Sample sample) {
    for (const auto add : OnSample::All()) {
        try {
            add(player, sample);
        } catch (const Refusal& why) {
            Logger::Instance().Notice("A sample player goes without something: {0}", Text(why.what()));
        }
    }
}

Records Make(Sample wanted, DateTime now) {
    const Sample sample = KindOf(wanted);
    const Progress& progress = kProgress[static_cast<size_t>(wanted)];
    MersenneTwister random(-1 - static_cast<int>(wanted));
    Probability::DrawFrom drawFrom(random);
    Guid account;
    random.NextBytes(account.Bytes);
    // The client keeps its preferences by this id. Whoever begins anew must not find those of the player before.
    if (wanted == Sample::Fresh) {
        const auto later = std::bit_cast<std::array<uint8_t, sizeof(int64_t)>>((now - kSampleTime).Ticks);
        std::ranges::transform(later, account.Bytes, account.Bytes.begin(), std::bit_xor());
    }

    Player player(Records(account), SampleTables(), now);
    CreateAccount(player, progress);
    AddHeroes(player, progress.Own, FirstHeroes(player, sample));
    AddEquips(player, progress.Own);
    FormTeam(player, static_cast<uint8_t>(std::min<uint32_t>(kTeamSize, progress.Own.Heroes)));
    AddItems(player, progress);
    AddNews(player);
    if (sample != Sample::New) AddPast(player, progress, wanted == Sample::Back ? kDaysAway : 1);
    AddFeatures(player, sample);
    // All but new players have already logged in today, so that nothing greets them.
    if (sample != Sample::New) Arrive(player);
    if (wanted == Sample::Fresh) {
        player.Get<M2C_LoadGuide>()->GuideData->MainGuideFlag = MainGuideFlagType::None;
        for (const Ref<LoginGiftData>& calendar : player.Get<M2C_LoadLoginGift>()->Datas) {
            calendar->LoginGiftCount = 0;
            calendar->LoginGiftTime = {};
        }
    }
    return player;
}

}  // namespace

std::optional<Sample> FindSample(std::string_view name) {
    for (const auto& [known, sample] : kNames) {
        if (known == name) return sample;
    }
    return std::nullopt;
}

Text SampleNames() {
    Text names;
    for (const auto& [name, sample] : kNames) names += Text(names.IsEmpty() ? "" : ", ") + name;
    return names;
}

const GameSettingContext& SampleTables() {
    static GameSettingContext tables;
    static const int32_t timeZone = [] {
        SettingLoader::LoadGameSetting(tables, engine::Platform::ProgramData() + "/Resources/setting/tw", {});
        return GameSettingContext::TimeZone.load();
    }();
    // The time zone is global, and other tables may have been loaded since.
    GameSettingContext::TimeZone = timeZone;
    return tables;
}

Records MakeSample(Sample sample, DateTime now) {
    if (now != kSampleTime) return Make(sample, now);
    static std::mutex lock;
    static std::map<Sample, Records> made;
    std::lock_guard guard(lock);
    if (!made.contains(sample)) made.emplace(sample, Make(sample, now));
    return made.at(sample);
}

}  // namespace server
