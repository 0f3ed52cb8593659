#pragma once

#include "protocol/records/Activities.h"
#include "protocol/records/ActivityRewards.h"
#include "rules/events/ActivityRewardRows.h"
#include "state/WndGroupValueType.h"
#include "ui/events/EventScreen.h"

namespace game {

class ResShowObj;

/// What differs between the windows of the reward events when they open.
struct EventDoor {
    using ActivityDialogType = ActivityDialogRecordData::ActivityDialogType;

    ActivityTargetType Type {};
    /// The kind of record for the start story.
    ActivityDialogType Story {};
    WndGroupValueType Help {};
    // Ids of texts. With a `Period` of 0, `EventPeriodText` writes the period.
    uint32_t NotYet = 19354, Over = 19355, Period = 19254, BackToOpener = 19252, BackHome = 19253;
    /// If false, an event that is closed by the server's time opens nothing, not even an alert.
    bool TellsWhenClosed = false;
    /// Only the device's clock decides whether it is open.
    bool TrustsDeviceClock = false;
    bool HasTheme = true;
    /// Whether the hero's picture moves once the player has the hero at the highest rank.
    bool MovesAtMaxRank = true;
};

/// The base of the windows for one reward event. It checks the event, records and plays its start story, loads its art, plays its music and
/// shows its help. A window adds a static `Door`, and prepares its game in `SetUp`:
///
///     const EventDoor PokeAwardWnd::Door {.Type = ActivityTargetType::Poke, ...};
///     void PokeAwardWnd::Create(uint32_t id, Ref<CallBackWnd> back) { OpenEvent<PokeAwardWnd>(id, back); }
class EventWindow : public EventScreen {
    COMPONENT(EventWindow)

public:
    struct Visit {
        const EventDoor* Door;
        Row<ActivityRewardGroupSetting> Event;
        Ref<CallBackWnd> Back;
        bool PlayStartDialog = false;
    };

    static Array<Text> Assets(const Visit& visit);
    void SetData(const Visit& visit);

protected:
    Row<ActivityRewardGroupSetting> _rewardGroupXml;

    /// Asks the server for what the event needs before its start story. If it sets `isReady` to false, the window does not open.
    using Preparation = Routine (*)(uint32_t activityRewardId, bool& isReady);
    template <class T>
    static void OpenEvent(uint32_t activityRewardId, Ref<CallBackWnd> backWndObj, Preparation prepare = nullptr) {
        Enter(T::Door, activityRewardId, std::move(backWndObj), prepare, [](const Visit& visit) { Open<T>(visit); });
    }

    /// Runs after the header was filled.
    virtual void SetUp() = 0;
    /// Runs after the start story.
    virtual void ShowHelp(WndGroupValueType help) { ShowHelpOnFirstVisit(help, _rewardGroupXml->Id); }
    /// Plays nothing: `SetData` starts the event's own music.
    void PlayMusic() override {}

    /// Null before the player's first move.
    Ref<ActivityRewardData> Record() const;
    /// Empty when there is none of that name.
    Asset<Sprite> ThemeSprite(const Text& name) const;
    /// How many of the event's cost items the player has.
    int64_t HeldCostItems() const;
    Text CostItemName() const;
    /// Tells why the button for this many plays is locked: fewer are `left`, or the player lacks the items.
    static void TellWhyLocked(int64_t plays = 1, int64_t left = 1);

private:
    using Opener = void (*)(const Visit&);

    Handle<ResShowObj> _resShowObj;
    Asset<SpriteAtlas> _themeAtlas;

    static void Enter(const EventDoor& door, uint32_t activityRewardId, Ref<CallBackWnd> backWndObj, Preparation prepare, Opener open);
    static Routine CheckLoadWnd(Visit visit, Preparation prepare, Opener open, Busy::Hold hold);
};

/// How many plays the player's items pay for. 0 if a play costs nothing.
int64_t AffordablePlays(const ActivityRewardGroupSetting& event);

}  // namespace game
