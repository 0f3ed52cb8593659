#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"

namespace game {

struct ActivityRewardGroupSetting;
struct ArriveSetting;

/// The entries of an event's hub, in the order of its layout.
enum class ArriveEntryKind : uint8_t { Stage, Boss, Story, Quest, Book, Draw, Shop, ActivityReward, Score, Ranking };

/// What an entry shows.
struct ArriveEntryState {
    bool IsThere = true;
    /// Something new, a reward or a try waits there.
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
    /// Whether a raid's reward can be claimed. Only the server knows.
    bool RaidRewardWaits = false;

    ArriveEntryState Of(Kind kind) const;

    bool IsRaid() const;
    /// The reward event of this event; null for none.
    Row<ActivityRewardGroupSetting> RewardEvent() const;
    /// Whether the player has the items for a reward or a try there.
    static bool CanTakeReward(const ActivityRewardGroupSetting& group);

private:
    ArriveEntryState Stages() const;
    ArriveEntryState Story() const;
    ArriveEntryState Quests() const;
    ArriveEntryState Book() const;
    ArriveEntryState ActivityReward() const;
    bool BossIsClear() const;
};

/// An entry: a picture with a name and the marks of its state.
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
