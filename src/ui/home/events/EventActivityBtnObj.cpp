/*
 * Shows the event buttons of the home window and claims everything that is ready with one press.
 * The claim runs as a routine in a fixed order: finished quests, then the bonuses of completed
 * quest groups, then the level rewards of each activity. The order matters, because claimed quests
 * can complete a group, and what is claimed early can make later rewards due. What the quest and
 * level replies grant is gathered in a `Haul` and shown at the end.
 */
#include "ui/home/events/EventActivityBtnObj.h"

#include "core/Ask.h"
#include "core/ScreenLocks.h"
#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "core/alerts/AlertWnd.h"
#include "protocol/DrawCards.h"
#include "protocol/MonthlyActivities.h"
#include "protocol/Quests.h"
#include "rules/passes/MonthlyActivityRows.h"
#include "rules/quests/QuestRows.h"
#include "state/managers/QuestManager.h"
#include "state/quests/QuestCal.h"
#include "ui/draw/ShowDraw.h"
#include "ui/home/events/EventActivityBtn.h"
#include "ui/home/events/Passes.h"
#include "ui/home/events/ShowAllEventActivityWnd.h"
#include "ui/passes/season/EventActivityWnd.h"
#include "ui/passes/season/MonthlyActivityContent.h"
#include "ui/widgets/rewards/ShowRresultToShow.h"

