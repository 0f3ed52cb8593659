#pragma once

#include "core/Prelude.h"
#include "protocol/Battles.h"

namespace game {

enum class WndOpenType : int32_t;

struct BattleReportInfo {
    BattleKind Kind {};
    uint32_t Parameter1 = 0, Parameter2 = 0;
    bool IsFirstPass = false;
    uint8_t Star = 0;
    uint32_t AddPlayerExp = 0;
    int64_t OldPlayerExp = 0;
    int32_t OldLevel = 1, OldAP = 0;
    Ref<BattleEndGuildWarInfo> GuildWarInfo;
    Ref<BattleEndPVPInfo> PVPInfo;
    Array<Ref<ShowGetResult>> ShowGetResults = Empty, PVPOverweightGetResults;
    bool RewardsAreInMail = false;

    BattleReportInfo() = default;
    /// For a battle that has brought no experience.
    explicit BattleReportInfo(BattleKind kind);
    explicit BattleReportInfo(const Ref<M2C_BattleEnd>& protocol);

    bool IsAlertGuildWarPt() const { return GuildWarInfo && GuildWarInfo->IsAlertGuildWarPt; }
    /// The features that this battle has opened.
    Array<WndOpenType> Unlocks() const;

    /// Rewards of one kind are summed, unless they were sold at once.
    void AddShowGetResult(const Ref<ShowGetResult>& reward);
    void AddShowGetResult(const Array<Ref<ShowGetResult>>& rewards);
    void AddGuildWarResShowGetResult();
};

}  // namespace game
