#pragma once

#include "protocol/Activities.h"
#include "server/Rule.h"

namespace server {

using StoryKind = ActivityDialogRecordData::ActivityDialogType;

/// Which stories of an event, a tower or an expedition the player has seen.
ActivityDialogRecordData& StoriesOf(Player& player, StoryKind kind, uint32_t settingId);

/// Marks the closing story of an event or an expedition as seen. The reply holds the record only the first time, and then the client plays
/// the story.
void FinishStory(Player& player, StoryKind kind, uint32_t settingId);

}  // namespace server
