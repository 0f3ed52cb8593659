/*
 * Shows one player of a ranking with the team, from either an arena row or a damage battle row.
 * Each `SetData` fills the player's part through `ShowPlayer`, then turns the stored heroes into
 * `TeamPlace` values for the strip. Both show the first wave alone. The damage battle variant can
 * also offer a button that leads to copying the lineup.
 */
#include "ui/ranking/PlayerTeamInfoWnd.h"

#include "core/Widgets.h"
#include "protocol/records/DamageBattles.h"
#include "protocol/records/PVP.h"
#include "rules/battle/BattleUnit.h"
#include "state/teams/TeamClearShowData.h"
#include "ui/shared/ranking/PlayerRow.h"
#include "ui/team/copies/AlertCopyHPClearTeamWnd.h"
#include "ui/widgets/teams/TeamStrip.h"

namespace game {

COMPONENT_FIELDS(PlayerTeamInfoWnd, _player, _team, _fastPassBtn)
const WindowSetup PlayerTeamInfoWnd::Setup {.Template = "Assets/Bundles/GUI/PlayerTeamInfoWnd/PlayerTeamInfoWnd"};

namespace {

/// The lineup of the player's best battle.
TeamClearShowData LineupOf(const DamageBattlePlayerRanking& data) {
    // Wraps the row in a `TeamClearData`, the form from which the strip's waves are read and which
    // the copy dialog takes.
    return TeamClearShowData(
        New<TeamClearData>({.AccountId = data.AccountId, .PlayerLevel = data.Level, .WaveHeroInfo = data.MaxWaveHeroInfo}));
}

/// The hero as in that battle. The server stores no more than this.
TeamPlace PlaceOf(const TeamClearHeroData& hero) {
    auto record = New<HeroData>({.HeroId = hero.HeroId, .Level = hero.Level});
    record->RankLevel = hero.RankLevel;
    record->BreakthroughLevel = hero.BreakthroughLevel;
    TeamPlace place = TeamPlace::Of(record);
    // Without a unit there is nothing to set the power on, so the place stays empty.
    if (!place.Unit) return {};
    // Puts the power stored with the battle in place of whatever the rebuilt unit holds.
    place.Unit->BattlePower = hero.Power;
    // Stops at the shorter of the two: with four ids and three slots, the fourth id is ignored.
    for (uint32_t i = 0; i < std::min<uint32_t>(hero.EquipIds.Count(), place.Equips.size()); ++i)
        place.Equips.at(i) = New<EquipData>({.EquipId = hero.EquipIds[i]});
    return place;
}

}  // namespace

void PlayerTeamInfoWnd::Create(Ref<PVPRankingData> data) {
    Open<PlayerTeamInfoWnd>(data);
}

void PlayerTeamInfoWnd::Create(Ref<DamageBattlePlayerRanking> data, bool canFassPass) {
    Open<PlayerTeamInfoWnd>(data, canFassPass);
}

void PlayerTeamInfoWnd::ShowPlayer(RankedPlayer player, int64_t power, const Text& guildName) {
    player.MainStickersId = 0;  // shows the main hero
    player.Facts = {{GetString(TextId("Team.Power")), Format("{0}", power)}, RankedPlayer::GuildFact(guildName)};
    _player->SetData(player);
}

void PlayerTeamInfoWnd::SetData(const Ref<PVPRankingData>& data) {
    ShowPlayer(RankedPlayer::Of(*data), data->Power, data->GuildName);
    Array<Ref<PVPRivalHero>> team = data->TeamHeros;
    // Waves count from 1 here, and a team of several waves is cut down to its first.
    team.RemoveIf([](const Ref<PVPRivalHero>& hero) { return hero->Wave != 1; });
    _team->SetData(
        _team->Places(team, [](const PVPRivalHero& hero) { return TeamPlace::Of(hero.Hero, {hero.Equip1, hero.Equip2, hero.Equip3}); }));
    _fastPassBtn->Hide();
}

void PlayerTeamInfoWnd::SetData(const Ref<DamageBattlePlayerRanking>& data, bool canFassPass) {
    ShowPlayer(RankedPlayer::Of(*data), data->TotalPower, data->GuildName);
    const TeamClearShowData lineup = LineupOf(*data);
    const Array<Ref<TeamClearWaveData>>& waves = lineup.HeroWaves();
    // `First` needs at least one wave, so a row without waves gets an empty strip.
    _team->SetData(waves.IsEmpty() ? Array<TeamPlace>() : _team->Places(waves.First()->Heros, PlaceOf));
    _fastPassBtn->Show(canFassPass && lineup.HasHeroes());
    // The lineup is captured by value, since the local one is gone by the time of the click.
    _fastPassBtn->Click.Add({this, [this, lineup, settingId = data->SettingId] {
        AlertCopyHPClearTeamWnd::Create(PassClearTeamProcessType::DamageBattle, 0, settingId, 1, lineup,
                                        {this, &PlayerTeamInfoWnd::CloseWnd});
    }});
}

}  // namespace game
