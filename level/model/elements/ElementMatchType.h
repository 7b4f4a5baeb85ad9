#pragma once

// Pieces match when this number is the same. It is the colour of the piece; 0 matches nothing.
using ElementMatchType = int;
