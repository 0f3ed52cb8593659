/*
 * Opens the home window, connects its buttons and handles its folding and hiding. `Create` may
 * play videos first; `LoadWnd` then loads the display sets, opens the window and covers the time
 * until its heroes have appeared. `OnStart` connects all parts and ends with `WndStartToShow`,
 * which updates them and starts the opening routine. Most handlers only open another window.
 * Clicks on banners, in this window or in the activity list, meet in `ClickActivityList`, which
 * lets `BannerRouter` choose the way.
 */
#include "ui/home/MainWnd.h"

#include "core/PermanentControl.h"
#include "core/Widgets.h"
#include "core/assets/Insist.h"
#include "engine/render/Stage.h"
#include "engine/template/Template.h"
#include "rules/events/ActivityRewardRows.h"
#include "rules/passes/MonthlyActivityRows.h"
#include "state/managers/BannerManager.h"
#include "state/managers/Character.h"
#include "state/managers/ExploreManager.h"
#include "ui/gifts/GiftBoxWnd.h"
#include "ui/guild/GuildWnd.h"
#include "ui/home/EntryTips.h"
#include "ui/home/ExploreTagObj.h"
#include "ui/home/PlayerInfoObj.h"
#include "ui/home/banners/MarqueeObj.h"
#include "ui/home/display/MainWndAniSetWnd.h"
#include "ui/home/events/EventActivityBtnObj.h"
#include "ui/home/events/Passes.h"
#include "ui/home/events/SideButtons.h"
#include "ui/home/hero/GroundAniSet.h"
#include "ui/home/hero/HeroPicShowObj.h"
#include "ui/home/offers/MainIAPLimitTimeBtn.h"
#include "ui/news/ActivityListWnd.h"
#include "ui/news/AnnouncementWnd.h"
#include "ui/news/GetApWnd.h"
#include "ui/passes/call/NewReturnCallWnd.h"
#include "ui/passes/season/EventActivityWnd.h"
#include "ui/passes/sprint/NoviceSprintWnd.h"
#include "ui/passes/sprint/VeteranReturnsWnd.h"
#include "ui/profile/PlayerInfoWnd.h"
#include "ui/quests/QuestWnd.h"
#include "ui/raids/RaidRescueWnd.h"
#include "ui/residents/ResidentWnd.h"
#include "ui/shared/banners/BannerCarousel.h"
#include "ui/shared/screens/MainScreen.h"
#include "ui/shared/screens/VideoPlayerWnd.h"
#include "ui/shared/ways/BannerRouter.h"
#include "ui/shop/ShopWnd.h"
#include "ui/stages/explore/ExploreWnd.h"
#include "ui/tutorial/GuideWnd.h"
#include "ui/widgets/counters/ResShowObj.h"
#include "ui/widgets/effects/Tweens.h"
#include "ui/widgets/figures/HeroPicObj.h"
#include "ui/widgets/progress/UnlockSystemWnd.h"

