#pragma once

#include "engine/scene/Component.h"

namespace game {

class SettingLoadScreen;

/// A scene for writers and testers, which the client starts in place of the game. No way in the game leads there.
struct ToolScene {
    std::string_view Name, Meaning;
    void (*Open)(Action<> end);
};
std::span<const ToolScene> ToolScenes();
/// False when there is none of that name.
bool StartToolScene(std::string_view name);

/// Loads what every tool needs, and opens the one that was asked for. Nobody logs in.
class ToolSceneControl final : public Component {
    COMPONENT(ToolSceneControl)

protected:
    void OnCreated() override;
    Routine OnStart() override;

private:
    friend bool StartToolScene(std::string_view name);
    static inline const ToolScene* _chosen = nullptr;

    Handle<SceneObject> _mainCanvas;
    Handle<SettingLoadScreen> _settingScreen;

    Routine LoadTables();
    Routine OpenArchives();
};

}  // namespace game
