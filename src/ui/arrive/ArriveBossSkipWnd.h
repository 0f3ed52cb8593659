#pragma once

#include "ui/widgets/costs/AmountQuestion.h"

namespace game {

struct ArriveBossSetting;
struct ItemSetting;

/// Asks how often to skip the fight with a boss. Each skip costs as much as a fight, and a skip item.
class ArriveBossSkipWnd final : public AmountQuestion {
    COMPONENT(ArriveBossSkipWnd)

public:
    static const WindowSetup Setup;
    /// Does nothing if the tables lack an item.
    static void Create(Action<int32_t> onSure, Row<ArriveBossSetting> bossXml);
    void SetData(Row<ArriveBossSetting> bossXml, Row<ItemSetting> costItem, Row<ItemSetting> skipItem);

protected:
    void OnAmountChanged() override;

private:
    Array<Handle<SceneObject>> _difficultObjs;
    Handle<Label> _titleText, _contentText;
    Handle<CostLine> _skipLine;
    Row<ItemSetting> _skipItem;
};

}  // namespace game
