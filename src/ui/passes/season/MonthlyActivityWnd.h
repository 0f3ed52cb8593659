/*
 * Declares the monthly pass window, which plugs into PassWindow through overrides that open the
 * purchase, show a claimed reward and refresh the loop button after an update.
 */
#pragma once

#include "ui/passes/season/PassWindow.h"

namespace game {

/// The monthly pass.
class MonthlyActivityWnd final : public PassWindow {
    COMPONENT(MonthlyActivityWnd)

public:
    static const WindowSetup Setup;
    static void Create(Row<MonthlyActivitySetting> xml, Ref<ReturnTarget> back = {});
    /// Whether a reward or a quest can be claimed.
    static bool CheckTip(Row<MonthlyActivitySetting> xml, DateTime utcNow);
    void SetData(Row<MonthlyActivitySetting> xml, Ref<ReturnTarget> back);

protected:
    void OpenBuyConfirm() override;
    void ShowReward(const Ref<M2C_GetMonthlyActivityReward>& reply, Action<> onBuy) override;
    void OnUpdated() override;

private:
    Asset<SpriteAtlas> _commonAtlas;
    Handle<Image> _heroRare, _heroArms, _heroElement;
    Handle<Label> _heroName;
    Handle<Button> _heroInfoBtn, _getBonusOnlyBtn, _detailBtn;
    // Shown while CanGetLoop is false, as of the last OnUpdated.
    Handle<SceneObject> _getBonusOnlyBtnBlack;

    void ShowHero();
    // Needs both a loop amount above zero and a pass that is open by server time.
    bool CanGetLoop() const;
    void ClickBonusGetOnly();
    void ClickDetail();
};

}  // namespace game
