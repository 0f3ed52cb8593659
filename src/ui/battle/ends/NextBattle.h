#pragma once

#include "core/Busy.h"
#include "core/Prelude.h"
#include "engine/scene/Component.h"

namespace protocol {
enum class CreateBattleResultType : uint8_t;
struct CreateItemUpdateData;
struct M2C_CreateBattle;
struct M2C_CreateRaid;
struct M2C_StageStoryRead;
}  // namespace protocol

namespace game {

class AutoNextBattleScreen;
class BattleExit;
class BattleModel;
class LoopBattleArea;
class SharedFight;
struct StageSetting;

/// Leads from one battle into the next: the same one again or the next stage, after a press or automatically.
class NextBattle final : public Component {
    COMPONENT(NextBattle)

public:
    void Initialize(std::shared_ptr<const BattleModel> model);

    // Start the countdowns, once the battle has its result.
    void LoopBattleStartWait();
    void AutoNextBattleStartWait();

    void BattleAgain();
    void NextStage();

    static void PlayStory(uint32_t group, Action<> end);
    static bool HasNewOffers(const Ref<CreateItemUpdateData>& update);

protected:
    void OnDestroyed() override;

private:
    Handle<BattleExit> _exit;
    Handle<SharedFight> _sharedFight;
    Handle<LoopBattleArea> _loopBattleArea;
    Handle<AutoNextBattleScreen> _autoNextBattleScreenTemplate, _autoNextBattleScreen;  // only while an automatic run goes on

    std::shared_ptr<const BattleModel> _model;
    Busy _busy;                    // while the server is asked for the next battle
    Busy::Hold _entersNextBattle;  // keeps `_busy` taken once that battle is granted

    /// Ends the automatic run and says that there is no further stage.
    static void EndAutoNext();
    /// Ends the repeats and the automatic run.
    void EndRepeats();
    /// Tells the player why no battle follows, and ends the repeats and the run.
    void RefuseBattle(CreateBattleResultType result);
    void RaidAgain();
    void AutoNextStage();
    /// Goes to the stage after `stageId`.
    void GoToStage(uint32_t stageId);
    void AskForStage(Row<StageSetting> stage);
    void CreateBattleRecv(Ref<M2C_CreateBattle> reply);
    void CreateRaidBattleRecv(Ref<M2C_CreateRaid> reply);
    void StageStoryReadRecv(Ref<M2C_StageStoryRead> reply);
};

}  // namespace game
