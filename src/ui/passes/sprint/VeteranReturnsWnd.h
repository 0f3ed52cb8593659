#pragma once

#include "ui/passes/sprint/SprintWindow.h"

namespace game {

class VeteranReturnsComeBackAwardPage;
class VeteranReturnsDrawCardPage;
class VeteranReturnsLoginGiftPage;
class VeteranReturnsQuestPage;
class VeteranReturnsShopPage;

/// The first days of a player who has come back after long: an award, login gifts, quests, a shop, an exchange, and a banner of its own,
/// which is there for the first hours only.
class VeteranReturnsWnd final : public SprintWindow {
    COMPONENT(VeteranReturnsWnd)

public:
    static const WindowSetup Setup;
    static void Create();
    void SetData();

protected:
    /// Hides the banner's tab when its time is over.
    Routine OnStart() override;

private:
    enum class TabType : int32_t { ComeBackAward, _7DayLoginGigt, _30DayLoginGigt, Quest, Shop, Exchange, DrawCard };

    Handle<VeteranReturnsComeBackAwardPage> _comeBackAwardPage;
    Handle<VeteranReturnsLoginGiftPage> _7DayLoginGigt, _30DayLoginGigt;
    Handle<VeteranReturnsQuestPage> _questPage;
    Handle<VeteranReturnsShopPage> _shopPage, _exchangePage;
    Handle<VeteranReturnsDrawCardPage> _drawCardPage;

    /// Closes the window first. The shop's way back leads home.
    void GoShopWnd(uint32_t tabId);
};

}  // namespace game
