/*
 * Serves over HTTP what a client needs to find and load the game, and writes the two files that
 * point it here. Answer asks the publisher first and then Find, which makes the status and
 * connection documents itself and reads anything else from the packed folder.
 */
#include "server/Deployment.h"

#include "engine/assets/AssetKind.h"
#include "engine/http/Http.h"
#include "engine/log/Log.h"
#include "libs/settings/SettingIO.h"
#include "libs/utilities/Format.h"
#include "server/Wording.h"

namespace server {

namespace {

// {0} is the address of this server and {1} the app's id. The client fills in {{0}}, the platform, {{2}}, the language, and {{3}}, the name
// of the data file.
constexpr std::string_view kOptions = R"({{
  "ConnectionUrl": "{0}/connection.xml",
  "ServerStatusUrl": "{0}/server_env",
  "SettingUrl": "{0}/{{2}}/{{3}}",
  "AssetBundleUrl": "{0}/{{0}}/",
  "H": false,
  "DevelopmentMode": false,
  "AppId": "{1}",
  "QtmAuthUrl": "{0}"
}}
)";

// Sets the flag whatever the caller's options say.
GameServerOptions WithPublisher(GameServerOptions options) {
    options.HasPublisher = true;
    return options;
}

}  // namespace

Deployment::Deployment(Text packedFolder, const Text& optionsFolder, GameServerOptions options)
    : _folder(std::move(packedFolder)),
      _game(WithPublisher(std::move(options))),
      _web([this](const engine::LocalServer::Request& request) { return Answer(request); }) {
    // The address comes from the web server, so it can be set only after that has been
    // constructed; both files below depend on it.
    _publisher.Address = _web.Address("");
    engine::WriteFile(optionsFolder + "/sb_opt.json", engine::AsBytes(Format(kOptions, _publisher.Address, Publisher::AppId)));
    engine::WriteFile(optionsFolder + "/" + Publisher::DomainFile, engine::AsBytes(_publisher.DomainDocument()));
}

std::string Deployment::Answer(const engine::LocalServer::Request& request) {
    if (request.IsForeign) return engine::LocalServer::Status("403 Forbidden");
    if (const std::optional<WebAnswer> said = _publisher.Answer(request)) {
        return said->Location.IsEmpty() ? engine::LocalServer::Ok(said->Content) : engine::LocalServer::LeadTo(said->Location);
    }
    Bytes content = Find(std::string_view(request.Target).substr(0, request.Target.find('?')));
    // Null means that nothing was found; an empty file is still answered with Ok.
    if (content.IsNull()) return engine::LocalServer::Status("404 Not Found");
    std::string answer = engine::LocalServer::Ok(engine::AsText(content));
    // HEAD gets the same header as GET, so only the content at the end is cut off.
    if (request.Method == "HEAD") answer.resize(answer.size() - content.Count());
    return answer;
}

Bytes Deployment::Find(std::string_view path) {
    if (const auto language = LanguageOfPath(path)) {
        auto noteLanguage = [&](Player& player) { NoteLanguage(player, *language); };
        // Goes through Change, so a client that is logged in is sent the resulting messages.
        engine::Guard("Deployment", "NoteLanguage", [&] { _game.Change(noteLanguage); });
    }
    auto bytes = [](std::string_view text) { return Bytes(text.begin(), text.end()); };
    if (path == "/server_env") return bytes(R"({"state": "1"})");
    if (path == "/connection.xml")
        return bytes(NX::Settings::SettingIO::WriteXml<game::ConnectionSetting>(std::array {_publisher.Connection()}, "connection"));
    // Decoded before the check, which would otherwise see "%2e%2e" where the file system gets
    // "..". The path has to begin with a slash, which is dropped here.
    Text name = engine::Url::Decode(path.substr(1));
    return engine::IsSafePath(name) ? engine::ReadFile(_folder + "/" + name) : Bytes();
}

}  // namespace server
