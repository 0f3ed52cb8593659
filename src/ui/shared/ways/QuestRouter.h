#pragma once

// Written in ui/ways/QuestRouter.cpp.

#include "core/Window.h"

namespace game {

struct QuestSetting;

/// How the windows with quests differ in where their buttons lead.
struct QuestRoute {
    /// A pop-up that closes first, but only when something opens.
    Handle<Window> Leave {};
    /// Off: the stages of events lead to the adventure hub like all others.
    bool EventStages = true;
    /// Off: the quests of event raids lead nowhere.
    bool Raids = true;
    uint32_t ShopTab = 0;
};

/// Takes the player to where a quest is done, or says why not.
///
///     QuestRouter::Go(quest, {.Leave = this, .Raids = false});
struct QuestRouter {
    static void Go(Row<QuestSetting> quest, const QuestRoute& route = {});
    /// Whether the quest leads somewhere when `Raids` is off.
    static bool CanGoOutsideRaids(Row<QuestSetting> quest);
};

}  // namespace game
