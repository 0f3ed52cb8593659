/*
 * Draws a bingo board with its line rewards and gift, and turns presses into claims or item tips.
 * `MakeCells` builds the cells and hooks up the presses, after which each `SetData` redraws from a
 * new `BingoBoard` and compares it with the previous one to find freshly completed lines. Those
 * wait in `_newLinks` until the page is visible, when `UpdatePage` lights them up. The page sends
 * nothing itself: claims leave through `OnLinkGet` and `OnGiftGet`, which the owner must set.
 */
#include "ui/events/bingo/BingoPage.h"

#include "core/Widgets.h"
#include "rules/events/ActivityRewardProcess.h"
#include "rules/events/EventBoards.h"
#include "rules/items/ItemRows.h"
#include "ui/widgets/icons/ItemObj.h"
#include "ui/widgets/rewards/ShowTipInfo.h"

namespace game {

COMPONENT_FIELDS(BingoNumObj, _btn, _bg, _numText, _openAni, _lightAni)
COMPONENT_FIELDS(BingoLinkObj, linkNo, itemObj, tipObj, clearObj, lockObj)
COMPONENT_FIELDS(FullLinkObj, itemObj, tipObj, clearObj)
COMPONENT_FIELDS(BingoPage, _numTemplate, _bingoNumRect, _bingoLinkObjs, _fullLinkNumObjs, _linkNum, _linkMaxNum)

static void TellAbout(const ItemObj& icon) {
    if (icon.ItemXml) ShowTipInfo::ShowWnd(icon.ItemXml);
}

void BingoNumObj::SetData(uint32_t nodeNo, Action<BingoNumObj&> onNumber) {
    NodeNo = nodeNo;
    _numText->text = "";
    _btn->Show(bool(onNumber));
    // Handlers add up, so a second call would report each press twice.
    if (onNumber) _btn->Click.Add({this, [this, onNumber] { onNumber(*this); }});
}

void BingoNumObj::SetNumText(uint32_t num) {
    _numText->text = Format("{0}", num);
}

void BingoNumObj::SetFinish(bool finished) {
    _bg->Show(!finished);
    _numText->Show(!finished);
}

void BingoNumObj::Flash() {
    _openAni->Hide();
    _openAni->Show();
}

void BingoNumObj::LightUp(double delay) {
    Start(Light(delay));
}

Routine BingoNumObj::Light(double delay) {
    // Hidden before the wait, so that an effect left from an earlier line is gone and `Show`
    // starts it afresh.
    _lightAni->Hide();
    co_await Seconds {delay};
    _lightAni->Show();
}

void BingoLinkObj::Initialize(Action<BingoLinkObj&> onClick) {
    itemObj->OnClick({this, [this, onClick] { onClick(*this); }});
}

void BingoLinkObj::SetData(const BingoBoard& board, Row<ActivityRewardBingoLinkSetting> reward, bool isTaken) {
    const bool isDone = board.FinishLinkNos.contains(linkNo);
    itemObj->SetData(reward ? EntryAt(reward->Items, 0) : nullptr);
    tipObj->Show(board.TipLinkNos.Contains(linkNo));
    // A line without a reward row shows neither the taken mark nor the lock.
    clearObj->Show(reward && isTaken);
    lockObj->Show(reward && !isDone);
}

void BingoLinkObj::ShowTip() const {
    TellAbout(*itemObj);
}

void FullLinkObj::Initialize(Action<FullLinkObj&> onClick) {
    if (itemObj) itemObj->OnClick({this, [this, onClick] { onClick(*this); }});
}

void FullLinkObj::SetData(const Ref<BaseItem>& item, bool canTake, bool isTaken) {
    Show(bool(item));
    if (itemObj) itemObj->SetData(item);
    if (tipObj) tipObj->Show(canTake);
    if (clearObj) clearObj->Show(isTaken);
}

void FullLinkObj::ShowTip() const {
    TellAbout(*itemObj);
}

void BingoPage::MakeCells() {
    Action<BingoNumObj&> onNumber;
    if (OnNode) onNumber = {this, [this](BingoNumObj& pressed) { OnNode(pressed.NodeNo); }};
    // Cells are added in the order of their numbers, so cell n sits at index n - 1. `LightUp`
    // relies on this.
    for (uint32_t nodeNo = 1; nodeNo <= ActivityRewardProcess::BingoMaxNodeNo; ++nodeNo) {
        const Handle<BingoNumObj> cell = _bingoNumObjs.Emplace(Duplicate(_numTemplate, _bingoNumRect));
        cell->Show();
        cell->SetData(nodeNo, onNumber);
    }
    for (const Handle<BingoLinkObj>& marker : _bingoLinkObjs) marker->Initialize({this, &BingoPage::ClickLink});
    for (const Handle<FullLinkObj>& slot : _fullLinkNumObjs) slot->Initialize({this, &BingoPage::ClickGift});
}

void BingoPage::ClickLink(BingoLinkObj& link) {
    if (link.IsTip()) return OnLinkGet(link.linkNo);
    link.ShowTip();
}

void BingoPage::ClickGift(FullLinkObj& gift) {
    // `FullLinkNumGiftTip` may only be set together with `FullLinkNumGiftXml`, whose `LinkNum`
    // names the gift to claim.
    if (_board.FullLinkNumGiftTip) return OnGiftGet(_board.FullLinkNumGiftXml->LinkNum);
    gift.ShowTip();
}

void BingoPage::SetNumbers(const Array<uint32_t>& numbers) {
    for (const Handle<BingoNumObj>& cell : _bingoNumObjs) cell->SetNumText(EntryAt(numbers, cell->NodeNo - 1));
}

void BingoPage::SetData(const ActivityRewardGroupSetting& event, const BingoBoard& board, const Ref<ActivityRewardData>& record) {
    const BingoBoard before = std::exchange(_board, board);
    _linkNum->text = Format("{0}", board.FinishLinkNos.size());
    _linkMaxNum->text = Format("{0}", ActivityRewardProcess::BingoLinkNos().Count());
    for (const Handle<BingoNumObj>& cell : _bingoNumObjs) cell->SetFinish(board.FinishNodeNos.contains(cell->NodeNo));
    for (const Handle<BingoLinkObj>& marker : _bingoLinkObjs) {
        const auto reward = Tables().ActivityRewardBingoLink.Find({event.Parameter, marker->linkNo});
        marker->SetData(board, reward, IsLinkTaken(record, marker->linkNo));
    }
    const Row<ActivityRewardBingoGiftSetting> gift = board.FullLinkNumGiftXml;
    for (int slot = 0; slot < std::ssize(_fullLinkNumObjs); ++slot)
        _fullLinkNumObjs[slot]->SetData(gift ? EntryAt(gift->Items, slot) : nullptr, board.FullLinkNumGiftTip,
                                        gift && IsGiftTaken(record, gift->LinkNum));

    // The first board only sets the starting point, so lines completed before the window opened
    // are not lit up.
    if (std::exchange(_isFresh, false)) return;
    for (uint32_t linkNo : board.FinishLinkNos) {
        if (!before.FinishLinkNos.contains(linkNo)) _newLinks.Add(linkNo);
    }
    if (Object().IsVisible()) UpdatePage();
}

void BingoPage::UpdatePage() {
    // Emptied before playing, so that a completed line lights up once, however often the page is
    // updated.
    const Array<uint32_t> lines = std::exchange(_newLinks, nullptr);
    LightUp(lines);
}

void BingoPage::Flash(uint32_t nodeNo) {
    for (const Handle<BingoNumObj>& cell : _bingoNumObjs) {
        if (cell->NodeNo == nodeNo) cell->Flash();
    }
}

void BingoPage::LightUp(const Array<uint32_t>& linkNos) {
    constexpr double kStep = 0.1;
    for (uint32_t linkNo : linkNos) {
        // The delay starts anew for each line, so lines light up side by side while the cells of
        // one follow each other at 0, 0.1, 0.2 seconds and so on.
        for (double delay = 0; uint32_t nodeNo : ActivityRewardProcess::GetBingoNodes(linkNo)) {
            _bingoNumObjs[nodeNo - 1]->LightUp(delay);
            delay += kStep;
        }
    }
}

}  // namespace game
