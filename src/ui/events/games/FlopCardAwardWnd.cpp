#include "ui/events/games/FlopCardAwardWnd.h"

#include "core/Widgets.h"
#include "engine/animation/StatePlayer.h"
#include "engine/tween/Tween.h"
#include "rules/events/ActivityRewardProcess.h"
#include "ui/widgets/counters/Currency.h"
#include "ui/widgets/figures/HeroPicObj.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/rewards/RewardName.h"
#include "ui/widgets/rewards/ShowRresultToShow.h"

namespace game {

COMPONENT_FIELDS(FlopCardAwardCardObj, _btn, _cardBack, _cardIcon, _cardTR, _cardTRToNextWait)
COMPONENT_FIELDS(FlopCardAwardWnd, _cardTemplate, _ani, _aniWnd, _boxArea, _boxTipMask, _boxAniMask, _startBtnMask, _exchangeBtnMask,
                 _detailedBtn, _startBtn, _exchangeBtn, _boxTipMaskText, _startBtnText, _tipText, _remainNumText)
COMPONENT_FIELDS(FlopCardAwardInfoObj, _superIcon, _name)
COMPONENT_FIELDS(FlopCardAwardInfoWnd, _awardTitleObj, _entryTemplate, _content)
COMPONENT_FIELDS(FlopCardAwardExchangeWnd, _content)

const WindowSetup FlopCardAwardWnd::Setup {.Template = "Assets/Bundles/GUI/FlopCardAwardWnd/FlopCardAwardWnd", .On = Layer::Main};
const WindowSetup FlopCardAwardInfoWnd::Setup {.Template = "Assets/Bundles/GUI/FlopCardAwardWnd/FlopCardAwardInfoWnd"};
const WindowSetup FlopCardAwardExchangeWnd::Setup {.Template = "Assets/Bundles/GUI/FlopCardAwardWnd/FlopCardAwardExchangeWnd"};
const EventDoor FlopCardAwardWnd::Door {.Type = ActivityTargetType::FlopCard,
                                        .Story = EventDoor::ActivityDialogType::ActivityReward_FlopCard,
                                        .Help = WndGroupValueType::FlopCardAwardWnd,
                                        .NotYet = 19864,
                                        .Over = 19865,
                                        .MovesAtMaxRank = false};

namespace {

using StartResult = M2C_ActivityRewardFlopCardStart::ResultType;
using FlipResult = M2C_ActivityRewardFlopCardGet::ResultType;
using ExchangeResult = M2C_ActivityRewardFlopCardExchange::ResultType;

const ResultTexts<M2C_ActivityRewardFlopCardStart> kStart {Run(StartResult::Load_Db_Fail, 19861, 2), Run(StartResult::NoXml, 19863, 4)};
const ResultTexts<M2C_ActivityRewardFlopCardGet> kFlip {Run(FlipResult::Load_Db_Fail, 19871, 9)};
const ResultTexts<M2C_ActivityRewardFlopCardExchange> kExchange {Run(ExchangeResult::Load_Db_Fail, 19881, 2),
                                                                 Run(ExchangeResult::NoXml, 19883, 5)};
constexpr uint32_t kFlipsLeft = 19256, kCost = 19257, kDeal = 19259, kDealAgain = 19260, kAllCollected = 19262, kNoFlipsLeft = 19263,
                   kNotDealt = 19264, kPrizesFor = 19272, kTradeTerms = 19277;

Text PrizeName(const ActivityRewardListSetting& prize) {
    auto counted = [&](ShowGetType type, uint32_t id) {
        const Text name = RewardName(type, id);
        const uint32_t leastShown = type == ShowGetType::Item ? 1 : 2;
        if (name.IsEmpty() || prize.RewardAmount < leastShown) return name;
        return FormatString(TextId("Popups.Amount"), name, prize.RewardAmount);
    };
    switch (prize.RewardType) {
        case ActivityRewardType::Item: return counted(ShowGetType::Item, prize.RewardId);
        case ActivityRewardType::Equip: return counted(ShowGetType::Equip, prize.RewardId);
        case ActivityRewardType::Hero: return counted(ShowGetType::Hero, prize.RewardId);
        case ActivityRewardType::Money: return counted(ShowGetType::Item, MoneyItemId());
        case ActivityRewardType::FreePoint: return counted(ShowGetType::Item, FreePointItemId());
        default: return "";
    }
}

}  // namespace

void FlopCardAwardCardObj::InitObj(int32_t pos, Action<FlopCardAwardCardObj&> callBack, const Asset<Sprite>& back) {
    Pos = pos;
    _cardBack->sprite = back;
    _btn->Click.Add({this, [this, callBack] {
        if (!_cardAniPlaying) callBack(*this);
    }});
    SetData(/*open=*/false);
}

void FlopCardAwardCardObj::SetIcon(const Asset<Sprite>& face) {
    _cardIcon->sprite = face;
}

void FlopCardAwardCardObj::SetData(bool open) {
    _isOpen = open;
    _cardIcon->Show(open);
    _cardBack->Show(!open);
}

void FlopCardAwardCardObj::PlayFlopCardAni(bool open, Action<> otherToClose) {
    if (std::exchange(_cardAniPlaying, true)) return;
    Start(Flip(open, std::move(otherToClose)));
}

void FlopCardAwardCardObj::PlayFlopCardAniClose() {
    if (std::exchange(_cardAniPlaying, true)) return;
    Start(TurnDown());
}

Routine FlopCardAwardCardObj::CardAniDo(bool open) {
    _cardTR->Restart();
    co_await Until {[this] { return !_cardTR->IsRunning(); }};
    SetData(open);
    _cardTR->Restart(/*forward=*/false);
    co_await Until {[this] { return !_cardTR->IsRunning(); }};
}

Routine FlopCardAwardCardObj::Flip(bool staysOpen, Action<> otherToClose) {
    co_await CardAniDo(/*open=*/true);
    co_await Seconds {_cardTRToNextWait};
    if (!staysOpen) {
        otherToClose();
        co_await CardAniDo(/*open=*/false);
    }
    _cardAniPlaying = false;
}

Routine FlopCardAwardCardObj::TurnDown() {
    co_await CardAniDo(/*open=*/false);
    _cardAniPlaying = false;
}

void FlopCardAwardWnd::Create(uint32_t activityRewardId, Ref<CallBackWnd> backWndObj) {
    OpenEvent<FlopCardAwardWnd>(activityRewardId, std::move(backWndObj));
}

void FlopCardAwardWnd::SetUp() {
    _tipText->text = FormatString(kCost, _rewardGroupXml->CostItemAmount, CostItemName());
    _detailedBtn->Click.Add({this, [this] { FlopCardAwardInfoWnd::Create(_rewardGroupXml); }});
    _startBtn->Click.Add({this, &FlopCardAwardWnd::StartBtnClick});
    _exchangeBtn->Click.Add({this, &FlopCardAwardWnd::ExchangeBtnClick});
    _aniWnd->Hide();
    const auto places = std::views::iota(0, int32_t {ActivityRewardProcess::FlopCardMaxIndex});
    _showFlopCardAwardCardObjs.Fill(places, _cardTemplate, _boxArea, [this](int32_t pos, FlopCardAwardCardObj& card) {
        card.InitObj(pos, {this, &FlopCardAwardWnd::FlopCardAwardCardObjCallBack}, ThemeSprite("CardBack"));
    });
    ShowBoardWithPlainFace();
}

void FlopCardAwardWnd::ShowHelp(WndGroupValueType help) {
    ShowHelpOnFirstVisit(help, _rewardGroupXml->Id, {this, &FlopCardAwardWnd::CheckEmptyDataToSend});
}

void FlopCardAwardWnd::UpdateData() {
    _showFlopCardData = FlopCardData::Of(*_rewardGroupXml, Record());
}

void FlopCardAwardWnd::ShowBoardWithPlainFace() {
    ShowBoard();
    _heroPicObj->SetFacePic(FlopCardData::kPlainFace);
}

void FlopCardAwardWnd::ShowBoard() {
    UpdateData();
    for (const Handle<FlopCardAwardCardObj>& card : _showFlopCardAwardCardObjs.Cells()) {
        const int32_t face = EntryAt(_showFlopCardData.FlopCardPoses, card->Pos);
        card->SetIcon(face == 0 ? nullptr : ThemeSprite(Format("{0}", face)));
    }
    _boxArea->Show(!_showFlopCardData.IsEmptyData());
    SetShowData();
}

void FlopCardAwardWnd::SetShowData() {
    const FlopCardData& board = _showFlopCardData;
    const bool isDealt = !board.IsEmptyData(), isInPlay = isDealt && !board.IsPlayEnd();
    _boxAniMask->Hide();
    _exchangeBtnMask->Show(HeldCostItems() < board.ExchangeCost);
    _startBtnMask->Show(isInPlay);
    _boxTipMask->Show(!isInPlay);
    const Text whyOver = GetString(board.IsAllCollected() ? kAllCollected : kNoFlipsLeft);
    _boxTipMaskText->text = isDealt ? whyOver : FormatString(kNotDealt, CostItemName());
    _startBtnText->text = GetString(isDealt ? kDealAgain : kDeal);
    _remainNumText->text = FormatString(kFlipsLeft, board.FlopsLeft(), board.FlopLimit);
    for (const Handle<FlopCardAwardCardObj>& card : _showFlopCardAwardCardObjs.Cells()) card->SetData(board.IsFaceUp(card->Pos));
}

void FlopCardAwardWnd::CheckEmptyDataToSend() {
    if (_showFlopCardData.IsEmptyData() && HeldCostItems() >= _rewardGroupXml->CostItemAmount) StartBtnClick();
}

void FlopCardAwardWnd::StartBtnClick() {
    if (!_showFlopCardData.IsEmptyData() && !_showFlopCardData.IsPlayEnd()) return;
    _requests.Send(this, New<C2M_ActivityRewardFlopCardStart>({.ActivityId = _rewardGroupXml->Id}), kStart,
                   &FlopCardAwardWnd::ActivityRewardFlopCardStartRecv);
}

void FlopCardAwardWnd::ActivityRewardFlopCardStartRecv(Ref<M2C_ActivityRewardFlopCardStart>) {
    ShowBoardWithPlainFace();
    _ani->Enable(true);
    _ani->Play("FlopCardAwardWnd");
}

void FlopCardAwardWnd::FlopCardAwardCardObjCallBack(FlopCardAwardCardObj& card) {
    if (_requests.IsBusy() || _showFlopCardData.IsEmptyData() || _showFlopCardData.IsFaceUp(card.Pos)) return;
    if (_showFlopCardData.FlopsLeft() == 0) return kFlip.Show(FlipResult::OverAmount);
    _boxAniMask->Show();
    _aniObj = &card;
    _requests.Send(this, New<C2M_ActivityRewardFlopCardGet>({.ActivityId = _rewardGroupXml->Id, .Pos = card.Pos}), kFlip,
                   &FlopCardAwardWnd::ActivityRewardFlopCardGetRecv, {this, [this] { _boxAniMask->Hide(); }});
}

void FlopCardAwardWnd::ActivityRewardFlopCardGetRecv(Ref<M2C_ActivityRewardFlopCardGet> reply) {
    UpdateData();
    _aniObj->PlayFlopCardAni(_showFlopCardData.IsFaceUp(_aniObj->Pos), {this, &FlopCardAwardWnd::UpdateOtherCards});
    const Winnings won = _requests.WinningsOf(reply);
    const bool hasPaid = !won.Granted.Rewards.IsEmpty();
    const Action<> showFlipped {this, [this, hasPaid] { ShowFlipped(hasPaid); }};
    const Func<bool()> isTurning {this, [this] { return _aniObj->CardAniPlaying(); }};
    _requests.ActOut(won, isTurning, {this, [won, showFlipped] { won.ShowAfterStory(showFlipped); }});
}

void FlopCardAwardWnd::UpdateOtherCards() {
    for (const Handle<FlopCardAwardCardObj>& card : _showFlopCardAwardCardObjs.Cells()) {
        const bool isFaceUp = _showFlopCardData.IsFaceUp(card->Pos);
        if (card == _aniObj || card->IsOpen() == isFaceUp) continue;
        if (isFaceUp) {
            card->SetData(/*open=*/true);
        } else {
            card->PlayFlopCardAniClose();
            _heroPicObj->SetFacePic(_showFlopCardData.GetShowFace(/*hasPaid=*/false));
        }
    }
}

void FlopCardAwardWnd::ShowFlipped(bool hasPaid) {
    _aniObj = nullptr;
    SetShowData();
    if (hasPaid) _heroPicObj->SetFacePic(_showFlopCardData.GetShowFace(/*hasPaid=*/true));
}

void FlopCardAwardWnd::ExchangeBtnClick() {
    const int32_t cost = _showFlopCardData.ExchangeCost;
    if (HeldCostItems() < cost) return;
    FlopCardAwardExchangeWnd::Create(_rewardGroupXml->CostItemId, cost, /*useMax=*/false, {this, &FlopCardAwardWnd::Exchange});
}

void FlopCardAwardWnd::Exchange(int32_t amount) {
    _requests.Send(this, New<C2M_ActivityRewardFlopCardExchange>({.ActivityId = _rewardGroupXml->Id, .Amount = amount}), kExchange,
                   &FlopCardAwardWnd::ExchangeRecv);
}

void FlopCardAwardWnd::ExchangeRecv(Ref<M2C_ActivityRewardFlopCardExchange> reply) {
    ShowRresultToShow::ShowWndWithCheckOne(reply->ShowResult);
    SetShowData();
}

void FlopCardAwardInfoObj::SetData(Row<ActivityRewardListSetting> prize) {
    _superIcon->SetData(prize);
    _name->text = PrizeName(*prize);
}

void FlopCardAwardInfoWnd::Create(Row<ActivityRewardGroupSetting> xml) {
    Open<FlopCardAwardInfoWnd>(xml);
}

void FlopCardAwardInfoWnd::SetData(Row<ActivityRewardGroupSetting> xml) {
    Array<Row<ActivityRewardListSetting>> prizes = PrizesOf(Tables(), *xml);
    std::ranges::stable_sort(prizes, {}, [](Row<ActivityRewardListSetting> prize) { return prize->RewardParameter; });
    std::optional<int32_t> group;
    for (Row<ActivityRewardListSetting> prize : prizes) {
        if (group != prize->RewardParameter) {
            group = prize->RewardParameter;
            const Handle<Label> title = Duplicate(_awardTitleObj, _content);
            title->text = FormatString(kPrizesFor, prize->RewardParameter);
            title->Show();
        }
        const Handle<FlopCardAwardInfoObj> entry = Duplicate(_entryTemplate, _content);
        entry->Show();
        entry->SetData(prize);
    }
}

void FlopCardAwardExchangeWnd::Create(uint32_t costItemId, int32_t exchangeCostAmount, bool useMax, Action<int32_t> callBack) {
    Open<FlopCardAwardExchangeWnd>(std::move(callBack), costItemId, exchangeCostAmount, useMax);
}

void FlopCardAwardExchangeWnd::SetData(uint32_t costItemId, int32_t exchangeCostAmount, bool useMax) {
    _content->text = FormatString(kTradeTerms, exchangeCostAmount, ItemName(costItemId));
    Terms terms {.ItemId = costItemId, .Each = static_cast<uint32_t>(exchangeCostAmount), .StartAtMax = useMax};
    if (exchangeCostAmount <= 0) terms.Most = 0;
    AmountQuestion::SetData(terms);
}

}  // namespace game
