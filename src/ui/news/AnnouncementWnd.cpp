/*
 * Runs the notice board. _fullShowDatas collects the announcements, first the started ones from
 * BannerManager and then older pages from the server, and Listed filters and sorts them for the
 * view. Switching tabs changes the tip text but not the list. Reaching the end of the scroller
 * asks for the next page, unless one is under way or the last has come. A click marks an
 * announcement as read and opens it in AnnouncementContentWnd.
 */
#include "ui/news/AnnouncementWnd.h"

#include "core/Ask.h"
#include "core/EnvironmentValue.h"
#include "core/GameTime.h"
#include "core/Widgets.h"
#include "core/alerts/ResultTexts.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "protocol/Banners.h"
#include "settings/ParameterSetting.h"
#include "state/managers/BannerManager.h"
#include "ui/news/AnnouncementContentWnd.h"
#include "ui/widgets/layout/ShowOnly.h"

namespace game {

namespace {

using Announcement = Ref<BannerAnnouncementData>;
using AnnouncementType = BannerAnnouncementData::AnnouncementShowType;

constexpr uint32_t kAnnouncementTip = 4306, kActivityListTip = 4307;
const ResultTexts<M2C_GetOldBanner> kGetOldBanner {{M2C_GetOldBanner::ResultType::Load_Db_Fail, 4311}};

int64_t IdOf(const Announcement& announcement) {
    return announcement->UniqueId;
}

// A page that is not full means that nothing older is left. With a BannerLoadCount of 20, 19
// entries end the loading, while 20 lead to one more request, which may come back empty and end it
// then. A null page counts as the last.
bool IsLastPage(const Array<Announcement>& page) {
    return page.IsNull() || std::cmp_less(page.Count(), GetParameter(ParameterDefine::BannerLoadCount));
}

}  // namespace

COMPONENT_FIELDS(AnnouncementObj, _title, _time, _hit, _tag)

void AnnouncementObj::SetData(const BannerAnnouncementData& announcement) {
    _time->text = GameDayText(announcement.StartTime);
    _title->text = announcement.Title;
    // The mark needs all three: the announcement is listed, BannerManager holds its id, and the
    // player has not read it. An older one that came from the server alone therefore shows no
    // mark.
    _hit->Show(announcement.ShowNew && Service<BannerManager>().AnnouncementContainsKey(announcement.UniqueId) &&
               !PlayerPrefsManager::HadReadAnnouncement(announcement.UniqueId));
    SetTypePic(announcement.ShowType);
}

void AnnouncementObj::SetTypePic(AnnouncementType showType) {
    // A line has a tag even when its kind is unknown.
    ShowOnly(_tag, AnnouncementContentWnd::IsKnown(showType) ? showType : AnnouncementType::注意);
}

COMPONENT_FIELDS(AnnouncementWnd, _bg, _tabBtns, _tip, _scroller, _cellTemplate)
const WindowSetup AnnouncementWnd::Setup {.Template = "Assets/Bundles/GUI/AnnouncementWnd/AnnouncementWnd", .On = Layer::Front};

void AnnouncementWnd::Create(int64_t selectId) {
    Open<AnnouncementWnd>(selectId);
}

Routine AnnouncementWnd::LoadWnd(int64_t selectId, Action<> closeBack) {
    return OpenInLine<AnnouncementWnd>(closeBack, selectId);
}

Array<Text> AnnouncementWnd::Assets(int64_t) {
    // This must be the path that SetData passes to Loaded.
    return {MainBaseBgPath()};
}

void AnnouncementWnd::SetData(int64_t selectId) {
    _bg->sprite = Loaded<Sprite>(MainBaseBgPath());
    _fullShowDatas = Empty;
    // Comes before the search for selectId and before IsLastPage, since both read the list it
    // fills.
    AddStarted();
    const auto found = std::ranges::find(_fullShowDatas, selectId, IdOf);
    const Announcement selected = found == _fullShowDatas.end() ? nullptr : *found;
    // The announcements from BannerManager stand for the first page. If they do not fill one,
    // scrolling never asks the server for more.
    _oldLoadEnd = IsLastPage(_fullShowDatas);

    _showDatas.Init(_scroller, _cellTemplate, [](const Announcement& announcement, AnnouncementObj& cell) { cell.SetData(*announcement); });
    _showDatas.OnClick = {this, &AnnouncementWnd::ClickAnnouncementObj};
    _scroller->Scrolled.Add({this, &AnnouncementWnd::ScrollerScrolled});
    _tabs.Bind(_tabBtns, {{PageType::Announcement}, {PageType::ActivityList}});
    // SetData does not call UpdateWnd itself, so the first filling of the list hangs on this
    // action. It has to be set before Select.
    _tabs.OnShow = {this, [this](PageType) { UpdateWnd(/*previousLastIndex=*/0); }};
    _tabs.Select(selected && selected->ShowType == AnnouncementType::活動 ? PageType::ActivityList : PageType::Announcement);

    // Follows the same ShowNew rule as Listed, so an announcement that the board leaves out is not
    // opened either.
    if (selected && selected->ShowNew) Start(WaitToOpenBannerContentWnd(selected));
}

void AnnouncementWnd::AddStarted() {
    for (const Announcement& announcement : Service<BannerManager>().AnnouncementDatas()) {
        // One whose time has not come is left out for now. OnOutdated calls this again, so it can
        // still join while the window is open.
        if (announcement->StartTime > GData::ServerTime()) continue;
        const auto known = std::ranges::find(_fullShowDatas, announcement->UniqueId, IdOf);
        // A known id gets the current record in its old place, so repeated calls add no
        // duplicates.
        if (known == _fullShowDatas.end()) {
            _fullShowDatas.Add(announcement);
        } else {
            *known = announcement;
        }
    }
}

void AnnouncementWnd::OnOutdated() {
    AddStarted();
    _showDatas.Update(Listed());
    UpdateTip();
}

void AnnouncementWnd::UpdateWnd(int previousLastIndex) {
    _tip->text = GetString(_tabs.Selected() == PageType::Announcement ? kAnnouncementTip : kActivityListTip);
    _showDatas.Show(Listed());
    // A change of tab passes 0 and skips the jump. After a loaded page this is the count from
    // before it was added.
    if (previousLastIndex > 0) _scroller->JumpTo(previousLastIndex, 1, 1);
    UpdateTip();
}

Array<Announcement> AnnouncementWnd::Listed() const {
    Array<Announcement> listed;
    for (const Announcement& announcement : _fullShowDatas) {
        if (announcement->ShowNew) listed.Add(announcement);
    }
    // Higher Order first, then the later start; equal pairs keep their order. As (Order, ticks),
    // the result might be (2, 100), (1, 300), (1, 200).
    std::ranges::stable_sort(listed, std::greater(),
                             [](const Announcement& each) { return std::pair(each->Order, each->StartTime.Ticks); });
    return listed;
}

void AnnouncementWnd::UpdateTip() {
    _tabs.SetTip(PageType::Announcement, Service<BannerManager>().AnnouncementTip());
}

void AnnouncementWnd::ClickAnnouncementObj(const Announcement& announcement, AnnouncementObj& cell) {
    if (!PlayerPrefsManager::HadReadAnnouncement(announcement->UniqueId)) {
        // Saved before the cell is set again, because the cell reads this state to decide on its
        // mark.
        PlayerPrefsManager::SaveReadAnnouncement(announcement->UniqueId);
        cell.SetData(*announcement);
        UpdateTip();
    }
    AnnouncementContentWnd::Create(announcement);
}

// The announcement is taken by value so that the routine keeps its own reference while it waits
// for another window to finish opening.
Routine AnnouncementWnd::WaitToOpenBannerContentWnd(Announcement announcement) {
    while (GData::PermanentControl->IsWndOpening) co_await NextFrame {};
    AnnouncementContentWnd::Create(announcement);
}

void AnnouncementWnd::ScrollerScrolled(ScrollList& list) {
    // The scroller can report the end many times over; _loadingNew keeps that to one request at a
    // time.
    if (list.IsAtEnd() && !_loadingNew && !_oldLoadEnd) SendGetOldBanner();
}

void AnnouncementWnd::SendGetOldBanner() {
    _loadingNew = true;
    // The index starts at 1, the pages being counted from 0 with BannerManager's announcements as
    // the first. It moves on only after a good reply.
    Ask(this, New<C2M_GetOldBanner>({.IndexCount = _oldLoadIndex}), &AnnouncementWnd::GetOldBannerRecv, _busy);
}

void AnnouncementWnd::GetOldBannerRecv(Ref<M2C_GetOldBanner> reply) {
    if (kGetOldBanner.ShowError(reply)) return;
    ++_oldLoadIndex;
    _oldLoadEnd = IsLastPage(reply->AnnouncementDatas);
    // Taken before the new entries are added, as UpdateWnd needs the old count.
    const auto previousLastIndex = static_cast<int>(_fullShowDatas.Count());
    for (const Announcement& announcement : reply->AnnouncementDatas) {
        if (announcement) _fullShowDatas.Add(announcement);
    }
    UpdateWnd(previousLastIndex);
    // Cleared last, so that scrolling caused by the jump in UpdateWnd cannot ask for the next page
    // in the middle of this one.
    _loadingNew = false;
}

}  // namespace game
