#pragma once

#include "engine/scene/SceneObject.h"
#include "ui/draw/perform/DrawArt.h"

namespace game {

// What the phases of `DrawCardPerform` show. When they are seen, and how they move, is up to its controller.

class AudioPlayer;
class HeroPicObj;
class PlaySound;

/// A hero's still picture, from an atlas that the owner has loaded.
class DrawPortrait final : public Component {
    COMPONENT(DrawPortrait)

public:
    /// Empty without a row or an atlas.
    void SetData(Row<HeroBookSetting> book, const Asset<SpriteAtlas>& atlas);
    void SetFace(const Text& face);
    bool HasFace() const;

private:
    Handle<Image> _heroBody, _heroFace;
    Asset<SpriteAtlas> _atlas;
};

/// The key that stands for one result.
class DrawKey final : public Component {
    COMPONENT(DrawKey)

public:
    void SetData(const DrawCardResultAniData& hero);
    /// Turns only a key that has looked like that of an SR.
    void TurnToSSR();

private:
    Asset<SpriteAtlas> _heroKeyAtlas;
    Asset<AudioClip> _draw_key_slide_normal, _draw_key_slide_rare;
    Array<Handle<SceneObject>> _rares;
    Handle<SceneObject> _keySRtoSSR, _keyPickUp;
    Handle<Image> _keyIm;
    OptionalHandle<PlaySound> _playSound;
    bool _turns = false;
};

/// A key for each result.
class P2_Licensing final : public Component {
    COMPONENT(P2_Licensing)

public:
    void SetData(const Array<DrawCardResultAniData>& places);
    void TurnToSSR();

private:
    Array<Handle<DrawKey>> _tenKeys;
    Handle<DrawKey> _oneKey;
};

/// The silhouette of a hero, before the colour of the rarity.
class DrawSilhouette final : public Component {
    COMPONENT(DrawSilhouette)

public:
    void SetData(const DrawCardResultAniData& hero);

private:
    Asset<SpriteAtlas> _heroBlackAtlas;
    Array<Handle<SceneObject>> _rares;
    Handle<Image> _heroBlackHead, _heroBlackBody;
};

/// A doorway with a silhouette for each result.
class P3_Imprint final : public Component {
    COMPONENT(P3_Imprint)

public:
    void SetData(const Array<DrawCardResultAniData>& places);

private:
    Array<Handle<DrawSilhouette>> _tags;
    Handle<DrawSilhouette> _oneTag;
};

/// The emblem and a line of a new SSR.
class P5_HeroSpecial final : public Component {
    COMPONENT(P5_HeroSpecial)

public:
    void SetData(const DrawCardResultAniData& hero, const LoadDrawCardRes& art);
    void StartSet();
    bool IsSpeaking() const;
    void StopVoice();

private:
    Handle<Image> _totemPic;
    Handle<Label> _info;
    Asset<AudioClip> _playVoiceClip;
    std::shared_ptr<AudioPlayer> _audioPlayer;
};

/// The hero's card.
class P6_HeroResult final : public Component {
    COMPONENT(P6_HeroResult)

public:
    void SetData(const DrawCardResultAniData& hero, const LoadDrawCardRes& art);

private:
    Asset<AudioClip> _draw_unit_rare, _draw_unit_normal;
    Handle<PlaySound> _playSound;
    Array<Handle<SceneObject>> _rares, _rareColors;
    Handle<SceneObject> _new, _nextNot;
    Handle<Image> _totemPic;
    Handle<Label> _name;
    Array<Handle<DrawPortrait>> _heroBodys;
};

/// A new hero steps forward and speaks.
class P7_HeroDebut final : public Component {
    COMPONENT(P7_HeroDebut)

public:
    void SetData(const DrawCardResultAniData& hero, const LoadDrawCardRes& art);
    void StartSet();
    /// How long the note that invites a tap takes to appear.
    float NoteSeconds() const;

private:
    Array<Handle<SceneObject>> _rares;
    Handle<Label> _name, _cv, _info;
    Handle<DrawPortrait> _heroBodys;
    Handle<HeroPicObj> _heroPicObj;
    Handle<AlphaTween> _screenNoteTwA;
    Asset<AudioClip> _playVoiceClip;
};

}  // namespace game
