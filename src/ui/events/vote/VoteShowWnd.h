#pragma once

#include "protocol/records/Banners.h"
#include "rules/events/VoteRows.h"
#include "ui/shared/screens/ScreenWindow.h"

namespace game {

/// The first page of a vote. It leads to the ballot while the vote runs, and to the rankings once there are any.
class VoteShowWnd final : public ScreenWindow {
    COMPONENT(VoteShowWnd)

public:
    /// What the player can do at a moment. A vote may have several sets, which need not end together.
    struct Phase {
        bool CanVote = false;
        bool HasMiddleRanking = false;  // if false, it comes later
        bool HasFinalRanking = false;   // replaces the middle ranking

        static Phase Of(const Array<Row<VoteSetSetting>>& sets, DateTime now);
        bool operator==(const Phase&) const = default;
    };

    static const WindowSetup Setup;
    /// `GoToPar` of the banner is the vote's group, `OtherPar` its picture.
    static void Create(Ref<BannerActivityListData> data);
    static Text BannerDrawPicPath(const Text& bannerName);
    static Array<Text> Assets(const Ref<BannerActivityListData>& data);
    void SetData(const Ref<BannerActivityListData>& data);

protected:
    void OnCreated() override;
    void OnOutdated() override { ShowPhase(); }

private:
    Handle<Image> _bg;
    Handle<Label> _title;
    Handle<SceneObject> _voteObj, _middleRankingObj, _middleRankingMask, _finalRankingObj;
    Handle<Button> _roleBtn, _voteBtn, _middleRankingBtn, _finalRankingBtn;
    uint32_t _groupId = 0;

    void ShowPhase();
};

}  // namespace game
