#pragma once

#include "protocol/Activities.h"
#include "server/GameServer.h"
#include "server/Player.h"
#include "tests/client/SampleClient.h"
#include "ui/events/EventWindow.h"
#include "ui/story/DialogScreen.h"

#include <gtest/gtest.h>

namespace game {

/// Waits until a story can be skipped, and skips it.
inline void SkipStory(SampleClient& client) {
    ASSERT_TRUE(client.PassUntil([&] { return client.CanPress("Skip"); }, 10));
    client.Press("Skip");
    ASSERT_TRUE(client.PassUntil([&] { return !client.Shown<DialogScreen>(); }, 10));
    client.Pass(1);
}

/// Marks the opening story of an event as played, so that the event opens without it.
inline void SeeStartStory(SampleClient& client, const EventDoor& door, uint32_t eventId) {
    client.Server.Change([&](server::Player& player) {
        player.Get<M2C_LoadActivityDialogRecord>()->Datas.Add(
            New<ActivityDialogRecordData>({.DialogType = door.Story, .SettingId = eventId, .StartTag = true}));
    });
    client.Settle();
}

}  // namespace game
