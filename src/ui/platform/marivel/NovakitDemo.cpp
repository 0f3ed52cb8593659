#include "core/Prelude.h"
#include "engine/assets/Archive.h"
#include "engine/template/Template.h"

// A place to try the account client by itself. No scene of the game has it.

namespace game::novakit {

class NovakitDemoUI final : public Component {
    COMPONENT(NovakitDemoUI)
};
COMPONENT_FIELDS(NovakitDemoUI)

class MarivelDemoScript final : public Component {
    COMPONENT(MarivelDemoScript)
};
COMPONENT_FIELDS(MarivelDemoScript)

class MarivelDemoApp final : public Component {
    COMPONENT(MarivelDemoApp)

protected:
    void OnCreated() override {
        if (auto demo = Duplicate<NovakitDemoUI>(BuiltIn::Load<Template>("NovakitDemo"), this)) demo->Object().Add<MarivelDemoScript>();
    }
};
COMPONENT_FIELDS(MarivelDemoApp)

}  // namespace game::novakit
