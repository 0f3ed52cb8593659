#include "server/Samples.h"

#include "engine/platform/Platform.h"
#include "libs/utilities/Probability.h"
#include "protocol/Banners.h"
#include "protocol/Explores.h"
#include "protocol/Guides.h"
#include "protocol/Teams.h"
#include "rules/battle/BattleRows.h"
#include "rules/equips/EquipProcess.h"
#include "rules/equips/EquipRows.h"
#include "rules/heroes/HeroProcess.h"
#include "rules/items/ItemRows.h"
#include "server/Wording.h"
#include "server/rules/Login.h"
#include "server/rules/Stages.h"
#include "settings/SettingLoader.h"

#include <mutex>

namespace server {

namespace {

/// How far a sample player has come.
struct Progress {
    const char* Name;
    int32_t Days, Level;
    std::array<uint32_t, 3> Stages;  // the main stages passed, of each degree
    uint32_t Heroes, Equips;
    int32_t HeroLevel, Rank;  // of the best heroes; equipment has half the level
    uint32_t Money, Points, ChargePoints, OfEachItem;
};
constexpr Progress kProgress[] {
    {"Robin", 1, 1, {0, 0, 0}, 5, 3, 1, 1, 10'000, 300, 0, 0},
    {"Juniper", 6, 16, {12, 2, 0}, 12, 30, 25, 3, 150'000, 3'000, 500, 10},
    {"Rowan", 120, 60, {24, 24, 20}, 24, 120, 70, 8, 5'000'000, 30'000, 5'000, 200},
    {"Hawthorn", 900, 90, {24, 24, 24}, 500, 2'000, 90, 10, 50'000'000, 300'000, 50'000, 900},
};
constexpr uint8_t kTeamSize = 5;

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
    account.Message = "Pleased to meet you!";
    account.BirthdayMonth = 4;
    account.BirthdayDay = 12;
    account.CreateRoleTime = player.Now.AddDays(1 - progress.Days);
    account.MainHeroBookId = player.Parameter(ParameterDefine::GuideHero);
    player.Get<M2C_LoadGuide>()->GuideData->MainGuideFlag = AllFlags<MainGuideFlagType>();
    player.Get<M2C_LoadExplore>()->MaxExploreHeroAmount = 3;
}

void AddHeroes(Player& player, const Progress& progress) {
    Array<uint32_t> ids {player.Parameter(ParameterDefine::GuideHero), player.Parameter(ParameterDefine::InitHeroID_1)};
    for (Row<HeroSetting> row : player.Tables.Hero) {
        if (!ids.Contains(row->Id)) ids.Add(row->Id);
    }
    for (uint32_t i = 0; i < progress.Heroes; ++i) {
        HeroData& hero = *player.AddHero(ids[i % ids.Count()]);
        // Those of the first team are the best; the others have room to grow.
        auto share = [&](int32_t best) { return i < kTeamSize ? best : Probability::GetRandomInt(1, best); };
        hero.Level = share(progress.HeroLevel);
        hero.RankLevel = share(progress.Rank);
        hero.FavorabilityLevel = share(2 * progress.Rank - 1);
        for (Row<HeroBreakthroughMaterialSetting> step : player.Tables.HeroBreakthroughMaterial.Find(hero.HeroId)) {
            hero.BreakthroughLevel += step->LimitLevel < hero.Level;
        }
        for (const Ref<HeroSkill>& skill : hero.Skills) {
            skill->Level = std::clamp(player.Tables.Skill.Find(skill->SkillId)->MaxLevel, 1, hero.RankLevel);
        }
    }
}

void AddEquips(Player& player, const Progress& progress) {
    const Rows<EquipSetting> rows = player.Tables.Equip.All();
    for (uint32_t i = 0; i < progress.Equips; ++i) {
        const EquipSetting& row = *rows[i % rows.Count()];
        EquipData& piece = *player.AddEquip(row.Id);
        piece.Level = Probability::GetRandomInt(1, std::clamp(progress.HeroLevel / 2, 1, row.GetMaxLevel(row.RankLimit)));
        while (row.GetMaxLevel(piece.Rank) < piece.Level) ++piece.Rank;
    }
}

/// The first heroes, each with the rarest pieces that are left for it.
void FormTeam(Player& player) {
    auto team = New<TeamData>({.UniqueId = player.NewId(), .AccountId = player.Id(), .Team = 1, .TeamName = "Lanterns"});
    Array<Ref<EquipData>> spare = player.Equips();
    std::ranges::stable_sort(spare, std::greater(),
                             [&](const Ref<EquipData>& piece) { return player.Tables.Equip.Find(piece->EquipId)->Rare; });
    auto take = [&](EquipKind kind) {
        for (uint32_t i = 0; i < spare.Count(); ++i) {
            const Ref<EquipData> piece = spare[i];
            if (player.Tables.Equip.Find(piece->EquipId)->Kind != kind) continue;
            spare.RemoveAt(i);
            return piece->UniqueId;
        }
        return Guid();
    };
    for (uint8_t position = 1; position <= kTeamSize; ++position) {
        const HeroData& hero = *player.Heroes()[position - 1];
        const ArmsType arms = player.Tables.Hero.Find(hero.HeroId)->Arms;
        team->Members.Add(New<TeamMemberData>({.UniqueId = player.NewId(),
                                               .TeamId = team->UniqueId,
                                               .Position = position,
                                               .HeroId = hero.UniqueId,
                                               .EquipId1 = take(HeroArmsToEquipKind(arms)),
                                               .EquipId2 = take(EquipKind::Accessory),
                                               .EquipId3 = take(EquipKind::Amulet)}));
    }
    player.Get<M2C_LoadTeam>()->Teams.Add(team);
}

void PassStages(Player& player, const Progress& progress) {
    auto left = progress.Stages;
    for (Row<StageSetting> stage : player.Tables.Stage) {
        Row<StageAreaSetting> area = player.Tables.StageArea.Find(stage->AreaStage);
        uint32_t& count = left[static_cast<size_t>(stage->Degree)];
        if (!area || area->AreaType != StageAreaType::Main || count == 0) continue;
        // The latest ones have stars to win still.
        RecordWin(player, *stage, --count < 2 ? 2 : 3);
    }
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
    const DateTime start = player.Now.AddDays(-1), end = player.Now.AddDays(3650);
    using Kind = BannerAnnouncementData::AnnouncementShowType;
    const std::tuple<Kind, const char*, const char*> announcements[] {
        {Kind::重要, "Welcome to Lindenhall", "The lamps are lit and the kettle is on.\nGather your friends and follow the Gray Rain."},
        {Kind::活動, "The summer night festival",
         "Stalls, games and lanterns wait by the lake.//sp:LoadData/BannerActivityList/banner_festival//"
         "Festival tokens can be traded in the shop."},
        {Kind::注意, "A new day begins at five", "Daily quests, gifts and training runs start afresh at 5:00 every morning."},
    };
    Ref<M2C_LoadBanner> news = player.Get<M2C_LoadBanner>();
    for (int32_t id = 0; const auto& [kind, title, content] : announcements) {
        ++id;
        news->AnnouncementDatas.Add(New<BannerAnnouncementData>({{}, id, title, content, kind, start, end, id, true}));
    }
    using Entry = BannerActivityListData;
    const std::tuple<const char*, Entry::ActivityListShowType, Entry::GoToType, const char*> banners[] {
        {"banner_draw", Entry::ActivityListShowType::招募, Entry::GoToType::招募, "1001"},
        {"banner_shop", Entry::ActivityListShowType::商店, Entry::GoToType::商店, ""},
        {"banner_festival", Entry::ActivityListShowType::活動, Entry::GoToType::活動, "1"},
    };
    for (int32_t id = 0; const auto& [picture, kind, goTo, target] : banners) {
        ++id;
        news->ActivityListDatas.Add(New<Entry>({.UniqueId = id,
                                                .BannerPic = picture,
                                                .MainWndShow = true,
                                                .ShowType = kind,
                                                .GoTo = goTo,
                                                .GoToPar = target,
                                                .StartTime = start,
                                                .EndTime = end,
                                                .Order = id}));
    }
    news->ActivityListDatas.Last()->FastEntryPic = "logo_festival";
    news->ActivityListDatas.Add(New<Entry>({.UniqueId = 4,
                                            .BannerPic = "banner_pass",
                                            .MainWndShow = true,
                                            .ShowType = Entry::ActivityListShowType::活動,
                                            .GoTo = Entry::GoToType::活動活耀度,
                                            .GoToPar = "1",
                                            .StartTime = start,
                                            .EndTime = player.Now.AddDays(28)}));
    player.Get<M2C_LoadMarquee>()->Datas.Add(
        New<MarqueeData>({.Id = player.NewId(), .Content = "The summer night festival is on!", .StartTime = start, .EndTime = end}));
}

/// What the days before today have brought.
void AddPast(Player& player, const Progress& progress) {
    const DateTime today = std::exchange(player.Now, player.Now.AddDays(-1));
    while (player.Account()->Level < progress.Level)
        player.GrantExp(GetNextExp(player.Tables, &ExpSetting::PlayerExp, player.Account()->Level));
    player.SetAP(player.MaxAP());
    PassStages(player, progress);
    player.Account()->LoginDays = player.Account()->ContinuousLoginDays = progress.Days - 1;
    player.Extension().CheckFirstLoginTime = player.Now;
    player.Get<M2C_LoadGuide>()->GuideData->DispersionGuideFlag = AllFlags<DispersionGuideFlagType>();
    player.GrantAchievement(player.Account()->DesignationId = player.Parameter(ParameterDefine::InitAchievement));
    player.Now = today;
}

Records Make(Sample wanted, DateTime now) {
    const Sample sample = wanted == Sample::Fresh ? Sample::New : wanted;
    const Progress& progress = kProgress[static_cast<size_t>(sample)];
    MersenneTwister random(-1 - static_cast<int>(wanted));
    Probability::DrawFrom drawFrom(random);
    Guid account;
    random.NextBytes(account.Bytes);

    Player player(Records(account), SampleTables(), now);
    CreateAccount(player, progress);
    AddHeroes(player, progress);
    AddEquips(player, progress);
    FormTeam(player);
    AddItems(player, progress);
    AddNews(player);
    if (sample != Sample::New) AddPast(player, progress);
    OnSample::Run(player, sample);
    // The others have been here today, so that nothing greets them.
    if (sample != Sample::New) Arrive(player);
    if (wanted == Sample::Fresh) {
        GuideData& guide = *player.Get<M2C_LoadGuide>()->GuideData;
        guide.MainGuideFlag = MainGuideFlagType::None;
        guide.DispersionGuideFlag = DispersionGuideFlagType::StageAreaWnd;  // the tutorial shows that help itself
    }
    return player;
}

}  // namespace

std::optional<Sample> FindSample(std::string_view name) {
    constexpr std::array<std::string_view, 5> names {"new", "mid", "late", "large", "fresh"};
    auto found = std::ranges::find(names, name);
    return found == names.end() ? std::nullopt : std::optional(Sample(found - names.begin()));
}

const GameSettingContext& SampleTables() {
    static GameSettingContext tables;
    static const int32_t timeZone = [] {
        SettingLoader::LoadGameSetting(tables, engine::Platform::ProgramData() + "/Resources/setting/tw", {});
        return GameSettingContext::TimeZone.load();
    }();
    // The zone belongs to the process, where other tables may have been loaded since.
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
