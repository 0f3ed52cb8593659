#pragma once

// The classes that the fields of windows and cells point to. Their headers need no more than the names.

namespace engine {

class AlphaGroup;
class AlphaTween;
class AudioClip;
class Button;
class Camera;
class Canvas;
class ColorTween;
class ColumnLayout;
class DropDown;
class GridLayout;
class Image;
class Label;
class LayoutSize;
class Particles;
class PositionTween;
class RigView;
class RotationTween;
class RowLayout;
class ScaleTween;
class SceneObject;
class ScrollArea;
class ScrollList;
class Slider;
class Sprite;
class SpriteAtlas;
class StatePlayer;
class Switch;
class Template;
class TextInput;
class Tween;

}  // namespace engine
