/*
 * Loads arbitrary text as a template and steps the engine with copies of its root; an Error on the
 * way is accepted.
 */
#include "engine/template/Template.h"

#include "engine/testing/TestEngine.h"

using namespace engine;

/// Whatever loads must also live through its first frames, twice.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    TestEngine engine;
    try {
        auto file = TestEngine::LoadTemplate({reinterpret_cast<const char*>(data), size});
        auto first = Duplicate(file->Root());
        // The copy has to live on without its file.
        file = nullptr;
        engine.Step(2);
        Duplicate(first)->Show();
        engine.Step(2);
    } catch (const Error&) {
    }
    return 0;
}
