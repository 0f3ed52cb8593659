#pragma once

#include "core/Busy.h"
#include "core/Window.h"
#include "ui/widgets/lists/RecycleList.h"
#include "ui/widgets/tabs/TabSet.h"

namespace protocol {
struct M2C_SetMainWndAniSet;
struct MainWndAniSetData;
}  // namespace protocol

namespace game {

class CgThumbnails;
class MainWndAniSetObj;
struct HeroVariant;

/// Lets the player arrange what the home window shows. It edits copies of all display sets, and saves them with one request.
class MainWndAniSetWnd final : public AnswerWindow<> {
    COMPONENT(MainWndAniSetWnd)

public:
    class BgSetArea;
    class HeroSetArea;
    enum class TabType : int32_t { Foreground, Background };
    /// What was pressed: a card, or its button for the layout.
    enum class SetObjActionType : int32_t { Select, Set };

    static const WindowSetup Setup;
    /// `updateBack` runs when new sets were saved. `setHcgObjActive` gets false while a CG is previewed.
    static void Create(Action<> updateBack, Action<bool> setHcgObjActive);
    void SetData(const Action<bool>& setHcgObjActive, const std::shared_ptr<CgThumbnails>& thumbnails);

protected:
    void OnOutdated() override;

private:
    Handle<MainWndAniSetObj> _setTemplate;
    Array<Handle<TabButtonObj>> _tabBtns;
    Handle<BgSetArea> _bgSetArea;
    Handle<HeroSetArea> _heroSetArea;
    Handle<Button> _sureBtn;

    RecycleList<MainWndAniSetObj> _sets;
    Text _savedSets;  // at the opening
    int32_t _selectIndex = 0;
    TabSet<TabType> _tabs;
    Action<bool> _setHcgObjActive;
    Busy _busy;

    static Routine LoadWnd(Action<> updateBack, Action<bool> setHcgObjActive);
    MainWndAniSetObj& Selected() const;
    bool HasBackground() const;
    void SelectSet(int32_t setIndex);
    void TabButtonClick(TabType tab);
    void UpdateArea();

    void SetCallBack(SetObjActionType action, int32_t setIndex);
    void BgSelectBack(uint32_t id, bool useFull);
    void HeroSelectBack(const HeroVariant& hero, bool openEdit);
    void OpenEditor();
    void MainWndAniSetEditShowWndBack(Ref<MainWndAniSetData> edited);
    void HcgOpenSet(const HeroVariant& cg);
    void HcgOpenSetCallBack(Text name, int32_t index);
    /// Hides this window and the home window's CG behind a preview.
    void StepAside(bool aside);
    void OpenShopWnd(uint32_t shopId);

    void SureBtnClick();
    void SetMainWndAniSetRecv(Ref<M2C_SetMainWndAniSet> reply);
};

}  // namespace game
