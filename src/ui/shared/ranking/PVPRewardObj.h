#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/scroll/ScrollList.h"

namespace protocol {
struct PVPPlayerData;
}

namespace game {

class SlotRow;
class SuperIcon;
struct PVPAwardSetting;

/// What an award of the arena brings: each day, once for reaching it, and at the end of the season. A piece of the kit.
class PVPAwardItems final : public Component {
    COMPONENT(PVPAwardItems)

public:
    /// Without a row it is blank.
    void SetAward(Row<PVPAwardSetting> xml);

private:
    Handle<SuperIcon> _dailyItem, _scoreUpItem;
    Handle<SlotRow> _pvpRewardItems;
};

/// The award for a range of places or of scores in an arena. A piece of the kit.
///
///     <PVPRewardObj name="_cellTemplate" hidden="true"/>
///
///     ListView<Row<PVPAwardSetting>, PVPRewardObj> _list;
///     _list.Show(PVPRewardObj::AwardsOf(setId));
class PVPRewardObj final : public ListCell {
    COMPONENT(PVPRewardObj)

public:
    /// The best one first: those for places, then those for scores.
    static Array<Row<PVPAwardSetting>> AwardsOf(uint32_t setId);

    /// `rankAtlas` is the arena's own. With `player`, the award for the player's score is marked, and the one-time rewards that were won.
    void SetData(Row<PVPAwardSetting> xml, const Asset<SpriteAtlas>& rankAtlas, const Ref<protocol::PVPPlayerData>& player = {});

private:
    Handle<Image> _pvpRankTag;
    Handle<Label> _pvpRankTagText, _rankValue;
    Handle<PVPAwardItems> _awardItems;
    Handle<SceneObject> _selfTag, _scoreUpClearTag;
};

}  // namespace game
