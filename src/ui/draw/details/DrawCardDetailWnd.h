#pragma once

#include "core/Window.h"
#include "ui/draw/details/PoolOdds.h"
#include "ui/widgets/lists/GridView.h"
#include "ui/widgets/lists/RecycleList.h"
#include "ui/widgets/tabs/TabSet.h"

namespace game {

struct DrawCardSetting;

/// Opens the window that fits the banner's pool, if it has one.
void ShowPoolDetails(Row<DrawCardSetting> drawCardXml);

/// The base of the windows that tell a pool's odds, its contents and its rules under three tabs (GUI/DrawCardWnd/PoolDetails.xml).
class PoolDetailWindow : public Window {
    COMPONENT(PoolDetailWindow)

public:
    enum class DrawCardDetailTabType : uint8_t { Prob, Info, Note };

    /// Shows the pool of the banner's first way to draw.
    void SetData(Row<DrawCardSetting> drawCardXml);

protected:
    Handle<ScrollList> _scroller;

    void ShowPool(const Text& title, const Text& notes, PoolOdds odds);
    /// Runs before the odds are listed. May remove entries.
    virtual void PrepareOdds(PoolOdds&) {}
    /// Runs when the tab of the contents is first shown.
    virtual void ShowContents(const Array<PoolEntry>&) {}

private:
    Handle<Label> _title, _contemt;
    Array<Handle<TabButtonObj>> _tabBtns;
    Handle<SceneObject> _probObj, _infoObj, _noteObj, _probTrans;
    Handle<DrawCardDetailProbObj> _probTemplate;
    TabSet<DrawCardDetailTabType> _tabs;
    RecycleList<DrawCardDetailProbObj> _lines;
    Array<PoolEntry> _showDatas;
    bool _infoReload = false;

    void TabBtnBack(DrawCardDetailTabType tab);
};

/// For a pool of heroes.
class DrawCardDetailWnd final : public PoolDetailWindow {
    COMPONENT(DrawCardDetailWnd)

public:
    static const WindowSetup Setup;
    static void Create(Row<DrawCardSetting> drawCardXml);

protected:
    void PrepareOdds(PoolOdds& odds) override;
    void ShowContents(const Array<PoolEntry>& entries) override;

private:
    Handle<Label> _rProb, _srProb, _ssrProb;
    Handle<DrawCardDetailCellHero> _slotTemplate;
    GridView<PoolEntry, DrawCardDetailCellHero> _grid;
};

/// For any other pool.
class DrawCardItemEquipDetailWnd final : public PoolDetailWindow {
    COMPONENT(DrawCardItemEquipDetailWnd)

public:
    static const WindowSetup Setup;
    static void Create(Row<DrawCardSetting> drawCardXml);

protected:
    void ShowContents(const Array<PoolEntry>& entries) override;

private:
    Handle<DrawCardItemEquipDetailCellObj> _slotTemplate;
    GridView<PoolEntry, DrawCardItemEquipDetailCellObj> _grid;
};

}  // namespace game
