/*
 * Connects the bingo page to the event's record and to the claims of the derived windows. `SetUp`
 * must run before the first `UpdateBoard`, which works out `_board` for both the page and
 * `AllGetOfBoard`.
 */
#include "ui/events/bingo/BingoWindow.h"

#include "core/Widgets.h"
#include "ui/widgets/loading/PicturePath.h"

namespace game {

COMPONENT_FIELDS(BingoWindow, _bingoPage, _getBtn, _getBtnBlack, _boardPic)

const Array<uint32_t> BingoWindow::kRefusals {24018, 24018, 24019, 24020, 24021, 24022};

Array<Text> BingoWindow::Assets(const Visit& visit) {
    Array<Text> assets = EventWindow::Assets(visit);
    // `SetUp` fetches the picture by the same path with `Loaded`, so it has to be in this list.
    assets.Add(PicturePath(visit.Event->Pic));
    return assets;
}

void BingoWindow::SetUp() {
    _boardPic->sprite = Loaded<Sprite>(PicturePath(_rewardGroupXml->Pic));
    _bingoPage->OnLinkGet = {this, [this](uint32_t linkNo) { LinkGet(linkNo); }};
    _bingoPage->OnGiftGet = {this, [this](uint32_t linkNum) { GiftGet(linkNum); }};
    _bingoPage->MakeCells();
    _getBtn->Click.Add({this, [this] { GetBtnClick(); }});
}

void BingoWindow::UpdateBoard() {
    const Ref<ActivityRewardData> record = Record();
    _board = BingoBoard::Of(Tables(), *_rewardGroupXml, record, FinishNodeNos());
    _bingoPage->SetData(*_rewardGroupXml, _board, record);
}

void BingoWindow::AllGetOfBoard() {
    if (!_board.HasTip()) return;
    AllGet(_board.TipLinkNos, _board.FullLinkNumGiftTip ? Array {_board.FullLinkNumGiftXml->LinkNum} : nullptr);
}

void BingoWindow::ShowClaimed(const Winnings& won, bool) {
    won.Show();
    // The derived window has to call `UpdateBoard` in here, or claimed rewards would still look
    // claimable.
    UpdatePage();
}

}  // namespace game
