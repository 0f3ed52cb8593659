#pragma once

#include "core/ReturnTarget.h"

namespace protocol {
enum class CreateBattleResultType : uint8_t;
struct C2M_CreateBattle;
struct M2C_StageStoryRead;
}  // namespace protocol

namespace game {

class ActivityAddStageAdd;
enum class LateRefusal : uint8_t;
enum class StageDegreeType : uint8_t;
struct StageAreaSetting;
struct StageSetting;

/// What all windows share that list stages: what a stage costs, whether it can be played, and the start of its battle.
///
///     if (StagePlay::CheckUnlocked(stage)) StageInfoWnd::Create(stage, {this, &MyWnd::SendCreateBattle}, {});
///     void MyWnd::SendCreateBattle(Row<StageSetting> stage, uint32_t team) { StagePlay::SendCreateBattle(stage, team, WayBack()); }
struct StagePlay {
    /// By id.
    static Array<Row<StageSetting>> StagesOf(uint32_t areaId, std::optional<StageDegreeType> degree = {});
    /// The chapter and the name of the area.
    static Text PlaceOf(Row<StageSetting> stage);
    /// "Gray Rain Whale · Hard", for what has the same name at each difficulty. Normal is 0.
    static Text NameAt(const Text& name, size_t difficulty);
    static bool HasAllStars(Row<StageSetting> stage);

    static int32_t CostAp(Row<StageSetting> stage, const ActivityAddStageAdd& stageAdd);
    /// The lines of the event bonuses that concern an area.
    static Array<Text> BonusLines(const ActivityAddStageAdd& stageAdd, Row<StageAreaSetting> area);

    /// Today's plays, with the tickets held and the plays bought.
    static uint32_t PlaysLeft(Row<StageAreaSetting> area);
    /// The area's own, with those of passes.
    static uint32_t PlaysADay(Row<StageAreaSetting> area);
    /// The plays that the player's passes add to each weekly area.
    static uint32_t PlaysOfPasses();
    /// The item that stands in for a play of a weekly area.
    static uint32_t TicketId();
    static uint32_t TicketsHeld();

    /// False while the stage before it or the player's level bars it, which the player is told.
    static bool CheckUnlocked(Row<StageSetting> stage);
    /// What the server will say to one more play, by the times and the daily limits of stage and area.
    static CreateBattleResultType CheckOneMorePlay(Row<StageSetting> stage);
    static void ShowRefusal(CreateBattleResultType result);
    static void ShowLevelTooLow(Row<StageSetting> stage);
    /// Tells the player why the server has refused a story, and is false when it has not.
    static bool ShowStoryError(const Ref<M2C_StageStoryRead>& reply);

    /// Asks for the battle and enters it. It does so also when the window that asked has gone, since the battle is paid by then.
    static void SendCreateBattle(const Ref<C2M_CreateBattle>& request, Ref<ReturnTarget> back, LateRefusal late = {});
    static void SendCreateBattle(Row<StageSetting> stage, uint32_t team, Ref<ReturnTarget> back, LateRefusal late = {});
};

/// How often a stage can be played in one go, or why not at all.
struct StageRuns {
    enum class Bar : uint8_t { None, Stars, Stamina, Items, StageLimit, AreaLimit };

    Bar BarredBy = Bar::None;
    int32_t Most = 0;
    /// A daily limit bounds them, so the choice begins at the most.
    bool UseMax = false;

    static StageRuns ForFastPass(Row<StageSetting> stage, int32_t costAp);
    /// Tickets and bought plays do not count here.
    static StageRuns ForRepeat(Row<StageSetting> stage, int32_t costAp);

    bool operator==(const StageRuns&) const = default;
};

}  // namespace game
