#pragma once

#include "settings/Captions.h"
#include "settings/StringWrap.h"

namespace server {

/// A gift's comment that each client reads in its own language: CaptionToken("Gifts.Welcome").
inline game::Text CaptionToken(std::string_view caption) {
    return game::StringWrap::CreateStringIdToken(game::TextId(caption));
}

}  // namespace server
