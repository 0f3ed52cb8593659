#pragma once

#include "libs/utilities/Text.h"

#include <span>

namespace game {

using NX::Text;

/// One of the values that a parameter can have: as scripts store it, and as the writers' table calls it.
struct PickEntry {
    std::string_view Value, Label;
};

struct PickList {
    /// The enumeration whose members scripts may name in place of the values.
    std::string_view Enumeration;
    PickEntry Entries[22] {};

    std::span<const PickEntry> All() const;
};

/// A column of the writers' table. Without a title the kind has no such parameter.
struct StepColumn {
    std::string_view Title {};
    const PickList* Defines = nullptr;
};

/// A kind of story step in the words of the writers' table.
struct StepKind {
    std::string_view Member, Group, Name;
    StepColumn Columns[10] {};
};

/// In the order of `ShowType`.
std::span<const StepKind> StepKinds();
/// Finds a kind by the name of its `ShowType`; null if there is none.
const StepKind* FindStepKind(std::string_view member);

/// Returns a script's file with each line of the writers' table replaced by the XML of its step.
Text ReadStepLines(std::string_view script);

}  // namespace game
