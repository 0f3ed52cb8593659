// The windows of this feature that are still to come. Whoever builds one takes it out of here.

#include "core/NotBuiltYet.h"
#include "ui/draw/CollectCardAwardWnd.h"
#include "ui/draw/CumulativeStoreAwardWnd.h"
#include "ui/draw/DrawAwardWnd.h"
#include "ui/draw/DrawCardHeroHaveDetailWnd.h"
#include "ui/draw/DrawCardPerform.h"
#include "ui/draw/DrawCardResult.h"
#include "ui/draw/DrawCardResultOne.h"
#include "ui/draw/DrawCardWnd.h"
#include "ui/draw/FlopCardAwardWnd.h"
#include "ui/draw/GuessingAwardWnd.h"
#include "ui/draw/IntegralAwardWnd.h"
#include "ui/draw/PokeAwardWnd.h"

namespace game {

void DrawCardWnd::Create(uint32_t, Ref<ReturnTarget>) {
    NotBuiltYet("DrawCardWnd");
}

Array<Row<DrawCardSetting>> DrawCardWnd::GetShowDatas() {
    return Empty;
}

void DrawCardHeroHaveDetailWnd::Create(Row<DrawCardSetting>) {
    NotBuiltYet("DrawCardHeroHaveDetailWnd");
}

void DrawCardHeroHaveDetailWnd::Create(const Text&, Array<Row<TreasureSetting>>) {
    NotBuiltYet("DrawCardHeroHaveDetailWnd");
}

void DrawCardResult::Create(Ref<M2C_DrawCard>, Func<Row<DrawCardSetting>()>, DrawAgain, Action<> endBack, Handle<DrawCardPerform>) {
    NotBuiltYet("DrawCardResult", endBack);
}

void DrawCardResultOne::Create(Ref<M2C_DrawCard>, Func<Row<DrawCardSetting>()>, DrawAgain, Action<> endBack, Handle<DrawCardPerform>) {
    NotBuiltYet("DrawCardResultOne", endBack);
}

void DrawAwardWnd::Create(uint32_t, Ref<ReturnTarget>) {
    NotBuiltYet("DrawAwardWnd");
}

void PokeAwardWnd::Create(uint32_t, Ref<ReturnTarget>) {
    NotBuiltYet("PokeAwardWnd");
}

void IntegralAwardWnd::Create(uint32_t, Ref<ReturnTarget>) {
    NotBuiltYet("IntegralAwardWnd");
}

void FlopCardAwardWnd::Create(uint32_t, Ref<ReturnTarget>) {
    NotBuiltYet("FlopCardAwardWnd");
}

void CollectCardAwardWnd::Create(uint32_t, Ref<ReturnTarget>) {
    NotBuiltYet("CollectCardAwardWnd");
}

void GuessingAwardWnd::Create(uint32_t, Ref<ReturnTarget>) {
    NotBuiltYet("GuessingAwardWnd");
}

void CumulativeStoreAwardWnd::Create(uint32_t, Ref<ReturnTarget>) {
    NotBuiltYet("CumulativeStoreAwardWnd");
}

COMPONENT_FIELDS(DrawCardPerform)

void DrawCardPerform::LoadDrawCardRes::LoadResource(const Handle<Component>&, Ref<M2C_DrawCard>, Action<> loadEndBack) {
    loadEndBack();
}

void DrawCardPerform::Create(Ref<M2C_DrawCard> protocol, std::shared_ptr<LoadDrawCardRes>, EndEvent endEventDo, PlayType,
                             Action<> winLoadEndDo) {
    NotBuiltYet("DrawCardPerform", winLoadEndDo);
    endEventDo(protocol, nullptr);
}

void DrawCardPerform::Close() {
    Object().Destroy();
}

}  // namespace game
