#pragma once

#include <array>
#include <cstdint>

// Settings that differ between builds. These are the defaults; a build passes its own values as compiler definitions,
// `-DGAME_DATA_KEY='"..."'` for example. So no real key, address or server is in the sources.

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

// Enciphers save records and configuration packs: 9 ASCII characters. Files written under another key can't be read.
inline constexpr const char* kGameEncryptKey = GAME_DATA_KEY;
static_assert(sizeof GAME_DATA_KEY == 10);

inline constexpr const char* kAppID = GAME_APP_ID;
inline constexpr const char* kContactEmail = GAME_CONTACT_EMAIL;
inline constexpr const char* kWebsite = GAME_WEBSITE;           // without a slash at the end

// The time servers. `LMDateOnline` asks them in this order, but 30% of its updates begin with the second one.
inline constexpr std::array<const char*, 4> kTimeServers = {GAME_TIME_SERVERS};

// The key of the packaged textures: four 32-bit words.
#ifndef GAME_TEXTURE_KEY
#define GAME_TEXTURE_KEY 0x6c6f6361u, 0x6c746578u, 0x74757265u, 0x6b657973u
#endif
inline constexpr bool kGameTextureEncryptionEnable = true;
inline constexpr std::array<uint32_t, 4> kGameTexturePvrSecretKeys = {GAME_TEXTURE_KEY};
