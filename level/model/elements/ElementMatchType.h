#pragma once

// Pieces with the same number match. It is the colour that a piece shows to its neighbours; 0 matches nothing.
using ElementMatchType = int;
