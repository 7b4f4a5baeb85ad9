#pragma once

// Draw calls of the engine so far.
int countDrawCalls();

// After this call the expensive functions of the GL driver do nothing, so that only the game's own code is measured.
void silenceDriver();
