#pragma once

#include "core/Prelude.h"
#include "engine/scene/World.h"

#include <typeindex>

namespace NX {
struct LogRecord;
}

namespace game {

/// Hands out the services that the whole client shares: the tables, the network, the managers and the message handlers.
///
///     Service<HeroManager>().GetHero(heroId)
///
/// A class becomes a service by one line in its source file, which also names the other types that it is found under:
///
///     static const AutoInjectService<HeroManager, ILoginDataWaitable> service;
///
/// It is made when somebody first asks for it and lives as long as the program. A component comes with an object of its own, which is
/// named after the class and survives scene changes. Services ask for each other when they need them, never in their constructors.
class Game {
public:
    /// Throws `InvalidOperation` when nothing is registered.
    template <class T>
    static T& GetRequiredService() {
        if (T* service = GetService<T>()) return *service;
        ThrowMissing(typeid(T));
    }
    /// Null when nothing is registered.
    template <class T>
    static T* GetService() {
        return static_cast<T*>(Find(typeid(T)));
    }
    /// Everything that is registered under this type.
    template <class T>
    static std::vector<T*> GetServices() {
        std::vector<T*> services;
        for (void* service : FindAll(typeid(T))) services.push_back(static_cast<T*>(service));
        return services;
    }
    /// Until `Clear`, this object is the service. For tests, which share what is slow to make.
    template <class T>
    static void Lend(T& service) {
        Lend(typeid(T), &service);
    }
    /// Ends all services except components. Whoever asks again gets new ones. For tests and for the end of the program.
    static void Clear();

    /// Runs once before the first scene: lets the library logger write to the engine log and sets the pace of the frames.
    static void BeforeSceneLoad();

    struct NxLogger {
        static void Init();
        static void CallBack(const LogRecord& log);
    };

private:
    template <class, class...>
    friend class AutoInjectService;

    static void Register(std::type_index service, void* (*get)());
    static void Lend(std::type_index type, void* service);
    static void OnClear(void (*end)());
    static void* Find(std::type_index service);
    static std::vector<void*> FindAll(std::type_index service);
    [[noreturn]] static void ThrowMissing(const std::type_info& service);
};

/// Short for `Game::GetRequiredService`.
template <class T>
T& Service() {
    return Game::GetRequiredService<T>();
}

/// See `Game`.
template <class T, class... As>
class AutoInjectService {
public:
    AutoInjectService() {
        Game::Register(typeid(T), [] { return static_cast<void*>(&Get()); });
        (Game::Register(typeid(As), [] { return static_cast<void*>(static_cast<As*>(&Get())); }), ...);
    }

private:
    static T& Get() {
        if constexpr (std::derived_from<T, Component>) {
            static Handle<T> service;
            if (!service) service = World::FindFirst<T>();
            if (!service) {
                Handle<SceneObject> object = World::Make(T::StaticInfo().Name);
                object->KeepAcrossScenes();
                service = object->Add<T>();
            }
            return *service;
        } else {
            static std::unique_ptr<T> service;
            if (!service) {
                service = std::make_unique<T>();
                Game::OnClear([] { service.reset(); });
            }
            return *service;
        }
    }
};

}  // namespace game
