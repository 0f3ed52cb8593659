/*
 * Shows calendars of login gifts and claims what is ready. A subclass gathers the player's counts
 * in `Calendar()`, and a gift's state is worked out from them instead of being stored. A click on
 * a claimable icon and the window's button both end in `AllGetBtnClick`, which sends one request
 * for the whole group. The reply passes the error check, then `ShowReceived`, which a subclass may
 * replace, and then the page and the window are redrawn. `InitPage` has to set the group id before
 * `Init` looks up the gifts with it.
 */
#include "ui/passes/sprint/LoginGiftPage.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/ResultTexts.h"
#include "protocol/Account.h"
#include "rules/account/AccountRows.h"
#include "rules/account/LoginGiftRows.h"
#include "state/managers/AccountExtensionManager.h"
#include "state/managers/Character.h"
#include "ui/passes/sprint/SprintTime.h"
#include "ui/shared/rewards/ShowGrant.h"
#include "ui/widgets/icons/SuperIcon.h"

namespace game {

COMPONENT_FIELDS(NoviceSprintGiftObj, _superIcon, _dayText, _clearTag, _canGetTag, _lockTag)
COMPONENT_FIELDS(LoginGiftPage, _showIcons)
COMPONENT_FIELDS(NoviceSprintLoginGiftPage)
COMPONENT_FIELDS(VeteranReturnsLoginGiftPage)

using LoginGiftResult = M2C_LoginDaysLoginGiftGet::ResultType;
static const ResultTexts<M2C_LoginDaysLoginGiftGet> kGiftGet {Run(LoginGiftResult::Load_Db_Fail, 18251, 6)};

GiftCalendar::State GiftCalendar::StateOf(const LoginGiftSetting& gift) const {
    // The state follows from two counts, which assumes that gifts are taken in order from 1. With
    // `LoginDays` 5 and `Taken` 3, gifts 1 to 3 are claimed, 4 and 5 can be claimed and 6 is
    // locked.
    if (LoginDays < gift.GetOrder) return State::Locked;
    return Taken < gift.GetOrder ? State::CanGet : State::Claimed;
}

bool GiftCalendar::HaveAwardCanGet() const {
    // `StateOf` does not look at `IsOpen`. After the calendar closes an icon may still be drawn as
    // claimable, but this check keeps a claim from being sent.
    return IsOpen && std::ranges::any_of(Tables().LoginGift.Find(GroupId),
                                         [&](Row<LoginGiftSetting> gift) { return StateOf(*gift) == State::CanGet; });
}

void NoviceSprintGiftObj::InitObj(Action<SuperIcon&> iconActionBack) {
    // The action is captured by value because the icon keeps the lambda after this call has
    // returned.
    _superIcon->InitIcon({this, [iconActionBack](SuperIcon& icon, SuperIconActionType type) {
        if (type == SuperIconActionType::Click) iconActionBack(icon);
    }});
}

void NoviceSprintGiftObj::SetData(const LoginGiftSetting& xml, GiftCalendar::State state) {
    _superIcon->SetItem(xml.ItemXid, xml.Amount);
    _dayText->text = Format("{0}", xml.GetOrder);
    _clearTag->Show(state == GiftCalendar::State::Claimed);
    _canGetTag->Show(state == GiftCalendar::State::CanGet);
    _lockTag->Show(state == GiftCalendar::State::Locked);
}

void LoginGiftPage::Init() {
    const auto gifts = Tables().LoginGift.Find(_giftGroupId);
    // Icon `i` stands for gift `i` here and in `UpdatePage`. The two must keep the same order, or
    // a click would act on another gift than the one drawn.
    for (uint32_t i = 0; i < _showIcons.Count() && i < gifts.Count(); ++i) {
        _showIcons[i]->InitObj({this, [this, gift = gifts[i]](SuperIcon& icon) { IconActionBack(*gift, icon); }});
    }
}

void LoginGiftPage::UpdatePage() {
    const auto gifts = Tables().LoginGift.Find(_giftGroupId);
    // One calendar serves the whole loop, so the icons are judged by the same counts.
    const GiftCalendar calendar = Calendar();
    for (uint32_t i = 0; i < _showIcons.Count(); ++i) {
        // Icons without a gift are hidden, and the second check keeps `gifts[i]` within the list.
        _showIcons[i]->Show(i < gifts.Count());
        if (i < gifts.Count()) _showIcons[i]->SetData(*gifts[i], calendar.StateOf(*gifts[i]));
    }
}

void LoginGiftPage::IconActionBack(const LoginGiftSetting& gift, SuperIcon& icon) {
    // The claim covers the group, not just the clicked gift. Locked and claimed gifts show their
    // item tip instead.
    if (Calendar().StateOf(gift) == GiftCalendar::State::CanGet) return AllGetBtnClick();
    SuperIcon::ShowTip(icon, SuperIconActionType::Click);
}

void LoginGiftPage::AllGetBtnClick() {
    if (!Calendar().HaveAwardCanGet()) return;
    Ask(this, New<C2M_LoginDaysLoginGiftGet>({.GroupId = _giftGroupId}), &LoginGiftPage::LoginDaysLoginGiftGetRecv, _busy);
}

void LoginGiftPage::LoginDaysLoginGiftGetRecv(Ref<M2C_LoginDaysLoginGiftGet> protocol) {
    // After an error nothing is shown as received and the page keeps its present look.
    if (kGiftGet.ShowError(protocol)) return;
    ShowReceived(protocol);
    UpdatePage();
    UpdateWnd();
}

void LoginGiftPage::ShowReceived(const Ref<M2C_LoginDaysLoginGiftGet>& reply) {
    ShowGrant({.Rewards = reply->ShowResult});
}

void NoviceSprintLoginGiftPage::InitPage(Handle<Window> wnd, uint32_t groupId, int32_t totalDays) {
    _wnd = wnd;
    _giftGroupId = groupId;
    _totalDays = totalDays;
}

Text NoviceSprintLoginGiftPage::TimeLine() const {
    return NoviceTimeLine(Service<Character>().CreateRoleDays(), _totalDays);
}

GiftCalendar NoviceSprintLoginGiftPage::Calendar() const {
    // Two different day counts meet here. A player on day 7 who logged in on 4 days has reached
    // gift 4. The calendar closes by days since creation: with `_totalDays` 7, day 7 is still open
    // and day 8 is not.
    return {.GroupId = _giftGroupId,
            .LoginDays = Service<Character>().LoginDays(),
            .Taken = Service<AccountExtensionManager>().GetLoginDaysDayLoginGiftGet(_giftGroupId),
            .IsOpen = Service<Character>().CreateRoleDays() <= _totalDays};
}

void NoviceSprintLoginGiftPage::ShowReceived(const Ref<M2C_LoginDaysLoginGiftGet>& reply) {
    if (reply->DrawResults.IsEmpty()) return LoginGiftPage::ShowReceived(reply);
    _wnd->Hide();
    // With draws in the reply, the window stays hidden until they have been shown, then it returns
    // and the other rewards follow. The callback belongs to `PermanentControl` and captures no
    // `this`, so it does not depend on the page. It holds the reply itself and tests `wnd` in case
    // the window is gone by then.
    const Action<> showRewards {&*GData::PermanentControl, [wnd = _wnd, reply] {
        if (wnd) wnd->Show();
        ShowGrant({.Rewards = reply->ShowResult});
    }};
    ShowGrant({.Drawn = reply->DrawResults, .Offers = OffersOf(reply->CreateItemUpdateData)}, showRewards);
}

Text VeteranReturnsLoginGiftPage::TimeLine() const {
    return VeteranTimeLine();
}

GiftCalendar VeteranReturnsLoginGiftPage::Calendar() const {
    const AccountExtensionManager& account = Service<AccountExtensionManager>();
    // This calendar closes with the event and not after a number of days, so `IsOpen` comes from
    // the event's row.
    return {.GroupId = _giftGroupId,
            .LoginDays = account.VeteranReturnsLoginDays(),
            .Taken = account.GetLoginDaysDayLoginGiftGet(_giftGroupId),
            .IsOpen = Tables().VeteranReturns.IsRuning(GData::ServerTime())};
}

}  // namespace game
