#include "ui/shared/explores/ExploreSlot.h"

#include "core/GData.h"
#include "core/Widgets.h"
#include "rules/explores/ExploreRuns.h"
#include "rules/heroes/HeroRows.h"
#include "settings/ParameterSetting.h"
#include "state/managers/HeroManager.h"
#include "ui/widgets/icons/HeroObj.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/time/Countdown.h"

namespace game {

COMPONENT_FIELDS(ExploreHeroObj, _heroObj, _heroBonusUpObj)
COMPONENT_FIELDS(ExploreSlot, _name, _costTime, _countdownTime, _bonus, _lockText, _btnExplore_end_Text, _awardTrans, _complete, _lockObj,
                 _setHero, _iconTemplate, _heroTemplate, _heroTrans, _btnExplore_start, _btnExplore_runing, _btnExplore_end, _btnSelectHero,
                 _btnSkip, _btnAddAmount)

static constexpr uint32_t kQueued = 9509, kCollect = 9518;

void ExploreHeroObj::SetData(uint32_t heroId, Row<IExploreSetting> explore) {
    _heroObj->SetData(Tables().Hero.Find(heroId));
    _heroBonusUpObj->Show(ExploreFacts::EarnsBonus(heroId, IExploreHelper::BonusTestOf(explore)));
}

void ExploreSlot::InitObj(std::shared_ptr<const IExploreHelper> exploreHelper, Func<Array<Guid>(Row<IExploreSetting>)> getSelectHeros,
                          Action<ExploreSlot&, ActionType> clickAction) {
    if (_exploreHelper) return;
    _exploreHelper = std::move(exploreHelper);
    _getSelectHeroes = std::move(getSelectHeros);
    using enum ActionType;
    const std::pair<Handle<Button>, ActionType> buttons[] {{_btnExplore_start, BtnDo}, {_btnExplore_runing, BtnDo},
                                                           {_btnExplore_end, BtnDo},   {_btnSelectHero, SelectHero},
                                                           {_btnSkip, Skip},           {_btnAddAmount, AddAmount}};
    for (const auto& [button, type] : buttons) {
        if (!button) continue;
        button->Click.Add({this, [this, clickAction, type] {
            if (!_lockExplore) clickAction(*this, type);
        }});
    }
}

void ExploreSlot::SetData(Row<IExploreSetting> xml) {
    Xml = xml;
    if (!Xml) return Hide();
    SetXmlData();
    SetDataWithExploreData();
}

void ExploreSlot::SetXmlData() {
    _showAwards.Fill(Xml->DropItems, _iconTemplate, _awardTrans,
                     [](const DropItem& drop, SuperIcon& icon) { icon.SetItem(drop.ItemId, 0); });
    _name->text = Xml->Name;
    _bonus->text = ExploreFacts::BonusText(*Xml);
    _lockExplore = ExploreFacts::CheckExploreLock(*Xml);
    _lockObj->Show(_lockExplore);
    if (_lockExplore) _lockText->text = ExploreFacts::LockText(*Xml);
}

void ExploreSlot::SetDataWithExploreData() {
    const Array<Guid> chosen = _getSelectHeroes(Xml);
    const Ref<IExploreData> data = _exploreHelper->GetData(Xml->Id);
    const bool isBookable = static_cast<bool>(_btnAddAmount);
    const bool isRunning = _exploreHelper->IsRuningExplore(data);  // until it is collected
    const ExploreRuns runs = isRunning ? ExploreRuns::At(GData::ServerTime(), *Xml, *data) : ExploreRuns();
    const bool isUnderWay = isRunning && !runs.AreAllDone();
    const bool isOnFirstRun = isUnderWay && runs.Done == 0;

    _costTime->text = isRunning ? Text("") : ExploreFacts::GetShowCostTime(Xml->CostTime);
    _complete->Show(isRunning && !isUnderWay);
    _setHero->Show(!isRunning && chosen.IsEmpty());
    _btnExplore_start->Show(!isRunning && !chosen.IsEmpty());
    _btnExplore_runing->Show(isOnFirstRun);
    _btnExplore_end->Show(isRunning && !isOnFirstRun);
    _btnExplore_end_Text->text = isBookable ? Format("{0}\n({1}/{2})", GetString(kCollect), runs.Done, runs.Booked) : GetString(kCollect);
    _btnSkip->Show(isUnderWay);
    if (isBookable)
        _btnAddAmount->Show(isOnFirstRun && runs.Booked < GetParameter<int32_t>(ParameterDefine::Explore_MaxReservationsAmount));
    SetShowHero(chosen);

    Countdown::Stop(_countdownTime);
    _countdownTime->text = "";
    if (!isUnderWay) return;
    const Text queued = isBookable ? FormatString(kQueued, runs.Booked - runs.Done - 1) : Text("");
    Countdown::Start(_countdownTime, runs.CurrentEnd, {.Around = Text("{0}") + queued, .Words = &ClockText},
                     {this, &ExploreSlot::SetDataWithExploreData});
}

void ExploreSlot::SetShowHero(const Array<Guid>& selectHeros) {
    constexpr int32_t kMostPlaces = 10;  // there is no room for more
    Array<Guid> places = selectHeros;
    const auto offered = static_cast<uint32_t>(std::clamp(_exploreHelper->MaxExploreHeroAmount(), 0, kMostPlaces));
    places.Resize(std::max(places.Count(), offered));
    _showHeroes.Fill(places, _heroTemplate, _heroTrans, [this](const Guid& id, ExploreHeroObj& place) {
        const Ref<HeroData> hero = Service<HeroManager>().GetHero(id);
        place.SetData(hero ? hero->HeroId : 0, Xml);
    });
}

}  // namespace game
