#pragma once

#include "core/Window.h"

namespace game {

class SuperIcon;

/// How many daily quests the player has claimed since the last reset.
int32_t DailyCountNow();

/// One stretch of the strip's bar, and the award at its end.
class DailyCountObj final : public Component {
    COMPONENT(DailyCountObj)

public:
    /// Its share of the bar.
    float Scale = 0;
    int32_t LastGetCount = 0, GetCount = 0;  // where the stretch begins and ends

    void SetData(int32_t lastGetCount, int32_t getCount);
    /// Returns what the stretch adds to the bar's fill.
    float SetCount(int32_t count);

private:
    Handle<Label> _countText;
    Handle<SceneObject> _notGetIcon, _getIcon;
};

/// The strip of the quest window that counts the claimed daily quests. A press lists the awards.
class DailyCountShow final : public Component {
    COMPONENT(DailyCountShow)

public:
    void Init();
    void SetCount(int32_t count);

private:
    Handle<Button> _btn;
    Handle<Image> _bar;
    Array<Handle<DailyCountObj>> _dailyCountObjs;
};

/// Lists the awards for claimed daily quests, and tells when the count starts anew.
class QuestDailyCountShowAwardWnd final : public Window {
    COMPONENT(QuestDailyCountShowAwardWnd)

public:
    static const WindowSetup Setup;
    static void Create();
    void SetData();

protected:
    void OnOutdated() override { SetData(); }

private:
    Handle<Label> _noteText;
    // One for each award.
    Array<Handle<SceneObject>> _awardObjs;
    Array<Handle<Label>> _countTexts;
    Array<Handle<SuperIcon>> _superIcons;
};

}  // namespace game
