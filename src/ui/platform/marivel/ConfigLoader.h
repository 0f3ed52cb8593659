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

/// Finds the publisher, whose domains move. A document lists them, and where to get its own newest version; that is kept for the next
/// start. The first one comes with the program, or lies beside the options of the deployment.
struct ConfigLoader {
    /// The callback is not called when no domain answers.
    static Routine Load(Text fileName, Action<const Config&> found);
};

}  // namespace game::novakit
