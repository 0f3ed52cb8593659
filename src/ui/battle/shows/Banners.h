#pragma once

#include "core/Prelude.h"
#include "engine/scene/SceneObject.h"

namespace game {

class BattleModel;

/// A banner that crosses the screen and hides itself when its tweens have ended.
class BattleBanner : public Component {
    COMPONENT(BattleBanner)

public:
    void Initialize();

protected:
    /// Shows the banner from its start, also while it still runs.
    void Replay();

private:
    Array<Handle<Tween>> _tweeners;

    Routine HideAtEnd();
};

class RoundShow final : public BattleBanner {
    COMPONENT(RoundShow)

public:
    void Play(int32_t round);

private:
    Handle<Label> _round;
};

class WaveShow final : public BattleBanner {
    COMPONENT(WaveShow)

public:
    void Initialize(int32_t maxWave);
    void PlayWave(int32_t wave);
    void PlayBoss() { PlayPart(true); }

private:
    Handle<SceneObject> _wavePart, _bossPart;
    Handle<Label> _nowWave, _maxWave;

    void PlayPart(bool isBoss);
};

/// How the first two duels of a battle between players went.
struct PVPWaveWinLose {
    Handle<SceneObject> _obj, _wave1, _wave2;
    Array<Handle<SceneObject>> _wave1_WinLose, _wave2_WinLose;  // the mark of a loss, then that of a win
    RECORD(PVPWaveWinLose)

    void UpdateData(const Array<int32_t>& pvpWaveResult) const;
};

/// The counters of rounds and waves, which stay on the screen.
class WaveAndRoundObj final : public Component {
    COMPONENT(WaveAndRoundObj)

public:
    void Initialize(std::shared_ptr<const BattleModel> model);
    void UpdateData();

private:
    Handle<Label> _roundText, _maxRoundText, _waveText, _maxWaveText;
    Handle<SceneObject> _waveArea;
    PVPWaveWinLose pvpWaveWinLoseObj;
    std::shared_ptr<const BattleModel> _model;
};

}  // namespace game
