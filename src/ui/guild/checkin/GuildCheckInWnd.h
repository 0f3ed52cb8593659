#pragma once

#include "core/Renewal.h"
#include "protocol/Guilds.h"
#include "ui/shared/screens/ScreenWindow.h"

namespace game {

class GuildCheckInSeatObj;
class GuildMemberCard;

/// The guild's room, where each member takes a seat once a day.
class GuildCheckInWnd final : public ScreenWindow {
    COMPONENT(GuildCheckInWnd)

public:
    static const WindowSetup Setup;
    /// Does nothing before the guild is loaded.
    static void Create();
    static Array<Text> Assets();
    void SetData();

protected:
    /// The button leads to the guild; the back key leads home.
    void Back() override;
    void OnBackKey() override;
    void OnOutdated() override;

private:
    Handle<SceneObject> _bgTrans;
    Array<Handle<SceneObject>> _checkInPosSets;  // places for seats, from the back to the front
    Handle<GuildCheckInSeatObj> _seatTemplate;
    Handle<GuildMemberCard> _guildMemberCard;
    Array<Handle<GuildCheckInSeatObj>> _objs;  // the seat with the number 1 comes first
    Handle<GuildCheckInSeatObj> _selectObj;
    int32_t _seated = 0;  // how many members are shown
    Busy _busy;
    Renewal _renewal;

    void FurnishRoom();
    void Renew();
    void RenewRecv(Ref<M2C_OpenWndLoadGuild>) { Renew(); }
    void RefreshSeats();
    void SeatClick(int32_t pos);
    void CheckInRecv(Ref<M2C_CheckInGuild> reply);
    void Celebrate(int32_t pos);
};

}  // namespace game
