#pragma once

#include "core/Prelude.h"
#include "protocol/Expeditions.h"
#include "rules/expeditions/ExpeditionRows.h"

namespace game {

/// What the list, the map and the report of expeditions share.
struct ExpeditionFacts {
    static bool IsEvent(const ExpeditionSetting& xml) { return xml.EffectType == ExpeditionEffectType::Activity; }
    /// The stage that the run has reached; null without a run.
    static Row<ExpeditionStageSetting> StageReached(const ExpeditionSetting& xml);
    /// True when the last stage is done, until the player ends the run or begins anew.
    static bool IsOver(const ExpeditionSetting& xml);
    /// The highest floor of all runs.
    static uint32_t FloorReached(const ExpeditionSetting& xml);
    static bool IsCleared(const ExpeditionSetting& xml);
    /// Why it cannot be entered yet; empty when it can. `lastXml` is the expedition before it, or null.
    static Text LockText(const ExpeditionSetting& xml, Row<ExpeditionSetting> lastXml);

    static int64_t MostEntries();
    static int64_t EntriesLeft();
    /// "2/3"
    static Text EntriesText();
    /// The event bonuses on an event's expedition, or for null on the normal ones.
    static Array<Text> BonusLines(Row<ExpeditionSetting> event);

    /// Whether the route of the last run can be repeated.
    static bool HasRoute(const Ref<ExpeditionData>& run);
    /// True unless the stage is a treasure that was given up.
    static bool IsGetTreasure(const ExpeditionData& run, const ExpeditionStageSetting& stage);
    /// The chests opened and found: "2/3"
    static Text TreasureText(const ExpeditionData& run);

    /// Opens the map of the run that has begun, or says why none has.
    static void ShowSelectReply(const Ref<M2C_ExpeditionSelect>& reply);
    /// Shows what the runs have brought, or the refusal.
    static void ShowSkipReply(const Ref<M2C_ExpeditionSkip>& reply);
};

}  // namespace game
