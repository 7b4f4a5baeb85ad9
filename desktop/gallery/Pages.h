#pragma once

namespace engine {
class Node;
}

// The pages of the gallery. Each function fills an empty node as large as the window, and leaves its top free for the
// title.
void showSprites(engine::Node* page);
void showTexts(engine::Node* page);
void showMenus(engine::Node* page);
void showClipping(engine::Node* page);
void showParticles(engine::Node* page);
void showSkeletons(engine::Node* page);
void showTransitions(engine::Node* page);
