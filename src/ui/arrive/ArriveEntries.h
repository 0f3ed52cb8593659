#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"

namespace game {

struct ActivityRewardGroupSetting;
struct ArriveSetting;

/// What the hub of an event leads to, in the order of its layout.
enum class ArriveEntryKind : uint8_t { Stage, Boss, Story, Quest, Book, Draw, Shop, ActivityReward, Score, Ranking };

/// How an entry stands for the player.
struct ArriveEntryState {
    bool IsThere = true;
    /// The player can do something there.
    bool HasHint = false;
    /// All of it is done.
    bool IsClear = false;
    /// The event is over.
    bool IsLocked = false;
    /// In place of the entry's own caption.
    std::optional<Text> Name {};

    bool operator==(const ArriveEntryState&) const = default;
};

/// Works the entries out from the tables and the player's records.
struct ArriveEntries {
    using Kind = ArriveEntryKind;

    const ArriveSetting& Event;
    DateTime Now;
    /// Only the server knows it.
    bool RaidRewardWaits = false;

    ArriveEntryState Of(Kind kind) const;

    bool IsRaid() const;
    /// The reward event that goes with it; null for none.
    Row<ActivityRewardGroupSetting> RewardEvent() const;
    /// Whether the player can take something there.
    static bool CanTakeReward(const ActivityRewardGroupSetting& group);

private:
    ArriveEntryState Stages() const;
    ArriveEntryState Story() const;
    ArriveEntryState Quests() const;
    ArriveEntryState Book() const;
    ArriveEntryState ActivityReward() const;
    bool BossIsClear() const;
};

/// An entry: a picture with a name and its marks.
class ArriveEntryObj final : public Component {
    COMPONENT(ArriveEntryObj)

public:
    void Initialize(Action<> click);
    void SetData(const ArriveEntryState& state);

private:
    Handle<Button> _btn;
    Handle<Label> _nameText;
    Handle<SceneObject> _hint, _clear, _lock;
};

}  // namespace game
