#include "server/rules/Login.h"

#include "protocol/Guides.h"
#include "rules/account/Birthday.h"
#include "rules/account/FatigueProcess.h"
#include "rules/account/PlayerName.h"
#include "server/Publisher.h"
#include "server/rules/Banners.h"
#include "server/rules/RaidState.h"
#include "server/rules/Sprint.h"

namespace server {

namespace {

void CountDay(Player& player) {
    WelcomeBack(player);
    AccountData& account = *player.Account();
    const DateTime dayAfterLast = NextReset(Period::Daily, player.Extension().CheckFirstLoginTime, player.ResetTime());
    account.ContinuousLoginDays = player.HasReset(dayAfterLast) ? 1 : account.ContinuousLoginDays + 1;
    ++account.LoginDays;
    player.Reach(QuestTargetType::LoginTotalDays, account.LoginDays);
    player.Count(QuestTargetType::LoginDays);
    player.Count(QuestTargetType::LoginDays_New);
}

/// AP and BP that were spent while this machine's clock was ahead would recover only once it is that late again.
void RefillWhatIsStuck(Player& player) {
    const FatigueData& pools = *player.Get<M2C_LoadFatigue>()->Data;
    const auto isStuck = [&](DateTime fullTime, int32_t points, float minutesForOne) {
        return fullTime > player.Now && IsFromTheFuture(fullTime.AddMinutes(-points * minutesForOne), player.Now);
    };
    if (isStuck(pools.APFullTime, player.MaxAP(), FatigueProcess::NeedTimePerRecoverOneAP(player.Tables))) player.SetAP(player.MaxAP());
    if (isStuck(pools.BPFullTime, player.MaxBP(), FatigueProcess::NeedTimePerRecoverOneBP(player.Tables))) player.SetBP(player.MaxBP());
}

Array<uint32_t> JustCompletedQuests(const Player& player) {
    Array<uint32_t> ids = Empty;
    for (const Records::Change& change : player.Changes()) {
        auto quest = Ref<QuestData>::From(change.After);
        const Row<QuestSetting> row = quest ? player.Tables.Quest.Find(quest->QuestId) : nullptr;  // the tables may have lost it
        if (row && !quest->IsGetAward && quest->FinCount >= row->FinishNum) ids.Add(quest->QuestId);
    }
    return ids;
}

void Login(Player& player, const C2M_ClientLogin& request, M2C_ClientLogin& reply) {
    Require(request.ProtocolHash == GameServer::ProtocolHash(), ClientLoginResult::RejectProtocolMismatch);
    const bool needsToken = player.HasPublisher || request.Platform != ClientLoginPlatform::Unknow;
    Require(!needsToken || player.Kept<PublisherUser>().HasToken(request.Token), ClientLoginResult::RejectTokenError);
    AccountData& account = *player.Account();
    if (account.LoginDays == 0) reply.Result = ClientLoginResult::SuccessNew;
    if (account.Account.IsEmpty()) account.Account = request.Account.IsEmpty() ? "player" : request.Account;
    account.LoginCheckKey = Guid::NewGuid();
    LeaveRaid(player);  // the program may have ended in the battle
    reply.ServerTime = player.Now;
    reply.ResultData = Arrive(player);
    player.SendsAll = true;
}

void Reconnect(Player& player, const C2M_ClientReconnect& request, M2C_ClientReconnect& reply) {
    using enum ClientReconnectResult;
    const AccountData& account = *player.Account();
    Require(request.ProtocolHash == GameServer::ProtocolHash(), RejectProtocolMismatch);
    Require(!account.LoginCheckKey.IsEmpty() && request.AccountId == account.UniqueId, RejectSessionNull);
    Require(request.LoginCheckKey == account.LoginCheckKey, RejectLoginCheckKey);
    reply.ResultData = Arrive(player);
    player.SendsAll = true;
}

void CreateRole(Player& player, const C2M_CreateRole& request, M2C_CreateRole&) {
    using enum M2C_CreateRole::ResultType;
    RequireSuccess(CheckPlayerName(player.Tables, request.Name, NameIsNull));
    Require(Birthday::IsValid(request.Birthday_Month, request.Birthday_Day), BirthdayError);
    AccountData& account = *player.Account();
    account.Name = request.Name;
    account.BirthdayMonth = request.Birthday_Month;
    account.BirthdayDay = request.Birthday_Day;
    account.CreateRoleTime = player.Now;
    player.Get<M2C_LoadGuide>()->GuideData->MainGuideFlag |= MainGuideFlagType::CreateRole;
}

void GetServerTime(Player& player, const C2M_GetServerTime&, M2C_GetServerTime& reply) {
    reply.ServerTime = player.Now;
}

const Rules rules {Login, Reconnect, CreateRole, GetServerTime};

}  // namespace

Ref<LoginResultData> Arrive(Player& player) {
    auto result = New<LoginResultData>({.IsFirsLogin = player.HasReset(player.Extension().CheckFirstLoginTime)});
    if (result->IsFirsLogin) CountDay(player);
    player.ForgetTimesAhead(player.Now);
    RefillWhatIsStuck(player);
    player.Get<M2C_ClientLogin>()->ServerTime = player.Account()->LoginTime = player.Extension().CheckFirstLoginTime = player.Now;
    OnLogin::Run(player, *result);
    OnInvite::Run(player);
    result->QuestTargets = JustCompletedQuests(player);
    return result;
}

}  // namespace server
