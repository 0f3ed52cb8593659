#pragma once

#include "core/Window.h"
#include "ui/widgets/costs/AmountQuestion.h"

namespace protocol {
struct M2C_BattleEnd;
}

namespace game {

class PVPResult;
class SlotRow;

/// Asks how many battles to skip. The free attempts are used first; items are spent only after a further question.
class PVPSkipWnd final : public AmountQuestion {
    COMPONENT(PVPSkipWnd)

public:
    static const WindowSetup Setup;
    /// `nowTimes` counts the free attempts, of which more may come back while the window is open.
    static void Create(uint32_t itemId, Func<uint32_t()> nowTimes, bool useMax, Action<int32_t> callBack);
    void SetData(const Terms& terms, const Func<uint32_t()>& nowTimes);

protected:
    void OnAmountChanged() override;
    void OnOutdated() override;
    void SureBtnClick() override;

private:
    Handle<Label> _nowTimesText, _newTimesText;
    Func<uint32_t()> _nowTimes;
};

/// A skipped battle that was won.
class PVPSkipReport final : public Window {
    COMPONENT(PVPSkipReport)

public:
    static const WindowSetup Setup;
    static void Create(Ref<protocol::M2C_BattleEnd> battleEnd, Action<> backAction);
    static Array<Text> Assets(const Ref<protocol::M2C_BattleEnd>& battleEnd);
    void SetData(const Ref<protocol::M2C_BattleEnd>& battleEnd);

private:
    Handle<PVPResult> _pvpResult;
    Handle<SlotRow> _rewards, _overweightRewards;
    Handle<SceneObject> _overweightObj;
};

class PVPSkipLoseShow final : public Window {
    COMPONENT(PVPSkipLoseShow)

public:
    static const WindowSetup Setup;
    static void Create(Action<> backAction) { Open<PVPSkipLoseShow>(backAction); }
};

}  // namespace game
