/*
 * Ties two selectors to two fields of a guild filter, and starts the editing from the filter that
 * the caller passed in.
 */
#include "ui/guild/join/GuildSortWnd.h"

#include "core/Widgets.h"

namespace game {

COMPONENT_FIELDS(GuildSortWnd, _atmosphereSelect, _joinConditionSelect)
const WindowSetup GuildSortWnd::Setup {.Template = "Assets/Bundles/GUI/Guild/GuildSortWnd"};

void GuildSortWnd::Create(const GuildFilter& filter, Action<GuildFilter> callBack) {
    Open<GuildSortWnd>(callBack, filter);
}

void GuildSortWnd::SetData(const GuildFilter& filter) {
    using enum GuildFilter::AtmosphereChoice;
    using Condition = GuildFilter::JoinConditionChoice;
    Bind(_atmosphereSelect, &GuildFilter::Atmosphere, {All, Relaxing, Serious, Best});
    // `Condition` is spelled out because the plain name `All` already means the atmosphere choice
    // here.
    Bind(_joinConditionSelect, &GuildFilter::JoinCondition, {Condition::All, Condition::Free, Condition::Apply});
    Edit(filter);
}

}  // namespace game
