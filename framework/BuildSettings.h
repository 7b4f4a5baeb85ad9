#pragma once

#include <array>
#include <cstdint>

// What differs from one build of the game to the next. A build names its own values with compiler definitions,
// `-DGAME_DATA_KEY='"..."'` for example, so that no real key, address or server stands in the sources.

#ifndef GAME_DATA_KEY
#define GAME_DATA_KEY "localdata"
#endif
#ifndef GAME_APP_ID
#define GAME_APP_ID "com.example.corvena"
#endif
#ifndef GAME_CONTACT_EMAIL
#define GAME_CONTACT_EMAIL "support@example.com"
#endif
#ifndef GAME_WEBSITE
#define GAME_WEBSITE "https://www.example.com"
#endif
#ifndef GAME_TIME_SERVERS
#define GAME_TIME_SERVERS \
    "http://time.example.com", "http://127.0.0.1:9990", "http://time2.example.com:9990", "https://time.example.com"
#endif

// Enciphers every save file and configuration pack: 9 ASCII characters. Files written under another key can't be read.
inline constexpr const char* kGameEncryptKey = GAME_DATA_KEY;
static_assert(sizeof GAME_DATA_KEY == 10);

inline constexpr const char* kAppID = GAME_APP_ID;
inline constexpr const char* kContactEmail = GAME_CONTACT_EMAIL;
inline constexpr const char* kWebsite = GAME_WEBSITE;           // without a slash at the end

// The servers that tell the time. `LMDateOnline` asks them in this order, sometimes the second one first.
inline constexpr std::array<const char*, 4> kTimeServers = {GAME_TIME_SERVERS};

// The key of the packaged textures: four words.
#ifndef GAME_TEXTURE_KEY
#define GAME_TEXTURE_KEY 0x6c6f6361u, 0x6c746578u, 0x74757265u, 0x6b657973u
#endif
inline constexpr bool kGameTextureEncryptionEnable = true;
inline constexpr std::array<uint32_t, 4> kGameTexturePvrSecretKeys = {GAME_TEXTURE_KEY};
