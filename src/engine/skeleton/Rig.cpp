#include "engine/skeleton/Rig.h"

#include "engine/assets/XmlFile.h"
#include "libs/utilities/Format.h"

namespace engine {
namespace {

/// Adds what a file says to a rig, after what its base says.
class RigReader {
public:
    RigReader(const AssetFile& file, Rig& rig) : _file(file), _xml(file, "rig"), _rig(rig) {}

    void Read(int depth = 0) {
        _xml.AllowOnly({"base", "height"}, _xml.Root());
        if (Text base = _xml.Get<Text>(_xml.Root(), "base"); !base.IsEmpty()) ReadBase(base, depth + 1);
        _rig.Height = _xml.Get<float>(_xml.Root(), "height", _rig.Height);
        for (pugi::xml_node node : _xml.Root().children()) {
            std::string_view kind = node.name();
            if (kind == "bone") {
                ReadBone(node);
            } else if (kind == "plate") {
                ReadPlate(node);
            } else if (kind == "animation") {
                ReadAnimation(node);
            } else if (node.type() == pugi::node_element) {
                _xml.Fail(node, Format("unknown element <{0}>.", kind));
            }
        }
    }

private:
    static constexpr int kMaxBases = 8;

    const AssetFile& _file;
    XmlFile _xml;
    Rig& _rig;

    void ReadBase(const Text& path, int depth) {
        if (depth > kMaxBases) _xml.Fail(_xml.Root(), "the rig is its own base.");
        AssetFile base;
        base.Path = ResolvePath(_file.Path, path);
        base.Content = _file.Read(path);
        if (base.Content.IsNull()) _xml.Fail(_xml.Root(), Format("there is no rig \"{0}\".", path));
        RigReader(base, _rig).Read(depth);
    }

    size_t BoneOf(pugi::xml_node node, const char* attribute) const {
        int bone = _rig.FindBone(node.attribute(attribute).value());
        if (bone < 0) _xml.Fail(node, Format("there is no bone \"{0}\" before it.", node.attribute(attribute).value()));
        return static_cast<size_t>(bone);
    }

    void ReadBone(pugi::xml_node node) {
        _xml.AllowOnly({"name", "parent", "at", "turn", "scale", "hidden"}, node);
        Text name = _xml.Get<Text>(node, "name");
        int known = _rig.FindBone(name);
        if (known < 0) {
            int parent = node.attribute("parent") ? static_cast<int>(BoneOf(node, "parent")) : -1;
            known = static_cast<int>(_rig.Bones.size());
            _rig.Bones.push_back({name, parent});
        }
        Rig::Bone& bone = _rig.Bones[static_cast<size_t>(known)];
        bone.At = _xml.Get(node, "at", bone.At);
        bone.Turn = _xml.Get(node, "turn", bone.Turn);
        bone.Scale = _xml.Get(node, "scale", bone.Scale);
        bone.IsHidden = _xml.Get(node, "hidden", bone.IsHidden);
    }

    void ReadPlate(pugi::xml_node node) {
        _xml.AllowOnly({"bone", "at", "size", "color", "sprite"}, node);
        Text sprite = _xml.Get<Text>(node, "sprite");
        _rig.Plates.push_back({.Bone = BoneOf(node, "bone"),
                               .At = _xml.Get<Vector2>(node, "at"),
                               .Size = _xml.Get<Vector2>(node, "size"),
                               .Tint = _xml.Get<Color>(node, "color", Color::White),
                               .SpritePath = sprite.IsEmpty() ? sprite : ResolvePath(_file.Path, sprite)});
    }

    KeyLine ReadKeys(pugi::xml_node node, const char* name, size_t count) const {
        KeyLine line;
        pugi::xml_attribute attribute = node.attribute(name);
        auto parse = [&](std::string_view text, KeyLine::Value& value) { return ParseNumbers(text, {value.data(), count}, count); };
        if (attribute && !KeyLine::TryParse(attribute.value(), line, parse)) {
            _xml.Fail(node, Format("\"{0}\" is no list of times and values for {1}.", attribute.value(), name));
        }
        return line;
    }

