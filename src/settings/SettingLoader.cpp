/*
 * Fills a registry from the kind of source that a path turns out to be: the guessed client
 * project, a folder of table files, a single data file, or the web. The cases are tried in that
 * order and the first that fits wins, so the disk comes before the web. Folders and web tables are
 * read as XML, file by file, while a data file is deserialized whole. Only the data file route
 * sets `SettingBytesHash` here.
 */
#include "settings/SettingLoader.h"

#include "libs/settings/SettingIO.h"
#include "libs/utilities/Logger.h"
#include "libs/utilities/Utility.h"
#include "settings/Captions.h"
#include "settings/GameSettingContext.h"
#include "settings/GameTools.h"

#include <filesystem>
#include <iostream>

namespace game {

namespace {

std::filesystem::path ToPath(const Text& text) {
    return std::string(text);
}

void LoadFolder(SettingContext& context, const Text& folder) {
    // Matters for the guessed folder too, because its last part can come from a text file and need
    // not exist.
    if (!std::filesystem::is_directory(ToPath(folder))) throw ArgumentError("Argument shared-setting-path not found: " + folder);
    context.LoadFromXmlFilesTogether([&](std::string_view file) { return ReadTableFile(folder, file); });
}

void LoadDataFile(SettingContext& context, std::span<const uint8_t> file, const SettingContextSeriailizationOptions& options) {
    SettingContextSeriailizationExtensions::LoadFromSerializeStream(context, file, options);
    // Comes after the load, so a file that makes it throw is neither logged nor recorded as the
    // current one.
    Text hash = GameTools::ByteArrayToString(Utility::MD5Hash(file));
    Logger::Instance().Notice("Load setting from http serialization Hash: {0}", hash);
    // Another kind of registry can be loaded as well; it just does not get the hash.
    if (auto game = dynamic_cast<GameSettingContext*>(&context)) game->SettingBytesHash = hash;
}

/// Adds a file's name to the path of an address, before its query.
Text FileAddress(const Text& address, std::string_view file) {
    // The file's name has to go before the query: "tables?v=3" and "item.xml" give
    // "tables/item.xml?v=3". Without a query or fragment, the path is the whole address and
    // nothing follows the name.
    std::string_view path = address.View().substr(0, address.View().find_first_of("?#"));
    return Format("{0}/{1}{2}", path, file, address.View().substr(path.size()));
}

void LoadGuessed(SettingContext& context) {
    Text project;
    if (!SettingLoader::GuessClientProjectSetting(project)) throw ArgumentError("Try guess client project setting not found");
    Text variant = "jp", chosen = project + "/default.txt";
    // "jp" serves unless default.txt names another folder. Line breaks are removed, since one at
    // the end of the file would become part of the folder's name.
    if (std::filesystem::is_regular_file(ToPath(chosen))) variant = SettingIO::LoadFile(chosen).Replace("\r", "").Replace("\n", "");
    Text folder = Format("{0}/{1}", project, variant);
    Text found = "Find client project setting folder: " + folder;
    std::cout << found << std::endl;
    Logger::Instance().Notice(found);
    LoadFolder(context, folder);
}

}  // namespace

bool SettingLoader::LoadGameSetting(SettingContext& context, const Text& settingPath, const SettingContextSeriailizationOptions& options,
                                    const Download& download) {
    Logger& log = Logger::Instance();
    bool isOnWeb = settingPath.StartsWith("http");
    if (settingPath.IsEmpty()) {
        log.Warning("The shared-setting-path argument not assign.");
        return false;
    }
    if (settingPath == "{GUESS_CLIENT_PROJECT_SETTING}") {
        LoadGuessed(context);
    } else if (std::filesystem::is_directory(ToPath(settingPath))) {
        log.Notice("Load shared setting folder: {0}", settingPath);
        LoadFolder(context, settingPath);
    } else if (std::filesystem::is_regular_file(ToPath(settingPath))) {
        log.Notice("Load shared setting from local path to serialization file: {0}", settingPath);
        Text file = SettingIO::LoadFile(settingPath);
        // `file` is used as a plain buffer of bytes. The span only borrows it, so it has to live
        // until the load is done.
        LoadDataFile(context, {reinterpret_cast<const uint8_t*>(file.View().data()), file.Length()}, options);
    } else if (isOnWeb && !download) {
        // Stands before both web cases, so they can call `download` without a test of their own.
        throw NotSupported("This program cannot load settings from the web: " + settingPath);
    } else if (isOnWeb && settingPath.EndsWith(".bytes")) {
        // The current ticks make each address a new one, so that a cache on the way does not
        // answer with an older file.
        Text address = Format("{0}?v={1}", settingPath, DateTime::UtcNow().Ticks);
        log.Notice("Load shared setting from web path to serialization file: {0}", address);
        LoadDataFile(context, download(address), options);
    } else if (isOnWeb) {
        log.Notice("Load shared setting from web path to xml files: {0}", settingPath);
        context.LoadFromXmlFiles([&](const LoadXmlFileStep& step) {
            // Each table is a download of its own. The bytes are kept in a variable because
            // `LoadXml` gets a view of them.
            Bytes file = download(FileAddress(settingPath, step.FileName));
            step.LoadXml({reinterpret_cast<const char*>(file.begin()), file.Count()});
        });
    } else {
        throw ArgumentError("Unrecognized setting file path: " + settingPath);
    }
    return true;
}

bool SettingLoader::GuessClientProjectSetting(Text& path) {
    for (auto folder = std::filesystem::current_path();; folder = folder.parent_path()) {
        auto setting = folder / "client" / "Assets" / "Resources" / "setting";
        if (std::filesystem::is_directory(setting)) {
            // `path` is written only on success and otherwise stays as it was.
            path = setting.string();
            return true;
        }
        // The root is its own parent. The test comes after the search, so the root itself is
        // searched before the climb ends.
        if (folder == folder.parent_path()) return false;
    }
}

}  // namespace game
