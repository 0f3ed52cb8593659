#pragma once

#include "engine/scene/Component.h"
#include "ui/platform/marivel/APIUtil.h"
#include "ui/platform/marivel/ConfigLoader.h"
#include "ui/platform/marivel/DeepLink.h"

namespace game::novakit {

// Requests carry the names of these values.
enum class Language : uint8_t { en, zh, cn, jp, vi, phi, th, ms, in, de, fr, ru, es, ko };
ENUM(Language)
enum class Edition : uint8_t { R18, R15 };
ENUM(Edition)

/// The client of the publisher's account service. It needs the domains in `m_config`. Every operation calls back once; if it opens a page,
/// when that has answered or was replaced. Only a replaced binding never calls back.
class Novakit final : public Component {
    COMPONENT(Novakit)

public:
    Language language = Language::en;
    Edition platform = Edition::R18;
    std::optional<Config> m_config;

    /// The token of the login, kept between runs; empty without one.
    static Text Token();

    // Pages in the browser.

    /// Opens a page unless the publisher accepts the kept token. Ends the wait for any other page.
    Routine Login(Text gameId, Action<const ProfileResult&> callback);
    Routine Logout(Action<const LogoutResult&> callback);
    Routine AccountBindGame(Text gameId, Text gameAccount, Action<const BindProfileResult&> callback);
    /// Opens the page on which coins are bought. It sends no answer.
    void Purchase() const;
    /// True while a page is awaited that the player may have closed.
    bool MayPageBeClosed() const { return _deepLink.MayBeClosed(); }

    // Requests.

    using Posted = Action<const PostResult&>;
    Routine GetProfile(Action<const ProfileResult&> callback);
    Routine PostGuestLogin(Posted callback);
    Routine PostLogin(const Text& account, const Text& password, const Text& gameId, Posted callback);
    Routine PostAccountLoginBindGame(const Text& account, const Text& password, const Text& gameId, const Text& gameAccount,
                                     Posted callback);
    Routine PostCheckBindGameStatus(const Text& gameId, Posted callback);
    Routine PostAccountBindGame(const Text& gameId, const Text& gameAccount, Posted callback);

private:
    DeepLink _deepLink;

    static void SetToken(const Text& token);
    HttpHeader LanguageField() const;
    HttpHeader PlatformField() const;
    std::shared_ptr<DeepLink::Page> OpenPage(const Text& purpose, const Text& page, const Fields& ownFields);
    Routine ReadReturn(std::shared_ptr<DeepLink::Page> page, Text& returned, ProfileResult& profile);
    Routine ReadProfile(Text token, ProfileResult& profile);
    Routine Post(Text path, Fields fields, Posted callback);
};

/// What the game uses of the client. Before `Initialize` has succeeded, each operation fails at once.
struct MarivelSDK {
    /// May be run again after a failure.
    static Routine Initialize(Action<bool> callback, Language lang, Edition platform);
    /// Null before `Initialize` has succeeded.
    static Handle<Novakit> Client();

    static Text Token();
    static void SetLanguage(Language lang);
    static void SetPlatform(Edition platform);
    static Text GetLoginURL();
    static void OpenLogin(const Text& gameId, Action<const ProfileResult&> callback);
    static void OpenLogout(Action<const LogoutResult&> callback);
    static void OpenAccountBindGame(const Text& gameId, const Text& gameAccount, Action<const BindProfileResult&> callback);
    static void OpenPayment();
    static void PostAccountBindGame(const Text& gameId, const Text& gameAccount, Novakit::Posted callback);
};

}  // namespace game::novakit
