#pragma once

#include "core/Busy.h"
#include "engine/scroll/ScrollList.h"
#include "ui/gifts/GiftList.h"
#include "ui/shared/screens/ScreenWindow.h"
#include "ui/widgets/lists/ListView.h"
#include "ui/widgets/tabs/TabSet.h"

namespace protocol {
struct M2C_GetAllGift;
struct M2C_GetDeleteGift;
struct M2C_ReLoadGift;
}  // namespace protocol

namespace game {

class HeroPicObj;
class SuperIcon;

/// The row of a gift, with a button to collect it.
class GiftBoxObj final : public ListCell {
    COMPONENT(GiftBoxObj)

public:
    void OnClick(Action<> getClick);
    void SetData(const GiftBoxData& gift);

private:
    Handle<SuperIcon> _superIcon;
    Handle<Label> _titleText, _nameText, _expireText, _getTimeText;
    Handle<Button> _getBtn;
    Handle<SceneObject> _getObj, _notGetObj;
};

/// The gifts that wait for the player, and the record of those that were collected.
class GiftBoxWnd final : public ScreenWindow {
    COMPONENT(GiftBoxWnd)

public:
    enum class GetBoxType : int32_t { NotGet, Record };
    using BoxType = GiftKindTab;

    static const WindowSetup Setup;
    /// Asks the server for new gifts first. If that fails, nothing opens.
    static void Create();
    static Array<Text> Assets();
    void SetData();
    const Gifts& GetGiftBoxDatas() const { return _giftBoxDatas.Items(); }

protected:
    bool CanClose() override { return !_busy; }
    void OnBackKey() override { Back(); }
    void OnOutdated() override { UpdateGiftObj(); }

private:
    Handle<Image> _bg;
    Handle<HeroPicObj> _heroPicObj;
    Array<Handle<TabButtonObj>> _getTabBtns, _giftTabBtns;
    Handle<ScrollList> _scroller;
    Handle<GiftBoxObj> _cellTemplate;
    Handle<Button> _getAllBtn, _sortBtn;
    Handle<Label> _sortText, _noteText, _amountText;
    Handle<SceneObject> _downMark, _upMark, _notGetView, _getAllCover, _noDataTip;
    TabSet<GetBoxType> _getTabs;
    TabSet<BoxType> _giftTabs;
    ListView<Ref<GiftBoxData>, GiftBoxObj> _giftBoxDatas;
    GiftBoxSortData _sortData;
    Busy _busy, _loadsRecord;

    static Routine ReLoadAndOpen();
    bool ShowsWaiting() const { return _getTabs.Selected() == GetBoxType::NotGet; }
    void InitTabs();
    void SetSort(GiftBoxSortData sortData);
    /// The gifts that the tabs and the filter let through now.
    Gifts Listed() const;
    /// Lists the gifts from the top.
    void ReloadGiftObj();
    /// Updates the list and keeps the scroll position.
    void UpdateGiftObj();
    void TabGetClick(GetBoxType tab);
    void TabGiftClick(BoxType tab);
    void CollectOne(const Ref<GiftBoxData>& gift, GiftBoxObj&);
    void GetAllBtnClick();
    void Collect(Array<Guid> gifts);
    void GetAllGiftRecv(Ref<M2C_GetAllGift> reply);
    void ReLoadGiftRecv(Ref<M2C_ReLoadGift>) { UpdateGiftObj(); }
    void GetDeleteGiftRecv(Ref<M2C_GetDeleteGift> reply);
};

}  // namespace game
