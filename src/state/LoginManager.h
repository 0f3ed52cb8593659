#pragma once

#include "core/Game.h"

namespace game {

/// A manager whose records come with the login. It is ready once its load message was handled.
class ILoginDataWaitable {
public:
    virtual ~ILoginDataWaitable() = default;
    virtual bool LoginDataReady() const = 0;
    virtual void ResetReady() = 0;
    virtual void ForgetPlayer() = 0;
};

/// The base of the managers: `class StageManager final : public LoginManager<StageManager>`, and in the source file
/// `static const ManagerService<StageManager> service;`.
///
/// `ForgetPlayer` assigns a new manager to this one, so nothing of the player may be kept in a static member. Subscribers stay, since
/// assigning an `Event` changes nothing.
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
