#pragma once

#include "engine/scene/ComponentInfo.h"

namespace engine {

/// Marks a component that steers the program, like one that names its servers. Only the program's own templates can have it: whoever serves
/// the archives could else send the player elsewhere. A line in its source file does it:
///
///     static const Steering optionSteers {ServerOption::StaticInfo()};
class Steering {
public:
    explicit Steering(const ComponentInfo& component);
    static bool Has(const ComponentInfo& component);
};

}  // namespace engine
