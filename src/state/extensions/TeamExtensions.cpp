/*
 * Makes deep copies of a team, so edits to the copy leave the original's members alone; null gives
 * null.
 */
#include "state/extensions/TeamExtensions.h"

namespace game {

Ref<TeamData> TeamExtensions::Clone(const Ref<TeamData>& team) {
    if (!team) return nullptr;
    Ref<TeamData> copy = New(*team);
    // Copying the team copies only the references, so each member is cloned in place.
    for (Ref<TeamMemberData>& member : copy->Members) member = Clone(member);
    return copy;
}

Ref<TeamMemberData> TeamExtensions::Clone(const Ref<TeamMemberData>& member) {
    return member ? New(*member) : nullptr;
}

}  // namespace game
