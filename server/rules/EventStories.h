#pragma once

#include "protocol/Activities.h"
#include "server/Rule.h"

namespace server {

using StoryKind = ActivityDialogRecordData::ActivityDialogType;

/// Which stories of an event, a tower or an expedition the player has seen.
ActivityDialogRecordData& StoriesOf(Player& player, StoryKind kind, uint32_t settingId);

/// Marks the closing story of an event or expedition. Only the first reply holds the record, which makes the client play it.
void FinishStory(Player& player, StoryKind kind, uint32_t settingId);

}  // namespace server
