#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"
#include "ui/guild/options/GuildOptions.h"

namespace game {

/// The options of a guild in words. Where the layout has buttons for them, each opens its picker.
class GuildOptionSet final : public Component {
    COMPONENT(GuildOptionSet)

public:
    void SetData(const GuildOptions& options);
    const GuildOptions& Chosen() const { return _chosen; }

protected:
    void OnCreated() override;

private:
    Handle<Label> _lvLimitText, _atmosphereText, _conditionText;
    OptionalHandle<Button> _lvLimitBtn, _atmosphereBtn, _conditionBtn;
    GuildOptions _chosen;

    template <class E>
    Action<E> Picked(E GuildOptions::* option);
};

}  // namespace game
