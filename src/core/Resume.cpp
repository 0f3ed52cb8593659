#include "core/Resume.h"

#include "core/Game.h"
#include "network/Network.h"

namespace game {

Resume::Resume(Options options) {
    Service<Network>().WndSendReconnect(options.FullCheck, {this, [this] { _isResumed = true; }}, {this, [this] { _isResumed = false; }});
}

}  // namespace game
