/*
 * Runs the bingo in which the player pays for each number. The server must deal a card first;
 * after that a press goes from `GoBtnClick` through the request to `GoAni`, which reveals the
 * ball, opens its cell and only then resets the machine. `ShowCard` rebuilds `_card` from the
 * record and refreshes the window, except for the machine while `_performance` runs. Draws and
 * line claims share `_requests` and `_performance`, whereas single gift claims use
 * `_giftRequests`.
 */
#include "ui/events/bingo/CostBingoWnd.h"

#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "engine/animation/StatePlayer.h"
#include "rules/items/ItemRows.h"
#include "ui/events/PlayPrice.h"

namespace game {

COMPONENT_FIELDS(CostBingoWnd, _goBtn, _goAniObj, _goEmptyObj, _drawBingoShow, _price, _goBtnNumVal, _timesNum, _goAnimation, _goTellTime,
                 _goAnimationDur, _showTime)

const WindowSetup CostBingoWnd::Setup {.Template = "Assets/Bundles/GUI/BingoWnd/CostBingoWnd", .On = Layer::Main};
const EventDoor CostBingoWnd::Door =
    DoorOf(ActivityTargetType::CostBingo, EventDoor::ActivityDialogType::ActivityReward_CostBingo, WndGroupValueType::CostBingoWnd);

static constexpr uint32_t kTooFewItems = 24017, kNotDealt = 24019, kNoNumber = 24029, kDrawsLeft = 24033;

void CostBingoWnd::Create(Row<ActivityRewardGroupSetting> xml, Ref<CallBackWnd> backWndObj) {
    if (xml) OpenEvent<CostBingoWnd>(xml->Id, std::move(backWndObj));
}

void CostBingoWnd::SetUp() {
    BingoWindow::SetUp();
    _goBtn->Click.Add({this, &CostBingoWnd::GoBtnClick});
    _giftRequests.FinishDialog = _requests.FinishDialog;
    UpdatePage();
}

void CostBingoWnd::UpdatePage() {
    ShowCard();
    if (!_card.IsDealt()) InitData();
}

void CostBingoWnd::ShowCard() {
    // Comes first, since `UpdateBoard` reads the finished cells from `_card` through
    // `FinishNodeNos`.
    _card = CostBingoCard::Of(Tables(), *_rewardGroupXml, Record());
    _price->SetData(*_rewardGroupXml);
    if (_card.IsDealt()) _bingoPage->SetNumbers(_card.BingoNodeNos);
    UpdateBoard();
    _getBtnBlack->Show(!_board.HasTip());
    _timesNum->text = FormatString(kDrawsLeft, std::max<int64_t>(_card.DrawsLeft(), 0));
    if (!_performance.IsRunning()) ShowMachine();  // else it still holds the drawn ball
}

void CostBingoWnd::ShowMachine() {
    _goBtn->Show(HasDraws());
    _goAniObj->Show(HasDraws());
    _goEmptyObj->Show(!HasDraws());
}

/// Asks the server to deal the card. If that fails, the next `UpdatePage` or press on the draw button tries again.
void CostBingoWnd::InitData() {
    static const auto kRefusals = EventToasts<M2C_ActivityRewardCostBingoInit>(BingoWindow::kRefusals);
    _requests.Send(this, New<C2M_ActivityRewardCostBingoInit>({.Id = _rewardGroupXml->Id}), kRefusals,
                   &CostBingoWnd::ActivityRewardCostBingoInitRecv);
}

void CostBingoWnd::ActivityRewardCostBingoInitRecv(Ref<M2C_ActivityRewardCostBingoInit>) {
    // Not `UpdatePage`, which would ask the server again at once if the card is still not dealt,
    // and could repeat that without end.
    ShowCard();
    if (!_card.IsDealt()) AlertMessage::Create(GetString(kNotDealt));
}

void CostBingoWnd::GoBtnClick() {
    if (_requests.IsBusy() || !HasDraws() || !Tables().Item.Find(_rewardGroupXml->CostItemId)) return;
    // Checked before the price, so that a player without items still gets a card.
    if (!_card.IsDealt()) return InitData();
    if (!_price->IsAffordable()) return AlertMessage::Create(GetString(kTooFewItems));
    static const auto kRefusals = [] {
        Array<uint32_t> texts = BingoWindow::kRefusals;
        // Texts go by position: after the six shared ones, `kNoNumber` answers code 7 and
        // `kTooFewItems` code 8.
        texts.AddRange(Array<uint32_t> {kNoNumber, kTooFewItems});
        return EventToasts<M2C_ActivityRewardCostBingoCost>(texts);
    }();
    _requests.Send(this, New<C2M_ActivityRewardCostBingoCost>({.Id = _rewardGroupXml->Id}), kRefusals,
                   &CostBingoWnd::ActivityRewardCostBingoCostRecv);
}

void CostBingoWnd::ActivityRewardCostBingoCostRecv(Ref<M2C_ActivityRewardCostBingoCost> reply) {
    // Started before `ActOut`, whose condition would otherwise find no running animation.
    _performance = Start(GoAni(reply->RewardListId, reply->DrawIndex));
    _requests.ActOut(_requests.WinningsOf(reply), {this, [this] { return _performance.IsRunning(); }});
}

Routine CostBingoWnd::GoAni(uint32_t rewardListId, int32_t drawIndex) {
    // Only the price changes for now. Updating the whole page here would open the cell before the
    // ball shows its number.
    _price->SetData(*_rewardGroupXml);
    const uint32_t number = _card.DrawnNumber(rewardListId, drawIndex);
    _goBtnNumVal->text = number == 0 ? Text("?") : Format("{0}", number);
    _goAniObj->Play(_goAnimation);
    co_await Seconds {_goTellTime};
    if (const Row<ActivityRewardListSetting> cell = Tables().ActivityRewardLists.Find(rewardListId))
        _bingoPage->Flash(uint32_t(cell->RewardParameter));
    // This routine still counts as running, so the update leaves the machine alone and
    // `ShowMachine` has to follow at the end.
    UpdatePage();
    // With the default times the cell opens after 0.9 seconds and 0.2 of the 1.1 remain.
    // `_goAnimationDur` must not be below `_goTellTime`.
    co_await Seconds {_goAnimationDur - _goTellTime};
    ShowMachine();
}

void CostBingoWnd::LinkGet(uint32_t linkNo) {
    Claim(New<C2M_ActivityRewardCostBingoLinkGet>({.Id = _rewardGroupXml->Id, .LinkNo = linkNo}));
}

void CostBingoWnd::GiftGet(uint32_t linkNum) {
    Claim(New<C2M_ActivityRewardCostBingoGiftGet>({.Id = _rewardGroupXml->Id, .LinkNum = linkNum}), _giftRequests);
}

void CostBingoWnd::AllGet(const Array<uint32_t>& linkNos, const Array<uint32_t>& linkNums) {
    Claim(New<C2M_ActivityRewardCostBingoAllGet>({.Id = _rewardGroupXml->Id, .LinkNos = linkNos, .LinkNums = linkNums}));
}

void CostBingoWnd::ShowClaimed(const Winnings& won, bool isOfLines) {
    // A gift can be claimed during a draw, so it must not replace `_performance`, which tells that
    // the ball is still shown.
    if (!isOfLines) return BingoWindow::ShowClaimed(won, isOfLines);
    _performance = Start(LinkAni());
    _requests.ActOut(won, {this, [this] { return _performance.IsRunning(); }});
}

Routine CostBingoWnd::LinkAni() {
    // `_board` still holds the lines that were claimable before the claim, so this has to come
    // before `UpdatePage`. If 3 and 7 were claimable and the record now has only 3 as taken, only
    // 3 lights up.
    Array<uint32_t> paid = _board.TipLinkNos;
    paid.RemoveIf([this](uint32_t linkNo) { return !IsLinkTaken(Record(), linkNo); });
    _bingoPage->LightUp(paid);
    if (_showTime > 0) {
        _drawBingoShow->Show();
        co_await Seconds {_showTime};
        _drawBingoShow->Hide();
    }
    UpdatePage();
}

}  // namespace game
