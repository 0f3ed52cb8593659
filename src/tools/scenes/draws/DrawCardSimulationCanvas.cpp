#include "tools/scenes/draws/DrawCardSimulationCanvas.h"

#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "core/prefs/Pref.h"
#include "libs/utilities/Json.h"
#include "rules/heroes/HeroRows.h"
#include "tools/scenes/tables/ResourceTables.h"
#include "ui/draw/perform/DrawCardPerform.h"
#include "ui/draw/results/DrawResultWindow.h"

namespace game {

RECORD_FIELDS("DrawCardSimulation.DrawCardSimulationDefaultSelectTemp", DrawCardSimulationDefaultSelectTemp, HeroId, IsNew, IsPickUp)
COMPONENT_FIELDS(DrawCardSimulationCanvas, _xmlLanguage, _showsResults, _settingLoadMask, _heroPicker, _heroRows, _heroTemplate, _playBtn,
                 _reflashXmlBtn)
const WindowSetup DrawCardSimulationCanvas::Setup {.Template = "Assets/Bundles/GUI/DrawCardSimulationCanvas/DrawCardSimulationCanvas",
                                                   .On = Layer::Main};

static constexpr uint32_t kMostHeroes = 10;
static constexpr Pref<Text> PlayerPrefsDefauleSelectHero {PrefOf::Device, "PlayerPrefsDefauleSelectHero", "", PrefSave::AtOnce};

Routine DrawCardSimulationCanvas::OnStart() {
    _settingLoadMask->Show();
    _heroPicker->Hide();
    co_await LoadSettingFromResourceXmlFile(_xmlLanguage);
    Log::Info("Xml Load Complete");
    _reflashXmlBtn->Click.Add({this, &DrawCardSimulationCanvas::ReflashXmlBtnClick});
    _playBtn->Click.Add({this, &DrawCardSimulationCanvas::PlayBtnClick});
    _heroPicker->Show();
    CreateObjs(GetDefaultHero());
    _settingLoadMask->Hide();
}

// The heroes

void DrawCardSimulationCanvas::CreateObjs(const Selection& entries) {
    _heroes = _selectData = Empty;
    Array<Row<HeroSetting>> heroes = Empty;
    for (Row<HeroSetting> hero : Tables().Hero) heroes.Add(hero);
    std::ranges::sort(heroes, {}, [](const Row<HeroSetting>& hero) { return hero->Id; });
    for (const Row<HeroSetting>& hero : heroes) {
        const Row<HeroBookSetting> book = Tables().HeroBook.Find(hero->Id);
        if (!book) continue;
        const Handle<ShowHeroToDrawObj>& row = _heroes.Emplace(Duplicate(_heroTemplate, _heroRows));
        row->Show();
        row->SetData(hero, book, {this, &DrawCardSimulationCanvas::ShowHeroToDrawObjActionBack});
    }
    for (const auto& [heroId, isNew, isPickUp] : entries) {
        const auto row = std::ranges::find(_heroes, heroId, [](const Handle<ShowHeroToDrawObj>& hero) { return hero->HeroXml->Id; });
        if (row == _heroes.end()) continue;
        (*row)->SetSelect(true);
        (*row)->SetNew(isNew);
        (*row)->SetPickUp(isPickUp);
    }
}

DrawCardSimulationCanvas::Selection DrawCardSimulationCanvas::Selected() const {
    Selection selection = Empty;
    for (const Handle<ShowHeroToDrawObj>& hero : _selectData) selection.Add({hero->HeroXml->Id, hero->IsNew(), hero->IsPickUp()});
    return selection;
}

DrawCardSimulationCanvas::Selection DrawCardSimulationCanvas::GetDefaultHero() {
    try {
        const Text stored = PlayerPrefsDefauleSelectHero.Get();
        return stored.IsEmpty() ? Selection(Empty) : FromJson<Selection>(stored);
    } catch (const std::exception&) {
        return Empty;  // somebody has written there by hand
    }
}

void DrawCardSimulationCanvas::SetDefaultHero() const {
    PlayerPrefsDefauleSelectHero.Set(ToJson(Selected()));
}

void DrawCardSimulationCanvas::ShowHeroToDrawObjActionBack(ShowHeroToDrawObj& hero, ShowHeroToDrawObj::ActionType action) {
    if (action == ShowHeroToDrawObj::ActionType::Select) {
        const int32_t place = _selectData.IndexOf(&hero);
        if (hero.IsSelect() && place < 0) {
            if (_selectData.Count() >= kMostHeroes) return hero.SetSelect(false);
            _selectData.Add(&hero);
        } else if (!hero.IsSelect() && place >= 0) {
            _selectData.RemoveAt(static_cast<size_t>(place));
            hero.SetNumber(0);
        }
        for (uint32_t i = 0; i < _selectData.Count(); ++i) _selectData[i]->SetNumber(i + 1);
    }
    SetDefaultHero();
}

// The draw

void DrawCardSimulationCanvas::PlayBtnClick() {
    if (_isLoading || _isPlaying || _selectData.IsEmpty()) return;
    _isPlaying = true;
    auto drawn = New<M2C_DrawCard>({.CreateItemUpdateData = New<CreateItemUpdateData>(), .ShowAniEndResult = Empty});
    drawn->DrawResults = Empty;
    for (const auto& [heroId, isNew, isPickUp] : Selected()) {
        drawn->DrawResults.Add(
            New<DrawCardResultData>({.DataType = DrawCardResultDataType::Hero, .DataId = heroId, .IsNew = isNew, .PickUpHero = isPickUp}));
    }
    auto art = std::make_shared<LoadDrawCardRes>();
    art->LoadResource(this, drawn, {this, [this, drawn, art] {
        _heroPicker->Hide();
        DrawCardPerform::Create(drawn, art, {this, &DrawCardSimulationCanvas::DrawCardPerformEndDo}, DrawCardPerform::PlayType::DrawCard);
    }});
}

void DrawCardSimulationCanvas::DrawCardPerformEndDo(Ref<M2C_DrawCard> drawn, Handle<DrawCardPerform> perform) {
    const Action<> back {this, &DrawCardSimulationCanvas::DrawResultBack};
    if (_showsResults) return DrawResultWindow::Create(drawn, {}, {}, back, perform);
    if (perform) perform->Close();
    back();
}

void DrawCardSimulationCanvas::DrawResultBack() {
    _heroPicker->Show();
    _isPlaying = false;
}

// The tables

void DrawCardSimulationCanvas::ReflashXmlBtnClick() {
    if (_isPlaying) return;
    if (std::exchange(_isLoading, true)) return;
    Start(Refresh());
}

Routine DrawCardSimulationCanvas::Refresh() {
    const Selection selection = Selected();
    for (const Handle<ShowHeroToDrawObj>& hero : _heroes) hero->Object().Destroy();
    _heroes = _selectData = Empty;
    co_await LoadSettingFromResourceXmlFile(_xmlLanguage);
    CreateObjs(selection.IsEmpty() ? GetDefaultHero() : selection);
    AlertWnd::Create("", "刷新成功");
    _isLoading = false;
}

}  // namespace game
