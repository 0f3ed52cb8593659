#include "ui/pvp/PVPRewardWnds.h"

#include "core/GameDefine.h"
#include "core/Widgets.h"
#include "engine/tween/Tween.h"
#include "protocol/records/PVP.h"
#include "rules/pvp/PVPRows.h"
#include "settings/RowSearch.h"
#include "state/managers/PVPManager.h"
#include "ui/pvp/PVPTiers.h"
#include "ui/shared/ranking/PVPTier.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/rewards/SlotRow.h"

namespace game {

COMPONENT_FIELDS(PVPRewardWnd, _rankPic, _rankName, _awardItems, _scroller, _cellTemplate)
COMPONENT_FIELDS(PVPEndAwardWnd, _rankPic, _rankName, _score, _rewards, _result, _newSeason, _newSeasonTA, _nextBtn, _closeBtn)
COMPONENT_FIELDS(PVPScoreUpAwardWnd, _oldRankPic, _newRankPic, _oldRankName, _newRankName, _superIcon)

const WindowSetup PVPRewardWnd::Setup {.Template = "Assets/Bundles/GUI/PVP/PVPRewardWnd"};
const WindowSetup PVPEndAwardWnd::Setup {.Template = "Assets/Bundles/GUI/PVP/PVPEndAwardWnd", .On = Layer::Front};
const WindowSetup PVPScoreUpAwardWnd::Setup {.Template = "Assets/Bundles/GUI/PVP/PVPScoreUpAwardWnd", .On = Layer::Front};

// All awards.

void PVPRewardWnd::Create(uint32_t setId, Ref<PVPPlayerData> selfPlayerData) {
    Open<PVPRewardWnd>(setId, selfPlayerData);
}

Array<Text> PVPRewardWnd::Assets(uint32_t setId, const Ref<PVPPlayerData>&) {
    return {PVPTiers::AtlasPath(setId)};
}

Row<PVPAwardSetting> PVPRewardWnd::AwardOf(uint32_t setId, const Ref<PVPPlayerData>& data) {
    Row<PVPAwardSetting> lowest;
    for (Row<PVPAwardSetting> award : PVPRewardObj::AwardsOf(setId)) {  // from the highest score to the lowest
        if (award->RankType != PVPAwardRankType::Score) continue;
        if (data && award->Down <= int64_t {data->Score}) return award;
        lowest = award;
    }
    return data ? nullptr : lowest;
}

void PVPRewardWnd::SetData(uint32_t setId, const Ref<PVPPlayerData>& data) {
    const auto rankAtlas = Loaded<SpriteAtlas>(PVPTiers::AtlasPath(setId));
    PVPTier::Show(_rankPic, _rankName, rankAtlas, data ? PVPManager::GetNowScoreSetting(setId, data->Score) : PVPTiers::Sample(setId));
    if (!data) _rankName->text = "-";
    _awardItems->SetAward(AwardOf(setId, data));
    _showXmls.Init(_scroller, _cellTemplate, {this, [rankAtlas, data](const Row<PVPAwardSetting>& award, PVPRewardObj& cell) {
        cell.SetData(award, rankAtlas, data);
    }});
    _showXmls.Show(PVPRewardObj::AwardsOf(setId));
}

// The end of a season.

void PVPEndAwardWnd::Create(Row<PVPSetSetting> pvpSetXml, Ref<PVPPlayerData> selfPlayerData, Ref<PVPEndAward> endAward) {
    Open<PVPEndAwardWnd>(pvpSetXml, selfPlayerData, endAward);
}

Array<Text> PVPEndAwardWnd::Assets(Row<PVPSetSetting> pvpSetXml, const Ref<PVPPlayerData>&, const Ref<PVPEndAward>&) {
    return {GameDefine::PVPRankAtlasPath(pvpSetXml->RankAtlasName)};
}

void PVPEndAwardWnd::OnCreated() {
    _nextBtn->Click.Add({this, &PVPEndAwardWnd::NextBtnClick});
    _newSeasonTA->Finished.Add({this, [this](Tween&) { _closeBtn->Show(); }});
}

void PVPEndAwardWnd::SetData(Row<PVPSetSetting> pvpSetXml, const Ref<PVPPlayerData>& selfPlayerData, const Ref<PVPEndAward>& endAward) {
    const Row<PVPScoreSetting> tier =
        selfPlayerData ? PVPManager::GetNowScoreSetting(selfPlayerData->SetId, selfPlayerData->LastScore) : nullptr;
    PVPTier::Show(_rankPic, _rankName, Loaded<SpriteAtlas>(GameDefine::PVPRankAtlasPath(pvpSetXml->RankAtlasName)), tier);
    _score->text = selfPlayerData ? Format("{0}", selfPlayerData->LastScore) : Text("-");
    _rewards->SetData(endAward->ShowResult);
    _newSeason->Hide();
    _closeBtn->Hide();
}

void PVPEndAwardWnd::NextBtnClick() {
    _result->Hide();
    _nextBtn->Hide();
    _newSeason->Show();
}

// A new tier.

void PVPScoreUpAwardWnd::Create(uint32_t setId, Ref<PVPScoreUpInfo> data, Action<> closeBack) {
    Open<PVPScoreUpAwardWnd>(closeBack, setId, data);
}

Array<Text> PVPScoreUpAwardWnd::Assets(uint32_t setId, const Ref<PVPScoreUpInfo>&) {
    return {PVPTiers::AtlasPath(setId)};
}

void PVPScoreUpAwardWnd::SetData(uint32_t setId, const Ref<PVPScoreUpInfo>& data) {
    const auto rankAtlas = Loaded<SpriteAtlas>(PVPTiers::AtlasPath(setId));
    const Row<PVPScoreSetting> tier = PVPManager::GetNowScoreSetting(setId, data->Score);
    PVPTier::Show(_newRankPic, _newRankName, rankAtlas, tier);
    PVPTier::Show(_oldRankPic, _oldRankName, rankAtlas, PVPTiers::Below(setId, tier ? tier->Score : data->Score));
    _superIcon->SetData(data->ScoreUpAward);
}

}  // namespace game
