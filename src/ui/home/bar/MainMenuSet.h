#pragma once

#include "protocol/records/Banners.h"
#include "ui/home/bar/MainBar.h"

namespace game {

/// The menu that folds out of the main bar. Its badges are worked out when it opens.
class MainBar::MainMenuSet final : public Component {
    COMPONENT(MainMenuSet)

public:
    void Init();
    void SetMenuActive(bool active);
    void OpenOrClose();
    static void ClickActivityList(Ref<BannerActivityListData> data);

private:
    Handle<Button> _menuBtn, _menuMask;
    Handle<SceneObject> _menuObj, _loginGiftBtnMask;
    Handle<Button> _itemBtn, _friendBtn, _loginGiftBtn, _rankingBtn, _helpBtn, _settingBtn, _checkPointBtn, _announcementBtn,
        _activityListBtn, _questBtn, _residentBtn, _exploreBtn, _guildBtn, _giftBoxBtn;
    Handle<Button> _exploreLockBtn, _guildLockBtn, _residentLockBtn;
    Handle<SceneObject> _announcementBtnTip, _activityListTip, _questBtnTip, _exploreBtnTip, _giftBoxBtnTip, _residentBtnTip;

    void UpdateTips();
    static void RankingBtnClick();
};

}  // namespace game
