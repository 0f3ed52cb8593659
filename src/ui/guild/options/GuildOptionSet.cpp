/*
 * Holds a copy of a guild's options, shows them in words and lets pickers change them. OnCreated
 * links each button to a picker and to the field it sets. The picked value is written to that
 * field alone, and SetData then renews the labels. Other code reads the current state through
 * Chosen.
 */
#include "ui/guild/options/GuildOptionSet.h"

#include "core/Widgets.h"
#include "state/managers/GuildManager.h"
#include "ui/guild/options/GuildOptionPickers.h"

namespace game {

COMPONENT_FIELDS(GuildOptionSet, _lvLimitText, _atmosphereText, _conditionText, _lvLimitBtn, _atmosphereBtn, _conditionBtn)

template <class E>
Action<E> GuildOptionSet::Picked(E GuildOptions::* option) {
    return {this, [this, option](E value) {
        _chosen.*option = value;
        // The argument is _chosen itself, so SetData assigns it to itself, which leaves the values
        // as they are.
        SetData(_chosen);
    }};
}

void GuildOptionSet::OnCreated() {
    auto bind = [this](const auto& button, auto picker, auto option) {
        if (button) button->Click.Add({this, [this, picker, option] { picker(Picked(option)); }});
    };
    bind(_lvLimitBtn, &GuildPlayerLvSetWnd::Create, &GuildOptions::LevelLimitStepType);
    bind(_atmosphereBtn, &GuildOrientationSetWnd::Create, &GuildOptions::AtmosphereType);
    bind(_conditionBtn, &GuildConditionSetWnd::Create, &GuildOptions::JoinConditionType);
}

void GuildOptionSet::SetData(const GuildOptions& options) {
    _chosen = options;
    _lvLimitText->text = GuildManager::GetGuildLevelLimitString(options.LevelLimitStepType);
    _atmosphereText->text = GetString(GuildManager::GetGuildAtmosphereStringId(options.AtmosphereType));
    _conditionText->text = GetString(GuildManager::GetGuildJoinConditionStringId(options.JoinConditionType));
}

}  // namespace game
