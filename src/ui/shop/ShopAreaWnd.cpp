#include "ui/shop/ShopAreaWnd.h"

#include "core/EnvironmentValue.h"
#include "core/Widgets.h"
#include "rules/heroes/HeroRows.h"
#include "state/managers/HeroManager.h"
#include "ui/shared/heroes/HeroVoicePlayAni.h"
#include "ui/shop/ShopWnd.h"
#include "ui/widgets/counters/Currency.h"
#include "ui/widgets/counters/ResShowObj.h"
#include "ui/widgets/figures/HeroPicObj.h"
#include "ui/widgets/loading/PicturePath.h"
#include "ui/widgets/time/RunningLine.h"

namespace game {

COMPONENT_FIELDS(ShopAreaWnd, _bg, _heroPicObj, _dialogVoiceText, _dialogHeroNameText, _moneyResShowObj, _pointResShowObj, _exchangeBtn,
                 _shopBtn, _heroBtn, _exchangeHint, _shopHint, _dialogObj, _exchangeRunTipText, _shopRunTipText)
const WindowSetup ShopAreaWnd::Setup {.Template = "Assets/Bundles/GUI/ShopAreaWnd/ShopAreaWnd", .On = Layer::Main};

namespace {

struct Scenery {
    uint32_t HeroId = 0;
    Text BgPath;
};

/// Reads "hero#picture". Any other text gives neither.
Scenery ReadScenery() {
    const Array<Text> pieces = EnvironmentValue(EnvironmentVariableDefine::Shop_Out_Bg).Split("#");
    uint32_t heroId = 0;
    if (pieces.Count() < 2 || !TryParse(pieces[0], heroId)) return {};
    return {heroId, PicturePath(pieces[1])};
}

void OpenFirstOf(const Array<Row<ShopTabSetting>>& tabs) {
    ShopWnd::Create(tabs.IsEmpty() ? 0 : tabs.First()->Id);
}

}  // namespace

void ShopAreaWnd::Create() {
    Open<ShopAreaWnd>();
}

Array<Text> ShopAreaWnd::Assets() {
    return {ReadScenery().BgPath};
}

void ShopAreaWnd::SetData() {
    const Scenery scenery = ReadScenery();
    _bg->sprite = Loaded<Sprite>(scenery.BgPath);
    _heroId = scenery.HeroId;
    ShowHero();

    _exchangeBtn->Click.Add(&ExchangeBtnClick);
    _shopBtn->Click.Add(&ShopBtnClick);
    _moneyResShowObj->SetData(MoneyItemId(), &ShopWnd::OpenBuyMoney, ResShowObj::BtnType::Shop);
    _pointResShowObj->SetData(FreePointItemId(), &ShopWnd::OpenBuyPoint, ResShowObj::BtnType::Shop);
    ShowHints();
}

void ShopAreaWnd::ShowHints() {
    auto isListedAndFree = [](Row<ShopTabSetting> tab) { return tab->TabSubType != ShopSubTabType::None && HasFreeTake(tab); };
    _exchangeHint->Show(std::ranges::any_of(OpenTabs(ShopTabType::Exchange), isListedAndFree));
    _shopHint->Show(std::ranges::any_of(OpenTabs(ShopTabType::Shop), &HasFreeTake));
    _exchangeRunTipText->SetData(DeadlinesOf(ShopTabType::Exchange));
    _shopRunTipText->SetData(DeadlinesOf(ShopTabType::Shop));
}

void ShopAreaWnd::ShowHero() {
    _heroPicObj->SetData(_heroId, /*useSkeleton=*/false);
    _heroVoicePlayAni = std::make_shared<HeroVoicePlayAni>(this, Func<bool()>([] { return true; }));
    _heroVoicePlayAni->SetHeroObj(_heroPicObj);
    _heroVoicePlayAni->SetVoiceText(nullptr, _dialogHeroNameText, _dialogVoiceText);
    _heroBtn->Click.Add({this, &ShopAreaWnd::PlayVoice});
    PlayVoice();
}

void ShopAreaWnd::PlayVoice() {
    if (_heroVoicePlayAni->LoadingVoiceData()) return;
    const Row<VoiceSetting> line =
        Service<HeroManager>().GetVoiceXmlsRandomOne(_heroId, {VoiceUse::ViewsOnSlavery, VoiceUse::ViewsOnRevolution, VoiceUse::Dialog});
    _dialogObj->Show(bool(line));
    if (line) _heroVoicePlayAni->PlayHeroVoice(line, /*showLoading=*/false);
}

void ShopAreaWnd::ExchangeBtnClick() {
    OpenFirstOf(OpenTabs(ShopTabType::Exchange, ShopSubTabType::通常_毎週));
}

void ShopAreaWnd::ShopBtnClick() {
    OpenFirstOf(OpenTabs(ShopTabType::Shop));
}

}  // namespace game
