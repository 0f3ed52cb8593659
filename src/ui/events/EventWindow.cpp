#include "ui/events/EventWindow.h"

#include "core/GameDefine.h"
#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "protocol/Activities.h"
#include "rules/items/ItemRows.h"
#include "state/managers/ActivityDialogRecordManager.h"
#include "state/managers/ActivityRewardManager.h"
#include "state/managers/ItemManager.h"
#include "ui/story/DialogLoadScreen.h"
#include "ui/widgets/buttons/HelpBtn.h"
#include "ui/widgets/counters/ResShowObj.h"
#include "ui/widgets/loading/PicturePath.h"
#include "ui/widgets/rewards/RewardName.h"
#include "ui/widgets/time/PeriodText.h"

namespace game {

COMPONENT_FIELDS(EventWindow, _resShowObj)

namespace {

Busy entering;

bool IsRunning(const ActivityRewardGroupSetting& event) {
    return event.Open && event.IsTimeOpen(GData::ServerTime());
}

/// The text for an event that is closed by the device's clock; 0 while it is open.
uint32_t ClosedText(const EventDoor& door, const ActivityRewardGroupSetting& event) {
    const DateTime now = Clock::UtcNow();
    if (!event.Open) return door.NotYet;
    if (event.IsTimeOpen(now)) return 0;
    return InWindow(now, DateTime(), event.EndTime) ? door.NotYet : door.Over;
}

Text ThemePathOf(const EventWindow::Visit& visit) {
    const Text& folder = visit.Event->ThemePath;
    if (!visit.Door->HasTheme || folder.IsEmpty()) return {};
    return GameDefine::LoadDataPath(folder + "/" + folder.Split("/").Last() + ".spriteatlas");
}

}  // namespace

void EventWindow::Enter(const EventDoor& door, uint32_t activityRewardId, Ref<CallBackWnd> backWndObj, Preparation prepare, Opener open) {
    const Row<ActivityRewardGroupSetting> event = Tables().ActivityRewardGroups.Find(activityRewardId);
    if (entering || !event || event->ActivityType != door.Type) return;
    if (!door.TellsWhenClosed && !IsRunning(*event)) return;
    if (const uint32_t closed = ClosedText(door, *event)) {
        AlertWnd::Create(closed);
        return;
    }
    GData::PermanentControl->Start(CheckLoadWnd({&door, event, std::move(backWndObj)}, prepare, open, entering.Take()));
}

Routine EventWindow::CheckLoadWnd(Visit visit, Preparation prepare, Opener open, Busy::Hold) {
    const uint32_t id = visit.Event->Id;
    bool isReady = true;
    if (prepare) co_await prepare(id, isReady);
    if (!isReady) co_return;
    if (visit.Event->StartDialog != 0 && !Service<ActivityDialogRecordManager>().HaveStartRecord(visit.Door->Story, id)) {
        const auto reply = co_await Ask(New<C2M_ActivityDialogRecordAdd>({.DialogType = visit.Door->Story, .SettingId = id}));
        if (!reply || ActivityDialogRecordManager::CheckError(reply)) co_return;
        visit.PlayStartDialog = true;
    }
    if (visit.Door->TrustsDeviceClock || IsRunning(*visit.Event)) open(visit);
}

Array<Text> EventWindow::Assets(const Visit& visit) {
    return {PicturePath(visit.Event->Bg), PicturePath(visit.Event->TitleBanner), ThemePathOf(visit)};
}

void EventWindow::SetData(const Visit& visit) {
    const EventDoor& door = *visit.Door;
    const ActivityRewardGroupSetting& event = *visit.Event;
    _rewardGroupXml = visit.Event;
    _requests.FinishDialog = event.FinishDialog;
    _themeAtlas = Loaded<SpriteAtlas>(ThemePathOf(visit));
    PlayEventMusic(event.BGM);
    const Text period =
        door.Period == 0 ? EventPeriodText(event.StartTime, event.EndTime) : PeriodText(door.Period, event.StartTime, event.EndTime);
    ShowHeader({.Name = event.Name,
                .Bg = event.Bg,
                .TitleBanner = event.TitleBanner,
                .HeroBookId = event.HeroBookId,
                .MovesAtMaxRank = door.MovesAtMaxRank,
                .Period = period,
                .BackToOpener = door.BackToOpener,
                .BackHome = door.BackHome},
               visit.Back);
    _resShowObj->Show(bool(Tables().Item.Find(event.CostItemId)));
    _resShowObj->SetData(event.CostItemId);
    // Several games share a group of help pages, where each event has its own.
    for (const Handle<HelpBtn>& button : Object().AllBelow<HelpBtn>(/*hiddenToo=*/true)) button->PageId = event.Id;
    SetUp();

    const Action<> help {this, [this, kind = door.Help] { ShowHelp(kind); }};
    if (!visit.PlayStartDialog) return help();
    DialogLoadScreen::Create(event.StartDialog, help);
}

Ref<ActivityRewardData> EventWindow::Record() const {
    return Service<ActivityRewardManager>().GetData(_rewardGroupXml->Id);
}

Asset<Sprite> EventWindow::ThemeSprite(const Text& name) const {
    return _themeAtlas && !name.IsEmpty() ? _themeAtlas->Find(name) : nullptr;
}

int64_t EventWindow::HeldCostItems() const {
    return Service<ItemManager>().GetItemAmount(_rewardGroupXml->CostItemId);
}

Text EventWindow::CostItemName() const {
    return ItemName(_rewardGroupXml->CostItemId);
}

void EventWindow::TellWhyLocked(int64_t plays, int64_t left) {
    constexpr uint32_t kTooFewItems = 19446, kNothingLeft = 19447;
    Text why = GetString(kTooFewItems);
    if (plays > left) why = left > 0 ? FormatString(TextId("Events.OnlyLeft"), left) : GetString(kNothingLeft);
    AlertWnd::Create(Text(), why);
}

int64_t AffordablePlays(const ActivityRewardGroupSetting& event) {
    return event.CostItemAmount == 0 ? 0 : Service<ItemManager>().GetItemAmount(event.CostItemId) / event.CostItemAmount;
}

}  // namespace game
