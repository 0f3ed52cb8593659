#include "tools/packer/TemplateChecker.h"

#include "core/language/StringSettingToText.h"
#include "engine/assets/Archive.h"
#include "engine/assets/XmlFile.h"
#include "engine/log/Log.h"
#include "engine/template/Template.h"
#include "settings/StringSetting.h"
#include "tools/sources/Content.h"

namespace game {

/// Data files lie in the same folders; their root elements have small letters. What is no XML may have been meant as a template.
static bool IsTemplate(const Text& path, const Bytes& content) {
    if (!path.EndsWith(".xml") && !path.EndsWith(".scene")) return false;
    pugi::xml_document document;
    if (!document.load_buffer(content.begin(), content.Count())) return true;
    char first = document.document_element().name()[0];
    return first < 'a' || first > 'z';
}

static Text FindUnknownTexts(const Template& layout, const StringTable& texts) {
    Text faults;
    for (const Handle<SceneObject>& root : layout.Objects()->Roots()) {
        for (const auto& label : root->AllBelow<StringSettingToText>(true)) {
            if (label->Id() == 0 || texts.Find(label->Id())) continue;
            faults +=
                Format("{0}: there is no text {1}.\n", layout.Path, label->StringId ? Format("{0}", label->StringId) : label->Caption);
        }
    }
    return faults;
}

/// Signs, numbers and abbreviations like "Lv." or "SSR" read the same in every language.
static bool HasWords(std::string_view text) {
    int letters = 0;
    for (unsigned char c : text) {
        letters = std::islower(c) ? letters + 1 : 0;
        if (letters == 3 || (c >= 0xE3 && c <= 0xE9)) return true;  // the first bytes of kana and Han characters
    }
    return false;
}

static Text WhyNotInLayout(const Text& path, std::string_view name, std::string_view value) {
    if (Color color; value.starts_with('#') && Color::TryParse(value, color)) return "take a colour of the theme, like $ink.";
    if (name == "fontSize" && !value.starts_with('$')) return "take a look of the theme in place of a font size.";
    // What is built in is also seen before there are tables.
    bool isText = (name == "text" || name == "placeholder") && path.StartsWith("Assets/Bundles/") && !value.starts_with('$');
    return isText && HasWords(value) ? "words need a caption, so that they are translated." : "";
}

static Text FindOwnLooks(const Text& path, Bytes content) {
    AssetFile file;
    file.Path = path;
    file.Content = std::move(content);
    XmlFile xml(file);
    Text faults;
    for (const pugi::xpath_node& found : xml.Root().select_nodes("descendant-or-self::*/@*")) {
        Text why = WhyNotInLayout(path, found.attribute().name(), found.attribute().value());
        if (!why.IsEmpty()) faults += xml.PlaceOf(found.parent(), found.attribute()).Describe(why) + "\n";
    }
    return faults;
}

Text FindTemplateFaults(const std::shared_ptr<const engine::FileSource>& files, const StringTable& texts) {
    // Else the program's own files would be found first, where they are still sources.
    if (auto own = FilesBelow(files, "Assets/Resources/"); !own->Paths().IsEmpty()) engine::BuiltIn::Use(engine::Archive::Open(own));
    engine::Archive assets = engine::Archive::Open(files);
    engine::Log::Capture log;
    Text faults;
    for (uint32_t i = 0; i < files->Paths().Count(); ++i) {
        const Text& path = files->Paths()[i];
        if (!IsTemplate(path, files->Read(i))) continue;
        Asset<Template> built = path.EndsWith(".scene") ? Asset<Template>(FindAsset<Scene>(path)) : FindAsset<Template>(path);
        if (built) faults += FindUnknownTexts(*built, texts);
        if (built && path.Contains("/GUI/")) faults += FindOwnLooks(path, files->Read(i));
        for (const engine::LogLine& line : log.Take()) {
            if (line.Level == engine::LogLevel::Info) continue;
            faults += (line.Message.Contains(path) ? "" : path + ": ") + line.Message + "\n";
        }
    }
    return faults;
}

}  // namespace game
