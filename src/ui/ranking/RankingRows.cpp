/*
 * Fills the row objects of the rankings from their records. Most player rows go the same way: the
 * record becomes a `RankedPlayer`, its `Facts` are replaced by those of this ranking, and the
 * shared player row draws it. Guild and reward rows set their own parts. The objects hold no copy
 * of the record, so a caller that reuses one calls `SetData` again.
 */
#include "ui/ranking/RankingRows.h"

#include "core/Widgets.h"
#include "core/extensions/GUIExtensions.h"
#include "core/extensions/WordSprites.h"
#include "protocol/records/Account.h"
#include "protocol/records/DamageBattles.h"
#include "protocol/records/GuildWars.h"
#include "protocol/records/PVP.h"
#include "rules/account/AccountRows.h"
#include "rules/pvp/PVPRows.h"
#include "state/managers/PVPManager.h"
#include "ui/shared/ranking/PVPLineup.h"
#include "ui/shared/ranking/PVPTier.h"
#include "ui/shared/ranking/RankMark.h"
#include "ui/shared/titles/DesignationObj.h"
#include "ui/widgets/figures/ShowMainPicObj.h"

namespace game {

COMPONENT_FIELDS(RankingSelfGuildObj, _player, _guildDesignation)
COMPONENT_FIELDS(RankingGuildObj, _content, _rank, _mainPic, _guildIcon, _guildName, _leaderName, _memberCount, _score, _previewBtn,
                 _guildSticker, _guildIconAtlas, _useShowMainPic)
COMPONENT_FIELDS(RankingPVPPlayerObj, _player, _rankPic, _rankName, _score, _power, _guildName, _lineup)
COMPONENT_FIELDS(RankingDamageBattleRankingObj, _player, _heroBtn)
COMPONENT_FIELDS(RankingRewardObj, _band, _guildIcon, _rank, _guildIconAtlas)

namespace {

// Takes finished text, because some callers group the thousands and others do not.
RankedPlayer::Fact PowerFact(const Text& power) {
    return {GetString(TextId("Ranking.Power")), power};
}

}  // namespace

RankedPlayer RankedByPower(const PlayerRankingData& data) {
    RankedPlayer player = RankedPlayer::Of(data);
    player.Facts = {PowerFact(GUIExtensions::Thousands(data.TotalPower)), RankedPlayer::GuildFact(data.GuildName)};
    return player;
}

void RankingSelfGuildObj::SetData(const GuildWarPlayerScoreClient& data) {
    RankedPlayer player = RankedPlayer::Of(data);
    player.Facts = {PowerFact(Format("{0}", data.TotalPower)),
                    RankedPlayer::GuildFact(data.GuildName),
                    {GetString(TextId("Ranking.Score")), Format("{0}", data.Score)}};
    _player->SetData(player);
    const Row<DesignationSetting> title = Tables().Designations.Find(data.GuildDesignationId);
    // A guild without a known title hides the object, and `SetData` is then skipped.
    _guildDesignation->Show(bool(title));
    if (title) _guildDesignation->SetData(title);
}

void RankingGuildObj::SetData(const GuildWarScoreClient& data) {
    // A record without a guild falls back to a default `GuildClient`, so the lines below need no
    // null checks and overwrite what the row showed before. The preview button is hidden in that
    // case.
    const GuildClient guild = data.Guild ? *data.Guild : GuildClient();
    _content->Show();
    _rank->SetData(data.Ranking);
    _mainPic->SetData(_useShowMainPic, guild.LeaderMainHeroBookId, guild.LeaderMainStickersId, _guildSticker);
    SetSprite(_guildIcon, _guildIconAtlas, Format("{0}", guild.IconId));
    _guildName->text = guild.Name;
    _leaderName->text = guild.LeaderName;
    _memberCount->text = Format("{0}", guild.MemberCnt);
    _score->text = GUIExtensions::Thousands(data.Score);
    _previewBtn->Show(bool(data.Guild));
}

// Adds a handler and removes none, so call it once for a row object and not with each `SetData`.
void RankingGuildObj::OnClick(Action<> click) {
    _previewBtn->Click.Add(std::move(click));
}

void RankingPVPPlayerObj::SetData(uint32_t setId, const Asset<SpriteAtlas>& rankAtlas, const PVPRankingData& data) {
    const Row<PVPSetSetting> set = Tables().PVPSets.Find(setId);
    _player->SetData(RankedPlayer::Of(data));
    // Worked out from the listed heroes and not read from the record's own `Power`, which
    // `PlayerTeamInfoWnd` shows.
    _power->text = Format("{0}", PVPLineup::PowerOf(data.TeamHeros));
    // This label stands alone, so it takes the value of the fact without its title.
    _guildName->text = RankedPlayer::GuildFact(data.GuildName).Value;
    PVPTier::Show(_rankPic, _rankName, rankAtlas, PVPManager::GetNowScoreSetting(setId, data.Score));
    _score->text = Format("{0}", data.Score);
    // If the set is not found, the lineup is laid out as for 1v1.
    _lineup->SetData(set ? set->BattleType : PVPBattleType::_1v1, data.TeamHeros);
}

void RankingPVPPlayerObj::OnClick(Action<> click) {
    _player->OnClick(std::move(click));
}

void RankingDamageBattleRankingObj::SetData(const DamageBattlePlayerRanking& data, const Text& dmgTitle, int64_t dmgVal) {
    RankedPlayer player = RankedPlayer::Of(data);
    player.Facts = {PowerFact(Format("{0}", data.TotalPower)), RankedPlayer::GuildFact(data.GuildName), {dmgTitle, Format("{0}", dmgVal)}};
    _player->SetData(player);
    // The button leads to the heroes of the best battle, so it is hidden when the record holds
    // none.
    _heroBtn->Show(!data.MaxWaveHeroInfo.IsEmpty());
}

void RankingDamageBattleRankingObj::SetEmpty() {
    _player->SetEmpty();
    _heroBtn->Hide();
}

void RankingDamageBattleRankingObj::OnClick(Action<> click) {
    _heroBtn->Click.Add(std::move(click));
}

void RankingRewardObj::SetData(const PlaceReward& reward) {
    constexpr RewardBand::PlaceTexts kBesideMedals {.One = 25043, .Several = 25044, .Rest = 25042};
    // `_rank` is optional. Rows that have it use other texts for the places than rows without it.
    const RewardBand::PlaceTexts& texts = _rank ? kBesideMedals : RewardBand::kPlaceTexts;
    // `Next` is the first place after the band. From 2 to 3 is the single place 2 and gets a
    // medal. From 2 to 4 covers places 2 and 3 and gets text, as does a single place 4.
    const bool hasMedal = _rank && reward.Next == reward.From + 1 && reward.From <= 3;
    _band->SetData(hasMedal ? Text("") : RewardBand::PlacesText(reward.From, reward.Next, texts), reward.Rewards);
    // Set in either case, so that a reused row does not keep the medal of an earlier reward.
    if (_rank) _rank->SetData(hasMedal ? reward.From : 0);
    if (_guildIcon) SetSprite(_guildIcon, _guildIconAtlas, Format("{0}", reward.GuildIcon));
}

}  // namespace game
