#pragma once

#include "engine/assets/Asset.h"
#include "ui/battle/ends/BattleReportInfo.h"
#include "ui/widgets/lists/ListView.h"

namespace game {

class PVPResult;
class PlayerLevelUp;
class SuperIcon;
class UnitControl;
class UnlockSystemWnd;

class BattleReportItem final : public ListCell {
    COMPONENT(BattleReportItem)

public:
    enum class ShowType : uint8_t { None, PVPOverweight };
    using Entry = std::pair<Ref<ShowGetResult>, ShowType>;

    void SetData(const Entry& entry);

private:
    Handle<SuperIcon> _icon;
    Handle<SceneObject> _overweightTag;
};

/// The panel after a win. Its owner sets the public fields before it starts. Its buttons answer once the opening and the pop-ups that
/// follow it are over.
class BattleReport final : public Component {
    COMPONENT(BattleReport)

public:
    std::optional<BattleReportInfo> ReportInfo;
    Asset<SpriteAtlas> PVPRankAtlas;
    Array<Handle<UnitControl>> Heros;
    bool IsReplay = false;
    Action<> BattleAgainAction, NextStageAction, BackAction;
    /// They run in this order at the end of the opening.
    Action<> LoopBattleStartWaitAction, AutoNextBattleStartWaitAction, OpenEndAction;

    // Called by the opening's animation.
    void HeroWinShow();
    void CheckLevelUp();

    /// The attempts left on the guild's boss, and the stamina to spend for the next one.
    struct GuildBossPt {
        Handle<SceneObject> _obj;
        Handle<Label> _value, _needAP;
        Handle<Image> _bar;

        void SetData(const Ref<BattleEndGuildWarInfo>& info);

        RECORD(GuildBossPt)
    };

protected:
    Routine OnStart() override;
    void OnDestroyed() override;

private:
    Handle<StatePlayer> _showAni;
    Handle<SceneObject> _starArea, _noStarWin, _levelArea, _rewardPart, _noRewardTip, _inMailTip, _battleAgainBtnMask, _nextStageBtnMask;
    Array<Handle<Image>> _stars;
    Asset<Sprite> _templeNormalStar, _templeExStar;
    Handle<PVPResult> _pvpResult;
    Handle<Label> _level, _addExp, _remainExp;
    Handle<Image> _expBar;
    GuildBossPt _guildBossPt;
    Handle<ScrollList> _scroller;
    Handle<BattleReportItem> _itemTemplate;
    Handle<Button> _battleAgainBtn, _nextStageBtn, _backBtn, _jumpMask;
    Handle<PlayerLevelUp> _playerLevelUpTemplate;
    Handle<UnlockSystemWnd> _unlockSystemWndTemplate;
    float _winPlaceScale = 1;  // of the distances between the cheering heroes

    ListView<BattleReportItem::Entry, BattleReportItem> _showGetResults;
    Handle<PlayerLevelUp> _playerLevelUp;
    Array<RoutineHandle> _winShows;
    bool _started = false;

    void ShowKind(const BattleReportInfo& info);
    void ShowLevel(const BattleReportInfo& info);
    void ShowStars(const BattleReportInfo& info);
    void ShowRewards(const BattleReportInfo& info);
    void Bind(const Handle<Button>& button, const Action<>& action);
    Vector3 WinPlace(uint32_t index) const;
    void JumpShow();
    void JumpHeroWinShow();
    void ShowUnlocks();
};

}  // namespace game
