#pragma once

#include <atomic>
#include <string>

// What the device has told the app about itself and its player.

// The app's version, read at launch.
extern std::string appVersion;
// The writable data folder, ending in "/".
extern std::string androidGameDataPath;
// Whether there is a network; any thread may ask.
extern std::atomic<bool> g_NetworkState;
// Who is logged in on the account platform. The UUID is the account's secret.
extern std::string PlaydeckUUID, PlaydeckUserID;
