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

/// For the windows that list stages: what a stage costs, whether it can be played, and the start of its battle.
///
///     if (StagePlay::CheckUnlocked(stage)) StageInfoWnd::Create(stage, {this, &MyWnd::SendCreateBattle}, {});
///     void MyWnd::SendCreateBattle(Row<StageSetting> stage, uint32_t team) { StagePlay::SendCreateBattle(stage, team, WayBack()); }
struct StagePlay {
    /// Sorted by id.
    static Array<Row<StageSetting>> StagesOf(uint32_t areaId, std::optional<StageDegreeType> degree = {});
    /// The chapter and the name of the area.
    static Text PlaceOf(Row<StageSetting> stage);
    /// Adds the difficulty to a name: "Gray Rain Whale · Hard". 0 is normal.
    static Text NameAt(const Text& name, size_t difficulty);
    static bool HasAllStars(Row<StageSetting> stage);

    static int32_t CostAp(Row<StageSetting> stage, const ActivityAddStageAdd& stageAdd);
    /// The lines of the event bonuses that concern an area.
    static Array<Text> BonusLines(const ActivityAddStageAdd& stageAdd, Row<StageAreaSetting> area);

    /// Today's remaining plays, with tickets and bought plays.
    static uint32_t PlaysLeft(Row<StageAreaSetting> area);
    /// The area's plays for a day, with those of passes.
    static uint32_t PlaysADay(Row<StageAreaSetting> area);
    /// The plays that the player's passes add to each weekly area.
    static uint32_t PlaysOfPasses();
    /// The item that gives one more play of a weekly area.
    static uint32_t TicketId();
    static uint32_t TicketsHeld();

    /// False while the stage before it or the player's level bars it. The player is then told why.
    static bool CheckUnlocked(Row<StageSetting> stage);
    /// What the server would say to one more play, judging by opening times and daily limits.
    static CreateBattleResultType CheckOneMorePlay(Row<StageSetting> stage);
    static void ShowRefusal(CreateBattleResultType result);
    static void ShowLevelTooLow(Row<StageSetting> stage);
    /// If the server has refused a story, tells the player why and returns true.
    static bool ShowStoryError(const Ref<M2C_StageStoryRead>& reply);

    /// Asks the server for the battle and enters it, even if the window has closed, since the battle is paid by then.
    static void SendCreateBattle(const Ref<C2M_CreateBattle>& request, Ref<ReturnTarget> back, LateRefusal late = {});
    static void SendCreateBattle(Row<StageSetting> stage, uint32_t team, Ref<ReturnTarget> back, LateRefusal late = {});
};

/// How often a stage can be played in one go, or why not at all.
struct StageRuns {
    enum class Bar : uint8_t { None, Stars, Stamina, Items, StageLimit, AreaLimit };

    Bar BarredBy = Bar::None;
    int32_t Most = 0;
    /// True under a daily limit. The player's choice then starts at `Most`.
    bool UseMax = false;

    static StageRuns ForFastPass(Row<StageSetting> stage, int32_t costAp);
    /// Tickets and bought plays do not count here.
    static StageRuns ForRepeat(Row<StageSetting> stage, int32_t costAp);

    bool operator==(const StageRuns&) const = default;
};

}  // namespace game
