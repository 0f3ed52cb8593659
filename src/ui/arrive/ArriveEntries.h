#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"

namespace game {

struct ActivityRewardGroupSetting;
struct ArriveSetting;

/// The entries in the hub of an event, in the order of its layout.
enum class ArriveEntryKind : uint8_t { Stage, Boss, Story, Quest, Book, Draw, Shop, ActivityReward, Score, Ranking };

/// What an entry shows to the player.
struct ArriveEntryState {
    bool IsThere = true;
    /// Something new to read or a reward waits there.
    bool HasHint = false;
    /// All of it is done.
    bool IsClear = false;
    /// The event is over.
    bool IsLocked = false;
    /// Replaces the caption from the layout.
    std::optional<Text> Name {};

    bool operator==(const ArriveEntryState&) const = default;
};

/// Works the entries out from the tables and the player's records.
struct ArriveEntries {
    using Kind = ArriveEntryKind;

    const ArriveSetting& Event;
    DateTime Now;
    /// Whether the player can claim a raid's reward. Only the server knows this.
    bool RaidRewardWaits = false;

    ArriveEntryState Of(Kind kind) const;

    bool IsRaid() const;
    /// The reward event that belongs to this event; null for none.
    Row<ActivityRewardGroupSetting> RewardEvent() const;
    /// Whether the player has the items for a reward or a try in this reward event.
    static bool CanTakeReward(const ActivityRewardGroupSetting& group);

private:
    ArriveEntryState Stages() const;
    ArriveEntryState Story() const;
    ArriveEntryState Quests() const;
    ArriveEntryState Book() const;
    ArriveEntryState ActivityReward() const;
    bool BossIsClear() const;
};

/// An entry of the hub: a picture with a name and the marks of its state.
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
