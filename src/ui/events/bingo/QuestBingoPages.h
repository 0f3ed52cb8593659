#pragma once

#include "rules/events/BingoBoards.h"
#include "ui/shared/quests/QuestClaim.h"
#include "ui/shared/quests/QuestObj.h"
#include "ui/widgets/lists/ListView.h"
#include "ui/widgets/tabs/TabSet.h"

namespace game {

class ItemObj;

/// The row of a cell's quest. A press on its sticker does nothing.
class BingoQuestObj final : public QuestObj {
    COMPONENT(BingoQuestObj)

protected:
    bool ShowsDailyCount() const override { return false; }
    void SpecialIconClick(SpecialIcon::IconType type) override;
};

/// The quests that open the cells.
class QuestPage final : public TabPage {
    COMPONENT(QuestPage)

public:
    /// Runs after a claim.
    Action<> OnRefresh;

    void SetData(Row<ActivityRewardGroupSetting> xml) { _xml = xml; }
    /// The next `UpdatePage` lists the quests from the top.
    void StartOver() { _showDatas.StartOver(); }
    /// The next `UpdatePage` scrolls to the quest of this cell, if it is listed.
    void SetReloadToNode(uint32_t nodeNo) { _reloadToNodeNo = nodeNo; }

    void UpdatePage() override;
    bool HaveTip() const override { return CanGetAll(); }
    bool CanGetAll() const override { return !GetAwardIds().IsEmpty(); }
    void AllGetBtnClick() override { _claim.Send(GetAwardIds()); }

protected:
    void Init() override;

private:
    struct Entry {
        uint32_t NodeNo = 0;
        Row<QuestSetting> Quest;
        bool CanGet = false;
    };

    Handle<ScrollList> _scroller;
    Handle<BingoQuestObj> _cellTemplate;
    Handle<SceneObject> _noQuestObj;
    ListView<Entry, BingoQuestObj> _showDatas;
    QuestClaim _claim;
    Row<ActivityRewardGroupSetting> _xml;
    uint32_t _reloadToNodeNo = 0;

    Array<Entry> Quests() const;
    Array<uint32_t> GetAwardIds() const;
    void ObjCallBack(QuestObj::ActionType type, Row<QuestSetting> quest);
};

class BingoGiftObj final : public ListCell {
    COMPONENT(BingoGiftObj)

public:
    /// `onGet` runs when the player presses the button to claim.
    void OnClick(Action<> onGet);
    void SetData(Row<ActivityRewardBingoGiftSetting> giftXml, bool isFinished, bool isClear);

private:
    Handle<Label> _text;
    Array<Handle<ItemObj>> _itemObjs;
    Handle<Button> _getBtn;
    Handle<SceneObject> _getBtnBlack, _getPic;
};

/// The gifts for numbers of lines, except the gift for all lines, which lies beside the board.
class GiftPage final : public TabPage {
    COMPONENT(GiftPage)

public:
    Action<uint32_t> OnGiftGet;
    Action<const Array<uint32_t>&> OnAllGet;

    void SetData(Row<ActivityRewardGroupSetting> xml, const BingoBoard& board, const Ref<ActivityRewardData>& record);
    void UpdatePage() override;
    bool HaveTip() const override { return CanGetAll(); }
    bool CanGetAll() const override { return !TipLinkNums().IsEmpty(); }
    void AllGetBtnClick() override { OnAllGet(TipLinkNums()); }

protected:
    void Init() override;

private:
    struct Entry {
        Row<ActivityRewardBingoGiftSetting> Gift;
        bool IsFinished = false, IsClear = false;

        bool CanGet() const { return IsFinished && !IsClear; }
    };

    Handle<ScrollList> _scroller;
    Handle<BingoGiftObj> _cellTemplate;
    ListView<Entry, BingoGiftObj> _showDatas;
    Array<Entry> _gifts;

    Array<uint32_t> TipLinkNums() const;
};

}  // namespace game
