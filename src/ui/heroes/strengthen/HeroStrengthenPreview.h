#pragma once

#include "core/Window.h"
#include "protocol/records/Heroes.h"

namespace game {

class HeroObj;
class StatLines;

/// Lists what the next level, rank or level of favourability would bring.
class HeroStrengthenPreview final : public Window {
    COMPONENT(HeroStrengthenPreview)

public:
    static const WindowSetup Setup;
    static void Create(HeroStrengthenKind kind, const Ref<HeroData>& heroData);
    void SetData(HeroStrengthenKind kind, const Ref<HeroData>& heroData);
    /// Fills in the hero's icon and name, also for `HeroStrengthenAllResult`.
    static void ShowHero(HeroObj& icon, Label& name, const Ref<HeroData>& hero);

private:
    Handle<HeroObj> _heroObj;
    Handle<Label> _name;
    Handle<StatLines> _rows;
};

}  // namespace game
