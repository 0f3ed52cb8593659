#pragma once

#include "core/Ask.h"
#include "ui/shared/screens/ScreenWindow.h"
#include "ui/widgets/lists/ListView.h"

namespace protocol {
struct M2C_TowerCreateAndDailyAward;
struct M2C_TowerCureHero;
}  // namespace protocol

namespace game {

class HelpBtn;
class ResShowObj;
class TowerStageObj;
class TowerTrack;
enum class DifficultType : uint8_t;
struct MonsterGroupSetting;
struct TowerSetting;
struct TowerStageSetting;

/// The floors of a tower. Tower 1 is permanent and cures heroes for free; the others belong to events.
class TowerStageWnd final : public ScreenWindow {
    COMPONENT(TowerStageWnd)

public:
    struct Call {
        Row<TowerSetting> Tower;
        /// The floor of the battle from which the player comes.
        Row<TowerStageSetting> Fought {};
        /// Set if the server was asked before the window opened.
        Ref<M2C_TowerCreateAndDailyAward> Reply {};
    };

    static const WindowSetup Setup;
    static void Create(uint32_t towerId = 1);
    static void CreateWithTowerStage(uint32_t towerStageId);
    static Text ArrivePicPath(const Text& picName);
    static Array<Text> Assets(const Call& call);
    void SetData(const Call& call);

protected:
    void OnCreated() override;
    void OnOutdated() override;
    void Back() override;

private:
    Asset<SpriteAtlas> _itemSmallAtlas;
    Handle<Label> _title, _openTime, _name, _lastCanBattleHero, _cureCoolDownTime, _cureItemAmount, _cureItemName, _openStageText;
    Handle<Button> _normalBtn, _exBtn, _emenyInfoBtn, _openStageBtn, _cureBtn, _cureItemAddBtn, _dailyAwardBtn;
    Handle<HelpBtn> _helpBtn;
    Handle<ResShowObj> _towerItemResShowObj;
    Handle<SceneObject> _cureCoolDownTimeObj, _cureBtnMask, _cureItemAmountObj;
    Handle<Image> _cureItemIcon, _logoPic, _bar_bg, _bar_handle;
    Handle<TowerTrack> _normalTrack, _exTrack;
    Handle<ScrollList> _scroller;
    Handle<TowerStageObj> _cellTemplate;

    Row<TowerSetting> _tarTower;
    Asset<SpriteAtlas> _atlasAsset;
    bool _exMode = false;
    Row<TowerStageSetting> _selectXml;
    ListView<Row<TowerStageSetting>, TowerStageObj> _list;
    Busy _busy;

    static Routine CreateAndTakeDailyAward(Row<TowerSetting> tower);
    bool IsPermanent() const;
    WndGroupValueType HelpGroup() const;
    TowerTrack& Track() const;

    void SetTheme();
    void SetItems();
    void InitList();
    void ShowHelpAndAward(const Ref<M2C_TowerCreateAndDailyAward>& reply);
    void ShowDailyAward(const Ref<M2C_TowerCreateAndDailyAward>& reply);
    /// Lets the monsters play their entrance, and then announces the EX floor that the last battle has opened, if any.
    Routine AfterOpening(Row<TowerStageSetting> openedExFloor);

    void ShowTrack(bool ex);
    void SetNormalExBtnActive();
    void ReloadData();
    void SetInfo(int32_t moveFloorAmount);
    void TowerStageObjCallBack(Row<TowerStageSetting> floor);
    void TowerStageMonsterCallBack(Row<MonsterGroupSetting> monster);
    void RunFloorEnd();
    void SendCreateBattle(Row<TowerStageSetting> floor);
    void GoToShop(uint32_t tabId);

    void UpdateHeroDeadCount();
    void UpdateCureTime();
    void CureBtnClick();
    void SendCure();
    void TowerCureHeroRecv(Ref<M2C_TowerCureHero> reply);
};

}  // namespace game
