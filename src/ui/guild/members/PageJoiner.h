#pragma once

#include "core/Busy.h"
#include "protocol/Guilds.h"
#include "ui/widgets/lists/ListView.h"
#include "ui/widgets/tabs/TabSet.h"

namespace game {

class GuildPlayerObj;

/// A player who has asked to join.
class GuildMemberApplyObj final : public ListCell {
    COMPONENT(GuildMemberApplyObj)

public:
    /// True to take the player in.
    Action<bool> Answer;
    void SetData(const Guid& memberAid);

protected:
    void OnCreated() override;

private:
    Handle<GuildPlayerObj> _player;
    Handle<Button> _applyBtn, _rejectBtn;
};

/// Who has asked to join the guild.
class PageJoiner final : public TabPage {
    COMPONENT(PageJoiner)

public:
    void UpdatePage() override;
    /// Lists the applications anew without scrolling.
    void Renew();
    bool HaveTip() const override;
    /// Runs when an application was accepted or rejected.
    Action<> Changed;

protected:
    void Init() override;

private:
    Handle<ScrollList> _scroller;
    Handle<GuildMemberApplyObj> _cellTemplate;
    Handle<SceneObject> _noDataTip;
    ListView<Guid, GuildMemberApplyObj> _showDatas;
    Busy _busy;

    void Send(const Guid& memberAid, bool takes);
    template <class Reply>
    void AnswerRecv(Ref<Reply> reply);
};

}  // namespace game
