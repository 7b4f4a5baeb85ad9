#pragma once

namespace engine {
class Node;
}

// The gallery's pages of what screens are made of. Each function fills an empty node, as large as the window.
void showTextStyles(engine::Node* page);        // every language in every preset
void showLabelEffects(engine::Node* page);
void showButtons(engine::Node* page);
void showShaders(engine::Node* page);
void showCountdowns(engine::Node* page);
void showWidgets(engine::Node* page);
