#pragma once

#include "core/Window.h"
#include "protocol/DrawCards.h"
#include "tools/scenes/draws/ShowHeroToDrawObj.h"

namespace game {

class DrawCardPerform;

/// A selected hero, as the device stores it.
struct DrawCardSimulationDefaultSelectTemp {
    uint32_t HeroId = 0;
    bool IsNew = false, IsPickUp = false;
    RECORD(DrawCardSimulationDefaultSelectTemp)
};

/// For testers: shows a draw of heroes whom they choose.
class DrawCardSimulationCanvas final : public Window {
    COMPONENT(DrawCardSimulationCanvas)

public:
    static const WindowSetup Setup;
    static void Create(Action<> end = {}) { Open<DrawCardSimulationCanvas>(end); }

protected:
    Routine OnStart() override;

private:
    using Selection = Array<DrawCardSimulationDefaultSelectTemp>;

    Text _xmlLanguage = "";     // of the tables; empty: the player's
    bool _showsResults = true;  // after the performance
    Handle<SceneObject> _settingLoadMask, _heroPicker, _heroRows;
    Handle<ShowHeroToDrawObj> _heroTemplate;
    Handle<Button> _playBtn, _reflashXmlBtn;

    Array<Handle<ShowHeroToDrawObj>> _heroes, _selectData;  // the latter in the order of the selection
    bool _isLoading = false;                                // while the tables are loaded anew
    bool _isPlaying = false;

    void CreateObjs(const Selection& entries);
    Selection Selected() const;
    static Selection GetDefaultHero();
    void SetDefaultHero() const;
    void ShowHeroToDrawObjActionBack(ShowHeroToDrawObj& hero, ShowHeroToDrawObj::ActionType action);

    void PlayBtnClick();
    void DrawCardPerformEndDo(Ref<M2C_DrawCard> drawn, Handle<DrawCardPerform> perform);
    void DrawResultBack();
    void ReflashXmlBtnClick();
    Routine Refresh();
};

}  // namespace game
