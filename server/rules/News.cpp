// Older announcements, the hint of the day, the rewards of questionnaires and the daily gifts of stamina.

#include "libs/utilities/Json.h"
#include "protocol/Account.h"
#include "rules/account/CharacterProcess.h"
#include "rules/account/PlayerGetAP.h"
#include "rules/items/RewardItems.h"
#include "server/Rule.h"
#include "server/Samples.h"
#include "server/Wording.h"
#include "server/people/Habits.h"
#include "server/rules/Banners.h"
#include "server/rules/Login.h"
#include "settings/EnvironmentVariableSetting.h"
#include "settings/SmallRows.h"

namespace server {
namespace {

/// The announcements beyond those that a login sends, the newest first.
struct OldAnnouncements {
    Array<Ref<BannerAnnouncementData>> Datas;
    RECORD(OldAnnouncements)
};
RECORD_FIELDS("Server.OldAnnouncements", OldAnnouncements, Datas)

void GetOldBanner(Player& player, const C2M_GetOldBanner& request, M2C_GetOldBanner& reply) {
    Require(request.IndexCount >= 1, M2C_GetOldBanner::ResultType::Load_Db_Fail);
    const auto& old = player.Kept<OldAnnouncements>().Datas;
    const size_t pageSize = player.Parameter(ParameterDefine::BannerLoadCount), first = (request.IndexCount - 1) * pageSize;
    for (size_t i = first; i < old.Count() && i < first + pageSize; ++i) reply.AnnouncementDatas.Add(old[i]);
}

/// False when it was set already.
bool SetFlag(int64_t& flags, const SetAwardSetting& award) {
    if (CharacterProcess::CheckSetAwardFlagHave(flags, award.FlagValue)) return false;
    flags |= int64_t {1} << (award.FlagValue - 1);
    return true;
}

void SetSetAwardFlag(Player& player, const C2M_SetSetAwardFlag& request, M2C_SetSetAwardFlag&) {
    using enum M2C_SetSetAwardFlag::ResultType;
    Row<SetAwardSetting> award = Require(player.Tables.SetAwardSettings.Find(request.SettingId), DataError);
    Require(SetFlag(player.Extension().SetAwarSetFlag, *award), IsSetFlag);
}

void GetSetAward(Player& player, const C2M_GetSetAward& request, M2C_GetSetAward&) {
    using enum M2C_GetSetAward::ResultType;
    Row<SetAwardSetting> award = Require(player.Tables.SetAwardSettings.Find(request.SettingId), DataError);
    Require(CharacterProcess::CheckSetAwardFlagHave(player.Extension().SetAwarSetFlag, award->FlagValue), DataError);
    Require(SetFlag(player.Extension().SetAwarGetFlag, *award), AlreadyGet);
    player.GrantItems(award->Items);
}

void GetDailyAP(Player& player, const C2M_GetDailyAP& request, M2C_GetDailyAP& reply) {
    using enum M2C_GetDailyAP::ResultType;
    const Text json = Require(player.Tables.EnvironmentVariable.Find(EnvironmentVariableDefine::PlayerGetAPId), DataError)->Value;
    const Ref<PlayerGetAPWithTime> today = Require(FromJson<PlayerGetAPCollection>(json).GetPlayerGetAP(player.Now), DataError);
    Require(request.flagIndex >= 1 && std::cmp_less_equal(request.flagIndex, today->getApDatas.Count()), DataError);
    const PlayerGetAPData& gift = today->getApDatas[request.flagIndex - 1];

    const auto limit = Find(player.Get<M2C_LoadAccountExtension>()->AccountLimits, &AccountLimitData::LimitType, AccountLimitType::DailyAP);
    Require(!limit || limit->LimitTime <= player.Now, AccountLimit);
    AccountExtensionData& account = player.Extension();
    RequireSuccess(CharacterProcess::CanGetAp(account.GetApFlag, account.GetApFlagUpdateTime, player.Now, player.ResetTime(), gift,
                                              request.flagIndex));
    reply.OldAp = player.AP();
    Require(reply.OldAp + gift.GetAp <= player.Parameter<int32_t>(ParameterDefine::Get_AP_Limit), AP_Is_Full);

    account.GetApFlag = player.Today(account.GetApFlag, account.GetApFlagUpdateTime) | 1 << (request.flagIndex - 1);
    account.GetApFlagUpdateTime = player.Now;
    player.GrantAP(gift.GetAp);
}

constexpr int64_t kFirstHint = 1'000'000;  // beyond the ids of all other announcements
constexpr std::pair<std::string_view, std::string_view> kHints[] {
    {"A diary for everyone", "Enhance All plans as many levels as you can pay for. Its minus button leaves some diaries for the others."},
    {"Who grows first?", "Under Heroes, Growth Support lets you choose a hero who gets more EXP from every diary."},
    {"The best team at one press", "Suggest, under Teams, picks your strongest heroes and puts their gear on."},
    {"Fire, Wood, Water", "Fire beats Wood, Wood beats Water, and Water beats Fire. A stage shows its foes before the fight."},
    {"Three stars save time", "A stage won with three stars can be done again with Quick Battle, without a fight."},
    {"A walk before bed", "Send heroes exploring before you leave. They bring something home while you sleep."},
    {"Time for tea", "Tea Time gives Stamina several times a day. It costs nothing."},
};

/// The board opens every morning, and from the player's second day on it has a new hint then.
void PinHint(Player& player, LoginResultData&) {
    if (!player.HasReset(player.Account()->CreateRoleTime)) return;
    auto& board = player.Get<M2C_LoadBanner>()->AnnouncementDatas;
    const DateTime today = PeriodStart(player, Period::Daily);
    const int64_t day = today.Ticks / TimeSpan::TicksPerDay, id = kFirstHint + day;
    if (Find(board, &BannerAnnouncementData::UniqueId, id)) return;
    board.RemoveIf([](const Ref<BannerAnnouncementData>& each) { return each->UniqueId >= kFirstHint; });
    if (board.Count() >= player.Parameter(ParameterDefine::BannerLoadCount)) return;

    const auto& [title, content] = kHints[day % std::size(kHints)];
    auto hint = New<BannerAnnouncementData>({.UniqueId = id,
                                             .Title = Text(title),
                                             .Content = Text(content),
                                             .StartTime = today,
                                             .EndTime = today.AddDays(1),
                                             .Order = 100,
                                             .ShowNew = true});
    Reword(player, hint->Title);
    Reword(player, hint->Content);
    board.Add(hint);
}

void RewordNews(Player& player) {
    for (const Ref<BannerActivityListData>& banner : player.Get<M2C_LoadBanner>()->ActivityListDatas) Reword(player, banner->OtherPar);
    for (const auto& board : {player.Get<M2C_LoadBanner>()->AnnouncementDatas, player.Kept<OldAnnouncements>().Datas}) {
        for (const Ref<BannerAnnouncementData>& announcement : board) {
            Reword(player, announcement->Title);
            Reword(player, announcement->Content);
        }
    }
    for (const Ref<MarqueeData>& line : player.Get<M2C_LoadMarquee>()->Datas) Reword(player, line->Content);
}

/// Adds a letter for each of the last days: a full board, and more than a page of old ones.
void AddLetters(Player& player) {
    const uint32_t pageSize = player.Parameter(ParameterDefine::BannerLoadCount), count = 2 * pageSize + 5;
    auto& current = player.Get<M2C_LoadBanner>()->AnnouncementDatas;
    for (uint32_t number = count; number > 0; --number) {
        const DateTime day = player.Now.AddDays(static_cast<int32_t>(number - count) - 2);
        auto letter = New<BannerAnnouncementData>({.UniqueId = 1000 + number,
                                                   .Title = Format("Letter from the hall, no. {0}", number),
                                                   .Content = "All is well in Lindenhall. The lamps were lit on time.",
                                                   .StartTime = day,
                                                   .EndTime = day.AddDays(1),
                                                   .ShowNew = true});
        auto& board = current.Count() < pageSize ? current : player.Kept<OldAnnouncements>().Datas;
        board.Add(letter);
    }
}

/// The banners whose buttons only the list of events has.
void AddListBanners(Player& player) {
    using Banner = BannerActivityListData;
    AddBanner(player, {.UniqueId = 101,
                       .BannerPic = "banner_packs",
                       .ShowType = Banner::ActivityListShowType::商店,
                       .GoTo = Banner::GoToType::儲值商品包裝群組,
                       .GoToPar = "101#102#103",
                       .ShowNew = true});
    AddBanner(player, {.UniqueId = 102,
                       .BannerPic = "banner_survey",
                       .ShowType = Banner::ActivityListShowType::活動,
                       .GoTo = Banner::GoToType::網址轉跳,
                       .GoToPar = "https://example.com/lindenhall/survey",
                       .OtherPar = "問卷#1",
                       .ShowNew = true});
}

void AddOldNews(Player& player, Sample sample) {
    if (!HasOpenedAll(sample)) return;
    AddLetters(player);
    AddListBanners(player);
}

const Rules rules {GetOldBanner, SetSetAwardFlag, GetSetAward, GetDailyAP};
const OnLogin onLogin {PinHint};
const OnLanguage reword {RewordNews};
const OnSample onSample {AddOldNews};

}  // namespace
}  // namespace server
