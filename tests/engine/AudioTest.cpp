#include <gtest/gtest.h>

#include <cmath>

#include "engine/audio/EffectPlayer.h"
#include "engine/audio/Limiter.h"
#include "engine/audio/MusicPlayer.h"
#include "engine/audio/SoundLog.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "tests/support/TestFolder.h"

using namespace engine;

namespace {
using Lines = std::vector<std::string>;

class Sound : public testing::Test {
protected:
    Sound() {
        Clock::freeze(1000);
        Log::setSink([this](const std::string&) { ++warnings; });
        SoundLog::take();
    }
    ~Sound() override {
        EffectPlayer::end();
        MusicPlayer::end();
        MusicPlayer::setVolume(1);
        SoundLog::take();
        Log::setSink(nullptr);
        Clock::unfreeze();
    }

    // Writes a WAV file with a second of silence. Its name doesn't matter, as the content tells the format.
    std::string makeSound(const std::string& name) {
        constexpr uint32_t kRate = 8000;
        const auto number = [](uint32_t value, int size) { return std::string(reinterpret_cast<const char*>(&value), size); };
        return folder.write(name, "RIFF" + number(36 + kRate, 4) + "WAVEfmt " + number(16, 4) + number(1, 2) + number(1, 2)
            + number(kRate, 4) + number(kRate, 4) + number(1, 2) + number(8, 2) + "data" + number(kRate, 4)
            + std::string(kRate, '\x80'));
    }

    TestFolder folder;
    int warnings = 0;
};
}  // namespace

TEST_F(Sound, AnEffectLastsItsLengthAndThenFreesItsChannel) {
    const std::string file = makeSound("a.ogg");
    const int first = EffectPlayer::play(file, false, 1);
    ASSERT_NE(EffectPlayer::kInvalidId, first);
    const int looping = EffectPlayer::play(file, true, 1);
    int busy = 2;
    while (EffectPlayer::play(file, false, 1) != EffectPlayer::kInvalidId) ASSERT_LT(++busy, 1000);

    Clock::advance(0.9);
    EXPECT_EQ(EffectPlayer::kInvalidId, EffectPlayer::play(file, false, 1));
    Clock::advance(0.2);
    EXPECT_NE(EffectPlayer::kInvalidId, EffectPlayer::play(file, false, 1));
    SoundLog::take();
    EffectPlayer::stop(first);              // another effect may use its channel by now
    EXPECT_EQ(Lines{}, SoundLog::take());
    EffectPlayer::stop(looping);
    EXPECT_EQ(Lines{"stop effect " + file}, SoundLog::take());
}

TEST_F(Sound, TheBackgroundPausesEffectsAndKeepsThosePausedBefore) {
    EXPECT_FALSE(EffectPlayer::isActive());
    EffectPlayer::setActive(true);
    EXPECT_FALSE(EffectPlayer::isActive());
    const std::string file = makeSound("a.ogg");
    const int playing = EffectPlayer::play(file, false, 1), paused = EffectPlayer::play(file, false, 1);
    EXPECT_TRUE(EffectPlayer::isActive());
    EffectPlayer::pause(paused);
    EffectPlayer::setActive(false);
    EXPECT_FALSE(EffectPlayer::isActive());
    Clock::advance(10);
    EffectPlayer::setActive(true);
    Clock::advance(0.9);
    SoundLog::take();
    EffectPlayer::pause(playing);           // a tenth of a second is left
    EffectPlayer::resume(playing);
    Clock::advance(0.2);
    EffectPlayer::stop(playing);            // it is over by now
    EffectPlayer::stop(paused);
    EXPECT_EQ((Lines{"pause effect " + file, "resume effect " + file, "stop effect " + file}), SoundLog::take());
    EffectPlayer::end();
    EXPECT_FALSE(EffectPlayer::isActive());
}

TEST_F(Sound, MusicIsReplacedAtThePresentVolume) {
    const std::string map = makeSound("map.mp3"), level = makeSound("level.mp3");
    EXPECT_EQ(1, MusicPlayer::getVolume());
    MusicPlayer::play(map, true);
    MusicPlayer::setVolume(0.25f);
    Clock::advance(100);
    EXPECT_TRUE(MusicPlayer::isPlaying());
    MusicPlayer::play(level, false);
    EXPECT_EQ((Lines{"music " + map + " loop 1.0", "music " + level + " once 0.25"}), SoundLog::take());

    MusicPlayer::pause();
    EXPECT_FALSE(MusicPlayer::isPlaying());
    Clock::advance(100);
    MusicPlayer::resume();
    EXPECT_TRUE(MusicPlayer::isPlaying());
    Clock::advance(1.1);
    EXPECT_FALSE(MusicPlayer::isPlaying());
}

TEST_F(Sound, WhatIsMissingOrBrokenIsSilence) {
    const std::string good = makeSound("good.ogg"), broken = folder.write("broken.ogg", "OggS no sound at all");
    for (const std::string& file : {broken, std::string("missing.ogg"), std::string()}) {
        EXPECT_EQ(EffectPlayer::kInvalidId, EffectPlayer::play(file, false, 1));
        MusicPlayer::play(good, true);
        MusicPlayer::play(file, true);
        EXPECT_FALSE(MusicPlayer::isPlaying());
    }
    EXPECT_EQ(3, warnings);

    const int id = EffectPlayer::play(good, true, 1);
    SoundLog::take();
    EffectPlayer::unload(good);             // while it plays
    EffectPlayer::stop(id);
    EffectPlayer::unload(good);
    EXPECT_EQ(Lines{"unload " + good}, SoundLog::take());
}

// The left channel has a constant level, the right one is loud. The limiter turns both down alike, so the left one
// shows by how much. A sudden change would crackle.
TEST(LimiterTest, TurnsPeaksDownWithoutAStep) {
    constexpr float kSteady = 0.1f;
    Limiter limiter;
    float last = kSteady;
    const auto play = [&](float volume, int frames) {
        std::vector<float> samples;
        for (int i = 0; i < frames; ++i) {
            samples.push_back(kSteady);
            samples.push_back(volume * std::sin(static_cast<float>(i) * 0.05f));
        }
        limiter.limit(samples);
        for (size_t i = 0; i < samples.size(); i += 2) {
            EXPECT_NEAR(samples[i], last, 0.01f * kSteady);
            EXPECT_LE(std::abs(samples[i + 1]), 1);
            last = samples[i];
        }
    };
    std::vector<float> first(1000, kSteady);
    limiter.limit(first);       // fills the limiter's delay, which begins with silence
    play(0.9f, 1000);
    EXPECT_EQ(last, kSteady);
    for (const float volume : {1.5f, 4.0f, 2.0f}) play(volume, 1000);
    EXPECT_LT(last, kSteady / 2);
    play(0.5f, 100000);
    EXPECT_NEAR(last, kSteady, 0.01f * kSteady);
}
