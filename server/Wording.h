#pragma once

#include "server/Rule.h"

// The server's own texts, in the player's language.

namespace server {

/// The same words in English, Chinese and Japanese.
using Phrase = std::array<std::string_view, 3>;

Text Say(Player& player, const Phrase& phrase);

/// A gift's comment, which the client looks up itself: CaptionToken("Gifts.Welcome").
Text CaptionToken(std::string_view caption);

/// No request tells the language, but the address of the tables does: "/jp/settings.bytes". Nothing for any other path.
std::optional<size_t> LanguageOfPath(std::string_view path);
/// What the player has of the server's texts is put into that language.
void NoteLanguage(Player& player, size_t language);
/// For what a client shows as it comes, like news: `const OnLanguage reword {RewordNews};`
using OnLanguage = Hook<>;
/// Puts the sample phrase that the text begins with into the noted language.
void Reword(Player& player, Text& text);

}  // namespace server
