#pragma once

namespace engine {
class Node;
}

// The gallery's pages for everything that scrolls. Each function fills an empty node, as large as the window.
void showScrollLists(engine::Node* page);
void showScrollPages(engine::Node* page);
void showScrollMap(engine::Node* page);         // loads its pictures while it scrolls
