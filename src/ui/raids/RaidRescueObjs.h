#pragma once

#include "protocol/records/Raids.h"
#include "ui/widgets/lists/ListView.h"
#include "ui/widgets/time/Pulse.h"

namespace game {

class BossView;
class RankMark;
struct RaidBossSetting;

/// The base of all rows in `RaidRescueWnd`: shows the boss and its difficulty.
class RaidRow : public ListCell {
    COMPONENT(RaidRow)

public:
    Ref<RaidClient> Raid;
    /// Null for a boss that the tables lack.
    Row<RaidBossSetting> BossXml;

    void OnClick(Action<> click);

protected:
    void ShowRaid(const Ref<RaidClient>& raid, int64_t hp);
    /// When the boss fell.
    Text KillTimeText() const;

private:
    Handle<Button> _btn;
    Handle<BossView> _boss;
    Array<Handle<SceneObject>> _difficults;
};

/// A raid that the player can join.
class RaidRescueObj final : public RaidRow {
    COMPONENT(RaidRescueObj)

public:
    void SetData(const Ref<RaidClient>& raid);

protected:
    void OnFrame() override;

private:
    Handle<Label> _finder, _time, _playerNum, _costNormal, _costRed, _freeTime;
    Handle<SceneObject> _selfMark, _guildMark, _worldMark;
    Pulse _pulse {1};

    void ShowCost();
};

/// A raid with a reward to claim.
class RaidRescueCheckObj final : public RaidRow {
    COMPONENT(RaidRescueCheckObj)

public:
    void SetData(const Ref<RaidClient>& raid);

private:
    Handle<Label> _killTime;
};

/// A raid whose reward the player has claimed.
class RaidRescueResultObj final : public RaidRow {
    COMPONENT(RaidRescueResultObj)

public:
    void SetData(const Ref<RaidClient>& raid);

private:
    Handle<Label> _killTime, _playerNum, _score;
    Handle<SceneObject> _ownArea;
    Handle<RankMark> _rank;
};

}  // namespace game
