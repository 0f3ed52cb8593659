#include "ui/home/bar/MainMenuSet.h"

#include "core/Widgets.h"
#include "settings/SmallRows.h"
#include "state/managers/BannerManager.h"
#include "state/managers/LoginGiftManager.h"
#include "ui/arrive/ArriveWnd.h"
#include "ui/gifts/GiftBoxWnd.h"
#include "ui/gifts/LoginGiftWnd.h"
#include "ui/guild/GuildWnd.h"
#include "ui/home/EntryTips.h"
#include "ui/items/WarehouseWnd.h"
#include "ui/news/ActivityListWnd.h"
#include "ui/news/AnnouncementWnd.h"
#include "ui/profile/SettingWnd.h"
#include "ui/quests/QuestWnd.h"
#include "ui/ranking/RankingWnd.h"
#include "ui/residents/ResidentWnd.h"
#include "ui/shared/help/HelpListWnd.h"
#include "ui/shared/screens/ScreenWindow.h"
#include "ui/shared/ways/BannerRouter.h"
#include "ui/shop/BuyPointLogWnd.h"
#include "ui/stages/explore/ExploreWnd.h"
#include "ui/widgets/progress/UnlockSystemWnd.h"

namespace game {

COMPONENT_FIELDS(MainBar::MainMenuSet, _menuBtn, _menuMask, _menuObj, _loginGiftBtnMask, _itemBtn, _friendBtn, _loginGiftBtn, _rankingBtn,
                 _helpBtn, _settingBtn, _checkPointBtn, _announcementBtn, _activityListBtn, _questBtn, _residentBtn, _exploreBtn, _guildBtn,
                 _giftBoxBtn, _exploreLockBtn, _guildLockBtn, _residentLockBtn, _announcementBtnTip, _activityListTip, _questBtnTip,
                 _exploreBtnTip, _giftBoxBtnTip, _residentBtnTip)

void MainBar::MainMenuSet::Init() {
    SetMenuActive(false);
    // An empty action only closes the menu.
    const std::pair<Handle<Button>, Action<>> entries[] {
        {_itemBtn, [] { WarehouseWnd::Create(0); }},
        {_friendBtn, {}},
        {_loginGiftBtn, [] { LoginGiftWnd::Create({}); }},
        {_rankingBtn, &RankingBtnClick},
        {_helpBtn, [] { HelpListWnd::Create(); }},
        {_settingBtn, [] { SettingWnd::Create(SettingWnd::OpenMode::None); }},
        {_checkPointBtn, [] { BuyPointLogWnd::Create(); }},
        {_announcementBtn, [] { AnnouncementWnd::Create(0); }},
        {_activityListBtn, [] { ActivityListWnd::Create(0, &ClickActivityList, false); }},
        {_questBtn, [] { QuestWnd::Create(); }},
        {_residentBtn, [] { ResidentWnd::Create(); }},
        {_exploreBtn, [] { ExploreWnd::Create(); }},
        {_guildBtn, [] { GuildWnd::Create(); }},
        {_giftBoxBtn, [] { GiftBoxWnd::Create(); }},
        {_menuMask, {}},
    };
    for (const auto& [button, open] : entries) {
        button->Click.Add({this, [this, open] {
            open();
            SetMenuActive(false);
        }});
    }
    _menuBtn->Click.Add({this, &MainMenuSet::OpenOrClose});
    _exploreLockBtn->Click.Add([] { UnlockSystemWnd::LockBtnClickInfo(WndOpenType::探索); });
    _guildLockBtn->Click.Add([] { UnlockSystemWnd::LockBtnClickInfo(WndOpenType::公會); });
    _residentLockBtn->Click.Add([] { UnlockSystemWnd::LockBtnClickInfo(WndOpenType::派駐); });
}

void MainBar::MainMenuSet::SetMenuActive(bool active) {
    _menuObj->Show(active);
    _menuMask->Show(active);
}

void MainBar::MainMenuSet::OpenOrClose() {
    SetMenuActive(!_menuObj->IsShown());
    if (_menuObj->IsShown()) UpdateTips();
}

void MainBar::MainMenuSet::UpdateTips() {
    _loginGiftBtnMask->Show(Service<LoginGiftManager>().GetLoginGiftOpenDatas().IsEmpty());
    _exploreLockBtn->Show(!UnlockSystemWnd::IsWndOpen(WndOpenType::探索));
    _guildLockBtn->Show(!UnlockSystemWnd::IsWndOpen(WndOpenType::公會));
    _residentLockBtn->Show(!UnlockSystemWnd::IsWndOpen(WndOpenType::派駐));
    _announcementBtnTip->Show(Service<BannerManager>().AnnouncementTip());
    _activityListTip->Show(Service<BannerManager>().ActivityListTip());
    _questBtnTip->Show(EntryTips::Quests() > 0);
    _exploreBtnTip->Show(EntryTips::Explore());
    _giftBoxBtnTip->Show(EntryTips::GiftBox());
    _residentBtnTip->Show(!_residentLockBtn->IsShown() && EntryTips::Resident());
}

void MainBar::MainMenuSet::RankingBtnClick() {
    const Handle<ArriveWnd> event = ScreenWindow::NowOpenWnd().As<ArriveWnd>();
    if (event) return event->GoRankingWnd();
    RankingWnd::Create();
}

void MainBar::MainMenuSet::ClickActivityList(Ref<BannerActivityListData> data) {
    BannerRouter::Go(data, {.StageNeedsId = false});
}

}  // namespace game
