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
    /// OpenLvPreview, OpenRankPreview or OpenFavorabilityPreview, by the kind.
    static void Create(HeroStrengthenKind kind, const Ref<HeroData>& heroData);
    void SetData(HeroStrengthenKind kind, const Ref<HeroData>& heroData);

private:
    Handle<HeroObj> _heroObj;
    Handle<Label> _name;
    Handle<StatLines> _rows;
};

}  // namespace game
