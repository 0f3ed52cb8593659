#pragma once

#include "core/Prelude.h"

#include <set>

namespace server {
class Player;
}

namespace game {

/// Checks what must hold whenever the player is back on the home screen. Each finding is a sentence.
class HomeCheck {
public:
    /// True when the home screen is open with nothing in front of it.
    static bool IsAtHome();
    /// The objects, archives and locks that were not there at the first call. Archives that had failed by then don't count: the home
    /// screen may need them.
    Array<Text> FindLeftovers(const Array<Text>& failedArchives = {});
    /// Tells where the client's money, items, heroes, equipment, teams and stages differ from the server's.
    static Array<Text> FindDifferences(server::Player& player);

private:
    std::optional<std::multiset<Text>> _atFirst;
};

/// Names the objects and locks that exist now. A window must leave none of its own.
std::multiset<Text> ListTaken();

}  // namespace game
