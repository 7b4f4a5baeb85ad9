#include "services/sound/SoundEngine.h"

#include "engine/audio/MusicPlayer.h"
#include "engine/audio/SoundLog.h"
#include "engine/scene/Scheduler.h"
#include "services/save/AppSettings.h"
#include "services/sound/SoundManager.h"
#include "tests/services/SaveTest.h"

using namespace engine;

using Texts = std::vector<std::string>;

namespace {
// Assets with the sound files that the tests play. Each is a second of silence.
class SoundTest : public SaveTest {
protected:
    SoundTest() {
        for (const char* file : {"BG/main.mp3", "BG/game.mp3", "EffectOgg/Match1.ogg", "EffectOgg/Match6.ogg"}) {
            assets.write(std::string("Sound/") + file, makeWave());
        }
        Files::setAssetRoot(assets.getPath());
        SoundEngine::end();
        MusicPlayer::setVolume(1);
        SoundLog::take();
    }
    ~SoundTest() override {
        SoundEngine::end();
        SoundLog::take();
        Files::setAssetRoot(ASSETS_FOLDER);
    }

    static std::string makeWave() {
        // Mono, 8000 samples of a byte.
        constexpr char kHeader[] = "RIFF\x64\x1F\0\0WAVEfmt \x10\0\0\0\1\0\1\0\x40\x1F\0\0\x40\x1F\0\0\1\0\x08\0"
                                   "data\x40\x1F\0";
        return std::string(kHeader, sizeof kHeader) + std::string(8000, '\x80');
    }

    static void play(double seconds) {
        for (int i = 0; i < seconds * 10; ++i) Scheduler::step(0.1f);
    }

    TestFolder assets;
    AppSettings* settings = DataManager::sharedAppSettings();
};

const std::string kMap = "music Sound/BG/main.mp3 loop 1.0";
const std::string kGame = "music Sound/BG/game.mp3 loop 1.0";
const std::string kMatch1 = "effect Sound/EffectOgg/Match1.ogg once 1.0";
}  // namespace

TEST_F(SoundTest, ABurstOfOneEffectIsHeardOnce) {
    const struct {
        double since;           // seconds since the call before
        bool force, heard;
    } cases[] = {{10, false, true}, {0.05, false, false}, {0.02, true, true}, {0.1, false, true}, {-3600, false, true}};
    for (const auto& c : cases) {
        pass(c.since);
        SoundManager::playEffect(kSoundMatch1, c.force);
        EXPECT_EQ(c.heard ? Texts{kMatch1} : Texts{}, SoundLog::take()) << c.since;
    }
}

TEST_F(SoundTest, CombosHaveSixSounds) {
    SoundManager::playClearEffect(0);
    SoundManager::playClearEffect(1);
    SoundManager::playClearEffect(9);
    EXPECT_EQ((Texts{kMatch1, kMatch1, "effect Sound/EffectOgg/Match6.ogg once 1.0"}), SoundLog::take());
}

TEST_F(SoundTest, UnknownSoundsAreSilent) {
    EXPECT_EQ("Sound/EffectOgg/.ogg", SoundManager::fileWithSoundEffect(SoundEffect(48)));
    EXPECT_EQ("Sound/EffectOgg/.ogg", SoundManager::fileWithSoundEffect(SoundEffect(52)));
    EXPECT_EQ("Sound/EffectOgg/PiggyBreak.ogg", SoundManager::fileWithSoundEffect(kSoundPiggyBreak));
    SoundManager::playEffect(SoundEffect(-1));
    SoundEngine::sharedInstance()->playBackground(SoundBackground(3), true, 1);
    EXPECT_EQ(Texts{}, SoundLog::take());
}

TEST_F(SoundTest, MusicIsNotStartedAgainOnEveryScreen) {
    SoundManager::playMapBGM();
    SoundManager::playMapBGM();
    SoundManager::playGameBGM();
    SoundManager::stopBGM();
    SoundManager::playGameBGM();
    EXPECT_EQ((Texts{kMap, kGame, "stop music", kGame}), SoundLog::take());
}

TEST_F(SoundTest, TheSwitchesSilence) {
    settings->setIsBackgroundSoundOn(false);
    settings->setIsEffectSoundOn(false);
    SoundManager::playGameBGM();
    SoundManager::playClearEffect(1);
    EXPECT_EQ(SoundEngine::INVALID_AUDIO_ID, SoundEngine::sharedInstance()->playEffect(kSoundMatch1, true, 1));
    settings->setIsBackgroundSoundOn(true);
    SoundEngine::sharedInstance()->resumeBackground();          // music that was asked for while it was off doesn't start
    EXPECT_EQ(Texts{}, SoundLog::take());
}

TEST_F(SoundTest, AllIsSilentWhileTheGameIsAway) {
    SoundManager::playMapBGM();
    SoundEngine::sharedInstance()->playEffect(kSoundMatch1, true, 1);
    SoundLog::take();
    SoundEngine::appResignActive();
    SoundEngine::appResignActive();
    EXPECT_EQ((Texts{"pause music", "pause effect Sound/EffectOgg/Match1.ogg", "effects inactive"}), SoundLog::take());
    SoundEngine::appResumeActvie();
    SoundEngine::appResumeActvie();
    EXPECT_EQ((Texts{"effects active", "resume music", "resume effect Sound/EffectOgg/Match1.ogg"}), SoundLog::take());
}

TEST_F(SoundTest, MusicFadesIntoOther) {
    SoundManager::playMapBGM();
    auto* sound = SoundEngine::sharedInstance();
    sound->fadeToBackground(kMusicGame, 0.5f);
    play(0.5);
    EXPECT_NEAR(0.5f, sound->getBackgroundVolume(), 0.11f);
    EXPECT_EQ(Texts{kMap}, SoundLog::take());
    play(3);
    EXPECT_FLOAT_EQ(0.5f, sound->getBackgroundVolume());
    EXPECT_EQ(Texts{"music Sound/BG/game.mp3 loop 0.0"}, SoundLog::take());
    EXPECT_FALSE(Scheduler::isScheduled(sound, "fade"));
}
