// The overlay, and how it runs the rows of a group.

#include "ui/tutorial/GuideWnd.h"

#include "core/GameDefine.h"
#include "core/PermanentControl.h"
#include "core/Tables.h"
#include "core/Widgets.h"
#include "core/alerts/AlertTexts.h"
#include "core/alerts/AlertWnd.h"
#include "settings/RowSearch.h"
#include "ui/shared/help/HelpWnd.h"
#include "ui/shared/screens/MainScreen.h"
#include "ui/story/DialogLoadScreen.h"
#include "ui/tutorial/GuideControlSet.h"

namespace game {

namespace {

// Plays a tutorial group row by row on an overlay that keeps presses from the windows beneath.
// Load opens the overlay or reuses the one in Instance, SetGroup collects the rows, and RunNext
// moves on by one row, shows it as a frame, a story or a help page, and then calls the operation
// that the row names. Taps, finished stories, operations and window hooks all lead back to RunNext
// and share _nowRunIndex, so SetGroup has to come before the first of them. When the rows run out,
// the overlay clears Instance and closes.
constexpr int kCameraOverHome = 3, kUsualCamera = 1;

Routine RunAfter(float seconds, Action<> action) {
    co_await Seconds {seconds};
    action();
}

}  // namespace

COMPONENT_FIELDS(GuideWnd, _view, _maskLock, _holeMask, _spMask, _objCloseMask, _skipBtn, _maskBtn, _sltBtn, _controlSet)
const WindowSetup GuideWnd::Setup {.Template = Path, .Back = BackKey::None};

GuideWnd::Operation GuideWnd::FindOperation(const Text& name) {
    // The keys must match the CallFunction texts of the guide rows letter for letter, odd
    // spellings included. The three round-end names share HideAll, which does not advance: the
    // group then rests until something else, such as Battl1_Round2_Start, calls RunNext.
    static constexpr std::pair<std::string_view, Operation> kOperations[] {
        {"OpenSpecialHelpWnd", &GuideWnd::OpenSpecialHelpWnd},
        {"CloseHelpWnd", &GuideWnd::CloseHelpWnd},
        {"SendGuideEnd_Battle_1", &GuideWnd::SendGuideEnd_Battle_1},
        {"SendGuideEnd_DrawCard", &GuideWnd::SendGuideEnd_DrawCard},
        {"SendGuideEnd_HeroBook", &GuideWnd::SendGuideEnd_HeroBook},
        {"SendGuideEnd_Battle2", &GuideWnd::SendGuideEnd_Battle2},
        {"OpenCreatePlayerWnd", &GuideWnd::OpenCreatePlayerWnd},
        {"GoToDrawCardGuide", &GuideWnd::GoToDrawCardGuide},
        {"GoToBattle2Guide", &GuideWnd::GoToBattle2Guide},
        {"DrawCardGuide_OpenMainWnd", &GuideWnd::DrawCardGuide_OpenMainWnd},
        {"DrawCardEndToMainWnd", &GuideWnd::DrawCardEndToMainWnd},
        {"ExitBattle1ToMain", &GuideWnd::ExitBattle1ToMain},
        {"StopGuideToReloginToMainWnd", &GuideWnd::StopGuideToReloginToMainWnd},
        {"OpenBattle_1_StartDialog", &GuideWnd::OpenBattle_1_StartDialog},
        {"GoToGuideBattle_1", &GuideWnd::GoToGuideBattle_1},
        {"OpenBattle_1_EndDialog", &GuideWnd::OpenBattle_1_EndDialog},
        {"Battle1_SelectNomarlATK", &GuideWnd::Battle1_SelectNomarlATK},
        {"Battle1_SelectSkill1", &GuideWnd::Battle1_SelectSkill1},
        {"Battle1_SelectAceSkill", &GuideWnd::Battle1_SelectAceSkill},
        {"Battle1_Round1_GuideEnd", &GuideWnd::HideAll},
        {"Battle1_Round2_GuideEnd", &GuideWnd::HideAll},
        {"GoStageAreaWnd", &GuideWnd::GoStageAreaWnd},
        {"GoStageMapWnd", &GuideWnd::GoStageMapWnd},
        {"OpenStageInfoWnd", &GuideWnd::OpenStageInfoWnd},
        {"OpenTeamWnd", &GuideWnd::OpenTeamWnd},
        {"TeamWnd_AutoEditTeam", &GuideWnd::TeamWnd_AutoEditTeam},
        {"TeamWnd_SaveTeam", &GuideWnd::TeamWnd_SaveTeam},
        {"StageInfoWnd_SetTeamInfo", &GuideWnd::StageInfoWnd_SetTeamInfo},
        {"GoToGuideBattle_2", &GuideWnd::GoToGuideBattle_2},
        {"Battle2_ChangePosition", &GuideWnd::Battle2_ChangePosition},
        {"Battle2_SelectTarget", &GuideWnd::Battle2_SelectTarget},
        {"Battle2_SetFree", &GuideWnd::Battle2_SetFree},
        {"Battle2_Round1_GuideEnd", &GuideWnd::HideAll},
        {"GoDrawCardWnd", &GuideWnd::GoDrawCardWnd},
        {"DrawCardStart", &GuideWnd::DrawCardStart},
        {"GoHeroBookWnd", &GuideWnd::GoHeroBookWnd},
        {"HeroBookWnd_ChangeTab", &GuideWnd::HeroBookWnd_ChangeTab},
        {"HeroBookWnd_OpenHeroDialog", &GuideWnd::HeroBookWnd_OpenHeroDialog},
        {"HeroBookWnd_OpenHeroDialog_Rver", &GuideWnd::HeroBookWnd_OpenHeroDialog_Rver},
        {"GoHeroStrengthenWnd_Favorability", &GuideWnd::GoHeroStrengthenWnd_Favorability},
        {"HeroStrengthenWnd_Add_Favorability", &GuideWnd::HeroStrengthenWnd_Add_Favorability},
        {"HeroStrengthenWnd_GoHeroBookWnd", &GuideWnd::HeroStrengthenWnd_GoHeroBookWnd},
    };
    const auto* found = std::ranges::find(kOperations, name.View(), &std::pair<std::string_view, Operation>::first);
    return found == std::end(kOperations) ? nullptr : found->second;
}

bool GuideWnd::HasOperation(const Text& name) {
    return FindOperation(name) != nullptr;
}

// Opening and closing.

void GuideWnd::Create(MainGuideFlagType mainGuideFlag, Action<> loadEnd) {
    GData::PermanentControl->OpenLoadWnd(Load(mainGuideFlag, std::move(loadEnd)));
}

// On failure the alert's action calls Create with the same arguments, so the player can try again.
// loadEnd has not run by then, and so runs only on an attempt that succeeds.
Routine GuideWnd::Load(MainGuideFlagType mainGuideFlag, Action<> loadEnd) {
    if (!Instance) co_await OpenInLine<GuideWnd>();
    if (!Instance) {
        AlertWnd::Create({}, FormatString(kAlertFailure, Path), {},
                         {GData::PermanentControl.Get(), [=] { Create(mainGuideFlag, loadEnd); }});
        co_return;
    }
    loadEnd();
    Instance->SetRunMainGuide(mainGuideFlag);
}

void GuideWnd::SetData() {
    Instance = this;
    GData::EscapeManager->GuidwLock = true;
    _skipBtn->Click.Add({this, &GuideWnd::AskToSkip});
    _sltBtn->Click.Add({this, &GuideWnd::RunNext});
    _controlSet->Init();
    _objCloseMask->Hide();
    HideAll();
}

// Delete comes first so that Instance is empty at once and does not wait for the window's
// destruction. Close is used because CloseWnd is overridden to run a step.
void GuideWnd::RunEnd() {
    Delete();
    Close();
}

void GuideWnd::Delete() {
    // Another overlay may have taken Instance over, and its registration and lock must survive the
    // destruction of this one. After RunEnd, OnDestroyed gets here a second time, finds Instance
    // empty and merely clears the lock again.
    if (Instance && Instance.Get() != this) return;
    Instance = {};
    if (GData::EscapeManager) GData::EscapeManager->GuidwLock = false;
}

void GuideWnd::OnDestroyed() {
    Delete();
    Window::OnDestroyed();
}

void GuideWnd::SetMainScreen(const Handle<MainScreen>& mainScreen) {
    _mainScreen = mainScreen;
}

// The steps.

Array<Row<GuideSetting>> GuideWnd::GetShowData(uint32_t groupId) {
    const RVersionTyoe build = GameDefine::IsR18 ? RVersionTyoe::R18 : RVersionTyoe::Normal;
    return SortedById(RowsWhere(Tables().Guide, [&](Row<GuideSetting> row) {
        // Rows with RVersion None belong to both builds. In an R18 build, a group with a None, a
        // Normal and an R18 row keeps the first and the last.
        return row->GroupId == groupId && (row->RVersion == RVersionTyoe::None || row->RVersion == build);
    }));
}

void GuideWnd::SetGroup(uint32_t groupId) {
    // RunNext increments before it reads, so -1 makes row 0 the first. With three rows the calls
    // give 0, 1 and 2, and the fourth reaches 3 and ends the overlay; a group without rows ends it
    // on the first call.
    _nowRunIndex = -1;
    _showDatas = GetShowData(groupId);
    // The home window may open before the first step does, and must take no press meanwhile.
    HideAll();
    _maskLock->Show();
}

void GuideWnd::RunNext() {
    // While a skip or the final login is pending, calls are not queued but noted in one flag, so
    // several of them lead to a single step in Resume.
    if (_isHeld) {
        _isStepDue = true;
        return;
    }
    ++_nowRunIndex;
    if (std::cmp_greater_equal(_nowRunIndex, _showDatas.Count())) return RunEnd();
    const Row<GuideSetting> row = _showDatas[_nowRunIndex];
    _nowGuideXml = row;
    const Handle<GuideWnd> self = this;
    // A row that lacks its help ids or its dialog id falls through to ShowStep and appears as an
    // ordinary step.
    if (row->ActionType == GuideActionType::Help && row->HelpWnd_GroupId() != 0 && row->HelpWnd_SubGroupId() != 0) {
        HideAll();
        HelpWnd::CreateForGuid(row->HelpWnd_GroupId(), row->HelpWnd_SubGroupId(), {this, &GuideWnd::RunNext});
    } else if (row->ActionType == GuideActionType::Dialog && row->DialogId() != 0) {
        HideAll();
        const bool isAtHome = _mainScreen && MainScreen::IsMainWinOpen();
        DialogLoadScreen::Create(row->DialogId(), isAtHome ? kCameraOverHome : kUsualCamera, {this, &GuideWnd::RunNext});
    } else {
        ShowStep(*row);
    }
    // A story or a help that ends at once may have ended the overlay.
    if (self) CallFunction(*row);
}

void GuideWnd::ShowStep(const GuideSetting& row) {
    // An EmprySet row has no frame and takes no tap, so it relies on its operation or a hook to go
    // on. _maskLock still covers the windows meanwhile.
    const bool isSeen = row.ActionType != GuideActionType::EmprySet;
    if (isSeen) {
        _controlSet->SetData(ControlSetData(row));
    } else {
        _controlSet->HideAll();
    }
    _sltBtn->Show(isSeen);
    _maskBtn->Show(isSeen);
    _maskLock->Show();
    _skipBtn->Show((row.GroupId == Battle_1_GroupId && _battle_1_Group_Skip_Active) || row.GroupId == Battle_2_GroupId);
    CoverWindows();
}

// Comes last in RunNext, since an operation may itself run a step, load another group or end the
// overlay. An unknown name is logged; a visible step can still be tapped away, but an EmprySet row
// would leave the group stuck, so it moves on here.
void GuideWnd::CallFunction(const GuideSetting& row) {
    if (row.CallFunction.IsEmpty()) return;
    if (const Operation operation = FindOperation(row.CallFunction)) return (this->*operation)();
    Log::Error(Format("Step {0} of the tutorial names the unknown operation '{1}'.", row.Id, row.CallFunction));
    if (row.ActionType == GuideActionType::EmprySet) RunNext();  // it shows nothing to tap
}

// A tap beside the frame advances unless the row has both SltShow and SltClick set; then the tap
// has to hit _sltBtn. Without a current row it advances too.
void GuideWnd::CloseWnd() {
    if (!_nowGuideXml || !_nowGuideXml->SltShow || !_nowGuideXml->SltClick) RunNext();
}

void GuideWnd::DelayToDo(float seconds, Action<> action) {
    Start(RunAfter(seconds, std::move(action)));
}

// Showing and hiding.

/// Lifts the overlay above the pop-ups on its canvas, and an open alert above the overlay.
void GuideWnd::CoverWindows() {
    for (const Handle<SceneObject>& sibling : Object().Parent()->Children()) {
        if (sibling->Get<Window>() && sibling->Index() > Object().Index()) Object().SetIndex(sibling->Index());
    }
    if (AlertWnd::Instance) AlertWnd::Instance->Object().MoveToLast();
}

void GuideWnd::ShowOverlay(bool shown) {
    _view->Show(shown);
    if (_helpWnd) _helpWnd->Show(shown);
}

// Clears the controls of a step but leaves _view active, so the next step can show them again.
// _objCloseMask is not touched: whoever shows it must also hide it.
void GuideWnd::HideAll() {
    _controlSet->HideAll();
    for (const Handle<Button>& button : {_sltBtn, _maskBtn, _skipBtn}) button->Hide();
    _maskLock->Hide();
    _spMask->Hide();
}

void GuideWnd::AfterAlert(Action<> action) {
    Start(AwaitAlert(std::move(action)));
}

Routine GuideWnd::AwaitAlert(Action<> action) {
    ShowOverlay(false);
    // The alert's action would not do: another alert, like that of a lost connection, replaces it.
    co_await NextFrame {};
    co_await Until {[] { return !AlertWnd::Instance || !AlertWnd::Instance->IsShown(); }};
    ShowOverlay(true);
    action();
}

// Help pages that a step closes.

void GuideWnd::OpenSpecialHelpWnd() {
    HideAll();
    _maskLock->Show();
    _maskBtn->Show();
    HelpWnd::CreateForGuidToClose(_nowGuideXml->HelpWnd_GroupId(), _nowGuideXml->HelpWnd_SubGroupId());
}

void GuideWnd::SetHelpWnd(const Handle<HelpWnd>& helpWnd) {
    _helpWnd = helpWnd;
    CoverWindows();
}

void GuideWnd::CloseHelpWnd() {
    DropHelpWnd();
    RunNext();
}

void GuideWnd::DropHelpWnd() {
    // The member is emptied before the page closes, so anything that the closing sets off finds no
    // page, and a second call does nothing.
    const Handle<HelpWnd> help = std::exchange(_helpWnd, {});
    if (help) help->CloseWnd_ForGuide();
}

}  // namespace game