namespace game {

COMPONENT_FIELDS(MainWnd, _HeroPicShowObj, _groundAniSet, _playerInfoObj, _moneyResShowObj, _pointResShowObj, _hideObjs, _closeHideBtn,
                 _closeHideEXBtn, _funUpDownBtns, _funUpDownTweenGroup, _announcementBtn, _activityListBtn, _questBtn, _residentBtn,
                 _exploreBtn, _guildBtn, _giftBoxBtn, _RaidRescueBtn, _exploreLockBtn, _guildLockBtn, _residentLockBtn, _funUpDownBtnTip,
                 _announcementBtnTip, _activityListTip, _questBtnTip, _exploreBtnTip, _guildBtnTip, _giftBoxBtnTip, _residentBtnTip,
                 _guildBtnTag, _questAwardTag, _raidAwardTag, _tagHeightControl, _questBtnTipNum, _questAwardText, _raidAwardText,
                 _exploreTagObj, _getApBtns, _getApBtnTips, _noviceSprintQuestBtn, _veteranReturnsBtn, _newReturnCallBtn, _battlePassBtn,
                 _問卷跳轉Btn, _noviceSprintQuestTip, _veteranReturnsTip, _newReturnCallTip, _battlePassTip, _showAPOffObj, _showBPOffObj,
                 _noviceSprintQuestText, _veteranReturnsTimeText, _newReturnCallTimeText, _正月猜拳Obj, _累計儲值Obj, _asmrObj,
                 _eventActivityBtnObj, _mainIAPLimitTimeBtn, _monthlyActivityAtlas, _mainBannerObj, _fastEntryObj, _marqueeObj)

const WindowSetup MainWnd::Setup {.Template = "Assets/Bundles/GUI/Main/MainWnd",
                                  .On = Layer::Main,
                                  .Assets = {BannerCarousel::bannerAtlasPath, BannerCarousel::arriveLogoAtlasPath}};

// Without a fresh login, or while the tutorial window exists, the list stays empty and the window
// opens at once. Otherwise the callback first records the names and then calls the overload that
// plays no videos, so the check isn't made a second time.
void MainWnd::Create() {
    const Array<Text> videos = GData::Arrival.IsLoginIn && !GuideWnd::Instance ? VideoPlayerWnd::GetMainVideoNames() : nullptr;
    if (videos.IsEmpty()) return Create({});
    VideoPlayerWnd::Create(videos, {GData::PermanentControl.Get(), [videos] {
        VideoPlayerWnd::AddMainVideoNames(videos);
        Create({});
    }});
}

void MainWnd::Create(Action<Handle<MainWnd>> callback) {
    GData::PermanentControl->OpenLoadWnd(LoadWnd(std::move(callback)));
}

Routine MainWnd::LoadWnd(Action<Handle<MainWnd>> callback) {
    auto sets = std::make_shared<DisplaySets>();
    co_await sets->WndPreloadLoad();
    // Declared outside the branch, so that a template loaded there is still held by this routine
    // while the window opens below.
    AssetLoader::LoadAssetOperation<Template> load;
    // Only with no window open is the template insisted on; otherwise the player still has a
    // window to go on with if the load fails.
    if (!MainScreen::NowOpenWnd()) {  // without any window the player can't go on
        load = AssetLoader::LoadAsync<Template>(Setup.Template);
        co_await Insist(load, Setup.Template);
    }
    co_await OpenInLine<MainWnd>(sets, callback);
    // Its heroes come some frames later. Until then the last picture stays, or the room would be seen empty.
    constexpr double kLongest = 0.25;  // seconds, as between two windows
    // The wait has a limit: begun at 10.0 seconds, it ends at about 10.25 even if a hero is still
    // loading.
    const double latest = Clock::AwakeNow() + kLongest;
    const auto isLoading = [](const Handle<HeroPicObj>& hero) { return hero->isLoading(); };
    // One frame passes before the first look. A search that finds no `HeroPicObj` at all counts as
    // finished and ends the loop at once.
    co_await EndOfFrame {};
    while (std::ranges::any_of(World::FindAll<HeroPicObj>(), isLoading) && !Clock::HasPassed(latest, Clock::AwakeNow())) {
        KeepLastPicture();
        co_await EndOfFrame {};
    }
}

// The backdrop gets its sets and the hero's object before the callback runs, so the callback
// receives a window whose backdrop is already set up.
void MainWnd::SetData(const std::shared_ptr<DisplaySets>& sets, const Action<Handle<MainWnd>>& callback) {
    _groundAniSet->Init(sets, _HeroPicShowObj);
    callback(this);
}

// All parts get their data and handlers first, because `WndStartToShow` at the end updates them
// and starts the opening routine. Nothing here suspends, so an empty routine is returned.
Routine MainWnd::OnStart() {
    _moneyResShowObj->SetData(MoneyItemId(), &OpenBuyMoney, ResShowObj::BtnType::Shop);
    _pointResShowObj->SetData(FreePointItemId(), &OpenBuyPoint, ResShowObj::BtnType::Shop);
    for (const Handle<BannerCarousel>& banners : {_mainBannerObj, _fastEntryObj})
        banners->ClickCallBack = {this, &MainWnd::ClickActivityList};
    _HeroPicShowObj->Init({this, &MainWnd::CanPlayHeroVoice});
    _groundAniSet->UpdateObj(0);
    _playerInfoObj->OpenAction = {this, &MainWnd::PlayerInfoObjAction};
    // Both buttons do the same. `HideMainUI` shows one of them at most, depending on the hero's
    // animation.
    for (const Handle<Button>& button : {_closeHideBtn, _closeHideEXBtn}) button->Click.Add({this, [this] { HideMainUI(false); }});
    InitializeEntries();
    InitializeTimedEntries();
    _marqueeObj->StartRun(this);
    WndStartToShow();
    return {};
}

void MainWnd::InitializeEntries() {
    _announcementBtn->Click.Add([] { AnnouncementWnd::Create(0); });
    _activityListBtn->Click.Add({this, [this] { OpenActivityList(0); }});
    _questBtn->Click.Add([] { QuestWnd::Create(); });
    _residentBtn->Click.Add([] { ResidentWnd::Create(); });
    _exploreBtn->Click.Add([] { ExploreWnd::Create(); });
    _guildBtn->Click.Add([] { GuildWnd::Create(); });
    _giftBoxBtn->Click.Add([] { GiftBoxWnd::Create(); });
    _RaidRescueBtn->Click.Add(&ClickRaidRescueBtn);
    // A locked entry has a button of its own, which tells about the lock instead of opening the
    // window.
    _exploreLockBtn->Click.Add([] { UnlockSystemWnd::LockBtnClickInfo(WndOpenType::探索); });
    _guildLockBtn->Click.Add([] { UnlockSystemWnd::LockBtnClickInfo(WndOpenType::公會); });
    _residentLockBtn->Click.Add([] { UnlockSystemWnd::LockBtnClickInfo(WndOpenType::派駐); });
    // Both fold buttons run the same toggle, as only one of them is visible at a time.
    for (const Handle<Button>& button : _funUpDownBtns) button->Click.Add({this, &MainWnd::FunUpDownBtnClick});
    // The fold state is static and outlasts the window, so a new window has to take it over here.
    SetFunUpDown();
}

void MainWnd::InitializeTimedEntries() {
    for (const Handle<Button>& button : _getApBtns) button->Click.Add([] { GetApWnd::Create(); });
    _noviceSprintQuestBtn->Click.Add([] { NoviceSprintWnd::Create(); });
    _veteranReturnsBtn->Click.Add([] { VeteranReturnsWnd::Create(); });
    // The row is read at the click and not when the handler is added, since it can change while
    // the window is open. It must be set whenever this button can be clicked.
    _newReturnCallBtn->Click.Add({this, [this] { NewReturnCallWnd::Load(_newReturnCallXml->Id, {this, &MainWnd::AskForCallTip}); }});
    _問卷跳轉Btn->Click.Add({this, [this] {
        // Looked up anew at the click: if the questionnaire has ended since the button was shown,
        // nothing opens.
        if (auto banner = EntryTips::Questionnaire()) OpenActivityList(banner->UniqueId);
    }});
    _battlePassBtn->Click.Add({this, &MainWnd::BattlePassBtnClick});
    _eventActivityBtnObj->Init(this, _monthlyActivityAtlas, {this, &MainWnd::UpdateAll}, {this, &MainWnd::ClickActivityList},
                               {this, &MainWnd::EventActivityCallBack});
}

void MainWnd::WndStartToShow() {
    UpdateAll();
    // This can run again in the same window, for example after a skipped tutorial. The earlier
    // routine is stopped so that two don't show their pop-ups side by side.
    _openShow.Stop();
    _openShow = Start(MainWndOpenShow());
}

void MainWnd::CloseWnd() {
    GData::PermanentControl->ExitGame();
}

void MainWnd::OnDestroyed() {
    // Another window may open while the bar is hidden: a pop-up can lead to the shop.
    if (_isHidden) MainScreen::HideMainBar(false);
    ScreenWindow::OnDestroyed();
}

void MainWnd::PlayerInfoObjAction(ActionType actionType) {
    switch (actionType) {
        case ActionType::PointShop: return OpenBuyPoint();
        case ActionType::OpenPlayerInfo: return PlayerInfoWnd::Create();
        case ActionType::Hide: return HideMainUI(true);
        case ActionType::MainAniSet:
            return MainWndAniSetWnd::Create({_groundAniSet.Get(), &GroundAniSet::ResetObj},
                                            {_groundAniSet.Get(), &GroundAniSet::SetHCGObjActive});
    }
}

void MainWnd::HideMainUI(bool hide) {
    // Remembered for `OnDestroyed`, which has to bring the bar back if the window goes while
    // hidden. The bar belongs to `MainScreen` and would otherwise stay away.
    _isHidden = hide;
    for (const Handle<SceneObject>& object : _hideObjs) object->Show(!hide);
    MainScreen::HideMainBar(hide);
    _HeroPicShowObj->HideMode = hide;
    // While hidden, exactly one of the two close buttons shows, chosen by `IsExHeroAni`; with
    // `hide` false both are off.
    _closeHideBtn->Show(hide && !_HeroPicShowObj->IsExHeroAni());
    _closeHideEXBtn->Show(hide && _HeroPicShowObj->IsExHeroAni());
}

void MainWnd::FunUpDownBtnClick() {
    _funUpDownBtnShow = !_funUpDownBtnShow;
    SetFunUpDown();
}

// Brings buttons and tween in line with the flag. Unfolded, with the flag true, button 0 shows,
// button 1 is hidden and the tween runs backward; folded, all three are the other way round.
void MainWnd::SetFunUpDown() {
    _funUpDownBtns[0]->Show(_funUpDownBtnShow);
    _funUpDownBtns[1]->Show(!_funUpDownBtnShow);
    _funUpDownTweenGroup->PlayForward = !_funUpDownBtnShow;  // it also plays when the hide mode ends
    _funUpDownTweenGroup->Play(!_funUpDownBtnShow);
}

void MainWnd::OpenBuyMoney() {
    ShopWnd::OpenBuyMoney();
}

void MainWnd::OpenBuyPoint() {
    ShopWnd::OpenBuyPoint();
}

// A banner that is to be opened as a link comes back through `OpenLink`, and the activity list
// then opens with that banner selected by its `UniqueId`.
void MainWnd::ClickActivityList(Ref<BannerActivityListData> data) {
    BannerRouter::Go(data, {.OpenLink = {this, [this](Ref<BannerActivityListData> banner) { OpenActivityList(banner->UniqueId); }}});
}

// The list gets `ClickActivityList` as its handler, so a click there takes the same way as one on
// this window's banners. The plain list button passes 0, as it has no banner to select.
void MainWnd::OpenActivityList(int64_t selectId) {
    ActivityListWnd::Create(selectId, {this, &MainWnd::ClickActivityList}, false);
}

void MainWnd::ClickRaidRescueBtn() {
    RaidRescueWnd::Create(RaidRescueWnd::PresentHelpList());
}

void MainWnd::BattlePassBtnClick() {
    // Without a row for the pass, the click does nothing.
    if (_monthlyActivityXml) Passes::Open(_monthlyActivityXml);
}

// The row of the pass button opens just as that button does. Of the others, only rows of type
// `Activity` open a window; other types and a null row do nothing.
void MainWnd::EventActivityCallBack(Row<MonthlyActivitySetting> xml) {
    if (!xml) return;
    if (xml == _monthlyActivityXml) return BattlePassBtnClick();
    if (xml->ActivityType == MonthlyActivityType::Activity) EventActivityWnd::Create(xml->Id);
}

// The reload destroys the open window, this one included, so it runs as a routine of `MainScreen`
// and not of this window.
void MainWnd::ReloadXml() {
    MainScreen::GoChangeLanguage();
}

}  // namespace game
