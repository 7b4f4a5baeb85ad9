#include <cstdlib>

#include <gtest/gtest.h>

#include "engine/platform/Files.h"
#include "tests/support/TestFolder.h"

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);

    // No test may touch the saves of whoever runs it, or be heard.
    static const TestFolder writable;
    engine::Files::setWritableFolder(writable.getPath());
    engine::Files::setAssetRoot(ASSETS_FOLDER);
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    setenv("SDL_NO_SIGNAL_HANDLERS", "1", 1);     // Ctrl+C ends a run
    return RUN_ALL_TESTS();
}
