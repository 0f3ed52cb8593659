#pragma once

#include "protocol/records/GuildWars.h"
#include "protocol/records/Guilds.h"
#include "state/LoginManager.h"
#include "state/RecordStore.h"

namespace game {

struct GuildWarToday;

/// The player's guild with its members, chat and check-in seats, the player's stickers, and the teams for the guild war.
///
/// The login brings only the name, the teams and the stickers. Nearly every guild reply brings all the rest.
class GuildManager final : public LoginManager<GuildManager> {
public:
    void LoadData(bool haveGuild, const Text& guildName, const Array<Ref<GuildWarTeamData>>& teams,
                  const Array<Ref<GuildSticker>>& stickers);
    void UpdateData(const Array<Ref<GuildWarTeamData>>& teams) { _teams.Update(teams); }
    void UpdateData(const Array<Ref<GuildSticker>>& stickers) { _stickers.Update(stickers); }
    void UpdateData(const Ref<GuildLoadData>& data);
    void UpdateMember(const Array<Ref<GuildMemberClient>>& members) { _members.Update(members); }
    void UpdateMsg(const Array<Ref<GuildMsgData>>& msgs) { _msgs.Update(msgs); }
    void UpdateCheckIn(const Array<Ref<GuildCheckInData>>& checkIns) { _checkIns.Update(checkIns); }

    bool HaveGuild() const { return _haveGuild; }
    const Text& GuildName() const { return _guildName; }
    /// Null until the first guild reply, and without a guild.
    const Ref<GuildClient>& Guild() const { return _guild; }
    const Array<Ref<GuildMsgData>>& Msgs() const { return _msgs.All(); }
    bool IsStickersGet(uint32_t stickersId) const { return _stickers.Contains(stickersId); }

    /// Including those who asked to join or were invited.
    const Array<Ref<GuildMemberClient>>& Members() const { return _members.All(); }
    Ref<GuildMemberClient> GetMember(const Guid& accountId) const { return _members.Find(accountId); }
    static bool IsMemberInGuild(const Ref<GuildMemberData>& member);
    int32_t MamberAmount() const;
    int32_t ViceLeaderAmount() const { return AmountOf(GuildMemberType::ViceLeader); }
    int32_t ApplyMemberAmount() const { return AmountOf(GuildMemberType::Joiner); }

    // What was done today, so nothing after the daily reset.
    struct Seat {
        Ref<GuildMemberClient> Member;  // null also when the player has left the guild
        bool IsTaken = false;
    };
    int32_t CheckInCount(DateTime utcNow, TimeSpan refreshTimeSpan) const;
    Seat GetCheckInClient(int32_t checkInPos, DateTime utcNow, TimeSpan refreshTimeSpan) const;
    bool IsCheckIn(const Ref<GuildMemberData>& member, DateTime utcNow, TimeSpan refreshTimeSpan) const;
    /// Whom the member has poked today.
    static Array<Guid> GetNowPickMembers(DateTime utcNow, const Ref<GuildMemberData>& member);
    static bool CheckCanPickMembers(DateTime utcNow, const Ref<GuildMemberData>& member, const Guid& targetId);
    int64_t GetGuildDonateToday(DateTime utcNow, TimeSpan refreshTimeSpan) const;
    int64_t GetMemberDonateToday(const Guid& memberId, DateTime utcNow, TimeSpan refreshTimeSpan) const;

    // The guild war.
    int32_t LastGuildWarRank() const { return _lastGuildWarRank; }
    int32_t ThisGuildWarRank() const { return _thisGuildWarRank; }
    Ref<GuildWarTeamData> GetTeam(uint32_t team) const { return _teams.Find(team); }
    bool IsEquipInTeam(const Guid& equipId) const;
    static GuildWarToday GetNowTodayWar(DateTime utcNow, const Ref<GuildMemberData>& member, TimeSpan refreshTimeSpan);
    /// The attacks that the AP spent today have earned.
    static uint16_t GetWarTimesMax(uint32_t todayCostAP);

    // Texts.
    static int32_t GetGuildLevelLimit(GuildLevelLimitStepType type);
    static Text GetGuildLevelLimitString(GuildLevelLimitStepType type);
    static uint32_t GetGuildJoinConditionStringId(GuildJoinConditionType type);
    static uint32_t GetGuildAtmosphereStringId(GuildAtmosphereType type);
    /// A time in its largest unit alone, at least one second.
    static Text InLargestUnit(TimeSpan span);
    static Text GetShowLoginTime(DateTime loginTime);
    /// True for a refusal, which an alert explains. `Reply` is any reply of `protocol/Guilds.h`, also one that a window makes to refuse by
    /// itself.
    template <class Reply>
    static bool CheckShowError(const Ref<Reply>& recv);

    // Limits, from the parameter table.
    static int32_t MaxMsgCnt();
    static int32_t AutoTransLeaderDays();
    static int32_t MaxNameLength();
    static int32_t MaxAnnounceLength();
    static int32_t GuildLeaveLimitTimeHour();
    static int32_t GuildInviteMax();
    static int32_t GuildJoinMax();
    static int32_t PlayerJoinMax();
    static int32_t GuildMemberMax();
    static int32_t GuildViceLeaderMax();
    static uint32_t PickGetItemId();
    static uint32_t PickGetItemAmount();
    static int32_t PickAmountOneDay();
    static int32_t MinMsgSec();
    static int32_t MaxMsgLength();
    static uint16_t GuildWarTimesMax();
    static uint16_t GuildWarCostAPToTimes();
    static int32_t GuildWarRankingMaxPage();

private:
    bool _haveGuild = false;
    Text _guildName = "";
    Ref<GuildClient> _guild;
    int32_t _lastGuildWarRank = 0, _thisGuildWarRank = 0;
    RecordStoreOf<GuildMemberClient, &GuildMemberClient::AccountId> _members;
    RecordStore<&GuildCheckInData::CheckInPos> _checkIns;
    RecordStore<&GuildMsgData::Id> _msgs;
    RecordStore<&GuildWarTeamData::Team> _teams;
    RecordStore<&GuildSticker::StickersId> _stickers;

    int32_t AmountOf(GuildMemberType type) const;
};

}  // namespace game