    void ReadAnimation(pugi::xml_node node) {
        _xml.AllowOnly({"name", "seconds", "smooth"}, node);
        Rig::Animation animation {_xml.Get<Text>(node, "name"), std::max(_xml.Get<float>(node, "seconds"), 0.0f),
                                  _xml.Get<bool>(node, "smooth")};
        for (pugi::xml_node key : node.children("key")) {
            _xml.AllowOnly({"bone", "turn", "move", "size", "shown"}, key);
            animation.Keys.push_back({BoneOf(key, "bone"), ReadKeys(key, "turn", 1), ReadKeys(key, "move", 2), ReadKeys(key, "size", 2),
                                      ReadKeys(key, "shown", 1)});
        }
        auto known = std::ranges::find(_rig.Animations, animation.Name, &Rig::Animation::Name);
        if (known == _rig.Animations.end()) return _rig.Animations.push_back(std::move(animation));
        *known = std::move(animation);
    }
};

AnyAsset Decode(const AssetFile& file) {
    auto rig = std::make_shared<Rig>();
    RigReader(file, *rig).Read();
    if (rig->Height == 0) rig->Height = rig->BoundsOf(rig->Place(rig->SetupPose(), {})).Height;
    for (const Rig::Plate& plate : rig->Plates) {
        std::string_view path = plate.SpritePath;
        size_t hash = path.find('#');
        if (!path.empty()) file.Want(hash == path.npos ? &Sprite::Kind : &SpriteAtlas::Kind, path.substr(0, hash));
    }
    return rig;
}

void Finish(AssetObject& asset) {
    auto& rig = static_cast<Rig&>(asset);
    for (Rig::Plate& plate : rig.Plates) {
        if (!plate.SpritePath.IsEmpty()) plate.Picture = FindAsset<Sprite>(plate.SpritePath);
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
    auto found = std::ranges::find_if(Animations, [&](const Animation& animation) { return animation.Name == name; });
    return found == Animations.end() ? nullptr : &*found;
}

Rig::Pose Rig::SetupPose() const {
    Pose pose;
    pose.Turn.resize(Bones.size());
    pose.Move.resize(Bones.size());
    for (const Bone& bone : Bones) pose.Size.push_back(bone.IsHidden ? Vector2() : Vector2::One);
    return pose;
}

void Rig::Bend(Pose& pose, const Animation& animation, float time) {
    auto at = [&](const KeyLine& line) {
        KeyLine::Value value = animation.IsSmooth ? line.SmoothAt(time) : line.At(time);
        return Vector2 {value[0], value[1]};
    };
    for (const Key& key : animation.Keys) {
        if (!key.Turn.IsEmpty()) pose.Turn[key.Bone] = at(key.Turn).X;
        if (!key.Move.IsEmpty()) pose.Move[key.Bone] = at(key.Move);
        if (!key.Shown.IsEmpty()) pose.Size[key.Bone] = key.Shown.StepAt(time)[0] != 0 ? Vector2::One : Vector2();
        if (!key.Size.IsEmpty()) pose.Size[key.Bone] = at(key.Size);
    }
}

std::vector<Matrix> Rig::Place(const Pose& pose, const Matrix& space) const {
    std::vector<Matrix> places;
    places.reserve(Bones.size());
    for (size_t i = 0; i < Bones.size(); ++i) {
        const Matrix& parent = Bones[i].Parent < 0 ? space : places[static_cast<size_t>(Bones[i].Parent)];
        float degrees = Bones[i].Turn + pose.Turn[i];
        Quaternion turn = degrees == 0 ? Quaternion() : Quaternion::FromAngles({0, 0, degrees});
        places.push_back(parent * Matrix::Of(Bones[i].At + pose.Move[i], turn, {pose.Size[i] * Bones[i].Scale, 1}));
    }
    return places;
}

Rect Rig::BoundsOf(std::span<const Matrix> places) const {
    Vector2 from, to;
    bool isFirst = true;
    for (const Plate& plate : Plates) {
        for (Vector2 corner : {Vector2 {-0.5f, -0.5f}, Vector2 {-0.5f, 0.5f}, Vector2 {0.5f, 0.5f}, Vector2 {0.5f, -0.5f}}) {
            Vector2 point = (places[plate.Bone] * Vector3(plate.At + plate.Size * corner)).XY();
            if (std::exchange(isFirst, false)) from = to = point;
            from = {std::min(from.X, point.X), std::min(from.Y, point.Y)};
            to = {std::max(to.X, point.X), std::max(to.Y, point.Y)};
        }
    }
    return {from.X, from.Y, to.X - from.X, to.Y - from.Y};
}

}  // namespace engine
