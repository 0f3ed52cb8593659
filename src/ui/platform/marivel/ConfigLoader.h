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

/// Finds the publisher, whose domains change. A document lists them, and where to get its own newest version, which is kept for the next
/// start. The first one comes with the program, or lies beside the deployment's options.
struct ConfigLoader {
    /// `found` gets the first domain that answers. If none does, it is not called.
    static Routine Load(Text fileName, Action<const Config&> found);
};

}  // namespace game::novakit
