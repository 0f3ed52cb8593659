#pragma once

#include "protocol/records/WinningStreaks.h"
#include "state/LoginManager.h"
#include "state/RecordStore.h"

namespace game {

/// The events of rock, paper, scissors, and the player's streak and forecast in each.
class WinningStreakManager final : public LoginManager<WinningStreakManager> {
public:
    void LoadData(const Array<Ref<WinningStreakData>>& events, const Array<Ref<WinningStreakPlayerData>>& players);
    void UpdateData(const Array<Ref<WinningStreakData>>& events) { _events.Update(events); }
    void UpdateData(const Array<Ref<WinningStreakPlayerData>>& players) { _players.Update(players); }

    /// The first event that can be entered now.
    Ref<WinningStreakData> GetRuningData(DateTime utcNow) const;
    Ref<WinningStreakPlayerData> GetPlayerData(uint32_t eventId) const { return _players.Find(eventId); }

    /// Whether the event has ended early, since no player is unbeaten any more.
    static bool CheckNumCalEnd(const Ref<WinningStreakData>& data);
    /// The day that the server has counted last, from 1. 0 before the start.
    static int32_t GetRuningDays(DateTime utcNow, const Ref<WinningStreakData>& data, int32_t refreshAdd);

    /// True for a refusal, which an alert explains. `reloadAction` runs after the alert that the window is out of date.
    static bool CheckShowError(WinningStreakResultType result, const Action<>& reloadAction = {});

private:
    RecordStore<&WinningStreakData::Id> _events;
    RecordStore<&WinningStreakPlayerData::WinningStreakId> _players;
};

}  // namespace game
