#include "ui/gifts/LoginGiftWnd.h"

#include "core/PermanentControl.h"
#include "core/Widgets.h"
#include "rules/account/LoginGiftRows.h"
#include "state/managers/LoginGiftManager.h"
#include "ui/shared/heroes/MainHeroPic.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/layout/ShowOnly.h"
#include "ui/widgets/loading/PicturePath.h"
#include "ui/widgets/rewards/AwardOneGet.h"
#include "ui/widgets/rewards/RewardName.h"
#include "ui/widgets/tabs/PageGrid.h"
#include "ui/widgets/tabs/WrapStep.h"
#include "ui/widgets/time/Countdown.h"
#include "ui/widgets/time/PeriodText.h"

namespace game {

COMPONENT_FIELDS(LoginGiftObj, _superIcon, _dayText, _toDayBg, _clearTag, _aniClearTrans)
COMPONENT_FIELDS(LoginGiftWnd, _aniClearObjWait, _awardOneGet, _aniClearObj, _aniArea, _arrows, _heroPicTrans, _heroPicTrans2,
                 _dailyGameObjs, _activityGameObjs, _gridBgObjs, _cellTemplates, _arrowRightBtn, _arrowLeftBtn, _maskNextBtn, _bannerBg,
                 _logoPic, _time, _title, _day, _comment, _awardText, _heroPicObj, _todayIcon, _checkBoxes)
const WindowSetup LoginGiftWnd::Setup {.Template = "Assets/Bundles/GUI/LoginGiftWnd/LoginGiftWnd", .On = Layer::Front};

namespace {

using Calendar = LoginGiftWnd::Calendar;

constexpr uint32_t kPeriod = 5015;
constexpr size_t kWeek = 7;
constexpr double kRestAfterReward = 0.5;

bool IsLong(const Calendar& calendar) {
    return calendar.Gifts.Count() > 2 * kWeek;
}

/// Those that have just given a gift, or else all that are open; the highest id first.
Array<Calendar> CalendarsToShow() {
    const LoginGiftManager& manager = Service<LoginGiftManager>();
    Array<Calendar> calendars;
    for (const Ref<LoginGiftOpenData>& open : manager.GetLoginGiftOpenDatas()) {
        if (!manager.m_GetGiftTargets.IsEmpty() && !manager.m_GetGiftTargets.Contains(open->GroupId)) continue;
        Array<Row<LoginGiftSetting>> gifts = Tables().LoginGift.Find(open->GroupId);
        std::ranges::stable_sort(gifts, {}, [](Row<LoginGiftSetting> gift) { return gift->GetOrder; });
        if (!gifts.IsEmpty()) calendars.Add({open, std::move(gifts)});
    }
    std::ranges::sort(calendars, std::greater(), [](const Calendar& calendar) { return calendar.Open->GroupId; });
    return calendars;
}

}  // namespace

void LoginGiftObj::SetData(Row<LoginGiftSetting> xml, int32_t count, bool waitPlayTodayGetAni) {
    LoginGiftXml = xml;
    _superIcon->SetItem(xml->ItemXid, xml->Amount);
    _dayText->text = Format("{0}", xml->GetOrder);
    _toDayBg->Show(xml->GetOrder == count);
    _clearTag->Show(waitPlayTodayGetAni ? xml->GetOrder < count : xml->GetOrder <= count);
}

Handle<SceneObject> LoginGiftObj::PutTodayGetAni(const Handle<SceneObject>& pattern) {
    _clearTag->Hide();
    const Handle<SceneObject> animation = Duplicate(pattern, _aniClearTrans);
    animation->Show();
    return animation;
}

void LoginGiftWnd::Create(Action<> closeAction) {
    GData::PermanentControl->OpenLoadWnd(LoadWnd(std::move(closeAction)));
}

Routine LoginGiftWnd::LoadWnd(Action<> closeAction) {
    const Array<Calendar> calendars = CalendarsToShow();
    if (!calendars.IsEmpty()) co_return co_await OpenInLine<LoginGiftWnd>(closeAction, calendars);
    // Else new gifts of calendars that have ended would keep all other calendars from being shown.
    Service<LoginGiftManager>().m_GetGiftTargets.Clear();
    closeAction();
}

Array<Text> LoginGiftWnd::Assets(const Array<Calendar>& calendars) {
    Array<Text> pictures;
    for (const Calendar& calendar : calendars) {
        pictures.Add(PicturePath(calendar.Open->Background));
        pictures.Add(PicturePath(calendar.Open->Logo));
    }
    return pictures;
}

void LoginGiftWnd::SetData(const Array<Calendar>& calendars) {
    _loginGiftShowDatas = calendars;
    const Array<uint32_t> newGifts = std::exchange(Service<LoginGiftManager>().m_GetGiftTargets, Empty);
    _isDailyFirstOpen = !newGifts.IsEmpty();
    _arrowRightBtn->Click.Add({this, [this] { ShowGroup(WrapStep(_showLoginGiftIndex, GroupCount(), 1)); }});
    _arrowLeftBtn->Click.Add({this, [this] { ShowGroup(WrapStep(_showLoginGiftIndex, GroupCount(), -1)); }});
    _maskNextBtn->Click.Add({this, &LoginGiftWnd::MaskNextBtnClick});
    _checkBoxes->SetData(GroupCount() > 1 ? GroupCount() : 0, {});
    ShowArrows();
    ShowGroup(0);
}

void LoginGiftWnd::ShowGroup(int32_t index) {
    _showLoginGiftIndex = index;
    const Calendar& calendar = _loginGiftShowDatas[index];
    const Ref<LoginGiftData> progress = Service<LoginGiftManager>().GetData(calendar.Open->GroupId);
    const int32_t count = progress ? progress->LoginGiftCount : 0;

    _aniArea->Hide();  // shown again below, so that its entrance plays
    for (const Handle<SceneObject>& part : _dailyGameObjs) part->Show(IsLong(calendar));
    for (const Handle<SceneObject>& part : _activityGameObjs) part->Show(!IsLong(calendar));
    _day->text = Format("{0}", count);
    ShowHero(calendar);
    ShowBanner(*calendar.Open);
    const Handle<LoginGiftObj> today = ShowGifts(calendar, count);
    ShowToday(today ? today->LoginGiftXml : nullptr);
    _checkBoxes->SetIndex(index);
    _aniArea->Show();
    if (today && _isDailyFirstOpen) Start(PlayTodayGet(today));
}

void LoginGiftWnd::ShowBanner(const LoginGiftOpenData& open) {
    for (auto [image, name] : {std::pair {_bannerBg, open.Background}, {_logoPic, open.Logo}}) {
        image->sprite = Loaded<Sprite>(PicturePath(name));
        image->Enable(bool(image->sprite));
    }
    if (_bannerBg->sprite) _bannerBg->UseNativeSize();
    _time->text = PeriodText(kPeriod, open.StartTime, open.EndTime);
    _title->text = open.Title;
    _comment->text = open.Comment;
}

void LoginGiftWnd::ShowHero(const Calendar& calendar) {
    _heroPicObj->Object().SetParent(IsLong(calendar) ? _heroPicTrans : _heroPicTrans2);
    if (IsLong(calendar)) return ShowMainHero(*_heroPicObj);
    _heroPicObj->UseFaceMask = false;
    _heroPicObj->SetData(calendar.Open->PicId, /*useSkeleton=*/true);
}

Handle<LoginGiftObj> LoginGiftWnd::ShowGifts(const Calendar& calendar, int32_t count) {
    const size_t grid = IsLong(calendar) ? 2 : calendar.Gifts.Count() > kWeek ? 1 : 0;
    ShowOnly(_gridBgObjs, grid);
    Handle<LoginGiftObj> today;
    const Handle<LoginGiftObj>& pattern = _cellTemplates[grid];
    _loginGiftObjs[grid].Fill(calendar.Gifts, pattern, pattern->Object().Parent(), [&](Row<LoginGiftSetting> gift, LoginGiftObj& cell) {
        cell.SetData(gift, count, _isDailyFirstOpen);
        if (!today && gift->GetOrder == count) today = cell;
    });
    return today;
}

void LoginGiftWnd::ShowToday(Row<LoginGiftSetting> gift) {
    _awardText->text = "";
    if (!gift) return _todayIcon->SetEmpty();
    _todayIcon->SetItem(gift->ItemXid, /*amount=*/0);
    _awardText->text = FormatString(TextId("Popups.Amount"), ItemName(gift->ItemXid), gift->Amount);
}

void LoginGiftWnd::ShowArrows() {
    _arrows->Show(GroupCount() > 1 && !_isDailyFirstOpen);
}

Routine LoginGiftWnd::PlayTodayGet(Handle<LoginGiftObj> cell) {
    const Row<LoginGiftSetting> gift = cell->LoginGiftXml;
    const Handle<SceneObject> animation = cell->PutTodayGetAni(_aniClearObj);
    _dailyGetAniLock = true;
    _jump = false;
    const double end = Clock::Now() + _aniClearObjWait;
    co_await Until {[&] { return _jump || Clock::Now() >= end; }};
    // An arrow may have given the cell to another calendar, or taken it away.
    if (cell && cell->LoginGiftXml == gift) cell->SetPutTodayGetAniAfter();
    if (animation) animation->Destroy();
    AwardOneGet::Create(_awardOneGet, New<ShowGetResult>({.ShowId = gift->ItemXid, .ShowAmount = gift->Amount}));
    co_await Seconds(kRestAfterReward);
    _dailyGetAniLock = false;
}

void LoginGiftWnd::MaskNextBtnClick() {
    _jump = true;
    if (_dailyGetAniLock) return;
    if (!_isDailyFirstOpen || _showLoginGiftIndex + 1 >= GroupCount()) return CloseWnd();
    ShowGroup(_showLoginGiftIndex + 1);
    _isDailyFirstOpen = _showLoginGiftIndex + 1 < GroupCount();
    ShowArrows();
}

}  // namespace game
