#pragma once

#include "rules/events/BingoBoards.h"
#include "ui/widgets/tabs/TabSet.h"

namespace game {

class ItemObj;

/// A cell of the board. Once it is done, it uncovers its part of the picture behind the board.
class BingoNumObj final : public Component {
    COMPONENT(BingoNumObj)

public:
    uint32_t NodeNo = 0;

    /// Without `onNumber` it takes no presses.
    void SetData(uint32_t nodeNo, Action<BingoNumObj&> onNumber);
    void SetNumText(uint32_t num);
    void SetFinish(bool finished);
    /// Plays the effect of a cell that is about to open.
    void Flash();
    /// Plays the effect of a full line, after `delay` seconds.
    void LightUp(double delay);

private:
    Handle<Button> _btn;
    Handle<Image> _bg;
    Handle<Label> _numText;
    Handle<SceneObject> _openAni, _lightAni;

    Routine Light(double delay);
};

/// The reward of a line, at its end.
class BingoLinkObj final : public Component {
    COMPONENT(BingoLinkObj)

public:
    uint32_t linkNo = 0;

    void Initialize(Action<BingoLinkObj&> onClick);
    void SetData(const BingoBoard& board, Row<ActivityRewardBingoLinkSetting> reward, bool isTaken);
    /// Whether the reward can be claimed.
    bool IsTip() const { return tipObj->IsShown(); }
    void ShowTip() const;

private:
    Handle<ItemObj> itemObj;
    Handle<SceneObject> tipObj, clearObj, lockObj;
};

/// One item of the gift for all lines.
class FullLinkObj final : public Component {
    COMPONENT(FullLinkObj)

public:
    void Initialize(Action<FullLinkObj&> onClick);
    /// Null hides it.
    void SetData(const Ref<BaseItem>& item, bool canTake, bool isTaken);
    void ShowTip() const;

private:
    OptionalHandle<ItemObj> itemObj;
    OptionalHandle<SceneObject> tipObj, clearObj;
};

/// The board of both bingo windows, with the rewards of its lines around it (GUI/BingoWnd/BingoPage.xml).
class BingoPage final : public TabPage {
    COMPONENT(BingoPage)

public:
    Action<uint32_t> OnLinkGet;
    Action<uint32_t> OnGiftGet;
    /// A press on a cell. If it is not set before `MakeCells`, cells take no presses.
    Action<uint32_t> OnNode;

    /// Call it once, before `SetData`.
    void MakeCells();
    void SetNumbers(const Array<uint32_t>& numbers);
    void SetData(const ActivityRewardGroupSetting& event, const BingoBoard& board, const Ref<ActivityRewardData>& record);
    /// Lights up the lines that were completed since the page was last seen.
    void UpdatePage() override;
    void Flash(uint32_t nodeNo);
    void LightUp(const Array<uint32_t>& linkNos);

    bool HaveTip() const override { return _board.HasTip(); }
    bool CanGetAll() const override { return _board.HasTip(); }

private:
    Handle<BingoNumObj> _numTemplate;
    Handle<SceneObject> _bingoNumRect;
    Array<Handle<BingoLinkObj>> _bingoLinkObjs;
    Array<Handle<FullLinkObj>> _fullLinkNumObjs;
    Handle<Label> _linkNum, _linkMaxNum;
    Array<Handle<BingoNumObj>> _bingoNumObjs;
    BingoBoard _board;
    Array<uint32_t> _newLinks;
    bool _isFresh = true;

    // Both claim what can be claimed, and else tell about the item.
    void ClickLink(BingoLinkObj& link);
    void ClickGift(FullLinkObj& gift);
};

}  // namespace game
