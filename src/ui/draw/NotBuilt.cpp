// The windows of this feature that are still to come. Whoever builds one takes it out of here.

#include "core/NotBuiltYet.h"
#include "ui/draw/CollectCardAwardWnd.h"
#include "ui/draw/CumulativeStoreAwardWnd.h"
#include "ui/draw/DrawAwardWnd.h"
#include "ui/draw/FlopCardAwardWnd.h"
#include "ui/draw/GuessingAwardWnd.h"
#include "ui/draw/IntegralAwardWnd.h"
#include "ui/draw/PokeAwardWnd.h"

namespace game {

// The parameters have no names because the body uses neither the id nor the return target; only
// the window's name is passed on. This definition is what callers of the header link to. A second
// definition of the same function in another source file would break the link, so only one may
// exist at a time.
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

}  // namespace game
