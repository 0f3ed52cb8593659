#include "ui/events/bingo/QuestBingoPages.h"

#include "core/Game.h"
#include "core/Widgets.h"
#include "rules/quests/QuestRows.h"
#include "state/quests/QuestCal.h"
#include "ui/shared/ways/QuestRouter.h"
#include "ui/widgets/icons/ItemObj.h"

namespace game {

COMPONENT_FIELDS(BingoQuestObj)
COMPONENT_FIELDS(QuestPage, _scroller, _cellTemplate, _noQuestObj)
COMPONENT_FIELDS(BingoGiftObj, _text, _itemObjs, _getBtn, _getBtnBlack, _getPic)
COMPONENT_FIELDS(GiftPage, _scroller, _cellTemplate)

static constexpr uint32_t kForLines = 24014;

void BingoQuestObj::SpecialIconClick(SpecialIcon::IconType type) {
    if (type == SpecialIcon::IconType::DesignationKind) QuestObj::SpecialIconClick(type);
}

void QuestPage::Init() {
    _showDatas.Init(_scroller, _cellTemplate, [](const Entry& entry, BingoQuestObj& row) { row.SetData(entry.Quest); });
    _showDatas.OnNew = {this,
                        [this](BingoQuestObj& row) { row.Initialize(&QuestRouter::CanGoOutsideRaids, {this, &QuestPage::ObjCallBack}); }};
    _showDatas.WhenEmpty = _noQuestObj;
    _claim.ShowsDraws = false;
    _claim.Refresh = {this, [this] { OnRefresh(); }};
}

/// What can be claimed comes first.
Array<QuestPage::Entry> QuestPage::Quests() const {
    const QuestCal& quests = Service<QuestCal>();
    const DateTime now = GData::ServerTime();
    QuestCal::Memo memo;
    Array<Entry> listed;
    for (Row<ActivityRewardBingoQuestSetting> cell : Tables().ActivityRewardBingoQuestGroup.GetBingoQuest(_xml->Parameter)) {
        const Row<QuestSetting> quest = Tables().Quest.Find(cell->QuestId);
        if (!quest || !quests.QuestIsCanShow(quest, now, memo)) continue;
        listed.Add({cell->NodeNo, quest, !quests.QuestIsGetAward(quest, now) && quests.QuestIsComplete(quest, now, memo)});
    }
    std::ranges::stable_sort(listed, {}, [](const Entry& entry) { return std::pair(!entry.CanGet, entry.NodeNo); });
    return listed;
}

Array<uint32_t> QuestPage::GetAwardIds() const {
    Array<uint32_t> ids;
    for (const Entry& entry : Quests()) {
        if (entry.CanGet && !ids.Contains(entry.Quest->Id)) ids.Add(entry.Quest->Id);
    }
    return ids;
}

void QuestPage::UpdatePage() {
    const Array<Entry> listed = Quests();
    const uint32_t nodeNo = std::exchange(_reloadToNodeNo, 0);
    const auto target = std::ranges::find(listed, nodeNo, &Entry::NodeNo);
    _showDatas.Update(listed);
    if (target != listed.end()) _showDatas.JumpTo(int(target - listed.begin()));
}

void QuestPage::ObjCallBack(QuestObj::ActionType type, Row<QuestSetting> quest) {
    if (type == QuestObj::ActionType::GoWnd) return QuestRouter::Go(quest, {.EventStages = false, .Raids = false});
    _claim.Send({quest->Id});
}

void BingoGiftObj::OnClick(Action<> onGet) {
    _getBtn->Click.Add(std::move(onGet));
    for (const Handle<ItemObj>& icon : _itemObjs) icon->Initialize(&ItemObj::ShowTip);
}

void BingoGiftObj::SetData(Row<ActivityRewardBingoGiftSetting> giftXml, bool isFinished, bool isClear) {
    _text->text = FormatString(kForLines, giftXml->LinkNum);
    for (size_t i = 0; i < _itemObjs.Count(); ++i) _itemObjs[i]->SetData(i < giftXml->Items.Count() ? giftXml->Items[i] : nullptr);
    _getBtn->Show(!isClear);
    _getBtnBlack->Show(!isFinished);
    _getPic->Show(isClear);
}

void GiftPage::Init() {
    _showDatas.Init(_scroller, _cellTemplate,
                    [](const Entry& entry, BingoGiftObj& cell) { cell.SetData(entry.Gift, entry.IsFinished, entry.IsClear); });
    _showDatas.OnClick = {this, [this](const Entry& entry, BingoGiftObj&) {
        if (entry.CanGet()) OnGiftGet(entry.Gift->LinkNum);
    }};
}

void GiftPage::SetData(Row<ActivityRewardGroupSetting> xml, const BingoBoard& board, const Ref<ActivityRewardData>& record) {
    _gifts.Clear();
    for (Row<ActivityRewardBingoGiftSetting> gift : Tables().ActivityRewardBingoGiftGroup.GetBingoGift(xml->Parameter)) {
        if (board.FullLinkNumGiftXml && gift->LinkNum == board.FullLinkNumGiftXml->LinkNum) continue;
        _gifts.Add({gift, board.FinishLinkNos.size() >= gift->LinkNum, IsGiftTaken(record, gift->LinkNum)});
    }
}

void GiftPage::UpdatePage() {
    _showDatas.Update(_gifts);
}

Array<uint32_t> GiftPage::TipLinkNums() const {
    Array<uint32_t> linkNums;
    for (const Entry& entry : _gifts) {
        if (entry.CanGet()) linkNums.Add(entry.Gift->LinkNum);
    }
    return linkNums;
}

}  // namespace game
