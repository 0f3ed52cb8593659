#include "ui/stages/StageChallengeWnd.h"

#include "core/Ask.h"
#include "core/EnvironmentValue.h"
#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "core/alerts/ResultTexts.h"
#include "core/extensions/WordSprites.h"
#include "protocol/Battles.h"
#include "protocol/Shops.h"
#include "rules/items/ItemRows.h"
#include "rules/purchases/VIPRows.h"
#include "rules/shops/ShopRows.h"
#include "rules/stages/StageRows.h"
#include "settings/ParameterSetting.h"
#include "settings/RowSearch.h"
#include "state/WndGroupValueType.h"
#include "state/extensions/BattleExtensions.h"
#include "state/managers/ActivityAddManager.h"
#include "state/managers/ShopManager.h"
#include "state/managers/StageManager.h"
#include "state/managers/VIPManager.h"
#include "ui/shared/shop/AskForOffer.h"
#include "ui/shared/stages/StagePlay.h"
#include "ui/shop/ShopWnd.h"
#include "ui/widgets/rewards/RewardName.h"
#include "ui/widgets/rewards/ShowRresultToShow.h"
#include "ui/widgets/rewards/ShowTipInfo.h"
#include "ui/widgets/time/Countdown.h"

namespace game {

COMPONENT_FIELDS(StageChallengeTimesWnd, _itemSmallAtlas, _sureBtn, _iconBtn, _itemIcon, _itemName, _itemAmount, _timesText, _noteText)
COMPONENT_FIELDS(StageChallengeWnd, _bg, _timesText, _addTimesBtn, _skipBtn, _skipBtnMask)
const WindowSetup StageChallengeTimesWnd::Setup {.Template = "Assets/Bundles/GUI/StageChallengeWnd/StageChallengeTimesWnd"};
const WindowSetup StageChallengeWnd::Setup {.Template = "Assets/Bundles/GUI/StageChallengeWnd/StageChallengeWnd", .On = Layer::Main};

namespace {

using Area = Row<StageAreaSetting>;

constexpr uint32_t kBuyTitle = 7406, kBuyQuestion = 7407, kBought = 7408, kPassLine = 7409, kPlays = 7416, kPlaysWithPass = 7417;
constexpr uint32_t kResetNote = 7435, kNothingToSkip = 7438, kNotForSale = 8128, kAllBought = 8133;

const ResultTexts<M2C_WeekAreaSkip> kWeekAreaSkip {Others::Nothing,
                                                   {{M2C_WeekAreaSkip::ResultType::Stage_Not_Full_Clear, 7331, As::Toast},
                                                    {M2C_WeekAreaSkip::ResultType::Item_Not_Enough, 7332, As::Toast}}};

Text PlaysText(Area area, uint32_t left, uint32_t words, uint32_t wordsWithPass) {
    const uint32_t ofPasses = StagePlay::PlaysOfPasses();
    return FormatString(ofPasses > 0 ? wordsWithPass : words, left, area->DailyTimes + ofPasses);
}

Array<Text> PassLines() {
    Array<Text> lines = Empty;
    for (const auto& [benefit, end] : Service<VIPManager>().GetVIPPeriodAllAdd()) {
        if (benefit->ArticleType != VIPArticleType::每日關卡次數增加) continue;
        lines.Add(FormatString(kPassLine, benefit->Article_每日關卡次數增加(), TimeLeftText(end - GData::ServerTime())));
    }
    return lines;
}

bool CanSkip(Area area) {
    const Array<Row<StageSetting>> stages = StagePlay::StagesOf(area->Id);
    return !stages.IsEmpty() && stages.Last()->CanFastPass() && StagePlay::HasAllStars(stages.Last());
}

/// The request names closed areas too, and counts the tickets for each. The server passes over the closed ones, and spends all tickets in
/// the first of the others.
Text SkipQuestion(const C2M_WeekAreaSkip& request, uint32_t tickets) {
    const ActivityAddStageAdd stageAdd = Service<ActivityAddManager>().GetActivityAddStageAdd();
    uint32_t battles = 0, spentTickets = 0;
    int64_t stamina = 0;
    for (const Ref<WeekAreaSkip>& skip : request.skips) {
        const Area area = Tables().StageArea.Find(skip->StageArea);
        if (!area->IsOpen(GData::ServerTime(), ResetTime())) continue;
        const uint32_t times = skip->Times - std::min(skip->Times, spentTickets);
        spentTickets = tickets;
        battles += times;
        stamina += int64_t {times} * StagePlay::CostAp(StagePlay::StagesOf(area->Id).Last(), stageAdd);
    }
    return FormatString(TextId("Stages.SkipAllQuestion"), battles, stamina, tickets, ItemName(StagePlay::TicketId()),
                        ItemName(GetParameter<uint32_t>(ParameterDefine::Item_BattleSkipItemId)));
}

Row<ShopSetting> NextOffer(Area area) {
    const Ref<StageAreaData> data = Service<StageManager>().GetAreaData(area->Id);
    return StageManager::GetDailyBuyUseShopXml(area, GData::ServerTime(), ResetTime(), data ? data->DailyBuyTimes : 0,
                                               data ? data->DailyBuyUpdateTime : DateTime());
}

Array<Row<ShopSetting>> AllOffers() {
    return RowsWhere(Tables().Shop, [](Row<ShopSetting> offer) { return offer->Effect == ShopEffect::StageWeekTimes; });
}

}  // namespace

void StageChallengeWnd::Create(const std::optional<OpenStageMapInfo>& info) {
    Open<StageChallengeWnd>(info);
}

Array<Text> StageChallengeWnd::Assets(const std::optional<OpenStageMapInfo>&) {
    return {MainBaseBgPath()};
}

void StageChallengeWnd::OnCreated() {
    _skipBtn->Click.Add({this, &StageChallengeWnd::SkipBtnClick});
    _addTimesBtn->Click.Add({this, &StageChallengeWnd::AddTimesBtnClick});
}

void StageChallengeWnd::SetData(const std::optional<OpenStageMapInfo>& info) {
    _bg->sprite = Loaded<Sprite>(MainBaseBgPath());
    Fill(info, ReturnTo(&OpenAfterBattle), PassLines());
    ShowHelpOnFirstVisit(WndGroupValueType::StageChallengeWnd);
}

void StageChallengeWnd::SetAreaInfo() {
    ChallengeAreasWnd::SetAreaInfo();
    const Area area = nowSelectStageAreaXml;
    _timesText->text = area ? PlaysText(area, StagePlay::PlaysLeft(area), kPlays, kPlaysWithPass) : "";
    const Array<Area> areas = SkipAreas();
    _skipBtn->Show(!areas.IsEmpty() && std::ranges::all_of(areas, CanSkip));
    _skipBtnMask->Show(std::ranges::none_of(areas, StagePlay::PlaysLeft));
}

Array<Area> StageChallengeWnd::SkipAreas() const {
    Array<Area> areas = Empty;
    for (const Handle<ChallengeAreaTab>& tab : _areaTabs) {
        if (!tab->IsHide()) areas.Add(tab->StageAreaXml);
    }
    return areas;
}

void StageChallengeWnd::SkipBtnClick() {
    auto request = New<C2M_WeekAreaSkip>();
    for (Area area : SkipAreas()) {
        if (const uint32_t left = StagePlay::PlaysLeft(area)) request->skips.Add(New<WeekAreaSkip>({.StageArea = area->Id, .Times = left}));
    }
    if (request->skips.IsEmpty()) return AlertMessage::Create(GetString(kNothingToSkip));
    const Action<> skip {this, [this, request] { Ask(this, request, &StageChallengeWnd::RecvWeekAreaSkip, _busy); }};
    const uint32_t tickets = StagePlay::TicketsHeld();  // they count as plays, so the skip spends them all
    if (tickets == 0) return skip();
    AlertYesNoWnd::Create(SkipQuestion(*request, tickets), skip);
}

void StageChallengeWnd::RecvWeekAreaSkip(Ref<M2C_WeekAreaSkip> reply) {
    if (reply->CreateResult != CreateBattleResultType::Success)
        return AlertMessage::Create(BattleExtensions::ToMessage(reply->CreateResult));
    if (kWeekAreaSkip.ShowError(reply)) return;
    if (!reply->ShowResult.IsEmpty()) ShowRresultToShow::ShowWndWithCheckOne(reply->ShowResult);
    SetAreaInfo();
    CreateStage();
}

void StageChallengeWnd::AddTimesBtnClick() {
    if (nowSelectStageAreaXml) StageChallengeTimesWnd::Create(nowSelectStageAreaXml, {this, &StageChallengeWnd::OpenBuyAreaCount});
}

void StageChallengeWnd::OpenBuyAreaCount(Handle<StageChallengeTimesWnd> timesWnd) {
    _timesWnd = timesWnd;
    const Area area = nowSelectStageAreaXml;
    const Row<ShopSetting> offer = area->DailyTimes != 0 ? NextOffer(area) : nullptr;
    if (!offer) {
        AlertWnd::Create(area->DailyTimes == 0 ? kNotForSale : kAllBought);
        return;
    }
    const Action<> buy {this, [this, offer, area] {
        Ask(this, New<C2M_BuyShopProduct>({.ShopId = offer->Id, .BuyAmount = 1, .Parameter = area->Id}),
            &StageChallengeWnd::RecvBuyShopProduct, _busy);
    }};
    AskForOffer({.ShopXml = offer,
                 .Title = GetString(kBuyTitle),
                 .BuyTmes = Service<StageManager>().GetStageAreaBuyTimes(area, ResetTime()),
                 .EffectShops = AllOffers(),
                 .CallBack = buy},
                kBuyQuestion, {this, [this](uint32_t) { GoToShop(); }}, offer->Parameter1);
}

void StageChallengeWnd::GoToShop() {
    if (_timesWnd) _timesWnd->CloseWnd();  // it would cover the shop
    ShopWnd::Create(GetParameter<uint32_t>(ParameterDefine::ShopWnd_BuyMoney_ShopTabId));
}

void StageChallengeWnd::RecvBuyShopProduct(Ref<M2C_BuyShopProduct> reply) {
    if (ShopManager::CheckShowError(reply)) return;
    if (_timesWnd) _timesWnd->SetValue();
    AlertWnd::Create(kBought);
    SetAreaInfo();
}

void StageChallengeTimesWnd::Create(Area area, GoShop goShop) {
    Open<StageChallengeTimesWnd>(area, goShop);
}

void StageChallengeTimesWnd::SetData(Area area, GoShop goShop) {
    _stageAreaXml = area;
    const Row<ItemSetting> ticket = Tables().Item.Find(StagePlay::TicketId());
    SetSprite(_itemIcon, _itemSmallAtlas, ticket ? ticket->Icon : "");
    _itemName->text = ticket ? ticket->Name : "";
    _noteText->text = FormatString(kResetNote, ResetTimeText());
    SetValue();
    _iconBtn->Click.Add({this, [ticket] { ShowTipInfo::ShowWnd(ticket); }});
    _sureBtn->Click.Add({this, [this, goShop] { goShop(this); }});
}

void StageChallengeTimesWnd::SetValue() {
    _itemAmount->text = Format("{0}", StagePlay::TicketsHeld());
    const uint32_t left = StagePlay::PlaysLeft(_stageAreaXml);
    _timesText->text = PlaysText(_stageAreaXml, left - std::min(left, StagePlay::TicketsHeld()), TextId("Stages.WithoutTickets"),
                                 TextId("Stages.WithoutTicketsOfPass"));
}

}  // namespace game
