#pragma once

#include "protocol/records/Votes.h"
#include "state/LoginManager.h"
#include "state/RecordStore.h"

namespace game {

/// The votes that the player has given to each target, and the favourites among them.
class VoteManager final : public LoginManager<VoteManager> {
public:
    void LoadData(const Array<Ref<VoteData>>& datas);
    void UpdateData(const Array<Ref<VoteData>>& datas) { _votes.Update(datas); }

    Ref<VoteData> GetData(uint32_t voteTargetId) const { return _votes.Find(voteTargetId); }
    const Array<Ref<VoteData>>& Datas() const { return _votes.All(); }

private:
    RecordStore<&VoteData::VoteTargetId> _votes;
};

}  // namespace game
