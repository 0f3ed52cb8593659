#pragma once

#include "core/Window.h"
#include "protocol/records/Beforehand.h"
#include "ui/draw/details/PoolOdds.h"
#include "ui/widgets/lists/GridView.h"
#include "ui/widgets/loading/AssetSlot.h"
#include "ui/widgets/tabs/TabSet.h"

namespace game {

// The windows that open over `BeforehandWnd`.

class HeroPicObj;
class HeroSDObj;
class ShowHeroInfo;
struct HeroBookSetting;

using OpenHeroView = Action<Row<HeroBookSetting>>;

/// A hero's card with its chance.
class BeforehandDetailCellHero final : public Component {
    COMPONENT(BeforehandDetailCellHero)

public:
    void SetDataForDraw(const PoolEntry& entry);
    void OnClick(Action<> click);

private:
    Handle<HeroMediumObj> _heroMediumObj;
    Handle<Label> _prob;
    Handle<SceneObject> _pickUp;
};

/// The heroes of the pool with their chances, and the campaign's notes.
class BeforehandDetailWnd final : public Window {
    COMPONENT(BeforehandDetailWnd)

public:
    enum class BeforehandDetailTabType : uint8_t { HeroInfo, Note };

    static const WindowSetup Setup;
    static void Create(uint32_t treasureId, OpenHeroView opneHeroView);
    void SetData(uint32_t treasureId, OpenHeroView opneHeroView);

private:
    Array<Handle<TabButtonObj>> _tabBtns;
    Handle<SceneObject> _heroShowObj, _noteObj;
    Handle<ScrollList> _scroller;
    Handle<BeforehandDetailCellHero> _slotTemplate;
    TabSet<BeforehandDetailTabType> _tabs;
    GridView<PoolEntry, BeforehandDetailCellHero> _grid;
    OpenHeroView _openHeroView;

    void TabBtnBack(BeforehandDetailTabType tab);
    void ClickHeroObj(uint32_t heroId);
};

/// One hero of the pool.
class BeforehandShowHeroWnd final : public Window {
    COMPONENT(BeforehandShowHeroWnd)

public:
    static const WindowSetup Setup;
    static void Create(Row<HeroBookSetting> book, OpenHeroView opneHeroView);
    void SetData(Row<HeroBookSetting> book, OpenHeroView opneHeroView);

private:
    Handle<HeroPicObj> _heroPicObj;
    Handle<HeroSDObj> _heroSDObj;
    Handle<ShowHeroInfo> _showHero;
    Handle<Image> _totemPic;
    Handle<Button> _heroViewBtn;
    AssetSlot<Sprite> _totem;
};

/// Opens after a draw. It shows the hero that the player keeps, and the drawn one if there is a choice. The opener closes it.
class BeforehandSelectWnd final : public Window {
    COMPONENT(BeforehandSelectWnd)

public:
    static const WindowSetup Setup;
    /// `selectBack` gets the chosen hero, or 0 when there was nothing to choose.
    void SetData(const Ref<BeforehandDrawData>& data, Action<uint32_t> selectBack);
    /// Whether the player is choosing between these very heroes. `data` may be null.
    bool Offers(const Ref<BeforehandDrawData>& data) const;
    bool KeepSelect() const { return _keepSelect; }
    void SetKeepSelect(bool keep);

private:
    Handle<ShowHeroInfo> _keepHero, _drawHero;
    Handle<Button> _keepSelectBtn, _drawSelectBtn, _sureBtn;
    Handle<SceneObject> _keepSelectTag, _drawSelectTag, _title, _titleSelect, _drawSelectObj;
    Ref<BeforehandDrawData> _data;
    Action<uint32_t> _selectBack;
    bool _keepSelect = true;

    void SureBtnClick();
};

}  // namespace game
