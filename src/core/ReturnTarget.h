#pragma once

#include "core/Prelude.h"
#include "libs/network/ProtocolBase.h"
#include "libs/utilities/Guid.h"

namespace protocol {
struct CreateBattleData;
struct DamageBattlePlayerAllRanking;
struct M2C_BattleEnd;
}  // namespace protocol

namespace game {

using NX::Network::ProtocolBase;

struct OpenStageMapInfo;

/// What a battle, or the strengthening window, leaves to the window that opens after it. Each part may be missing.
struct BattleOutcome {
    Ref<CreateBattleData> Battle {};  // the battle fought last; after "next stage" not the one that the window started
    Ref<M2C_BattleEnd> Result {};     // set when the player has won and left the report with its back button
    std::shared_ptr<OpenStageMapInfo> StageMap {};
    Ref<DamageBattlePlayerAllRanking> SelfRanking {};
    uint32_t HeroId = 0;  // the row of the hero that the strengthening window showed last; 0 after a battle
};

/// The way back to a window: the function that opens it, with its arguments. Every window on the way passes it on to the next one, and so
/// does a battle.
///
///     Ref<ReturnTarget> ArriveWnd::WayBack() const { return ReturnTo(&ArriveWnd::Create, _arriveXml); }
///     ShopWnd::Create(tab, WayBack());
struct ReturnTarget {
    std::function<void(const BattleOutcome&)> Open;
    /// Whether it leads to the home window, or to a pop-up over it. A back button may say so.
    bool IsHome = false;

    void Reopen(const BattleOutcome& outcome = {}) const { Open(outcome); }
    RECORD(ReturnTarget)
};
using FromWndData = ReturnTarget;

struct BattleEntry {
    Ref<CreateBattleData> Data;
    Ref<ReturnTarget> Back {};        // what opens after the battle
    Action<> ReleaseAction {};        // frees what the present screen holds; runs once the screen is covered
    Ref<ProtocolBase> BeginReply {};  // the reply that began a raid, guild-war, arrive-boss or damage battle
    bool IsReplay = false;            // shows a stored battle between players again
    Guid AttackerId {};               // in a replay: the account that attacked
};

/// `open` may also take a `BattleOutcome`, as its first parameter.
template <class... P, class... A>
Ref<ReturnTarget> ReturnTo(void (*open)(P...), A... args) {
    return New<ReturnTarget>({[=](const BattleOutcome& outcome) {
        if constexpr (std::is_invocable_v<void (*)(P...), const BattleOutcome&, const A&...>) {
            open(outcome, args...);
        } else {
            open(args...);
        }
    }});
}

template <class... P, class... A>
Ref<ReturnTarget> ReturnHomeTo(void (*open)(P...), A... args) {
    Ref<ReturnTarget> target = ReturnTo(open, args...);
    target->IsHome = true;
    return target;
}

}  // namespace game
