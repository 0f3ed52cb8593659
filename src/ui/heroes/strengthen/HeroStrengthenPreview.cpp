#include "ui/heroes/strengthen/HeroStrengthenPreview.h"

#include "core/Widgets.h"
#include "rules/heroes/HeroGrowth.h"
#include "ui/heroes/strengthen/Changes.h"
#include "ui/widgets/icons/HeroObj.h"

namespace game {

COMPONENT_FIELDS(HeroStrengthenPreview, _heroObj, _name, _rows)

const WindowSetup HeroStrengthenPreview::Setup {.Template = "Assets/Bundles/GUI/HeroStrengthenWnd/HeroStrengthenPreview",
                                                .On = Layer::Front};

void HeroStrengthenPreview::ShowHero(HeroObj& icon, Label& name, const Ref<HeroData>& hero) {
    Row<HeroBookSetting> book = Tables().HeroBook.Find(hero->HeroId);
    icon.SetData(hero);
    icon.SetElemantActive(false);
    name.text = book ? book->Name : "";
}

void HeroStrengthenPreview::Create(HeroStrengthenKind kind, const Ref<HeroData>& heroData) {
    if (!heroData) return Log::Warning("HeroData is null.");
    Open<HeroStrengthenPreview>(kind, PreviewCopy(heroData));
}

void HeroStrengthenPreview::SetData(HeroStrengthenKind kind, const Ref<HeroData>& heroData) {
    Ref<HeroData> next = PreviewCopy(heroData);
    const HeroGrowth growth(Tables(), kind);
    ++growth.Level(*next);
    ShowHero(*_heroObj, *_name, next);
    _rows->SetData(NextStepRows(kind, *UnitOf(heroData), *UnitOf(next)));
}

}  // namespace game
