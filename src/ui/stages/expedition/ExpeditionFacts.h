#pragma once

#include "core/Prelude.h"
#include "protocol/Expeditions.h"
#include "rules/expeditions/ExpeditionRows.h"

namespace game {

/// What the list, the map and the report of expeditions share.
struct ExpeditionFacts {
    static bool IsEvent(const ExpeditionSetting& xml) { return xml.EffectType == ExpeditionEffectType::Activity; }
    /// Where its run stands; null without one.
    static Row<ExpeditionStageSetting> StageReached(const ExpeditionSetting& xml);
    /// Its run has done the last stage, and waits for the player to end it or to begin anew.
    static bool IsOver(const ExpeditionSetting& xml);
    /// The highest of all its runs.
    static uint32_t FloorReached(const ExpeditionSetting& xml);
    static bool IsCleared(const ExpeditionSetting& xml);
    /// Why it cannot be entered yet; empty when it can. `lastXml` is the one before it, if any.
    static Text LockText(const ExpeditionSetting& xml, Row<ExpeditionSetting> lastXml);

    static int64_t MostEntries();
    static int64_t EntriesLeft();
    /// "2/3"
    static Text EntriesText();
    /// The event bonuses on an event's expedition; without one, those on the normal ones.
    static Array<Text> BonusLines(Row<ExpeditionSetting> event);

    /// The last run has left a route that can be repeated.
    static bool HasRoute(const Ref<ExpeditionData>& run);
    /// True unless the stage is a treasure that was given up.
    static bool IsGetTreasure(const ExpeditionData& run, const ExpeditionStageSetting& stage);
    /// "opened/met"
    static Text TreasureText(const ExpeditionData& run);

    /// Opens the map of the run that has begun, or says why none has.
    static void ShowSelectReply(const Ref<M2C_ExpeditionSelect>& reply);
    /// Shows what the runs have brought, or the refusal.
    static void ShowSkipReply(const Ref<M2C_ExpeditionSkip>& reply);
};

}  // namespace game
