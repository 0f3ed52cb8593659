#pragma once

#include "core/Renewal.h"
#include "protocol/WinningStreaks.h"
#include "ui/events/streak/StreakState.h"
#include "ui/shared/screens/ScreenWindow.h"
#include "ui/widgets/loading/AssetSlot.h"

namespace game {

class HeroPicObj;
class ItemObj;
enum class ParameterDefine : uint32_t;

/// The items for a win, a loss or a right forecast. Parameters name them.
class AwardShow final : public Component {
    COMPONENT(AwardShow)

public:
    struct Prize {
        ParameterDefine ItemId, Amount;
    };
    /// Prizes without an item or an amount are left out.
    void SetData(std::initializer_list<Prize> prizes);

protected:
    void OnCreated() override;

private:
    Array<Handle<ItemObj>> _itemObjs;
};

class DayResult final : public Component {
    COMPONENT(DayResult)

public:
    void SetData(const StreakState& state, int32_t day);

private:
    Handle<Label> _day;
    Array<Handle<SceneObject>> _results;
};

/// The event of rock, paper and scissors: one game a day against its hero, and whoever wins every day is on a streak.
class MoraEventWnd final : public ScreenWindow {
    COMPONENT(MoraEventWnd)

public:
    using SelectType = C2M_RunWinningStreak::SelectType;

    static const WindowSetup Setup;
    static void Create(uint32_t id);
    void SetData(const Ref<WinningStreakData>& data);

protected:
    void OnCreated() override;
    void OnFrame() override;
    void OnOutdated() override;

private:
    uint32_t _heroId = 2065;
    Text _bgPath = "";
    Handle<Image> _bg;
    Handle<HeroPicObj> _heroPicObj;
    Handle<AwardShow> _winAwardShow, _loseAwardShow;
    Array<Handle<DayResult>> _dayResults;
    Handle<Label> _winCount, _dayVal, _winningStreakVal, _winningStreakResultDayText, _winningStreakForecastLockTip, _maskText;
    Handle<SceneObject> _winningStreakObj, _cissors_rock_paper_Mask, _winningStreakResultObj, _winningStreakCanForecastAwardTip,
        _winningStreakCanForecastTip, _winningStreakForecastLock, _runningObj;
    Handle<Button> _cissorsBtn, _rockBtn, _paperBtn;
    Array<Handle<Button>> _winningStreakForecastBtns;  // one for the running event, one for after its end

    AssetSlot<Template> _bgSlot;
    Ref<WinningStreakData> _winningStreakData;
    DateTime _nextDay;
    Busy _busy;
    Renewal _renewal;

    static Routine LoadAndOpen(uint32_t id, Busy::Hold);
    void ShowBackground();
    void Refresh();
    void AskToThrow(SelectType select);
    void RunRecv(Ref<M2C_RunWinningStreak> reply);
    void Reload();
    void ReloadRecv(Ref<M2C_LoadWinningStreakWithOpen> reply);
    void RenewRecv(Ref<M2C_LoadWinningStreakWithOpen> reply);
    void OpenForecast();
};

}  // namespace game
