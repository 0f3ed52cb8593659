#pragma once

namespace game {

/// Which edition the player sees. The client calls it `GameDefine::IsR18`; it stands here since the rules name pictures by it.
struct Edition {
    /// The deployment's options set it, and then the publisher's user.
    static inline bool IsR18 = false;
};

}  // namespace game
