#pragma once

#include <pugixml.hpp>
#include <string_view>

namespace game {

/// Leaves only the texts of one language in an element and all below it. Translations stand side by side: `text` in the language of the
/// tables, `text.jp` in Japanese. Lists are translated in the same way. A text that lacks the language stays as it is.
void Translate(pugi::xml_node element, std::string_view language);

}  // namespace game
