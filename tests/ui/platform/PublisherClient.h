#pragma once

#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "server/Publisher.h"
#include "tests/client/PublisherLine.h"
#include "tests/client/TestClient.h"
#include "ui/platform/QTMFacade.h"

#include <map>

namespace game {

/// A client whose publisher can be scripted. At the end of each test, the log must hold none of its secrets.
class PublisherClient : public TestClient, public Owner {
protected:
    static constexpr Text kAddress = "https://publisher.test";

    server::Publisher Publisher {Server, kAddress};
    PublisherLine Line {Publisher};
    /// Answers in the publisher's place, by a part of the address.
    std::map<std::string_view, HttpAnswer> Scripted;
    Array<HttpCall> Calls;
    /// What the log must not hold. The tokens that are sent and the build's cache key are added by themselves.
    Array<Text> Secrets;

    explicit PublisherClient(const Text& player = "");
    ~PublisherClient() override;

    static HttpAnswer Says(std::string_view content) { return {.Content = Bytes(content.begin(), content.end())}; }
    static HttpAnswer Silence() { return {.Result = HttpResult::ConnectionError, .Status = 0, .Error = "Timed out."}; }

    bool IsWaiting() override { return TestClient::IsWaiting() || Line.IsBusy(); }

    static QTMFacade& Facade() { return QTMFacade::Get(); }
    /// Makes a new facade and account client, as at the next start.
    void StartAgain();
    /// Asks the facade, which must call back once.
    std::optional<QTMHelper::UserData> GetUser();
    /// Has the pages of the publisher stay open until `Return`.
    static void HoldPages();
    /// The last page that was opened since the previous call; empty for none.
    Text TakePage();
    void Return(const Text& page, const Text& query);
    /// The last call whose address holds `part`.
    HttpCall CallTo(std::string_view part) const;

    /// Closes the alert and returns its text; empty without an alert.
    Text TakeAlert();
    Text Question() { return TextOf<AlertYesNoWnd>("_commentText"); }
    void Yes() { Click<AlertYesNoWnd>("_sureBtn"); }
    Array<Text> TakeErrors() override;

private:
    Array<LogLine> _log;
    Http::Script _web {[this](const HttpCall& call) { return Answer(call); }};

    HttpAnswer Answer(const HttpCall& call);
};

}  // namespace game
