#pragma once

#include "core/Busy.h"
#include "ui/shared/screens/ScreenWindow.h"

namespace protocol {
struct BannerActivityListData;
struct M2C_LoadTempleWnd;
}  // namespace protocol

namespace game {

enum class ArriveType : uint8_t;
enum class PVPBattleType : int32_t;
enum class WndOpenType : int32_t;
struct AdventureMode;

/// The card of one mode in the hub.
class StageAreaEntry final : public Component {
    COMPONENT(StageAreaEntry)

public:
    void SetData(const AdventureMode& mode, const Asset<SpriteAtlas>& icons);
    void OnClick(Action<> click);
    bool IsLocked() const { return _lock->IsShown(); }

private:
    Handle<Button> _btn;
    Handle<Image> _icon;
    Handle<SceneObject> _lock, _tip, _eventMark, _noteFrame;
    Handle<Label> _note;
};

/// The adventure hub. `AdventureMode` works out what its cards show.
class StageAreaWnd final : public ScreenWindow {
    COMPONENT(StageAreaWnd)

public:
    static const WindowSetup Setup;
    static void Create();
    void SetData();

    /// Opens an event from its banner. Reward events lead back to the hub.
    static void ClickActivityList(Ref<BannerActivityListData> data);
    /// For a tower or an expedition with this id: opens its event while that is open, else the hub.
    static void BackToEventOrHub(ArriveType type, uint32_t id);

protected:
    void OnCreated() override;
    void OnOutdated() override { ShowEntries(); }

private:
    Asset<SpriteAtlas> _stageAreaIcon;
    Handle<StageAreaEntry> _mainStageBtn, _challengeStageBtn, _challengeAPStageBtn, _towerBtn, _expeditionBtn, _pvpBtn, _pvp_3v3_Btn,
        _arriveBtn, _guildBossBtn, _permanentRaidBtn, _damageBattleBtn, _templeBtn;
    Handle<Button> _singleArriveBtn;
    Handle<Image> _singleArriveBanner;
    Text _pvpOpenError, _pvp_3v3_OpenError;  // why an arena did not open; a further press says it again without asking, until the next day
    DateTime _openErrorsEnd;
    Busy _busy;

    /// On a locked card, a press tells how to unlock the feature, or runs `closed` if that is unlocked.
    void Bind(const Handle<StageAreaEntry>& entry, WndOpenType type, Action<> open, Action<> closed = {});
    void ShowEntries();
    void OpenPvp(PVPBattleType type);
    void OpenTemple();
    void RecvLoadTempleWnd(Ref<M2C_LoadTempleWnd> reply);
};

}  // namespace game
