#pragma once

#include "core/Window.h"
#include "protocol/records/Guilds.h"

// The pop-ups that each choose one option of a guild. A press on a value answers; closing changes nothing.

namespace game {

/// The level that players need to join.
class GuildPlayerLvSetWnd final : public AnswerWindow<GuildLevelLimitStepType> {
    COMPONENT(GuildPlayerLvSetWnd)

public:
    static const WindowSetup Setup;
    static void Create(Action<GuildLevelLimitStepType> callBack);
    void SetData();

private:
    Array<Handle<Button>> _stepBtns;
    Array<Handle<Label>> _stepTexts;
};

/// What the guild is like.
class GuildOrientationSetWnd final : public AnswerWindow<GuildAtmosphereType> {
    COMPONENT(GuildOrientationSetWnd)

public:
    static const WindowSetup Setup;
    static void Create(Action<GuildAtmosphereType> callBack);
    void SetData();

private:
    Handle<Button> _relaxingBtn, _seriousBtn, _bestBtn;
};

/// How players get in. `Invite` is not offered.
class GuildConditionSetWnd final : public AnswerWindow<GuildJoinConditionType> {
    COMPONENT(GuildConditionSetWnd)

public:
    static const WindowSetup Setup;
    static void Create(Action<GuildJoinConditionType> callBack);
    void SetData();

private:
    Handle<Button> _freeBtn, _applyBtn;
};

}  // namespace game
