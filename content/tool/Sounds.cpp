#include "content/tool/Sounds.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <numbers>
#include <sstream>
#include <stdexcept>
#include <vector>

namespace content {

namespace {
constexpr const char* kVersion = "sounds 2";
constexpr int kRate = 44100;

struct Note {
    std::string voice;
    double from = 0, seconds = 0;           // when it begins, and how long it lasts
    double start = 0, end = 0;              // pitch at its beginning and its end, in hertz
    double volume = 1;
};

struct Sound {
    std::string file;
    double seconds = 0;
    bool loops = false;                     // the last notes ring on into the beginning
    std::vector<Note> notes;
    std::string source;
    double part = 0;                        // where the part that is being read begins, in seconds
};

// "C4", "F#5", or Hertz.
double readPitch(const std::string& text) {
    static const std::string names = "C D EF G A B";
    const size_t tone = text.empty() ? std::string::npos : names.find(text[0]);
    if (tone == std::string::npos || text[0] == ' ') return std::stod(text);
    const bool sharp = text.size() > 1 && text[1] == '#';
    const int octave = std::stoi(text.substr(sharp ? 2 : 1));
    return 440 * std::pow(2, (static_cast<int>(tone) + sharp - 9) / 12.0 + octave - 4);
}

// "C5>G5@0.1-0.2*0.5": pitch, slide, when, how long, how loud
Note readNote(const std::string& voice, const std::string& text) {
    const size_t at = text.find('@'), dash = text.find('-', at), star = text.find('*');
    if (at == std::string::npos || dash == std::string::npos) throw std::runtime_error("a note reads C5@from-length: " + text);
    const std::string pitch = text.substr(0, at);
    const size_t slide = pitch.find('>');
    Note note{voice, std::stod(text.substr(at + 1, dash - at - 1)), std::stod(text.substr(dash + 1, star - dash - 1))};
    note.start = readPitch(pitch.substr(0, slide));
    note.end = slide == std::string::npos ? note.start : readPitch(pitch.substr(slide + 1));
    if (star != std::string::npos) note.volume = std::stod(text.substr(star + 1));
    return note;
}

// Reads a track of a piece of music: its voice, its volume, the beats of a step, and then the steps. A step is a chord
// such as "C4+E4", "-" to hold the chord before, or "." for a rest. "|" only marks a bar.
void addTrack(Sound& sound, std::stringstream& words, double beat) {
    std::string voice;
    double volume = 0, beats = 0;
    words >> voice >> volume >> beats;
    if (voice == "then") {
        sound.part = sound.seconds;
        return;
    }
    const double step = beats * beat;
    double time = sound.part;
    size_t held = sound.notes.size();
    for (std::string word; words >> word;) {
        if (word == "|") continue;
        if (word == "-") {
            for (size_t i = held; i < sound.notes.size(); ++i) sound.notes[i].seconds += step;
        } else {
            held = sound.notes.size();
            std::stringstream chord(word == "." ? "" : word);
            for (std::string tone; std::getline(chord, tone, '+');) {
                const double pitch = readPitch(tone);
                sound.notes.push_back({voice, time, step, pitch, pitch, volume});
            }
        }
        time += step;
    }
    sound.seconds = std::max(sound.seconds, time);
}

std::vector<Sound> readSounds(const std::string& path) {
    std::vector<Sound> sounds;
    std::ifstream lines(path);
    double beat = 0.5;
    int number = 0;
    for (std::string line; std::getline(lines, line);) {
        ++number;
        std::stringstream words(line);
        std::string kind, name;
        if (!(words >> kind) || kind[0] == '#') continue;
        try {
            if (line[0] == ' ') {
                words = std::stringstream(line);
                addTrack(sounds.at(sounds.size() - 1), words, beat);
            } else if (kind == "music") {
                double tempo = 0;
                words >> name >> tempo;
                beat = 60 / tempo;
                sounds.push_back({"Sound/BG/" + name + ".mp3", 0, true, {}, ""});
            } else if (kind == "effect") {
                words >> name;
                Sound sound{"Sound/EffectOgg/" + name + ".ogg", 0, false, {}, ""};
                std::string voice = "bell";
                for (std::string word; words >> word;) {
                    if (word.find('@') == std::string::npos) voice = word;
                    else sound.notes.push_back(readNote(voice, word));
                }
                for (const Note& note : sound.notes) sound.seconds = std::max(sound.seconds, note.from + note.seconds);
                sounds.push_back(sound);
            } else {
                throw std::runtime_error("a line begins with effect, music or a blank");
            }
            sounds.back().source += line;
        } catch (const std::exception& error) {
            throw std::runtime_error(path + ":" + std::to_string(number) + ": " + error.what());
        }
    }
    return sounds;
}

// One sample of a note. `phase` is how many times the tone has oscillated, `time` the seconds since the note began, and
// `share` how much of the note is over, from 0 to 1.
double play(const std::string& voice, double phase, double time, double share, uint32_t& noise) {
    const double turn = 2 * std::numbers::pi * phase;
    const double fade = std::min(1.0, (1 - share) * 12);        // no click at the end
    if (voice == "bell") {
        return fade * std::exp(-5 * time) * (std::sin(turn) + 0.35 * std::exp(-6 * time) * std::sin(2.76 * turn) + 0.2 * std::sin(2 * turn));
    }
    if (voice == "pluck") return fade * std::exp(-7 * time) * (std::sin(turn) + 0.5 * std::sin(2 * turn) + 0.25 * std::sin(3 * turn)) / 1.4;
    if (voice == "soft") return fade * std::min(1.0, time * 12) * (std::sin(turn) + 0.15 * std::sin(2 * turn) + 0.08 * std::sin(3 * turn));
    if (voice == "pop") return fade * std::exp(-14 * time) * std::sin(turn);
    if (voice == "noise") {
        noise = noise * 1664525 + 1013904223;
        return fade * (1 - share) * (static_cast<double>(noise >> 8) / (1 << 23) - 1);
    }
    throw std::runtime_error("there is no voice " + voice);
}

std::vector<int16_t> mix(const Sound& sound) {
    const size_t length = static_cast<size_t>(sound.seconds * kRate);
    std::vector<double> mixed(length + (sound.loops ? 0 : kRate / 20));
    uint32_t noise = 1;
    for (const Note& note : sound.notes) {
        const double ringing = sound.loops ? note.seconds + 0.4 : note.seconds;
        const int count = static_cast<int>(ringing * kRate);
        double phase = 0, low = 0;
        for (int i = 0; i < count; ++i) {
            const double share = static_cast<double>(i) / count, pitch = note.start * std::pow(note.end / note.start, share);
            phase += pitch / kRate;
            double sample = note.volume * play(note.voice, phase, static_cast<double>(i) / kRate, share, noise);
            if (note.voice == "noise") sample = low += (sample - low) * std::min(1.0, 2 * std::numbers::pi * pitch / kRate);
            const size_t at = static_cast<size_t>(note.from * kRate) + i;
            if (at < mixed.size() || sound.loops) mixed[at % mixed.size()] += sample;
        }
    }
    double loudest = 1;
    for (const double sample : mixed) loudest = std::max(loudest, std::abs(sample));
    std::vector<int16_t> samples;
    for (const double sample : mixed) samples.push_back(static_cast<int16_t>(std::lround(sample / loudest * 28000)));
    return samples;
}

void writeWave(const std::string& path, const std::vector<int16_t>& samples) {
    std::ofstream file(path, std::ios::binary);
    const auto put = [&file](uint32_t value, int size) { file.write(reinterpret_cast<const char*>(&value), size); };
    const uint32_t bytes = static_cast<uint32_t>(samples.size() * 2);
    file << "RIFF";
    put(36 + bytes, 4);
    file << "WAVEfmt ";
    put(16, 4), put(1, 2), put(1, 2), put(kRate, 4), put(kRate * 2, 4), put(2, 2), put(16, 2);
    file << "data";
    put(bytes, 4);
    file.write(reinterpret_cast<const char*>(samples.data()), bytes);
}
}  // namespace

void addSounds(const std::string& source, Output& output) {
    for (const Sound& sound : readSounds(source + "/sounds.txt")) {
        output.add("sounds.txt: " + sound.file, [sound, &output] {
            output.makeIfChanged({sound.file}, kVersion + sound.source, [&] {
                const std::string target = output.getPath(sound.file), wave = target + ".wav";
                writeWave(wave, mix(sound));
                const std::string command = sound.loops ? "lame --quiet -b 64 '" + wave + "' '" + target + "'"
                                                        : "oggenc --quiet --serial 1 -q 4 '" + wave + "' -o '" + target + "'";
                const int failed = std::system(command.c_str());
                std::filesystem::remove(wave);
                if (failed) throw std::runtime_error("failed: " + command);
            });
        });
    }
}

}  // namespace content
