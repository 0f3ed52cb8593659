#pragma once

#include "protocol/records/Activities.h"
#include "protocol/records/ActivityRewards.h"
#include "rules/events/ActivityRewardRows.h"
#include "state/WndGroupValueType.h"
#include "ui/events/EventScreen.h"

namespace game {

class ResShowObj;

/// In what the openings of the reward events differ.
struct EventDoor {
    using ActivityDialogType = ActivityDialogRecordData::ActivityDialogType;

    ActivityTargetType Type {};
    /// Under which the server records its start story.
    ActivityDialogType Story {};
    WndGroupValueType Help {};
    // Texts. A period of 0 is written by `EventPeriodText`.
    uint32_t NotYet = 19354, Over = 19355, Period = 19254, BackToOpener = 19252, BackHome = 19253;
    /// Off: an event that the server's side has closed is passed over in silence.
    bool TellsWhenClosed = false;
    /// Only the device's clock decides whether it is open.
    bool TrustsDeviceClock = false;
    bool HasTheme = true;
    /// The hero's picture, once the player has the hero at the highest rank.
    bool MovesAtMaxRank = true;
};

/// The base of the windows that play a row of the reward events. It checks the event, records and plays its start story, loads its art,
/// plays its music and shows its help. A window adds a static `Door`, and its game in `SetUp`:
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

    /// `prepare` is what the event needs of the server before its story; it answers whether to go on.
    using Preparation = Routine (*)(uint32_t activityRewardId, bool& isReady);
    template <class T>
    static void OpenEvent(uint32_t activityRewardId, Ref<CallBackWnd> backWndObj, Preparation prepare = nullptr) {
        Enter(T::Door, activityRewardId, std::move(backWndObj), prepare, [](const Visit& visit) { Open<T>(visit); });
    }

    /// The header stands by then.
    virtual void SetUp() = 0;
    /// After the start story.
    virtual void ShowHelp(WndGroupValueType help) { ShowHelpOnFirstVisit(help, _rewardGroupXml->Id); }
    /// That of the event follows once its row is known.
    void PlayMusic() override {}

    /// Null before the player's first move.
    Ref<ActivityRewardData> Record() const;
    /// Empty when there is none of that name.
    Asset<Sprite> ThemeSprite(const Text& name) const;
    /// Of the item that the event takes.
    int64_t HeldCostItems() const;
    Text CostItemName() const;
    /// For a press on the locked button of so many plays: fewer are `left`, or else the player lacks the items.
    static void TellWhyLocked(int64_t plays = 1, int64_t left = 1);

private:
    using Opener = void (*)(const Visit&);

    Handle<ResShowObj> _resShowObj;
    Asset<SpriteAtlas> _themeAtlas;

    static void Enter(const EventDoor& door, uint32_t activityRewardId, Ref<CallBackWnd> backWndObj, Preparation prepare, Opener open);
    static Routine CheckLoadWnd(Visit visit, Preparation prepare, Opener open, Busy::Hold hold);
};

/// How many plays the player's cost items pay for; none where a play costs nothing.
int64_t AffordablePlays(const ActivityRewardGroupSetting& event);

}  // namespace game
