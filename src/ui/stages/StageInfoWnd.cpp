#include "ui/stages/StageInfoWnd.h"

#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "core/alerts/AlertWnd.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "protocol/Battles.h"
#include "rules/battle/BattleUnit.h"
#include "rules/purchases/VIPProcess.h"
#include "rules/stages/StageRows.h"
#include "settings/ParameterSetting.h"
#include "state/WndGroupValueType.h"
#include "state/extensions/BattleExtensions.h"
#include "state/managers/ActivityAddManager.h"
#include "state/managers/AutoNextBattleManager.h"
#include "state/managers/Character.h"
#include "state/managers/FatigueManager.h"
#include "state/managers/HeroManager.h"
#include "state/managers/LoopBattleManager.h"
#include "state/managers/StageManager.h"
#include "state/managers/TeamManager.h"
#include "ui/guild/GuildWarPoints.h"
#include "ui/items/stamina/AddAPWnd.h"
#include "ui/shared/Guide.h"
#include "ui/shared/help/HelpWnd.h"
#include "ui/shared/stages/StageInfoParts.h"
#include "ui/shared/stages/StagePlay.h"
#include "ui/shared/team/Lineup.h"
#include "ui/shared/ways/BannerRouter.h"
#include "ui/shop/ShopWnd.h"
#include "ui/shop/offers/IAPBuyConfirmWnd.h"
#include "ui/stages/FastPass.h"
#include "ui/stages/LoopBattleWnd.h"
#include "ui/team/TeamWnd.h"
#include "ui/team/copies/PassClearTeamWnd.h"
#include "ui/widgets/counters/StaminaObj.h"
#include "ui/widgets/loading/PicturePath.h"
#include "ui/widgets/tabs/PageGrid.h"
#include "ui/widgets/teams/TeamStrip.h"
#include "ui/widgets/time/RunningLine.h"

