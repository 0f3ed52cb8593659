/*
 * Runs the window in which the player picks a hero or CG, and a background, for each display set.
 * The CG thumbnails are loaded first, then the window opens with one card per set. The areas on
 * the two tabs, the editor and the CG preview report back through callbacks, and the area
 * callbacks write to the card that `_selectIndex` points to. The cards therefore hold the working
 * state, and the sure button sends the data of all of them in one request.
 */
#include "ui/home/display/MainWndAniSetWnd.h"

#include "core/Ask.h"
#include "core/GameDefine.h"
#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/ResultTexts.h"
#include "libs/utilities/Json.h"
#include "protocol/Account.h"
#include "rules/shops/ShopRows.h"
#include "state/managers/AccountExtensionManager.h"
#include "ui/home/MainWnd.h"
#include "ui/home/display/ChoiceAreas.h"
#include "ui/home/display/MainWndAniSetEditShowWnd.h"
#include "ui/home/display/MainWndAniSetHcgWnd.h"
#include "ui/shop/ShopWnd.h"

namespace game {

COMPONENT_FIELDS(MainWndAniSetWnd, _setTemplate, _tabBtns, _bgSetArea, _heroSetArea, _sureBtn)
const WindowSetup MainWndAniSetWnd::Setup {.Template = "Assets/Bundles/GUI/Main/MainWndAniSetWnd"};

namespace {

using AniSetResult = M2C_SetMainWndAniSet::ResultType;
const ResultTexts<M2C_SetMainWndAniSet> kSetMainWndAniSet {
    Others::Nothing, {Run(AniSetResult::Load_Db_Fail, 4831, 2), Run(AniSetResult::No_Hero_Datas, 4833, 2)}};
constexpr uint32_t kNotOnSale = 4566;

// Handed to the shop as the way back. This window closes when the shop opens, so the home window
// is created again and told to open the display sets from there.
void ReopenOverHome() {
    MainWnd::Create([](Handle<MainWnd> home) { home->PlayerInfoObjAction(MainWnd::ActionType::MainAniSet); });
}

}  // namespace

void MainWndAniSetWnd::Create(Action<> updateBack, Action<bool> setHcgObjActive) {
    GData::PermanentControl->OpenLoadWnd(LoadWnd(std::move(updateBack), std::move(setHcgObjActive)));
}

// The thumbnails have to be there before the window opens, because `SetData` passes the same
// shared object to every card and to the hero area. They load one after another, and only for sets
// that show a CG.
Routine MainWndAniSetWnd::LoadWnd(Action<> updateBack, Action<bool> setHcgObjActive) {
    auto thumbnails = std::make_shared<CgThumbnails>();
    for (const Ref<MainWndAniSetData>& set : SetsToEdit()) {
        if (const HeroVariant hero = HeroVariant::Of(*set); hero.IsCg()) co_await thumbnails->Load(hero.CgName());
    }
    co_await OpenInLine<MainWndAniSetWnd>(updateBack, setHcgObjActive, thumbnails);
}

void MainWndAniSetWnd::SetData(const Action<bool>& setHcgObjActive, const std::shared_ptr<CgThumbnails>& thumbnails) {
    _setHcgObjActive = setHcgObjActive;
    // Kept as text so that `OnOutdated` can compare the sets by content.
    _savedSets = ToJson(SetsToEdit());
    _sets.Fill(SetsToEdit(), _setTemplate, _setTemplate->Object().Parent(), [&](const Ref<MainWndAniSetData>& set, MainWndAniSetObj& card) {
        card.Init(set->SetId, thumbnails, {this, &MainWndAniSetWnd::SetCallBack});
        card.SetData(set);
    });
    // A card must be selected before the first tab is chosen, since the tab handler ends in
    // `UpdateArea`, which reads the selected card. The areas are set up before that for the same
    // reason.
    SelectSet(0);
    _bgSetArea->Init({this, &MainWndAniSetWnd::BgSelectBack}, {this, &MainWndAniSetWnd::OpenShopWnd});
    _heroSetArea->Init(thumbnails, {this, &MainWndAniSetWnd::HeroSelectBack}, {this, &MainWndAniSetWnd::HcgOpenSet});
    _sureBtn->Click.Add({this, &MainWndAniSetWnd::SureBtnClick});
    _tabs.Bind(_tabBtns, {{TabType::Foreground}, {TabType::Background}});
    _tabs.OnShow = {this, &MainWndAniSetWnd::TabButtonClick};
    _tabs.Select(TabType::Foreground);
}

void MainWndAniSetWnd::OnOutdated() {
    // Answers, as a successful save does, but only when the sets differ from those at the opening.
    // Any other change leaves the player's edits alone.
    if (ToJson(SetsToEdit()) != _savedSets) Answer();
}

MainWndAniSetObj& MainWndAniSetWnd::Selected() const {
    // The set index doubles as the position in the list, so a card's `SetIndex` has to match its
    // place in `_sets`, and there must be at least one card.
    return *_sets.Cells()[_selectIndex];
}

// Only a set with a plain hero can have a background. Hero id 0 means that no hero is chosen, and
// a CG takes no background.
bool MainWndAniSetWnd::HasBackground() const {
    const HeroVariant hero = HeroVariant::Of(*Selected().Data());
    return hero.HeroId != 0 && !hero.IsCg();
}

void MainWndAniSetWnd::SelectSet(int32_t setIndex) {
    _selectIndex = setIndex;
    for (const Handle<MainWndAniSetObj>& card : _sets.Cells()) card->SetSelect(card->SetIndex() == setIndex);
}

void MainWndAniSetWnd::TabButtonClick(TabType tab) {
    _bgSetArea->Show(tab == TabType::Background);
    _heroSetArea->Show(tab == TabType::Foreground);
    UpdateArea();
}

void MainWndAniSetWnd::UpdateArea() {
    const MainWndAniSetData& set = *Selected().Data();
    // Only the area of the open tab gets data. The other one is filled when its tab is chosen,
    // because `TabButtonClick` comes through here as well.
    if (_tabs.Selected() == TabType::Background) {
        _bgSetArea->SetData(set.MainBgId, set.MainBgFull);
    } else {
        _heroSetArea->SetData(HeroVariant::Of(set));
    }
    _tabs.SetAvailable(TabType::Background, HasBackground());
}

void MainWndAniSetWnd::SetCallBack(SetObjActionType action, int32_t setIndex) {
    SelectSet(setIndex);
    // The background tab can't stay open for a set that has no hero or shows a CG. Choosing the
    // foreground tab also refreshes the area, through `TabButtonClick`.
    if (_tabs.Selected() == TabType::Background && !HasBackground()) return _tabs.Select(TabType::Foreground);
    UpdateArea();
    if (action == SetObjActionType::Set) OpenEditor();
}

void MainWndAniSetWnd::BgSelectBack(uint32_t id, bool useFull) {
    Selected().SetBg(id, useFull);
}

void MainWndAniSetWnd::HeroSelectBack(const HeroVariant& hero, bool openEdit) {
    MainWndAniSetObj& card = Selected();
    card.SetHero(hero);
    // Keeps the background in step with the new hero, which must be on the card already because
    // `HasBackground` reads it from there. Going from a CG (background 0) to a hero gives the
    // default background; going from one hero to another keeps the chosen one; going to a CG sets
    // it back to 0.
    if (!HasBackground()) {
        card.SetBg(0, false);
    } else if (card.Data()->MainBgId == 0) {
        card.SetBg(DefaultBackgroundId(), false);
    }
    _tabs.SetAvailable(TabType::Background, HasBackground());
    if (openEdit) OpenEditor();
}

void MainWndAniSetWnd::OpenEditor() {
    MainWndAniSetEditShowWnd::Create(AccountExtensionManager::CopyMainWndAniSet(_selectIndex, Selected().Data()),
                                     {this, &MainWndAniSetWnd::MainWndAniSetEditShowWndBack});
}

void MainWndAniSetWnd::MainWndAniSetEditShowWndBack(Ref<MainWndAniSetData> edited) {
    // The card is found by its set id and not by the selection, so the result reaches the right
    // card whichever one is selected by then.
    for (const Handle<MainWndAniSetObj>& card : _sets.Cells()) {
        if (card->Data()->SetId == edited->SetId) card->SetData(edited);
    }
}

void MainWndAniSetWnd::HcgOpenSet(const HeroVariant& cg) {
    MainWndAniSetHcgWnd::Create(cg.CgName(), cg.CgAction(), {this, [this] { StepAside(true); }},
                                {this, &MainWndAniSetWnd::HcgOpenSetCallBack});
}

void MainWndAniSetWnd::HcgOpenSetCallBack(Text name, int32_t index) {
    // The window comes back whatever the answer was. A negative index means that no action was
    // chosen, and the hero area stays as it is.
    StepAside(false);
    if (index >= 0) _heroSetArea->SetHcgAniIndex(name, index);
}

void MainWndAniSetWnd::StepAside(bool aside) {
    Show(!aside);
    _setHcgObjActive(!aside);
}

void MainWndAniSetWnd::OpenShopWnd(uint32_t shopId) {
    Row<ShopSetting> product = Tables().Shop.Find(shopId);
    if (!product) return;
    // Only a product on sale leads away from here. Otherwise an alert tells the player, and this
    // window stays open with its edits.
    if (product->OnSale(GData::ServerTime())) {
        ShopWnd::Create(product->ShopTabId, ReturnTo(&ReopenOverHome));
        Close();
    } else {
        AlertWnd::Create(kNotOnSale);
    }
}

void MainWndAniSetWnd::SureBtnClick() {
    auto request = New<C2M_SetMainWndAniSet>();
    // Every card is sent, whether it was changed or not.
    for (const Handle<MainWndAniSetObj>& card : _sets.Cells()) request->AniSets.Add(card->Data());
    Ask(this, request, &MainWndAniSetWnd::SetMainWndAniSetRecv, _busy);
}

void MainWndAniSetWnd::SetMainWndAniSetRecv(Ref<M2C_SetMainWndAniSet> reply) {
    // After an error the window stays open with its edits, so the player can try again.
    if (!kSetMainWndAniSet.ShowError(reply)) Answer();
}

}  // namespace game
