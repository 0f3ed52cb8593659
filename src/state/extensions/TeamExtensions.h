#pragma once

#include "core/Prelude.h"
#include "protocol/records/Teams.h"

namespace game {

/// Copies for the team editor to change.
struct TeamExtensions {
    static Ref<TeamData> Clone(const Ref<TeamData>& team);
    static Ref<TeamMemberData> Clone(const Ref<TeamMemberData>& member);
};

}  // namespace game
