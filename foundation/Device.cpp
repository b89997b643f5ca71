/*
 * Defines the shared device and player values: texts start empty, the network off.
 */
#include "foundation/Device.h"

std::string appVersion, androidGameDataPath, PlaydeckUUID, PlaydeckUserID;
std::atomic<bool> g_NetworkState = false;
