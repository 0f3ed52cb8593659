#include "engine/skeleton/Rig.h"

#include "engine/assets/XmlFile.h"
#include "libs/utilities/Format.h"

namespace engine {
namespace {

AnyAsset Decode(const AssetFile& file) {
    XmlFile xml(file, "rig");
    auto rig = std::make_shared<Rig>();
    auto boneOf = [&](pugi::xml_node node, const char* attribute) {
        int bone = rig->FindBone(node.attribute(attribute).value());
        if (bone < 0) xml.Fail(node, Format("there is no bone \"{0}\" before it.", node.attribute(attribute).value()));
        return bone;
    };
    auto keys = [&](pugi::xml_node node, const char* name, size_t count, KeyLine& line) {
        pugi::xml_attribute attribute = node.attribute(name);
        auto parse = [&](std::string_view text, KeyLine::Value& value) { return ParseNumbers(text, {value.data(), count}, count); };
        if (attribute && !KeyLine::TryParse(attribute.value(), line, parse)) {
            xml.Fail(node, Format("\"{0}\" is no list of times and values for {1}.", attribute.value(), name));
        }
    };
    for (pugi::xml_node node : xml.Root().children()) {
        std::string_view kind = node.name();
        if (kind == "bone") {
            int parent = node.attribute("parent") ? boneOf(node, "parent") : -1;
            rig->Bones.push_back({xml.Get<Text>(node, "name"), parent, xml.Get<Vector2>(node, "at")});
        } else if (kind == "plate") {
            Rig::Plate plate {.Bone = static_cast<size_t>(boneOf(node, "bone")),
                              .Size = xml.Get<Vector2>(node, "size"),
                              .Tint = xml.Get<Color>(node, "color", Color::White),
                              .SpritePath = xml.Get<Text>(node, "sprite")};
            if (!plate.SpritePath.IsEmpty()) file.Want(&Sprite::Kind, plate.SpritePath);
            rig->Plates.push_back(std::move(plate));
        } else if (kind == "animation") {
            Rig::Animation animation {xml.Get<Text>(node, "name"), std::max(xml.Get<float>(node, "seconds"), 0.0f), {}};
            for (pugi::xml_node part : node.children("key")) {
                Rig::Key& key = animation.Keys.emplace_back(Rig::Key {.Bone = static_cast<size_t>(boneOf(part, "bone"))});
                keys(part, "turn", 1, key.Turn);
                keys(part, "move", 2, key.Move);
                keys(part, "size", 2, key.Size);
            }
            rig->Animations.push_back(std::move(animation));
        } else if (node.type() == pugi::node_element) {
            xml.Fail(node, Format("unknown element <{0}>.", kind));
        }
    }
    rig->Height = xml.Get<float>(xml.Root(), "height", rig->BoundsOf(rig->Place(rig->SetupPose(), {})).Height);
    return rig;
}

void Finish(AssetObject& asset) {
    auto& rig = static_cast<Rig&>(asset);
    for (Rig::Plate& plate : rig.Plates) {
        if (!plate.SpritePath.IsEmpty()) plate.Picture = FindAsset<Sprite>(ResolvePath(rig.Path, plate.SpritePath));
    }
}

}  // namespace

const AssetKind Rig::Kind {"Rig", ".rig", &Decode, &Finish};

int Rig::FindBone(std::string_view name) const {
    Text lower = Text(name).ToLower();
    for (size_t i = 0; i < Bones.size(); ++i) {
        if (Bones[i].Name.ToLower() == lower) return static_cast<int>(i);
    }
    return -1;
}

const Rig::Animation* Rig::Find(std::string_view name) const {
    auto found = std::find_if(Animations.begin(), Animations.end(), [&](const Animation& animation) { return animation.Name == name; });
    return found == Animations.end() ? nullptr : &*found;
}

Rig::Pose Rig::SetupPose() const {
    Pose pose;
    pose.Turn.resize(Bones.size());
    pose.Move.resize(Bones.size());
    pose.Size.assign(Bones.size(), Vector2::One);
    return pose;
}

void Rig::Bend(Pose& pose, const Animation& animation, float time) {
    for (const Key& key : animation.Keys) {
        if (!key.Turn.IsEmpty()) pose.Turn[key.Bone] = key.Turn.At(time)[0];
        if (!key.Move.IsEmpty()) pose.Move[key.Bone] = {key.Move.At(time)[0], key.Move.At(time)[1]};
        if (!key.Size.IsEmpty()) pose.Size[key.Bone] = {key.Size.At(time)[0], key.Size.At(time)[1]};
    }
}

std::vector<Matrix> Rig::Place(const Pose& pose, const Matrix& space) const {
    std::vector<Matrix> places;
    places.reserve(Bones.size());
    for (size_t i = 0; i < Bones.size(); ++i) {
        const Matrix& parent = Bones[i].Parent < 0 ? space : places[static_cast<size_t>(Bones[i].Parent)];
        Quaternion turn = pose.Turn[i] == 0 ? Quaternion() : Quaternion::FromAngles({0, 0, pose.Turn[i]});
        places.push_back(parent * Matrix::Of(Bones[i].At + pose.Move[i], turn, {pose.Size[i], 1}));
    }
    return places;
}

Rect Rig::BoundsOf(std::span<const Matrix> places) const {
    Vector2 from, to;
    bool isFirst = true;
    for (const Plate& plate : Plates) {
        for (Vector2 corner : {Vector2 {-0.5f, -0.5f}, Vector2 {-0.5f, 0.5f}, Vector2 {0.5f, 0.5f}, Vector2 {0.5f, -0.5f}}) {
            Vector2 point = (places[plate.Bone] * Vector3(plate.Size * corner)).XY();
            if (std::exchange(isFirst, false)) from = to = point;
            from = {std::min(from.X, point.X), std::min(from.Y, point.Y)};
            to = {std::max(to.X, point.X), std::max(to.Y, point.Y)};
        }
    }
    return {from.X, from.Y, to.X - from.X, to.Y - from.Y};
}

}  // namespace engine
