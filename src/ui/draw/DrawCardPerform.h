#pragma once

#include "core/Prelude.h"
#include "engine/scene/SceneObject.h"

namespace protocol {
struct M2C_DrawCard;
}  // namespace protocol

namespace game {

/// Shows the heroes of a draw one after the other.
class DrawCardPerform final : public Component {
    COMPONENT(DrawCardPerform)

public:
    enum class PlayType : uint8_t { DrawCard, OtherGet, HeroBookLook };
    using EndEvent = Action<Ref<M2C_DrawCard>, Handle<DrawCardPerform>>;

    /// The art of a reply's heroes.
    class LoadDrawCardRes {
    public:
        void LoadResource(const Handle<Component>& host, Ref<M2C_DrawCard> protocol, Action<> loadEndBack);
    };

    /// `winLoadEndDo` runs when it stands, `endEventDo` after the last hero: with the performance, which stays until it is closed, or
    /// without one when it could not open.
    static void Create(Ref<M2C_DrawCard> protocol, std::shared_ptr<LoadDrawCardRes> preLoad, EndEvent endEventDo, PlayType playType,
                       Action<> winLoadEndDo = {});
    void Close();
};

/// Draws once more: the place of the set in its banner, whether ten times, and the result window that asks.
using DrawAgain = Action<int32_t, bool, Handle<Component>>;

}  // namespace game
