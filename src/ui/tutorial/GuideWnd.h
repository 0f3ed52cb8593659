#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"

namespace protocol {
enum class MainGuideFlagType : int64_t;
struct TeamData;
}  // namespace protocol

namespace game {

class BattleWnd;
class DrawCardResult;
class DrawCardResultOne;
class DrawCardWnd;
class HelpWnd;
class HeroBookWnd;
class HeroStrengthenWnd;
class MainScreen;
class StageInfoWnd;
class StageMapWnd;
class TeamWnd;

/// The tutorial, which lies over the windows that it leads through. They call its hooks, and only while it runs:
///
///     if (GuideWnd::Instance) GuideWnd::Instance->RunNext();
class GuideWnd final : public Component {
    COMPONENT(GuideWnd)

public:
    /// Empty unless the tutorial runs.
    static inline Handle<GuideWnd> Instance;
    /// The player may use the battle's switches for speed, skipping and automatic play.
    bool CanFreeBattle = false;

    /// `loadEnd` runs before the first step; `Instance` is empty then if it could not open.
    static void Create(MainGuideFlagType mainGuideFlag, Action<> loadEnd);
    void RunNext();
    void DelayToDo(float seconds, Action<> action);

    // The home scene and the help.
    void SetMainScreen(const Handle<MainScreen>& mainScreen);
    void SetHelpWnd(const Handle<HelpWnd>& helpWnd);

    // The two guided battles.
    void Battl1_Round1_Start(const Handle<BattleWnd>& battleWnd);
    void Battl1_Round2_Start();
    void Battl2_Round1_Start(const Handle<BattleWnd>& battleWnd);
    void Battle2_ChangePositionEnd();
    void Battle2_End();
    void StopGuideToReloginToMainWnd();

    // The road to the second battle.
    void SetStageMapWnd(const Handle<StageMapWnd>& stageMapWnd);
    void SetStageInfoWnd(const Handle<StageInfoWnd>& stageInfoWnd);
    void SetTeamWnd(const Handle<TeamWnd>& teamWnd);
    void SaveTeamBack(Ref<TeamData> teamData);

    // The first draw. One of the two result windows is given.
    void SetDrawCardWnd(const Handle<DrawCardWnd>& drawCardWnd);
    void DrawCardResultCall(const Handle<DrawCardResult>& drawCardResult, const Handle<DrawCardResultOne>& drawCardResultOne);
    void DrawCardResultCheckReDraw();

    // The hero book.
    void GoHeroBookWnd();
    void SetHeroBookWnd(const Handle<HeroBookWnd>& heroBookWnd);
    void SetHeroStrengthenWnd(const Handle<HeroStrengthenWnd>& heroStrengthenWnd);
};

}  // namespace game
