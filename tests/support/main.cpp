#include <cstdlib>

#include <gtest/gtest.h>

#include "engine/platform/Files.h"
#include "tests/support/TestFolder.h"

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);

    // Tests must not change the saved games of the person who runs them, nor play sound.
    static const TestFolder writable;
    engine::Files::setWritableFolder(writable.getPath());
    engine::Files::setAssetRoot(ASSETS_FOLDER);
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    setenv("SDL_NO_SIGNAL_HANDLERS", "1", 1);     // lets Ctrl+C end the tests
    return RUN_ALL_TESTS();
}
