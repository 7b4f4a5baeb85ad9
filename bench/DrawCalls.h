#pragma once

// Those of the engine so far.
int countDrawCalls();
