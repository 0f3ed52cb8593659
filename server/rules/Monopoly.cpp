// The board game. docs/events.md tells its rules.

#include "libs/utilities/RandomOne.h"
#include "rules/events/MonopolyBoard.h"
#include "rules/items/ItemRows.h"
#include "server/rules/EventStories.h"
#include "server/rules/RewardEvents.h"

namespace server {

namespace {

using GoResult = M2C_ActivityRewardMonopolyGo::ResultType;

/// Squares may send the player to each other, so the moves of a roll have a limit.
constexpr size_t kMostPaths = 4;

Array<int32_t> FacesOf(const ItemSetting& die) {
    switch (die.ItemFeature) {
        case ItemFeature::Monopoly_指定骰: return {die.Parameter1};
        case ItemFeature::Monopoly_奇數骰: return {1, 3, 5};
        case ItemFeature::Monopoly_偶數骰: return {2, 4, 6};
        default: return {};
    }
}

/// Pays for the rolls, and returns the faces that the die can show.
Array<int32_t> PayForDie(Player& player, Event event, const C2M_ActivityRewardMonopolyGo& request) {
    if (request.UseItemId == 0) {
        const uint64_t each = event.PlayCost(player.Account()->MainHeroBookId);
        // No price limits free rolls, so they come one at a time.
        Require(each > 0 || request.SkipTimes <= 1, GoResult::DataError);
        player.PayItem(event.CostItemId, each * std::max(request.SkipTimes, 1u), GoResult::ItemNotEnough);
        return {1, 2, 3, 4, 5, 6};
    }
    const Array<int32_t> faces = FacesOf(*Require(player.Tables.Item.Find(request.UseItemId), GoResult::UseItemDataError));
    Require(!faces.IsEmpty() && request.SkipTimes == 0, GoResult::UseItemDataError);
    player.PayItem(request.UseItemId, 1, GoResult::UseItemNotEnough);
    return faces;
}

/// A player on the way over the board.
class Walk {
public:
    Walk(Player& player, Event event)
        : _player(player),
          _event(event),
          _record(*RecordOf(player, event)),
          _place(
              MonopolyPlace::Of(player.Tables.ActivityRewardMonopolyNodeGroup.GetMonopolyNode(event.Parameter), RecordOf(player, event))) {}

    const MonopolyPlace& Place() const { return _place; }

    Ref<MonopolyNodeMove> Roll(int32_t steps) {
        const auto move = New<MonopolyNodeMove>();
        while (steps != 0 && move->Paths.Count() < kMostPaths) {
            move->Paths.Add(steps);
            const uint32_t lap = _place.Cycle;
            _place.Move(steps);
            if (_place.Cycle > lap) FinishLap();
            steps = Land(*move);
        }
        _record.MonopolyCycle = _place.Cycle;
        _record.MonopolyNode = uint32_t(_place.Node);
        return move;
    }

private:
    Player& _player;
    Event _event;
    ActivityRewardData& _record;
    MonopolyPlace _place;

    void FinishLap() {
        const auto lap = _player.Tables.ActivityRewardMonopolyCycle.Find({_event.Parameter, _place.Cycle});
        if (!lap) return;
        _player.GrantItems(lap->Items);
        if (lap->CycleDialog != 0) StoriesOf(_player, StoryKind::ActivityReward_Monopoly, _event.Id).Parameter1 = int32_t(lap->Cycle);
    }

    /// Grants what the square holds. Returns the steps that it sends the player on.
    int32_t Land(MonopolyNodeMove& move) {
        const auto node = _player.Tables.ActivityRewardMonopolyNode.Find({_event.Parameter, uint32_t(_place.Node)});
        if (!node) return 0;
        const MonopolyEvent found = MonopolyEvent::Of(*node, _player.Account()->MainHeroBookId);
        CountStay(*node);
        switch (node->EventType) {
            case MonopolyEventType::道具: _player.GrantItem(uint32_t(found.Parameter1), uint32_t(found.Parameter2)); break;
            case MonopolyEventType::對話: move.PlayDialog = uint32_t(found.Parameter1); break;
            case MonopolyEventType::移動: return found.Parameter1;
            default: break;
        }
        return 0;
    }

    void CountStay(const ActivityRewardMonopolyNodeSetting& node) {
        using enum QuestTargetType;
        QuestTargetType counted = None;
        if (node.NodeType == MonopolyNodeType::未知) counted = MonopolyStayNodeTimes_未知;
        if (node.NodeType == MonopolyNodeType::角色) counted = MonopolyStayNodeTimes_角色;
        if (node.NodeType == MonopolyNodeType::事件)
            counted = node.EventType == MonopolyEventType::移動 ? MonopolyStayNodeTimes_事件移動 : MonopolyStayNodeTimes_事件道具;
        if (counted != None) _player.Count(counted, 1, {_event.Id});
    }
};

void Go(Player& player, const C2M_ActivityRewardMonopolyGo& request, M2C_ActivityRewardMonopolyGo& reply) {
    Event event = EventOf(player, request.Id, ActivityTargetType::Monopoly, reply);
    Walk walk(player, event);
    Require(request.Cycle == walk.Place().Cycle, GoResult::CycleError);
    Require(int64_t {request.Node} == walk.Place().Node, GoResult::NodeError);
    const Array<int32_t> faces = PayForDie(player, event, request);
    for (uint32_t roll = 0; roll < std::max(request.SkipTimes, 1u); ++roll) reply.NodeMoves.Add(walk.Roll(RandomOne(faces)));
}

void Touch(Player& player, const C2M_ActivityRewardMonopolyTouch& request, M2C_ActivityRewardMonopolyTouch& reply) {
    using enum M2C_ActivityRewardMonopolyTouch::ResultType;
    Event event = EventOf(player, request.Id, ActivityTargetType::Monopoly, reply);
    const auto figure = Require(player.Tables.ActivityRewardMonopolyTouch.Find({event.Parameter, request.SerialNo}), NoTouchXml);
    ActivityRewardTouchData& touch =
        *player.FindOrAdd(RecordOf(player, event)->Touches, &ActivityRewardTouchData::SerialNo, request.SerialNo);
    bool touched = false;
    Require(figure->IsOpen(player.Now, touch.TouchTime, player.ResetTime(), touched), TouchNotOpen);
    Require(!touched, AlreadyTouched);
    touch.ActivityId = event.Id;
    touch.TouchTime = player.Now;
    reply.SerialNo = request.SerialNo;
    if (figure->TouchType == MonopolyTouchType::道具) player.GrantItem(uint32_t(figure->TouchParam1), uint32_t(figure->TouchParam2));
    if (figure->TouchType == MonopolyTouchType::對話) reply.PlayDialog = uint32_t(figure->TouchParam1);
}

const Rules rules {Go, Touch};

}  // namespace

}  // namespace server
