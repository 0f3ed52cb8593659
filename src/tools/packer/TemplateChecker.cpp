#include "tools/packer/TemplateChecker.h"

#include "engine/assets/Archive.h"
#include "engine/log/Log.h"
#include "engine/template/Template.h"
#include "tools/sources/Content.h"

#include <pugixml.hpp>

namespace game {

using NX::Bytes;
using NX::Text;

/// Data files lie in the same folders; their root elements have small letters. What is no XML may have been meant as a template.
static bool IsTemplate(const Text& path, const Bytes& content) {
    if (!path.EndsWith(".xml") && !path.EndsWith(".scene")) return false;
    pugi::xml_document document;
    if (!document.load_buffer(content.begin(), content.Count())) return true;
    char first = document.document_element().name()[0];
    return first < 'a' || first > 'z';
}

Text FindTemplateFaults(const std::shared_ptr<const engine::FileSource>& files) {
    // Else the program's own files would be found first, where they are still sources.
    if (auto own = FilesBelow(files, "Assets/Resources/"); !own->Paths().IsEmpty()) engine::BuiltIn::Use(engine::Archive::Open(own));
    engine::Archive assets = engine::Archive::Open(files);
    engine::Log::Capture log;
    Text faults;
    for (uint32_t i = 0; i < files->Paths().Count(); ++i) {
        const Text& path = files->Paths()[i];
        if (!IsTemplate(path, files->Read(i))) continue;
        if (path.EndsWith(".scene")) {
            engine::FindAsset<engine::Scene>(path);
        } else {
            engine::FindAsset<engine::Template>(path);
        }
        for (const engine::LogLine& line : log.Take()) {
            if (line.Level == engine::LogLevel::Info) continue;
            faults += (line.Message.Contains(path) ? "" : path + ": ") + line.Message + "\n";
        }
    }
    return faults;
}

}  // namespace game
