#pragma once

#include "engine/ui/Button.h"
#include "server/GameServer.h"
#include "server/Player.h"
#include "tests/client/SampleClient.h"
#include "tests/ui/Stories.h"
#include "ui/events/games/CollectCardAwardWnd.h"
#include "ui/events/games/CumulativeStoreAwardWnd.h"
#include "ui/events/games/DrawAwardWnd.h"
#include "ui/events/games/FlopCardAwardWnd.h"
#include "ui/events/games/GuessingAwardWnd.h"
#include "ui/events/games/PokeAwardWnd.h"
#include "ui/events/monopoly/MonopolyWnd.h"

namespace game {

// The events of the sample world.
inline constexpr uint32_t kRaffle = 1, kPokeEvent = 2, kPointsEvent = 3, kBoardGame = 5, kFlipEvent = 8, kAlbumEvent = 9, kGuessEvent = 10,
                          kTopUpEvent = 1;

/// Stores a board as the server does: as a list of lists, which the event's class in `EventBoards.h` explains.
inline void SetBoard(SampleClient& client, uint32_t eventId, const Text& info) {
    client.Server.Change([&](server::Player& player) {
        player.FindOrAdd(player.Get<M2C_LoadActivityReward>()->Datas, &ActivityRewardData::ActivityId, eventId)->ActivityInfoStr = info;
    });
    client.Settle();
}

/// Opens the raffle with its start story seen.
inline void OpenRaffle(SampleClient& client) {
    SeeStartStory(client, DrawAwardWnd::Door, kRaffle);
    DrawAwardWnd::Create(kRaffle);
    client.Settle();
}

inline void OpenBoardGame(SampleClient& client) {
    SeeStartStory(client, MonopolyWnd::Door, kBoardGame);
    MonopolyWnd::Create(Tables().ActivityRewardGroups.Find(kBoardGame));
    client.Settle();
}

/// The first button of one of the screen's cards, boxes or pictures.
template <class Piece>
Handle<SceneObject> Nth(SampleClient& client, size_t index) {
    client.Settle();
    return &ScreenWindow::NowOpenWnd()->Object().AllBelow<Piece>()[index]->Object().template Below<Button>()->Object();
}

}  // namespace game
