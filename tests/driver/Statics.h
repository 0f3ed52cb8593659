#pragma once

namespace game {

/// Makes the client forget all that it keeps outside of its objects and services, as the end of the program would.
void ResetStatics();

}  // namespace game
