#pragma once

#include "core/Busy.h"
#include "ui/widgets/costs/AmountQuestion.h"
#include "ui/widgets/effects/Performance.h"
#include "ui/widgets/lists/GridView.h"

namespace protocol {
struct M2C_FastPass;
struct ShowGetResult;
}  // namespace protocol

// A fast pass wins a stage without a fight. `StageInfoWnd` opens these windows for it, one after the other.

namespace game {

class HeroSDObj;
class PlayerLevelUp;
class SkeletonAnimationMutiControl;
class SuperIcon;
class UnlockSystemWnd;
struct StageSetting;

/// Asks how often, and sends the request. It stays open if the server refuses.
class StageSkipWnd final : public AmountQuestion {
    COMPONENT(StageSkipWnd)

public:
    using Passed = Action<Ref<M2C_FastPass>, int32_t>;  // with the number of runs

    static const WindowSetup Setup;
    static void Create(Row<StageSetting> stageXml, int32_t oneCostAp, int32_t maxAmount, bool useMax, Passed callBack);
    void SetData(Row<StageSetting> stageXml, int32_t oneCostAp, const Terms& terms, Passed callBack);

protected:
    void OnAmountChanged() override;
    void SureBtnClick() override;
    /// Not during the request, or the player might miss the rewards of paid runs.
    bool CanClose() override { return !_busy; }

private:
    Handle<Label> _stageTitle, _costApOldAmount, _costApNewAmount;
    Row<StageSetting> _stageXml;
    int32_t _oneCostAp = 0, _selectAmount = 1;
    Passed _callBack;
    Busy _busy;

    void FastPassRecv(Ref<M2C_FastPass> reply);
};

/// Shows a hero of the team running through the stage. Many runs get a grander show.
class StageSkipShow final : public Performance {
    COMPONENT(StageSkipShow)

public:
    static const WindowSetup Setup;
    static void CreateToPlay(Row<StageSetting> stageXml, uint32_t team, int32_t count, Action<> end);
    static Array<Text> Assets(Row<StageSetting> stageXml, uint32_t team, int32_t count);
    void SetData(Row<StageSetting> stageXml, uint32_t team, int32_t count);

protected:
    void OnReady() override;

private:
    Handle<Image> _bg;
    Array<Handle<HeroSDObj>> _sdTrans;  // the plain run, the special one
    Handle<SkeletonAnimationMutiControl> _skeletons;
    bool _isSpecial = false;

    static Routine Run(Row<StageSetting> stageXml, uint32_t team, int32_t count, Action<> end);
};

/// Shows what the runs have brought.
class StageSkipResultWnd final : public Window {
    COMPONENT(StageSkipResultWnd)

public:
    struct CreateData {
        Array<Ref<ShowGetResult>> ShowGetResults = Empty;
        uint32_t AddPlayerExp = 0;
        int32_t OldLevel = 0, OldAP = 0;
        uint32_t NowHaveGuildWarPt = 0;

        /// Lists the resources for the guild war among the rewards.
        static CreateData Of(const M2C_FastPass& reply);
    };

    static const WindowSetup Setup;
    static void Create(const CreateData& data, Action<> onClose);
    void SetData(const CreateData& data);

private:
    Handle<Label> _getPlayerExp, guildWarTimesText;
    Handle<SceneObject> guildWarTimesShow;
    Handle<Image> guildWarTimesBar;
    Handle<ScrollList> _scroller;
    Handle<SuperIcon> _slotTemplate;
    Handle<PlayerLevelUp> _playerLevelUp;
    Handle<UnlockSystemWnd> _unlockSystemWnd;
    GridView<Ref<ShowGetResult>, SuperIcon> _showDatas;

    void ShowLevelUp(int32_t oldLevel, int32_t oldAP);
    void SetGuildWar(uint32_t points);
};

}  // namespace game
