#pragma once

#include "engine/assets/Asset.h"

namespace engine {

class AssetFile;

/// A font file, or a `.font` file that names an installed one: `<font family="Noto Sans CJK TC"/>`. Characters that a font lacks come from
/// the fonts of the system.
class Font final : public AssetObject {
public:
    static const AssetKind Kind;

    /// A font that is installed, by the name of its family.
    static Asset<Font> Installed(Text family);
    /// The built-in font "Test": every character is half as wide as it is high, or as wide, so measured sizes are equal on every machine.
    static Asset<Font> Test();

    /// For texts that name no font.
    static const Asset<Font>& Default();
    static void SetDefault(Asset<Font> font);

    const Text& Family() const { return _family; }

private:
    Text _family;
    Bytes _file;  // the content, until the font is installed

    static AnyAsset Decode(const AssetFile& file);
    static void Finish(AssetObject& asset);
    void Install();
};

}  // namespace engine
