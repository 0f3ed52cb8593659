#include "tests/timeline/SkillStage.h"

#include "core/audio/AudioPlayer.h"
#include "libs/utilities/Format.h"
#include "tests/engine/ParseAsset.h"

namespace game {

COMPONENT_FIELDS(StageHero)

namespace {

constexpr std::string_view kPlainMap = R"(
<Object>
  <Object name="Rig" tag="CameraControl"><Object name="Shake" tag="CameraShake">
    <Camera tag="MainCamera" pos="0 1 -10" viewSize="3.6" perspective="10"/>
  </Object></Object>
  <Object name="Lights" tag="LightControl"/>
  <Object name="Scenery" tag="BattleMap">
    <SpriteView name="Ground"/><SpriteView name="Unused" hidden="true"/><Particles name="Air"/>
  </Object>
  <Object name="Field" tag="BattleLayer"/>
</Object>)";

constexpr std::string_view kMapInfo = R"(
<MapInfo _cameraUnitLighTemplate="Lamp" BackgroundCanvas="Behind" Background="Behind/Picture" ForegroundCanvas="Before" Foreground="Before/Picture">
  <Light name="Lamp" hidden="true"/>
  <Canvas name="Behind" sortOrder="-100"><Image name="Picture" stretch="all" hit="false" hidden="true"/></Canvas>
  <Canvas name="Before" sortOrder="100"><Image name="Picture" stretch="all" hit="false" hidden="true"/></Canvas>
</MapInfo>)";

constexpr std::string_view kUnit = R"(
<StageHero>
  <Object name="PositionXZ">
    <Object name="ShadowPosition"><Object name="ShadowScale"><Object name="ShadowBase">
      <SpriteView name="ShadowPic" color="#000000" hidden="true"/>
    </Object></Object></Object>
    <Object name="PositionY"><Object name="Shake"><Object name="Scale"><Object name="Rotation">
      <Object name="BaseScale"/>
    </Object></Object></Object></Object>
  </Object>
</StageHero>)";

constexpr std::string_view kPlainRig = R"(
<rig height="200">
  <bone name="Center" at="0 80"/><bone name="Hand" at="50 100"/>
  <plate bone="Center" size="80 160"/>
  <animation name="fp" seconds="1"/><animation name="at1" seconds="2"/><animation name="dg" seconds="1"/>
</rig>)";

/// The numbers in whole thousandths, since 0 must not read "-0".
std::string Round(std::initializer_list<float> numbers) {
    std::string text;
    for (float number : numbers) text += " " + std::to_string(std::lround(number * 1000));
    return text;
}
std::string Round(Vector3 v) {
    return Round({v.X, v.Y, v.Z});
}
std::string Round(const Color& c) {
    return Round({c.R, c.G, c.B, c.A});
}

void DescribeTree(const SceneObject& object, std::string& text) {
    const Quaternion& turn = object.Rotation();
    text += std::string(object.Name()) + (object.IsShown() ? "" : " hidden") + " parts " + std::to_string(object.RawComponents().size());
    // A canvas follows the camera by itself.
    if (!object.Get<Canvas>())
        text += " at" + Round(object.Position()) + " turn" + Round({turn.X, turn.Y, turn.Z}) + " size" + Round(object.Scale());
    if (auto sprite = object.Get<SpriteView>()) text += " color" + Round(sprite->color);
    auto model = object.Get<RigView>();
    if (model)
        text += " plays " + std::string(model->Current()) + Round({model->speed, model->ScaleX, model->ScaleY}) + Round(model->color);
    text += "\n";
    if (model) return;  // its children follow its bones
    for (const auto& child : object.RawChildren()) DescribeTree(*child, text);
}

}  // namespace

void StageHero::SetModel(const Handle<SceneObject>& model, bool flipX) {
    _skeletonSD = Duplicate<RigView>(model, BaseScale);
    _skeletonSD->Object().SetScale(Vector3::One * 0.01f);
    SetBaseLocalScale(Vector3::One);
    Initialize(flipX);
}

std::vector<int64_t> StageHero::Amounts() const {
    std::vector<int64_t> amounts;
    for (const Number& number : Numbers) amounts.push_back(number.Amount);
    return amounts;
}

SkillStage::SkillStage() : _unit(Template::Parse(kUnit)), _plainModel(Template::Parse("<RigView/>")) {
    _plainModel->Root()->Get<RigView>()->file = ParseAsset<Rig>(kPlainRig);
    if (!World::FindTagged("BattleMap")) Duplicate<SceneObject>(Template::Parse(kPlainMap));
    Map = Duplicate<MapInfo>(Template::Parse(kMapInfo));
    Map->Initialize();
    Map->Object().SetLayerBelow(Map->BattleLayerParent->Layer());
}

Handle<StageHero> SkillStage::AddUnit(Vector3 place, const Handle<SceneObject>& model) {
    Handle<StageHero> unit = Duplicate<StageHero>(_unit, Map->BattleLayerParent);
    unit->Object().SetPosition(place);
    unit->SetModel(model ? model : _plainModel->Root(), place.X > 0);
    unit->Object().SetLayerBelow(Map->Object().Layer());
    Units.Add(unit);
    return unit;
}

TimelineEditorParameter SkillStage::Cast(const Handle<StageHero>& attacker, const Array<Handle<StageHero>>& targets, int64_t amount) {
    TimelineEditorParameter parameter {.MapInfo = Map, .Attacker = attacker};
    for (const Handle<StageHero>& unit : targets) {
        auto target = std::make_shared<TargetInfo>(unit, amount);
        if (parameter.MainTarget) {
            parameter.AffectedTargets.Add(target);
        } else {
            parameter.MainTarget = target;
        }
    }
    parameter.PlayAudioAction = {this, [this](const AudioInfo& info) {
        Sounds.push_back(info);
        return Sounding.emplace(std::make_shared<AudioPlayer>(AudioPlayerType::Sound, nullptr, 1, false), info).first->first;
    }};
    parameter.StopAudioAction = {this, [this](const AudioHandle& sound) { Sounding.erase(sound); }};
    return parameter;
}

Handle<TimelineEditor> SkillStage::Play(const Handle<SceneObject>& timeline, const TimelineEditorParameter& parameter) {
    Handle<TimelineEditor> editor = Duplicate<TimelineEditor>(timeline, Map);
    editor->Object().SetLayerBelow(Map->Object().Layer());
    editor->ClipEndAction = {this, [this](TimelineEditor&) { ++Ends; }};
    if (editor->SetData(parameter)) editor->Play();
    return editor;
}

void SkillStage::Reset() {
    Map->Reset();
    for (const Handle<StageHero>& unit : Units) unit->Reset();
}

std::string SkillStage::Describe() const {
    std::string text = "speed" + Round({static_cast<float>(Clock::Scale())}) + "\n";
    const Fog& fog = Fog::Current;
    text += "fog" + Round({float(fog.IsOn), float(fog.Formula), fog.Start, fog.End, fog.Density}) + Round(fog.FogColor) + "\n";
    for (const Handle<SceneObject>& root : World::Roots()) DescribeTree(*root, text);
    return text;
}

}  // namespace game
