#pragma once

namespace engine {
class Node;
}

// The gallery's pages of what fingers drag. Each function fills an empty node, as large as the window.
void showScrollLists(engine::Node* page);
void showScrollPages(engine::Node* page);
void showScrollMap(engine::Node* page);         // loads while it scrolls
