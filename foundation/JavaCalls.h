#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// What the game asks of the app's Java part. Any thread may call; a call does nothing, and answers with false, 0,
// the given default or no text, when there is no Java machine or no such method.

// --- The app, its device and its windows ---
std::string getPathDatadataJNI();
std::string getAppVersionJNI();
std::string getAndroidDeviceIDJNI();
bool IsHaveInternetJNI();
void ExitGameJNI();
void hideCompanyLogoJNI();
void AndroidProgressBarShowJNI();
void AndroidProgressBarHideJNI();
void showWarningMessageBoxJNI(std::string_view title, std::string_view text);
// 0 cannot connect, 1 offline while sending.
void disconnectWarningShowJNI(int32_t mode);
void showAnnouncementDlgJNI();
void delFileJNI(std::string_view path);
extern "C" bool IsMultipleGLESContextsAllowed();

// --- Addresses, e-mail, sharing ---
void AndroidOpenURLJNI(std::string_view url);
void openEMailJNI(std::string_view recipient, std::string_view subject, std::string_view body);
void showShareSelectJNI();
void GoAppStoreevaluateJNI();

// --- Values kept over restarts ---
void storeStringToXMLJNI(std::string_view key, std::string_view value);
std::string reStoreStringToXMLJNI(std::string_view key, std::string_view fallback);
void saveNumWithKeyJNI(std::string_view key, int32_t value);
int32_t getNumWithKeyJNI(std::string_view key, int32_t fallback);

// --- Switches of the settings ---
void setNotificationOnOffJNI(bool on);
void setMusicEnableJNI(bool on);
void setSoundEnableJNI(bool on);

// --- Pictures of other players: the ids of a list, then its download ---
void sendGameFriendCountToJavaJNI(int32_t count);
void sendGameFriendIdToJavaJNI(std::string_view id);
void sendFacebookFriendCountToJavaJNI(int32_t count);
void sendFacebookFriendIdToJavaJNI(std::string_view id);
void sendmineUsersCountToJavaJNI(int32_t count);
void sendmineUsersIdToJavaJNI(std::string_view id);
void AndroidImageDownloadJNI(int32_t type);
void AndroidClearListJNI(int32_t type);

// --- The account platform ---
void EnterPlaydeckJNI();
void PlaydeckChangeUserJNI();
void PlaydeckHideBannerJNI();

// --- Facebook ---
bool IsBindPlatformJNI();
void BeginBindPlatformJNI();
void RequestFriendsInfoJNI();
void RequestMyPlatformJNI();
void LogoutFacebookJNI();
void inviteFriendsJNI(std::string_view text);
int32_t getFriendNumJNI();
std::string getFriendNameAtIndexJNI(int32_t index);
std::string getFriendIdAtIndexJNI(int32_t index);
std::optional<std::string> getMyFacebookNameJNI();
std::optional<std::string> getMyFacebookIdJNI();

// --- Purchases and leaderboards ---
void InAppPurchaseJNI(int32_t pack, std::string_view text);
void querySerial(std::string_view text);
void updateGoogleGameLoeaderboardScoreJNI(int32_t board, int32_t score);
void openGoogleGameLoeaderboardJNI(int32_t board);
