/*
 * Declares the profile window, whose methods form two groups: some fill labels and pictures from
 * the managers, the others answer buttons by opening a window or sending a request. After a change
 * the filling methods run again, so the class keeps no copy of the profile values.
 */
#pragma once

#include "core/Busy.h"
#include "ui/shared/screens/ScreenWindow.h"

namespace protocol {
struct M2C_SetMainHero;
}

namespace game {

class BattleUnit;
class DesignationObj;
class HeroPicObj;

/// The player's profile, with the ways to change it.
class PlayerInfoWnd final : public ScreenWindow {
    COMPONENT(PlayerInfoWnd)

public:
    static const WindowSetup Setup;
    static void Create();
    static Array<Text> Assets();
    void SetData();

protected:
    void OnCreated() override;
    void OnOutdated() override;

private:
    // The atlases and handles from here down to _editAchievementBtnTip are all listed in
    // COMPONENT_FIELDS in the source file; a renamed or added one must be changed there too.
    Asset<SpriteAtlas> _itemSmallAtlas, _heroAtlas;
    Handle<Image> _bg, _heroIcon, _moneyIcon, _pointIcon;
    Handle<HeroPicObj> heroPicObj;
    Handle<DesignationObj> _designationObj;
    Handle<Label> _playerName, _inviteId, _message, _guildName, _birthday, _mainStage, _totalHeroAmount, _moneyAmount, _pointAmount,
        _loginDays, _continuousLoginDays;
    Handle<Button> _editPlayerNameBtn, _editAchievementBtn, _copyInviteIdBtn, _editMessageBtn, _changeDisplayPicBtn, _changeMainHeroBtn,
        _editBirthdayBtn, _openPointDetailBtn, _heroViewChangeBtn;
    Handle<SceneObject> _editAchievementBtnTip;
    Busy _busy;

    void ShowProgress();
    void ShowCoins();
    void UpdateTexts();
    void UpdateHero();
    Asset<Sprite> DisplayPicture() const;

    void EditAchievement();
    void ChangeMainHero();
    void SelectHeroBack(Ref<BattleUnit> hero);
    void SetMainHeroRecv(Ref<M2C_SetMainHero> reply);
    void ChangeHeroView();
};

}  // namespace game
