#pragma once

#include "core/Busy.h"
#include "core/Prelude.h"
#include "engine/scene/SceneObject.h"

namespace protocol {
struct M2C_GetQuestReward;
}

namespace game {

/// Claims quests for a window, and shows what they bring: drawn heroes first, then rewards, titles and stickers.
///
///     _claim.Refresh = {this, &QuestWnd::SetShowData};
///     _claim.Send({quest->Id});
class QuestClaim final : public Node {
public:
    /// After a success, before anything is shown.
    Action<> Refresh;
    /// After the last pop-up.
    Action<> End;
    /// A pop-up that hides while drawn heroes are shown.
    Handle<SceneObject> HiddenByDraws;
    bool ShowsDraws = true;

    /// Does nothing without ids, or while a claim is under way.
    void Send(Array<uint32_t> questIds);
    /// Shows what a reply brings, for an owner that has sent the request itself.
    void Show(const Ref<M2C_GetQuestReward>& reply);

private:
    Busy _busy;

    void GetQuestRewardRecv(Ref<M2C_GetQuestReward> reply);
};

}  // namespace game
