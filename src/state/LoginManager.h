#pragma once

#include "core/Game.h"

namespace game {

/// Short for `Game::GetRequiredService`: `Service<HeroManager>().GetHero(heroId)`.
template <class T>
T& Service() {
    return Game::GetRequiredService<T>();
}

/// A manager whose records come with the login. It is found under this type too, and is ready when its load message was handled.
class ILoginDataWaitable {
public:
    virtual ~ILoginDataWaitable() = default;
    virtual bool LoginDataReady() const = 0;
    virtual void ResetReady() = 0;
    /// Another account has logged in.
    virtual void ForgetPlayer() = 0;
};

/// The base of the managers: `class StageManager final : public LoginManager<StageManager>`, and in the source file
/// `static const ManagerService<StageManager> service;`.
///
/// A manager forgets a player by being assigned a new one of its class, so no member can be overlooked. Subscribers stay, since assigning
/// an `Event` changes nothing. Hence nothing of the player may stand in a static member.
template <class Self>
class LoginManager : public ILoginDataWaitable {
public:
    bool LoginDataReady() const override { return _ready; }
    void ResetReady() override { _ready = false; }
    void ForgetPlayer() override { static_cast<Self&>(*this) = Self(); }

protected:
    void SetReady() { _ready = true; }

private:
    bool _ready = false;
};

template <class T>
using ManagerService = AutoInjectService<T, ILoginDataWaitable>;

}  // namespace game
