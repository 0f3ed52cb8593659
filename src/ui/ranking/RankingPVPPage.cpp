/*
 * Shows an arena's ranking, its rewards and the player's own standing. `SetArena` has to come
 * first, because `Init` already looks up the set and its awards by `_setId`. `UpdatePage` requests
 * the first page, whose reply fills both the own standing and the list. After that, `OnFrame` lets
 * the list ask for more rows, which `NextRecv` appends.
 */
#include "ui/ranking/RankingPVPPage.h"

#include "core/Widgets.h"
#include "rules/pvp/PVPRows.h"
#include "settings/Settings.h"
#include "state/managers/Character.h"
#include "state/managers/PVPManager.h"
#include "ui/ranking/PlayerTeamInfoWnd.h"
#include "ui/shared/ranking/PVPRewardObj.h"
#include "ui/shared/ranking/PVPTier.h"
#include "ui/shared/ranking/RankMark.h"

namespace game {

COMPONENT_FIELDS(RankingPVPPage, _selfRow, _selfRank, _rankPic, _rankName, _score, _bestRank, _openTime, _noSelfDataTip, _tabBtns,
                 _rankList, _awardList, _cellTemplate, _awardTemplate)

static constexpr uint32_t kSeason = 17021, kBestRank = 17113;

void RankingPVPPage::SetArena(uint32_t setId, const Asset<SpriteAtlas>& pvpRankAtlas) {
    _setId = setId;
    _pvpRankAtlas = pvpRankAtlas;
}

void RankingPVPPage::Init() {
    // Fills the own row with a rank of -1 and dashes until the first reply brings real values.
    SetSelfPVPRank({.Rank = -1});
    const Row<PVPSetSetting> set = Tables().PVPSets.Find(_setId);
    // Rows of a 3v3 arena get no click handler. A set that is not found is treated like the other
    // arenas and does get one.
    if (!set || set->BattleType != PVPBattleType::_3v3)
        _ranking.List().OnClick = [](const Ref<PVPRankingData>& data, RankingPVPPlayerObj&) { PlayerTeamInfoWnd::Create(data); };
    _ranking.Init(_rankList, _cellTemplate,
                  {this, [this](const Ref<PVPRankingData>& data, RankingPVPPlayerObj& row) { row.SetData(_setId, _pvpRankAtlas, *data); }});
    _ranking.OnAsk = {this, [this](int32_t last) {
        Ask(this, New<C2M_PVPRankingLoad>({.SetId = _setId, .LoadRank = last}), &RankingPVPPage::NextRecv, _busy);
    }};
    _awards.Init(_awardList, _awardTemplate,
                 {this, [this](const Row<PVPAwardSetting>& award, PVPRewardObj& row) { row.SetData(award, _pvpRankAtlas); }});
    _awards.Show(PVPRewardObj::AwardsOf(_setId));
    _tabs.OnShow = {this, [this](PVPPageType) { PageShow(); }};
    _tabs.Bind(_tabBtns, {{PVPPageType::Ranking}, {PVPPageType::Award}});
    _tabs.Select(PVPPageType::Ranking);
}

void RankingPVPPage::UpdatePage() {
    // `_isLoaded` is set by a successful reply, so after a refusal the next call asks again.
    if (!_isLoaded) Ask(this, New<C2M_PVPRankingLoad>({.SetId = _setId}), &RankingPVPPage::LoadRecv, _busy);
}

void RankingPVPPage::OnFrame() {
    // Both requests share `_busy`, so no further rows are asked for while the first page is under
    // way.
    if (_rankList->IsShown() && !_busy) _ranking.CheckNext();
}

void RankingPVPPage::PageShow() {
    _rankList->Show(_tabs.Selected() == PVPPageType::Ranking);
    _awardList->Show(_tabs.Selected() == PVPPageType::Award);
}

void RankingPVPPage::LoadRecv(Ref<M2C_PVPRankingLoad> reply) {
    if (PVPManager::CheckShowError(reply)) return;
    // `exchange` returns the old value: a second reply to the first request is dropped and cannot
    // replace a list that has grown since.
    if (std::exchange(_isLoaded, true)) return;
    SetSelfPVPRank(reply->SelfData ? *reply->SelfData : SelfPVPRankingData {.Rank = -1});
    _ranking.Show(reply->RankingDatas, reply->LoadEnd);
}

void RankingPVPPage::NextRecv(Ref<M2C_PVPRankingLoad> reply) {
    // Ends the list, as it would otherwise ask again on a later frame.
    if (PVPManager::CheckShowError(reply)) return _ranking.End();
    const Array<Ref<PVPRankingData>>& listed = _ranking.List().Items();
    const Ref<PVPRankingData> first = reply->RankingDatas.IsEmpty() ? nullptr : reply->RankingDatas.First();
    // The reply came late, after the same rows were requested again.
    const bool areListed = first && !listed.IsEmpty() && first->Rank < listed.Last()->Rank;
    if (!areListed) _ranking.Add(reply->RankingDatas, reply->LoadEnd);
}

void RankingPVPPage::SetSelfPVPRank(const SelfPVPRankingData& data) {
    const auto& character = Service<Character>();
    // The player's details come from the local `Character`, so this row is complete even before a
    // reply.
    _selfRow->SetData({.AccountId = character.AccountId(),
                       .Name = character.Name(),
                       .Level = character.Level(),
                       .MainHeroBookId = character.MainHeroBookId(),
                       .DesignationId = character.DesignationId()});
    _selfRank->SetOwn(data.Rank);
    const Ref<PVPPlayerData>& player = data.PlayerData;
    _noSelfDataTip->Show(!player);
    _rankName->Show(bool(player));
    PVPTier::Show(_rankPic, _rankName, _pvpRankAtlas, player ? PVPManager::GetNowScoreSetting(_setId, player->Score) : nullptr);
    _score->text = player ? Format("{0}", player->Score) : Text("-");
    // A best rank of 0 counts as none and shows a dash.
    _bestRank->text = FormatString(kBestRank, player && player->HistroyRanking > 0 ? Format("{0}", player->HistroyRanking) : Text("-"));
    auto timeText = [](DateTime utc) { return Settings::UtcToGame(utc).ToText("yyyy-MM-dd HH:mm:ss"); };
    // The season is checked apart from `PlayerData`, so its dates can appear for a player without
    // a score.
    const Ref<PVPOpenData>& season = data.OpenData;
    const Text start = season ? timeText(season->OpenTime) : Text("-");
    const Text end = season ? timeText(season->EndTime) : Text("-");
    _openTime->text = FormatString(kSeason, start, end);
}

}  // namespace game
