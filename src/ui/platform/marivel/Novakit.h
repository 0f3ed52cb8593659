#pragma once

#include "engine/scene/Component.h"
#include "ui/platform/marivel/APIUtil.h"
#include "ui/platform/marivel/ConfigLoader.h"
#include "ui/platform/marivel/DeepLink.h"

namespace game::novakit {

// Both travel as their names.
enum class Language : uint8_t { en, zh, cn, jp, vi, phi, th, ms, in, de, fr, ru, es, ko };
ENUM(Language)
enum class Edition : uint8_t { R18, R15 };
ENUM(Edition)

/// The client of the publisher's account service, once its domains are known. Every operation calls back once. One that opens a page does
/// so when that leads back, or when another page replaces it; only a binding then never calls back.
class Novakit final : public Component {
    COMPONENT(Novakit)

public:
    Language language = Language::en;
    Edition platform = Edition::R18;
    std::optional<Config> m_config;

    /// Of the login, kept between runs; empty without one.
    static Text Token();

    // Pages in the browser.

    /// Opens no page while the kept token holds. Gives up what another page was still open for.
    Routine Login(Text gameId, Action<const ProfileResult&> callback);
    Routine Logout(Action<const LogoutResult&> callback);
    Routine AccountBindGame(Text gameId, Text gameAccount, Action<const BindProfileResult&> callback);
    /// The page on which coins are bought. It does not lead back.
    void Purchase() const;
    /// A page is awaited, and the player may have closed it.
    bool MayPageBeClosed() const { return m_deepLink.MayBeClosed(); }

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
    DeepLink m_deepLink;

    static void SetToken(const Text& token);
    HttpHeader LanguageField() const;
    HttpHeader PlatformField() const;
    std::shared_ptr<DeepLink::Page> OpenPage(const Text& purpose, const Text& page, const Fields& ownFields);
    Routine ReadReturn(std::shared_ptr<DeepLink::Page> page, Text& returned, ProfileResult& profile);
    Routine ReadProfile(Text token, ProfileResult& profile);
    Routine Post(Text path, Fields fields, Posted callback);
};

/// What the game calls of it. Before `Initialize` has reported success, each operation fails at once.
struct MarivelSDK {
    /// May be run again after a failure.
    static Routine Initialize(Action<bool> callback, Language lang, Edition platform);
    /// Null before that has worked.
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
