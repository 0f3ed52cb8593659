#pragma once

#include "server/Player.h"

namespace server {

/// What the server does for one type of request: a function that checks, charges, grants and stores. The reply begins as a success, and the
/// fields that the rule leaves empty are filled from what has changed (Replies.h).
struct Rule {
    const TypeInfo* Request;
    std::function<void(Player& player, const Ref<ProtocolBase>& request, const Ref<ProtocolBase>& reply)> Run;

    template <class T>
    Rule(void (*run)(Player& player, const T& request, typename T::Reply& reply))
        : Request(&TypeOf<T>()), Run([run](Player& player, const Ref<ProtocolBase>& request, const Ref<ProtocolBase>& reply) {
              run(player, *request.As<T>(), *reply.As<typename T::Reply>());
          }) {}
    /// For a request that has no reply.
    template <class T>
    Rule(void (*run)(Player& player, const T& request))
        : Request(&TypeOf<T>()),
          Run([run](Player& player, const Ref<ProtocolBase>& request, const Ref<ProtocolBase>&) { run(player, *request.As<T>()); }) {}
};

/// Registers a feature's rules, at the end of its file: `const Rules rules {AddAP, AddBP};`
struct Rules {
    /// Throws for a request that has a rule already.
    Rules(std::initializer_list<Rule> rules);
    /// Null when the request has none.
    static const Rule* Find(const TypeInfo& request);
};

/// Functions that run on the same occasion. A feature registers its own in its file: `const OnLogin onLogin {GiveLoginGifts};`
/// `Occasion` keeps hooks apart that have the same arguments.
template <class Occasion, class... A>
struct Hook {
    Hook(std::initializer_list<void (*)(Player& player, A...)> runs) { All().insert(All().end(), runs); }
    static void Run(Player& player, A... arguments) {
        for (auto run : All()) run(player, arguments...);
    }
    /// For callers that go on when one of the functions throws.
    static auto& All() {
        static std::vector<void (*)(Player&, A...)> all;
        return all;
    }
};

}  // namespace server
