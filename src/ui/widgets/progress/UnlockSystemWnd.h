#pragma once

#include "core/Window.h"
#include "settings/SmallRows.h"

namespace game {

enum class StageDegreeType : uint8_t;

/// The rule by which features open, and the pop-up that announces them one after another.
///
///     if (!UnlockSystemWnd::IsWndOpen(WndOpenType::公會)) return UnlockSystemWnd::LockBtnClickInfo(WndOpenType::公會);
class UnlockSystemWnd final : public Window {
    COMPONENT(UnlockSystemWnd)

public:
    // A feature without a row is locked.
    static bool IsWndOpen(WndOpenType wndOpenType);
    static bool IsWndOpen(int32_t playerLv, WndOpenType wndOpenType);
    /// The conditions of a feature, each on a line. Empty if there is none.
    static Text ConditionsOf(WndOpenType wndOpenType);
    // Tell the player what a locked feature needs.
    static void LockBtnClickInfo(WndOpenType wndOpenType);
    static void LockBtnClickInfo(StageDegreeType stageDegreeType);
    /// The features that a result has just opened, in the order of the announcements. `firstClearStageId` is 0 unless it was the stage's
    /// first clear.
    static Array<WndOpenType> GetShowOpenDatas(uint32_t firstClearStageId, int32_t oldLv, int32_t newLv);

    static const WindowSetup Setup;
    /// Opens at once, from the template that the caller holds: `_unlockSystemWnd="@Assets/Bundles/GUI/Common/UnlockSystemWnd"`.
    static void Create(const Handle<UnlockSystemWnd>& pattern, const Array<WndOpenType>& showTypes, Action<> closeAction = {});
    void SetData(const Array<WndOpenType>& showTypes);

protected:
    void OnCreated() override;

private:
    Handle<SceneObject> _aniObj;
    Handle<Label> _unlockText;
    Handle<AlphaTween> _ta;
    Handle<Button> _btn;
    Array<WndOpenType> _showTypes;
    uint32_t _runIndex = 0;

    void ShowEntry();
    void SetText(WndOpenType type);
    void BtnClic();
};

}  // namespace game
