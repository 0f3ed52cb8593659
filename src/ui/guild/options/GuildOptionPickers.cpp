/*
 * Three pop-ups that each hand one chosen value back to whoever opened them. Create opens the
 * window with the callback, and SetData connects each button to Answer with a fixed value. Nothing
 * is stored or sent here, so applying the choice is up to the callback.
 */
#include "ui/guild/options/GuildOptionPickers.h"

#include "core/Widgets.h"
#include "state/managers/GuildManager.h"

namespace game {

COMPONENT_FIELDS(GuildPlayerLvSetWnd, _stepBtns, _stepTexts)
COMPONENT_FIELDS(GuildOrientationSetWnd, _relaxingBtn, _seriousBtn, _bestBtn)
COMPONENT_FIELDS(GuildConditionSetWnd, _freeBtn, _applyBtn)
const WindowSetup GuildPlayerLvSetWnd::Setup {.Template = "Assets/Bundles/GUI/Guild/GuildPlayerLvSetWnd"};
const WindowSetup GuildOrientationSetWnd::Setup {.Template = "Assets/Bundles/GUI/Guild/GuildOrientationSetWnd"};
const WindowSetup GuildConditionSetWnd::Setup {.Template = "Assets/Bundles/GUI/Guild/GuildConditionSetWnd"};

void GuildPlayerLvSetWnd::Create(Action<GuildLevelLimitStepType> callBack) {
    Open<GuildPlayerLvSetWnd>(callBack);
}

void GuildPlayerLvSetWnd::SetData() {
    using enum GuildLevelLimitStepType;
    // The position links a value to its button and label: button 0 answers None and button 4
    // answers Setp4. A new order here must match the layout.
    static constexpr GuildLevelLimitStepType kSteps[] {None, Setp1, Setp2, Setp3, Setp4};
    for (size_t i = 0; i < _stepBtns.Count(); ++i) {
        // Buttons beyond the last step are hidden and get neither text nor handler. With 6 buttons
        // and 5 steps, the one at index 5 is hidden, and the next line keeps the index within the
        // array.
        _stepBtns[i]->Show(i < std::size(kSteps));
        if (i >= std::size(kSteps)) continue;
        _stepTexts[i]->text = GuildManager::GetGuildLevelLimitString(kSteps[i]);
        // The index is copied, so each button keeps its own. The array is static and still exists
        // when the press comes.
        _stepBtns[i]->Click.Add({this, [this, i] { Answer(kSteps[i]); }});
    }
}

void GuildOrientationSetWnd::Create(Action<GuildAtmosphereType> callBack) {
    Open<GuildOrientationSetWnd>(callBack);
}

void GuildOrientationSetWnd::SetData() {
    _relaxingBtn->Click.Add({this, [this] { Answer(GuildAtmosphereType::Relaxing); }});
    _seriousBtn->Click.Add({this, [this] { Answer(GuildAtmosphereType::Serious); }});
    _bestBtn->Click.Add({this, [this] { Answer(GuildAtmosphereType::Best); }});
}

void GuildConditionSetWnd::Create(Action<GuildJoinConditionType> callBack) {
    Open<GuildConditionSetWnd>(callBack);
}

void GuildConditionSetWnd::SetData() {
    _freeBtn->Click.Add({this, [this] { Answer(GuildJoinConditionType::Free); }});
    _applyBtn->Click.Add({this, [this] { Answer(GuildJoinConditionType::Apply); }});
}

}  // namespace game
