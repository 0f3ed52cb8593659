#pragma once

#include "core/Prelude.h"
#include "engine/routine/Routine.h"
#include "engine/scene/SceneObject.h"

namespace protocol {
struct ItemExpireConversionData;
}

namespace game {

class EscapeManager;
class LocalSettingContext;
class PermanentControl;

/// What the home window must know about how the player got there. The login, the end of the tutorial and the server fill it in.
struct Arrival {
    bool IsLoginIn = false;    // from the login window
    bool IsFirsLogin = false;  // the first one of the day, or out of the tutorial
    bool GreetsAgain = false;  // the hero has greeted after a login, and does so once more on the next return
    Array<Ref<ItemExpireConversionData>> ShowItemExpireConvers {};
};

/// What the whole client shares beside its services. The controller of each scene sets the references to it.
struct GData {
    static inline Handle<game::PermanentControl> PermanentControl;
    /// Holds what lies in the world of the present scene, outside canvases.
    static inline Handle<SceneObject> WorldParent;
    /// Holds the windows of the present scene.
    static inline Handle<SceneObject> MainCanvas;
    /// Lies above the windows and the main bar of the home scene. Empty in other scenes.
    static inline Handle<SceneObject> FrontCanvas;
    /// Holds the alerts, which survive scene changes.
    static inline Handle<SceneObject> AlertCanvas;
    static inline Handle<game::EscapeManager> EscapeManager;
    /// Null until the start-up has read them.
    static inline std::shared_ptr<LocalSettingContext> LocalSettings;
    static inline Handle<Component> RoutineHost;

    /// The home window clears its marks when it has shown all that follows an arrival.
    static inline game::Arrival Arrival;

    /// The server's clock in UTC and in game time, whatever the device's clock says.
    static DateTime ServerTime();
    static DateTime ServerLocalTime();
    static void SetServerTime(DateTime value);

    /// Runs a routine that no window ends. Nothing starts without a `RoutineHost`.
    static RoutineHandle StartRoutine(Routine routine);

private:
    static inline double _lastServerTimeUpdate = 0;
    static inline DateTime _serverTime {0, DateTimeKind::Utc}, _serverLocalTime;
};

}  // namespace game
