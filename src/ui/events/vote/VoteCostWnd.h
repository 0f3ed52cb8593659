#pragma once

#include "rules/events/VoteRows.h"
#include "ui/widgets/costs/AmountQuestion.h"

namespace game {

class VoteTargetPic;

/// Asks how many votes a target gets, and whether points make them count for more. The caller checks and sends the votes.
class VoteCostWnd final : public AmountQuestion {
    COMPONENT(VoteCostWnd)

public:
    using UseItemAction = Action<Row<VoteTargetSetting>, int32_t, bool>;

    static const WindowSetup Setup;
    /// The action gets the target, the number of votes, and whether points are added.
    static void Create(Row<VoteTargetSetting> voteTargetXml, UseItemAction useItemAction);
    void SetData(Row<VoteTargetSetting> target, const UseItemAction& useItemAction);

protected:
    void OnAmountChanged() override;
    void SureBtnClick() override;

private:
    Handle<VoteTargetPic> _pic;
    Handle<Label> _nameText;
    Handle<CostLine> _pointLine;
    Handle<Button> _usePointBtn;
    Handle<SceneObject> _usePointTag;
    Row<VoteTargetSetting> _target;
    UseItemAction _useItemAction;
    int64_t _pointsEach = 0;
    bool _isUsePointAdd = false;

    void UsePointBtnClick();
};

}  // namespace game
