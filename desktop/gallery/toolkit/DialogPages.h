#pragma once

namespace engine {
class Node;
}

// The gallery's pages of dialogs and the counters above them.
void showDialogs(engine::Node* page);           // each dialog opens another, with the next pair of animations
void showTopBar(engine::Node* page);
