#pragma once

#include "core/Prelude.h"
#include "engine/scroll/ScrollList.h"

namespace protocol {
struct ShowGetResult;
}

namespace game {

class SlotRow;

/// The rewards for a range of places in a ranking, for a score or the like. A piece of the kit.
///
///     <RewardBand name="_cellTemplate" hidden="true"/>
///
///     for (const RankBand<...>& band : Tables().ArriveRaidRankingRewardGroup.GetRankingReward(arriveId)) ...
///     cell.SetData(RewardBand::PlacesText(band.Ranking, band.Next), rewards);
class RewardBand final : public ListCell {
    COMPONENT(RewardBand)

public:
    /// The texts for one place, for several, and for all from one on.
    struct PlaceTexts {
        uint32_t One, Several, Rest;
    };
    static constexpr PlaceTexts kPlaceTexts {17156, 17157, 17155};

    /// `next` is the first place of the next band, or 0 for the last one, which has no end.
    static Text PlacesText(int32_t from, int32_t next, const PlaceTexts& texts = kPlaceTexts);

    /// A press on a reward opens its information.
    void SetData(const Text& what, const Array<Ref<ShowGetResult>>& rewards);
    void SetReached(bool isReached) { _reachedMark->Show(isReached); }

private:
    Handle<Label> _what;
    Handle<SlotRow> _rewards;
    Handle<SceneObject> _reachedMark;
};

}  // namespace game
