#pragma once

#include "core/Window.h"

namespace game {

class DesignationObj;
struct QuestSetting;

/// Announces newly earned titles.
class DesignationGetWnd final : public Window {
    COMPONENT(DesignationGetWnd)

public:
    static const WindowSetup Setup;
    /// Opens the window if there are new titles. Each is announced once.
    static void CheckCreate();
    void SetData(const Array<Row<QuestSetting>>& titles);

private:
    Handle<DesignationObj> _cellTemplate;
};

}  // namespace game
