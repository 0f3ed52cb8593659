#pragma once

#include "settings/GameSettingContext.h"

#include <map>
#include <set>

namespace game {

/// Makes a data file for each language from the table files. These hold translations side by side: `Name` in the language after which their
/// folder is named, `Name.jp` in Japanese. Columns of lists are translated in the same way.
class TablePacker {
public:
    /// `folder` holds the folder of the table files, which is named after their language, like "tw".
    explicit TablePacker(const Text& folder);

    /// The tables' own language first, then those into which the first row of string.xml is translated.
    const Array<Text>& Languages() const { return _languages; }
    /// Loads all tables in a language. Throws if one is broken.
    std::unique_ptr<GameSettingContext> Load(const Text& language) const;
    /// The data file of a language. The client needs the same pass phrase.
    Bytes Pack(const Text& language, const Text& secret) const;

    /// The table files by name, with the texts and captions of one language, for clients that load such files.
    std::map<Text, Bytes> Files(const Text& language) const;
    /// One of these files.
    Text Read(std::string_view file, const Text& language) const;

    /// Lists the texts in tables that lack a language, one a line. A column holds texts when any of its rows is translated.
    Text FindUntranslated() const;
    /// Lists the texts in stories and drawings that lack a language, anywhere below the content folder.
    Text FindUntranslatedWords(const Text& content) const;
    /// Lists the program's own texts that lack a language. `folder` holds a folder for each language.
    Text FindUntranslatedLocal(const Text& folder) const;

    /// The table file with the texts of one language alone.
    static Text Translate(const Text& xml, const Text& language);

private:
    Text _tables;
    Array<Text> _languages;

    std::set<Text> FileNames() const;
};

}  // namespace game
