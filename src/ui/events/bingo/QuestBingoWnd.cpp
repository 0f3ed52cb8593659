#include "ui/events/bingo/QuestBingoWnd.h"

#include "core/Game.h"
#include "core/Widgets.h"
#include "rules/quests/QuestRows.h"
#include "state/quests/QuestCal.h"
#include "ui/events/bingo/QuestBingoPages.h"

namespace game {

COMPONENT_FIELDS(QuestBingoWnd, _tabBtns, _questPage, _giftPage)

const WindowSetup QuestBingoWnd::Setup {.Template = "Assets/Bundles/GUI/BingoWnd/QuestBingoWnd", .On = Layer::Main};
const EventDoor QuestBingoWnd::Door =
    DoorOf(ActivityTargetType::QuestBingo, EventDoor::ActivityDialogType::ActivityReward_QuestBingo, WndGroupValueType::QuestBingoWnd);

void QuestBingoWnd::Create(Row<ActivityRewardGroupSetting> xml, Ref<CallBackWnd> backWndObj) {
    if (xml) OpenEvent<QuestBingoWnd>(xml->Id, std::move(backWndObj));
}

void QuestBingoWnd::SetUp() {
    _bingoPage->OnNode = {this, &QuestBingoWnd::ClickNode};
    BingoWindow::SetUp();
    _questPage->SetData(_rewardGroupXml);
    _questPage->OnRefresh = {this, [this] { UpdatePage(); }};
    _giftPage->OnGiftGet = {this, [this](uint32_t linkNum) { GiftGet(linkNum); }};
    _giftPage->OnAllGet = {this, [this](const Array<uint32_t>& linkNums) { AllGet({}, linkNums); }};
    _tabs.Bind(_tabBtns, {{TabType::Bingo, _bingoPage}, {TabType::Quest, _questPage}, {TabType::Gift, _giftPage}});
    _tabs.OnAsk = {this, &QuestBingoWnd::ClickTab};
    ClickTab(TabType::Bingo);
}

BingoNumbers QuestBingoWnd::FinishNodeNos() const {
    return QuestBingoCells(Tables(), *_rewardGroupXml, [now = GData::ServerTime()](Row<QuestSetting> quest) {
        return Service<QuestCal>().QuestIsGetAward(quest, now);
    });
}

void QuestBingoWnd::UpdatePage() {
    ClickTab(_tabs.Selected());
}

void QuestBingoWnd::ClickTab(TabType tab) {
    _questPage->StartOver();
    ShowTab(tab);
}

void QuestBingoWnd::ShowTab(TabType tab) {
    UpdateBoard();
    _giftPage->SetData(_rewardGroupXml, _board, Record());
    _tabs.Select(tab);
    _getBtnBlack->Show(!_tabs.Shown()->CanGetAll());
}

void QuestBingoWnd::ClickNode(uint32_t nodeNo) {
    _questPage->SetReloadToNode(nodeNo);
    ShowTab(TabType::Quest);
}

void QuestBingoWnd::GetBtnClick() {
    const Handle<TabPage> page = _tabs.Shown();
    if (!page->CanGetAll()) return;
    if (page == _bingoPage) return AllGetOfBoard();
    page->AllGetBtnClick();
}

void QuestBingoWnd::LinkGet(uint32_t linkNo) {
    Claim(New<C2M_ActivityRewardQuestBingoLinkGet>({.Id = _rewardGroupXml->Id, .LinkNo = linkNo}));
}

void QuestBingoWnd::GiftGet(uint32_t linkNum) {
    Claim(New<C2M_ActivityRewardQuestBingoGiftGet>({.Id = _rewardGroupXml->Id, .LinkNum = linkNum}));
}

void QuestBingoWnd::AllGet(const Array<uint32_t>& linkNos, const Array<uint32_t>& linkNums) {
    Claim(New<C2M_ActivityRewardQuestBingoAllGet>({.Id = _rewardGroupXml->Id, .LinkNos = linkNos, .LinkNums = linkNums}));
}

}  // namespace game
