#pragma once

#include "core/Busy.h"
#include "protocol/Account.h"
#include "ui/shared/titles/AchievementSortFilterWnd.h"
#include "ui/shared/titles/GuildTitleGrid.h"
#include "ui/shared/titles/TitleChoice.h"
#include "ui/shared/titles/TitleEntries.h"
#include "ui/widgets/lists/GridView.h"
#include "ui/widgets/tabs/TabSet.h"

namespace game {

/// What the three lists of the record tab share: a filter, and a line about the selected entry.
class HeroBookRecordPage : public TabPage {
    COMPONENT(HeroBookRecordPage)

public:
    /// Updates the list. The scroll position and the selection stay.
    virtual void UpdateMarks() = 0;

protected:
    Handle<ScrollList> _scroller;
    Handle<SceneObject> _noDataTip;
    Handle<Label> _contentText;
    AchievementSortFilterData _filter;

    void InitFilter(AchievementSortFilterWnd::UseType useType);
    /// Lists the entries that pass the filter, and selects one.
    virtual void SetCreate() = 0;

private:
    Handle<Button> _filterBtn;
    Handle<Label> _filterText;

    void FilterBack(AchievementSortFilterData filter);
};

/// The titles of achievements, one of which is worn.
class DesignationShowObj final : public HeroBookRecordPage {
    COMPONENT(DesignationShowObj)

public:
    void UpdatePage() override;
    bool HaveTip() const override;
    void UpdateMarks() override { _titles.Update(_filter); }

protected:
    void Init() override;
    void SetCreate() override;

private:
    Handle<ChangeDesignationObj> _slotTemplate;
    Handle<Button> _sureBtn;
    Handle<SceneObject> _sureBtnMask;
    TitleChoice _titles;
};

/// The titles of the guild, one of which is worn.
class GuildDesignationShowObj final : public HeroBookRecordPage {
    COMPONENT(GuildDesignationShowObj)

public:
    bool HaveTip() const override;
    void UpdateMarks() override;

protected:
    void Init() override;
    void SetCreate() override;

private:
    Handle<SelectDesignationObj> _slotTemplate;
    Handle<Button> _sureBtn;
    Handle<SceneObject> _sureBtnMask;
    GuildTitleGrid _titles;
    Busy _busy;

    bool IsSelectionUsable() const;
    void SetSelectInfo();
    void SureBtnClick();
    void RecvSetGuildDesignation(Ref<M2C_SetGuildDesignation> reply);
};

/// A sticker. Once it is earned, it has a button for its information.
class HeroBookStikerIconObj final : public Component {
    COMPONENT(HeroBookStikerIconObj)

public:
    void SetData(Row<GuildStickersSetting> xml, const Asset<SpriteAtlas>& atlas, bool isSelected);

protected:
    void OnCreated() override;

private:
    Handle<Image> _icon;
    Handle<Button> _infoBtn;
    Handle<SceneObject> _select, _lockMask;
    Row<GuildStickersSetting> _xml;
};

/// The guild's stickers, and how each is obtained.
class StickersShowObj final : public HeroBookRecordPage {
    COMPONENT(StickersShowObj)

public:
    Asset<SpriteAtlas> Atlas;

    void UpdateMarks() override;

protected:
    void Init() override;
    void SetCreate() override;

private:
    Handle<HeroBookStikerIconObj> _slotTemplate;
    GridView<Row<GuildStickersSetting>, HeroBookStikerIconObj> _stickers;
    Row<GuildStickersSetting> _selected;

    Array<Row<GuildStickersSetting>> Listed() const;
    void SetSelect(Row<GuildStickersSetting> xml);
};

/// The hero book's tab of titles, guild titles and stickers.
class HeroBookRecordObj final : public TabPage {
    COMPONENT(HeroBookRecordObj)

public:
    enum class HeroStoryTabType : uint8_t { Designation, GuildDesignation, Stickers };

    /// Call it once, before the page is first shown. The tab of guild titles is for players who wear one at this moment.
    void SetData(const Asset<SpriteAtlas>& guildSticker, Action<> updateTabTip);
    void UpdatePage() override;
    void UpdateMarks() { _subTabs.Shown().As<HeroBookRecordPage>()->UpdateMarks(); }
    bool HaveTip() const override { return _titlesPage->HaveTip() || _guildTitlesPage->HaveTip(); }

private:
    Array<Handle<TabButtonObj>> _subTabBtns;
    Handle<DesignationShowObj> _titlesPage;
    Handle<GuildDesignationShowObj> _guildTitlesPage;
    Handle<StickersShowObj> _stickersPage;
    TabSet<HeroStoryTabType> _subTabs;
    bool _offersGuildTitles = false;
};

}  // namespace game
