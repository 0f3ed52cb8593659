#pragma once

#include "tests/timeline/SkillStage.h"

namespace game {

/// A map of the sample world with five heroes on the left and five monsters on the right.
class SampleField {
    struct Scenery {
        explicit Scenery(const Text& map);
    } _scenery;

public:
    SkillStage Stage;
    Array<Handle<StageHero>> Heroes, Monsters;

    /// `leader` is the model of the first hero, `chief` that of the first monster.
    explicit SampleField(const Text& map = "Town", const Text& leader = "10001", const Text& chief = "20003");

private:
    Handle<StageHero> Add(Vector2 place, const Text& model);
};

}  // namespace game
