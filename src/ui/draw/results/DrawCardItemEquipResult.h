#pragma once

#include "ui/draw/results/DrawResultWindow.h"
#include "ui/widgets/lists/RecycleList.h"

namespace game {

class SuperIcon;

/// One result, with a light behind the rarest.
class DrawCardItemEquipResultObj final : public Component {
    COMPONENT(DrawCardItemEquipResultObj)

public:
    void SetData(const DrawCardResultData& result);

private:
    Handle<SuperIcon> _superIcon;
    Handle<SceneObject> _iconAni;
};

/// What a draw from a pool without heroes has brought.
class DrawCardItemEquipResult final : public DrawAgainWindow {
    COMPONENT(DrawCardItemEquipResult)

public:
    static const WindowSetup Setup;
    /// `loadWndEnd` runs when the window is filled.
    static void Create(Ref<M2C_DrawCard> protocol, SelectedBanner getSelectXml, DrawAgain callBack, Action<> loadWndEnd);
    void SetData(const Ref<M2C_DrawCard>& protocol, const SelectedBanner& getSelectXml, const DrawAgain& callBack,
                 const Action<>& loadWndEnd);

private:
    Handle<DrawCardItemEquipResultObj> _drawCardItemEquipResultObj;
    Handle<SceneObject> _iconTrans;
    RecycleList<DrawCardItemEquipResultObj> _icons;
};

}  // namespace game
