#pragma once

#include "core/Busy.h"
#include "ui/passes/sprint/SprintWindow.h"

namespace protocol {
struct M2C_LoginDaysLoginGiftGet;
}

namespace game {

class SuperIcon;
struct LoginGiftSetting;

/// The player's state in a calendar of login gifts.
struct GiftCalendar {
    enum class State : uint8_t { Locked, CanGet, Claimed };

    uint32_t GroupId = 0;
    int64_t LoginDays = 0, Taken = 0;  // days with a login, and how many of their gifts were claimed
    bool IsOpen = false;

    State StateOf(const LoginGiftSetting& gift) const;
    /// False once the time to claim is over.
    bool HaveAwardCanGet() const;
};

/// One day of a calendar.
class NoviceSprintGiftObj final : public Component {
    COMPONENT(NoviceSprintGiftObj)

public:
    /// Call it once.
    void InitObj(Action<SuperIcon&> iconActionBack);
    void SetData(const LoginGiftSetting& xml, GiftCalendar::State state);

private:
    Handle<SuperIcon> _superIcon;
    Handle<Label> _dayText;
    Handle<SceneObject> _clearTag, _canGetTag, _lockTag;
};
using VeteranReturnsGiftObj = NoviceSprintGiftObj;

/// A calendar with a gift for each day of login. One claim takes all that wait.
class LoginGiftPage : public SprintPage {
    COMPONENT(LoginGiftPage)

public:
    void UpdatePage() override;
    bool HaveTip() const override { return Calendar().HaveAwardCanGet(); }
    bool CanGetAll() const override { return HaveTip(); }
    void AllGetBtnClick() override;

protected:
    uint32_t _giftGroupId = 0;

    virtual GiftCalendar Calendar() const = 0;
    virtual void ShowReceived(const Ref<M2C_LoginDaysLoginGiftGet>& reply);
    void Init() override;

private:
    Array<Handle<NoviceSprintGiftObj>> _showIcons;
    Busy _busy;

    void IconActionBack(const LoginGiftSetting& gift, SuperIcon& icon);
    void LoginDaysLoginGiftGetRecv(Ref<M2C_LoginDaysLoginGiftGet> protocol);
};

class NoviceSprintLoginGiftPage final : public LoginGiftPage {
    COMPONENT(NoviceSprintLoginGiftPage)

public:
    /// Call it once. Gifts can be claimed for `totalDays` days. `wnd` hides while drawn heroes are shown.
    void InitPage(Handle<Window> wnd, uint32_t groupId, int32_t totalDays);
    Text TimeLine() const override;

protected:
    GiftCalendar Calendar() const override;
    void ShowReceived(const Ref<M2C_LoginDaysLoginGiftGet>& reply) override;

private:
    Handle<Window> _wnd;
    int32_t _totalDays = 0;
};

class VeteranReturnsLoginGiftPage final : public LoginGiftPage {
    COMPONENT(VeteranReturnsLoginGiftPage)

public:
    /// Call it once.
    void InitPage(uint32_t groupId) { _giftGroupId = groupId; }
    Text TimeLine() const override;

protected:
    GiftCalendar Calendar() const override;
};

}  // namespace game
