// Which group runs when; saving, skipping, and the fresh login at the end.

#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "core/alerts/ResultTexts.h"
#include "network/Network.h"
#include "protocol/Guides.h"
#include "rules/guides/GuideRows.h"
#include "state/managers/GuideManager.h"
#include "ui/battle/BattleWnd.h"
#include "ui/home/MainWnd.h"
#include "ui/platform/CreatePlayerWnd.h"
#include "ui/shared/screens/MainScreen.h"
#include "ui/stages/StageInfoWnd.h"
#include "ui/team/TeamWnd.h"
#include "ui/tutorial/GuideWnd.h"

namespace game {

namespace {

// Decides which group runs when, and handles saving, skipping and the end of the tutorial. Save
// must succeed before the next step runs, and a failed save is repeated after its alert. A skip
// holds the steps back through _isHeld, saves the flag of the current group, and then leaves the
// first battle or goes straight to the end. The end logs in afresh, closes what is still open and
// hands over to the battle's exit or the home screen.
constexpr uint32_t kSkipQuestion = 4171;
constexpr float kCoverSeconds = 1;  // how long the battle's own cover takes to close

struct Group {
    MainGuideFlagType Flag;
    uint32_t Id;
    bool BeginsAtHome = false, CanBeSkipped = false;
};
// Searched by flag when a group starts and by id when one is skipped, so both must stay unique. A
// group that is left out here neither starts from its flag nor can be skipped.
constexpr Group kGroups[] {
    {.Flag = MainGuideFlagType::Battle_1, .Id = GuideWnd::Battle_1_GroupId, .CanBeSkipped = true},
    {.Flag = MainGuideFlagType::CreateRole, .Id = GuideWnd::CreateRole_GroupId},
    {.Flag = MainGuideFlagType::DrawCard, .Id = GuideWnd::DrawCard_GroupId},
    {.Flag = MainGuideFlagType::HeroBook, .Id = GuideWnd::HeroBook_GroupId, .BeginsAtHome = true},
    {.Flag = MainGuideFlagType::Battle_2, .Id = GuideWnd::Battle_2_GroupId, .BeginsAtHome = true, .CanBeSkipped = true},
};

bool HasRole() {
    return (Service<GuideManager>().MainGuideFlag() & MainGuideFlagType::CreateRole) != MainGuideFlagType::None;
}

const ResultTexts<M2C_SetMainGuide> kSetMainGuide {Run(M2C_SetMainGuide::ResultType::Load_Db_Fail, 4181, 9)};
const ResultTexts<M2C_SetDispersionGuide> kSetDispersionGuide {Others::MemberName, {}};

}  // namespace

// From group to group.

void GuideWnd::SetRunMainGuide(MainGuideFlagType flag) {
    const Group* group = std::ranges::find(kGroups, flag, &Group::Flag);
    if (group == std::end(kGroups)) return;
    SetGroup(group->Id);
    // No RunNext here: the group stays prepared behind the mask that SetGroup has shown, and its
    // first step waits for a later call.
    if (group->BeginsAtHome) return DrawCardGuide_OpenMainWnd();
    RunNext();
}

void GuideWnd::GoToDrawCardGuide() {
    SetGroup(DrawCard_GroupId);
    RunNext();
}

void GuideWnd::GoToBattle2Guide() {
    SetGroup(Battle_2_GroupId);
    RunNext();
}

void GuideWnd::DrawCardGuide_OpenMainWnd() {
    if (_mainScreen) _mainScreen->MainSceneOpen_ForGuide();
}

void GuideWnd::DrawCardEndToMainWnd() {
    // Save sends _drawResult along with each flag, so the draw is cleared before the hero book
    // group saves, or it would be sent again.
    _drawResult = nullptr;
    SetGroup(HeroBook_GroupId);
    MainWnd::Create();
}

void GuideWnd::OpenCreatePlayerWnd() {
    if (HasRole()) return RunNext();  // from an earlier start
    _objCloseMask->Hide();
    HideAll();
    CreatePlayerWnd::Create({this, &GuideWnd::RunNext});
}

void GuideWnd::ExitBattle1ToMain() {
    HideAll();
    // Emptied so that LeaveAfterLogin does not take the first battle for the second.
    const Handle<BattleWnd> battle = std::exchange(_battleWnd, {});
    if (battle) battle->ExitBattle_1_ForGuide();
    DelayToDo(kCoverSeconds, {this, [this] { _objCloseMask->Hide(); }});
}

// Saving.

void GuideWnd::SendGuideEnd_Battle_1() {
    Start(Save(MainGuideFlagType::Battle_1));
}

void GuideWnd::SendGuideEnd_DrawCard() {
    Start(Save(MainGuideFlagType::DrawCard));
}

void GuideWnd::SendGuideEnd_HeroBook() {
    Start(Save(MainGuideFlagType::HeroBook));
}

void GuideWnd::SendGuideEnd_Battle2() {
    Start(Save(MainGuideFlagType::Battle_2));
}

// Repeats itself through AfterAlert for as long as the request fails, with a new coroutine each
// time. A missing reply counts as a failure too, so the group cannot get ahead of what the server
// has accepted.
Routine GuideWnd::Save(MainGuideFlagType flag) {
    _skipBtn->Hide();  // one request at a time
    const Ref<M2C_SetMainGuide> reply = co_await Ask(New<C2M_SetMainGuide>({.DrawResults = _drawResult, .MainGuideFlag = flag}));
    if (reply && !kSetMainGuide.ShowError(reply)) co_return RunNext();
    AfterAlert({this, [this, flag] { Start(Save(flag)); }});
}

void GuideWnd::SendSetDispersionGuide(DispersionGuideFlagType flag) {
    Start(SaveFirstVisit(flag));
}

Routine GuideWnd::SaveFirstVisit(DispersionGuideFlagType flag) {
    const Ref<M2C_SetDispersionGuide> reply = co_await Ask(New<C2M_SetDispersionGuide>({.DispersionGuideFlag = flag}));
    if (!reply || kSetDispersionGuide.ShowError(reply)) co_return AfterAlert({});
    RunNext();
}

// Skipping.

void GuideWnd::AskToSkip() {
    // Held before the question opens, since a battle hook or a delay may call RunNext while the
    // player decides.
    _isHeld = true;
    ShowOverlay(false);
    AlertYesNoWnd::Create(kSkipQuestion, {this, &GuideWnd::ConfirmSkip}, {this, &GuideWnd::Resume});
}

void GuideWnd::ConfirmSkip() {
    const Action<> send {this, [this] { Start(SendSkip()); }};
    // A skip in the first battle passes over the group that creates the role, so the role is made
    // first.
    if (HasRole()) return send();
    CreatePlayerWnd::Create(send);
}

Routine GuideWnd::SendSkip() {
    const Group* group = std::ranges::find(kGroups, _nowGuideXml->GroupId, &Group::Id);
    if (group == std::end(kGroups) || !group->CanBeSkipped) co_return Resume();
    ShowOverlay(true);
    _skipBtn->Hide();
    const Ref<M2C_SetMainGuide> reply = co_await Ask(New<C2M_SetMainGuide>({.MainGuideFlag = group->Flag}));
    if (!reply || kSetMainGuide.ShowError(reply)) {
        _skipBtn->Show();
        co_return AfterAlert({this, &GuideWnd::Resume});
    }
    DropHelpWnd();
    // A due step belonged to the group that is being left and must not run in what follows.
    _isHeld = _isStepDue = false;
    if (group->Id == Battle_2_GroupId) co_return StopGuideToReloginToMainWnd();
    ExitBattle1ToMain();
}

void GuideWnd::Resume() {
    ShowOverlay(true);
    // Released before RunNext, which would otherwise only mark the step as due again.
    _isHeld = false;
    if (std::exchange(_isStepDue, false)) RunNext();
}

// The end.

void GuideWnd::StopGuideToReloginToMainWnd() {
    if (_isEnding) return;  // before the login, a player who has given up on the connection may try again
    _isHeld = true;
    HideAll();
    GData::PermanentControl->OpenConnecting();
    // A frame later, since the callback comes while the network is still at work.
    Service<Network>().WndSendReconnect(true, {this, [this] {
        // Turns away a second call during the frame before LeaveAfterLogin runs.
        _isEnding = true;
        DelayToDo(0, {this, &GuideWnd::LeaveAfterLogin});
    }});
}

void GuideWnd::LeaveAfterLogin() {
    GData::PermanentControl->CloseConnecting();
    if (_stageInfoWnd) _stageInfoWnd->StageInfoWnd_CloseWnd_ForGuide();
    if (_teamWnd) _teamWnd->TeamWnd_CloseWnd_ForGuide();
    // Copied out first because RunEnd closes the overlay, and its members should not be read after
    // that.
    const Handle<BattleWnd> battle = _battleWnd;
    const Row<StageSetting> stage = _battle2_StageXml;
    RunEnd();
    GData::Arrival.IsFirsLogin = true;
    if (battle) return battle->ExitBattle_2_ForGuide(stage);
    if (MainScreen::Instance) MainScreen::Instance->MainSceneOpen_ForGuide();
}

}  // namespace game