namespace game {

COMPONENT_FIELDS(MainWnd::EventActivityBtnObj, _eventActivityBtnTemp, _eventActivityPassBtnsObj, _eventActivityAllGetTag,
                 _eventActivityAllGetMask, _eventActivityTempObj, _eventActivityAllGetBtn, _showEventAllBtn)

namespace {

using Activities = Array<Row<MonthlyActivitySetting>>;
using enum QuestPeriodType;
constexpr uint32_t kNothingToClaim = 2061;

// Returns the groups in the order in which the periods are given.
Array<Row<MonthlyActivityQuestSetting>> QuestGroups(const MonthlyActivitySetting& activity,
                                                    std::initializer_list<QuestPeriodType> periods) {
    Array<Row<MonthlyActivityQuestSetting>> groups;
    for (QuestPeriodType period : periods) groups.AddRange(Tables().MonthlyActivityQuestGroup.GetMonthlyActivityQuest(activity.Id, period));
    // Groups without quests are dropped here, so that neither caller has to judge an empty one.
    groups.RemoveIf([](Row<MonthlyActivityQuestSetting> group) { return group->Quests.IsEmpty(); });
    return groups;
}

Array<uint32_t> FinishedQuests(const Activities& activities, DateTime now) {
    QuestCal::Memo memo;
    Array<uint32_t> ids;
    for (Row<MonthlyActivitySetting> activity : activities) {
        for (Row<MonthlyActivityQuestSetting> group : QuestGroups(*activity, {每日, 周期間, 期間})) {
            // A weekly group counts only once its week has begun. A target of 0 is treated as week
            // 1, so 0 and 1 both wait for `WeekStart(1)`, while 3 waits for `WeekStart(3)`.
            if (group->PeriodType == 周期間 && now < activity->WeekStart(std::max(group->PeriodTarget, 1u))) continue;
            // The memo is shared by all groups and activities of this run.
            for (const QuestCal::Listed& quest : MonthlyActivityContent::CheckWeekQuest(*group, now, memo)) {
                if (quest.CanGet) ids.Add(quest.Xml->Id);
            }
        }
    }
    return ids;
}

/// The groups that give a bonus, and whose quests' rewards have all been taken.
Array<Ref<GetMonthlyActivityQuestAllFinIndex>> FinishedGroups(const Activities& activities, DateTime now) {
    Array<Ref<GetMonthlyActivityQuestAllFinIndex>> finished;
    for (Row<MonthlyActivitySetting> activity : activities) {
        for (Row<MonthlyActivityQuestSetting> group : QuestGroups(*activity, {期間, 周期間, 每日})) {
            if (group->AllFinExp == 0 || !MonthlyActivityContent::AreQuestsClaimed(*group, now)) continue;
            finished.Add(New<GetMonthlyActivityQuestAllFinIndex>(
                {.Id = activity->Id, .PeriodType = group->PeriodType, .PeriodTarget = group->PeriodTarget}));
        }
    }
    return finished;
}

/// What several replies have granted, to be shown together.
class Haul {
public:
    /// Begins with what the quests have brought, if any were claimed.
    explicit Haul(const Ref<M2C_GetQuestReward>& quests) {
        if (!quests) return;
        Add(quests->DrawResults, quests->CreateItemUpdateData);
        Add(quests->ShowResult);
    }
    void Add(const Array<Ref<DrawCardResultData>>& draws, const Ref<CreateItemUpdateData>& update) {
        _draw->DrawResults.AddRange(draws);
        // A reply may come without an update. The one in `_draw` is created together with it, so
        // it can be appended to without a check.
        if (update) _draw->CreateItemUpdateData->UpdateIAPOpenTimes.AddRange(update->UpdateIAPOpenTimes);
    }
    void Add(const Array<Ref<ShowGetResult>>& rewards) {
        // Rewards of the same type and id become one entry: 100 from one reply and 50 from the
        // next are shown as 150.
        for (const Ref<ShowGetResult>& reward : rewards) {
            auto same = std::ranges::find_if(_rewards, [&](const Ref<ShowGetResult>& held) {
                return held->ShowType == reward->ShowType && held->ShowId == reward->ShowId;
            });
            if (same == _rewards.end()) {
                _rewards.Add(reward);
            } else {
                (*same)->ShowAmount += reward->ShowAmount;
            }
        }
    }
    bool IsEmpty() const { return _rewards.IsEmpty() && _draw->DrawResults.IsEmpty(); }
    /// Shows the drawn heroes, then the rewards. An open alert would lie over them, so it waits.
    Routine Show(Handle<Component> host) const {
        co_await Until {[] { return !AlertWnd::Instance; }};
        // The rewards are captured by value, because the callback may run after the draw, when
        // this `Haul` is already gone.
        const Action<> showRewards {host.Get(), [rewards = _rewards] {
            if (!rewards.IsEmpty()) ShowRresultToShow::ShowWndWithCheckOne(rewards);
        }};
        // With no draws the rewards are shown at once. Otherwise `ShowDraw` gets them as the step
        // that follows its end.
        if (_draw->DrawResults.IsEmpty()) co_return showRewards();
        ShowDraw(_draw, {.End = showRewards});
    }

private:
    Array<Ref<ShowGetResult>> _rewards;
    // The draws of several replies are collected in the form of a single draw reply, which is what
    // `ShowDraw` takes.
    Ref<M2C_DrawCard> _draw = New<M2C_DrawCard>({.CreateItemUpdateData = New<CreateItemUpdateData>()});
};

}  // namespace

void MainWnd::EventActivityBtnObj::Init(const Handle<Component>& mono, const Asset<SpriteAtlas>& monthlyActivityAtlas, Action<> updateBack,
                                        Action<Ref<BannerActivityListData>> actionBack,
                                        Action<Row<MonthlyActivitySetting>> actionEventBack) {
    _mono = mono;
    _monthlyActivityAtlas = monthlyActivityAtlas;
    _updateBack = std::move(updateBack);
    _actionBack = std::move(actionBack);
    _actionEventBack = std::move(actionEventBack);
    // The click handlers are added here and not in `SetData`, which can then run again without
    // adding them twice. `Init` must therefore run only once.
    _eventActivityAllGetBtn->Click.Add({this, &EventActivityBtnObj::EventActivityAllGetBtnClick});
    _showEventAllBtn->Click.Add({this, &EventActivityBtnObj::ShowEventAllBtnClick});
}

void MainWnd::EventActivityBtnObj::SetData() {
    const auto banners = Passes::EventBanners();
    _objs.Fill(banners, _eventActivityBtnTemp, _eventActivityBtnTemp->Object().Parent(),
               [this](const auto& banner, EventActivityBtn& button) { button.SetData(banner, _monthlyActivityAtlas, _actionBack); });
    // With three banners and five of these objects, the first three are shown and the last two
    // hidden.
    for (uint32_t i = 0; i < _eventActivityTempObj.Count(); ++i) _eventActivityTempObj[i]->Show(i < banners.Count());
    _eventActivityPassBtnsObj->Show(!banners.IsEmpty());
    // `Covered` can hold the pass even when there are no banners, but the button area is hidden
    // then, so no claim is offered.
    const bool canClaim = !banners.IsEmpty() && std::ranges::any_of(Passes::Covered(), &Passes::HasReward);
    _eventActivityAllGetTag->Show(canClaim);
    _eventActivityAllGetMask->Show(!canClaim);
}

void MainWnd::EventActivityBtnObj::ShowEventAllBtnClick() {
    // The list window gets the same click handler as the button here, so its claim also passes the
    // check for a running one.
    ShowAllEventActivityWnd::Create(Passes::Covered(), {this, &EventActivityBtnObj::EventActivityAllGetBtnClick}, _actionEventBack);
}

void MainWnd::EventActivityBtnObj::EventActivityAllGetBtnClick() {
    // Presses are ignored while a claim is running. What is claimed is worked out at the press,
    // not when the buttons were filled.
    if (!_claiming.IsRunning()) _claiming = _mono->Start(ClaimAll(Passes::Covered()));
}

Routine MainWnd::EventActivityBtnObj::ClaimAll(Activities activities) {
    Ref<M2C_GetQuestReward> questReply;
    if (Array<uint32_t> quests = FinishedQuests(activities, GData::ServerTime()); !quests.IsEmpty()) {
        questReply = co_await Ask(New<C2M_GetQuestReward>({.QuestIds = quests}));
        // Nothing has been granted at this point, so a missing reply or an error ends the claim
        // with nothing to show.
        if (!questReply || QuestManager::CheckShowError(questReply)) co_return;
    }
    // Looked up only after the quest reply, since the quests just claimed may have completed a
    // group.
    if (auto groups = FinishedGroups(activities, GData::ServerTime()); !groups.IsEmpty()) {
        auto reply = co_await Ask(New<C2M_GetMonthlyActivityQuestAllFin>({.QuestIndexs = groups}));
        // The quest rewards have been granted by now, so they are still shown before the claim is
        // given up.
        if (!reply) co_return co_await Haul(questReply).Show(_mono);
    }
    co_await TotalResult(activities, questReply);
}

Routine MainWnd::EventActivityBtnObj::TotalResult(Activities activities, Ref<M2C_GetQuestReward> questReply) {
    Haul haul(questReply);
    bool isAnswered = true;
    {
        // The lock and the overlay end with this block, before the message or the haul is shown.
        const BackKeyLock lock;
        const LoadingOverlay overlay;
        for (Row<MonthlyActivitySetting> activity : activities) {
            // Activities with nothing to take cost no request. The others are asked for one at a
            // time.
            if (!EventActivityWnd::AwardPage::CheckTip(activity)) continue;
            auto reply = co_await Ask(New<C2M_GetMonthlyActivityReward>({.SettingId = activity->Id}));
            // A missing reply is remembered for the message below. Either way the loop goes on, so
            // one failure doesn't hold up the other activities.
            if (!reply) isAnswered = false;
            if (!reply || reply->Result != M2C_GetMonthlyActivityReward::ResultType::Success) continue;
            haul.Add(reply->DrawCardResultDatas, reply->CreateItemUpdateData);
            // The reply also tells what the paid tiers would have given.
            haul.Add(reply->BaseResults);
            // `hasTotal` stands for both paid tiers: if it alone is set, the elder and the higher
            // results are both added.
            if (reply->hasElder || reply->hasTotal) haul.Add(reply->ElderResults);
            if (reply->hasHigher || reply->hasTotal) haul.Add(reply->HigherResults);
        }
    }
    // If a reply went missing, an empty haul doesn't prove that there was nothing to claim, so the
    // message is left out.
    if (haul.IsEmpty() && isAnswered) AlertMessage::Create(GetString(kNothingToClaim));
    // Called before the haul is shown, because `Show` waits for as long as an alert is open.
    _updateBack();
    co_await haul.Show(_mono);
}

}  // namespace game
