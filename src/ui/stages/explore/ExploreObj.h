/*
 * A slot for the explore list that overrides only the filling from the row and leaves the rest to
 * ExploreSlot.
 */
#pragma once

#include "engine/assets/Asset.h"
#include "ui/shared/explores/ExploreSlot.h"

namespace game {

class ExploreObj final : public ExploreSlot {
    COMPONENT(ExploreObj)

protected:
    void SetXmlData() override;

private:
    Asset<SpriteAtlas> _exploreEventBgAtlas;
    Handle<Image> _eventBg;
    Handle<Label> _eventTime, _getProficiency;
};

}  // namespace game
