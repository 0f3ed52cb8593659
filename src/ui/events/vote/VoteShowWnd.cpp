#include "ui/events/vote/VoteShowWnd.h"

#include "core/Widgets.h"
#include "settings/RowSearch.h"
#include "ui/events/vote/VoteRankingWnd.h"
#include "ui/events/vote/VoteSetTabs.h"
#include "ui/events/vote/VoteWnd.h"
#include "ui/platform/ShowLawWnd.h"
#include "ui/widgets/loading/PicturePath.h"

namespace game {

COMPONENT_FIELDS(VoteShowWnd, _bg, _title, _voteObj, _middleRankingObj, _middleRankingMask, _finalRankingObj, _roleBtn, _voteBtn,
                 _middleRankingBtn, _finalRankingBtn)
const WindowSetup VoteShowWnd::Setup {.Template = "Assets/Bundles/GUI/VoteWnd/VoteShowWnd", .On = Layer::Main};

VoteShowWnd::Phase VoteShowWnd::Phase::Of(const Array<Row<VoteSetSetting>>& sets, DateTime now) {
    Phase phase;
    for (Row<VoteSetSetting> set : sets) {
        const bool hasEnded = set->HasEnded(now);
        phase.CanVote |= !hasEnded;
        phase.HasFinalRanking |= hasEnded;
        phase.HasMiddleRanking |= now >= set->MiddleTime;
    }
    return phase;
}

void VoteShowWnd::Create(Ref<BannerActivityListData> data) {
    Open<VoteShowWnd>(data);
}

Text VoteShowWnd::BannerDrawPicPath(const Text& bannerName) {
    return PicturePath(bannerName);
}

Array<Text> VoteShowWnd::Assets(const Ref<BannerActivityListData>& data) {
    return {BannerDrawPicPath(data->OtherPar)};
}

void VoteShowWnd::OnCreated() {
    _roleBtn->Click.Add([] { ShowLawWnd::Create(ShowLawWnd::OpenType::投票規則); });
    _voteBtn->Click.Add({this, [this] {
        if (_groupId != 0) VoteWnd::Create(_groupId);
    }});
    _middleRankingBtn->Click.Add({this, [this] { VoteConfirmWnd::Create(_groupId, VoteRankingTimeType::MiddleTime); }});
    _finalRankingBtn->Click.Add({this, [this] { VoteRankingWnd::Create(_groupId); }});
}

void VoteShowWnd::SetData(const Ref<BannerActivityListData>& data) {
    _bg->sprite = Loaded<Sprite>(BannerDrawPicPath(data->OtherPar));
    if (!TryParse(data->GoToPar, _groupId)) _groupId = 0;
    ShowPhase();
}

void VoteShowWnd::ShowPhase() {
    const auto sets = RowsWhere(Tables().VoteSetSettings, [this](Row<VoteSetSetting> set) { return set->GroupId == _groupId; });
    _title->text = sets.IsEmpty() ? Text("") : sets.First()->Title;

    const Phase phase = Phase::Of(sets, GData::ServerTime());
    _voteObj->Show(phase.CanVote);
    _middleRankingObj->Show(!phase.HasFinalRanking);
    _middleRankingMask->Show(!phase.HasMiddleRanking);
    _finalRankingObj->Show(phase.HasFinalRanking);
}

}  // namespace game
