#include "ui/shared/ranking/PlayerRow.h"

#include "core/Widgets.h"
#include "state/managers/Character.h"
#include "ui/shared/ranking/RankMark.h"
#include "ui/shared/titles/DesignationObj.h"
#include "ui/widgets/figures/ShowMainPicObj.h"

namespace game {

COMPONENT_FIELDS(PlayerFact, _caption, _value)
COMPONENT_FIELDS(PlayerRow, _content, _selfMark, _hostMark, _facts, _rank, _name, _level, _mainPic, _title, _factTemplate, _btn,
                 _guildSticker)

static constexpr uint32_t kLevel = 17114;

RankedPlayer::Fact RankedPlayer::GuildFact(const Text& guildName) {
    return {GetString(TextId("Ranking.Guild")), guildName.IsEmpty() ? GetString(TextId("Ranking.NoGuild")) : guildName};
}

void PlayerFact::SetData(const RankedPlayer::Fact& fact) {
    _caption->text = fact.Name;
    _value->text = fact.Value;
}

void PlayerRow::SetData(const RankedPlayer& player) {
    _content->Show();
    _selfMark->Show(player.AccountId == Service<Character>().AccountId());
    _hostMark->Show(player.IsHost);
    _rank->SetData(player.Ranking);
    _mainPic->SetData(true, player.MainHeroBookId, player.MainStickersId, _guildSticker);
    _name->text = player.Name;
    _level->text = FormatString(kLevel, player.Level);
    _title->SetData(player.DesignationId);
    _factCells.Fill(player.Facts, _factTemplate, _facts, [](const RankedPlayer::Fact& fact, PlayerFact& cell) { cell.SetData(fact); });
}

void PlayerRow::SetEmpty() {
    _content->Hide();
    _selfMark->Hide();
}

void PlayerRow::OnClick(Action<> click) {
    _btn->Show();
    _btn->Click.Add(std::move(click));
}

}  // namespace game
