#pragma once

#include "core/Prelude.h"
#include "engine/log/Log.h"

namespace game {

enum class FaultKind : uint8_t {
    Error,
    MissingText,
    OtherLanguage,
    MissingAsset,
    Unbound,
    CutOff,
    Overlap,
    TooSmall,
    Unreachable,
    OffScreen,
    NotGivenBack,
    NotListed
};

struct Fault {
    FaultKind Kind;
    Text What;

    Text ToText() const;
    friend bool operator==(const Fault&, const Fault&) = default;
};

Array<Fault> FindScreenFaults();
/// Errors, and the warnings of missing pictures and templates.
Array<Fault> FindLogFaults(const Array<LogLine>& log);

}  // namespace game
