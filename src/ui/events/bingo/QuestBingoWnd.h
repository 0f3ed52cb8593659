#pragma once

#include "ui/events/bingo/BingoWindow.h"

namespace game {

class GiftPage;
class QuestPage;

/// The bingo whose cells are quests: a cell is done once its quest has been claimed.
class QuestBingoWnd final : public BingoWindow {
    COMPONENT(QuestBingoWnd)

public:
    enum class TabType : int32_t { Bingo, Quest, Gift };

    static const WindowSetup Setup;
    static const EventDoor Door;
    static void Create(Row<ActivityRewardGroupSetting> xml, Ref<CallBackWnd> backWndObj = {});

protected:
    void SetUp() override;
    void UpdatePage() override;
    void OnOutdated() override { ShowTab(_tabs.Selected()); }
    BingoNumbers FinishNodeNos() const override;
    void LinkGet(uint32_t linkNo) override;
    void GiftGet(uint32_t linkNum) override;
    void AllGet(const Array<uint32_t>& linkNos, const Array<uint32_t>& linkNums) override;
    void GetBtnClick() override;

private:
    Array<Handle<TabButtonObj>> _tabBtns;
    Handle<QuestPage> _questPage;
    Handle<GiftPage> _giftPage;
    TabSet<TabType> _tabs;

    /// Shows the tab, with the list of quests from the top.
    void ClickTab(TabType tab);
    void ShowTab(TabType tab);
    void ClickNode(uint32_t nodeNo);
};

}  // namespace game
