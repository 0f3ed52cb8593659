/*
 * Fills an explore slot with what only this screen shows: the event picture, the end time and the
 * proficiency gain.
 */
#include "ui/stages/explore/ExploreObj.h"

#include "core/GameTime.h"
#include "core/Widgets.h"
#include "state/extensions/ItemExtensions.h"

namespace game {

COMPONENT_FIELDS(ExploreObj, _exploreEventBgAtlas, _eventBg, _eventTime, _getProficiency)

static constexpr uint32_t kOpenUntil = 9510, kMastery = 9538;

// The cast relies on this slot being given only ExploreSetting rows.
void ExploreObj::SetXmlData() {
    ExploreSlot::SetXmlData();
    const auto& xml = static_cast<const ExploreSetting&>(*Xml);
    _getProficiency->text = FormatString(kMastery, xml.SkillProficiencyAdd);
    _eventBg->Show(!xml.EventBg.IsEmpty());
    if (!xml.EventBg.IsEmpty()) ItemExtensions::SetIcon(xml.EventBg, _eventBg, _exploreEventBgAtlas);
    // A default end time means no limit, so the text is emptied.
    _eventTime->text = xml.EndTime == DateTime() ? Text("") : FormatString(kOpenUntil, GameTimeText(xml.EndTime));
}

}  // namespace game
