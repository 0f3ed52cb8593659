#pragma once

#include "core/Window.h"
#include "ui/widgets/tabs/TabSet.h"

namespace game {

/// The options. Every change but the language takes effect at once. SettingPages.h has the pages.
class SettingWnd final : public Window {
    COMPONENT(SettingWnd)

public:
    /// Where it was opened, which decides what it offers.
    enum class OpenMode : int32_t { None, BattleWnd, LoginWnd, Dialog };
    enum class SettingTabType : int32_t { Normal, Battle, Notification, Other };
    class Stepper;
    class SoundSet;
    class NormalInfo;
    class BattleInfo;
    class NotificationInfo;
    class OtherInfo;

    static const WindowSetup Setup;
    static void Create(OpenMode openMode);
    void SetData(SettingTabType tab, OpenMode openMode);

private:
    Array<Handle<TabTyp3ButtonObj>> _tabBtns;
    Handle<NormalInfo> _normalInfo;
    Handle<TabPage> _battleInfo, _notificationInfo, _otherInfo;
    TabSet<SettingTabType> _tabs;

    void GoScene0();
};

}  // namespace game
