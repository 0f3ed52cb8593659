#pragma once

#include "core/Window.h"
#include "ui/pvp/rivals/PVPRivalObj.h"

namespace game {

class TeamStrip;

/// The three teams of a rival. It answers when the player wants to fight them.
class PVPRival3v3TeamWnd final : public AnswerWindow<> {
    COMPONENT(PVPRival3v3TeamWnd)

public:
    static const WindowSetup Setup;
    static void Create(const PVPStanding& own, Ref<protocol::PVPRivalData> rivalData, Action<> callBack);
    static Array<Text> Assets(const PVPStanding& own, const Ref<protocol::PVPRivalData>&);
    void SetData(const PVPStanding& own, const Ref<protocol::PVPRivalData>& rivalData);

protected:
    void OnCreated() override;

private:
    Handle<PVPRivalInfo> _rivalObj;
    Array<Handle<TeamStrip>> rival_waves;
    Array<Handle<Label>> _wave_Powers;
    Handle<Button> _sureBtn;
};

}  // namespace game
