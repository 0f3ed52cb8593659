#pragma once

#include "core/Window.h"
#include "ui/widgets/lists/RecycleList.h"

namespace protocol {
struct LoginGiftOpenData;
}

namespace game {

class AwardOneGet;
class HeroPicObj;
class PageGridHorizontal;
class SuperIcon;
struct LoginGiftSetting;

/// One day of a calendar.
class LoginGiftObj final : public Component {
    COMPONENT(LoginGiftObj)

public:
    Row<LoginGiftSetting> LoginGiftXml;

    /// `count` gifts were received. With `waitPlayTodayGetAni` the newest is not marked yet.
    void SetData(Row<LoginGiftSetting> xml, int32_t count, bool waitPlayTodayGetAni);
    /// Starts the animation that marks the newest gift, and returns it.
    Handle<SceneObject> PutTodayGetAni(const Handle<SceneObject>& pattern);
    void SetPutTodayGetAniAfter() { _clearTag->Show(); }

private:
    Handle<SuperIcon> _superIcon;
    Handle<Label> _dayText;
    Handle<SceneObject> _toDayBg, _clearTag, _aniClearTrans;
};

/// The calendars of login gifts. If some have just given a gift, each tap presents the next of these. Otherwise the player can browse all
/// that are open.
class LoginGiftWnd final : public Window {
    COMPONENT(LoginGiftWnd)

public:
    struct Calendar {
        Ref<LoginGiftOpenData> Open;
        Array<Row<LoginGiftSetting>> Gifts;  // by their days
    };

    static const WindowSetup Setup;
    /// Without a calendar to show, only `closeAction` runs.
    static void Create(Action<> closeAction = {});
    /// For routines, which go on when the window is open.
    static Routine LoadWnd(Action<> closeAction);
    static Array<Text> Assets(const Array<Calendar>& calendars);
    void SetData(const Array<Calendar>& calendars);

private:
    float _aniClearObjWait = 1.5f;
    Handle<AwardOneGet> _awardOneGet;
    Handle<SceneObject> _aniClearObj, _aniArea, _arrows, _heroPicTrans, _heroPicTrans2;
    Array<Handle<SceneObject>> _dailyGameObjs, _activityGameObjs;
    // For calendars of up to one week, up to two weeks, and more. Each grid contains its cell template.
    Array<Handle<SceneObject>> _gridBgObjs;
    Array<Handle<LoginGiftObj>> _cellTemplates;
    Handle<Button> _arrowRightBtn, _arrowLeftBtn, _maskNextBtn;
    Handle<Image> _bannerBg, _logoPic;
    Handle<Label> _time, _title, _day, _comment, _awardText;
    Handle<HeroPicObj> _heroPicObj;
    Handle<SuperIcon> _todayIcon;
    Handle<PageGridHorizontal> _checkBoxes;

    Array<Calendar> _loginGiftShowDatas;
    std::array<RecycleList<LoginGiftObj>, 3> _loginGiftObjs;
    int32_t _showLoginGiftIndex = 0;
    bool _isDailyFirstOpen = false;  // new gifts are being presented
    bool _dailyGetAniLock = false;   // the animation of a new gift plays
    bool _jump = false;              // a tap skips it

    int32_t GroupCount() const { return static_cast<int32_t>(_loginGiftShowDatas.Count()); }
    void ShowGroup(int32_t index);
    void ShowBanner(const LoginGiftOpenData& open);
    void ShowHero(const Calendar& calendar);
    /// Returns the cell of the newest gift, if there is one.
    Handle<LoginGiftObj> ShowGifts(const Calendar& calendar, int32_t count);
    void ShowToday(Row<LoginGiftSetting> gift);
    void ShowArrows();
    Routine PlayTodayGet(Handle<LoginGiftObj> cell);
    void MaskNextBtnClick();
};

}  // namespace game
