#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/scroll/ScrollList.h"
#include "ui/widgets/lists/RecycleList.h"

namespace game {

class DesignationObj;
class RankMark;
class ShowMainPicObj;

/// What a ranking says of a player.
struct RankedPlayer {
    struct Fact {
        Text Name, Value;
    };

    Guid AccountId;
    Text Name;
    int32_t Level = 0;
    uint32_t MainHeroBookId = 0, MainStickersId = 0, DesignationId = 0;
    int32_t Ranking = 0;
    Array<Fact> Facts = Empty;
    /// True for the player who has called the others to the raid.
    bool IsHost = false;

    /// Takes over what the records of all rankings have. The caller adds the facts.
    template <class Record>
    static RankedPlayer Of(const Record& record);
    static Fact GuildFact(const Text& guildName);
};

class PlayerFact final : public Component {
    COMPONENT(PlayerFact)

public:
    void SetData(const RankedPlayer::Fact& fact);

private:
    Handle<Label> _caption, _value;
};

/// The row of a player in any ranking, in its list or by itself. A piece of the kit.
///
///     <PlayerRow name="_cellTemplate" hidden="true"/>
///
///     RankedPlayer player = RankedPlayer::Of(*record);
///     player.Facts = {{GetString(kPower), Format("{0}", record->TotalPower)}, RankedPlayer::GuildFact(record->GuildName)};
///     row.SetData(player);
class PlayerRow final : public ListCell {
    COMPONENT(PlayerRow)

public:
    void SetData(const RankedPlayer& player);
    /// Blanks the row, for a player who is not known yet.
    void SetEmpty();
    /// Makes the row take presses. A `ListView` with an `OnClick` calls it.
    void OnClick(Action<> click);

private:
    Handle<SceneObject> _content, _selfMark, _hostMark, _facts;
    Handle<RankMark> _rank;
    Handle<Label> _name, _level;
    Handle<ShowMainPicObj> _mainPic;
    Handle<DesignationObj> _title;
    Handle<PlayerFact> _factTemplate;
    Handle<Button> _btn;
    Asset<SpriteAtlas> _guildSticker;
    RecycleList<PlayerFact> _factCells;
};

template <class Record>
RankedPlayer RankedPlayer::Of(const Record& record) {
    RankedPlayer player {.AccountId = record.AccountId,
                         .MainHeroBookId = record.MainHeroBookId,
                         .MainStickersId = record.MainStickersId,
                         .DesignationId = record.DesignationId};
    if constexpr (requires { record.DisplayName; }) player.Name = record.DisplayName;
    if constexpr (requires { record.Name; }) player.Name = record.Name;
    if constexpr (requires { record.Level; }) player.Level = record.Level;
    if constexpr (requires { record.Lv; }) player.Level = record.Lv;
    if constexpr (requires { record.Ranking; }) player.Ranking = record.Ranking;
    if constexpr (requires { record.Rank; }) player.Ranking = record.Rank;
    return player;
}

}  // namespace game
