#pragma once

#include "ui/passes/season/PassWindow.h"

namespace game {

/// The pass of an event.
class EventActivityWnd final : public PassWindow {
    COMPONENT(EventActivityWnd)

public:
    struct AwardPage {
        /// Whether the reward of a level can be claimed.
        static bool CheckTip(Row<MonthlyActivitySetting> xml);
    };

    static const WindowSetup Setup;
    static void Create(uint32_t activityId, Ref<ReturnTarget> back = {});
    /// Whether a reward or a quest can be claimed.
    static bool CheckTip(Row<MonthlyActivitySetting> xml);
    void SetData(Row<MonthlyActivitySetting> xml, Ref<ReturnTarget> back);

protected:
    void OpenBuyConfirm() override;
    void ShowReward(const Ref<M2C_GetMonthlyActivityReward>& reply, Action<> onBuy) override;

private:
    Asset<SpriteAtlas> _itemSmallAtlas;
    Handle<Image> _logo;
    Array<Handle<Image>> _expIcons;
    Handle<Button> _faceMaskBtn;
};

}  // namespace game
