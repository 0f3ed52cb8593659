#pragma once

#include "core/Window.h"
#include "ui/widgets/lists/RecycleList.h"

namespace game {

class HeroChoiceBox;
class HeroObj;
struct ResidentSetting;

/// Asks who is to stay in a room. Its opener closes it when the server has agreed. It closes by itself when heroes move in or out.
class ResidentSelectHeroWnd final : public Window {
    COMPONENT(ResidentSelectHeroWnd)

public:
    /// Gets an empty list when the player wants to end the stay.
    using SelectHeroBack = Action<const Array<Guid>&, ResidentSelectHeroWnd&>;

    static const WindowSetup Setup;
    static void Create(Row<ResidentSetting> xml, const Array<Guid>& defaultSelects, const SelectHeroBack& selectHeroBack);
    void SetData(Row<ResidentSetting> xml, const Array<Guid>& defaultSelects, const SelectHeroBack& selectHeroBack);

protected:
    void OnOutdated() override;

private:
    Handle<HeroChoiceBox> _choice;
    Handle<Button> _sureBtn;
    Row<ResidentSetting> _xml;
    DateTime _heroInTime;
};

/// Asks before heroes move into a room, as they cannot leave it for a while. It closes like `ResidentSelectHeroWnd`.
class ResidentAlertWnd final : public Window {
    COMPONENT(ResidentAlertWnd)

public:
    using SelectCall = Action<const Array<Guid>&, ResidentAlertWnd&>;

    static const WindowSetup Setup;
    static void Create(Row<ResidentSetting> xml, const Array<Guid>& selects, const SelectCall& selectCall);
    void SetData(Row<ResidentSetting> xml, const Array<Guid>& selects, const SelectCall& selectCall);

protected:
    void OnOutdated() override;

private:
    Handle<Label> _info;
    Handle<SceneObject> _heroTrans;
    Handle<HeroObj> _heroTemplate;
    Handle<Button> _sureBtn;
    RecycleList<HeroObj> _heroes;
    Row<ResidentSetting> _xml;
    DateTime _heroInTime;
};

}  // namespace game
