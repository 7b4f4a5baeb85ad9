#pragma once

// Draw calls of the engine so far.
int countDrawCalls();

// From here on the driver's expensive calls do nothing: what is left of a frame is the game's own.
void silenceDriver();
