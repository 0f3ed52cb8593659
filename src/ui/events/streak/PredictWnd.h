#pragma once

#include "core/Ask.h"
#include "core/Window.h"
#include "protocol/WinningStreaks.h"
#include "ui/widgets/lists/GridView.h"

namespace game {

class AwardShow;

/// A player whom the forecast can name.
class PredictPlayerObj final : public Component {
    COMPONENT(PredictPlayerObj)

public:
    void SetData(int32_t index, bool isStop, const ForecastPlayerData& forecastPlayerData);
    void SetMask(bool mask) { _mask->Show(mask); }
    void SetSelect(bool select) { _select->Show(select); }

private:
    Asset<SpriteAtlas> _heroIconAtlas;
    Handle<Image> _icon;
    Handle<Label> _numText, _nameText;
    Handle<SceneObject> _stopTag, _select, _mask;
};

/// Lets the player forecast, on one day of the event, whose streak lasts longest. Later it pays the prize for a right forecast.
class PredictWnd final : public Window {
    COMPONENT(PredictWnd)

public:
    static const WindowSetup Setup;
    /// `updateWnd` runs after each change of the records. `canSelect` is true on the day of the forecast.
    static void Create(Ref<WinningStreakData> winningStreakData, Action<> updateWnd, bool canSelect);
    void SetData(const Ref<WinningStreakData>& winningStreakData, const Action<>& updateWnd, bool canSelect);

protected:
    void OnCreated() override;
    void OnOutdated() override { Refresh(); }

private:
    Handle<ScrollList> _scroller;
    Handle<PredictPlayerObj> _playerTemplate;
    Handle<AwardShow> _awards;
    Handle<Label> _hint;
    Handle<Button> _sureBtn, _getAwardBtn;
    Handle<SceneObject> _isGetAwardObj;
    GridView<Ref<ForecastPlayerData>, PredictPlayerObj> _predictPlayerObjs;

    Ref<WinningStreakData> _winningStreakData;
    Action<> _updateWnd;
    bool _canSelect = false;
    Guid _selectId;
    Busy _busy;

    Ref<WinningStreakPlayerData> Player() const;
    bool IsFinished() const;
    void ShowPlayer(const Ref<ForecastPlayerData>& candidate, PredictPlayerObj& cell);
    void Refresh();
    void Sure();
    void ForecastRecv(Ref<M2C_ForecastWinningStreak> reply);
    void GetAwardRecv(Ref<M2C_ForecastWinningStreakGetAward> reply);
};

}  // namespace game
