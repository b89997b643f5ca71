/*
 * Passes on the network flag and opens a message box when it is down, so a caller only has to
 * stop.
 */
#include "ui/social/Connection.h"

#include "foundation/Device.h"
#include "foundation/Global.h"
#include "ui/toolkit/MessageBox.h"

bool isConnected() {
    if (!g_NetworkState) MessageBox::showOK(BWLocalizedString("STRING_2096"));
    return g_NetworkState;
}
