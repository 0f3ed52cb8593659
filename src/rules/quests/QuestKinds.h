#pragma once

#include "rules/quests/QuestRows.h"
#include "settings/SmallRows.h"

namespace game {

/// Where the player does what a quest counts.
enum class QuestPlace : uint8_t {
    Nowhere,
    AdventureHub,
    Stage,      // the one that is the quest's target
    StageType,  // those of the target's type
    MaterialStages,
    Tower,
    Explore,
    PermanentRaid,
    EventRaid,
    Arena,
    Guild,
    GuildWar,
    Recruiting,
    Heroes,
    Gear,
    Synthesis,
    Shop,
    Residents,
};

/// The groups by which titles are filtered.
enum class QuestSource : uint8_t { Battle, Challenge, Guild, Hero, Training, Other, Collection };

/// Where a kind of quest is done and how its titles are filtered.
struct QuestKind {
    QuestTargetType Counts {};
    QuestPlace Place = QuestPlace::Nowhere;
    QuestSource Source = QuestSource::Other;

    static const QuestKind& Of(QuestTargetType kind);
    /// The feature that must be unlocked before the player can go there; `None` if there is none.
    static WndOpenType FeatureOf(QuestPlace place);
};

}  // namespace game
