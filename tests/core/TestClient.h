#pragma once

#include "core/GData.h"
#include "core/PermanentControl.h"
#include "core/ServerOption.h"
#include "core/Tables.h"
#include "core/Window.h"
#include "engine/render/Camera.h"
#include "engine/template/Template.h"
#include "engine/testing/TestEngine.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "tests/engine/TemporaryFolder.h"

namespace game {

/// The client without its start-up: services, canvases and content/ stand, frames run by hand. A test opens a window as its caller would,
/// clicks its fields by their names and looks at what it shows:
///
///     TEST_F(TestClient, ExplainsThings) {
///         ShowDirectionsWnd::Create("Title", "Words");
///         EXPECT_EQ(TextOf<ShowDirectionsWnd>("_contentText"), "Words");
///         Click<ShowDirectionsWnd>("_closeBtn");
///         EXPECT_FALSE(Shown<ShowDirectionsWnd>());
///     }
class TestClient : public testing::Test {
protected:
    TemporaryFolder Folder;
    TestEngine Engine;

    TestClient() {
        AssetLoader::Mount(Archive::OpenFolder(Platform::ProgramData() + "/Bundles", "Assets/Bundles/"));
        World::Make("Options")->Add<ServerOption>();
        _stage = Template::Parse(R"(
            <Object>
              <Canvas name="Main"/>
              <Object name="Permanent">
                <with><EscapeManager name="Escape"/><PermanentControl _escape="Escape" _alertCanvas="Alerts"/></with>
                <Canvas name="Alerts" sortLayer="Alert"/>
              </Object>
            </Object>)");
        Handle<SceneObject> stage = Duplicate(_stage->Root());
        GData::MainCanvas = stage->Child("Main");
        Engine.Step();
    }
    ~TestClient() override {
        World::Clear();
        Game::Clear();
        AssetLoader::Mount({});
    }

    /// The window of this class, once it can be used; empty when there is none. Frames run until what is opening stands.
    template <class T>
    Handle<T> Shown() {
        Settle();
        return World::FindFirst<T>();
    }
    template <class T>
    void Click(std::string_view field) {
        Engine.Click(FieldOf<Button>(Require<T>(), field));
    }
    template <class T>
    Text TextOf(std::string_view field) {
        return FieldOf<Label>(Require<T>(), field)->text;
    }
    void Settle() {
        Engine.Step();
        for (int i = 0; i < 300 && GData::PermanentControl->IsWndOpening; ++i) Engine.Step();
    }

private:
    Asset<Template> _stage;

    template <class T>
    Handle<T> Require() {
        Handle<T> wnd = Shown<T>();
        if (!wnd) throw InvalidOperation(T::StaticInfo().Name + " is not open.");
        return wnd;
    }
};

}  // namespace game
