#pragma once

#include "core/Prelude.h"
#include "engine/routine/Routine.h"

namespace game::novakit {

/// Where the publisher's services are.
struct Config {
    Text MerchantId = "", ServiceId = "";
    Text Domain, PaymentDomain;

    Text ApiDomain() const { return Domain + "/api"; }
};

/// Finds the publisher, whose domains change. A document lists them, and the addresses of its own newest version, which is kept for the
/// next start. The first version comes with the program, or lies beside the deployment's options.
struct ConfigLoader {
    /// Calls `found` with the first domain that answers. When none does, it is not called.
    static Routine Load(Text fileName, Action<const Config&> found);
};

}  // namespace game::novakit
