#pragma once

#include "core/Busy.h"
#include "core/Window.h"
#include "protocol/records/Banners.h"
#include "ui/widgets/lists/ListView.h"
#include "ui/widgets/tabs/TabSet.h"

namespace protocol {
struct M2C_GetOldBanner;
}

namespace game {

/// One line of the notice board.
class AnnouncementObj final : public ListCell {
    COMPONENT(AnnouncementObj)

public:
    void SetData(const BannerAnnouncementData& announcement);

private:
    Handle<Label> _title, _time;
    Handle<SceneObject> _hit;
    Array<Handle<SceneObject>> _tag;  // by the kinds

    void SetTypePic(BannerAnnouncementData::AnnouncementShowType showType);
};

/// The notice board. It asks for older announcements when the player scrolls to the end.
class AnnouncementWnd final : public Window {
    COMPONENT(AnnouncementWnd)

public:
    /// Both pages list the same announcements.
    enum class PageType : int32_t { Announcement, ActivityList };

    static const WindowSetup Setup;
    /// Also opens the announcement with this id if the board lists it; 0 opens none.
    static void Create(int64_t selectId);
    /// For routines, like that of the daily pop-ups.
    static Routine LoadWnd(int64_t selectId, Action<> closeBack);
    static Array<Text> Assets(int64_t);
    void SetData(int64_t selectId);

protected:
    void OnOutdated() override;

private:
    Handle<Image> _bg;
    Array<Handle<TabButtonObj>> _tabBtns;
    Handle<Label> _tip;
    Handle<ScrollList> _scroller;
    Handle<AnnouncementObj> _cellTemplate;
    TabSet<PageType> _tabs;
    ListView<Ref<BannerAnnouncementData>, AnnouncementObj> _showDatas;
    Array<Ref<BannerAnnouncementData>> _fullShowDatas;
    int32_t _oldLoadIndex = 1;
    bool _oldLoadEnd = false;
    bool _loadingNew = false;  // stays set after a page that failed, so that no other is asked for
    Busy _busy;

    void AddStarted();
    Array<Ref<BannerAnnouncementData>> Listed() const;
    void UpdateWnd(int previousLastIndex);
    void UpdateTip();
    void ClickAnnouncementObj(const Ref<BannerAnnouncementData>& announcement, AnnouncementObj& cell);
    Routine WaitToOpenBannerContentWnd(Ref<BannerAnnouncementData> announcement);
    void ScrollerScrolled(ScrollList& list);
    void SendGetOldBanner();
    void GetOldBannerRecv(Ref<M2C_GetOldBanner> reply);
};

}  // namespace game
