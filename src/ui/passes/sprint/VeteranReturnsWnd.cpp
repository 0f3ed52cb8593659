#include "ui/passes/sprint/VeteranReturnsWnd.h"

#include "core/Widgets.h"
#include "rules/quests/QuestRows.h"
#include "settings/ParameterSetting.h"
#include "ui/passes/sprint/DayQuestPage.h"
#include "ui/passes/sprint/LoginGiftPage.h"
#include "ui/passes/sprint/VeteranReturnsComeBackAwardPage.h"
#include "ui/passes/sprint/VeteranReturnsDrawCardPage.h"
#include "ui/passes/sprint/VeteranReturnsShopPage.h"
#include "ui/shared/quests/TodaysLogin.h"
#include "ui/shared/screens/MainScreen.h"
#include "ui/shared/ways/QuestRouter.h"
#include "ui/shop/ShopWnd.h"

namespace game {

COMPONENT_FIELDS(VeteranReturnsWnd, _comeBackAwardPage, _7DayLoginGigt, _30DayLoginGigt, _questPage, _shopPage, _exchangePage,
                 _drawCardPage)
const WindowSetup VeteranReturnsWnd::Setup {.Template = "Assets/Bundles/GUI/VeteranReturnsWnd/VeteranReturnsWnd", .On = Layer::Front};

void VeteranReturnsWnd::Create() {
    OpenOnTodaysLogin(OpenInLine<VeteranReturnsWnd>());
}

void VeteranReturnsWnd::SetData() {
    const auto pointTab = GetParameter<uint32_t>(ParameterDefine::ShopWnd_BuyPoint_ShopTabId);
    const Action<uint32_t> goShopWnd {this, &VeteranReturnsWnd::GoShopWnd};
    _7DayLoginGigt->InitPage(GetParameter<uint32_t>(ParameterDefine::VeteranReturns_7_Day_LoginGift_GroupId));
    _30DayLoginGigt->InitPage(GetParameter<uint32_t>(ParameterDefine::VeteranReturns_30_Day_LoginGift_GroupId));
    _questPage->InitPage({this, [this, pointTab](Row<QuestSetting> quest) {
        QuestRouter::Go(quest, {.Leave = this, .EventStages = false, .ShopTab = pointTab});
    }});
    _shopPage->InitPage(0, goShopWnd);
    _exchangePage->InitPage(1, goShopWnd);
    _drawCardPage->InitPage(goShopWnd);
    ShowPages({_comeBackAwardPage, _7DayLoginGigt, _30DayLoginGigt, _questPage, _shopPage, _exchangePage, _drawCardPage});
}

Routine VeteranReturnsWnd::OnStart() {
    constexpr int32_t kDraws = static_cast<int32_t>(TabType::DrawCard);
    while (_drawCardPage->CanDraw()) {
        if (_tabs.Selected() == kDraws) ShowTimeLine();
        co_await Seconds {0.5f};
    }
    _tabs.SetAvailable(kDraws, false);
}

void VeteranReturnsWnd::GoShopWnd(uint32_t tabId) {
    CloseWnd();
    ShopWnd::Create(tabId, ReturnHomeTo(&MainScreen::OpenMainWnd, Ref<ReturnTarget>()));
}

}  // namespace game
