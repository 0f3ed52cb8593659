#pragma once

#include "ui/shared/ranking/PlayerRow.h"
#include "ui/shared/ranking/RewardBand.h"
#include "ui/widgets/lists/ListView.h"

namespace protocol {
struct DamageBattlePlayerRanking;
struct GuildWarPlayerScoreClient;
struct GuildWarScoreClient;
struct PVPRankingData;
struct PlayerRankingData;
struct ShowGetResult;
}  // namespace protocol

namespace game {

class GuildDesignationObj;
class PVPLineup;
class RankMark;

/// Scrolls to the player's own row, with some above it.
template <class Item, class Cell>
void JumpToOwn(ListView<Item, Cell>& list, auto isOwn) {
    constexpr int kAbove = 2;
    const auto own = std::ranges::find_if(list.Items(), isOwn);
    if (own != list.Items().end()) list.JumpTo(std::max(static_cast<int>(own - list.Items().begin()) - kAbove, 0));
}

// The rows of the rankings. Those of players hold a `PlayerRow`.

using RankingPlayerObj = PlayerRow;

/// What the ranking by power shows of a player.
RankedPlayer RankedByPower(const PlayerRankingData& data);

/// A member of the player's guild, with the score in the guild war.
class RankingSelfGuildObj final : public ListCell {
    COMPONENT(RankingSelfGuildObj)

public:
    void SetData(const GuildWarPlayerScoreClient& data);

private:
    Handle<PlayerRow> _player;
    Handle<GuildDesignationObj> _guildDesignation;
};

/// A guild, with its score in the guild war.
class RankingGuildObj final : public ListCell {
    COMPONENT(RankingGuildObj)

public:
    void SetData(const GuildWarScoreClient& data);
    /// Blanks the row, for a guild that is not known yet.
    void SetEmpty() { _content->Hide(); }
    /// Runs `click` when the player asks for the guild's information.
    void OnClick(Action<> click);

private:
    Handle<SceneObject> _content;
    Handle<RankMark> _rank;
    Handle<ShowMainPicObj> _mainPic;
    Handle<Image> _guildIcon;
    Handle<Label> _guildName, _leaderName, _memberCount, _score;
    Handle<Button> _previewBtn;
    Asset<SpriteAtlas> _guildSticker, _guildIconAtlas;
    bool _useShowMainPic = true;
};

/// A player in the ranking of an arena.
class RankingPVPPlayerObj final : public ListCell {
    COMPONENT(RankingPVPPlayerObj)

public:
    /// `rankAtlas` is the atlas of the arena's tiers.
    void SetData(uint32_t setId, const Asset<SpriteAtlas>& rankAtlas, const PVPRankingData& data);
    void OnClick(Action<> click);

private:
    Handle<PlayerRow> _player;
    Handle<Image> _rankPic;
    Handle<Label> _rankName, _score, _power, _guildName;
    Handle<PVPLineup> _lineup;
};

/// A player in the ranking of a damage battle.
class RankingDamageBattleRankingObj final : public ListCell {
    COMPONENT(RankingDamageBattleRankingObj)

public:
    void SetData(const DamageBattlePlayerRanking& data, const Text& dmgTitle, int64_t dmgVal);
    void SetEmpty();
    /// Runs `click` when the player asks for the team.
    void OnClick(Action<> click);

private:
    Handle<PlayerRow> _player;
    Handle<Button> _heroBtn;
};

/// The rewards for a range of places in a ranking.
struct PlaceReward {
    int32_t From = 0, Next = 0;  // as in `RewardBand`
    Array<Ref<ShowGetResult>> Rewards;
    uint32_t GuildIcon = 0;
};

/// The row of a `PlaceReward`. Some layouts add a guild's crest, or medals for the first three places.
class RankingRewardObj final : public ListCell {
    COMPONENT(RankingRewardObj)

public:
    void SetData(const PlaceReward& reward);

private:
    Handle<RewardBand> _band;
    OptionalHandle<Image> _guildIcon;
    OptionalHandle<RankMark> _rank;
    Asset<SpriteAtlas> _guildIconAtlas;
};
using RankingGuildRewardObj = RankingRewardObj;
using RankingDamageBattleRewardObj = RankingRewardObj;

}  // namespace game
