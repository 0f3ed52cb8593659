#include "ui/stages/FastPass.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "engine/animation/StatePlayer.h"
#include "libs/utilities/RandomOne.h"
#include "protocol/Battles.h"
#include "rules/stages/StageRows.h"
#include "settings/ParameterSetting.h"
#include "state/extensions/BattleExtensions.h"
#include "state/managers/Character.h"
#include "state/managers/FatigueManager.h"
#include "state/managers/GuildManager.h"
#include "state/managers/HeroManager.h"
#include "state/managers/TeamManager.h"
#include "ui/guild/GuildWarPoints.h"
#include "ui/shared/stages/StagePlay.h"
#include "ui/stages/StageInfoWnd.h"
#include "ui/widgets/figures/HeroSDObj.h"
#include "ui/widgets/figures/SkeletonAnimationControl.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/progress/PlayerLevelUp.h"
#include "ui/widgets/progress/UnlockSystemWnd.h"

namespace game {

COMPONENT_FIELDS(StageSkipWnd, _stageTitle, _costApOldAmount, _costApNewAmount)
COMPONENT_FIELDS(StageSkipShow, _bg, _sdTrans, _skeletons)
COMPONENT_FIELDS(StageSkipResultWnd, _getPlayerExp, guildWarTimesText, guildWarTimesShow, guildWarTimesBar, _scroller, _slotTemplate,
                 _playerLevelUp, _unlockSystemWnd)
const WindowSetup StageSkipWnd::Setup {.Template = "Assets/Bundles/GUI/StageInfoWnd/StageSkipWnd"};
const WindowSetup StageSkipShow::Setup {.Template = "Assets/Bundles/GUI/StageInfoWnd/StageSkipShow", .Back = BackKey::Inert};
const WindowSetup StageSkipResultWnd::Setup {.Template = "Assets/Bundles/GUI/StageInfoWnd/StageSkipResultWnd"};

namespace {

/// The plain run and the special one: the controller's state, and the key by which its events name the hero.
constexpr struct {
    std::string_view State;
    int32_t Key;
} kRuns[] {{"StageSkipShowAni", 1}, {"StageSkipShowAni2", 3}};

uint32_t ChooseRunner(uint32_t teamNumber) {
    Array<uint32_t> heroIds;
    if (const Ref<TeamData> team = Service<TeamManager>().GetTeam(teamNumber)) {
        for (const Ref<TeamMemberData>& member : team->Members) {
            if (const Ref<HeroData> hero = Service<HeroManager>().GetHero(member->HeroId)) heroIds.Add(hero->HeroId);
        }
    }
    return heroIds.IsEmpty() ? Service<Character>().MainHeroBookId() : RandomOne(heroIds);
}

}  // namespace

void StageSkipWnd::Create(Row<StageSetting> stageXml, int32_t oneCostAp, int32_t maxAmount, bool useMax, Passed callBack) {
    const Terms terms {.ItemId = GetParameter<uint32_t>(ParameterDefine::Item_BattleSkipItemId), .Most = maxAmount, .StartAtMax = useMax};
    Open<StageSkipWnd>(Action<int32_t>(), stageXml, oneCostAp, terms, callBack);
}

void StageSkipWnd::SetData(Row<StageSetting> stageXml, int32_t oneCostAp, const Terms& terms, Passed callBack) {
    _stageXml = stageXml;
    _oneCostAp = oneCostAp;
    _callBack = std::move(callBack);
    _stageTitle->text = StagePlay::PlaceOf(stageXml);
    AmountQuestion::SetData(terms);
}

void StageSkipWnd::OnAmountChanged() {
    const int32_t now = Service<FatigueManager>().NowAP();
    _costApOldAmount->text = Format("{0}", now);
    _costApNewAmount->text = Format("{0}", now - _oneCostAp * Amount());
}

void StageSkipWnd::SureBtnClick() {
    if (_busy) return;
    _selectAmount = Amount();
    Ask(this, New<C2M_FastPass>({.StageId = _stageXml->Id, .Times = static_cast<uint32_t>(_selectAmount)}), &StageSkipWnd::FastPassRecv,
        _busy, {.TimeOut = {this, &StageSkipWnd::Close}});
}

void StageSkipWnd::FastPassRecv(Ref<M2C_FastPass> reply) {
    if (reply->CreateResult != CreateBattleResultType::Success) {
        StagePlay::ShowRefusal(reply->CreateResult);
    } else if (reply->Result != M2C_FastPass::ResultType::Success) {
        AlertWnd::Create({}, BattleExtensions::ToMessage(reply->Result));
    } else {
        Close();
        _callBack(reply, _selectAmount);
    }
}

void StageSkipShow::CreateToPlay(Row<StageSetting> stageXml, uint32_t team, int32_t count, Action<> end) {
    GData::StartRoutine(Run(stageXml, team, count, std::move(end)));
}

Routine StageSkipShow::Run(Row<StageSetting> stageXml, uint32_t team, int32_t count, Action<> end) {
    // The show runs as a routine of its own, so that the rewards follow even if it fails.
    co_await GData::StartRoutine(PlayInLine<StageSkipShow>(stageXml, team, count));
    end();
}

Array<Text> StageSkipShow::Assets(Row<StageSetting> stageXml, uint32_t, int32_t) {
    return StageInfoWnd::Assets({.Stage = stageXml});
}

void StageSkipShow::SetData(Row<StageSetting> stageXml, uint32_t team, int32_t count) {
    _bg->sprite = Loaded<Sprite>(StageInfoWnd::InfoBgPath(stageXml->InfoBg));
    _bg->Show(bool(_bg->sprite));
    _isSpecial = count >= GetParameter(ParameterDefine::Skip_Battle_SPAni_Need_Amount);
    _sdTrans[_isSpecial]->SetData(ChooseRunner(team), {.Shadow = false});
}

void StageSkipShow::OnReady() {
    _skeletons->SetSkeletonAnimationMuti(kRuns[_isSpecial].Key, _sdTrans[_isSpecial]->SkeletonModel());
    _skeletons->SetSkeletonMaterialReplacement();
    _ani->Play(kRuns[_isSpecial].State);
}

StageSkipResultWnd::CreateData StageSkipResultWnd::CreateData::Of(const M2C_FastPass& reply) {
    CreateData data {reply.ShowResult, reply.AddPlayerExp, reply.OldLevel, reply.OldAP, reply.NowHaveGuildWarPt};
    if (reply.GetGuildWarRes > 0) data.ShowGetResults.Add(GuildWarResReward(reply.GetGuildWarRes));
    return data;
}

void StageSkipResultWnd::Create(const CreateData& data, Action<> onClose) {
    Open<StageSkipResultWnd>(onClose, data);
}

void StageSkipResultWnd::SetData(const CreateData& data) {
    _getPlayerExp->text = Format("{0}", data.AddPlayerExp);
    SetGuildWar(data.NowHaveGuildWarPt);
    _showDatas.Init(_scroller, _slotTemplate, [](const Ref<ShowGetResult>& reward, SuperIcon& icon) { icon.SetData(reward); });
    _showDatas.Show(data.ShowGetResults);
    ShowLevelUp(data.OldLevel, data.OldAP);
}

void StageSkipResultWnd::ShowLevelUp(int32_t oldLevel, int32_t oldAP) {
    const int32_t level = Service<Character>().Level();
    if (oldLevel >= level) return;
    auto showUnlocks = [this, oldLevel, level] {
        const Array<WndOpenType> opened = UnlockSystemWnd::GetShowOpenDatas(0, oldLevel, level);
        if (!opened.IsEmpty()) UnlockSystemWnd::Create(_unlockSystemWnd, opened);
    };
    PlayerLevelUp::Create(_playerLevelUp, PlayerLevelUp::LevelInfo {oldLevel, level, oldAP}, {this, showUnlocks});
}

void StageSkipResultWnd::SetGuildWar(uint32_t points) {
    guildWarTimesShow->Show(points != 0);
    if (points == 0) return;
    guildWarTimesText->text = Format("{0}/{1}", GuildManager::GetWarTimesMax(points), GuildManager::GuildWarTimesMax());
    guildWarTimesBar->fill = GuildWarAttemptsShare(points);
}

}  // namespace game