namespace game {

COMPONENT_FIELDS(StageInfoWnd, _title, _dailyTimes, _teamName, _teamBattlePower, _stageBg, _stars, _showApObj, _periodActivityShow, _apCost,
                 _facts, _monsters, _dropItems, _dropItemsForFirstPass, _team, _pageGrid, _teamLeftBtn, _teamRightBtn, _getClearTeamBtn,
                 _editTeamBtn, _goBattleBtn, _skipBattleBtn, _loopBattleBtn, _autoNextBattleBtn, _skipBattleBtnMask, _loopBattleBtnMask,
                 _autoNextBattleCheckObj)
const WindowSetup StageInfoWnd::Setup {.Template = "Assets/Bundles/GUI/StageInfoWnd/StageInfoWnd", .On = Layer::Front};

namespace {

constexpr uint32_t kNoDailyLimit = 7211, kTitle = 7212;

Row<StageAreaSetting> AreaOf(Row<StageSetting> stage) {
    return Tables().StageArea.Find(stage->AreaStage);
}

Text DailyTimesOf(Row<StageSetting> stage) {
    if (stage->DailyTimes != 0) {
        const Ref<StageData> data = Service<StageManager>().GetData(stage->Id);
        return FormatString(TextId("Stages.TriesOf"), StageManager::GetStageRemainsTimes(stage, data, ResetTime()), stage->DailyTimes);
    }
    const Row<StageAreaSetting> area = AreaOf(stage);
    if (!area || area->DailyTimes == 0) return GetString(kNoDailyLimit);
    const uint32_t words = area->AreaType == StageAreaType::Week ? TextId("Stages.TriesAndTickets") : TextId("Stages.TriesOf");
    return FormatString(words, StagePlay::PlaysLeft(area), StagePlay::PlaysADay(area));
}

CreateBattleResultType CheckHeroes(Row<StageSetting> stage, const TeamData& team) {
    using enum CreateBattleResultType;
    Array<uint32_t> heroIds = Empty;
    for (const Ref<TeamMemberData>& member : team.Members) {
        const Ref<HeroData> hero = Service<HeroManager>().GetHero(member->HeroId);
        if (!hero) continue;
        if (!StageManager::HeroCanInStage(stage, hero->HeroId)) return HeroCanNotIn;
        heroIds.Add(hero->HeroId);
    }
    return StageManager::CheckNeedHerosHave(stage, heroIds) ? Success : HeroNeedNotIn;
}

}  // namespace

void StageInfoWnd::Create(Row<StageSetting> stageXml, GoBattle goBattleBack, Action<uint32_t> skipUpdate) {
    Create(stageXml, Empty, std::move(goBattleBack), std::move(skipUpdate));
}

void StageInfoWnd::Create(Row<StageSetting> stageXml, Array<uint32_t> eventBuffUpItems, GoBattle goBattleBack,
                          Action<uint32_t> skipUpdate) {
    if (!stageXml) return Log::Warning("StageSetting is null.");
    Open<StageInfoWnd>(Call {stageXml, std::move(eventBuffUpItems), std::move(goBattleBack), std::move(skipUpdate)});
}

Text StageInfoWnd::InfoBgPath(const Text& infoBg) {
    return PicturePath(infoBg);
}

Array<Text> StageInfoWnd::Assets(const Call& call) {
    return call.Stage->InfoBg.IsEmpty() ? Array<Text>() : Array {InfoBgPath(call.Stage->InfoBg)};
}

void StageInfoWnd::OnCreated() {
    FatigueManager::UpdateAction.Add({this, &StageInfoWnd::UpdateCostAp});
    _showApObj->OwnerWndHaveCloseToGoOtherWnd = {this, &StageInfoWnd::CloseWnd};
    _goBattleBtn->Click.Add({this, &StageInfoWnd::GoBattleBtnClick});
    _skipBattleBtn->Click.Add({this, &StageInfoWnd::SkipBattleBtnClick});
    _loopBattleBtn->Click.Add({this, &StageInfoWnd::LoopBattleClick});
    _autoNextBattleBtn->Click.Add({this, &StageInfoWnd::ClickAutoNextBattleBtn});
    _editTeamBtn->Click.Add({this, &StageInfoWnd::EditTeam});
    _getClearTeamBtn->Click.Add({this, &StageInfoWnd::GetClearTeamBtnClick});
    _teamLeftBtn->Click.Add({this, [this] {
        if (_pageGrid->SetLast()) SetTeamInfo();
    }});
    _teamRightBtn->Click.Add({this, [this] {
        if (_pageGrid->SetNext()) SetTeamInfo();
    }});
}

void StageInfoWnd::SetData(const Call& call) {
    _stageXml = call.Stage;
    _goBattleBack = call.GoBattleBack;
    _skipUpdate = call.SkipUpdate;
    SetStage(call.EventBuffUpItems);
    SetButtons();

    _team->OnClick = {this, [this](int32_t) { EditTeam(); }};
    auto turnTo = [this](int32_t page) {
        _pageGrid->SetIndex(page);
        SetTeamInfo();
        return true;
    };
    _pageGrid->SetData(GetParameter(ParameterDefine::Team_Amount), {this, turnTo});
    _pageGrid->SetIndex(PlayerPrefsManager::SelectTeam.Get() - 1);
    SetTeamInfo();

    Guide::Ready(this);
    HelpWnd::CreateWithDispersionGuideCheck(WndGroupValueType::StageInfoWnd, false);
}

void StageInfoWnd::SetStage(const Array<uint32_t>& eventBuffUpItems) {
    _stageBg->sprite = Loaded<Sprite>(InfoBgPath(_stageXml->InfoBg));
    _stageBg->Show(bool(_stageBg->sprite));
    if (_stageBg->sprite) _stageBg->UseNativeSize();
    _title->text = FormatString(kTitle, _stageXml->Chapter, _stageXml->Name);
    _facts->SetData(_stageXml);
    SetToday();

    const StageManager& stages = Service<StageManager>();
    const Ref<StageData> data = stages.GetData(_stageXml->Id);
    for (uint32_t i = 0; i < _stars.Count(); ++i) _stars[i]->Show(data && i < data->Star);
    _monsters->SetData(_stageXml->MonsterGroup);
    _dropItems->SetData(StageManager::GetStageDrops(_stageXml), /*showClearTag=*/false, eventBuffUpItems);
    _dropItemsForFirstPass->SetData(_stageXml->FirstPassItems, stages.StageIsPass(_stageXml->Id));
}

void StageInfoWnd::SetToday() {
    _stageAdd = Service<ActivityAddManager>().GetActivityAddStageAdd();
    _dailyTimes->text = DailyTimesOf(_stageXml);
    _periodActivityShow->SetData(StagePlay::BonusLines(_stageAdd, AreaOf(_stageXml)));
    UpdateCostAp();
}

void StageInfoWnd::SetButtons() {
    const bool hasAllStars = StagePlay::HasAllStars(_stageXml);
    _skipBattleBtn->Show(_stageXml->CanFastPass());
    _skipBattleBtnMask->Show(_stageXml->CanFastPass() && !hasAllStars);
    _loopBattleBtnMask->Show(!hasAllStars);

    const Row<StageAreaSetting> area = AreaOf(_stageXml);
    _autoNextBattleBtn->Show(area && (area->AreaType == StageAreaType::Main || area->AreaType == StageAreaType::Arrive));
    _autoNextBattleCheckObj->Show(_isAutoNextBattle);
}

void StageInfoWnd::OnOutdated() {
    SetToday();
    SetButtons();
    SetTeamInfo();
}

void StageInfoWnd::UpdateCostAp() {
    _apCost->SetData(_stageXml, _stageAdd);
}

int32_t StageInfoWnd::CostAp() const {
    return StagePlay::CostAp(_stageXml, _stageAdd);
}

uint32_t StageInfoWnd::SelectTeam() const {
    return static_cast<uint32_t>(_pageGrid->SelectIndex() + 1);
}

void StageInfoWnd::SetTeamInfo() {
    ShowTeam(Service<TeamManager>().GetTeam(SelectTeam()), SelectTeam());
}

void StageInfoWnd::ShowTeam(const Ref<TeamData>& team, uint32_t number) {
    Array<TeamPlace> places = team ? _team->OwnPlaces(team->Members) : Empty;
    for (TeamPlace& place : places) {
        if (!place.Unit) continue;
        place.IsBanned = !StageManager::HeroCanInStage(_stageXml, place.Unit->Id);
        place.ExpRatio = _stageAdd.Hero_Stage_SkillExp_Ratio(place.Unit->Id);
    }
    _team->SetData(places);
    _teamName->text = StageTeamName(number);
    _teamBattlePower->text = Format("{0}", _team->BattlePower());
}

void StageInfoWnd::EditTeam() {
    TeamWnd::Create(SelectTeam(), _stageXml->Id, {this, &StageInfoWnd::SetTeamInfo});
}

void StageInfoWnd::GetClearTeamBtnClick() {
    const Action<> refresh {this, &StageInfoWnd::SetTeamInfo};
    auto use = [this, refresh](int32_t, TeamClearShowData team) { TeamWnd::Create(SelectTeam(), _stageXml->Id, refresh, team); };
    PassClearTeamWnd::Create(PassClearTeamProcessType::Normal, 0, SelectTeam(), _stageXml->Id, refresh, {this, use});
}

bool StageInfoWnd::BattleCheck() {
    using enum CreateBattleResultType;
    const TeamManager& teams = Service<TeamManager>();
    const int32_t level = Service<Character>().Level();
    auto refuse = [](CreateBattleResultType reason) {
        StagePlay::ShowRefusal(reason);
        return false;
    };
    if (!teams.CheckTeamHasMember(SelectTeam())) return refuse(Team_Has_No_Hero);
    if (!Service<FatigueManager>().APIsEnough(CostAp(), level)) {
        OpenAddAp();
        return false;
    }
    if (std::cmp_less(level, _stageXml->BeforePlayerLv)) {
        StagePlay::ShowLevelTooLow(_stageXml);
        return false;
    }
    if (auto result = StagePlay::CheckOneMorePlay(_stageXml); result != Success) return refuse(result);
    if (auto result = CheckHeroes(_stageXml, *teams.GetTeam(SelectTeam())); result != Success) return refuse(result);
    return true;
}

bool StageInfoWnd::CheckRuns(const StageRuns& runs) {
    using enum StageRuns::Bar;
    switch (runs.BarredBy) {
        case None: return true;
        case Stars: AlertMessage::Create(BattleExtensions::ToMessage(M2C_FastPass::ResultType::Stage_Not_Full_Clear)); break;
        case Stamina: OpenAddAp(); break;
        case Items: AlertWnd::Create({}, BattleExtensions::ToMessage(M2C_FastPass::ResultType::Item_Not_Enough)); break;
        case StageLimit: StagePlay::ShowRefusal(CreateBattleResultType::Over_Stage_Times); break;
        case AreaLimit: StagePlay::ShowRefusal(CreateBattleResultType::Over_StageArea_Times); break;
    }
    return false;
}

void StageInfoWnd::OpenAddAp() {
    auto goToShop = [this](uint32_t tab) {
        Close();  // it would cover the shop
        ShopWnd::Create(tab);
    };
    AddAPWnd::Create({}, {this, goToShop});
}

void StageInfoWnd::ClickAutoNextBattleBtn() {
    _isAutoNextBattle = !_isAutoNextBattle;
    _autoNextBattleCheckObj->Show(_isAutoNextBattle);
}

void StageInfoWnd::GoBattleBtnClick() {
    if (!_goBattleBack) return Close();
    if (!BattleCheck()) return;
    if (_isAutoNextBattle) Service<AutoNextBattleManager>().Start();
    LeaveForBattle();
}

void StageInfoWnd::LoopBattleClick() {
    const StageRuns runs = StageRuns::ForRepeat(_stageXml, CostAp());
    if (!CheckRuns(runs)) return;
    LoopBattleWnd::Create(LoopBattleWnd::CostType::AP, 0, StagePlay::PlaceOf(_stageXml), CostAp(), runs.Most, runs.UseMax,
                          {this, &StageInfoWnd::GoLoopBattle});
}

void StageInfoWnd::GoLoopBattle(int32_t times) {
    if (!_goBattleBack) return Close();
    if (!BattleCheck()) return;
    Service<LoopBattleManager>().Start(times);
    LeaveForBattle();
}

void StageInfoWnd::LeaveForBattle() {
    const uint32_t team = SelectTeam();
    PlayerPrefsManager::SelectTeam.Set(static_cast<int32_t>(team));
    Close();
    _goBattleBack(_stageXml, team);
}

void StageInfoWnd::SkipBattleBtnClick() {
    const StageRuns runs = StageRuns::ForFastPass(_stageXml, CostAp());
    if (CheckRuns(runs)) StageSkipWnd::Create(_stageXml, CostAp(), runs.Most, runs.UseMax, {this, &StageInfoWnd::FastPassRecv});
}

void StageInfoWnd::FastPassRecv(Ref<M2C_FastPass> reply, int32_t times) {
    _skipUpdate(_stageXml->Id);
    _dailyTimes->text = DailyTimesOf(_stageXml);
    StageSkipShow::CreateToPlay(_stageXml, SelectTeam(), times, {this, [this, reply] { ShowFastPassResult(reply); }});
}

void StageInfoWnd::ShowFastPassResult(const Ref<M2C_FastPass>& reply) {
    auto onClose = [this, reply] {
        if (reply->IsAlertGuildWarPt) ShowAlertGuildWarPt();
        const Ref<CreateItemUpdateData>& update = reply->CreateItemUpdateData;
        if (update && update->HasIAPOpenTimes()) IAPBuyConfirmWnd::Create({}, update->UpdateIAPOpenTimes);
    };
    StageSkipResultWnd::Create(StageSkipResultWnd::CreateData::Of(*reply), {this, onClose});
}

void StageInfoWnd::ShowAlertGuildWarPt() {
    auto go = [this] {
        Close();
        BannerRouter::GoToGuildWar();
    };
    AskToVisitGuildWar({this, go});
}

}  // namespace game
