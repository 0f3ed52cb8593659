#pragma once

#include "engine/render/Sprite.h"
#include "ui/shared/team/Lineup.h"
#include "ui/widgets/tabs/TabButtonObj.h"

namespace game {

/// The tab of a position, with the picture of its hero.
class PositionTab final : public TabButton {
    COMPONENT(PositionTab)

public:
    /// Shows no picture for 0 or an unknown hero.
    void SetData(uint32_t heroId);

private:
    Asset<SpriteAtlas> _heroIconAtlas;
    Handle<Image> _heroIcon;
};

class PositionTabs final : public Component {
    COMPONENT(PositionTabs)

public:
    /// Positions count from 0 here.
    void Initialize(Action<int32_t> clickAction);
    void Show(int32_t selected, const std::function<uint32_t(int32_t position)>& heroIdAt);

private:
    Array<Handle<PositionTab>> _positionTabs;
};

void AskToApply(uint32_t commentText, Action<> apply, Action<> drop);
/// Says where something is in another wave: "Team 2: Slot 3". Empty for wave 0.
Text InWaveText(int32_t wave, const Text& where);

}  // namespace game
