#pragma once

#include "settings/GameSettingContext.h"

#include <map>
#include <set>

namespace game {

/// Makes the data file of each language from the table files. Those hold their texts side by side: `Name` in the language that the folder
/// is called after, `Name.jp` in Japanese; columns of lists in the same way.
class TablePacker {
public:
    /// `folder` has the table files in a folder of its own for the language in which they are written, like "tw".
    explicit TablePacker(const Text& folder);

    /// That language first, then those into which the table of texts is translated.
    const Array<Text>& Languages() const { return _languages; }
    /// Throws what the load throws for a broken table.
    std::unique_ptr<GameSettingContext> Load(const Text& language) const;
    /// The same as a data file. The client needs the same pass phrase.
    Bytes Pack(const Text& language, const Text& secret) const;

    /// The table files of a language by their names, for clients that load those: with the captions, and each text in that language.
    std::map<Text, Bytes> Files(const Text& language) const;
    /// One of them.
    Text Read(std::string_view file, const Text& language) const;

    /// The texts that lack a language, a line each. A column holds texts when any of its rows is translated.
    Text FindUntranslated() const;
    /// The same for the stories and the words in drawings, anywhere below the content folder.
    Text FindUntranslatedWords(const Text& content) const;
    /// The same for the texts that come with the program, which have a folder for each language.
    Text FindUntranslatedLocal(const Text& folder) const;

    /// A table file with the texts of a language in place of the others.
    static Text Translate(const Text& xml, const Text& language);

private:
    Text _tables;
    Array<Text> _languages;

    std::set<Text> FileNames() const;
};

}  // namespace game
