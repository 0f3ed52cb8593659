#pragma once

#include "engine/Event.h"
#include "protocol/records/Account.h"
#include "protocol/records/Login.h"
#include "state/LoginManager.h"

namespace game {

/// The player's account. `CharacterProcess` has the rules for the daily gifts of stamina (`CheckIsGetAP`, `CanGetAp`).
class Character final : public LoginManager<Character> {
public:
    /// True while an offer is marked beside the player's AP or BP.
    struct ObjShowCheck {
        static bool ShowAP(DateTime utcNow);
        static bool ShowBP(DateTime utcNow);
    };

    Event<> UpdateAction;
    ClientLoginPlatform Platform {};
    /// The server has new tables; the home screen loads them and clears this.
    bool ReloadXML = false;

    void Initialize(const Ref<AccountData>& data);
    void UpdateData(const Ref<AccountData>& data) { UpdateData(data, true); }
    /// With `checkTip`, the player's first guild title is marked as new.
    void UpdateData(const Ref<AccountData>& data, bool checkTip);
    void SetPlatform(ClientLoginPlatform platform) { Platform = platform; }
    /// Keeps `Platform` and `ReloadXML`, which are not the player's.
    void ForgetPlayer() override;

    /// Null before the login.
    const Ref<AccountData>& Data() const { return _data; }
    Guid AccountId() const { return Record().UniqueId; }
    /// The account's name on the publisher's platform.
    Text Account() const { return NotNull(Record().Account); }
    Text Name() const { return NotNull(Record().Name); }
    Text InviteId() const { return NotNull(Record().InviteId); }
    Text Message() const { return NotNull(Record().Message); }
    /// Needed to resume the session. A secret: never log or store it.
    Guid LoginCheckKey() const { return Record().LoginCheckKey; }

    /// The hero of the home screen; the guide hero when the book lacks the chosen one.
    uint32_t MainHeroBookId() const;
    uint32_t MainStickersId() const { return Record().MainStickersId; }
    uint32_t DesignationId() const { return Record().DesignationId; }
    uint32_t GuildDesignationId() const { return Record().GuildDesignationId; }
    uint32_t MainStage() const { return Record().MainStage; }
    uint32_t BirthdayMonth() const { return Record().BirthdayMonth; }
    uint32_t BirthdayDay() const { return Record().BirthdayDay; }

    int32_t Level() const { return Record().Level; }
    int64_t Exp() const { return Record().Exp; }
    /// How much of the way to the next level is done; 1 on the last level.
    float ExpRate() const;
    int64_t GetLevelUpRemainsExp() const;

    int32_t LoginDays() const { return Record().LoginDays; }
    int32_t ContinuousLoginDays() const { return Record().ContinuousLoginDays; }
    DateTime LoginTime() const;
    DateTime CreateRoleTime() const { return Record().CreateRoleTime; }
    /// The game days since the character was made, counting that day. 0 before the login.
    int32_t CreateRoleDays() const;
    int32_t GetCreateRoleDays(DateTime utcNow, TimeSpan refreshTimeSpan) const;

private:
    Ref<AccountData> _data;

    /// Neutral values before the login.
    const AccountData& Record() const;
    static Text NotNull(const Text& text) { return text.IsNull() ? Text("") : text; }
};

}  // namespace game
