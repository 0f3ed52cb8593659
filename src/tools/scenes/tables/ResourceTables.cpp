#include "tools/scenes/tables/ResourceTables.h"

#include "core/Game.h"
#include "core/language/LanguageController.h"
#include "engine/platform/Files.h"
#include "engine/platform/Platform.h"
#include "engine/routine/Work.h"
#include "libs/utilities/Format.h"
#include "settings/Captions.h"
#include "settings/GameSettingContext.h"
#include "tools/packer/TablePacker.h"

#include <filesystem>

namespace game {

// The only folder, named for the language in which the tables are written.
constexpr std::string_view kFolder = "setting/tw";

Routine LoadSettingFromResourceXmlFile(Text language, std::span<const std::string_view> only) {
    co_await NextFrame();  // first, new labels take their captions from the old tables
    if (language.IsEmpty()) language = LanguageController::LanguageKey();
    const double start = Clock::RealNow();
    auto& settings = Service<GameSettingContext>();
    settings.Clear();
    const Text folder = Format("{0}/Resources/{1}", Platform::ProgramData(), kFolder);
    XmlLoad load = settings.LoadFromXmlFilesWithoutCallFinished();
    int32_t count = 1;
    for (LoadXmlFileStep step; load.Next(step);) {
        const std::string_view name = step.FileName.substr(0, step.FileName.rfind('.'));
        if (!only.empty() && std::ranges::find(only, name) == only.end()) continue;
        const Text path = Format("{0}/{1}", kFolder, name);
        if (!std::filesystem::exists(std::string(Format("{0}/{1}", folder, step.FileName)))) {
            Log::Warning("Resource not found. " + path);
            continue;
        }
        Log::Info(Format("Load '{0}' {1}/{2}", path, count++, step.Total));
        try {
            co_await Work {
                [step, folder, language] { step.LoadXml(TablePacker::Translate(ReadTableFile(folder, step.FileName), language)); }};
        } catch (const std::exception& fault) {
            Log::Error(Format("Load '{0}' fail: {1}", path, fault.what()));
        }
    }
    try {
        settings.OnLoadFinished();
        Log::Info(Format("LoadSettingFromResourceXmlFile: {{ Elapsed = {0:0.000} s }}", Clock::RealNow() - start));
    } catch (const std::exception& fault) {
        Log::Error(Format("Load setting finish check fail: {0}", fault.what()));
    }
}

}  // namespace game
