#pragma once

#include "engine/assets/Asset.h"
#include "engine/scroll/ScrollList.h"
#include "ui/stages/temple/TempleProgress.h"
#include "ui/widgets/lists/RecycleList.h"

namespace game {

class HeroSDObj;
struct MonsterGroupSetting;

/// Stars in the colour of a difficulty.
class TempleStars final : public Component {
    COMPONENT(TempleStars)

public:
    /// Without a number it hides itself.
    void SetData(TempleDiffType diffType, std::optional<uint8_t> count);

private:
    Asset<Sprite> _normalStar, _exStar;
    Array<Handle<Image>> _star;
};

/// A long picture: a left piece, any number of middle ones and a right one. It is as wide as they are.
class TempleBackground final : public Component {
    COMPONENT(TempleBackground)

public:
    /// Repeats the middle piece `bgLength` times. Without all three `pieces` it hides itself.
    void SetData(const Array<Asset<Sprite>>& pieces, int32_t bgLength);

private:
    Handle<Image> _pieceTemplate;
    RecycleList<Image> _pieces;
};

/// A stage on the map.
class TempleStageObj final : public ListCell {
    COMPONENT(TempleStageObj)

public:
    Row<TempleStageSetting> TempleStageXml;
    /// Where the player's hero stands.
    Handle<SceneObject> SDTrans;

    void SetData(Row<TempleStageSetting> stage, const TempleProgress& progress);

private:
    Asset<SpriteAtlas> _stageAtlas;
    Handle<SceneObject> _point, _bossMark, _lockObj;
    Handle<Image> _stagePic;
    Handle<Label> _title;
    Handle<HeroSDObj> _bossSDObj;
    Handle<TempleStars> _stars;

    void ShowBoss(Row<MonsterGroupSetting> boss);
};

}  // namespace game
