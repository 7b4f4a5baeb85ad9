#pragma once

namespace content {

class Output;
class Sources;

// The story's dialogues.
void writeScenes(const Sources& sources, const Output& output);

}  // namespace content
