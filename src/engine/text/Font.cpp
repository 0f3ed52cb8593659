#include "engine/text/Font.h"

#include "engine/assets/XmlFile.h"
#include "engine/platform/Platform.h"

namespace engine {

namespace {

Asset<Font> defaultFont;

/// The same characters are written differently in each of these languages.
Text FamilyFor(std::string_view language) {
    if (language.starts_with("ja")) return "Noto Sans CJK JP";
    if (language.starts_with("ko")) return "Noto Sans CJK KR";
    if (language.starts_with("zh-CN")) return "Noto Sans CJK SC";
    return "Noto Sans CJK TC";
}

Text ReadFamily(const AssetFile& file) {
    XmlFile xml(file, "font");
    Text family = xml.Get<Text>(xml.Root(), "family");
    if (family.IsEmpty()) xml.Fail(xml.Root(), "a font needs a family.");
    return family;
}

}  // namespace

const AssetKind Font::Kind {"Font", ".ttf .otf .font", &Font::Decode, &Font::Finish};

AnyAsset Font::Decode(const AssetFile& file) {
    if (file.Path.ToLower().EndsWith(".font")) return Installed(ReadFamily(file));
    auto font = std::make_shared<Font>();
    font->_file = file.Content;
    return font;
}

void Font::Finish(AssetObject& asset) {
    auto& font = static_cast<Font&>(asset);
    if (font._family.IsEmpty()) font.Install();
}

Asset<Font> Font::Installed(Text family) {
    auto font = std::make_shared<Font>();
    font->Name = font->_family = std::move(family);
    return font;
}

Asset<Font> Font::Test() {
    static const Asset<Font> font = [] {
        Asset<Font> made = Installed("Noto Sans Mono CJK TC");
        made->Name = "Test";
        return made;
    }();
    return font;
}

const Asset<Font>& Font::Default() {
    if (!defaultFont) defaultFont = Installed(FamilyFor(Platform::Language()));
    return defaultFont;
}

void Font::SetDefault(Asset<Font> font) {
    defaultFont = std::move(font);
}

}  // namespace engine
