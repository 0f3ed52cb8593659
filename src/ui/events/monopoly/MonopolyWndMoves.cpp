// Rolling, walking over the board and touching its figures. All of it shows what the server has decided already.

#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "rules/items/ItemRows.h"
#include "settings/RowSearch.h"
#include "ui/events/EventToasts.h"
#include "ui/events/PlayPrice.h"
#include "ui/events/monopoly/MonopolyPopups.h"
#include "ui/events/monopoly/MonopolyWnd.h"
#include "ui/items/ItemInfoWnd.h"
#include "ui/widgets/layout/ShowOnly.h"

namespace game {

namespace {

const auto kGo =
    EventToasts<M2C_ActivityRewardMonopolyGo>({19614, 19614, 19615, 19616, 19617, 19618, 19613, 19619, 19620, 19621, 19622, 19641, 19642});
const auto kTouch =
    EventToasts<M2C_ActivityRewardMonopolyTouch>({19614, 19614, 19615, 19616, 19617, 19618, 19630, 19631, 19632, 19633, 19634});
constexpr uint32_t kTooFewItems = 19613;

/// While it lives the whole game runs faster.
struct Haste {
    explicit Haste(double scale) { Clock::SetScale(scale); }
    ~Haste() { Clock::SetScale(1); }
    Haste(const Haste&) = delete;
    Haste& operator=(const Haste&) = delete;
};

Routine PlayStory(uint32_t group) {
    const auto isOver = std::make_shared<bool>(false);
    Winnings {.FinishStory = group}.TellStory({&*GData::PermanentControl, [isOver] { *isOver = true; }});
    co_await Until {[isOver] { return *isOver; }};
}

}  // namespace

void MonopolyWnd::GoBtnClick() {
    const Row<ItemSetting> costItem = Tables().Item.Find(_rewardGroupXml->CostItemId);
    if (!CanGo() || !costItem) return;
    if (!_price->IsAffordable()) return AlertMessage::Create(GetString(kTooFewItems));
    if (!_useSkip) return Go(/*skipTimes=*/0, /*useItemId=*/0);
    const Action<int32_t> go {this, [this](int32_t times) { Go(uint32_t(times), /*useItemId=*/0); }};
    MonopolySkipWnd::Create(costItem, _price->Amount(), /*useMax=*/false, go);
}

void MonopolyWnd::UseItemObjCallBack(Row<ItemSetting> item) {
    if (CanGo() && item) UseItemInfoWnd::Create(item, {}, /*showCount=*/true, {this, &MonopolyWnd::SureUseItemCallback});
}

void MonopolyWnd::SureUseItemCallback(Row<ItemSetting> item) {
    if (item && item->ItemType == ItemType::Monopoly) Go(/*skipTimes=*/0, item->Id);
}

void MonopolyWnd::Go(uint32_t skipTimes, uint32_t useItemId) {
    _requests.Send(this,
                   New<C2M_ActivityRewardMonopolyGo>({.Id = _rewardGroupXml->Id,
                                                      .Cycle = _place.Cycle,
                                                      .Node = uint32_t(_place.Node),
                                                      .SkipTimes = skipTimes,
                                                      .UseItemId = useItemId}),
                   kGo, &MonopolyWnd::RecvActivityRewardMonopolyGo);
}

void MonopolyWnd::RecvActivityRewardMonopolyGo(Ref<M2C_ActivityRewardMonopolyGo> reply) {
    const Winnings won {.Granted = {.Rewards = reply->ShowResult}, .FinishStory = LapDialog(*reply)};
    _playing = Start(GoAni(reply));
    const Func<bool()> isPlaying {this, [this] { return _playing.IsRunning(); }};
    const Action<> end {this, [this, won] {
        _skipBtn->Show();
        _endBtn->Hide();
        _goNumArea->Hide();
        _mainHeroSD->PlayWait();
        won.Show();
        UpdatePage();
    }};
    _requests.ActOut(won, isPlaying, end);
}

/// The story of the lap that the first record names; 0 for none.
uint32_t MonopolyWnd::LapDialog(const M2C_ActivityRewardMonopolyGo& reply) const {
    const auto& stories = reply.UpdateActivityDialogRecord;
    if (stories.IsEmpty() || !stories[0] || stories[0]->Parameter1 == 0) return 0;
    const auto laps = Tables().ActivityRewardMonopolyCycleGroup.GetMonopolyCycle(_rewardGroupXml->Parameter);
    const auto lap = FirstRowWhere(laps, [&](const auto& row) { return row->Cycle == stories[0]->MonopolyCycle(); });
    return lap ? lap->CycleDialog : 0;
}

Routine MonopolyWnd::GoAni(Ref<M2C_ActivityRewardMonopolyGo> reply) {
    constexpr double kSeveralAtOnce = 3;
    ShowHoldings();
    _skipBtn->Hide();
    const bool isQuick = _useSkip;
    _endBtn->Show(isQuick);
    const Haste haste(isQuick ? kSeveralAtOnce : 1);
    for (const Ref<MonopolyNodeMove>& move : reply->NodeMoves) {
        if (!move) continue;
        co_await GoAniNodeMove(move->Paths);
        if (!isQuick && move->PlayDialog != 0) co_await PlayStory(move->PlayDialog);
    }
}

/// Plays one roll. `paths` are the rolled number, and then the steps that squares add.
Routine MonopolyWnd::GoAniNodeMove(Array<int32_t> paths) {
    if (paths.IsEmpty()) co_return;
    co_await ShowRoll(paths[0]);
    _toldCycle = _place.Cycle;
    for (int32_t steps : paths) {
        co_await Walk(steps);
        _mainHeroSD->PlayWait();
        if (const Handle<MonopolyNodeObj> node = NodeAt(_place.Node)) co_await PlayNode(node, _place.Cycle);
    }
}

Routine MonopolyWnd::ShowRoll(int32_t number) {
    _goNum->text = Format("{0}", number);
    ShowOnly(_goFaces, number - 1);
    _goNumArea->Show();
    co_await Seconds {_goPerformDur};
    _goNumArea->Hide();
}

Routine MonopolyWnd::Walk(int32_t steps) {
    const int32_t direction = steps > 0 ? 1 : -1;
    const MonopolyPlace from = _place;
    const int32_t walked = std::clamp(steps, -from.MaxNode, from.MaxNode);  // whatever number comes, a lap is enough to see
    Handle<MonopolyNodeObj> left = NodeAt(_place.Node);
    _mainHeroSD->PlayMove();
    for (int32_t count = 1; count <= std::abs(walked); ++count) {
        const int32_t step = count * direction;
        const MonopolyPlace next = from.After(step);
        const Handle<MonopolyNodeObj> node = NodeAt(next.Node);
        if (node) co_await StepTo(node);
        if (node && step != steps && node->Xml->NodeType == MonopolyNodeType::起點) {  // the start plays even when it is only passed
            co_await PlayNode(node, next.Cycle);
            _mainHeroSD->PlayMove();
        }
        if (left) left->PlayIdleAni();
        left = node;
    }
    _place = from.After(steps);
}

Routine MonopolyWnd::StepTo(Handle<MonopolyNodeObj> node) {
    const Vector3 source = _heroAnchor->Position(), target = node->Object().Position();
    Vector3 scale = _heroAnchor->Scale();
    if (target.X != source.X) scale.X = std::copysign(scale.X, target.X - source.X);
    _heroAnchor->SetScale(scale);
    Arrange(std::min(source.Y, target.Y));
    for (double pass = 0; pass < _nodeMoveDur;) {
        co_await FixedTick();
        pass += Clock::FixedStep();
        _heroAnchor->SetPosition(source + (target - source) * float(std::clamp(pass / _nodeMoveDur, 0.0, 1.0)));
    }
    _heroAnchor->SetPosition(target);
    Arrange(target.Y);
}

Routine MonopolyWnd::PlayNode(Handle<MonopolyNodeObj> node, uint32_t cycle) {
    if (node->Xml->NodeType == MonopolyNodeType::起點 && _toldCycle < cycle) {
        _hint.Stop();
        _hint = Start(ShowCycleHint(cycle));
    }
    _mainHeroSD->PlayAniToWait(0, _sdNodeAni);
    node->PlayAni(_toldCycle, cycle);
    co_await Seconds {_nodeAniDur};
    node->EndAni();
    _toldCycle = cycle;
}

Routine MonopolyWnd::ShowCycleHint(uint32_t cycle) {
    _cycleHintText->text = Format("{0}", cycle);
    _cycleHint->Show();
    co_await Seconds {_cycleHintDur};
    _cycleHint->Hide();
}

void MonopolyWnd::ClickTouch(MonopolyTouchObj& figure) {
    _requests.Send(this, New<C2M_ActivityRewardMonopolyTouch>({.Id = _rewardGroupXml->Id, .SerialNo = figure.Xml->SerialNo}), kTouch,
                   &MonopolyWnd::RecvActivityRewardMonopolyTouch);
}

void MonopolyWnd::RecvActivityRewardMonopolyTouch(Ref<M2C_ActivityRewardMonopolyTouch> reply) {
    const Winnings won {.Granted = {.Rewards = reply->ShowResult}, .FinishStory = reply->PlayDialog};
    _playing = Start(TouchPlay(reply->SerialNo));
    const Func<bool()> isPlaying {this, [this] { return _playing.IsRunning(); }};
    const Action<> end {this, [this, won] { won.ShowAfterStory({this, &MonopolyWnd::UpdatePage}); }};
    _requests.ActOut(won, isPlaying, end);
}

Routine MonopolyWnd::TouchPlay(uint32_t serialNo) {
    const auto figure = std::ranges::find(_touchObjs.Cells(), serialNo, [](const auto& one) { return one->Xml->SerialNo; });
    if (figure == _touchObjs.Cells().end()) co_return;
    const Handle<MonopolyTouchObj> touched = *figure;
    touched->PlayAni();
    co_await Seconds {_touchAniDur};
    touched->EndAni();
    co_await Seconds {_touchIdleDelay};
    touched->PlayIdleAni();
}

}  // namespace game
