#pragma once

namespace game {

/// Which edition the player sees; `GameDefine::IsR18` in the client. The rules need it for the names of pictures.
struct Edition {
    /// Set by the deployment's options, and again by the player's account at the publisher.
    static inline bool IsR18 = false;
};

}  // namespace game
