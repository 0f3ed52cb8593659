#include "core/Tables.h"
#include "rules/heroes/HeroStrengthenAddCal.h"
#include "tests/client/Gallery.h"
#include "tests/ui/heroes/strengthen/Pupil.h"
#include "ui/heroes/info/ElementKindInfoWnd.h"
#include "ui/heroes/info/HeroViewWnd.h"
#include "ui/heroes/info/SkillUpInfoWnd.h"

using namespace game;

GALLERY(SkillInfoWnd) {
    SkillInfoWnd::Create(SkillsInScreenOrder(*UnitOf(RecordOf())), 1);
}

GALLERY(SkillUpInfoWnd) {
    auto at = [](int32_t level) { return New<SkillInfo>(SkillInfo(Tables(), 1000111u, ElementType::Fire, level, 0)); };
    SkillUpInfoWnd::Create({{at(1), at(2)}, {at(2), at(3)}}, 0, false);
}

GALLERY(ElementKindInfoWnd) {
    ElementKindInfoWnd::Create(ElementType::Fire);
}

GALLERY(HeroViewWnd, .Player = "large", .HasMainBar = true) {
    HeroViewWnd::Create(Tables().HeroBook.Find(kLiese), false);
}
