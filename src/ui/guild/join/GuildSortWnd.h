/*
 * Declares a window that is opened with a guild filter and gives one back through a callback, with
 * one selector for each edited field.
 */
#pragma once

#include "ui/guild/join/GuildFilter.h"
#include "ui/widgets/selectors/EditCopy.h"

namespace game {

/// Edits which guilds are shown.
class GuildSortWnd final : public EditCopy<GuildFilter> {
    COMPONENT(GuildSortWnd)

public:
    static const WindowSetup Setup;
    static void Create(const GuildFilter& filter, Action<GuildFilter> callBack);
    void SetData(const GuildFilter& filter);

private:
    Handle<SceneObject> _atmosphereSelect, _joinConditionSelect;
};

}  // namespace game
