#pragma once

#include "ui/shared/screens/ScreenWindow.h"

namespace protocol {
struct PVPOpenData;
}

namespace game {

struct StageLimitTypeCheck;
enum class PVPBattleType : int32_t;

/// The button of an open arena.
class PVPBtnSet final : public Component {
    COMPONENT(PVPBtnSet)

public:
    /// Hides without an arena.
    void SetData(const Ref<protocol::PVPOpenData>& openData);

    /// Which heroes may enter, or which may not.
    struct LimitObj {
        Handle<SceneObject> _obj;
        Handle<Label> _text;

        void SetData(const StageLimitTypeCheck& limit) const;
        RECORD(LimitObj)
    };

protected:
    void OnCreated() override;

private:
    Handle<Button> _btn;
    Handle<Label> _name, _directions, _time;
    Handle<SceneObject> _timeObj, _tip;
    LimitObj _limitIn, _limitOut;
    Ref<protocol::PVPOpenData> _pvpOpenData;
};

/// Lists the open arenas of one kind, when there are several or none.
class PVPSelectWnd final : public ScreenWindow {
    COMPONENT(PVPSelectWnd)

public:
    static const WindowSetup Setup;
    static void Create(PVPBattleType battleType) { Open<PVPSelectWnd>(battleType); }
    void SetData(PVPBattleType battleType);

protected:
    void OnOutdated() override { SetData(_battleType); }
    void Back() override;

private:
    PVPBattleType _battleType {};
    Handle<Label> _titleText, _backText;
    Array<Handle<PVPBtnSet>> _btnSets;
    Handle<SceneObject> _noSets;
};

}  // namespace game
