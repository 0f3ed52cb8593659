#pragma once

#include "core/Prelude.h"

#include <set>

namespace server {
class Player;
}

namespace game {

/// What has to hold whenever the player is back on the home screen, wherever it has been. Each finding is a sentence.
class HomeCheck {
public:
    /// With nothing in front of it.
    static bool IsAtHome();
    /// The objects, archives and locks that were not there at the first call. An archive that had failed by then may be the home screen's.
    Array<Text> FindLeftovers(const Array<Text>& failedArchives = {});
    /// Where the client's money, items, heroes, equipment, teams and stages are not the server's.
    static Array<Text> FindDifferences(server::Player& player);

private:
    std::optional<std::multiset<Text>> _atFirst;
};

/// The objects and locks that a window can take and has to give back, by name.
std::multiset<Text> ListTaken();

}  // namespace game
