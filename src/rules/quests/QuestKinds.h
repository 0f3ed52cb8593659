#pragma once

#include "rules/quests/QuestRows.h"
#include "settings/SmallRows.h"

namespace game {

/// Where the player does what a quest counts.
enum class QuestPlace : uint8_t {
    Nowhere,
    AdventureHub,
    Stage,      // that of the quest's target
    StageType,  // those of that type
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

/// What there is to know of a kind of quest, beside how it is counted.
struct QuestKind {
    QuestTargetType Counts {};
    QuestPlace Place = QuestPlace::Nowhere;
    QuestSource Source = QuestSource::Other;

    static const QuestKind& Of(QuestTargetType kind);
    /// What has to be open to the player before that place is.
    static WndOpenType FeatureOf(QuestPlace place);
};

}  // namespace game
