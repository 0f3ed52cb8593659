#pragma once

#include "server/Rule.h"

// The server's own texts, in the player's language.

namespace server {

/// The same words in English, Chinese and Japanese.
using Phrase = std::array<std::string_view, 3>;

Text Say(Player& player, const Phrase& phrase);

/// A gift's comment, which the client looks up itself: CaptionToken("Gifts.Welcome").
Text CaptionToken(std::string_view caption);

/// The language of the tables at a path like "/jp/settings.bytes", as an index into `Phrase`; none for other paths. No request tells it.
std::optional<size_t> LanguageOfPath(std::string_view path);
/// Sets the player's language, and puts the texts that are stored with the player into it.
void NoteLanguage(Player& player, size_t language);
/// Translates stored texts that a client shows as they are, like news: `const OnLanguage reword {RewordNews};`
using OnLanguage = Hook<struct LanguageChanged>;
/// If the text begins with one of the sample phrases, puts that phrase into the player's language.
void Reword(Player& player, Text& text);

}  // namespace server
